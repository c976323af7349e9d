/*
 * Checks screens written in Folvo markup: where their parts stand, how they are edited, signed,
 * approved, zoomed and dragged, and what shows when the markup is broken. The forms come from the
 * sample tenant, except for a small one that its test builds. Parts without a name are found by
 * their background colour. Positions go through placeOn, which turns pixels into points of the
 * markup, so that the same numbers hold at every zoom. Saved values are read from the data of the
 * sample server.
 */
import type { Locator, Page } from '@playwright/test';
import { details, field } from '../sample-server/declare';
import { xml } from '../sample-server/declare/xml';
import { allSides, control, grid, page as folvoPage, rgb } from '../sample-server/tenant/markup/folvoParts';
import { boxOf } from './support/boxOf';
import { moveFingers } from './support/moveFingers';
import { expect, test } from './support/test';

test.describe('the test report', () => {
  test.beforeEach(({ user }) => user.launch('Forms', 'Test Report'));

  test('stands where its author drew it', async ({ user, page }) => {
    const sheet = coloured(page, 'rgb(255, 255, 252)');
    const at = (part: Locator) => placeOn(sheet, 620, part);
    await expect(page.getByRole('meter', { name: 'Pressure' })).toHaveAttribute('aria-valuetext', '12.4 bar');
    // A sheet of 620 points shrinks to a narrower screen, but does not grow on a wider one.
    expect((await boxOf(sheet)).width).toBeCloseTo(Math.min(620, page.viewportSize()!.width), 0);

    // The four numbers are left, top, right and bottom, so this part is 160 points wide and 44
    // high.
    expect(await at(coloured(page, 'rgb(232, 240, 245)').nth(1))).toEqual([30, 172, 190, 216]);
    expect((await at(user.text('Customer')))[2], 'the right end of a right-aligned label').toBe(182);
    expect((await at(user.text('Harbour Refinery')))[0]).toBe(198);
    expect(await at(page.getByRole('checkbox', { name: 'Vented' })), 'in a nested grid').toEqual([398, 400, 426, 428]);
    expect(await at(coloured(page, 'rgb(211, 211, 211)').nth(1)), 'a page separator').toEqual([0, 1030, 620, 1060]);
    expect(await at(page.getByRole('meter'))).toEqual([38, 738, 462, 950]);
    // The filled part is 254 points wide, which makes the whole bar about 374.
    expect(await at(page.getByRole('img', { name: '68 %' }).locator('path[fill*="120"]')), '68 % of the bar').toEqual([
      203, 967, 457, 997,
    ]);
    expect(await at(user.button('Print'))).toEqual([278, 1498, 422, 1542]);
    const logo = page.locator('img[src$="/assets/logo.png"]');
    // An image that failed to load would have a natural width of 0.
    await expect(logo).toHaveJSProperty('naturalWidth', 320);
  });

  test('is filled in and saved', async ({ user, page, server }) => {
    await user.press('Edit');
    await user.field('Customer').clear();
    // The keyboard types wherever the focus is, so the cleared field must have kept it.
    await page.keyboard.type('Valley Power');
    await user.field('Pressure').fill('15.5');
    // The gauge follows the input at once, before anything is saved.
    await expect(page.getByRole('meter')).toHaveAttribute('aria-valuetext', '15.5 bar');
    await page.getByRole('combobox', { name: 'Medium' }).tap();
    await user.text('Nitrogen').tap();
    await page.getByRole('checkbox', { name: 'Vented' }).tap();
    await user.field('Remarks').fill('Dry.\nNo findings.');
    // Both boxes carry the same name and are told apart by their order. Ticking one and then the
    // other shows that they exclude each other.
    const [passed, failed] = await page.getByRole('checkbox', { name: 'Result' }).all();
    await failed!.tap();
    await passed!.tap();
    await expect(failed!).not.toBeChecked();
    await user.press('Save');

    await expect(user.button('Edit')).toBeVisible();
    // The test never touches isIsolated, so its value shows that a save keeps what was not edited.
    expect(server.acme.data.testReport).toMatchObject({
      customer: 'Valley Power',
      pressure: 15.5,
      medium: { code: 'N' },
      isIsolated: true,
      isVented: true,
      remarks: 'Dry.\nNo findings.',
      result: 'passed',
    });
  });

  test('is signed by a tap anywhere on the coloured place for the signature', async ({ user, page }) => {
    await user.press('Edit');
    await expect(user.button('Signature')).toBeVisible();
    const place = coloured(page, 'rgb(255, 252, 235)').first();
    const { width, height } = await boxOf(place);
    expect(width).toBeGreaterThan(2 * height);
    // A tap in the very corner, away from the middle, shows that the whole place reacts.
    await place.tap({ position: { x: 4, y: 4 } });
    await expect(user.button('Clear')).toBeVisible();
  });

  test('can be approved only while it is edited', async ({ user, server }) => {
    // Print is awaited first: once it is there the form has been drawn, and the absence of Approve
    // is not just a matter of time.
    await expect(user.button('Print')).toHaveCount(1);
    await expect(user.button('Approve')).toHaveCount(0);
    await user.press('Edit');
    await user.field('Machine').fill('Pump P-102');
    await user.press('Approve');
    // Save was not pressed, so approving must also store the edit that was still open.
    await expect.poll(() => server.acme.data.testReport).toMatchObject({ state: 'Approved', machine: 'Pump P-102' });
  });

  test('a drag that begins on a tick box moves the form and ticks nothing', async ({ user, page }) => {
    await user.press('Edit');
    const vented = page.getByRole('checkbox', { name: 'Vented' });
    // A box that is not yet enabled could not be ticked anyway, and the drag would prove nothing.
    await expect(vented).toBeEnabled();
    const { x, y } = await boxOf(vented);
    await page.mouse.move(x + 8, y + 8);
    await page.mouse.down();
    await page.mouse.move(x + 8, y - 92, { steps: 40 });
    await page.mouse.up();
    // The finger of the mouse goes up by 100, and the form may fall short of that by less than 10.
    expect((await boxOf(vented)).y).toBeLessThan(y - 90);
    await expect(vented).not.toBeChecked();
    // A plain click must still tick the box, so the drag has not left it deaf.
    await vented.click();
    await expect(vented).toBeChecked();
  });

  test('follows fingers, mouse and wheel, and fits anew when the device is turned', async ({ user, page }) => {
    const sheet = coloured(page, 'rgb(255, 255, 252)');
    const box = () => boxOf(sheet);
    // closeTo takes a number of digits and accepts a difference below half of ten to the minus
    // that number. With minus the logarithm of 2 * by, this comes to exactly by: for 3 the digits
    // are about -0.78, ten to the 0.78 is 6, and half of it is 3.
    const near = (value: number, by = 3) => expect.closeTo(value, -Math.log10(2 * by));
    await user.sees('Customer');
    const start = await box();
    const [x, y] = [page.viewportSize()!.width / 2, 400];

    // The fingers start 80 apart and end 160 apart, which doubles the size.
    await moveFingers(page, [x - 40, y, x - 80, y], [x + 40, y, x + 80, y]);
    const zoomed = await box();
    const factor = zoomed.width / start.width;
    expect(factor).toEqual(near(2, 0.1));
    // The point between the fingers must stay where it is, so the distance from there to each edge
    // grows by the factor. With x at 195, a left edge at 0 and a factor of 2, the new left edge is
    // at -195.
    expect(zoomed, 'around the fingers').toMatchObject({
      x: near(x - factor * (x - start.x)),
      y: near(y - factor * (y - start.y)),
    });

    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x - 60, y - 100, { steps: 20 });
    await page.mouse.up();
    await expect.poll(box, 'dragged').toMatchObject({ x: near(zoomed.x - 60, 8), y: near(zoomed.y - 100, 12) });
    // Dragging with the mouse must not mark the texts under it.
    expect(await page.evaluate(() => String(getSelection()))).toBe('');

    const dragged = await box();
    await moveFingers(page, [x, y, x + 90, y + 120]);
    await expect.poll(box, 'by a finger').toMatchObject({ x: near(dragged.x + 90, 20), y: near(dragged.y + 120, 20) });

    const moved = await box();
    await page.mouse.wheel(0, 200);
    await expect.poll(box, 'by the wheel').toMatchObject({ y: near(moved.y - 200), width: near(zoomed.width) });

    await user.press('Edit');
    await expect(user.button('Save')).toBeVisible();
    expect(await box(), 'in write mode').toMatchObject({ width: near(zoomed.width) });

    await page.setViewportSize({ width: 500, height: 400 });
    // Turning drops zoom and shift: the sheet fills the new width of 500 from its left edge.
    await expect.poll(box, 'turned').toMatchObject({ x: near(0), y: near(start.y), width: near(500) });
  });
});

