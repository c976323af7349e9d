import { safeEntries } from '@/sdk';
import { isObject } from './isObject';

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
