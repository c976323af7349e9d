/**
 * How far down the user is in a list. It outlasts what draws the list, so whoever opens a record and comes back, or
 * turns the device, is still at the same row.
 */
export class ListPlace {
  /** The row at the top, with the part of it that is out of sight: 12.5 is the middle of the thirteenth. */
  row = 0;
  /** Whatever draws the list says whether the user sees any of a row. */
  isInSight = (_index: number) => true;

  /** A scroller reads its place when it starts, so it takes this as its key. */
  constructor(readonly key = 0) {}

  moveTo(row: number) {
    this.row = Math.max(row, 0);
  }

  showIn(window: Pick<ListPlace, 'isInSight'>) {
    this.isInSight = (index) => window.isInSight(index);
  }
}
