import { DialogProxyTools } from '@/sdk/proxy/DialogProxyTools';
import { DialogRequest } from '@/sdk/proxy/DialogRequest';
import type { QueuedEditRecord } from '@/sdk/proxy/OfflineStore';
import { RecordVisitor, WriteLargePropertyParametersVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { inSessionOf, ok, redirect, refuseOffline, sessionOf, targetsOf } from './answers';
import type { Briefcase } from './Briefcase';
import { constructCreateCommentNullRedirection, contructCancelClickNullRedirection } from './builders';
import { addMenuCrumb, readOf } from './navigation';
import {
  EDIT_ACTION_ID,
  editsOfSameRow,
  indexOf,
  recordToQueue,
  recordToSend,
  replace,
  withoutValues,
} from './queuedEdits';
import { actionKeyOf } from './store/Area';

/** The record of an offline form; in a waiting edit that was opened again, with what was entered. */
export async function readRecord(briefcase: Briefcase, request: DialogRequest) {
  const answer = await DialogProxyTools.readRecordAsOfflineResponse(briefcase.userId, request);
  const edit = DialogProxyTools.isRecordModel(answer.value) && reopenedEditOf(briefcase, answer.value);
  if (!edit) return answer;
  const entered = await DialogProxyTools.readEnteredRecord(...briefcase.owner, edit);
  return ok(merge(answer.value as wire.DataRecord, entered.enclosedJsonObject()));
}

/** "Edit" opens the form which the list's own action opens for that row. */
export async function createWriteViewModeDialogResponse(briefcase: Briefcase, request: DialogRequest) {
  const { id, rootDialogId, rootParentDialogId: listId = '' } = await storedRecordOf(briefcase, request);
  const key = actionKeyOf(EDIT_ACTION_ID, id);
  const stored = await DialogProxyTools.readDialogRedirectionAsVisitor(...briefcase.owner, listId, key);
  if (!stored) return refuseOffline('putJson', request);
  const redirection = stored.enclosedJsonObject();
  const recordIds = [id || (redirection.recordId ?? '')];
  await addMenuCrumb(briefcase, readOf(request, listId), EDIT_ACTION_ID, recordIds, redirection, rootDialogId);
  return ok(inSessionOf(request, redirection));
}

/** "Cancel" closes the form. */
export async function createReadViewModeDialogResponse(briefcase: Briefcase, request: DialogRequest) {
  const { rootDialogId = '' } = await storedRecordOf(briefcase, request);
  briefcase.endEditing(rootDialogId);
  return redirect(contructCancelClickNullRedirection(...sessionOf(request), rootDialogId));
}

/** Keeps one chunk of a picture or file for the "Save" that follows. */
export async function writeLargeProperty(briefcase: Briefcase, request: DialogRequest) {
  const { dialogId, propertyName } = request.deconstructPutPropertyPath();
  const chunk = new WriteLargePropertyParametersVisitor(request.body() as Visitable);
  const { rootDialogId: formId } = await storedRecordOf(briefcase, request);
  if (briefcase.upload?.dialogId !== dialogId) {
    briefcase.upload = { formId, dialogId, propertyTimestamp: String(briefcase.newTimestamp()) };
    briefcase.state.visitAndClearContentProperties();
  }
  const { propertyTimestamp } = briefcase.upload;
  await DialogProxyTools.writePropertyCommit(...briefcase.owner, dialogId, propertyName, chunk, propertyTimestamp);
  briefcase.state.addContentProperties(dialogId, propertyName, request, propertyTimestamp);
  return redirect(constructCreateCommentNullRedirection(...sessionOf(request), dialogId));
}

/** "Save" queues the edit. When that cannot be stored it fails, and can be repeated. */
export async function writeRecord(briefcase: Briefcase, request: DialogRequest) {
  const entered = new RecordVisitor(request.body() as Visitable).copyAsJsonObject();
  const stored = await storedRecordOf(briefcase, request);
  if (await hasProperties(briefcase, request, stored)) await queueEdit(briefcase, request, stored, entered);
  briefcase.endEditing(stored.rootDialogId);
  return redirect(constructCreateCommentNullRedirection(...sessionOf(request), request.dialogId(), 'DESTROYED'));
}

/** A tap on a waiting edit opens the form in which it was made. */
export async function readAndDelagateParentRedirectionWithAction(briefcase: Briefcase, request: DialogRequest) {
  const edit = (await briefcase.readQueue()).find(({ id }) => id === targetsOf(request)?.[0]);
  const opened = edit && (await DialogProxyTools.followBreadCrumbs(...briefcase.owner, edit.breadCrumb));
  const last = opened?.at(-1);
  if (!edit || !last) return refuseOffline('readDialogAsOfflineResponse', request);
  briefcase.breadCrumbs.breadCrumb = edit.breadCrumb.map((crumb, index) => ({
    ...crumb,
    dialogId: opened?.[index]?.form.id ?? '',
  }));
  briefcase.briefCaseEditAction = { formId: last.form.id, edit };
  return redirect(inSessionOf(request, last.redirection));
}

async function queueEdit(
  briefcase: Briefcase,
  request: DialogRequest,
  stored: wire.DataRecord,
  entered: wire.DataRecord,
) {
  const { state } = briefcase;
  const earlier = reopenedEditOf(briefcase, stored);
  const breadCrumb = earlier?.breadCrumb ?? briefcase.breadCrumbs.pathTo(stored.rootDialogId);
  const { newNames, ...uploads } = await uploadsOf(briefcase, request.dialogId(), earlier);
  const values = earlier ? merge(recordToSend(earlier), entered) : entered;
  const record = new RecordVisitor(recordToQueue(values, briefcase.newTimestamp()));
  const write = DialogRequest.createFromPutRequest(
    request.baseUrl(),
    request.resourcePath(),
    record.copyAsJsonObject(),
  );

  // An edit that was opened again keeps its place, so the later ones of its row would undo what has just been entered.
  const outranked = earlier ? await laterEditsOfRow(briefcase, earlier) : [];
  const names = [...entered.properties.map(({ name }) => name), ...newNames];

  await briefcase.changeQueue((edits) => {
    for (const later of outranked) replace(edits, later, withoutValues(later, names));
    const earlierIndex = earlier ? indexOf(edits, earlier) : -1;
    if (earlierIndex >= 0) state.updateEditedRecord(earlierIndex, write, record);
    else state.addEditedRecords(breadCrumb, stored.persistentId ?? '', write, write, uploads.propertyTimestamp);
    // Whoever saves an edit that may have arrived wants it sent again.
    Object.assign(edits.at(earlierIndex)!, uploads, { sentTo: undefined });
  });
}

async function laterEditsOfRow(briefcase: Briefcase, edit: QueuedEditRecord) {
  const edits = await briefcase.readQueue();
  return editsOfSameRow(briefcase.owner, edit, edits.slice(indexOf(edits, edit) + 1));
}

/** The chunks that go with a "Save". They stand under one time stamp, so new ones take the earlier pictures along. */
async function uploadsOf({ upload, state, owner }: Briefcase, dialogId: string, earlier?: QueuedEditRecord) {
  const { propertyTimestamp: earlierTimestamp = '', largeProperties: earlierNames = [] } = earlier ?? {};
  if (upload?.dialogId !== dialogId)
    return { propertyTimestamp: earlierTimestamp, largeProperties: earlierNames, newNames: [] };
  const { propertyTimestamp } = upload;
  const newNames = state.visitContentProperties().map(({ propertyName }) => propertyName);
  const keptNames = earlierNames.filter((name) => !newNames.includes(name));
  for (const name of keptNames) {
    for (const chunk of (await DialogProxyTools.readPropertyCommit(...owner, dialogId, name, earlierTimestamp)) ?? []) {
      const visitor = new WriteLargePropertyParametersVisitor(chunk);
      await DialogProxyTools.writePropertyCommit(...owner, dialogId, name, visitor, propertyTimestamp);
    }
  }
  return { propertyTimestamp, largeProperties: [...keptNames, ...newNames], newNames };
}

function reopenedEditOf({ briefCaseEditAction: context }: Briefcase, { rootDialogId, persistentId }: wire.DataRecord) {
  const isItsDialog = context && context.formId === rootDialogId && context.edit.persistentId === persistentId;
  return isItsDialog ? context.edit : undefined;
}

/** Fails with the offline refusal when the dialog was not downloaded. */
async function storedRecordOf({ userId }: Briefcase, request: DialogRequest) {
  const record = await DialogProxyTools.readRecordAsVisitorFromRequest(userId, request);
  if (!record) throw refuseOffline('putJson', request).value;
  return record.enclosedJsonObject();
}

/** A page that only tells something is left with a write, too. */
async function hasProperties({ userId }: Briefcase, request: DialogRequest, { rootDialogId = '' }: wire.DataRecord) {
  const { value } = await DialogProxyTools.readDialogAsOfflineResponse(userId, readOf(request, rootDialogId));
  const dialog = (value as Partial<wire.Dialog>).children?.find(({ id }) => id === request.dialogId());
  return !dialog || Boolean(dialog.recordDef?.propertyDefs?.length);
}

/** Empty values, 0 and false count like any other. */
function merge(record: wire.DataRecord, changes: wire.DataRecord): wire.DataRecord {
  const byName = new Map(record.properties.map((property) => [property.name, property]));
  for (const change of changes.properties)
    byName.set(change.name, { ...(byName.get(change.name) ?? change), value: change.value });
  return { ...record, properties: [...byName.values()] };
}
