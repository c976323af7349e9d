import { type Property, type PropertyDef, propertyFormatter } from '@/sdk';

/** The property's value as a value of its defined type; nothing when it has none. */
export function parse(property: Property | null | undefined, propertyDef: PropertyDef) {
  const value = property?.value;
  return value === null || value === undefined ? undefined : propertyFormatter.parse(value, propertyDef);
}