test('texts, inputs and borders keep to small cells', async ({ user, page, server }) => {
  const long = 'Check the coupling guard and the foundation bolts';
  const cell = (kind: string, settings: object) => [
    { Children: [control(kind, { Padding: allSides(0), ...settings })] },
  ];
  // Padding is set to 0 in these cells, so the numbers checked below are those of the cells
  // themselves.
  const rows = [
    cell('TextField', { Binding: 'count', TextAlignment: 'Right' }),
    cell('Label', { Text: `${long}:`, NumberOfLines: 4 }),
    cell('TextArea', { Binding: 'note', NumberOfLines: 4 }),
  ];
  const underlined = { Children: [], BorderWidths: { Bottom: 4 }, BorderColor: rgb(200, 0, 0) };
  const plainArea = cell('TextArea', { Binding: 'place', NumberOfLines: 3 });
  const Form = {
    Layout: { Size: { Width: 300, Height: 200 } },
    BackgroundColor: rgb(1, 2, 3),
    Design: { Font: { Id: 'body', Size: 10 } },
    Children: [folvoPage(grid([0, 0], [80], [16, 60, 60, 20, 40], [...rows, [underlined], plainArea]))],
  };
  const fields = { count: field.integer('Count'), note: field.textBlock('Note'), place: field.text('Place') };
  // There is no place in this row, so that area starts empty.
  const row = { id: '1', count: 7, note: long };
  server.addLauncher('Tag', details({ name: 'Tag', fields, row, view: { folvoMarkup: xml({ Form }) } }));
  await user.logIn();
  await user.press('Tag');
  await user.sees(long);

  // The coloured sheet counts as 320 points wide, 20 more than the layout, and the cells begin at
  // 10.
  const at = (part: Locator) => placeOn(coloured(page, 'rgb(1, 2, 3)'), 320, part);
  // The cell reaches from 10 to 90 and ends at 16 + 60 + 60 + 20 = 156. A line of 4 centred on
  // that edge covers 154 to 158, and sticks out by 2 at either side.
  expect(await at(coloured(page, 'rgb(200, 0, 0)')), 'centred on the outline').toEqual([8, 154, 92, 158]);
  for (const text of ['7', `${long}:`, long]) expect((await at(user.text(text)))[2], text).toBe(90);
  await user.press('Edit');
  expect(await at(user.field('Count'))).toEqual([10, 0, 90, 16]);
  // The note is in the third row, after 16 and 60, so it runs from 76 to 136 and fills its cell.
  expect(await at(user.field('Note'))).toEqual([10, 76, 90, 136]);

  const place = user.field('Place');
  await place.fill('Hall 2, behind the boiler');
  expect(await place.evaluate((input) => input.scrollWidth - input.clientWidth), 'a plain text wraps').toBe(0);
  // The field holds a plain text though it is shown as an area of several lines, so Enter must not
  // add a line break.
  await place.press('Enter');
  await expect(place).toHaveValue('Hall 2, behind the boiler');
});

