/*
 * Drives the picture and signature fields of a form in a browser: reading, enlarging, importing,
 * annotating, signing, deleting and saving. The setup before each test adds two launchers over a
 * fresh delivery row and logs in. The tests then act through `user` and `pictures`, and compare
 * what the page shows with the rows and the request log of the sample server. Places on a sheet
 * are given as fractions of its size, so the same numbers serve before and after zooming. Saved
 * drawings are judged by the colours of a few of their pixels.
 */
import { Buffer } from 'node:buffer';
import { Content, details, field, type Row } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { Pictures } from './support/Pictures';
import { test as base, expect } from './support/test';
import type { User } from './support/User';

const test = base.extend<{ pictures: Pictures }>({ pictures: ({ page }, run) => run(new Pictures(page)) });

/**
 * Written the way `pictures.inspect` reports a pixel, so that they can be compared as plain
 * strings.
 */
const [white, red] = ['255,255,255', '255,0,0'];
const asFile = (buffer: Buffer) => ({ name: 'photo.png', mimeType: 'image/png', buffer });
/**
 * The `src` that a field must have when it shows exactly the stored bytes. A row's value has no
 * useful type here, hence the casts; a null value would throw.
 */
const asUri = (stored: unknown) =>
  `data:${(stored as Content).contentType};base64,${(stored as Content).bytes.toString('base64')}`;

async function edit(user: User) {
  await user.press('Last Inspection');
  await user.press('Edit');
  await expect(user.button('Save')).toBeVisible();
}

async function annotate(user: User, pictures: Pictures) {
  await edit(user);
  await expect(pictures.of('Photo')).toBeAttached();
  await pictures.choose('Photo', 'Annotate Image');
}

/** Presses a button of the page that covers the form. */
const pressOnTop = (user: User, name: string) =>
  user.page.getByRole('dialog').last().getByRole('button', { name, exact: true }).tap();

async function saveDrawing(user: User, pictures: Pictures) {
  await pressOnTop(user, 'Save');
  await expect(pictures.canvas).toBeHidden();
  // The form's own "Save" stands in the same place: at once, a tap on it would be the second half of a double tap.
  await user.page.waitForTimeout(400);
}

/**
 * Replaced before each test. The tests that save a delivery read the outcome from this same
 * object.
 */
let delivery: Row;

test.beforeEach(async ({ user, server }) => {
  // The weight agrees with the side effect below: 1 crate * 20 = 20. Filling in 2 crates must
  // therefore show 40, and 3 must show 60.
  delivery = { id: 'D-1', crates: 1, weight: 20, photo: server.acme.data.inspections[0]!.photo!, signature: null };
  const fields = {
    signature: field.signature('Signature'),
    crates: field.integer('Crates', { sideEffects: ({ crates }) => ({ weight: Number(crates) * 20 }) }),
    weight: field.integer('Weight', { isReadOnly: true }),
    photo: field.picture('Photo'),
  };
  server.addLauncher('Delivery', details({ name: 'Delivery', fields, row: delivery, mode: 'WRITE' }));
  // Focus on the signature opens its pad together with the form, so tests that press "Receipt"
  // find the pad without a tap on the field.
  const view = { focusPropertyName: 'signature' };
  server.addLauncher('Receipt', details({ name: 'Receipt', fields, row: delivery, mode: 'WRITE', view }));
  await user.logIn();
});

