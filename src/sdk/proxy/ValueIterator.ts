export class ValueIterator<Value> {
  private position = 0;

  constructor(private readonly values: readonly Value[]) {}

  done() {
    return this.position >= this.values.length;
  }

  next(): Value | undefined {
    return this.values[this.position++];
  }
}
