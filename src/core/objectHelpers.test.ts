/*
 * Checks that `deepMerge` changes and returns its target, merges nested records in order, leaves
 * earlier sources as they were and keeps outside JSON away from prototypes.
 */
import { deepMerge } from './objectHelpers';

// In the last row a record meets plain values: 0 is falsy and gives way to a new record, while
// 'kept' is truthy and stays.
test.each([
  { target: { a: { b: 1, c: 1 } }, sources: [{ a: { b: 2 } }, null, { a: { b: 3 } }], result: { a: { b: 3, c: 1 } } },
  { target: { a: [1, 2], b: { c: 1 } }, sources: [{ a: [3], b: null }], result: { a: [3], b: null } },
  { target: { a: 0, b: 'kept' }, sources: [{ a: { c: 1 }, b: { c: 1 } }], result: { a: { c: 1 }, b: 'kept' } },
])('merges $sources into $target', ({ target, sources, result }) => {
  expect(deepMerge(target, ...sources)).toBe(target);
  expect(target).toEqual(result);
});

test('a later source does not change an earlier one', () => {
  const defaults = { font: { size: 14 } };
  deepMerge({}, defaults, { font: { size: 20 } });
  expect(defaults.font.size).toBe(14);
});

test('outside JSON cannot reach a prototype', () => {
  // `JSON.parse` makes `__proto__` an own key, which an object literal would not, so the merge
  // really meets it.
  const hostile = JSON.parse('{"a":{"__proto__":{"isAdmin":true}},"constructor":{"prototype":{"isAdmin":true}}}');
  expect(deepMerge({}, hostile)).toEqual({ a: {} });
  expect('isAdmin' in {}).toBe(false);
});
