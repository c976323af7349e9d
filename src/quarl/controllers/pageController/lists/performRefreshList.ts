/*
 * Reads a list again and leaves a failure to `awaitRead`, which asks the callback whether the list
 * is initialized by then.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { awaitRead } from '@/quarl/controllers/pageController/records/awaitRead';

export function performRefreshList(args: ReadArguments<ListDialogStore>) {
  return awaitRead(args, args.dialogStore.refreshList(), () => !args.dialogStore.isListInitialized);
}
