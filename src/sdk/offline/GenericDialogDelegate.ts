/*
 * Answers dialog requests on the device for the briefcase of a login, and returns null for those
 * it leaves to the rest of the chain. A request method looks up the briefcase by session id, tries
 * what the briefcase owns in both modes, and then branches on `isOnline`. The `handle...Response`
 * methods receive the pending answer of the same request and use it to keep entry states,
 * selection and breadcrumbs in step. A successful session creation passing through
 * `handlePostJsonResponse` is what sets the current briefcase, so until then the delegate counts
 * as online.
 */
import type { ClientEvent, UserInfo } from '@/sdk/DialogClient';
import { Log } from '@/sdk/logging/Log';
import type { DialogDelegate } from '@/sdk/proxy/DialogDelegate';
import type { DialogProxy } from '@/sdk/proxy/DialogProxy';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { isSessionModel, readBackActionPerformed, withoutSessionId } from '@/sdk/proxy/proxyTools';
import type { ClientResponse } from '@/sdk/values';
import type * as wire from '@/sdk/wire';
import { ok, redirect, refuseOffline, sessionOf } from './answers';
import type { Briefcase } from './Briefcase';
import * as builders from './builders';
import { cancelOfflineCrawlingProcess, performDownloadSelectedItemsRequest } from './download';
import * as editing from './editing';
import * as ids from './ids';
import * as modes from './modes';
import { addBreadCrumbs, returnParentListDialog } from './navigation';
import * as ownDialogs from './ownDialogs';
import * as predicates from './predicates';
import * as selection from './selection';
import * as sessions from './sessions';
import {
  readContentFlagAsOfflineResponse,
  readMenuActionRedirectionAsOfflineResponse,
  readPropertyAvailableValuesAsOfflineResponse,
  readRecordSetAsOfflineResponse,
  readSessionContentAsOfflineResponse,
  readWorkbenchActionRedirectionAsOfflineResponse,
} from './store/reads';

type Pending = Promise<ClientResponse>;
/**
 * Pairs a test with its answer. An answer may be a plain response or a promise, since `postJson`
 * is async and both reach its caller as a promise.
 */
type Route = [
  fits: (request: DialogRequest) => boolean,
  answer: (briefcase: Briefcase, request: DialogRequest) => ClientResponse | Pending,
];

/** What the briefcase answers in both modes. The first that fits decides. */
const OWN_POSTS: Route[] = [
  [predicates.isSelectedItemsAddToBriefcaseMenuActionRequest, selection.performSelectedItemsAddItemToBriefcase],
  [
    predicates.isSelectedItemsRemoveFromBriefcaseMenuActionRequest,
    selection.performSelectedItemsRemoveItemFromBriefcase,
  ],
  [predicates.isOfflineBriefcaseSelectedItemsRequest, selection.performOfflineBriefcaseSelectedItemsRequest],
  [predicates.isOfflineBriefcaseCommentsRecordSetRequest, modes.performOfflineBriefcaseCommentsRequest],
  [predicates.isDownloadSelectedItemsRequest, performDownloadSelectedItemsRequest],
  [predicates.isEnterOfflineModeMenuActionRequest, modes.genericPerformEnterOfflineModeContinueRequest],
  [predicates.isClearOfflineCacheRequest, modes.performClearOfflineCacheRequest],
  [predicates.isExitOfflineModeMenuActionRequest, modes.genericPerformExitOfflineModeMenuActionRequest],
  [
    predicates.isExitOfflineModeAndDiscardChangesMenuActionRequest,
    modes.genericPerformExitOfflineModeAndDiscardChangesMenuActionRequest,
  ],
  [predicates.isRemoveEditedRecordModeMenuActionRequest, modes.genericPerformRemoveEditedItemMenuActionRequest],
  [
    (request) => request.isPostMenuActionPathWithDialogId(ids.BRIEFCASE_WORK_PACKAGES_DIALOG_ID),
    returnParentListDialog,
  ],
];

/** Each keeps what it knows of a download in memory. */
const MAX_LOGINS_KEPT = 3;

/**
 * The briefcase's link in the delegate chain. Online it answers only what concerns the briefcase itself, and watches
 * the server's answers. Offline it answers every request on the device, or refuses it.
 */
export class GenericDialogDelegate implements DialogDelegate {
  /**
   * Unset until `initialize` runs, so events raised before then are dropped by the optional calls
   * in `notifyClientListener`.
   */
  private _dialogProxy?: DialogProxy;
  /** That of the last login. A logout leaves it. */
  private briefcase?: Briefcase;
  /** Those of the last logins, by their sessions. A save may go on after a logout, and is none of the next user's. */
  private readonly briefcases = new Map<string, Briefcase | undefined>();

