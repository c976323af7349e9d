/*
 * Walks through the month, day and week of a calendar with a fixed clock and visits made for that
 * date. It is one long path: each step starts from the view and date that the one before left
 * behind, so the order matters. The server goes offline at the very end.
 */
import { createVisits } from '../sample-server/tenant/planning/visits';
import { boxOf } from './support/boxOf';
import { expectAccessible } from './support/expectAccessible';
import { expect, test } from './support/test';

// Far east and far west of UTC, where the days of the range and those of the device differ.
test.use({
  timezoneId: ({ viewport }, run) => run(viewport!.width < 500 ? 'Pacific/Auckland' : 'America/Los_Angeles'),
});

test('months, weeks and days show their appointments, and the menu acts on the one tapped last', async ({
  page,
  user,
  server,
}) => {
  // The array is emptied and refilled in place, so whoever already holds it sees the new visits.
  // Month 11 is December.
  server.acme.planning.visits.splice(0, Infinity, ...createVisits(new Date(2026, 11, 17)));
  // At this moment it is 23:00 in Auckland and 02:00 in Los Angeles, on the 17th in both.
  await page.clock.setSystemTime('2026-12-17T10:00:00Z');
  await user.launch('Planning', 'Visits');
  await user.sees('December 2026');
  await expect(user.button('Stocktaking')).toHaveCount(3);
  await expectAccessible(page, 'month');

  await user.press('Next');
  await user.press('9:00a Boiler inspection');
  await user.chooseAction('Complete');
  await user.sees('9:00a Boiler inspection (done)');

  await user.press('Today');
  await user.text(/^\+\d more$/).tap();
  await user.sees('Thursday, December 17, 2026');
  const audit = await boxOf(user.button('1:05p Pump audit'));
  const crane = await boxOf(user.button('1:30p Crane test'));
  expect(crane.x, 'side by side').toBeGreaterThanOrEqual(audit.x + audit.width);
  await expect(user.button('Safety day')).toBeInViewport();
  await expect(user.button('9:00a Seal change')).toHaveCount(0);

  await user.press('Week');
  await user.press('4:00p Call the supplier');
  // The second press must take the outline from the first, and `Open` below then concerns this
  // visit.
  await user.press('9:00a Seal change');
  await expect(user.button('9:00a Seal change')).toHaveCSS('outline-style', 'solid');
  await expect(user.button('4:00p Call the supplier')).toHaveCSS('outline-style', 'none');
  await expectAccessible(page, 'week');
  await user.chooseAction('Open');
  await user.sees('Seal change');
  await user.press('Back');
  await user.sees('Dec 13 – Dec 19, 2026');
  // This leads from the week of Dec 13 to that of Dec 6.
  await user.press('Previous');
  await expect(user.button('Stocktaking')).toHaveCount(3);

  server.faults.isOffline = true;
  await user.press('Previous');
  await user.sees(/^A failure occured trying to refresh data/);
});
