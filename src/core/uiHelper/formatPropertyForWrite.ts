import { type Property, type PropertyDef, propertyFormatter } from '@/sdk';

export const formatPropertyForWrite = (property?: Property, propertyDef?: PropertyDef) =>
  propertyFormatter.formatForWrite(property, propertyDef);
