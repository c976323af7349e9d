/*
 * Stores whether a dialog is in selection mode. Switching it off in a list clears the selected
 * records first, while for other dialogs just the flag changes.
 */
import { constants } from '@/core/constants';
import { clearSelectedRecords } from '@/core/listHelper/clearSelectedRecords';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';

export function setSelectionMode(uiStore: UiStore, dialogStore: DialogStore, isOn: boolean) {
  if (!isOn && dialogStore instanceof ListDialogStore) clearSelectedRecords(uiStore, dialogStore);
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTION_MODE, isOn);
}
