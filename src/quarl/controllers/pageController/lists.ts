import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { reportSearchFailure } from '@/quarl/controllers/reportSearchFailure';
import { searchController } from '@/quarl/controllers/searchController';
import type { ReadArguments, ReportingArguments } from './arguments';
import { tellOfDeletedRows } from './lostEdits';
import { awaitRead, hardUnlessEdited } from './reading';

export function performRefreshList(args: ReadArguments<ListDialogStore>) {
  return awaitRows(args, args.dialogStore.refreshList());
}

export function performResetList(args: ReadArguments<ListDialogStore> & { recordId?: string | null }) {
  return awaitRows(args, args.dialogStore.resetList(args.recordId));
}

export async function performMoreRecords(args: ReadArguments<ListDialogStore>) {
  const { dialogStore } = args;
  if (!dialogStore.hasMoreRecords() || dialogStore.queryInProgress) return;
  await awaitRows(args, dialogStore.moreRecords());
}

async function awaitRows(args: ReadArguments<ListDialogStore>, read: Promise<unknown>) {
  await awaitRead(args, read, () => !args.dialogStore.isListInitialized);
  tellOfDeletedRows(args.dialogStore, args.onError);
}

export async function performSearch({ dialogStore: listDialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    return await searchController.openSearchForm({ listDialogStore, onError });
  } catch (err) {
    return reportSearchFailure({ listDialogStore, onError }, err, 'HARD');
  }
}

export async function performCalculateStatistics({ dialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    await dialogStore.getOrOpenCalculateStatisticsFormStore();
  } catch (err) {
    const title = serviceFactory.lang.dialog.errors.failedToFetchCalculateStatistics;
    onError({ title, err, type: hardUnlessEdited(dialogStore) });
  }
}

export async function performClipboardCopy(dialogStore: DialogStore, recordIds?: readonly string[] | null) {
  await serviceFactory.clipboard.performClipboardCopy(dialogStore, [...(recordIds ?? [])]);
}

const { SCROLL_CONTAINER, SCROLL_POSITION } = constants.ui;

/** Only the pages of a PUM build, which runs in a browser, scroll as a whole. */
export function saveScrollPosition(uiStore: UiStore, rootDialogId: string) {
  if (!BuildGlobals.isPUM()) return;
  const container = globalThis.document?.getElementById(SCROLL_CONTAINER);
  if (container) uiStore.setValueForUIObject(rootDialogId, SCROLL_POSITION, container.scrollTop);
}
