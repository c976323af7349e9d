/*
 * Checks that a file or an address requested in the background is opened only on return. The app
 * state is set by hand, and the captured listener plays the user's return.
 */
import { shareAsync } from 'expo-sharing';
import { AppState, Linking } from 'react-native';
import { addresses } from './addresses';
import { files } from './files';

jest.mock('expo-sharing', () => ({ shareAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({ Paths: {}, Directory: jest.fn(), File: jest.fn(() => ({ exists: true })) }));

const openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);

test.each([
  ['a file', () => files.requestOpenFile('Report.pdf', 'application/pdf'), shareAsync],
  ['an address', () => addresses.open('https://example.com/report'), openURL],
])('%s that comes while another app is in front opens when the user is back', async (_kind, open, opened) => {
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove: jest.fn() });
  AppState.currentState = 'background';
  const done = open();
  expect(opened).not.toHaveBeenCalled();
  // Calls the listener registered last, as the system would when the app becomes active.
  listen.mock.lastCall![1]('active');
  await done;
  expect(opened).toHaveBeenCalledTimes(1);
});
