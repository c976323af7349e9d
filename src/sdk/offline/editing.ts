import { Log } from '@/sdk/logging/Log';
import { Property } from '@/sdk/models/records/Property';
import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isRecordModel } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { RecordVisitor, WriteLargePropertyParametersVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { inSessionOf, ok, redirect, refuse, refuseOffline, sessionOf, targetsOf } from './answers';
import type { BreadCrumb } from './BreadCrumbs';
import type { Briefcase } from './Briefcase';
import { constructCreateCommentNullRedirection, contructCancelClickNullRedirection } from './builders';
import { defaultsOfNow } from './defaultsOfNow';
import { dialogsWithin, entriesWithin, findDialog, isWritable } from './dialogsWithin';
import { Entry } from './Entry';
import { isGoneOnWith } from './joinTexts';
import { addMenuCrumb, readOf } from './navigation';
import {
  dialogOfEdit,
  EDIT_ACTION_ID,
  indexOf,
  isDated,
  isEditOfRow,
  isOfKnown,
  isOfSameForm,
  isOfSameRecord,
  isOvertaken,
  merge,
  namesIn,
  newerThan,
  newestWith,
  notesOf,
  ownerOf,
  pictureKeyOf,
  queuedAtOf,
  type QueuedEditRecord,
  replace,
  sheetOf,
  withError,
  withoutValues,
} from './queuedEdits';
import { editsOfSameRow } from './sameRecord';
import { actionKeyOf, Snapshot } from './store/Area';
import { readEnteredRecord, writePropertyCommit } from './store/edits';
import {
  readChoices,
  readDialogAsOfflineResponse,
  readDialogRedirectionAsVisitor,
  readRecordAsOfflineResponse,
  readRecordAsVisitorFromRequest,
} from './store/reads';
import { followBreadCrumbs, HAS_CHANGED, listOfRow } from './store/walks';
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
  const { endedIds, openedId } = briefcase.briefCaseEditActions.get(request.dialogId()) ?? {};
  const form = answer.value as Partial<wire.Dialog>;
  for (const dialog of dialogsWithin(form)) if (endedIds?.has(dialog.id)) dialog.viewMode = 'READ';
  if (openedId) form.openedChildId = openedId;
  return answer;
}

/** The record of an offline form, with what was entered in a queued edit that belongs to the form. */
export async function readRecord(briefcase: Briefcase, request: DialogRequest) {
  const answer = await readRecordAsOfflineResponse(briefcase.userId, request);
  if (!isRecordModel(answer.value)) return answer;
  const record = answer.value as wire.DataRecord;
  const { rootDialogId = '', persistentId = '' } = record;
  const { edits, taken, isOpenedAgain } = briefcase.briefCaseEditActions.get(rootDialogId) ?? {};
  const edit = edits?.get(persistentId);
  const entered = edit ? await enteredWith(briefcase, edit) : taken?.get(persistentId);
  const before = edit ? await enteredBefore(briefcase, edit) : [];
  const form = (await readDialog(briefcase, readOf(request, rootDialogId))).value as Partial<wire.Dialog>;
  const dialogs = dialogsWithin(form);
  const dialog = dialogs.find(({ id }) => id === request.dialogId());
  const way = briefcase.breadCrumbs.pathTo(rootDialogId);
  const stored = await storedRecordOf(briefcase, request);
  if (entered) {
    // What the form has shown from earlier entries is still there once a part of it was saved.
    const isShown = edit && !isOpenedAgain;
    const { ofNow } = briefcase.shownDefaults.get(request.dialogId()) ?? {};
    const noted = isShown ? await notedIn(briefcase, { stored, form, dialog, way, ofNow, edit }) : [];
    return ok([...noted, ...before, entered].reduce(merge, record));
  }
  // A new record may have an id of its own. Then the form says that it is new, if the dialog does not.
  const recordId = dialog?.recordId ?? (form.recordId === 'null' ? 'null' : stored.id);
  const opening = way.at(-1);
  let shown = briefcase.shownDefaults.get(request.dialogId());
  // The save of another part has this one read again, which changes no time that shows there.
  if (!shown || shown.opening !== opening) {
    const suggested = dialog
      ? await defaultsOfNow(briefcase, request, stored, record, { ...dialog, recordId }, way)
      : { defaults: [], ofNow: [] };
    shown = { opening, ...suggested };
    briefcase.shownDefaults.set(request.dialogId(), shown);
  }
  const { defaults, ofNow } = shown;
  const values = await notedIn(briefcase, { stored, form, dialog, way, ofNow });
  return ok([{ ...record, properties: defaults }, ...values].reduce(merge, record));
}

interface Part {
  stored: wire.DataRecord;
  form: Partial<wire.Dialog>;
  dialog?: wire.Dialog;
  way: BreadCrumb[];
  ofNow?: wire.Property[];
  /** Only what was entered before this counts. */
  edit?: QueuedEditRecord;
}

