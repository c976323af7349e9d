import { haveSameContent } from '@/sdk/models/haveSameContent';
import type * as wire from '@/sdk/wire';
import { viewOf } from './dialogsWithin';
import {
  closedIdOf,
  endRankOf,
  enteredAt,
  errorOf,
  hasSameField,
  isAddition,
  isBeforeEnd,
  isEditOfRow,
  isEnd,
  isHarmlessBefore,
  isInQuestion,
  isOfSameForm,
  isOvertaken,
  isPlain,
  isPlainValue,
  isWithin,
  mayBeOne,
  namesIn,
  ownerOf,
  queuedAtOf,
  type QueuedEditRecord,
  recordIdOf,
  recordToSend,
  replace,
  sourceIdOf,
  WAITS_FOR_REFUSED,
  ticksIn,
  wasRefused,
  withError,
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
  const isRefused = wasRefused(removed);
  const note: RemovedEdit = {
    place: placeOf(removed),
    entered: recordToSend(withoutValues(removed, removed.passwords ?? [])).properties,
    pictures: removed.largeProperties ?? [],
    hasHeldBack: false,
    queuedAt: queuedAtOf(removed),
  };
  const former = edits.slice(0, index).findLast((one) => isOfSameEditor(one, removed) && hasSameField(one, removed));
  const isDouble = former !== undefined && isRepeated(former, note);
  const noted = edits.map((edit, at) => {
    // What would have gone together with the removed one must not go alone now, ahead of what is entered in its place.
    const isBehind = at > index || (at === index - 1 && isSentWith(edit, removed));
    if (!isBehind || !mayClose(edit) || !isWithin(edit, removed)) return edit;
    const hasHeldBack = isRefused && errorOf(edit) === WAITS_FOR_REFUSED;
    // The next state of the record takes no place from the state before it.
    if (!isRefused && !isPlain(removed) && isOfSameEditor(edit, removed) && isOnTopOf(edit, removed)) return edit;
    const since = edits.slice(index + 1, at).filter((other) => isOfSameEditor(other, removed));
    const isMissing = (name: string) => !isDouble && !since.some((other) => namesIn(other).includes(name));
    const missing = namesIn(removed).filter(isMissing);
    return { ...edit, removedBefore: [...(edit.removedBefore ?? []), { ...note, hasHeldBack, missing }] };
  });
  // Some enter it anew first, and remove the wrong one then.
  const isAnew = (edit: QueuedEditRecord) => {
    const isLast = edit === noted.at(-1);
    // An open form corrects its entry in place, so this one is the next state of its record.
    if (isOfSameForm(edit, removed) && edit.persistentId === removed.persistentId) return false;
    if (placeOf(edit) !== placeOf(removed)) return isLast && isMovedFrom(edit, note);
    // Whoever has filled in the wrong field, and notices it after the "Finish", has none in common with that.
    const mayBeLate = (one: QueuedEditRecord) => !isEditOfRow(one) || endRankOf(one) > endRankOf(edit);
    const isLate = isLast && !isDouble && noted.slice(index + 1).some(mayBeLate);
    return !isEditOfRow(edit) || isLate || hasSameField(edit, removed);
  };
  // But what is older than the refusal may just as well be a new state.
  const isOlder = (edit: QueuedEditRecord) =>
    isEditOfRow(edit) &&
    (errorOf(edit) !== '' || endRankOf(edit) > 0) &&
    !(isRefused && errorOf(edit) === '') &&
    recordToSend(edit).properties.some(
      (one) => (errorOf(edit) ? mayBeState(one) : !isPlainValue(one)) && !haveSameValues([one], valueIn(removed, one)),
    );
  return noted.slice(index + 1).reduce(
    (all, edit) => {
      if (isAnew(edit)) return withNewEdit(all, { ...edit, endKey: undefined }, isOlder(edit));
      const asked = all.find((one) => isAskedWith(edit, one));
      return [...all, asked ? { ...edit, endKey: asked.endKey } : edit];
    },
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
  const mayBeEnds = edits.filter((later, index) => mayBeEndFor(edit, later, edits.slice(index + 1)));
  const ends = mayBeEnds.filter((later) => !maySucceed(later));
  // Of two entries through one form of its own the later one wins.
  const older = isEditOfRow(edit) ? -1 : edits.findLastIndex((later) => isOnTopOf(edit, later));
  const first = ends.findIndex(
    (later) => edits.indexOf(later) > older && later.removedBefore?.some((removed) => goesAhead(edit, removed, later)),
  );
  const before = first < 0 ? ends : ends.slice(0, first);
  const beside = before.at(-1);
  // What is in question may yet go behind all others, and would take this along.
  const isAsked = beside?.endKey !== undefined && edits.some((one) => one !== beside && one.endKey === beside.endKey);
  // A new state may close the record, and so goes behind whatever else was entered there.
  const isNext =
    !isAsked &&
    (endRankOf(edit) < 3 || !edits.some((one, index) => index > edits.indexOf(beside!) && isWithin(edit, one)));
  const next = beside && isNext && isSentWith(edit, beside) ? beside : ends[first];
  const at = next ? edits.indexOf(next) : edits.length;
  const rivals = next ? [] : rivalsOf(edit, edits, mayBeEnds);
  const endKeys = rivals.map(({ endKey }) => endKey).filter(Boolean);
  const isRival = (one: QueuedEditRecord) => one === edit || rivals.includes(one) || endKeys.includes(one.endKey);
  return [...edits.slice(0, at), edit, ...edits.slice(at)].map((one) => {
    const noted = withoutNotesOf(one, edit);
    return rivals.length > 0 && isRival(one) ? { ...noted, endKey: queuedAtOf(edit) } : noted;
  });
}

/**
 * Where the order was broken, because something was removed or refused, either the new edit or one before it may be what
 * closes the record.
 */
function rivalsOf(edit: QueuedEditRecord, edits: readonly QueuedEditRecord[], ends: readonly QueuedEditRecord[]) {
  const rank = endRankOf(edit);
  const isNextState = isEditOfRow(edit) && (edit.states ?? []).length > 0;
  const rivals = edits.filter((other) => {
    if (!mayClose(other) || !isWithin(other, edit) || endRankOf(other) === 0) return false;
    // Ahead of a "Finish" that has such a field, too, the new value would not count, and behind it all would be refused.
    if (isOnTopOf(edit, other))
      return (
        placeOf(edit) !== placeOf(other) &&
        ends.includes(other) &&
        other.removedBefore?.some((removed) => isMadeAnewIn(edit, removed)) === true
      );
    if (rank === 0) return false;
    // A cause that the record had before looks like a state, and the other may be a "Finish" that asks for a text.
    if (ends.includes(other) && other.removedBefore?.some((removed) => hasCorrectedState(edit, removed))) return true;
    // Some pick one value too few, or in the wrong field, and notice that only after the "Finish".
    if (isEnd(other) && ends.includes(other) && other.removedBefore?.some((removed) => hasOtherState(edit, removed)))
      return true;
    // Given anew, a signature may have to stand before these again.
    if (edit.isSigned && other.removedBefore?.some((removed) => isSignedAnew(edit, removed))) return true;
    const isAsLikely = endRankOf(other) >= rank;
    // Set anew as it was, what is more likely the end was only to go later. But of two ticks, the former may have been wrong.
    const isMadeAnew = (removed: RemovedEdit) =>
      isMadeAnewIn(edit, removed) && removed.missing?.length !== 0 && (isAsLikely || !isRepeated(edit, removed));
    if (!isNextState && ends.includes(other) && other.removedBefore?.some(isMadeAnew)) return true;
    return isAskedWith(edit, other) || (isAsLikely && errorOf(other) === WAITS_FOR_REFUSED);
  });
  // Whoever is asked about the other parts of a sheet is to find its end among them. But with an older number in it, that
  // would undo the new one.
  const isEndBeneath = (other: QueuedEditRecord) =>
    ends.includes(other) &&
    mayClose(other) &&
    isWithin(other, edit) &&
    isOnTopOf(edit, other) &&
    !recordToSend(other).properties.some((one) => isPlainValue(one) && namesIn(edit).includes(one.name));
  return rivals.length > 0 ? edits.filter((other) => rivals.includes(other) || isEndBeneath(other)) : [];
}

/** A form of its own writes all that was entered there, also what was corrected since in another one. */
export const wouldBringBack = (older: QueuedEditRecord, edit: QueuedEditRecord) =>
  !isEditOfRow(older) && hasSameField(older, edit);

/** Whether nobody can tell which of them closes the record: the earlier one, which the server has refused, or the later. */
export const mayBothBeEnd = (refused: QueuedEditRecord, edit: QueuedEditRecord) =>
  endRankOf(refused) > 0 &&
  !isOvertaken(refused) &&
  !refused.sentTo &&
  mayClose(edit) &&
  !isBeforeEnd(edit, refused) &&
  isWithin(refused, edit) &&
  isWithin(edit, refused) &&
  !wouldBringBack(refused, edit);

/** What is less likely the end than one that is in question may still be it. */
const isAskedWith = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  other.endKey !== undefined &&
  mayClose(edit) &&
  isWithin(other, edit) &&
  endRankOf(edit) > 0 &&
  endRankOf(other) >= endRankOf(edit);

/** The user has said which of them goes last. What was entered behind them all may still be a later end. */
export function withEnd(edits: readonly QueuedEditRecord[], former: QueuedEditRecord, end: QueuedEditRecord) {
  const isRival = ({ endKey }: QueuedEditRecord) => endKey === former.endKey;
  const last = edits.findLastIndex(isRival);
  const next = edits.findIndex((edit, index) => index > last && mayClose(edit) && isWithin(edit, end));
  const at = next < 0 ? edits.length : next;
  // A question that stayed at the others would make the user open those, too, and turn his answer round.
  const decided = (edit: QueuedEditRecord) => (isInQuestion(edit) ? withError(edit, '') : edit);
  return [...replace(edits.slice(0, at), former), end, ...edits.slice(at)].map((edit) =>
    isRival(edit) ? { ...decided(edit), endKey: undefined } : edit,
  );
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
        (isAddition(one) && (isEnd(later) || isHarmlessBefore(later, edit))),
    ));

