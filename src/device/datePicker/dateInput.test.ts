import { dateInput } from './dateInput';

const start = new Date(2024, 0, 5, 23, 30, 12);

test.each([
  { mode: 'date', text: '2024-04-03', date: new Date(2024, 3, 3, 23, 30) },
  { mode: 'time', text: '00:05', date: new Date(2024, 0, 5, 0, 5) },
  { mode: 'datetime', text: '2024-01-05T23:30', date: start },
  { mode: 'date', text: '', date: undefined },
] as const)('"$text" as a $mode keeps what it does not name', ({ mode, text, date }) => {
  expect(dateInput.read(text, mode, start)).toEqual(date);
});
