import { hasMembers } from '@/sdk/values/objects';
import { LargeProperty } from './values/LargeProperty';

/** Compares documents and models by their data. They hold no circles. */
export function haveSameContent(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!hasMembers(one) || !hasMembers(other) || Object.getPrototypeOf(one) !== Object.getPrototypeOf(other))
    return false;
  // Two large values that have not been fetched look alike whatever their content.
  if (one instanceof LargeProperty) return false;
  if (one instanceof Date) return Number(one) === Number(other);
  if (Array.isArray(one) && Array.isArray(other))
    return one.length === other.length && one.every((item, index) => haveSameContent(item, other[index]));
  for (const name in one) if (!(name in other) || !haveSameContent(one[name], other[name])) return false;
  for (const name in other) if (!(name in one)) return false;
  return true;
}
