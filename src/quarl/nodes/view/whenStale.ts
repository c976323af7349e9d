import { comparer, reaction } from 'mobx';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

/** Calls `refresh` now and whenever the store's data is stale, until the result is called. */
export function whenStale(store: DialogStore, refresh: () => void) {
  return reaction(
    // After a failed read the flag stays up, so a new model or any later answer must count as well.
    () => store.isRefreshNeeded && !store.isDestroyed && [store.dialog, store.dataChange],
    (isStale) => {
      if (isStale) refresh();
    },
    { fireImmediately: true, equals: comparer.shallow },
  );
}
