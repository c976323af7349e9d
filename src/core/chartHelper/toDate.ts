import { parseISO } from 'date-fns/parseISO';
import { DateValue } from '@/sdk';

/** The date that a property or a filter item holds, if any. A text without a zone is local time. */
export function toDate(value: unknown) {
  let date = value;
  if (value instanceof DateValue) date = value.dateObj;
  if (typeof value === 'string') date = parseISO(value);
  if (typeof value === 'number') date = new Date(value);
  return date instanceof Date && !Number.isNaN(date.getTime()) ? date : undefined;
}
