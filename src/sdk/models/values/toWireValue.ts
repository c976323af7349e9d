/*
 * Turns a model value into what is sent to the server, the way back from `fromWireValue`. Scalars
 * pass, dates and times become texts, lists go item by item and other objects are copied.
 */
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { toDateText, toDateTimeText, toTimeText } from './dateTexts';
import { DateValue } from './DateValue';
import type { PropertyValue } from './PropertyValue';
import { TimeValue } from './TimeValue';

type WireValue = wire.Property['value'];

/** Dates leave as local texts without a zone; `JSON.stringify` alone would shift them to UTC. */
export function toWireValue(value: PropertyValue, format?: string | null): WireValue {
  if (typeof value !== 'object' || value === null) return value ?? null;
  if (value instanceof DateValue || value instanceof TimeValue) return value.toString();
  if (value instanceof Date) {
    // Only 'date' and 'time' cut a part off; otherwise both leave, as in "2026-01-10T14:05:00".
    if (format === 'date') return toDateText(value);
    return format === 'time' ? toTimeText(value) : toDateTimeText(value);
  }
  if (Array.isArray(value)) return value.map((item: PropertyValue) => toWireValue(item, format)) as WireValue;
  const isPosition = 'latitude' in value && 'longitude' in value;
  // The spread comes last, so a `type` that the position already has wins.
  return (isPosition ? { type: TypeNames.GpsReadingPropertyTypeName, ...value } : { ...value }) as WireValue;
}
