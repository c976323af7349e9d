/*
 * Writes an empty selection for a list's dialog into the UI store, unless a value is already held
 * there.
 */
import { constants } from '@/core/constants';
import type { DialogOwner, UiValues } from '@/core/utilities/UiValues';
import { selectRecords } from './selectRecords';

export function initSelectedRecords(uiStore: UiValues, dialogStore: DialogOwner) {
  const selection = uiStore.getValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTED_RECORDS);
  // An empty record is truthy, so a cleared selection counts as present and isn't written again.
  if (!selection) selectRecords(uiStore, dialogStore);
}
