import type { DialogPageProps, TransitionModifiers } from '@/core/dialogPages/DialogPageProps';
import { getSelectedAsArray } from '@/core/listHelper/selection';
import { pageController } from './pageController';

interface MenuEntry {
  id?: string | null;
  modifiers?: TransitionModifiers;
  defaultActionId?: string;
}

/** Performs the entry that the user has chosen from a dialog's menu, for the records that are selected there. */
export function performMenuEntry(page: DialogPageProps, { id, modifiers, ...actionParams }: MenuEntry) {
  if (!id) return;
  const selectedArray = getSelectedAsArray(page.uiStore, page.dialogStore);
  pageController.performActionWithConfirmation({ ...page, actionId: id, selectedArray, modifiers, actionParams });
}
