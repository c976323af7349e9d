import { reportSearchFailure, type SearchArguments } from './reportSearchFailure';

/** Runs the search of a list. */
export const searchController = { openSearchForm };

/** Completes with the search dialog's store, or with nothing while it is being opened and after a failure. */
async function openSearchForm(args: SearchArguments) {
  const { listDialogStore } = args;
  if (listDialogStore.getIsLoadingSearchStore()) return undefined;
  try {
    await listDialogStore.getOrOpenSearchDialogFormStore();
    const { searchDialogStore } = listDialogStore;
    if (!searchDialogStore) throw new Error('The search form holds no search dialog');
    await searchDialogStore.readRecord();
    listDialogStore.setSearchFormOpen(true);
    return searchDialogStore;
  } catch (err) {
    reportSearchFailure(args, err, 'SOFT');
    return undefined;
  }
}
