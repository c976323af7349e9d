/*
 * Runs the filter helpers in the order a plot needs: the positions of the bounds first, then one
 * call for each value against a shared summary, and last the chart's filter items. The tests
 * compare the values that stay visible with the items still on offer.
 */
import { Property, PropertyDef } from '@/sdk';
import { type ChartFilterItem, type ChartFilterSummary, chartHelper } from '.';

/** Reads one record for each value, as a plot does. */
function plot(format: string, values: Property['value'][], filter: ChartFilterItem[] = []) {
  const dataPoints = [{ propertyName: 'p' }];
  const definitions = [PropertyDef.fromJSON({ propertyName: 'p', format })];
  const summary: ChartFilterSummary = {
    filterArray: [],
    type: '',
    minDate: '',
    maxDate: '',
    minRange: '',
    maxRange: '',
  };
  const positions = chartHelper.retrievedMatchedIndices(filter);
  const shown = values.filter((value) => {
    const properties = [Property.fromJSON({ name: 'p', value, format })];
    return !chartHelper.getFilteredItems(dataPoints, properties, definitions, summary, filter, positions).isUndefined;
  });
  const chart: { filterable?: boolean; filterArray?: ChartFilterItem[] } = {};
  // The bounds are read after the loop because the array copies what the summary holds at this
  // moment. No filter is passed, so date items show the bounds seen, not those chosen.
  chartHelper.updateChartFilterProps(chart, dataPoints, summary, [summary.minRange, summary.maxRange]);
  return { shown, ...chart };
}

const bound = (description: string, code: ChartFilterItem['code']) => ({ description, code, checked: true });

// Open comes twice but is offered once, and null has no code by which a filter could hide it.
test('an unchecked code hides its records and stays on offer, once', () => {
  const open = { code: 'O', description: 'Open' };
  const done = { code: 'D', description: 'Done' };
  expect(plot('code-ref', [open, done, null, open], [{ ...open, checked: false }])).toEqual({
    shown: [done, null],
    filterable: true,
    filterArray: [
      { ...open, checked: false, type: 'code-ref' },
      { ...done, checked: true, type: 'code-ref' },
    ],
  });
});

// In the second case the later range [4, 5] replaces [0, 1]; in the third the empty upper bound
// lets 7 through.
test.each([
  { filter: [], shown: [5, 3, null, 7, 4] },
  { filter: [bound('range', [0, 1]), bound('range', [4, 5])], shown: [5, null, 4] },
  { filter: [bound('range', [5, ''])], shown: [5, null, 7] },
])('a range shows $shown and still offers all numbers', ({ filter, shown }) => {
  expect(plot('decimal', [5, 3, null, 7, 4], filter)).toMatchObject({
    shown,
    filterArray: [{ description: 'range', code: [3, 7], minRange: 3, maxRange: 7 }],
  });
});

test.each([
  { filter: [bound('fromDate', '2024-04-02')], shown: ['2024-04-02', '2024-04-03'] },
  { filter: [bound('endDate', new Date(2024, 3, 2))], shown: ['2024-04-02', '2024-04-01'] },
])('date bounds include their own day: $shown', ({ filter, shown }) => {
  expect(plot('date', ['2024-04-02', '2024-04-03', '2024-04-01'], filter)).toMatchObject({
    shown,
    filterArray: [bound('fromDate', new Date(2024, 3, 1)), bound('endDate', new Date(2024, 3, 3))],
  });
});
