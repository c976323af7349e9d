/*
 * Plays the user of a phone's alerts: `Alert.alert` is spied on, and the tests call the handlers
 * that `alert.show` gave it, the buttons in its third argument and `onDismiss` in its fourth. The
 * app's state is set on the shared `AppState` and stays as it was left, and the last test sets
 * none itself.
 */
import { Alert, AppState, Platform } from 'react-native';
import { alert } from '.';

test('an alert that comes while another app is in front waits for the user', async () => {
  const show = jest.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.[0]?.onPress?.());
  const remove = jest.fn();
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove });
  AppState.currentState = 'background';
  const closed = alert.show('Not saved', 'The record is locked');
  expect(show).not.toHaveBeenCalled();
  listen.mock.lastCall![1]('active');
  await closed;
  expect(show).toHaveBeenCalledTimes(1);
  expect(remove).toHaveBeenCalledTimes(1);
});

test("Android's back button answers with the button that cancels, once the alert can have been read", async () => {
  const show = jest.spyOn(Alert, 'alert').mockReset();
  // The clock stands at 0, so the test alone decides how long the alert has been in view.
  const now = jest.spyOn(Date, 'now').mockReturnValue(0);
  AppState.currentState = 'active';
  const [onKeep, onDrop] = [jest.fn(), jest.fn()];
  const closed = alert.show('Close', 'Drop it?', [
    { text: 'Drop', onPress: onDrop },
    { text: 'Keep', style: 'cancel', onPress: onKeep },
  ]);
  // Dismissed after 0 ms, which is less than `UNSEEN_MILLIS`: the alert is shown a second time and
  // no button is pressed.
  show.mock.lastCall![3]!.onDismiss!();
  expect([show.mock.calls.length, onKeep.mock.calls]).toEqual([2, []]);
  now.mockReturnValue(500);
  // The last call is now the second showing. It was shown at 0 and is dismissed at 500, past the
  // limit of 400, so this counts as an answer.
  show.mock.lastCall![3]!.onDismiss!();
  now.mockRestore();
  await closed;
  expect(onKeep).toHaveBeenCalledTimes(1);
  expect(onDrop).not.toHaveBeenCalled();
});

test('an alert that Android has taken away for the next one comes again, unless that says the same', async () => {
  const show = jest.spyOn(Alert, 'alert').mockReset();
  const titles = () => show.mock.calls.map(([title]) => title);
  const press = (call: number) => show.mock.calls[call]![2]![0]!.onPress!();
  const closed = ['Name', 'Remarks', 'Remarks'].map((title) => alert.show(title));
  expect(titles()).toEqual(['Name', 'Remarks', 'Remarks']);
  if (Platform.OS === 'android') {
    // Both are out of date, as a third alert has opened since, so these dismissals change nothing.
    for (const call of [0, 1]) show.mock.calls[call]![3]!.onDismiss!();
    // The third alert has already cancelled the second, whose words are the same. Its answer
    // leaves only "Name" waiting, which comes again as the fourth call.
    press(2);
    expect(titles().slice(3)).toEqual(['Name']);
    // Elsewhere nothing is dropped or shown again: three alerts, three answers, the newest first.
    press(3);
  } else for (const call of [2, 1, 0]) press(call);
  await Promise.all(closed);
  expect(titles()).toHaveLength(Platform.OS === 'android' ? 4 : 3);
});
