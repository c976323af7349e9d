import type { BreadCrumb } from '@/sdk/offline/BreadCrumbs';
import { contentOfEdit, type OutboundQueue, type StoredRequest, withError } from '@/sdk/offline/queuedEdits';
import type { StoredText } from '@/sdk/offline/textsBefore';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { RecordSetVisitor, RecordVisitor } from '@/sdk/visitors';
import { JsonVisitor, type Visitable } from '@/sdk/visitors/JsonVisitor';
import type * as wire from '@/sdk/wire';
import { DownloadManagerVisitor } from './DownloadManagerVisitor';
import { OfflineItemsRecordSetVisitor, QueuedItemsRecordSetVisitor } from './recordSetVisitors';

/** All that the briefcase knows of one user of one tenant. This is what lies on the devices, so the names must stay. */
export interface DialogDelegateState {
  briefcase: wire.DataRecord;
  selectedItemIds: string[];
  /** The records seen in lists from which the user picks, for the items' names. */
  selectedItems: wire.RecordSet;
  selectedItemsDownloadStatus?: Record<string, boolean>;
  /** A copy of the stored queue, which has the last word. */
  editedRecords: Omit<wire.RecordSet, 'records'> & OutboundQueue;
  mobileComments: wire.RecordSet;
  offlineContentProperties: OfflineContentProperty[];
  selectedRecordsWithOfflineInfo?: RecordOfflineInfo[];
  /** A download has completed since the selection last changed. */
  hasOfflineCache?: boolean;
  /** When the download had begun and ended, by the device's clock of then, and by the server's in `timeZone`. */
  downloadTimes?: string[];
  /** How far the server's clock was ahead of the device's when the two last spoke. */
  clockAhead?: number;
  /** That of the device when the server's session began, which goes on counting in it. */
  timeZone?: string;
  /** The keys of the pictures that the user has saved online since the download, which has them as they were. */
  savedSinceDownload?: string[];
  /**
   * What "Sync" has sent since the download, which lacks it, such as the numbers of reports, by `pictureKeyOf`. A picture of a
   * row is `shownIn` one dialog, where the server may have made another one of it. Other lists with that row lack it.
   */
  sentSinceDownload?: (wire.Property & { shownIn?: string })[];
  /** What "Sync" has stored in records for which more waits: a form that was opened before may not show it. */
  storedTexts?: StoredText[];
  /** What others had entered since the download, and what "Sync" has replaced since it was last told. */
  replaced?: wire.Property[];
  /** The user reads it once he is online again. */
  isReplacedTold?: boolean;
  loginHash?: string;
  /** What the user has typed for a user id when the server let her in. */
  loginNames?: string[];
  userId: string | null;
  tenantId?: string;
  sessionId?: string;
  baseUrl?: string;
}

/** A picture or file that has been written for the "Save" to come. */
export interface OfflineContentProperty {
  /** Without its body. */
  request: StoredRequest;
  dialogID: string;
  propertyName: string;
  propertyTimestamp: string;
}

/** Where a downloaded record stands. Under each of its actions' ids stands the id of the form which that opens. */
export interface RecordOfflineInfo {
  id: string;
  /** The form around its list. */
  parentDialogOfflineId: string;
  parentDialogPersistentId?: string;
  /** The list. */
  containingDialogId: string;
  persistentId?: string;
  /** The way to the form. */
  breadcrumbs: BreadCrumb[];
  [actionId: string]: unknown;
}

interface ReplayFailure {
  index: number;
  message: string;
}

/** Changes reach the storage with the next `writeDialogDelegateState`. */
export class GenericDialogDelegateStateVisitor extends JsonVisitor<DialogDelegateState> {
  constructor(value: Visitable) {
    super('GenericDialogDelegateStateVisitor', value);
  }

  visitBriefcase() {
    return new DownloadManagerVisitor(this.state.briefcase);
  }

  visitSessionId() {
    return this.state.sessionId;
  }

  addContentProperties(dialogID: string, propertyName: string, request: DialogRequest, propertyTimestamp: string) {
    const known = this.state.offlineContentProperties;
    if (known.some((entry) => entry.dialogID === dialogID && entry.propertyName === propertyName)) return;
    const { _baseUrl, _resourcePath } = request;
    const withoutBody = { _baseUrl, _resourcePath, _body: null, _fetchClientParams: [_baseUrl, _resourcePath] };
    known.push({ request: withoutBody, dialogID, propertyName, propertyTimestamp });
  }

