/*
 * Checks how stored member names become camel case and which of them a copy leaves out.
 */
import { engineUtils } from './engineUtils';

test.each([
  ['flex-direction', 'flexDirection'],
  ['a-b-c', 'aBC'],
  ['-x', 'X'],
  ['a--b', 'aB'],
  ['a-', 'a'],
  ['list_item_styles', 'list_item_styles'],
])('%s becomes %s', (stored, name) => expect(engineUtils.camelize(stored)).toBe(name));

test('names change at every depth, values never, and nothing reaches a prototype', () => {
  // Parsed from text, since `__proto__` in an object literal would set the prototype, while
  // `JSON.parse` makes it an ordinary member.
  const stored = '{"rows":[[{"image-picker":{"x-style":"flex-start","__proto__":{"is-evil":true},"constructor":1}}]]}';
  const copy = engineUtils.camelCase(JSON.parse(stored));
  expect(copy).toEqual({ rows: [[{ imagePicker: { xStyle: 'flex-start' } }]] });
  expect(copy.rows[0][0].imagePicker.isEvil).toBeUndefined();
});
