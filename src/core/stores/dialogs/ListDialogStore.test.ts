import { meterList } from '@test/meterDialogs';
import { openDialog } from '@test/openDialog';
import { resetDevice } from '@test/storesOnDevice';
import { Refusal } from '../../../../sample-server/declare';
import type { ListDialogStore } from './ListDialogStore';

afterAll(resetDevice);

test('a refresh keeps the pages that were loaded, and the selection of the records that remain', async () => {
  const declared = meterList(120);
  const { store } = await openDialog<ListDialogStore>(declared);
  await store.resetList();
  await store.moreRecords();
  store.setRecordSelectionState('M-0', true);
  store.setRecordSelectionState('M-70', true);

  declared.rows().shift();
  await store.refreshList();

  expect(store.records).toHaveLength(100);
  expect(store.selectedRecords).toEqual({ 'M-70': true });
});

test('after a failed write only the edits that were saved are gone', async () => {
  const check = ({ id }: { id: string }) => {
    if (id === 'M-1') throw new Refusal('Locked');
  };
  const { store, server } = await openDialog<ListDialogStore>(meterList(2, { isEditable: true, check }));
  await store.resetList();
  for (const record of store.records) store.setPropertyValue('reading', '7', record);

  server.faults.cut('PUT records');
  await expect(store.writeRecord()).rejects.toBeDefined();
  expect(store.propBuffer.size).toBe(2);

  await expect(store.writeRecord()).rejects.toBeDefined();
  expect(store).toMatchObject({ errorRecordIds: ['M-1'], isRefreshNeeded: true });
  await store.refreshList();
  expect(store.records.map((record) => store.getProperty(record, 'reading')?.value)).toEqual([7, '7']);
});
