import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { performRequest } from './performRequest';
import { requireStore } from './requireStore';

export async function openWriteMode(page: DialogPageProps) {
  if (!page.dialogStore.dialog.isReadMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToWriteTitle;
  await performRequest(page, () => requireStore(page.dialogStore, DetailsDialogStore).openWriteMode(), {
    title,
    type: 'HARD',
  });
}
