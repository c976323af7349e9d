/*
 * Checks `writeWithoutPage` against a sample server: a form is opened on the server by a menu
 * action, gets no page, takes one value and is released. The tests look at both ends, the calls
 * that reach the page's callbacks and the forms that the server still holds. `prepare` sets the
 * scene, and its `write` is what each test sets off, after arranging faults or stores.
 */
import { rootStore } from '@/core/zucore';
import { openDialog } from '@test/app/openDialog';
import { logIn } from '@test/app/startApp';
import { settle } from '@test/time/settle';
import { action, close, details, field, type Outcome, openUnseen, replaceWith } from '../../../sample-server/declare';
import type { Faults } from '../../../sample-server/Faults';
import { writeWithoutPage } from './pagelessDialog';

const plain = (name: string) => details({ name, fields: {}, row: { id: name } });

/**
 * Leaves the server holding the Spot form while the app knows just its id. `outcome` is what the
 * server answers to the save. The sample server saves into `row` itself, so a test can read the
 * stored value from it.
 */
async function prepare(outcome?: Outcome) {
  const row = { id: 'spot', place: 'here' };
  const target = details({ name: 'Spot', mode: 'WRITE', fields: { place: field.text() }, row, onSaved: () => outcome });
  const opened = await openDialog({ ...plain('Site'), actions: [action('mark', 'Mark', () => openUnseen(target))] });
  const { dialogId } = (await opened.store.performMenuAction({ actionId: 'mark' })) as { dialogId: string };
  // The release is started without being awaited by the write, so `settle` gives it time to reach
  // the server before a test looks at the open dialogs.
  const write = () => writeWithoutPage(opened.page, dialogId, { place: 'there' }).finally(settle);
  return { ...opened, row, dialogId, write };
}

test.each([
  { outcome: undefined, handedOn: [] },
  { outcome: close(), handedOn: ['NullRedirection'] },
  { outcome: replaceWith(plain('Next')), handedOn: ['DialogRedirection'] },
])('a write answered with $handedOn is a plain step, and its form is released', async ({ outcome, handedOn }) => {
  const { write, row, onTransition, server, dialogId } = await prepare(outcome);
  expect([await write(), row.place]).toEqual([true, 'there']);
  // With an empty `handedOn` the expected list is empty too, which demands that the page got no
  // transition. Otherwise `sourceDestroyed` must be false, since the form that ended was never in
  // the history.
  expect(onTransition.mock.calls).toMatchObject(
    handedOn.map((kind) => [{ type: `mokt.api.dialog.${kind}`, referringObject: { sourceDestroyed: false } }]),
  );
  expect(server.openDialogs).not.toContain('SpotForm');
  expect(rootStore.sessionStore.getOpenDialogStore(dialogId)).toBeUndefined();
});

// The last column counts the saves that were sent: a refusal while opening or reading must come
// before any PUT, so 0, and a refused save is itself the 1.
test.each<[Parameters<Faults['refuse']>[0], string, string, number]>([
  ['GET dialogs/*', 'Open Failed', 'SOFT', 0],
  ['GET record', 'Error reading record', 'HARD', 0],
  ['PUT record', 'Error', 'SOFT', 1],
])('a refused %s is reported, and the form is released', async (request, title, type, writes) => {
  const { write, server, onError } = await prepare();
  server.faults.refuse(request, 'No');
  expect(await write()).toBe(false);
  expect(onError.mock.calls).toMatchObject([[{ title, type, isRefusedSave: true }]]);
  expect(server.requests('PUT record')).toHaveLength(writes);
  expect(server.openDialogs).toEqual(['SiteForm']);
});

test('a form that was open before stays open', async () => {
  const { write, server, dialogId } = await prepare();
  // Opening the form here first makes `wasOpen` true inside `releaseAfter`, which then leaves the
  // form to whoever opened it.
  await rootStore.sessionStore.openOrRefreshDialogStore(dialogId);
  await write();
  expect(server.openDialogs).toContain('SpotForm');
});

test('a write that outlasts its session ends no form of the next one, which may have the same id', async () => {
  const { write, server, dialogId } = await prepare();
  // Holding the read keeps the write pending across the logout and the new login, so its cleanup
  // runs under a different session id.
  const release = server.faults.hold('GET record');
  const written = write();
  await rootStore.sessionStore.logout();
  await logIn();
  // Emptied after the login, so that a DELETE sent by the logout itself cannot be taken for one
  // from the late write.
  server.log.length = 0;
  release();
  expect(await written).toBe(false);
  expect(server.log.filter(({ method, path }) => method === 'DELETE' && path.endsWith(dialogId))).toEqual([]);
});

test('a form that ends with a call for a reload has what was open before it read again', async () => {
  const { write, store } = await prepare({ ...close(), refresh: true });
  // Clears the mark first; otherwise the final expectation could pass without the write having set
  // it.
  await store.refresh();
  expect(store.isRefreshNeeded).toBe(false);
  await write();
  expect(store.isRefreshNeeded).toBe(true);
});
