import type { ChartFilterItem } from './ChartFilter';
import { toDate } from './toDate';

/** False when the item's date lies outside the bounds that the user's filter has. */
export function isDateTypeFilterDPAvailable(
  item: ChartFilterItem,
  filter: readonly ChartFilterItem[],
  fromDateIndex: number,
  endDateIndex: number,
) {
  const date = toDate(item.code);
  if (!date) return true;
  const from = toDate(filter[fromDateIndex]?.code) ?? date;
  const end = toDate(filter[endDateIndex]?.code) ?? date;
  return from <= date && date <= end;
}
