/*
 * Draws list rows, whole lists, menus and property sections, presses their parts and compares what
 * the owner is told and which texts are shown. The callbacks' full call lists are compared, so a
 * surplus call or argument fails just as a missing one does. Rows and lists draw on two shared
 * items.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { FlatList, StyleSheet, Text } from 'react-native';
import { setWindow } from '@test/drawing/setWindow';
import { shownTexts } from '@test/drawing/shownTexts';
import { e } from '@test/fixtures/coreCases';
import { PavList, PavListItem, PavMenuItem, PavPropertySection, PavUserMenu, PavUserMenuItem } from '..';
import { PavToggleCore } from '../choices/PavToggleCore';

/**
 * The items differ in each field, so a text or an id is enough to tell which row was meant.
 */
const [pump, tank] = [
  { id: 1, name: 'Pump', hall: 'A' },
  { id: 2, name: 'Tank', hall: 'B' },
];

// The second column has one entry for each part pressed that reports something. Plain rows have no
// checkbox, hence the single 'select'; with multiselect active the text and the checkbox are both
// pressed, hence two entries. A disabled row reports nothing from either.
test.each([
  [{}, ['select']],
  [{ isMultiselectActive: true }, ['toggle', 'toggle']],
  [{ isMultiselectActive: true, isMultiselectEnabled: false }, ['select', 'select']],
  [{ isMultiselectActive: true, isDisabled: true }, []],
])('presses on a row with %j, and on its checkbox, tell %j', (props, reports) => {
  // Both callbacks write to one array, so a press that both selected and toggled would show up as
  // an extra entry.
  const told: unknown[] = [];
  const tell = (name: string) => (item: object) => told.push([name, item]);
  render(
    <PavListItem
      item={pump}
      primaryTextAccessor="name"
      onSelect={tell('select')}
      onToggle={tell('toggle')}
      {...props}
    />,
  );
  // The `queryAll` form gives an empty array for a row without a checkbox, where `getAll` would
  // throw.
  for (const part of [screen.getByText('Pump'), ...screen.UNSAFE_queryAllByType(PavToggleCore)])
    fireEvent.press(part, e);
  expect(told).toEqual(reports.map((name) => [name, pump]));
});

test('the action of a row is no press on it', () => {
  const [action, onSelect] = [jest.fn(), jest.fn()];
  render(<PavListItem item={pump} action={action} actionIconName="trash" onSelect={onSelect} />);
  // The action gets the item as its one argument, and the empty second list shows that the press
  // did not reach the row as well.
  fireEvent.press(screen.getByLabelText('trash'), e);
  expect([action.mock.calls, onSelect.mock.calls]).toEqual([[[pump]], []]);
});

test('a row without an item has only its first line', () => {
  render(<PavListItem primaryTextAccessor={() => 'Home'} secondaryTextAccessor={() => 'Second'} />);
  expect(shownTexts()).toEqual(['Home']);
});

test('a list marks the row that its owner names, and tells of a press', () => {
  const onSelectedIdChange = jest.fn();
  // The mark belongs to the owner: pressing Tank reports id 2, yet Pump stays marked until the
  // list is drawn again with 2.
  const list = (selectedId: number) => (
    <PavList
      items={[pump, tank]}
      idAccessor="id"
      primaryTextAccessor="name"
      tertiaryTextAccessor="hall"
      {...{ selectedId, onSelectedIdChange }}
    />
  );
  render(list(1));
  fireEvent.press(screen.getByText('Tank'));
  expect(onSelectedIdChange.mock.calls).toEqual([[2]]);
  // `getByRole` throws on several matches, so this also proves that just one row is marked.
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('PumpA');
  screen.rerender(list(2));
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('TankB');
});

test('a list is a bordered column only while a tablet lies on its side', () => {
  const maxWidth = () => StyleSheet.flatten(screen.UNSAFE_getByType(FlatList).props.style).maxWidth;
  setWindow(1024, 768);
  render(<PavList />);
  expect(maxWidth()).toBe(768);
  // Nothing is rendered again by hand here, so the list has to follow the change of window by
  // itself.
  setWindow(768, 1024);
  expect(maxWidth()).toBeUndefined();
});

test('a menu item leaves its action to the owner', () => {
  const [item, onSelect] = [{ text: 'Export', action: jest.fn() }, jest.fn()];
  render(<PavMenuItem item={item} onSelect={onSelect} />);
  fireEvent.press(screen.getByText('Export'), e);
  expect([onSelect.mock.calls, item.action.mock.calls]).toEqual([[[item, e]], []]);
});

test('a user menu unfolds its entries and no other children', () => {
  const onClick = jest.fn();
  // The entry sits in a nested array on purpose: it must still be found, while the plain text
  // beside it is left out.
  render(
    <PavUserMenu text="Ada">
      <Text>Stranger</Text>
      {[<PavUserMenuItem key="out" text="Sign out" onClick={onClick} />]}
    </PavUserMenu>,
  );
  expect(shownTexts()).toEqual(['Ada']);
  fireEvent.press(screen.getByText('Ada'));
  expect(shownTexts()).toEqual(['Ada', 'Sign out']);
  fireEvent.press(screen.getByText('Sign out'), e);
  // One call with an empty argument list: the press event is not passed on to the owner.
  expect(onClick.mock.calls).toEqual([[]]);
});

// Without `isCollapsible` a press changes nothing, so a section that starts collapsed stays
// closed.
test.each([
  [{}, true, true],
  [{ isCollapsible: true }, true, false],
  [{ defaultCollapsed: true }, false, false],
  [{ defaultCollapsed: true, isCollapsible: true }, false, true],
])('a property section with %j is open: %s, and after a press: %s', (props, before, after) => {
  const textsIf = (isOpen: boolean) => ['Pump', ...(isOpen ? ['Flow', '12'] : [])];
  render(<PavPropertySection name="Pump" data={{ Flow: '12' }} {...props} />);
  expect(shownTexts()).toEqual(textsIf(before));
  fireEvent.press(screen.getByText('Pump'));
  expect(shownTexts()).toEqual(textsIf(after));
});
