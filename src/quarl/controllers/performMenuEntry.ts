import type { DialogPageProps, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { getSelectedAsArray } from '@/core/listHelper/selection';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { toast } from '@/device/toast';
import { haveSameContent } from '@/sdk';
import { pageController } from './pageController';

interface MenuEntry {
  id?: string | null;
  modifiers?: TransitionModifiers;
  defaultActionId?: string;
}

/**
 * Performs the entry that the user has chosen from a dialog's menu, for the records that are selected there. A list's
 * entry that needs one stays at home without.
 */
export function performMenuEntry(page: DialogPageProps, { id, modifiers, ...actionParams }: MenuEntry) {
  if (!id) return;
  const selectedArray = isLeftBehind(page) ? [] : getSelectedAsArray(page.uiStore, page.dialogStore);
  if (page.dialogStore instanceof ListDialogStore && selectedArray.length === 0) {
    const needsRecord = page.dialogStore.dialog.findMenuAt(id)?.selectionRequired;
    if (needsRecord)
      return toast.show(serviceFactory.lang.quarl.selectFirst, { duration: 'short', position: 'bottom' });
  }
  pageController.performActionWithConfirmation({ ...page, actionId: id, selectedArray, modifiers, actionParams });
}

/** Whoever has opened a record, come back and scrolled on sees no mark, and would remove that one in place of another. */
function isLeftBehind({ dialogStore, uiStore }: DialogPageProps) {
  if (!(dialogStore instanceof ListDialogStore) || pageController.getSelectionMode(dialogStore, uiStore)) return false;
  const { selectedIds, latestTargets, records, place } = dialogStore;
  if (!haveSameContent(selectedIds, latestTargets)) return false;
  return !place.isInSight(records.findIndex(({ id }) => id === selectedIds[0]));
}
