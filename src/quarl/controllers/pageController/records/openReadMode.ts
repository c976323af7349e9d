/*
 * Takes a details dialog from write to read mode by a request, and does nothing for one that is
 * not in write mode.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { hardUnlessEdited } from './hardUnlessEdited';
import { performRequest } from '@/quarl/controllers/pageController/requests/performRequest';
import { requireStore } from '@/quarl/controllers/pageController/requireStore';

export async function openReadMode(page: DialogPageProps) {
  const { dialogStore, onError } = page;
  if (!dialogStore.dialog.isWriteMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToReadTitle;
  // The store is also passed as the one given up: its own edits are being cancelled, so only those
  // of other stores make a failure soft.
  await performRequest(
    page,
    () => requireStore(dialogStore, DetailsDialogStore).openReadMode(),
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore, dialogStore), isFailedCancel: true }),
  );
}
