import { parseISO } from 'date-fns/parseISO';
import { calendarHelper } from '@/core/calendarHelper';
import type { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import { parseDate } from '@/device/parseDate';

const MARGIN_DAYS = 7;

/** Makes the store ask for the month of the date and a week on each side. */
export function setDateRange(store: Pick<CalendarStore, 'setDateRange'>, date?: Date | string) {
  const [first, last] = monthOf(date, MARGIN_DAYS);
  // The server gets the days of UTC: east of it, each is the day before.
  const [from, to] = [first, last].map((day) => day.toISOString().slice(0, 10));
  calendarHelper.setDateRange(store, `CALENDAR:${from}:${to}`);
}

/** The first and the last day that a range names. */
export function daysOfRange(dateRange: string | null) {
  const [, first, last] = dateRange?.split(':') ?? [];
  return first && last ? { first: parseISO(first), last: parseISO(last) } : undefined;
}

/** The midnights that begin the first and the last day of the date's month. */
export function monthOf(date?: Date | string, margin = 0) {
  const day = toDate(date);
  const [year, month] = [day.getFullYear(), day.getMonth()];
  return [new Date(year, month, 1 - margin), new Date(year, month + 1, margin)] as const;
}

/** Now, without a date that can be read. A text without a zone is local time. */
export const toDate = (date?: Date | string) => (typeof date === 'string' ? parseDate(date) : date) ?? new Date();
