/*
 * The tests run a real list store against a sample server in the same process, so each expectation
 * covers store, dialog and requests together. The rows that `declared.rows()` returns are the
 * server's own: changing them in place plays the part of another user, and the store learns of it
 * at its next read. Requests can be held, cut or refused through `server.faults`, and counted in
 * the server's log, which shows how often and for how much the store asked. A page here has 50
 * rows, which the row counts below rely on. Most orders of calls matter, since a hold has to be
 * set before the read that it is to catch.
 */
import { autorun } from 'mobx';
import { listHelper } from '@/core/listHelper';
import { rootStore } from '@/core/stores/rootStore';
import { Brisvane } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meterList } from '@test/fixtures/meterDialogs';
import { holdAnswer } from '@test/server/serveInProcess';
import { settle } from '@test/time/settle';
import { field, Refusal } from '../../../../sample-server/declare';
import type { ListDialogStore } from './ListDialogStore';

afterAll(resetDevice);

test('a refresh keeps the pages that were loaded, and the selection of the records that remain', async () => {
  const declared = meterList(120);
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  await store.moreRecords();
  store.setRecordSelectionState('M-0', true);
  store.setRecordSelectionState('M-70', true);

  // Two pages are loaded, so the refresh asks for 100 rows and gets M-1 to M-100. The ticked M-0
  // is not among them, and `readOnForTicked` fetches another page, which reaches the end of the
  // list at 119.
  declared.rows().shift();
  await store.refreshList();

  // The missing row was looked for further down.
  expect(store.records).toHaveLength(119);
  expect(store.selectedRecords).toEqual({ 'M-70': true });
});

// The refresh asks for 50 rows, and then reads on for missing ticked ones, but for two pages at
// most. With 60 new rows the second page holds N-50 to N-59 and M-0 to M-39, so both ticks are
// found. With 200 new ones all three pages hold new rows only, and the ticks are given up.
test.each([
  { added: 60, ticked: ['M-0', 'M-3'], pages: 2 },
  { added: 200, ticked: [], pages: 3 },
])('when $added new rows come in above them, of the ticked rows $ticked stay ticked', async (row) => {
  const declared = meterList(60);
  const { store, server } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  for (const id of ['M-0', 'M-3']) store.setRecordSelectionState(id, true);
  // Emptied after the first read, so that only the requests of the refresh are counted.
  server.log.length = 0;

  declared.rows().unshift(...Array.from({ length: row.added }, (_, index) => ({ id: `N-${index}`, reading: 0 })));
  await store.refreshList();

  expect(store.selectedIds).toEqual(row.ticked);
  expect(server.requests('POST records')).toHaveLength(row.pages);
});

test('rows stay ticked though newer refreshes overtake the page that would bring them', async () => {
  const declared = meterList(60);
  const { store, server } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  store.setRecordSelectionState('M-3', true);
  declared.rows().unshift(...Array.from({ length: 60 }, (_, index) => ({ id: `N-${index}`, reading: 0 })));

  const reads = [];
  let release = () => {};
  // Each round lets the first page through, which holds N-0 to N-49, and holds the second, where
  // M-3 would be. The next reset then overtakes it. An overtaken query must not untick M-3, which
  // is why `deselectGone` does nothing while any query is still running.
  for (let time = 0; time < 3; time++) {
    release = server.faults.hold('POST records', { skip: 1 });
    reads.push(store.resetList());
    await settle();
  }
  release();
  await Promise.all(reads);
  expect(store.selectedIds).toEqual(['M-3']);
});

test('what an action has taken off the list is not selected for the next one while the list is still being read', async () => {
  const declared = meterList(260);
  const { store, server } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  // This hold catches the next page and is not released: `moreRecords` has to end because the
  // refresh overtakes it.
  server.faults.hold('POST records');
  const reads = [store.moreRecords()];
  await settle();
  store.setRecordSelectionState('M-3', true);
  declared.rows().splice(3, 1);

  // The refresh gets its 100 rows, without M-3, but then reads on for that ticked row and is held
  // there. This is the moment in which the new rows show while M-3 is still ticked in the
  // selection store.
  const release = server.faults.hold('POST records', { skip: 1 });
  reads.push(store.refreshList());
  await reads[0];
  store.setRecordSelectionState('M-5', true);
  expect(store.records.map(({ id }) => id)).not.toContain('M-3');
  // `selectedIds` leaves out ticked rows that are not in the list, so an action gets M-5 alone
  // even before the query has ended.
  expect(store.selectedIds).toEqual(['M-5']);
  release();
  await Promise.all(reads);
});

