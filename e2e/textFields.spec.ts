/*
 * Drives dialogs through the browser that are declared on the spot instead of taken from the
 * sample data. Each test makes a `row`, hands it to a launcher, types into the fields and saves.
 * It then checks that same `row` object, since saving writes into it. Many keystrokes go to the
 * page and not to a named field, so they also prove where the focus is.
 */
import { details, field } from '../sample-server/declare';
import { expect, test } from './support/test';

test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

test("a browser's fields change no text beyond what is typed", async ({ user, server, page }) => {
  const row = { id: 'N1', remarks: 'Check valve\nReplace seal', contact: '', count: 18 };
  const fields = { remarks: field.text('Remarks'), contact: field.email('Contact'), count: field.integer('Count') };
  server.addLauncher('Note', details({ name: 'Note', mode: 'WRITE', fields, row }));
  await user.logIn();
  await user.press('Note');
  await user.field('Remarks').press('Control+End');
  await page.keyboard.type('!');
  // Browsers may rewrite such a domain as punycode in an email input, but the row must get the
  // umlaut as typed.
  await user.field('Contact').pressSequentially('info@müller.example');
  // As the tab key does. A slip must not end it.
  await user.field('Count').selectText();
  // The slash is no part of an integer, but the 18 must still be replaced: were only the selection
  // lost, 18 and 7 would give 187.
  await page.keyboard.type('/7');
  await user.press('Save');
  // "Edit" shows that the save is through; before that the row could still hold the old values.
  await expect(user.button('Edit')).toBeVisible();
  expect(row).toMatchObject({ remarks: 'Check valve\nReplace seal!', contact: 'info@müller.example', count: 7 });
});

test('what is typed takes the place of what the server has just suggested there', async ({ user, server, page }) => {
  const row = { id: 'O1', part: '', pieces: 3, batch: '', notes: '' };
  const fields = {
    part: field.text('Part', { sideEffects: () => ({ pieces: 1 }) }),
    pieces: field.integer('Pieces', { sideEffects: () => ({ batch: 'B-17' }) }),
    batch: field.text('Batch', { sideEffects: () => ({ notes: 'Seal: ' }) }),
    notes: field.textBlock('Notes'),
  };
  server.addLauncher('Order', details({ name: 'Order', mode: 'WRITE', fields, row }));
  await user.logIn();
  await user.press('Order');
  await user.field('Part').pressSequentially('Gasket');
  await page.keyboard.press('Tab');
  // The suggestion must have arrived before the typing starts. The 52 then replaces the 1; added
  // to it, it would give 152 or 521.
  await expect(user.field('Pieces')).toHaveValue('1');
  await page.keyboard.type('52');
  await page.keyboard.press('Tab');
  await expect(user.field('Batch')).toHaveValue('B-17');
  await page.keyboard.type('C-4');
  await page.keyboard.press('Tab');
  // A longer text is gone on with.
  await expect(user.field('Notes')).toHaveValue('Seal: ');
  await page.keyboard.type('worn');
  await user.save();
  expect(row).toMatchObject({ pieces: 52, batch: 'C-4', notes: 'Seal: worn' });
});

test('a Tab after a combo box leads to the next field, and the arrow key to the whole list', async ({
  user,
  server,
  page,
}) => {
  const row = { id: 'O1', unit: '', pieces: 3 };
  const fields = {
    unit: field.text('Unit', { cell: { entryMethod: 'COMBO_BOX' }, choices: ['pcs', 'kg'] }),
    pieces: field.integer('Pieces'),
  };
  server.addLauncher('Order', details({ name: 'Order', mode: 'WRITE', fields, row }));
  await user.logIn();
  await user.press('Order');
  await user.field('Unit').pressSequentially('kg');
  // The Tab has to come while the list is open, as an open list could swallow it.
  await expect(page.getByRole('menuitem', { name: 'kg' })).toBeVisible();
  await page.keyboard.press('Tab');
  await page.keyboard.type('52');
  await page.keyboard.press('Shift+Tab');
  await expect(user.field('Unit')).toBeFocused();
  // The field holds "kg" by now, so "pcs" is found only if the arrow key opens the list
  // unfiltered.
  await page.keyboard.press('ArrowDown');
  await user.looks();
  await page.getByRole('menuitem', { name: 'pcs' }).press('Enter');
  await expect(user.field('Unit')).toBeFocused();
  await user.save();
  expect(row).toMatchObject({ unit: 'pcs', pieces: 52 });
});
