import { action, computed, makeObservable, observable, override } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { QueryDialog } from '@/sdk';
import type { DialogStore } from './DialogStore';
import { ListDialogStore } from './ListDialogStore';

const PAGE_SIZE = 500;

/** A list that is drawn whole, as on a map. Nobody scrolls to its end, so its page reads on until all is there. */
export class WholeListStore extends ListDialogStore {
  /** A read that fails, or brings nothing new, leaves the list at this length and is the last. */
  private lengthAtReadingOn = 0;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable<this, 'lengthAtReadingOn'>(this, {
      lengthAtReadingOn: observable,
      mustReadOn: computed,
      isWhole: computed,
      setDialog: override,
      resetList: override,
      refreshList: override,
      readOn: action,
    });
  }

  get mustReadOn() {
    return !this.queryInProgress && !this.refreshInProgress && !this.isDestroyed && this.lacksRecords();
  }

  /** The last page is in. */
  get isWhole() {
    return this.isListInitialized && !this.queryInProgress && !this.mustReadOn;
  }

  override setDialog(dialog: QueryDialog) {
    dialog.initScroller(PAGE_SIZE);
    super.setDialog(dialog);
  }

  override resetList(queryArgument?: string | null, count?: number) {
    this.lengthAtReadingOn = 0;
    return super.resetList(queryArgument, count);
  }

  override refreshList(queryArgument?: string | null) {
    this.lengthAtReadingOn = 0;
    return super.refreshList(queryArgument);
  }

  readOn() {
    const read = this.readLacking();
    this.lengthAtReadingOn = this.records.length;
    return read;
  }

  protected lacksRecords() {
    return this.hasMoreRecords() && this.records.length > this.lengthAtReadingOn;
  }

  protected readLacking() {
    return this.moreRecords();
  }
}
