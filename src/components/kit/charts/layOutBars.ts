/*
 * Works out where the bars of a chart lie, without drawing anything. The bars first get their
 * spans in plain values, the ends of these spans then fix the value axis, and only after that can
 * the spans be turned into shares of it.
 */
import type { BarChartProps } from './BarChartProps';
import { seriesColor } from './chartLooks';
import { numberOf, shareOf, tidy } from './chartValue';

export type BarLayout = ReturnType<typeof layOutBars>;
export type PlacedBar = BarLayout['categories'][number]['bars'][number];

/** The bars by category, and the steps of the value axis. Places are shares of that axis, from 0 to 1. */
export function layOutBars(props: BarChartProps) {
  const categories = (props.seriesData[0]?.dataPoints ?? []).map(({ axisLabel }, index) => ({
    name: axisLabel,
    bars: barsAt(index, axisLabel, props),
  }));
  // The ends are enough, because a bar begins at 0 or at the end of an earlier one.
  const ends = categories.flatMap(({ bars }) => bars.map(({ to }) => to));
  const { min, max, steps } = props.horizontal
    ? valueAxis(ends, props.minX, props.maxX)
    : valueAxis(ends, props.minY, props.maxY);
  const placeOf = (value: number) => shareOf(value, min, max);
  return {
    categories: categories.map(({ name, bars }) => ({
      name,
      bars: bars.map((bar) => ({ ...bar, from: placeOf(bar.from), to: placeOf(bar.to) })),
    })),
    steps: steps.map((value) => ({ label: valueLabel(value, props), place: placeOf(value) })),
  };
}

function barsAt(index: number, name: string, props: BarChartProps) {
  // Values below zero stack apart from the others, so that they do not cancel out: 3, -2 and 4
  // span 0 to 3, 0 to -2 and 3 to 7.
  const stacks = { above: 0, below: 0 };
  return props.seriesData.flatMap((series, seriesIndex) => {
    const point = series.dataPoints[index];
    // A series shorter than the first has no bar here; a point without a number gets one of no
    // length.
    if (!point) return [];
    const value = numberOf(point.value);
    const side = (value ?? 0) < 0 ? 'below' : 'above';
    const from = props.stacked ? stacks[side] : 0;
    stacks[side] = from + (value ?? 0);
    const shownValue = point.displayValue ?? (value === undefined ? '' : valueLabel(value, props));
    return {
      key: `${seriesIndex}:${index}`,
      item: { ...point, name },
      description: [name, shownValue].filter(Boolean).join(': '),
      color: point.barColor ?? series.barColor ?? seriesColor(seriesIndex),
      series,
      from,
      to: stacks[side],
    };
  });
}

const valueLabel = (value: number, { valueLabelFormat = '{value}' }: BarChartProps) =>
  valueLabelFormat.replace('{value}', String(value));

/** About five round steps. A bound that is not given is the next step beyond the values and zero. */
function valueAxis(values: number[], givenMin?: number, givenMax?: number) {
  const lowest = givenMin ?? values.reduce((low, value) => Math.min(low, value), 0);
  const highest = givenMax ?? values.reduce((high, value) => Math.max(high, value), Math.max(lowest, 0));
  // The `|| 1` keeps the logarithm finite where the range is 0.
  const roughStep = (Math.abs(highest - lowest) || 1) / 5;
  const magnitude = 10 ** Math.floor(Math.log10(roughStep));
  // For values up to 37 the rough step is 7.4 and the magnitude 1. None of 1, 2 and 5 reaches it,
  // so the step is 10 and the axis ends at 40.
  const step = magnitude * ([1, 2, 5].find((factor) => factor * magnitude >= roughStep) ?? 10);
  const min = givenMin ?? Math.floor(tidy(lowest / step)) * step;
  const max = givenMax ?? Math.ceil(tidy(highest / step)) * step;
  // Steps are multiples of the step size, not counted from the bound: from a given 3 in steps of
  // 2, the first is 4.
  const first = Math.ceil(tidy(min / step));
  const length = Math.floor(tidy(max / step)) - first + 1;
  return { min, max, steps: Array.from({ length }, (_, index) => tidy((first + index) * step)) };
}
