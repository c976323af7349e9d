/*
 * Takes a dialog from read mode to write mode and does nothing outside read mode; requireStore
 * runs inside the request, and hardUnlessEdited judges the edits when a failure arrives, not when
 * the user presses.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { hardUnlessEdited } from './hardUnlessEdited';
import { performRequest } from './performRequest';
import { requireStore } from './requireStore';

export async function openWriteMode(page: DialogPageProps) {
  const { dialogStore, onError } = page;
  if (!dialogStore.dialog.isReadMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToWriteTitle;
  await performRequest(
    page,
    () => requireStore(dialogStore, DetailsDialogStore).openWriteMode(),
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore) }),
  );
}
