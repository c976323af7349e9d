/*
 * Gathers the chart filter functions in one object, so that callers reach them through
 * chartHelper, and passes on two filter types.
 */
import {
  getCodeRefFilterDP,
  getFilteredItems,
  isDateTypeFilterDPAvailable,
  retrievedMatchedIndices,
  updateChartFilterProps,
  updateMinMaxValues,
} from './filtering';

export type { ChartFilterItem, ChartFilterSummary } from './ChartFilter';

export const chartHelper = {
  getCodeRefFilterDP,
  getFilteredItems,
  isDateTypeFilterDPAvailable,
  retrievedMatchedIndices,
  updateChartFilterProps,
  updateMinMaxValues,
};
