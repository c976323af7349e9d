import { Property } from '@/sdk/models/records/Property';
import type * as wire from '@/sdk/wire';
import type { Briefcase } from './Briefcase';
import { joinTexts } from './joinTexts';
import {
  asText,
  enteredAt,
  hasText,
  isEditOfRow,
  isOfKnown,
  namesIn,
  pictureKeyOf,
  type QueuedEditRecord,
  recordToSend,
  withoutValues,
  withValue,
} from './queuedEdits';

/**
 * The fields that the server's record has as the user has entered them online since, and the lines of text to which others
 * have put something else than he. Of a picture nobody can tell, unless there was none.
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
  const isOfOthers = (name: string) => edit.emptyPictures?.includes(name) && isThere(name);
  const isSavedOnline = (name: string) => savedOnline?.some((saved) => saved.name === name);
  const pictures = edit.largeProperties?.filter((name) => isSavedOnline(name) || isOfOthers(name)) ?? [];
  const rivals = joinedTextsIn(edit, record).filter((text) => isLineOf(edit, text) && asText(text).includes('\n'));
  return [...new Set([...values, ...rivals.map(({ name }) => name), ...pictures])];
}

/** What the server has of the user, and the download lacks. The next entry is not to take that for somebody else's. */
export function noteUnshown({ state }: Briefcase, sent: QueuedEditRecord) {
  if (!isOfKnown(sent)) return;
  const { id, properties } = recordToSend(withoutValues(sent, sent.passwords ?? []));
  const pictures = (sent.largeProperties ?? []).map((name) => new Property(name, null).toJSON());
  const noted = [...properties, ...pictures].map((one) => ({ ...one, name: pictureKeyOf(id, one.name) }));
  const isOlder = (one: wire.Property) => !noted.some(({ name }) => name === one.name);
  state.sentSinceDownload = [...(state.sentSinceDownload ?? []).filter(isOlder), ...noted];
}

export const withOwnPictures = (edit: QueuedEditRecord, { largeProperties = [] }: QueuedEditRecord) => ({
  ...edit,
  emptyPictures: edit.emptyPictures?.filter((name) => !largeProperties.includes(name)),
});

/** What the user had entered before is nothing that others have. But what he has corrected since is lost, too. */
export const withKnownValues =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const { id, properties } = recordToSend(taken);
    // A state or a password is never told.
    const isTold = (name: string) =>
      [...(edit.valuesBefore ?? []), ...(edit.textsBefore ?? [])].some((one) => one.name === name);
    const isKnown = ({ name }: wire.Property) => isTold(name) && enteredAt(taken, name) <= enteredAt(edit, name);
    const values = recordToSend(edit).id === id && edit.valuesBefore ? properties.filter(isKnown) : [];
    return values.length > 0 ? { ...edit, valuesBefore: [...edit.valuesBefore!, ...values] } : edit;
  };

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
    const isKnown = stored.value === null || known.some((one) => stored.equals(asStored(one)));
    return isKnown ? [] : [{ ...theirs, format: theirs.format ?? entered.format }];
  });
}

/** The texts with what others have written there since, which stays: the user has never seen it. */
export function joinedTextsIn(edit: QueuedEditRecord, record: Partial<wire.DataRecord> | null) {
  const textsOf = (name: string, properties: readonly wire.Property[] = []) =>
    properties.filter((one) => one.name === name).map(asText);
  return recordToSend(edit).properties.flatMap((text) => {
    const known = textsOf(text.name, textsBeforeOf(edit));
    const [theirs] = textsOf(text.name, record?.properties);
    if (known.length === 0 || !theirs) return [];
    const own = textsOf(text.name, [...(edit.savedOnline ?? []), ...(edit.valuesBefore ?? [])]);
    const value = joinTexts(known, theirs, asText(text), own);
    return value === asText(text) ? [] : [{ ...text, value }];
  });
}

export const withTexts = (edit: QueuedEditRecord, texts: readonly wire.Property[]) =>
  texts.reduce((joined, { name, value }) => withValue(joined, name, value), edit);

/** Whoever is asked about a text finds in it what the server has now. What comes there later, he has not seen. */
export function withAskedTexts(
  edit: QueuedEditRecord,
  names: readonly string[],
  record: Partial<wire.DataRecord> | null,
) {
  const valueOf = (name: string) => record?.properties?.find((one) => one.name === name)?.value ?? '';
  const textsBefore = edit.textsBefore
    ?.filter(({ name }, index, all) => !names.includes(name) || all.findIndex((one) => one.name === name) === index)
    .map((text) => (names.includes(text.name) ? { ...text, value: valueOf(text.name) } : text));
  const asked = joinedTextsIn(edit, record)
    .filter(({ name }) => names.includes(name))
    .map((text) => (isLineOf(edit, text) ? { ...text, value: asText(text).replace(/\s*\n\s*/g, ' / ') } : text));
  return { ...withTexts(edit, asked), textsBefore };
}

/** What a new record holds at first is no text that others change. */
export const textsBeforeOf = (edit: QueuedEditRecord) => (isOfKnown(edit) ? (edit.textsBefore ?? []) : []);

const isLineOf = ({ textsBefore }: QueuedEditRecord, { name }: wire.Property) =>
  !textsBefore?.some((text) => text.name === name && text.format === 'text-block');

/** The server may have what goes out now, though no answer comes, or still what it had. Others may go on with either. */
export function withSentTexts(
  edit: QueuedEditRecord,
  sent: QueuedEditRecord,
  record: Partial<wire.DataRecord> | null,
): QueuedEditRecord {
  const texts = textsBeforeOf(edit);
  const isNew = ({ name, value }: wire.Property) => !texts.some((one) => one.name === name && one.value === value);
  const ofText = (properties: readonly wire.Property[] = []) =>
    properties.flatMap((property) => {
      const text = texts.find(({ name }) => name === property.name && namesIn(sent).includes(name));
      return text ? [{ ...property, format: text.format }] : [];
    });
  const joined = ofText(recordToSend(sent).properties);
  const stored = ofText(record?.properties).filter(isNew);
  const entered = [...ofText(recordToSend(edit).properties), ...joined].filter(isNew);
  // All that the user has written comes after what others have: see `withoutTextsBefore`.
  return { ...withTexts(edit, joined), textsBefore: [...stored, ...(edit.textsBefore ?? []), ...entered] };
}

/** A report that was refused goes whole. If it is ever taken, its older values must not undo these unseen. */
export function withNewerValues(edit: QueuedEditRecord, taken: QueuedEditRecord): QueuedEditRecord {
  const { id, properties } = recordToSend(taken);
  if (isEditOfRow(edit) || !isOfKnown(edit) || recordToSend(edit).id !== id) return edit;
  const newer = properties.filter(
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
  return { ...withTexts(edit, texts), textsBefore, savedOnline };
}

/** What stood there before the taken edit matters no more to those that were written on it. */
export const withoutTextsBefore =
  (taken: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const isTaken = ({ name, value }: wire.Property) =>
      recordToSend(edit).id === recordToSend(taken).id &&
      namesIn(taken).includes(name) &&
      taken.textsBefore?.some((text) => text.name === name && text.value === value);
    const textsBefore = edit.textsBefore?.filter(
      ({ name }, index, all) => !all.slice(index + 1).some((later) => later.name === name && isTaken(later)),
    );
    return { ...edit, textsBefore };
  };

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

/** Phones end a picked word with a space, which many servers drop, and an empty text may come back as none. */
const asStored = ({ value, ...property }: wire.Property) =>
  Property.fromJSON({ ...property, value: typeof value === 'string' ? value.trim() || null : value });
