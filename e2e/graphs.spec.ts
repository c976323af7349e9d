/*
 * Drives the charts of the sample app in a browser and checks what a person can see or touch of
 * them. A chart is found by its accessible name, which lists the plotted items with their values,
 * and a single shape by the colour written on its path. The first two tests go through plot types,
 * filters and a tooltip; the others, kept to narrow viewports, cover a turn of the device, awkward
 * labels and the loading of the drawing libraries.
 */
import type { Page } from '@playwright/test';
import { graphs, machineGraph } from '../sample-server/tenant/planning/graphs';
import { boxOf } from './support/boxOf';
import { expectAccessible } from './support/expectAccessible';
import { expect, test } from './support/test';

const BLUE = '#2a7ab0';
/**
 * A chart with data is recognised by a colon and a digit, as in "Pump: 42", and one without by its
 * notice.
 */
const chart = (page: Page) => page.getByRole('img', { name: /: \d|nothing to show/ });

test('a tap on an item of each plot type opens its record', async ({ page, user }) => {
  await user.launch('Planning', 'Swimlanes');
  await user.sees('A Swimlane view is not currently supported.');

  // The first shape of the first series, and where within its box the finger lands.
  for (const [graph, shape, x, y] of [
    ['Bars', `fill="${BLUE}"`, 0.5, 0.5],
    ['Stacked Bars', `fill="${BLUE}"`, 0.5, 0.5],
    ['Lines', `stroke="${BLUE}"][fill="#fff"`, 0.5, 0.5],
    ['Pie', `fill="${BLUE.toUpperCase()}"`, 0.5, 0.5],
    ['Donut', `fill="${BLUE.toUpperCase()}"`, 0.8, 0.6],
    ['Points', `fill="${BLUE}"`, 0.5, 0.5],
    ['Bubbles', `fill="${BLUE}"`, 0.5, 0.5],
  ] as const) {
    // Closes Swimlanes in the first round and the previous chart in later ones; the "Back" that
    // ends a round closes just the record.
    await user.press('Back');
    await user.press(graph);
    // Each entry is cut to fit between the brackets, so Lines gives
    // path[stroke="#2a7ab0"][fill="#fff"]. Attribute values are compared with their case, which is
    // why Pie and Donut need capitals.
    const box = await boxOf(chart(page).locator(`path[${shape}]`).first());
    await page.touchscreen.tap(box.x + box.width * x, box.y + box.height * y);
    await user.press('Open details for Pump: 42');
    await user.sees('Last service');
    await user.press('Back');
  }
});

test('codes, dates and numbers filter a chart, and a tooltip shows a text as it stands', async ({ page, user }) => {
  const shows = (names: RegExp) => expect(chart(page)).toHaveAccessibleName(names);
  await user.launch('Planning', 'Bars');
  await chart(page).locator(`path[fill="${BLUE}"]`).nth(3).hover();
  await user.sees('Fan A & <b>: 9');
  await expectAccessible(page, 'bars');
  await user.press('By state');
  await page.getByRole('checkbox', { name: 'Running' }).tap();
  await expectAccessible(page, 'filter');
  await user.press('Close');
  // Anchored at both ends, so an item that the filter should have dropped fails the match too.
  await shows(/^Boiler: 18, Mixer: 33, Boiler: 30, Mixer: 21$/);
  await expect(chart(page).getByText('Pump')).toHaveCount(0);

  await user.press('Back');
  await user.press('Stacked Bars');
  await user.press('By last service');
  await user.press(/^To/);
  await page.locator('input[type="date"]').fill('2026-02-03');
  await user.press('Confirm');
  await user.press('Close');
  await shows(/^Pump: 42, Boiler: 18, Pump: 12, Boiler: 30$/);

  await user.press('Back');
  await user.press('Points');
  await user.press('By age');
  await user.field('From').fill('12');
  await user.press('Close');
  await shows(/^Boiler: 19 \/ 18, Mixer: 15 \/ 33$/);
});

test.describe(() => {
  test.skip(({ viewport }) => viewport!.width > 400, 'The size changes nothing here');

  test('a chart outlasts a turn of the device while a tooltip is due', async ({ page, user }) => {
    const slice = chart(page).locator(`path[fill="${BLUE.toUpperCase()}"]`).first();
    await user.launch('Planning', 'Pie');
    await slice.hover();
    await user.turn();
    // The pointer leaves for the corner first, so that each attempt enters the slice afresh and
    // can bring up a new tooltip.
    await expect(async () => {
      await page.mouse.move(0, 0);
      await slice.hover();
      await expect(user.text('Pump: 42')).toBeVisible({ timeout: 1000 });
    }).toPass();
  });

  test('no label breaks a chart or reaches into the objects of the app', async ({ page, user, server }) => {
    // These names exist on every plain object, so a lookup table keyed by label would find
    // inherited members instead of nothing.
    const rows = ['hasOwnProperty', '__proto__', 'constructor'].map((name) => ({ id: name, name, planned: 1 }));
    server.addLauncher('Odd Bars', machineGraph('Odd Bars', graphs.Bars, rows));
    server.addLauncher('Odd Pie', machineGraph('Odd Pie', graphs.Pie, rows));
    await user.launch('Maintenance', 'Odd Bars');
    await user.sees('__proto__');
    await user.press('Back');
    await user.press('Odd Pie');
    await expect(chart(page).getByText('hasOwnProperty')).toBeVisible();
    // Object.keys skips the built-in members, which are not enumerable, so anything listed here
    // was added by a label.
    expect(await page.evaluate(() => Object.keys(Object.prototype))).toEqual([]);
  });

  test('a library loads when it is first shown, and again after a lost connection', async ({ page, user }) => {
    const scripts: Promise<string>[] = [];
    page.on('response', (response) => /\.(js|css)$/.test(response.url()) && scripts.push(response.text()));
    // A global match gives null without a hit, and otherwise one entry for each occurrence,
    // repeats included.
    const loaded = async () => (await Promise.all(scripts)).join().match(/_echarts_instance_|leaflet-pane|RNCWebView/g);
    await user.launch('Maintenance', 'New Work Order');
    await expect(user.button('Save')).toBeVisible();
    expect(await loaded()).toBeNull();

    await user.start();
    await user.enterCredentials();
    await user.press('Login');
    await user.chooseInSideMenu('Planning');
    for (const [launcher, notice, drawn] of [
      ['Pie', 'The chart could not be loaded.', chart(page).locator('svg')],
      ['Site Map', 'The map could not be loaded.', user.button('Harbour Refinery')],
    ] as const) {
      // Aborts a single script request, so the first press fails and the second can load the
      // library.
      await page.route('**/*.js', (route) => route.abort(), { times: 1 });
      await user.press(launcher);
      await user.sees(notice);
      await user.press('Back');
      await user.press(launcher);
      await expect(drawn).toBeVisible();
      await user.press('Back');
    }
    // The Set drops repeats and keeps the order of arrival: chart before map. The third marker
    // must still be absent.
    expect([...new Set(await loaded())]).toEqual(['_echarts_instance_', 'leaflet-pane']);
  });
});
