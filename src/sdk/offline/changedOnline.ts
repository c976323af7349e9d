import { Property } from '@/sdk/models/records/Property';
import { toDateText } from '@/sdk/models/values/dateTexts';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import type { Briefcase } from './Briefcase';
import { dialogsWithin, entriesWithin, isPassword, isPicked, isWritable } from './dialogsWithin';
import { SUGGESTED_PREFIX } from './ids';
import {
  asText,
  enteredAt,
  errorOf,
  hasText,
  isEditOfRow,
  isOfKnown,
  isOfSameRecord,
  isPlainValue,
  namesIn,
  ownerOf,
  pictureKeyOf,
  type QueuedEditRecord,
  recordToSend,
  sourceIdOf,
  withError,
  withoutValues,
} from './queuedEdits';
import type { Owner } from './store/Area';
import { recordsOfRow } from './store/edits';
import { followBreadCrumbs } from './store/walks';
import { isLineOf, joinedTextsIn, withTexts } from './textsBefore';

/**
 * The fields that the server's record has as the user has entered them online since, and the lines of text to which others
 * have put something else than he. Of a picture this does not tell, unless there was none.
 */
export function overtakenIn(edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const { savedOnline } = edit;
  const isAmong = (stored: Property, all: readonly wire.Property[] = []) =>
    all.some((other) => other.name === stored.name && stored.equals(asStored(other)));
  const differsFrom = (stored: Property, all: readonly wire.Property[] = []) =>
    all.some(({ name }) => name === stored.name) && !isAmong(stored, all);
  const { properties: entered } = recordToSend(edit);
  const values = entered
    .map(({ type, name, format }) => {
      // A server may leave out the format, and an empty value altogether.
      const stored = record?.properties?.find((one) => one.name === name);
      return asStored({ type, name, value: stored?.value ?? null, format: stored?.format ?? format });
    })
    .filter((stored) => differsFrom(stored, entered))
    .filter(
      (stored) =>
        isAmong(stored, savedOnline) ||
        savedOnline
          ?.map(asStored)
          .some((saved) => isAddedTo(saved, stored) || (differsFrom(saved, entered) && isTidied(saved, stored))),
    )
    .map(({ name }) => name);
  const isThere = (name: string) => record?.properties?.some((one) => one.name === name && one.value);
  const isSavedOnline = (name: string) => savedOnline?.some((saved) => saved.name === name);
  // Where there was none, the record tells: what was saved may be in another sheet's point of that number.
  const isReplaced = (name: string) => (edit.emptyPictures?.includes(name) ? isThere(name) : isSavedOnline(name));
  const pictures = edit.largeProperties?.filter(isReplaced) ?? [];
  const rivals = joinedTextsIn(edit, record).filter((text) => isLineOf(edit, text) && asText(text).includes('\n'));
  return [...new Set([...values, ...rivals.map(({ name }) => name), ...pictures])];
}

/** What the server has of the user, and the download lacks. The next entry is not to take that for somebody else's. */
export function noteUnshown({ state }: Briefcase, sent: QueuedEditRecord, shownIn?: string) {
  if (!isOfKnown(sent)) return;
  const { id, properties } = recordToSend(withoutValues(sent, sent.passwords ?? []));
  const ownerId = ownerOf(sent.breadCrumb, id);
  const pictures = (sent.largeProperties ?? []).map((name) => new Property(name, null).toJSON());
  const noted = [...properties, ...pictures].map((one) => ({
    ...one,
    name: pictureKeyOf(ownerId + id, one.name),
    shownIn,
  }));
  const isOlder = (one: wire.Property) => !noted.some(({ name }) => name === one.name);
  state.sentSinceDownload = [...(state.sentSinceDownload ?? []).filter(isOlder), ...noted];
}

/** What the server has made of a picture that `noteUnshown` has noted. */
export function notePicture({ state }: Briefcase, sent: QueuedEditRecord, name: string, piece: string) {
  const { id } = recordToSend(sent);
  const key = pictureKeyOf(ownerOf(sent.breadCrumb, id) + id, name);
  state.sentSinceDownload = state.sentSinceDownload?.map((one) => (one.name === key ? { ...one, value: piece } : one));
}

