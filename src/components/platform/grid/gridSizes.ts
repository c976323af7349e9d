/** Of every row and of the headings. Because it is known, no row is ever measured. */
export const ROW_HEIGHT = 50;
export const MIN_CELL_WIDTH = 50;
export const MULTI_SELECT_WIDTH = 52;

export const maxCellWidth = (columnCount: number) => (columnCount === 1 ? 5000 : 4974);
