/** A computer's 1.1 * 3 is 3.3000000000000003. The language hides that in its texts, but not in a number. */
export const withoutNoise = <Value>(value: Value) =>
  typeof value === 'number' && !Number.isInteger(value) ? Number(value.toPrecision(15)) : value;
