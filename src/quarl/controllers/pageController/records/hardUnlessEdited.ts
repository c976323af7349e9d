import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

/**
 * A hard error takes the place of the page and ends it, which must not happen to one that holds unsaved edits.
 * Those of `givenUp` do not count: the user was throwing them away.
 */
export function hardUnlessEdited(dialogStore: DialogStore, givenUp?: DialogStore) {
  const isEdited = dialogStore.getRootDialogStore().storesWithUnsavedChanges.some((store) => store !== givenUp);
  return isEdited ? 'SOFT' : 'HARD';
}
