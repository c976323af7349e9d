/*
 * Checks the choice of a plot type and the properties that each plot builder makes, without
 * drawing a chart. Small helpers build the graph, the records and the property definitions, and
 * the tests compare the resulting series with values worked out by hand. The app is started once
 * beforehand, since the builders use its language texts and formatters.
 */
import { startApp } from '@test/app/startApp';
import { CodeRef, Graph, Property, PropertyDef, Record as DataRecord, TimeValue } from '@/sdk';
import { plotTypeOf } from '../GraphNode';
import { BarPlot, BubblePlot, LinePlot, PiePlot, ScatterPlot } from './plots';
import { SwimlanePlot } from './SwimlanePlot';

beforeAll(startApp);

/**
 * Later members win, even when they are undefined: `identityDataPoint: undefined` removes the
 * default.
 */
const graph = (members: Partial<Graph>) =>
  Object.assign(new Graph(), { identityDataPoint: [{ propertyName: 'name' }], ...members });
const coloured = (value?: string) => (value ? [{ name: 'FGND_COLOR', value }] : []);
/**
 * The id doubles as the `name` property, which comes first, followed by the values in the order
 * given. In `colors` a property's name colours that property, while the key `record` colours the
 * record itself.
 */
const record = (id: string, values: object, colors: Record<string, string> = {}) =>
  new DataRecord(
    id,
    Object.entries({ name: id, ...values }).map(
      ([name, value]) => new Property(name, value, null, coloured(colors[name])),
    ),
    coloured(colors.record),
  );
const definitions = Object.entries({ y: 'int', share: 'percent', state: 'code-ref', day: 'date' }).map(
  ([propertyName, format]) => PropertyDef.fromJSON({ propertyName, format }),
);
const y = { propertyName: 'y', xAxisName: 'x' };
const typed = (...types: (string | undefined)[]) => ({ dataPoints: types.map((plotType) => ({ ...y, plotType })) });

test.each([
  [typed(), 'BAR'],
  [typed(undefined, 'BAR'), 'BAR'],
  [typed('STACKED_BAR'), 'STACKED'],
  [typed('BAR', 'LINE'), 'GRAPH_TYPE_PIE'],
  [typed('DONUT'), 'GRAPH_TYPE_PIE'],
  [{ ...typed('LINE'), graphType: 'GRAPH_TYPE_PIE' }, 'GRAPH_TYPE_PIE'],
  [{ startDateDataPoint: y }, 'SWIMLANE'],
  [{}, 'GRAPH_TYPE_PIE'],
])('the plot type of %j is %s', (members, plotType) => {
  // An unset plot type counts as 'BAR', alone or beside another 'BAR'. A mixture of types ends as
  // 'GRAPH_TYPE_PIE', and so does a graph with no data points.
  expect(plotTypeOf(graph(members))).toBe(plotType);
});

test('bars: shares become percentages, the nearest colour wins, and a record without a value keeps its place', () => {
  const view = graph({ dataPoints: [{ propertyName: 'share', seriesColor: '#ff' }], yAxisRangeFrom: 0 });
  const records = [
    record('a', { share: 0.25 }, { record: 'Teal' }),
    record('b', { share: 0 }, { record: '#111111', share: '#ff00' }),
    record('c', {}),
  ];
  // The colour '#ff00' of the share is padded to '#00ff00' and beats the '#111111' of its record.
  // Three points are expected, so dropping the record without a share would fail the test.
  const plot = BarPlot.create(view, records, definitions);
  expect(plot).toMatchObject({ minY: 0, filterable: false, seriesData: [{ barColor: '#0000ff' }] });
  // `toMatchObject` ignores surplus members, so the absence of an unset bound needs its own check.
  // The lower bound of 0 counts as set.
  expect(plot).not.toHaveProperty('maxY');
  expect(plot.seriesData[0]?.dataPoints).toMatchObject([
    { axisLabel: 'a', value: 25, displayValue: '25%', barColor: 'teal' },
    { value: 0, barColor: '#00ff00' },
    { id: 'c', value: undefined },
  ]);
});

