/*
 * Tests one record against the user's filter and, in the same pass, adds its value to the summary
 * shared by all records of the plot. The property definition decides whether the value is taken as
 * a code, a number or a date. The positions must come from the same filter array that is passed
 * in, since they index into it.
 */
import { hasMembers, type Property, type PropertyDef } from '@/sdk';
import type { ChartFilterItem, ChartFilterSummary, FilterDataPoint } from './ChartFilter';
import { getCodeRefFilterDP } from './getCodeRefFilterDP';
import { isDateTypeFilterDPAvailable } from './isDateTypeFilterDPAvailable';
import type { BoundPositions } from './retrievedMatchedIndices';
import { toDate } from './toDate';
import { updateMinMaxValues } from './updateMinMaxValues';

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

  // What cannot be judged is kept: a missing property, a missing definition or another format.
  let isKept = true;
  if (property && propertyDef) {
    // The take functions read this type from the summary, so it has to be set first.
    summary.type = propertyDef.format ?? '';
    if (propertyDef.isCodeRefType) isKept = takeCode(property.value, summary, filter);
    else if (propertyDef.isDecimalType || propertyDef.isIntType)
      isKept = takeNumber(property.value, summary, filter[positions.rangeIndex]);
    else if (propertyDef.isDateType) isKept = takeDate(property.value, summary, filter, positions);
  }
  return { isUndefined: !isKept, filteredItems: summary, filterPropItem: property };
}

function takeCode(value: unknown, summary: ChartFilterSummary, filter: Filter) {
  if (!hasMembers(value)) return true;
  const item = getCodeRefFilterDP(value, summary.type);
  // With O unchecked in the filter, a record coded O is excluded, while one coded D, not mentioned
  // there, stays.
  const checked = !filter.some((chosen) => chosen.code === item.code && !chosen.checked);
  // Added whether checked or not, and once for each record, so the array can hold a code several
  // times.
  summary.filterArray.push({ ...item, checked });
  return checked;
}

function takeNumber(value: unknown, summary: ChartFilterSummary, range?: ChartFilterItem) {
  const number = typeof value === 'string' ? Number.parseFloat(value) : value;
  if (typeof number !== 'number' || Number.isNaN(number)) return true;
  // Comes before the range test, so that numbers now hidden still count towards the range on
  // offer.
  const { min, max } = updateMinMaxValues(summary.minRange, summary.maxRange, number);
  summary.minRange = min;
  summary.maxRange = max;
  // No range chosen means no limit.
  if (!Array.isArray(range?.code)) return true;
  const [lowest, highest] = range.code;
  // The empty text must be tested first: compared with a number it would count as 0.
  return (lowest === '' || number >= lowest) && (highest === '' || number <= highest);
}

function takeDate(value: unknown, summary: ChartFilterSummary, filter: Filter, positions: BoundPositions) {
  const date = toDate(value);
  // A value that yields no date neither touches the bounds nor hides its record.
  if (!date) return true;
  const { min, max } = updateMinMaxValues(summary.minDate, summary.maxDate, date);
  summary.minDate = min;
  summary.maxDate = max;
  const item = { code: date, description: '', checked: true, type: summary.type };
  const isWithin = isDateTypeFilterDPAvailable(item, filter, positions.fromDateIndex, positions.endDateIndex);
  // Only dates within the chosen bounds are collected, though minDate and maxDate have taken in
  // the others.
  if (isWithin) summary.filterArray.push(item);
  return isWithin;
}
