import { Log } from '@/sdk/logging/Log';
import { haveSameContent } from '@/sdk/models/haveSameContent';
import { Property } from '@/sdk/models/records/Property';
import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isRecordModel } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { RecordVisitor, WriteLargePropertyParametersVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { inSessionOf, ok, recordIdsIn, redirect, refuse, refuseOffline, sessionOf, targetsOf } from './answers';
import type { Briefcase } from './Briefcase';
import { constructCreateCommentNullRedirection, contructCancelClickNullRedirection } from './builders';
import { defaultsOfNow } from './defaultsOfNow';
import { dialogsWithin, entriesWithin, isWritable, viewOf } from './dialogsWithin';
import { isGoneOnWith, isWrittenAnew, joinCorrection } from './joinTexts';
import { addMenuCrumb, readOf } from './navigation';
import {
  asText,
  contentOfEdit,
  dialogOfEdit,
  EDIT_ACTION_ID,
  endRankOf,
  enteredAt,
  errorOf,
  hasSameField,
  hasText,
  indexOf,
  isAddition,
  isEditOfRow,
  isHeldBack,
  isInQuestion,
  isOfKnown,
  isOfSameForm,
  isOvertaken,
  isPlainValue,
  isWithin,
  MAY_BE_END,
  namesIn,
  newestWith,
  notesOf,
  pictureKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
  recordToQueue,
  recordToSend,
  replace,
  wasRefused,
  withError,
  withoutValues,
  withValue,
  withValuesOf,
} from './queuedEdits';
import { withEnd, withNewEdit } from './removedEdits';
import { editsOfSameRow, wouldUndo } from './sameRecord';
import { actionKeyOf } from './store/Area';
import { readEnteredRecord, readPropertyCommit, writePropertyCommit } from './store/edits';
import {
  readDialogAsOfflineResponse,
  readDialogRedirectionAsVisitor,
  readRecordAsOfflineResponse,
  readRecordAsVisitorFromRequest,
} from './store/reads';
import { followBreadCrumbs, HAS_CHANGED } from './store/walks';
import { GenericDialogDelegateStateVisitor } from './visitors/GenericDialogDelegateStateVisitor';

const TAKEN = 'This part may have been sent already, and can be changed online only.';
const NOT_DOWNLOADED =
  'The last download has no page for this entry. Leave it to "Sync", or enter it again online and remove it here.';
const WAS_CAPTURED = 'A position or a scan cannot be changed later. If it is wrong, delete it here.';
const SYNC_FIRST = 'This may have arrived. Synchronize again first: then it is gone from here, or can be changed.';
const IS_SENT_AGAIN = 'The next "Sync" sends this again. If it has arrived already, delete it here.';

const CAPTURES: readonly string[] = [
  TypeNames.GpsReadingTypeName,
  TypeNames.BarcodeScanTypeName,
  TypeNames.NFCScanTypeName,
];

/** An offline form. The dialogs that were saved or cancelled in it are in read mode. */
export async function readDialog(briefcase: Briefcase, request: DialogRequest) {
  const answer = await readDialogAsOfflineResponse(briefcase.userId, request);
  const endedIds = briefcase.briefCaseEditActions.get(request.dialogId())?.endedIds;
  for (const dialog of dialogsWithin(answer.value as Partial<wire.Dialog>))
    if (endedIds?.has(dialog.id)) dialog.viewMode = 'READ';
  return answer;
}

/** The record of an offline form, with what was entered in a queued edit that belongs to the form. */
export async function readRecord(briefcase: Briefcase, request: DialogRequest) {
  const answer = await readRecordAsOfflineResponse(briefcase.userId, request);
  if (!isRecordModel(answer.value)) return answer;
  const record = answer.value as wire.DataRecord;
  const { rootDialogId = '', persistentId = '' } = record;
  const { edits, taken } = briefcase.briefCaseEditActions.get(rootDialogId) ?? {};
  const edit = edits?.get(persistentId);
  const entered = edit ? await enteredWith(briefcase, edit) : taken?.get(persistentId);
  const before = edit ? await enteredBefore(briefcase, edit) : [];
  if (entered) return ok([...before, entered].reduce(merge, record));
  const form = (await readDialog(briefcase, readOf(request, rootDialogId))).value as Partial<wire.Dialog>;
  const dialog = dialogsWithin(form).find(({ id }) => id === request.dialogId());
  const way = briefcase.breadCrumbs.pathTo(rootDialogId);
  const stored = await storedRecordOf(briefcase, request);
  // What the user has entered elsewhere offline shows here, too, and is no default.
  const asStored = record.properties.filter(({ name, value }) =>
    stored.properties.some((one) => one.name === name && haveSameContent(one.value, value)),
  );
  const came = { ...stored, properties: asStored };
  // A new record may have an id of its own. Then the form says that it is new, if the dialog does not.
  const recordId = dialog?.recordId ?? (form.recordId === 'null' ? 'null' : stored.id);
  const opening = way.at(-1);
  let shown = briefcase.shownDefaults.get(request.dialogId());
  // The save of another part has this one read again, which changes no time that shows there.
  if (!shown || shown.opening !== opening) {
    const defaults = dialog ? await defaultsOfNow(briefcase, request, came, { ...dialog, recordId }, way) : [];
    shown = { opening, defaults };
    briefcase.shownDefaults.set(request.dialogId(), shown);
  }
  const { records: waiting } = briefcase.state.editedRecords;
  const notes = waiting
    .filter((one) => one.recordId === dialog?.recordId && one.persistentId === persistentId)
    .flatMap((one) => notesOf(one) ?? [])
    // What was changed in the row since shows by itself.
    .filter((note) => !waiting.slice(indexOf(waiting, note)).some((one) => isNewerInRow(one, note)));
  return ok([{ ...record, properties: shown.defaults }, ...notes.map(recordToSend)].reduce(merge, record));
}

const isNewerInRow = (edit: QueuedEditRecord, note: QueuedEditRecord) =>
  isEditOfRow(edit) && recordToSend(edit).id === recordToSend(note).id && hasSameField(edit, note);

/** What the same part of a form has held before its state went into an edit of its own. A row shows that by itself. */
async function enteredBefore({ owner, state }: Briefcase, edit: QueuedEditRecord) {
  if (isEditOfRow(edit)) return [];
  const isOfPart = ({ persistentId }: { persistentId: string }) => persistentId === edit.persistentId;
  const entered = (edit.takenParts ?? []).filter(isOfPart).map((part) => part.entered);
  const { records } = state.editedRecords;
  for (const one of records.slice(0, Math.max(0, indexOf(records, edit))))
    if (isOfSameForm(one, edit) && isOfPart(one))
      entered.push((await readEnteredRecord(...owner, one)).enclosedJsonObject());
  return entered;
}

/** With what later entries for the row have added to its texts: whoever corrects this one would undo that. */
async function enteredWith({ owner, state }: Briefcase, edit: QueuedEditRecord) {
  const names = namesIn(edit);
  const others = await editsOfSameRow(owner, edit, state.editedRecords.records);
  let record = (await readEnteredRecord(...owner, edit)).enclosedJsonObject();
  const own = new Map(record.properties.map(({ name, value }) => [name, value]));
  // Whoever has answered for another entry has put its text together with the server's.
  const isAsked = isOvertaken(edit);
  const isAddition = ({ name, value, format }: wire.Property) => {
    const text = own.get(name);
    // A note may have been corrected there and gone on with.
    if (format === 'text-block') return true;
    return typeof value === 'string' && typeof text === 'string' && text !== '' && isGoneOnWith(text, value);
  };
  for (const other of others) {
    const { properties } = (await readEnteredRecord(...owner, other)).enclosedJsonObject();
    const newest = properties.filter(
      (one) =>
        names.includes(one.name) && newestWith(one.name, [edit, ...others]) === other && (isAsked || isAddition(one)),
    );
    record = merge(record, { ...record, properties: newest });
  }
  return record;
}

/** A new record that was corrected now would be there twice. The next "Sync" learns what became of the first try. */
function isToBeLearnt({ state }: Briefcase, edit?: QueuedEditRecord) {
  const { records } = state.editedRecords;
  const waiting = edit && records[indexOf(records, edit)];
  return waiting?.sentTo !== undefined && !waiting.sentTo.isUntold && !isOfKnown(waiting);
}

/** "Edit" opens the form which the list's own action opens for that row, unless the dialog was saved in such a form. */
export async function createWriteViewModeDialogResponse(briefcase: Briefcase, request: DialogRequest) {
  const stored = await storedRecordOf(briefcase, request);
  const { id, persistentId = '', rootDialogId = '', rootParentDialogId: listId = '' } = stored;
  const action = briefcase.briefCaseEditActions.get(rootDialogId);
  if (action?.taken.has(persistentId)) return refuse(TAKEN);
  if (isToBeLearnt(briefcase, action?.edits.get(persistentId))) return refuse(SYNC_FIRST);
  if (action?.endedIds.delete(request.dialogId()))
    return ok((await dialogsOf(briefcase, request, rootDialogId)).find((dialog) => dialog.id === request.dialogId()));
  const key = actionKeyOf(EDIT_ACTION_ID, id);
  const opened = await readDialogRedirectionAsVisitor(...briefcase.owner, listId, key);
  if (!opened) return refuseOffline('putJson', request);
  const redirection = opened.enclosedJsonObject();
  const recordIds = [id || (redirection.recordId ?? '')];
  await addMenuCrumb(briefcase, readOf(request, listId), EDIT_ACTION_ID, recordIds, redirection, rootDialogId);
  return ok(inSessionOf(request, redirection));
}

/** "Cancel" changes nothing in an edit that waits already. */
export async function createReadViewModeDialogResponse(briefcase: Briefcase, request: DialogRequest) {
  const { rootDialogId = '' } = await storedRecordOf(briefcase, request);
  const hasQueuedEdits = briefcase.editActionIn(rootDialogId).edits.size > 0;
  const closed = contructCancelClickNullRedirection(...sessionOf(request), rootDialogId);
  // The pages beneath have yet to show what was saved in the other dialogs.
  return endDialog(briefcase, request, rootDialogId, { ...closed, refreshNeeded: hasQueuedEdits });
}

/** Keeps one chunk of a picture or file for the "Save" that follows. */
export async function writeLargeProperty(briefcase: Briefcase, request: DialogRequest) {
  const { dialogId, propertyName } = request.deconstructPutPropertyPath();
  const chunk = new WriteLargePropertyParametersVisitor(request.body() as Visitable);
  const { rootDialogId: formId } = await storedRecordOf(briefcase, request);
  const upload = briefcase.uploads.get(dialogId) ?? { formId, propertyTimestamp: String(briefcase.newTimestamp()) };
  if (!briefcase.uploads.has(dialogId)) {
    briefcase.uploads.set(dialogId, upload);
    const { offlineContentProperties: known } = briefcase.state;
    briefcase.state.offlineContentProperties = known.filter(({ dialogID }) => dialogID !== dialogId);
  }
  const { propertyTimestamp } = upload;
  await writePropertyCommit(...briefcase.owner, dialogId, propertyName, chunk, propertyTimestamp);
  const state = new GenericDialogDelegateStateVisitor(briefcase.state);
  state.addContentProperties(dialogId, propertyName, request, propertyTimestamp);
  return redirect(constructCreateCommentNullRedirection(...sessionOf(request), dialogId));
}

/** "Save" queues the edit. When that cannot be stored it fails, and can be repeated. */
export async function writeRecord(briefcase: Briefcase, request: DialogRequest) {
  const entered = new RecordVisitor(request.body() as Visitable).copyAsJsonObject();
  const stored = await storedRecordOf(briefcase, request);
  const form = await formAt(briefcase, request, stored.rootDialogId ?? '');
  const dialog = dialogsWithin(form).find(({ id }) => id === request.dialogId());
  // A page that only tells something is left with a write, too.
  const isNotice =
    dialog && !dialog.recordDef?.propertyDefs?.length && (await isOpenedToShow(briefcase, request, stored));
  if (!isNotice) await queueEdit(briefcase, request, stored, entered, form, dialog);
  const closed = constructCreateCommentNullRedirection(...sessionOf(request), request.dialogId(), 'DESTROYED');
  return endDialog(briefcase, request, stored.rootDialogId ?? '', closed);
}

/**
 * What the user saves online, or an action takes along, is newer than what waits for the same fields. But the server may
 * refuse it, and another list may have a record of that id: "Sync" will see whether the edit's own record has it.
 */
export async function noteOnlineEntries(briefcase: Briefcase, request: DialogRequest) {
  const { uploadedOnline } = briefcase;
  const dialogId = request.dialogId();
  const uploaded = uploadedOnline.get(dialogId) ?? new Set();
  if (request.isPutPropertyPath())
    return void uploadedOnline.set(dialogId, uploaded.add(request.deconstructPutPropertyPath().propertyName));
  const entered = enteredIn(request);
  if (entered.length === 0) return;
  uploadedOnline.delete(dialogId);
  const { savedSinceDownload = [] } = briefcase.state;
  // Every action on a record's page comes by here, most of them with nothing entered.
  const withText = entered.filter(({ properties }) => properties.some(({ value }) => typeof value === 'string'));
  const ofPictures = entered.flatMap(({ id }) => Array.from(uploaded, (name) => pictureKeyOf(id, name)));
  const savedIds = [...withText.map(({ id }) => id), ...ofPictures];
  for (const id of savedIds) briefcase.savedSinceCrawl.add(id);
  const newIds = savedIds.filter((id) => !savedSinceDownload.includes(id));
  if (newIds.length > 0 && briefcase.status.visitDownloads()) {
    briefcase.state.savedSinceDownload = [...savedSinceDownload, ...newIds];
    await briefcase.saveState().catch(Log.warn);
  }
  const pictures = [...uploaded].map((name) => new Property(name, null).toJSON());
  const newerThan = (edit: QueuedEditRecord) =>
    entered
      .filter(({ id }) => isOfKnown(edit) && recordToSend(edit).id === id)
      .flatMap(({ properties }) => [...properties, ...pictures])
      .filter(({ name }) => namesIn(edit).includes(name));
  if (!briefcase.state.editedRecords.records.some((edit) => newerThan(edit).length > 0)) return;
  await briefcase.changeQueue((edits) =>
    edits.map((edit) => ({ ...edit, savedOnline: [...(edit.savedOnline ?? []), ...newerThan(edit)] })),
  );
}

/** Of a record, of the rows of a list, or with an action. Whoever reads a list asks at the path to which it is written. */
function enteredIn(request: DialogRequest) {
  if (request.isPutRecordPath()) return [request.body() as wire.DataRecord];
  if (request.isPostRecordsPath()) return (request.body() as Partial<wire.RecordSet> | null)?.records ?? [];
  const { pendingWrites } = request.isPostMenuActionPath() ? (request.body() as wire.ActionParameters) : {};
  return pendingWrites ? [pendingWrites] : [];
}

/** A tap on a queued edit opens the form in which it was made. */
export async function readAndDelagateParentRedirectionWithAction(briefcase: Briefcase, request: DialogRequest) {
  const edits = await briefcase.readQueue();
  const edit = edits.find(({ id }) => id === targetsOf(request)?.[0]);
  const opened = edit && (await followBreadCrumbs(...briefcase.owner, edit.breadCrumb));
  const last = opened?.at(-1);
  if (!edit) return refuseOffline('readDialogAsOfflineResponse', request);
  if (!last) return refuse(NOT_DOWNLOADED);
  const dialogs = dialogsWithin(last.form);
  const dialogOf = (one: QueuedEditRecord) => dialogOfEdit(dialogs, one);
  // A new download may have another record in its place.
  if (!dialogOf(edit)) return refuse(HAS_CHANGED);
  // Its page takes a new value at once: the position where the user looks at the edit, or whatever code is in sight.
  if (dialogs.some(({ view }) => CAPTURES.includes(view.type))) {
    // "Sync" may still find out whether it has arrived, also after a new login.
    if (!edit.sentTo?.isUntold) return refuse(WAS_CAPTURED);
    await briefcase.changeQueue((all) => replace(all, edit, withError(edit, '')));
    return refuse(IS_SENT_AGAIN);
  }
  if (isToBeLearnt(briefcase, edit)) return refuse(SYNC_FIRST);
  briefcase.breadCrumbs.breadCrumb = edit.breadCrumb.map((crumb, index) => ({
    ...crumb,
    dialogId: opened?.[index]?.form.id ?? '',
  }));
  // A new download may have given its dialog another name.
  const named = (one: QueuedEditRecord) => [dialogOf(one)?.persistentId ?? one.persistentId, one] as const;
  // What else was saved in the form is there, too, in read mode. But "Sync" may have parted what was entered in one dialog.
  const isBeside = (other: QueuedEditRecord) => ![undefined, dialogOf(edit)].includes(dialogOf(other));
  const ofSameForm = edits.filter((other) => isOfSameForm(other, edit) && isBeside(other));
  const others = new Map(ofSameForm.map(named));
  // A part that was saved twice may be taken and wait.
  const takenParts = edit.takenParts?.filter(({ persistentId }) => persistentId !== edit.persistentId);
  const taken = new Map(takenParts?.map(({ persistentId, entered }) => [persistentId, entered]));
  const ended = dialogs.filter(({ persistentId = '' }) => others.has(persistentId) || taken.has(persistentId));
  briefcase.briefCaseEditActions.set(last.form.id, {
    edits: new Map([...others, named(edit)]),
    endedIds: new Set(ended.map(({ id }) => id)),
    taken,
    isOpenedAgain: true,
  });
  return redirect(inSessionOf(request, last.redirection));
}

/** The dialog goes back to read mode. Its form closes when there is none left to fill in. */
async function endDialog(briefcase: Briefcase, request: DialogRequest, formId: string, closed: wire.NullRedirection) {
  const dialogId = request.dialogId();
  briefcase.endUpload(dialogId);
  briefcase.editActionIn(formId).endedIds.add(dialogId);
  const dialogs = await dialogsOf(briefcase, request, formId);
  const ended = dialogs.find(({ id }) => id === dialogId);
  if (ended && dialogs.some(isToFillIn)) return ok({ ...ended, refreshNeeded: true });
  briefcase.endEditing(formId);
  return redirect(closed);
}

const isToFillIn = ({ type, viewMode, recordDef }: wire.Dialog) =>
  type !== TypeNames.QueryDialogTypeName && viewMode === 'WRITE' && recordDef?.propertyDefs?.some(isWritable);

async function queueEdit(
  briefcase: Briefcase,
  request: DialogRequest,
  stored: wire.DataRecord,
  entered: wire.DataRecord,
  form: Partial<wire.Dialog>,
  dialog?: wire.Dialog,
) {
  const { rootDialogId = '', persistentId = '' } = stored;
  const definitions = dialog?.recordDef?.propertyDefs ?? [];
  const passwords = definitions.filter(isPassword).map(({ propertyName }) => propertyName);
  const { edits: editsOfForm, isOpenedAgain } = briefcase.editActionIn(rootDialogId);
  const former = editsOfForm.get(persistentId);
  const { records: waiting } = briefcase.state.editedRecords;
  const since = former ? waiting.slice(indexOf(waiting, former) + 1).filter((one) => isWithin(former, one)) : [];
  const savedBefore = former ? recordToSend(former).properties : [];
  const valueIn = (properties: readonly wire.Property[], { name }: wire.Property) =>
    properties.find((one) => one.name === name)?.value;
  const valueBefore = (one: wire.Property) => valueIn(stored.properties, one);
  const isNextState = (one: wire.Property) =>
    !isPlainValue(one) &&
    ![valueBefore(one), valueIn(savedBefore, one)].some((known) => haveSameContent(known, one.value)) &&
    (valueBefore(one) || one.value === true);
  const openNames = openFieldsIn(dialog);
  // The points of a sheet have the same fields, and none of them closes it.
  const isPoint = dialogsWithin(form).some((one) => one !== dialog && haveSameContent(openFieldsIn(one), openNames));
  // As online, a state that is set last in a sheet goes behind its points: it may close the record. But a cause that is
  // corrected keeps its place, and so does what is opened again from the queue: both would come too late behind the end.
  const isNext =
    former !== undefined &&
    !isOpenedAgain &&
    // Each write of any other form may create something.
    (isEditOfRow(former) || former.recordId !== undefined) &&
    !isAddition(former) &&
    entered.properties.some(isNextState) &&
    since.length > 0 &&
    !isPoint;
  const earlier = isNext ? undefined : former;
  // With nothing behind it that may be the end, it may be that itself, and close out what was entered meanwhile.
  const isNewEnd =
    isOpenedAgain &&
    earlier !== undefined &&
    isOfKnown(earlier) &&
    !isPoint &&
    entered.properties.some(isNextState) &&
    [earlier, ...since].every((one) => errorOf(one) === '') &&
    since.every((one) => (one.isPoint || endRankOf(one) === 0) && !wouldUndo(earlier, one));
  const breadCrumb = earlier?.breadCrumb ?? briefcase.breadCrumbs.pathTo(rootDialogId);
  const { newNames, ...uploads } = await uploadsOf(briefcase, request.dialogId(), earlier);
  const newlyEntered = [...entered.properties.map(({ name }) => name), ...newNames];
  const foundNames = [...(earlier?.foundNames ?? []), ...newlyEntered.filter((name) => !openNames.includes(name))];
  // The form of a new download may lack a field or have it closed, and the server would refuse all for its value. But
  // whoever has corrected something else has yet to hear of the closed one.
  const isLeft = (name: string) =>
    openNames.includes(name) ||
    foundNames.includes(name) ||
    (newlyEntered.length > 0 && definitions.some(({ propertyName }) => propertyName === name));
  const isParted = earlier?.foundNames && errorOf(earlier) && [...namesIn(earlier), ...newlyEntered].some(isLeft);
  if (isParted) uploads.largeProperties = uploads.largeProperties.filter(isLeft);
  const isSigned = definitions.some(
    ({ semanticType, propertyName }) =>
      semanticType === 'USER_SIGNATURE' && uploads.largeProperties.includes(propertyName),
  );
  // The server may fill these in anew for each write. So what was saved in their place goes with the next edit, too.
  const shownDefaults = (briefcase.shownDefaults.get(request.dialogId())?.defaults ?? []).map(
    (shown) => savedBefore.find(({ name }) => name === shown.name) ?? shown,
  );
  const base = earlier ? recordToSend(earlier) : { ...entered, properties: shownDefaults };
  const properties = isParted ? base.properties.filter(({ name }) => isLeft(name)) : base.properties;
  const values = merge({ ...base, properties }, entered);
  const states = values.properties.filter((one) => !isPlainValue(one) && valueBefore(one)).map(({ name }) => name);
  const queuedAt = briefcase.newTimestamp();
  const record = recordToQueue(values, queuedAt);
  const write = DialogRequest.createFromPutRequest(request.baseUrl(), request.resourcePath(), record);
  const formKey = [...editsOfForm.values()].find((edit) => edit.formKey)?.formKey ?? queuedAt;
  // What was entered before, and not now, is as old as it was: another edit of the row may have changed it since.
  const olderNames = earlier ? namesIn(earlier).filter((name) => !newlyEntered.includes(name)) : [];
  const namesBefore = former ? namesIn(former).filter((name) => !newlyEntered.includes(name)) : [];
  // Whoever only corrects what has been refused, as any number or text may have been, has not said that this goes last.
  const isReasonTold = earlier !== undefined && errorOf(earlier) !== MAY_BE_END;
  const isPlainlyEntered = newNames.length === 0 && entered.properties.every(isPlainValue);
  const isCorrected = newlyEntered.length > 0 && (isReasonTold || isPlainlyEntered);
  const isLast = earlier?.endKey !== undefined && isInQuestion(earlier) && !isCorrected;
  // Whoever has, has set its state anew, over one that was entered since. But what has filled an empty field, such as a
  // cause, may have been corrected there.
  const isSetAnew = (name: string) =>
    isLast && values.properties.some((one) => one.name === name && (one.value === true || states.includes(name)));
  const olderTimes = namesBefore.filter((name) => !isSetAnew(name)).map((name) => [name, enteredAt(former!, name)]);
  const times = Object.fromEntries(olderTimes) as Record<string, number>;
  // A state that the refused has lacked, such as "Begun", comes before the next one, which waits behind it. But whoever
  // corrects something there has been refused for that, and means the state that he sets with it.
  const isKeptWhole = earlier && olderNames.length === namesIn(earlier).length;
  const behind = isKeptWhole && wasRefused(earlier) ? waiting.slice(indexOf(waiting, earlier) + 1) : [];
  const ofRow = behind.filter((one) => isEditOfRow(one) && recordToSend(one).id === stored.id);
  for (const name of states) {
    const isAdded = newlyEntered.includes(name) && !savedBefore.some((one) => one.name === name);
    const next = isAdded && ofRow.find((one) => namesIn(one).includes(name));
    if (next) times[name] = enteredAt(next, name) - 1;
  }
  // Only whoever has read that reason wants the older values sent all the same.
  const isDecided = earlier && isOvertaken(earlier);
  const isReleased = earlier && (earlier.isReleased || isHeldBack(earlier));
  const isMended = earlier && (earlier.isMended || wasRefused(earlier));
  const ofOlder = isDecided ? [] : (earlier?.savedOnline?.filter(({ name }) => olderNames.includes(name)) ?? []);
  // The form lacks a picture that was taken online since the download, and that this one would replace.
  const isUnseen = (name: string) => briefcase.state.savedSinceDownload?.includes(pictureKeyOf(stored.id, name));
  const ofPictures = isDecided ? [] : newNames.filter(isUnseen).map((name) => new Property(name, null).toJSON());
  const savedOnline = [...ofOlder, ...ofPictures];
  const { sentSinceDownload = [] } = briefcase.state;
  const ownSince = (name: string) =>
    sentSinceDownload.filter((one) => one.name === pictureKeyOf(stored.id, name)).map(({ value }) => value);
  // A picture that was tried before may have arrived, too.
  const isEmpty = (name: string) =>
    !stored.properties.some((one) => one.name === name && one.value) &&
    !earlier?.largeProperties?.includes(name) &&
    ownSince(name).length === 0;
  const emptyPictures = isDecided ? [] : [...(earlier?.emptyPictures ?? []), ...newNames.filter(isEmpty)];
  const shown = ((await readRecord(briefcase, request)).value as wire.DataRecord).properties.filter(({ name }) =>
    newlyEntered.includes(name),
  );
  const shownTexts = shown.flatMap((one) => textBeneath(one, stored, entered, dialog) ?? []);
  // A line that is written anew now goes as it is, whatever stood there when it was first saved.
  const isAnew = ({ name }: wire.Property) =>
    newlyEntered.includes(name) && !shownTexts.some((text) => text.name === name);
  const knownBefore = earlier?.textsBefore?.filter((text) => !isAnew(text));
  const textsBefore = textsBeneath(shownTexts, stored, waiting, earlier && { ...earlier, textsBefore: knownBefore });
  // A state mostly takes the place of another one.
  const isToBeTold = (one: wire.Property) =>
    isPlainValue(one) && !passwords.includes(one.name) && !(dialog && isPicked(dialog.view, one.name));
  const knownValues = entered.properties.filter(isToBeTold).flatMap((one) => {
    // `textsBefore` has what a text was written on. A server may leave out what is empty.
    const isText = textsBefore.some(({ name }) => name === one.name);
    const seen = isText ? [] : [stored.properties, shown].map((all) => valueIn(all, one) ?? null);
    return [...seen, ...ownSince(one.name)].map((value) => ({ ...one, value }));
  });
  const ofOnline = earlier?.savedOnline?.filter(isToBeTold) ?? [];
  const valuesBefore = [...(earlier?.valuesBefore ?? []), ...ofOnline, ...knownValues];

  const queue = await briefcase.changeQueue((edits) => {
    const { openForm, takenParts } = edits.find((edit) => edit.formKey === formKey) ?? {};
    const place = { breadCrumb, persistentId, recordId: dialog?.recordId, formKey, openForm, takenParts, passwords };
    // Whoever saves an edit that may have arrived wants it sent again.
    const edit = withError(
      {
        ...place,
        ...contentOfEdit(write, record),
        ...uploads,
        enteredAt: times,
        savedOnline,
        emptyPictures,
        textsBefore,
        valuesBefore,
        replaced: earlier?.replaced,
        isReleased,
        isMended,
        // A part with a view of its own may close the sheet, even if its fields are those of the points, or none.
        isPoint: isPoint && viewOf(persistentId) !== persistentId && !isSigned,
        isSigned,
        foundNames,
        states,
        formRecordId: recordIdsIn([form.recordId])[0],
        removedBefore: earlier?.removedBefore,
        endKey: earlier?.endKey,
      },
      '',
    );
    if (isNext) {
      // A number or text that is corrected with the state must not be refused for what stood there before.
      const newlyPlain = entered.properties.filter(isPlainValue).map(({ name }) => name);
      const corrected = namesIn(former).filter((name) => newlyPlain.includes(name));
      const others = namesIn(edit).filter((name) => !corrected.includes(name));
      const mended = (one: QueuedEditRecord) =>
        withValuesOf(withoutValues(one, corrected), withoutValues(edit, others));
      const isFormer = (one: QueuedEditRecord) => corrected.length > 0 && queuedAtOf(one) === queuedAtOf(former);
      return withNewEdit(
        edits.map((one) => (isFormer(one) ? mended(one) : one)),
        edit,
      );
    }
    if (!earlier || indexOf(edits, earlier) < 0) return withNewEdit(edits, edit);
    // What a later edit has taken over from this one would undo the correction.
    const isTakenOver = (one: QueuedEditRecord) => (name: string) => enteredAt(one, name) === enteredAt(earlier, name);
    const others = edits.map((one, index) =>
      index > indexOf(edits, earlier)
        ? withCorrections(withoutValues(one, newlyEntered.filter(isTakenOver(one))), earlier, values, shownTexts)
        : one,
    );
    return isLast || isNewEnd ? withEnd(others, earlier, edit) : replace(others, earlier, edit);
  });
  const saved = queue.find((edit) => queuedAtOf(edit) === queuedAt)!;
  editsOfForm.set(persistentId, saved);
}

/** The text that the entered one was written on. A line such as a state or a name is mostly written anew. */
function textBeneath(shown: wire.Property, stored: wire.DataRecord, entered: wire.DataRecord, dialog?: wire.Dialog) {
  const definition = dialog?.recordDef?.propertyDefs?.find(({ propertyName }) => propertyName === shown.name);
  if (!definition || isPassword(definition)) return undefined;
  if (isTextBlock(definition)) return { ...shown, format: 'text-block' };
  if (!isTextLine(definition) || isPicked(dialog!.view, shown.name)) return undefined;
  const text = entered.properties.find(({ name }) => name === shown.name);
  // What showed there may wait itself, and was written on what the server has.
  const formers = [shown, ...stored.properties.filter(({ name }) => name === shown.name)].map(asText);
  return text && formers.some((former) => !isWrittenAnew(former, asText(text))) ? shown : undefined;
}

const isPicked = (view: wire.View, name: string) =>
  'rows' in view &&
  view.rows
    ?.flatMap((row) => row ?? [])
    .flatMap(({ values }) => values)
    .some(
      (one) => 'entryMethod' in one && one.propertyName === name && /DROP_DOWN|COMBO_BOX/.test(one.entryMethod ?? ''),
    );

/** What showed in the form may wait itself. Then it was written on another text, maybe of an older download. */
function textsBeneath(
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
    const isOwn = beneath && earlier && queuedAtOf(beneath) === queuedAtOf(earlier);
    const isSent = earlier?.mayBeThere || earlier?.sentTo;
    const own = isSent ? recordToSend(earlier).properties.filter(isOfText).map(inItsFormat) : [];
    // That one may have been written on what waits in a third, and goes first.
    const others = isOwn ? [] : [...(beneath?.textsBefore?.filter(isOfText).slice(-1) ?? []), text];
    return [...known, ...own, ...others];
  }, earlier?.textsBefore ?? []);
}

