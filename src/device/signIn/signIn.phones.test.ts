import { openAuthSessionAsync, openBrowserAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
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
  expect(openAuthSessionAsync).toHaveBeenCalledTimes(isIos ? 1 : 0);
  expect(openBrowserAsync).toHaveBeenCalledTimes(isIos ? 0 : 1);
  expect(heard).toEqual(links);
});
