import type * as wire from '@/sdk/wire';

/** A calendar asks for a week on each side of its month; east of UTC that begins a day earlier still. */
const MARGIN_DAYS = 8;

/** The days that a download takes along: those of this month, of the one before and of the two after. */
export function daysToDownload() {
  const today = new Date();
  const [year, month] = [today.getFullYear(), today.getMonth()];
  const [first, last] = [Date.UTC(year, month - 1, 1 - MARGIN_DAYS), Date.UTC(year, month + 3, MARGIN_DAYS)];
  return `CALENDAR:${textOf(first)}:${textOf(last)}`;
}

/** Whether a stored list lacks days that a calendar asks for. Any other query argument is no range. */
export function lacksDays({ dateRange = '' }: wire.RecordSet, argument = '') {
  const [kind, first = '', last = ''] = argument.split(':');
  const [, firstStored = '', lastStored = ''] = dateRange.split(':');
  return kind === 'CALENDAR' && !(firstStored <= first && last <= lastStored);
}

const textOf = (time: number) => new Date(time).toISOString().slice(0, 10);