export const withOwnPictures = (edit: QueuedEditRecord, { largeProperties = [] }: QueuedEditRecord) => ({
  ...edit,
  emptyPictures: edit.emptyPictures?.filter((name) => !largeProperties.includes(name)),
  picturesBefore:
    edit.picturesBefore &&
    Object.fromEntries(Object.entries(edit.picturesBefore).filter(([name]) => !largeProperties.includes(name))),
});

/** What the user had entered before is nothing that others have. But what he has corrected since is lost, too. */
export const withKnownValues =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const { properties } = recordToSend(taken);
    // A state or a password is never told.
    const isTold = (name: string) =>
      [...(edit.valuesBefore ?? []), ...(edit.textsBefore ?? [])].some((one) => one.name === name);
    const isKnown = ({ name }: wire.Property) => isTold(name) && enteredAt(taken, name) <= enteredAt(edit, name);
    const values = isOfSameRecord(edit, taken) && edit.valuesBefore ? properties.filter(isKnown) : [];
    return values.length > 0 ? { ...edit, valuesBefore: [...edit.valuesBefore!, ...values] } : edit;
  };

/** The fields that were open when the user filled them in, and are closed or gone by now. */
export function closedIn({ recordDef }: Partial<wire.Dialog>, { foundNames, ofNow = [], ...sent }: QueuedEditRecord) {
  const definitions = recordDef?.propertyDefs ?? [];
  if (!foundNames || definitions.length === 0) return [];
  const open = definitions.filter(isWritable).map(({ propertyName }) => propertyName);
  const others = [...open, ...foundNames, ...ofNow.map(({ name }) => name)];
  return namesIn(sent).filter((name) => !others.includes(name));
}

/**
 * The closed fields whose values the record lacks. None if a state, a tick or a value with side effects goes along that the
 * record lacks, too, as that may open them.
 */
export function closedSince(
  dialog: Partial<wire.Dialog>,
  sent: QueuedEditRecord,
  record: Partial<wire.DataRecord> | null,
) {
  const stored = namesIn(sent).filter((name) => isStored(name, sent, record));
  const closed = closedIn(dialog, sent);
  const rest = withoutValues(sent, [...closed, ...stored]);
  const openers = dialog.recordDef?.propertyDefs?.filter(({ canCauseSideEffects }) => canCauseSideEffects) ?? [];
  const mayOpen =
    openers.some(({ propertyName }) => namesIn(rest).includes(propertyName)) ||
    !recordToSend(rest).properties.every(isPlainValue);
  return mayOpen || rest.isSigned ? [] : closed.filter((name) => !stored.includes(name));
}

/** Of a picture this does not tell. */
const isStored = (name: string, sent: QueuedEditRecord, record: Partial<wire.DataRecord> | null) =>
  recordToSend(sent).properties.some((entered) => entered.name === name && isIn(record, entered));

const isIn = (record: Partial<wire.DataRecord> | null, own: wire.Property) =>
  asStored(own).equals(storedIn(record, own));

const storedIn = (record: Partial<wire.DataRecord> | null, own: wire.Property) =>
  asStored({ ...own, value: record?.properties?.find(({ name }) => name === own.name)?.value ?? null });

/** Not a password, nor a state, which mostly takes the place of another one. */
export const isToBeTold = (value: wire.Property, { recordDef, view }: Partial<wire.Dialog> = {}) =>
  isPlainValue(value) &&
  !recordDef?.propertyDefs?.some((one) => one.propertyName === value.name && isPassword(one)) &&
  !(view && isPicked(view, value.name));

/** What others have entered in the row since, unless it is joined with what is to go. */
export function replacedBy(sent: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  if (!isEditOfRow(sent)) return [];
  return recordToSend(sent).properties.flatMap((entered) => {
    const isOfField = ({ name }: wire.Property) => name === entered.name;
    const theirs = record?.properties?.find(isOfField);
    const before = sent.valuesBefore?.filter(isOfField) ?? [];
    if (!theirs || before.length === 0 || sent.textsBefore?.some(isOfField)) return [];
    const stored = asStored({ ...theirs, format: theirs.format ?? entered.format });
    const known = [...before, ...(sent.replaced ?? []), entered].filter(isOfField);
    const isKnown =
      stored.value === null || known.map(asStored).some((own) => stored.equals(own) || isMadeOf(own, stored));
    return isKnown ? [] : [{ ...theirs, format: theirs.format ?? entered.format }];
  });
}

