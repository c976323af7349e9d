import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ReadArguments } from './ActionArguments';

/** Reports a failure. A hard error takes the place of the page, which must not happen to one that holds unsaved edits. */
export async function awaitRead(
  { dialogStore, title, onError }: ReadArguments<DialogStore>,
  read: Promise<unknown>,
  isFirstRead = () => false,
) {
  try {
    await read;
  } catch (err) {
    const isSoft = !isFirstRead() && dialogStore.getRootDialogStore().storesWithUnsavedChanges.length > 0;
    // The page stays, and only a flag that rises anew makes it read again.
    if (isSoft) dialogStore.setIsRefreshNeeded(false);
    onError({ title, err, type: isSoft ? 'SOFT' : 'HARD' });
  }
}
