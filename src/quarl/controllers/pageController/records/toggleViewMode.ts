/*
 * Switches on isWriteMode alone; openWriteMode still declines a dialog that is not in read mode.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { openReadMode } from './openReadMode';
import { openWriteMode } from './openWriteMode';

export function toggleViewMode(page: DialogPageProps) {
  return page.dialogStore.dialog.isWriteMode ? openReadMode(page) : openWriteMode(page);
}
