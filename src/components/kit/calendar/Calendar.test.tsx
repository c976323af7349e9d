/*
 * Checks the date arithmetic of the layout directly, and the rendered calendar through its buttons
 * and texts. Most cases use February 2027, which begins on a Monday and has 28 days, so the
 * expected ranges can be counted by hand.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Calendar } from './Calendar';
import { type Appointment, daysShown, slotsOf } from './layout';

/**
 * Months count from 0, so 1 is February; day 0 rolls back to 31 January.
 */
const at = (day: number, hours = 0, minutes = 0) => new Date(2027, 1, day, hours, minutes);
const timed = (id: string, startDate: Date, endDate: Date): Appointment => ({
  id,
  title: id,
  startDate,
  endDate,
  startTime: {},
});
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

// With Monday first, February fills exactly four weeks. With Sunday first it needs 31 January to 6
// March, which is 35 days. The 17th is a Wednesday, so a week that begins on Saturday starts on
// the 13th.
test.each([
  { view: 'Month', firstWeekday: 1, from: at(1), length: 28 },
  { view: 'Month', firstWeekday: 0, from: at(0), length: 35 },
  { view: 'Week', firstWeekday: 6, from: at(13), length: 7 },
  { view: 'Day', firstWeekday: 0, from: at(17), length: 1 },
] as const)(
  'a $view whose weeks begin on day $firstWeekday has $length days',
  ({ view, firstWeekday, from, length }) => {
    const endless = { id: 'endless', title: '', startDate: new Date(1990, 0), endDate: new Date(9999, 0) };
    // It ends before the first day shown, so its indexes are negative; unless they were held at 0,
    // `slice` would count them from the end and put it on some days.
    const past = { id: 'past', title: '', startDate: new Date(2027, 0, 20) };
    const days = daysShown(at(17, 15), view, firstWeekday, [endless, past, { id: 'undated', title: '' }]);
    expect([days[0]?.date, days.length]).toEqual([from, length]);
    for (const day of days) expect(day.appointments).toEqual([endless]);
  },
);

test('appointments at the same hour stand side by side, and the shortest have room for a finger', () => {
  const [day] = daysShown(at(1), 'Day', 1, [
    timed('backwards', at(1, 15), at(1, 14)),
    timed('long', at(1, 9), at(1, 12)),
    timed('early', at(1, 9, 30), at(1, 10)),
    timed('later', at(1, 10), at(1, 11)),
    timed('last', at(1, 23, 59), at(1, 23, 59)),
    { id: 'untimed', title: '', startDate: at(1) },
  ]);
  // "later" takes over column 1, because "early" ends just as it begins. "backwards" ends before
  // it starts and gets the least half hour; "last" is moved up to 23:30 so that its half hour
  // still fits into the day.
  expect(
    slotsOf(day!).map(
      (slot) => `${slot.appointment.id} ${slot.from / 60}-${slot.to / 60} ${slot.column}/${slot.columns}`,
    ),
  ).toEqual(['long 9-12 0/2', 'early 9.5-10 1/2', 'later 10-11 1/2', 'backwards 15-15.5 0/1', 'last 23.5-24 0/1']);
});

test.each([
  ['Month', '2027-01-31', at(28)],
  ['Week', '2027-01-31', at(7)],
  ['Day', '2027-01-31', at(1)],
] as const)('a step of a %s leads from %s to %s', (view, date, next) => {
  const onDateChange = jest.fn();
  render(<Calendar appointments={[]} defaultView={view} defaultDate={date} onDateChange={onDateChange} />);
  press('Next');
  expect(onDateChange.mock.calls).toEqual([[next]]);
});

/** Like that of a phone, it reads no other texts than ISO 8601. */
class PhoneDate extends Date {
  /**
   * A text that does not begin with four digits and a hyphen becomes NaN, which makes an invalid
   * date.
   */
  constructor(...parts: [] | [string]) {
    super(...((typeof parts[0] === 'string' && !/^\d{4}-/.test(parts[0]) ? [NaN] : parts) as []));
  }
}

test('a date in words shows on a phone, too', () => {
  const { Date: ownDate } = global;
  global.Date = PhoneDate as DateConstructor;
  render(<Calendar appointments={[]} defaultDate="17 Feb 2027" />);
  global.Date = ownDate;
  expect(screen.getByRole('heading')).toHaveTextContent('February 2027');
});

test('a full day says how many more it has, and a tap beside them opens it', () => {
  const appointments = [9, 10, 11, 12, 13, 14].map((hour) => timed(`At ${hour}`, at(3, hour), at(3, hour + 1)));
  const log = jest.fn();
  render(
    <Calendar {...{ appointments }} defaultDate={at(17)} onDateChange={log} onViewChange={log} onEventClick={log} />,
  );
  // How many fit depends on the number of weeks, and so on the device's first weekday; the count
  // is therefore read from the screen.
  const shown = screen.getAllByText(/^At/).length;
  fireEvent.press(screen.getByText(`+${6 - shown} more`));
  press('At 14');
  // One log serves all three callbacks, so this also fixes their order: the date before the view,
  // then the tapped appointment.
  expect(log.mock.calls).toEqual([[at(3)], ['Day'], [{ data: appointments[5] }]]);
});
