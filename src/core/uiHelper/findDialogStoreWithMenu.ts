import type { Menu } from '@/sdk';

interface MenuOwner<Store> {
  dialog: { id: string; view?: { menu?: Menu | null } };
  childDialogStores: readonly Store[];
  getChildDialogStore(dialogId: string): Store | undefined;
}

/** The store, or the child of it, to which the action of a menu entry belongs. */
export function findDialogStoreWithMenu<Store extends MenuOwner<Store>>(
  store: Store,
  entry: { id?: string | null; dialogId?: string | null },
): Store | undefined {
  if (entry.dialogId) return store.dialog.id === entry.dialogId ? store : store.getChildDialogStore(entry.dialogId);
  if (entry.id && store.dialog.view?.menu?.findContextMenu()?.findAtActionId(entry.id)) return store;
  return store.childDialogStores.find((child) => findDialogStoreWithMenu(child, entry));
}
