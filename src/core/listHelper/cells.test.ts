import '@test/app/strings';
import { Property, PropertyDef, Record } from '@/sdk';
import { listHelper } from '.';

jest.mock('@/device/textWidth', () => ({ textWidth: { measure: (text: string) => text.length * 10 } }));

const override = { name: 'OVRD_TEXT', value: 'Hidden' } as const;
const centred = { name: 'IMAGE_PLACEMENT', value: 'CENTER' } as const;

test.each([
  { propertyType: 'boolean', value: true, annotations: [], text: 'Yes' },
  { propertyType: 'boolean', value: 'false', annotations: [], text: 'No' },
  { propertyType: 'boolean', value: null, annotations: [], text: '' },
  { propertyType: 'string', value: '', annotations: [], text: '\u00a0' },
  { propertyType: 'int', value: 0, annotations: [], text: '0' },
  { propertyType: 'string', value: 'Pump', annotations: [override], text: 'Hidden' },
  { propertyType: 'string', value: 'Pump', annotations: [override, centred], text: '' },
])('the $propertyType $value shows as "$text"', ({ propertyType, value, annotations, text }) => {
  const property = new Property('p', value, null, annotations);
  expect(listHelper.formatGridData(new Record('1', [property]), property, PropertyDef.fromJSON({ propertyType }))).toBe(
    text,
  );
});

test('a column fits its widest cell and its heading, up to the limit', () => {
  const row = (id: string, note: string) =>
    new Record(id, [new Property('a.b.c', id), new Property('no', id), new Property('note', note)]);
  const records = [row('twelve-chars', 'x'.repeat(90)), row('2', '')];

  expect(listHelper.getColumnSizes(records, [{ propertyName: 'no', heading: 'Work order' }], {})).toMatchObject([
    { columnName: 'a__$__b.c', width: 138 },
    { columnName: 'no', width: 154 },
    { columnName: 'note', width: 700 },
  ]);
});
