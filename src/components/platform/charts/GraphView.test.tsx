/*
 * Draws charts from real plots in a started app and checks what the user meets: the theme's
 * colours, and filters whose dates and numbers are written in the user's language. Theme and
 * locale are global, so each test sets those it depends on before it draws.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { rootStore } from '@/core/stores/rootStore';
import { BaseTheme } from '@/core/theme/BaseTheme';
import { BarPlot } from '@/quarl/nodes/graph/plots';
import { Brisvane, DateValue, Graph, Property, PropertyDef, Record as DataRecord, ZuLocale } from '@/sdk';
import { startApp } from '@test/app/startApp';
import { drawnChart } from '@test/device/chart';
import { press } from '@test/drawing/press';
import { GraphView } from './GraphView';

beforeAll(startApp);
// The locale belongs to the whole SDK, not to a drawn chart, so it is cleared once the tests here
// are done.
afterAll(() => {
  Brisvane.locale = null;
});

const events = { onSelectItem: jest.fn(), onFilterPress: jest.fn() };

test("a chart takes the tenant's text colour, and its filter that of his buttons", async () => {
  rootStore.themeStore.setTheme(new BaseTheme({ colors: { fontDefault: '#eeeeee', buttons: '#ffaa00' } }));
  const seriesData = [{ dataPoints: [{ axisLabel: 'Pump', value: 1 }] }];
  // The empty graph yields a complete plot, and the properties after the spread replace its series
  // and switch the filter on.
  const plot = { ...BarPlot.create(new Graph(), [], []), seriesData, filterable: true, filterLabel: 'By age' };
  render(<GraphView isLoading={false} isReadMode plotType={Graph.PLOT_TYPE_BAR} {...events} {...plot} />);
  expect((await drawnChart()).textColor).toBe('#eeeeee');
  expect(screen.getByText('By age')).toHaveStyle({ color: '#ffaa00' });
});

test('in German a chart is filtered by dates that are written as in its records', async () => {
  Brisvane.locale = new ZuLocale('de');
  const view = Object.assign(new Graph(), {
    dataPoints: [{ propertyName: 'age' }],
    filterDataPoints: [{ propertyName: 'due', legendKey: 'By date' }],
  });
  const definition = PropertyDef.fromJSON({ propertyName: 'due', propertyType: 'string', format: 'date' });
  // Months count from 0 in a JavaScript Date, so 3 is April and the German text is 3.4.2024.
  const records = [new DataRecord('a', [new Property('due', new DateValue(new Date(2024, 3, 3)))])];
  const plot = BarPlot.create(view, records, [definition]);
  render(<GraphView isLoading={false} isReadMode plotType={Graph.PLOT_TYPE_BAR} {...events} {...plot} />);
  await press('By date');
  expect(screen.getByText('3.4.2024')).toBeVisible();
});

// German swaps the two signs: 1250,5 has a decimal comma, and the dot in 1.500 separates
// thousands. A percentage is kept as a fraction, so 0.25 shows as 25 and a typed 30 comes back as
// 0.3.
test.each([
  { language: 'en', format: 'decimal', age: 1250.5, shown: '1250.5', typed: '1,500', from: 1500 },
  { language: 'de', format: 'decimal', age: 1250.5, shown: '1250,5', typed: '1.500', from: 1500 },
  { language: 'en', format: 'percent', age: 0.25, shown: '25', typed: '30', from: 0.3 },
])('in $language the $format from which a filter keeps records is typed as in a field', async (row) => {
  Brisvane.locale = new ZuLocale(row.language);
  const view = Object.assign(new Graph(), {
    dataPoints: [{ propertyName: 'age' }],
    filterDataPoints: [{ propertyName: 'age', legendKey: 'By age' }],
  });
  const definition = PropertyDef.fromJSON({ propertyName: 'age', propertyType: 'decimal', format: row.format });
  const records = [new DataRecord('a', [new Property('age', row.age)])];
  const plot = BarPlot.create(view, records, [definition]);
  render(<GraphView isLoading={false} isReadMode plotType={Graph.PLOT_TYPE_BAR} {...events} {...plot} />);

  await press('By age');
  // There is only one record, so the filter starts from that record's own age.
  expect(screen.getByLabelText('From')).toHaveDisplayValue(row.shown);
  fireEvent.changeText(screen.getByLabelText('From'), row.typed);
  await press('Close');
  // The mock is shared by the rows, so the last call is the one that counts. The filter must carry
  // a number, not the typed text.
  expect(events.onFilterPress.mock.lastCall?.[1].filter.code).toEqual([row.from, '']);
});
