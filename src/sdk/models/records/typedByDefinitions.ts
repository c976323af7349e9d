import { tagOf } from '@/sdk/models/tagOf';
import { fromWireValue } from '@/sdk/models/values/fromWireValue';
import { hasMembers } from '@/sdk/values/objects';
import { Property } from './Property';
import type { PropertyDef } from './PropertyDef';
import type { Record } from './Record';
import type { RecordDef } from './RecordDef';

export function typedByDefinitions(record: Record, recordDef: RecordDef): Record {
  const typed = record.properties.map((property) => typedProperty(property, recordDef));
  return typed.some((property, index) => property !== record.properties[index]) ? record.withProperties(typed) : record;
}

/**
 * A property may come without its format. Its texts and untagged objects are still as sent then, until the definition tells.
 * No number may stay a text: it would count as typed, and be read by other separators than the server's.
 */
export function typedProperty(property: Property, recordDef?: RecordDef) {
  const { name, value, format } = property;
  const isAsSent = typeof value === 'string' || (hasMembers(value) && !Array.isArray(value) && !tagOf(value));
  if (!isAsSent) return property;
  const definition = recordDef?.propDefAtName(name);
  if (format && !definition?.isNumericType) return property;
  const definedFormat = format || (definition?.isLargePropertyType ? 'byte' : definition?.format);
  const typedValue = fromWireValue(value, numberFormatOf(definition) ?? definedFormat);
  return typedValue === value ? property : new Property(name, typedValue, definedFormat, property.annotations);
}

const numberFormatOf = (definition?: PropertyDef) =>
  definition?.isNumericType ? (definition.isPercentType ? 'percent' : 'decimal') : undefined;
