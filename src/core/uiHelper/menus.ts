import { Menu } from '@/sdk';
import { MenuSpec } from './MenuSpec';

/** The visible children of a server's menu, then the visible extra entries. The server's entries become `MenuSpec`s. */
export function asGenericMenu<Extra extends object = MenuSpec>(
  dialogId: string,
  menu?: Menu | null,
  extraEntries?: readonly (Menu | Extra)[] | null,
): (MenuSpec | Extra)[] {
  return [...(menu?.children ?? []), ...(extraEntries ?? [])]
    .filter(isMenuVisible)
    .map((entry) => (entry instanceof Menu ? toMenuSpec(dialogId, entry) : entry));
}

const toMenuSpec = (dialogId: string, entry: Menu) =>
  new MenuSpec(
    entry.actionId ?? null,
    dialogId,
    entry.iconUrl ?? null,
    entry.label ?? '',
    entry.multiSelectAvailable,
    entry.selectionRequired,
    entry.isSeparator,
  );

export const isMenuVisible = (menu: object) => !('visible' in menu) || menu.visible !== false;

type Keyed<Entry> = Entry & { key: string };

/** Gives each entry a distinct `key`: its id, with a number behind it where an earlier entry has the same. */
export function assignMenuKeys<Entry extends { id?: string | null }>(entries: Entry[]): Keyed<Entry>[] {
  const keyed = entries as Keyed<Entry>[];
  for (const entry of keyed) entry.key = entry.id || 'uniqueMenuKey';

  const taken = new Set<string>();
  keyed.forEach((entry, position) => {
    // A numbered key can be the id of an earlier entry.
    while (taken.has(entry.key)) entry.key += position;
    taken.add(entry.key);
    keyed.slice(position + 1).forEach((later, place) => {
      if (later.key === entry.key) later.key += place;
    });
  });
  return keyed;
}

interface MenuOwner<Store> {
  dialog: { id: string; view?: { menu?: Menu | null } };
  childDialogStores: readonly Store[];
}

/** The store to which the action of a menu entry belongs, or, where the entry names none, the child that leads there. */
export function findDialogStoreWithMenu<Store extends MenuOwner<Store>>(
  store: Store,
  entry: { id?: string | null; dialogId?: string | null },
): Store | undefined {
  if (entry.dialogId) return findStore(store, entry.dialogId);
  if (entry.id && store.dialog.view?.menu?.findContextMenu()?.findAtActionId(entry.id)) return store;
  return store.childDialogStores.find((child) => findDialogStoreWithMenu(child, entry));
}

function findStore<Store extends MenuOwner<Store>>(store: Store, dialogId: string): Store | undefined {
  if (store.dialog.id === dialogId) return store;
  for (const child of store.childDialogStores) {
    const found = findStore(child, dialogId);
    if (found) return found;
  }
  return undefined;
}
