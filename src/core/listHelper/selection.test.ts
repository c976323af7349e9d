/*
 * Checks that selecting and toggling leave the dialog store and the UI store with the same
 * records, and that a range lasts until it is cleared. The selection cases build a small list
 * under dialog id '7', run one operation on it through `listHelper` and compare both sides. All
 * tests share the root store's UI store.
 */
import { rootStore } from '@/core/stores/rootStore';
import { listHelper, type SelectedRecords } from '.';

const { uiStore } = rootStore;

/**
 * Keeps the selection in a Set, so ids stay in the order in which they were added: 'c' joins 'a'
 * and 'b' as a, b, c.
 */
function listWith(...selectedIds: string[]) {
  const selected = new Set(selectedIds);
  const list = {
    dialog: { id: '7' },
    // Built from the set on each read, so it shows changes made after the list was created.
    get selectedRecords() {
      return selectionOf([...selected]);
    },
    get selectedIds() {
      return [...selected];
    },
    setRecordSelectionState: (id: string, isSelected: boolean) => (isSelected ? selected.add(id) : selected.delete(id)),
    deselectAllRecord: () => selected.clear(),
  };
  // Starts the UI store with the same selection, in place of what an earlier case wrote under id
  // '7'.
  listHelper.selectRecords(uiStore, list, list.selectedRecords);
  return list;
}

const selectionOf = (ids: string[]): SelectedRecords => Object.fromEntries(ids.map((id) => [id, true]));

// Plain objects inherit a member named 'constructor', so that case holds only if the look-up
// counts own keys. Toggling 'a' in `single` keeps it, because only `multi` deselects.
test.each([
  { operation: 'selectRecord', id: 'c', mode: 'multi', selected: ['a', 'b', 'c'] },
  { operation: 'selectRecord', id: 'a', mode: 'multi', selected: ['a', 'b'] },
  { operation: 'selectRecord', id: 'c', mode: 'single', selected: ['c'] },
  { operation: 'selectRecord', id: 'c', mode: 'none', selected: [] },
  { operation: 'selectRecord', id: 'c', mode: 'ignore', selected: ['a', 'b'] },
  { operation: 'toggleSelectedRecord', id: 'a', mode: 'multi', selected: ['b'] },
  { operation: 'toggleSelectedRecord', id: 'constructor', mode: 'multi', selected: ['a', 'b', 'constructor'] },
  { operation: 'toggleSelectedRecord', id: 'a', mode: 'single', selected: ['a'] },
] as const)('$operation of $id in $mode leaves $selected in both stores', ({ operation, id, mode, selected }) => {
  const list = listWith('a', 'b');
  listHelper[operation](uiStore, list, id, mode);
  // Leaves an existing UI value alone, even an empty one, so the checks below see what the
  // operation itself wrote.
  listHelper.initSelectedRecords(uiStore, list);
  expect(listHelper.getSelectedAsArray(uiStore, list)).toEqual(selected);
  expect(uiStore.getValueForUIObject('7', 'SELECTED_RECORDS')).toEqual(selectionOf([...selected]));
});

test("a store that is no list's has nothing selected", () => {
  expect(listHelper.getSelectedAsArray(uiStore, { dialog: { id: '8' } })).toEqual([]);
});

test('a range is kept until it is cleared', () => {
  const list = listWith();
  const range = { records: { a: true }, columns: ['name'] };
  listHelper.selectRange(uiStore, list, range);
  expect(listHelper.getSelectedRange(uiStore, list)).toEqual(range);
  listHelper.clearRange(uiStore, list);
  expect(listHelper.getSelectedRange(uiStore, list)).toEqual({ records: {}, columns: [] });
});
