import type { JsonClientResponse } from '@/sdk/values/ClientResponse';
import type {
  DialogRedirectionVisitor,
  DialogVisitor,
  RecordSetVisitor,
  RecordVisitor,
  WriteLargePropertyParametersVisitor,
} from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import type { DialogRequest } from './DialogRequest';

/** What a download has put on the device, and what the user has entered since. `src/sdk/offline/store` builds it. */
export type OfflineStore = OfflineCaptures & OfflineReads & OfflineEdits & OfflineUpkeep & OfflineWalks;

/** Whose store is meant. The staging area of a download is the store of the user "copy." and the user's id. */
export type Owner = [userId: string, tenantId: string];

/** Whose store is meant, and the session on the server. */
export type Remote = [userId: string, baseUrl: string, tenantId: string, sessionId: string];

type Capture<Subject extends unknown[], Result> = (
  ...args: [...Remote, ...Subject, stagingName: string]
) => Promise<Result>;

/** Each reads from the server, one request after the other, and stores the answers under the staging name. */
export interface OfflineCaptures {
  /** "goOffline" begins a download and answers the session; "goOnline" closes the forms that it has opened. */
  intializeGoOfflineProcess(...args: [...Remote, mode: 'goOffline' | 'goOnline']): Promise<JsonClientResponse>;
  genericCaptureWorkbenchActionRedirectionAndDialog: Capture<[workbenchId: string, actionId: string], CapturedAction>;
  genericCaptureMenuActionRedirectionAndDialog: Capture<
    [dialogId: string, storedDialogId: string, actionId: string, recordId: string],
    CapturedAction
  >;
  genericCaptureRecordSet: Capture<[dialogId: string], RecordSetVisitor>;
  genericCaptureRecord: Capture<[dialogId: string, formId: string, formSourceId: string | undefined], RecordVisitor>;
  genericCaptureDropDownProperties: Capture<[dialogId: string, recordId: string, propertyName: string], void>;
  genericCaptureLargeProperties: Capture<
    [dialogId: string, recordId: string, definition: wire.PropertyDef, mode: 'Edit'],
    void
  >;
}

/** Empty when the action led to no form. */
export interface CapturedAction {
  beforeDialog?: DialogVisitor;
  afterDialogRedirection?: wire.DialogRedirection;
  /** The server's refusal. */
  dialogError?: unknown;
}

type Reader<Result = JsonClientResponse> = (userId: string, request: DialogRequest) => Promise<Result>;

/** Records come with the waiting edits laid over them. A response refuses what is not stored. */
export interface OfflineReads {
  readDialogAsOfflineResponse: Reader;
  readRecordAsOfflineResponse: Reader;
  readRecordSetAsOfflineResponse: Reader;
  readMenuActionRedirectionAsOfflineResponse: Reader;
  readWorkbenchActionRedirectionAsOfflineResponse: Reader;
  readSessionContentAsOfflineResponse: Reader;
  readPropertyAvailableValuesAsOfflineResponse: Reader;
  readContentFlagAsOfflineResponse: Reader;
  /** As it was captured, without the waiting edits. */
  readRecordAsVisitorFromRequest: Reader<RecordVisitor | undefined>;
  /** As it was captured, without the waiting edits. */
  readRecordSetAsVisitor: Reader<RecordSetVisitor | undefined>;
  readDialogRedirectionAsVisitor(
    ...args: [...Owner, dialogId: string, actionKey: string]
  ): Promise<DialogRedirectionVisitor | undefined>;
  readDialogRedirectionAsVisitorWithoutTargetId(
    ...args: [...Owner, dialogId: string, actionId: string]
  ): Promise<DialogRedirectionVisitor | undefined>;
}

export interface OfflineEdits {
  readOutBoundQueue(...args: Owner): Promise<OutboundQueue | null>;
  writeOutBoundQueue(...args: [...Owner, queue: OutboundQueue]): Promise<void>;
  /** A chunk that does not append begins the content anew. */
  writePropertyCommit(
    ...args: [
      ...Owner,
      dialogId: string,
      propertyName: string,
      chunk: WriteLargePropertyParametersVisitor,
      timestamp: string,
    ]
  ): Promise<void>;
  readPropertyCommit(
    ...args: [...Owner, dialogId: string, propertyName: string, timestamp: string]
  ): Promise<wire.WriteLargePropertyParameters[] | undefined>;
  /** What was entered with a waiting edit, its pictures and files with their content. */
  readEnteredRecord(...args: [...Owner, edit: QueuedEditRecord]): Promise<RecordVisitor>;
  /** Makes an edit that the server has taken part of the download, wherever it showed while it was waiting. */
  writeRecordEdit(...args: [...Owner, dialogId: string, entered: RecordVisitor]): Promise<RecordVisitor>;
}

