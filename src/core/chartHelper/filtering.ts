/*
 * Decides which records a chart shows under the user's filter and collects the items by which the
 * user can filter next. A caller finds the bounds with retrievedMatchedIndices, then calls
 * getFilteredItems for each record with one and the same summary, which is changed in place. The
 * property's format picks how the value is read and tested. When the records are through,
 * updateChartFilterProps turns the summary into the chart's filter items, so it must come last.
 */
import { parseISO } from 'date-fns/parseISO';
import { DateValue, hasMembers, type Property, type PropertyDef } from '@/sdk';
import type { Bound, ChartFilterItem, ChartFilterSummary, FilterDataPoint } from './ChartFilter';

type Filter = readonly ChartFilterItem[];

/** Takes one record's filter value into the summary. `isUndefined` says that the user's filter excludes the record. */
export function getFilteredItems(
  filterDataPoints: readonly FilterDataPoint[] | null | undefined,
  properties: readonly Property[],
  propertyDefs: readonly PropertyDef[],
  summary: ChartFilterSummary,
  filter: Filter,
  positions: BoundPositions,
) {
  const name = filterDataPoints?.[0]?.propertyName;
  const property = properties.find((candidate) => candidate.name === name);
  const propertyDef = propertyDefs.find((candidate) => candidate.propertyName === name);

  // A record stays unless a test below rejects it, so one without the property, its definition or
  // a format handled here is kept.
  let isKept = true;
  if (property && propertyDef) {
    // Set before the value is taken, because code and date items are stamped with this type.
    summary.type = propertyDef.format ?? '';
    if (propertyDef.isCodeRefType) isKept = takeCode(property.value, summary, filter);
    else if (propertyDef.isDecimalType || propertyDef.isIntType)
      isKept = takeNumber(property.value, summary, filter[positions.rangeIndex]);
    else if (propertyDef.isDateType) isKept = takeDate(property.value, summary, filter, positions);
  }
  // filteredItems is the caller's own summary, not a copy.
  return { isUndefined: !isKept, filteredItems: summary, filterPropItem: property };
}

function takeCode(value: unknown, summary: ChartFilterSummary, filter: Filter) {
  if (!hasMembers(value)) return true;
  const item = getCodeRefFilterDP(value, summary.type);
  // Only an unchecked entry with the same code excludes; a code that the filter does not mention
  // counts as checked.
  const checked = !filter.some((chosen) => chosen.code === item.code && !chosen.checked);
  // Excluded codes are added too, or the user could not check them again. Repeats pile up here
  // until firstOfEachCode drops them.
  summary.filterArray.push({ ...item, checked });
  return checked;
}

function takeNumber(value: unknown, summary: ChartFilterSummary, range?: ChartFilterItem) {
  // parseFloat reads a leading number, so "12.5 kg" gives 12.5; a text without one gives NaN and
  // the record is kept.
  const number = typeof value === 'string' ? Number.parseFloat(value) : value;
  if (typeof number !== 'number' || Number.isNaN(number)) return true;
  // The bounds widen before the filter is tested. With 5, 3, 7 and 4 under the range [4, 5], the
  // chart shows 5 and 4 but still offers 3 to 7.
  const { min, max } = updateMinMaxValues(summary.minRange, summary.maxRange, number);
  summary.minRange = min;
  summary.maxRange = max;
  // Without a range in the filter the position is -1, the lookup yields undefined and the number
  // passes.
  if (!Array.isArray(range?.code)) return true;
  const [lowest, highest] = range.code;
  // An empty bound is open on its side, and both bounds are inclusive.
  return (lowest === '' || number >= lowest) && (highest === '' || number <= highest);
}

function takeDate(value: unknown, summary: ChartFilterSummary, filter: Filter, positions: BoundPositions) {
  const date = toDate(value);
  if (!date) return true;
  const { min, max } = updateMinMaxValues(summary.minDate, summary.maxDate, date);
  summary.minDate = min;
  summary.maxDate = max;
  const item = { code: date, description: '', checked: true, type: summary.type };
  const isWithin = isDateTypeFilterDPAvailable(item, filter, positions.fromDateIndex, positions.endDateIndex);
  // Excluded dates have widened the bounds above but are not collected, unlike excluded codes.
  if (isWithin) summary.filterArray.push(item);
  return isWithin;
}

/** The checked filter item of a coded value. */
export const getCodeRefFilterDP = (
  { code, description }: { code?: string; description?: string },
  format?: string,
): ChartFilterItem => ({ code: code ?? '', description: description ?? '', checked: true, type: format });