test('the selected ids keep their order: that of the selecting, and after a query that of the list', async () => {
  const declared = meterList(0);
  // A plain object would give integer-like keys in ascending order, as 7, 12, 30. With these ids,
  // neither expected order could come from such an object by chance.
  declared.rows().push({ id: '30' }, { id: '7' }, { id: '12' });
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  for (const id of ['12', '7']) store.setRecordSelectionState(id, true);
  expect(listHelper.getSelectedAsArray(rootStore.uiStore, store)).toEqual(['12', '7']);
  store.setRecordSelectionState('30', true);
  await store.refreshList();
  expect(listHelper.getSelectedAsArray(rootStore.uiStore, store)).toEqual(['30', '7', '12']);
});

test('after a failed write only the edits that were saved are gone', async () => {
  const check = ({ id }: { id: string }) => {
    if (id === 'M-1') throw new Refusal('Locked');
  };
  const { store, server } = await openDialog<ListDialogStore>(meterList(2, { isEditable: true, check }));
  await store.resetList();
  for (const record of store.records) store.setPropertyValue('reading', '7', record);

  // A cut connection names no refused records, so nothing is known to be saved and both edits
  // stay.
  server.faults.cut('PUT records');
  await expect(store.writeRecord()).rejects.toBeDefined();
  expect(store.propBuffer.size).toBe(2);

  // This time the server answers and refuses M-1 by name, so the edit of M-0 counts as saved and
  // ends.
  await expect(store.writeRecord()).rejects.toBeDefined();
  expect(store).toMatchObject({ errorRecordIds: ['M-1'], isRefreshNeeded: true });
  await store.refreshList();
  // The number 7 is what the server stored for M-0; the string is the edit of M-1, still as it was
  // typed.
  expect(store.records.map((record) => store.getProperty(record, 'reading')?.value)).toEqual([7, '7']);
});

// Edits are given up only if the refused row is surely deleted. A list with further pages, or one
// that a search narrows, may merely not show it. The last case destroys the search form by
// changing the view, and `wasFiltered` must remember the search from then on.
test.each([
  { of: 'the whole list', rows: 3, keyword: '', lost: ['1: Reading "7"'] },
  { of: 'its first page', rows: 60, keyword: '', lost: [] },
  { of: 'a search', rows: 3, keyword: '2', lost: [] },
  { of: 'a search in another view', rows: 3, keyword: '2', otherViews: [{ id: 'Short', name: 'Short' }], lost: [] },
])('a refused row that is missing from $of loses $lost', async ({ rows, keyword, otherViews, lost }) => {
  const check = ({ id }: { id: string }) => {
    if (id === 'M-1') throw new Refusal('There is no such row');
  };
  const declared = meterList(rows, { isEditable: true, check, otherViews });
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  await store.getOrOpenSearchDialogFormStore();
  const search = store.searchDialogStore!;
  await search.readRecord();
  for (const record of store.records.slice(0, 2)) store.setPropertyValue('reading', '7', record);
  // M-0 is saved and M-1 refused, which puts M-1 into `errorRecordIds`; only rows named there can
  // lose their edits later.
  await expect(store.writeRecord()).rejects.toBeDefined();

  search.setKeywordSearchValue(keyword);
  await search.submitSearch();
  if (otherViews) await store.openView(otherViews[0]);
  declared.rows().splice(1, 1);
  await store.refreshList();

  expect(store.takeLostLabels()).toEqual(lost);
  expect(store.hasUnsavedChanges).toBe(lost.length === 0);
});

test('edits that ended with their form are named with their rows once it is open again, and no longer stand in their rows', async () => {
  const { store, formStore } = await openDialog<ListDialogStore>(meterList(2, { isEditable: true }));
  await store.resetList();
  store.setPropertyValue('reading', '7', store.records[0]);
  store.setPropertyValue('reading', '8', store.records[1]);
  formStore.dialog.loseEdits();
  await formStore.refresh();
  // The number in front is the reading of the row as it was before the edit, taken from
  // `editedRows`, since the new value would not help to find the row.
  const lost = ['0: Reading "7"', '1: Reading "8"'];
  expect([formStore.takeLostLabels(), store.hasUnsavedChanges]).toEqual([lost, false]);
});

