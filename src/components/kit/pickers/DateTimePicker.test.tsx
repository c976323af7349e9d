/*
 * Drives the picker as a user does, by pressing the field, typing a value and pressing a button,
 * and checks the text of the field and what the owner hears. The last two tests cover a stored
 * date that is invalid and an hour that the current day lacks.
 */
import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { DateTimePicker } from '@/components/kit';
import { travelTo } from '@test/time/travelTo';

const stored = new Date(2024, 0, 5, 14, 5);
const press = (text: string) => userEvent.press(screen.getByText(text));

test.each([
  { mode: 'date', title: 'Pick a date', before: '1/5/24', typed: '2024-04-03', after: '4/3/24' },
  { mode: 'time', title: 'Pick a time', before: '2:05 PM', typed: '00:30', after: '12:30 AM' },
  {
    mode: 'datetime',
    title: 'Pick a date and time',
    before: '1/5/24, 2:05 PM',
    typed: '2024-04-03T07:08',
    after: '4/3/24, 7:08 AM',
  },
] as const)('a $mode changes on "Confirm" and not on "Cancel"', async ({ mode, title, before, typed, after }) => {
  const onConfirm = jest.fn();
  render(<DateTimePicker mode={mode} selectedDate={stored} onConfirm={onConfirm} />);
  // "Cancel" comes first on purpose: the second round finds the field by its old text, which works
  // only if cancelling has left the date alone.
  for (const button of ['Cancel', 'Confirm']) {
    await press(before);
    fireEvent.changeText(screen.getByLabelText(title), typed);
    await press(button);
  }
  expect(screen.getByText(after)).toBeVisible();
  expect(screen.queryByText(title)).toBeNull();
  expect(onConfirm).toHaveBeenCalledTimes(1);
});

test('a picker that is open from the start begins at the stored date', async () => {
  const onConfirm = jest.fn();
  render(<DateTimePicker visible selectedDate={stored} onConfirm={onConfirm} />);
  await press('Confirm');
  expect(onConfirm).toHaveBeenCalledWith(stored);
});

test('an invalid date shows nothing, and its picker begins now', async () => {
  const onConfirm = jest.fn<void, [Date]>();
  render(<DateTimePicker selectedDate={new Date('')} onConfirm={onConfirm} />);
  await userEvent.press(screen.getByRole('button', { name: 'Pick a date' }));
  await press('Confirm');
  // Without a call, `Number(undefined)` is NaN, which is not less than anything, so the test fails
  // then too.
  expect(Date.now() - Number(onConfirm.mock.lastCall?.[0])).toBeLessThan(60_000);
});

test('a time can be picked that is missing today, since the clocks have gone forward', () => {
  travelTo('Europe/Berlin');
  // On 29 March 2026 the clocks in Berlin go from 2:00 to 3:00, so 2:30 does not exist on that
  // day.
  jest.useFakeTimers({ now: new Date(2026, 2, 29, 8), doNotFake: ['nextTick', 'queueMicrotask', 'setImmediate'] });
  render(<DateTimePicker mode="time" />);
  fireEvent.press(screen.getByRole('button', { name: 'Pick a time' }));
  // While no date is chosen, the field carries the same label as the input. The input is drawn
  // after it, hence the last match.
  fireEvent.changeText(screen.getAllByLabelText('Pick a time').at(-1)!, '02:30');
  fireEvent.press(screen.getByText('Confirm'));
  jest.useRealTimers();
  expect(screen.getByText('2:30 AM')).toBeVisible();
});
