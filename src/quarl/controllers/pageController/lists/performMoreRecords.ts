/*
 * Reads further rows of a list. Where none are left, or a query is still under way, the call ends
 * quietly without a report.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReadArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { awaitRead } from '@/quarl/controllers/pageController/records/awaitRead';

export async function performMoreRecords(args: ReadArguments<ListDialogStore>) {
  const { dialogStore } = args;
  if (!dialogStore.hasMoreRecords() || dialogStore.queryInProgress) return;
  await awaitRead(args, dialogStore.moreRecords(), () => !dialogStore.isListInitialized);
}
