/*
 * Draws the test screens by name and checks how they behave over time, with a server whose log and
 * faults the tests control and a clock that they move by hand. Time stands still between calls of
 * pass, so a test can act while a request is still on its way.
 */
import { startApp } from '@test/app/startApp';
import { controlClock } from '@test/time/controlClock';
import { act, render, screen } from '@testing-library/react-native';
import { spy } from 'mobx';
import type { ReactNode } from 'react';
import { Text } from 'react-native';
import { VirtualList } from '@/components/platform/lists/VirtualList';
import { constants, rootStore } from '@/core/zucore';
import { ComponentWithIcon } from './fields/ComponentWithIcon';

const pass = controlClock();
/**
 * Required on call, so that the first test can watch the loading itself; a static import would
 * have run it before the test began.
 */
const load = (): typeof import('.') => require('.');

function show(name: string) {
  const Screen = load().testComponents[name]!;
  render(<Screen />);
}

const list = () => screen.UNSAFE_getByType(VirtualList).props;
/**
 * Calls the list's handler in place of scrolling. The void keeps a returned promise from act,
 * which would otherwise have to be awaited.
 */
const nearTheEnd = () => act(() => void list().onEndNear());

test('loading the screens asks nobody, starts no timer and changes no store of the app', async () => {
  const server = await startApp();
  await pass(1000);
  // Counted after the start of the app, so that its own timers do not matter.
  const timers = jest.getTimerCount();
  const changed = new Set<string>();
  // Some spy events carry no debugObjectName, hence the check.
  const stop = spy((event) => 'debugObjectName' in event && changed.add(event.debugObjectName));
  load();
  stop();
  expect(jest.getTimerCount()).toBe(timers);
  // Gives a request begun by the loading the chance to reach the log.
  await pass(0);
  expect(server.log).toEqual([]);
  expect([...changed].filter((name) => /^(Ui|Session|Settings|Cache|Theme)Store/.test(name))).toEqual([]);
});

const ids = () => list().items.map(({ id }: { id: string }) => Number(id));
const counting = (first: number, length: number) => Array.from({ length }, (_, index) => first + index);

test.each([
  { name: 'TestRUKWorkPackageListPage', firstId: 0 },
  { name: 'TestCompactList', firstId: 1 },
])('$name ends after 1000 people, counted from $firstId', async ({ name, firstId }) => {
  await startApp();
  show(name);
  // If a page holds 40 rows, as in the test below, 1000 rows take 25 pages, and 27 rounds also ask
  // beyond the end.
  for (let page = 0; page < 27; page++) {
    await pass(0);
    nearTheEnd();
  }
  await pass(0);
  expect(ids()).toEqual(counting(firstId, 1000));
});

test('a page is asked for once while it is on its way, and again when it has failed', async () => {
  const server = await startApp();
  show('TestListPage');
  await pass(0);
  const { length } = ids();
  // Forgets the requests made on opening, so that the last check sees just those of the loop.
  server.log.length = 0;
  server.faults.cut('*');
  // In the first round the request is cut and the rows stay; in the second it succeeds and adds
  // 40. Four calls thus leave two entries in the log.
  for (const rows of [length, length + 40]) {
    nearTheEnd();
    nearTheEnd();
    await pass(0);
    expect(ids()).toEqual(counting(0, rows));
  }
  expect(server.log).toMatchObject([{ status: 'cut' }, { status: 200 }]);
});

test('the progress is full after 2500 ms and empty after 3000, and its timer ends with the screen', async () => {
  const percent = () => screen.getByRole('progressbar').props['aria-valuenow'];
  // Both spies must be in place before the screen is shown, or its interval would be missed.
  const started = jest.spyOn(global, 'setInterval');
  const ended = jest.spyOn(global, 'clearInterval');
  show('TestProgressFormPage');
  await pass(2500);
  expect(percent()).toBe(100);
  await pass(500);
  expect(percent()).toBe(0);
  screen.unmount();
  expect(ended).toHaveBeenCalledWith(started.mock.results[0]!.value);
});

test('the busy status is not stored on the device, and goes with its screen', () => {
  const busy = () => rootStore.uiStore.getValueForUIObject('1', constants.ui.GLOBAL_SDK_BUSY);
  show('TestLoadingStatus');
  expect(busy()).toBeDefined();
  expect(JSON.stringify(rootStore.cacheStore.cacheData)).not.toContain('Performing');
  screen.unmount();
  expect(busy()).toBeUndefined();
});

test('a control with a place for an accessory draws the icon itself', () => {
  const Field = ({ renderAccessory }: { renderAccessory?: () => ReactNode }) => (
    <Text>field {renderAccessory?.()}</Text>
  );
  // The type is gone at run time; propTypes leaves a trace of the property that other code can
  // read.
  Field.propTypes = { renderAccessory: () => null };
  render(<ComponentWithIcon BaseComponent={<Field />} IconComponent={<Text>icon</Text>} />);
  expect(screen.getByText('field icon')).toBeOnTheScreen();
});
