import { action, makeObservable, observable } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { DialogStore } from './DialogStore';
import { ListDialogStore } from './ListDialogStore';

export interface LegendEntry {
  code: string;
  description: string;
  checked: boolean;
}

/** A list that is drawn as a chart. */
export class GraphDialogStore extends ListDialogStore {
  /** The entries of the legend that the user has toggled. */
  chartFilteredItem: readonly LegendEntry[] = [];

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, { chartFilteredItem: observable.ref, setChartFilteredItem: action });
  }

  getChartFilteredItem() {
    return this.chartFilteredItem;
  }

  setChartFilteredItem(entries: readonly LegendEntry[]) {
    this.chartFilteredItem = entries;
  }
}
