import { computed, makeAutoObservable } from 'mobx';
import { ROW_HEIGHT } from './gridSizes';

/** Drawn above and below what shows, so that a fast scroll meets finished rows. */
const SPARE_ROWS = 12;
/** In heights of the viewport. */
const END_THRESHOLD = 2;

/** What shows of a table, and which of its rows are therefore drawn. */
export class TableViewport {
  x = 0;
  y = 0;
  height = 0;
  /** False at first and after a jump: then the rows that show must not wait for those that do not. */
  hasSpareRows = false;

  constructor() {
    makeAutoObservable(this, { shown: computed.struct });
  }

  get isAtTop() {
    return this.y < 1;
  }

  /** The indexes of the rows in sight, whether there are that many rows or not. */
  get shown() {
    const top = Math.max(0, this.y);
    return { start: Math.floor(top / ROW_HEIGHT), end: Math.ceil((top + this.height) / ROW_HEIGHT) };
  }

  rowsToDraw(rowCount: number) {
    const { start, end } = this.shown;
    const spare = this.hasSpareRows ? SPARE_ROWS : 0;
    // A list that has shrunk is scrolled back a moment later.
    const first = Math.min(start, rowCount - (end - start));
    return { start: Math.max(0, first - spare), end: Math.min(rowCount, end + spare) };
  }

  isNearEnd(rowCount: number) {
    return this.height > 0 && (rowCount - this.shown.end) * ROW_HEIGHT < END_THRESHOLD * this.height;
  }

  scrollTo({ x, y }: { x: number; y: number }) {
    if (Math.abs(y - this.y) > this.height + SPARE_ROWS * ROW_HEIGHT) this.hasSpareRows = false;
    this.x = x;
    this.y = y;
  }

  setHeight(height: number) {
    this.height = height;
  }

  addSpareRows() {
    this.hasSpareRows = true;
  }
}
