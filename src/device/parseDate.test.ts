/*
 * Checks which texts `parseDate` reads, and that impossible days and other words give undefined.
 */
import { parseDate } from './parseDate';

/**
 * Months count from 0, so 11 is December. The ISO text keeps the hour, the written one only the
 * day.
 */
const noon = new Date(2026, 11, 17, 12);

test.each([
  ['2026-12-17', new Date(2026, 11, 17)],
  [noon.toISOString(), noon],
  [noon.toString(), new Date(2026, 11, 17)],
  ['12/17/2026', new Date(2026, 11, 17)],
  ['2027-2-7', new Date(2027, 1, 7)],
  ['2027-02-30', undefined],
  ['2026/12/17 09:00', new Date(2026, 11, 17)],
  ['December 17, 2026', new Date(2026, 11, 17)],
  ['Thu, 17 Dec 2026 12:00:00 GMT', new Date(2026, 11, 17)],
  ['2/30/2026', undefined],
  ['17 Foo 2026', undefined],
  ['tomorrow', undefined],
  ['', undefined],
])('"%s" is read as %s', (text, date) => {
  expect(parseDate(text)).toEqual(date);
});
