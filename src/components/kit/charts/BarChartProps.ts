import type { DimensionValue, TextStyle, ViewStyle } from 'react-native';
import type { ChartValue } from './chartValue';

export interface BarPoint {
  axisLabel: string;
  value: ChartValue;
  displayValue?: string;
  /** Of the point's record. */
  id?: string;
  barColor?: string;
  errorMessage?: string;
}

export interface BarSeries {
  /** The categories of all series are the labels of the first. */
  dataPoints: BarPoint[];
  legendText?: string;
  barColor?: string;
  /** Points, or a part of the room that the bar has. */
  barWidth?: DimensionValue;
  barBorderColor?: string;
  barBorderWidth?: number;
}

/** A point with the label of its category. */
export type BarItem = BarPoint & { name: string };

type Styles = Record<'container' | 'actionButton', ViewStyle> &
  Record<'actionButtonText' | `${'legend' | 'title' | 'tooltip' | 'xAxis' | 'yAxis'}TextStyle`, TextStyle>;

export interface BarChartProps {
  seriesData: BarSeries[];
  animation?: boolean;
  title?: string;
  legend?: boolean;
  tooltip?: boolean;
  stacked?: boolean;
  /** The bars run along the x axis, whose bounds are then those of the values. */
  horizontal?: boolean;
  /** The bars grow from the right, or from the top. */
  reverse?: boolean;
  xAxis?: boolean;
  yAxis?: boolean;
  xAxisTitle?: string;
  yAxisTitle?: string;
  gridLines?: boolean;
  horizontalGridLines?: boolean;
  verticalGridLines?: boolean;
  /** The distances of the plot from the chart's edges; the labels of the axes stand in them. */
  gridPosition?: Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>;
  minX?: number;
  maxX?: number;
  minY?: number;
  maxY?: number;
  /** For the value axis and the tooltip: "{value}" stands for the value. */
  valueLabelFormat?: string;
  onSelectItem?: (item: BarItem) => void;
  /** The action button of the chosen bar was pressed. */
  onPress?: (item: BarItem) => void;
  renderButtonText?: (item: BarItem) => string;
  contextStyles?: Partial<Styles>;
  testID?: string;
}
