import { type Property, propertyFormatter, type ValueKind } from '@/sdk';

/** The property's value as a value of its defined type; nothing when it has none. */
export function parse(property: Partial<Property> | null | undefined, propertyDef?: ValueKind) {
  const value = property?.value;
  return value === null || value === undefined ? undefined : propertyFormatter.parse(value, propertyDef);
}
