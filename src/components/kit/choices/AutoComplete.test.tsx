/*
 * Drives the field as a user would: a press on the combobox opens the window, text goes in through
 * the "Search" field or the combo box's own label, and rows are found by their menu role. The
 * cases cover marking by key, search by words, Enter on a single fit, what a combo box reports,
 * and when a press on fresh items counts. The async helpers await `act`, so items that come from a
 * promise are drawn before the next line runs.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { presses } from '@/device/strayPress/presses';
import { AutoComplete, type Suggestion } from '..';

jest.useFakeTimers();
/**
 * Two items share a text, so only the key can tell them apart. "Valve" is the one item that holds
 * "va".
 */
const items = [
  { key: 'N', text: 'Pump' },
  { key: 'S', text: 'Pump' },
  { key: 'V', text: 'Valve' },
];
const open = () => act(async () => fireEvent.press(screen.getByRole('combobox')));
const type = (label: string, text: string) => act(async () => fireEvent.changeText(screen.getByLabelText(label), text));
const rows = () => screen.queryAllByRole('menuitem');

test('items of the same text are told apart, and the empty item empties the field', async () => {
  const onSelect = jest.fn();
  const emptyItem = { key: '', text: '(empty)' };
  render(
    <AutoComplete
      text="Pump"
      selectedKey="S"
      emptyItem={emptyItem}
      itemsResolver={async () => items}
      onSelect={onSelect}
    />,
  );
  await open();
  // The empty item is row 0 and the items follow, so key "S" stands at row 2. A comparison by text
  // would mark row 1 as well.
  expect(rows().map((row) => row.props.accessibilityState.selected)).toEqual([false, false, true, false]);
  fireEvent.press(screen.getByText('(empty)'));
  expect(onSelect).toHaveBeenCalledWith(emptyItem);
  // Proves two things at once: the window with its rows is gone, and the field shows no text
  // rather than "(empty)".
  expect(screen.queryByText(/Pump|empty/)).toBeNull();
});

test('a long list is searched word by word', async () => {
  render(
    <AutoComplete items={Array.from({ length: 500 }, (_, index) => ({ key: `${index}`, text: `Station ${index}` }))} />,
  );
  await open();
  // The words may come in any order and case. With 500 items the list is long enough to have a
  // search field.
  await type('Search', '499 STAT');
  expect(screen.getByRole('menuitem')).toHaveTextContent('Station 499');
});

// "4" picks Station 4 although 14 and 40 hold the digit too. "60" occurs only inside 600, "T-9"
// only inside "T-90", "V-8" runs on into "V-8A", and "T-7" is the tail of "FT-7", so none of these
// picks anything. "T-5" fits one station whole, and "FT-5" does not compete with it.
test.each([
  { typed: '49', picked: [{ key: '49', text: 'Station 49' }] },
  { typed: '499', picked: [] },
  { typed: '4', picked: [{ key: '4', text: 'Station 4' }] },
  { typed: '60', picked: [] },
  { typed: 'T-9', picked: [] },
  { typed: 'V-8', picked: [] },
  { typed: 'T-7', picked: [] },
  { typed: 'T-5', picked: [{ key: 'T-5', text: 'Station T-5' }] },
])('Enter right after "$typed" picks what that fits alone', async ({ typed, picked }) => {
  const onSelect = jest.fn();
  const stations = [...Array(50).keys(), 600, 'T-90 at 9', 'V-8A', 'FT-7', 'FT-5', 'T-5'].map((name) => ({
    key: `${name}`,
    text: `Station ${name}`,
  }));
  render(<AutoComplete items={stations} onSelect={onSelect} />);
  await open();
  // Leaves "49" as the drawn search. The change and the Enter below share one `act`, so a handler
  // that read the drawn text would pick Station 49 for every row of the table.
  await type('Search', '49');
  const search = screen.getByLabelText('Search');
  // A scanner types faster than a phone draws.
  act(() => {
    fireEvent.changeText(search, typed);
    fireEvent(search, 'submitEditing', { nativeEvent: { text: typed } });
  });
  expect(onSelect.mock.calls.flat()).toEqual(picked);
});

test('without a list it shows its value and does not open', async () => {
  render(<AutoComplete text="Pump" />);
  await open();
  expect(screen.getByText('Pump')).toBeVisible();
  expect(screen.queryByText('Cancel')).toBeNull();
});

test("a combo box reports typed text, but neither a picked item's text nor its owner's as typed", async () => {
  const props = { 'aria-label': 'Kind', items, onChangeText: jest.fn(), onSelect: jest.fn() };
  render(<AutoComplete {...props} />);
  await type('Kind', 'va');
  // `getByRole` throws on more than one match, so this also checks that "va" left a single
  // suggestion.
  fireEvent.press(screen.getByRole('menuitem'));
  expect(screen.getByLabelText('Kind')).toHaveDisplayValue('Valve');
  screen.rerender(<AutoComplete {...props} text="Pump" />);
  expect(screen.getByLabelText('Kind')).toHaveDisplayValue('Pump');
  // One call in all: neither the pick of "Valve" nor the owner's change to "Pump" may add another.
  expect(props.onChangeText.mock.calls).toEqual([['va']]);
  expect(props.onSelect.mock.calls).toEqual([[items[2]]]);
  expect(rows()).toEqual([]);
});

test.each([
  { entry: 'a text', text: 'va', isOpened: true },
  { entry: 'a composition', text: 'va', isComposing: true, isOpened: false },
  { entry: 'a text of two lines', text: 'va\nve', isOpened: false },
])('the arrow key opens the list of a combo box with $entry: $isOpened', ({ text, isComposing, isOpened }) => {
  render(<AutoComplete aria-label="Kind" text={text} items={items} onChangeText={() => {}} />);
  fireEvent(screen.getByLabelText('Kind'), 'keyPress', { nativeEvent: { key: 'ArrowDown', isComposing } });
  // All three items appear although the field holds "va": the window filters by its own search,
  // not by the field's text.
  expect(rows()).toHaveLength(isOpened ? items.length : 0);
});

// After 2000 ms without items, a press 100 ms after they appear is ignored, and one after 300 ms
// counts. After a wait of only 100 ms, the same quick press counts.
test.each([
  { field: 'drop-down', wait: 2000, look: 100, isPicked: false },
  { field: 'drop-down', wait: 2000, look: 300, isPicked: true },
  { field: 'drop-down', wait: 100, look: 100, isPicked: true },
  { field: 'combo box', wait: 2000, look: 100, isPicked: false },
])('a press after $wait ms without values, and $look ms with them, picks one of a $field: $isPicked', async (row) => {
  presses.interrupt();
  // Becomes the promise's `resolve` once the component asks for items, so the test decides when
  // they arrive.
  let answer = (_items: Suggestion[]) => {};
  const itemsResolver = () => new Promise<Suggestion[]>((resolve) => (answer = resolve));
  const onSelect = jest.fn();
  const isCombo = row.field === 'combo box';
  render(
    <AutoComplete
      aria-label="Kind"
      itemsResolver={itemsResolver}
      onSelect={onSelect}
      onChangeText={isCombo ? () => {} : undefined}
    />,
  );
  await (isCombo ? type('Kind', 'va') : open());
  act(() => jest.advanceTimersByTime(row.wait));
  await act(async () => answer(items));
  act(() => jest.advanceTimersByTime(row.look));
  presses.begin(10, 10, 'finger');
  fireEvent.press(screen.getByRole('menuitem', { name: 'Valve' }));
  expect(onSelect).toHaveBeenCalledTimes(row.isPicked ? 1 : 0);
});
