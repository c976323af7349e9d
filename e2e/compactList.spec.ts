/*
 * Exercises the compact list with generated valves, from paging and folding to gestures and the
 * briefcase. The `show` fixture makes the viewport upright, serves a list over the caller's own
 * array, logs in and waits for the first content. Tests change that array in place and refresh,
 * which plays a change on the server. Where the time between request and answer matters, they hold
 * the requests and release them later.
 */
import type { Page } from '@playwright/test';
import { action, details, field, type List, list, open, type Row, rowAction } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { expect, test as base } from './support/test';
import { touch } from './support/touch';

const valves = (count: number): Row[] =>
  Array.from({ length: count }, (_, index) => ({
    id: `V${index + 1}`,
    name: `Valve ${index + 1}`,
    size: index + 1,
    state: 'open',
    site: `Hall ${index + 1}`,
    maker: `Maker ${index + 1}`,
  }));

const fields = {
  name: field.text('Name'),
  size: field.integer('Size'),
  state: field.text('State'),
  site: field.text('Site'),
  maker: field.text('Maker'),
};

const test = base.extend<{ show: (rows: Row[], more?: Partial<List>) => Promise<void> }>({
  // The compact list is what an upright device shows.
  show: ({ page, server, user }, run) =>
    run(async (rows, more) => {
      const { width, height } = page.viewportSize()!;
      // A viewport of 800 by 400 becomes 400 by 800; one that is upright already stays as it is.
      await page.setViewportSize({ width: Math.min(width, height), height: Math.max(width, height) });
      const actions = [
        rowAction('open', 'Open', (row) => open(details({ name: 'Valve', title: `About ${row.id}`, fields, row }))),
        action('#refresh', 'Refresh'),
      ];
      server.addLauncher(
        'Valves',
        list({
          name: 'Valves',
          title: 'All valves',
          fields,
          rows: () => rows,
          defaultActionId: 'open',
          actions,
          ...more,
        }),
      );
      await user.logIn();
      await user.press('Valves');
      // Rows that are not empty must include `Valve 1` near the top, or this wait fails.
      await user.sees(rows.length > 0 ? 'Valve 1' : 'No records found...');
    }),
});

/**
 * The exact match keeps `Valve 2` from finding `Valve 20` as well.
 */
const rowOf = (page: Page, name: string) =>
  page.getByRole('row').filter({ has: page.getByText(name, { exact: true }) });
const unfold = (page: Page, name: string) => rowOf(page, name).getByRole('button', { name: 'All columns' }).tap();

/**
 * The finger is still down when this returns, and the caller has to lift it.
 */
async function touchRow(page: Page, name: string) {
  const { x, y } = await boxOf(page.getByText(name, { exact: true }));
  return touch(page, { x: x + 20, y: y + 10 });
}

async function scrollBy(page: Page, distance: number) {
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, distance);
}

async function pullDown(page: Page) {
  const finger = await touch(page, { x: 200, y: 160 });
  await finger.move(0, 200);
  await finger.lift();
}

test('pages arrive as the end comes near, and few rows are drawn at any time', async ({ show, page, user, server }) => {
  await show(valves(120));
  // With the next page held back, the scroll stops at the end of the loaded rows and the loading
  // message can be seen. After the release the list must stay near that place instead of jumping
  // on.
  const release = server.faults.hold('POST records');
  await scrollBy(page, 100_000);
  await expect(user.text('Loading list...')).toBeInViewport();
  await expect(user.text('Valve 49')).toBeInViewport();
  release();
  await expect(user.text('Valve 50')).toBeInViewport();

  await user.scrollUntil(user.text('Valve 120'), 100_000);
  await expect(user.text('Loading list...')).toHaveCount(0);
  expect(await page.getByRole('row').count()).toBeLessThan(40);
  // The first page counts too. More than three would mean that rows were asked for twice or past
  // the end.
  expect(server.requests('POST records')).toHaveLength(3);
});

test('a row stays unfolded when it was out of sight, and when the order changes', async ({ show, page, user }) => {
  const rows = valves(45);
  await show(rows);
  await unfold(page, 'Valve 2');
  await user.sees('Maker 2');

  await scrollBy(page, 100_000);
  // The row has left the document altogether, so its unfolded state has to be kept somewhere else.
  await expect(user.text('Valve 2')).toHaveCount(0);
  await scrollBy(page, -100_000);
  await expect(user.text('Maker 2')).toBeInViewport();

  // The last row becomes the first, which moves `Valve 2` from the second place to the third. A
  // state kept by position would now unfold `Valve 1`.
  rows.unshift(rows.pop()!);
  await user.chooseAction('Refresh');
  await expect(page.getByRole('row').first()).toContainText('Valve 45');
  await expect(user.text(/^Maker \d+$/)).toHaveText(['Maker 2']);
  await unfold(page, 'Valve 2');
  await expect(user.text(/^Maker \d+$/)).toHaveCount(0);
});

