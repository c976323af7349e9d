import type { QueryParams } from '@/sdk/DialogClient';

const SESSION = 'tenants/*/sessions/*';

/**
 * One request on its way through the delegate chain. The offline queue stores it as JSON, so the names of its
 * fields must stay. Its path tests look at the path alone: the delegate's method tells the HTTP method.
 */
export class DialogRequest {
  static createFromGetRequest(baseUrl: string, path = '', query: QueryParams | null = null) {
    return new DialogRequest(baseUrl, path, null, query, null, [baseUrl, path, query]);
  }

  static createFromPostRequest(baseUrl: string, path: string, body?: unknown, signal?: AbortSignal) {
    return new DialogRequest(baseUrl, path, body, null, null, [baseUrl, path, body, ...(signal ? [signal] : [])]);
  }

  static createFromPutRequest(baseUrl: string, path: string, body?: unknown) {
    return DialogRequest.createFromPostRequest(baseUrl, path, body);
  }

  static createFromDeleteRequest(baseUrl: string, path: string) {
    return new DialogRequest(baseUrl, path, null, null, null, [baseUrl, path]);
  }

  static createFromPostMultipartRequest(baseUrl: string, path: string, formData: FormData) {
    return new DialogRequest(baseUrl, path, null, null, formData, [baseUrl, path, formData]);
  }

  constructor(
    readonly _baseUrl: string,
    readonly _resourcePath: string,
    readonly _body: unknown,
    readonly _queryParams: QueryParams | null | undefined,
    readonly _formData: FormData | null | undefined,
    readonly _fetchClientParams: unknown[],
  ) {}

  baseUrl() {
    return this._baseUrl;
  }

  resourcePath() {
    return this._resourcePath;
  }

  resourcePathElems() {
    return this._resourcePath.split('/');
  }

  body() {
    return this._body;
  }

  fetchClientParams() {
    return this._fetchClientParams;
  }

  tenantId() {
    return this.idAt(1);
  }

  sessionId() {
    return this.idAt(3);
  }

  /** Empty when the path is not a dialog's. */
  dialogId() {
    return this.idAt(4) === 'dialogs' ? this.idAt(5) : '';
  }

  isTenantCapabilitiesPath() {
    return this.matches('tenants/*/clientType/*');
  }

  isCreateSessionPath() {
    return this.matches('tenants/*/sessions');
  }

  isDeleteSessionPath() {
    return this.matches(SESSION);
  }

  isPostSessionContentPath() {
    return this.matches(`${SESSION}/content/*`);
  }

  isPostWorkbenchActionPath() {
    return this.matches(`${SESSION}/workbenches/*/actions/*`);
  }

  isGetDialogPath() {
    return this.matches(`${SESSION}/dialogs/*`);
  }

  isDeleteDialogPath() {
    return this.matches(`${SESSION}/dialogs/*`);
  }

  isPostMenuActionPath() {
    return this.matches(`${SESSION}/dialogs/*/actions/*`);
  }

  isGetRecordPath() {
    return this.matches(`${SESSION}/dialogs/*/record`);
  }

  isPutRecordPath() {
    return this.matches(`${SESSION}/dialogs/*/record`);
  }

  isPutPropertyPath() {
    return this.matches(`${SESSION}/dialogs/*/record/*`);
  }

  isPostAvailableValuesPath() {
    return this.matches(`${SESSION}/dialogs/*/record/*/availableValues`);
  }

  isPostSideEffectsPath() {
    return this.matches(`${SESSION}/dialogs/*/record/*/sideEffects`);
  }

  isPostRecordsPath() {
    return this.matches(`${SESSION}/dialogs/*/records`);
  }

  isPostRecordFlagPath() {
    return this.matches(`${SESSION}/dialogs/*/record/*`);
  }

  isPostRecordsFlagPath() {
    return this.matches(`${SESSION}/dialogs/*/records/*`);
  }

  isPutViewModePath() {
    return this.matches(`${SESSION}/dialogs/*/viewMode/*`);
  }

  isPostRecordLargeProperty() {
    return this.isPostRecordFlagPath() || this.isPostRecordsFlagPath();
  }

  isPostWorkbenchActionPathWithActionId(actionId: string) {
    return this.isPostWorkbenchActionPath() && this.deconstructPostWorkbenchActionPath().actionId === actionId;
  }

  isPostMenuActionPathWithActionId(actionId: string) {
    return this.isPostMenuActionPath() && this.deconstructPostMenuActionPath().actionId === actionId;
  }

  isPostMenuActionPathWithDialogId(dialogId: string) {
    return this.isPostMenuActionPath() && this.dialogId() === dialogId;
  }

  isPostRecordsPathWithDialogId(dialogId: string) {
    return this.isPostRecordsPath() && this.dialogId() === dialogId;
  }

  deconstructPostWorkbenchActionPath() {
    return { ...this.sessionIds(), workbenchId: this.idAt(5), actionId: this.idAt(7) };
  }

  deconstructPostMenuActionPath() {
    return { ...this.dialogIds(), actionId: this.idAt(7) };
  }

  deconstructPutViewModePath() {
    return { ...this.dialogIds(), viewMode: this.idAt(7) };
  }

  deconstructPutPropertyPath() {
    return { ...this.dialogIds(), propertyName: this.idAt(7) };
  }

  private sessionIds() {
    return { tenantId: this.tenantId(), sessionId: this.sessionId() };
  }

  private dialogIds() {
    return { ...this.sessionIds(), dialogId: this.dialogId() };
  }

  private matches(pattern: string) {
    const parts = this.resourcePathElems();
    const wanted = pattern.split('/');
    return parts.length === wanted.length && wanted.every((part, index) => part === '*' || part === parts[index]);
  }

  private idAt(index: number) {
    const part = this.resourcePathElems()[index] ?? '';
    try {
      return decodeURIComponent(part);
    } catch {
      return part;
    }
  }

  // For documents and products that build on this; nothing here calls these.

  deconstructPostSessionsPath() {
    return { tenantId: this.tenantId() };
  }

  deconstructDeleteSessionPath() {
    return this.sessionIds();
  }

  deconstructGetDialogPath() {
    return this.dialogIds();
  }

  deconstructDeleteDialogPath() {
    return this.dialogIds();
  }

  deconstructGetRecordPath() {
    return this.dialogIds();
  }

  deconstructPutRecordPath() {
    return this.dialogIds();
  }

  deconstructPostRecordsPath() {
    return this.dialogIds();
  }
}
