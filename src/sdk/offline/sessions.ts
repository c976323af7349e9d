import type { ClientEvent, UserInfo } from '@/sdk/DialogClient';
import { Log } from '@/sdk/logging/Log';
import { DialogProxyTools } from '@/sdk/proxy/DialogProxyTools';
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
import { invalidSession, ServerSession, valueOf } from './ServerSession';
import {
  createStorageKey,
  DIALOG_DELEGATE_STATE_KEY,
  LOGIN_ANSWER_KEY,
  readDialogDelegateStateKeys,
  readDialogDelegateStateVisitor,
  readOfflineSession,
  RELOGIN_USER_AFFIRMATION_KEY,
  writeOfflineSession,
} from './stateStorage';
import { createOfflineLoginHash, isPassword, verifyOfflineLoginHash } from './verifier';
import type { GenericDialogDelegateStateVisitor } from './visitors/GenericDialogDelegateStateVisitor';

export async function isAnyUserInBriefcaseMode(tenantId: string) {
  const ending = createStorageKey(tenantId, '', DIALOG_DELEGATE_STATE_KEY);
  for (const key of await readDialogDelegateStateKeys(tenantId))
    if (await isUserInBriefcaseMode({ tenantId, userId: key.slice(0, -ending.length) })) return true;
  return false;
}

/** Whether the user has an offline session to resume. */
export async function isUserInBriefcaseMode({ userId, tenantId }: UserInfo) {
  const state = await readDialogDelegateStateVisitor(tenantId, userId);
  const record = state.visitBriefcase();
  return !(await wantsNewSession(state)) && (!record.visitOnline() || record.visitDownloads() === true);
}

/** Answers an offline login. Any other goes on to the server. */
export async function performCreateSessionRequest(request: DialogRequest) {
  const login = loginOf(request);
  if (!isOfflineLogin(login)) return null;
  const tenantId = request.tenantId();
  const state = await readDialogDelegateStateVisitor(tenantId, login.userId ?? '');
  if (await wantsNewSession(state)) return null;
  const userId = state.visitUserId() ?? '';
  if (!(await verifyOfflineLoginHash(state.visitLoginHash(), tenantId, userId, login.password ?? '')))
    return refuse('User Id or Password is not valid');
  return ok((await readOfflineSession(tenantId, userId)).enclosedJsonObject());
}

/**
 * Takes up the briefcase of the user who has logged in, and adds it to the session. One that cannot be read is left
 * as it is, and an online login goes on without any.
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
  storage.setJson(createStorageKey(tenantId, userId, LOGIN_ANSWER_KEY), answer).catch(Log.error);

  const state = await readDialogDelegateStateVisitor(tenantId, userId);
  const briefcase = new Briefcase(userId, tenantId, state, notify);
  state.visitAndSetBaseUrl(request.baseUrl());
  state.visitAndSetTenantId(tenantId);
  state.visitAndSetSessionId(session.id);
  state.visitAndSetUserId(userId);
  state.visitAndSetEditedRecords(await briefcase.readQueue());
  state.visitBriefcase().visitAndSetOnline(!isOfflineLogin(login));
  state.visitBriefcase().visitAndSetSessionExpiry(false);
  storage.setJson(RELOGIN_USER_AFFIRMATION_KEY, false).catch(Log.error);

  // None is worth a failed login: the state is written again with its next change, and the briefcase asks for a
  // password when it needs one.
  await DialogProxyTools.clearUnusedCommits(userId, tenantId).catch(Log.warn);
  const password = login.changePasswordFields?.newPassword ?? login.password;
  if (!state.visitLoginHash() && login.userId && isPassword(password))
    await setVerifier(briefcase, password).catch(Log.warn);
  await briefcase.saveState().catch(Log.warn);

  addBriefcaseTo(session, briefcase.isOnline);
  return briefcase;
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

/** Keeps the server's session for the offline login. Fails with `invalidSession()` when it has ended. */
export async function captureOfflineSession({ userId, tenantId }: Briefcase, request: DialogRequest) {
  const answer = await new ServerSession(request.baseUrl(), ...sessionOf(request)).get();
  if (answer.statusCode === 400 && messageOf(answer.value).includes('Session')) throw invalidSession();
  await writeOfflineSession(tenantId, userId, new SessionVisitor(valueOf<Visitable>(answer)));
}

/** As they were at the last login. */
export async function readWorkbenches({ userId, tenantId }: Briefcase) {
  const answer = await storage.getJson<ClientResponse<Visitable>>(createStorageKey(tenantId, userId, LOGIN_ANSWER_KEY));
  return new SessionVisitor(answer?.value).enclosedJsonObject().appWindow?.workbenches ?? [];
}

const loginOf = (request: DialogRequest) => new LoginVisitor(request.body() as Visitable).enclosedJsonObject();

const isOfflineLogin = (login: wire.Login) => login.deviceProperties?.offlineMode === true;

async function wantsNewSession(state: GenericDialogDelegateStateVisitor) {
  const hasAgreed = (await storage.getJson(RELOGIN_USER_AFFIRMATION_KEY)) === true;
  return hasAgreed && state.visitBriefcase().visitSessionExpiry() === true;
}

async function setVerifier({ state, tenantId, userId }: Briefcase, password: string) {
  state.visitAndSetLoginHash(await createOfflineLoginHash(tenantId, userId, password));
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
