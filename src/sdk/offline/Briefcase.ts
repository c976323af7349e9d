import type { ClientEvent } from '@/sdk/DialogClient';
import { ClientEventType } from '@/sdk/enums';
import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { commonFetchClient } from '@/sdk/proxy/proxyTools';
import type * as wire from '@/sdk/wire';
import { atOnce } from './atOnce';
import { type BreadCrumb, BreadCrumbs } from './BreadCrumbs';
import type { Suggested } from './defaultsOfNow';
import { OwnStates } from './OwnStates';
import { queuedAtOf, type QueuedEditRecord } from './queuedEdits';
import { writeState } from './stateStorage';
import type { Owner, Remote } from './store/Area';
import { readOutBoundQueue, updateOutBoundQueue } from './store/edits';
import { clearUnusedCommits } from './store/upkeep';
import { DownloadManagerVisitor } from './visitors/DownloadManagerVisitor';
import type { DialogDelegateState } from './visitors/GenericDialogDelegateStateVisitor';

/** For the whole process, because work that an earlier login began may still be under way. */
const queueTurns = atOnce(1);

/** What the user has saved, cancelled or opened again in a form, until that closes. */
interface EditAction {
  /** The form's queued edits, by the persistent ids of their dialogs. To save such a dialog again changes its edit. */
  edits: Map<string, QueuedEditRecord>;
  /** The dialogs that are in read mode again, while others are still being filled in. */
  endedIds: Set<string>;
  /** What the server has taken already, by the persistent ids of the dialogs. Saved again, it would arrive twice. */
  taken: Map<string, wire.DataRecord>;
  /** From the queue, to correct what waits there. */
  isOpenedAgain?: boolean;
  /** The dialog of the edit that was tapped there. */
  openedId?: string;
}

/** What the briefcase's subjects share from one login to the next. */
export class Briefcase {
  readonly breadCrumbs = new BreadCrumbs();
  /** What has been done in the forms on show, by their ids. */
  readonly briefCaseEditActions = new Map<string, EditAction>();
  /**
   * Where the pictures and files of the coming "Save" are kept, by the ids of their dialogs, until those are saved or closed.
   * The next form may be saved while the last one still stores its photo.
   */
  readonly uploads = new Map<string, { formId?: string; propertyTimestamp: string }>();
  /** The dates of today that forms have shown, by the ids of their dialogs. They are saved so, also after midnight. */
  readonly shownDefaults = new Map<string, Suggested & { opening?: BreadCrumb }>();
  /** The pictures and files that have gone ahead of an online save or action, by the ids of their dialogs. */
  readonly uploadedOnline = new Map<string, Set<string>>();
  readonly ownStates = new OwnStates();
  crawl?: Record<'cancel' | 'release', (outcome: unknown) => void>;
  /** The keys of the pictures that the user has saved online since the last download began. It may lack them. */
  readonly savedSinceCrawl = new Set<string>();
  /** Another login has come. A download or "Sync" that this one began may still be under way. */
  isRetired = false;
  /** When the last "Sync" began. */
  syncedAt = 0;
  private lastTimestamp = 0;

  constructor(
    readonly userId: string,
    readonly tenantId: string,
    /** Changes reach the storage with the next `saveState`. */
    readonly state: DialogDelegateState,
    private readonly notify: (event: ClientEvent) => void,
  ) {}

  get owner(): Owner {
    return [this.userId, this.tenantId];
  }

  /** The mode and the last download, kept as the record that the download manager shows. */
  get status() {
    return new DownloadManagerVisitor(this.state.briefcase);
  }

  get isOnline() {
    return this.status.visitOnline() === true;
  }

  remoteOf(request: DialogRequest): Remote {
    return [this.userId, request.baseUrl(), this.tenantId, request.sessionId()];
  }

  tell(message: string, eventType = ClientEventType.MESSAGE) {
    if (!this.isRetired) this.notify({ message, eventType });
  }

  /** From now on the stored state and the screen belong to the next login. */
  retire() {
    this.isRetired = true;
  }

  async saveState() {
    if (this.isRetired) throw new Error('User is not logged in');
    this.state.clockAhead = commonFetchClient().clockAhead ?? this.state.clockAhead;
    await writeState(this.tenantId, this.state);
  }

  /** What a "Sync" that failed has replaced is told after the next one, though a new login may come between. */
  forgetWhatIsTold() {
    if (this.state.isReplacedTold) this.state.replaced = [];
    this.state.isReplacedTold = false;
  }

  /** The stored queue alone says which edits wait. */
  async readQueue() {
    return (await readOutBoundQueue(...this.owner))?.records ?? [];
  }

  /** `change` is handed the queue and gives the new one, twice. When this fails, the queue is as it was. */
  changeQueue(change: (edits: readonly QueuedEditRecord[]) => QueuedEditRecord[]) {
    return queueTurns(async () => {
      const { editedRecords } = this.state;
      const before = await this.readQueue();
      try {
        editedRecords.records = change(before);
        // An edit that the server takes must leave the queue, whoever is logged in by then.
        if (!this.isRetired) await this.saveState();
        // Another tab of the browser may have changed it in the meantime.
        await updateOutBoundQueue(...this.owner, (queue) => {
          editedRecords.records = change(queue?.records ?? []);
          return editedRecords;
        });
      } catch (error) {
        editedRecords.records = before;
        throw error;
      }
      const left = new Set(editedRecords.records.map(({ propertyTimestamp }) => propertyTimestamp));
      await this.freeRoomOf(before.map((edit) => edit.propertyTimestamp).filter((one) => one && !left.has(one)));
      return editedRecords.records;
    });
  }

  /** Later than all before it, also within one millisecond and after the clock was set back. */
  newTimestamp() {
    const newest = Math.max(this.lastTimestamp, ...this.state.editedRecords.records.map(queuedAtOf));
    this.lastTimestamp = Math.max(Date.now(), newest + 1);
    return this.lastTimestamp;
  }

  editActionIn(formId: string) {
    const known = this.briefCaseEditActions.get(formId);
    const action: EditAction = known ?? { edits: new Map(), endedIds: new Set(), taken: new Map() };
    if (!known) this.briefCaseEditActions.set(formId, action);
    return action;
  }

  /** The form has closed: nothing of it may go with another edit. */
  endEditing(formId: string | undefined) {
    if (formId) this.briefCaseEditActions.delete(formId);
    for (const [dialogId, upload] of this.uploads) if (upload.formId === formId) this.endUpload(dialogId);
  }

  /** A picture that was not saved, maybe because it did not fit, would take the room of the next one. */
  endUpload(dialogId: string) {
    const { propertyTimestamp } = this.uploads.get(dialogId) ?? {};
    this.uploads.delete(dialogId);
    const isSaved = this.state.editedRecords.records.some((edit) => edit.propertyTimestamp === propertyTimestamp);
    if (propertyTimestamp && !isSaved) void this.freeRoomOf([propertyTimestamp]);
  }

  private async freeRoomOf(timestamps: readonly string[]) {
    if (timestamps.length > 0) await clearUnusedCommits(this.owner, timestamps).catch(Log.warn);
  }
}
