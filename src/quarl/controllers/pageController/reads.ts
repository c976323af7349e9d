/*
 * Reads records and lists, and reports what fails. The exported functions start a read and hand
 * its promise to reportingFailure, which waits for it and chooses between a hard and a soft error.
 * Reads of a record or list bring a check for whether anything was loaded before; refreshDialog
 * brings none, so its failure counts as that of a later read.
 */
import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from './ActionArguments';
import { whileBusy } from './whileBusy';

type ListArguments = ReadArguments<ListDialogStore>;

export function performReadRecord(args: ReadArguments<DetailsDialogStore>) {
  return reportingFailure(args, args.dialogStore.readRecord(), () => !args.dialogStore.record);
}

export function performResetList(args: ListArguments & { recordId?: string | null }) {
  return reportingFailure(args, args.dialogStore.resetList(args.recordId), () => !args.dialogStore.isListInitialized);
}

export function performRefreshList(args: ListArguments) {
  return reportingFailure(args, args.dialogStore.refreshList(), () => !args.dialogStore.isListInitialized);
}

export async function performMoreRecords(args: ListArguments) {
  const { dialogStore } = args;
  // At the end of the list, or while a query is still running, the call ends without a request and
  // without an error.
  if (!dialogStore.hasMoreRecords() || dialogStore.queryInProgress) return;
  await reportingFailure(args, dialogStore.moreRecords(), () => !dialogStore.isListInitialized);
}

export function refreshDialog(page: Omit<DialogPageProps, 'onTransition'>) {
  const { loadingStatus, dialog } = serviceFactory.lang;
  // Not awaited here: the rejection has to surface in reportingFailure, or nobody would report it.
  const refresh = whileBusy(page, { loadingText: loadingStatus.processingRequest }, () => page.dialogStore.refresh());
  return reportingFailure({ ...page, title: dialog.errors.errorChangingToReadTitle }, refresh);
}

/** A hard error takes the place of the page, which must not happen to one that holds unsaved edits. */
async function reportingFailure(
  { dialogStore, title, onError }: ReadArguments<DialogStore>,
  read: Promise<unknown>,
  isFirstRead = () => false,
) {
  try {
    await read;
  } catch (err) {
    // The check runs after the failure, on the state the store has by then. One store with unsaved
    // changes anywhere under the root makes a later read's failure soft, while a first read stays
    // hard even then.
    const isSoft = !isFirstRead() && dialogStore.getRootDialogStore().storesWithUnsavedChanges.length > 0;
    // The page stays, and only a flag that rises anew makes it read again.
    if (isSoft) dialogStore.setIsRefreshNeeded(false);
    // The error is not thrown on, so the returned promise resolves after a failed read as well.
    onError({ title, err, type: isSoft ? 'SOFT' : 'HARD' });
  }
}
