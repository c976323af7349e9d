import { runInAction } from 'mobx';
import { constants } from '@/core/constants';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import type { SortValue } from '@/core/stores/dialogs/SortValue';
import type { UiStore } from '@/core/stores/UiStore';
import { isRefusal } from '@/sdk';
import { tellOfDeletedRows } from './pageController/lostEdits';
import { withDoubt } from './pageController/unseenActions';
import { reportSearchFailure, type SearchArguments } from './reportSearchFailure';

interface OfList {
  listDialogStore: ListDialogStore;
}

interface WithSortTerms {
  sortTerms: readonly Pick<SortValue, 'name' | 'isAscending'>[];
}

interface SubmitArguments extends SearchArguments {
  /** When given, the list's rows are marked as loading. */
  uiStore?: UiStore;
}

/** Runs the search of a list. It is the server that filters and sorts; the list is read again afterwards. */
export const searchController = {
  openQuickSearch,
  openSearchForm,
  isPropertyNameFiltered,
  setSortTerms,
  getSortTerms,
  submitSortTerms,
  submitChanges,

  // For documents and products that build on this; nothing here calls these.
  getSearchDialogStore: (listDialogStore: ListDialogStore) => listDialogStore.searchDialogStore,
  getSearchFormDialogStore: (listDialogStore: ListDialogStore) => listDialogStore.searchDialogFormStore,
  clearSearchValues: ({ listDialogStore }: OfList) => listDialogStore.searchDialogStore?.clearSearchValues(),
  clearSortValues: ({ listDialogStore }: OfList) => listDialogStore.searchDialogStore?.clearSortValues(),
  setSearchKeyword: ({ listDialogStore, keyword }: OfList & { keyword: string }) =>
    listDialogStore.searchDialogStore?.setKeywordSearchValue(keyword),
};

/** Completes with the search dialog's store, or with nothing while it is being opened and after a failure. */
async function openQuickSearch(args: SearchArguments) {
  if (args.listDialogStore.getIsLoadingSearchStore()) return undefined;
  try {
    return await openSearchDialog(args.listDialogStore);
  } catch (err) {
    reportSearchFailure(args, err, 'SOFT');
    return undefined;
  }
}

/** Over another tab, to which the user has turned on a slow line, it would pass for that list's. */
async function openSearchForm(args: SearchArguments) {
  const { listDialogStore: list } = args;
  const tab = tabAround(list);
  const search = await openQuickSearch(args);
  if (search && tabAround(list) === tab) list.setSearchFormOpen(true);
  return search;
}

const tabAround = ({ parentDialogStore: form }: ListDialogStore) =>
  form instanceof FormDialogStore ? form.tabSingleDialogId : null;

function isPropertyNameFiltered({ listDialogStore, propertyName }: OfList & { propertyName: string }) {
  const value = listDialogStore.searchDialogStore?.getSearchValuePropertyForName(propertyName)?.value;
  return (value ?? '') !== '';
}

function setSortTerms({ listDialogStore: { searchDialogStore: search }, sortTerms }: OfList & WithSortTerms) {
  if (!search) return;
  runInAction(() => {
    search.clearSortValues();
    for (const [position, { name, isAscending }] of sortTerms.entries()) {
      if (isAscending) search.setAscending(name, position);
      else search.setDescending(name, position);
    }
  });
}

function getSortTerms({ listDialogStore: { searchDialogStore, dialog } }: OfList) {
  return (searchDialogStore?.sortValues ?? []).map((term) => ({
    ...term,
    label: dialog.view.getColumnAt(term.name)?.heading || term.name,
  }));
}

/** Opens the search dialog when it must: nobody has searched yet, or its record could not be read. */
async function submitSortTerms(args: SubmitArguments & WithSortTerms) {
  if (!args.listDialogStore.searchDialogStore?.record && !(await openQuickSearch(args))) return undefined;
  setSortTerms(args);
  return submitChanges(args);
}

/** Completes when the search is ready for the next one. The submission lasts until the list has its records too. */
async function submitChanges(args: SubmitArguments) {
  const { listDialogStore, uiStore } = args;
  const search = listDialogStore.searchDialogStore;
  if (!search || search.submitInProgress) return search ?? undefined;

  const setSubmitting = (flag: boolean) => {
    search.setSubmitInProgress(flag);
    uiStore?.setValueForUIObject(listDialogStore.dialog.id, constants.ui.LIST_ROWS_LOADING, flag, false);
  };
  setSubmitting(true);
  try {
    await search.submitSearch();
  } catch (err) {
    // The server may have taken it. From the next refresh on, the rows that it hides would pass for gone.
    reportSearchFailure(args, isRefusal(err) ? err : withDoubt(err), 'SOFT');
    setSubmitting(false);
    return undefined;
  }
  // Whoever has corrected the keyword meanwhile would take what the list shows for the answer to that.
  if (!search.hasUnsavedChanges) listDialogStore.setSearchFormOpen(false);

  // Side by side: the user waits for the records, and need not wait for the two requests of the search dialog first.
  const querying = queryAgain(listDialogStore).then(() => tellOfDeletedRows(listDialogStore, args.onError));
  const reopening = reopen(listDialogStore, search);
  // Told only when the search dialog is ready, too, the old rows would pass for what was found until then.
  // The server has taken the search: the next refresh brings what it finds.
  querying.catch((err: unknown) => reportSearchFailure(args, withDoubt(err), 'SOFT'));
  void Promise.allSettled([querying, reopening]).then(([query, reopened]) => {
    if (query.status === 'fulfilled' && reopened.status === 'rejected')
      reportSearchFailure(args, reopened.reason, 'SOFT');
    setSubmitting(false);
  });
  return reopening.catch(() => undefined);
}

/** A refresh that is under way was asked for before the search, and may hang for minutes on a bad line. */
function queryAgain(list: ListDialogStore) {
  list.returnToTop();
  // That of a timer does not show, and the old rows would pass for what was found.
  list.setRefreshTriggerByTimer(false);
  // Any of the loaded rows may be ticked.
  return list.resetList(null, list.overrideInitialPageSize || list.rowsToReload);
}

/** A server may also end the search dialog with its submission. */
async function reopen(list: ListDialogStore, search: SearchDialogStore) {
  if (search.isDestroyed) return openSearchDialog(list);
  await unlessReplaced(list, search, async () => {
    await search.reopenSearch();
    await search.readRecord();
  });
  return search;
}

/** The user may open a new search form meanwhile, which releases this one. */
async function unlessReplaced(list: ListDialogStore, search: SearchDialogStore, work: () => Promise<void>) {
  try {
    await work();
  } catch (error) {
    if (list.searchDialogStore === search) throw error;
  }
}

/** What a failed submission left unsent moves into the new dialog that a server may open. */
async function openSearchDialog(list: ListDialogStore) {
  const unsent = list.searchDialogStore?.edits ?? [];
  await list.getOrOpenSearchDialogFormStore();
  const search = list.searchDialogStore;
  if (!search) throw new Error('The search form holds no search dialog');
  await unlessReplaced(list, search, () => search.readRecord());
  for (const { name, value } of unsent) search.setSearchValue(name, value);
  return search;
}