test('a picture is read once, in chunks, and can be enlarged', async ({ user, server, pictures }) => {
  const photo = server.acme.data.inspections[0]!.photo as Content;
  await user.press('Last Inspection');
  await expect(pictures.of('Photo')).toHaveAttribute('src', asUri(photo));

  await pictures.choose('Photo', 'Display Image');
  const fitted = await pictures.sheet();
  expect(fitted.width).toBeGreaterThan(390);
  await user.press('Zoom in');
  const zoomed = await pictures.sheet();
  // With 0 digits the widths may differ by less than half a pixel.
  expect(zoomed.width).toBeCloseTo(fitted.width * 1.5, 0);
  // The finger moves by 0.05 of the zoomed sheet. If that is 600 pixels wide, the sheet must
  // follow by 30.
  await pictures.drag([
    [0.5, 0.5],
    [0.55, 0.5],
  ]);
  expect((await pictures.sheet()).x).toBeCloseTo(zoomed.x + zoomed.width * 0.05, 0);
  await user.press('Zoom out');
  // Two fingers start 0.2 of the width apart (0.4 to 0.6) and end 0.4 apart (0.3 to 0.7), which
  // doubles the fitted size that "Zoom out" has restored.
  await pictures.drag(
    [
      [0.4, 0.5],
      [0.3, 0.5],
    ],
    [
      [0.6, 0.5],
      [0.7, 0.5],
    ],
  );
  expect((await pictures.sheet()).width / fitted.width).toBeCloseTo(2, 1);
  // While a picture is merely displayed, the drags above must not leave strokes on it.
  await expect(pictures.canvas.locator('path')).toHaveCount(0);
  await user.press('Continue');

  await expect(pictures.of('Photo')).toBeAttached();
  // One request for each chunk, the last of which may be partly filled: 250 bytes in chunks of 100
  // would take 3. A second read for the enlarged view would exceed this number.
  expect(server.requests('POST record/*')).toHaveLength(Math.ceil(photo.bytes.length / photo.chunkSize));
});

test('a picture that cannot be read leaves no spinner, and can be replaced', async ({
  user,
  server,
  pictures,
  page,
}) => {
  server.faults.refuse('POST record/photo', 'The archive is down', { times: 9 });
  await edit(user);
  await pictures.tap('Photo');
  // The array fixes number and order of the entries, so displaying, annotating and deleting are
  // not offered without a picture.
  await expect(page.getByRole('menuitem')).toHaveText(['Take Photo', 'Import Image']);
  await expect(page.getByRole('progressbar')).toHaveCount(0);
});

test('pictures are taken and imported, scaled, saved and read again', async ({ user, server, pictures }) => {
  const [row] = server.acme.data.inspections;
  const small = await pictures.blank(320, 240);
  await edit(user);
  // The small picture must arrive byte for byte as it was chosen, whereas the large one below is
  // scaled by a quarter, from 2000 x 1000 to 500 x 250, and keeps its proportions.
  await (await pictures.ask('Close-up', 'Import Image')).setFiles(asFile(small));
  await expect(pictures.of('Close-up')).toBeAttached();
  const camera = await pictures.ask('Photo', 'Take Photo');
  expect(await camera.element().getAttribute('capture')).not.toBeNull();
  await camera.setFiles(asFile(await pictures.blank(2000, 1000)));
  // This is the picture before saving. After the save the field must show what the row holds.
  await expect(pictures.of('Photo')).toHaveAttribute('src', /^data:image\/png/);
  await user.save();

  expect((row!.closeUp as Content).bytes).toEqual(small);
  expect(await pictures.inspect(row!.photo)).toMatchObject({ type: 'image/png', width: 500, height: 250 });
  await expect(pictures.of('Photo')).toHaveAttribute('src', asUri(row!.photo));
});

test('a cancelled choice and a file that is no picture change nothing', async ({ user, server, pictures }) => {
  await edit(user);
  await (await pictures.ask('Photo', 'Import Image')).element().dispatchEvent('cancel');
  // Name and MIME type claim a PNG, so that the content alone gives the file away.
  await (await pictures.ask('Photo', 'Import Image')).setFiles(asFile(Buffer.from('plain words')));
  await user.sees('Error');
  await user.answer('OK');
  await user.save();
  expect(server.requests('PUT record/*')).toEqual([]);
});

test('the second half of a double tap does not reach the form under the pad', async ({ user, server, page }) => {
  await user.press('Receipt');
  // The place is measured first, because the button is gone after the first tap. Both taps then
  // hit the same spot.
  const { x, y, height } = (await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).boundingBox())!;
  // However slow the machine, the two taps come at the same moment.
  await page.clock.setFixedTime(Date.now());
  await page.touchscreen.tap(x + 20, y + height / 2);
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.touchscreen.tap(x + 20, y + height / 2);
  // Had the second tap got through to the form, it could have disturbed this entry or the single
  // save. The date stays fixed until the test ends, but timers go on.
  await user.field('Crates').fill('2');
  await user.save();
  expect(server.requests('PUT record')).toHaveLength(1);
});

