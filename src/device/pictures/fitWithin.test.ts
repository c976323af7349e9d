/*
 * Checks `fitWithin` against limits of 500 by 500; at 5000 by 2 the height of 0.2 rounds to 0 and
 * is raised to 1.
 */
import { fitWithin } from './fitWithin';

test.each([
  [4000, 3000, 500, 375],
  [600, 1200, 250, 500],
  [40, 30, 40, 30],
  [5000, 2, 500, 1],
])('%i by %i becomes %i by %i', (width, height, ...fitted) => {
  expect(fitWithin({ width, height }, { maxWidth: 500, maxHeight: 500 })).toEqual({
    width: fitted[0],
    height: fitted[1],
  });
});
