import { haveSameContent } from '@/sdk/models/haveSameContent';
import type * as wire from '@/sdk/wire';
import { viewOf } from './dialogsWithin';
import {
  errorOf,
  hasSameField,
  isEditOfRow,
  isPlainValue,
  isWithin,
  type QueuedEditRecord,
  recordToSend,
  WAITS_FOR_REFUSED,
  withoutValues,
} from './queuedEdits';

export interface RemovedEdit {
  place: string;
  entered: wire.Property[];
  pictures: string[];
  isRefused: boolean;
}

/** Tells the later ones, in case the user only wants to enter it anew. */
export function withoutEdit(edits: readonly QueuedEditRecord[], removed: QueuedEditRecord) {
  const index = edits.indexOf(removed);
  const note = {
    place: placeOf(removed),
    entered: recordToSend(withoutValues(removed, removed.passwords ?? [])).properties,
    pictures: removed.largeProperties ?? [],
    isRefused: !['', WAITS_FOR_REFUSED].includes(errorOf(removed)),
  };
  const noted = edits.map((edit, at) =>
    at > index && mayClose(edit) && isWithin(edit, removed)
      ? { ...edit, removedBefore: [...(edit.removedBefore ?? []), note] }
      : edit,
  );
  return noted.filter((edit) => edit !== removed);
}

/**
 * Whoever removes an entry and makes it anew with other values corrects it. Behind a "Finish" it would come too late, so it
 * takes the former place. With the same values, it is to go later.
 */
export function withNewEdit(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) {
  const next = edits.findIndex((later) => later.removedBefore?.some((removed) => takesPlaceOf(removed, edit, later)));
  if (next < 0) return [...edits, edit];
  const place = placeOf(edit);
  const left = edits.map((one) => ({
    ...one,
    removedBefore: one.removedBefore?.filter((removed) => removed.place !== place),
  }));
  return [...left.slice(0, next), edit, ...left.slice(next)];
}

function takesPlaceOf(removed: RemovedEdit, edit: QueuedEditRecord, later: QueuedEditRecord) {
  const { properties, id } = recordToSend(edit);
  // What was entered on top of the later one is to replace it.
  const isOnTop = recordToSend(later).id === id && hasSameField(later, edit);
  if (edit.isSigned || isOnTop || removed.place !== placeOf(edit)) return false;
  const former = ({ name }: wire.Property) => removed.entered.find((one) => one.name === name);
  const isKept = (one: wire.Property) => haveSameContent(former(one)?.value, one.value);
  const isCorrected = (one: wire.Property) => former(one) && !isKept(one) && (isPlainValue(one) || removed.isRefused);
  // A new state may close the record itself.
  const isHarmless =
    !isEditOfRow(later) || later.isSigned || properties.every((one) => isPlainValue(one) || isKept(one));
  return (
    isHarmless &&
    (properties.some(isCorrected) || removed.pictures.some((name) => edit.largeProperties?.includes(name)))
  );
}

/** A number, a time or a note does not. */
const mayClose = (edit: QueuedEditRecord) =>
  !isEditOfRow(edit) ||
  edit.isSigned ||
  recordToSend(edit).properties.some(({ format }) => !format || format === 'code-ref');

/** The row, or the way to what is made each time. */
const placeOf = (edit: QueuedEditRecord) =>
  isEditOfRow(edit)
    ? JSON.stringify([viewOf(edit.persistentId), recordToSend(edit).id])
    : JSON.stringify([edit.persistentId, edit.breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
