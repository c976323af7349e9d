import { when } from 'mobx';
import { useLayoutEffect } from 'react';
import { constants, rootStore } from '@/core/zucore';
import { Navigator, type NavigationEvent } from '@/pages/navigation/Navigator';
import { Log } from '@/sdk';

/** Releases the dialog when its page is left for good. One that is only covered stays, for the way back. */
export function useDialogRelease(navigator: Navigator, dialogId: string) {
  useLayoutEffect(() => {
    const listener = ({ type, dialogId: leftDialogId }: NavigationEvent) => {
      if (type === Navigator.EVENT_TYPE_FORWARD || leftDialogId !== dialogId) return;
      release(dialogId, type === Navigator.EVENT_TYPE_BACK);
    };
    navigator.addNavigationListener(listener);
    return () => navigator.removeNavigationListener(listener);
  }, [navigator, dialogId]);
}

/** Waits for a save or an action that is under way: the release could overtake it, and the server would then refuse it. */
function release(dialogId: string, isGoingBack: boolean) {
  const { sessionStore, uiStore } = rootStore;
  when(
    () => !uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY),
    () => {
      sessionStore.destroyDialogStore(dialogId, isGoingBack).catch(Log.error);
      uiStore.clearValuesForUIObject(dialogId);
      uiStore.clearErrorsForUIObject(dialogId);
    },
  );
}