test('a pinch changes how many columns the rows show, and the list keeps its place', async ({ show, page, user }) => {
  await show(valves(45));
  await scrollBy(page, 1500);
  await expect(user.text('Valve 1')).toHaveCount(0);
  // Reads the row under a fixed point of the screen, which tells where the list stands before the
  // pinch.
  const topmost = () => page.evaluate(() => document.elementFromPoint(5, 150)?.closest('[role=row]')?.textContent);
  const before = Number(/Valve (\d+)/.exec((await topmost())!)![1]);

  // The fingers start 100 apart and end 250 apart, which must bring in further columns.
  const spread = await touch(page, { x: 100, y: 400 }, { x: 200, y: 400 });
  await spread.move(150, 0);
  await spread.lift();
  await expect(user.text(`Maker ${before}`)).toBeInViewport();

  // Both fingers rest on a text that the first step takes away.
  const { x, y } = await boxOf(user.text(`Maker ${before + 1}`));
  // The gap shrinks from 250 to 30. That is meant to cover more than one step, as `Size` has to go
  // as well.
  const pinch = await touch(page, { x: x + 5, y: y + 8 }, { x: x + 255, y: y + 8 });
  await pinch.move(-220, 0);
  await pinch.lift();
  await expect(user.text('Size')).toHaveCount(0);
  await expect(user.text(`Valve ${before}`)).toBeInViewport();
});

test('a pull refreshes an empty list, once, and its one record opens', async ({ show, page, user, server }) => {
  const rows: Row[] = [];
  await show(rows);
  // The record is added after the first answer, so it can reach the screen only through the pull.
  rows.push(...valves(1));
  const release = server.faults.hold('POST records');
  await pullDown(page);
  await user.sees('Loading list...');
  release();
  // A double click could open the record twice; the server must count one action.
  await user.text('Valve 1').dblclick();
  await user.sees('About V1');
  expect(server.requests('POST records')).toHaveLength(2);
  expect(server.requests('POST actions/open')).toHaveLength(1);
});

test('a mouse pulls too; a short pull neither refreshes nor opens its row', async ({ show, page, user, server }) => {
  const rows = valves(3);
  await show(rows);
  // This adds just `V4`, whose appearance proves the refresh.
  rows.push(...valves(4).slice(3));
  const { x, y } = await boxOf(page.getByText('Valve 1', { exact: true }));
  // The pull of 25 must do nothing and that of 200 must refresh. With the first load that makes
  // two requests for records, and the one action comes from the click on `Valve 4`.
  for (const distance of [25, 200]) {
    await page.mouse.move(x + 20, y + 5);
    await page.mouse.down();
    await page.mouse.move(x + 20, y + 5 + distance, { steps: 5 });
    await page.mouse.up();
  }
  await page.getByText('Valve 4', { exact: true }).click();
  await user.sees('About V4');
  expect([server.requests('POST records').length, server.requests('POST actions/open').length]).toEqual([2, 1]);
});

test('a long press offers the actions of the record that was touched, though the list changed', async ({
  show,
  page,
  user,
  server,
}) => {
  const rows = valves(5);
  await show(rows);
  const release = server.faults.hold('POST records');
  // Reversing puts `Valve 4` where `Valve 2` was. The finger comes down before the answer arrives
  // and then rests on another record, yet the menu must belong to the one first touched.
  rows.reverse();
  await user.chooseAction('Refresh');
  await user.sees('Loading list...');

  const finger = await touchRow(page, 'Valve 2');
  release();
  await expect(page.getByRole('row').first()).toContainText('Valve 5');
  await page.getByRole('menu').waitFor();
  await finger.lift();
  await expect(page.getByRole('row', { selected: true })).toContainText('Valve 2');
  await page.getByRole('menuitem', { name: 'Open' }).tap();
  await user.sees('About V2');
});

test("a record's colour gives way to the selection", async ({ show, page }) => {
  // Without a default action, the tap below selects the row instead of opening it.
  await show(valves(3), { defaultActionId: undefined, annotate: () => ({ BGND_COLOR: '#ff0000' }) });
  const content = rowOf(page, 'Valve 2').getByRole('gridcell').locator('> div');
  await expect(content).toHaveCSS('background-color', 'rgb(255, 0, 0)');
  await content.tap();
  // This is how the browser reports a background that is fully transparent.
  await expect(content).toHaveCSS('background-color', 'rgba(0, 0, 0, 0)');
});

test('the briefcase button adds and removes its record, and the server hears nothing of it', async ({
  show,
  page,
  user,
  server,
}) => {
  await show(valves(2), { offlineMode: 'EXPLICIT' });
  const button = (name: string) => rowOf(page, 'Valve 2').getByRole('button', { name });
  await button('Add to briefcase').tap();
  await expect(button('Remove from briefcase')).toBeVisible();
  // Of the two rows, one must still offer to add its record.
  await expect(user.button('Add to briefcase')).toHaveCount(1);
  await button('Remove from briefcase').tap();
  await expect(user.button('Add to briefcase')).toHaveCount(2);
  expect(server.log.filter(({ path }) => path.includes('Briefcase'))).toEqual([]);
});
