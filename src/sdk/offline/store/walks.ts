import { Log } from '@/sdk/logging/Log';
import { hasData } from '@/sdk/models/dialogs/hasData';
import { tagOf } from '@/sdk/models/tagOf';
import { isDialogRedirection, recordIdsIn } from '@/sdk/offline/answers';
import { forEachAtOnce } from '@/sdk/offline/atOnce';
import type { BreadCrumb } from '@/sdk/offline/BreadCrumbs';
import { dialogsWithin, entriesWithin, findDialog, isForOffline, isOfOther } from '@/sdk/offline/dialogsWithin';
import { isCountedAnew } from '@/sdk/offline/queuedEdits';
import { MAX_REQUESTS_AT_ONCE, Refusal, ServerSession, valueOf } from '@/sdk/offline/ServerSession';
import { TypeNames } from '@/sdk/TypeNames';
import { ForeignResponse, isTrouble } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';
import { actionKeyOf, Area, type Owner, type Remote } from './Area';

export const HAS_CHANGED =
  'The server has changed a form on the way to this entry. Enter it again online, and remove it here.';

interface OpenedForm {
  /** The step that opened it. */
  crumb: BreadCrumb;
  redirection: wire.DialogRedirection;
  form: wire.Dialog;
}

/** A workbench has its id only. */
type Source = Pick<wire.Dialog, 'id'> & Partial<wire.Dialog>;

/** Each with the forms that were opened for one edit. */
let replayedWays: { userId: string; server: ServerSession; formIds: string[] }[] = [];

/** Performs the steps on the server. Gives the id of the last form, the server's refusal, or nothing for a dead end. */
export async function replayContext(...args: [...Remote, breadCrumbs: readonly BreadCrumb[], stagingName: '']) {
  const [userId, baseUrl, tenantId, sessionId, steps] = args;
  const breadCrumbs = (await followBreadCrumbs(userId, tenantId, steps))?.map(({ crumb }) => crumb) ?? steps;
  const server = new ServerSession(baseUrl, tenantId, sessionId);
  const forms: wire.Dialog[] = [];
  const way = { userId, server, formIds: [] as string[] };
  const noteOpened = (formId: string) => {
    way.formIds.push(formId);
    // A slow line has brought it after the others were closed.
    if (!replayedWays.includes(way)) server.closeDialog(formId).catch(Log.warn);
  };
  const names = breadCrumbs.map(({ breadcrumb }) => breadcrumb.persistentId);
  replayedWays.push(way);
  try {
    for (const [index, crumb] of breadCrumbs.entries()) {
      const [source] = sourcesOf(crumb, forms);
      if (!source || isUnmarked(source, crumb.breadcrumb.actionId)) return { message: HAS_CHANGED };
      const redirection = await performOnServer(server, crumb, source.id);
      // A broken proxy answers without a type.
      if (!isDialogRedirection(redirection)) return tagOf(redirection) ? { message: HAS_CHANGED } : undefined;
      noteOpened(redirection.dialogId);
      if (index === breadCrumbs.length - 1) return redirection.dialogId;
      const { formRecordId } = breadCrumbs[index + 1]!.breadcrumb;
      const form = valueOf<wire.Dialog>(await server.getDialog(redirection.dialogId, names, formRecordId));
      forms.push(form);
      if (!isOfOther(form, formRecordId)) continue;
      const again = await performOnServer(server, crumb, source.id);
      if (!isDialogRedirection(again)) continue;
      noteOpened(again.dialogId);
      const other = valueOf<wire.Dialog>(await server.getDialog(again.dialogId, names));
      // An id that each opening makes up is no record's.
      if (other.recordId !== form.recordId) forms[index] = { ...other, recordId: undefined };
    }
    return undefined;
  } catch (error) {
    if (error instanceof Refusal) {
      const { message, response } = error;
      return { message, isTroubled: isTrouble(response) || response instanceof ForeignResponse };
    }
    throw error;
  }
}

/** What a write has led to closes together with the way to its form. */
export function noteOpenedForm(formId: string | undefined, openedId: string) {
  replayedWays.find(({ formIds }) => formId && formIds.includes(formId))?.formIds.push(openedId);
}

