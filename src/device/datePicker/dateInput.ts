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
    const date = new Date(day + text + time);
    return text && !Number.isNaN(date.getTime()) ? date : undefined;
  },
};

const patterns = { date: 'yyyy-MM-dd', time: 'HH:mm', datetime: "yyyy-MM-dd'T'HH:mm" };
