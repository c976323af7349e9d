import { type PropertyDef, propertyFormatter, type PropertyValue } from '@/sdk';

/** A typed text that is no number yet, such as a sign that waits for its first digit, or "12,34,5". */
export function isNumberBegun(value: PropertyValue, definition: PropertyDef) {
  if (!definition.isNumericType || typeof value !== 'string' || !value.trim()) return false;
  const typed = propertyFormatter.parse(value, definition);
  return typed === null || Number.isNaN(Number(typed));
}
