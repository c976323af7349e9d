import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import type { SelectedRecords } from './ListSelection';

/** Sets the UI value alone; the dialog store's selection stays as it is. */
export function selectRecords(uiStore: UiValues, dialogStore: DialogOwner, selection: SelectedRecords = {}) {
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RECORDS, selection);
}
