import type { Bound } from './ChartFilter';

/** Widens the bounds to take in the value. The first value sets the minimum alone. */
export function updateMinMaxValues<Value extends number | Date>(
  min: Bound<Value>,
  max: Bound<Value>,
  value: Value,
  currentMin = min,
  currentMax = max,
): { min: Bound<Value>; max: Bound<Value> } {
  if (min === '') return { min: value, max };
  if (currentMin < value) return { min, max: max === '' || value > currentMax ? value : max };
  return { min: value, max: max === '' ? min : max };
}
