import { serviceFactory } from '@/core/services/serviceFactory';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReportingArguments } from './ActionArguments';

export async function performCalculateStatistics({ dialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    await dialogStore.getOrOpenCalculateStatisticsFormStore();
  } catch (err) {
    onError({ title: serviceFactory.lang.dialog.errors.failedToFetchCalculateStatistics, err, type: 'HARD' });
  }
}
