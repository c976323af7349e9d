/*
 * Follows a user on the site map: two chosen markers bring up routes, a menu opens or adds
 * records, and a searched or moved pin gives a new site its position. What the page shows is
 * compared with what the sample server received and stored. The second test never leaves the map,
 * while the list of sites grows from four to six.
 */
import type { Page } from '@playwright/test';
import { boxOf } from './support/boxOf';
import { expectAccessible } from './support/expectAccessible';
import { expect, test } from './support/test';

/**
 * The width of the stroke is all that tells a route here, so another line of width 3 would be
 * counted as well.
 */
const routeLines = (page: Page) => page.locator('svg path[stroke-width="3"]');
const routeTexts = /^[\d.]+ mi \/ \d+ mins$/;

test('two markers show the routes between them, and a callout leads to its record', async ({ page, user, server }) => {
  await user.launch('Planning', 'Site Map');
  for (const name of ['Harbour Refinery', 'North Water Works', 'Valley Power Station'])
    await expect(user.button(name)).toBeInViewport();
  await expect(user.button('East Depot'), 'a record without a position').toHaveCount(0);

  await user.press('North Water Works');
  await expect(user.button('menu')).toBeVisible();
  await user.press('Valley Power Station');
  await expect(user.text(routeTexts)).toHaveCount(3);
  await expect(routeLines(page)).toHaveCount(3);

  await expectAccessible(page, 'map');
  await user.press('Satellite view');
  await expect(user.button('Standard view')).toBeVisible();
  await user.press('menu');
  await user.choose('Open');
  await user.sees('Two turbines');
  // The menu belongs to the marker that was pressed last, so its record is the one to open.
  expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['S-3'] } }]);

  // The map's own news of the turn comes once it has gone.
  await user.press('Back');
  await expect(user.button('North Water Works')).toBeVisible();
  await user.turn();
  await user.press('Back');
  await user.looks();
});

test('the position of a searched address and of a moved pin is saved while the map stays open', async ({
  page,
  user,
  server,
}) => {
  const { sites } = server.acme.planning;
  // Works on the pin or site that is current, so one must have been pressed or set before.
  const addSite = async () => {
    await user.press('menu');
    await user.choose('Add a site here');
  };
  await user.launch('Planning', 'Site Map');
  await user.field('Search address').fill('mill road');
  await page.keyboard.press('Enter');
  await user.press('Dropped Pin');
  await addSite();
  await expect(user.button('Site 5')).toBeVisible();
  expect(sites[4]).toMatchObject({ latitude: 53.5112, longitude: -2.8203 });

  const place = await boxOf(user.button('Site 5'));
  await page.mouse.click(place.x + 100, place.y + 150, { button: 'right' });
  await addSite();
  await expect(user.button('Site 6')).toBeVisible();
  // Right and down on the map are east and south. From 53.5112 and -2.8203 the latitude must fall
  // below 53.51 and the longitude rise above -2.82.
  expect(sites[5]!.latitude).toBeLessThan(53.51);
  expect(sites[5]!.longitude).toBeGreaterThan(-2.82);
  await expect.poll(() => server.openDialogs).toEqual(['SiteMapForm']);

  server.faults.cut('PUT record');
  await user.press('Site 6');
  await addSite();
  await user.sees('Error');
  // The failed save must close its own dialog on the server and leave that of the map open.
  await expect.poll(() => server.openDialogs).toEqual(['SiteMapForm']);
  expect(sites).toHaveLength(6);
});
