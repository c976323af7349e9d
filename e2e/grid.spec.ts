/*
 * Tests the grid that wide screens show for a list: paging, selection, locked and resized columns,
 * pulling to refresh, and what happens when data or connection change meanwhile. The extended test
 * object supplies a landscape viewport, a Grid helper and a function that registers a list of
 * meters on the sample server and opens it. Tests keep hold of the array they pass in, so a change
 * to it reaches the screen with the next refresh. Gestures are checked twice over, by what the
 * grid shows and by the requests the server has counted.
 */
import { action, details, field, list, open, type Row, rowAction } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { Grid } from './support/Grid';
import { expect, test as base } from './support/test';
import { touch } from './support/touch';

/** A phone shows the grid when it is turned on its side. */
const test = base.extend<{ grid: Grid; showMeters: (rows: Row[]) => Promise<void> }>({
  // An upright viewport, such as 400 by 800, is replaced by 800 by 400; one that is already wide
  // is kept.
  viewport: ({ viewport }, run) => run(viewport!.width < viewport!.height ? { width: 800, height: 400 } : viewport),
  grid: ({ page }, run) => run(new Grid(page)),
  showMeters: ({ server, user }, run) =>
    run(async (rows) => {
      // The title carries the id of the row, so "Data sheet M2" proves which record was opened.
      // The constant fields is declared further down, which works because this body runs only once
      // a test calls it.
      const meter = (row: Row) => open(details({ name: 'Meter', title: `Data sheet ${row.id}`, fields, row }));
      const actions = [rowAction('open', 'Open', meter), action('#refresh', 'Refresh')];
      server.addLauncher(
        'Meters',
        list({ name: 'Meters', fields, rows: () => rows, actions, defaultActionId: 'open' }),
      );
      await user.logIn();
      await user.press('Meters');
    }),
});

/**
 * Only M40 gets colours: for other ids the spread of false adds nothing, and the annotation is an
 * empty object. The locked column test looks for this red again.
 */
const fields = {
  name: field.text('Name'),
  hall: field.text('Hall', { annotate: ({ id }) => ({ ...(id === 'M40' && { BGND_COLOR: '#ff0000' }) }) }),
  reading: field.integer('Reading', { annotate: ({ id }) => ({ ...(id === 'M40' && { FGND_COLOR: '#0000ff' }) }) }),
  place: field.text('Place'),
  remark: field.text('Remark'),
};

/**
 * Place and remark are long on purpose of width: they give the grid something to scroll sideways.
 */
const meter = (number: number): Row => ({
  id: `M${number}`,
  name: `Meter ${number}`,
  hall: `Hall ${number}`,
  reading: number,
  place: 'At the far end of the boiler house, behind the feed water tank, on the upper gallery',
  remark: 'To be read on the first working day of each month, and sealed again after every reading',
});
/**
 * Numbers start at 1, so meters(30) runs from M1 to M30.
 */
const meters = (count: number) => Array.from({ length: count }, (_, index) => meter(index + 1));

test('thousands of rows arrive page by page, few are drawn, and a tap opens the right one', async ({
  grid,
  user,
  showMeters,
}) => {
  await showMeters(meters(2000));
  await expect(grid.cell('Meter 1')).toBeVisible();
  // One scroll reaches no further than the rows loaded so far, so scrolling is repeated without a
  // pause until the last row arrives.
  await expect(async () => {
    await grid.scrollBy(0, 100_000);
    await expect(grid.cell('Meter 2000')).toBeInViewport({ timeout: 50 });
  }).toPass({ intervals: [0] });
  // The 2000 records and the row of headings.
  await expect(grid.table).toHaveAttribute('aria-rowcount', '2001');
  await expect(grid.cell('Loading...')).toHaveCount(0);
  await expect(grid.heading('Name')).toBeInViewport();
  // Counts the rows present in the page, not those announced: far fewer than 2001 may exist at a
  // time.
  expect(await grid.table.getByRole('row').count()).toBeLessThan(45);

  await grid.scrollBy(0, -100_000);
  await expect(grid.cell('Meter 1')).toBeInViewport();
  // Distances are reckoned at 50 pixels a row, so this passes 1000 rows and leaves Hall 1002 close
  // to the top.
  await grid.scrollBy(0, 1000 * 50);
  await grid.cell('Hall 1002').tap();
  await user.sees('Data sheet M1002');
  await user.press('Back');
  await expect(grid.cell('Hall 1002')).toBeInViewport();
});

