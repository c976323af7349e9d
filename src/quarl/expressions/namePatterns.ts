import { Log } from '@/sdk';

const compiled = new Map<string, RegExp | undefined>();

export const asRegEx = (pattern: string) => (pattern.startsWith('/') ? pattern.slice(1, -1) : pattern);

/** The names that some pattern matches, in their own order. */
export const getMatchesByTarget = (patterns: readonly string[], names: readonly string[]) =>
  names.filter((name) => patterns.some((pattern) => matches(pattern, name)));

/** The names that some pattern matches, in the order of the patterns. */
export const getMatchesByPattern = (patterns: readonly string[], names: readonly string[]) => [
  ...new Set(patterns.flatMap((pattern) => names.filter((name) => matches(pattern, name)))),
];

function matches(pattern: string, name: string) {
  if (!compiled.has(pattern)) compiled.set(pattern, compilePattern(pattern));
  return compiled.get(pattern)?.test(name) ?? false;
}

function compilePattern(pattern: string) {
  try {
    return new RegExp(asRegEx(pattern));
  } catch (error) {
    Log.warn(`Invalid name pattern: ${pattern}`, error);
    return undefined;
  }
}
