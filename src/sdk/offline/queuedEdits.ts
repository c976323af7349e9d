import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { TypeNames } from '@/sdk/TypeNames';
import type * as wire from '@/sdk/wire';
import { recordIdsIn } from './answers';
import type { BreadCrumb } from './BreadCrumbs';
import { dialogsWithin, findDialog, isOfOther, viewOf } from './dialogsWithin';
import type { RemovedEdit } from './removedEdits';

export interface OutboundQueue {
  /** In the order in which they are to go: the oldest first, but what was removed and entered anew where it was. */
  records: QueuedEditRecord[];
}

/** One "Save" that waits to be sent. This is what lies on the devices, so the names must stay. */
export interface QueuedEditRecord {
  /** The JSON text of `record`, as it was before any error was noted in it. */
  id: string;
  /** What was entered, the property "Error", and `queuedAt`, which tells equal edits apart. */
  record: { _enclosedJsonObject: wire.DataRecord & { queuedAt?: number } };
  request: StoredRequest;
  breadCrumb: BreadCrumb[];
  /** Of the edited dialog. */
  persistentId: string;
  /** As the edited dialog told it: "null" for a new record, which may have an id of its own all the same. */
  recordId?: string;
  /** Under which its chunks are stored; empty when there are none. */
  propertyTimestamp: string;
  /** The properties that have chunks, so that finding them needs no list of all keys. */
  largeProperties?: string[];
  /** The properties that nobody may read off the screen. Edits of earlier versions lack it. */
  passwords?: string[];
  /** When those values were entered that are older than `queuedAt`: saving an edit anew does not renew them all. */
  enteredAt?: Record<string, number>;
  /** The same in all edits that were saved in one opened form. */
  formKey?: number;
  /** The server's form that has taken another edit of this key, and what it then showed if that was for an existing record. */
  openForm?: { sessionId: string; formId: string; openedAt?: number; recordId?: string };
  /** What was entered in the parts of its form that the server has taken, to be shown beside this one. */
  takenParts?: { persistentId: string; entered: wire.DataRecord }[];
  /** Where a write went that may have been taken. A "Sync" after a later login could not tell whether it was. */
  sentTo?: {
    sessionId: string;
    dialogId: string;
    formId?: string;
    openedAt?: number;
    recordId?: string;
    isUntold?: boolean;
  };
  /** A write of a row got no answer. It may go again, but a record that it has closed refuses it then. */
  mayBeThere?: boolean;
  /**
   * What the user has entered online since in the same fields of a record of that id. It may not have been stored. Guessed is
   * a state that an action of his may have set where nobody has read it.
   */
  savedOnline?: (wire.Property & { isGuessed?: boolean })[];
  /** How many `savedOnline` had when the user was asked about them. He has yet to decide on those that came since. */
  askedCount?: number;
  /** The numbers and dates that the user has entered later in the same record, and that have gone ahead of this one. */
  laterValues?: wire.Property[];
  /** What has gone ahead of it for its other fields. With this one, the server may work out something else there. */
  goneAhead?: wire.Property[];
  /** The names of its pictures that the record lacked. One that "Sync" finds there is somebody else's. */
  emptyPictures?: string[];
  /** By the names of the others, a piece of what stood there. What "Sync" finds may be somebody else's by now. */
  picturesBefore?: Record<string, string>;
  /** The texts as the download had them, and as the user saw and changed them here since. */
  textsBefore?: wire.Property[];
  /** The numbers, dates and lines that the user has seen or entered there before. */
  valuesBefore?: wire.Property[];
  /** The dates and times at which its form was filled in, for fields in which the user has entered none. */
  ofNow?: wire.Property[];
  /** The drop-downs and times of a new record that were left as they showed. The server's form may suggest others by then. */
  leftAsShown?: wire.Property[];
  /** What was entered online there since, and what this one replaces: the user is told. */
  replaced?: wire.Property[];
  /** The user has read that it waits for a refused one, and wants it sent all the same. */
  isReleased?: boolean;
  /**
   * The server has refused it, or it was held back for a field that was closed: saved again, it goes without that field.
   * `wasRefused` goes by the message, which may have another reason.
   */
  isRefused?: boolean;
  /** The server was in trouble, or something on the way to it. It is false if the server had refused this before. */
  isTroubled?: boolean;
  /** The server has refused it, and the user has opened and saved it since. It keeps its place, but may be taken now. */
  isMended?: boolean;
  /** The names of the late states, such as "Done", that whoever has corrected it has set there, too. */
  lateStates?: string[];
  /** One of several parts with the same fields, none of which closes their sheet unless it is signed. */
  isPoint?: boolean;
  /** It holds a signature, which may close the record that it was made for. */
  isSigned?: boolean;
  /** The fields that were not open when a document entered something there. Edits of earlier versions lack it. */
  foundNames?: string[];
  /** Its coded values and ticks that have taken the place of others. One that fills an empty field is hardly a state. */
  states?: string[];
  /** The record of the form that it was entered in, unless that creates one. */
  formRecordId?: string;
  /** What the user has removed from before it. Entered anew, it takes that place again. */
  removedBefore?: RemovedEdit[];
  /** The same in all edits of which any may be the one that closes the record. The user has yet to say which. */
  endKey?: number;
  /** Blanks that make room for what "Sync" may have to note in the edit, also when the storage is full. */
  reserve?: string;
}

