/*
 * Asks the list's store for its statistics form and turns a rejection into an error report, which
 * hardUnlessEdited grades by whether the page holds unsaved edits.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReportingArguments } from './ActionArguments';
import { hardUnlessEdited } from './hardUnlessEdited';

export async function performCalculateStatistics({ dialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    await dialogStore.getOrOpenCalculateStatisticsFormStore();
  } catch (err) {
    const title = serviceFactory.lang.dialog.errors.failedToFetchCalculateStatistics;
    onError({ title, err, type: hardUnlessEdited(dialogStore) });
  }
}
