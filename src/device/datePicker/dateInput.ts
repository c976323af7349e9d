import { format } from 'date-fns/format';
import type { DatePickerMode } from './types';

/** Between a date and the text of the browser's input for it, both in the device's own time zone. */
export const dateInput = {
  write: (date: Date, mode: DatePickerMode) => format(date, patterns[mode]),

  /** What the input does not show stays as in `start`. Gives nothing for an unfinished entry. */
  read(text: string, mode: DatePickerMode, start: Date) {
    if (text === dateInput.write(start, mode)) return start;
    const day = mode === 'time' ? `${dateInput.write(start, 'date')}T` : '';
    const time = mode === 'date' ? `T${dateInput.write(start, 'time')}` : '';
    const date = new Date(day + withCentury(text) + time);
    // With a digit missing, fields would show 0226 as "26", too.
    return text && date.getFullYear() > 999 ? date : undefined;
  },
};

/** Whoever types the year as a field shows it, "26", gets "0026". Meant is the last such year within 20 years from now. */
function withCentury(text: string) {
  const last = new Date().getFullYear() + 20;
  return text.replace(/^00\d\d(?=-)/, (year) => String(last - ((last - Number(year)) % 100)));
}

const patterns = { date: 'yyyy-MM-dd', time: 'HH:mm', datetime: "yyyy-MM-dd'T'HH:mm" };