/** What waiting entries of earlier openings show in a part of a form. */
async function notedIn(briefcase: Briefcase, { stored, form, dialog, way, ofNow = [], edit }: Part) {
  const waiting = await editsFromSameList(briefcase, way, stored.id);
  const sheetBehind = (steps: readonly BreadCrumb[], formRecordId?: string) =>
    sheetOf(stored.id, ...steps.flatMap(({ breadcrumb }) => breadcrumb.recordId), formRecordId);
  const notes = waiting
    .slice(0, edit && Math.max(0, indexOf(waiting, edit)))
    // A new download may have given the points of a sheet other names.
    .filter((one) => one.recordId === dialog?.recordId && dialogOfEdit(form, one) === dialog)
    // Each job may have points of its own for a van that they share.
    .filter((one) => ownerOf(one.breadCrumb, stored.id) === ownerOf(way, stored.id))
    .filter((one) => sheetBehind(one.breadCrumb, one.formRecordId) === sheetBehind(way, form.recordId))
    .flatMap((one) => notesOf(one, ofNow) ?? [])
    // What was changed in the row since shows by itself.
    .map((note) => {
      const since = waiting.slice(indexOf(waiting, note));
      const ofRow = since.filter((one) => isEditOfRow(one) && isOfSameRecord(one, note));
      return withoutValues(note, ofRow.flatMap(namesIn));
    });
  const noted = await Promise.all(notes.map((note) => readEnteredRecord(...briefcase.owner, note)));
  return noted.map((one) => one.enclosedJsonObject());
}

/** Without those of a like row in another list: the van may have a check "1", and so may the trailer beside it. */
async function editsFromSameList({ owner, state }: Briefcase, way: readonly BreadCrumb[], rowId: string) {
  const { records } = state.editedRecords;
  const area = new Snapshot(...owner);
  const [listId, ...others] = await Promise.all(
    [way, ...records.map(({ breadCrumb }) => breadCrumb)].map((one) => listOfRow(area, one, rowId)),
  );
  return records.filter((_edit, index) => others[index] === listId);
}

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
  const isAddition = (one: wire.Property) => {
    const { name, value, format } = one;
    const text = own.get(name);
    // A note may have been corrected there and gone on with.
    if (format === 'text-block') return true;
    // Two days of a month, or two full hours, have most of their digits in common.
    if (isDated(one) || typeof value !== 'string' || typeof text !== 'string') return false;
    return text !== '' && isGoneOnWith(text, value);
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
  if (!isNotice) {
    const shown = (await readRecord(briefcase, request)).value as wire.DataRecord;
    const choices = await readChoices(...briefcase.owner, request.dialogId(), entered);
    await new Entry(briefcase, request, { entered, shown, stored, choices, form, dialog }).queue();
  }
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
  const savedKeys = entered.flatMap(({ id }) => Array.from(uploaded, (name) => pictureKeyOf(id, name)));
  for (const key of savedKeys) briefcase.savedSinceCrawl.add(key);
  const newKeys = savedKeys.filter((key) => !savedSinceDownload.includes(key));
  if (newKeys.length > 0 && briefcase.status.visitDownloads()) {
    briefcase.state.savedSinceDownload = [...savedSinceDownload, ...newKeys];
    await briefcase.saveState().catch(Log.warn);
  }
  const pictures = [...uploaded].map((name) => new Property(name, null).toJSON());
  // An action's answer tells whether it has changed anything.
  if (!request.isPostMenuActionPath()) briefcase.ownStates.noteSave();
  const saved = entered.map((one) => ({ ...one, properties: [...one.properties, ...pictures] }));
  await noteNewer(briefcase, (edit) => newerThan(edit, saved));
}

/** The same for a state that an action or a report has set there: it shows in the read that follows. */
export async function noteOwnStates(briefcase: Briefcase, request: DialogRequest, answer: unknown) {
  const { isOnline, owner, state, ownStates } = briefcase;
  const edits = state.editedRecords.records;
  if (!isOnline || edits.length === 0) return;
  const newer = await ownStates.readNewer(owner, edits, request, answer);
  await noteNewer(briefcase, (edit) => newer.get(queuedAtOf(edit)) ?? []);
}

async function noteNewer(briefcase: Briefcase, newerIn: (edit: QueuedEditRecord) => wire.Property[]) {
  if (!briefcase.state.editedRecords.records.some((edit) => newerIn(edit).length > 0)) return;
  await briefcase.changeQueue((edits) =>
    edits.map((edit) => ({ ...edit, savedOnline: [...(edit.savedOnline ?? []), ...newerIn(edit)] })),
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
  const dialogOf = (one: QueuedEditRecord) => dialogOfEdit(last.form, one);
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
  const nameOf = (name: string, { id }: wire.DataRecord) => findDialog(dialogs, name, id)?.persistentId ?? name;
  const taken = new Map(takenParts?.map((part) => [nameOf(part.persistentId, part.entered), part.entered]));
  const ended = dialogs.filter(({ persistentId = '' }) => others.has(persistentId) || taken.has(persistentId));
  briefcase.briefCaseEditActions.set(last.form.id, {
    edits: new Map([...others, named(edit)]),
    endedIds: new Set(ended.map(({ id }) => id)),
    taken,
    isOpenedAgain: true,
    openedId: dialogOf(edit)?.id,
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

const formAt = async (briefcase: Briefcase, request: DialogRequest, formId: string) =>
  (await readDialog(briefcase, readOf(request, formId))).value as Partial<wire.Dialog>;

const dialogsOf = async (...form: Parameters<typeof formAt>) => dialogsWithin(await formAt(...form));
