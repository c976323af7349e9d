/*
 * Gives the view box for the whole sheet, or for what the screen's area shows.
 */
import type { SheetProps, Size } from './types';

export const viewBoxes = {
  whole: ({ width, height }: Size) => `0 0 ${width} ${height}`,
  // With x 20, y 0 and scale 0.5, an area of 200 by 100 gives "-40 0 400 200".
  shown: ({ area, placement: { x, y, scale } }: SheetProps) =>
    `${-x / scale} ${-y / scale} ${area.width / scale} ${area.height / scale}`,
};
