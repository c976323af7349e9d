/*
 * Checks how the dialogs of one pump arrange their views as panels and tabs, and that edits
 * survive when a view is left, covered, resized or expanded. Every test starts at the pump's menu,
 * reached by the shared preparation, and opens a dialog from there. Arrangement is judged by
 * sampling one point in each quarter of the page and asking which panel lies on top. The small
 * helpers at the end find tabs and panels by their exact names and move a finger across the page.
 */
import type { Page } from '@playwright/test';
import { moveFingers } from './support/moveFingers';
import { boxOf } from './support/boxOf';
import { expect, test } from './support/test';

const orientations = [
  { width: 400, height: 800 },
  { width: 1024, height: 768 },
];

/** The panel that covers each quarter of the page: top left, top right, bottom left, bottom right. */
const boards = {
  'Daily Round': ['Readings', 'Readings', 'Safety', 'Safety'],
  'Pump Overview': ['Nameplate', 'Nameplate', 'Readings', 'Service'],
  'Service Plan': ['Service', 'Spare Parts', 'Safety', 'Safety'],
  Inspection: ['Readings', 'Nameplate', 'Readings', 'Safety'],
  'Parts Order': ['Nameplate', 'Spare Parts', 'Supplier', 'Spare Parts'],
  'Control Room': ['Nameplate', 'Readings', 'Service', 'Safety'],
};

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.chooseInSideMenu('Feed Water Pump');
});

