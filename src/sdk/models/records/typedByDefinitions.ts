import { fromWireValue } from '@/sdk/models/values/fromWireValue';
import { Property } from './Property';
import type { Record } from './Record';
import type { RecordDef } from './RecordDef';

/** A property may come without its format. Its dates and numbers are still texts then, until the definition tells. */
export function typedByDefinitions(record: Record, recordDef: RecordDef): Record {
  const typed: Property[] = [];
  for (const { name, value, format, annotations } of record.properties) {
    if (format || typeof value !== 'string') continue;
    const definedFormat = recordDef.propDefAtName(name)?.format;
    const typedValue = fromWireValue(value, definedFormat);
    if (typedValue !== value) typed.push(new Property(name, typedValue, definedFormat, annotations));
  }
  return typed.length > 0 ? record.withProperties(typed) : record;
}
