/*
 * Tests long lists of spare parts: selecting across pages, returning to the same place, searching,
 * editing rows in place, and losing the connection on the way. Every test logs in and opens the
 * Stores menu first, then works through the user for buttons and fields and through the list
 * helper for rows. Results are compared with the sample server's own data, its recorded requests
 * and its open dialogs, so a list that merely looks right is not enough. Several tests change that
 * data or break a request between two steps, and there the order of the steps matters.
 */
import { RecordList } from './support/RecordList';
import { test as base, expect } from './support/test';
import type { User } from './support/User';

const test = base.extend<{ list: RecordList }>({ list: ({ page }, run) => run(new RecordList(page)) });

test.beforeEach(async ({ user }) => {
  await user.logIn();
  await user.chooseInSideMenu('Stores');
});

const EMPTY = 'No records found...';
const KEYWORD = 'Filter criteria (optional)';

/**
 * Opens the search through the list's actions, replaces whatever keyword is there and confirms
 * with the button of the same name. It returns without waiting for results, so callers check for
 * them.
 */
async function searchFor(user: User, keyword: string) {
  await user.chooseAction('Search/Sort');
  await user.field(KEYWORD).fill(keyword);
  await user.press('Search/Sort');
}

test('a selection across pages outlasts another dialog and a turn of the device, and is acted on as one', async ({
  user,
  list,
  server,
}) => {
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  await user.press('Select several');
  for (const part of ['SP-10002', 'SP-10003', 'SP-10004']) await list.tap(part);
  await user.sees('You have selected 3 items');
  // A second tap takes the row out again: three, then two, then three once SP-10060 is added.
  await list.tap('SP-10003');
  await user.sees('You have selected 2 items');
  await list.scrollTo('SP-10060');
  await list.tap('SP-10060');
  await user.sees('You have selected 3 items');
  // While several rows are being selected, a tap must not open a record.
  expect(server.requests('POST actions/open')).toEqual([]);

  // With three rows selected, "Open" shows the first of them.
  await user.chooseAction('Open');
  await user.sees('Part SP-10002');
  const queries = server.requests('POST records').length;
  await user.press('Back');
  // The count taken before "Back" is also the index of the next request, so this waits until the
  // list has been read again before the device is turned.
  await expect.poll(() => server.requests('POST records')[queries]?.status).toBe(200);
  await user.turn();
  await user.sees('You have selected 3 items');

  await user.chooseAction('Order');
  // Read from the server's data: SP-10003, which was deselected, must not be among the ordered
  // parts.
  const ordered = () => server.acme.data.spareParts.filter(({ isOnOrder }) => isOnOrder).map(({ id }) => id);
  await expect.poll(ordered).toEqual(['SP-10002', 'SP-10004', 'SP-10060']);
});

test('a list is where it was after another dialog and a turn of the device; a search shows its top', async ({
  user,
  list,
}) => {
  await user.press('Spare Parts');
  await list.scrollTo('SP-10070');
  const before = await list.row('SP-10070').boundingBox();
  await list.tap('SP-10070');
  await user.sees('Part SP-10070');
  await user.press('Back');
  // A precision of -1 allows a difference of less than 5 pixels.
  await expect.poll(async () => (await list.row('SP-10070').boundingBox())?.y).toBeCloseTo(before!.y, -1);

  await list.row('SP-10070').evaluate((row) => {
    row.scrollIntoView({ block: 'start' });
    // A browser reports a scroll with its next frame, and a turn that falls into the same frame before it.
    return new Promise(requestAnimationFrame);
  });
  await user.turn();
  // Two rows below the one that was at the top, and still in view after the turn.
  await expect(list.row('SP-10072')).toBeInViewport();
  await searchFor(user, 'sp-12');
  // The new results start at their first row instead of keeping the old scroll position.
  await expect(list.row('SP-12000')).toBeInViewport();
});

test('a list that is little longer than the screen is where it was, too', async ({ user, list, server, viewport }) => {
  test.skip(viewport!.width > 400, 'There it is a grid');
  // Cuts the server's data to eight parts before the list is opened, which leaves little to
  // scroll.
  server.acme.data.spareParts.length = 8;
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  // Further than the list can go, so it stops at the end with the last row completely visible.
  await list.scrollBy(1000);
  await expect(list.row('SP-10008')).toBeInViewport({ ratio: 1 });
  const before = await list.row('SP-10004').boundingBox();
  await list.tap('SP-10004');
  await user.sees('Part SP-10004');
  await user.press('Back');
  await expect.poll(async () => (await list.row('SP-10004').boundingBox())?.y).toBeCloseTo(before!.y, -1);
});

