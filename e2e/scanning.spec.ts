/*
 * Tests what a phone's position, camera and tag reader bring into the app. Permissions, fakes and
 * faults are set up before `user.launch`, so that the app finds them when it starts. Most tests
 * then look at the request log to see whether a record was written, and how often.
 */
import { fakeCamera, fakeTagReader } from './support/fakeFacilities';
import { expect, test } from './support/test';

test('a position is taken and saved', async ({ user, context, server }) => {
  await context.grantPermissions(['geolocation']);
  await context.setGeolocation({ latitude: 51.5, longitude: -0.25 });
  await user.launch('Rounds', 'Check In');
  await user.sees('51.50000, -0.25000');
  expect(server.requests('PUT record')).toHaveLength(1);
});

for (const { code, message } of [
  { code: 1, message: 'Location permission denied.' },
  { code: 2, message: /not available/ },
  { code: 3, message: /not be found in time/ },
])
  test(`the position error ${code} is told, and nothing is written`, async ({ user, page, server }) => {
    // Runs in the page before the app's own scripts. The function is sent there as text and cannot
    // see the variables of this file, so the code is passed as an argument.
    await page.addInitScript((code) => {
      const error = { code, message: '', PERMISSION_DENIED: 1, POSITION_UNAVAILABLE: 2, TIMEOUT: 3 } as const;
      // The error callback is optional in this API, hence the `?.`.
      navigator.geolocation.getCurrentPosition = (_found, fail) => fail?.(error);
    }, code);
    await user.launch('Rounds', 'Check In');
    await expect(page.getByRole('alertdialog', { name: 'Location Service' })).toContainText(message);
    await user.answer('Ok');
    // The failure must leave a way back to the launchers.
    await user.press('Back');
    await expect(user.button('Scan Tag')).toBeVisible();
    expect(server.requests('PUT record')).toEqual([]);
  });

test('a bar code in front of the camera finds its machine', async ({ user, page }) => {
  const camera = await fakeCamera(page);
  await user.launch('Rounds', 'Scan Bar Code');
  // The width is 0 until the video has its first data, so the code is held up to a running camera.
  await page.waitForFunction(() => document.querySelector('video')?.videoWidth);
  await camera.showCode();
  await user.sees('Feed water pump');
});

test('a refused camera says so', async ({ user, page }) => {
  await fakeCamera(page, { failure: 'NotAllowedError' });
  await user.launch('Rounds', 'Scan Bar Code');
  await expect(page.getByRole('alert')).toContainText(/camera/i);
});

test('a tag finds its machine, also after Back and a failed read', async ({ user, page, server }) => {
  const reader = await fakeTagReader(page);
  await user.launch('Rounds', 'Scan Tag');
  await user.sees('Ready to Scan');
  // The browser's own way back, not a button of the app, has to end the waiting for a tag.
  await page.evaluate(() => history.back());
  await expect(user.text('Ready to Scan')).toHaveCount(0);

  await user.press('Scan again');
  await reader.fail();
  await user.sees('NFC Error.');
  await user.answer('OK');

  await user.press('Scan again');
  await reader.holdNear('C-210');
  await user.sees('Air compressor');
  // Neither the abandoned scan nor the failed one may have written anything.
  expect(server.requests('PUT record')).toHaveLength(1);
});

test('tags fill a form whole, one field after the other, and the last one saves it', async ({ user, page, server }) => {
  const reader = await fakeTagReader(page);
  await user.launch('Rounds', 'Seal Check');
  await user.field('Valve seal').tap();
  await reader.holdNear('Longer than its field');
  // No tap in between: the first tag has moved the scan on to the second field. Nor is "Save"
  // pressed; the launcher that appears next shows that the form has saved and closed by itself.
  await reader.holdNear('S-2');
  await expect(user.button('Scan Tag')).toBeVisible();
  expect(server.requests('PUT record')[0]?.body).toMatchObject({
    properties: [{ value: 'Longer than its field' }, { value: 'S-2' }],
  });
});

test('after "Cancel" an NFC field is typed into', async ({ user, page }) => {
  await fakeTagReader(page);
  await user.launch('Rounds', 'Seal Check');
  await user.field('Valve seal').tap();
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).tap();
  await expect(user.field('Valve seal')).toBeFocused();
  await page.keyboard.type('S-1');
  await expect(user.field('Valve seal')).toHaveValue('S-1');
});

test('a browser without a reader says so once, and lets the user type', async ({ user, page }) => {
  // No fake reader is installed here, so the app meets a browser without one.
  await user.launch('Rounds', 'Seal Check');
  await user.field('Valve seal').tap();
  await user.sees('NFC not supported in this device.');
  await user.answer('OK');
  await expect(user.field('Valve seal')).toBeFocused();
  await page.keyboard.type('S-1');
  await expect(user.field('Valve seal')).toHaveValue('S-1');
});

test('an image picker view says that it is not supported', async ({ user }) => {
  await user.launch('Rounds', 'Photo Gallery');
  await user.sees('A Photos view is not currently supported.');
});
