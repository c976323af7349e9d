/*
 * Works the fields that depend on something outside the page: files, camera, tag reader, pictures
 * and addresses. Each test starts with the survey in editing mode, puts a fake in place of a
 * device or alters a browser function where needed, and follows the result into the field or the
 * server's record. Several turn the device midway, since a result must still find its field
 * afterwards.
 */
import { Content } from '../sample-server/declare';
import { fakeCamera, fakeTagReader } from './support/fakeFacilities';
import { Pictures } from './support/Pictures';
import { expect, test } from './support/test';
import type { User } from './support/User';

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.press('Site Survey');
  await user.press('Edit');
});

test.describe('the file dialog', () => {
  // As 31 and 256 have no common factor, the pattern runs through all 256 byte values before it
  // repeats. Bytes that a detour through text would damage are therefore included.
  const buffer = Buffer.from(Array.from({ length: 3000 }, (_, index) => (index * 31) % 256));
  const plan = { name: 'plan.pdf', mimeType: 'application/pdf', buffer };

  async function openFileDialog(user: User) {
    // The wait has to begin before the press, or the event could pass unnoticed.
    const [dialog] = await Promise.all([user.page.waitForEvent('filechooser'), user.press(/^Choose a file/)]);
    return dialog;
  }

  test('is cancelled, and then gives a file that arrives byte for byte, also after a turn', async ({
    user,
    server,
  }) => {
    await (await openFileDialog(user)).element().dispatchEvent('cancel');
    // This dialog is opened before the turn and answered after it, so the file must reach the form
    // as it is then.
    const dialog = await openFileDialog(user);
    await user.turn();
    await dialog.setFiles(plan);
    await expect(user.field('File name')).toHaveValue('plan.pdf');
    await user.press('Save');
    await user.sees('plan.pdf');
    expect(server.acme.data.survey).toMatchObject({ plan: new Content(buffer, plan.mimeType), fileName: 'plan.pdf' });
  });

  // These functions run inside the page and cannot use anything from this module. Here each Blob
  // claims 2 ** 27 bytes, so the 3000 bytes of `plan` count as too large.
  const troubles = {
    'too large': () => void Object.defineProperty(Blob.prototype, 'size', { get: () => 2 ** 27 }),
    // Reading ends at once with an error event, and no result is ever set.
    unreadable: () => {
      FileReader.prototype.readAsDataURL = function () {
        this.dispatchEvent(new ProgressEvent('error'));
      };
    },
  };
  for (const [trouble, cause] of Object.entries(troubles)) {
    test(`gives a file that is ${trouble}`, async ({ user, page }) => {
      // The change lasts as long as the loaded page, so it has to come after the login and before
      // the file is given.
      await page.evaluate(cause);
      await (await openFileDialog(user)).setFiles(plan);
      await user.sees('The file could not be attached');
      await user.answer('OK');
      await expect(user.field('File name')).toHaveValue('');
    });
  }
});

test.describe('the camera', () => {
  test('reads a bar code into the field, also when the device is turned for it', async ({ user, server, page }) => {
    const camera = await fakeCamera(page);
    await user.press('Scan bar code');
    await user.turn();
    await camera.showCode();
    await expect(user.field('Serial number')).toHaveValue('P-101');
    await user.save();
    await user.sees('P-101');
    expect(server.acme.data.survey.serial).toBe('P-101');
  });

  // Each part is blocked in turn. The route is then lifted without a reload, so the second scan
  // shows that a failed load is not remembered.
  for (const [part, address] of Object.entries({ script: /createDetector/, WebAssembly: /\.wasm/ })) {
    test(`says when the reader's ${part} cannot be loaded, and reads at the next try`, async ({ user, page }) => {
      const camera = await fakeCamera(page);
      await page.route(address, (route) => route.abort());
      await user.press('Scan bar code');
      await user.sees(/reader could not be loaded/);
      await user.press('Close');
      await page.unroute(address);
      await user.press('Scan bar code');
      await camera.showCode();
      await expect(user.field('Serial number')).toHaveValue('P-101');
    });
  }

  // The browser gives the first name when permission is refused, and the second when the camera
  // cannot be read.
  for (const [name, told] of Object.entries({ NotAllowedError: /not allowed/, NotReadableError: /not be started/ })) {
    test(`says why it does not start (${name}), and the field stays`, async ({ user, page }) => {
      await fakeCamera(page, { failure: name });
      await user.press('Scan bar code');
      await user.sees(told);
      await user.press('Close');
      // The field still holds what it held before the scan.
      await expect(user.field('Serial number')).toHaveValue('4006381333931');
    });
  }
});

