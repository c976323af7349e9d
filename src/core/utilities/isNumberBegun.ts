import type { PropertyDef, PropertyValue } from '@/sdk';

/** A sign or a separator that still waits for its first digit. */
export const isNumberBegun = (value: PropertyValue, definition: PropertyDef) =>
  definition.isNumericType && typeof value === 'string' && /^[+.,-]+$/.test(value);