test('a picture is deleted only after "Delete"', async ({ user, server, pictures, page }) => {
  await edit(user);
  await expect(pictures.of('Photo')).toBeAttached();
  await pictures.choose('Photo', 'Delete Image');
  await user.sees('Are you sure you want to delete this value?');
  // A tap in the corner, outside the question, must dismiss it like "Cancel". That the menu offers
  // "Delete Image" again shows that the picture is still there.
  await page.touchscreen.tap(5, 5);
  await pictures.choose('Photo', 'Delete Image');
  await user.answer('Cancel');
  await pictures.choose('Photo', 'Delete Image');
  await user.answer('Delete');
  await expect(pictures.of('Photo')).toHaveCount(0);
  await user.save();
  expect(server.acme.data.inspections[0]!.photo).toBeNull();
});

test("strokes and texts are saved where they were put, at the picture's own size", async ({
  user,
  server,
  pictures,
  page,
}) => {
  const [row] = server.acme.data.inspections;
  // Put in place before the form is opened, and larger than the screen, to show that the saved
  // size comes from the picture and not from its display.
  row!.photo = new Content(await pictures.blank(1600, 1200), 'image/png');
  await annotate(user, pictures);

  await pictures.drawLines(0.1, 0.2, 0.3);
  // Two undos take away the lines at 0.3 and 0.2, and one redo brings 0.2 back. The zoom comes
  // before the next stroke, whose place must be right on the enlarged sheet too.
  for (const tool of ['Undo', 'Undo', 'Redo', 'Zoom in', 'Options']) await user.press(tool);
  await page.getByRole('combobox', { name: 'Color' }).tap();
  await user.text('blue').tap();
  await expect(user.text('green')).toBeHidden();
  await pressOnTop(user, 'Save');
  await pictures.drag([
    [0.3, 0.4],
    [0.7, 0.4],
  ]);

  await user.press('Add text');
  // Solid blocks put ink at the middle of the text, where the pixel is read. Between letters it
  // might hit the background.
  await user.field('Text').fill('█████');
  await pressOnTop(user, 'Save');
  await user.sees('Move text');
  await pictures.drag([
    [0.5, 0.5],
    [0.5, 0.7],
  ]);
  await saveDrawing(user, pictures);
  await user.save();

  // Down the middle of the sheet: red lines at 0.1 and 0.2, nothing at 0.3 after the undo, the
  // blue line at 0.4, nothing at 0.5 where the text first stood, and the black text at 0.7.
  expect(
    await pictures.inspect(row!.photo, ...[0.1, 0.2, 0.3, 0.4, 0.5, 0.7].map((y): [number, number] => [0.5, y])),
  ).toEqual({
    type: 'image/png',
    width: 1600,
    height: 1200,
    colors: [red, red, white, '0,0,255', white, '0,0,0'],
  });
  await expect(pictures.of('Photo')).toHaveAttribute('src', asUri(row!.photo));
});

test('a drawing outlives a swipe, "back" and a save that fails', async ({ user, server, pictures, page }) => {
  await annotate(user, pictures);
  await pictures.drag([
    [0.1, 0.1],
    [0.9, 0.9],
  ]);
  await user.press('Options');
  await user.sees('Line Options');
  // A swipe down the left edge closes the options. It must not count as a stroke, which the single
  // path further down confirms.
  await pictures.drag([
    [0.02, 0.1],
    [0.02, 0.9],
  ]);
  await expect(user.text('Line Options')).toBeHidden();
  await page.goBack();

  // Makes one save fail: the first call puts the working method back and then returns an empty
  // data URI. The second save therefore runs the browser's own code again.
  await page.evaluate(() => {
    const canvas = HTMLCanvasElement.prototype;
    const working = Object.getOwnPropertyDescriptor(canvas, 'toDataURL')!;
    canvas.toDataURL = () => {
      Object.defineProperty(canvas, 'toDataURL', working);
      return 'data:,';
    };
  });
  await pressOnTop(user, 'Save');
  await user.sees(/^The picture could not be saved/);
  await user.answer('OK');
  await expect(pictures.canvas.locator('path')).toHaveCount(1);
  await saveDrawing(user, pictures);
  await user.save();
  const saved = await pictures.inspect(server.acme.data.inspections[0]!.photo);
  expect(saved).toMatchObject({ type: 'image/jpeg', width: 800, height: 600 });
  expect(server.requests('PUT record/photo')).not.toEqual([]);
});

