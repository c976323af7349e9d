import { useEffect } from 'react';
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
