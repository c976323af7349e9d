/*
 * Takes a details dialog from read to write mode by a request, and does nothing for one that is
 * not in read mode.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { performRequest } from '@/quarl/controllers/pageController/requests/performRequest';
import { requireStore } from '@/quarl/controllers/pageController/requireStore';
import { hardUnlessEdited } from './hardUnlessEdited';

export async function openWriteMode(page: DialogPageProps) {
  const { dialogStore, onError } = page;
  if (!dialogStore.dialog.isReadMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToWriteTitle;
  // Nothing is being given up here, so unsaved edits in any store of the page, this one included,
  // make a failure soft.
  await performRequest(
    page,
    () => requireStore(dialogStore, DetailsDialogStore).openWriteMode(),
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore) }),
  );
}
