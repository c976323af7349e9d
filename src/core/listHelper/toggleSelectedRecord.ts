/*
 * Deselects a selected record in `multi` mode and leaves the other cases to `selectRecord`. In
 * `single` mode, toggling a selected record therefore keeps it selected.
 */
import type { UiValues } from '@/core/utilities/UiValues';
import { isSelected } from './isSelected';
import type { ListSelection, SelectionMode } from './ListSelection';
import { selectRecord } from './selectRecord';
import { selectRecords } from './selectRecords';

/** Like `selectRecord`, but in `multi` a selected record is deselected. */
export function toggleSelectedRecord(
  uiStore: UiValues,
  dialogStore: ListSelection,
  recordId: string,
  mode: SelectionMode,
) {
  if (mode === 'multi' && isSelected(uiStore, dialogStore, recordId)) {
    dialogStore.setRecordSelectionState(recordId, false);
    // Comes after the change above, so the UI store receives the selection without this record.
    selectRecords(uiStore, dialogStore, { ...dialogStore.selectedRecords });
  } else {
    selectRecord(uiStore, dialogStore, recordId, mode);
  }
}
