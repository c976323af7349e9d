/*
 * Resets a list through awaitRead, passing recordId on as it comes, so the store must cope with
 * null and undefined.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from './ActionArguments';
import { awaitRead } from './awaitRead';

export function performResetList(args: ReadArguments<ListDialogStore> & { recordId?: string | null }) {
  return awaitRead(args, args.dialogStore.resetList(args.recordId), () => !args.dialogStore.isListInitialized);
}
