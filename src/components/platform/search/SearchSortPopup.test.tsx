/*
 * Uses the popup as a person would, by role and label, and checks what its callbacks report.
 * `show` draws it with fixed terms and gives back one array in which each callback leaves a short
 * text. A single comparison thus covers which callbacks ran, with what values and in what order.
 */
import '@test/app/strings';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { openLayers } from '@/device/layers/openLayers';
import { SearchSortPopup } from './SearchSortPopup';

const term = (name: string, isAscending = true) => ({ name, label: name, isAscending });
const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const choose = (name: string) => fireEvent.press(screen.getByRole('menuitem', { name }));
const field = () => screen.getByLabelText('Filter criteria (optional)');

function show() {
  // `A+ B-` means A ascending, then B descending. The props are never updated after a report, so
  // each report is one step away from that starting order.
  const heard: string[] = [];
  render(
    <SearchSortPopup
      showSearch
      searchTerm={{ value: 'pump' }}
      sortTerms={[term('A'), term('B', false)]}
      sortableValues={[term('A'), term('B'), term('C')]}
      onSortTermsChange={(terms) =>
        heard.push(terms.map(({ name, isAscending }) => name + (isAscending ? '+' : '-')).join(' '))
      }
      onSearchTermChange={(text) => heard.push(`keyword ${text}`)}
      onSubmit={() => heard.push('submit')}
      onClear={() => heard.push('clear')}
      onCancel={() => heard.push('cancel')}
    />,
  );
  return heard;
}

// Choosing C in place of B gives `A+ C+`, not `A+ C-`: the choice brings its own direction and
// does not take over that of the term it replaces.
test.each([
  { button: '(not selected)', choice: 'C', expected: ['A+ B- C+'] },
  { button: '(not selected)', choice: '(not selected)', expected: [] },
  { button: 'B', choice: 'C', expected: ['A+ C+'] },
  { button: 'A, ascending', expected: ['A- B-'] },
  { button: 'B, descending', expected: ['A+ B+'] },
  { button: 'Do not sort by A', expected: ['B-'] },
  { button: 'Close', expected: ['cancel'] },
])('$button $choice reports $expected', ({ button, choice, expected }) => {
  const heard = show();
  press(button);
  if (choice) choose(choice);
  expect(heard).toEqual(expected);
  expect(screen.queryByRole('menuitem')).toBeNull();
});

test('"Back" closes the menu, and then the form', () => {
  const heard = show();
  press('B');
  // `void` keeps the result from `act`, which would treat a promise as asynchronous work to wait
  // for.
  act(() => void openLayers.closeTop());
  expect(screen.queryByRole('menuitem')).toBeNull();
  expect(heard).toEqual([]);
  act(() => void openLayers.closeTop());
  expect(heard).toEqual(['cancel']);
});

test('only unused columns can be added', () => {
  show();
  press('(not selected)');
  // The pattern passes over the placeholder, which is in the menu too. Equality with a list of C
  // alone also proves that A and B are absent.
  expect(screen.queryAllByRole('menuitem', { name: /^[ABC]$/ })).toEqual([screen.getByRole('menuitem', { name: 'C' })]);
});

test.each([
  { way: 'one tap', submit: () => press('Search/Sort') },
  { way: 'the return key', submit: () => fireEvent(field(), 'submitEditing') },
])('$way submits the text that is still being typed', ({ submit }) => {
  const heard = show();
  fireEvent.changeText(field(), 'valve');
  // Typing alone reports nothing. The text goes out on submitting, and ahead of `submit`, so that
  // whoever handles `submit` already has it.
  expect(heard).toEqual([]);
  submit();
  expect(heard).toEqual(['keyword valve', 'submit']);
});

test('the return key submits a text that came too fast to be drawn', () => {
  const heard = show();
  // The outer `act` holds back the redraw until both events have run, so the return key meets a
  // handler made before the text changed.
  act(() => {
    fireEvent.changeText(field(), 'valve');
    fireEvent(field(), 'submitEditing');
  });
  expect(heard).toEqual(['keyword valve', 'submit']);
});

test('"Clear" empties the field', () => {
  const heard = show();
  expect(field()).toHaveDisplayValue('pump');
  press('Clear');
  expect(field()).toHaveDisplayValue('');
  expect(heard).toEqual(['clear']);
});
