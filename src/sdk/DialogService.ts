/*
 * Turns calls about sessions, workbenches, dialogs and their records into requests below one base
 * address, and the answers into models. Most methods build a path and pass it to `get`, `post`,
 * `put` or `d3lete`, which start the request and hand the pending response to `answer`. There a
 * ServiceResponse throws for a status of 400 or more and otherwise builds the model. The path goes
 * along with the response, because the id of a lost session is read back from it.
 */
import type { ClientListener, DialogClient, UserInfo } from './DialogClient';
import type {
  Dialog,
  DialogView,
  LargeProperty,
  Menu,
  PropertyValue,
  Record,
  RecordSet,
  Redirection,
  Session,
  SideEffectsResponse,
  Workbench,
  WorkbenchAction,
} from './models';
import { ServiceResponse } from './ServiceResponse';
import { TypeNames } from './TypeNames';
import type { ClientResponse } from './values/ClientResponse';
import type { ZuLocale } from './values/ZuLocale';
import type * as wire from './wire';

/** The dialog server's REST API. The delegates know a request by its path, so ids stand in it as they were given. */
export class DialogService {
  /**
   * Ends without a slash, and the paths below start without one, because `buildAddress` puts one
   * between the two.
   */
  readonly baseUrl: string;

  constructor(
    readonly client: DialogClient,
    serverUrl: string,
    readonly apiVersion: string,
    /** Told the id of a session that the server no longer knows. */
    readonly onLogout?: ((sessionId?: string) => void) | null,
  ) {
    this.baseUrl = `${serverUrl.trim().replace(/\/+$/, '')}/${apiVersion}`;
  }

  /**
   * Read from the client at each call, not kept here. FetchClient sets it when a request starts
   * and again once the answer is read, so a failed request counts as well.
   */
  get lastServiceActivity() {
    return this.client.lastActivity;
  }

  getTenantCapabilities(tenantId: string, clientType: string) {
    return this.get<wire.TenantCapabilities>(`tenants/${tenantId}/clientType/${clientType}`);
  }

  /**
   * The path ends before any session id, so a NO_SESSION answer to this call reaches `onLogout`
   * with undefined. Callers must also tell a Session from a Redirection in the result.
   */
  createSession(tenantId: string, login: wire.Login) {
    return this.post<Session | Redirection>(`tenants/${tenantId}/sessions`, login);
  }

  changePassword(tenantId: string, sessionId: string, fields: wire.ChangePasswordFields) {
    return this.post(`${sessionPath(tenantId, sessionId)}/changePassword`, fields);
  }

  getSession(tenantId: string, sessionId: string) {
    return this.get<Session>(sessionPath(tenantId, sessionId));
  }

  deleteSession(tenantId: string, sessionId: string) {
    return this.d3lete<wire.EndedSession | null>(sessionPath(tenantId, sessionId));
  }

  getSessionCount(tenantId: string, sessionId: string) {
    return this.get(`${sessionPath(tenantId, sessionId)}/sessionCount`);
  }

  /**
   * A POST although it reads, because the parameters travel in the body.
   */
  getContent(tenantId: string, sessionId: string, contentId: string, parameters: wire.ReadLargePropertyParameters) {
    return this.post<LargeProperty>(`${sessionPath(tenantId, sessionId)}/content/${contentId}`, parameters);
  }

  /**
   * The action id goes in raw, unlike in `performAction`: "#open" stays "#open" in the path that
   * the client gets, and `buildAddress` makes it "%23open" on the way out. The empty object
   * matters too, since FetchClient sends neither a body nor a content type for null or undefined.
   */
  performWorkbenchAction(tenantId: string, sessionId: string, workbenchId: string, actionId: string) {
    return this.post<Redirection>(
      `${sessionPath(tenantId, sessionId)}/workbenches/${workbenchId}/actions/${actionId}`,
      {},
    );
  }

  getRedirection(tenantId: string, sessionId: string, redirectionId: string) {
    return this.get<Redirection>(`${sessionPath(tenantId, sessionId)}/redirections/${redirectionId}`);
  }

  performDeepLink(tenantId: string, sessionId: string, linkId: string) {
    return this.get<Redirection>(`${sessionPath(tenantId, sessionId)}/designLink/${linkId}`);
  }

