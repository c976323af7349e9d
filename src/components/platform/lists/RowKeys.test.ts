/*
 * Checks which keys a second drawing reuses, after a first one has given a, b and c the keys 0, 1
 * and 2.
 */
import { RowKeys } from './RowKeys';

/**
 * Passing this same object again means a scroll; a fresh `{}` means a changed list, where no freed
 * key is handed on.
 */
const items = {};

test.each([
  { change: 'scrolling down reuses the views that left', ids: 'cde', list: items, expected: [2, 0, 1] },
  { change: 'a jump reuses all views', ids: 'xyz', list: items, expected: [0, 1, 2] },
  { change: 'scrolling up moves no view', ids: 'zab', list: items, expected: [3, 0, 1] },
  { change: 'after a refresh no view shows another item', ids: 'cax', list: {}, expected: [2, 0, 3] },
  { change: 'items with the same id get keys of their own', ids: 'aab', list: {}, expected: [0, 'twin 1', 1] },
])('$change', ({ ids, list, expected }) => {
  const keys = new RowKeys();
  keys.keysOf(['a', 'b', 'c'], items);
  expect(keys.keysOf(ids.split(''), list)).toEqual(expected);
});
