import type { ClientEvent, UserInfo } from '@/sdk/DialogClient';
import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { storage } from '@/sdk/storage';
import { TypeNames } from '@/sdk/TypeNames';
import { type ClientResponse, messageOf } from '@/sdk/values';
import { LoginVisitor, RecordVisitor, SessionVisitor } from '@/sdk/visitors';
import type { Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { ok, redirect, refuse, sessionOf } from './answers';
import { Briefcase } from './Briefcase';
import { constructBriefcaseEnterOfflineDetailsNullRedirection, constructOfflineLogoutResponse } from './builders';
import { resourceAddress } from './canned/parts';
import { BRIEFCASE_WORKBENCH_ACTION_ID } from './ids';
import { recordIdOfItem } from './itemIds';
import { completeOlderEdits } from './olderEdits';
import { invalidSession, ServerSession, valueOf } from './ServerSession';
import {
  createStorageKey,
  DIALOG_DELEGATE_STATE_KEY,
  emptyState,
  LOGIN_ANSWER_KEY,
  OFFLINE_SESSION_KEY,
  readDialogDelegateStateKeys,
  readState,
  RELOGIN_USER_AFFIRMATION_KEY,
  writeOfflineSession,
} from './stateStorage';
import { Area, type Owner } from './store/Area';
import { readOutBoundQueue } from './store/edits';
import { clearAllStorageAt, clearUnusedCommits } from './store/upkeep';
import { createOfflineLoginHash, isPassword, verifyOfflineLoginHash } from './verifier';
import { DownloadManagerVisitor } from './visitors/DownloadManagerVisitor';
import type { DialogDelegateState } from './visitors/GenericDialogDelegateStateVisitor';

const NOT_VALID = 'User Id or Password is not valid';
const NOTHING_TO_RESUME =
  'You have no offline session on this device yet. Log in online, and press "Go Offline" in the Download Manager.';

export async function isAnyUserInBriefcaseMode(tenantId: string) {
  for (const userId of await readUserIds(tenantId)) if (await isUserInBriefcaseMode({ tenantId, userId })) return true;
  return false;
}

/** Whether the user has an offline session to resume. */
export async function isUserInBriefcaseMode({ userId, tenantId }: UserInfo) {
  const state = await readState(tenantId, userId);
  const status = new DownloadManagerVisitor(state.briefcase);
  return !(await wantsNewSession(state)) && (!status.visitOnline() || status.visitDownloads() === true);
}

/** Answers an offline login. Any other goes on to the server. */
export async function performCreateSessionRequest(request: DialogRequest) {
  const login = loginOf(request);
  if (!isOfflineLogin(login)) return null;
  const tenantId = request.tenantId();
  for (const userId of await readUserIds(tenantId)) {
    const state = await readState(tenantId, userId);
    if (userId !== login.userId && !state.loginNames?.includes(login.userId ?? '')) continue;
    if (await wantsNewSession(state)) return null;
    if (!(await isOfflinePassword(state, tenantId, login.password))) continue;
    const session = await storage.getJson(createStorageKey(tenantId, userId, OFFLINE_SESSION_KEY));
    return session ? ok(session) : refuse(NOTHING_TO_RESUME);
  }
  return refuse(NOT_VALID);
}

/**
 * Takes up the briefcase of the user who has logged in, and adds it to the session. One that cannot be read, or that
 * this login does not open, is left as it is, and an online login goes on without any.
 */
export async function initializeAfterCreateSession(...args: Parameters<typeof takeUpBriefcase>) {
  try {
    return await takeUpBriefcase(...args);
  } catch (error) {
    if (isOfflineLogin(loginOf(args[0]))) throw error;
    Log.error(error);
    return undefined;
  }
}

async function takeUpBriefcase(
  request: DialogRequest,
  answer: ClientResponse<wire.Session>,
  notify: (event: ClientEvent) => void,
) {
  const session = answer.value;
  const { userId } = session;
  const tenantId = request.tenantId();
  const login = loginOf(request);
  storage.setJson(RELOGIN_USER_AFFIRMATION_KEY, false).catch(Log.error);
  const state = await claimState(request, userId);
  if (!state) return undefined;
  storage.setJson(createStorageKey(tenantId, userId, LOGIN_ANSWER_KEY), answer).catch(Log.error);

  const briefcase = new Briefcase(userId, tenantId, state, notify);
  state.baseUrl = request.baseUrl();
  state.tenantId = tenantId;
  // An offline login goes on with the session of an earlier one, unless that had ended.
  if (!isOfflineLogin(login) || state.sessionId !== session.id)
    state.timeZone = login.deviceProperties?.deviceTimeZone as string | undefined;
  state.sessionId = session.id;
  state.userId = userId;
  state.editedRecords.records = await briefcase.readQueue();
  briefcase.forgetWhatIsTold();
  // The rows of all lists were kept for the names of those to be picked, and would pile up from day to day.
  const pickedIds = new Set(state.selectedItemIds.map(recordIdOfItem));
  state.selectedItems.records = state.selectedItems.records.filter(({ id }) => pickedIds.has(id));
  briefcase.status.visitAndSetOnline(!isOfflineLogin(login));
  briefcase.status.visitAndSetSessionExpiry(false);
  if (login.userId) state.loginNames = [...new Set([...(state.loginNames ?? []), login.userId])];

  // None is worth a failed login: the state is written again with its next change, and the briefcase asks for a
  // password when it needs one.
  await clearUnusedCommits(briefcase.owner).catch(Log.warn);
  await completeOlderEdits(briefcase).catch(Log.warn);
  const password = login.changePasswordFields?.newPassword ?? login.password;
  if (!state.loginHash && login.userId && isPassword(password)) await setVerifier(briefcase, password).catch(Log.warn);
  await briefcase.saveState().catch(Log.warn);

  if (!briefcase.isOnline) {
    // Offline no password can be changed.
    delete session.changePasswordMessage;
    await dropMissingStart(session, ...briefcase.owner);
  }
  addBriefcaseTo(session, briefcase.isOnline);
  return briefcase;
}

/**
 * Anybody may run a server, and let themselves in there under any name. So a briefcase that was last used with another
 * server opens only to its offline password; one that holds nothing begins anew.
 */
async function claimState(request: DialogRequest, userId: string) {
  const tenantId = request.tenantId();
  const login = loginOf(request);
  const state = await readState(tenantId, userId);
  // Both ids may have dots, so "x" of "y.acme" has the keys of "x.y" of "acme".
  if ((state.tenantId ?? tenantId) !== tenantId) return undefined;
  const address = state.baseUrl;
  if (address === request.baseUrl() || !(address || state.loginHash)) return state;
  const queue = await readOutBoundQueue(userId, tenantId);
  const hasDownloads = new DownloadManagerVisitor(state.briefcase).visitDownloads() === true;
  const isInUse = isOfflineLogin(login) || hasDownloads || Boolean(queue?.records.length);
  if (state.loginHash && isInUse) return (await isOfflinePassword(state, tenantId, login.password)) ? state : undefined;
  await clearAllStorageAt(userId, tenantId);
  return emptyState();
}

/** An offline logout clears nothing: session and edits wait for the next login. */
export const performDeleteSessionRequest = (request: DialogRequest) =>
  ok(constructOfflineLogoutResponse(request.sessionId()));

/** The "Save" of the password form. */
export async function setOfflinePassword(briefcase: Briefcase, request: DialogRequest) {
  const password = RecordVisitor.visitPropertyValueAt(request.body() as Visitable, 'P_PASSWORD');
  if (!isPassword(password)) return refuse('Password may not be blank');
  await setVerifier(briefcase, password);
  await briefcase.saveState();
  return redirect(constructBriefcaseEnterOfflineDetailsNullRedirection(...sessionOf(request), true));
}

/** Keeps the server's session for the offline login. */
export async function captureOfflineSession({ userId, tenantId }: Briefcase, request: DialogRequest) {
  await writeOfflineSession(tenantId, userId, await readServerSession(request));
}

/** Fails with `invalidSession()` when it has ended. */
export async function readServerSession(request: DialogRequest) {
  const answer = await new ServerSession(request.baseUrl(), ...sessionOf(request)).get();
  if (answer.statusCode === 400 && messageOf(answer.value).includes('Session')) throw invalidSession();
  return new SessionVisitor(valueOf<Visitable>(answer));
}

/** The same without a request, for the server may be out of reach: the session is kept as it was at its login. */
export async function keepSession(briefcase: Briefcase, request: DialogRequest) {
  const answer = await readLoginAnswer(briefcase);
  if (!answer) return;
  // The answer to this very login may have found no room in the storage.
  const session = new SessionVisitor({ ...answer.value, id: request.sessionId() });
  await writeOfflineSession(briefcase.tenantId, briefcase.userId, session);
}

/** As they were at the last login. */
export async function readWorkbenches(briefcase: Briefcase) {
  const answer = await readLoginAnswer(briefcase);
  return new SessionVisitor(answer?.value).enclosedJsonObject().appWindow?.workbenches ?? [];
}

const readLoginAnswer = ({ userId, tenantId }: Briefcase) =>
  storage.getJson<ClientResponse<wire.Session>>(createStorageKey(tenantId, userId, LOGIN_ANSWER_KEY));

async function readUserIds(tenantId: string) {
  const ending = createStorageKey(tenantId, '', DIALOG_DELEGATE_STATE_KEY);
  return (await readDialogDelegateStateKeys(tenantId)).map((key) => key.slice(0, -ending.length));
}

const loginOf = (request: DialogRequest) => new LoginVisitor(request.body() as Visitable).enclosedJsonObject();

const isOfflineLogin = (login: wire.Login) => login.deviceProperties?.offlineMode === true;

async function wantsNewSession({ briefcase }: DialogDelegateState) {
  const hasAgreed = (await storage.getJson(RELOGIN_USER_AFFIRMATION_KEY)) === true;
  return hasAgreed && new DownloadManagerVisitor(briefcase).visitSessionExpiry() === true;
}

const isOfflinePassword = (state: DialogDelegateState, tenantId: string, password?: string | null) =>
  verifyOfflineLoginHash(state.loginHash, tenantId, state.userId ?? '', password ?? '');

async function setVerifier({ state, tenantId, userId }: Briefcase, password: string) {
  state.loginHash = await createOfflineLoginHash(tenantId, userId, password);
}

/** What the session begins with by itself would fail if it was not downloaded. */
async function dropMissingStart({ appWindow }: wire.Session, ...owner: Owner) {
  const launchers = appWindow?.workbenches?.flatMap(({ actions = [] }) => actions) ?? [];
  for (const name of ['initialAction', 'notificationsAction'] as const) {
    const action = appWindow?.[name];
    const workbenchId = launchers.find(({ actionId }) => actionId === action?.actionId)?.workbenchId ?? '';
    if (action && !(await new Area(...owner).read('redirection', [workbenchId, action.id]))) delete appWindow[name];
  }
}

function addBriefcaseTo({ appWindow }: wire.Session, isOnline: boolean) {
  const workbenches = appWindow?.workbenches ?? [];
  for (const { actions } of workbenches)
    for (const action of actions ?? []) Object.assign(action, { isOffline: !isOnline });
  if (!workbenches.some(({ offlineCapable }) => offlineCapable)) return;
  const workbenchId = 'BriefcaseManager';
  const id = BRIEFCASE_WORKBENCH_ACTION_ID;
  const iconBase = resourceAddress('images/launcher/briefcase.png');
  workbenches.push({
    id: workbenchId,
    name: 'Download Manager',
    offlineCapable: false,
    type: TypeNames.WorkbenchTypeName,
    actions: [
      { id, actionId: id, alias: id, name: id, workbenchId, iconBase, type: 'mokt.api.dialog.WorkbenchAction' },
    ],
  });
}
