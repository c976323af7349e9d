/*
 * Changes the selection in the dialog store first and then hands the outcome to the UI store, so
 * that both hold the same records.
 */
import type { UiValues } from '@/core/utilities/UiValues';
import { clearSelectedRecords } from './clearSelectedRecords';
import { isSelected } from './isSelected';
import type { ListSelection, SelectionMode } from './ListSelection';
import { selectRecords } from './selectRecords';

/** Selects the record beside the others (`multi`) or alone (`single`); `none` leaves nothing selected. */
export function selectRecord(uiStore: UiValues, dialogStore: ListSelection, recordId: string, mode: SelectionMode) {
  if (mode === 'ignore') return;
  if (mode === 'none') return clearSelectedRecords(uiStore, dialogStore);
  if (mode === 'single') dialogStore.deselectAllRecord();
  if (!isSelected(uiStore, dialogStore, recordId)) dialogStore.setRecordSelectionState(recordId, true);
  // The copy is taken after the change and is an object of its own, so the UI value doesn't share
  // the dialog store's record.
  selectRecords(uiStore, dialogStore, { ...dialogStore.selectedRecords });
}
