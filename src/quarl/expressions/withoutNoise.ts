/**
 * A computer's 1.1 * 3 is 3.3000000000000003. The language hides that in its texts, but not in a number. What gets only
 * one digit shorter has all of its 16 by right.
 */
export function withoutNoise<Value>(value: Value) {
  if (typeof value !== 'number' || Number.isInteger(value)) return value;
  const rounded = Number(value.toPrecision(15));
  return String(rounded).length < String(value).length - 1 ? rounded : value;
}
