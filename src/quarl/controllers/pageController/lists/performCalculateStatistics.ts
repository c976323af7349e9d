/*
 * Gets the statistics form of a list and turns a failure into a report instead of a rejection.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReportingArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { hardUnlessEdited } from '@/quarl/controllers/pageController/records/hardUnlessEdited';

export async function performCalculateStatistics({ dialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    await dialogStore.getOrOpenCalculateStatisticsFormStore();
  } catch (err) {
    const title = serviceFactory.lang.dialog.errors.failedToFetchCalculateStatistics;
    // How hard the failure is gets decided only now, by the state of the store after the attempt.
    onError({ title, err, type: hardUnlessEdited(dialogStore) });
  }
}