/** Whoever corrects a note means also the one that he has written on it since. */
function withCorrections(
  later: QueuedEditRecord,
  former: QueuedEditRecord,
  corrected: wire.DataRecord,
  shownTexts: readonly wire.Property[],
) {
  // The form of a row has shown what was written in that since, too.
  if ((isEditOfRow(former) && isEditOfRow(later)) || corrected.id !== recordToSend(later).id) return later;
  return corrected.properties.reduce((edit, note) => {
    const isOwn = ({ name, value }: wire.Property) =>
      !former.textsBefore?.some((text) => text.name === name && text.value === value);
    // Its form may have shown what was written later, which was corrected then.
    const shown = shownTexts.find(({ name }) => name === note.name);
    const wasShown = (one: wire.Property) => (shown ? one.value === shown.value : hasText(former, one));
    const isFormer = (one: wire.Property) => one.name === note.name && wasShown(one) && isOwn(one);
    const known = edit.textsBefore ?? [];
    const text = recordToSend(edit).properties.find(({ name }) => name === note.name);
    if (shown?.value && text?.value === shown.value && !namesIn(former).includes(note.name))
      return { ...withValue(edit, note.name, note.value), textsBefore: [...known, { ...shown, value: note.value }] };
    const before = known.find(isFormer);
    if (!before || !text) return edit;
    const correct = (one: wire.Property) => {
      const joined = joinCorrection(asText(before), asText(note), asText(one));
      return before.format === 'text-block' ? joined : joined?.replace(/\s*\n\s*/g, ' ');
    };
    const joined = correct(text);
    if (joined === undefined) return edit;
    const textsBefore = known.map((one, index) => {
      if (isFormer(one)) return { ...one, value: note.value };
      const isSince = one.name === note.name && index > known.indexOf(before);
      return isSince ? { ...one, value: correct(one) ?? one.value } : one;
    });
    return { ...withValue(edit, note.name, joined), textsBefore };
  }, later);
}

