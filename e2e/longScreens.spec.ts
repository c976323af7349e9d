/*
 * Checks that a long screen can leave its far parts undrawn without losing what they contribute:
 * edits, references, label widths, tab order and focus. Each test declares a screen of at least
 * 200 parts on the sample server, adds its launcher before the login and opens it from there.
 * Counts of zero prove that a far part is really absent, for otherwise a fully drawn screen would
 * pass without testing anything. The last test asks for the opposite: plain texts are there before
 * any scrolling.
 */
import { details, field } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { expect, test } from './support/test';

/**
 * The count itself is left out: upTo(3) gives 0, 1, 2, so 200 points end at p199.
 */
const upTo = (count: number) => Array.from({ length: count }, (_, index) => index);

test('a long form draws what is near, keeps far edits and saves them all', async ({ user, server }) => {
  // The test keeps hold of this object because the server writes the saved values into it, and the
  // last check reads them there.
  const row = { id: 'S-1' };
  const fields = Object.fromEntries(upTo(200).map((number) => [`p${number}`, field.text(`Point ${number}`)]));
  server.addLauncher('Survey', details({ name: 'Survey', fields, row }));
  await user.logIn();
  await user.press('Survey');
  await user.press('Edit');
  await user.field('Point 0').fill('first');
  await expect(user.text('Point 100')).toHaveCount(0);

  await user.page.mouse.move(20, 300);
  await user.scrollUntil(user.field('Point 199'), 50_000);
  // The focused field stays drawn however far away it is. Once the next fill moves the focus, it
  // may go, and its count falls to zero.
  await expect(user.field('Point 0')).toBeFocused();
  await user.field('Point 199').fill('last');
  await expect(user.field('Point 0')).toHaveCount(0);

  await user.page.mouse.move(20, 300);
  await user.scrollUntil(user.field('Point 0'), -50_000);
  // The field was gone in between, so its value must have been kept outside of it.
  await expect(user.field('Point 0')).toHaveValue('first');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  expect(row).toMatchObject({ p0: 'first', p199: 'last' });
});

test('a reference that is set far down a long document counts at its top', async ({ user, server }) => {
  const icon = { image: { source: 'icon:pump' } };
  const lines = upTo(300).map((number) => ({ box: { children: [{ text: { children: `Line ${number}` } }, icon] } }));
  const children = [
    { text: { children: { ref: { name: 'verdict' } } } },
    ...lines,
    { box: { children: { ref: { name: 'verdict', value: 'Passed' } } } },
  ];
  const quarlDocument = {
    quarl: { children: [{ view: { id: 'Report', scroll: 'vertical', style: { flex: 1 }, children } }] },
  };
  server.addLauncher('Report', details({ name: 'Report', fields: {}, row: { id: 'R-1' }, view: { quarlDocument } }));
  await user.logIn();
  await user.press('Report');
  // The text at the top reads the reference, and the value is set by the last child, after 300
  // lines. It can show only if the undrawn end is evaluated too.
  await user.sees('Passed');
  await expect(user.text('Line 150')).toHaveCount(0);
});

test('sideways, all values start after the widest label, however far down it stands', async ({
  user,
  server,
  page,
}) => {
  await page.setViewportSize({ width: 800, height: 400 });
  const points = Object.fromEntries(upTo(200).map((number) => [`p${number}`, field.text(`Point ${number}`)]));
  // The shortest label stands first and the widest last, 200 points apart, so the two ends of the
  // form would disagree if only drawn labels were measured.
  const fields = { a: field.text('No.'), ...points, b: field.text('Permitted operating pressure') };
  server.addLauncher('Plate', details({ name: 'Plate', fields, row: { id: 'P-1', a: 'P-17', b: '16 bar' } }));
  await user.logIn();
  await user.press('Plate');
  const first = await boxOf(user.text('P-17'));
  // The first value has been measured while the widest label was not drawn, so an equal x later on
  // means that its width was known in advance.
  await expect(user.text('Permitted operating pressure')).toHaveCount(0);

  await page.mouse.move(400, 200);
  await user.scrollUntil(user.text('16 bar'), 50_000);
  const label = await boxOf(user.text('Permitted operating pressure'));
  const last = await boxOf(user.text('16 bar'));
  expect(last.x).toBe(first.x);
  // The gap between the end of the label and its value: a label at 16 with a width of 190 and a
  // value at 220 leave 14, which is within the limits of 0 and 50.
  expect(last.x - label.x - label.width).toBeGreaterThan(0);
  expect(last.x - label.x - label.width).toBeLessThan(50);
});

test('the tab key reaches a field beyond a long run of lines that take no focus', async ({ user, server, page }) => {
  const lines = upTo(300).map((number) => ({ text: { children: `Line ${number}` } }));
  const children = [{ property: { name: 'first' } }, ...lines, { property: { name: 'last' } }];
  const body = [
    { box: { scroll: 'vertical', style: { flex: 1 }, children } },
    { action: { id: '#edit', type: 'button' } },
  ];
  const quarlDocument = { quarl: { children: [{ view: { id: 'Survey', style: { flex: 1 }, children: body } }] } };
  const fields = { first: field.text('First'), last: field.text('Last') };
  server.addLauncher('Survey', details({ name: 'Survey', fields, row: { id: 'S-1' }, view: { quarlDocument } }));
  await user.logIn();
  await user.press('Survey');
  await user.press('Edit');
  await user.field('First').tap();
  // As the field is not in the page, the browser's own tab order cannot lead to it. The app has to
  // draw it and hand it the focus.
  await expect(user.field('Last')).toHaveCount(0);
  await page.keyboard.press('Tab');
  await expect(user.field('Last')).toBeFocused();
});

test('a far field that the server names gets the focus at once, and never takes it back', async ({ user, server }) => {
  const fields = Object.fromEntries(upTo(200).map((number) => [`p${number}`, field.text(`Point ${number}`)]));
  const view = { focusPropertyName: 'p120' };
  server.addLauncher('Survey', details({ name: 'Survey', fields, row: { id: 'S-1' }, view }));
  await user.logIn();
  await user.press('Survey');
  await user.press('Edit');
  // The first test finds even Point 100 undrawn at the start, so this field must be brought near
  // before it can take the focus.
  await expect(user.field('Point 120')).toBeFocused();
  await expect(user.field('Point 120')).toBeInViewport();

  await user.field('Point 120').hover();
  await user.scrollUntil(user.field('Point 0'), -50_000);
  await user.field('Point 0').tap();
  // Coming back into sight must not repeat the first focus, since the user has chosen Point 0
  // meanwhile.
  await user.field('Point 120').scrollIntoViewIfNeeded();
  await expect(user.field('Point 0')).toBeFocused();
});

test.describe('at one size', () => {
  // The condition stands inside the group, so it skips this one test and leaves those above to run
  // at all sizes.
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('the texts of a long document are drawn before anybody scrolls to them', async ({ user, server }) => {
    const children = upTo(300).map((number) => ({ text: { children: `Line ${number}` } }));
    const quarlDocument = { quarl: { children: [{ box: { scroll: 'vertical', style: { flex: 1 }, children } }] } };
    server.addLauncher('Report', details({ name: 'Report', fields: {}, row: { id: 'R-1' }, view: { quarlDocument } }));
    await user.logIn();
    await user.press('Report');
    await user.sees('Line 0');
    // This asks for presence in the page, not for sight, and nothing has scrolled before it.
    await expect(user.text('Line 299')).toHaveCount(1);
  });
});
