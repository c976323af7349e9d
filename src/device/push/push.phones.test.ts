/*
 * Checks push on the phone platforms with Firebase's and Expo's packages mocked, so that what
 * reaches them can be read from the mocks' calls. The first test goes through the exported `push`;
 * the others take the Firebase implementation directly through `load`.
 */
import * as messaging from '@react-native-firebase/messaging';
import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';
import { push } from '.';

jest.unmock('.');
jest.mock('@react-native-firebase/messaging', () => ({
  getMessaging: jest.fn(),
  onMessage: jest.fn(),
  getAPNSToken: jest.fn(),
  getToken: jest.fn(),
}));
jest.mock('expo-notifications', () => ({
  AndroidImportance: { MAX: 7 },
  setNotificationHandler: jest.fn(),
  setNotificationChannelAsync: jest.fn(),
  scheduleNotificationAsync: jest.fn(),
}));

const expo = jest.mocked(Notifications);
const load = () => jest.requireActual<typeof import('./firebasePush')>('./firebasePush').firebasePush;

// Loading `firebasePush` registers a notification handler at once, so an empty list of calls shows
// that it was not loaded.
test('a build without the services file loads neither package, and is not allowed', async () => {
  expect([await push.requestPermission(), expo.setNotificationHandler.mock.calls]).toEqual([false, []]);
});

test.each([
  { trigger: null, isShown: true },
  { trigger: { type: 'channel', channelId: 'update' }, isShown: true },
  { trigger: { type: 'push' }, isShown: false },
])('in front, a notification with the trigger $trigger shows: $isShown', async ({ trigger, isShown }) => {
  load();
  // The handler is the one that `firebasePush` handed over while it loaded; calling it here plays
  // the system's part.
  const behaviour = await expo.setNotificationHandler.mock.lastCall![0]!.handleNotification({
    request: { trigger },
  } as never);
  expect(behaviour).toMatchObject({ shouldShowBanner: isShown, shouldShowList: isShown, shouldPlaySound: isShown });
});

test("an iPhone asks for the token only when Apple's has come", async () => {
  jest.useFakeTimers();
  // On an iPhone the tries at 0, 500, 1000 and 1500 milliseconds find nothing, and the one at 2000
  // finds Apple's token. Elsewhere nothing is waited for.
  const comesAt = Date.now() + (Platform.OS === 'ios' ? 2000 : 0);
  jest.mocked(messaging.getAPNSToken).mockImplementation(async () => (Date.now() < comesAt ? null : 'apple'));
  jest.mocked(messaging.getToken).mockImplementation(async () => (Date.now() < comesAt ? 'too early' : 'token'));
  const token = load().getToken();
  await jest.runAllTimersAsync();
  expect(await token).toBe('token');
  jest.useRealTimers();
});

test('only Android is told of channels', async () => {
  await load().createChannel({ id: 'update', name: 'Updates' });
  await load().show({ data: {}, channelId: 'update' });
  const told = [
    expo.setNotificationChannelAsync.mock.calls.length,
    expo.scheduleNotificationAsync.mock.lastCall![0].trigger,
  ];
  // A null trigger shows the notification at once, without a channel.
  expect(told).toEqual(Platform.OS === 'android' ? [1, { channelId: 'update' }] : [0, null]);
});

// Only texts pass: the nested `fcm_options` is dropped, and missing data becomes an empty object.
test.each([
  { data: undefined, expected: {} },
  { data: { badge: '0', fcm_options: { image: 'a' } }, expected: { badge: '0' } },
])('the data $data reach the app as texts', ({ data, expected }) => {
  const listener = jest.fn();
  load().onMessage(listener);
  jest.mocked(messaging.onMessage).mock.lastCall![1]({ data } as never);
  expect(listener.mock.lastCall[0].data).toEqual(expected);
});