export type StoredRequest = Pick<DialogRequest, '_baseUrl' | '_resourcePath' | '_body' | '_fetchClientParams'>;

const ERROR_PROPERTY_NAME = 'Error';
const RESERVE_LENGTH = 1000;

export const OVERTAKEN =
  'This has been changed online, too. Remove it here, or open and save it to send it all the same.';

/** Whoever removed this would lose the rest, too. */
export const PARTLY_OVERTAKEN =
  'A part of this has been changed online, too. Open it, put that part together, and save it to send it all.';

export const WAITS_FOR_REFUSED =
  'This waits for an earlier change that has not been taken yet. Correct that one, or open and save this to send it all the same.';

/** What earlier versions have noted instead. Whoever had corrected a reading in a sheet, and removed that one, lost its photo. */
const WAITED_FOR_REFUSED =
  'This waits for an earlier change that has not been taken yet. Correct or remove that one, or open and save this to send it all the same.';

/** Nobody has refused that one: the server was in trouble, or something on the way to it. */
export const WAITS_FOR_SERVER =
  'This waits for an earlier change that the server could not take yet. Synchronize again, or open and save this to send it all the same.';

export const MAY_BE_END = 'This or another change may close the record. Open and save the one that is to be sent last.';

export const HAS_CLOSED =
  'A field of this has been closed since. Open and save this after the next download to send the rest.';

/** The action of a list that opens a row for editing. */
export const EDIT_ACTION_ID = 'edit';

/** Names a picture, a file or another field among those of all records. */
export const pictureKeyOf = (recordId: string, name: string) => `${recordId}\n${name}`;

/** That of the download: a new record may have another one each time. */
export const recordIdOf = ({ recordId, record }: QueuedEditRecord) => recordId ?? record._enclosedJsonObject.id;

/**
 * An edit of a row does no harm when it arrives twice. Any other creates something each time, also from a part of the
 * row's own form, such as a comment on it.
 */
export const isEditOfRow = (edit: QueuedEditRecord) =>
  edit.breadCrumb.at(-1)?.breadcrumb.actionId === EDIT_ACTION_ID && recordIdOf(edit) !== 'null';

/**
 * The record through which that of the id was reached, such as the order of a line: each order may count its lines from 1,
 * in tens or in thousands, and each line what stands in it. Nothing for any other id: a machine is the same behind each of
 * its jobs, and so are its meters.
 */
export const ownerOf = (way: readonly BreadCrumb[], id: string) =>
  ownerAmong(
    way.flatMap(({ breadcrumb }) => recordIdsIn(breadcrumb.recordId)),
    id,
  );

export const isCountedAnew = (id: string) => /^0*(\d{1,3}|\d{1,2}000)$/.test(id);

/**
 * Names the record whose points a form shows, such as a job: each may count its own from 1. The last id is the form's. One for
 * a new report, or for that point only, shows those of the record from which it was opened.
 */
