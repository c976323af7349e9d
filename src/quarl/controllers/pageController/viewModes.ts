/*
 * Switches a page's record between read and write mode. Both directions return early unless the
 * dialog is in the mode to be left, and otherwise send the change through performRequest.
 */
import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { performRequest } from './performRequest';
import { requireStore } from './requireStore';

export async function openReadMode(page: DialogPageProps) {
  if (!page.dialogStore.dialog.isWriteMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToReadTitle;
  // The store's kind is checked inside the callback, so a wrong one fails as part of the request,
  // not before it.
  await performRequest(page, () => detailsOf(page).openReadMode(), { title, type: 'HARD' });
}

export async function openWriteMode(page: DialogPageProps) {
  if (!page.dialogStore.dialog.isReadMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToWriteTitle;
  await performRequest(page, () => detailsOf(page).openWriteMode(), { title, type: 'HARD' });
}

export function toggleViewMode(page: DialogPageProps) {
  // A dialog in neither mode goes to openWriteMode, which then returns without a request.
  return page.dialogStore.dialog.isWriteMode ? openReadMode(page) : openWriteMode(page);
}

const detailsOf = ({ dialogStore }: DialogPageProps) => requireStore(dialogStore, DetailsDialogStore);
