/*
 * Turns series of x and y pairs into a scatter chart under a filter, or shows an error text alone.
 * Both axes measure values, so they share one set of rules and each gets its own zoom. The number
 * of points in all series together decides whether value labels and emphasis are still affordable.
 */
import { Text, type TextStyle } from 'react-native';
import { ChartFilter, type FilterProps } from './ChartFilter';
import type { ChartValue } from './chartValue';
import { ChartView } from './ChartView';
import {
  axesOption,
  type AxesProps,
  emphasisOf,
  MOST_TEXTS,
  plotOption,
  type PlotProps,
  snugGrid,
  viewProps,
} from './plotOptions';

interface ScatterPoint {
  id?: string;
  name: string;
  value: [x: ChartValue, y: ChartValue];
  symbolColor?: string;
  /**
   * Stays in the data item, where it takes precedence over the size of the series.
   */
  symbolSize?: number;
}

interface ScatterSeries {
  dataPoints: ScatterPoint[];
  legendText?: string;
  symbolColor?: string;
  symbolSize?: number;
  /** Each point shows its y value. */
  valueLabel?: boolean;
}

interface ScatterBubbleChartProps extends PlotProps<ScatterSeries>, AxesProps, FilterProps {
  /** Shows in place of the chart. */
  errorText?: string;
}

export function ScatterBubbleChart(props: ScatterBubbleChartProps) {
  // Returns before the data is read, so the error shows whatever the series hold.
  if (props.errorText)
    return (
      <Text role="alert" style={errorStyle} testID={props.testID}>
        {props.errorText}
      </Text>
    );
  const points = props.seriesData.flatMap(({ dataPoints }) => dataPoints);
  // The pair is joined first to be spoken as one value: A at 3 and 4 becomes "A: 3 / 4".
  const view = viewProps(props, points, ({ name, value }) => [name, value.join(' / ')]);
  return <ChartView {...view} option={scatterOption(props)} header={<ChartFilter {...props} />} />;
}

function scatterOption(props: ScatterBubbleChartProps) {
  const { seriesData, tooltip = true, contextStyles } = props;
  const labelColor = contextStyles?.text?.color ?? '#000';
  const axes = axesOption(props);
  // Counted over all series because the limits concern the whole picture: two series of 150 points
  // show no value labels, as 300 is more than 200.
  const count = seriesData.reduce((sum, { dataPoints }) => sum + dataPoints.length, 0);
  // The margin keeps the outermost symbols inside the frame.
  const valueAxis = { type: 'value', scale: true, boundaryGap: ['10%', '10%'] };
  // `axesOption` gives one zoom, which is copied here for each axis. With the filter mode 'none',
  // points outside the zoomed range of one axis stay in the data and do not change the range of
  // the other. In the label, '{@[1]}' stands for the second member of the value, the y.
  return {
    ...plotOption(
      props,
      seriesData.map(({ symbolColor }) => symbolColor),
    ),
    legend: axes.legend,
    grid: snugGrid,
    xAxis: { ...axes.xAxis, ...valueAxis, axisLabel: { hideOverlap: true } },
    yAxis: { ...axes.yAxis, ...valueAxis, nameGap: 16 },
    dataZoom:
      axes.dataZoom &&
      [{ xAxisIndex: 0 }, { yAxisIndex: 0 }].map((axis) => ({ ...axes.dataZoom, ...axis, filterMode: 'none' })),
    series: seriesData.map(({ dataPoints, legendText, symbolSize, valueLabel }) => ({
      type: 'scatter',
      name: legendText,
      symbolSize,
      progressive: 0,
      ...emphasisOf(count),
      label: { show: Boolean(valueLabel) && count <= MOST_TEXTS, formatter: '{@[1]}', color: labelColor },
      data: dataPoints.map((point) => ({
        ...point,
        itemStyle: { color: point.symbolColor },
        tooltip: tooltip ? { formatter: `{b}: ${point.value.join(' / ')}` } : undefined,
      })),
    })),
  };
}

const errorStyle: TextStyle = { flex: 1, padding: 16, fontSize: 16, color: '#B3261E' };