export const sheetOf = (pointId: string, ...idsOnWay: (string | undefined)[]) =>
  ownerAmong([...recordIdsIn(idsOnWay), pointId], pointId);

function ownerAmong(idsOnWay: readonly string[], id: string): string {
  if (!isCountedAnew(id)) return '';
  const end = idsOnWay.lastIndexOf(id);
  const above = end < 0 ? idsOnWay : idsOnWay.slice(0, end);
  const index = above.findLastIndex((one) => one !== id);
  const ownerId = above[index];
  if (ownerId === undefined) return '';
  // An order may have hundreds of lines, but hardly of steps: "517" is a machine.
  const isStep = /^0*\d{1,2}(0|000)?$/.test(ownerId);
  return `${ownerId}\n${isStep ? ownerAmong(above.slice(0, index), ownerId) : ''}`;
}

/** Whether it may be one record that both ways have led to. Another list may show it without its order. */
export function mayBeOne(id: string, ...ways: [one: readonly BreadCrumb[], other: readonly BreadCrumb[]]) {
  const [shorter = '', longer = ''] = ways.map((way) => ownerOf(way, id)).sort();
  return longer.startsWith(shorter);
}

/** It changes an existing record, as far as its form tells. */
export const isOfKnown = (edit: QueuedEditRecord) =>
  isEditOfRow(edit) || (edit.recordId !== undefined && edit.recordId !== 'null');

/** New records may all have the id "null", and are others each time. */
export const isOfSameRecord = (one: QueuedEditRecord, other: QueuedEditRecord) =>
  [one, other].every((edit) => recordIdOf(edit) !== 'null') && recordKeyOf(one) === recordKeyOf(other);

export function recordKeyOf(edit: QueuedEditRecord) {
  const { id } = recordToSend(edit);
  return `${ownerOf(edit.breadCrumb, id)}\n${id}`;
}

type Place = Pick<QueuedEditRecord, 'persistentId' | 'recordId' | 'formRecordId' | 'breadCrumb'>;

/** Names the point of a sheet in which that record was entered. */
export const pointKeyOf = (id: string, { persistentId, recordId, formRecordId, breadCrumb }: Place) =>
  JSON.stringify([persistentId, recordId, formRecordId, ownerOf(breadCrumb, id), id]);

/**
 * The notes that were written in a report or sheet for an existing record, which its form names, and the results
 * and pictures in the points of a sheet. They show when that is opened again: whoever found them gone would enter them once more.
 * So does a date that was typed in a point, unless the form comes with one `ofNow`. The download gets none: there it would
 * pass for what a form suggests.
 */
export function notesOf(edit: QueuedEditRecord, ofNow?: readonly wire.Property[]) {
  const isOfForm = isOfKnown(edit) && !isEditOfRow(edit);
  const isTyped = ({ name }: wire.Property) =>
    ofNow && edit.isPoint && ![...ofNow, ...(edit.ofNow ?? [])].some((one) => one.name === name);
  const isNote = (one: wire.Property) =>
    !edit.passwords?.includes(one.name) &&
    // The next report or result has a day and a time of its own.
    (!isDated(one) || isTyped(one)) &&
    (edit.isPoint || one.format === 'text-block' || (!one.format && typeof one.value === 'string'));
  const notes = recordToSend(edit).properties.filter((one) => isOfForm && isNote(one));
  const pictures = (isOfForm && edit.isPoint && edit.largeProperties) || [];
  const names = [...notes.map(({ name }) => name), ...pictures];
  const others = namesIn(edit).filter((name) => !names.includes(name));
  return names.length > 0 ? withoutValues(edit, others) : undefined;
}

/** A server may leave out the format. */
export const isDated = ({ format, value }: wire.Property) =>
  format
    ? /date|time/.test(format)
    : typeof value === 'string' && /^(\d{4}-\d\d-\d\d|\d\d:\d\d)([T:][\d:]+)?$/.test(value);

/** A new record closes nothing, unless it is a signature. */
export const isAddition = (edit: QueuedEditRecord) => recordIdOf(edit) === 'null' && !edit.isSigned;

