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
  await user.field('Contact').pressSequentially('info@müller.example');
  // As the tab key does. A slip must not end it.
  await user.field('Count').selectText();
  await page.keyboard.type('/7');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  expect(row).toMatchObject({ remarks: 'Check valve\nReplace seal!', contact: 'info@müller.example', count: 7 });
});
