/*
 * Shows one table of machine figures as many kinds of graph. A table of tuples becomes rows,
 * machineGraph puts the rows into a list with a graph view, and each entry of graphs supplies the
 * members that make its graph differ. The members refer to columns by property name, so a renamed
 * column must be changed in the tuples' mapping, the fields and the graphs together.
 */
import type * as wire from '../../../src/sdk/wire';
import { code, details, field, list, open, type Row, rowAction } from '../../declare';
import { tag } from '../../tag';

const [running, stopped] = [code('RUN', 'Running'), code('STOP', 'Stopped')];

/**
 * The order is name, state, last service, planned, unplanned, age and weight, and the mapping
 * below relies on it. The nulls and the name with markup characters give the graphs uneven input
 * to draw.
 */
const figures = [
  ['Pump', running, '2026-01-12', 42, 12, 4, 1.5],
  ['Boiler', stopped, '2026-02-03', 18, 30, 19, 3],
  ['Crane', running, '2026-03-24', 27, 8, 11, 2],
  ['Fan A & <b>', running, '2026-05-08', 9, 5, 2, null],
  ['Mixer', stopped, '2026-06-17', 33, 21, 15, 2.5],
  ['Press', running, '2026-08-29', null, null, 7, 1],
] as const;

/**
 * Ids count from 1 in table order, so Pump is F-1 and Press is F-6.
 */
export const createMachineFigures = (): Row[] =>
  figures.map(([name, state, serviced, planned, unplanned, age, weight], index) => ({
    id: `F-${index + 1}`,
    name,
    state,
    serviced,
    planned,
    unplanned,
    age,
    weight,
  }));

const fields = {
  name: field.text('Machine'),
  state: field.code('State', { choices: [running, stopped] }),
  serviced: field.date('Last service'),
  planned: field.integer('Planned hours'),
  unplanned: field.integer('Unplanned hours'),
  age: field.integer('Age'),
  weight: field.decimal('Weight'),
};

/**
 * The type is left out because machineGraph sets it itself.
 */
type Members = Omit<Partial<wire.GraphView>, 'type'>;

/**
 * The members are spread last, so a graph may replace the identity data point. Without rows from
 * the caller, each call makes its own.
 */
export const machineGraph = (title: string, members: Members, rows = createMachineFigures()) =>
  list({
    name: title.replace(/\W/g, ''),
    title,
    fields,
    // The same array is handed out on each call, so changes to its rows survive a refresh.
    rows: () => rows,
    defaultActionId: 'open',
    actions: [rowAction('open', 'Open', (row) => open(details({ name: 'Figures', title: 'Figures', fields, row })))],
    view: { type: tag('Graph'), identityDataPoint: [{ propertyName: 'name' }], ...members },
  });

/**
 * Also the base for Points and Bubbles, which add the age as the x axis: Pump then lies at age 4
 * and 42 hours.
 */
const planned = { propertyName: 'planned', legendKey: 'Planned', seriesColor: '#2a7ab0' };
const unplanned = { propertyName: 'unplanned', legendKey: 'Unplanned', seriesColor: '#e8963a' };
/**
 * Copies both series with the plot type added, so the shared constants stay unchanged: both('BAR')
 * gives a planned and an unplanned bar series.
 */
const both = (plotType: wire.GraphDataPoint['plotType']) => [planned, unplanned].map((one) => ({ ...one, plotType }));
/**
 * Wrapped in an object so that a graph can spread it in, or leave it out and have no filter.
 */
const filter = (propertyName: string, legendKey: string) => ({ filterDataPoints: [{ propertyName, legendKey }] });
const byMachine = { xAxisLabel: 'Machine', yAxisLabel: 'Hours' };
const byAge = { xAxisLabel: 'Age in years', yAxisLabel: 'Hours', displayQuadrantLines: true };

/** One graph of each plot type, by its title. */
export const graphs = {
  Bars: { ...byMachine, ...filter('state', 'By state'), dataPoints: both('BAR') },
  'Stacked Bars': { ...byMachine, ...filter('serviced', 'By last service'), dataPoints: both('STACKED_BAR') },
  Lines: { ...byMachine, dataPoints: both('LINE') },
  Pie: { graphType: 'GRAPH_TYPE_PIE', dataPoints: [{ propertyName: 'planned' }] },
  Donut: { dataPoints: ['planned', 'unplanned'].map((propertyName) => ({ propertyName, plotType: 'DONUT' })) },
  Points: { ...byAge, ...filter('age', 'By age'), dataPoints: [{ ...planned, plotType: 'SCATTER', xAxisName: 'age' }] },
  Bubbles: { ...byAge, dataPoints: [{ ...planned, plotType: 'BUBBLE', xAxisName: 'age', bubbleRadiusName: 'weight' }] },
  Swimlanes: {
    groupingDataPoint: [{ propertyName: 'state' }],
    startDateDataPoint: { propertyName: 'serviced' },
    endDateDataPoint: { propertyName: 'serviced' },
  },
} satisfies Record<string, Members>;
