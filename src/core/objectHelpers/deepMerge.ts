import { isObject } from './isObject';

/** Outside JSON could reach the prototypes of all objects through these names. */
const unsafeNames = new Set(['__proto__', 'constructor', 'prototype']);

/** Merges each source into the target, in order. Records are merged; lists and plain values replace. */
export function deepMerge<Target>(target: Target, ...sources: unknown[]): Target {
  if (isObject(target)) for (const source of sources.filter(isObject)) mergeRecord(target, source);
  return target;
}

function mergeRecord(target: Record<string, unknown>, source: Record<string, unknown>) {
  for (const [name, value] of Object.entries(source)) {
    if (unsafeNames.has(name)) continue;
    target[name] = isObject(value) ? deepMerge(target[name] || {}, value) : value;
  }
}
