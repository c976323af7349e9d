/*
 * Refreshes a list through awaitRead; the callback looks at isListInitialized only when asked, not
 * before the read.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from './ActionArguments';
import { awaitRead } from './awaitRead';

export function performRefreshList(args: ReadArguments<ListDialogStore>) {
  return awaitRead(args, args.dialogStore.refreshList(), () => !args.dialogStore.isListInitialized);
}
