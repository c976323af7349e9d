import { createAtom } from 'mobx';
import { haveSameMembers } from '@/core/objectHelpers';
import { scrolling } from '@/device/scrolling';
import { RowHeights } from './RowHeights';

/** The rows from `first` up to, and without, `end`, and the room that stands for the others. */
interface DrawnRows {
  first: number;
  end: number;
  above: number;
  below: number;
  /** Nobody can read or touch a row at this speed. */
  isRushing: boolean;
}

interface Correction {
  to: number;
  /** The way there; absent at the start, when the list is put in its place. */
  by?: number;
}

/** In heights of the list: the rows on both sides at rest, when more are drawn ahead of a movement, how far they stay. */
export const reaches = {
  inStep: { atRest: 0, ahead: 0.6, behind: 0.2, atMost: 1.5 },
  onOwnThread: { atRest: 1, ahead: 1.2, behind: 1, atMost: 2.5 },
};
/** In milliseconds: by then the rows in sight are on the screen. */
const RESERVE_DELAY = 50;
/** In heights of the list. The reserve grows by steps: each drawing has a price, but no frame is to draw all of it. */
const RESERVE_STEP = 0.45;
/** In heights of the list. */
const NEAR_END = 2;
/** In points; heights are measured in whole ones, so their sum is a little off. */
const AT_END = 15;
/** So many steps in a row, each of so many points. A few alone are jumps, as keys make them. */
const rush = { steps: 4, points: 20 };
/** In milliseconds. A phone does not report that a finger, or the end of the list, has stopped the movement. */
const AT_REST = 150;

/** Decides which rows of a scrolling list are drawn: at first and after a jump, only those in sight. */
export class RowWindow {
  private heights: RowHeights;
  private isMeasured = false;
  private firstMeasured = 0;
  private emptyRows = 0;
  private offset: number;
  private count = 0;
  private drawn: DrawnRows = { first: 0, end: 0, above: 0, below: 0, isRushing: false };
  private fastSteps = 0;
  private direction = 0;
  private drawTimer?: ReturnType<typeof setTimeout>;
  private restTimer?: ReturnType<typeof setTimeout>;
  private reserveTimer?: ReturnType<typeof setTimeout>;
  /** React draws an observed change before the next frame. A change of state would leave that frame blank. */
  private readonly change = createAtom('drawn rows');

  constructor(
    guessedRowHeight: number,
    private height: number,
    /** The row to start at. Where that is, only the first measures tell. */
    private startRow = 0,
    private readonly reach = scrolling.runsOnOwnThread ? reaches.onOwnThread : reaches.inStep,
  ) {
    this.heights = new RowHeights(guessedRowHeight);
    this.offset = this.heights.distanceOf(startRow);
  }

  get topRow() {
    return this.heights.rowAt(this.offset, this.count);
  }

  get isNearEnd() {
    return this.count > 0 && this.wayToEnd < NEAR_END * this.height;
  }

  /** Who comes back to the very end still waits for rows: the request for them may have failed. */
  get isAtEnd() {
    return this.count > 0 && this.wayToEnd < AT_END;
  }

  /** Whether any of it shows. */
  isInSight(index: number) {
    const { heights, height, topOffset } = this;
    return heights.topOf(index + 1) > topOffset && heights.topOf(index) < topOffset + height;
  }

  /** Observed. */
  get isRushing() {
    this.change.reportObserved();
    return this.drawn.isRushing;
  }

  private get hasGap() {
    const { drawn, offset } = this;
    return offset < drawn.above || (drawn.below > 0 && offset + this.height > this.heights.topOf(drawn.end));
  }

  /** A list that has become shorter may not have told yet that it stands elsewhere. */
  private get topOffset() {
    return Math.min(this.offset, this.heights.topOf(this.count) - this.height);
  }

  private get wayToEnd() {
    return this.heights.topOf(this.count) - this.offset - this.height;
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
    const way = offset - this.offset;
    this.offset = offset;
    this.direction = Math.sign(way) || this.direction;
    this.fastSteps = Math.abs(way) >= rush.points ? this.fastSteps + 1 : 0;
    clearTimeout(this.restTimer);
    if (this.fastSteps >= rush.steps) this.restTimer = setTimeout(() => this.scrollTo(this.offset), AT_REST);
    if (this.hasGap) return this.update(this.direction);
    // What is not in sight yet is drawn between two frames, where it holds up neither.
    this.drawTimer ??= setTimeout(() => {
      this.drawTimer = undefined;
      this.update(this.direction);
    });
  }

