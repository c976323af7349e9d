/*
 * Runs `signIn` on whichever platform the test run has, with the Expo modules mocked, and takes
 * the expected values from `Platform.OS`. The mocked link events never fire, so whatever a
 * listener hears has come from the result of a sign-in session. One test covers what opens for
 * which address, the other how the caller learns that the user has come back.
 */
import { openAuthSessionAsync, openBrowserAsync, type WebBrowserResultType } from 'expo-web-browser';
import { AppState, type AppStateStatus, Platform } from 'react-native';
import { signIn } from '.';

jest.unmock('.');
jest.mock('expo-linking', () => ({
  createURL: (path: string) => `app://${path}`,
  addEventListener: () => ({ remove() {} }),
}));
jest.mock('expo-web-browser', () => ({
  openBrowserAsync: jest.fn(async () => ({ type: 'opened' })),
  openAuthSessionAsync: jest.fn(async () => ({ type: 'success', url: 'app://oauth?oauthToken=1' })),
}));

const isIos = Platform.OS === 'ios';

beforeEach(jest.clearAllMocks);

test.each([
  { operation: 'openSignInTab', links: isIos ? ['app://oauth?oauthToken=1'] : [] },
  { operation: 'openTab', links: [] },
] as const)('$operation opens only web pages, on iOS in a sign-in session', async ({ operation, links }) => {
  const heard: string[] = [];
  const stop = signIn.onIncomingLink((link) => heard.push(link));
  await expect(signIn[operation]('tel:112')).rejects.toBeDefined();
  await signIn[operation]('https://id.example/page');
  stop();
  // The count covers both calls above, so the refused "tel:" address must not have opened anything
  // either.
  expect(openAuthSessionAsync).toHaveBeenCalledTimes(isIos ? 1 : 0);
  expect(openBrowserAsync).toHaveBeenCalledTimes(isIos ? 0 : 1);
  expect(heard).toEqual(links);
});

test('tells that the user has left the tab: on iOS when the session is cancelled, on Android when the app is back', async () => {
  const listeners = new Set<(state: AppStateStatus) => void>();
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    listeners.add(listener);
    return { remove: () => listeners.delete(listener) };
  });
  jest.mocked(openAuthSessionAsync).mockResolvedValueOnce({ type: 'cancel' as WebBrowserResultType });
  const onLeft = jest.fn();
  const watching = new AbortController();
  await signIn.openSignInTab('https://id.example/page', {}, { onLeft, signal: watching.signal });
  // On iOS the cancelled session has already told of it. On Android going to the background is no
  // return, only "active" is. After that both stand at one call, so iOS must not tell twice.
  listeners.forEach((listener) => listener('background'));
  expect(onLeft).toHaveBeenCalledTimes(isIos ? 1 : 0);
  listeners.forEach((listener) => listener('active'));
  expect(onLeft).toHaveBeenCalledTimes(1);
  watching.abort();
  expect(listeners.size).toBe(0);
});
