import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import type { SelectedRange } from './ListSelection';

export function getSelectedRange(uiStore: UiValues, dialogStore: DialogOwner): SelectedRange {
  const range = uiStore.getValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RANGE);
  return (range as SelectedRange | undefined) ?? { records: {}, columns: [] };
}