  getDialog(tenantId: string, sessionId: string, dialogId: string) {
    return this.get<Dialog>(dialogPath(tenantId, sessionId, dialogId));
  }

  deleteDialog(tenantId: string, sessionId: string, dialogId: string) {
    return this.d3lete(dialogPath(tenantId, sessionId, dialogId));
  }

  performAction(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    actionId: string,
    parameters: wire.ActionParameters,
  ) {
    // Encoding turns "#search" into "%23search" and would keep a slash in the id from starting a
    // new path part. `buildAddress` leaves a percent sign before two hex digits alone, so the id
    // is not encoded twice. The dialog id before it stays raw.
    return this.post<Redirection>(
      `${dialogPath(tenantId, sessionId, dialogId)}/actions/${encodeURIComponent(actionId)}`,
      parameters,
    );
  }

  /**
   * The action id stands directly below the dialog here, with no "actions" part before it, and the
   * request is a GET. RECORD_SET names the model for an answer that has no type tag.
   */
  performCalculateStatisticsAction(tenantId: string, sessionId: string, dialogId: string, actionId: string) {
    return this.get<RecordSet>(
      `${dialogPath(tenantId, sessionId, dialogId)}/${encodeURIComponent(actionId)}`,
      RECORD_SET,
    );
  }

  getRecord(tenantId: string, sessionId: string, dialogId: string) {
    return this.get<Record>(`${dialogPath(tenantId, sessionId, dialogId)}/record`, TypeNames.RecordTypeName);
  }

  /**
   * The result may be a Dialog, a Redirection or null, and callers have to cope with each. The
   * same holds for `putRecords`, `changeMode` and `changeView`.
   */
  putRecord(tenantId: string, sessionId: string, dialogId: string, record: wire.DataRecord) {
    return this.put<Dialog | Redirection | null>(`${dialogPath(tenantId, sessionId, dialogId)}/record`, record);
  }

  getRecords(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    parameters: wire.QueryParameters,
    signal?: AbortSignal,
  ) {
    const path = `${dialogPath(tenantId, sessionId, dialogId)}/records`;
    // Calls the client directly because `post` takes no signal. With FetchClient, an abort makes
    // the promise reject, so a caller that replaces its own query must expect that failure.
    return this.answer<RecordSet>(path, this.client.postJson(this.baseUrl, path, parameters, signal), RECORD_SET);
  }

  putRecords(tenantId: string, sessionId: string, dialogId: string, records: wire.RecordSet) {
    return this.put<Dialog | Redirection | null>(`${dialogPath(tenantId, sessionId, dialogId)}/records`, records);
  }

  getEditorProperty(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    propertyName: string,
    parameters: wire.ReadLargePropertyParameters,
  ) {
    // The path says "record", for a property of the dialog's single record. `getQueryProperty`
    // differs from it by one letter, "records", and mixing them up asks for another resource.
    return this.post<LargeProperty>(`${dialogPath(tenantId, sessionId, dialogId)}/record/${propertyName}`, parameters);
  }

  getQueryProperty(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    propertyName: string,
    parameters: wire.ReadLargePropertyParameters,
  ) {
    return this.post<LargeProperty>(`${dialogPath(tenantId, sessionId, dialogId)}/records/${propertyName}`, parameters);
  }

  writeProperty(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    propertyName: string,
    parameters: wire.WriteLargePropertyParameters,
  ) {
    // No model type is given, so the result is unknown to the compiler and callers can rely only
    // on the call not having failed.
    return this.put(`${dialogPath(tenantId, sessionId, dialogId)}/record/${propertyName}`, parameters);
  }

  propertyChange(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    propertyName: string,
    parameters: wire.SideEffectsParameters,
  ) {
    return this.post<SideEffectsResponse>(
      `${dialogPath(tenantId, sessionId, dialogId)}/record/${propertyName}/sideEffects`,
      parameters,
      TypeNames.SideEffectsResponse,
    );
  }

  /**
   * The list may come bare, wrapped in an ArrayResult, or as null. No expected tag is passed: it
   * would spread a bare untagged array into an object with the keys 0, 1 and so on.
   */
  getAvailableValues(
    tenantId: string,
    sessionId: string,
    dialogId: string,
    propertyName: string,
    parameters: wire.AvailableValuesParameters,
  ) {
    return this.post<wire.ArrayResult<PropertyValue> | PropertyValue[] | null>(
      `${dialogPath(tenantId, sessionId, dialogId)}/record/${propertyName}/availableValues`,
      parameters,
    );
  }

