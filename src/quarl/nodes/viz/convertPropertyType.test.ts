/*
 * Checks how typed text settings become a record, passing each case as a setting named `fit`. A
 * nameless setting and a null go along each time and must leave no trace in the result.
 */
import { convertPropertyType } from './convertPropertyType';

test.each([
  ['BOOLEAN', 'false', { fit: false }],
  ['BOOLEAN', 'no', { fit: true }],
  ['BOOLEAN', '', {}],
  ['NUMBER', '0', { fit: 0 }],
  ['NUMBER', '7 m', { fit: '7 m' }],
  ['NUMBER', '[1, 2]', { fit: ['1', '2'] }],
  ['STRING', " ['Outline', 'Fly To', 'a[0]']", { fit: ['Outline', 'FlyTo', 'a[0]'] }],
  ['STRING', ' false', { fit: ' false' }],
  [undefined, undefined, {}],
])('a %s setting "%s" gives %j', (valueType, value, converted) => {
  const withoutName = { name: '', value: 'x' };
  expect(convertPropertyType([{ name: 'fit', value, valueType }, withoutName, null])).toEqual(converted);
});

test('settings that are no list count as none', () => {
  // `JSON.parse` returns `any`, which lets an object past the parameter's list type.
  expect(convertPropertyType(JSON.parse('{"fly":true}'))).toEqual({});
});
