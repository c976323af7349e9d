import { action, makeObservable, observable } from 'mobx';
import type { ChartFilterItem } from '@/core/chartHelper';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { DialogStore } from './DialogStore';
import { WholeListStore } from './WholeListStore';

/** A list that is drawn as a chart. */
export class GraphDialogStore extends WholeListStore {
  /** The codes that the user has toggled in the filter, or the bounds that they have chosen. */
  chartFilteredItem: readonly ChartFilterItem[] = [];

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, { chartFilteredItem: observable.ref, setChartFilteredItem: action });
  }

  setChartFilteredItem(entries: readonly ChartFilterItem[]) {
    this.chartFilteredItem = entries;
  }

  // For documents and products that build on this; nothing here calls it.
  getChartFilteredItem() {
    return this.chartFilteredItem;
  }
}
