import { action, makeObservable, observable, override } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { DialogStore } from './DialogStore';
import { WholeListStore } from './WholeListStore';

/** The new times of an appointment, under its record's id. */
export type AppointmentChange = Record<string, { startDate: Date; endDate: Date }>;

/** A list of the appointments in a range of days. The server keeps no range, so every read carries it. */
export class CalendarStore extends WholeListStore {
  /** What the user has moved and not yet confirmed. */
  updatedRecord: AppointmentChange | null = null;
  /** The query argument, such as "CALENDAR:2024-02-23:2024-04-07". */
  dateRange: string | null = null;
  /** That of the latest read. The user may have chosen another month while it ran. */
  private askedRange: string | null = null;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable<this, 'askedRange'>(this, {
      updatedRecord: observable.ref,
      dateRange: observable,
      askedRange: observable,
      setDateRange: action,
      setUpdatedRecord: action,
      resetList: override,
      refreshList: override,
      readOn: override,
    });
  }

  /** The scroller cannot be observed, but each of its refreshes brings a new list. */
  get notice() {
    return this.records.length === 0 ? this.dialog.scroller.notice : undefined;
  }

  /** The records are those of the days on show. Until then, or after a failure, a month would pass for a free one. */
  get isRangeRead() {
    return Boolean(this.records) && this.dialog.scroller.start === this.dateRange;
  }

  setDateRange(dateRange: string | null) {
    if (dateRange !== this.dateRange) this.overrideInitialPageSize = undefined;
    this.dateRange = dateRange;
  }

  setUpdatedRecord(change: AppointmentChange | null) {
    this.updatedRecord = change;
  }

  override refresh() {
    return this.refreshList();
  }

  override resetList() {
    this.askedRange = this.dateRange;
    return super.resetList(this.dateRange);
  }

  /** Another month waits for no older read. */
  override refreshList() {
    return this.askedRange === this.dateRange ? super.refreshList(this.dateRange) : this.resetList();
  }

  override readOn() {
    return this.askedRange === this.dateRange ? super.readOn() : this.refreshList();
  }

  protected override lacksRecords() {
    return this.askedRange !== this.dateRange || super.lacksRecords();
  }

  /** The range takes the place of the record that a next page would begin with. */
  protected override readLacking() {
    this.overrideInitialPageSize = 2 * this.rowsToReload;
    return this.refreshList();
  }

  // For documents and products that build on this; nothing here calls these.

  getDateRange() {
    return this.dateRange;
  }

  getUpdatedRecord() {
    return this.updatedRecord;
  }
}