/**
 * The record that the edit's form is to be about. Around a new one, behind another that was picked in a list, this is a
 * draft's id, unless a part of the form shows that record.
 */
export function formIdOf(edit: QueuedEditRecord, form: Partial<wire.Dialog> = {}) {
  const { breadCrumb, formRecordId, takenParts = [] } = edit;
  const ids = recordIdsIn(breadCrumb.at(-1)?.breadcrumb.recordId);
  // A part may leave out its record where the form names it.
  const isOfForm = ({ type, viewMode, recordId = form.recordId }: wire.Dialog) =>
    type === TypeNames.EditorDialogTypeName &&
    recordId === form.recordId &&
    (viewMode === 'READ' || edit.recordId === 'null');
  const isShown = !!form.recordId && takenParts.length === 0 && dialogsWithin(form).some(isOfForm);
  const isKnown = isShown || recordToSend(edit).id === formRecordId || ids.every((id) => id === formRecordId);
  return isKnown ? formRecordId : undefined;
}

/**
 * Nothing where another record is by now, unless it is this new one, which another part of the form has created. `isOpen`
 * says that this very form has taken that part.
 */
export function dialogOfEdit(form: Partial<wire.Dialog>, edit: QueuedEditRecord, isOpen = false) {
  const { persistentId, recordId, takenParts = [], openForm } = edit;
  const dialogs = dialogsWithin(form);
  const found = findDialog(dialogs, persistentId, recordIdOf(edit));
  const { id } = recordToSend(edit);
  // With the first part that is saved, a server may give a new record and its points ids of their own, and name it in the form.
  const isOfNew = isOpen && recordIdOf(edit) === 'null';
  // Where an existing record was saved, the form may have gone on to the next one.
  const hasGoneOn = isOfNew ? isOfOther(form, openForm?.recordId) : isOfOther(form, formIdOf(edit, form), id);
  const isTold = recordIdsIn([found?.recordId]).length > 0 || isEditOfRow(edit);
  if (!isTold && hasGoneOn) return undefined;
  if (!recordId || !found?.recordId || found.recordId === recordId) return found;
  const isOwn =
    (isOfNew && !hasGoneOn) ||
    takenParts.some((part) => findDialog(dialogs, part.persistentId)?.recordId === found.recordId);
  return recordId === 'null' && isOwn ? found : undefined;
}

/** Numbers, times and texts, and no coded value or tick. */
export const isPlainValue = ({ format, value }: wire.Property) =>
  format ? format !== 'code-ref' : typeof value !== 'boolean';

/** Whether the edit cannot be what closes the record that the later one may close. */
export const isHarmlessBefore = (later: QueuedEditRecord, edit: QueuedEditRecord) =>
  endRankOf(edit) === 0 ||
  (recordToSend(edit).id !== closedIdOf(later) && (edit.isPoint === true || !isWithin(edit, later)));

/** How likely an edit is the end of its record: not at all, or as a report, a tick, a state, or a "Finish" or signature. */
export function endRankOf(edit: QueuedEditRecord) {
  if (edit.isSigned) return 4;
  if (isAddition(edit) || isPlain(edit)) return 0;
  const { properties } = recordToSend(edit);
  const hasState = !edit.states || edit.states.length > 0;
  const hasTick = ticksIn(edit).length > 0;
  if (isEditOfRow(edit)) return (hasState && 3) || (hasTick ? 2 : 0);
  return !edit.isPoint && !properties.some(isPlainValue) && (hasState || hasTick || properties.length === 0) ? 4 : 1;
}

/**
 * Whether it may go ahead of an earlier edit that may be the end of their record. But that one need not be the end, such as
 * a begin with a wrong number, so nothing goes ahead that may close it out.
 */
export const isBeforeEnd = (edit: QueuedEditRecord, end: QueuedEditRecord) =>
  endRankOf(end) > 0 &&
  (endRankOf(edit) === 0 ||
    !isWithin(edit, end) ||
    (edit.isPoint === true && recordToSend(edit).id !== recordToSend(end).id));