test('a long press acts on its own row alone, and a record that is gone is no longer selected', async ({
  user,
  list,
  server,
}) => {
  await user.press('Spare Parts');
  await list.tap('SP-10001');
  await user.sees('Part SP-10001');
  await user.press('Back');
  // Opening a record leaves its row selected. The long press on another row must then act on that
  // one and spare this.
  await expect(list.row('SP-10001')).toHaveAttribute('aria-selected', 'true');

  await list.chooseFor('SP-10003', 'Scrap');
  await expect(list.row('SP-10003')).toBeHidden();
  await user.sees('SP-10001');
  await user.chooseAction('Order');
  // After the scrapped record has gone nothing is selected, so "Order" has nothing to work on.
  await user.sees('Choose a record first');
  // One of 5000 parts is gone; SP-10001 was not scrapped along with it.
  expect(server.acme.data.spareParts).toHaveLength(4999);
});

test('the server searches and sorts all records, and leaving the list leaves nothing open', async ({
  user,
  list,
  page,
  server,
}) => {
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  await searchFor(user, 'sp-1432');
  // The keyword is found regardless of case, and SP-14320 is the first number that contains it.
  await expect(list.parts().first()).toHaveText('SP-14320');

  await user.chooseAction('Search/Sort');
  await expect(user.field(KEYWORD)).toHaveValue('sp-1432');
  await user.press(/not selected/);
  await page.getByRole('menuitem', { name: 'In stock' }).tap();
  await user.press('Search/Sort');
  // Sorted by stock, SP-14321 moves ahead of SP-14320; it is the part that the "Out of Stock" list
  // shows.
  await expect(list.parts().first()).toHaveText('SP-14321');
  // The search stays open on the server beside its list, which is how it still knows the keyword
  // and why leaving must close both.
  await expect.poll(() => server.openDialogs).toEqual(['SparePartsForm', 'SparePartsSearchForm']);

  await searchFor(user, 'no such part');
  await user.sees(EMPTY);

  await user.chooseAction('Search/Sort');
  await user.press('Clear');
  await user.press('Search/Sort');
  // By number, the second row would be SP-10002. SP-10098 shows that clearing removed the keyword
  // while the sorting by stock remained.
  await expect(list.parts().nth(1)).toHaveText('SP-10098');

  await user.press('Back');
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('each tab of a form has a search of its own, and both are released with the form', async ({
  user,
  list,
  page,
  server,
}) => {
  await user.press('Purchasing');
  await searchFor(user, 'sp-14321');
  await expect(list.parts()).toHaveText(['SP-14321']);
  // Gives the second tab a row to show, so that its own search has something to hide.
  await list.chooseFor('SP-14321', 'Order');
  await page.getByRole('tab', { name: 'Ordered' }).tap();
  await expect(list.parts()).toHaveText(['SP-14321']);
  await searchFor(user, 'no such part');
  await user.sees(EMPTY);
  // Three dialogs are open by now, and a single "Back" has to release them all.
  expect(server.openDialogs).toHaveLength(3);

  await user.press('Back');
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('a search that lost its connection can be made again, also during a refresh', async ({ user, list, server }) => {
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  server.faults.cut('POST actions/#search');
  await user.chooseAction('Search/Sort');
  await user.sees(/^Failed to open search dialog/);
  await user.press('Close');

  // The first failure hit the opening of the search, this one the sending of its criteria. Both
  // give the same message and leave the list as it was.
  server.faults.cut('PUT record');
  await searchFor(user, 'sp-14999');
  await user.sees(/^Failed to open search dialog/);
  await user.press('Close');
  await user.sees('SP-10001');

  // The refresh is still waiting when the search is made. Its answer, released afterwards, must
  // not replace the search result.
  const release = server.faults.hold('POST records');
  await user.chooseAction('Refresh');
  await searchFor(user, 'sp-14999');
  await expect(user.field(KEYWORD)).toBeHidden();
  release();
  await expect(list.parts()).toHaveText(['SP-14999']);
  await user.press('Back');
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('an empty list and a list of one follow what is ordered', async ({ user, list }) => {
  // Seen empty first, so the row found later can only come from the order placed in between.
  await user.press('On Order');
  await user.sees(EMPTY);
  await user.press('Back');

  await user.press('Out of Stock');
  await expect(list.parts()).toHaveText(['SP-14321']);
  await list.chooseFor('SP-14321', 'Order');
  await user.press('Back');
  await user.press('On Order');
  await expect(list.parts()).toHaveText(['SP-14321']);
});

test('a list that changes between two pages shows no record twice, and goes on', async ({ user, list, server }) => {
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  // The record from which the next page is asked for is gone, so the server starts again from the top.
  server.acme.data.spareParts = server.acme.data.spareParts.filter(({ id }) => !['SP-10050', 'SP-10100'].includes(id));
  await list.scrollTo('SP-10110');
  await expect(async () => {
    const shown = await list.parts().allTextContents();
    // Comparing with the sorted set catches repeats and wrong order at once. The numbers have
    // equal length, so sorting them as text is sorting them by value.
    expect(shown).toEqual([...new Set(shown)].sort());
  }).toPass();
});

test('a page that cannot be read takes the list, and "Close" leaves nothing open', async ({ user, list, server }) => {
  await user.press('Spare Parts');
  await user.sees('SP-10001');
  server.faults.cut('POST records');
  // Far enough down to need the next page, whose request is the one that fails.
  await list.scrollBy(20_000);
  await user.sees('Error requesting more records');
  await user.press('Close');
  await expect(user.button('Spare Parts')).toBeVisible();
  await expect.poll(() => server.openDialogs).toEqual([]);
});

test('a list with edits outlasts a page that cannot be read, and asks for it again', async ({ user, list, server }) => {
  // A locator is looked up anew at each use, so it still works after the row has been scrolled
  // away and back.
  const stock = list.row('SP-10001').getByRole('textbox', { name: 'In stock' });
  await user.press('Stock Count');
  await stock.fill('7');
  server.faults.cut('POST records');
  await list.scrollBy(20_000);
  await user.sees('Error requesting more records');
  await user.press('Close');

  // Moves up in small steps until the loading row is out of sight, so that scrolling down
  // afterwards reaches it anew and the page is asked for again.
  await expect(async () => {
    await list.scrollBy(-100);
    await expect(user.text('Loading list...')).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  await list.scrollTo('SP-10070');
  // The negative step searches upwards. The edit has to survive the way down and back.
  await list.scrollTo('SP-10001', -1500);
  await expect(stock).toHaveValue('7');
});

test('edited rows outlast a lost connection, and those that are refused keep their edits', async ({
  user,
  list,
  server,
}) => {
  const stockOf = (part: string) => list.row(part).getByRole('textbox', { name: 'In stock' });
  // The stock of the first two parts as the server has it, apart from what the fields show.
  const stored = () => server.acme.data.spareParts.slice(0, 2).map(({ stock }) => stock);
  await user.press('Stock Count');
  await stockOf('SP-10001').fill('7');
  await stockOf('SP-10002').fill('900');
  // Scrolls both edited rows far out of view and back before saving.
  await list.scrollTo('SP-10070');
  await list.scrollTo('SP-10001', -1500);

  server.faults.isOffline = true;
  await user.press('Save');
  await user.press('Close');
  await expect(stockOf('SP-10001')).toHaveValue('7');
  // The original numbers: while offline nothing was stored, and the fields kept their edits.
  expect(stored()).toEqual([12, 49]);

  server.faults.isOffline = false;
  // The first attempt stores the 7 and refuses the 900. The second shows that a refused row still
  // counts as edited and is sent again.
  for (let attempt = 0; attempt < 2; attempt++) {
    await user.press('Save');
    await user.sees(/SP-10002: a shelf holds no more than 500/);
    await user.press('Close');
    await expect(stockOf('SP-10002')).toHaveValue('900');
  }
  expect(stored()).toEqual([7, 49]);

  await stockOf('SP-10002').fill('90');
  await user.press('Save');
  await expect.poll(stored).toEqual([7, 90]);
  // An array must match in length here, so this also proves that SP-10001, stored earlier, was not
  // sent once more.
  expect(server.requests('PUT records').at(-1)?.body).toMatchObject({ records: [{ id: 'SP-10002' }] });
  await expect(stockOf('SP-10002')).toHaveValue('90');
});
