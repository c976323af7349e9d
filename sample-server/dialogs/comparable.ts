import type { Value } from '../declare';

/** A value as searching and sorting see it: a number, or the text that the user reads, in lower case. */
export function comparable(value: Value | undefined): string | number {
  if (typeof value === 'number') return value;
  if (typeof value === 'string' || typeof value === 'boolean') return String(value).toLowerCase();
  return value && 'description' in value ? comparable(value.description) : '';
}
