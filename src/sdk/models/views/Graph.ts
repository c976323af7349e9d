/*
 * Adds to `DialogView` the settings of a graph: its data points, axes and the names of the plot
 * types. It is plain data without methods, and its data points refer to properties by name.
 */
import { TypeNames } from '@/sdk/TypeNames';
import { DialogView } from './DialogView';

export interface GraphDataPoint {
  propertyName: string;
  legendKey?: string;
  /**
   * A plain string, so the compiler does not hold it to the `PLOT_TYPE_` constants of `Graph`.
   */
  plotType?: string;
  seriesColor?: string;
  xAxisName?: string;
  bubbleRadiusName?: string;
}

export class Graph extends DialogView {
  override type: string = TypeNames.GraphTypeName;
  graphType?: string;
  dataPoints?: GraphDataPoint[];
  filterDataPoints?: GraphDataPoint[];
  groupingDataPoint?: GraphDataPoint[];
  identityDataPoint?: GraphDataPoint[];
  startDateTimeDataPoint?: GraphDataPoint;
  endDateTimeDataPoint?: GraphDataPoint;
  startDateDataPoint?: GraphDataPoint;
  endDateDataPoint?: GraphDataPoint;
  startTimeDataPoint?: GraphDataPoint;
  endTimeDataPoint?: GraphDataPoint;
  xAxisLabel?: string;
  yAxisLabel?: string;
  xAxisRangeFrom?: number;
  xAxisRangeTo?: number;
  yAxisRangeFrom?: number;
  yAxisRangeTo?: number;
  /**
   * The bounds for an axis of dates are texts, unlike the numeric ones above, and are not parsed
   * here.
   */
  xAxisRangeFromDateTime?: string;
  xAxisRangeToDateTime?: string;
  displayQuadrantLines?: boolean;
  hoverDetails?: unknown;

  static readonly PLOT_TYPE_BAR = 'BAR';
  static readonly PLOT_TYPE_STACKED = 'STACKED';
  static readonly PLOT_TYPE_LINE = 'LINE';
  static readonly PLOT_TYPE_SCATTER = 'SCATTER';
  static readonly PLOT_TYPE_SWIMLANE = 'SWIMLANE';
  static readonly PLOT_TYPE_BUBBLE = 'BUBBLE';
  /**
   * The value carries its prefix, whereas those of the plot types are the bare words.
   */
  static readonly GRAPH_TYPE_PIE = 'GRAPH_TYPE_PIE';
}
