import { action, computed, makeObservable, observable } from 'mobx';
import type { Record as DataRecord } from '@/sdk';

/** Which records of a list are selected. */
export class SelectedRecordsStore {
  /** Holds the selected ids alone. It is never replaced, so a row that reads its own id observes nothing else. */
  readonly recordSelectionState = observable.object<Record<string, boolean>>({});
  /** The same ids in the order of the list, then of the selecting. A record puts the numbers among its keys first. */
  private readonly order = observable.set<string>();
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
    return this.order.size;
  }

  get selectedIds() {
    return [...this.order];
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
      this.order.add(recordId);
      this.lastSelectedRecord = recordId;
    } else {
      delete this.recordSelectionState[recordId];
      this.order.delete(recordId);
    }
  }

  clearSelectedRecords() {
    for (const id of this.selectedIds) this.setRecordSelectionState(id, false);
  }

  /** Records that are gone are no longer selected: no action may reach a record that the user cannot see. */
  refreshSelectedRecord(records: readonly DataRecord[]) {
    const gone = new Set(this.order);
    const kept: string[] = [];
    for (const { id } of records) {
      if (gone.size === 0) break;
      if (gone.delete(id)) kept.push(id);
    }
    for (const id of gone) this.setRecordSelectionState(id, false);
    if (kept.length === 0) return;
    this.lastSelectedRecord = kept.at(-1);
    if (this.selectedIds.some((id, index) => id !== kept[index])) this.order.replace(kept);
  }

  restoreSavedSelections(records: readonly Pick<DataRecord, 'id'>[] = []) {
    for (const { id } of records) this.setRecordSelectionState(id, true);
  }
}
