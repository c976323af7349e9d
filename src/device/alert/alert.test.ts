/*
 * Runs `alert.show` against spies on `Alert` and `AppState`, with the tests in the part of the
 * user and the system: they press buttons and report the app's state through the handlers that the
 * spies were given. `AppState.currentState` is shared, so a value set in one test is still there
 * in the next.
 */
import { Alert, AppState } from 'react-native';
import { alert } from '.';

test('an alert that comes while another app is in front waits for the user', async () => {
  // Presses the first button as soon as the alert is shown, so that `closed` can complete without
  // a further step.
  const show = jest.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => buttons?.[0]?.onPress?.());
  const remove = jest.fn();
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove });
  AppState.currentState = 'background';
  const closed = alert.show('Not saved', 'The record is locked');
  expect(show).not.toHaveBeenCalled();
  // The second argument of `addEventListener` is the listener. Calling it reports that the user
  // has come back.
  listen.mock.lastCall![1]('active');
  await closed;
  expect(show).toHaveBeenCalledTimes(1);
  expect(remove).toHaveBeenCalledTimes(1);
});

test("Android's back button answers with the button that cancels", async () => {
  const show = jest.spyOn(Alert, 'alert').mockImplementation();
  AppState.currentState = 'active';
  const [onKeep, onDrop] = [jest.fn(), jest.fn()];
  const closed = alert.show('Close', 'Drop it?', [
    { text: 'Drop', onPress: onDrop },
    { text: 'Keep', style: 'cancel', onPress: onKeep },
  ]);
  show.mock.lastCall![3]!.onDismiss!();
  await closed;
  expect(onKeep).toHaveBeenCalledTimes(1);
  // "Drop" is the first in the list, so an answer that simply took the first button would show up
  // here.
  expect(onDrop).not.toHaveBeenCalled();
});

test('an alert that comes while another is open waits for its answer', async () => {
  const show = jest.spyOn(Alert, 'alert').mockReset();
  const shownAlerts = () => show.mock.calls.map(([title]) => title);
  // Looks up the last call at each press, so it answers whichever alert was shown last.
  const press = () => show.mock.lastCall![2]![0]!.onPress!();
  const closed = [alert.show('Not saved: Name'), alert.show('Not saved: Remarks')];
  expect(shownAlerts()).toEqual(['Not saved: Name']);
  press();
  expect(shownAlerts()).toEqual(['Not saved: Name', 'Not saved: Remarks']);
  press();
  await Promise.all(closed);
});
