/*
 * Turns series of points into the option of a line chart and hands it to the chart view together
 * with the notice and the spoken text. The option is built in layers, from what all plots share
 * through the axes to the series, and a later layer overrides an earlier one.
 */
import { useWindowDimensions } from 'react-native';
import { ChartView } from './ChartView';
import {
  axesOption,
  type AxesProps,
  categoryAxis,
  categoryLabels,
  type CategoryPoint,
  plotOption,
  type PlotProps,
  valueOption,
  viewProps,
} from './plotOptions';

interface LinePoint extends CategoryPoint {
  symbolColor?: string;
  symbolEmphasisColor?: string;
  /**
   * Serves as the border width too. It is 10 where nothing is given, while 0 stays 0.
   */
  symbolSize?: number | number[];
}

/** Further members go into the series' option. */
interface LineSeries {
  dataPoints: LinePoint[];
  legendText?: string;
  lineColor?: string;
  lineOpacity?: number;
  lineWidth?: number;
}

export interface LineChartProps extends PlotProps<LineSeries>, AxesProps {
  stacked?: boolean;
}

export function LineChart(props: LineChartProps) {
  const { width } = useWindowDimensions();
  // Points without a value count as well, so a chart that holds only such points does not say that
  // it is empty.
  const points = props.seriesData.flatMap(({ dataPoints }) => dataPoints);
  const view = viewProps(props, points, (point) => [point.axisLabel, point.displayValue ?? point.value]);
  return <ChartView {...view} option={lineOption(props, width)} />;
}

/**
 * `_color` and `_label` are taken out only to keep them from the spread rest; the line colours
 * travel in the palette, matched by the index of the series. `further` comes after `lineStyle`, so
 * a `lineStyle` given with a series replaces the one built here.
 */
function lineOption(props: LineChartProps, windowWidth: number) {
  const { seriesData } = props;
  const axes = axesOption(props);
  return {
    ...plotOption(
      props,
      seriesData.map(({ lineColor }) => lineColor),
    ),
    ...axes,
    xAxis: {
      ...axes.xAxis,
      ...categoryAxis(seriesData),
      axisLabel: categoryLabels(seriesData, windowWidth),
      // Slanted labels reach down to where the title would stand.
      nameMoveOverlap: true,
    },
    yAxis: { ...axes.yAxis, type: 'value' },
    series: seriesData.map(({ dataPoints, legendText, lineColor: _color, lineOpacity, lineWidth, ...further }) => ({
      type: 'line',
      showAllSymbol: true,
      lineStyle: { opacity: lineOpacity, width: lineWidth },
      ...further,
      ...(props.stacked && { stack: 'LineStack' }),
      ...(props.legend && legendText ? { name: legendText } : undefined),
      data: dataPoints.map(({ axisLabel: _label, symbolColor, symbolEmphasisColor, symbolSize = 10, ...point }) => ({
        itemStyle: {
          borderColor: symbolColor,
          borderWidth: symbolSize,
          emphasis: symbolEmphasisColor ? { color: symbolEmphasisColor } : undefined,
        },
        ...point,
        ...valueOption(point, props),
        symbolSize,
      })),
    })),
  };
}
