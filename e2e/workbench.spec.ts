/*
 * Goes through the workbench as a user meets it: first start, login, side menu, search, launchers
 * and exit. Beside what is on the screen, the tests check the server's sessions and its log of
 * requests, which tell whether a tap had an effect there. Held and cut requests make slow and lost
 * connections repeatable.
 */
import { text } from 'node:stream/consumers';
import manifest from '../package.json';
import { boxOf } from './support/boxOf';
import { expect, test } from './support/test';

test('a new user names the tenant, logs in, looks around and exits', async ({ user, server }) => {
  await user.start();
  await user.sees('Settings');
  await user.chooseTenant('acme');
  await user.enterCredentials();
  await user.press('Login');
  await expect(user.button('Work Orders')).toBeInViewport();

  await user.chooseInSideMenu('Plants');
  await expect(user.button('Harbour Refinery')).toBeInViewport();
  await expect(user.button('Work Orders')).toBeHidden();

  await user.chooseInSideMenu('About');
  await user.sees(new RegExp(manifest.releaseVersion));
  await user.sees(Object.keys(manifest.dependencies)[0]!);
  await user.press('Back');
  await expect(user.button('Harbour Refinery')).toBeInViewport();

  await user.chooseInSideMenu('Exit app');
  await user.answer('Cancel');
  // Cancelling must leave the session alone. The side menu is still open afterwards, so "Exit app"
  // can be pressed again directly.
  expect(server.sessions).toHaveLength(1);
  await user.press('Exit app');
  await user.answer('Exit');
  await expect(user.field('User Id')).toHaveValue('ann');
  await expect(user.field('Password')).toHaveValue('');
  // Polled, because the login page may show before the server has ended the session.
  await expect.poll(() => server.sessions).toHaveLength(0);
});

test('a long workbench is searched, and a launcher opens its dialog once', async ({ user, server }) => {
  await user.logIn();
  // Capitals find "Urgent Jobs" and "My Jobs" too, so the search ignores case.
  await user.field('Search').fill('JOBS');
  await expect(user.button('Equipment')).toBeHidden();

  // While this answer is held, the first launch is still under way, which gives the second tap its
  // chance to do harm.
  const release = server.faults.hold('POST actions/UrgentJobs');
  await user.press('Urgent Jobs');
  await expect.poll(() => server.requests('POST actions/*')).toHaveLength(1);
  // `force` skips Playwright's own checks, which could wait until the button can be tapped again
  // and so miss the moment.
  await user.button('My Jobs').tap({ force: true });
  release();
  await expect(user.button('Back')).toBeVisible();
  await user.sees('Urgent Jobs');
  expect(server.requests('POST actions/*')).toHaveLength(1);

  await user.press('Back');
  // "Equipment" did not match the search, so seeing it shows that the search was cleared.
  await expect(user.button('Equipment')).toBeVisible();
});

test('a launcher whose connection is lost says so, and works at the next try', async ({ user, server }) => {
  await user.logIn();
  // Set after the login and good for one request; the second press gets through.
  server.faults.cut('POST actions/WorkOrders');
  await user.press('Work Orders');
  await user.sees(/Error launching: Work Orders/);
  await user.press('Close');
  await user.press('Work Orders');
  await expect(user.button('Back')).toBeVisible();
});

test('a launcher hands over a file', async ({ user, page }) => {
  await user.logIn();
  // Starts listening before the press, so that a quick download is not missed.
  const downloading = page.waitForEvent('download');
  await user.press('Safety Rules');
  const download = await downloading;
  expect(download.suggestedFilename()).toBe('safety-rules.txt');
  expect(await text(await download.createReadStream())).toContain('Get a permit before you start.');
});

test('the closed side menu stays out of the way when the device is turned', async ({ user, page }) => {
  await user.logIn();
  await user.turn();
  await expect(page.getByText('Exit app')).not.toBeInViewport();
  await user.chooseInSideMenu('Plants');
  await user.press('Harbour Refinery');
  await expect(user.button('Back')).toBeVisible();
});

test('"Menu" brings back a side menu that is still sliding out', async ({ user, page }) => {
  await user.logIn();
  // The place is measured while the menu is closed, because the button may be covered when it is
  // needed.
  const { x, y } = await boxOf(user.button('Menu'));
  await user.chooseInSideMenu('Plants');
  // A bare touch at that place comes at once, while a tap on the button would first wait for the
  // sliding to end.
  await page.touchscreen.tap(x + 10, y + 10);
  await user.press('Drills');
  await expect(user.button('Slow Report')).toBeVisible();
});