/**
 * What a new record gets where the user has left a drop-down or a time as it showed, such as the end of a shift. Not
 * where a record on the way has that field, too, such as the state of the job: his own entries change that.
 */
export async function suggestedSince(owner: Owner, edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const changed = (edit.leftAsShown ?? []).flatMap((shown) => {
    const now = { ...shown, value: record?.properties?.find(({ name }) => name === shown.name)?.value ?? null };
    // A later day mostly has later ends and due dates. But a shift of the morning has become one of the evening.
    const isOfSameHour = timeOf(shown) !== '' && timeOf(now) === timeOf(shown);
    // A machine may have been renamed, and codes may have been counted anew.
    const isSame = asStored(now).equals(asStored(shown)) || textOf(now) === textOf(shown) || isOfSameHour;
    return isSame ? [] : [{ shown, now }];
  });
  const isToTell = changed.length > 0 && record?.properties;
  const way = isToTell && (await followBreadCrumbs(...owner, edit.breadCrumb.slice(0, -1)));
  if (!way) return [];
  const sourceId = sourceIdOf(edit) ?? '';
  // Of a list, only a picked row is on the way: what is added to it has nothing to do with the others.
  const isOnWay = ({ type, persistentId, view }: wire.Dialog) =>
    type !== TypeNames.QueryDialogTypeName ||
    edit.breadCrumb.some(
      ({ breadcrumb }) =>
        breadcrumb.persistentId === persistentId &&
        !entriesWithin(view.menu).some((one) => one.actionId === breadcrumb.actionId && !one.selectionRequired),
    );
  const dialogs = way.flatMap(({ form }) => dialogsWithin(form)).filter(isOnWay);
  const ofSource = sourceId && (await Promise.all(dialogs.map(({ id }) => recordsOfRow(...owner, id, sourceId))));
  // A page names its fields in its definition, and a list in its columns.
  const known = JSON.stringify([dialogs, ofSource]);
  // It tells this record from the user's others.
  const entered = recordToSend(withoutValues(edit, edit.passwords ?? [])).properties.map(textOf);
  return changed
    .filter(({ shown }) => !known.includes(`:"${shown.name}"`))
    .map(({ shown, now }) => ({
      ...shown,
      name: SUGGESTED_PREFIX + (sourceId && `${sourceId}, `) + shown.name,
      value: `${insteadOf(now, shown)} (${entered.join(', ').slice(0, 80)})`,
      format: null,
    }));
}

const timeOf = (one: wire.Property) => /\d\d:\d\d/.exec(asText(one))?.[0] ?? '';

const insteadOf = (now: wire.Property | undefined, shown: wire.Property) => `${textOf(now)}, not ${textOf(shown)}`;

function textOf({ value }: Partial<wire.Property> = {}) {
  const given = value ?? '';
  const { description, code } = given as Partial<wire.CodeRef>;
  return description || code || (typeof given === 'object' ? '' : String(given)) || '-';
}

/** A report that was refused goes whole. If it is ever taken, its older values must not undo these unseen. */
export function withNewerValues(edit: QueuedEditRecord, taken: QueuedEditRecord): QueuedEditRecord {
  // Where only the form names the record, the taken one has found that there.
  const recordId = edit.recordId ?? (edit.formRecordId === taken.recordId ? taken.recordId : undefined);
  if (isEditOfRow(edit) || !isOfKnown({ ...edit, recordId }) || !isOfSameRecord(edit, taken)) return edit;
  const newer = recordToSend(taken).properties.filter(
    ({ name }) => namesIn(edit).includes(name) && enteredAt(edit, name) < enteredAt(taken, name),
  );
  if (newer.length === 0) return edit;
  const isText = ({ name }: wire.Property) => edit.textsBefore?.some((text) => text.name === name);
  // What was written on its text holds that. Any other will be joined.
  const isGrown = (one: wire.Property) =>
    isText(one) && taken.textsBefore?.some((text) => text.name === one.name && hasText(edit, text));
  const texts = newer.filter(isGrown);
  const textsBefore = [...(edit.textsBefore ?? []), ...texts];
  const savedOnline = [...(edit.savedOnline ?? []), ...newer.filter((one) => !isText(one))];
  return { ...withTexts(edit, texts), recordId, textsBefore, savedOnline };
}

