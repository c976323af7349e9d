/**
 * Names the comparisons that a search can choose and that applySearch looks up.
 */
type Comparable = string | number;

/**
 * Two texts compare by character, so "10" is less than "9"; with a number on either side, both
 * compare as numbers.
 */
export const searchOperations = new Map<string, (value: Comparable, wanted: Comparable) => boolean>([
  ['Equal', (value, wanted) => String(value) === String(wanted)],
  ['Not Equal', (value, wanted) => String(value) !== String(wanted)],
  ['Greater Than', (value, wanted) => value > wanted],
  ['Less Than', (value, wanted) => value < wanted],
  ['Contains', (value, wanted) => String(value).includes(String(wanted))],
  ['Starts With', (value, wanted) => String(value).startsWith(String(wanted))],
  ['Ends With', (value, wanted) => String(value).endsWith(String(wanted))],
]);