export const ticksIn = (edit: QueuedEditRecord) =>
  recordToSend(edit)
    .properties.filter(({ value }) => value === true)
    .map(({ name }) => name);

/** Hardly anything else than the end of its record. */
export const isEnd = (edit: QueuedEditRecord) => endRankOf(edit) === 4;

/** An edit of a row that closes nothing. */
export const isPlain = (edit: QueuedEditRecord) =>
  isEditOfRow(edit) && !edit.largeProperties?.length && recordToSend(edit).properties.every(isPlainValue);

export const hasSameField = (one: QueuedEditRecord, other: QueuedEditRecord) =>
  namesIn(one).some((name) => namesIn(other).includes(name));

/** The names of its dialog and of those that led there. */
export const namesOnWay = ({ persistentId, breadCrumb }: QueuedEditRecord) => [
  persistentId,
  ...breadCrumb.map(({ breadcrumb }) => breadcrumb.persistentId),
];

export const queuedAtOf = ({ record }: QueuedEditRecord) => record._enclosedJsonObject.queuedAt ?? 0;

export const indexOf = (edits: readonly QueuedEditRecord[], edit: QueuedEditRecord) =>
  edits.findIndex((candidate) => queuedAtOf(candidate) === queuedAtOf(edit));

/** They were saved in one opened form, and go into one. */
export const isOfSameForm = (one: QueuedEditRecord, other: QueuedEditRecord) =>
  one.formKey !== undefined && one.formKey === other.formKey;

/** Whether the other was entered in the edited record, in something that was opened from it, or beside it in one form. */
export const isWithin = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  // Parts with one view are the points of a sheet. What closes it, such as a signature, has a view of its own.
  (!isOtherPoint(edit, other) && isOfSameSheet(edit, other)) ||
  other.breadCrumb.some(({ breadcrumb: { recordId, formRecordId } }, index) =>
    // A report with an id of its own may close the job that it was opened from, once it is signed or ticked off.
    [...recordId, formRecordId].some(
      (id) =>
        id &&
        [closedIdOf(edit), mayEndSource(edit, other) && sourceIdOf(edit)].includes(id) &&
        mayBeOne(id, edit.breadCrumb, other.breadCrumb.slice(0, index)),
    ),
  );

const isOtherPoint = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  viewOf(other.persistentId) === viewOf(edit.persistentId) &&
  (recordIdOf(edit) === 'null' || recordToSend(edit).id !== recordToSend(other).id);

/** The points of a sheet, which have one view, may have a tick beside their reading. */
const mayEndSource = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  isEnd(edit) || (ticksIn(edit).length > 0 && viewOf(other.persistentId) !== viewOf(edit.persistentId));

/**
 * A launcher may open the same sheet again, whose first part was filled in before. A new record is another one each time.
 * Or the sheet is closed by an action, or on another way to it.
 */
const isOfSameSheet = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  isOfSameForm(edit, other) ||
  (recordIdOf(edit) !== 'null' && (wayTo(edit) === wayTo(other) || isOfLikeForm(edit, other))) ||
  (other.formRecordId !== undefined &&
    other.formRecordId === closedIdOf(edit) &&
    mayBeOne(other.formRecordId, edit.breadCrumb, other.breadCrumb));

/** The same action has opened it for the same record, maybe once from a list and once from a page. */
const isOfLikeForm = (edit: QueuedEditRecord, other: QueuedEditRecord) =>
  edit.formRecordId !== undefined &&
  edit.formRecordId === other.formRecordId &&
  mayBeOne(edit.formRecordId, edit.breadCrumb, other.breadCrumb) &&
  edit.breadCrumb.at(-1)?.breadcrumb.actionId === other.breadCrumb.at(-1)?.breadcrumb.actionId;

const wayTo = ({ breadCrumb }: QueuedEditRecord) => JSON.stringify(breadCrumb.map(({ breadcrumb }) => breadcrumb));

/** A signature may be a record of its own. */
export const closedIdOf = (edit: QueuedEditRecord) =>
  edit.isSigned && recordIdOf(edit) === 'null' ? (sourceIdOf(edit) ?? edit.formRecordId) : recordToSend(edit).id;

