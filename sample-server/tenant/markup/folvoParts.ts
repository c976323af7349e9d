/** The elements of a Folvo form, as objects for `xml`. */

export const rgb = (Red: number, Green: number, Blue: number) => ({ Red, Green, Blue, Alpha: 1 });

export const percent = (PercentOfParent: number) => ({ PercentOfParent });

export const allSides = (size: number) => ({ Top: size, Left: size, Bottom: size, Right: size });

export const page = (...Children: object[]) => ({ Page: { Children } });

/** `rows` holds the content of each cell, from left to right. */
export const grid = (origin: [x: number, y: number], widths: unknown[], heights: unknown[], rows: object[][]) => ({
  Grid: {
    Layout: {
      Origin: { X: origin[0], Y: origin[1] },
      Size: [widths.map((Width) => ({ Width })), heights.map((Height) => ({ Height }))],
    },
    Children: rows.map((cells, Row) => cells.map((cell, Column) => ({ Cell: { Layout: { Column, Row }, ...cell } }))),
  },
});

/** A control that fills its cell, in the font "body". */
export const control = (kind: string, settings: object) => ({
  [kind]: {
    Layout: { FillParent: '' },
    Padding: { Top: 4, Left: 8, Bottom: 4, Right: 8 },
    Design: { Font: { Id: 'body' } },
    ...settings,
  },
});
