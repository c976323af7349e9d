/*
 * Runs filters through the list core and compares the names of the items that remain, joined in
 * their original order. Each row of the table gives one or more filters, all of which an item has
 * to pass.
 */
import { pavListCore } from '..';
import type { FilterOperator } from './filterService';

/**
 * The gaps are deliberate cases: Tank has a null flow and no date, and one date is a Date while
 * the other is text.
 */
const items = [
  { name: 'Pump', flow: 9, built: new Date('2020-05-01'), isOn: false, maker: { name: 'Acme' } },
  { name: 'Sump', flow: 10, built: '2024-01-01', isOn: true },
  { name: 'Tank', flow: null },
];
const types: Record<string, string> = { flow: 'number', built: 'date', isOn: 'boolean' };

// As numbers 9 is less than "10", though as text it would not be. Tank stays out there, so a null
// flow must not be read as 0.
test.each<[[name: string, operator: FilterOperator, value: unknown][], string]>([
  [[['name', 'contains', 'UMP']], 'Pump Sump'],
  [[['name', 'startsWith', 'ump']], ''],
  [[['maker.name', 'equals', 'acme']], 'Pump'],
  [[['flow', 'lessThan', '10']], 'Pump'],
  [[['flow', 'greaterThan', 0]], 'Pump Sump'],
  [[['flow', 'equals', '']], 'Pump Sump Tank'],
  [[['built', 'equals', '2020-05-01']], 'Pump'],
  [[['isOn', 'equals', false]], 'Pump'],
  [
    [
      ['name', 'contains', 'ump'],
      ['built', 'greaterThan', '2021-01-01'],
    ],
    'Sump',
  ],
])('%j keeps "%s"', (wanted, names) => {
  const filters = wanted.map(([name, operator, value]) => ({
    property: { name, type: types[name] ?? 'text' },
    operator,
    value,
  }));
  const kept = pavListCore.getFilteredItems({ props: { items, filters } }) as typeof items;
  expect(kept.map(({ name }) => name).join(' ')).toBe(names);
});
