/*
 * Follows work packages to their documents, tags and observations, with and without a network.
 * `walk` is the common route: it starts at the list of packages, saves one new observation with an
 * annotated photo and returns the photo's bytes. The tests compare these bytes with what reached
 * the server's data, or with what still waits in the briefcase. Other tests change the server's
 * data before launching, to see how the pages cope with long words, long texts and many rows.
 */
import { Buffer } from 'node:buffer';
import { buffer } from 'node:stream/consumers';
import type { Content } from '../sample-server/declare';
import { photos } from '../sample-server/pictures';
import { boxOf } from './support/boxOf';
import { Briefcase } from './support/Briefcase';
import { expectAccessible } from './support/expectAccessible';
import { Pictures } from './support/Pictures';
import { RecordList } from './support/RecordList';
import { expect, test } from './support/test';
import type { User } from './support/User';

const PHOTO = 'Upload Image';

/**
 * Buttons of the same name stand in several rows, so the search is limited to one row.
 */
const pressOn = ({ page }: User, row: string, name: string) =>
  new RecordList(page).row(row).getByRole('button', { name }).tap();

/**
 * The wait for the download starts before the steps do; a download that came during them would
 * otherwise be missed.
 */
async function fileFrom({ page }: User, steps: () => Promise<void>) {
  const [download] = await Promise.all([page.waitForEvent('download'), steps()]);
  return buffer(await download.createReadStream());
}

async function dismiss(user: User, message: string, button = 'Continue') {
  await user.sees(message);
  await user.press(button);
  await expect(user.text(message)).toBeHidden();
}

/** The bytes of the photo that the form shows, once they are other than `before`. */
async function shownPhoto({ page }: User, before?: Buffer) {
  const photo = new Pictures(page).of(PHOTO);
  // The source is a data URL: what follows the comma is the picture in base64.
  const read = async () => Buffer.from((await photo.getAttribute('src'))!.split(',')[1]!, 'base64');
  // The old photo stays in place until the new one is ready, so reading at once could return the
  // old bytes. Without `before` there is nothing to tell apart and the first reading counts.
  if (before) await expect.poll(async () => (await read()).equals(before)).toBe(false);
  return read();
}

async function chooseForPhoto(user: User, entry: string) {
  // In the middle of the photo the entry would open under the finger, and its tap count as half of a double one.
  await user.button(PHOTO).tap({ position: { x: 30, y: 30 } });
  await user.choose(entry);
}

async function importPhoto(user: User, { bytes }: Content, before?: Buffer) {
  const [chooser] = await Promise.all([user.page.waitForEvent('filechooser'), chooseForPhoto(user, 'Import Image')]);
  await chooser.setFiles({ name: 'photo.jpg', mimeType: 'image/jpeg', buffer: bytes });
  // Gives what the form shows, not the bytes handed in. The result can serve as `before` for the
  // next photo.
  return shownPhoto(user, before);
}

