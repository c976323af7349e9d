/*
 * Runs the window of rows against simulated rows, whose true heights stand in an array. `listOf`
 * repeats the list's cycle: it asks which rows to draw, reports their heights, follows any
 * correction of the offset, and goes on until the answer stays the same. `placeOf` then tells how
 * far a row stands from the top of the screen, so the tests can state that rows keep their place
 * while guessed heights give way to measured ones.
 */
import { reaches, RowWindow } from './RowWindow';

const HEIGHT = 500;
const sum = (numbers: number[]) => numbers.reduce((total, number) => total + number, 0);

/** Draws and measures as the list does, and tells where rows stand on the screen. */
function listOf(heights: number[], startRow = 0, reach = reaches.inStep) {
  const window = new RowWindow(60, HEIGHT, startRow, reach);
  let offset = 0;
  let drawings = 0;
  // Ends when `rowsOf` hands back the very same object, so measuring has asked for no other rows.
  // A window that never settled would hang the test.
  const draw = () => {
    let drawn;
    do {
      drawn = window.rowsOf(heights.length);
      const correction = window.measure(drawn.first, heights.slice(drawn.first, drawn.end));
      offset = correction?.by === undefined ? (correction?.to ?? offset) : offset + correction.by;
      drawings++;
    } while (drawn !== window.rowsOf(heights.length));
    return drawn;
  };
  // The index must not lie before `first`: the slice would be empty and give the first drawn row's
  // place.
  const placeOf = (index: number) => {
    const { above, first } = draw();
    return above + sum(heights.slice(first, index)) - offset;
  };
  draw();
  // `drawings` is copied here, so it counts only what the first `draw()` needed.
  return { window, drawings, draw, placeOf, scrollBy: (distance: number) => window.scrollTo((offset += distance)) };
}

/**
 * Heights from 20 to 169, in a pattern that repeats after 150 rows.
 */
const uneven = () => Array.from({ length: 5000 }, (_, index) => 20 + ((index * 37) % 150));

test.each([100, -100])(
  'after a jump, scrolling by %i moves rows of any height by just that, and leaves no gap',
  (step) => {
    const { draw, placeOf, scrollBy } = listOf(uneven());
    scrollBy(200_000);
    for (let turn = 0; turn < 50; turn++) {
      const { first, end } = draw();
      expect([placeOf(first) <= 0, placeOf(end) >= HEIGHT, end - first < 25]).toEqual([true, true, true]);
      let row = first;
      // A row at 100 or lower is still on the screen after a step of 100 either way.
      while (placeOf(row) < 100) row++;
      const before = placeOf(row);
      scrollBy(step);
      expect(placeOf(row)).toBe(before - step);
    }
  },
);

test('a row is in sight while any of it shows, also when the list has become too short for its offset', () => {
  const heights = Array<number>(100).fill(100);
  const { window, draw, scrollBy } = listOf(heights);
  const seen = () => heights.flatMap((_, index) => (window.isInSight(index) ? index : []));
  // The window covers 2050 to 2550, so half of row 20 and half of row 25 show.
  scrollBy(2050);
  expect(seen()).toEqual([20, 21, 22, 23, 24, 25]);
  // Ten rows are 1000 high, which leaves 500 as the furthest offset and row 5 as the topmost.
  heights.length = 10;
  draw();
  expect(seen()).toEqual([5, 6, 7, 8, 9]);
});

test('the topmost row keeps its place when all rows change their height', () => {
  const heights = Array<number>(1000).fill(100);
  const { window, placeOf, scrollBy } = listOf(heights);
  scrollBy(30_010);
  expect(placeOf(300)).toBe(-10);
  heights.fill(40);
  window.forgetHeights();
  expect(placeOf(300)).toBe(-10);
});

test.each([3, 700])('a list starts in the middle of row %i, whatever height was guessed', (index) => {
  const heights = uneven();
  // The fraction .5 asks for the row's middle at the top edge: row 3 is 131 high, so it begins at
  // -65.5.
  const { window, placeOf } = listOf(heights, index + 0.5);
  expect([placeOf(index), window.topRow]).toEqual([-heights[index]! / 2, index + 0.5]);
});

test('a list that shrinks under a far offset shows its last rows', () => {
  const heights = Array<number>(1000).fill(100);
  const { window, draw, scrollBy } = listOf(heights);
  scrollBy(30_000);
  expect(window.isNearEnd).toBe(false);
  heights.length = 8;
  // Eight rows of 100 leave 300 to scroll, hence row 3 on top.
  expect(draw()).toMatchObject({ first: 3, end: 8, below: 0 });
  expect(window.isNearEnd).toBe(true);
});

test.each([
  { shown: 'all but the first 20', isShown: (index: number) => index >= 20 },
  { shown: 'the last 20', isShown: (index: number) => index >= 4980 },
  { shown: 'every hundredth', isShown: (index: number) => index % 100 === 99 },
])('a list whose document shows $shown fills its window in a few drawings', ({ isShown }) => {
  // Hidden rows measure 0. With every hundredth shown, 500 points take ten rows of 50, and so
  // about a thousand rows drawn.
  const { drawings, draw, placeOf } = listOf(Array.from({ length: 5000 }, (_, index) => (isShown(index) ? 50 : 0)));
  expect(placeOf(draw().end)).toBeGreaterThanOrEqual(HEIGHT);
  expect(drawings).toBeLessThan(15);
});

test('a phone draws the rows in sight first, then a window more on both sides, and nothing moves', () => {
  jest.useFakeTimers();
  const { draw, placeOf } = listOf(uneven(), 700, reaches.onOwnThread);
  expect(placeOf(draw().first)).toBeGreaterThan(-HEIGHT / 2);
  for (let turn = 0; turn < 3; turn++) {
    jest.runOnlyPendingTimers();
    draw();
  }
  const { first, end } = draw();
  expect([placeOf(first) <= -HEIGHT, placeOf(700), placeOf(end) >= 2 * HEIGHT]).toEqual([true, 0, true]);
  expect(jest.getTimerCount()).toBe(0);
});

test('a rush that is stopped dead ends without another report', () => {
  jest.useFakeTimers();
  const { window, scrollBy } = listOf(uneven());
  // Steps of 100 points, 16 ms apart, count as a rush; no scroll follows, so time alone has to end
  // it.
  for (let frame = 0; frame < 20; frame++) {
    scrollBy(100);
    jest.advanceTimersByTime(16);
  }
  expect(window.isRushing).toBe(true);
  jest.advanceTimersByTime(200);
  expect(window.isRushing).toBe(false);
});
