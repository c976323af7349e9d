/*
 * Tests lists of 300 rows: their order during a fling, cells that come late, opening by tap and
 * key, layering and a fixed height. The show fixture declares the list, logs in, opens it and
 * returns a RecordList, so a test makes this one call before it acts. Then fling scrolls inside
 * the page, frame by frame, and returns the frames that looked wrong, an empty array being the
 * good result. The order checks rest on the number in a row's name, which is its index.
 */
import type { Page } from '@playwright/test';
import { details, field, list, open, rowAction } from '../sample-server/declare';
import { boxOf } from './support/boxOf';
import { expectAccessible } from './support/expectAccessible';
import { RecordList } from './support/RecordList';
import { test as base, expect } from './support/test';

const FAR_COLUMNS = 14;
const fields = {
  name: field.text('Name'),
  ...Object.fromEntries(
    Array.from({ length: FAR_COLUMNS }, (_, index) => [`c${index}`, field.text(`Column ${index}`)]),
  ),
};
/**
 * Row 5 has the id V5, the name Valve 5 and cells such as "2 of 5" in c2. The spread stands first,
 * so no column could replace the id or the name.
 */
const rows = Array.from({ length: 300 }, (_, row) => ({
  ...Object.fromEntries(Array.from({ length: FAR_COLUMNS }, (_, index) => [`c${index}`, `${index} of ${row}`])),
  id: `V${row}`,
  name: `Valve ${row}`,
}));
/**
 * The title carries the id of the row, which tells the tests which one was opened.
 */
const actions = [
  rowAction('open', 'Open', (row) => open(details({ name: 'Valve', title: `About ${row.id}`, fields, row }))),
];

const nameLine = { property: { name: 'name', style: { padding: 10 } } };
/** Every third row is higher. */
const unevenRow = [
  nameLine,
  {
    when: {
      assert: { expr: "$number($substringAfter($prop('name').value, ' ')) % 3 = 0" },
      children: [{ text: { children: 'Due' } }],
    },
  },
];

const test = base.extend<{ show: (type: string, children?: object[], listStyle?: object) => Promise<RecordList> }>({
  // The test gets a function and not a finished list, so that it can choose type, row content and
  // style. The function logs in itself, so each test calls it once.
  show: ({ page, server, user }, run) =>
    run(async (type, children = unevenRow, listStyle) => {
      const style = { flex: 1 };
      const node = { list: { type, style: listStyle ?? style, initPageSize: rows.length, children } };
      const quarlDocument = { quarl: { children: [{ view: { id: 'Valves', style, children: [node] } }] } };
      server.addLauncher(
        'Valves',
        list({
          name: 'Valves',
          fields,
          rows: () => rows,
          defaultActionId: 'open',
          actions,
          view: { quarlDocument } as never,
        }),
      );
      await user.logIn();
      await user.press('Valves');
      await user.sees('Valve 1');
      return new RecordList(page);
    }),
});

/** Scrolls by so much at each frame, and tells of the frames whose rows were out of order or left a gap. */
const fling = (page: Page, step: number, frames: number) =>
  page
    .getByText(/^Valve \d+$/)
    .first()
    .evaluate(
      async (cell, [step, frames]) => {
        // Climbs from a name to the nearest ancestor that scrolls. Without one the loop would run
        // out of parents and throw.
        let scroller = cell;
        while (getComputedStyle(scroller).overflowY !== 'auto') scroller = scroller.parentElement!;
        const faults: string[] = [];
        for (let frame = 0; frame < frames!; frame++) {
          scroller.scrollTop += step!;
          // The measuring follows in the next animation frame, so a row that is drawn later than
          // that counts as missing.
          await new Promise(requestAnimationFrame);
          const window = scroller.getBoundingClientRect();
          // The heading row is left out. The rest are sorted by their top edge, because their
          // order in the document may differ from the order on the screen during a fling.
          const shown = [...scroller.querySelectorAll('[role=row]:not(:has([role=columnheader]))')]
            .map((row) => ({
              number: Number(/Valve (\d+)/.exec((row as HTMLElement).innerText)?.[1]),
              box: row.getBoundingClientRect(),
            }))
            .sort((one, other) => one.box.top - other.box.top);
          // Numbers must rise by one from the first: 41, 42, 43 pass, 41, 43 do not. A row without
          // a number gives NaN, which equals nothing and so counts as a fault.
          const areInOrder = shown.every(({ number }, index) => number === shown[0]!.number + index);
          // The first row may begin up to 50 pixels below the upper edge, while the last must
          // reach the lower one. With no rows at all this line throws, which fails the test as
          // well.
          const fillWindow = shown[0]!.box.top <= window.top + 50 && shown.at(-1)!.box.bottom >= window.bottom;
          if (!areInOrder || !fillWindow) faults.push(`frame ${frame}: ${shown.map(({ number }) => number).join()}`);
        }
        return faults;
      },
      [step, frames],
    );

