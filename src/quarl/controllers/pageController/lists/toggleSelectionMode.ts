/*
 * Flips the selection mode and keeps the override of the default action in step with it: `select`
 * while the mode is on, null once it is off. A flag that is undefined counts as off, so toggling
 * turns it on.
 */
import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { getSelectionMode } from './getSelectionMode';
import { setSelectionMode } from './setSelectionMode';

const { select } = engineConstants.action.clientActions;

export function toggleSelectionMode(dialogStore: DialogStore, uiStore: UiStore) {
  const isOn = !getSelectionMode(dialogStore, uiStore);
  setSelectionMode(uiStore, dialogStore, isOn);
  uiStore.setValueForUIObject(
    dialogStore.dialog.id,
    constants.ui.LIST_OVERRIDE_DEFAULT_ACTION_ID,
    isOn ? select : null,
  );
}
