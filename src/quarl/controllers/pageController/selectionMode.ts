import { constants } from '@/core/constants';
import { clearSelectedRecords } from '@/core/listHelper/clearSelectedRecords';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { engineConstants } from '../../engine/engineConstants';
import type { ActionArguments } from './ActionArguments';

const { SELECTION_MODE, LIST_OVERRIDE_DEFAULT_ACTION_ID } = constants.ui;
const { select } = engineConstants.action.clientActions;

export function getSelectionMode({ dialog }: DialogStore, uiStore: UiStore) {
  return uiStore.getValueForUIObject<boolean>(dialog.id, SELECTION_MODE);
}

export function setSelectionMode(uiStore: UiStore, dialogStore: DialogStore, isOn: boolean) {
  if (!isOn && dialogStore instanceof ListDialogStore) clearSelectedRecords(uiStore, dialogStore);
  uiStore.setValueForUIObject(dialogStore.dialog.id, SELECTION_MODE, isOn);
}

export function toggleSelectionMode(dialogStore: DialogStore, uiStore: UiStore) {
  const isOn = !getSelectionMode(dialogStore, uiStore);
  setSelectionMode(uiStore, dialogStore, isOn);
  uiStore.setValueForUIObject(dialogStore.dialog.id, LIST_OVERRIDE_DEFAULT_ACTION_ID, isOn ? select : null);
}

/** Chooses what a tap on a row does; "#select" is the selection mode. */
export function changeDefaultAction(
  dialogStore: DialogStore,
  uiStore: UiStore,
  { actionParams }: Pick<ActionArguments, 'actionParams'>,
) {
  const { id, defaultActionId } = dialogStore.dialog;
  const chosenId = actionParams?.defaultActionId ?? null;
  const isSelecting = chosenId === select;
  if (isSelecting || getSelectionMode(dialogStore, uiStore)) setSelectionMode(uiStore, dialogStore, isSelecting);
  const override = isSelecting || chosenId !== defaultActionId ? chosenId : null;
  uiStore.setValueForUIObject(id, LIST_OVERRIDE_DEFAULT_ACTION_ID, override);
}
