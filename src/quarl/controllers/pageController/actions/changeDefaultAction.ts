import { constants } from '@/core/constants';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { getSelectionMode } from '@/quarl/controllers/pageController/lists/getSelectionMode';
import { setSelectionMode } from '@/quarl/controllers/pageController/lists/setSelectionMode';
import { engineConstants } from '@/quarl/engine/engineConstants';
import type { ActionArguments } from './ActionArguments';

const { select } = engineConstants.action.clientActions;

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
