import { useEffect } from 'react';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { RefreshTimer } from '@/core/utilities/RefreshTimer';

/** Calls `onRefresh` at the interval that the form around the dialog asks for. Without a callback the timer rests. */
export function useRefreshTimer(dialogStore: DialogStore, onRefresh?: () => void) {
  const interval = dialogStore.parentDialogStore?.dialog.view.refreshTimerInMillis;
  useEffect(() => {
    const timer = new RefreshTimer();
    timer.timerRefreshInterval = interval;
    timer.onRefresh = onRefresh;
    timer.start(dialogStore);
    return () => timer.destroy();
  }, [dialogStore, interval, onRefresh]);
}

/** When the data arrived beyond which a timer could not read. */
const told = new WeakMap<DialogStore, number>();

/** Without a network, a window at each tick would leave nobody in peace. It is told again after a read that has succeeded. */
export function tellOnce(store: DialogStore, onError: OnError): OnError {
  return (error) => {
    if (told.get(store) === store.dataChange) return;
    told.set(store, store.dataChange);
    onError(error);
  };
}
