import { useEffect } from 'react';
import { type PageCallbacks, rootStore, workbenchController } from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';

/**
 * The properties of a header's bell, if the session has notifications. A notification that has been received presses it,
 * as soon as the page `isReady`, nothing is being drawn on it and nothing else launched. For use inside an observer.
 */
export function useNotificationBell({ onTransition, onError }: PageCallbacks, isReady = true) {
  const { sessionStore, settingsStore, uiStore } = rootStore;
  const { selectedWorkbenchStore: store, notificationsAction: launcher } = sessionStore;

  const isFree = isReady && uiStore.openDrawings === 0 && !workbenchController.isBusy(uiStore);
  const onPress = useLatestCallback(() => {
    if (!isFree) return;
    uiStore.setNotificationReceived(false);
    if (launcher) void workbenchController.performWorkbenchAction(uiStore, store, onTransition, onError, launcher);
  });
  const isDue = uiStore.notificationReceived && isFree;
  useEffect(() => {
    if (isDue) onPress();
  }, [isDue, onPress]);

  const hasUnread = Number(settingsStore.getValue('badgeCount')) > 0;
  return launcher ? { iconCls: hasUnread ? 'bell-alert' : 'bell-outline', onPress } : undefined;
}
