/*
 * Turns lists of slices into concentric rings around one centre and hands them to the chart view.
 * The first ring also supplies the names of the legend, so the other rings are expected to use the
 * same labels. The legend and the pie are placed together, since a legend at the side needs the
 * room.
 */
import { numberOf } from './chartValue';
import { ChartView } from './ChartView';
import {
  emphasisOf,
  MOST_TEXTS,
  plotOption,
  type PlotProps,
  type Point,
  scrollingLegend,
  valueOption,
  viewProps,
} from './plotOptions';

interface Slice extends Point {
  label: string;
  color?: string;
  borderColor?: string;
  borderWidth?: number;
  opacity?: number;
  emphasisColor?: string;
  selected?: boolean;
}

/** Each series is a ring, the first innermost. */
export interface PieChartProps extends PlotProps<Slice[]> {
  donut?: boolean;
}

export function PieChart(props: PieChartProps) {
  const slices = props.seriesData.flat();
  // Slices that are all zero or without a number leave nothing to draw, so they are passed on as
  // no points at all, which brings up the notice.
  const seen = slices.some(({ value }) => numberOf(value)) ? slices : [];
  const view = viewProps(props, seen, (slice) => [slice.label, slice.displayValue ?? slice.value]);
  return <ChartView {...view} option={pieOption(props)} />;
}

function pieOption(props: PieChartProps) {
  const { seriesData: rings, horizontal, title, donut } = props;
  const [names = []] = rings;
  // Unlike in the other plots, the legend is on unless it is turned off.
  const legend = (props.legend ?? true) && names.length <= MOST_TEXTS;
  const hole = donut ? 30 : 0;
  // The rings share 75 percent, or 50 around the hole of a donut. Three donut rings get 50 / 3,
  // rounded to 17, and so reach from 30 to 47, 64 and 81.
  const ringWidth = Math.round((donut ? 50 : 75) / rings.length);
  return {
    ...plotOption(props),
    title: title ? { text: title, x: 'center' } : undefined,
    legend: legend && rings[0] ? legendOption(rings[0], horizontal) : undefined,
    series: rings.map((slices, ring) => ({
      type: 'pie',
      stillShowZeroSum: false,
      ...emphasisOf(slices.length),
      radius: [ring, ring + 1].map((edge) => `${hole + edge * ringWidth}%`),
      center: [legend && horizontal ? '35%' : '50%', '50%'],
      label: { show: false },
      labelLine: { show: false },
      data: slices.map(({ label, color, borderColor, borderWidth, opacity, emphasisColor, ...slice }) => ({
        name: label,
        itemStyle: { color, borderColor, borderWidth, opacity },
        ...slice,
        ...valueOption(slice, props),
        ...(emphasisColor ? { emphasis: { itemStyle: { color: emphasisColor } } } : undefined),
      })),
    })),
  };
}

/**
 * Entries find their slices by name, so these labels must equal the names in the series.
 */
const legendOption = (slices: Slice[], isAtSide?: boolean) => ({
  ...scrollingLegend,
  data: slices.map(({ label }) => label),
  top: '5%',
  bottom: '10%',
  ...(isAtSide
    ? { orient: 'vertical', right: '20%', left: 'auto' }
    : { orient: 'horizontal', right: '5%', left: '5%' }),
});
