/*
 * Draws graphs from the sample server's machine figures and checks selection, filters and the
 * reading of many pages. The chart is examined through the options and props it receives, and a
 * choice is made by calling its handler, not by touching a bar. Filters are operated through the
 * visible controls, after which the ids left in each series are compared.
 */
import { act, fireEvent, screen } from '@testing-library/react-native';
import type { GraphDialogStore } from '@/core/zucore';
import { drawnChart } from '@test/device/chart';
import { drawDialog, drawDocument } from '@test/drawing/drawDocument';
import { press } from '@test/drawing/press';
import { recordPlatformProps } from '@test/drawing/recordPlatformProps';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { createMachineFigures, graphs, machineGraph } from '../../../sample-server/tenant/planning/graphs';
import sample from './GraphNode.sample.json';

/** Of each series; none while the chart is empty. */
async function shownIds() {
  // Gives one string for each series, with the "F-" cut from the ids: a series of F-2 and F-5
  // becomes '25'. The wait comes first because a filter may still be taking effect.
  await letAnswersArrive();
  if (screen.queryByText('There is nothing to show.')) return [];
  const { series } = (await drawnChart()).option as { series: { data: { id: string }[] }[] };
  return series.map(({ data }) => data.map(({ id }) => id.slice(2)).join(''));
}

test('a chosen bar selects its record, and its button opens it', async () => {
  const { server, store } = await drawDocument(sample);
  const { onChoose } = await drawnChart();
  // The handler changes the store outside a user event, so act is needed for the screen to follow
  // before the next check.
  act(() => onChoose?.({ id: 'F-2', name: 'Boiler', displayValue: '18' }));
  expect((store as GraphDialogStore).selectedRecords).toEqual({ 'F-2': true });
  await press('Open details for Boiler: 18');
  expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['F-2'] } }]);
});

test('a record that was chosen before the filter changes is selected no longer', async () => {
  const { store } = await drawDocument(sample);
  const { onChoose } = await drawnChart();
  act(() => onChoose?.({ id: 'F-2', name: 'Boiler' }));
  await press('By state');
  await press('Running');
  expect((store as GraphDialogStore).selectedRecords).toEqual({});
});

test('a view without a default action has no button', async () => {
  await drawDialog({ ...machineGraph('Bars', graphs.Bars), defaultActionId: undefined });
  const { onChoose } = await drawnChart();
  act(() => onChoose?.({ id: 'F-2', name: 'Boiler' }));
  expect(screen.queryByText(/^Open details/)).toBeNull();
});

test('codes leave their records out of all series, and come back; the filter outlasts the last record', async () => {
  await drawDocument(sample);
  await press('By state');
  // Each press switches one code. Without Running, F-2 and F-5 remain; without Stopped as well,
  // nothing does; the third press brings the running ones back and the fourth removes them again.
  for (const [code, ids] of [
    ['Running', '25'],
    ['Stopped', ''],
    ['Running', '1346'],
    ['Running', ''],
  ] as const) {
    await press(code);
    // The sample has two series, and a code must remove its records from both, so the same ids are
    // expected twice.
    expect(await shownIds()).toEqual(ids ? [ids, ids] : []);
  }
  // The chart is empty by now, yet both codes must still be offered, or the user could not bring
  // any record back.
  expect(screen.getAllByRole('checkbox', { checked: false })).toHaveLength(2);
});

test('both dates of a filter may be the same day, and show as chosen', async () => {
  await drawDialog(machineGraph('Stacked', graphs['Stacked Bars']));
  await press('By last service');
  // Both bounds get the same day. They have to stay two separate entries, which is why the date is
  // expected twice at the end.
  for (const bound of ['From', 'To']) {
    fireEvent.press(screen.getByLabelText(new RegExp(`^${bound}`)));
    fireEvent.changeText(screen.getByLabelText('Pick a date'), '2026-03-24');
    await press('Confirm');
  }
  await press('Close');
  expect(await shownIds()).toEqual(['3', '3']);
  await press('By last service');
  expect(screen.getAllByText('3/24/26')).toHaveLength(2);
});

test.each([
  { count: 6, typed: { From: '4,5', To: '15' }, ids: '35' },
  { count: 6, typed: { To: '' }, ids: '12345' },
  { count: 1, typed: { From: '5' }, ids: '' },
])('of $count records the numbers $typed leave "$ids"', async ({ count, typed, ids }) => {
  // Only the first figures up to the count are served. With a single record, a lower bound of 5
  // leaves an empty chart, for which shownIds gives an empty list.
  await drawDialog(machineGraph('Points', graphs.Points, createMachineFigures().slice(0, count)));
  await press('By age');
  for (const [label, text] of Object.entries(typed)) fireEvent.changeText(screen.getByLabelText(label), text);
  await press('Close');
  expect(await shownIds()).toEqual(ids ? [ids] : []);
});

const many = (length: number) => Array.from({ length }, (_, planned) => ({ id: `F-${planned}`, planned }));

test('a graph of many pages is loading until the last is in, and its plot is built once', async () => {
  const graph = recordPlatformProps('graph');
  const { server, store } = await drawDialog(machineGraph('Bars', graphs.Bars, many(1200)), graph.install);
  await letAnswersArrive();
  // Causes another drawing after all pages are in, to show that it reuses the plot already built.
  act(() => store.setRefreshTriggerByTimer(true));
  const plots = graph.Component.mock.calls.flatMap(([props]) => ('seriesData' in props ? [props.seriesData] : []));
  // The set compares by identity, so a single entry means that each drawing received the very same
  // series. The check below makes sure that there was more than one drawing to compare.
  expect([...new Set(plots)]).toMatchObject([[{ dataPoints: { length: 1200 } }, {}]]);
  expect(plots.length).toBeGreaterThan(1);
  expect(server.requests('POST records')).toHaveLength(3);
});

test.each(['fails', 'is left'])('a graph that %s asks for no further page', async (fate) => {
  // Stays a function without effect in the failing case, so that release can be called in both.
  let release = () => {};
  const { server, onError } = await drawDialog(machineGraph('Bars', graphs.Bars, many(1200)), ({ faults }) => {
    // The first request passes and the second is cut, hence two requests and one error. In the
    // other case the first is held until the screen is gone, so its answer must not lead to a
    // second.
    if (fate === 'fails') faults.cut('POST records', { skip: 1 });
    else release = faults.hold('POST records');
  });
  if (fate !== 'fails') screen.unmount();
  release();
  await letAnswersArrive();
  expect(server.requests('POST records')).toHaveLength(fate === 'fails' ? 2 : 1);
  expect(onError.mock.calls).toMatchObject(fate === 'fails' ? [[{ title: 'Error requesting more records' }]] : []);
});

test('a swimlane graph says that it is not supported', async () => {
  await drawDialog(machineGraph('Swimlanes', graphs.Swimlanes));
  expect(screen.getByText('A Swimlane view is not currently supported.')).toBeOnTheScreen();
});
