import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { action, form, refresh } from '../../../../sample-server/declare';
import type { DetailsDialogStore } from './DetailsDialogStore';

afterAll(resetDevice);

const station = () =>
  form({
    name: 'Station',
    children: [
      meter({ actions: [action('reset', 'Reset', refresh)] }),
      form({ name: 'Inner', children: [meterList(1)] }),
    ],
  });

test("a read that is due concerns one dialog; the server's call for a reload concerns all", async () => {
  const { store, formStore } = await openDialog<DetailsDialogStore>(station());
  const flags = () => [formStore, store, formStore.lastChildStore!].map(({ isRefreshNeeded }) => isRefreshNeeded);
  expect(flags()).toEqual([false, true, false]);
  await store.readRecord();
  await store.openWriteMode();
  expect(flags()).toEqual([false, true, false]);
  await store.performMenuAction({ actionId: 'reset' });
  expect(flags()).toEqual([true, true, true]);
  await store.readRecord();
  expect(flags()).toEqual([true, false, true]);
});

test('stores are found by their view at any depth', async () => {
  const { formStore } = await openDialog(station());
  const found = ['Station', 'Meters', 'Nowhere'].map((id) => formStore.getStoreForViewPersistentId(id));
  expect(found.map((store) => store?.dialog.dialogName)).toEqual(['Station', 'Meters', undefined]);
});

test('a child keeps its store while its id stays; one that has gone is no longer shown alone', async () => {
  const { formStore, store } = await openDialog(station());
  const inner = formStore.lastChildStore!;
  formStore.setExpandedDialogId(store.dialog.id);
  formStore.setTabSingleDialogId(inner.dialog.id);
  expect(formStore.currentSingleViewChildStore).toBe(store);

  formStore.dialog.children = [inner.dialog];
  formStore.setDialog(formStore.dialog);

  expect(formStore.childDialogStores).toEqual([inner]);
  expect(formStore.currentSingleViewChildStore).toBe(inner);
  expect(formStore.isExpandedState).toBe(false);
});

test("the editor's document stands in for the generated one, across new models, until it is removed", async () => {
  const { formStore } = await openDialog(meter());
  const generated = formStore.quarlDocument;
  expect(generated).toHaveProperty('quarl');
  expect(formStore.quarlDocument).toBe(generated);

  const edited = { quarl: {} };
  formStore.setQuarlDocument(edited);
  await formStore.refresh();
  expect(formStore.quarlDocument).toBe(edited);
  formStore.setQuarlDocument();
  expect(formStore.quarlDocument).toEqual(generated);
});

test('another view brings its own document', async () => {
  const quarlDocument = { quarl: { children: [] } };
  const { store } = await openDialog(meter({ otherViews: [{ id: 'short', name: 'Short', quarlDocument }] }));
  expect(store.quarlDocument).not.toEqual(quarlDocument);
  await store.openView(store.dialog.availableViews?.find(({ id }) => id === 'short'));
  expect(store.quarlDocument).toEqual(quarlDocument);
});
