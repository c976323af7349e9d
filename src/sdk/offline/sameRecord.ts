import type * as wire from '@/sdk/wire';
import { dialogsWithin, findDialog } from './dialogsWithin';
import {
  enteredAt,
  hasSameField,
  isEditOfRow,
  isOfKnown,
  isOfSameRecord,
  isPlainValue,
  mayBeOne,
  namesIn,
  queuedAtOf,
  type QueuedEditRecord,
  recordIdOf,
  recordToSend,
} from './queuedEdits';
import type { Owner } from './store/Area';
import { followBreadCrumbs } from './store/walks';

/** Those of the others that change the same row of the same list as the edit. */
export async function editsOfSameRow(owner: Owner, edit: QueuedEditRecord, all: readonly QueuedEditRecord[]) {
  const found: QueuedEditRecord[] = [];
  for (const other of editsOfLikeRecord(edit, all))
    if ((await placeOf(owner, other)) === (await placeOf(owner, edit))) found.push(other);
  return found;
}

/** Those of the others that change a record of the same id, wherever it stands, in a field of one name. */
export function editsOfLikeRecord(edit: QueuedEditRecord, all: readonly QueuedEditRecord[]) {
  if (!isEditOfRow(edit)) return [];
  return all.filter(
    (other) =>
      isEditOfRow(other) &&
      queuedAtOf(other) !== queuedAtOf(edit) &&
      mayBeSameRecord(other, edit) &&
      hasSameField(other, edit),
  );
}

/** Only an edit of the row takes the older values out of the queue. */
export const isRenewedBy = (older: QueuedEditRecord, edit: QueuedEditRecord) =>
  isEditOfRow(older) &&
  isEditOfRow(edit) &&
  mayBeSameRecord(older, edit) &&
  namesIn(older).every((name) => namesIn(edit).includes(name) && enteredAt(older, name) <= enteredAt(edit, name));

/** What a form of its own holds for a field of the edit is sent whole. A new record has no older values. */
export const wouldUndo = (form: QueuedEditRecord, edit: QueuedEditRecord) =>
  !isEditOfRow(form) && recordIdOf(edit) !== 'null' && mayBeSameRecord(form, edit) && hasSameField(form, edit);

const mayBeSameRecord = (one: QueuedEditRecord, other: QueuedEditRecord) =>
  recordToSend(one).id === recordToSend(other).id && mayBeOne(recordToSend(one).id, one.breadCrumb, other.breadCrumb);

/** Whether the form was opened from the row that the other one edits, and for its record: no other in there has that id. */
export const isOfRowBeneath = (form: QueuedEditRecord, edit: QueuedEditRecord) =>
  !isEditOfRow(form) &&
  isEditOfRow(edit) &&
  isOfKnown(form) &&
  isOfSameRecord(form, edit) &&
  form.breadCrumb.some(
    ({ breadcrumb: { persistentId, recordId } }) =>
      persistentId === edit.breadCrumb.at(-1)?.breadcrumb.persistentId && recordId.includes(recordToSend(edit).id),
  );

/**
 * The names of the other's values that would undo newer ones of what was sent. After a form of its own, a state may follow on
 * another one, and a note is joined, unless the one that was sent goes on from it.
 */
export function outdatedBy(sent: QueuedEditRecord, other: QueuedEditRecord) {
  const isWrittenOn = (one: wire.Property) =>
    sent.textsBefore?.some(({ name, value }) => name === one.name && value === one.value);
  const isToBeJoined = (one: wire.Property) =>
    other.textsBefore?.some(({ name }) => name === one.name) && !isWrittenOn(one);
  const isToFollow = (one: wire.Property) => !isEditOfRow(sent) && (!isPlainValue(one) || isToBeJoined(one));
  const kept = recordToSend(other).properties.filter(isToFollow);
  return namesIn(other).filter(
    (name) =>
      namesIn(sent).includes(name) &&
      enteredAt(other, name) < enteredAt(sent, name) &&
      !kept.some((one) => one.name === name),
  );
}

export async function storedEditorOf(owner: Owner, edit: QueuedEditRecord) {
  const opened = await followBreadCrumbs(...owner, edit.breadCrumb);
  return findDialog(dialogsWithin(opened?.at(-1)?.form ?? {}), edit.persistentId, recordIdOf(edit));
}

/** Names the edited dialog. Several ways may lead to one, and the rows of two lists may have the same id. */
async function placeOf(owner: Owner, edit: QueuedEditRecord) {
  const editor = await storedEditorOf(owner, edit);
  return editor?.id ?? JSON.stringify([edit.persistentId, edit.breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
}
