/*
 * Tests the phones' date picker with the system's pickers mocked, in one of two sets of tests
 * depending on the platform it runs for. On Android the tests answer the dialogs through the
 * callbacks last passed to `open`; elsewhere they call the props of the mocked wheels. Both ways,
 * `show` collects what the component reports.
 */
import SystemPicker, { DateTimePickerAndroid } from '@react-native-community/datetimepicker';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { AppState, Platform } from 'react-native';
import { DatePicker } from '.';
import type { DatePickerMode } from './types';

// The real component is wanted here, even if the test setup mocks it.
jest.unmock('.');
jest.mock('@react-native-community/datetimepicker', () => ({
  __esModule: true,
  // Draws nothing, but its element stays in the tree, so the tests can read its props and call its
  // handlers.
  default: () => null,
  DateTimePickerAndroid: { open: jest.fn(), dismiss: jest.fn() },
}));

const [start, day, moment] = [new Date(2024, 3, 3), new Date(2024, 4, 6), new Date(2024, 4, 6, 14, 5)];
/** A picker may count a day of years ago by another offset than the engine does, and show the one before for its midnight. */
const [startAtNoon, dayAtNoon] = [new Date(2024, 3, 3, 12), new Date(2024, 4, 6, 12)];
const texts = { title: 'Due', confirm: 'Confirm', cancel: 'Cancel' };
const { open, dismiss } = jest.mocked(DateTimePickerAndroid);

/**
 * Confirmed dates and cancellations go into the same list, so a test also sees if there are too
 * many of them or if they come in the wrong order.
 */
function show(mode: DatePickerMode) {
  const outcomes: unknown[] = [];
  render(
    <DatePicker
      {...{ mode, texts }}
      date={start}
      onConfirm={(date) => outcomes.push(date)}
      onCancel={() => outcomes.push('cancelled')}
    />,
  );
  return outcomes;
}

// `open` and `dismiss` are shared by all tests, and some count their calls.
beforeEach(() => jest.clearAllMocks());

// The component took the zone and its offsets when it was imported, before these spies. A changed
// zone name with the old offsets means that the engine has not noticed the move, and only then is
// the old zone passed on. The tests must themselves run in a zone that is not nine hours ahead of
// UTC, or the two cases could not be told apart.
test.each([{ hasNoticed: false }, { hasNoticed: true }])(
  'where the phone has come to another time zone, the picker counts as the engine does (has noticed: $hasNoticed)',
  ({ hasNoticed }) => {
    const { timeZone } = Intl.DateTimeFormat().resolvedOptions();
    jest.spyOn(Intl.DateTimeFormat.prototype, 'resolvedOptions').mockReturnValue({ timeZone: 'Asia/Tokyo' } as never);
    // In minutes, and negative to the east: nine hours ahead of UTC.
    if (hasNoticed) jest.spyOn(Date.prototype, 'getTimezoneOffset').mockReturnValue(-540);
    show('date');
    const picker = Platform.OS === 'android' ? open.mock.lastCall![0] : screen.UNSAFE_getByType(SystemPicker).props;
    expect(picker.timeZoneName).toBe(hasNoticed ? undefined : timeZone);
    jest.restoreAllMocks();
  },
);

