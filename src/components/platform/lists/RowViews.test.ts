/*
 * Checks which view shows which row after a scroll, a rush or a change of the list. Each case
 * first puts a, b and c into views 0, 1 and 2, then draws other ids and compares the views as
 * text, so that `2c 0d 1e` tells key, row and order at once.
 */
import { RowViews } from './RowViews';

/**
 * Identity counts, not content: the same object again means scrolling, a new `{}` a refresh.
 */
const items = {};

/** Each view as its key and the id that it shows, in the order in which the views stand. */
const draw = (views: RowViews, ids: string, list: object, isRushing = false) =>
  views
    .viewsOf(ids.split(''), list, isRushing)
    .map(({ key, position }) => `${key}${ids[position]}`)
    .join(' ');

test.each([
  { change: 'scrolling down reuses the views that left', ids: 'cde', expected: '2c 0d 1e' },
  { change: 'a jump reuses all views', ids: 'xyz', expected: '0x 1y 2z' },
  { change: 'scrolling up moves no view', ids: 'zab', expected: '3z 0a 1b' },
  { change: 'scrolling up on a phone reuses views', ids: 'zab', isPhone: true, expected: '2z 0a 1b' },
  { change: 'a rush down moves no view', ids: 'cdef', isRushing: true, expected: '0d 1e 2c 3f' },
  { change: 'a rush up reuses views too', ids: 'zab', isRushing: true, expected: '0a 1b 2z' },
  { change: 'after a refresh no view shows another item', ids: 'cax', list: {}, expected: '2c 0a 3x' },
  { change: 'items with the same id get views of their own', ids: 'aab', list: {}, expected: '0a twin 1a 1b' },
])('$change', ({ ids, list = items, isRushing, isPhone = false, expected }) => {
  const views = new RowViews(isPhone);
  draw(views, 'abc', items);
  expect(draw(views, ids, list, isRushing)).toBe(expected);
});

test('after a rush the views stand in the order of their rows again, each with its row', () => {
  const views = new RowViews();
  draw(views, 'abc', items);
  // Here d takes over view 0 from a without moving it, which leaves `0d 1b 2c` as the order that
  // the next rush starts from.
  draw(views, 'bcd', items, true);
  expect(draw(views, 'cde', items, true)).toBe('0d 1e 2c');
  expect(draw(views, 'cde', items)).toBe('2c 0d 1e');
});
