/*
 * Renders the charts and checks what reaches the drawing side as an option, or what the screen
 * shows and tells a screen reader. Most tests go through `optionOf`, which renders a chart and
 * waits until it is drawn. Expectations are mostly partial matches, so members that a test does
 * not name may change freely.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import type { TextStyle } from 'react-native';
import { withTextTooltips } from '@/device/chart/tooltips';
import { drawnChart } from '@test/device/chart';
import { BarChart, BarValue, GaugeChart, LineChart, PieChart, ScatterBubbleChart } from '..';
import { ChartView } from './ChartView';

/**
 * The chart stays rendered afterwards, so a test can still query the screen.
 */
async function optionOf(chart: ReactElement) {
  render(chart);
  return (await drawnChart()).option as { series: Record<string, unknown>[] } & Record<string, object>;
}

/**
 * `points(1, null)` gives M0 with the id r0 and the value 1, and M1 with the id r1 and no value.
 */
const points = (...values: (number | string | null)[]) =>
  values.map((value, index) => ({ axisLabel: `M${index}`, value, id: `r${index}` }));

// The cases cover a text read as a number, `reverse` swapping the bounds along with the direction,
// a format in which each placeholder takes the same value, a 0 that counts as a value, and a null
// that leaves the data empty instead of pointing at 0.
test.each([
  [
    { gaugeValue: '40', reverse: true },
    { min: 100, max: 0, clockwise: false, data: [{ value: 40 }] },
  ],
  [{ gaugeValue: 0.25, gaugeValueFormatter: '${0} of ${1}' }, { detail: { formatter: '0.25 of 0.25' } }],
  [
    { gaugeValue: 0, gaugeNameVerticalPosition: 9 },
    { detail: { formatter: '0' }, title: { offsetCenter: [0, 9] } },
  ],
  [
    { gaugeValue: null, gaugeValueFormatter: '${0} t' },
    { data: [], startAngle: 225, endAngle: -45 },
  ],
])('a gauge with %j', async (props, gauge) => {
  const [drawn] = (await optionOf(<GaugeChart {...props} />)).series;
  expect(drawn).toMatchObject(gauge);
  // Checked strictly and apart, because the partial match above would let further members of the
  // pointer pass.
  expect(drawn?.pointer).toStrictEqual({ length: '100%' });
});

test('gauge and bar tell a screen reader their values, and leave touches to the form', async () => {
  render(<GaugeChart gaugeValue={12} gaugeValueFormatter="${0} bar" aria-label="Pressure" />);
  expect(screen.getByRole('meter', { name: 'Pressure' })).toHaveAccessibilityValue({ now: 12, text: '12 bar' });
  expect((await drawnChart()).onChoose).toBeUndefined();

  // With an empty label, the spoken name has to be the value alone, without a leading colon.
  const dataPoints = [{ axisLabel: '', value: 40, errorMessage: 'Not bound' }];
  render(<BarChart seriesData={[{ dataPoints }]} valueLabelFormat="{value} l" tooltip={false} zoom={false} />);
  expect(screen.getByRole('img', { name: '40 l' })).toBeOnTheScreen();
  expect(screen.getByText('Not bound')).toBeOnTheScreen();
  expect((await drawnChart()).onChoose).toBeUndefined();
});

