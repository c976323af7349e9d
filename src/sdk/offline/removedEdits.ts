import { haveSameContent } from '@/sdk/models/haveSameContent';
import type * as wire from '@/sdk/wire';
import { viewOf } from './dialogsWithin';
import {
  closedIdOf,
  enteredAt,
  errorOf,
  hasSameField,
  isAddition,
  isEditOfRow,
  isEnd,
  isHarmlessBefore,
  isPlain,
  isPlainValue,
  isWithin,
  namesIn,
  queuedAtOf,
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
  queuedAt?: number;
  /** What of it has not been entered anew yet. */
  missing?: string[];
}

/**
 * Whoever removes an entry mostly enters it anew, and behind a "Finish" that stands in between it would come too late. So
 * what may close its record keeps a note of it.
 */
export function withoutEdit(edits: readonly QueuedEditRecord[], removed: QueuedEditRecord) {
  const index = edits.indexOf(removed);
  const isRefused = !['', WAITS_FOR_REFUSED].includes(errorOf(removed));
  const note: RemovedEdit = {
    place: placeOf(removed),
    entered: recordToSend(withoutValues(removed, removed.passwords ?? [])).properties,
    pictures: removed.largeProperties ?? [],
    hasHeldBack: false,
    queuedAt: queuedAtOf(removed),
    missing: namesIn(removed),
  };
  const noted = edits.map((edit, at) => {
    if (at <= index || !mayClose(edit) || !isWithin(edit, removed)) return edit;
    const hasHeldBack = isRefused && errorOf(edit) === WAITS_FOR_REFUSED;
    return { ...edit, removedBefore: [...(edit.removedBefore ?? []), { ...note, hasHeldBack }] };
  });
  // Some enter it anew first, and remove the wrong one then.
  const isAnew = (edit: QueuedEditRecord) =>
    (placeOf(edit) === placeOf(removed) && (!isEditOfRow(edit) || hasSameField(edit, removed))) ||
    (edit === noted.at(-1) && isMovedFrom(edit, note));
  // But what is older than the refusal may just as well be a new state.
  const isOlder = (edit: QueuedEditRecord) =>
    isEditOfRow(edit) &&
    !(isRefused && errorOf(edit) === '') &&
    recordToSend(edit).properties.some(
      (one) => (errorOf(edit) ? mayBeState(one) : !isPlainValue(one)) && !haveSameValues([one], valueIn(removed, one)),
    );
  return noted
    .slice(index + 1)
    .reduce(
      (all, edit) => (isAnew(edit) ? withNewEdit(all, edit, isOlder(edit)) : [...all, edit]),
      noted.slice(0, index),
    );
}

/**
 * What is entered anew goes before what may close the record. Where either may do so, both stand side by side, and "Sync"
 * sends them together. An `isOlder` edit may be no such correction, but the next state of its record: of that, only what
 * is surely an end stays behind it.
 */
export function withNewEdit(edits: readonly QueuedEditRecord[], edit: QueuedEditRecord, isOlder = false) {
  const maySucceed = (later: QueuedEditRecord) =>
    isOlder && !isEnd(later) && recordToSend(edit).id === closedIdOf(later);
  const ends = edits.filter((later, index) => !maySucceed(later) && mayBeEndFor(edit, later, edits.slice(index + 1)));
  const first = ends.findIndex((later) => later.removedBefore?.some((removed) => goesAhead(edit, removed, later)));
  const before = first < 0 ? ends : ends.slice(0, first);
  const beside = before.at(-1);
  const next = beside && isSentWith(edit, beside) ? beside : ends[first];
  const at = next ? edits.indexOf(next) : edits.length;
  return [...edits.slice(0, at), edit, ...edits.slice(at)].map((one) => withoutNotesOf(one, edit));
}

/** Whoever has gone on with the record since has not closed it, unless what he entered was held back. */
const mayBeEndFor = (edit: QueuedEditRecord, later: QueuedEditRecord, since: readonly QueuedEditRecord[]) =>
  later.removedBefore !== undefined &&
  (errorOf(later) === WAITS_FOR_REFUSED ||
    since.every(
      (one) =>
        one.removedBefore !== undefined ||
        !isWithin(later, one) ||
        // Some add a comment to a closed job.
        (isAddition(one) && (isEnd(later) || isFilling(edit, later) || isHarmlessBefore(later, edit))),
    ));

/** Of a row, and without what may be its next state. */
const isFilling = (edit: QueuedEditRecord, later: QueuedEditRecord) =>
  isEditOfRow(edit) && edit.states !== undefined && statesIn(edit, later).length === 0;

/** Ahead of a "Finish" or a signature, a tick is hardly the end itself. */
function statesIn(edit: QueuedEditRecord, later: QueuedEditRecord) {
  const ticks = isEnd(later) ? [] : recordToSend(edit).properties.filter(({ value }) => value === true);
  return [...(edit.states ?? []), ...ticks.map(({ name }) => name)];
}

