/*
 * Runs the app against a sample server and a test push service, and follows a message from its
 * arrival to the page that a tap on it opens. The tests share the stores, the storage and the
 * module state of the push code, so each begins with newPhone, which resets part of that. Messages
 * go in through deliverInFront or BackgroundMessageTask, and taps through tapNotification or the
 * launching id. The results are read from the screen, the server's request log, the push service
 * and the storage.
 */
import { logIn, startApp } from '@test/app/startApp';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Glyph } from '@/components/kit/images/Glyph';
import { constants, pageController, rootStore } from '@/core/zucore';
import { alert } from '@/device/alert';
import type { PushMessage } from '@/device/push/types';
import { storage } from '@/device/storage';
import { Brisvane } from '@/sdk';
import { deliverInFront, pushService, resetPushService, tapNotification } from '@test/device/push';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { details } from '../../sample-server/declare';
import { AppRoot } from './AppRoot';
import { BackgroundMessageTask } from './pushNotifications';
import { promptLogout } from './shared/promptLogout';

const patience = { timeout: 10_000 };
/**
 * Gives the name of the first bell glyph on the screen, or undefined if the page draws glyphs but
 * no bell. Without a single glyph the query itself throws.
 */
const bell = () => screen.UNSAFE_getAllByType(Glyph).find(({ props }) => props.name.startsWith('bell'))?.props.name;
const storedText = () => storage.getItem(constants.storage.CACHE);

/**
 * Resets what an earlier row may have left: the push token, the values noted for the application
 * and the push service. The returned openings counts anew at each call, so it can be read after
 * the steps of a test.
 */
async function newPhone({ hasAction = true } = {}) {
  const server = await startApp();
  const { id } = server.addLauncher(
    'Inbox',
    details({ name: 'Inbox', title: 'Your messages', fields: {}, row: { id: '1' } }),
  );
  // Without this id the server offers no notification action, and a tap ends on the usual first
  // page.
  server.acme.notificationsAction = hasAction ? id : undefined;
  rootStore.settingsStore.setFCMToken(undefined);
  rootStore.uiStore.clearValuesForUIObject(constants.ui.APPLICATION_UI_ID);
  resetPushService();
  return { server, openings: () => server.requests(`POST actions/${id}`).length };
}

async function showApp() {
  render(<AppRoot />);
  await letAnswersArrive();
}

/**
 * Only the first field is waited for; the others are expected to be there with it.
 */
async function logInByHand() {
  fireEvent.changeText(await screen.findByLabelText('User Id', {}, patience), 'ann');
  fireEvent.changeText(screen.getByLabelText('Password'), 'Secret-1');
  await act(async () => fireEvent.press(screen.getByRole('button', { name: 'Login' })));
}

// The badge decides the bell: '5' gives the alert, '0' the outline. A message without a badge
// leaves the stored count alone, which is '2' in those rows, hence the alert. Without an action
// there is no bell at all.
test.each([
  { app: 'in front', isLoggedIn: true, hasAction: true, badge: '5', expected: 'bell-alert' },
  { app: 'in front', isLoggedIn: false, hasAction: true, badge: '0', expected: 'bell-outline' },
  { app: 'in front', isLoggedIn: true, hasAction: false, badge: '5', expected: undefined },
  { app: 'behind', isLoggedIn: true, hasAction: true, badge: '0', expected: 'bell-outline' },
  { app: 'behind', isLoggedIn: false, hasAction: true, badge: undefined, expected: 'bell-alert' },
  { app: 'closed', isLoggedIn: true, hasAction: true, badge: undefined, expected: 'bell-alert' },
  { app: 'closed', isLoggedIn: false, hasAction: true, badge: '5', expected: 'bell-alert' },
  { app: 'closed', isLoggedIn: false, hasAction: false, badge: '0', expected: undefined },
])('the app is $app, logged in: $isLoggedIn, with an action: $hasAction, badge $badge', async (row) => {
  const { server, openings } = await newPhone(row);
  pushService.userAgrees = true;
  rootStore.settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  if (row.isLoggedIn) await logIn();
  // Starts from a count that differs from the message's, so that the bell proves the badge has
  // been taken over: '0' before '5', and '2' otherwise.
  rootStore.settingsStore.setValue('badgeCount', row.badge === '5' ? '0' : '2');
  // The push code remembers opened ids for as long as its module lives, so every row needs an id
  // of its own. A repeated one would pass for an old tap.
  const id = JSON.stringify(row);
  const message = { messageId: id, data: { title: 'Pump 7', text: 'It leaks', badge: row.badge } };

  if (row.app !== 'closed') await showApp();
  await act(async () => (row.app === 'in front' ? deliverInFront(message) : BackgroundMessageTask(message)));
  expect(pushService.shown).toEqual([
    { id, title: 'Pump 7', body: 'It leaks', data: message.data, channelId: 'update' },
  ]);
  // For a closed app this must be set before the first mount, which reads it. In the other rows it
  // comes into play at the second mount further down.
  pushService.launchingId = id;
  if (row.app === 'closed') await showApp();
  // With a closed app this reports the same tap a second time, after the launching id. It must not
  // open the page again.
  act(() => tapNotification(id));

  if (!row.isLoggedIn) {
    // The tap is noted as pending until the login, but that note must stay out of the stored
    // cache.
    expect(await storedText()).not.toContain(constants.ui.NOTIFICATION_ACTION);
    await logInByHand();
    expect(JSON.stringify(server.requests('POST sessions'))).toContain('"DeviceID":"token-of-this-phone"');
  }
  const shown = row.hasAction ? 'Your messages' : 'Work Orders';
  await screen.findAllByText(shown, {}, patience);
  expect(bell()).toBe(row.expected);

  // A new mount meets the launching id again. As the id has been seen, the count of openings stays
  // at one.
  screen.unmount();
  await showApp();
  await screen.findAllByText(shown, {}, patience);
  expect(openings()).toBe(row.hasAction ? 1 : 0);
});

