/*
 * Refreshes a dialog under the page's busy overlay, with awaitRead to report a failure. Without a
 * first-read check, only unsaved edits decide how hard that failure is.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { whileBusy } from '@/quarl/controllers/pageController/requests/whileBusy';
import { awaitRead } from './awaitRead';

export function refreshDialog(page: Omit<DialogPageProps, 'onTransition'>) {
  const { loadingStatus, dialog } = serviceFactory.lang;
  const refresh = whileBusy(page, { loadingText: loadingStatus.processingRequest }, () => page.dialogStore.refresh());
  return awaitRead({ ...page, title: dialog.errors.errorChangingToReadTitle }, refresh);
}