/** The record whose action has opened the form, from its row or from its page. */
export function sourceIdOf({ breadCrumb }: QueuedEditRecord) {
  const { recordId = [], sourceRecordId, formRecordId } = breadCrumb.at(-1)?.breadcrumb ?? {};
  return recordIdsIn([...recordId, sourceRecordId, formRecordId])[0];
}

/** An edit that was removed or saved anew in the meantime is not that one any more. */
export function replace(
  edits: readonly QueuedEditRecord[],
  edit: QueuedEditRecord,
  ...replacement: QueuedEditRecord[]
) {
  const index = indexOf(edits, edit);
  return edits.flatMap((other, at) => (at === index ? replacement : other));
}

/** What changes in an edit with each "Save". */
export function contentOfEdit(request: StoredRequest, enclosed: QueuedEditRecord['record']['_enclosedJsonObject']) {
  const record = { _enclosedJsonObject: enclosed };
  return { request, record, id: JSON.stringify(record) };
}

/** With the property that tells the user why the edit still waits. */
export function recordToQueue(record: wire.DataRecord, queuedAt: number) {
  const error = {
    name: ERROR_PROPERTY_NAME,
    format: null,
    annotations: [],
    type: TypeNames.PropertyTypeName,
    value: '',
  };
  return { ...record, queuedAt, properties: [...record.properties, error] };
}

/** The record as the server is to get it: without what the queue has added. */
export function recordToSend(edit: QueuedEditRecord): wire.DataRecord {
  const { queuedAt: _queuedAt, properties, ...rest } = edit.record._enclosedJsonObject;
  const error = errorPropertyOf(edit);
  return { ...rest, properties: properties.filter((property) => property !== error) };
}

export function errorOf(edit: QueuedEditRecord) {
  const value = errorPropertyOf(edit)?.value;
  if (value === WAITED_FOR_REFUSED) return WAITS_FOR_REFUSED;
  return typeof value === 'string' ? value : '';
}

/** The user has yet to say whether it goes over what he has saved online since. */
export const isOvertaken = (edit: QueuedEditRecord) => [OVERTAKEN, PARTLY_OVERTAKEN].includes(errorOf(edit));

/** What may close its record waits for what has failed there. */
export const isHeldBack = (edit: QueuedEditRecord) => [WAITS_FOR_REFUSED, WAITS_FOR_SERVER].includes(errorOf(edit));

/** The user has yet to say whether it goes last. The server's own reason may stand before that question. */
export const isInQuestion = (edit: QueuedEditRecord) => errorOf(edit).endsWith(MAY_BE_END);

/** For a reason of its own, which is neither another edit nor the question which of them goes last. */
export const wasRefused = (edit: QueuedEditRecord) => errorOf(edit) !== '' && !isHeldBack(edit) && !isInQuestion(edit);

/** Notes why the edit still waits, and where it went if it may have been taken. */
export function withError(edit: QueuedEditRecord, value: string, sentTo?: QueuedEditRecord['sentTo']) {
  const error = errorPropertyOf(edit);
  const noted = withProperties(edit, (all) => all.map((one) => (one === error ? { ...error, value } : one)));
  const { openForm, isRefused, isTroubled, goneAhead } = edit;
  const hasNotes = value || sentTo || openForm || goneAhead || isRefused !== undefined;
  const { length } = hasNotes ? JSON.stringify([value, sentTo, openForm, isRefused, isTroubled, goneAhead]) : '';
  // Each note gives back twice what it takes, because the storage may need more than a byte for a sign.
  return { ...noted, sentTo, reserve: ' '.repeat(Math.max(0, RESERVE_LENGTH - 2 * length)) };
}

/** All that was entered with an edit: pictures and files, too, which its record leaves out. */
export const namesIn = (edit: QueuedEditRecord) => [
  ...recordToSend(edit).properties.map(({ name }) => name),
  ...(edit.largeProperties ?? []),
];

/** A field may be called as a member that every object has, such as "constructor". */
export const enteredAt = (edit: QueuedEditRecord, name: string) =>
  new Map(Object.entries(edit.enteredAt ?? {})).get(name) ?? queuedAtOf(edit);

