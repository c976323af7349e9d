import { action, computed, makeObservable, observable } from 'mobx';
import type { Record as DataRecord } from '@/sdk';

/** Which records of a list are selected. A row observes its own flag alone. */
export class SelectedRecordsStore {
  readonly recordSelectionState = observable.map<string, boolean>();

  constructor() {
    makeObservable(this, {
      selectedRecordCount: computed,
      setRecordSelectionState: action,
      clearSelectedRecords: action,
      refreshSelectedRecord: action,
    });
  }

  get selectedRecordCount() {
    return this.selectedIds.length;
  }

  getSelectedRecords(): Record<string, boolean> {
    return Object.fromEntries(this.selectedIds.map((id) => [id, true]));
  }

  isRecordSelected(recordId: string) {
    return this.recordSelectionState.get(recordId) ?? false;
  }

  setRecordSelectionState(recordId: string, isSelected = false) {
    if (recordId) this.recordSelectionState.set(recordId, isSelected);
  }

  clearSelectedRecords() {
    for (const id of this.selectedIds) this.recordSelectionState.set(id, false);
  }

  /** Records that are gone lose their entries. */
  refreshSelectedRecord(records: readonly DataRecord[]) {
    const present = new Set(records.map(({ id }) => id));
    for (const id of this.recordSelectionState.keys()) if (!present.has(id)) this.recordSelectionState.delete(id);
  }

  private get selectedIds() {
    return [...this.recordSelectionState.keys()].filter((id) => this.isRecordSelected(id));
  }
}
