/*
 * Hands the clipboard service a fresh array of ids, which is empty for null or undefined.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';

export async function performClipboardCopy(dialogStore: DialogStore, recordIds?: readonly string[] | null) {
  await serviceFactory.clipboard.performClipboardCopy(dialogStore, [...(recordIds ?? [])]);
}
