const DATE_AND_TIME = /^(\d{4})-(\d\d)-(\d\d)(?:[T ](\d\d):(\d\d)(?::(\d\d)(?:\.\d+)?)?)?(?:Z|[+-]\d\d:?\d\d)?$/;

/** Reads the digits as local time. `new Date(text)` would take a bare date as UTC and show the day before in America. */
export function parseDateText(text: string): Date | undefined {
  const match = DATE_AND_TIME.exec(text);
  if (!match) return undefined;
  const [, year, month, day, hours = 0, minutes = 0, seconds = 0] = match;
  const date = new Date(Number(year), Number(month) - 1, Number(day), Number(hours), Number(minutes), Number(seconds));
  if (Number(year) < 100) date.setFullYear(Number(year));
  const exists = date.getMonth() === Number(month) - 1 && date.getDate() === Number(day);
  return exists ? date : undefined;
}

export const toDateText = (date: Date) =>
  `${pad(date.getFullYear(), 4)}-${pad(date.getMonth() + 1)}-${pad(date.getDate())}`;

export const toTimeText = (date: Date) => `${pad(date.getHours())}:${pad(date.getMinutes())}:${pad(date.getSeconds())}`;

export const toDateTimeText = (date: Date) => `${toDateText(date)}T${toTimeText(date)}`;

/** The date that has here the digits of a clock in that time zone. No engine knows all zones: else it is the time itself. */
export function clockIn(timeZone: string | undefined, time: Date) {
  if (!timeZone) return time;
  try {
    const format = new Intl.DateTimeFormat('en-GB', {
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
      hourCycle: 'h23',
      timeZone,
    });
    const [day, month = 0, year = 0, ...clock] = format.format(time).match(/\d+/g)!.map(Number);
    return new Date(year, month - 1, day, ...clock);
  } catch {
    return time;
  }
}

/**
 * Gives the owner a member that is always the date with the digits that the user saw. The moment alone would not do: it
 * has other digits once the device has come to another time zone.
 */
export function keepDigits<Name extends string>(owner: { [name in Name]?: unknown }, name: Name, date: Date) {
  const digits = toDateTimeText(date);
  let offset = date.getTimezoneOffset();
  const get = () => {
    if (!Object.is(date.getTimezoneOffset(), offset)) {
      date = parseDateText(digits) ?? date;
      offset = date.getTimezoneOffset();
    }
    return date;
  };
  Object.defineProperty(owner, name, { enumerable: true, get });
}

const pad = (part: number, length = 2) => String(part).padStart(length, '0');
