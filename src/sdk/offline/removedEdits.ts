import { haveSameContent } from '@/sdk/models/haveSameContent';
import type * as wire from '@/sdk/wire';
import { viewOf } from './dialogsWithin';
import {
  errorOf,
  hasSameField,
  indexOf,
  isAddition,
  isEditOfRow,
  isPlainValue,
  isWithin,
  namesIn,
  type QueuedEditRecord,
  recordToSend,
  sourceIdOf,
  WAITS_FOR_REFUSED,
  withoutValues,
} from './queuedEdits';

export interface RemovedEdit {
  place: string;
  entered: wire.Property[];
  pictures: string[];
  /** The server had refused it, and the later one has waited for that. */
  hasHeldBack: boolean;
}

/** Tells those that may close its record, in case the user only wants to enter it anew. */
export function withoutEdit(edits: readonly QueuedEditRecord[], removed: QueuedEditRecord) {
  const index = edits.indexOf(removed);
  const isRefused = !['', WAITS_FOR_REFUSED].includes(errorOf(removed));
  const noted = edits.map((edit, at) => {
    if (at < index || !mayClose(edit) || !isWithin(edit, removed)) return edit;
    const note: RemovedEdit = {
      place: placeOf(removed),
      entered: recordToSend(withoutValues(removed, removed.passwords ?? [])).properties,
      pictures: removed.largeProperties ?? [],
      hasHeldBack: isRefused && errorOf(edit) === WAITS_FOR_REFUSED,
    };
    return { ...edit, removedBefore: [...(edit.removedBefore ?? []), note] };
  });
  const left = noted.filter((_, at) => at !== index);
  // A new state may close the record, but one that the removed edit had, too, comes with the correction.
  // What has waited may be older than the refusal, and a text in it such a state.
  const mayCorrect = (edit: QueuedEditRecord) =>
    ['', WAITS_FOR_REFUSED].includes(errorOf(edit)) &&
    recordToSend(edit).properties.every(
      (one) => (errorOf(edit) ? !mayBeState(one) : isPlainValue(one)) || hasSameValue(removed, one),
    );
  // Some enter it anew first, and remove the wrong one then.
  return left.slice(index).reduce((all, edit) => {
    if (mayClose(edit) && !isAddition(edit) && !mayCorrect(edit)) return all;
    const at = indexOf(all, edit);
    const moved = withNewEdit(
      all.filter((_, place) => place !== at),
      all[at]!,
    );
    return indexOf(moved, edit) < at ? moved : all;
  }, left);
}

/**
 * Whoever removes an entry and makes it anew with other values, or with more, has corrected it. Behind a "Finish" it would
 * come too late, so it takes the former place. With the same values, it is only to go later.
 */
export function withNewEdit(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) {
  const next = edits.findIndex((later) => later.removedBefore?.some((removed) => takesPlaceOf(removed, edit, later)));
  if (next < 0) return [...edits, edit];
  // The rest may follow in an entry of its own. But the next time, these values may come with a state that closes the record.
  const names = namesIn(edit);
  const withRest = (removed: RemovedEdit) => ({
    ...removed,
    entered: removed.entered.filter(({ name }) => removed.place !== placeOf(edit) || !names.includes(name)),
  });
  const left = edits.map((one) => ({ ...one, removedBefore: one.removedBefore?.map(withRest) }));
  return [...left.slice(0, next), edit, ...left.slice(next)];
}

function takesPlaceOf(removed: RemovedEdit, edit: QueuedEditRecord, later: QueuedEditRecord) {
  const { properties, id } = recordToSend(edit);
  // What was entered on top of the later one is to replace it.
  const isOnTop = recordToSend(later).id === id && hasSameField(later, edit);
  if (edit.isSigned || isOnTop || removed.place !== placeOf(edit)) return false;
  const { entered, pictures, hasHeldBack } = removed;
  const former = ({ name }: wire.Property) => entered.find((one) => one.name === name);
  const isSame = (one: wire.Property) => haveSameContent(former(one)?.value, one.value);
  // A job's state closes the sheets and points within it, too.
  const isEnd = !isEditOfRow(later) || later.isSigned || recordToSend(later).id !== id;
  // A new state may close the record itself.
  const isHarmless = (one: wire.Property) => isPlainValue(one) || isSame(one) || (hasHeldBack && former(one));
  if (!isEnd && !properties.every(isHarmless)) return false;
  // What stood beside a refused value comes anew with it, maybe in an entry of its own. But a mere state is only to go later.
  const isRest = hasHeldBack && isEditOfRow(edit) && (isEnd || entered.some(isPlainValue));
  // So does whoever had forgotten a value or a picture beside the others.
  const isAnew = properties.some((one) => (isEnd || hasHeldBack || isPlainValue(one)) && former(one));
  // A coded value may be a state, but that of a new record closes nothing.
  const isValue = (one: wire.Property) => hasHeldBack || isAddition(edit) || isPlainValue(one);
  const isCorrected = (one: wire.Property) =>
    former(one) ? isRest || (!isSame(one) && isValue(one)) : isAnew && isPlainValue(one);
  return properties.some(isCorrected) || edit.largeProperties?.some((name) => isAnew || pictures.includes(name));
}

const hasSameValue = (edit: QueuedEditRecord, { name, value }: wire.Property) =>
  recordToSend(edit).properties.some((one) => one.name === name && haveSameContent(one.value, value));

/** A number, a time or a note does not. */
const mayClose = (edit: QueuedEditRecord) =>
  !isEditOfRow(edit) || edit.isSigned || recordToSend(edit).properties.some(mayBeState);

const mayBeState = ({ format }: wire.Property) => !format || format === 'code-ref';

/** The row, or the record for which something is made each time, on whatever way. */
const placeOf = (edit: QueuedEditRecord) =>
  isEditOfRow(edit)
    ? JSON.stringify([viewOf(edit.persistentId), recordToSend(edit).id])
    : JSON.stringify([edit.persistentId, sourceIdOf(edit) ?? edit.breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
