import { viewOf } from './dialogsWithin';
import {
  hasSameField,
  isEditOfRow,
  isPlainValue,
  isWithin,
  namesIn,
  type QueuedEditRecord,
  recordIdOf,
  recordToSend,
} from './queuedEdits';

export interface RemovedEdit {
  place: string;
  names: string[];
}

/** Tells those that may close its record, should the user only want to enter it anew. */
export function withoutEdit(edits: readonly QueuedEditRecord[], removed: QueuedEditRecord) {
  const place = placeOf(removed);
  const index = edits.indexOf(removed);
  const note = place && { place, names: namesIn(removed) };
  const noted = edits.map((edit, at) =>
    note && at > index && isWithin(edit, removed)
      ? { ...edit, removedBefore: [...(edit.removedBefore ?? []), note] }
      : edit,
  );
  return noted.filter((_, at) => at !== index);
}

/** Whoever removes an entry and makes it anew has corrected it. Behind a "Finish" it would come too late. */
export function withNewEdit(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) {
  const next = edits.findIndex((later) => later.removedBefore?.some((removed) => takesPlaceOf(removed, edit, later)));
  const index = next < 0 ? edits.length : next;
  return [...edits.slice(0, index), edit, ...edits.slice(index)];
}

function takesPlaceOf({ place, names }: RemovedEdit, edit: QueuedEditRecord, later: QueuedEditRecord) {
  if (place !== placeOf(edit)) return false;
  if (!isEditOfRow(edit)) return true;
  // What was entered on top of the later one is to replace it.
  if (recordToSend(later).id === recordToSend(edit).id && hasSameField(later, edit)) return false;
  const isAnew = namesIn(edit).some((name) => names.includes(name));
  // A new state may close the record, and be the reason why this one was entered before.
  const isHarmless = recordToSend(edit).properties.every((one) => isPlainValue(one) || names.includes(one.name));
  return isAnew && (isHarmless || !isEditOfRow(later));
}

/** Nothing for a form such as "Finish", which belongs behind all that it closes. */
function placeOf(edit: QueuedEditRecord) {
  const { persistentId, breadCrumb } = edit;
  if (isEditOfRow(edit)) return JSON.stringify([viewOf(persistentId), recordToSend(edit).id]);
  if (recordIdOf(edit) !== 'null') return undefined;
  return JSON.stringify([persistentId, breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
}
