import { expectAccessible } from './support/expectAccessible';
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
  await expect(user.button('About')).toBeInViewport({ ratio: 1 });
  await expectAccessible(page, 'side menu');
  await user.press('About');
  await expect(page.getByRole('link').first()).toBeVisible();
  await expectAccessible(page, 'about');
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
