import type * as wire from '@/sdk/wire';
import type { Briefcase } from './Briefcase';
import { isToBeTold } from './changedOnline';
import { dialogsWithin, findDialog } from './dialogsWithin';
import {
  isEditOfRow,
  isOfSameRecord,
  merge,
  queuedAtOf,
  type QueuedEditRecord,
  recordIdOf,
  recordToSend,
} from './queuedEdits';
import { Area } from './store/Area';
import { followOlderBreadCrumbs, lastSourceInStore } from './store/walks';
import { textBeneath } from './textsBefore';

/**
 * Earlier versions gave all dialogs of one view the same name. An edit that was made in the second, or on the way through
 * it, gets that one's own name, as long as the download tells which it was. Nor did they note what the user had seen.
 */
export async function completeOlderEdits(briefcase: Briefcase) {
  const added = new Map<number, Partial<QueuedEditRecord>>();
  const edits = await briefcase.readQueue();
  const isComplete = ({ passwords, valuesBefore }: QueuedEditRecord) => passwords && valuesBefore;
  if (edits.every(isComplete)) return;
  const area = new Area(...briefcase.owner);
  const listIds = await Promise.all(edits.map(({ breadCrumb }) => lastSourceInStore(area, breadCrumb)));
  for (const [index, edit] of edits.entries()) {
    if (isComplete(edit)) continue;
    const opened = await followOlderBreadCrumbs(...briefcase.owner, edit.breadCrumb);
    const dialogs = dialogsWithin(opened?.at(-1)?.form ?? {});
    // Its id is that of an earlier download, if there has been another since.
    const editor =
      findDialog(dialogs, edit.persistentId, recordIdOf(edit)) ??
      dialogs.find(({ id }) => edit.request._resourcePath.endsWith(`/dialogs/${id}/record`));
    if (!opened || !editor) continue;
    const isDouble = editor.persistentId?.startsWith(`${edit.persistentId}#`);
    const persistentId = (isDouble && editor.persistentId) || edit.persistentId;
    const stored = await area.read('record', [editor.id]);
    // Another list, such as that of the next order's customer, did not show what was entered in this one.
    const isShown = (one: QueuedEditRecord, at: number) =>
      at < index && (!isEditOfRow(one) || listIds[at] === stored?.rootParentDialogId);
    const seen = stored && !edit.valuesBefore && seenBefore(edit, editor, stored, edits.filter(isShown));
    const recordId = edit.recordId ?? editor.recordId;
    added.set(queuedAtOf(edit), { persistentId, recordId, breadCrumb: opened.map(({ crumb }) => crumb), ...seen });
  }
  if (added.size === 0) return;
  await briefcase.changeQueue((all) => all.map((edit) => ({ ...edit, ...added.get(queuedAtOf(edit)) })));
}

/** The record as the download has it, and with what the user had entered by then. */
function seenBefore(edit: QueuedEditRecord, editor: wire.Dialog, stored: wire.DataRecord, before: QueuedEditRecord[]) {
  const entered = recordToSend(edit);
  // What was written in a report showed nowhere, and later in that form alone.
  const isShown = (one: QueuedEditRecord) =>
    isEditOfRow(one) || (edit.foundNames !== undefined && one.persistentId === edit.persistentId);
  const ofRecord = before.filter((one) => isOfSameRecord(one, edit) && isShown(one)).map(recordToSend);
  const seen = entered.properties.flatMap((one) =>
    [stored, ofRecord.reduce(merge, stored)].map(({ properties }) => ({
      ...one,
      value: properties.find(({ name }) => name === one.name)?.value ?? null,
    })),
  );
  const textsBefore = seen.flatMap((one) => textBeneath(one, stored, entered, editor) ?? []);
  const isText = ({ name }: wire.Property) => textsBefore.some((text) => text.name === name);
  // What may have arrived already is no colleague's.
  const sent = edit.mayBeThere || edit.sentTo ? entered.properties.filter(isText) : [];
  const valuesBefore = seen.filter((one) => isToBeTold(one, editor) && !isText(one));
  return { textsBefore: edit.textsBefore ?? [...textsBefore, ...sent], valuesBefore };
}
