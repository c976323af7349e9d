import type * as wire from '@/sdk/wire';
import { isPassword, isPicked, isTextBlock, isTextLine, viewOf } from './dialogsWithin';
import { isWrittenAnew, joinCorrection, joinTexts } from './joinTexts';
import {
  asText,
  hasText,
  indexOf,
  isCountedAnew,
  isEditOfRow,
  isOfKnown,
  isOfSameRecord,
  namesIn,
  queuedAtOf,
  type QueuedEditRecord,
  recordKeyOf,
  recordToSend,
  sourceIdOf,
  withValue,
} from './queuedEdits';

/** The text that the entered one was written on. A line such as a state or a name is mostly written anew. */
export function textBeneath(
  shown: wire.Property,
  stored: wire.DataRecord,
  entered: wire.DataRecord,
  dialog?: wire.Dialog,
) {
  const definition = dialog?.recordDef?.propertyDefs?.find(({ propertyName }) => propertyName === shown.name);
  if (!definition || isPassword(definition)) return undefined;
  if (isTextBlock(definition)) return { ...shown, format: 'text-block' };
  if (!isTextLine(definition) || isPicked(dialog!.view, shown.name)) return undefined;
  const text = entered.properties.find(({ name }) => name === shown.name);
  // What showed there may wait itself, and was written on what the server has.
  const formers = [shown, ...stored.properties.filter(({ name }) => name === shown.name)].map(asText);
  return text && formers.some((former) => !isWrittenAnew(former, asText(text))) ? shown : undefined;
}

/** What showed in the form may wait itself. Then it was written on another text, maybe of an older download. */
export function textsBeneath(
  shown: readonly wire.Property[],
  { id, properties }: wire.DataRecord,
  waiting: readonly QueuedEditRecord[],
  earlier?: QueuedEditRecord,
) {
  return shown.reduce((all, text) => {
    const isOfText = ({ name }: wire.Property) => name === text.name;
    const inItsFormat = (one: wire.Property) => ({ ...one, format: text.format });
    const beneath = waiting.findLast((edit) => recordToSend(edit).id === id && hasText(edit, text));
    // Where a later entry has shown, nobody has seen what "Sync" has joined with this one.
    const isOfLater = earlier && beneath && indexOf(waiting, beneath) > indexOf(waiting, earlier);
    const known = isOfLater ? all.filter((one) => !isOfText(one)) : all;
    if (!known.some(isOfText)) {
      // It goes as it is, and so does what is written on it: the user has put it together himself.
      if (beneath?.textsBefore && !beneath.textsBefore.some(isOfText)) return known;
      const ofBeneath = (beneath?.textsBefore ?? properties).filter(isOfText).map(inItsFormat);
      // All of them would fill the storage with a long log.
      return [...known, ...ofBeneath.slice(0, 1), ...ofBeneath.slice(1).slice(-4), text];
    }
    // The server may have an earlier text of the same edit only if that was sent.
    // But its text may stand in an older one, too, which goes first.
    const isOwn =
      beneath &&
      earlier &&
      waiting
        .filter((edit) => recordToSend(edit).id === id && hasText(edit, text))
        .every((edit) => queuedAtOf(edit) === queuedAtOf(earlier));
    const isSent = earlier?.mayBeThere || earlier?.sentTo;
    const own = isSent ? recordToSend(earlier).properties.filter(isOfText).map(inItsFormat) : [];
    // That one may have been written on what waits in a third, and goes first.
    const others = isOwn ? [] : [...(beneath?.textsBefore?.filter(isOfText).slice(-1) ?? []), text];
    return [...known, ...own, ...others];
  }, earlier?.textsBefore ?? []);
}