  private get state() {
    return this._enclosedJsonObject;
  }

  // For documents and products that build on this; nothing here calls these.

  visitBaseUrl() {
    return this.state.baseUrl;
  }

  visitAndSetBaseUrl(baseUrl: string) {
    this.state.baseUrl = baseUrl;
  }

  visitTenantId() {
    return this.state.tenantId;
  }

  visitAndSetTenantId(tenantId: string) {
    this.state.tenantId = tenantId;
  }

  visitAndSetSessionId(sessionId: string) {
    this.state.sessionId = sessionId;
  }

  visitUserId() {
    return this.state.userId;
  }

  visitAndSetUserId(userId: string) {
    this.state.userId = userId;
  }

  visitLoginHash() {
    return this.state.loginHash;
  }

  visitAndSetLoginHash(loginHash: string) {
    this.state.loginHash = loginHash;
  }

  visitSelectedItemIds() {
    return this.state.selectedItemIds;
  }

  addSelectedItemId(itemId: string) {
    if (!this.state.selectedItemIds.includes(itemId)) this.state.selectedItemIds.push(itemId);
  }

  removeSelectedItemId(itemId: string) {
    removeAt(this.state.selectedItemIds, this.state.selectedItemIds.indexOf(itemId));
  }

  visitAndClearSelectedItemIds() {
    this.state.selectedItemIds = [];
  }

  visitSelectedItemsRecordSet() {
    return new OfflineItemsRecordSetVisitor(this.state.selectedItems);
  }

  visitAndClearSelectedRecords() {
    this.state.selectedItems = emptyRecordSet();
  }

  visitSelectedItemsDownloadStatus() {
    return this.state.selectedItemsDownloadStatus;
  }

  visitAndSetSelectedItemsDownloadStatus(status: Record<string, boolean>) {
    this.state.selectedItemsDownloadStatus = status;
  }

  visitRecordsWithOfflineInfo() {
    return this.state.selectedRecordsWithOfflineInfo;
  }

  visitAndSetRecordsWithOfflineInfo(records: RecordOfflineInfo[]) {
    this.state.selectedRecordsWithOfflineInfo = records;
  }

  visitOfflineCacheStatus() {
    return this.state.hasOfflineCache ?? false;
  }

  visitAndSetOfflineCacheStatus(hasOfflineCache: boolean) {
    this.state.hasOfflineCache = hasOfflineCache;
  }

  visitMobileCommentsRecordSet() {
    return new QueuedItemsRecordSetVisitor(this.state.mobileComments);
  }

  visitAndClearQueueItems() {
    this.state.mobileComments = emptyRecordSet();
  }

  visitEditedRecordSet() {
    return new QueuedItemsRecordSetVisitor(this.state.editedRecords);
  }

  visitAndClearEditedRecords() {
    this.state.editedRecords.records = [];
  }

  addEditedRecords(
    breadCrumb: BreadCrumb[],
    persistentId: string,
    storedRequest: StoredRequest,
    request: DialogRequest,
    propertyTimestamp: string,
  ) {
    const content = contentOfEdit(storedRequest, new RecordVisitor(request.body() as Visitable).enclosedJsonObject());
    this.state.editedRecords.records.push({ breadCrumb, persistentId, propertyTimestamp, ...content });
  }

  updateEditedRecord(index: number, request: StoredRequest, record: RecordVisitor) {
    const edits = this.state.editedRecords.records;
    if (edits[index]) edits[index] = { ...edits[index], ...contentOfEdit(request, record.enclosedJsonObject()) };
  }

  removeSelectedEditRecord(index: number) {
    removeAt(this.state.editedRecords.records, index);
  }

  /** Keeps only the edits that failed, each with its message. */
  visitAndUpdateEditedRecords(failures: readonly ReplayFailure[]) {
    const { editedRecords } = this.state;
    editedRecords.records = failures.flatMap(({ index, message }) => {
      const edit = editedRecords.records[index];
      return edit ? withError(edit, message) : [];
    });
  }

  getContentProperties(dialogId: string) {
    return this.state.offlineContentProperties.find(({ dialogID }) => dialogID === dialogId) ?? null;
  }

  visitAndClearContentProperties() {
    this.state.offlineContentProperties = [];
  }
}

export const emptyRecordSet = () => RecordSetVisitor.emptyRecordSetVisitor().enclosedJsonObject();

function removeAt(list: unknown[], index: number) {
  if (Number.isInteger(index) && index >= 0) list.splice(index, 1);
}
