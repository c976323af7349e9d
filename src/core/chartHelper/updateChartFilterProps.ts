/*
 * Fills chartProps in place with filter items that depend on the summary's type: distinct codes
 * for code-ref, two bounds for date, and one decimal range for anything else.
 */
import type { ChartFilterItem, ChartFilterSummary, FilterDataPoint } from './ChartFilter';

/** Gives a chart that has a filter property the items by which the user can filter it. */
export function updateChartFilterProps(
  chartProps: { filterable?: boolean; filterArray?: ChartFilterItem[] },
  filterDataPoints: readonly FilterDataPoint[] | null | undefined,
  summary: ChartFilterSummary,
  rangeCode: ChartFilterItem['code'],
) {
  // Without data points chartProps stays as it was, so a filterArray set earlier remains.
  if (!filterDataPoints?.length) return;
  chartProps.filterable = true;
  chartProps.filterArray = filterItemsOf(summary, rangeCode);
}

function filterItemsOf(summary: ChartFilterSummary, rangeCode: ChartFilterItem['code']): ChartFilterItem[] {
  const { type, filterArray, minDate, maxDate, minRange, maxRange } = summary;
  if (type === 'code-ref') return firstOfEachCode(filterArray);
  if (type === 'date') {
    return [
      { code: minDate, description: 'fromDate', checked: true, type },
      { code: maxDate, description: 'endDate', checked: true, type },
    ];
  }
  return [{ code: rangeCode, description: 'range', checked: true, type: 'decimal', minRange, maxRange }];
}

function firstOfEachCode(items: ChartFilterItem[]) {
  const byCode = new Map<ChartFilterItem['code'], ChartFilterItem>();
  // The first item of a code wins, and the order stays: codes A, B, A give the first A, then B.
  for (const item of items) if (!byCode.has(item.code)) byCode.set(item.code, item);
  return [...byCode.values()];
}
