import { action, computed, makeObservable, observable } from 'mobx';
import type { Record as DataRecord } from '@/sdk';

/** Which records of a list are selected. */
export class SelectedRecordsStore {
  /** Holds the selected ids alone. It is never replaced, so a row that reads its own id observes nothing else. */
  readonly recordSelectionState = observable.object<Record<string, boolean>>({});
  /** Stays when that record is deselected. */
  lastSelectedRecord?: string;

  constructor() {
    makeObservable(this, {
      selectedRecordCount: computed,
      setRecordSelectionState: action,
      clearSelectedRecords: action,
      refreshSelectedRecord: action,
      restoreSavedSelections: action,
    });
  }

  get selectedRecordCount() {
    return this.selectedIds.length;
  }

  /** A copy, which later changes leave alone. */
  getSelectedRecords() {
    return { ...this.recordSelectionState };
  }

  isRecordSelected(recordId: string) {
    return this.recordSelectionState[recordId] === true;
  }

  setRecordSelectionState(recordId: string, isSelected = false) {
    if (!recordId) return;
    if (isSelected) {
      this.recordSelectionState[recordId] = true;
      this.lastSelectedRecord = recordId;
    } else {
      delete this.recordSelectionState[recordId];
    }
  }

  clearSelectedRecords() {
    for (const id of this.selectedIds) this.setRecordSelectionState(id, false);
  }

  /** Records that are gone are no longer selected: no action may reach a record that the user cannot see. */
  refreshSelectedRecord(records: readonly DataRecord[]) {
    const gone = new Set(this.selectedIds);
    for (const { id } of records) {
      if (gone.size === 0) break;
      if (gone.delete(id)) this.lastSelectedRecord = id;
    }
    for (const id of gone) this.setRecordSelectionState(id, false);
  }

  restoreSavedSelections(records: readonly Pick<DataRecord, 'id'>[] = []) {
    for (const { id } of records) this.setRecordSelectionState(id, true);
  }

  private get selectedIds() {
    return Object.keys(this.recordSelectionState);
  }
}