  getMode(tenantId: string, sessionId: string, dialogId: string) {
    return this.get(`${dialogPath(tenantId, sessionId, dialogId)}/viewMode`);
  }

  changeMode(tenantId: string, sessionId: string, dialogId: string, viewMode: wire.ViewMode) {
    // The mode is part of the path, and no body is sent. `changeView` below sends an empty object
    // instead.
    return this.put<Dialog | Redirection | null>(`${dialogPath(tenantId, sessionId, dialogId)}/viewMode/${viewMode}`);
  }

  changeView(tenantId: string, sessionId: string, dialogId: string, viewId: string) {
    return this.put<Dialog | Redirection | null>(
      `${dialogPath(tenantId, sessionId, dialogId)}/selectedView/${viewId}`,
      {},
    );
  }

  /**
   * The document is found by the view's persistent id below the session, so neither this path nor
   * those of the other document methods holds a dialog id.
   */
  getQuarlDocumentNames(
    tenantId: string,
    sessionId: string,
    viewPersistentId: string,
    parameters: wire.QuarlParameters,
  ) {
    return this.post<wire.ArrayResult<wire.QuarlDocumentName>>(
      `${sessionPath(tenantId, sessionId)}/documents/${viewPersistentId}/getQuarlNames`,
      parameters,
    );
  }

  getQuarlImageNames(tenantId: string, sessionId: string, parameters: wire.QuarlParameters) {
    return this.post<wire.ArrayResult<unknown>>(`${sessionPath(tenantId, sessionId)}/getQuarlImageNames`, parameters);
  }

  createQuarl(tenantId: string, sessionId: string, viewPersistentId: string, parameters: wire.QuarlParameters) {
    return this.post(`${sessionPath(tenantId, sessionId)}/documents/${viewPersistentId}/createQuarl`, parameters);
  }

  /**
   * A POST rather than a DELETE, because `d3lete` has no way to carry the parameters.
   */
  deleteQuarl(tenantId: string, sessionId: string, viewPersistentId: string, parameters: wire.QuarlParameters) {
    return this.post(`${sessionPath(tenantId, sessionId)}/documents/${viewPersistentId}/deleteQuarl`, parameters);
  }

  /** The document as it is stored. Made into a model, it would lose or change whatever looks like a wire object. */
  async getQuarl(tenantId: string, sessionId: string, viewPersistentId: string, parameters: wire.QuarlParameters) {
    const path = `${sessionPath(tenantId, sessionId)}/documents/${viewPersistentId}/getQuarl`;
    const response = await this.client.postJson(this.baseUrl, path, parameters);
    // Must come before the value is read, or the body of an error would be returned as if it were
    // the document. It also reports a lost session, which `answer` does for the other requests.
    await this.responseTo(path, response).assertNoError();
    // The cast checks nothing: the value is handed on just as the client read it, null included.
    return response.value as wire.Json;
  }

  updateQuarl(tenantId: string, sessionId: string, viewPersistentId: string, parameters: wire.QuarlParameters) {
    return this.put(`${sessionPath(tenantId, sessionId)}/documents/${viewPersistentId}/updateQuarl`, parameters);
  }

  addClientListener(listener: ClientListener, locale: ZuLocale) {
    this.client.addClientListener(listener, locale);
  }

  removeClientListener(listener?: ClientListener) {
    this.client.removeClientListener(listener);
  }

  isAnyUserInBriefcaseMode(tenantId: string) {
    return this.client.isAnyUserInBriefcaseMode(tenantId);
  }

  isUserInBriefcaseMode(user: UserInfo) {
    return this.client.isUserInBriefcaseMode(user);
  }

  /**
   * The client need not have this method. Without it, as with FetchClient, the call does nothing.
   */
  notePageLeft(dialogId: string) {
    this.client.notePageLeft?.(dialogId);
  }

  private get<Model>(path: string, expectedTag?: string) {
    return this.answer<Model>(path, this.client.getJson(this.baseUrl, path), expectedTag);
  }

  private post<Model>(path: string, body: unknown, expectedTag?: string) {
    return this.answer<Model>(path, this.client.postJson(this.baseUrl, path, body), expectedTag);
  }

