import { action, makeObservable, observable } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { DialogStore } from './DialogStore';
import { ListDialogStore } from './ListDialogStore';

/** A list of the appointments in a range of days. */
export class CalendarStore extends ListDialogStore {
  /** The query argument, such as "CALENDAR:2024-02-23:2024-04-07". */
  dateRange: string | null = null;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, { dateRange: observable, setDateRange: action });
  }

  getDateRange() {
    return this.dateRange;
  }

  setDateRange(dateRange: string | null) {
    this.dateRange = dateRange;
  }

  override refresh() {
    return this.refreshList(this.dateRange);
  }
}
