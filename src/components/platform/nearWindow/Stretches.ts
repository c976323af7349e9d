/** A guess at the height of one child, until some have been measured. */
const GUESSED_CHILD_HEIGHT = 40;

/** A long column cut into stretches of a few children. It knows or guesses the height of each. */
export class Stretches {
  readonly count: number;
  private readonly heights = new Map<number, number>();

  constructor(
    childCount: number,
    readonly size: number,
  ) {
    this.count = Math.ceil(childCount / size);
  }

  /** Whether it was known to be higher before. */
  setHeight(index: number, height: number) {
    const before = this.heights.get(index) ?? 0;
    this.heights.set(index, height);
    return before > height + 1;
  }

  /** What it draws, if anything, is placed absolutely, and may be in sight wherever the stretch is. */
  takesNoRoom(index: number) {
    return (this.heights.get(index) ?? this.usualHeight) === 0;
  }

  /** The height of the stretches from `start` up to, and without, `end`. */
  heightOf(start: number, end: number) {
    const usual = this.usualHeight;
    let sum = 0;
    for (let index = start; index < end; index++) sum += this.heights.get(index) ?? usual;
    return sum;
  }

  /** The stretches that reach into the span between two distances from the column's top. */
  within(from: number, to: number) {
    const usual = this.usualHeight;
    const found: number[] = [];
    for (let index = 0, top = 0; index < this.count && top <= to; index++) {
      top += this.heights.get(index) ?? usual;
      if (top >= from) found.push(index);
    }
    return found;
  }

  private get usualHeight() {
    if (this.heights.size === 0) return GUESSED_CHILD_HEIGHT * this.size;
    return [...this.heights.values()].reduce((sum, height) => sum + height) / this.heights.size;
  }
}