test.describe('the tag reader', () => {
  test('fails, and then reads a tag into the field while the device is turned', async ({ user, server, page }) => {
    const reader = await fakeTagReader(page);
    await user.field('Tag').tap();
    await reader.fail();
    await user.answer('OK');
    // The failed attempt must have closed its prompt, or the next check for it would prove
    // nothing.
    await expect(user.text('Ready to Scan')).toHaveCount(0);
    await user.field('Tag').tap();
    await user.sees('Ready to Scan');
    await user.turn();
    await reader.holdNear('T-7');
    await expect(user.field('Tag')).toHaveValue('T-7');
    await user.save();
    await user.sees('T-7');
    expect(server.acme.data.survey.tag).toBe('T-7');
  });

  test('is cancelled, and leaves the focus to the field that the user went on to', async ({ user, page }) => {
    await fakeTagReader(page);
    await user.field('Tag').tap();
    await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).tap();
    await user.field('File name').focus();
    // Eight keys at 200 ms each take more than a second. If the cancelled reader took the focus
    // back late, some letters would miss this field.
    await page.keyboard.type('gate.pdf', { delay: 200 });
    await expect(user.field('File name')).toHaveValue('gate.pdf');
  });
});

test('a photo and a signature are saved together, and read again', async ({ user, server, page }) => {
  const pictures = new Pictures(page);
  const photo = { name: 'gate.png', mimeType: 'image/png', buffer: await pictures.blank(320, 240) };
  await (await pictures.ask('Photo', 'Take Photo')).setFiles(photo);
  await expect(pictures.of('Photo')).toBeAttached();
  await pictures.tap('Signature');
  await pictures.drawLines(0.5);
  await page.getByRole('dialog').getByRole('button', { name: 'Save' }).tap();
  // The drawing has to be closed before the form behind it can be saved.
  await expect(pictures.canvas).toBeHidden();
  await user.save();
  expect(server.acme.data.survey.photo).toEqual(new Content(photo.buffer, photo.mimeType));
  // The middle of the stored picture must show black, which proves that the strokes were saved and
  // not just a blank sheet.
  expect(await pictures.inspect(server.acme.data.survey.signature, [0.5, 0.5])).toMatchObject({ colors: ['0,0,0'] });
  for (const label of ['Photo', 'Signature']) await expect(pictures.of(label)).toBeAttached();
});

test.describe('an address', () => {
  test('opens in a new tab, while editing and while reading', async ({ user, page, context }) => {
    // The route belongs to the context because the new tab is a page of its own, which a route on
    // `page` would not cover.
    await context.route(/pump\d/, (route) => route.fulfill({ body: 'Running' }));
    const openPortal = async () => {
      const [tab] = await Promise.all([page.waitForEvent('popup'), user.press('Open web page')]);
      await tab.waitForLoadState();
      // The new tab came to the front, and the test goes on in the app.
      await page.bringToFront();
      return tab.url();
    };
    expect(await openPortal()).toBe('http://pump7:8080/status');
    await user.field('Portal').fill('https://pump8/x');
    await user.press('Save');
    await expect(user.button('Edit')).toBeVisible();
    expect(await openPortal()).toBe('https://pump8/x');
  });

  test('of a mailbox or a phone is handed on without extras', async ({ user, page, context }) => {
    const handedOn: string[] = [];
    const ownRequests: string[] = [];
    // The context reports the requests of all its tabs, the page just its own. Comparing the two
    // lists tells whether an address was opened from the app's page or from another one.
    for (const [source, urls] of [
      [context, handedOn],
      [page, ownRequests],
    ] as const)
      source.on('request', (request) => /^(mailto|tel):/.test(request.url()) && urls.push(request.url()));
    // The part after the question mark would add a hidden recipient, so only the address before it
    // may be handed on.
    await user.field('E-mail').fill('ann@works.example?bcc=spy@evil.example');
    await user.press('Write an e-mail');
    await expect.poll(() => handedOn).toEqual(['mailto:ann@works.example']);
    await user.press('Call');
    await expect.poll(() => handedOn[1]).toBe('tel:+4930123456');
    // The mail program may be a web page, which must not take the app's place.
    expect(ownRequests).toEqual(['tel:+4930123456']);
  });

  test('that is a script, or that the browser blocks, gives a message', async ({ user, page }) => {
    // Null is what `window.open` returns when the browser blocks a window.
    await page.evaluate(() => void (window.open = () => null));
    await user.press('Open web page');
    await user.sees(/blocked the new window/);
    await user.answer('OK');
    // `window.open` still returns null here, so the different message shows that the address was
    // turned down for its kind.
    await user.field('Portal').fill('javascript:alert(1)');
    await user.press('Open web page');
    await user.sees('This kind of address cannot be opened');
  });
});
