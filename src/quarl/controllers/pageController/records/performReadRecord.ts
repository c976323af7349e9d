/*
 * Reads a record through awaitRead; a failure while the store still has no record counts as that
 * of a first read.
 */
import type { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { ReadArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { awaitRead } from './awaitRead';

export function performReadRecord(args: ReadArguments<DetailsDialogStore>) {
  return awaitRead(args, args.dialogStore.readRecord(), () => !args.dialogStore.record);
}
