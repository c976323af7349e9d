import jsonata from 'jsonata';

export interface Compiled {
  expression: jsonata.Expression;
  /** The names after a "$" in the text. A bound value counts as read, so no others are bound. */
  names: string[];
}

const MOST_KEPT = 5000;
const kept = new Map<string, Compiled>();

export function compile(text: string): Compiled {
  let compiled = kept.get(text);
  if (!compiled) {
    compiled = { expression: jsonata(text), names: [...new Set(text.match(/\$\w+/g))].map((name) => name.slice(1)) };
    if (kept.size >= MOST_KEPT) kept.clear();
    kept.set(text, compiled);
  }
  return compiled;
}

export function compiles(text: string) {
  try {
    compile(text);
    return true;
  } catch {
    return false;
  }
}