/** Of the edits of one row, the one whose value counts. The others wait unsent, in case that one is deleted. */
export const newestWith = (name: string, edits: readonly QueuedEditRecord[]) =>
  edits
    .filter((edit) => namesIn(edit).includes(name))
    .sort((one, other) => enteredAt(other, name) - enteredAt(one, name))[0];

/** What was entered since in the edit's record, of the fields that it has, too. */
export const newerThan = (edit: QueuedEditRecord, entered: readonly Pick<wire.DataRecord, 'id' | 'properties'>[]) =>
  entered
    // Where only the form names the record, "Sync" learns that it is an existing one.
    .filter(({ id }) => recordIdOf(edit) !== 'null' && recordToSend(edit).id === id)
    .flatMap(({ properties }) => properties)
    .filter(({ name }) => namesIn(edit).includes(name));

export function withoutValues(edit: QueuedEditRecord, names: readonly string[]) {
  const isKept = (property: wire.Property) => property === errorPropertyOf(edit) || !names.includes(property.name);
  const largeProperties = edit.largeProperties?.filter((name) => !names.includes(name));
  return withProperties({ ...edit, largeProperties }, (all) => all.filter(isKept));
}

export const hasText = (edit: QueuedEditRecord, { name, value }: wire.Property) =>
  recordToSend(edit).properties.some((one) => one.name === name && one.value === value);

export const asText = ({ value }: wire.Property) => (typeof value === 'string' ? value : '');

export const withValue = (edit: QueuedEditRecord, name: string, value: wire.Property['value']) =>
  withProperties(edit, (all) => all.map((one) => (one.name === name ? { ...one, value } : one)));

export const withProperty = (edit: QueuedEditRecord, property: wire.Property) =>
  withProperties(edit, (all) => [property, ...all.filter(({ name }) => name !== property.name)]);

/** The edit with what another one holds besides, and what the user knew of that. Only one of them has pictures. */
export function withValuesOf(edit: QueuedEditRecord, other: QueuedEditRecord) {
  const { largeProperties, propertyTimestamp, emptyPictures, picturesBefore } = edit.largeProperties?.length
    ? edit
    : other;
  const added = withoutValues(other, namesIn(edit));
  const times = Object.fromEntries(namesIn(added).map((name) => [name, enteredAt(other, name)]));
  const withAdded = (known: readonly wire.Property[] = [], ofOther: readonly wire.Property[] = []) => [
    ...known,
    ...ofOther.filter(({ name }) => namesIn(added).includes(name)),
  ];
  const both = {
    ...edit,
    largeProperties,
    propertyTimestamp,
    emptyPictures,
    picturesBefore,
    enteredAt: { ...edit.enteredAt, ...times },
    textsBefore: withAdded(edit.textsBefore, other.textsBefore),
    // What comes from an earlier version lacks these, and gets them at the next login.
    valuesBefore: edit.valuesBefore && withAdded(edit.valuesBefore, other.valuesBefore),
    foundNames: edit.foundNames && [...edit.foundNames, ...(other.foundNames ?? [])],
  };
  return withProperties(both, (all) => [...recordToSend(added).properties, ...all]);
}

/** The last of its name, because a form may have such a field too. */
const errorPropertyOf = ({ record }: QueuedEditRecord) =>
  record._enclosedJsonObject.properties.findLast(({ name }) => name === ERROR_PROPERTY_NAME);

function withProperties(edit: QueuedEditRecord, change: (all: wire.Property[]) => wire.Property[]): QueuedEditRecord {
  const record = edit.record._enclosedJsonObject;
  return { ...edit, record: { _enclosedJsonObject: { ...record, properties: change(record.properties) } } };
}

/** Empty values, 0 and false count like any other. */
export function merge(record: wire.DataRecord, changes: wire.DataRecord): wire.DataRecord {
  const byName = new Map(record.properties.map((property) => [property.name, property]));
  for (const change of changes.properties)
    byName.set(change.name, { ...(byName.get(change.name) ?? change), value: change.value });
  return { ...record, properties: [...byName.values()] };
}
