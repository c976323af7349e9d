import type { DialogPageProps, OnError, OnTransition } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { Brisvane, Log, type PropertyValue, RedirectionUtil } from '@/sdk';
import { requireStore } from './pageController/arguments';
import { performWrite } from './pageController/editing';
import { hardUnlessEdited } from './pageController/reading';
import { withDoubt } from './pageController/unseenActions';

/**
 * Opens a form that gets no page, reads the record of its first child and hands that child to `work`. A failure to
 * open or read is reported on `page`, and then there is no work. Unless the form was open before, it is released
 * after every outcome.
 */
export function readWithoutPage<Result>(
  page: DialogPageProps,
  dialogId: string,
  work: (store: DetailsDialogStore) => Result | Promise<Result>,
) {
  return releaseAfter(page, dialogId, async () => {
    const store = await openAndRead(page, dialogId);
    return store && work(store);
  });
}

/** For work that opens such a form itself. */
export async function releaseAfter<Result>(page: DialogPageProps, dialogId: string, work: () => Promise<Result>) {
  const { sessionStore } = page.dialogStore;
  const sessionId = sessionStore.session?.id;
  const wasOpen = Boolean(sessionStore.getOpenDialogStore(dialogId));
  try {
    return await work();
  } finally {
    // On a dead line the work may outlast its session, and the next one may have given the id to another form.
    if (!wasOpen && sessionStore.session?.id === sessionId) release(page, dialogId).catch(Log.error);
  }
}

/**
 * Saves values into such a form, and completes with whether the server took them: `undefined` if it gave no answer. The
 * form is not in the history, so `page` gets the answer as a plain step forward, and none that leads to the form itself.
 */
export async function writeWithoutPage(page: DialogPageProps, dialogId: string, values: Record<string, PropertyValue>) {
  let isSaved: boolean | undefined = false;
  const onTransition: OnTransition = (answer) => {
    isSaved = true;
    if (!RedirectionUtil.isRedirection(answer)) return;
    if (answer.refreshNeeded && answer.referringObject.sourceDestroyed) callForReload(page);
    if (RedirectionUtil.isDialogRedirection(answer) && answer.dialogId === dialogId) return;
    return page.onTransition({ ...answer, referringObject: { ...answer.referringObject, sourceDestroyed: false } });
  };
  // The page is free meanwhile. A user who has left it must still learn that nothing was saved.
  const onError: OnError = (error) => page.onError({ ...error, isRefusedSave: true });
  await readWithoutPage({ ...page, onError }, dialogId, async (dialogStore) => {
    dialogStore.setMultiplePropertyValues(values);
    // No form stays open whose next save would learn it: "try again" alone would add a place twice.
    const onWriteError: OnError = (error) =>
      onError(dialogStore.dialog.mayBeStored ? { ...error, err: withDoubt(error.err) } : error);
    await performWrite({ ...page, dialogStore, onTransition, onError: onWriteError });
    if (dialogStore.dialog.mayBeStored) isSaved = undefined;
  });
  return isSaved;
}

/** The form has ended: what the server wants read again are the dialogs that were open before it. */
function callForReload({ dialogStore: { sessionStore } }: DialogPageProps) {
  for (const store of sessionStore.openDialogStoresMap.values()) store.setIsRefreshNeeded(true);
}

async function openAndRead({ dialogStore, onError }: DialogPageProps, dialogId: string) {
  const { errorOpenDialogTitle, errorReadingRecordTitle } = serviceFactory.lang.dialog.errors;
  let store: DetailsDialogStore | undefined;
  try {
    const form = await dialogStore.sessionStore.openOrRefreshDialogStore(dialogId);
    store = requireStore(form.childDialogStores[0] ?? form, DetailsDialogStore);
    await store.readRecord();
    return store;
  } catch (err) {
    if (store) onError({ title: errorReadingRecordTitle, err, type: hardUnlessEdited(dialogStore) });
    else onError({ title: errorOpenDialogTitle, err, type: 'SOFT' });
    return undefined;
  }
}

async function release({ dialogStore: { sessionStore }, uiStore }: DialogPageProps, dialogId: string) {
  const { session } = sessionStore;
  uiStore.clearValuesForUIObject(dialogId);
  if (sessionStore.getOpenDialogStore(dialogId)) await sessionStore.destroyDialogStore(dialogId);
  // The server holds the form also when it could not be opened here.
  else if (session) await Brisvane.dialogApi.deleteDialog(session.tenantId, session.id, dialogId);
}