if (Platform.OS === 'android') {
  // A day is asked for at noon and answered at noon, then set back to the hour of `start`: 6 May
  // 12:00 becomes 6 May 0:00, which is `day`. For a "datetime" that is also where the second
  // dialog starts. The answer to a time dialog is passed on as it is.
  test.each([
    { mode: 'date', answers: [dayAtNoon], asked: [['date', startAtNoon]], outcome: day },
    { mode: 'time', answers: [moment], asked: [['time', start]], outcome: moment },
    {
      mode: 'datetime',
      answers: [dayAtNoon, moment],
      asked: [
        ['date', startAtNoon],
        ['time', day],
      ],
      outcome: moment,
    },
    {
      mode: 'datetime',
      answers: [dayAtNoon, null],
      asked: [
        ['date', startAtNoon],
        ['time', day],
      ],
      outcome: 'cancelled',
    },
  ] as const)('the dialogs for a $mode end with $outcome', ({ mode, answers, asked, outcome }) => {
    const outcomes = show(mode);
    for (const answer of answers) {
      // Read anew in each round, because the answer to the date may have opened a second dialog
      // with callbacks of its own. `act` lets the effect that opens it run before the next round.
      const { onValueChange, onDismiss } = open.mock.lastCall![0];
      act(() => (answer ? onValueChange!({} as never, answer) : onDismiss!()));
    }
    expect(open.mock.calls.map(([{ mode, value }]) => [mode, value])).toEqual(asked);
    // Exactly one outcome: the day picked on the way to a "datetime" must not be confirmed by
    // itself.
    expect(outcomes).toEqual([outcome]);
    screen.unmount();
    // Unmounting has to dismiss the dialog of the step reached last, not the one asked for first.
    expect(dismiss).toHaveBeenLastCalledWith(asked.at(-1)![0]);
  });

  test('a dialog that is asked for while another app is in front opens when the user is back', () => {
    // The listener is caught so that the test can play the return to the front itself. Its
    // `remove` does nothing, so the listener can still be called after the unmount.
    const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove: jest.fn() });
    AppState.currentState = 'background';
    show('date');
    expect(open).not.toHaveBeenCalled();
    const comeBack = listen.mock.lastCall![1];
    comeBack('active');
    expect(open).toHaveBeenCalledTimes(1);
    screen.unmount();
    // The picker is gone by now, so coming back once more must not open a dialog.
    comeBack('active');
    expect(open).toHaveBeenCalledTimes(1);
    // The state is global and would otherwise reach later tests.
    AppState.currentState = 'active';
  });
} else {
  test('the wheels give what they show only on "Confirm"', async () => {
    const outcomes = show('datetime');
    const confirm = await screen.findByRole('button', { name: 'Confirm' });
    // `void` keeps `act` synchronous, whatever the handler returns.
    act(() => void screen.UNSAFE_getByType(SystemPicker).props.onValueChange({}, moment));
    expect(outcomes).toEqual([]);
    fireEvent.press(confirm);
    expect(outcomes).toEqual([moment]);
  });

  // The first picker sets a flag of the module when it mounts. The second finds it set and cancels
  // itself, without any press.
  test('of two fields that are pressed together only the first opens its wheels', () => {
    const [first, second] = [show('date'), show('date')];
    expect([first, second]).toEqual([[], ['cancelled']]);
  });

  test.each([
    { end: 'tells its date', picked: moment },
    { end: 'has had the time to come back to where it was', picked: start },
  ])('"Confirm" takes nothing of a wheel that is still turning until it $end', ({ picked }) => {
    // Has to come before the picker is drawn, so that its timeout runs on the fake clock.
    jest.useFakeTimers();
    const outcomes = show('datetime');
    const wheels = () => screen.UNSAFE_getByType(SystemPicker).props;
    const confirm = () => fireEvent.press(screen.getByRole('button', { name: 'Confirm' }));
    // The end of a touch counts as the start of a turn and disables "Confirm", so the press that
    // follows gives nothing.
    act(() => void wheels().onTouchEnd());
    confirm();
    expect(outcomes).toEqual([]);
    act(() => {
      // Either a value ends the turn, or the 2000 milliseconds run out. In the second case nothing
      // was picked, and `start` is confirmed.
      if (picked === moment) wheels().onValueChange({}, moment);
      else jest.advanceTimersByTime(2000);
    });
    confirm();
    expect(outcomes).toEqual([picked]);
    jest.useRealTimers();
  });

  // The wheels are given 3 April 12:00 for a `start` at midnight. Their answer of 6 May 12:00 gets
  // the hour of `start` back and is confirmed as 6 May 0:00.
  test('the wheels of a day stand at its noon, and give it back as it was', () => {
    const outcomes = show('date');
    const wheels = () => screen.UNSAFE_getByType(SystemPicker).props;
    expect(wheels().value).toEqual(startAtNoon);
    act(() => void wheels().onValueChange({}, dayAtNoon));
    fireEvent.press(screen.getByRole('button', { name: 'Confirm' }));
    expect(outcomes).toEqual([day]);
  });
}
