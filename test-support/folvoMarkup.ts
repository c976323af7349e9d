/*
 * Builds a form's markup from nested objects: pages hold grids, grids hold cells, and `form` turns
 * the whole into XML.
 */
import { xml } from '../sample-server/declare/xml';

export { xml };

/** A form of 600 by 800 with the fonts f9, f10, f12 and f15. */
export const form = (children: object[], more?: object) =>
  xml({
    Form: {
      Layout: { Size: { Width: 600, Height: 800 } },
      Design: [9, 10, 12, 15].map((size) => ({ Font: { Id: `f${size}`, Size: size } })),
      Children: children,
      ...more,
    },
  });

export const page = (...grids: object[]) => ({ Page: { Children: grids } });

/**
 * `grid([100, 200], [50])` has two columns and one row, with the list of widths before that of
 * heights.
 */
export const grid = (widths: unknown[], heights: unknown[], cells: object[] = [], origin: object = {}) => ({
  Grid: {
    Id: 'grid',
    Layout: { Origin: origin, Size: [widths.map((Width) => ({ Width })), heights.map((Height) => ({ Height }))] },
    Children: cells,
  },
});

/**
 * `more` is spread last, so a `Layout` in it replaces the column and row given here.
 */
export const cell = (column: number, row: number, children: object[] = [], more?: object) => ({
  Cell: { Layout: { Column: column, Row: row }, Children: children, ...more },
});

export const rgb = (Red: number, Green: number, Blue: number) => ({ Red, Green, Blue, Alpha: 1 });
