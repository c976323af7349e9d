/*
 * Checks how the text of a browser input is read back into a date, with `start` filling in what
 * the text leaves out.
 */
import { dateInput } from './dateInput';

/**
 * The 12 seconds show whether `start` itself came back: only a text equal to its own keeps them.
 */
const start = new Date(2024, 0, 5, 23, 30, 12);

// The two-digit years are read against today's year. "0085" gives 1985 as long as that year plus
// 20 stays below 2085.
test.each([
  { mode: 'date', text: '2024-04-03', date: new Date(2024, 3, 3, 23, 30) },
  { mode: 'time', text: '00:05', date: new Date(2024, 0, 5, 0, 5) },
  { mode: 'datetime', text: '2024-01-05T23:30', date: start },
  { mode: 'date', text: '', date: undefined },
  { mode: 'date', text: '0226-12-15', date: undefined },
  { mode: 'date', text: '0026-12-15', date: new Date(2026, 11, 15, 23, 30) },
  { mode: 'datetime', text: '0085-12-15T08:00', date: new Date(1985, 11, 15, 8) },
] as const)('"$text" as a $mode keeps what it does not name', ({ mode, text, date }) => {
  expect(dateInput.read(text, mode, start)).toEqual(date);
});
