/*
 * Checks locking, stretching, resizing and hit testing as plain arithmetic, without drawing a
 * table. Each layout is fitted into a width first, since that is when the last column gets the
 * spare room.
 */
import { ColumnLayout } from './ColumnLayout';

/**
 * The order of the keys is the view's order of the columns.
 */
function layoutOf(widths: Record<string, number>, availableWidth: number) {
  const layout = new ColumnLayout(
    Object.entries(widths).map(([propertyName, width]) => ({ column: { propertyName }, width })),
  );
  layout.fitInto(availableWidth);
  return layout;
}
const widthsOf = (layout: ColumnLayout) =>
  [...layout.lockedColumns, ...layout.scrollingColumns].map(({ width }) => width);

// Each letter is one toggle. In "CAC" the second C unlocks it again, and it returns to its place
// between B and D, not to the end.
test.each([
  { toggled: 'CA', locked: 'CA', scrolling: 'BD' },
  { toggled: 'CAC', locked: 'A', scrolling: 'BCD' },
  { toggled: 'CACA', locked: '', scrolling: 'ABCD' },
  { toggled: 'DCBAB', locked: 'DCA', scrolling: 'B' },
])('toggling $toggled locks "$locked" and leaves $scrolling', ({ toggled, locked, scrolling }) => {
  const layout = layoutOf({ A: 60, B: 60, C: 60, D: 60 }, 200);
  for (const name of toggled) layout.toggleLock(name);
  expect([layout.stickyHeaders.join(''), layout.headers.join('')]).toEqual([locked, scrolling]);
});

// The room is 501 - 320 = 181, so B gets 381. After the locking A stands last, and so A takes the
// 80 that are spare in 400.
test('the last column fills the room, and gives it back when the room shrinks', () => {
  const layout = layoutOf({ A: 120, B: 200 }, 501);
  expect(widthsOf(layout)).toEqual([120, 381]);
  layout.fitInto(300);
  expect(widthsOf(layout)).toEqual([120, 200]);
  layout.toggleLock('B');
  layout.toggleLock('A');
  layout.fitInto(400);
  expect(widthsOf(layout)).toEqual([200, 200]);
});

// The upper limit depends on the number of columns: 4974 for each of two, 5000 for one alone.
test('cells keep within their limits', () => {
  expect(widthsOf(layoutOf({ A: 30, B: 6000 }, 100))).toEqual([50, 4974]);
  expect(widthsOf(layoutOf({ A: 6000 }, 100))).toEqual([5000]);
});

// At the start B is 200 plus a stretch of 80. Pulling A by -100 stops at 44, so a further 20 gives
// 64; released at 44, A still gets the minimum of 50 and B takes the 70 left over. B shrunk to 80
// is last, so it is stretched back to 280.
test.each([
  { name: 'A', changes: [30, 20.4], widths: [170, 280] },
  { name: 'A', changes: [-100], widths: [50, 350] },
  { name: 'A', changes: [-100, 20], widths: [64, 336] },
  { name: 'B', changes: [-200], widths: [120, 280] },
  { name: 'B', changes: [], widths: [120, 280] },
  { name: undefined, changes: [50], widths: [120, 280] },
])('resizing $name by $changes gives $widths', ({ name, changes, widths }) => {
  const layout = layoutOf({ A: 120, B: 200 }, 400);
  layout.startResizing(name);
  for (const change of changes) layout.resizeBy(change);
  // The columns keep their widths until the resizing ends.
  expect(widthsOf(layout)).toEqual([120, 280]);
  layout.endResizing();
  expect(widthsOf(layout)).toEqual(widths);
});

// Locked columns stay put while there is room beside them. With A, B and C locked, 300 + 50
// exceeds 300, so they scroll along and B lies under 90.
test.each([
  { locked: '', x: 150, scrolledBy: 0, found: 'B' },
  { locked: '', x: 150, scrolledBy: 100, found: 'C' },
  { locked: 'C', x: 90, scrolledBy: 100, found: 'C' },
  { locked: 'C', x: 110, scrolledBy: 100, found: 'B' },
  { locked: 'ABC', x: 90, scrolledBy: 100, found: 'B' },
  { locked: '', x: 401, scrolledBy: 0, found: undefined },
])('with "$locked" locked and scrolled by $scrolledBy, $found is at $x', ({ locked, x, scrolledBy, found }) => {
  const layout = layoutOf({ A: 100, B: 100, C: 100, D: 100 }, 300);
  for (const name of locked) layout.toggleLock(name);
  expect(layout.columnAt(x, scrolledBy)).toBe(found);
});
