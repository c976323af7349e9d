import { readInChunks } from '@/sdk/models/dialogs/readInChunks';
import { haveSameContent } from '@/sdk/models/haveSameContent';
import { hasTag } from '@/sdk/models/tagOf';
import { toDateText } from '@/sdk/models/values/dateTexts';
import { isDialogRedirection } from '@/sdk/offline/answers';
import { dialogsWithin, viewOf } from '@/sdk/offline/dialogsWithin';
import {
  EDIT_ACTION_ID,
  isCountedAnew,
  isEditOfRow,
  newestWith,
  type OutboundQueue,
  type QueuedEditRecord,
  recordToSend,
  sheetOf,
  sourceIdOf,
} from '@/sdk/offline/queuedEdits';
import { storage } from '@/sdk/storage';
import { TypeNames } from '@/sdk/TypeNames';
import { RecordVisitor, type WriteLargePropertyParametersVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { Area, type Owner } from './Area';
import { lastSourceInStore } from './walks';

/** How many chunks each content has so far, by the key of its first. No time stamp is written to after a restart. */
const chunkCounts = new Map<string, number>();

export const readOutBoundQueue = (...owner: Owner) => new Area(...owner).read('outboundqueue', []);

export const updateOutBoundQueue = (
  userId: string,
  tenantId: string,
  change: (queue: OutboundQueue | null) => OutboundQueue,
) => storage.updateJson(new Area(userId, tenantId).keyOf('outboundqueue', []), change);

/** A chunk that does not append begins the content anew. */
export async function writePropertyCommit(
  userId: string,
  tenantId: string,
  _dialogId: string,
  name: string,
  chunk: WriteLargePropertyParametersVisitor,
  timestamp: string,
) {
  const area = new Area(userId, tenantId);
  const first = area.keyOf('commit', [timestamp, name, 0]);
  let count = chunkCounts.get(first) ?? 0;
  while (!chunk.visitAppend() && count > 0) await area.remove('commit', [timestamp, name, --count]);
  await area.write('commit', [timestamp, name, count], chunk.enclosedJsonObject());
  chunkCounts.set(first, count + 1);
}

export async function readPropertyCommit(
  userId: string,
  tenantId: string,
  _dialogId: string,
  name: string,
  timestamp: string,
) {
  const chunks = await readChunks(new Area(userId, tenantId), timestamp, name);
  return chunks.length > 0 ? chunks : undefined;
}

/** Tells one picture from another by its first chunk, and is short enough for the queue. */
export const pieceOf = (chunk?: Partial<wire.LargeProperty> | null) =>
  chunk?.value?.slice(0, PIECE_END).slice(-100) ?? '';

/** In Base64. It lies behind the tables with which all pictures of a camera begin. */
export const PIECE_END = 8192;

/** Nothing for a file, which is not downloaded. */
export const readPieceOf = async (userId: string, tenantId: string, dialogId: string, name: string) =>
  pieceOf(await new Area(userId, tenantId).read('content', [dialogId, name, 0]));

/** What was entered with a queued edit, its pictures and files with their content. */
export async function readEnteredRecord(userId: string, tenantId: string, edit: QueuedEditRecord) {
  const record = new RecordVisitor(JSON.stringify(recordToSend(edit)));
  for (const name of edit.largeProperties ?? [])
    record.visitAndSetPropertyValueAt(name, await readContent(new Area(userId, tenantId), edit, name));
  return record;
}

/** Makes an edit that the server has taken part of the download, wherever it showed while it was waiting. */
export async function writeRecordEdit(
  userId: string,
  tenantId: string,
  editor: wire.Dialog,
  entered: RecordVisitor,
  edit: QueuedEditRecord,
) {
  const isOfRow = isEditOfRow(edit);
  const area = new Area(userId, tenantId);
  const record = new RecordVisitor(await area.read('record', [editor.id])).enclosedJsonObject();
  const { id, rootParentDialogId: listId } = record;
  // A launcher may have opened it, or the row of another record.
  if (!isOfRow) await writeIntoRecord(area, editor, id, entered);
  if (listId) {
    const formRecordId = await rowIdOf(area, record);
    const sourceId = sourceIdOf(edit);
    // Where the form that edits a row is of the vehicle, others for that row are so, too.
    const isAlike = ({ recordId, referringObject }: wire.Dialog) =>
      recordId === formRecordId && referringObject?.actionId === EDIT_ACTION_ID;
    const isOfOwnRow =
      isOfRow || (sourceId === id && !edit.isPoint && (await formsOpenedFrom(area, listId, id)).some(isAlike));
    // A new report, or a form for this point only, is of the job from which it was opened.
    const isOfSource = isOfOwnRow || (isCountedAnew(id) && ['null', id].includes(formRecordId));
    const rowId = (isOfSource && sourceId) || formRecordId;
    const isPoint = isCountedAnew(id) && rowId !== id;
    const ofRow = isOfRow || isPoint ? [] : await recordsOfRow(userId, tenantId, listId, rowId);
    const before = valuesOf(record);
    const written = entered.enclosedJsonObject().properties.filter(({ value }) => !isContent(value));
    const isOther = ({ name, value }: wire.Property) =>
      written.some((one) => one.name === name) && (value || null) !== (before.get(name) || null);
    // The server may have added the note to a log of that name, which the form has never shown.
    if (ofRow.some((one) => one?.properties.some(isOther))) return;
    if (rowId === id) await writeIntoRow(area, listId, id, entered);
    // The sheet of the job's vehicle may have such a point, too, and so may a new one.
    const isOfSheet = (form: wire.Dialog, { recordId = form.recordId }: wire.Dialog) =>
      !isPoint || (recordId !== 'null' && sheetOf(id, rowId, form.recordId) === sheetOf(id, rowId));
    // The job may count its readings from 1 as well as its checks.
    const isOfKind = ({ viewMode, persistentId }: wire.Dialog) =>
      !isPoint || isOfRow || viewMode !== 'WRITE' || viewOf(persistentId) === viewOf(editor.persistentId);
    const partsOf = (form: wire.Dialog) =>
      dialogsWithin(form).filter((part) => isOfSheet(form, part) && isOfKind(part));
    const forms = await formsOpenedFrom(area, listId, rowId);
    const [dialogs, ofRecord] = [forms.flatMap(partsOf), forms.flatMap(dialogsOfRecord)];
    for (const dialog of dialogs)
      await writeIntoRecord(area, dialog, id, entered, ofRecord.includes(dialog) ? undefined : before);
    const pages = dialogs.filter(
      ({ type, viewMode }) => type !== TypeNames.QueryDialogTypeName && viewMode !== 'WRITE',
    );
    for (const page of pages)
      for (const dialog of (await formsOpenedFrom(area, page.id)).flatMap(partsOf))
        await writeIntoCopy(area, dialog, record, entered);
  }
}

/** A part of a row's form may be about another record, such as the customer of an order. */
export const rowIdOf = async (area: Area, { id, rootDialogId = '' }: wire.DataRecord) =>
  (await area.read('dialog', [rootDialogId]))?.recordId ?? id;

/** Lays the queued edits of a list over those records, which are its rows or were opened from the row of that id. */
export async function withQueuedEdits(
  area: Area,
  listId: string | undefined,
  records: wire.DataRecord[],
  rowId?: string,
) {
  const queue = listId ? await area.read('outboundqueue', []) : null;
  const editsOf = new Map(records.map(({ id }): [string, QueuedEditRecord[]] => [id, []]));
  for (const edit of queue?.records.filter(isEditOfRow) ?? []) {
    const { id } = edit.record._enclosedJsonObject;
    // A row's page may show another row of the list, such as the order before this one.
    const isShown = [id, rowId].includes(edit.breadCrumb.at(-1)?.breadcrumb.recordId[0]);
    const ofRow = isShown && editsOf.get(id);
    if (ofRow && (await lastSourceInStore(area, edit.breadCrumb)) === listId) ofRow.push(edit);
  }
  const shown = (record: wire.DataRecord) => {
    const ofRow = editsOf.get(record.id) ?? [];
    const entered = rowId === undefined ? ofRow.flatMap((edit) => recordToSend(edit).properties) : [];
    return withNewestValues(area, withPlacesFor(entered, record), ofRow);
  };
  return Promise.all(records.map(shown));
}

async function withNewestValues(area: Area, record: wire.DataRecord, ofRow: readonly QueuedEditRecord[]) {
  if (ofRow.length === 0) return record;
  const values = new Map<string, wire.Property['value']>();
  for (const { name } of record.properties) {
    const edit = newestWith(name, ofRow);
    // A list or a page may have a plain field of that name.
    if (edit?.passwords?.includes(name)) continue;
    if (edit?.largeProperties?.includes(name)) values.set(name, await readContent(area, edit, name));
    else if (edit) values.set(name, valuesOf(recordToSend(edit)).get(name) ?? null);
  }
  return withValues(record, values);
}

const isLargeProperty = hasTag<wire.LargeProperty>(TypeNames.LargePropertyTypeName);

/** A picture or file with its whole content, which no stored record holds. */
export const isContent = (value: unknown): value is wire.LargeProperty =>
  isLargeProperty(value) && !value.hasMore && value.value !== null;

async function readChunks(area: Area, timestamp: string, name: string) {
  const chunks: wire.WriteLargePropertyParameters[] = [];
  for (;;) {
    const chunk = await area.read('commit', [timestamp, name, chunks.length]);
    if (!chunk) return chunks;
    chunks.push(chunk);
  }
}

/** Null for a picture that was deleted. */
async function readContent(area: Area, edit: QueuedEditRecord, name: string): Promise<wire.LargeProperty | null> {
  const chunks = await readChunks(area, edit.propertyTimestamp, name);
  const { type, value, contentType } = await readInChunks(async ({ sequence }) => ({
    ...chunks[sequence],
    hasMore: sequence < chunks.length - 1,
  }));
  return value ? { type, value, contentType, hasMore: false } : null;
}

const valuesOf = ({ properties }: wire.DataRecord) => new Map(properties.map(({ name, value }) => [name, value]));

/** A server may leave the empty values out of a record. What is entered there offline needs a place to show. */
export function withPlacesFor(fields: Pick<wire.Property, 'name' | 'format'>[], record: wire.DataRecord) {
  const places = new Map(
    fields.map(({ name, format }) => [name, { type: TypeNames.PropertyTypeName, name, value: null, format }]),
  );
  for (const { name } of record.properties) places.delete(name);
  return { ...record, properties: [...record.properties, ...places.values()] };
}

export const fieldsOf = ({ recordDef }: Partial<wire.Dialog> = {}) =>
  recordDef?.propertyDefs?.map(({ propertyName: name, format }) => ({ name, format })) ?? [];

/** A value whose property the record lacks is left out. */
function withValues(record: wire.DataRecord, values: Map<string, wire.Property['value']>): wire.DataRecord {
  const properties = record.properties.map((property) =>
    values.has(property.name) ? { ...property, value: values.get(property.name) ?? null } : property,
  );
  return { ...record, properties };
}

/** The pictures of rows are not downloaded, so there is none to replace. */
async function writeIntoRow(area: Area, listId: string, recordId: string, entered: RecordVisitor) {
  const list = await area.read('records', [listId]);
  if (!list) return;
  const values = new Map([...valuesOf(entered.enclosedJsonObject())].filter(([, value]) => !isContent(value)));
  const fields = entered.enclosedJsonObject().properties.filter(({ name }) => values.has(name));
  const records = list.records.map((row) =>
    row.id === recordId ? withValues(withPlacesFor(fields, row), values) : row,
  );
  await area.write('records', [listId], { ...list, records });
}

/**
 * A form to fill in keeps what it suggests in place of what the record had `before`, such as today for the day of the last
 * check. But what is yet to come has been put off, and is the record's own.
 */
async function writeIntoRecord(
  area: Area,
  editor: wire.Dialog,
  recordId: string,
  entered: RecordVisitor,
  before?: Map<string, wire.Property['value']>,
) {
  const dialogId = editor.id;
  const stored = await area.read('record', [dialogId]);
  if (stored?.id !== recordId) return;
  const record = withPlacesFor(fieldsOf(editor), stored);
  const values = valuesOf(entered.enclosedJsonObject());
  for (const { name, value } of record.properties) {
    const former = before?.get(name);
    if (former && !haveSameContent(former, value) && !isToCome(values.get(name))) values.delete(name);
  }
  for (const { name } of record.properties) {
    const value = values.get(name);
    if (!isContent(value)) continue;
    await area.write('content', [dialogId, name, 0], value);
    values.set(name, { ...value, value: null, hasMore: true });
  }
  await area.write('record', [dialogId], withValues(record, values));
}

/**
 * A form that is opened from a row's page keeps what it suggests itself. But a date that it has from the record would
 * pass for such a suggestion once the record has another.
 */
async function writeIntoCopy(area: Area, copy: wire.Dialog, before: wire.DataRecord, entered: RecordVisitor) {
  const stored = await area.read('record', [copy.id]);
  if (stored?.id !== before.id) return;
  const former = valuesOf(before);
  const isCopied = ({ name, value }: wire.Property) => typeof value === 'string' && value === former.get(name);
  const names = stored.properties.filter(isCopied).map(({ name }) => name);
  const values = new Map([...valuesOf(entered.enclosedJsonObject())].filter(([name]) => names.includes(name)));
  if (values.size > 0) await area.write('record', [copy.id], withValues(stored, values));
}

export const isToCome = (value: unknown) =>
  typeof value === 'string' && /^\d{4}-\d\d-\d\d/.test(value) && value.slice(0, 10) > toDateText(new Date());

/** Those that show or edit it. Others suggest new values. */
const dialogsOfRecord = (form: wire.Dialog) =>
  dialogsWithin(form).filter(
    ({ viewMode }) => viewMode !== 'WRITE' || form.referringObject?.actionId === EDIT_ACTION_ID,
  );

/** The row as the forms have it that show or edit it. A list shows few of its fields, and other forms suggest new values. */
export async function recordsOfRow(userId: string, tenantId: string, listId: string, rowId: string) {
  const area = new Area(userId, tenantId);
  const dialogs = (await formsOpenedFrom(area, listId, rowId)).flatMap(dialogsOfRecord);
  const records = await Promise.all(dialogs.map(({ id }) => area.read('record', [id])));
  return records.filter((record) => record?.id === rowId);
}

/** The dialog of that name which the list's actions open for one of its rows. */
export async function pageOfRow(userId: string, tenantId: string, listId: string, rowId: string, name?: string) {
  const forms = await formsOpenedFrom(new Area(userId, tenantId), listId, rowId);
  return forms.flatMap(dialogsWithin).find(({ persistentId }) => persistentId === name);
}

/** Those with which the form begins that an action opens. */
export async function recordsInForm(userId: string, tenantId: string, dialogId: string, actionKey: string) {
  const area = new Area(userId, tenantId);
  const redirection = await area.read('redirection', [dialogId, actionKey]);
  const form = isDialogRedirection(redirection) ? await area.readForm(redirection.dialogId) : null;
  const dialogs = dialogsWithin(form ?? {});
  const records = await Promise.all(dialogs.map(({ id }) => area.read('record', [id])));
  return records.filter((record) => record !== null);
}

/** Those that the list's actions open for one of its rows, or the actions of a page. */
async function formsOpenedFrom(area: Area, listId: string, recordId = '') {
  const redirections = (await area.answersFor(listId, recordId)).filter(isDialogRedirection);
  const forms = await Promise.all(redirections.map(({ dialogId }) => area.read('dialog', [dialogId])));
  return forms.filter((form) => form !== null);
}
