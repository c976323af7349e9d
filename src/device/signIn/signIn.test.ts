/*
 * Checks the behaviour of both phone systems in one run, by switching `Platform.OS` for each row
 * and counting the calls to the mocked browser module. `requireActual` gets the real `signIn` even
 * where a mock is registered for it.
 */
import { openAuthSessionAsync, openBrowserAsync } from 'expo-web-browser';
import { Platform } from 'react-native';

jest.mock('expo-linking', () => ({
  createURL: (path: string) => `app://${path}`,
  addEventListener: () => ({ remove() {} }),
}));
jest.mock('expo-web-browser', () => ({
  openBrowserAsync: jest.fn(async () => ({ type: 'opened' })),
  openAuthSessionAsync: jest.fn(async () => ({ type: 'success', url: 'app://oauth?oauthToken=1' })),
}));

const { signIn } = jest.requireActual<typeof import('.')>('.');

beforeEach(jest.clearAllMocks);
// Puts back `Platform.OS`, which would otherwise keep the value of the last row.
afterEach(jest.restoreAllMocks);

test.each([
  { os: 'ios', operation: 'openSignInTab', sessions: 1, tabs: 0, links: ['app://oauth?oauthToken=1'] },
  { os: 'ios', operation: 'openTab', sessions: 1, tabs: 0, links: [] },
  { os: 'android', operation: 'openSignInTab', sessions: 0, tabs: 1, links: [] },
  { os: 'android', operation: 'openTab', sessions: 0, tabs: 1, links: [] },
] as const)('on $os $operation opens $sessions sign-in sessions, and only for web pages', async (row) => {
  // `signIn` was loaded before this, so a row can only pass if the system is read at the time of
  // the call.
  jest.replaceProperty(Platform, 'OS', row.os);
  const links: string[] = [];
  const stop = signIn.onIncomingLink((link) => links.push(link));
  await expect(signIn[row.operation]('tel:112')).rejects.toBeDefined();
  await signIn[row.operation]('https://id.example/page');
  stop();
  expect(openAuthSessionAsync).toHaveBeenCalledTimes(row.sessions);
  expect(openBrowserAsync).toHaveBeenCalledTimes(row.tabs);
  // On iOS `openTab` also gets an address from its session, but must not pass it on.
  expect(links).toEqual(row.links);
});
