/** Where each row of a list stands. A row that has never been drawn is taken to have the usual height. */
export class RowHeights {
  /** Only the rows that differ from the usual height. */
  private readonly unusual = new Map<number, number>();
  /** All rows from this one on have the usual height. */
  private unusualEnd = 0;
  /** The tops of the first rows, worked out as far as they were asked for. */
  private readonly tops = [0];

  constructor(private readonly usual: number) {}

  set(index: number, height: number) {
    if (height === this.heightOf(index)) return;
    this.unusual.set(index, height);
    this.unusualEnd = Math.max(this.unusualEnd, index + 1);
    this.tops.length = Math.min(this.tops.length, index + 1);
  }

  topOf(index: number) {
    const { tops } = this;
    const known = Math.min(index, this.unusualEnd);
    for (let above = tops.length - 1; above < known; above++) tops.push(tops[above]! + this.heightOf(above));
    return tops[known]! + (index - known) * this.usual;
  }

  /** How far down a row stands that may have a fraction. */
  distanceOf(row: number) {
    const index = Math.floor(row);
    return this.topOf(index) + (row - index) * this.heightOf(index);
  }

  /** Like `indexAt`, with the part of that row that lies above the distance as the fraction. */
  rowAt(distance: number, count: number) {
    const index = this.indexAt(distance, count);
    return index + (distance - this.topOf(index)) / (this.heightOf(index) || 1);
  }

  /** The row, of so many, at that distance from the top; the nearest one for a distance outside the list. */
  indexAt(distance: number, count: number) {
    let low = 0;
    let high = count - 1;
    while (low < high) {
      const middle = Math.ceil((low + high) / 2);
      if (this.topOf(middle) <= distance) low = middle;
      else high = middle - 1;
    }
    return low;
  }

  private heightOf(index: number) {
    return this.unusual.get(index) ?? this.usual;
  }
}
