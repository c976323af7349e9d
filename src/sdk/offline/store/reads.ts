/*
 * Answers the client's requests from what was stored on the device. `reader` wraps a function that
 * looks up an entry and shapes the response, and turns a null or undefined result into a refusal.
 * Records and lists get the queued edits laid over them before they go out, while the functions
 * that return visitors hand out what was captured. Dialog ids and action keys must therefore be
 * the ones under which the entries were stored.
 */
import {
  inSessionOf,
  isDialogRedirection,
  ok,
  recordIdsIn,
  redirect,
  refuse,
  refuseOffline,
  sessionOf,
  targetsOf,
} from '@/sdk/offline/answers';
import { dialogsWithin } from '@/sdk/offline/dialogsWithin';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { TypeNames } from '@/sdk/TypeNames';
import type { JsonClientResponse } from '@/sdk/values';
import { DialogRedirectionVisitor, DialogVisitor, RecordSetVisitor, RecordVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { actionKeyOf, Area, Snapshot } from './Area';
import { lacksDays } from './calendarDays';
import { isContent, fieldsOf, rowIdOf, withPlacesFor, withQueuedEdits } from './edits';

const ONE_ROW_ONLY = 'Without a network, this works with one row at a time. Select only one.';

const NO_CONTENT: wire.LargeProperty = { type: TypeNames.LargePropertyTypeName, value: '', hasMore: false };

export const readDialogAsOfflineResponse = reader('readDialogAsOfflineResponse', async (area, request) => {
  const form = await area.readForm(request.dialogId());
  // The stored form has to carry the tenant and session of this request. The visitor's result is
  // not used, so it has to change `form` itself before that goes into the answer.
  if (form) new DialogVisitor(form).propagateTenantIdAndSessionId(...sessionOf(request));
  return form && ok(form);
});

export const readRecordAsOfflineResponse = reader('readRecordAsOfflineResponse', async (area, request) => {
  const record = await readShownRecord(area, request.dialogId());
  return record && ok(record);
});

export const readRecordSetAsOfflineResponse = reader('readRecordSetAsOfflineResponse', async (area, request) => {
  const listId = request.dialogId();
  const list = await area.read('records', [listId]);
  // Days that were not downloaded give an empty list with a notice instead of a refusal, and no
  // queued edits are laid over it.
  if (list && lacksDays(list, (request.body() as wire.QueryParameters | undefined)?.fromRecordId))
    return ok({ ...list, records: [], notice: 'This month was not downloaded.' });
  return list && ok({ ...list, records: await withQueuedEdits(area, listId, list.records) });
});

export const readMenuActionRedirectionAsOfflineResponse = reader(
  'readMenuActionRedirectionAsOfflineResponse',
  async (area, request) => {
    const { dialogId, actionId } = request.deconstructPostMenuActionPath();
    // The redirection is looked up by the first selected record alone. With J-1 and J-2 selected,
    // a stored way for J-1 leads to the advice to select one row; without it, the result stays
    // empty and `reader` refuses in its general way.
    const [recordId, ...others] = recordIdsIn(targetsOf(request));
    const redirection = await area.read('redirection', [dialogId, actionKeyOf(actionId, recordId)]);
    if (redirection && others.length > 0) return refuse(ONE_ROW_ONLY);
    return redirection && redirect(inSessionOf(request, redirection));
  },
);

export const readWorkbenchActionRedirectionAsOfflineResponse = reader(
  'readWorkbenchActionRedirectionAsOfflineResponse',
  async (area, request) => {
    const { workbenchId, actionId } = request.deconstructPostWorkbenchActionPath();
    const redirection = await area.read('redirection', [workbenchId, actionId]);
    return redirection && redirect(inSessionOf(request, redirection));
  },
);

export const readSessionContentAsOfflineResponse = reader(
  'readSessionContentAsOfflineResponse',
  async (area, request) => {
    const chunk = await area.read('content', [request.resourcePathElems()[5] ?? '', sequenceOf(request)]);
    return chunk && ok(chunk);
  },
);

export const readPropertyAvailableValuesAsOfflineResponse = reader(
  'readPropertyAvailableValuesAsOfflineResponse',
  async (area, request) => {
    const { dialogId, propertyName } = request.deconstructPutPropertyPath();
    const values = await area.read('values', [dialogId, propertyName]);
    // Compares with null, so that a falsy stored value still counts as an answer.
    return values === null ? null : ok(values);
  },
);

/** By the names of the record's coded values. */
export async function readChoices(userPart: string, tenantId: string, dialogId: string, record: wire.DataRecord) {
  const area = new Area(userPart, tenantId);
  const choices = new Map<string, readonly unknown[]>();
  for (const { name, format } of record.properties) {
    if (format !== 'code-ref') continue;
    const answer = (await area.read('values', [dialogId, name])) as wire.ArrayResult<unknown> | unknown[] | null;
    // The stored answer is either a bare array or a result with `arrayResult` or `items`. A
    // property whose values are not stored gets an empty list, so its name is still in the map.
    choices.set(name, Array.isArray(answer) ? answer : (answer?.arrayResult ?? answer?.items ?? []));
  }
  return choices;
}

export const readContentFlagAsOfflineResponse = reader('readContentFlagAsOfflineResponse', async (area, request) => {
  const { dialogId, propertyName } = request.deconstructPutPropertyPath();
  const sequence = sequenceOf(request);
  // Only sequence 0 can come from the record, where a queued edit may have changed the content.
  // Later chunks are read from the store directly.
  const record = sequence === 0 ? await readShownRecord(area, dialogId) : null;
  const shown = record?.properties.find(({ name }) => name === propertyName)?.value;
  // Null means that the property is there but empty, which gives `NO_CONTENT`. Undefined means
  // that the record says nothing about it, so the stored chunk decides.
  if (shown === null || isContent(shown)) return ok(shown ?? NO_CONTENT);
  const chunk = await area.read('content', [dialogId, propertyName, sequence]);
  return chunk && ok(chunk);
});

/** As it was captured, without the queued edits. */
export async function readRecordAsVisitorFromRequest(userId: string, request: DialogRequest) {
  const record = await readCapturedRecord(new Area(userId, request.tenantId()), request.dialogId());
  return record ? new RecordVisitor(record) : undefined;
}

/** As it was captured, without the queued edits. */
export async function readRecordSetAsVisitor(userId: string, request: DialogRequest) {
  const list = await new Area(userId, request.tenantId()).read('records', [request.dialogId()]);
  return list ? new RecordSetVisitor(list) : undefined;
}

export async function readDialogRedirectionAsVisitor(
  userPart: string,
  tenantId: string,
  dialogId: string,
  actionKey: string,
) {
  const redirection = await new Area(userPart, tenantId).read('redirection', [dialogId, actionKey]);
  return isDialogRedirection(redirection) ? new DialogRedirectionVisitor(redirection) : undefined;
}

/** Records come with the queued edits laid over them. What is not stored is refused. */
function reader(
  name: string,
  read: (area: Area, request: DialogRequest) => Promise<JsonClientResponse | null | undefined>,
) {
  // Each request reads through a `Snapshot` of its own.
  return async (userId: string, request: DialogRequest) =>
    (await read(new Snapshot(userId, request.tenantId()), request)) ?? refuseOffline(name, request);
}

/** With the name that its dialog has in its form. */
async function readCapturedRecord(area: Area, dialogId: string) {
  const record = await area.read('record', [dialogId]);
  const form = record?.rootDialogId ? await area.readForm(record.rootDialogId) : null;
  // Without a stored form the search runs over an empty object and is meant to find nothing, so
  // the record keeps the persistent id with which it was captured.
  const dialog = dialogsWithin(form ?? {}).find(({ id }) => id === dialogId);
  return (
    record && { ...withPlacesFor(fieldsOf(dialog), record), persistentId: dialog?.persistentId ?? record.persistentId }
  );
}

async function readShownRecord(area: Area, dialogId: string) {
  const record = await readCapturedRecord(area, dialogId);
  if (!record) return null;
  // The record goes in as a list of one, under its root parent's dialog id, and comes back as the
  // first element.
  return (await withQueuedEdits(area, record.rootParentDialogId, [record], await rowIdOf(area, record)))[0];
}

/**
 * A request without a body or a sequence asks for the first chunk.
 */
const sequenceOf = (request: DialogRequest) =>
  (request.body() as wire.ReadLargePropertyParameters | undefined)?.sequence ?? 0;

// For documents and products that build on this; nothing here calls it.
export const readDialogRedirectionAsVisitorWithoutTargetId = readDialogRedirectionAsVisitor;