/** The chunks that go with a "Save". They stand under one time stamp, so new ones take the earlier pictures along. */
async function uploadsOf({ uploads, state, owner }: Briefcase, dialogId: string, earlier?: QueuedEditRecord) {
  const { propertyTimestamp: earlierTimestamp = '', largeProperties: earlierNames = [] } = earlier ?? {};
  const upload = uploads.get(dialogId);
  if (!upload) return { propertyTimestamp: earlierTimestamp, largeProperties: earlierNames, newNames: [] };
  const { propertyTimestamp } = upload;
  const ofDialog = state.offlineContentProperties.filter(({ dialogID }) => dialogID === dialogId);
  const newNames = ofDialog.map(({ propertyName }) => propertyName);
  const keptNames = earlierNames.filter((name) => !newNames.includes(name));
  for (const name of keptNames) {
    for (const chunk of (await readPropertyCommit(...owner, dialogId, name, earlierTimestamp)) ?? []) {
      const visitor = new WriteLargePropertyParametersVisitor(chunk);
      await writePropertyCommit(...owner, dialogId, name, visitor, propertyTimestamp);
    }
  }
  return { propertyTimestamp, largeProperties: [...keptNames, ...newNames], newNames };
}

/** Fails with the offline refusal when the dialog was not downloaded. */
async function storedRecordOf({ userId }: Briefcase, request: DialogRequest) {
  const record = await readRecordAsVisitorFromRequest(userId, request);
  if (!record) throw refuseOffline('putJson', request).value;
  return record.enclosedJsonObject();
}