  async initialize(proxy: DialogProxy) {
    this._dialogProxy = proxy;
  }

  isAnyUserInBriefcaseMode(tenantId: string) {
    return sessions.isAnyUserInBriefcaseMode(tenantId);
  }

  isUserInBriefcaseMode(user: UserInfo) {
    return sessions.isUserInBriefcaseMode(user);
  }

  /**
   * Goes by the last login, not by the session of a request. With no briefcase the answer is true,
   * so nothing is refused before a login.
   */
  delegateOnline() {
    return this.briefcase?.isOnline ?? true;
  }

  /**
   * An arrow function in a field keeps its `this` when handed over bare, as
   * `handlePostJsonResponse` does. The proxy and its listener are looked up at each event, so a
   * listener set later is still reached.
   */
  readonly notifyClientListener = (event: ClientEvent) => this._dialogProxy?.clientListener()?.(event);

  getBlob(request: DialogRequest) {
    return this.onlyOnline('Blob', request);
  }

  getText(request: DialogRequest) {
    return this.onlyOnline('Text', request);
  }

  openStream(request: DialogRequest) {
    return this.onlyOnline('Stream', request);
  }

  postMultipart(request: DialogRequest) {
    return this.onlyOnline('Multipart', request);
  }

  /**
   * Own dialogs and records come first because they are answered in both modes. Null leaves the
   * request to the chain.
   */
  async getJson(request: DialogRequest) {
    const briefcase = this.briefcaseOf(request);
    // A falsy result, from a path that does not match or a reader that finds nothing of its own,
    // falls through to the tests below.
    const own =
      (request.isGetDialogPath() && ownDialogs.readOwnDialog(request)) ||
      (request.isGetRecordPath() && briefcase && ownDialogs.readOwnRecord(briefcase, request));
    if (own) return own;
    // Stands before the test of the mode, so a download can be cancelled online as well, and even
    // when no briefcase is found.
    if (request.dialogId() === ids.CANCEL_DOWNLOAD_DIALOG_ID) return cancelOfflineCrawlingProcess(briefcase, request);
    // The tenant capabilities are the one GET left to the chain while offline. Past this line the
    // briefcase exists and is offline.
    if (!briefcase || briefcase.isOnline || request.isTenantCapabilitiesPath()) return null;

    if (request.isGetDialogPath()) return editing.readDialog(briefcase, request);
    if (request.isGetRecordPath()) return editing.readRecord(briefcase, request);
    return refuseOffline('getJson', request);
  }

  /**
   * The first three cases need no briefcase and must stay above `required`, or creating a session
   * would fail for want of a login.
   */
  async postJson(request: DialogRequest) {
    if (request.isCreateSessionPath()) return sessions.performCreateSessionRequest(request);
    if (predicates.isBriefcaseWorkbenchActionRequest(request))
      return ownDialogs.performBriefcaseWorkbenchActionRequest(request);
    if (predicates.isSettingsRequest(request)) return ownDialogs.performSettingsRequest(request);
    // Without a fitting route the empty array leaves `answer` undefined, and the post goes on to
    // the test of the mode.
    const [, answer] = OWN_POSTS.find(([fits]) => fits(request)) ?? [];
    const briefcase = this.briefcaseOf(request);
    // A briefcase post without a login rejects here instead of reaching the server.
    if (answer) return answer(required(briefcase), request);
    if (briefcase && !briefcase.isOnline) return postOffline(briefcase, request);
    // Whoever reads a photo or file asks at the path to which it is written, and has entered nothing.
    return request.isPostRecordLargeProperty() ? null : this.passOn(request);
  }

  async putJson(request: DialogRequest) {
    const briefcase = this.briefcaseOf(request);
    // Stays undefined for other paths, so the comparisons with READ and WRITE below fail for them
    // without a further test of the path.
    const viewMode = request.isPutViewModePath() ? request.deconstructPutViewModePath().viewMode : undefined;
    // For this dialog, READ and the writing of its record are handled in both modes. Its other
    // requests go on to the general rules below.
    if (predicates.isBriefcaseEnterOfflineDetailsDialogId(request.dialogId())) {
      if (viewMode === 'READ')
        return redirect(builders.constructBriefcaseEnterOfflineDetailsNullRedirection(...sessionOf(request), false));
      if (request.isPutRecordPath()) return sessions.setOfflinePassword(required(briefcase), request);
    }
    if (!briefcase || briefcase.isOnline) return this.passOn(request);

    if (viewMode === 'WRITE') return editing.createWriteViewModeDialogResponse(briefcase, request);
    if (viewMode === 'READ') return editing.createReadViewModeDialogResponse(briefcase, request);
    if (request.isPutRecordPath()) return editing.writeRecord(briefcase, request);
    if (request.isPutPropertyPath()) return editing.writeLargeProperty(briefcase, request);
    return refuseOffline('putJson', request);
  }