test('grouping names the points and sums nothing', () => {
  const state = Object.assign(new CodeRef(), { code: 'R', description: 'Running' });
  const view = graph({
    dataPoints: [y],
    groupingDataPoint: ['state', 'none', 'y'].map((propertyName) => ({ propertyName })),
  });
  const { seriesData } = LinePlot.create(
    view,
    [record('a', { state, y: 0 }), record('b', { state, y: 0 })],
    definitions,
  );
  // No record has the property 'none', so it adds nothing to the label, whereas a value of 0 does.
  // The two records share a label and still remain two points.
  expect(seriesData[0]?.dataPoints.map(({ axisLabel }) => axisLabel)).toEqual(['Running,0', 'Running,0']);
});

test('slices and points without a value are left out, and a bubble without a radius has the base size', () => {
  // Zeros count as values here and null does not: 'a' has y = 0 and 'c' has x = 0, and both stay,
  // while 'b' drops out.
  const records = [record('a', { x: 1, y: 0, r: 3 }), record('b', { x: 1, y: null }), record('c', { x: 0, y: 3 })];
  const view = graph({ dataPoints: [{ ...y, bubbleRadiusName: 'r' }], identityDataPoint: undefined });
  expect(PiePlot.create(view, records, definitions, 'LANDSCAPE')).toMatchObject({
    horizontal: true,
    seriesData: [[{ id: 'a', label: '' }, { id: 'c' }]],
  });
  const bubbles = BubblePlot.create(view, records, definitions);
  // The radius 3 gives 20 * 3 = 60, and the point without a radius gets 40.
  expect(bubbles.seriesData[0]?.dataPoints).toMatchObject([{ symbolSize: 60, value: [1, 0] }, { symbolSize: 40 }]);
  expect(bubbles.renderButtonText({ name: 'c', value: [0, 3] })).toBe('Open details for c: 3');
});

test.each([
  [50, 30],
  [60, 24],
  [250, 14.4],
])('%i points have the size %d', (length, size) => {
  const records = Array.from({ length }, (_, x) => record(`r${x}`, { x, y: x }));
  // Fifty points are not yet above the first limit. Sixty give 30 * 0.8 = 24, and 250 give 30 *
  // 0.8 * 0.6 = 14.4, compared loosely because of floating-point rounding.
  expect(ScatterPlot.create(graph({ dataPoints: [y] }), records, definitions).seriesData[0]?.symbolSize).toBeCloseTo(
    size,
  );
});

test('points without an x property are an error', () => {
  const plot = ScatterPlot.create(graph({ dataPoints: [{ propertyName: 'y' }] }), [record('a', { y: 1 })], definitions);
  expect(plot).toMatchObject({ errorText: expect.stringContaining('x-axis'), seriesData: [{ dataPoints: [] }] });
});

test('a swimlane runs from its start time to the end of its last day', () => {
  const day = new Date(2026, 2, 5);
  const view = graph({
    groupingDataPoint: [{ propertyName: 'name' }],
    startDateDataPoint: { propertyName: 'from' },
    startTimeDataPoint: { propertyName: 'at' },
    endDateDataPoint: { propertyName: 'to' },
  });
  const at = new TimeValue(8, 30);
  // All records share one `day` for both start and end, so a builder that changed it in place
  // would spoil the others; the last check guards against that.
  const records = ['a', 'b', 'c'].map((id) => record(id, { from: day, at, to: day }, { record: '#ff' }));
  const { seriesData, formatProp } = SwimlanePlot.create(view, records, definitions);
  const on = (hours: number, minutes: number) => new Date(2026, 2, 5, hours, minutes);
  expect(seriesData[0]?.swimlaneData[2]).toEqual([0.02, 'c', on(8, 30), at, on(23, 59), '#0000ff', 'c']);
  // 23:15 and 10:59 each share only the hour or the minute with 23:59, so both must match before
  // the time is hidden.
  const showsTime = [on(0, 0), on(23, 59), on(23, 15), on(10, 59)].map((date) => formatProp(date).includes(':'));
  expect(showsTime).toEqual([false, false, true, true]);
  expect(day).toEqual(on(0, 0));
});
