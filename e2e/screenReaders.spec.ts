/*
 * Walks through the pages, forms, lists and windows of the app and runs an accessibility check at
 * each stop. Every check is preceded by a wait for something that belongs to the view, since a
 * check made too early would judge the previous view or a half-drawn one. The name passed along
 * tells the stops apart. Windows are opened over their form or list and closed again before an
 * unrelated one follows.
 */
import { expectAccessible } from './support/expectAccessible';
import { Pictures } from './support/Pictures';
import { expect, test } from './support/test';

test("the app's own pages", async ({ page, user }) => {
  await user.start();
  await expect(user.field('Tenant ID')).toBeVisible();
  await expectAccessible(page, 'settings');
  await user.chooseTenant('acme');
  await expectAccessible(page, 'login');
  await user.enterCredentials();
  await user.press('Login');
  await user.sees('Next Job');
  await expectAccessible(page, 'workbench');
  await user.press('Menu');
  // A ratio of 1 waits until the button is wholly on the screen, so the menu has finished sliding
  // in.
  await expect(user.button('Exit app')).toBeInViewport({ ratio: 1 });
  await expectAccessible(page, 'side menu');
  await user.press('About');
  await expect(page.getByRole('link').first()).toBeVisible();
  await expectAccessible(page, 'about');
  await user.press('Back');
  await user.chooseInSideMenu('Exit app');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await expectAccessible(page, 'question');
});

for (const launcher of ['Next Job', 'Last Inspection']) {
  test(`the form of "${launcher}" in both modes`, async ({ page, user }) => {
    await user.logIn();
    await user.press(launcher);
    await expect(user.button('Edit')).toBeVisible();
    await expectAccessible(page, 'read mode');
    await user.press('Edit');
    await expect(user.button('Save')).toBeVisible();
    await expectAccessible(page, 'write mode');
  });
}

test('a list that is edited in place', async ({ page, user }) => {
  await user.launch('Stores', 'Stock Count');
  await user.sees('SP-10001');
  await expectAccessible(page, 'rows with fields');
});

test.describe('windows', () => {
  // Runs on narrow screens, up to 400 pixels wide; a second run on a wider one would add nothing.
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('over a form', async ({ page, user, server }) => {
    // Checks the window on top and closes it with Escape. The wait for zero dialogs matters: a
    // window left open would cover the button that opens the next one.
    const check = async (name: string) => {
      await expect(page.getByRole('dialog', { name, exact: true })).toBeVisible();
      await expectAccessible(page, name);
      await page.keyboard.press('Escape');
      await expect(page.getByRole('dialog')).toHaveCount(0);
    };
    await user.logIn();
    await user.press('Site Survey');
    await user.press('Edit');
    await page.getByRole('combobox', { name: 'Plant' }).tap();
    await user.sees('Harbour Refinery');
    await check('Choices');
    await user.press(/^Visited/);
    await check('Picker');
    await user.press('Pick a color: Pipe color');
    await check('Pick a color');
    // The refused save is what brings up the "Errors" window, so the fault has to be set before
    // "Save" is pressed.
    server.faults.refuse('PUT record', 'The survey is locked');
    await user.press('Save');
    await check('Errors');
  });

  test('over a list', async ({ page, user }) => {
    await user.launch('Stores', 'Spare Parts');
    await user.sees('SP-10001');
    await user.press('Menu');
    await expect(page.getByRole('menu')).toBeVisible();
    await expectAccessible(page, 'menu');
    await user.choose('Search/Sort');
    await expect(user.button(/not selected/)).toBeVisible();
    await expectAccessible(page, 'search');
    await user.press(/not selected/);
    await expect(page.getByRole('menuitem').first()).toBeVisible();
    await expectAccessible(page, 'sort order');
  });

  test('of a picture', async ({ page, user }) => {
    // The `test` used here has no `pictures` fixture, so the helper is made by hand.
    const pictures = new Pictures(page);
    await user.logIn();
    await user.press('Last Inspection');
    await user.press('Edit');
    await expect(user.button('Save')).toBeVisible();
    await expect(pictures.of('Photo')).toBeAttached();
    await pictures.choose('Photo', 'Annotate Image');
    await expect(user.button('Options')).toBeVisible();
    await expectAccessible(page, 'annotator');
    await user.press('Options');
    await user.sees('Line Options');
    await expectAccessible(page, 'options');
    await page.keyboard.press('Escape');
    // Escape has closed the options but not the annotator beneath. Its "Cancel" is sought inside
    // the "Picture" dialog, so that no other button of that name is hit.
    await page.getByRole('dialog', { name: 'Picture' }).getByRole('button', { name: 'Cancel' }).tap();
    await pictures.choose('Photo', 'Delete Image');
    await expect(page.getByRole('alertdialog')).toBeVisible();
    await expectAccessible(page, 'prompt');
  });
});
