import { fromWireValue } from '@/sdk/models/values/fromWireValue';
import { Property } from './Property';
import type { Record } from './Record';
import type { RecordDef } from './RecordDef';

export function typedByDefinitions(record: Record, recordDef: RecordDef): Record {
  const typed = record.properties.map((property) => typedProperty(property, recordDef));
  return typed.some((property, index) => property !== record.properties[index]) ? record.withProperties(typed) : record;
}

/** A property may come without its format. Its dates and numbers are still texts then, until the definition tells. */
export function typedProperty(property: Property, recordDef?: RecordDef) {
  const { name, value, format } = property;
  if (format || typeof value !== 'string') return property;
  const definedFormat = recordDef?.propDefAtName(name)?.format;
  const typedValue = fromWireValue(value, definedFormat);
  return typedValue === value ? property : new Property(name, typedValue, definedFormat, property.annotations);
}
