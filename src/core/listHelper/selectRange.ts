/*
 * Puts a list's selected range into the UI store under the dialog's id, which is all it reads from
 * the dialog store.
 */
import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import type { SelectedRange } from './ListSelection';

export function selectRange(uiStore: UiValues, dialogStore: DialogOwner, range: SelectedRange) {
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE, range);
}
