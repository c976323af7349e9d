import { getCodeRefFilterDP } from './getCodeRefFilterDP';
import { getFilteredItems } from './getFilteredItems';
import { isDateTypeFilterDPAvailable } from './isDateTypeFilterDPAvailable';
import { retrievedMatchedIndices } from './retrievedMatchedIndices';
import { updateChartFilterProps } from './updateChartFilterProps';
import { updateMinMaxValues } from './updateMinMaxValues';

export type { ChartFilterItem, ChartFilterSummary } from './ChartFilter';

export const chartHelper = {
  getCodeRefFilterDP,
  getFilteredItems,
  isDateTypeFilterDPAvailable,
  retrievedMatchedIndices,
  updateChartFilterProps,
  updateMinMaxValues,
};
