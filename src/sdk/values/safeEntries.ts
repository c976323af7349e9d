const PROTOTYPE_NAMES = new Set(['__proto__', 'constructor', 'prototype']);

/** False for the names through which outside JSON could reach a prototype. */
export const isSafeName = (name: string) => !PROTOTYPE_NAMES.has(name);

export const safeEntries = (source: object): [string, unknown][] =>
  Object.entries(source).filter(([name]) => isSafeName(name));
