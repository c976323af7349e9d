const PROTOTYPE_NAMES = new Set(['__proto__', 'constructor', 'prototype']);

/** The own members, without the names through which outside JSON could reach a prototype. */
export const safeEntries = (source: object): [string, unknown][] =>
  Object.entries(source).filter(([name]) => !PROTOTYPE_NAMES.has(name));
