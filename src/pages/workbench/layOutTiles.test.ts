/*
 * Checks tile width and tiles per row with a least of two and a most of six.
 */
import { layOutTiles, TILE_MARGIN } from './layOutTiles';

// At 320 half the screen less 20 gives 140. At 360 it gives exactly 160, the full width. 1033 is
// one more than six times 172, so there the sides begin to follow the excess.
test.each([
  [320, 140, 2],
  [360, 160, 2],
  [800, 160, 4],
  [1033, 160, 6],
  [2560, 160, 6],
])('a screen of %d has tiles of %d, %d in a row', (screenWidth, width, count) => {
  const { tileWidth, sideMargin } = layOutTiles(screenWidth, 2, 6);
  expect([tileWidth, Math.floor((screenWidth - 2 * sideMargin) / (tileWidth + 2 * TILE_MARGIN))]).toEqual([
    width,
    count,
  ]);
});
