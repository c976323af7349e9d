import { useEffect } from 'react';
import { constants, type OnError, rootStore, serviceFactory } from '@/core/zucore';
import { releaseUnlessHeld } from '@/pages/navigation/dialogRelease';
import type { Navigator } from '@/pages/navigation/Navigator';
import { Log } from '@/sdk';
import { GenericDialogDelegateTools } from '@/sdk/offline';

const { DIALOG_VIEW_VISIBLE } = constants.ui;

/** The dialog's store: opened whenever there is none, brought up to date if the user has come back to it. */
export function useShownDialogStore(navigator: Navigator, dialogId: string, onError: OnError) {
  const { sessionStore, uiStore } = rootStore;
  const store = sessionStore.getOpenDialogStore(dialogId);
  const isMissing = !store;

  useEffect(() => {
    const isReturn = uiStore.getValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE) === false;
    uiStore.setValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE, true, false);
    if (isReturn) {
      sessionStore.getOpenDialogStore(dialogId)?.dialog.noteReturn();
      refreshIfStale(dialogId).catch(Log.error);
    }
    return () => {
      // A released dialog has no values any more, and gets none back.
      if (uiStore.getValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE))
        uiStore.setValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE, false, false);
    };
  }, [sessionStore, uiStore, dialogId]);

  useEffect(() => {
    // A dialog that stands in the history twice may have ended at its other place.
    const isOpen = !isMissing && !sessionStore.getOpenDialogStore(dialogId)?.hasEndedPart;
    if (isOpen || !sessionStore.session) return;
    sessionStore.openOrRefreshDialogStore(dialogId).then(
      () => releaseUnlessHeld(navigator, dialogId),
      (err: unknown) => {
        const title = serviceFactory.lang.dialog.errors.errorOpenDialogTitle;
        onError({ title, err, type: 'HARD' });
      },
    );
  }, [sessionStore, navigator, dialogId, isMissing, onError]);

  return store;
}

async function refreshIfStale(dialogId: string) {
  const { sessionStore } = rootStore;
  const { tenantId = '', userId = '', id = '' } = sessionStore.session ?? {};
  // Where the storage cannot be read, or holds the briefcase of another login, nobody works offline.
  const state = await GenericDialogDelegateTools.readDialogDelegateStateVisitor(tenantId, userId).catch(Log.warn);
  if (state?.visitSessionId() === id && !state.visitBriefcase().visitOnline()) return;
  const store = sessionStore.getOpenDialogStore(dialogId);
  if (store?.dialog.isRefreshNeeded) await store.refresh();
}
