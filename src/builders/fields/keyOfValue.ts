import { Property, type PropertyValue } from '@/sdk';

/** What tells two values apart: of a coded value its code, whatever the description says. */
export const keyOfValue = (value: PropertyValue) => String(Property.valueForCompare(value) ?? '');
