import { Brisvane } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter } from '@test/fixtures/meterDialogs';
import { QuarlEditorStore } from './QuarlEditorStore';

afterAll(resetDevice);

test('a document is created, updated, loaded and deleted under its name', async () => {
  const { store, server } = await openDialog(meter());
  const editor = new QuarlEditorStore(store);
  const second = { quarl: { version: '2', value: { type: 'mokt.api.dialog.CodeRef', code: 'A' }, prototype: 1 } };

  await editor.saveOrUpdateDocument({ quarl: { version: '1' } }, 'Mine');
  await editor.saveOrUpdateDocument(second, 'Mine');
  expect(['POST createQuarl', 'PUT updateQuarl'].map((call) => server.requests(call).length)).toEqual([1, 1]);

  editor.setEditorError('Unexpected token');
  expect(await editor.loadQuarlDocument('Mine')).toEqual(second);
  expect(editor.editorError).toBeUndefined();
  expect([editor.activeDocumentName, editor.activeDocumentString]).toEqual(['Mine', JSON.stringify(second, null, 2)]);

  await editor.deleteDocument('Mine');
  expect(await editor.refreshStore()).toEqual([]);
});

test("an emptied text stays empty; a reset shows the dialog's document again", async () => {
  const { store } = await openDialog(meter());
  const editor = new QuarlEditorStore(store);
  editor.setActiveDocumentString('');
  expect(editor.activeDocumentString).toBe('');
  editor.resetStore();
  expect(JSON.parse(editor.activeDocumentString)).toEqual(store.quarlDocument);
});

test('the names may also come as "items"', async () => {
  const { store } = await openDialog(meter());
  const items = [{ name: 'Mine' }];
  jest.spyOn(Brisvane.dialogApi, 'getQuarlDocumentNames').mockResolvedValueOnce({ items } as never);
  expect(await new QuarlEditorStore(store).refreshStore()).toEqual(items);
});
