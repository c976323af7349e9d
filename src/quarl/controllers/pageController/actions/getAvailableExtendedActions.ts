import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { getSelectionMode } from '@/quarl/controllers/pageController/lists/getSelectionMode';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { TypeNames } from '@/sdk';

const { toggleExpand, copyToClipboard, toggleSelectMode } = engineConstants.action.clientActions;

export interface ExtendedAction {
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
