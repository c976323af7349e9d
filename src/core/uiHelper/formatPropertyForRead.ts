import { type Property, type PropertyDef, propertyFormatter } from '@/sdk';

export const formatPropertyForRead = (property?: Property, propertyDef?: PropertyDef) =>
  propertyFormatter.formatForRead(property, propertyDef);
