import { when } from 'mobx';
import { constants, rootStore } from '@/core/zucore';
import { Brisvane, Log } from '@/sdk';
import { Navigator } from './Navigator';

/**
 * Has the navigator release each dialog whose page is left for good, also while Android makes the screen anew. One that
 * is only covered stays, for the way back.
 */
export function releaseLeftDialogs(navigator: Navigator) {
  navigator.addNavigationListener(({ type, dialogId }) => {
    if (type === Navigator.EVENT_TYPE_FORWARD || !dialogId) return;
    // Listeners are told before the history moves.
    const { location } = navigator;
    when(
      () => navigator.location !== location,
      () => {
        if (navigator.holdsDialog(dialogId)) Brisvane.dialogApi.notePageLeft(dialogId);
        else releaseUnlessHeld(navigator, dialogId, type === Navigator.EVENT_TYPE_BACK);
      },
    );
  });
}

/**
 * Ends a dialog that the history does not hold. It waits for a save or an action that is under way, which the server
 * would refuse if the release overtook it, and gives up if the user opens the dialog again in that time. If that save ends
 * it all the same, as offline, the page must open it anew: it would show what was saved as if it had been entered there.
 */
export function releaseUnlessHeld(navigator: Navigator, dialogId: string, isGoingBack = false) {
  const { uiStore, sessionStore } = rootStore;
  const store = sessionStore.getOpenDialogStore(dialogId);
  const isFree = () => !uiStore.getValueForUIObject(dialogId, constants.ui.GLOBAL_SDK_BUSY);
  const dropIfEnded = () => {
    if (store?.hasEndedPart && sessionStore.getOpenDialogStore(dialogId) === store)
      sessionStore.removeOpenDialogStore(dialogId);
  };
  if (store) store.isLeft = true;
  when(
    () => navigator.holdsDialog(dialogId) || isFree(),
    () => {
      if (store) store.isLeft = !navigator.holdsDialog(dialogId);
      if (navigator.holdsDialog(dialogId)) return void when(isFree, dropIfEnded);
      endOnServer(dialogId, isGoingBack).catch(Log.error);
      uiStore.clearValuesForUIObject(dialogId);
      uiStore.clearErrorsForUIObject(dialogId);
    },
  );
}

/** A dialog that was never read has no store, and is open on the server all the same. */
async function endOnServer(dialogId: string, isGoingBack: boolean) {
  const { sessionStore } = rootStore;
  const { session } = sessionStore;
  if (sessionStore.getOpenDialogStore(dialogId)) await sessionStore.destroyDialogStore(dialogId, isGoingBack);
  else if (session) await Brisvane.dialogApi.deleteDialog(session.tenantId, session.id, dialogId);
}