  /** Drops the drawing that is still to come. */
  stop() {
    clearTimeout(this.restTimer);
    clearTimeout(this.drawTimer);
    clearTimeout(this.reserveTimer);
    this.drawTimer = this.reserveTimer = undefined;
  }

  resize(height: number) {
    this.height = height;
    this.update(0);
  }

  /** For when all rows change their height. */
  forgetHeights() {
    this.isMeasured = false;
  }

  /** Takes the real heights of drawn rows. Tells where to scroll, if what is in sight would jump otherwise. */
  measure(first: number, heights: readonly number[]): Correction | undefined {
    const topmost = this.heights.indexAt(this.offset, this.count);
    // Rows that come in from above must not push away those that were in sight before.
    const anchor = this.firstMeasured < first + heights.length ? Math.max(topmost, this.firstMeasured) : topmost;
    this.firstMeasured = first;
    const anchorTop = this.heights.topOf(anchor);
    const filled = heights.filter(Boolean);
    this.emptyRows = heights.length - filled.length;
    if (!this.isMeasured && filled.length > 0) {
      this.heights = new RowHeights(middleOf(filled));
      this.isMeasured = true;
    }
    heights.forEach((height, position) => this.heights.set(first + position, height));

    const shift = this.heights.topOf(anchor) - anchorTop;
    const isStart = this.startRow > 0;
    const before = this.offset;
    if (isStart) this.offset = this.heights.distanceOf(this.startRow);
    else if (shift !== 0) this.offset = Math.max(this.offset + shift, 0);
    this.startRow = 0;
    this.update(0);
    if (isStart) return { to: this.offset };
    return shift === 0 ? undefined : { to: this.offset, by: this.offset - before };
  }

  private update(direction: number) {
    this.show(this.choose(direction));
    if (this.reach.atRest === 0 || haveSameMembers(this.choose(0, this.reach.atRest), this.drawn)) return;
    this.reserveTimer ??= setTimeout(() => {
      this.reserveTimer = undefined;
      this.show(this.choose(0, this.reach.atRest));
    }, RESERVE_DELAY);
  }

  private show(drawn: DrawnRows) {
    if (haveSameMembers(drawn, this.drawn)) return;
    this.drawn = drawn;
    this.change.reportChanged();
  }

  private choose(direction: number, reserve = 0): DrawnRows {
    const { heights, count, height, drawn, reach } = this;
    const total = heights.topOf(count);
    const top = this.topOffset;
    const step = RESERVE_STEP * height;
    const firstWithin = (margin: number) => heights.indexAt(top - margin * height, count);
    const endWithin = (margin: number) =>
      Math.min(heights.indexAt(Math.max(top, 0) + (1 + margin) * height, count) + 1, count);

    let first = firstWithin(reserve);
    let end = endWithin(reserve);
    if (first <= drawn.end && end >= drawn.first) {
      first = Math.max(Math.min(first, drawn.first), firstWithin(reach.atMost));
      end = Math.min(Math.max(end, drawn.end), endWithin(reach.atMost));
      if (direction > 0 && drawn.end < endWithin(reach.ahead)) {
        end = Math.max(endWithin(0), heights.indexAt(heights.topOf(drawn.end) + step, count) + 1);
        // No more rows leave than come: a view that is used again costs far less than a new one.
        first = Math.max(first, Math.min(firstWithin(reach.behind), drawn.first + end - drawn.end));
      } else if (direction < 0 && drawn.first > firstWithin(reach.ahead)) {
        first = Math.min(firstWithin(0), heights.indexAt(heights.topOf(drawn.first) - step, count));
        end = Math.min(end, Math.max(endWithin(reach.behind), drawn.end + first - drawn.first));
      }
      // A document may hide most records. Their rows are got through in steps that double, not window by window.
      if (end > drawn.end) end = Math.min(end + this.emptyRows, count);
    }
    const isRushing = this.fastSteps >= rush.steps;
    return { first, end, above: heights.topOf(first), below: total - heights.topOf(end), isRushing };
  }
}

const middleOf = (numbers: readonly number[]) => [...numbers].sort((a, b) => a - b)[numbers.length >> 1] ?? 0;
