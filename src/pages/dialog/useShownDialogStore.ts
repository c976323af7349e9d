import { useEffect } from 'react';
import { constants, type OnError, rootStore, serviceFactory } from '@/core/zucore';
import { Log } from '@/sdk';
import { isBriefcaseOnline } from './isBriefcaseOnline';

const { DIALOG_VIEW_VISIBLE } = constants.ui;

/** The dialog's store: opened if it is not open yet, brought up to date if the user has come back to it. */
export function useShownDialogStore(dialogId: string, onError: OnError) {
  const { sessionStore, uiStore } = rootStore;

  useEffect(() => {
    const isReturn = uiStore.getValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE) === false;
    uiStore.setValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE, true, false);
    if (isReturn) refreshIfStale(dialogId).catch(Log.error);
    sessionStore.getOrOpenDialogStore(dialogId).catch((err: unknown) => {
      onError({ title: serviceFactory.lang.dialog.errors.errorOpenDialogTitle, err, type: 'HARD' });
    });
    return () => {
      // A released dialog has no values any more, and gets none back.
      if (uiStore.getValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE))
        uiStore.setValueForUIObject(dialogId, DIALOG_VIEW_VISIBLE, false, false);
    };
  }, [sessionStore, uiStore, dialogId, onError]);

  return sessionStore.getOpenDialogStore(dialogId);
}

async function refreshIfStale(dialogId: string) {
  const { sessionStore } = rootStore;
  if (!(await isBriefcaseOnline(sessionStore.session))) return;
  const store = sessionStore.getOpenDialogStore(dialogId);
  if (store?.dialog.isRefreshNeeded) await store.refresh();
}
