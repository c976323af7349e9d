/*
 * Covers the choice of a tenant: which ids are accepted, and what changes with a switch between
 * two tenants. Colours are read from the computed styles of the page and polled, because a new
 * theme may take a moment to appear.
 */
import type { Page } from '@playwright/test';
import { expect, test } from './support/test';

const invalidTenant = /Please ensure that you are using the correct Tenant ID/;

test('a tenant id is checked before the login page shows', async ({ user, server }) => {
  await user.start();
  await user.press('Save');
  await user.sees('This field is required');

  // An id that could alter a path is turned down in the app itself: the server's log stays empty.
  await user.field('Tenant ID').fill('../acme');
  await user.press('Save');
  await user.sees(invalidTenant);
  expect(server.log).toEqual([]);

  await user.field('Tenant ID').fill('nobody');
  await expect(user.text(invalidTenant)).toBeHidden();
  await user.press('Save');
  await user.sees(invalidTenant);

  // Spaces around the id must not matter.
  await user.chooseTenant(' acme ');
});

test('a second tenant brings its own colours, rules and workbenches', async ({ user, page }) => {
  await user.start();
  await user.chooseTenant('acme');
  await user.enterCredentials();
  await user.switch('Save password').check();
  await user.press('Login');
  await user.logOut();

  await user.press('Settings');
  await user.chooseTenant('borealis');
  // The password saved for the first tenant must not show up under the second.
  await expect(user.field('Password')).toHaveValue('');
  await expect(user.switch('Save password')).toBeHidden();
  await expect.poll(() => backgroundsOf(page)).toContain('rgb(215, 239, 227)');

  await user.enterCredentials('bo', 'Secret-2');
  await user.press('Login');
  await user.sees('Operations');
  await expect(user.button('Work Orders')).toBeHidden();
  await expect.poll(() => backgroundsOf(page)).toContain('rgb(234, 246, 239)');

  await user.logOut();
  await user.press('Settings');
  await user.chooseTenant('acme');
  await expect(user.field('User Id')).toHaveValue('ann');
  await expect.poll(() => backgroundsOf(page)).not.toContain('rgb(215, 239, 227)');
});

/**
 * Reads once, without waiting; the callers do the polling.
 */
const backgroundsOf = (page: Page) =>
  page.locator('div').evaluateAll((views) => views.map((view) => getComputedStyle(view).backgroundColor));