  /**
   * Takes no expected tag, so an answer without a type tag goes to the model conversion as it is.
   */
  private put<Model>(path: string, body?: unknown) {
    return this.answer<Model>(path, this.client.putJson(this.baseUrl, path, body));
  }

  private d3lete<Model>(path: string) {
    return this.answer<Model>(path, this.client.deleteJson(this.baseUrl, path));
  }

  /**
   * If the client's promise rejects, no response exists and the failure passes straight through. A
   * broken connection therefore never calls `onLogout`.
   */
  private async answer<Model>(path: string, pending: Promise<ClientResponse>, expectedTag?: string) {
    return this.responseTo<Model>(path, await pending).responseValue(expectedTag);
  }

  /**
   * The callback looks for the session id only when the server has answered NO_SESSION.
   * ServiceResponse calls it before it throws, so the listener hears of the logout before the
   * caller sees the failure.
   */
  private responseTo<Model>(path: string, response: ClientResponse) {
    return new ServiceResponse<Model>(response, () => this.onLogout?.(sessionIdOf(path)));
  }

  // For documents and products that build on this; nothing here calls these.

  openContentStream(tenantId: string, sessionId: string, contentId: string) {
    // The same address as in `getContent`, but read with GET and without parameters.
    return this.get(`${sessionPath(tenantId, sessionId)}/content/${contentId}`);
  }

  getWorkbenches(tenantId: string, sessionId: string) {
    return this.get<Workbench[]>(`${sessionPath(tenantId, sessionId)}/workbenches`);
  }

  getWorkbench(tenantId: string, sessionId: string, workbenchId: string) {
    return this.get<Workbench>(`${sessionPath(tenantId, sessionId)}/workbenches/${workbenchId}`);
  }

  getWorkbenchActions(tenantId: string, sessionId: string, workbenchId: string) {
    return this.get<WorkbenchAction[]>(`${sessionPath(tenantId, sessionId)}/workbenches/${workbenchId}/actions`);
  }

  getActions(tenantId: string, sessionId: string, dialogId: string) {
    return this.get<Menu[]>(`${dialogPath(tenantId, sessionId, dialogId)}/actions`);
  }

  getView(tenantId: string, sessionId: string, dialogId: string) {
    return this.get<DialogView>(`${dialogPath(tenantId, sessionId, dialogId)}/view`);
  }

  getViews(tenantId: string, sessionId: string, dialogId: string) {
    return this.get<wire.ViewDescriptor[]>(`${dialogPath(tenantId, sessionId, dialogId)}/availableViews`);
  }

  /** The converter's result counts as the answer, status and all. */
  getSampleData(
    tenantId: string,
    sessionId: string,
    id: string,
    parameters: unknown,
    convert: (value: unknown) => ClientResponse,
  ) {
    const path = `${sessionPath(tenantId, sessionId)}/sampleData/${id}`;
    // The converter runs before ServiceResponse sees anything, so an error status from the server
    // fails the call only if the converter passes it on. If the converter throws, the call rejects
    // with that error and nobody is logged out.
    return this.answer(
      path,
      this.client.postJson(this.baseUrl, path, parameters).then(({ value }) => convert(value)),
    );
  }

  /**
   * The address is used whole, without `baseUrl` or the ids. The response comes back unwrapped: an
   * error status does not throw here, and the caller has to look at it.
   */
  streamUrl(_tenantId: string, _sessionId: string, url: string) {
    return this.client.openStream(url);
  }

  async addAttachment(_tenantId: string, _sessionId: string, _dialogId: string, _attachment: unknown) {
    return null;
  }
}

const RECORD_SET = 'mokt.api.dialog.RecordSet';

/**
 * `sessionIdOf` takes this form apart again, so the two must change together.
 */
const sessionPath = (tenantId: string, sessionId: string) => `tenants/${tenantId}/sessions/${sessionId}`;

const dialogPath = (tenantId: string, sessionId: string, dialogId: string) =>
  `${sessionPath(tenantId, sessionId)}/dialogs/${dialogId}`;

/**
 * "tenants/t/sessions/s/dialogs/d" gives "s", cut off at the next slash. "tenants/t/sessions" and
 * "tenants/t/clientType/c" give undefined.
 */
const sessionIdOf = (path: string) => /^tenants\/[^/]*\/sessions\/([^/]+)/.exec(path)?.[1];
