/*
 * Checks when the menu marks, reports and closes, all through a rendered `DropDown`. Fake timers
 * hold back the pause after a pick until a test advances them, and `open` awaits `act` so that a
 * resolver's promise settles first.
 */
import { setWindow } from '@test/drawing/setWindow';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { alert } from '@/device/alert';
import { DropDown } from '..';

jest.useFakeTimers();
const itemsUpTo = (count: number) =>
  Array.from({ length: count }, (_, index) => ({ data: index, text: `Item ${index}` }));
const open = () => act(async () => fireEvent.press(screen.getByRole('combobox')));
const rows = () => screen.queryAllByRole('menuitem');

test('a pick is marked at once, shuts out a second one, and reaches the owner after a pause', async () => {
  const onChange = jest.fn();
  const itemsResolver = jest.fn(async () => itemsUpTo(3));
  render(<DropDown text="Item 0" itemsResolver={itemsResolver} onChange={onChange} />);
  await open();
  // Both presses fall within the pause. The first one disables the rows, so the second must have
  // no effect.
  for (const name of ['Item 1', 'Item 2']) fireEvent.press(screen.getByRole('menuitem', { name }));
  expect(screen.getByRole('menuitem', { selected: true })).toHaveTextContent('Item 1');
  expect(onChange).not.toHaveBeenCalled();
  act(() => jest.advanceTimersByTime(250));
  expect(onChange.mock.calls.map(([item]) => item.data)).toEqual([1]);
  expect(rows()).toEqual([]);
  await open();
  // Opening the menu again asks for the items again.
  expect(itemsResolver).toHaveBeenCalledTimes(2);
});

test('more than 15 items, the empty one aside, bring a "Cancel" that always closes the menu', async () => {
  render(<DropDown items={itemsUpTo(15)} showEmptyItem overlayClose={false} />);
  await open();
  // The empty item makes 16 rows, but only the 15 items are counted, and 15 is not more than 15.
  expect(rows()).toHaveLength(16);
  expect(screen.queryByText('Cancel')).toBeNull();
  // The menu stays open across the new props. `overlayClose` turns off only the tap beside the
  // menu, not "Cancel".
  screen.rerender(<DropDown items={itemsUpTo(16)} overlayClose={false} />);
  fireEvent.press(screen.getByText('Cancel'));
  expect(rows()).toEqual([]);
  await open();
  expect(rows()).toHaveLength(16);
});

test('values that cannot be loaded leave a closed menu and a message', async () => {
  const showAlert = jest.spyOn(alert, 'show').mockResolvedValue();
  render(<DropDown testID="d" itemsResolver={() => Promise.reject(new Error('No connection'))} />);
  await open();
  expect(screen.queryByTestId(/d__(loading|modal)/)).toBeNull();
  expect(showAlert).toHaveBeenCalledWith('The values could not be loaded', 'No connection');
});

test('turning the device closes the menu, and a window that only gets lower does not', async () => {
  setWindow(400, 800);
  render(<DropDown items={itemsUpTo(2)} />);
  await open();
  // The width stays at 400, so the menu stays; the next change makes it 800.
  setWindow(400, 300);
  expect(rows()).toHaveLength(2);
  setWindow(800, 400);
  expect(rows()).toEqual([]);
});
