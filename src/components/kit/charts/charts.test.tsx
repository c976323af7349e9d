import { fireEvent, render, screen, userEvent } from '@testing-library/react-native';
import { StyleSheet } from 'react-native';
import { BarChart, BarValue, GaugeChart, type BarChartProps, type GaugeChartProps } from '..';
import { layOutBars } from './layOutBars';

function renderGauge(props: GaugeChartProps) {
  render(<GaugeChart animation={false} testID="gauge" {...props} />);
  const layout = { width: 400, height: 400 };
  fireEvent(screen.UNSAFE_getByProps({ style: StyleSheet.absoluteFill }), 'layout', { nativeEvent: { layout } });
}

// The pointer is turned clockwise from three o'clock.
test.each([
  { props: { gaugeValue: 50 }, turn: -90 },
  { props: { gaugeValue: '0' }, turn: -225 },
  { props: { gaugeValue: 0, reverse: true }, turn: 45 },
  { props: { gaugeValue: 900 }, turn: 45 },
  { props: { gaugeValue: 15, minValue: 10, maxValue: 30, startAngle: 180, endAngle: 0 }, turn: -135 },
  { props: { gaugeValue: 100, startAngle: 1, endAngle: 180 }, turn: 180 },
  { props: { gaugeValue: 5, minValue: 5, maxValue: 5 }, turn: -225 },
])('a gauge with $props turns its pointer by $turn degrees', ({ props, turn }) => {
  renderGauge(props);
  expect(screen.getByTestId('gauge__pointer')).toHaveStyle({ transform: [{ rotate: `${turn}deg` }] });
});

test('a gauge labels its scale and shows its value in every placeholder', () => {
  renderGauge({ gaugeValue: 0.25, maxValue: 1, gaugeValueFormatter: '${0} of ${1}', axisLabelFormatter: '{value} t' });
  expect(screen.getByText('0.25 of 0.25')).toBeOnTheScreen();
  expect(screen.getByText('0.3 t')).toBeOnTheScreen();
});

test('a gauge without a value points at nothing', () => {
  renderGauge({ gaugeValue: null, gaugeValueFormatter: '${0} t' });
  expect(screen.queryByTestId('gauge__pointer')).toBeNull();
  expect(screen.queryByText(/t$/)).toBeNull();
});

test.each([
  { value: 0, valueFormat: '${0} %', text: '0 %' },
  { value: '12.5', valuePlacement: 'Right', text: '12.5' },
])('a value label shows "$text"', ({ text, ...props }) => {
  render(<BarValue {...props} />);
  expect(screen.getByText(text)).toBeOnTheScreen();
});

const seriesOf = (...values: (number | string | null)[]) =>
  values.map((value, index) => ({ dataPoints: [{ axisLabel: 'May', value, id: `r${index}` }] }));

test.each<[Partial<BarChartProps>, (number | string | null)[], string]>([
  [{ horizontal: true, minX: 0, maxX: 50, maxY: 10 }, ['20'], '0-0.4'],
  [{ minY: 10, maxY: 20 }, [15, 99, 3, null], '0-0.5 0-1 0-0 0-0'],
  [{}, [-20, 73], '0.2-0 0.2-0.93'],
  [{ stacked: true }, [30, -20, 50], '0.2-0.5 0.2-0 0.5-1'],
  [{}, [0], '0-0'],
])('with %j the values %j reach %s', (props, values, reaches) => {
  const { categories } = layOutBars({ ...props, seriesData: seriesOf(...values) });
  expect(categories[0]?.bars.map(({ from, to }) => `${from}-${to}`).join(' ')).toBe(reaches);
});

test('a chosen bar tells its value and offers the action for its record', async () => {
  const onSelectItem = jest.fn();
  const onPress = jest.fn();
  const props = { onSelectItem, onPress, valueLabelFormat: '{value} t' };
  render(<BarChart {...props} seriesData={seriesOf(3, 4)} renderButtonText={({ name }) => `Open ${name}`} />);
  await userEvent.press(screen.getByRole('button', { name: 'May: 4 t' }));
  expect(screen.getByText('May: 4 t')).toBeOnTheScreen();
  await userEvent.press(screen.getByRole('button', { name: 'Open May' }));
  const calls = [[expect.objectContaining({ id: 'r1', name: 'May' })]];
  expect([onSelectItem.mock.calls, onPress.mock.calls]).toEqual([calls, calls]);
});