// The value 0 must show as a text and not be taken for a missing one.
test.each([
  { value: 0, valueFormat: '${0} %', text: '0 %' },
  { value: '12.5', valuePlacement: 'Right', text: '12.5' },
])('a value label shows "$text"', ({ text, ...props }) => {
  render(<BarValue {...props} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

test('lines share the categories of the first, and a point without a value keeps its place', async () => {
  // The null has to keep its place as the first category, and the symbol size 0 must not give way
  // to the default of 10.
  const first = { dataPoints: [...points(null), { axisLabel: 'B', value: 2, symbolSize: 0, displayValue: '2 t' }] };
  const second = { dataPoints: points(1, 2, 3), lineColor: 'red', legendText: 'Two', lineWidth: 0, smooth: true };
  const option = await optionOf(<LineChart seriesData={[first, second]} legend minX={5} minY={0} maxY={0} />);
  // `with` copies the palette and replaces the second colour only, as the first series names none.
  // The categories are M0 and B, although the second series has three points.
  expect(option).toMatchObject({
    color: ChartView.defaultColors.with(1, 'red'),
    legend: { data: ['Two'], orient: 'horizontal' },
    xAxis: { data: ['M0', 'B'], min: 5, scale: true, name: 'X' },
    yAxis: { min: 0, max: 0 },
    series: [
      {
        data: [
          { value: null, id: 'r0', symbolSize: 10, itemStyle: { borderWidth: 10 } },
          { symbolSize: 0, itemStyle: { borderWidth: 0 }, tooltip: { formatter: '{b}: 2 t' } },
        ],
      },
      { name: 'Two', lineStyle: { width: 0 }, smooth: true },
    ],
  });
  // Bounds of 0 are kept as bounds but do not turn `scale` on, whereas the 5 on the x axis does.
  expect(option.yAxis).not.toHaveProperty('scale');
});

// Widths are rounded to whole percents: 75 / 2 becomes 38, so two rings end at 76, and 50 / 3
// becomes 17, so three donut rings end at 81.
test.each([
  { rings: 2, donut: false, radii: '0%-38% 38%-76%' },
  { rings: 1, donut: true, radii: '30%-80%' },
  { rings: 3, donut: true, radii: '30%-47% 47%-64% 64%-81%' },
])('$rings rings reach $radii', async ({ rings, donut, radii }) => {
  const seriesData = Array.from({ length: rings }, () => [{ label: 'A', value: 1 }]);
  const option = await optionOf(<PieChart seriesData={seriesData} donut={donut} />);
  expect(option.series.map(({ radius }) => (radius as string[]).join('-')).join(' ')).toBe(radii);
});

test('of very many records no names are laid out', async () => {
  // One more than `MOST_TEXTS`, the smallest count at which the names fall away.
  const slices = Array.from({ length: 201 }, (_, index) => ({ label: `M${index}`, value: 1 }));
  expect(await optionOf(<PieChart seriesData={[slices]} />)).not.toHaveProperty('legend');
  const dataPoints = slices.map(({ label }) => ({ name: label, value: [1, 2] as [number, number] }));
  const bubbles = await optionOf(<ScatterBubbleChart seriesData={[{ dataPoints, valueLabel: true }]} />);
  expect(bubbles.series).toMatchObject([{ label: { show: false } }]);
});

// A bar of 0 is still a bar on its axis, but a pie whose slices add up to 0 has nothing to divide.
test.each([
  { chart: <BarChart seriesData={[{ dataPoints: [] }]} />, isEmpty: true },
  { chart: <BarChart seriesData={[{ dataPoints: points(0) }]} />, isEmpty: false },
  { chart: <PieChart seriesData={[[{ label: 'A', value: 0 }]]} />, isEmpty: true },
  { chart: <PieChart seriesData={[]} />, isEmpty: true },
])('an empty chart says that there is nothing to show ($isEmpty)', ({ chart, isEmpty }) => {
  render(chart);
  // `queryAllByText` returns an empty list where `getByText` would throw, so one line serves both
  // outcomes.
  expect(screen.queryAllByText('There is nothing to show.')).toHaveLength(isEmpty ? 1 : 0);
});

test('lying bars have their values, and so their bounds, on the x axis', async () => {
  // The value is a text on purpose, and has to arrive as the number 20.
  const option = await optionOf(<BarChart seriesData={[{ dataPoints: points('20') }]} horizontal reverse maxX={50} />);
  expect(option).toMatchObject({
    xAxis: { type: 'value', max: 50, inverse: true },
    yAxis: { type: 'category', data: ['M0'] },
    series: [{ data: [{ value: 20 }] }],
  });
});

// Known names pass in lower case, and those that are not known are dropped, not handed on.
test.each([
  ['600', 'italic', ['600', 'italic']],
  ['Bold', 'Odd', ['bold', undefined]],
  ['medium', 'normal', [undefined, 'normal']],
])('bars are labelled in %s and %s as a phone knows it', async (fontWeight, fontStyle, known) => {
  // The cast lets in spellings that the type would refuse.
  const xAxisTextStyle = { fontWeight, fontStyle } as TextStyle;
  const chart = <BarChart seriesData={[{ dataPoints: points(1) }]} contextStyles={{ xAxisTextStyle }} />;
  const { axisLabel } = (await optionOf(chart)).xAxis as { axisLabel: TextStyle };
  expect([axisLabel.fontWeight, axisLabel.fontStyle]).toEqual(known);
});

test('the chosen item and the zoom outlast a drawing of the same values, not one of others', async () => {
  const onPress = jest.fn();
  // Each call builds new arrays and a new function, so a second drawing is equal in content but
  // not in identity.
  const chart = (value: number) => (
    <BarChart
      seriesData={[{ dataPoints: points(value) }]}
      onPress={onPress}
      renderButtonText={({ id }) => `Open ${id}`}
    />
  );
  render(chart(3));
  const { option, onChoose } = await drawnChart();
  // Choosing an item changes state, hence `act`.
  act(() => onChoose?.({ id: 'r0', name: 'M0' }));
  screen.rerender(chart(3));
  // `toBe` asks for the very same object; an equal copy would not do.
  expect((await drawnChart()).option).toBe(option);
  fireEvent.press(screen.getByText('Open r0'));
  expect(onPress).toHaveBeenCalledWith({ id: 'r0', name: 'M0' });
  // With another value, the choice is dropped and its button goes away.
  screen.rerender(chart(4));
  expect(screen.queryByText('Open r0')).toBeNull();
});

test('a tooltip shows the texts of a record as they stand', async () => {
  // These texts hold markup, the replacement pattern `$&` and the template placeholder `{c}`. None
  // of them may be interpreted on the way to the tooltip.
  const slice = { label: 'A & <b> $&', value: 1, displayValue: '{c} <i>' };
  const option = await optionOf(<PieChart seriesData={[[slice]]} />);
  // The brackets stand in for the function that treats the text, and show that it gets the
  // finished text once, as a whole.
  const { series } = withTextTooltips(option, (text) => `[${text}]`) as {
    series: { data: { tooltip: { formatter(item: object): string } }[] }[];
  };
  expect(series[0]?.data[0]?.tooltip.formatter({ name: slice.label })).toBe('[A & <b> $&: {c} <i>]');
});

test('a scatter chart with an error shows it in place of the points', () => {
  // Without the error, the empty series would bring up the notice that there is nothing to show.
  render(<ScatterBubbleChart seriesData={[]} errorText="No x axis" />);
  expect(screen.getByRole('alert')).toHaveTextContent('No x axis');
});
