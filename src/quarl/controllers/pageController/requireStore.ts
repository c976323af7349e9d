import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

/** A document may put any client action into any view, also where the store has no such operation. */
export function requireStore<Store extends DialogStore>(store: DialogStore, kind: new (...args: never[]) => Store) {
  if (store instanceof kind) return store;
  throw new Error(`A view of type ${store.dialog.view.type} has no such action`);
}
