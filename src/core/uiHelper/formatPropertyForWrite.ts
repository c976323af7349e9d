/*
 * Hands a property, which may be partial or absent, to the SDK's formatter for writing.
 */
import { type Property, propertyFormatter, type ValueKind } from '@/sdk';

export const formatPropertyForWrite = (property?: Partial<Property>, propertyDef?: ValueKind) =>
  propertyFormatter.formatForWrite(property, propertyDef);