export interface OfflineUpkeep {
  /** The keys of what was downloaded: none of an edit, the state or the offline session. */
  retrieveFilteredKeys(...args: Owner): Promise<string[]>;
  clearAllStoragekeys(keys: readonly string[]): Promise<void>;
  /** Moves what is staged under that name into the user's store. */
  updateAllFilteredKeys(...args: [...Owner, stagingName: string]): Promise<void>;
  /** Spares only the state. */
  clearAllStorageAt(...args: Owner): Promise<void>;
  /** Removes the chunks that no waiting edit names. */
  clearUnusedCommits(...args: Owner): Promise<void>;
  readAndUpdateExistingDialogRedirection(
    ...args: [...Owner, dialogId: string, actionKey: string, redirection: wire.DialogRedirection]
  ): Promise<void>;
}

export interface OfflineWalks {
  /** Performs the steps on the server. Gives the id of the last form, the server's refusal, or nothing for a dead end. */
  replayContext(
    ...args: [...Remote, breadCrumbs: readonly BreadCrumb[], stagingName: '']
  ): Promise<string | { message: string } | undefined>;
  /** Closes what those steps have opened on the server, but no way that leads to one of these forms. Does not wait. */
  closeReplayedForms(neededFormIds: ReadonlySet<string | undefined>): void;
  /** Takes the steps through the store, whose dialog ids change with every download. Nothing for a dead end. */
  followBreadCrumbs(...args: [...Owner, breadCrumbs: readonly BreadCrumb[]]): Promise<OpenedForm[] | undefined>;
}

export interface OpenedForm {
  redirection: wire.DialogRedirection;
  form: wire.Dialog;
}

/** One step on the way to a form, told so that it can be taken again in another session. */
export interface BreadCrumb {
  /** The form that the step opened; empty in the steps of a download. */
  dialogId: string;
  breadcrumb: {
    type: 'wbAction' | 'menuAction';
    wbId: string;
    actionId: string;
    /** Of the list on which a menu action was performed, or of the form around any other dialog. */
    persistentId: string;
    recordId: string[];
  };
}

export interface OutboundQueue {
  /** The oldest first. */
  records: QueuedEditRecord[];
}

/** One "Save" that waits to be sent. This is what lies on the devices, so the names must stay. */
export interface QueuedEditRecord {
  /** The JSON text of `record`, as it was before any error was noted in it. */
  id: string;
  /** What was entered, the property "Error", and `queuedAt`, which tells equal edits apart. */
  record: { _enclosedJsonObject: wire.DataRecord & { queuedAt?: number } };
  request: StoredRequest;
  breadCrumb: BreadCrumb[];
  /** Of the edited dialog. */
  persistentId: string;
  /** Under which its chunks are stored; empty when there are none. */
  propertyTimestamp: string;
  /** The properties that have chunks, so that finding them needs no list of all keys. */
  largeProperties?: string[];
  /** When those values were entered that are older than `queuedAt`: saving an edit anew does not renew them all. */
  enteredAt?: Record<string, number>;
  /** The same in all edits that were saved in one opened form. */
  formKey?: number;
  /** The server's form that has taken another edit of this key. */
  openForm?: { sessionId: string; formId: string };
  /** What was entered in the parts of its form that the server has taken, to be shown beside this one. */
  takenParts?: { persistentId: string; entered: wire.DataRecord }[];
  /** Where a write went that may have been taken. */
  sentTo?: { sessionId: string; dialogId: string; formId?: string };
  /** Blanks that make room for what "Sync" may have to note in the edit, also when the storage is full. */
  reserve?: string;
}

export type StoredRequest = Pick<DialogRequest, '_baseUrl' | '_resourcePath' | '_body' | '_fetchClientParams'>;
