/*
 * Opens a site survey, edits its fields through their controls, and compares what the page shows
 * with what the server has stored. The main test and the picker test run once for each of the
 * `places`, so the stored values must be the same while the displayed ones follow the locale.
 * `beforeEach` leaves the record in reading mode, and tests that edit press `Edit` first.
 */
import type { Page } from '@playwright/test';
import { plants } from '../sample-server/tenant/codes';
import { expect, test } from './support/test';
import type { User } from './support/User';

const dropDown = (page: Page, name: string) => page.getByRole('combobox', { name, exact: true });

async function pickDate(user: User, label: string, typed?: string) {
  // The button is named by its label alone while it is empty, and like `Visited: 2/1/25` once it
  // holds a value. The pattern accepts both.
  await user.press(new RegExp(`^${label}(:|$)`));
  if (typed) await user.page.getByLabel(/^Pick a (date|time)/).fill(typed);
  await user.press('Confirm');
}

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.press('Site Survey');
  await user.sees('Pump house 7');
});

/**
 * Kiritimati is 14 hours ahead of UTC and Pago Pago 11 behind. A plain date that took a detour
 * through UTC would slip by a day in one of them. The optional zeros and commas leave room for
 * differences in the browser's formatting.
 */
const places = [
  {
    locale: 'de-DE',
    timezoneId: 'Pacific/Kiritimati',
    before: [/^0?3\.0?4\.2024$/, /^0?6:30$/, '4,25'],
    picked: /^Visited: 0?1\.0?2\.2025$/,
    after: [/^0?1\.0?2\.2025$/, /^0?0:15$/, /^31\.12\.2024,? 23:59$/, '0,50'],
  },
  {
    locale: 'en-US',
    timezoneId: 'Pacific/Pago_Pago',
    before: ['4/3/2024', /^6:30\sAM$/, '4.25'],
    picked: 'Visited: 2/1/25',
    after: ['2/1/2025', /^12:15\sAM$/, /^12\/31\/2024, 11:59\sPM$/, '0.50'],
  },
];

for (const { locale, timezoneId, before, picked, after } of places) {
  test.describe(`${locale} in ${timezoneId}`, () => {
    test.use({ locale, timezoneId });

    test('each kind of value is read, edited, turned, saved and read again', async ({ user, server, page }) => {
      for (const text of ['North Water Works', 'Brandt Pumps', 'No', '#2196f3', ...before]) await user.sees(text);

      await user.press('Edit');
      await dropDown(page, 'Plant').tap();
      await user.choose('Valley Power Station');
      // Part of the name in lower case is enough to find the entry.
      await user.field('Maker').fill('oka');
      await user.choose('Okada Hydraulics');
      await user.field('Room').fill('Attic');
      await pickDate(user, 'Visited', '2025-02-01');
      await pickDate(user, 'Opens at', '00:15');
      await pickDate(user, 'Next visit', '2024-12-31T23:59');
      await user.switch('Manned').tap();
      await user.field('Pumps').fill('-3');
      await user.field('Pressure (bar)').clear();
      // The comma is typed in both locales and without a digit before it. It must be stored as
      // 0.5, and shown as `0,50` in German and `0.50` in English.
      await page.keyboard.type(',5');

      // Nothing has been saved yet, so the entries made so far must survive the turn by
      // themselves.
      await user.turn();
      await expect(user.button(picked)).toBeVisible();
      await expect(dropDown(page, 'Plant')).toContainText('Valley Power Station');
      await user.press('Pick a color: Pipe color');
      await user.press('Green');
      await user.field('E-mail').fill('gate@works.example');
      await user.field('Phone').fill('+1 555 0199');
      await user.field('Portal').fill('works.example/7');
      const doorCode = page.getByLabel('Door code');
      // Any other masked field gets the password of the saved login from the browser.
      await expect(doorCode).toHaveAttribute('autocomplete', 'new-password');
      await doorCode.fill('open-sesame');
      await user.field('Serial number').fill('12345');
      await user.field('Remarks').fill('one\ntwo');
      await user.save();

      const texts = {
        maker: 'Okada Hydraulics',
        room: 'Attic',
        pipeColor: '#4caf50',
        email: 'gate@works.example',
        phone: '+1 555 0199',
        portal: 'works.example/7',
        serial: '12345',
        remarks: 'one\ntwo',
      };
      // Times gain their seconds on the way, and no value carries a time zone. Numbers arrive as
      // numbers, not as the typed text.
      expect(server.acme.data.survey).toMatchObject({
        ...texts,
        plant: plants.valley,
        visited: '2025-02-01',
        opens: '00:15:00',
        nextVisit: '2024-12-31T23:59:00',
        isManned: true,
        pumps: -3,
        pressure: 0.5,
        doorCode: 'open-sesame',
      });
      for (const text of [...Object.values(texts), 'Valley Power Station', 'Yes', '-3', ...after])
        await user.sees(text);
      // The door code has been stored, but must not be readable on the page.
      await expect(user.text('open-sesame')).toHaveCount(0);
    });

    test('"Confirm" on an untouched picker changes no date', async ({ user, server }) => {
      // The copy is needed because the save may change the server's record in place, which would
      // then be compared with itself.
      const stored = { ...server.acme.data.survey };
      await user.press('Edit');
      for (const label of ['Visited', 'Opens at', 'Next visit']) await pickDate(user, label);
      await user.save();
      expect(server.acme.data.survey).toEqual(stored);
    });
  });
}