// `rowsToReload` takes the larger of loaded rows and page size, and adds one at the end of the
// list to notice growth: 30 rows give 50 + 1, 200 rows give 50 as more follow, and 120 rows in
// three pages give 120 + 1.
test.each([
  { count: 30, pages: 1, asked: 51 },
  { count: 200, pages: 1, asked: 50 },
  { count: 120, pages: 3, asked: 121 },
])('a refresh after $pages pages of $count records asks once for $asked', async ({ count, pages, asked }) => {
  const { store, server } = await openDialog<ListDialogStore>(meterList(count));
  await store.resetList();
  for (let page = 1; page < pages; page++) await store.moreRecords();
  server.log.length = 0;

  // The second call returns at once, because a refresh is running and nothing has raised the flag
  // for another.
  await Promise.all([store.refreshList(), store.refreshList()]);

  expect(server.requests('POST records')).toMatchObject([{ body: { fetchMaxRecords: asked } }]);
});

test('a refresh brings the rows of a next page that it overtakes: on a slow line a timer would drop each', async () => {
  const declared = meterList(120);
  const { store, server } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  const release = server.faults.hold('POST records');
  const paging = store.moreRecords();
  await settle();

  // While the next page is awaited, `awaitedRows` is 50 + 50, so the refresh asks for 100 rows
  // instead of the 50 that are loaded.
  declared.rows().reverse();
  await store.refreshList();
  await paging;
  release();

  expect(store.records.map(({ id }) => id)).toEqual(
    declared
      .rows()
      .slice(0, 100)
      .map(({ id }) => id),
  );
  expect(store.queryInProgress).toBe(false);
});

test('a list is read again at once when its form has been, though the former read hangs', async () => {
  const { store, formStore, server } = await openDialog<ListDialogStore>(meterList(2));
  const release = server.faults.hold('POST records');
  const reading = store.resetList();
  await settle();
  // When the list gets another dialog, `setDialog` ends the old scroller and the query starts over
  // on the new one. The promise of the first reset therefore resolves without the held answer.
  await formStore.refresh();
  await reading;
  expect(store.records).toHaveLength(2);
  release();
});

test('"Refresh" during a refresh is not lost', async () => {
  const { store, server } = await openDialog<ListDialogStore>(meterList(2));
  const reading = store.resetList();
  // This only raises a flag. The running query has to see it and read a second time before its
  // promise resolves.
  void store.refresh();
  await reading;
  expect(server.requests('POST records')).toHaveLength(2);
});

test('a row hears of nothing but its own selection, edits and record', async () => {
  const declared = meterList(120, { isEditable: true });
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  const [own, other] = store.records;
  const draw = jest.fn(() => [store.selectedRecords[own!.id], store.getProperty(own!, 'reading')]);
  const stop = autorun(draw);

  store.setRecordSelectionState(other!.id, true);
  store.setPropertyValue('reading', 5, other);
  await store.moreRecords();
  declared.rows()[1]!.reading = 77;
  await store.refreshList();
  // None of these steps touches what `draw` observes: the tick and the edit of the first row. A
  // list that was observed as a whole would have redrawn it each time.
  expect(draw).toHaveBeenCalledTimes(1);
  expect([store.records[0] === own, store.records[1] === other]).toEqual([true, false]);

  store.setRecordSelectionState(own!.id, true);
  expect(draw).toHaveBeenCalledTimes(2);
  stop();
});

test('what was saved shows before the list is read again, and a signature reaches its row', async () => {
  const fields = { reading: field.integer('Reading'), signed: field.signature('Signed') };
  const declared = meterList(2, { isEditable: true, fields });
  const { store, server } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  const record = store.records[1]!;
  store.setPropertyValue('reading', '7', record);
  store.setLargePropertyWithEncodedData('signed', 'AAAA', 'image/png', record);

  await store.writeRecord();
  // Nothing is left to save, so this call returns without a request.
  await store.writeRecord();

  expect(server.requests('PUT records')).toHaveLength(1);
  expect(store.records[1]?.propAtName('reading')?.value).toBe(7);
  expect(declared.rows().map(({ signed }) => Boolean(signed))).toEqual([false, true]);
});

