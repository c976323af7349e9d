import type { TextStyle, ViewStyle } from 'react-native';
import { type ChartValue, numberOf } from './chartValue';
import type { FilterStyles } from './ChartFilter';
import { ChartView, type ItemHandlers } from './ChartView';

export interface PlotStyles extends FilterStyles {
  container: ViewStyle;
  actionButton: ViewStyle;
  actionButtonText: TextStyle;
  /** Of all texts without a style of their own. */
  text: { color?: string };
}

/** What all charts of many records take. */
export interface PlotProps<Series, Styles = PlotStyles> extends ItemHandlers {
  seriesData: Series[];
  animation?: boolean;
  title?: string;
  legend?: boolean;
  /** The legend stands at the side. */
  horizontal?: boolean;
  tooltip?: boolean;
  contextStyles?: Partial<Styles>;
  testID?: string;
}

export interface AxesProps {
  zoom?: boolean;
  xAxis?: boolean;
  yAxis?: boolean;
  xAxisTitle?: string;
  yAxisTitle?: string;
  gridLines?: boolean;
  horizontalGridLines?: boolean;
  verticalGridLines?: boolean;
  minX?: number;
  maxX?: number;
  minY?: number;
  maxY?: number;
}

/** Further members come back with the chosen item. */
export interface Point {
  id?: string;
  value: ChartValue;
  displayValue?: ChartValue;
}

/** The categories of all series are the labels of the first. */
export type CategoryPoint = Point & { axisLabel: string };

/** Its arrows are what a finger has to hit. */
export const scrollingLegend = { show: true, type: 'scroll', pageIconSize: 24 };

/** The members that every plot's option begins with. `seriesColors` replace the default ones where they are given. */
export function plotOption(props: PlotProps<unknown, object>, seriesColors: (string | undefined)[] = []) {
  const { animation = false, title, tooltip = true } = props;
  const { defaultColors } = ChartView;
  const count = Math.max(defaultColors.length, seriesColors.length);
  return {
    animation,
    backgroundColor: 'transparent',
    color: Array.from(
      { length: count },
      (_, index) => seriesColors[index] || defaultColors[index % defaultColors.length],
    ),
    title: title ? { text: title } : undefined,
    tooltip: tooltip ? { confine: true, extraCssText: 'z-index: 10', showDelay: 400 } : undefined,
  };
}

/** Both axes without their types, the frame, the zoom and the legend. */
export function axesOption(props: PlotProps<{ legendText?: string }, object> & AxesProps) {
  const { xAxis = true, yAxis = true, xAxisTitle = 'X', yAxisTitle = 'Y', zoom = true } = props;
  const { gridLines = true, horizontalGridLines = true, verticalGridLines = true } = props;
  const axis = (show: boolean, name: string, nameGap: number, hasLines: boolean, min?: number, max?: number) => ({
    show,
    splitLine: { show: gridLines && hasLines },
    ...(name ? { name, nameLocation: 'center', nameGap } : undefined),
    min,
    max,
    scale: min || max ? true : undefined,
  });
  const names = props.seriesData.flatMap(({ legendText }) => legendText || []);
  return {
    xAxis: axis(xAxis, xAxisTitle, 25, verticalGridLines, props.minX, props.maxX),
    yAxis: axis(yAxis, yAxisTitle, 55, horizontalGridLines, props.minY, props.maxY),
    grid: { containLabel: true, show: true },
    dataZoom: zoom ? { type: 'inside' } : undefined,
    legend: props.legend
      ? { ...scrollingLegend, data: names, orient: props.horizontal ? 'vertical' : 'horizontal' }
      : undefined,
  };
}

export const categoryAxis = (seriesData: { dataPoints: CategoryPoint[] }[]) => ({
  type: 'category',
  data: seriesData[0]?.dataPoints.map(({ axisLabel }) => axisLabel) ?? [],
  axisTick: { alignWithLabel: true },
});

/** An item without a value keeps its place and draws nothing. */
export function valueOption({ value, displayValue }: Point, { tooltip = true }: { tooltip?: boolean }) {
  const hasText = (displayValue ?? '') !== '';
  return {
    value: numberOf(value) ?? null,
    displayValue: hasText ? displayValue : undefined,
    tooltip: hasText && tooltip ? { formatter: `{b}: ${displayValue}` } : undefined,
  };
}

/** More than these nobody could read, and laying them out would hold up the app for seconds. */
export const MOST_TEXTS = 200;

/** To show one point in another light, the whole picture is painted again. Of very many points none is. */
export const emphasisOf = (points: number) => (points > 2000 ? { emphasis: { disabled: true } } : undefined);

/** Up to this many labels all show, slanted where that is needed; of more the library leaves some out. */
const FEW_LABELS = 12;
const LETTER_WIDTH = 12;

/** How the labels of a category axis stand that runs from left to right, or `isUpright`. */
export function categoryLabels(seriesData: { dataPoints: CategoryPoint[] }[], windowWidth: number, isUpright = false) {
  const labels = seriesData[0]?.dataPoints.map(({ axisLabel }) => axisLabel) ?? [];
  if (labels.length > FEW_LABELS) return undefined;
  const isCrowded =
    !isUpright && labels.length * Math.max(0, ...labels.map(({ length }) => length)) * LETTER_WIDTH > windowWidth;
  return { interval: 0, rotate: isCrowded ? 45 : 0, width: 120, overflow: 'truncate' };
}

const NOTHING = 'There is nothing to show.';
/** More would only tire the listener. */
const SPOKEN_POINTS = 30;

/** What a plot hands to the chart view beside its option. `describe` gives the label and the value of a point. */
export function viewProps<Item>(props: PlotProps<unknown>, points: Item[], describe: (point: Item) => ChartValue[]) {
  const { onPress, onSelectItem, renderButtonText, testID, contextStyles = {} } = props;
  const { container, actionButton: button, actionButtonText: buttonText, text } = contextStyles;
  const spoken = points.slice(0, SPOKEN_POINTS).map((point) =>
    describe(point)
      .filter((part) => (part ?? '') !== '')
      .join(': '),
  );
  if (points.length > SPOKEN_POINTS) spoken.push(`and ${points.length - SPOKEN_POINTS} more`);
  return {
    onPress,
    onSelectItem,
    renderButtonText,
    testID,
    contextStyles: { container, button, buttonText, text },
    notice: points.length > 0 ? undefined : NOTHING,
    accessibility: { role: 'img', 'aria-label': spoken.join(', ') || NOTHING } as const,
  };
}

/** A frame that takes all the room that the labels, the titles of the axes and the legend leave. */
export const snugGrid = {
  show: true,
  left: 24,
  right: 24,
  top: 24,
  bottom: 56,
  outerBounds: { left: 8, right: 8, top: 8, bottom: 44 },
};