test('a list and its details show in the layouts of the tenant', async ({ user, page, server }) => {
  await user.launch('Forms', 'Machine Cards');
  await expect(user.button('Find a machine')).toBeVisible();
  // This is the server's own object, so its name can be compared again after the save.
  const machine = server.acme.data.equipment[1]!;
  await user.text(machine.id).tap();
  await user.press('Edit');
  await user.field('Name').fill('Spare pump');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  expect(machine.name).toBe('Spare pump');
  await expect(page.locator('img[src$="/assets/logo.png"]').last()).toHaveJSProperty('naturalWidth', 320);
  await user.press('Back');
  await expect(user.button('Find a machine')).toBeVisible();
  await user.sees('Spare pump');
});

test('broken markup is told, and the built-in screen shows', async ({ user, page }) => {
  await user.launch('Forms', 'Broken Form');
  // The middle part is written so that it runs across line breaks, which a dot would not do.
  const notice = page.getByText(
    /^Error parsing Folvo Forms XML\.[^]*The offending line may be before or after this line\.$/,
  );
  await notice.tap();
  // This count is taken once and not repeated, so the notice must be gone as soon as the tap is
  // done.
  expect(await notice.count(), 'put away by a tap').toBe(0);
  await user.sees('Visitor');
  await user.sees('Ines Duarte');
});

/**
 * This selector engine is not one of Playwright's own, so it must be registered before the locator
 * is used. Several parts may share a colour, and then the caller picks one by its place.
 */
const coloured = (page: Page, color: string) => page.locator(`background=${color}`);

/** Left, top, right and bottom in the points of the markup, whatever the zoom. */
async function placeOn(sheet: Locator, sheetWidth: number, part: Locator) {
  const { x, y, width, height } = await boxOf(part);
  const origin = await boxOf(sheet);
  const edges = [x - origin.x, y - origin.y, x + width - origin.x, y + height - origin.y];
  // On a sheet of 620 points drawn 310 pixels wide, an edge at 15 pixels gives 30. Adding 0 turns
  // a rounded -0 into 0, because toEqual tells the two apart.
  return edges.map((edge) => Math.round((edge * sheetWidth) / origin.width) + 0);
}