test.each([
  { launchingId: 'tapped last time', expected: 0 },
  { launchingId: 'tapped now', expected: 1 },
])('a start with the notification $launchingId opens $expected', async ({ launchingId, expected }) => {
  const { openings } = await newPhone();
  rootStore.settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  // The key repeats a constant that pushNotifications.ts does not export, so the two must change
  // together.
  await storage.setItem('zumoba.launchingNotification', 'tapped last time');
  pushService.launchingId = launchingId;
  await showApp();
  // In the first row this tap is dropped as well: its id was noted as seen at the start, even
  // though nothing was opened then.
  act(() => tapNotification(launchingId));
  await logInByHand();
  await screen.findAllByText(expected ? 'Your messages' : 'Work Orders', {}, patience);
  expect([openings(), await storage.getItem('zumoba.launchingNotification')]).toEqual([expected, launchingId]);
});

// Logging out through the menu leaves nothing, even for the same user. After the other two ends
// the notification stays for "ann", and goes only when "lucas" logs in.
test.each([
  { end: 'the menu', next: 'ann', left: 0 },
  { end: 'a "Sync"', next: 'ann', left: 1 },
  { end: 'a "Sync"', next: 'lucas', left: 0 },
  { end: 'the server', next: 'ann', left: 1 },
  { end: 'the server', next: 'lucas', left: 0 },
])('after $end has ended the session, $next finds $left of its notifications', async ({ end, next, left }) => {
  const { server } = await newPhone();
  await showApp();
  await act(() => logIn());
  await act(async () => deliverInFront({ data: { title: 'Pump 7' } }));

  if (end === 'the menu') {
    const ask = jest.spyOn(alert, 'show').mockResolvedValue();
    promptLogout(() => void pageController.logout());
    // Presses the last button of the alert. Were there none, the optional calls would do nothing
    // and the check for an ended session would fail.
    await act(async () => ask.mock.lastCall?.[2]?.at(-1)?.onPress?.());
  } else if (end === 'the server') {
    server.expireSessions();
    // The client learns of the expired session only from a request, so any will do. Its failure is
    // expected and ignored.
    await act(() => Brisvane.openDialogWithId('any').catch(() => {}));
  } else await act(pageController.logout);
  expect(rootStore.sessionStore.session).toBeFalsy();

  await act(() => logIn(next));
  // Dismissing waits for the storage first, so it may finish after the login itself.
  await letAnswersArrive();
  expect(pushService.shown).toHaveLength(left);
});

const notification = { title: 'Pump 7', body: 'It leaks' };

// In front, the app shows a notification itself, unless there is neither a notification part nor a
// title or text. Behind, it shows only messages without that part, since the system has shown the
// others. The badge is stored in all four rows.
test.each<{ isInFront: boolean; message: PushMessage; shown: object[] }>([
  { isInFront: true, message: { data: { badge: '7', title: '' } }, shown: [] },
  { isInFront: true, message: { data: { badge: '7' }, notification }, shown: [notification] },
  { isInFront: false, message: { data: { badge: '7' }, notification }, shown: [] },
  { isInFront: false, message: { data: { badge: '7' } }, shown: [{ channelId: 'update' }] },
])('in front: $isInFront, $message shows $shown', async ({ isInFront, message, shown }) => {
  await newPhone();
  rootStore.settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  await showApp();
  await act(async () => (isInFront ? deliverInFront(message) : BackgroundMessageTask(message)));
  expect(pushService.shown).toMatchObject(shown);
  expect(rootStore.settingsStore.getValue('badgeCount')).toBe('7');
  // These rows never set the user's consent, so no token is fetched, yet both channels are
  // created.
  expect([rootStore.settingsStore.FCMToken, pushService.channels.length]).toEqual([undefined, 2]);
});

test('the task ends only when a slow storage holds the badge', async () => {
  await newPhone();
  // Bound before the spy replaces the method, so that the slow version can still call the real
  // one.
  const set = storage.setItem.bind(storage);
  jest.spyOn(storage, 'setItem').mockImplementation(async (...entry) => {
    await new Promise((written) => setTimeout(written, 20));
    return set(...entry);
  });
  rootStore.settingsStore.fromSanitizedSettings({ tenantId: 'acme' });
  await BackgroundMessageTask({ data: { badge: '41' } });
  // If the task ended without waiting for the save, the 20 ms delay would leave the old text here.
  // The pattern skips whatever quotes and colons stand between name and value.
  expect(await storedText()).toMatch(/badgeCount\W+41/);
});
