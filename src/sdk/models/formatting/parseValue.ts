import type { PropertyDef } from '@/sdk/models/records/PropertyDef';
import { parseDateText } from '@/sdk/models/values/dateTexts';
import { DateValue } from '@/sdk/models/values/DateValue';
import { parseNumber } from '@/sdk/models/values/parseNumber';
import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import { TimeValue } from '@/sdk/models/values/TimeValue';

/** A definition, or just those of its type tests that hold. */
export type ValueKind = Partial<PropertyDef>;

/**
 * Turns what the user picked, or what a document holds, into a value of the property's type. Numbers have a point and no
 * groups; `PropertyFormatter` reads those that were typed. An emptied number or date is null,
 * and so is a number that has no digit yet.
 * A text that is no such value stays as typed, so that the server refuses it and nothing is lost in silence.
 */
export function parseValue(value: PropertyValue, kind?: ValueKind | null): PropertyValue {
  if (!kind || value === null || value === undefined) return value;
  if (kind.isBooleanType) return typeof value === 'string' ? /^(true|yes|1)$/i.test(value.trim()) : Boolean(value);
  if (!kind.isNumericType && !kind.isDateType && !kind.isTimeType && !kind.isDateTimeType) return value;
  const input = typeof value === 'string' ? value.trim() : value;
  if (input === '') return null;
  if (kind.isNumericType) {
    if (typeof input !== 'string') return value;
    return /^[+-]?[.,]?$/.test(input) ? null : (parseNumber(input) ?? value);
  }

  const date = toDate(input);
  if (!date) return value;
  if (kind.isDateTimeType) return date;
  return kind.isDateType ? new DateValue(date) : TimeValue.fromDateValue(date);
}

function toDate(value: PropertyValue): Date | undefined {
  if (typeof value === 'string') return parseDateText(value) ?? TimeValue.fromString(value)?.toDateValue();
  if (typeof value === 'number') return toDate(new Date(value));
  if (value instanceof DateValue) return value.dateObj;
  if (value instanceof TimeValue) return value.toDateValue();
  return value instanceof Date && !Number.isNaN(value.getTime()) ? value : undefined;
}
