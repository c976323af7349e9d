import { parseISO } from 'date-fns/parseISO';

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];

const WRITTEN_DAYS = [
  /^(?<month>\d\d?)\/(?<day>\d\d?)\/(?<year>\d{4})\b/,
  /^(?<year>\d{4})[-/](?<month>\d\d?)[-/](?<day>\d\d?)\b/,
  /\b(?<month>[a-z]{3})[a-z]*\.? (?<day>\d\d?),? (?<year>\d{4})\b/i,
  /\b(?<day>\d\d?) (?<month>[a-z]{3})[a-z]*\.?,? (?<year>\d{4})\b/i,
];

/**
 * Reads ISO 8601, and the day of a text such as "12/17/2026" or "17 Dec 2026". `new Date(text)` reads such texts in a
 * browser and not on a phone.
 */
export function parseDate(text: string): Date | undefined {
  const date = parseISO(text);
  return Number.isNaN(date.getTime()) ? parseWrittenDay(text.trim()) : date;
}

function parseWrittenDay(text: string) {
  const { year, month = '', day } = WRITTEN_DAYS.map((form) => form.exec(text)?.groups).find(Boolean) ?? {};
  const monthIndex = (Number(month) || MONTHS.indexOf(month.toLowerCase()) + 1) - 1;
  const date = new Date(Number(year), monthIndex, Number(day));
  return date.getMonth() === monthIndex && date.getDate() === Number(day) ? date : undefined;
}
