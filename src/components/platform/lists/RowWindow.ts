import { createAtom } from 'mobx';
import { RowHeights } from './RowHeights';

/** The rows from `first` up to, and without, `end`, and the room that stands for the others. */
export interface DrawnRows {
  first: number;
  end: number;
  above: number;
  below: number;
}

/** In heights of the list: how far rows are drawn ahead of the movement, and how far they stay behind it. */
const AHEAD = 1;
const BEHIND = 0.5;
/** The reserve ahead grows by so many rows with each movement, so that no frame has to draw all of it. */
const RESERVE_STEP = 2;
/** In heights of the list. */
const NEAR_END = 2;

/** Decides which rows of a scrolling list are drawn: at first and after a jump, only those in sight. */
export class RowWindow {
  private heights: RowHeights;
  private isMeasured = false;
  private firstMeasured = 0;
  private offset = 0;
  private count = 0;
  private drawn: DrawnRows = { first: 0, end: 0, above: 0, below: 0 };
  /** React draws an observed change before the next frame. A change of state would leave that frame blank. */
  private readonly change = createAtom('drawn rows');

  constructor(
    guessedRowHeight: number,
    private height: number,
  ) {
    this.heights = new RowHeights(guessedRowHeight);
  }

  get isNearEnd() {
    return this.count > 0 && this.heights.topOf(this.count) - this.offset - this.height < NEAR_END * this.height;
  }

  /** Observed. */
  rowsOf(count: number) {
    this.change.reportObserved();
    if (count !== this.count) {
      this.count = count;
      this.drawn = this.choose(0);
    }
    return this.drawn;
  }

  scrollTo(offset: number) {
    const direction = Math.sign(offset - this.offset);
    this.offset = offset;
    this.update(direction);
  }

  resize(height: number) {
    this.height = height;
    this.update(0);
  }

  /** For when all rows change their height. */
  forgetHeights() {
    this.isMeasured = false;
  }

  /** Takes the real heights of drawn rows. Gives the offset to scroll to, if what is in sight would jump otherwise. */
  measure(first: number, heights: readonly number[]) {
    const topmost = this.heights.indexAt(this.offset, this.count);
    // Rows that come in from above must not push away those that were in sight before.
    const anchor = this.firstMeasured < first + heights.length ? Math.max(topmost, this.firstMeasured) : topmost;
    this.firstMeasured = first;
    const anchorTop = this.heights.topOf(anchor);
    if (!this.isMeasured) this.heights = new RowHeights(Math.max(middleOf(heights), 1));
    this.isMeasured = true;
    heights.forEach((height, position) => this.heights.set(first + position, height));

    const shift = this.heights.topOf(anchor) - anchorTop;
    if (shift !== 0) this.offset = Math.max(this.offset + shift, 0);
    this.update(0);
    return shift === 0 ? undefined : this.offset;
  }

  private update(direction: number) {
    const before = this.drawn;
    const { first, end, above, below } = this.choose(direction);
    if (first === before.first && end === before.end && above === before.above && below === before.below) return;
    this.drawn = { first, end, above, below };
    this.change.reportChanged();
  }

  private choose(direction: number): DrawnRows {
    const { heights, count, height, drawn } = this;
    const total = heights.topOf(count);
    const top = Math.min(this.offset, total - height);
    const firstWithin = (reach: number) => heights.indexAt(top - reach * height, count);
    const endWithin = (reach: number) =>
      Math.min(heights.indexAt(Math.max(top, 0) + (1 + reach) * height, count) + 1, count);

    let first = firstWithin(0);
    let end = endWithin(0);
    if (first <= drawn.end && end >= drawn.first) {
      first = Math.min(first, drawn.first) - (direction < 0 ? RESERVE_STEP : 0);
      end = Math.max(end, drawn.end) + (direction > 0 ? RESERVE_STEP : 0);
      first = Math.max(first, firstWithin(direction > 0 ? BEHIND : AHEAD));
      end = Math.min(end, endWithin(direction < 0 ? BEHIND : AHEAD));
    }
    return { first, end, above: heights.topOf(first), below: total - heights.topOf(end) };
  }
}

const middleOf = (numbers: readonly number[]) => [...numbers].sort((a, b) => a - b)[numbers.length >> 1] ?? 0;
