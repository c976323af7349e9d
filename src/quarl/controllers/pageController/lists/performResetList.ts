/*
 * Resets a list, passing on a record id that may be absent or null, and has `awaitRead` report a
 * failure.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { awaitRead } from '@/quarl/controllers/pageController/records/awaitRead';

export function performResetList(args: ReadArguments<ListDialogStore> & { recordId?: string | null }) {
  return awaitRead(args, args.dialogStore.resetList(args.recordId), () => !args.dialogStore.isListInitialized);
}
