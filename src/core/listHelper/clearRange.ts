import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';

export function clearRange(uiStore: UiValues, dialogStore: DialogOwner) {
  uiStore.removeValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE);
}