test('a signature that was never given is signed; an empty one is refused', async ({ user, server, pictures }) => {
  await edit(user);
  await pictures.tap('Signature');
  await pictures.drawLines(0.2, 0.3);
  await user.press('Clear');
  // A negative height lies above the sheet, so this line leaves nothing on it and the signature
  // still counts as empty.
  await pictures.drawLines(-0.1);
  await pressOnTop(user, 'Save');
  await user.sees('You must draw a signature before you may save.');
  await user.answer('Continue');

  await pictures.drawLines(0.5);
  await saveDrawing(user, pictures);
  await user.save();
  const { signature } = server.acme.data.inspections[0]!;
  // White at 0.2 shows that "Clear" removed the earlier lines for good.
  expect(await pictures.inspect(signature, [0.5, 0.2], [0.5, 0.5])).toEqual({
    type: 'image/png',
    width: 800,
    height: 400,
    colors: [white, '0,0,128'],
  });
  await expect(pictures.of('Signature')).toHaveAttribute('src', asUri(signature));
});

test('the focus opens the pad once, and the signature goes on when the device is turned', async ({
  user,
  pictures,
}) => {
  await user.press('Receipt');
  await pictures.drawLines(0.25);
  const before = await pictures.sheet();
  await user.turn();
  // The turned layout must be there before the next line is drawn, or its fractions would be
  // applied to the old position of the sheet.
  await expect.poll(() => pictures.sheet()).not.toEqual(before);
  await pictures.drawLines(0.75);
  await saveDrawing(user, pictures);
  await user.save();
  const { colors } = await pictures.inspect(delivery.signature, [0.5, 0.25], [0.5, 0.5], [0.5, 0.75]);
  expect(colors).toEqual(['0,0,0', white, '0,0,0']);
});

test('side effects disturb neither a drawing nor a new picture', async ({ user, server, pictures }) => {
  await user.press('Delivery');
  await expect(pictures.of('Photo')).toBeAttached();
  // The answer is held back so that it arrives while the pad is open.
  const release = server.faults.hold('POST sideEffects');
  await user.field('Crates').fill('2');
  await pictures.choose('Photo', 'Annotate Image');
  // From here on a new read of the photo would fail, so the form has to keep the picture it has
  // when the side effects arrive.
  server.faults.refuse('POST record/photo', 'The archive is down');
  release();
  await user.sees('40');
  await saveDrawing(user, pictures);
  // A second round of side effects, this time with a new picture that is not yet saved and must
  // not be lost.
  await user.field('Crates').fill('3');
  await user.sees('60');
  await user.save();
  expect(server.requests('PUT record/photo')).not.toEqual([]);
  expect(await pictures.inspect(delivery.photo)).toMatchObject({ width: 800, height: 600 });
});

test('a list reads the pictures of the rows that come near, and a tap on one opens its row', async ({
  user,
  server,
  pictures,
  page,
}) => {
  const rows = server.acme.data.inspections;
  // Gives the record of each logged request for a chunk 0, that is, for the start of a picture.
  // `Object` turns a missing body into an empty object, which can be destructured.
  const firstChunks = () =>
    server.log.flatMap(({ body }) => {
      const { sequence, recordId } = Object(body);
      return sequence === 0 ? [recordId] : [];
    });
  await user.press('Inspections');
  for (const index of [0, 1, 2])
    await expect(pictures.of('Photo').nth(index)).toHaveAttribute('src', asUri(rows[index]!.photo));
  // Equal to its own set means without duplicates: no picture was started twice.
  expect(firstChunks()).toEqual([...new Set(firstChunks())]);
  expect(firstChunks()).not.toContain(rows[3]!.id);
  expect(firstChunks()).not.toContain(rows[46]!.id);

  const { x, y } = await boxOf(pictures.of('Photo').nth(1));
  await page.touchscreen.tap(x + 20, y + 20);
  await expect(user.button('Edit')).toBeVisible();
  await user.sees('IN-202 Air compressor');
});
