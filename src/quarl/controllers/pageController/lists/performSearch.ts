/*
 * Opens the search form for a list and reports a failure as a hard one.
 */
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { ReportingArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { reportSearchFailure } from '@/quarl/controllers/reportSearchFailure';
import { searchController } from '@/quarl/controllers/searchController';

export async function performSearch({ dialogStore: listDialogStore, onError }: ReportingArguments<ListDialogStore>) {
  try {
    // The `await` is needed: without it a rejection would go past the catch below to the caller.
    return await searchController.openSearchForm({ listDialogStore, onError });
  } catch (err) {
    return reportSearchFailure({ listDialogStore, onError }, err, 'HARD');
  }
}
