/*
 * Steps back with `history.back()` from a dialog, a page, a menu and the start page, and checks
 * what each step closes. The steps run inside the page, and the tests then wait for what should be
 * on the screen.
 */
import manifest from '../package.json';
import { expect, test } from './support/test';

test("the browser's Back leaves a dialog and the about page, and then asks before the exit", async ({
  user,
  page,
  server,
}) => {
  const goBack = () => page.evaluate(() => history.back());
  await user.logIn();

  await user.press('Work Orders');
  await expect(user.button('Back')).toBeVisible();
  await goBack();
  await expect(user.button('Work Orders')).toBeVisible();
  // The page may change before the server has closed the dialog, hence the poll.
  await expect.poll(() => server.openDialogs).toEqual([]);

  await user.chooseInSideMenu('About');
  await page.getByRole('link').first().hover();
  await user.scrollUntil(user.text(Object.keys(manifest.dependencies).at(-1)!), 2000);
  await goBack();
  await expect(user.button('Work Orders')).toBeVisible();

  await goBack();
  await user.answer('Exit');
  await expect(user.field('User Id')).toBeVisible();
});

test("the browser's Back closes an open menu, and leaves the dialog beneath it", async ({ user, page }) => {
  await user.logIn();
  await user.press('Work Orders');
  await expect(user.button('Back')).toBeVisible();
  await user.press('Menu');
  await expect(page.getByRole('menuitem').first()).toBeVisible();
  await page.evaluate(() => history.back());
  await expect(page.getByRole('menuitem')).toHaveCount(0);
  await expect(user.button('Back')).toBeVisible();
});

test('a second "Back" that comes before the page has answered the first does not leave the app', async ({
  user,
  page,
}) => {
  // This entry lies before the app in the history, so a step too many would really leave the app.
  await page.goto('about:blank#before');
  await user.logIn();
  await user.press('Work Orders');
  await user.press('Menu');
  await expect(page.getByRole('menuitem').first()).toBeVisible();
  // Both calls share one `evaluate`, so the page has no turn in between to answer the first.
  await page.evaluate(() => {
    history.back();
    history.back();
  });
  await expect(page.getByRole('menuitem')).toHaveCount(0);
  // The second step may close the dialog or do nothing; both are accepted.
  await expect(user.button('Work Orders').or(user.button('Back'))).toBeVisible();
});
