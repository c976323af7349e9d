/*
 * Checks that a popup menu opens, closes and reports presses in the right order, and that
 * `placeMenu` keeps it inside the window. The first tests open the menu through its ref handle, a
 * later one through a trigger button. The last calls `placeMenu` directly with plain numbers.
 */
import '@/core/startup/AppBootstrap';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { createRef } from 'react';
import { ThemedButton } from '@/components/platform/buttons/ThemedButton';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { ContextMenuItem } from './ContextMenuItem';
import { placeMenu } from './placeMenu';
import { PopupContextMenu, type PopupContextMenuHandle } from './PopupContextMenu';

const entry = new MenuSpec('open', 'D1', null, 'Open');

// A heading has no press handler of its own, so the tap climbs to the pressable around the rows,
// which closes the menu without a choice.
test.each([
  { target: () => screen.getByText('Open'), name: 'a row', choices: [{ id: 'open', value: entry }] },
  { target: () => screen.getByTestId('popup__overlay'), name: 'the overlay', choices: [] },
  { target: () => screen.getByText('More'), name: 'a heading', choices: [] },
])('a tap on $name closes the menu', ({ target, choices }) => {
  const menu = createRef<PopupContextMenuHandle>();
  const [onPress, onMenuHidden] = [jest.fn(), jest.fn()];
  render(
    <PopupContextMenu ref={menu} onMenuHidden={onMenuHidden}>
      {[entry, MenuSpec.newSeparator('More')].map((each) => ContextMenuItem.asMenuItem(each, onPress))}
    </PopupContextMenu>,
  );
  expect(screen.toJSON()).toBeNull();
  act(() => menu.current?.show());
  fireEvent.press(target());
  // `flat` joins the arguments of all calls into one list. An empty list therefore means no call,
  // and a single item means one call with that item.
  expect(onPress.mock.calls.flat()).toMatchObject(choices);
  expect(onMenuHidden).toHaveBeenCalledTimes(1);
  expect(screen.toJSON()).toBeNull();
});

test('a menu with two separators gives no row the place of another', () => {
  // React reports clashing keys through `console.error`, so silence shows that the rows were told
  // apart.
  const complain = jest.spyOn(console, 'error');
  const menu = createRef<PopupContextMenuHandle>();
  render(
    <PopupContextMenu ref={menu}>
      {['Parts', 'Tools'].map((heading) => ContextMenuItem.asMenuItem(MenuSpec.newSeparator(heading)))}
    </PopupContextMenu>,
  );
  act(() => menu.current?.show());
  expect(screen.getAllByText(/./)).toHaveLength(2);
  expect(complain).not.toHaveBeenCalled();
});

test('the trigger and the row keep their own presses, and the menu hears of the row after them', () => {
  const heard: unknown[] = [];
  const trigger = <ThemedButton buttonText="More" onPress={({ buttonText }) => heard.push(buttonText)} />;
  render(
    <PopupContextMenu TriggerComponent={trigger} onMenuItemPress={(item) => heard.push(item)}>
      <ContextMenuItem text="Open" onPress={() => heard.push('row')} />
    </PopupContextMenu>,
  );
  fireEvent.press(screen.getByText('More'));
  fireEvent.press(screen.getByText('Open'));
  expect(heard).toMatchObject(['More', 'row', { text: 'Open' }]);
});

// In the first case the trigger's centre, 378, lies right of 200, so the menu hangs from the right
// edge: 400 - 356 - 44 = 0, raised to the margin of 8. Its height is 800 - 44 - 8 - 30 = 718. In
// the last two the trigger is 680 high and would leave almost no room, so the offset stops at 422
// and the menu covers part of it.
test.each([
  { x: 356, y: 0, place: { top: 44, right: 8, maxHeight: 718, maxWidth: 384 } },
  { x: 20, y: 700, place: { bottom: 100, left: 20, maxHeight: 648, maxWidth: 372 } },
  { x: 20, y: 50, height: 680, place: { top: 422, left: 20, maxHeight: 340, maxWidth: 372 } },
  { x: 20, y: 90, height: 680, place: { bottom: 422, left: 20, maxHeight: 326, maxWidth: 372 } },
])('a menu whose trigger is at $x, $y stays inside the window, clear of its bars', ({ x, y, height = 44, place }) => {
  const insets = { top: 44, bottom: 30, left: 0, right: 0 };
  expect(placeMenu({ x, y, width: 44, height }, { width: 400, height: 800 }, insets)).toEqual(place);
});
