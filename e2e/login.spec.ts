/*
 * Drives the login from end to end: refused, offline, expired, delegated and remembered, and with
 * a password that has to change. A shared hook starts the app and chooses the tenant, so a test
 * begins at the login page. Tests act through the user fixture and steer the sample server through
 * the server fixture, whose sessions, users and recorded requests prove what the screen alone
 * cannot. The password changes go through one helper at the end.
 */
import { expect, test } from './support/test';
import type { User } from './support/User';

test.beforeEach(async ({ user }) => {
  await user.start();
  await user.chooseTenant('acme');
});

test('a refused login says why, and the next try works', async ({ user }) => {
  await user.enterCredentials('ann', 'wrong');
  await user.press('Login');
  await user.sees('The user id or the password is not correct');
  // Only the password is filled again, so the user id must have outlasted the refusal. This try is
  // sent with Enter, the first one with the button.
  await user.field('Password').fill('Secret-1');
  await user.field('Password').press('Enter');
  await user.sees('Work Orders');
});

test('on a turned phone the reason of a refused login comes into sight', async ({ user, page, viewport }) => {
  test.skip(viewport!.width > 400, 'The test sets its own size');
  await page.setViewportSize({ width: 844, height: 390 });
  await user.enterCredentials('ann', 'wrong');
  await user.field('Password').press('Enter');
  // Being in the page is not enough: at a height of 390 the alert could stand outside the visible
  // part.
  await expect(page.getByRole('alert')).toBeInViewport();
});

test('a login without a connection says so and keeps what was typed', async ({ user, server }) => {
  server.faults.isOffline = true;
  await user.enterCredentials();
  await user.press('Login');
  await expect(user.page.getByRole('alert')).toContainText('Check your connection');
  server.faults.isOffline = false;
  // Nothing is typed again, so this login works only if the credentials survived the failed one.
  await user.press('Login');
  await user.sees('Work Orders');
});

test('an expired session leads to the login page, and its late answers leave the next one alone', async ({
  user,
  server,
}) => {
  await user.enterCredentials();
  await user.press('Login');
  await user.sees('Work Orders');
  server.expireSessions();
  // The answer to this request stays back until release is called, when the next session is
  // already running.
  const release = server.faults.hold('GET clientType/MOBILE');
  await user.press('Work Orders');
  await user.field('Password').fill('Secret-1');
  await user.press('Login');
  await user.sees('Work Orders');

  // The wait begins before the release, or a quick answer could pass unnoticed.
  const lateAnswer = user.page.waitForResponse(/clientType\/MOBILE/);
  release();
  await (await lateAnswer).finished();
  await user.press('Work Orders');
  await expect(user.button('Back')).toBeVisible();
  // A count of one shows that the late answer neither ended the new session nor led to another.
  expect(server.sessions).toHaveLength(1);
});

test('a user signs in through the identity provider', async ({ user, page, server }) => {
  await user.press('Settings');
  await user.switch('Use OAuth For Login').check();
  await user.press('Save');
  // Listening starts before the press, as the popup could otherwise open unheard.
  const opening = page.waitForEvent('popup');
  await user.press(/^Login with/);
  const tab = await opening;
  await tab.getByRole('link', { name: 'Continue as ann' }).click({ noWaitAfter: true });
  await user.sees('Work Orders');
  // An array must match in length too: exactly one session was asked for, and without a password.
  expect(server.requests('POST sessions')).toMatchObject([{ status: 200, body: { password: null } }]);
  await expect.poll(() => tab.isClosed()).toBe(true);
});

test('a saved password outlives a restart, and is neither stored readably nor shown', async ({ user, context }) => {
  await user.enterCredentials();
  await user.switch('Save password').check();
  await user.press('Login');
  await user.sees('Work Orders');
  // Without the indexedDB option the snapshot would leave that storage out, and the check for the
  // readable password would prove less.
  const stored = async () => JSON.stringify(await context.storageState({ indexedDB: true }));
  // Encrypting takes a moment, and a test restarts faster than anybody can.
  await expect.poll(stored).toContain('secret:');

  await user.start();
  await expect(user.field('User Id')).toHaveValue('ann');
  await user.press('Login');
  await user.sees('Work Orders');
  // Finding the tenant first shows that the snapshot holds the app's data, so the missing password
  // means something.
  expect(await stored()).toContain('acme');
  expect(await stored()).not.toContain('Secret-1');

  await user.start();
  await expect(user.field('Password')).not.toHaveValue('');
  // The saved password is removed by keys, and undo must not bring it back: what is typed next has
  // to be the whole value.
  for (const key of ['ControlOrMeta+a', 'Backspace']) await user.field('Password').press(key);
  await user.page.keyboard.press('ControlOrMeta+z');
  await user.page.keyboard.type('typed');
  await expect(user.field('Password')).toHaveValue('typed');

  await user.start();
  await expect(user.field('Password')).not.toHaveValue('');
  await user.switch('Show password').click();
  // Asking to see a saved password empties the field instead of revealing it.
  await expect(user.field('Password')).toHaveValue('');
});

test('an expired password is changed on the way in', async ({ user }) => {
  await user.enterCredentials('mei');
  await user.press('Login');
  await changePassword(user, 'short');
  await user.sees('The new password needs at least 8 characters');
  await changePassword(user, 'Secret-New');
  await user.logOut();
  await user.enterCredentials('mei', 'Secret-New');
  await user.press('Login');
  await user.sees('Work Orders');
});

test('a password that expires soon can be changed later, or at once', async ({ user, server }) => {
  await user.enterCredentials('omar');
  await user.press('Login');
  // Putting it off changes nothing, so the next login offers the same choice again.
  await user.press('Later');
  await user.logOut();

  await user.enterCredentials('omar');
  await user.press('Login');
  await changePassword(user, 'Secret-New');
  await user.sees('Work Orders');
  expect(server.acme.users).toContainEqual({ id: 'omar', password: 'Secret-New' });
});

/**
 * Fills both new fields alike, so a mismatch is not covered. The current password is fixed, so the
 * user must still have Secret-1. It can be called again after a refusal, because fill replaces
 * what a field holds.
 */
async function changePassword(user: User, newPassword: string) {
  await user.field('Current password').fill('Secret-1');
  await user.field('New password').fill(newPassword);
  await user.field('Repeat new password').fill(newPassword);
  await user.press('Change password');
}
