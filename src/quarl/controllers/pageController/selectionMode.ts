import { constants } from '@/core/constants';
import { clearSelectedRecords } from '@/core/listHelper/selection';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { WholeListStore } from '@/core/stores/dialogs/WholeListStore';
import type { UiStore } from '@/core/stores/UiStore';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { haveSameContent, TypeNames } from '@/sdk';
import type { ActionArguments } from './arguments';

const { copyToClipboard, select, toggleExpand, toggleSelectMode } = engineConstants.action.clientActions;

export function getSelectionMode({ dialog }: DialogStore, uiStore: UiStore) {
  return uiStore.getValueForUIObject(dialog.id, constants.ui.SELECTION_MODE);
}

export function setSelectionMode(uiStore: UiStore, dialogStore: DialogStore, isOn: boolean) {
  if (dialogStore instanceof ListDialogStore) {
    const isNobodysChoice = isLeftOver(dialogStore) || isLeftBehind(dialogStore, uiStore);
    if (!isOn || isNobodysChoice) clearSelectedRecords(uiStore, dialogStore);
  }
  uiStore.setValueForUIObject(dialogStore.dialog.id, constants.ui.SELECTION_MODE, isOn);
}

/** A record that was opened is still marked. Nobody has chosen it for what follows. */
export const isLeftOver = ({ selectedRecordsStore, latestTargets }: ListDialogStore) =>
  haveSameContent(selectedRecordsStore.selectedIds, latestTargets);

/**
 * Where a tap opens a record, whoever has done that, or has closed a record's menu again, and scrolled on sees no mark,
 * and would remove that one in place of another.
 */
export function isLeftBehind(store: DialogStore, uiStore: UiStore) {
  if (!(store instanceof ListDialogStore) || getSelectionMode(store, uiStore)) return false;
  // A map or calendar marks what was chosen there, wherever a list beside it stands.
  if (store instanceof WholeListStore) return false;
  const { selectedIds, records, place, dialog } = store;
  if (!dialog.defaultActionId || selectedIds.length !== 1) return false;
  return !place.isInSight(records.findIndex(({ id }) => id === selectedIds[0]));
}

export function toggleSelectionMode(dialogStore: DialogStore, uiStore: UiStore) {
  const isOn = !getSelectionMode(dialogStore, uiStore);
  setSelectionMode(uiStore, dialogStore, isOn);
  uiStore.setValueForUIObject(
    dialogStore.dialog.id,
    constants.ui.LIST_OVERRIDE_DEFAULT_ACTION_ID,
    isOn ? select : null,
  );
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
  uiStore.setValueForUIObject(id, constants.ui.LIST_OVERRIDE_DEFAULT_ACTION_ID, override);
}

interface ExtendedAction {
  id: string;
  isSelectMode?: boolean;
}

/** The client's own entries, which tool bars show beside the server's. */
export function getAvailableExtendedActions(viewType: string, dialogStore: DialogStore, uiStore: UiStore) {
  const actions: ExtendedAction[] = [{ id: toggleExpand }, { id: copyToClipboard }];
  const isList = viewType === TypeNames.ListTypeName && dialogStore instanceof ListDialogStore;
  if (isList && dialogStore.hasMultiSelectActions()) {
    actions.push({ id: toggleSelectMode, isSelectMode: Boolean(getSelectionMode(dialogStore, uiStore)) });
  }
  return actions;
}