/** Its id is free for the next dialog, which a late close would hit. */
export function noteEndedForm(sessionId: string, endedId: string | undefined) {
  for (const way of replayedWays)
    if (way.server.id === sessionId) way.formIds = way.formIds.filter((id) => id !== endedId);
}

/**
 * Closes what those steps have opened on the server, but no way that leads to one of these forms, and none of another
 * user, whose queue may name it. Does not wait.
 */
export function closeReplayedForms([userId, tenantId]: Owner, neededFormIds: ReadonlySet<string | undefined>) {
  const isNeeded = (way: (typeof replayedWays)[number]) =>
    way.userId !== userId || way.server.tenantId !== tenantId || way.formIds.some((id) => neededFormIds.has(id));
  const endedWays = replayedWays.filter((way) => !isNeeded(way));
  replayedWays = replayedWays.filter(isNeeded);
  const forms = endedWays.flatMap(({ server, formIds }) => formIds.map((id) => ({ server, id })));
  forEachAtOnce(MAX_REQUESTS_AT_ONCE, forms, ({ server, id }) => server.closeDialog(id)).catch(Log.warn);
}

/** Takes the steps through the store, whose dialog ids change with every download. Nothing for a dead end. */
export const followBreadCrumbs = (userId: string, tenantId: string, breadCrumbs: readonly BreadCrumb[]) =>
  followInStore(new Area(userId, tenantId), breadCrumbs);

/** The same for steps of earlier versions, which gave all dialogs of one view the same name. */
export const followOlderBreadCrumbs = (userId: string, tenantId: string, breadCrumbs: readonly BreadCrumb[]) =>
  followInStore(new Area(userId, tenantId), breadCrumbs, takeOlderInStore);

async function followInStore(area: Area, breadCrumbs: readonly BreadCrumb[], take = takeInStore) {
  const opened: OpenedForm[] = [];
  for (const crumb of breadCrumbs) {
    const next = await take(area, crumb, opened.map(formOf));
    if (!next) return undefined;
    opened.push(next);
  }
  return opened;
}

/** The id of the stored dialog on which the last of the steps is taken. */
export const lastSourceInStore = async (...way: Parameters<typeof sourceInStore>) => (await sourceInStore(...way))?.id;

async function sourceInStore(area: Area, breadCrumbs: readonly BreadCrumb[]) {
  const last = breadCrumbs.at(-1);
  const opened = await followInStore(area, breadCrumbs.slice(0, -1));
  return last && opened && sourcesOf(last, opened.map(formOf))[0];
}

/**
 * Names the list in which a row was picked, if each list may count its rows anew. Beneath a record whose id is its own, such as
 * a job, its persistent id and its form's record do: the job's page may hold that list, and so may another form of the job,
 * while its van has one in a form of the van.
 */
export async function listOfRow(area: Area, breadCrumbs: readonly BreadCrumb[], rowId: string) {
  const index = breadCrumbs.findIndex(({ breadcrumb }) => breadcrumb.recordId.includes(rowId));
  if (index < 0 || !isCountedAnew(rowId)) return undefined;
  const way = breadCrumbs.slice(0, index + 1);
  const { persistentId, formRecordId } = way.at(-1)!.breadcrumb;
  const idsOnWay = recordIdsIn([...way.slice(0, -1).flatMap(({ breadcrumb }) => breadcrumb.recordId), formRecordId]);
  // A form that names no record is taken for one of the record from which it was opened.
  if (!idsOnWay.every(isCountedAnew)) return JSON.stringify([persistentId, idsOnWay.at(-1)]);
  const source = await sourceInStore(area, way);
  return source?.type === TypeNames.QueryDialogTypeName ? source.id : undefined;
}

const formOf = ({ form }: OpenedForm) => form;