test('a long press offers the actions, and several selected rows are acted on together', async ({
  grid,
  user,
  page,
  server,
}) => {
  await user.logIn();
  await user.press('Work Orders');
  await grid.hold('WO-1002');
  await expect(grid.cell('WO-1002')).toHaveCSS('background-color', 'rgb(204, 204, 204)');
  await page.getByRole('menuitem', { name: 'Complete' }).tap();
  await expect(grid.row('WO-1002')).toContainText('Completed');
  // Lifting the finger after a long press must not count as a tap, which would have opened the
  // record.
  expect(server.requests('POST actions/open')).toEqual([]);

  await user.press('Select several');
  await grid.cell('WO-1001').tap();
  await grid.cell('WO-1003').tap();
  await user.sees(/^You have selected \d items$/);
  await user.press(/clear/i);
  await expect(grid.table.getByRole('row', { selected: true })).toHaveCount(0);

  // Clearing empties the selection but does not end selecting: this tap marks the row instead of
  // opening it, and the long press that follows adds the second row before the menu acts on both.
  await grid.cell('WO-1001').tap();
  await grid.hold('WO-1003');
  await page.getByRole('menuitem', { name: 'Complete' }).tap();
  await expect(grid.row('WO-1001')).toContainText('Completed');
  await expect(grid.row('WO-1003')).toContainText('Completed');
});

test('a locked column stays at the left, beside the rest of its own record', async ({ grid, user, showMeters }) => {
  await showMeters(meters(100));
  // Passes 38 rows, which brings the coloured row 40 into view.
  await grid.scrollBy(0, 38 * 50);
  await expect(grid.cell('Hall 40')).toBeInViewport();
  await grid.chooseForColumn('Hall', 'lock');
  await grid.scrollBy(2000, 0);
  await expect(grid.cell('Meter 40')).not.toBeInViewport();

  // The cell of the name is scrolled out at the left but still has a box, and its height on the
  // page tells where the rest of the record lies. The locked cell must share that height and start
  // at the table's left edge.
  const [table, hall, name] = await Promise.all(
    [grid.table, grid.cell('Hall 40'), grid.cell('Meter 40')].map((part) => boxOf(part)),
  );
  expect([hall!.x, hall!.y]).toEqual([table!.x, name!.y]);
  expect((await boxOf(grid.heading('Hall'))).x).toBe(table!.x);
  await expect(grid.cell('Hall 40')).toHaveCSS('background-color', 'rgb(255, 0, 0)');
  await expect(grid.cell('40').getByText('40')).toHaveCSS('text-align', 'right');

  await grid.chooseForColumn('Hall', 'unlock');
  // An unlocked column returns to its old place, here the second, instead of staying in front.
  await expect(grid.table.getByRole('columnheader')).toHaveText([/Name/, /Hall/, /Reading/, /Place/, /Remark/]);
  await grid.chooseForColumn('Remark', 'lock');
  await grid.row('Meter 41').getByRole('cell').first().tap();
  await user.sees('Data sheet M41');
});

test('two fingers resize the column under the first, and open nothing', async ({ grid, page, server, showMeters }) => {
  await showMeters(meters(30));
  // Shifts the columns a little, so that finding the one under a finger has to take the sideways
  // scroll into account.
  await grid.scrollBy(60, 0);
  await expect.poll(async () => (await boxOf(grid.cell('Meter 2'))).x).toBeLessThan(0);
  const before = await boxOf(grid.cell('Hall 2'));
  // The first finger lands 10 pixels inside the Hall column and the second 150 pixels to its
  // right; Hall is the one to be resized.
  const first = { x: before.x + 10, y: before.middle.y };

  const fingers = await touch(grid.page, first, { ...first, x: first.x + 150 });
  await fingers.move(120, 0);
  // While the fingers are down, a ghost shows the coming width and keeps its left edge. Cells and
  // heading are measured after the ghost has gone.
  await expect.poll(async () => (await boxOf(page.getByTestId('ghost-column'))).width).toBe(before.width + 120);
  expect((await boxOf(page.getByTestId('ghost-column'))).x).toBe(before.x);
  await fingers.lift();

  await expect(page.getByTestId('ghost-column')).toHaveCount(0);
  expect((await boxOf(grid.cell('Hall 2'))).width).toBe(before.width + 120);
  expect((await boxOf(grid.heading('Hall'))).width).toBe(before.width + 120);
  expect(server.requests('POST actions/open')).toEqual([]);
});

test('a mouse resizes at the edge of a heading, pulls without opening, and has its right button', async ({
  grid,
  user,
  page,
  server,
  showMeters,
}) => {
  await showMeters(meters(30));
  // Several intermediate moves make this a drag; a single jump would give the page just one
  // movement to react to.
  const drag = async ({ x, y }: { x: number; y: number }, dx: number, dy: number) => {
    await page.mouse.move(x, y);
    await page.mouse.down();
    await page.mouse.move(x + dx, y + dy, { steps: 5 });
    await page.mouse.up();
  };
  const { x, width, middle } = await boxOf(grid.heading('Name'));
  // Takes hold 3 pixels inside the right edge. The 30 pixels downwards must not matter: the column
  // grows by exactly 80.
  await drag({ x: x + width - 3, y: middle.y }, 80, 30);
  expect((await boxOf(grid.cell('Meter 1'))).width).toBe(width + 80);

  // This drag starts on a row and must not open it. The count at the end allows one opening, the
  // one from the menu.
  await drag((await boxOf(grid.cell('Meter 1'))).middle, 0, 40);
  await grid.cell('Meter 3').click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Open' }).click();
  await user.sees('Data sheet M3');
  expect(server.requests('POST actions/open')).toHaveLength(1);
});