/** From the work packages through all pages of the second one. Gives the photo that was saved on the burner. */
async function walk(user: User) {
  const list = new RecordList(user.page);
  await list.tap('Boiler 2');
  for (const text of ['DOC-21', 'Boiler 2', 'Inspect drum and burner']) await user.sees(text);
  // There must be exactly one heading on the page, as the check fails for several.
  await expect(user.page.getByRole('heading')).toHaveText('Documents');
  await expectAccessible(user.page, 'documents');
  await user.press('Tags');
  await user.sees('V-201');
  await user.looks();
  await user.press('Documents');
  await user.sees('DOC-22');
  await user.press('Back');

  await list.tap('B-202');
  for (const text of ['Manufacturer:', 'Okada Thermal', 'SN-2207', '1,250']) await user.sees(text);
  await expectAccessible(user.page, 'tag');
  await user.press('Back');

  await pressOn(user, 'B-202', 'New observation');
  await user.field('Title').fill('Flame is yellow');
  // Enter leads from the title to the details. The next text is typed without naming a field, and
  // `onTheBurner` expects it in `Details`.
  await user.page.keyboard.press('Enter');
  await user.page.keyboard.type('Since Monday\nAt full load');
  // Going back with unsaved entries asks first, and "Keep editing" must leave the form as it was.
  await user.press('Back');
  await user.answer('Keep editing');
  const first = await importPhoto(user, photos.pump);
  // Replaces the first photo, so that only the last one may be sent later.
  const second = await importPhoto(user, photos.valve, first);
  await chooseForPhoto(user, 'Annotate Image');
  await new Pictures(user.page).drawLines(0.5);
  // This one ends the drawing and returns to the form; the observation itself is saved by the
  // "Save" further down.
  await user.press('Save');
  const annotated = await shownPhoto(user, second);
  // The title has to outlast the visit to the drawing page.
  await expect(user.field('Title')).toHaveValue('Flame is yellow');
  await expectAccessible(user.page, 'new observation');
  await user.press('Save');

  await pressOn(user, 'V-201', 'Latest observation');
  await expect(user.field('Title')).toHaveValue('Stiff lever');
  await user.press('Image File Attachment');
  await dismiss(user, 'The field observation does not have an image.');
  await user.press('Back');

  await user.press('Documents');
  await pressOn(user, 'DOC-21', 'Latest observation');
  await expect(user.field('Details')).toHaveValue('Next to the lower seam');
  // An observation that exists already is only shown, so there is nothing to save.
  await expect(user.button('Save')).toBeHidden();
  expect(await fileFrom(user, () => user.press('Image File Attachment'))).toEqual(photos.gauge.bytes);
  await user.press('Back');
  expect(String(await fileFrom(user, () => list.tap('DOC-21')))).toBe('Drum drawing, revision C\n');
  await list.tap('DOC-22');
  await dismiss(user, 'A viewable file is not available.');
  await pressOn(user, 'DOC-22', 'Latest observation');
  await dismiss(user, 'A field observation does not exist for this object.', 'Cancel');
  return annotated;
}

/**
 * What the server must hold after `walk`. It is used with `toMatchObject`, so further properties
 * of the observation do not matter.
 */
const onTheBurner = (bytes: Buffer) => ({
  subject: 'B-202',
  Title: 'Flame is yellow',
  Details: 'Since Monday\nAt full load',
  photo: { bytes },
});

test('on a narrow phone no heading and no date breaks in the middle, and a long word leaves the buttons in sight', async ({
  user,
  page,
  server,
}) => {
  // 13 letters six times make 78 without a space, far more than fits on a line of this phone.
  const longWord = 'Wärmetauscher'.repeat(6);
  server.acme.data.projects.workPackages[0]!.Description = longWord;
  await page.setViewportSize({ width: 360, height: 640 });
  await user.launch('Projects', 'Work Packages');
  for (const text of ['Discipline', '11/17/2026'])
    expect((await boxOf(user.text(text).first())).height, `${text} takes one line`).toBeLessThan(25);
  await user.sees(longWord);
  // A ratio of 1 asks for the whole button; one pushed partly over the edge fails.
  await expect(user.button('Add to briefcase').first()).toBeInViewport({ ratio: 1 });
});

test('a work package leads to its documents, its tags and their observations', async ({ user, server }) => {
  await user.launch('Projects', 'Work Packages');
  await user.sees('Boiler 2');
  const photo = await walk(user);
  // The data starts with two observations. Behind them exactly one may follow, as the lengths of
  // the lists are compared too.
  expect(server.acme.data.projects.observations.slice(2)).toMatchObject([onTheBurner(photo)]);
  // The photos that were given up never left the device.
  expect(
    server.requests('PUT record/P_IMAGE').filter(({ body }) => !(body as { append: boolean }).append),
  ).toHaveLength(1);
});

