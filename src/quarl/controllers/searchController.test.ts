/*
 * Runs `searchController` against a sample server with a list of 120 meters, mostly to see what
 * happens when requests fail, hang or overlap. A submission writes the search record, then reads
 * the list and reopens the search dialog side by side, and the tests cut or hold single requests
 * to stop it at a chosen point. `openSearch` brings the list to the state they start from. Its
 * `submit` waits for the whole submission, whereas a direct `submitChanges` may complete before
 * the rows are there.
 */
import { when } from 'mobx';
import type { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { Brisvane, messageOf } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { meterList } from '@test/fixtures/meterDialogs';
import { settle } from '@test/time/settle';
import { searchController } from './searchController';

async function openSearch() {
  const { store, server, onError } = await openDialog<ListDialogStore>(meterList(120));
  await store.resetList();
  const args = { listDialogStore: store, onError };
  const search = (await searchController.openSearchForm(args))!;
  const submit = async () => {
    // This completes once the search dialog is ready again, which can be before the list has its
    // records. Waiting for the flag as well makes it sure that the rows, or their failure, have
    // arrived.
    await searchController.submitChanges(args);
    await when(() => !search.submitInProgress);
  };
  return { store, server, onError, args, search, submit };
}

const readingsOf = ({ records }: ListDialogStore) => records.map((record) => record.propAtName('reading')?.value);

test('filter, keyword and order reach the server once, and the search is ready for the next', async () => {
  const { store, server, args, search, submit } = await openSearch();
  search.setSearchValue('reading', '100');
  search.setSearchValueOperation('reading', 'Greater Than');
  searchController.setSearchKeyword({ ...args, keyword: '9' });
  searchController.setSortTerms({ ...args, sortTerms: [{ name: 'reading', isAscending: false }] });

  // The flag is set before the first request is awaited, so the second call finds a submission in
  // progress and returns without a PUT of its own.
  await Promise.all([submit(), submit()]);
  expect(server.requests('PUT record')).toHaveLength(1);
  // Of the readings above 100, 109 and 119 contain a 9, and the descending order puts 119 first.
  expect(readingsOf(store)).toEqual([119, 109]);
  expect(search.isSearchFormOpen).toBe(false);
  expect(searchController.isPropertyNameFiltered({ ...args, propertyName: 'reading' })).toBe(true);

  searchController.clearSearchValues(args);
  await submit();
  // Clearing the search values leaves the sort terms alone: with the filter gone the list starts
  // at 119 and 118, still descending.
  expect(readingsOf(store).slice(0, 2)).toEqual([119, 118]);
  expect(searchController.getSortTerms(args)).toEqual([
    { name: 'reading', label: 'Reading', isAscending: false, priority: 0 },
  ]);
});

// The rows tell how far the submission came. Without the PUT or without the list's own read, the
// 50 rows loaded before stay; when just the search dialog's record is lost, the list already shows
// the 1 row found.
test.each([
  { lost: 'PUT record', keyword: '119', rows: 50 },
  { lost: 'POST records', keyword: '119', rows: 50 },
  { lost: 'GET record', keyword: '119', rows: 1 },
])('a submission that loses $lost is reported, and can be repeated', async ({ lost, keyword, rows }) => {
  const { store, server, onError, search, submit } = await openSearch();
  search.setKeywordSearchValue('119');
  server.faults.cut(lost);

  await submit();
  expect(onError.mock.calls).toMatchObject([[{ type: 'SOFT' }]]);
  expect(search.getKeywordSearchValueProperty()?.value).toBe(keyword);
  expect(store.records).toHaveLength(rows);

  // A second submission gets through only if the failed one has taken back its in-progress flag.
  search.setKeywordSearchValue('118');
  await submit();
  expect(readingsOf(store)).toEqual([118]);
});

test('a second opening during the first does nothing; a later one releases the form before it', async () => {
  const { server, args } = await openSearch();
  // The second call meets an opening that is under way and completes with `undefined`. A quick
  // search does not show the form, hence the false for the first.
  const [first, second] = await Promise.all([1, 2].map(() => searchController.openQuickSearch(args)));
  expect([first?.isSearchFormOpen, second]).toEqual([false, undefined]);
  expect(server.openDialogs).toEqual(['MetersForm', 'MetersSearchForm']);
});

test('a column is sorted by without losing the search whose record could not be read', async () => {
  const { store, server, args, search, submit } = await openSearch();
  search.setKeywordSearchValue('11');
  await submit();
  server.faults.cut('GET record');
  // This read fails and leaves the search without a record. `submitSortTerms` takes that as a sign
  // to open the search again before it sets the order, and the keyword 11 must still be in what it
  // then writes.
  await searchController.openQuickSearch(args);
  await searchController.submitSortTerms({ ...args, sortTerms: [{ name: 'reading', isAscending: false }] });
  await when(() => !store.searchDialogStore?.submitInProgress);
  const { properties } = server.requests('PUT record').at(-1)!.body as { properties: object[] };
  expect(properties).toContainEqual(expect.objectContaining({ name: 'keyword', value: '11' }));
});

test('a column that is sorted by while the search is still being read reports no failure', async () => {
  const { store, server, onError, args } = await openSearch();
  const release = server.faults.hold('GET record');
  const opening = searchController.openQuickSearch(args);
  // Waits until the record is really being read, so that the sort finds a search store that has no
  // record yet.
  await when(() => store.searchDialogStore?.readInProgress === true);
  const sorting = searchController.submitSortTerms({ ...args, sortTerms: [{ name: 'reading', isAscending: false }] });
  await settle();
  release();
  await Promise.all([opening, sorting]);
  await when(() => !store.searchDialogStore?.submitInProgress);
  expect(onError).not.toHaveBeenCalled();
  expect(readingsOf(store)[0]).toBe(119);
});

test('a form that is opened before the last submission has ended stays open', async () => {
  const { store, server, onError, args, submit } = await openSearch();
  // Holds the submission at the reading of the search record, after it has closed the form. Its
  // late end must neither close the form opened meanwhile nor report a failure for the search that
  // was replaced.
  const release = server.faults.hold('GET record');
  const submitting = submit();
  await settle();
  await searchController.openSearchForm(args);
  release();
  await submitting;
  expect(onError).not.toHaveBeenCalled();
  expect(store.searchDialogStore?.isSearchFormOpen).toBe(true);
});

test('a form that comes after the user has turned to another tab does not open over the list there', async () => {
  const { store, args } = await openSearch();
  const opening = searchController.openSearchForm(args);
  // Runs while the opening is still pending. The tab noted at the start then differs from the one
  // found afterwards, so the search is returned but its form is not shown.
  (store.parentDialogStore as FormDialogStore).setTabSingleDialogId('the next');
  expect((await opening)?.isSearchFormOpen).toBe(false);
});

test('a form whose keyword is corrected during its submission stays open, and can be submitted again', async () => {
  const { store, server, search, submit } = await openSearch();
  search.setKeywordSearchValue('118');
  const release = server.faults.hold('PUT record');
  const submitting = submit();
  await settle();
  // The keyword changes after 118 was sent, so the search has unsaved changes when the answer
  // comes. Closing the form then would make the rows for 118 look like the answer to 119.
  search.setKeywordSearchValue('119');
  release();
  await submitting;
  expect(search.isSearchFormOpen).toBe(true);
  await submit();
  expect([readingsOf(store), search.isSearchFormOpen]).toEqual([[119], false]);
});

test('what is found shows, though an older refresh of the list still hangs', async () => {
  const { store, server, args, search } = await openSearch();
  // Catches the request of the older refresh; the one that the search sends goes through, which is
  // why 118 can show before the release.
  const release = server.faults.hold('POST records');
  const refreshing = store.refreshList();
  await settle();
  search.setKeywordSearchValue('118');
  await searchController.submitChanges(args);
  await settle();
  expect(readingsOf(store)).toEqual([118]);
  release();
  await refreshing;
  // The older answer arrives last and must not put its unfiltered rows over the ones found.
  expect(readingsOf(store)).toEqual([118]);
});

test('rows that could not be searched are told while the search form is still being made ready', async () => {
  const { server, onError, search, submit } = await openSearch();
  search.setKeywordSearchValue('119');
  server.faults.cut('POST records');
  // Keeps the search dialog from becoming ready, so an error seen before the release was reported
  // without waiting for it.
  const release = server.faults.hold('PUT viewMode/*');
  const submission = submit();
  await settle();
  expect(onError.mock.calls).toMatchObject([[{ type: 'SOFT' }]]);
  release();
  await submission;
  // The end of the submission must not tell of the same failure again: a failed reopening is
  // reported there just when the list's read succeeded.
  expect(onError).toHaveBeenCalledTimes(1);
});

test('a new search keeps its keyword when the failed one before it is ready at last', async () => {
  const { store, server, args, search, submit } = await openSearch();
  server.faults.cut('POST records');
  const release = server.faults.hold('PUT viewMode/*');
  const submission = submit();
  await settle();
  // The old submission is still waiting for its view mode. The new form has a store and an
  // in-progress flag of its own, so it can be submitted regardless.
  const next = (await searchController.openSearchForm(args))!;
  next.setKeywordSearchValue('118');
  await searchController.submitChanges(args);
  release();
  await submission;
  expect([next !== search, readingsOf(store), next.getKeywordSearchValueProperty()?.value]).toEqual([
    true,
    [118],
    '118',
  ]);
});

test('a search shows that it is being read, though a timer was just reading the list', async () => {
  const { store, server, args } = await openSearch();
  // Two requests are held, the timer's refresh and the search's own read, so the list is still
  // loading when the flags are checked.
  const release = server.faults.hold('POST records', { times: 2 });
  store.setRefreshTriggerByTimer(true);
  const refreshing = store.refreshList();
  await searchController.submitChanges(args);
  // `queryAgain` takes back the timer mark before it reads; with the mark left on, the old rows
  // would stand there with no sign of loading.
  expect(store).toMatchObject({ refreshInProgress: true, isRefreshTriggeredByTimer: false });
  release();
  await refreshing;
});

test.each([
  { outcome: 'lost', rows: 1 },
  { outcome: 'refused', rows: 50 },
  { outcome: 'taken, but not its rows', rows: 1 },
])('whether a search may hold all the same is told when it was $outcome', async ({ outcome, rows }) => {
  const { store, server, onError, search, submit } = await openSearch();
  search.setKeywordSearchValue('119');
  // Here the server takes the search and just its answer goes missing, so the refresh below brings
  // 1 row although the submission failed. A refusal leaves the search unapplied and the refresh
  // brings 50.
  if (outcome === 'lost') server.faults.lose('PUT record');
  else if (outcome === 'refused') server.faults.refuse('PUT record', 'No');
  else server.faults.cut('POST records');
  await submit();
  await store.refreshList();
  expect(store.records).toHaveLength(rows);
  // The doubt must be told exactly when the server does hold the search, which the single row
  // proves.
  expect(messageOf(onError.mock.lastCall![0].err).includes('may have been done')).toBe(rows === 1);
  expect(search.getKeywordSearchValueProperty()?.value).toBe('119');
});

test('what a failed submission left unsent stands in the next form', async () => {
  const { store, server, args, search, submit } = await openSearch();
  search.setKeywordSearchValue('9');
  search.setDescending('reading', 0);
  server.faults.cut('PUT record');
  await submit();
  await searchController.openSearchForm(args);
  await searchController.submitChanges(args);
  await when(() => !store.searchDialogStore?.submitInProgress);
  // Both edits have moved over: 119 and 109 contain the keyword 9, and without the descending
  // order the list would not begin with its highest match.
  expect(readingsOf(store).slice(0, 2)).toEqual([119, 109]);
});

test('a search that hangs holds up neither a logout nor "Go Offline", as a save does', async () => {
  const { server, search, submit } = await openSearch();
  search.setKeywordSearchValue('9');
  const release = server.faults.hold('PUT record');
  const submitting = submit();
  await when(() => search.writeInProgress);
  await Brisvane.finishSaves();
  // The write is still held here, so `finishSaves` has completed without waiting for it.
  expect(search.writeInProgress).toBe(true);
  release();
  await submitting;
});
