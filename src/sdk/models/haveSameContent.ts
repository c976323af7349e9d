import { hasMembers } from '../values/hasMembers';
import { LargeProperty } from './values/LargeProperty';

/** Compares documents and models by their data. They hold no circles. */
export function haveSameContent(one: unknown, other: unknown): boolean {
  if (Object.is(one, other)) return true;
  if (!hasMembers(one) || !hasMembers(other) || Object.getPrototypeOf(one) !== Object.getPrototypeOf(other))
    return false;
  // Two large values that have not been fetched look alike whatever their content.
  if (one instanceof LargeProperty) return false;
  if (one instanceof Date) return Number(one) === Number(other);
  const names = Object.keys(one);
  return (
    names.length === Object.keys(other).length &&
    names.every((name) => name in other && haveSameContent(Reflect.get(one, name), Reflect.get(other, name)))
  );
}
