import { Text, type TextStyle, useWindowDimensions } from 'react-native';
import { ChartFilter, type FilterProps } from './ChartFilter';
import { ChartView } from './ChartView';
import {
  axesOption,
  type AxesProps,
  categoryAxis,
  categoryLabels,
  type CategoryPoint,
  plotOption,
  type PlotProps,
  type PlotStyles,
  snugGrid,
  valueOption,
  viewProps,
} from './plotOptions';

interface BarPoint extends CategoryPoint {
  barColor?: string;
  errorMessage?: string;
}

export interface BarSeries {
  dataPoints: BarPoint[];
  legendText?: string;
  barColor?: string;
  /** Points, or a part of the room that the bar has, such as "100%". */
  barWidth?: number | string;
  barBorderColor?: string;
  barBorderWidth?: number;
}

type Styles = PlotStyles & Record<`${'legend' | 'title' | 'tooltip' | 'xAxis' | 'yAxis'}TextStyle`, TextStyle>;

export interface BarChartProps extends PlotProps<BarSeries, Styles>, AxesProps, FilterProps {
  stacked?: boolean;
  /** The bars run along the x axis, whose bounds are then those of the values. */
  horizontal?: boolean;
  /** The bars grow from the right, or from the top. */
  reverse?: boolean;
  /** The distances of the plot from the chart's edges; the labels of the axes stand in them. */
  gridPosition?: Partial<Record<'top' | 'right' | 'bottom' | 'left', number>>;
  /** For the value axis, and for points without a text of their own: "{value}" stands for the value. */
  valueLabelFormat?: string;
}

/** Bars side by side or stacked. Without its axes and margins, a single one fills its frame like a level indicator. */
export function BarChart(props: BarChartProps) {
  const { width } = useWindowDimensions();
  const points = props.seriesData.flatMap(({ dataPoints }) => dataPoints);
  const errorMessage = points.find((point) => point.errorMessage)?.errorMessage;
  const view = viewProps(props, points, (point) => [point.axisLabel, textOf(point, props)]);
  return (
    <ChartView {...view} option={barOption(props, width)} header={<ChartFilter {...props} />}>
      {errorMessage ? <Text style={errorText}>{errorMessage}</Text> : null}
    </ChartView>
  );
}

function barOption(props: BarChartProps, windowWidth: number) {
  const { seriesData, horizontal, gridPosition, contextStyles: styles = {} } = props;
  const plot = plotOption(
    props,
    seriesData.map(({ barColor }) => barColor),
  );
  const axes = axesOption({ ...props, horizontal: false });
  const axis = (base: object, holdsValues: boolean, style?: TextStyle) => ({
    ...base,
    ...(holdsValues ? { type: 'value', inverse: props.reverse } : categoryAxis(seriesData)),
    nameTextStyle: fontOf(style),
    axisLabel: {
      ...fontOf(style),
      ...(holdsValues ? { formatter: props.valueLabelFormat } : categoryLabels(seriesData, windowWidth, horizontal)),
    },
  });
  return {
    ...plot,
    title: plot.title && { ...plot.title, textStyle: fontOf(styles.titleTextStyle) },
    tooltip: plot.tooltip && {
      ...plot.tooltip,
      ...darkTooltip,
      textStyle: { color: '#fff', ...fontOf(styles.tooltipTextStyle) },
    },
    legend: axes.legend && { ...axes.legend, textStyle: fontOf(styles.legendTextStyle) },
    dataZoom: axes.dataZoom && { ...axes.dataZoom, orient: horizontal ? 'vertical' : 'horizontal' },
    grid: gridPosition ? { ...gridPosition, outerBoundsMode: 'none' } : { ...snugGrid, top: plot.title ? 60 : 24 },
    xAxis: axis(axes.xAxis, Boolean(horizontal), styles.xAxisTextStyle),
    yAxis: axis({ ...axes.yAxis, nameGap: 16 }, !horizontal, styles.yAxisTextStyle),
    series: seriesData.map(({ dataPoints, legendText, barWidth, barBorderColor, barBorderWidth }) => ({
      type: 'bar',
      name: legendText,
      stack: props.stacked ? 'BarStack' : undefined,
      barWidth,
      progressive: 0,
      itemStyle: { borderColor: barBorderColor, borderWidth: barBorderWidth },
      data: dataPoints.map((point) => ({
        ...point,
        ...valueOption({ ...point, displayValue: textOf(point, props) }, props),
        itemStyle: { color: point.barColor },
      })),
    })),
  };
}

function textOf({ value, displayValue }: BarPoint, { valueLabelFormat = '{value}' }: BarChartProps) {
  const text = String(value ?? '');
  return displayValue ?? (text && valueLabelFormat.replace('{value}', () => text));
}

function fontOf(style?: TextStyle) {
  if (!style) return undefined;
  const { color, fontFamily, fontSize, fontStyle, fontWeight } = style;
  return {
    color,
    // The browser knows the name of the system's font only in a style sheet of the app.
    fontFamily: fontFamily && `${fontFamily}, sans-serif`,
    fontSize,
    fontStyle: wordAmong(/^(normal|italic)$/, fontStyle),
    fontWeight: wordAmong(/^(normal|bold|[1-9]00)$/, fontWeight),
  };
}

/** Where other texts overlook a word that is not known, such as "Bold" or "medium", a chart ends the Android app. */
function wordAmong(known: RegExp, written: unknown) {
  const word = String(written).toLowerCase();
  return known.test(word) ? word : undefined;
}

const darkTooltip = { backgroundColor: 'rgba(50, 50, 50, 0.9)', borderWidth: 0 };
const errorText: TextStyle = { alignSelf: 'center', fontSize: 12, color: '#B3261E', backgroundColor: '#fff' };
