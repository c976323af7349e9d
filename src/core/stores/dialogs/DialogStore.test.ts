/*
 * Runs dialog stores against a sample server and checks which of them count as stale, which
 * outlive a new model and which document they show. `openStation` builds the tree that the reload
 * tests share and reads it once, so that each of them starts with nothing due. From there a test
 * performs an action or changes mode, and compares the flags of form, record and list before and
 * after each read.
 */
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { action, form, refresh, stay } from '../../../../sample-server/declare';
import type { DetailsDialogStore } from './DetailsDialogStore';
import type { ListDialogStore } from './ListDialogStore';

afterAll(resetDevice);

const reset = [action('reset', 'Reset', refresh), action('print', 'Print', stay)];
const station = () =>
  form({
    name: 'Station',
    actions: reset,
    children: [meter({ actions: reset }), form({ name: 'Inner', children: [meterList(1)] })],
  });

/**
 * The list sits two levels down, inside the form `Inner`, so a flag that reaches it has passed
 * through a nested form.
 */
async function openStation() {
  const opened = await openDialog<DetailsDialogStore>(station());
  const { store, formStore } = opened;
  const list = formStore.lastChildStore!.childDialogStores[0] as ListDialogStore;
  const readAll = () => Promise.all([store.readRecord(), list.refreshList()]);
  const flags = () => [formStore, store, list].map(({ isRefreshNeeded }) => isRefreshNeeded);
  expect(flags()).toEqual([true, true, true]);
  await readAll();
  return { ...opened, list, readAll, flags };
}

test("a new model concerns one dialog; the server's call for a reload concerns all", async () => {
  const { store, list, flags } = await openStation();
  await store.openWriteMode();
  // Only the record has a new model to read. The form is stale through this child, while the list
  // keeps its data.
  expect(flags()).toEqual([true, true, false]);
  await store.performMenuAction({ actionId: 'reset' });
  await store.readRecord();
  // Reading the record lowers its own flag alone; the list still holds the form at true.
  expect(flags()).toEqual([true, false, true]);
  await list.refreshList();
  expect(flags()).toEqual([false, false, false]);
});

test('a reload that the server calls for while a list is querying is not lost', async () => {
  const { store, list, server } = await openStation();
  // Drops the query that `openStation` made, which would otherwise be counted below.
  server.log.length = 0;
  // Keeps the list's query unanswered until the action has raised the flag again.
  const release = server.faults.hold('POST records');
  const querying = list.refreshList();
  await store.performMenuAction({ actionId: 'reset' });
  release();
  await querying;
  // The held query, and one more because the flag went up meanwhile.
  expect(server.requests('POST records')).toHaveLength(2);
});

test("a form's call for a reload has its children read once, and ends when the form is opened again", async () => {
  const { formStore, readAll, flags } = await openStation();
  await formStore.performMenuAction({ actionId: 'reset' });
  expect(flags()).toEqual([true, true, true]);
  await readAll();
  await formStore.performMenuAction({ actionId: 'print' });
  // Both children are fresh, so the form's own flag is what remains. Reading children does not
  // lower it; `refresh` does.
  expect(flags()).toEqual([true, false, false]);
  await formStore.refresh();
  await readAll();
  expect(flags()).toEqual([false, false, false]);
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

  // The same model is set again, so nothing is carried over from a former one and only the stores
  // of the children are matched anew.
  formStore.dialog.children = [inner.dialog];
  formStore.setDialog(formStore.dialog);

  expect(formStore.childDialogStores).toEqual([inner]);
  // The expanded child went first while it was there; now the chosen tab counts.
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
  // The edited document is held by the store, not by the model that `refresh` replaces.
  expect(formStore.quarlDocument).toBe(edited);
  formStore.setQuarlDocument();
  // Equal content is enough here, as a new model may have had its document generated anew.
  expect(formStore.quarlDocument).toEqual(generated);
});

test('another view brings its own document', async () => {
  const quarlDocument = { quarl: { children: [] } };
  const { store } = await openDialog(meter({ otherViews: [{ id: 'short', name: 'Short', quarlDocument }] }));
  expect(store.quarlDocument).not.toEqual(quarlDocument);
  await store.openView(store.dialog.availableViews?.find(({ id }) => id === 'short'));
  expect(store.quarlDocument).toEqual(quarlDocument);
});
