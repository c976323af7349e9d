/*
 * Checks how `uiHelper` merges server menus with extra entries, turns repeated ids into distinct
 * keys, and finds the dialog store that a menu entry belongs to. `menuOf` builds the SDK menus for
 * the merging and, through `Store`, for the search.
 */
import { Menu } from '@/sdk';
import { uiHelper } from '.';
import { MenuSpec } from './MenuSpec';

const menuOf = (members: Partial<Menu>) => Object.assign(new Menu(), members);

test("the server's visible entries come first, then the visible extra ones", () => {
  const edit = menuOf({ actionId: 'edit', label: 'Edit', iconUrl: 'pen.png', selectionRequired: true });
  // Of these three children the hidden one is dropped, so the extra entry ends up at index 2.
  const menu = menuOf({ children: [edit, menuOf({ visible: false }), menuOf({ id: 'SEPARATOR' })] });
  const extra = { id: '#refresh' };

  const entries = uiHelper.asGenericMenu('7', menu, [{ id: '#hidden', visible: false }, extra]);

  expect(entries[0]).toEqual(new MenuSpec('edit', '7', 'pen.png', 'Edit', false, true));
  expect(entries.map((entry) => MenuSpec.isSeparator(entry))).toEqual([false, true, false]);
  // An entry that is no `Menu` is passed through as the same object, not converted.
  expect(entries[2]).toBe(extra);
  expect(uiHelper.asGenericMenu('7')).toEqual([]);
});

// The number added is the place among the entries after the first holder of the key. In the last
// case the second "a" becomes "a0", which is taken by then, so its own position 2 is added: "a02".
test.each([
  { ids: ['x', 'y', 'x', 'x'], keys: ['x', 'y', 'x1', 'x2'] },
  { ids: [null, null, null], keys: ['uniqueMenuKey', 'uniqueMenuKey0', 'uniqueMenuKey1'] },
  { ids: ['a0', 'a', 'a'], keys: ['a0', 'a', 'a02'] },
])('the ids $ids get the keys $keys', ({ ids, keys }) => {
  expect(uiHelper.assignMenuKeys(ids.map((id) => ({ id }))).map(({ key }) => key)).toEqual(keys);
});

/**
 * Holds just what the search reads: a dialog id, a context menu with a single action, and the
 * child stores.
 */
class Store {
  readonly dialog;

  constructor(
    id: string,
    actionId: string,
    readonly childDialogStores: Store[] = [],
  ) {
    const contextMenu = menuOf({ id: 'CONTEXT_MENU', children: [menuOf({ actionId })] });
    this.dialog = { id, view: { menu: menuOf({ children: [contextMenu] }) } };
  }
}

// A `dialogId` decides alone: "print" with "list" gives the list although the action is the
// form's, and an unknown dialog gives nothing. Without one, the result is the direct child on the
// way, so "sign" gives "tabs" and not "details".
test.each([
  { entry: { id: 'print', dialogId: 'list' }, owner: 'list' },
  { entry: { id: 'open', dialogId: 'form' }, owner: 'form' },
  { entry: { id: 'sign', dialogId: 'details' }, owner: 'details' },
  { entry: { id: 'print', dialogId: 'gone' }, owner: undefined },
  { entry: { id: 'print' }, owner: 'form' },
  { entry: { id: 'sign' }, owner: 'tabs' },
  { entry: { id: 'unknown' }, owner: undefined },
])('$entry belongs to $owner', ({ entry, owner }) => {
  const form = new Store('form', 'print', [
    new Store('list', 'open'),
    new Store('tabs', 'close', [new Store('details', 'sign')]),
  ]);
  expect(uiHelper.findDialogStoreWithMenu(form, entry)?.dialog.id).toBe(owner);
});
