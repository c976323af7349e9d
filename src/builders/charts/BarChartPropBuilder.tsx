/*
 * Draws a chart with a single bar and lays the formatted value over it. The number and the
 * surrounding box come from the base class, the bar with its border and colours from `series`, and
 * `bare` turns off axes, grid and legend. The border goes to the box when there is a background
 * and to the bar otherwise.
 */
import type { BarChartProps, BarSeries } from '@/components/kit';
import { BarValue, ThemedBarChart } from '@/components/platform/charts/themedCharts';
import { ChartPropBuilder } from './ChartPropBuilder';

/** A number as one bar, with its value written over it. */
export class BarChartPropBuilder extends ChartPropBuilder {
  override build() {
    // What remains in `label` goes on to `BarValue`, so a setting meant for the chart alone has to
    // be taken out here.
    const { animate, barColor, minValue, maxValue, orientation, reverse, ...label } =
      this.props.contextStyles?.barChartProp ?? {};
    const horizontal = orientation === 'horizontal';
    return (
      <>
        <ThemedBarChart
          {...bare}
          {...(horizontal ? { minX: minValue, maxX: maxValue } : { minY: minValue, maxY: maxValue })}
          animation={animate}
          horizontal={horizontal}
          reverse={reverse}
          seriesData={[{ ...this.series, barColor }]}
          valueLabelFormat={label.valueFormat?.replace('${0}', '{value}')}
          contextStyles={{ container: this.container }}
        />
        <BarValue {...label} value={this.value} />
      </>
    );
  }

  /** The last foreground colour among the annotations, under the given name. */
  processAnnotations(annotations: readonly { name: string; value: string }[] = [], key: string) {
    const color = annotations.findLast(({ name }) => name === 'FGND_COLOR');
    // No colour gives an empty record and not an undefined key, which would erase a colour spread
    // before it.
    return color ? { [key]: this.getColor(color.value) } : {};
  }

  private get series(): BarSeries {
    const { property, record } = this.data;
    const { backgroundColor, borderColor, borderWidth } = this.getContainerStyles();
    // The property's annotations are spread last: with #ff on the record and #ff00 on the property
    // the bar gets #00ff00.
    const point = {
      axisLabel: '',
      errorMessage: property?.errorMessage,
      value: this.value,
      ...this.processAnnotations(record?.annotations, 'barColor'),
      ...this.processAnnotations(property?.annotations, 'barColor'),
    };
    const border = { barBorderColor: borderColor as string | undefined, barBorderWidth: borderWidth };
    return { dataPoints: [point], barWidth: '100%', ...(backgroundColor ? undefined : border) };
  }
}

const bare = {
  gridLines: false,
  horizontalGridLines: false,
  verticalGridLines: false,
  gridPosition: { bottom: 0, left: 0, right: 0, top: 0 },
  stacked: false,
  legend: false,
  tooltip: false,
  xAxis: false,
  yAxis: false,
  zoom: false,
  xAxisTitle: '',
  yAxisTitle: '',
} satisfies Partial<BarChartProps>;