function goesAhead(edit: QueuedEditRecord, removed: RemovedEdit, later: QueuedEditRecord) {
  if (isWithin(later, edit) && isMovedFrom(edit, removed)) return true;
  if (!isMadeAnewIn(edit, removed)) return false;
  const isOfSameRow = isOfSameEditor(later, edit);
  // What was entered on top of the later one is to replace it. Of one row, the newer values count in any case.
  const isOnTop = isOfSameRow
    ? namesIn(later).every((name) => namesIn(edit).includes(name))
    : recordToSend(edit).id === closedIdOf(later) && hasSameField(later, edit);
  if (isOnTop) return false;
  if (isHarmlessBefore(later, edit)) return true;
  // Both are sent together.
  if (isOfSameRow && !havePictures(edit, later)) return false;
  // This may be what closes the record: entered too early, it was only to go later.
  const isCorrection = !isEditOfRow(edit) || namesIn(edit).some((name) => removed.missing?.includes(name));
  return (
    isCorrection &&
    (isFilling(edit, later) || !isRepeated(edit, removed)) &&
    !hasNewState(edit, removed, statesIn(edit, later))
  );
}

/** One that was refused as it is needs what came after it. */
const isMadeAnewIn = (edit: QueuedEditRecord, removed: RemovedEdit) =>
  !edit.isSigned &&
  queuedAtOf(edit) > (removed.queuedAt ?? 0) &&
  removed.place === placeOf(edit) &&
  !(removed.hasHeldBack && isRepeated(edit, removed));

/** Whoever has picked the wrong row, or the wrong point of a sheet, enters the same in the right one. */
const isMovedFrom = (edit: QueuedEditRecord, { place, entered, pictures, queuedAt = 0 }: RemovedEdit) =>
  !edit.isSigned &&
  queuedAtOf(edit) > queuedAt &&
  place !== placeOf(edit) &&
  viewIn(place) === viewIn(placeOf(edit)) &&
  pictures.length === (edit.largeProperties ?? []).length &&
  haveSameValues(recordToSend(edit).properties, entered);

const viewIn = (place: string) => viewOf((JSON.parse(place) as [string])[0]);

const isRepeated = (edit: QueuedEditRecord, { entered, pictures }: RemovedEdit) =>
  !edit.largeProperties?.length && pictures.length === 0 && haveSameValues(recordToSend(edit).properties, entered);

/** Or one that was all that the removed edit held: it is only to go later, whatever is saved beside it now. */
const hasNewState = (edit: QueuedEditRecord, { entered }: RemovedEdit, states: readonly string[]) =>
  isEditOfRow(edit) &&
  (edit.states?.some((state) => !entered.some(({ name }) => name === state)) ||
    (edit.states !== undefined &&
      entered.length > 0 &&
      entered.every((one) => states.includes(one.name) && haveSameValues([one], valueIn(edit, one)))));

const haveSameValues = (some: readonly wire.Property[], others: readonly wire.Property[]) =>
  some.length === others.length &&
  some.every((one) => others.some(({ name, value }) => name === one.name && haveSameContent(value, one.value)));

const valueIn = (edit: QueuedEditRecord, { name }: wire.Property) =>
  recordToSend(edit).properties.filter((one) => one.name === name);

/** Whether the server is to get both at once, as if they had been saved so. */
export function isSentWith(edit: QueuedEditRecord, later: QueuedEditRecord) {
  const isReplaced = (one: wire.Property) =>
    valueIn(later, one).some(
      ({ name, value }) =>
        !haveSameContent(value, one.value) && (!isPlainValue(one) || enteredAt(later, name) > enteredAt(edit, name)),
    );
  return (
    later.removedBefore?.some((removed) => isMadeAnewIn(edit, removed)) === true &&
    isOfSameEditor(later, edit) &&
    !isPlain(edit) &&
    !havePictures(edit, later) &&
    ![later, edit].some((one) => one.openForm || one.savedOnline?.length || one.outdatedTexts?.length) &&
    // One state comes after the other.
    !recordToSend(edit).properties.some(isReplaced)
  );
}

/** The pictures of a write lie in one place. */
const havePictures = (...edits: QueuedEditRecord[]) => edits.every((edit) => edit.largeProperties?.length);

const isOfSameEditor = (one: QueuedEditRecord, other: QueuedEditRecord) =>
  isEditOfRow(one) && isEditOfRow(other) && placeOf(one) === placeOf(other);

/** The next time, such values may come with a state that closes the record. */
function withoutNotesOf(later: QueuedEditRecord, edit: QueuedEditRecord) {
  if (!later.removedBefore) return later;
  const removedBefore = later.removedBefore.map((removed) => {
    const missing = removed.missing?.filter((name) => removed.place !== placeOf(edit) || !namesIn(edit).includes(name));
    return { ...removed, missing };
  });
  return { ...later, removedBefore };
}

/** A number, a time or a note does not, nor does a new record. */
const mayClose = (edit: QueuedEditRecord) =>
  !isAddition(edit) && (!isEditOfRow(edit) || edit.isSigned || recordToSend(edit).properties.some(mayBeState));

const mayBeState = ({ format }: wire.Property) => !format || format === 'code-ref';

/** The row, or the record for which something is made each time, on whatever way. */
const placeOf = (edit: QueuedEditRecord) =>
  isEditOfRow(edit)
    ? JSON.stringify([viewOf(edit.persistentId), recordToSend(edit).id])
    : JSON.stringify([edit.persistentId, sourceIdOf(edit) ?? edit.breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
