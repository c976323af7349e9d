/*
 * Checks daysBetween across a clock change, with the zone offsets fixed by hand so that the
 * machine's own zone has no say.
 */
import { daysBetween } from './calendarHelper';

function dateAt(instant: string, zoneOffset: number) {
  return Object.assign(new Date(instant), { getTimezoneOffset: () => zoneOffset });
}

test('the day on which the clocks change counts as one, and fractions are kept', () => {
  const midnight = dateAt('2024-03-31T00:00+01:00', -60);
  // Only 23 hours pass, but the offset moves by 60 minutes, which makes up the 24.
  expect(daysBetween(midnight, dateAt('2024-04-01T00:00+02:00', -120))).toBe(1);
  expect(daysBetween(midnight, dateAt('2024-03-30T12:00+01:00', -60))).toBe(-0.5);
});
