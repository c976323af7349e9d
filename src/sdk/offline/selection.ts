/*
 * Keeps the list of items that the user picks for download, and shows it. Adding and removing hand
 * a change function to a common helper, which makes an item id of the request's targets, replaces
 * the picked ids in the briefcase state and saves it before the redirection is answered. Marking a
 * list works on the record set in place and also stores its rows in the state. The list of picked
 * items takes its names from those rows, so an id whose row was not stored does not show there.
 */
import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import type * as wire from '@/sdk/wire';
import { ok, redirect, refuse, sessionOf, targetsOf } from './answers';
import type { Briefcase } from './Briefcase';
import { constructAddToBriefcaseNullRedirection, constructRemoveFromBriefcaseNullRedirection } from './builders';
import { itemIdOf, recordIdOfItem } from './itemIds';
import { OfflineItemsRecordSetVisitor, SelectedOfflineItemsState } from './visitors/recordSetVisitors';
import { SelectedOfflineItemsVisitor } from './visitors/SelectedOfflineItemsVisitor';

export async function performSelectedItemsAddItemToBriefcase(briefcase: Briefcase, request: DialogRequest) {
  if (!briefcase.isOnline) return refuse('Cannot add a Work Package to the briefcase while offline');
  await changeSelection(briefcase, request, (itemIds, itemId) =>
    itemIds.includes(itemId) ? itemIds : [...itemIds, itemId],
  );
  return redirect(constructAddToBriefcaseNullRedirection(...sessionOf(request), request.dialogId()));
}

export async function performSelectedItemsRemoveItemFromBriefcase(briefcase: Briefcase, request: DialogRequest) {
  if (!briefcase.isOnline) return refuse('Cannot remove a Work Package from the briefcase while offline');
  await changeSelection(briefcase, request, (itemIds, itemId) => {
    // A row shows as picked under either name, whichever of them its button sends.
    const recordId = recordIdOfItem(itemId);
    // With a way of ['A'] and the record 'R-1', the id may have been stored as that of ['R-1'] or
    // of ['A', 'R-1']. Taking out just one would leave the row picked by the other.
    const way = briefcase.breadCrumbs.explicitBreadCrumb;
    const names = [itemId, itemIdOf([recordId]), itemIdOf([...way, recordId])];
    return itemIds.filter((id) => !names.includes(id));
  });
  return redirect(constructRemoveFromBriefcaseNullRedirection(...sessionOf(request), request.dialogId()));
}

/** The list of what is in the briefcase. */
export function performOfflineBriefcaseSelectedItemsRequest({ state }: Briefcase) {
  const rows = SelectedOfflineItemsState.emptyRecordSetVisitor();
  const seen = new OfflineItemsRecordSetVisitor(state.selectedItems);
  for (const itemId of state.selectedItemIds) {
    const record = seen.visitRecordAtId(recordIdOfItem(itemId));
    // A missing status map or entry counts as not downloaded.
    const isDownloaded = state.selectedItemsDownloadStatus?.[itemId] === true;
    if (record)
      rows.addOrUpdateRecord(
        SelectedOfflineItemsVisitor.createFromOfflineItemsVisitor(itemId, isDownloaded, record.visitName()),
      );
  }
  return ok(rows.enclosedJsonObject());
}

/** Of a list from which the user picks, marks the picked records; offline it keeps only those that were downloaded. */
export async function applySelection(briefcase: Briefcase, recordSet: wire.RecordSet) {
  if (recordSet.offlineMode !== 'EXPLICIT' || !recordSet.records) return;
  const { state } = briefcase;
  const list = new OfflineItemsRecordSetVisitor(recordSet);
  const itemIds = state.selectedItemIds;
  const way = briefcase.breadCrumbs.explicitBreadCrumb;
  const isDownloaded = (itemId: string) => state.selectedItemsDownloadStatus?.[itemId] === true;
  // Trimming has to come first: offline the picked ids are read from the rows that are left, so
  // without it every row would be marked as picked.
  if (!briefcase.isOnline) list.trimRecordsetToSelections(itemIds.filter(isDownloaded), way);
  // Offline the way may lack its beginning, but only picked records are left.
  const pickedIds = briefcase.isOnline ? itemIds : recordSet.records.map(({ id }) => itemIdOf([id]));
  list.updateBriefcaseColumnUsingSelections(pickedIds, way);
  new OfflineItemsRecordSetVisitor(state.selectedItems).addOrUpdateAllRecords(list);
  // A full storage must not take the list away. Picking an item stores these names again.
  await briefcase.saveState().catch(Log.warn);
}

async function changeSelection(
  briefcase: Briefcase,
  request: DialogRequest,
  change: (itemIds: string[], itemId: string) => string[],
) {
  const { state } = briefcase;
  const [first, ...others] = targetsOf(request) ?? [];
  // An alias with the parts 'A' and 'B', followed by 'C', gives the id of ['A', 'B', 'C']. A plain
  // first target stands alone, and any others are not used.
  const itemId = itemIdOf(typeof first === 'object' && 'alias' in first ? [...first.alias, ...others] : [first]);
  if (itemId) state.selectedItemIds = change(state.selectedItemIds, itemId);
  // This is reset even if the ids stay the same. A failing save rejects the whole request here,
  // whereas marking a list only logs it.
  state.hasOfflineCache = false;
  await briefcase.saveState();
}
