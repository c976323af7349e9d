import { useLayoutEffect } from 'react';
import { rootStore } from '@/core/zucore';
import { Navigator, type NavigationEvent } from '@/pages/navigation/Navigator';
import { Log } from '@/sdk';

/** Releases the dialog when its page is left for good. One that is only covered stays, for the way back. */
export function useDialogRelease(navigator: Navigator, dialogId: string) {
  useLayoutEffect(() => {
    const release = ({ type, dialogId: leftDialogId }: NavigationEvent) => {
      if (type === Navigator.EVENT_TYPE_FORWARD || leftDialogId !== dialogId) return;
      rootStore.sessionStore.destroyDialogStore(dialogId, type === Navigator.EVENT_TYPE_BACK).catch(Log.error);
      rootStore.uiStore.clearValuesForUIObject(dialogId);
    };
    navigator.addNavigationListener(release);
    return () => navigator.removeNavigationListener(release);
  }, [navigator, dialogId]);
}
