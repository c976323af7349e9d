/*
 * Renders the list with two records and checks what taps, long presses and the selection tray
 * report. `show` mounts it with handlers that write their calls into the array it returns, and a
 * test replaces single props through `own`.
 */
import '@test/app/strings';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Text } from 'react-native';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import type { DefaultListProps } from '@/quarl/platform/listProps';
import { Record } from '@/sdk';
import { DefaultList } from './DefaultList';

function show(own: Partial<DefaultListProps> = {}) {
  const heard: string[] = [];
  const props: Partial<DefaultListProps> = {
    records: ['a', 'b'].map((id) => new Record(id, [])),
    keyExtractor: ({ id }) => id,
    onRenderItem: ({ item }) => <Text>{item?.id}</Text>,
    availableMenuItems: [new MenuSpec('approve', 'list', null, 'Approve')],
    onChooseItem: (id) => heard.push(`choose ${id}`),
    onSelectItem: (id) => heard.push(`select ${id}`),
    onMenuAction: ({ id }) => heard.push(`perform ${id}`),
    onChooseNone: () => heard.push('none'),
    onRequestMore: () => {},
    ...own,
  };
  render(<DefaultList {...(props as DefaultListProps)} />);
  return heard;
}

beforeEach(() => {
  jest.useFakeTimers();
});

// A tap is held back until no second one has followed, hence the 300 ms before the check. Two taps
// report nothing, because the list answers a double press with an empty function.
test.each([
  { taps: 1, xStyle: {}, expected: ['choose a'] },
  { taps: 2, xStyle: {}, expected: [] },
  { taps: 1, xStyle: { disableItemTaps: true }, expected: [] },
])('$taps taps with $xStyle report $expected', ({ taps, xStyle, expected }) => {
  const heard = show({ xStyle });
  for (let tap = 0; tap < taps; tap++) fireEvent.press(screen.getByText('a'));
  act(() => jest.advanceTimersByTime(300));
  expect(heard).toEqual(expected);
});

test('a long press selects the record and offers the actions', () => {
  const heard = show();
  // Selecting comes before the menu opens, so `select b` stands ahead of the action's report.
  fireEvent(screen.getByText('b'), 'longPress');
  fireEvent.press(screen.getByRole('menuitem', { name: 'Approve' }));
  expect(heard).toEqual(['select b', 'perform approve']);
});

test('the tray counts from two selected records on, and clears them', () => {
  // Only true entries count: here that is one, too few for the tray, and below `a` and `c` make 2.
  show({ recordsSelectionState: { a: true, b: false } });
  expect(screen.queryByText(/You have selected/)).toBeNull();

  // Renders a second list; from here on `screen` means this one.
  const heard = show({ recordsSelectionState: { a: true, b: false, c: true } });
  expect(screen.getByText('You have selected 2 items')).toBeVisible();
  fireEvent.press(screen.getByRole('button', { name: 'Clear selection' }));
  expect(heard).toEqual(['none']);
});
