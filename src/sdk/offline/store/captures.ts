import { Log } from '@/sdk/logging/Log';
import { readInChunks } from '@/sdk/models/dialogs/readInChunks';
import { isDialogRedirection, ok, recordIdsIn } from '@/sdk/offline/answers';
import { forEachAtOnce } from '@/sdk/offline/atOnce';
import { dialogsWithin } from '@/sdk/offline/dialogsWithin';
import { namesOnWay } from '@/sdk/offline/queuedEdits';
import { MAX_REQUESTS_AT_ONCE, Refusal, ServerSession, valueOf } from '@/sdk/offline/ServerSession';
import { isSessionModel } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { type ClientResponse, ForeignResponse, isTrouble } from '@/sdk/values/ClientResponse';
import { DialogVisitor, RecordSetVisitor, RecordVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { actionKeyOf, Area, type ContentName, type Remote, stagingUserOf } from './Area';
import { daysToDownload } from './calendarDays';
import { readOutBoundQueue } from './edits';

const PAGE_SIZE = 200;

/** Empty when the action led to no form. */
export interface CapturedAction {
  beforeDialog?: DialogVisitor;
  afterDialogRedirection?: wire.DialogRedirection;
  /** The server's refusal. */
  dialogError?: unknown;
}

const newDownload = () => ({
  openForms: new Set<string>(),
  persistentIds: new Map<string, string | undefined>(),
  calendarIds: new Set<string>(),
  /** The keys under which an action's first answer stands. */
  firstAnswers: new Set<string>(),
  /** Of the dialogs that the waiting edits are about, or were made through. */
  namesInQueue: [] as string[],
});

/** One download runs at a time. */
let download = newDownload();

/** "goOffline" begins a download and answers the session; "goOnline" closes the forms that it has opened. */
export async function intializeGoOfflineProcess(...args: [...Remote, mode: 'goOffline' | 'goOnline']) {
  const [userId, baseUrl, tenantId, sessionId, mode] = args;
  const server = new ServerSession(baseUrl, tenantId, sessionId);
  const { openForms } = download;
  download = newDownload();
  if (mode === 'goOffline') {
    const queue = await readOutBoundQueue(userId, tenantId);
    download.namesInQueue = queue?.records.flatMap(namesOnWay) ?? [];
    return server.get();
  }
  forEachAtOnce(MAX_REQUESTS_AT_ONCE, openForms, (id) => server.closeDialog(id)).catch(Log.warn);
  return ok(null);
}

export const genericCaptureWorkbenchActionRedirectionAndDialog = capturing(
  (capture, workbenchId: string, actionId: string) =>
    capture.action(() => capture.server.performLauncher(workbenchId, actionId), workbenchId, actionId),
);

export const genericCaptureMenuActionRedirectionAndDialog = capturing(
  (capture, dialogId: string, storedDialogId: string, actionId: string, recordId: string) => {
    const targets = recordIdsIn([recordId]);
    const perform = () => capture.server.performAction(dialogId, actionId, targets);
    return capture.action(perform, storedDialogId, actionId, targets[0]);
  },
);

export const genericCaptureRecordSet = capturing(async ({ server, area }, dialogId: string) => {
  const list = await readList(server, dialogId, download.calendarIds.has(dialogId));
  const recordSet = { ...list, persistentId: download.persistentIds.get(dialogId) };
  await area.write('records', [dialogId], recordSet);
  return new RecordSetVisitor(recordSet);
});

export const genericCaptureRecord = capturing(
  async ({ server, area }, dialogId: string, rootDialogId: string, rootParentDialogId: string | undefined) => {
    const answer = valueOf<wire.DataRecord>(await server.get(`dialogs/${dialogId}/record`));
    const place = { persistentId: download.persistentIds.get(dialogId), rootDialogId, rootParentDialogId };
    const record = new RecordVisitor({ ...answer, properties: answer.properties ?? [], ...place });
    await area.write('record', [dialogId], record.enclosedJsonObject());
    return record;
  },
);

export const genericCaptureDropDownProperties = capturing(
  async ({ server, area }, dialogId: string, id: string, propertyName: string) => {
    const parameters: wire.AvailableValuesParameters = {
      pendingWrites: { id, properties: [], type: TypeNames.RecordTypeName },
      type: TypeNames.AvailableValuesParametersTypeName,
    };
    const answer = await server.post(`dialogs/${dialogId}/record/${propertyName}/availableValues`, parameters);
    await area.write('values', [dialogId, propertyName], valueOf(answer) ?? []);
  },
);

export const genericCaptureLargeProperties = capturing(
  (capture, dialogId: string, recordId: string, { propertyName }: wire.PropertyDef, _mode: 'Edit') =>
    capture.content(`dialogs/${dialogId}/record/${propertyName}`, [dialogId, propertyName], recordId),
);

/** Reads from the server, one request after the other, and stores the answers under the staging name. */
function capturing<Subject extends unknown[], Result>(
  read: (capture: Capture, ...subject: Subject) => Promise<Result>,
) {
  return async (...args: [...Remote, ...subject: Subject, stagingName: string]) => {
    const [userId, baseUrl, tenantId, sessionId, ...rest] = args;
    const stagingName = rest.pop() as string;
    return read(new Capture([userId, baseUrl, tenantId, sessionId], stagingName), ...(rest as unknown as Subject));
  };
}

class Capture {
  readonly server: ServerSession;
  readonly area: Area;

  constructor([userId, baseUrl, tenantId, sessionId]: Remote, stagingName: string) {
    this.server = new ServerSession(baseUrl, tenantId, sessionId);
    this.area = new Area(stagingUserOf(stagingName, userId), tenantId);
  }

  /** An action may well be refused for one record. Only a server that is in trouble ends the download. */
  async action(
    perform: () => Promise<ClientResponse>,
    sourceId: string,
    actionId: string,
    recordId?: string,
    isRepeated = false,
  ): Promise<CapturedAction> {
    try {
      const redirection = valueOf<wire.Redirection | null>(await perform());
      if (isDialogRedirection(redirection)) {
        const beforeDialog = await this.form(redirection.dialogId);
        await this.redirection(redirection, sourceId, actionId, recordId);
        return { beforeDialog, afterDialogRedirection: redirection };
      }
      if (redirection?.type === TypeNames.ContentRedirectionTypeName) {
        await this.content(`content/${redirection.id}`, [redirection.id]);
        await this.redirection(redirection, sourceId, actionId, recordId);
      }
      return {};
    } catch (error) {
      if (!(error instanceof Refusal) || isTrouble(error.response)) throw error;
      const isOfServer = error.response.statusCode === 400 && !(error.response instanceof ForeignResponse);
      if (isRepeated || isOfServer) return { dialogError: error };
      // A hotspot or a proxy refuses so, too, maybe just for a moment. What it withholds would be missed on the way.
      if (!isSessionModel((await this.server.get()).value)) throw error;
      return this.action(perform, sourceId, actionId, recordId, true);
    }
  }

  async content(path: string, name: ContentName, recordId?: string) {
    const readAndStore = async (parameters: wire.ReadLargePropertyParameters) => {
      const chunk = valueOf<wire.LargeProperty>(await this.server.post(path, { ...parameters, recordId }));
      await this.area.write('content', [...name, parameters.sequence], chunk);
      return { hasMore: chunk.hasMore };
    };
    await readInChunks(readAndStore);
  }

  private async form(id: string) {
    download.openForms.add(id);
    const form = valueOf<wire.Dialog>(await this.server.getDialog(id, download.namesInQueue));
    for (const { id, persistentId, view } of dialogsWithin(form)) {
      download.persistentIds.set(id, persistentId);
      if (view.type === TypeNames.CalendarTypeName) download.calendarIds.add(id);
    }
    await this.area.write('dialog', [id], form);
    return new DialogVisitor(form);
  }

  private async redirection(redirection: wire.Redirection, sourceId: string, actionId: string, recordId?: string) {
    if (recordId) await this.area.write('redirection', [sourceId, actionKeyOf(actionId, recordId)], redirection);
    const key = this.area.keyOf('redirection', [sourceId, actionId]);
    if (download.firstAnswers.has(key)) return;
    download.firstAnswers.add(key);
    await this.area.write('redirection', [sourceId, actionId], redirection);
  }
}

/** With all its rows. A calendar has none for whoever names no days. */
export const readList = (server: ServerSession, dialogId: string, isCalendar: boolean) =>
  isCalendar ? readCalendar(server, dialogId) : readAllPages(server, dialogId);

/** Rows without an id, such as totals, are never told apart: all of them stand. */
async function readAllPages(server: ServerSession, dialogId: string): Promise<wire.RecordSet> {
  const ids = new Set<string>();
  let records: wire.DataRecord[] = [];
  for (let fromRecordId: string | undefined; ;) {
    // The next page begins with the last row that has an id, and has all that follows it once more.
    const known = records.slice(0, records.findLastIndex(({ id }) => id) + 1);
    const page = await readPage(server, dialogId, PAGE_SIZE + records.length - known.length, fromRecordId);
    const knownCount = ids.size;
    records = known.concat(page.records.filter(({ id }) => !id || (!ids.has(id) && ids.add(id))));
    // A page that brings nothing new would be asked for again and again.
    if (!page.hasMore || ids.size === knownCount) return { ...page, records, hasMore: false };
    fromRecordId = page.records.findLast(({ id }) => id)?.id;
  }
}

/** A range of days has no next page: one that holds more is asked for again, with twice the rows. */
async function readCalendar(server: ServerSession, dialogId: string): Promise<wire.RecordSet> {
  const dateRange = daysToDownload();
  let knownCount = 0;
  for (let count = PAGE_SIZE; ; count *= 2) {
    const page = await readPage(server, dialogId, count, dateRange);
    if (!page.hasMore || page.records.length === knownCount) return { ...page, hasMore: false, dateRange };
    knownCount = page.records.length;
  }
}

async function readPage(
  server: ServerSession,
  dialogId: string,
  fetchMaxRecords: number,
  fromRecordId?: string,
): Promise<wire.RecordSet> {
  const parameters: wire.QueryParameters = {
    fetchDirection: 'FORWARD',
    fetchMaxRecords,
    fromRecordId,
    type: TypeNames.QueryParametersTypeName,
  };
  const page = valueOf<Partial<wire.RecordSet>>(await server.post(`dialogs/${dialogId}/records`, parameters));
  return { type: 'mokt.api.dialog.RecordSet', ...page, records: page.records ?? [] };
}
