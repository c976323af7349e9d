/*
 * Checks the props that the bar and gauge builders hand to the chart components, not the picture
 * that results. `drawBar` takes a bar builder through its usual order of props, build and render,
 * and returns what the chart received. The gauge tests do the same in place. The chart library is
 * loaded once before all of them.
 */
import { render, screen } from '@testing-library/react-native';
import type { ComponentProps, DialogProps } from '@/builders/contract';
import { BarChart, GaugeChart } from '@/components/kit';
import { Property, PropertyDef, type Record } from '@/sdk';
import { drawnChart } from '@test/device/chart';
import { BarChartPropBuilder } from './BarChartPropBuilder';
import { GaugeChartPropBuilder } from './GaugeChartPropBuilder';

// Loads the chart library, so that it does not arrive after a test has ended.
beforeAll(async () => {
  render(<GaugeChart gaugeValue={1} />);
  await drawnChart();
});

/**
 * One annotation for each colour, in the given order, which matters because the last one decides.
 */
const coloured = (...colors: string[]) => colors.map((value) => ({ name: 'FGND_COLOR', value }));
const property = new Property('level', 40);

/**
 * `data` is spread after the default property, so a test can put its own property in place of the
 * level of 40.
 */
function drawBar(contextStyles: ComponentProps['contextStyles'], data?: DialogProps) {
  render(
    new BarChartPropBuilder()
      .setDialogProps({ property, ...data })
      .setProps({ contextStyles })
      .build(),
  );
  return screen.UNSAFE_getByType(BarChart).props;
}

test.each([
  { orientation: 'horizontal', bounds: [0, 50, undefined, undefined] },
  { orientation: undefined, bounds: [undefined, undefined, 0, 50] },
])('the range of a bar follows its orientation: $orientation', ({ orientation, bounds }) => {
  // Only the axis along which the bar grows may get the bounds. The format '${0} l' turns the
  // level of 40 into the text '40 l'.
  const { minX, maxX, minY, maxY } = drawBar({
    barChartProp: { orientation, minValue: 0, maxValue: 50, valueFormat: '${0} l' },
  });
  expect([minX, maxX, minY, maxY]).toEqual(bounds);
  expect(screen.getByText('40 l')).toBeTruthy();
});

// In the second case '#ff' comes last, beats '#111111' and is padded to '#0000ff'. In the third
// the property's '#ff00' beats the record's '#ff'.
test.each([
  { ofRecord: [], ofProperty: [], barColor: undefined },
  { ofRecord: ['#111111', '#ff'], ofProperty: [], barColor: '#0000ff' },
  { ofRecord: ['#ff'], ofProperty: ['#ff00'], barColor: '#00ff00' },
])('annotations $ofRecord and $ofProperty colour the bar $barColor', ({ ofRecord, ofProperty, barColor }) => {
  const record = { annotations: coloured(...ofRecord) } as Record;
  const { seriesData } = drawBar({}, { record, property: new Property('level', 40, null, coloured(...ofProperty)) });
  expect(seriesData[0].dataPoints[0].barColor).toBe(barColor);
});

// The width of 2 has to turn up in one place and be undefined in the other, or two borders would
// be drawn.
test.each([
  { backgroundColor: 'white', aroundChart: 2, aroundBar: undefined },
  { backgroundColor: undefined, aroundChart: undefined, aroundBar: 2 },
])('the place of the border with the background $backgroundColor', ({ backgroundColor, aroundChart, aroundBar }) => {
  const { contextStyles, seriesData } = drawBar({ container: { backgroundColor, borderWidth: 2 } });
  expect([contextStyles.container.borderWidth, seriesData[0].barBorderWidth]).toEqual([aroundChart, aroundBar]);
});

test.each([
  [0, 1],
  [10, 10],
  [undefined, undefined],
])('a gauge from %s degrees starts at %s', (minDegrees, startAngle) => {
  const contextStyles = { gaugeChartProp: { minDegrees } };
  render(new GaugeChartPropBuilder().setDialogProps({ property }).setProps({ contextStyles }).build());
  expect(screen.UNSAFE_getByType(GaugeChart).props).toMatchObject({ startAngle, gaugeValue: 40 });
});

test('a gauge shows the number that is being typed beside it', () => {
  // The value is a string, as an edit leaves it; the decimal format lets '1,250.5' be parsed to
  // 1250.5, with the comma as a grouping sign.
  const typed = { property: new Property('level', '1,250.5'), propDef: PropertyDef.fromJSON({ format: 'decimal' }) };
  render(new GaugeChartPropBuilder().setDialogProps(typed).build());
  expect(screen.UNSAFE_getByType(GaugeChart).props.gaugeValue).toBe(1250.5);
});
