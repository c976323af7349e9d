/*
 * Checks where the keyboard focus goes when menus, dialogs, forms and a 3D model open and close on
 * top of each other. The pattern is to open a layer with Enter, leave it by Escape, a button or
 * the browser's history, and expect the focus on the element that opened it. Many steps press a
 * key without setting the focus first, so they depend on the step before having restored it. The
 * last test, for narrow viewports, holds back a save to see what the keyboard can still do on a
 * busy page.
 */
import type { Page } from '@playwright/test';
import { ModelView } from './support/ModelView';
import { expect, test } from './support/test';

/** Who works with the keyboard alone goes round in what is on top. */
async function goRound(page: Page, inside: string, steps = 15) {
  for (const key of ['Tab', 'Shift+Tab']) {
    for (let step = 0; step < steps; step += 1) {
      await page.keyboard.press(key);
      // Answers with the start of the element's markup when the focus has escaped, so the failure
      // shows where it went.
      const place = await page.evaluate((area) => {
        const { activeElement } = document;
        return activeElement?.closest(area) ? 'inside' : activeElement?.outerHTML.slice(0, 200);
      }, inside);
      expect(place, `after ${step + 1} times "${key}"`).toBe('inside');
    }
  }
}

test('with the keyboard alone: through the side menu, and back to the tile and the row that was opened', async ({
  user,
  page,
}) => {
  await user.logIn();
  await user.button('Menu').focus();
  await page.keyboard.press('Enter');
  // Waits until the button is completely on screen, so the round does not start while the menu is
  // still coming in.
  await expect(user.button('Exit app')).toBeInViewport({ ratio: 1 });
  await goRound(page, '[role="navigation"]');
  await user.button('Exit app').focus();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alertdialog')).toBeVisible();
  await user.looks();
  // Escape takes off one layer at a time: first the question, with the focus back on "Exit app",
  // then the menu, with the focus back on its button.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('alertdialog')).toHaveCount(0);
  await expect(user.button('Exit app')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Exit app')).toBeHidden();
  await expect(user.button('Menu')).toBeFocused();

  const tile = user.button('Work Orders');
  await tile.focus();
  await page.keyboard.press('Enter');
  const row = page.getByRole('row').filter({ hasText: 'WO-1002' });
  await row.focus();
  await page.keyboard.press('Enter');
  await expect(user.button('Edit')).toBeVisible();
  // Stands for the browser's own way back: once from the record to its row, once more from the
  // list to its tile.
  await page.evaluate(() => history.back());
  await expect(row).toBeFocused();
  await page.evaluate(() => history.back());
  await expect(tile).toBeFocused();
});

test('"Edit" leads into the form, "Cancel" back to "Edit", and giving up what was typed back to the row', async ({
  user,
  page,
}) => {
  await user.logIn();
  await user.press('Work Orders');
  const row = page.getByRole('row').filter({ hasText: 'WO-1002' });
  await row.focus();
  await page.keyboard.press('Enter');
  await user.button('Edit').focus();
  await page.keyboard.press('Enter');
  await user.button('Cancel').focus();
  await page.keyboard.press('Enter');
  await expect(user.button('Edit')).toBeFocused();
  // Works without a call to focus because "Cancel" has returned it to "Edit".
  await page.keyboard.press('Enter');
  await expect(user.button('Save')).toBeVisible();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('textbox').first()).toBeFocused();
  // Typing makes the difference: the form was left freely before, whereas now a question has to be
  // answered.
  await page.keyboard.type('Pump');
  await user.button('Back').focus();
  await page.keyboard.press('Enter');
  await page.getByRole('alertdialog').getByRole('button', { name: 'Continue' }).focus();
  await page.keyboard.press('Enter');
  await expect(row).toBeFocused();
});

test('the error of a launcher leads back to its tile', async ({ user, page }) => {
  await user.launch('Drills', 'Failing Report');
  await user.button('Close').focus();
  await page.keyboard.press('Enter');
  await expect(user.button('Failing Report')).toBeFocused();
});

test('"Back" and Escape go through the settings and the menu of a model, one after the other', async ({
  user,
  page,
}) => {
  // Gives the model three minutes to load and draw.
  test.setTimeout(180_000);
  const view = new ModelView(user);
  await view.launch('Pump Station');
  await view.sees(['pump', 'tank']);
  await user.press('Viewer menu');
  await user.press('Settings');
  await expect(user.text('Information')).toBeVisible();
  await goRound(page, '[role="dialog"]');
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog', { name: 'Settings' })).toHaveCount(0);
  await expect(user.button('Settings')).toBeFocused();
  await page.evaluate(() => history.back());
  await expect(user.button('Viewer menu')).toBeFocused();
  // The model is still drawn after both layers have gone; the next step back leaves the model
  // itself.
  await view.sees(['pump', 'tank']);
  await page.evaluate(() => history.back());
  await expect(user.button('Pump Station')).toBeFocused();
});

test('the window of a date lets it be typed at once, and the focus is back on the field', async ({ user, page }) => {
  await user.logIn();
  await user.press('Site Survey');
  await user.press('Edit');
  const field = user.button(/^Visited/);
  await field.focus();
  await page.keyboard.press('Enter');
  const picker = page.getByRole('dialog', { name: 'Picker' });
  // The input of the picker has the focus without a further key.
  await expect(picker.locator('input')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(picker).toHaveCount(0);
  await expect(field).toBeFocused();
});

test.describe(() => {
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('a busy page takes letters in the field that has the focus, and no other key', async ({
    user,
    server,
    page,
  }) => {
    await user.logIn();
    await user.press('Next Job');
    await user.press('Edit');
    // The server refuses a negative number, which provides a save that ends in an error.
    await user.field('Hours').fill('-1');
    const save = user.button('Save');
    const release = server.faults.hold('PUT record');
    await save.focus();
    await page.keyboard.press('Enter');
    await user.sees('Processing request...');
    const reached = new Set<string>();
    for (let step = 0; step < 12; step += 1) {
      await page.keyboard.press('Tab');
      // Elements without a label are recorded by tag name, so "body" means that the focus was on
      // no control. The set shows that neither "Save" nor the field was reached in twelve steps.
      reached.add(await page.evaluate(() => document.activeElement!.ariaLabel ?? document.activeElement!.localName));
    }
    expect([...reached].sort()).toEqual(['Back', 'Menu', 'Notifications', 'body']);
    // Drops the focus before the answer comes, so that finding it on "Save" afterwards proves it
    // was put back and did not merely stay.
    await page.evaluate(() => (document.activeElement as HTMLElement).blur());
    release();
    await user.sees('Hours cannot be negative');
    await page.keyboard.press('Escape');
    await expect(save).toBeFocused();

    await user.field('Hours').fill('2');
    const releaseNext = server.faults.hold('PUT record');
    // A phone's "Save" leaves the focus in the field.
    await save.dispatchEvent('click');
    // The request must have arrived before typing goes on, so that it carries 2 and not 2.5.
    await expect.poll(() => server.requests('PUT record')).toHaveLength(2);
    await page.keyboard.type('.5');
    // A click on "Cancel" has no effect while the page is busy: the field is still there and
    // focused.
    await user.button('Cancel').dispatchEvent('click');
    await expect(user.field('Hours')).toBeFocused();
    releaseNext();
    await expect(page.getByRole('status')).toHaveCount(0);
    await expect(user.field('Hours')).toHaveValue('2.5');
    // The server has the 2 that was sent, while the field keeps the later 2.5 as an unsaved edit.
    expect(server.acme.data.workOrders[0]).toMatchObject({ hours: 2 });
  });
});
