import { safeEntries } from '@/sdk';

/** Merges each source into the target, in order. Records are merged; lists and plain values replace. */
export function deepMerge<Target>(target: Target, ...sources: unknown[]): Target {
  if (isObject(target)) for (const source of sources.filter(isObject)) mergeRecord(target, source);
  return target;
}

function mergeRecord(target: Record<string, unknown>, source: Record<string, unknown>) {
  for (const [name, value] of safeEntries(source)) {
    if (!isObject(value)) target[name] = value;
    else target[name] = deepMerge((Object.hasOwn(target, name) && target[name]) || {}, value);
  }
}

/** True for a record: neither absent nor a list. */
export const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value);

/** Whether two records have the very same values under the same names. An undefined member counts as none. */
export function haveSameMembers(first: object = {}, second: object = {}) {
  for (const name in first) if (first[name as keyof object] !== second[name as keyof object]) return false;
  for (const name in second) if (!(name in first) && second[name as keyof object] !== undefined) return false;
  return true;
}

export const objectHelpers = { deepMerge, isObject };
