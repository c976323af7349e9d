import { reaction } from 'mobx';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

/** Calls `refresh` now and whenever the store's data is stale, also right after a read, until the result is called. */
export function whenStale(store: DialogStore, refresh: () => void) {
  return reaction(
    () => store.isRefreshNeeded && !store.isDestroyed && store.dataChange,
    (isStale) => {
      if (isStale) refresh();
    },
    { fireImmediately: true },
  );
}
