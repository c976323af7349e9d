import type { ChartFilterItem } from './ChartFilter';

export type BoundPositions = ReturnType<typeof retrievedMatchedIndices>;

/** Where the bounds stand in the user's filter, or -1. Of several alike, the last one counts. */
export function retrievedMatchedIndices(filter: readonly ChartFilterItem[] = []) {
  const descriptions = filter.map((item) => item.description);
  return {
    fromDateIndex: descriptions.lastIndexOf('fromDate'),
    endDateIndex: descriptions.lastIndexOf('endDate'),
    rangeIndex: descriptions.lastIndexOf('range'),
  };
}
