/*
 * Checks the list as it is rendered: which texts show in each loading state, how few rows are
 * drawn, and what the touches on rows report. The timers are fake, so the delay that tells a tap
 * from a double tap passes when `wait` moves the clock. `list` builds the element with three
 * default rows, and `listen` supplies handlers that write their reports into one array, so that
 * the order of the reports is checked too.
 */
import '@test/app/strings';
import { reachableTexts } from '@test/drawing/shownTexts';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { observable, runInAction } from 'mobx';
import { ScrollView, StyleSheet, Text } from 'react-native';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { BaseList, type BaseListProps } from './BaseList';

type Item = { id: string };
const items = (...ids: string[]) => ids.map((id) => ({ id }));
const list = (props: BaseListProps<Item>) => (
  <BaseList
    listData={items('a', 'b', 'c')}
    keyExtractor={({ id }) => id}
    onRenderItem={({ item }) => <Text>{item.id}</Text>}
    {...props}
  />
);
/**
 * `act` lets React apply the state changes that the timers cause before the next line reads the
 * screen.
 */
const wait = (time: number) => act(() => jest.advanceTimersByTime(time));
const tap = (text: string) => fireEvent.press(screen.getByText(text));

function listen() {
  const heard: string[] = [];
  const hear = (kind: string) => (row: { objectId: string }) => heard.push(`${kind} ${row.objectId}`);
  const onSelectionToggle = (id: string) => heard.push(`toggle ${id}`);
  return { heard, onSelectionToggle, onPress: hear('tap'), onLongPress: hear('hold'), onDoublePress: hear('double') };
}

beforeEach(() => {
  jest.useFakeTimers();
});

// With `hasMore` the loading text takes the place of the last row, so c is missing; during a
// refresh it stands below all three. The empty list shows nothing yet, because its sign waits 150
// ms and the clock stands still.
test.each([
  { props: { listData: [], hasMore: true }, shown: [] },
  { props: { listData: null }, shown: ['No records found...'] },
  { props: { hasMore: true }, shown: ['a', 'b', 'Loading list...'] },
  { props: { hasMore: true, isRefreshing: true }, shown: ['a', 'b', 'c', 'Loading list...'] },
  { props: { isRefreshing: true, isRefreshTriggeredByTimer: true }, shown: ['a', 'b', 'c'] },
])('$props shows $shown', ({ props, shown }) => {
  render(list(props));
  expect(reachableTexts()).toEqual(shown);
});

test('a long list draws only the rows near the window', () => {
  render(list({ listData: Array.from({ length: 10_000 }, (_, index) => ({ id: String(index) })) }));
  wait(100);
  expect(screen.getAllByRole('row').length).toBeLessThan(40);
});

test('a row that turning the device puts out of sight stays while its signature pad is open', () => {
  render(list({ listData: Array.from({ length: 99 }, (_, index) => ({ id: String(index) })) }));
  const turn = () => {
    fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout', { nativeEvent: { layout: { height: 50 } } });
    wait(100);
  };
  // Taken before the turn: a window of 50 points would otherwise drop row 9 at once, as it does
  // when `closePad` runs.
  const closePad = layoutHold.take();
  turn();
  expect(screen.getByText('9')).toBeOnTheScreen();

  act(closePad);
  expect(screen.queryByText('9')).not.toBeOnTheScreen();
});

test('colours alternate, and selecting draws that row alone', () => {
  const selected = observable<Record<string, boolean>>({});
  const onRenderItem = jest.fn(() => null);
  render(list({ selected, onRenderItem, alternatingColors: 'white, grey', selectedUnderlayColor: 'blue' }));
  // Forgets the first drawing, so that the count below covers the change of selection alone.
  onRenderItem.mockClear();
  act(() => runInAction(() => void (selected.c = true)));
  // Row c has index 2 and would be white again, since 2 % 2 is 0, but the selected colour goes
  // first.
  expect(screen.getAllByRole('row').map((row) => StyleSheet.flatten(row.props.style).backgroundColor)).toEqual([
    'white',
    'grey',
    'blue',
  ]);
  expect(onRenderItem).toHaveBeenCalledTimes(1);
});

test.each([
  { disabled: false, expected: ['toggle a', 'tap a', 'toggle b', 'hold b'] },
  { disabled: true, expected: [] },
])('touches are reported at once unless disabled: $disabled', ({ disabled, expected }) => {
  const { heard, ...reports } = listen();
  // Without a double press handler there is no second tap to wait for, so the reports come without
  // moving the clock.
  render(list({ ...reports, disabled, onDoublePress: undefined }));
  tap('a');
  fireEvent(screen.getByText('b'), 'longPress');
  expect(heard).toEqual(expected);
});

// A second tap on the same row after 200 ms turns both into one double. A tap on another row does
// not, and a is still reported before b.
test.each([
  { second: 'a', pause: 200, expected: ['double a'] },
  { second: 'a', pause: 400, expected: ['toggle a', 'tap a', 'toggle a', 'tap a'] },
  { second: 'b', pause: 200, expected: ['toggle a', 'tap a', 'toggle b', 'tap b'] },
])('a tap on a, and after $pause ms on $second', ({ second, pause, expected }) => {
  const { heard, ...reports } = listen();
  render(list(reports));
  tap('a');
  wait(pause);
  tap(second);
  wait(300);
  expect(heard).toEqual(expected);
});

test('a waiting tap stays with its item when the list changes, and ends with the page', () => {
  const { heard, ...reports } = listen();
  render(list(reports));
  tap('c');
  // Moves c from index 2 to 0 while its tap is waiting; the report must still name c.
  screen.rerender(list({ ...reports, listData: items('c', 'x') }));
  wait(300);
  tap('x');
  screen.unmount();
  wait(300);
  expect(heard).toEqual(['toggle c', 'tap c']);
});
