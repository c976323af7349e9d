import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { CalendarStore } from '@/core/stores/dialogs/CalendarStore';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import type { ReadArguments } from './arguments';
import { settleEdits } from './lostEdits';
import { whileBusy } from './requests';

export async function performReadRecord(args: ReadArguments<DetailsDialogStore>) {
  await awaitRead(args, args.dialogStore.readRecord(), () => !args.dialogStore.record);
  await settleEdits(args.dialogStore);
}

export async function refreshDialog(page: Omit<DialogPageProps, 'onTransition'>) {
  const { loadingStatus, dialog } = serviceFactory.lang;
  const refresh = whileBusy(page, { loadingText: loadingStatus.processingRequest }, () => page.dialogStore.refresh());
  await awaitRead({ ...page, title: dialog.errors.errorChangingToReadTitle }, refresh);
  await settleEdits(page.dialogStore);
}

export const isBeingRead = (store: DialogStore) =>
  (store instanceof DetailsDialogStore && store.readInProgress) ||
  (store instanceof ListDialogStore && store.refreshInProgress);

/** As the server has called for. A part that does not show, as in another tab, is not being read. */
export function partsBeingReadAgain(store: DialogStore): DialogStore[] {
  const below = store.childDialogStores.flatMap(partsBeingReadAgain);
  return isBeingRead(store) && store.isRefreshNeeded ? [store, ...below] : below;
}

/**
 * Reports a failure. That of a first read is always hard: there is nothing to show in its place. A calendar goes on
 * after any other, because the user can turn to another month, and a record's page after one that only a timer wanted.
 */
export async function awaitRead(
  { dialogStore, title, onError }: ReadArguments<DialogStore>,
  read: Promise<unknown>,
  isFirstRead = () => false,
) {
  const { isRefreshTriggeredByTimer: isTimed, isKeptIfUnread, dataChange } = dialogStore;
  try {
    await read;
    dialogStore.isKeptIfUnread = false;
  } catch (err) {
    // The next step of a wizard may have taken its place in the form.
    if (dialogStore.parentDialogStore?.childDialogStores.includes(dialogStore) === false) return;
    // On a bad line one is given up minutes after the next has succeeded.
    const isOutdated = dialogStore.dataChange !== dataChange;
    if (isTimed && isOutdated) return;
    const isOnlyTimed = isTimed && hasRecord(dialogStore.getRootDialogStore());
    const pageStays = isOutdated || isOnlyTimed || isKeptIfUnread || dialogStore instanceof CalendarStore;
    const typeOfLater = pageStays ? 'SOFT' : hardUnlessEdited(dialogStore);
    onError({ title, err, type: isFirstRead() ? 'HARD' : typeOfLater });
  }
}

const hasRecord = (store: DialogStore): boolean =>
  store instanceof DetailsDialogStore || store.childDialogStores.some(hasRecord);

/**
 * A hard error takes the place of the page and ends it, which must not happen to one that holds unsaved work.
 * The edits of `givenUp` do not count: the user was throwing them away.
 */
export function hardUnlessEdited(dialogStore: DialogStore, givenUp?: DialogStore) {
  const form = dialogStore.getRootDialogStore();
  const isEdited = form.storesWithUnsavedChanges.some((store) => store !== givenUp);
  return isEdited || (!givenUp && (holdsNewRecord(form) || mayHoldFound(form))) || rootStore.uiStore.openDrawings > 0
    ? 'SOFT'
    : 'HARD';
}

/** What was scanned for it is in the server's draft only, which ends with the page. */
export const holdsNewRecord = (store: DialogStore): boolean =>
  (store instanceof DetailsDialogStore && store.dialog.isWriteMode && store.dialog.dialogMode === 'CREATE') ||
  store.childDialogStores.some(holdsNewRecord);

const mayHoldFound = (store: DialogStore): boolean =>
  (store instanceof DetailsDialogStore && store.dialog.mayHoldFound) || store.childDialogStores.some(mayHoldFound);
