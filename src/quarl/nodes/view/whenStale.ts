import { comparer, reaction } from 'mobx';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

/** Calls `refresh` now and whenever the store's data is stale, until the result is called. */
export function whenStale(store: DialogStore, refresh: () => void) {
  return reaction(
    // The flag alone would miss a new model, or a request that came while the last read was under way.
    () => store.isRefreshNeeded && !store.isDestroyed && [store.dialog, store.dataChange],
    (isStale) => {
      if (isStale) refresh();
    },
    { fireImmediately: true, equals: comparer.shallow },
  );
}