/**
 * What the record has from a later entry stays there. A form that books the hours of each day has none to keep. But it may
 * suggest today, or 8 hours as it did in the download, so that alone tells nothing.
 */
export function withLaterValues(edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const isNewest = ({ name }: wire.Property, index: number, all: readonly wire.Property[]) =>
    all.findLastIndex((one) => one.name === name) === index;
  const later = edit.laterValues?.filter(isNewest).filter(({ name }) => namesIn(edit).includes(name)) ?? [];
  const renewed = withTexts(edit, later);
  const kept = later.filter(({ name }) => isStored(name, renewed, record));
  const isSuggested = (one: wire.Property) => {
    const shown = edit.valuesBefore?.find(({ name }) => name === one.name);
    return asText(one).startsWith(toDateText(new Date())) || (shown && asStored(shown).equals(asStored(one)));
  };
  const others = kept.filter((one) => !isSuggested(one));
  return withTexts(edit, others.length > 0 && kept.length === later.length ? kept : others);
}

/** A note is hardly worked out, and a long one would be stored twice. */
export const withGoneAhead =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const isOfRecord = [edit, taken].every(isOfKnown) && isOfSameRecord(edit, taken);
    // Where a late state goes last, the rest of its own edit has gone ahead of it, too.
    const isSince = ({ name }: wire.Property) =>
      namesIn(edit).some((older) => enteredAt(edit, older) <= enteredAt(taken, name));
    const isAhead = (one: wire.Property) =>
      isOfRecord &&
      isPlainValue(one) &&
      one.format !== 'text-block' &&
      !taken.passwords?.includes(one.name) &&
      isSince(one);
    const ahead = recordToSend(taken).properties.filter(isAhead);
    const isOlder = ({ name }: wire.Property) => !ahead.some((one) => one.name === name);
    if (ahead.length === 0) return edit;
    const noted = { ...edit, goneAhead: [...(edit.goneAhead ?? []).filter(isOlder), ...ahead] };
    // A full storage has room for that only in place of its blanks.
    return withError(noted, errorOf(edit), edit.sentTo);
  };

/** What has gone ahead of the edit and is still there, as the record has it. */
export const keptAhead = ({ goneAhead = [] }: QueuedEditRecord, record: Partial<wire.DataRecord> | null) =>
  goneAhead.flatMap((own) => {
    const stored = storedIn(record, own);
    return stored.equals(asStored(own)) || isMadeOf(asStored(own), stored) ? [stored.toJSON()] : [];
  });

/** What the record has in place of those by now, as the user is to read it. */
export const workedOutIn = (record: wire.DataRecord, ahead: readonly wire.Property[]) =>
  ahead
    .filter((own) => !isIn(record, own))
    .map((own) => {
      const now = record.properties.find(({ name }) => name === own.name);
      const name = `${SUGGESTED_PREFIX}${record.id}, ${own.name}`;
      return { ...own, name, value: insteadOf(now, own), format: null };
    });

/** A colleague may have added to a text since. */
const isAddedTo = (saved: Property, { name, value }: Property) =>
  name === saved.name && typeof saved.value === 'string' && typeof value === 'string' && value.includes(saved.value);

/** Some servers store a text in capitals, and round a number. */
const isTidied = (saved: Property, { name, value }: Property) =>
  name === saved.name &&
  (typeof saved.value === 'number' && typeof value === 'number'
    ? Math.abs(saved.value - value) <= 0.5
    : typeof saved.value === 'string' &&
      typeof value === 'string' &&
      value.toLowerCase() === saved.value.toLowerCase());

/** So the user's own 7.456 has become 7.46. But where it was 2.1, the 2.4 is somebody else's. */
const isMadeOf = (own: Property, stored: Property) =>
  isTidied(own, stored) &&
  (typeof stored.value === 'string' || String(stored.value as number).length < String(own.value as number).length);

/** Phones end a picked word with a space, which many servers drop, and an empty text may come back as none. */
const asStored = ({ value, ...property }: wire.Property) =>
  Property.fromJSON({ ...property, value: typeof value === 'string' ? value.trim() || null : value });