test('values are emptied, and a combo box keeps a text that is not on its list', async ({ user, server, page }) => {
  await user.press('Edit');
  await dropDown(page, 'Plant').tap();
  await user.choose('(empty)');
  await user.press('Clear: Next visit');
  // The bare label shows that the value is gone from the button.
  await expect(user.button('Next visit')).toBeVisible();
  await user.field('Maker').fill('Home made');
  await user.save();
  expect(server.acme.data.survey).toMatchObject({ plant: null, nextVisit: null, maker: 'Home made' });
});

test('values that cannot be loaded leave a message and a closed list, which opens at the next try', async ({
  user,
  server,
  page,
}) => {
  await user.press('Edit');
  // The second try below succeeds without any reset, so the test relies on this refusal holding
  // for a single request.
  server.faults.refuse('POST availableValues', 'The plants are being counted');
  await dropDown(page, 'Plant').tap();
  await user.sees('The plants are being counted');
  await user.answer('OK');
  await expect(page.getByRole('menu')).toHaveCount(0);

  await dropDown(page, 'Plant').tap();
  await user.sees('Harbour Refinery');
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).tap();
  await expect(page.getByRole('menu')).toHaveCount(0);
  // Leaving the list with `Cancel` must keep the former choice.
  await expect(dropDown(page, 'Plant')).toContainText('North Water Works');
});

test('the fields of all kinds are equally high and begin in one line', async ({ user, page }) => {
  await user.press('Edit');
  const fields = [user.field('Site'), dropDown(page, 'Plant'), user.button(/^Visited/), user.button(/^Next visit/)];
  const boxes = await Promise.all(fields.map((field) => field.boundingBox()));
  // Position and height are joined into one text for each field, so a single entry in the set
  // means that all four agree.
  expect(new Set(boxes.map((box) => `${box?.x} ${box?.height}`)).size).toBe(1);
});

test("a field's own action leads on", async ({ user, server }) => {
  await user.press('Show equipment');
  await user.sees('Equipment');
  expect(server.requests('POST actions/showEquipment')).toHaveLength(1);
});

test('a number without a digit does not wipe the stored one; an emptied one does', async ({ user, server, page }) => {
  await user.press('Edit');
  await user.field('Pressure (bar)').clear();
  // This could still become a number such as `-,5`, so the field must keep it, but saving has to
  // be refused.
  await page.keyboard.type('-,');
  await expect(user.field('Pressure (bar)')).toHaveValue('-,');
  await user.press('Save');
  await user.sees(/^Pressure \(bar\) holds no number yet/);
  await user.press('Close');
  expect(server.requests('PUT record')).toEqual([]);
  await user.field('Pressure (bar)').clear();
  // Emptying is a deliberate change and is stored as null, not as 0.
  await user.save();
  expect(server.acme.data.survey.pressure).toBeNull();
});

test('a date that is being picked outlasts a turn of the device', async ({ user, server, page }) => {
  await user.press('Edit');
  await user.press(/^Visited/);
  await page.getByLabel('Pick a date').fill('2025-02-01');
  // The date has been typed but not confirmed, so the open picker must carry it through the turn.
  await user.turn();
  await user.press('Confirm');
  await user.save();
  expect(server.acme.data.survey.visited).toBe('2025-02-01');
});

test('a picked date starts where a typed text does', async ({ user }) => {
  await user.press('Edit');
  // The browser may report either word; in text that runs from left to right they mean the same.
  await expect(user.text('4/3/24')).toHaveCSS('text-align', /^(left|start)$/);
});
