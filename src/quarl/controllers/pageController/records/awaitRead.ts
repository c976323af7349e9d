import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ReadArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { hardUnlessEdited } from './hardUnlessEdited';

/** Reports a failure. That of a first read is always hard: there is nothing to show in its place. */
export async function awaitRead(
  { dialogStore, title, onError }: ReadArguments<DialogStore>,
  read: Promise<unknown>,
  isFirstRead = () => false,
) {
  try {
    await read;
  } catch (err) {
    const type = isFirstRead() ? 'HARD' : hardUnlessEdited(dialogStore);
    // The page stays, and only a flag that rises anew makes it read again.
    if (type === 'SOFT') dialogStore.setIsRefreshNeeded(false);
    onError({ title, err, type });
  }
}