test('every layout places its views, upright and sideways, and leaves no dialog open', async ({
  user,
  page,
  server,
}) => {
  // The same quarters are expected at both sizes, so turning the device must not rearrange a
  // layout.
  for (const [board, quarters] of Object.entries(boards)) {
    await user.press(board);
    for (const size of orientations) {
      await page.setViewportSize(size);
      // Polled because the page needs time to settle after its size has changed.
      await expect.poll(() => panelsByQuarter(page), `${board}, ${size.width} wide`).toEqual(quarters);
    }
    await user.press('Back');
  }
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('a tab keeps its unsaved edits when it is left, turned or covered', async ({ user, page, server }) => {
  await user.press('Pump File');
  await user.sees('Feed water pump');
  await user.press('Edit');
  // Left unsaved on purpose: this value has to come through the other tab, two sizes and another
  // dialog.
  await user.field('Name').fill('Boiler feed pump');

  await tab(page, 'Service').tap();
  for (const size of orientations) {
    await page.setViewportSize(size);
    await expect(user.text('Replace shaft seal')).toBeInViewport();
    await expect(user.field('Name')).toBeHidden();
  }
  // Covers the whole form with another dialog. "Back" must return to the tab that was open,
  // Service, and not to the first one.
  await user.chooseAction('Contact Supplier');
  await user.sees('Northfield Pumps');
  await user.press('Back');
  await expect(tab(page, 'Service')).toHaveAttribute('aria-selected', 'true');
  await expect(user.text('Replace shaft seal')).toBeInViewport();

  await tab(page, 'Nameplate').tap();
  await expect(user.field('Name')).toHaveValue('Boiler feed pump');
  await user.press('Save');
  await expect(user.button('Edit')).toBeVisible();
  await user.sees('Boiler feed pump');
  // The edit was sent once; leaving or covering the tab did not save anything by itself.
  expect(server.requests('PUT record')).toHaveLength(1);
});

test('a tab that cannot be read does not take the edits of another with it', async ({ user, page, server }) => {
  await user.press('Pump File');
  await user.press('Edit');
  // Both reads must have succeeded before the connection goes, so that what fails later is the
  // reading of the next tab.
  await expect.poll(() => server.requests('GET record').map(({ status }) => status)).toEqual([200, 200]);
  await user.field('Name').fill('Boiler feed pump');
  server.faults.isOffline = true;
  await tab(page, 'Service').tap();
  await user.press('Close');
  // The failed tab would take the form with it, so the unsaved edit raises a question. Staying
  // keeps the edit; the second time, "Continue" gives it up and leads back to the menu.
  await user.answer('Keep editing');
  await expect(user.field('Name')).toHaveValue('Boiler feed pump');

  await tab(page, 'Service').tap();
  await user.press('Close');
  await user.answer('Continue');
  await expect(user.button('Pump File')).toBeVisible();
});

test('a swipe turns to the next tab and back', async ({ user, page }) => {
  await user.press('Pump File');
  await user.sees('Feed water pump');
  // From right to left shows the next tab, from left to right the previous one.
  await swipe(page, 0.9, 0.1);
  await expect(tab(page, 'Readings')).toHaveAttribute('aria-selected', 'true');
  await expect(user.text('Pressure (bar)')).toBeInViewport();
  await swipe(page, 0.1, 0.9);
  await expect(tab(page, 'Nameplate')).toHaveAttribute('aria-selected', 'true');
});

test('views beyond the layout become tabs, and the form comes back on the tab that was left', async ({
  user,
  page,
}) => {
  await user.press('Overhaul');
  // The layout with its panels is the first tab and has the name of the dialog; the views that
  // found no place follow as tabs of their own.
  await expect(page.getByRole('tab')).toHaveText(['Overhaul', 'Safety', 'Supplier']);
  await expect.poll(() => panelsByQuarter(page)).toEqual(['Service', 'Service', 'Spare Parts', 'Spare Parts']);
  await tab(page, 'Supplier').tap();
  await expect(user.text('Northfield Pumps')).toBeInViewport();

  await tab(page, 'Overhaul').tap();
  await panel(page, 'Service').getByRole('button', { name: 'More actions' }).tap();
  await page.getByRole('menuitem', { name: 'Contact Supplier' }).tap();
  // Makes sure the other dialog has covered the form before "Back" is pressed.
  await expect(tab(page, 'Overhaul')).toBeHidden();
  await user.press('Back');
  await expect(tab(page, 'Overhaul')).toHaveAttribute('aria-selected', 'true');
});

test('an expanded view fills the page, and its neighbour keeps its edits', async ({ user, page }) => {
  await user.press('Service Plan');
  await panel(page, 'Service').getByRole('button', { name: 'Edit' }).tap();
  await user.field('Next task').fill('Grease the bearings');

  await panel(page, 'Spare Parts').getByRole('button', { name: 'Expand view' }).tap();
  // Expanded, one panel answers at all four points, because the sampling takes what is on top.
  await expect.poll(() => panelsByQuarter(page)).toEqual(Array(4).fill('Spare Parts'));
  await user.chooseAction('Take One');
  await user.sees('2');

  await user.press('Collapse view');
  await expect.poll(() => panelsByQuarter(page)).toEqual(boards['Service Plan']);
  // The edit was made in the neighbouring panel before it was covered, and was not saved.
  await expect(user.field('Next task')).toHaveValue('Grease the bearings');
});

test('the title of a narrow view stands beside its tools, at the left', async ({ user, page }) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await user.press('Service Plan');
  const parts = panel(page, 'Spare Parts');
  const title = await boxOf(parts.getByRole('heading'));
  const tool = await boxOf(parts.getByRole('button', { name: 'Expand view' }));
  // Middles less than 3 pixels apart mean that title and button share one line instead of standing
  // one above the other.
  expect(Math.abs(title.middle.y - tool.middle.y)).toBeLessThan(3);
  expect(title.x - (await boxOf(parts)).x).toBeLessThan(20);

  await user.press('Back');
  await user.press('Pump Overview');
  const { height } = await boxOf(panel(page, 'Readings').getByRole('heading'));
  expect(height, 'a word does not break').toBeLessThan(40);
});

/**
 * Without exact, a name would also match as part of a longer one and regardless of case.
 */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const panel = (page: Page, name: string) => page.getByRole('region', { name, exact: true });

/**
 * Takes the topmost element at 25 and 75 percent of the width and 30 and 80 percent of the height,
 * then the panel around it. A page of 400 by 800 is sampled at (100, 240), (300, 240), (100, 640)
 * and (300, 640), the order used in the table of boards. A point outside any panel gives
 * undefined.
 */
const panelsByQuarter = (page: Page) =>
  page.evaluate(() =>
    [0.3, 0.8].flatMap((y) =>
      [0.25, 0.75].map(
        (x) => document.elementFromPoint(x * innerWidth, y * innerHeight)?.closest('[role=region]')?.ariaLabel,
      ),
    ),
  );

/** A finger moves across the page, from one share of its width to another. */
async function swipe(page: Page, from: number, to: number) {
  // On a page of 400 by 800, going from 0.9 to 0.1 runs from x 360 to x 40 at a height of 480.
  const { width, height } = page.viewportSize()!;
  // Not flung: a fling that begins just before a tab's edge carries Chromium past that tab.
  await moveFingers(page, [width * from, height * 0.6, width * to, height * 0.6]);
}