/** Whether the server has marked the action that opened the form as one that only shows something. */
async function isOpenedToShow(briefcase: Briefcase, request: DialogRequest, { rootDialogId = '' }: wire.DataRecord) {
  const form = (await readDialog(briefcase, readOf(request, rootDialogId))).value as Partial<wire.Dialog>;
  const { dialogId, rootDialogId: sourceFormId = '', actionId } = form.referringObject ?? {};
  const source = (await dialogsOf(briefcase, request, sourceFormId)).find(({ id }) => id === dialogId);
  return entriesWithin(source?.view.menu).some(
    (entry) => entry.actionId === actionId && entry.offlineMode === 'RETRIEVE',
  );
}

const openFieldsIn = (part?: wire.Dialog) =>
  (part?.recordDef?.propertyDefs ?? []).filter(isWritable).map(({ propertyName }) => propertyName);

const isTextBlock = ({ semanticType, format }: wire.PropertyDef) =>
  semanticType === 'TEXT_BLOCK' || format === 'text-block';

const isTextLine = ({ propertyType, format }: wire.PropertyDef) => propertyType === 'string' && !format;

const isPassword = ({ semanticType, format }: wire.PropertyDef) => semanticType === 'PASSWORD' || format === 'password';

const formAt = async (briefcase: Briefcase, request: DialogRequest, formId: string) =>
  (await readDialog(briefcase, readOf(request, formId))).value as Partial<wire.Dialog>;

const dialogsOf = async (...form: Parameters<typeof formAt>) => dialogsWithin(await formAt(...form));

/** Empty values, 0 and false count like any other. */
function merge(record: wire.DataRecord, changes: wire.DataRecord): wire.DataRecord {
  const byName = new Map(record.properties.map((property) => [property.name, property]));
  for (const change of changes.properties)
    byName.set(change.name, { ...(byName.get(change.name) ?? change), value: change.value });
  return { ...record, properties: [...byName.values()] };
}