  async deleteJson(request: DialogRequest) {
    const dialogId = request.dialogId();
    const briefcase = this.briefcaseOf(request);
    const isOnline = briefcase?.isOnline ?? true;
    // The state is saved before the logout goes on. A failed save is logged and does not stop the
    // logout.
    if (request.isDeleteSessionPath() && briefcase?.state.isReplacedTold) await briefcase.saveState().catch(Log.warn);
    // Closing a dialog is confirmed on the device when offline. Online that holds for dialogs
    // under the briefcase root id, and other dialogs go on to the chain.
    if (request.isDeleteDialogPath() && (!isOnline || predicates.startsWithBriefcaseRootDialogId(dialogId)))
      return ok({ dialogId, type: 'mokt.api.dialog.DialogId' });
    // From here on the briefcase is offline, so `performDeleteSessionRequest` handles offline
    // logouts while an online one is left to the chain.
    if (isOnline) return null;
    if (request.isDeleteSessionPath()) return sessions.performDeleteSessionRequest(request);
    return refuseOffline('deleteJson', request);
  }

  /**
   * The answer is held back until the states are noted. A failure there is logged and the answer
   * still goes out.
   */
  async handleGetJsonResponse(request: DialogRequest, pending: Pending) {
    const answer = await pending;
    const briefcase = this.briefcaseOf(request);
    if (briefcase) await editing.noteOwnStates(briefcase, request, answer.value).catch(Log.warn);
    // The return value is not used: whatever is inserted must go into `answer.value` itself, which
    // is then returned to the caller.
    if (this.briefcase && answer.statusCode === 200 && predicates.isRootDialog(answer.value))
      builders.insertBriefcaseMetaDataIntoExplicitQueryDialogs(answer.value);
    return answer;
  }

  /**
   * Briefcase and mode are read before the wait, because the user may change mode or log in again
   * while the answer is pending. The later comparisons rely on these earlier values.
   */
  async handlePostJsonResponse(request: DialogRequest, pending: Pending) {
    const briefcase = this.briefcaseOf(request);
    const wasOnline = briefcase?.isOnline;
    const answer = await pending;
    const { statusCode, value } = answer;
    if (statusCode === 200 && request.isCreateSessionPath() && isSessionModel(value)) {
      const login = answer as ClientResponse<wire.Session>;
      // The former briefcase is retired before the new one is set up. It stays in the map under
      // its session, so late requests of that session still find it.
      this.briefcase?.retire();
      this.briefcase = await sessions.initializeAfterCreateSession(request, login, this.notifyClientListener);
      // An offline login brings an earlier session again, which is then the newest.
      this.briefcases.delete(login.value.id);
      // A Map keeps insertion order, and setting an existing key would leave it in its old place,
      // hence the deletion first. With A, B, C kept, a login as D makes four and drops A; a new
      // login as B gives A, C, B and drops none.
      this.briefcases.set(login.value.id, this.briefcase);
      const [oldest = ''] = this.briefcases.keys();
      if (this.briefcases.size > MAX_LOGINS_KEPT) this.briefcases.delete(oldest);
      return answer;
    }
    // Skipped for posts begun offline, whose answers came from the device.
    if (briefcase && wasOnline) await editing.noteOwnStates(briefcase, request, value).catch(Log.warn);
    // Among the downloaded forms another one may have that id.
    if (wasOnline && !briefcase?.isOnline && request.isPostWorkbenchActionPath())
      return refuseOffline('postJson', request);
    // What was asked for before the user went offline, or logged in again, is no step to the page on show.
    if (!briefcase || briefcase !== this.briefcase || briefcase.isOnline !== wasOnline) return answer;
    // An answer is either a list whose selection must be restored or a possible step for the
    // breadcrumbs, not both.
    if (predicates.isSelectedItemsListRecordSet(request, value)) await selection.applySelection(briefcase, value);
    else await addBreadCrumbs(briefcase, request, value);
    return answer;
  }

