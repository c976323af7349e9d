/*
 * Runs an editable list whose rows hold their own controls, once to save from inside a row and
 * once to see what is noted when the app is put out of sight. Both tests share the field
 * definitions and one Quarl document, which draws the fields inside the row and a save button
 * after the list. The dialog has to be added as a launcher before the user logs in and presses it.
 * Results are read from the `rows` array handed to the server, or from session storage.
 */
import { details, field, form, list, open, rowAction } from '../sample-server/declare';
import { plants } from '../sample-server/tenant/codes';
import { expect, test } from './support/test';

const fields = {
  due: field.date('Due'),
  note: field.text('Note'),
  isDone: field.boolean('Done'),
  plant: field.code('Plant', { choices: Object.values(plants) }),
};
/**
 * The controls come from the keys of `fields`, so a field added there also turns up in the row,
 * and its label can then clash with what the tests look for.
 */
const row = { box: { children: Object.keys(fields).map((name) => ({ property: { name, isReadMode: false } })) } };
const children = [{ list: { style: { flex: 1 }, children: [row] } }, { action: { id: '#save', type: 'button' } }];
const quarlDocument = { quarl: { children: [{ view: { id: 'Visits', style: { flex: 1 }, children } }] } };

test('values are edited inside their row, which does not open; a coded value is only shown', async ({
  user,
  server,
  page,
}) => {
  const rows = [
    { id: '1', due: '2024-04-03', plant: plants.north },
    { id: '2', due: '2024-05-06', plant: plants.valley },
  ];
  // The default action is what a tap on a row would run. It is declared so that the empty list of
  // requests at the end means something.
  const actions = [rowAction('open', 'Open', (row) => open(details({ name: 'Visit', fields, row })))];
  server.addLauncher(
    'Visits',
    list({
      name: 'Visits',
      fields,
      rows: () => rows,
      actions,
      defaultActionId: 'open',
      isEditable: true,
      view: { quarlDocument },
      dialog: { viewMode: 'WRITE' },
    }),
  );
  await user.logIn();
  await user.press('Visits');
  await user.sees('Valley Power Station');
  await expect(page.getByRole('combobox')).toHaveCount(0);

  // The first date is opened and left by a tap beside the picker, so '2024-04-03' must still be
  // there after the save.
  await user.text('4/3/24').tap();
  await user.text('Pick a date').tap();
  await page.touchscreen.tap(5, 300);
  await expect(user.text('Pick a date')).toHaveCount(0);
  await user.text('5/6/24').tap();
  // The input takes the ISO form, while the row shows month, day and short year: '2025-02-01'
  // becomes '2/1/25'.
  await page.getByLabel('Pick a date').fill('2025-02-01');
  await page.keyboard.press('Enter');
  await user.sees('2/1/25');

  // `last()` picks the control of the second row, the one whose date was just changed.
  await user.field('Note').last().tap();
  await page.keyboard.type('Oiled\n');
  await user.switch('Done').last().tap();

  await user.press('Save');
  // `rows` is the same array the list reads from, so polling it waits for the save to arrive. The
  // first row has to match as well, which shows that its date was left alone.
  await expect
    .poll(() => rows)
    .toMatchObject([{ due: '2024-04-03' }, { due: '2025-02-01', note: 'Oiled', isDone: true }]);
  expect(server.requests('POST actions/open')).toEqual([]);
});

test.describe('what was not saved', () => {
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('what the device ends with the app names the row and the part of each entry', async ({ user, server, page }) => {
    const rows = [
      { id: '1', due: '2024-04-03', plant: plants.north },
      { id: '2', due: '2024-05-06', plant: plants.valley },
    ];
    const visits = list({
      name: 'Visits',
      title: 'Visits',
      fields,
      rows: () => rows,
      isEditable: true,
      view: { quarlDocument },
      dialog: { viewMode: 'WRITE' },
    });
    const summary = { remark: field.text('Remark') };
    const report = details({ name: 'Report', title: 'Report', fields: summary, row: { id: '3' }, mode: 'WRITE' });
    server.addLauncher('Tour', form({ name: 'Tour', title: 'Tour 7', children: [report, visits] }));
    await user.logIn();
    await user.press('Tour');
    await user.field('Remark').fill('Late');
    await user.field('Note').last().fill('Oiled');
    // An own property on `document` hides the browser's `hidden`, and the event then reports the
    // change. Storage is read in the same call, so the notes must be written while the event is
    // being handled, not some time later.
    const notes = await page.evaluate(() => {
      Object.defineProperty(document, 'hidden', { value: true });
      document.dispatchEvent(new Event('visibilitychange'));
      return Object.values(sessionStorage).join();
    });
    // The row without an entry is left out, and the edited one is named by its date and plant,
    // since a list has no single record to name.
    expect(notes.trim()).toBe('Tour 7\nReport\nRemark: Late\nVisits\n5/6/2024, Valley Power Station: Note: Oiled');
  });
});