for (const type of ['compact', 'grid', 'default']) {
  test(`${type}: a fling shows all rows in order; then they are read in that order, and a tap opens the right one`, async ({
    show,
    page,
    user,
  }) => {
    const valves = await show(type);
    await expectAccessible(page, type);
    // The way down is 40 times 130, or 5200 pixels, and the way back 25 times 110, or 2750. The
    // list comes to rest away from its top, where rows have been replaced in both directions.
    expect(await fling(page, 130, 40)).toEqual([]);
    expect(await fling(page, -110, 25)).toEqual([]);

    const names = page.getByText(/^Valve \d+$/);
    // These texts come in document order, which is the order of reading aloud. The check is
    // repeated because the rows may be put in order only after the scrolling has ended.
    await expect(async () => {
      const numbers = (await names.allTextContents()).map((name) => Number(name.slice('Valve '.length)));
      expect(numbers).toEqual(numbers.map((_, index) => numbers[0]! + index));
    }).toPass();
    const name = await names.nth(8).innerText();
    await valves.tap(name);
    await user.sees(name.replace('Valve ', 'About V'));
  });
}

test('the cells beyond the edge of a grid come after its first picture, and after a fling', async ({ show, page }) => {
  await show('grid');
  const lastCells = page.getByRole('cell', { name: new RegExp(`^${FAR_COLUMNS - 1} of `) });
  // Each drawn row must have its cell in the last column, so the two counts have to agree. They
  // are taken one after the other while rows may still come and go, hence the repetition.
  const areAllThere = () =>
    expect(async () => expect(await lastCells.count()).toBe(await page.getByText(/^Valve \d+$/).count())).toPass();
  await areAllThere();
  await fling(page, 130, 20);
  await areAllThere();
});

test('a row opens with the return key, and not when the mouse marks its text', async ({ show, page, user, server }) => {
  const valves = await show('default');
  const { x, middle } = await boxOf(user.text('Valve 2'));
  await page.mouse.move(x + 1, middle.y);
  await page.mouse.down();
  await page.mouse.move(x + 80, middle.y, { steps: 4 });
  await page.mouse.up();
  expect(await page.evaluate(() => String(getSelection()))).toContain('Valve');

  await valves.row('Valve 4').press('Enter');
  await user.sees('About V4');
  // One request in all, and the return key accounts for it, so marking the text had opened
  // nothing.
  expect(server.requests('POST actions/open')).toHaveLength(1);
});

test('a text lies over what stands before it in its row, and under what comes after', async ({ show, page }) => {
  const cover = (left: number | string, backgroundColor: string) => ({
    box: { style: { position: 'absolute', top: 0, bottom: 0, left, right: 0, backgroundColor } },
  });
  // Yellow lies under the whole name and red over the right half of the row. Near its left end the
  // name must be on top, near its right end the red box, which has no text.
  await show('default', [{ box: { children: [cover(0, 'yellow'), nameLine, cover('50%', 'red')] } }]);
  const { x, width, middle } = await boxOf(page.getByText('Valve 1', { exact: true }));
  const topmostAt = (x: number) =>
    page.evaluate(([x, y]) => document.elementFromPoint(x!, y!)?.textContent, [x, middle.y]);
  expect([await topmostAt(x + 5), await topmostAt(x + width - 5)]).toEqual(['Valve 1', '']);
});

test('a list keeps to its height, and gets past hundreds of rows that draw nothing', async ({ show, page, user }) => {
  // Valve 1 and the valves 281 to 299 are shown, so the 279 rows between them draw nothing and the
  // list has to look beyond them to fill itself.
  const isShown = "$prop('name').value = 'Valve 1' or $number($substringAfter($prop('name').value, ' ')) > 280";
  await show('default', [{ when: { assert: { expr: isShown }, children: [nameLine] } }], { height: 200 });
  await expect(user.text('Valve 282')).toBeInViewport();
  // Ten shown rows stand before this one, each at least 20 high by its padding alone. They use up
  // the height of 200, unless the list outgrows it.
  await expect(page.getByText('Valve 290')).not.toBeInViewport();
});