/** False when the item's date lies outside the bounds that the user's filter has. */
export function isDateTypeFilterDPAvailable(
  item: ChartFilterItem,
  filter: readonly ChartFilterItem[],
  fromDateIndex: number,
  endDateIndex: number,
) {
  const date = toDate(item.code);
  if (!date) return true;
  // A bound that is absent or unreadable falls back to the date itself, so the comparison on that
  // side holds.
  const from = toDate(filter[fromDateIndex]?.code) ?? date;
  const end = toDate(filter[endDateIndex]?.code) ?? date;
  return from <= date && date <= end;
}

type BoundPositions = ReturnType<typeof retrievedMatchedIndices>;

/** Where the bounds stand in the user's filter, or -1. Of several alike, the last one counts. */
export function retrievedMatchedIndices(filter: readonly ChartFilterItem[] = []) {
  // The positions fit only the array they were taken from; take them again when the filter
  // changes.
  const descriptions = filter.map((item) => item.description);
  return {
    fromDateIndex: descriptions.lastIndexOf('fromDate'),
    endDateIndex: descriptions.lastIndexOf('endDate'),
    rangeIndex: descriptions.lastIndexOf('range'),
  };
}

/** Widens the bounds to take in the value. The first value sets the minimum alone. */
export function updateMinMaxValues<Value extends number | Date>(
  min: Bound<Value>,
  max: Bound<Value>,
  value: Value,
  currentMin = min,
  currentMax = max,
): { min: Bound<Value>; max: Bound<Value> } {
  if (min === '') return { min: value, max };
  // The values 5, 3, 7 give 5 and '', then 3 and 5, then 3 and 7. The current bounds are what is
  // compared, while min and max are what is returned.
  if (currentMin < value) return { min, max: max === '' || value > currentMax ? value : max };
  // A value at or below the minimum lands here. If there is no maximum yet, the old minimum
  // becomes it, so 5 followed by 5 gives 5 and 5.
  return { min: value, max: max === '' ? min : max };
}

/** Gives a chart that has a filter property the items by which the user can filter it. */
export function updateChartFilterProps(
  chartProps: { filterable?: boolean; filterArray?: ChartFilterItem[] },
  filterDataPoints: readonly FilterDataPoint[] | null | undefined,
  summary: ChartFilterSummary,
  rangeCode: ChartFilterItem['code'],
  filter: Filter = [],
) {
  // Without a filter property the chart's props stay untouched.
  if (!filterDataPoints?.length) return;
  chartProps.filterable = true;
  chartProps.filterArray = filterItemsOf(summary, rangeCode, filter);
}

function filterItemsOf(
  summary: ChartFilterSummary,
  rangeCode: ChartFilterItem['code'],
  filter: Filter,
): ChartFilterItem[] {
  const { type, filterArray, minDate, maxDate, minRange, maxRange } = summary;
  if (type === 'code-ref') return firstOfEachCode(filterArray);
  if (type === 'date') {
    // A bound that the user chose goes before the one seen in the records, so the choice survives
    // a redraw.
    const { fromDateIndex, endDateIndex } = retrievedMatchedIndices(filter);
    return [
      { code: filter[fromDateIndex]?.code ?? minDate, description: 'fromDate', checked: true, type },
      { code: filter[endDateIndex]?.code ?? maxDate, description: 'endDate', checked: true, type },
    ];
  }
  // Integers come out as decimal too, since both kinds are filtered by a range.
  return [{ code: rangeCode, description: 'range', checked: true, type: 'decimal', minRange, maxRange }];
}

function firstOfEachCode(items: ChartFilterItem[]) {
  const byCode = new Map<ChartFilterItem['code'], ChartFilterItem>();
  // A Map keeps insertion order, so the items appear as the records first brought them; without
  // the check a later item would replace the first.
  for (const item of items) if (!byCode.has(item.code)) byCode.set(item.code, item);
  return [...byCode.values()];
}

/** The date that a property or a filter item holds, if any. A text without a zone is local time. */
function toDate(value: unknown) {
  let date = value;
  if (value instanceof DateValue) date = value.dateObj;
  if (typeof value === 'string') date = parseISO(value);
  if (typeof value === 'number') date = new Date(value);
  // Null, a range or an unparsable text ends as undefined, which callers take as no date.
  return date instanceof Date && !Number.isNaN(date.getTime()) ? date : undefined;
}