test('a sign without a digit wipes no stored number, though its row is out of sight when the list is saved', async () => {
  const declared = meterList(2, { isEditable: true });
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  store.setPropertyValue('reading', '-', store.records[1]);
  // The cell goes on showing the sign, while the dialog was given the stored 1 to send in its
  // place.
  expect(store.getProperty({ id: 'M-1' }, 'reading')?.value).toBe('-');
  declared.rows().reverse();
  store.setPageSize(1);
  await store.resetList();
  await store.writeRecord();
  expect(declared.rows().map(({ reading }) => reading)).toEqual([1, 0]);
});

test('a query that a save has overtaken does not bring the old values back', async () => {
  const { store } = await openDialog<ListDialogStore>(meterList(1, { isEditable: true }));
  await store.resetList();
  const deliver = await holdAnswer(() => store.refreshList());
  // This server does not call for a reload.
  const putRecords = Brisvane.dialogApi.putRecords.bind(Brisvane.dialogApi);
  // `putRecords` was bound before the spy took its place, so the save still reaches the server;
  // only its answer becomes null.
  jest
    .spyOn(Brisvane.dialogApi, 'putRecords')
    .mockImplementationOnce((...sent) => putRecords(...sent).then(() => null));
  store.setPropertyValue('reading', '7', store.records[0]);
  await store.writeRecord();

  // The held answer still has the old reading. As the query was running when the save ended,
  // `forgetSaved` raised the refresh flag, and the query reads once more before it shows anything.
  await deliver();

  expect(store.getProperty({ id: 'M-0' }, 'reading')?.value).toBe(7);
});

test('a refused signature has saved no row: all edits stay', async () => {
  const fields = { reading: field.integer('Reading'), signed: field.signature('Signed') };
  const { store, server } = await openDialog<ListDialogStore>(meterList(2, { isEditable: true, fields }));
  await store.resetList();
  store.setPropertyValue('reading', '7', store.records[0]);
  store.setLargePropertyWithEncodedData('signed', 'AAAA', 'image/png', store.records[1]);
  server.faults.refuse('PUT record/signed', 'Too large', { children: [{ objectId: 'M-1' }] as never });

  await expect(store.writeRecord()).rejects.toBeDefined();

  // Only M-1 is named, yet the reading of M-0 stays too: `forgetSaved` drops just those edits that
  // the dialog itself no longer holds.
  expect([store.errorRecordIds, store.edits.map(({ name }) => name)]).toEqual([['M-1'], ['reading', 'signed']]);
});

test('a signature for a row that a colleague has deleted keeps the other rows from being saved only once', async () => {
  const fields = { reading: field.integer('Reading'), signed: field.signature('Signed') };
  const declared = meterList(2, { isEditable: true, fields });
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  store.setPropertyValue('reading', '7', store.records[0]);
  store.setLargePropertyWithEncodedData('signed', 'AAAA', 'image/png', store.records[1]);
  declared.rows().pop();
  await expect(store.writeRecord()).rejects.toMatchObject({ message: 'Record M-1 does not exist' });
  // The list is complete and unfiltered, so the refused M-1 counts as deleted and its signature is
  // given up. Without this step the next save would send it again and fail in the same way.
  await store.refreshList();
  expect(store.takeLostLabels()).toEqual(['1: Signed']);
  await store.writeRecord();
  expect(declared.rows()).toMatchObject([{ reading: 7 }]);
});

test('the search form goes with its view, and with a list that was left while it was being opened', async () => {
  const otherViews = [{ id: 'Short', name: 'Short' }];
  const { store, formStore, server } = await openDialog<ListDialogStore>(meterList(2, { otherViews }));
  await store.getOrOpenSearchDialogFormStore();
  await store.openView(otherViews[0]);
  expect(server.openDialogs).toEqual(['MetersForm']);

  const release = server.faults.hold('GET dialogs/*');
  const opening = store.getOrOpenSearchDialogFormStore();
  await settle();
  // The list is released before its search form has arrived, so there is nothing to destroy yet.
  // `getOrOpenSearchDialogFormStore` checks `isReleased` once the form is there, and releases
  // again.
  await rootStore.sessionStore.destroyDialogStore(formStore.dialog.id);
  release();
  await opening;
  // That second release is not awaited by the opening, so the server needs a moment to close the
  // form.
  await settle();
  expect(server.openDialogs).toEqual([]);
});
