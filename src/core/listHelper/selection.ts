import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';

export const selectionModes = { single: 'single', multi: 'multi', none: 'none', ignore: 'ignore' } as const;

export type SelectionMode = keyof typeof selectionModes;

/** Record id to true. */
export type SelectedRecords = Record<string, boolean>;

export interface SelectedRange {
  records: SelectedRecords;
  columns: string[];
  /** The list that the range lies in. */
  dialogId?: string;
}

/** What the helpers need of a list's dialog store. */
interface ListSelection extends DialogOwner {
  selectedRecords: SelectedRecords;
  selectedIds: readonly string[];
  setRecordSelectionState(recordId: string, isSelected: boolean): void;
  deselectAllRecord(): void;
}

/** A store that is no list's has nothing selected. */
export const getSelectedRecords = (_uiStore: UiValues, dialogStore: DialogOwner & Partial<ListSelection>) =>
  dialogStore.selectedRecords ?? {};

export const getSelectedAsArray = (_uiStore: UiValues, dialogStore: DialogOwner & Partial<ListSelection>) => [
  ...(dialogStore.selectedIds ?? []),
];

export const isSelected = (uiStore: UiValues, dialogStore: DialogOwner, recordId: string) =>
  Object.hasOwn(getSelectedRecords(uiStore, dialogStore), recordId);

export function initSelectedRecords(uiStore: UiValues, dialogStore: DialogOwner) {
  const selection = uiStore.getValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RECORDS);
  if (!selection) selectRecords(uiStore, dialogStore);
}

/** Sets the UI value alone; the dialog store's selection stays as it is. */
export function selectRecords(uiStore: UiValues, dialogStore: DialogOwner, selection: SelectedRecords = {}) {
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RECORDS, selection);
}

/** Selects the record beside the others (`multi`) or alone (`single`); `none` leaves nothing selected. */
export function selectRecord(uiStore: UiValues, dialogStore: ListSelection, recordId: string, mode: SelectionMode) {
  if (mode === 'ignore') return;
  if (mode === 'none') return clearSelectedRecords(uiStore, dialogStore);
  if (mode === 'single') dialogStore.deselectAllRecord();
  if (!isSelected(uiStore, dialogStore, recordId)) dialogStore.setRecordSelectionState(recordId, true);
  selectRecords(uiStore, dialogStore, { ...dialogStore.selectedRecords });
}

/** Like `selectRecord`, but in `multi` a selected record is deselected. */
export function toggleSelectedRecord(
  uiStore: UiValues,
  dialogStore: ListSelection,
  recordId: string,
  mode: SelectionMode,
) {
  if (mode === 'multi' && isSelected(uiStore, dialogStore, recordId)) {
    dialogStore.setRecordSelectionState(recordId, false);
    selectRecords(uiStore, dialogStore, { ...dialogStore.selectedRecords });
  } else {
    selectRecord(uiStore, dialogStore, recordId, mode);
  }
}

export function clearSelectedRecords(uiStore: UiValues, dialogStore: ListSelection) {
  selectRecords(uiStore, dialogStore);
  dialogStore.deselectAllRecord();
}

export function getSelectedRange(uiStore: UiValues, dialogStore: DialogOwner): SelectedRange {
  return (
    uiStore.getValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE) ?? { records: {}, columns: [] }
  );
}

export function selectRange(uiStore: UiValues, dialogStore: DialogOwner, range: SelectedRange) {
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE, range);
}

export function clearRange(uiStore: UiValues, dialogStore: DialogOwner) {
  uiStore.removeValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE);
}
