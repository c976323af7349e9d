/*
 * Reads the selection flag from the UI store, under the dialog's own id and not its root's.
 */
import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiStore } from '@/core/stores/UiStore';

export function getSelectionMode({ dialog }: DialogStore, uiStore: UiStore) {
  return uiStore.getValueForUIObject<boolean>(dialog.id, constants.ui.SELECTION_MODE);
}
