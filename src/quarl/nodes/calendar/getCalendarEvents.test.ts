/*
 * Checks how records become appointments: first the title, the span and the all-day mark of single
 * records, then the counts for each day. The records are built from plain values through `record`,
 * and the property names in `view` decide which part each value plays. Dates are compared in local
 * time, so the expectations hold in whatever zone the tests run.
 */
import { lightFormat } from 'date-fns/lightFormat';
import { Calendar, Property, Record as DataRecord } from '@/sdk';
import { getCalendarEvents } from './getCalendarEvents';

const view = Object.assign(new Calendar(), {
  descriptionPropertyName: 'what',
  startDatePropertyName: 'from',
  startTimePropertyName: 'fromTime',
  endDatePropertyName: 'to',
  endTimePropertyName: 'toTime',
  occurDatePropertyName: 'on',
  occurTimePropertyName: 'onTime',
});

/**
 * The format makes the difference between a date and a time: `fromTime` gets "time", `from` gets
 * "date", and the description has none.
 */
const formatOf = (name: string) => (name === 'what' ? null : name.endsWith('Time') ? 'time' : 'date');
const record = (values: Record<string, string | null | undefined>) =>
  new DataRecord(
    'r',
    Object.entries(values).map(([name, value]) => Property.fromJSON({ name, value, format: formatOf(name) })),
  );
const [first, third] = ['2026-12-01', '2026-12-03'];

test.each([
  [{ what: 'Audit', from: first, fromTime: '13:05' }, '1:05p Audit', '01 13:05:00 to 01 13:05:01', undefined],
  [
    { what: null, from: first, fromTime: '00:30', to: first, toTime: '12:00' },
    '12:30a',
    '01 00:30:00 to 01 12:00:00',
    undefined,
  ],
  [{ what: 'Lunch', from: first, toTime: '12:00' }, '12:00p Lunch', '01 12:00:00 to 01 12:00:01', undefined],
  [{ what: 'Fair', from: first, to: third, on: null }, 'Fair', '01 00:00:00 to 03 00:00:01', true],
  [{ from: first, fromTime: '22:00', to: third, toTime: '00:00' }, '10:00p', '01 22:00:00 to 03 00:00:01', true],
  [{ from: first }, '', '01 00:00:00 to 01 00:00:01', undefined],
  [{ on: first }, '', '01 00:00:00 to 01 00:00:01', true],
  [{ on: first, onTime: '09:05' }, '9:05a', '01 09:05:00 to 01 09:05:01', undefined],
])('%j is "%s", %s', (values, title, span, allDay) => {
  const given = record(values);
  // Taken before the call, to prove that placing the times on the dates leaves the record's own
  // dates alone.
  const before = JSON.stringify(given);
  const [appointment] = getCalendarEvents([given], view).appointments;
  const times = [appointment?.startDate, appointment?.endDate].map((date) => lightFormat(date!, 'dd HH:mm:ss'));
  expect([appointment?.title, times.join(' to '), appointment?.allDay]).toEqual([title, span, allDay]);
  expect(JSON.stringify(given)).toBe(before);
});

test('appointments are counted on each of their days within the range', () => {
  const day = (number: number) => new Date(2026, 11, number).getTime();
  // A single day, a span that goes far beyond the range on both sides, and a record without a
  // start, which is kept but counted nowhere. The second record comes to 2 on December 2 because
  // the first was counted there before it.
  const records = [
    record({ from: '2026-12-02' }),
    record({ from: '1990-01-01', to: '9999-12-31' }),
    record({ to: first }),
  ];
  const events = getCalendarEvents(records, view, { first: new Date(day(1)), last: new Date(day(3)) });
  expect(events.appointments.map(({ counter }) => counter)).toEqual([
    { [day(2)]: 1 },
    { [day(1)]: 1, [day(2)]: 2, [day(3)]: 1 },
    {},
  ]);
  expect(events.allDayCounter).toEqual({ [day(1)]: 1, [day(2)]: 1, [day(3)]: 1 });
});