  /**
   * Breadcrumbs and editing state are updated without waiting for the pending answer, which is
   * handed back untouched.
   */
  async handleDeleteJsonResponse(request: DialogRequest, pending: Pending) {
    const formId = request.dialogId();
    const isBackAction = await readBackActionPerformed(...sessionOf(request), formId);
    // A form closed under an earlier session must not alter the breadcrumbs of the present one.
    if (this.briefcaseOf(request) !== this.briefcase) return pending;
    // A back action also runs `updateBreadCrumbs`; any other closing makes just the explicit
    // update. Editing of the form ends in both cases.
    if (isBackAction) this.handlePageLeft(formId);
    else this.briefcase?.breadCrumbs.explicitUpdateBreadCrumb(formId);
    this.briefcase?.endEditing(formId);
    return pending;
  }

  handlePageLeft(formId: string) {
    this.briefcase?.breadCrumbs.explicitUpdateBreadCrumb(formId);
    this.briefcase?.breadCrumbs.updateBreadCrumbs(formId);
  }

  handleGetBlobResponse(_request: DialogRequest, pending: Pending) {
    return trace('handleGetBlobResponse -- blob', pending);
  }

  handleGetTextResponse(_request: DialogRequest, pending: Pending) {
    return trace('handleGetTextResponse -- text', pending);
  }

  /**
   * `String` is passed so that the stream producer is not serialised as JSON for the log.
   */
  handleOpenStreamResponse(_request: DialogRequest, pending: Pending) {
    return trace('handleOpenStreamResponse -- stream producer', pending, String);
  }

  handlePostMultipartResponse(_request: DialogRequest, pending: Pending) {
    return trace('handlePostMultipartResponse -- void', pending);
  }

  /**
   * Notes the entries of an online request before leaving it to the chain. A failure to note them
   * is logged and does not hold the request back.
   */
  private async passOn(request: DialogRequest) {
    const briefcase = this.briefcaseOf(request);
    if (briefcase) await editing.noteOnlineEntries(briefcase, request).catch(Log.warn);
    return null;
  }

  /**
   * Tests with `has` because a kept login may have no briefcase. Such a session gets undefined,
   * not the briefcase of the last login; a session id not in the map gets the latter.
   */
  private briefcaseOf(request: DialogRequest) {
    const sessionId = request.sessionId();
    return this.briefcases.has(sessionId) ? this.briefcases.get(sessionId) : this.briefcase;
  }

  /**
   * Throws at once rather than returning a rejected promise, as neither this method nor its
   * callers are async. The session id is taken out of the path before it enters the message.
   */
  private onlyOnline(kind: string, request: DialogRequest) {
    if (this.delegateOnline()) return null;
    throw new Error(`${kind} request is not valid during offline mode: ${withoutSessionId(request.resourcePath())}`);
  }
}

/**
 * Narrows the type for callers that cannot work without a briefcase, and turns its absence into an
 * error.
 */
function required(briefcase: Briefcase | undefined) {
  if (!briefcase) throw new Error('User is not logged in');
  return briefcase;
}

/**
 * Reached when no own route fits and the briefcase is offline. A path that matches nothing here is
 * refused, so no post slips through to the server.
 */
async function postOffline(briefcase: Briefcase, request: DialogRequest) {
  const args = [briefcase.userId, request] as const;
  // Must precede the general menu action test below, which would otherwise take actions of the
  // comments dialog too.
  if (request.isPostMenuActionPathWithDialogId(ids.BRIEFCASE_COMMENTS_DIALOG_ID))
    return editing.readAndDelagateParentRedirectionWithAction(briefcase, request);
  if (request.isPostWorkbenchActionPath()) return readWorkbenchActionRedirectionAsOfflineResponse(...args);
  if (request.isPostMenuActionPath()) return readMenuActionRedirectionAsOfflineResponse(...args);
  if (request.isPostRecordsPath()) return readRecordSetAsOfflineResponse(...args);
  if (request.isPostSessionContentPath()) return readSessionContentAsOfflineResponse(...args);
  if (request.isPostAvailableValuesPath()) return readPropertyAvailableValuesAsOfflineResponse(...args);
  if (request.isPostRecordLargeProperty()) return readContentFlagAsOfflineResponse(...args);
  // What follows from an entry is left to the server, which gets it at "Sync".
  if (request.isPostSideEffectsPath()) return ok(null);
  return refuseOffline('postJson', request);
}

/**
 * Logs the value once the answer arrives and returns the same answer. A value of {a: 1} is logged
 * as {"a":1}. If the request fails, the rejection passes on and nothing is logged.
 */
async function trace(subject: string, pending: Pending, textOf: (value: unknown) => string = JSON.stringify) {
  const answer = await pending;
  Log.trace(`GenericDialogDelegate::${subject} response: ${textOf(answer.value)}`);
  return answer;
}
