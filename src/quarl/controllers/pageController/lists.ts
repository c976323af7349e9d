import { constants } from '@/core/constants';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { reportSearchFailure } from '@/quarl/controllers/reportSearchFailure';
import { searchController } from '@/quarl/controllers/searchController';
import { haveSameContent, type Record } from '@/sdk';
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

/**
 * What is saved on a record's own page is newer than what stands unsaved in its row. Call it when a save or an action
 * leaves, and the result when a save has succeeded: by then the user may be back in the row, and have entered something
 * else. Of an action, or without an answer, only the row will tell whether it is stored.
 */
export function outdateRowEdits(store: DialogStore) {
  if (!(store instanceof DetailsDialogStore)) return () => {};
  const { record, buffer } = store.dialog;
  const page = store.getRootDialogStore();
  const { dialogId } = page.dialog.referringObject ?? {};
  const ends = [...store.sessionStore.openDialogStoresMap.values()]
    // In a list beside the record something may have been entered since.
    .flatMap((form) => (form === page ? [] : form.storesWithUnsavedChanges))
    .filter((list) => list instanceof ListDialogStore)
    .map((list) => {
      // The page may have changed what both show. A server that keeps a draft gives edits back as if they were stored.
      list.dialog.endEditsOnceStored(record, buffer.edits);
      if (list.dialog.id !== dialogId && !isRowOf(list, record)) return () => {};
      const row = list.dialog.scroller.recordAtId(record.id);
      const older = list.dialog.editsOf(record.id).filter((edit) => {
        const saved = store.edits.find(({ name }) => name === edit.name);
        // An order "1" may lead to its customer "1", who has another name.
        return saved && haveSameContent(row?.propAtName(edit.name)?.value ?? '', saved.storedValue ?? '');
      });
      return () => list.endEdits(record.id, older);
    });
  return () => ends.forEach((end) => end());
}

/**
 * A scanned code or "Next" may have led from the list to the page, too. Then all that both show must be the same, and a
 * text among it: the point "1" of a sheet may be as open as the machine "1".
 */
function isRowOf(list: ListDialogStore, record: Record) {
  const row = list.dialog.scroller.recordAtId(record.id);
  const shared = record.properties.filter(({ name }) => row?.propAtName(name));
  return (
    shared.some(({ value }) => typeof value === 'string' && value !== '') &&
    shared.every(({ name, value }) => haveSameContent(value ?? '', row?.propAtName(name)?.value ?? ''))
  );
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
