/*
 * Takes a dialog from write mode back to read mode through performRequest, does nothing outside
 * write mode, and passes a fixed title and type 'HARD' in place of an error handler.
 */
import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { performRequest } from './performRequest';
import { requireStore } from './requireStore';

export async function openReadMode(page: DialogPageProps) {
  if (!page.dialogStore.dialog.isWriteMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToReadTitle;
  await performRequest(page, () => requireStore(page.dialogStore, DetailsDialogStore).openReadMode(), {
    title,
    type: 'HARD',
  });
}
