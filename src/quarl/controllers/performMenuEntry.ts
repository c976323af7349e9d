import type { DialogPageProps, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { getSelectedAsArray } from '@/core/listHelper/selection';
import { serviceFactory } from '@/core/services/serviceFactory';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { toast } from '@/device/toast';
import { pageController } from './pageController';
import { isLeftBehind } from './pageController/selectionMode';

interface MenuEntry {
  id?: string | null;
  modifiers?: TransitionModifiers;
  defaultActionId?: string;
}

/**
 * Performs the entry that the user has chosen from a dialog's menu, for the records that are selected there. A list's
 * entry that needs one stays at home without.
 */
export function performMenuEntry(
  page: DialogPageProps,
  { id, modifiers, ...actionParams }: MenuEntry,
  selectedArray = getChosenRecords(page),
) {
  if (!id) return;
  if (page.dialogStore instanceof ListDialogStore && selectedArray.length === 0) {
    const needsRecord = page.dialogStore.dialog.findMenuAt(id)?.selectionRequired;
    if (needsRecord)
      return toast.show(serviceFactory.lang.quarl.selectFirst, { duration: 'short', position: 'bottom' });
  }
  pageController.performActionWithConfirmation({ ...page, actionId: id, selectedArray, modifiers, actionParams });
}

/** The selected records of a list, for an action that belongs to none of its rows. */
export const getChosenRecords = ({ dialogStore, uiStore }: Pick<DialogPageProps, 'dialogStore' | 'uiStore'>) =>
  isLeftBehind(dialogStore, uiStore) ? [] : getSelectedAsArray(uiStore, dialogStore);
