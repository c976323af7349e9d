export const TILE_MARGIN = 5;
const FULL_TILE_WIDTH = 160;
const LEAST_SIDE_MARGIN = 5;

/** Narrows the tiles until a row holds the least number, or widens the sides so that it holds no more than the most. */
export function layOutTiles(screenWidth: number, minRowCount: number, maxRowCount: number) {
  const widest = Math.ceil(screenWidth / minRowCount) - TILE_MARGIN * 2 * minRowCount;
  if (widest < FULL_TILE_WIDTH) return { tileWidth: widest, sideMargin: LEAST_SIDE_MARGIN };
  const excess = screenWidth - (FULL_TILE_WIDTH + 12) * maxRowCount;
  return { tileWidth: FULL_TILE_WIDTH, sideMargin: excess > 0 ? Math.ceil(excess / 2) : LEAST_SIDE_MARGIN };
}
