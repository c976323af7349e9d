/*
 * Hands a property, which may be partial or absent, to the SDK's formatter for reading.
 */
import { type Property, propertyFormatter, type ValueKind } from '@/sdk';

export const formatPropertyForRead = (property?: Partial<Property>, propertyDef?: ValueKind) =>
  propertyFormatter.formatForRead(property, propertyDef);