test('a pull refreshes once, a short one not at all, and an unsteady finger still taps', async ({
  grid,
  user,
  server,
  showMeters,
}) => {
  const rows = meters(30);
  await showMeters(rows);
  const { middle } = await boxOf(grid.cell('Meter 1'));
  // Opening the list has already made requests, so later counts are taken relative to this one.
  const queries = server.requests('POST records').length;
  // The page still shows the old hall; "Yard" can appear only after the records have been read
  // again.
  rows[0]!.hall = 'Yard';

  let finger = await touch(grid.page, middle);
  // At 90 pixels the hint shows, but lifting here refreshes nothing.
  await finger.move(0, 90);
  await user.sees('pull down to refresh');
  await finger.lift();
  await expect(user.text('pull down to refresh')).toHaveCount(0);

  // Holding the answer keeps the loading notice on screen long enough to be seen.
  const release = server.faults.hold('POST records');
  finger = await touch(grid.page, middle);
  await finger.move(0, 180);
  await user.sees('Loading...');
  release();
  await expect(grid.cell('Yard')).toBeVisible();
  // The refresh began while the finger was down. Moving on and lifting must not start a second
  // one, hence a single additional request.
  await finger.move(0, 200);
  await finger.lift();
  expect(server.requests('POST records')).toHaveLength(queries + 1);

  finger = await touch(grid.page, middle);
  // A drift of 6 pixels still counts as a tap and opens the record.
  await finger.move(0, 6, 1);
  await finger.lift();
  await user.sees('Data sheet M1');
});

test('a finger scrolls, and dragging back to the top neither refreshes nor opens', async ({
  grid,
  server,
  showMeters,
}) => {
  await showMeters(meters(30));
  const { middle } = await boxOf(grid.cell('Hall 4'));
  const queries = server.requests('POST records').length;

  let finger = await touch(grid.page, middle);
  await finger.move(0, -120);
  await finger.lift();
  await expect(grid.cell('Meter 1')).not.toBeInViewport();
  // One drag may not reach the top, so it is repeated. The finger starts higher and moves 200
  // pixels down; what is left of the movement at the top must not turn into a pull.
  await expect(async () => {
    finger = await touch(grid.page, { ...middle, y: middle.y - 150 });
    await finger.move(0, 200);
    await finger.lift();
    await expect(grid.cell('Meter 1')).toBeInViewport({ timeout: 1000 });
  }).toPass();
  expect(server.requests('POST records')).toHaveLength(queries);
  expect(server.requests('POST actions/open')).toEqual([]);
});

test('a finger stays with its record when the list changes under it', async ({ grid, user, server, showMeters }) => {
  const rows = meters(30);
  await showMeters(rows);
  await expect(grid.cell('Meter 2')).toBeVisible();
  // Changes the server's rows alone. The grid learns of the new first row when the held answer is
  // released.
  rows.unshift(meter(99));
  const release = server.faults.hold('POST records');
  const pull = await touch(grid.page, (await boxOf(grid.cell('Meter 1'))).middle);
  await pull.move(0, 150);
  await pull.lift();
  await user.sees('Loading...');

  // The finger comes down on Meter 2 before the release, and the new row then pushes that record
  // down one place. Finding the record by position at the end of the press would give the wrong
  // one.
  const finger = await touch(grid.page, (await boxOf(grid.cell('Meter 2'))).middle);
  release();
  await expect(grid.cell('Meter 99')).toBeVisible();
  await expect(grid.row('Meter 2')).toHaveAttribute('aria-selected', 'true');
  await finger.lift();
  await user.page.getByRole('menuitem', { name: 'Open' }).tap();
  await user.sees('Data sheet M2');
});

test('a refresh that loses its connection says so, and leaves nothing open', async ({
  grid,
  user,
  server,
  showMeters,
}) => {
  await showMeters(meters(30));
  const { middle } = await boxOf(grid.cell('Meter 1'));
  // Set after the list has loaded, so that the refresh is what fails. Nothing undoes it, and the
  // list is expected to load again below.
  server.faults.cut('POST records');
  const finger = await touch(grid.page, middle);
  await finger.move(0, 150);
  await finger.lift();
  await user.sees(/^A failure occured trying to refresh data/);
  await user.press('Close');
  await expect.poll(() => server.openDialogs).toEqual([]);
  await user.press('Meters');
  await expect(grid.cell('Meter 1')).toBeVisible();
});

test('an empty list says so, and shows the one record that comes later', async ({ grid, user, showMeters }) => {
  const rows: Row[] = [];
  await showMeters(rows);
  await user.sees('No records found...');
  // The server's list reads this same array, so a refresh is enough to show the record.
  rows.push({ id: 'M1', name: 'Meter 1' });
  await user.chooseAction('Refresh');
  await expect(grid.cell('Meter 1')).toBeVisible();

  const table = await boxOf(grid.table);
  const last = await boxOf(grid.heading('Remark'));
  // Even with a single short record, the last column ends exactly at the right edge of the table.
  expect(last.x + last.width).toBe(table.x + table.width);
  await grid.cell('Meter 1').tap();
  await user.sees('Data sheet M1');
});