function goesAhead(edit: QueuedEditRecord, removed: RemovedEdit, later: QueuedEditRecord) {
  if (isWithin(later, edit) && isMovedFrom(edit, removed)) return true;
  if (!isMadeAnewIn(edit, removed)) return false;
  if (isOnTopOf(edit, later)) return false;
  if (isHarmlessBefore(later, edit)) return true;
  if (edit.states?.length && endRankOf(edit) > endRankOf(later) && !isOfSameEditor(later, edit)) return false;
  // Both are sent together.
  if (isOfSameEditor(later, edit) && !havePictures(edit, later)) return false;
  if (mayBeFinish(edit) && !later.isSigned && namesIn(later).length > 0) return false;
  // Another state than before may close the whole sheet, together with what its other parts hold.
  const isOfOtherPart = recordToSend(later).id !== recordToSend(edit).id && isWithin(edit, later);
  const isAsBefore = (state: string) =>
    removed.entered.some((one) => one.name === state && haveSameValues([one], valueIn(edit, one)));
  if (isOfOtherPart && [...(edit.states ?? []), ...ticksIn(edit)].some((state) => !isAsBefore(state))) return false;
  // This may be what closes the record: entered too early, it was only to go later.
  const isCorrection = !isEditOfRow(edit) || namesIn(edit).some((name) => removed.missing?.includes(name));
  return isCorrection && !isRepeated(edit, removed) && !hasNewState(edit, removed);
}