/** The workbench or dialog on which a step is taken, after those forms have been opened. */
function sourcesOf({ breadcrumb }: BreadCrumb, forms: wire.Dialog[]): Source[] {
  const { type, wbId, persistentId, actionId, recordId, formsAbove = 0, sourceRecordId, formRecordId } = breadcrumb;
  if (type === 'wbAction') return [{ id: wbId }];
  const isList = ({ type }: wire.Dialog) => type === TypeNames.QueryDialogTypeName;
  // A row is known by its id wherever it stands, unless each record counts its own anew.
  const isKnownRow = recordIdsIn(recordId).some((id) => !isCountedAnew(id));
  const isMoved = (form: wire.Dialog, dialog: wire.Dialog) =>
    !dialog.recordId && !(isList(dialog) && isKnownRow) && isOfOther(form, formRecordId, sourceRecordId);
  const [dialog] = forms
    .slice(0, forms.length - formsAbove)
    .reverse()
    .flatMap((form) => {
      const found = findDialog([form, ...dialogsWithin(form)], persistentId, sourceRecordId);
      return found && !isMoved(form, found) ? found : [];
    });
  const isForNewOne = dialog?.recordId === 'null' && recordIdsIn([sourceRecordId]).length > 0;
  if (!dialog || isForNewOne) return [];
  // A form stands for the details dialogs in it, because older steps do not tell which one it was.
  const offering = dialogsWithin(dialog).filter(({ view }) => hasData(view) && offers(view.menu, actionId));
  return [...offering.filter((one) => !isList(one)), ...offering.filter(isList), dialog];
}

const offers = (menu: wire.Menu | undefined, actionId: string) =>
  entriesWithin(menu).some((entry) => entry.actionId === actionId);

/**
 * A download follows only marked actions, which open something. One that has lost its mark since may act at once, and would do
 * so for each entry. But a tap on a row never does, and what stands in no menu has no mark to lose.
 */
function isUnmarked({ view, defaultActionId }: Source, actionId: string) {
  const isTap = [defaultActionId, view && 'defaultActionId' in view && view.defaultActionId].includes(actionId);
  const entries = entriesWithin(view?.menu).filter((entry) => entry.actionId === actionId);
  return !isTap && entries.length > 0 && !entries.some(isForOffline);
}

async function performOnServer(server: ServerSession, { breadcrumb }: BreadCrumb, sourceId: string) {
  const { type, actionId, recordId } = breadcrumb;
  if (type === 'wbAction') return valueOf(await server.performLauncher(sourceId, actionId));
  return valueOf(await server.performAction(sourceId, actionId, recordIdsIn(recordId)));
}

/** Of several dialogs that offer the action, the one counts that has led to the form which the user saw. */
async function takeInStore(area: Area, crumb: BreadCrumb, forms: wire.Dialog[]) {
  const ways: OpenedForm[] = [];
  for (const { id, persistentId = '' } of sourcesOf(crumb, forms)) {
    const redirection = await findInStore(area, crumb, id);
    const form = isDialogRedirection(redirection) && (await area.readForm(redirection.dialogId));
    if (form) ways.push({ crumb: { ...crumb, breadcrumb: { ...crumb.breadcrumb, persistentId } }, redirection, form });
  }
  return ways.find(({ form }) => form.id === crumb.dialogId) ?? ways[0];
}

async function takeOlderInStore(area: Area, crumb: BreadCrumb, forms: wire.Dialog[]) {
  const found = await takeInStore(area, crumb, forms);
  if (found?.form.id === crumb.dialogId) return found;
  const { persistentId } = crumb.breadcrumb;
  for (const { persistentId: name = '' } of forms.flatMap(dialogsWithin)) {
    if (!persistentId || !name.startsWith(`${persistentId}#`)) continue;
    const named = { ...crumb, breadcrumb: { ...crumb.breadcrumb, persistentId: name } };
    const other = await takeInStore(area, named, forms);
    if (other && (!crumb.dialogId || other.form.id === crumb.dialogId)) return other;
  }
  return found;
}

/** A step that was taken without a selection names the record of the form that it led to. */
async function findInStore(area: Area, { breadcrumb }: BreadCrumb, sourceId: string) {
  const [recordId] = recordIdsIn(breadcrumb.recordId);
  const answer = await area.read('redirection', [sourceId, actionKeyOf(breadcrumb.actionId, recordId)]);
  if (answer || !recordId) return answer;
  const first = await area.read('redirection', [sourceId, breadcrumb.actionId]);
  return isDialogRedirection(first) && first.recordId === recordId ? first : undefined;
}
