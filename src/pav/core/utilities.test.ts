import { replaceAtIndex, safeGet, toggleInArray } from '.';

const record = {
  part: { name: 'Pump', count: 0, maker: null, tags: ['a', 'b'] },
  map: { 'pav-x--on': true, 'a.b': 1 },
};

test.each([
  ['part.name', 'Pump'],
  ['part.count', 0],
  ['part.maker', 'default'],
  ['part.maker.name', 'default'],
  ['nothing.at.all', 'default'],
  ['part.tags[1]', 'b'],
  ['map[pav-x--on]', true],
  ['map["pav-x--on"]', true],
  ["map['a.b']", 1],
  ['', 'default'],
  [({ part }: typeof record) => part.name, 'Pump'],
  [() => null, 'default'],
])('safeGet by %s', (path, found) => expect(safeGet('default', path, record)).toBe(found));

test('the list helpers give new lists', () => {
  const list = Object.freeze([1, 2, 1]);
  expect([toggleInArray(1, list), toggleInArray(3, list)]).toEqual([[2], [1, 2, 1, 3]]);
  expect([1, -1, 3].map((index) => replaceAtIndex(index, (old) => old * 10, list))).toEqual([[1, 20, 1], list, list]);
});