/** Some ask for a text, and look like any other report then. */
const mayBeFinish = (edit: QueuedEditRecord) =>
  !isEditOfRow(edit) &&
  recordToSend(edit).properties.some(
    ({ format, value }) => typeof value === 'string' && (!format || format === 'text-block'),
  );

/**
 * What was entered on top of another one is to replace it. Of one row, the newer values count in any case. A new record
 * replaces nothing: that all of them have the id "null" does not make them one.
 */
const isOnTopOf = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  isOfSameEditor(other, edit)
    ? namesIn(other).every((name) => namesIn(edit).includes(name))
    : recordIdOf(edit) !== 'null' &&
      recordToSend(edit).id === closedIdOf(other) &&
      mayBeOne(recordToSend(edit).id, edit.breadCrumb, other.breadCrumb) &&
      hasSameField(other, edit);

/** One that was refused as it is needs what came after it. */
const isMadeAnewIn = (edit: QueuedEditRecord, removed: RemovedEdit) =>
  !edit.isSigned &&
  queuedAtOf(edit) > (removed.queuedAt ?? 0) &&
  removed.place === placeOf(edit) &&
  !(removed.hasHeldBack && isRepeated(edit, removed));

const isSignedAnew = (edit: QueuedEditRecord, { place, pictures }: RemovedEdit) =>
  place === placeOf(edit) && pictures.some((name) => edit.largeProperties?.includes(name));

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
function hasNewState(edit: QueuedEditRecord, { entered }: RemovedEdit) {
  if (!isEditOfRow(edit) || !edit.states) return false;
  const states = [...edit.states, ...ticksIn(edit)];
  return (
    edit.states.some((state) => !entered.some(({ name }) => name === state)) ||
    (entered.length > 0 &&
      entered.every((one) => states.includes(one.name) && haveSameValues([one], valueIn(edit, one))))
  );
}

const hasCorrectedState = (edit: QueuedEditRecord, removed: RemovedEdit) =>
  isMadeAnewIn(edit, removed) &&
  removed.missing?.length !== 0 &&
  edit.states?.some((state) => !isEditOfRow(edit) || removed.entered.some(({ name }) => name === state)) === true &&
  removed.entered.some((one) => !haveSameValues([one], valueIn(edit, one)));

/** In place of a coded value or tick. */
const hasOtherState = (edit: QueuedEditRecord, removed: RemovedEdit) =>
  isMadeAnewIn(edit, removed) &&
  removed.missing?.length !== 0 &&
  removed.entered.some((one) => !isPlainValue(one)) &&
  edit.states?.some((state) => !removed.entered.some(({ name }) => name === state)) === true;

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
    ![later, edit].some((one) => one.openForm || one.savedOnline?.length) &&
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

/**
 * The row in its list, or the record for which something is made each time, on whatever way. It lies on the devices, beside
 * what was removed, so its form must stay.
 */
function placeOf(edit: QueuedEditRecord) {
  const { persistentId, breadCrumb } = edit;
  const id = isEditOfRow(edit) ? recordToSend(edit).id : sourceIdOf(edit);
  const ownerId = ownerOf(breadCrumb, id ?? '');
  if (isEditOfRow(edit)) return JSON.stringify([viewOf(persistentId), id, ownerId]);
  return JSON.stringify([persistentId, id ? ownerId + id : breadCrumb.map(({ breadcrumb }) => breadcrumb)]);
}