test('all of that works without a network, and a waiting observation gets another photo', async ({ user, server }) => {
  // Triples the time limit, since the whole walk is done between packing and syncing.
  test.slow();
  const briefcase = new Briefcase(user, server);
  await user.launch('Projects', 'Work Packages');
  await briefcase.pack('Boiler 2', 'North Fence');
  await briefcase.openManager();
  await briefcase.goOffline();
  await briefcase.launch('Projects', 'Work Packages');
  await user.sees('North Fence');
  // "Cooling Loop" was not packed, so its absence shows that the list comes from the briefcase.
  await expect(user.text('Cooling Loop')).toBeHidden();

  await test.step('the tab of an empty list leads on, and the other one back to the same package', async () => {
    await new RecordList(user.page).tap('North Fence');
    await user.sees('No records found...');
    await user.press('Tags');
    await user.sees('G-301');
    await user.looks();
    await user.press('Documents');
    for (const text of ['No records found...', 'Mend the gate']) await user.sees(text);
    await briefcase.launch('Projects', 'Work Packages');
  });
  // `walk` begins at the list of packages, which is why the step before ends by launching it
  // again.
  const waiting = await walk(user);

  await briefcase.openManager();
  await briefcase.showTransactions();
  await user.sees('Flame is yellow');
  await expect(user.button('Delete')).toHaveCount(1);
  await new RecordList(user.page).tap('Flame is yellow');
  // The photo kept on the device must be the annotated one, byte for byte.
  expect(await shownPhoto(user)).toEqual(waiting);
  const photo = await importPhoto(user, photos.gauge, waiting);
  await user.press('Back');
  await user.answer('Keep editing');
  await user.press('Save');
  await briefcase.goOnline('Sync');
  await expect(user.button('Login')).toBeVisible();
  // The later change went into the waiting observation: one new entry arrives, not two, and it
  // carries the second photo.
  expect(server.acme.data.projects.observations.slice(2)).toMatchObject([onTheBurner(photo)]);
});

test('a long table draws few rows, wraps long names, and keeps its place', async ({ page, user, server }) => {
  const { workPackages } = server.acme.data.projects;
  // Adds 996 packages, from 5 to 1000, all copies of the first one except for id and name.
  for (let number = 5; number <= 1000; number++)
    workPackages.push({ ...workPackages[0]!, id: `WP-${number}`, Name: `Package ${number}` });
  const list = new RecordList(page);
  await user.launch('Projects', 'Work Packages');
  const longName = await boxOf(user.text(/^Hydrodesulphurisation/));
  // The name must end where the next column begins; the one pixel allows for rounding.
  expect(longName.x + longName.width).toBeLessThanOrEqual((await boxOf(user.text('Discipline'))).x + 1);

  await expectAccessible(page, 'work packages');
  await list.scrollTo('Package 70');
  // Only the rows near the visible part may exist in the page, however many the table has.
  expect(await page.getByRole('row').count()).toBeLessThan(50);
  const queries = server.requests('POST records').length;
  await new Briefcase(user, server).pack('Package 70');
  // Packing may cost one more query, but must not load again all the pages scrolled through.
  expect(server.requests('POST records')).toHaveLength(queries + 1);
  await expect(list.row('Package 70')).toBeInViewport();

  await list.tap('Package 70');
  await user.sees('No records found...');
  await user.press('Back');
  await expect(list.row('Package 70')).toBeInViewport();
});

test('long texts leave room for the documents, and an observation shows them whole', async ({ page, user, server }) => {
  const { workPackages, observations } = server.acme.data.projects;
  // 41 characters sixty times, 2,460 in all.
  const long = 'The lagging is wet along the lower seam. '.repeat(60);
  workPackages[1]!.Description = observations[0]!.Details = long;
  await user.launch('Projects', 'Work Packages');
  await new RecordList(page).tap('Boiler 2');
  await user.sees('Documents');
  await user.sees(/^The lagging/);
  for (const text of ['DOC-22', 'Tags']) await expect(user.text(text)).toBeInViewport();
  await pressOn(user, 'DOC-21', 'Latest observation');
  await expect(user.field('Details')).toHaveValue(long);
  // Zero means that the field has grown to the height of its text and hides nothing that would
  // need scrolling.
  expect(await user.field('Details').evaluate((field) => field.scrollHeight - field.clientHeight)).toBe(0);
});