/** Whoever corrects a note means also the one that he has written on it since. */
export function withCorrections(
  later: QueuedEditRecord,
  former: QueuedEditRecord,
  corrected: QueuedEditRecord,
  waitingTexts: readonly wire.Property[],
) {
  // The form of a row has shown what was written in that since, too.
  if ((isEditOfRow(former) && isEditOfRow(later)) || !isOfSameRecord(corrected, later)) return later;
  return recordToSend(corrected).properties.reduce((edit, note) => {
    const known = edit.textsBefore ?? [];
    const text = recordToSend(edit).properties.find(({ name }) => name === note.name);
    const shown = waitingTexts.find(({ name }) => name === note.name);
    const isText = (one: wire.Property) => one.name === note.name && one.value === text?.value;
    // Its form has shown what was written later, or on that, and the user has corrected it there.
    if (shown && !namesIn(former).includes(note.name) && corrected.textsBefore?.some(isText))
      return { ...withValue(edit, note.name, note.value), textsBefore: [...known, { ...shown, value: note.value }] };
    const isOwn = ({ name, value }: wire.Property) =>
      name === note.name && !former.textsBefore?.some((one) => one.name === name && one.value === value);
    const before =
      known.find((one) => isOwn(one) && one.value === shown?.value) ??
      known.find((one) => isOwn(one) && hasText(former, one));
    if (!before || !text) return edit;
    const correct = (one: wire.Property) => {
      const joined = joinCorrection(asText(before), asText(note), asText(one));
      return before.format === 'text-block' ? joined : joined?.replace(/\s*\n\s*/g, ' ');
    };
    const joined = correct(text);
    if (joined === undefined) return edit;
    const textsBefore = known.map((one, index) => {
      if (one.name === note.name && one.value === before.value) return { ...one, value: note.value };
      const isSince = one.name === note.name && index > known.indexOf(before);
      return isSince ? { ...one, value: correct(one) ?? one.value } : one;
    });
    return { ...withValue(edit, note.name, joined), textsBefore };
  }, later);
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

export const isLineOf = ({ textsBefore }: QueuedEditRecord, { name }: wire.Property) =>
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

/** What "Sync" has stored in a text, behind all that this was written on. */
export interface StoredText {
  recordKey: string;
  name: string;
  texts: string[];
  storedAt: number;
}

/** Names the record of a text. A job may count its readings from 1 as well as its checks, and one sheet may hold both. */
export function textKeyOf(edit: QueuedEditRecord) {
  const { id } = recordToSend(edit);
  const isPoint = isCountedAnew(id) && ![sourceIdOf(edit), edit.formRecordId].includes(id);
  return recordKeyOf(edit) + (isPoint ? `\n${viewOf(edit.persistentId)}` : '');
}

export const storedTextsIn = (taken: QueuedEditRecord): StoredText[] =>
  recordToSend(taken).properties.flatMap((text) => {
    const before = textsBeforeOf(taken).filter(({ name }) => name === text.name);
    const texts = [...before, text].map(asText);
    return before.length > 0 ? [{ recordKey: textKeyOf(taken), name: text.name, texts, storedAt: Date.now() }] : [];
  });

/** A form may have the texts as they were when it was opened. This gives its record with what was stored since. */
export function withStoredTexts(
  record: Partial<wire.DataRecord> | null,
  edit: QueuedEditRecord,
  storedSince: readonly StoredText[],
): Partial<wire.DataRecord> | null {
  const ofRecord = storedSince.filter(({ recordKey }) => recordKey === textKeyOf(edit));
  return recordToSend(edit).properties.reduce((all, text) => {
    const isOfText = ({ name }: { name: string }) => name === text.name;
    const known = ofRecord.filter(isOfText).flatMap(({ texts }) => texts);
    if (known.length === 0) return all;
    const { properties = [] } = all ?? {};
    // A server may leave out what is empty.
    const theirs = properties.find(isOfText) ?? { ...text, value: null };
    const joined = { ...theirs, value: joinTexts(known, asText(theirs), known.at(-1)!) };
    return { ...all, properties: [...properties.filter((one) => !isOfText(one)), joined] };
  }, record);
}

/** What stood there before the taken edit matters no more to those that were written on it. */
export const withoutTextsBefore =
  (taken: QueuedEditRecord, entered: QueuedEditRecord) =>
  (edit: QueuedEditRecord): QueuedEditRecord => {
    const isTaken = ({ name, value }: wire.Property) =>
      isOfSameRecord(edit, taken) &&
      namesIn(taken).includes(name) &&
      taken.textsBefore?.some((text) => text.name === name && text.value === value);
    const textsBefore = edit.textsBefore?.filter(({ name }, index, all) => {
      // Whoever has removed a sentence again has written on it all the same.
      const own = all.findIndex((one) => one.name === name && hasText(entered, one));
      const until = own < 0 ? all.length : own + 1;
      return !all.slice(index + 1, until).some((later) => later.name === name && isTaken(later));
    });
    return { ...edit, textsBefore };
  };
