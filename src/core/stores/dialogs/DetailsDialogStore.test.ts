/*
 * Drives the store of one record's dialog against a sample server in the same process, and checks
 * what becomes of unsaved edits when reads, saves, actions and side effects overlap or fail. Tests
 * open a record through `editMeter`, enter values, and then look at what the store shows, which
 * requests the server got and what its row holds. The server's faults steer the timing: a request
 * is held and released later, or made to fail, so that answers come at awkward moments.
 */
import { reaction } from 'mobx';
import { presses } from '@/device/strayPress/presses';
import { CodeRef } from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter } from '@test/fixtures/meterDialogs';
import { holdAnswer } from '@test/server/serveInProcess';
import { settle } from '@test/time/settle';
import { action, close, code, type Details, field, refresh, type Values } from '../../../../sample-server/declare';
import type { DetailsDialogStore } from './DetailsDialogStore';

afterAll(resetDevice);

/**
 * The returned `row` is the object that the server reads and writes. A test changes it to play
 * another user, and looks into it to see what was saved.
 */
async function editMeter(more?: Partial<Details>) {
  const declared = meter({ mode: 'WRITE', ...more });
  const opened = await openDialog<DetailsDialogStore>(declared);
  // Without this read the store would ignore what a test enters, as `setPropertyValue` skips a
  // name that the record does not have yet.
  await opened.store.readRecord();
  return { ...opened, row: declared.row };
}

type Editing = Awaited<ReturnType<typeof editMeter>>;

/**
 * What the fields display: an unsaved edit comes before the stored value.
 */
const shown = (store: DetailsDialogStore) =>
  Object.fromEntries(store.propertyNames.map((name) => [name, store.getProperty(name)?.value]));

test.each<[string, (editing: Editing) => Promise<unknown>]>([
  ['a read', ({ store }) => store.readRecord()],
  ['opening the form again', ({ formStore, store }) => formStore.refresh()!.then(() => store.readRecord())],
  [
    'a refused save',
    ({ server, store }) => {
      // The fault hits one request. The same save goes through at the end of the test.
      server.faults.refuse('PUT record', 'Locked');
      return expect(store.writeRecord()).rejects.toMatchObject({ message: 'Locked' });
    },
  ],
  [
    'a cancel that is lost',
    ({ server, store }) => {
      server.faults.cut('PUT viewMode/*');
      return expect(store.openReadMode()).rejects.toBeDefined();
    },
  ],
])('edits stay as typed through %s, and are saved afterwards', async (_, happen) => {
  const editing = await editMeter();
  const { store, formStore, row } = editing;
  // The dialog makes the number 3 of "3.", and the side effects set the cost to 6. The field has
  // to keep the point, or nobody could go on to type "3.5".
  store.setPropertyValue('reading', '3.');
  await store.processSideEffects('reading', '3.');
  // The dialog gets this text without its last blank, while the field keeps it until the save.
  store.setPropertyValue('note', 'Leaks ');

  await happen(editing);

  expect(shown(store)).toEqual({ name: 'Inlet', reading: '3.', cost: 6, note: 'Leaks ' });
  expect(formStore.storesWithUnsavedChanges).toEqual([store]);
  expect(store.writeInProgress).toBe(false);
  await store.writeRecord();
  expect(row).toMatchObject({ reading: 3, cost: 6, note: 'Leaks' });
  // Once saved, the edits are gone from the buffer, so the fields show the stored forms: the
  // number 3 and the trimmed text.
  expect(shown(store)).toEqual({ name: 'Inlet', reading: 3, cost: 6, note: 'Leaks' });
  expect(store.hasUnsavedChanges).toBe(false);
});

test('cancelling drops the edits and their side effects, also an answer that is still on its way', async () => {
  const { store, server } = await editMeter();
  store.setPropertyValue('reading', '3');
  await store.processSideEffects('reading', '3');
  const release = server.faults.hold('POST sideEffects');
  store.setPropertyValue('reading', '4');
  const sideEffects = store.processSideEffects('reading', '4');
  // With `false` the edits are passed over, so this is still the stored 10 while "4" is in the
  // field.
  expect(store.getProperty('reading', false)?.value).toBe(10);

  await store.openReadMode();
  // The answer about "4" arrives after the cancel. It must neither bring the cost of an abandoned
  // reading back nor leave the read counted as running.
  release();
  await sideEffects;

  expect(shown(store)).toMatchObject({ reading: 10, cost: 20 });
  expect(store).toMatchObject({ hasUnsavedChanges: false, readInProgress: false });
});

// One piece is sent before "Cancel". If that succeeds, no other follows. If it is lost, the upload
// starts over with six more, which makes seven, and its side effects are asked for once.
test.each([
  { isLost: false, pieces: 1, sideEffects: 0 },
  { isLost: true, pieces: 7, sideEffects: 1 },
])('"Cancel" stops an upload, which begins anew if "Cancel" is lost ($isLost)', async (row) => {
  const fields = { signed: field.signature('Signed', { sideEffects: () => ({}) }) };
  const { store, server, row: saved } = await editMeter({ fields, row: { id: 'M-1' } });
  const release = server.faults.hold('PUT record/signed');
  if (row.isLost) server.faults.cut('PUT viewMode/*');
  store.setLargePropertyWithEncodedData('signed', 'A'.repeat(1_500_000), 'image/png');
  store.sideEffects.schedule('signed', jest.fn());
  // Not awaited, because it cannot end while the first piece is held. The side effects of a large
  // value need its upload first.
  void store.sideEffects.finish();
  await settle();
  // A lost "Cancel" rejects, which is expected here and must not end the test.
  const leaving = store.openReadMode().catch(() => {});
  release();
  await leaving;
  expect(server.requests('PUT record/signed')).toHaveLength(1);

  // After a "Cancel" that worked, the dialog is in read mode and has to be opened again. After a
  // lost one it is still being edited.
  if (!row.isLost) await store.openWriteMode();
  await store.finishEdits();
  await store.writeRecord();
  expect(server.requests('PUT record/signed')).toHaveLength(row.pieces);
  expect(server.requests('POST record/signed/sideEffects')).toHaveLength(row.sideEffects);
  expect(Boolean(saved.signed)).toBe(row.isLost);
});

test('an answer to side effects takes away neither the blank before the next word nor what was typed since', async () => {
  const { store } = await editMeter();
  store.setPropertyValue('name', 'Main ');
  await store.processSideEffects('name', 'Main ');
  // The server was sent "Main" and echoed it. As that equals the edit made from the typed text,
  // the text stays on show with its blank.
  expect(shown(store).name).toBe('Main ');

  store.setPropertyValue('reading', '1');
  const sideEffects = store.processSideEffects('reading', '1');
  // Typed while the question about "1" is under way. Its answer must not put "1" back.
  store.setPropertyValue('reading', '12');
  await sideEffects;
  expect(shown(store).reading).toBe('12');
});

test.each([
  { mode: 'READ', change: 'openWriteMode', becomes: 'WRITE' },
  { mode: 'WRITE', change: 'writeRecord', becomes: 'READ' },
  { mode: 'WRITE', change: 'writeRecord', becomes: 'READ', isLost: true },
] as const)(
  'a form that was asked for before $change does not bring $mode back (answer lost: $isLost)',
  async ({ mode, change, becomes, ...row }) => {
    const { store, formStore, server } = await editMeter({ mode });
    // The form is fetched now, in the old mode, but its answer is kept until the mode has changed.
    // Taken at its word, it would undo the change.
    const deliver = await holdAnswer(() => formStore.refresh());
    // The key's presence counts, not its value: a row with `isLost: false` would lose the answer
    // too.
    if ('isLost' in row) server.faults.lose('PUT record');
    // A save whose answer is lost rejects, and the test has to go on to the late delivery.
    await Promise.allSettled([store[change]()]);
    await deliver();
    expect(store.dialog.viewMode).toBe(becomes);
  },
);

test.each<[string, string, (store: DetailsDialogStore) => Promise<unknown>]>([
  ['PUT record', 'lost', (store) => store.writeRecord()],
  ['PUT record', 'given up by a gateway', (store) => store.writeRecord()],
  ['POST actions/submit', 'lost', (store) => store.performMenuAction({ actionId: 'submit' })],
])('whoever repeats a %s that was %s learns that it may have been stored', async (call, fate, send) => {
  // The save or action closes the form on the server. Before repeating it, the store refreshes the
  // form to learn what happened; that fails, and the error is reworded to say that the first
  // attempt may have been stored.
  const { store, server } = await editMeter({ onSaved: close, actions: [action('submit', 'Submit', close)] });
  server.faults.lose(call);
  // Kept before the replacement below, which passes each request on to it and turns a failure into
  // a 504 answer. The store must treat both fates alike.
  const serve = global.fetch;
  const giveUp = () => new Response('Gateway Timeout', { status: 504 });
  if (fate !== 'lost') global.fetch = (...request) => serve(...request).catch(giveUp);
  store.setPropertyValue('note', 'Leaks');
  await expect(send(store)).rejects.toBeDefined();
  const message = expect.stringContaining('may have been stored');
  await expect(send(store)).rejects.toMatchObject({ message });
  // The repeat was stopped before it was sent, so nothing can be stored twice.
  expect(server.requests(call)).toHaveLength(1);
});

test('whoever goes on after a "Cancel" whose answer was lost is editing again before the save', async () => {
  const { store, server, row } = await editMeter();
  store.setPropertyValue('note', 'Leaks');
  server.faults.lose('PUT viewMode/READ');
  await expect(store.openReadMode()).rejects.toBeDefined();
  // The server took the "Cancel", so it is in read mode although the fields are open. The save
  // first reads the mode, finds the editing cut off with edits left, and asks for write mode once.
  await store.writeRecord();
  expect([row.note, server.requests('PUT viewMode/WRITE').length]).toEqual(['Leaks', 1]);
});

test('what was entered is not saved into the next record, which a reload that has failed was to show', async () => {
  const { store, formStore, server, row } = await editMeter();
  store.setPropertyValue('note', 'Leaks');
  // The "Yes" to a question of another part has led on.
  row.id = 'M-2';
  await formStore.refresh();
  store.setIsRefreshNeeded(true);
  // The form already points to "M-2", but its record cannot be read, so the note typed for "M-1"
  // is still on the screen.
  server.faults.cut('GET record');
  await expect(store.readRecord()).rejects.toBeDefined();
  // The failed reload is remembered, and the save makes up for it first. That read shows that the
  // record has changed, which stops the save before the note is sent.
  await expect(store.writeRecord()).rejects.toMatchObject({ message: expect.stringContaining('another record') });
  expect(row.note).toBe('');
});

test('only the readers of what has changed are woken', async () => {
  const { store, formStore, row } = await editMeter();
  const woken: string[] = [];
  const readers = {
    ...Object.fromEntries(store.propertyNames.map((name) => [name, () => store.getProperty(name)])),
    record: () => store.record,
    view: () => store.dialog.view,
    definition: () => store.dialog.propDefAtName('note'),
    document: () => formStore.quarlDocument,
    children: () => formStore.childDialogStores,
  };
  // A MobX reaction does not run its effect for the first value, so the list starts empty. It
  // compares by identity: an equal but new object would count as a change, which is why the store
  // keeps the old ones.
  const stops = Object.entries(readers).map(([name, read]) => reaction<unknown>(read, () => woken.push(name)));

  await formStore.refresh();
  await store.readRecord();
  expect(woken).toEqual([]);

  store.setPropertyValue('note', 'L');
  // `splice` empties the list as well, so that the next check sees nothing but later changes.
  expect(woken.splice(0)).toEqual(['note']);

  row.cost = 21;
  await store.readRecord();
  expect(woken.sort()).toEqual(['cost', 'record']);
  for (const stop of stops) stop();
});

test.each([
  { what: 'the same record', change: { note: 'Approved' }, isStray: false },
  { what: 'the next record', change: { id: 'next' }, isStray: true },
])('a second press on what shows $what by then is stray: $isStray', async ({ change, isStray }) => {
  // In read mode, since the case is a double press on a button such as an approval, after which
  // the form may show another record.
  const { store, row } = await editMeter({ mode: 'READ' });
  presses.begin(10, 10, 'finger');
  Object.assign(row, change);
  await store.readRecord();
  // The same spot is pressed again. Only another record makes the store report a window change,
  // which turns this press into a stray one.
  expect(presses.begin(10, 10, 'finger')).toBe(isStray);
});

test('a reload that the server asks for during a read is not missed', async () => {
  const { store, server } = await editMeter({ actions: [action('reset', 'Reset', refresh)] });
  const release = server.faults.hold('GET record');
  const read = store.readRecord();
  // The action asks for a reload while the read is held. That read may carry the older state, so
  // one more has to follow it.
  await store.performMenuAction({ actionId: 'reset' });
  release();
  await read;
  expect(store.isRefreshNeeded).toBe(false);
  // One read by `editMeter`, the held one, and the one that the action asked for.
  expect(server.requests('GET record')).toHaveLength(3);
});

// A text becomes a code if exactly one offered value has that name. "Under" is only part of a
// name, and "Done" belongs to both D1 and D2, so these go as text and the server decides.
test.each([
  { typed: 'Under way', sent: { code: 'W' } },
  { typed: 'Under way ', isListKnown: true, sent: { code: 'W' } },
  { typed: 'Under', sent: 'Under' },
  { typed: 'Done', isListKnown: true, sent: 'Done' },
])('a coded value that is typed as "$typed" is sent as $sent', async ({ typed, isListKnown, sent }) => {
  const choices = [code('W', 'Under way'), code('D1', 'Done'), code('D2', 'Done')];
  const fields = { state: field.code('State', { choices, sideEffects: () => ({}) }) };
  const { store, server } = await editMeter({ fields, row: { id: 'M-1', state: null } });
  // In the other rows the store has to fetch the list itself before it sends the text.
  if (isListKnown) await store.updateAvailableValues('state');
  store.setPropertyValue('state', typed);
  expect(store.getProperty('state')?.value).toBe(typed);
  store.sideEffects.schedule('state', jest.fn());
  await store.writeRecord();

  // `toMatchObject` also compares the length of an array, so this proves a single request.
  expect(server.requests('POST record/state/sideEffects')).toMatchObject([{ body: { propertyValue: sent } }]);
  expect(server.requests('PUT record')).toMatchObject([{ body: { properties: [{ value: sent }] } }]);
});

test.each([
  { entry: 'a typed text', city: 'Valencia', saved: 'VE-1' },
  { entry: 'a value that was picked before', city: new CodeRef('ES-1', 'Valencia'), saved: 'VE-1' },
  { entry: 'one of two namesakes', city: new CodeRef('S-2', 'Santiago'), saved: 'S-2' },
])('$entry stands for what is offered beside the other fields as they are now', async ({ city, saved }) => {
  // The same name has another code in each country: "Valencia" is ES-1 beside Spain and VE-1
  // beside Venezuela. "Santiago" has two codes, so its name cannot decide, and the picked S-2 has
  // to stay.
  const cityIn = ({ country }: Values) => [
    code(`${(country as { code: string }).code}-1`, 'Valencia'),
    code('S-1', 'Santiago'),
    code('S-2', 'Santiago'),
  ];
  const fields = {
    country: field.code('Country', { choices: [code('ES', 'Spain'), code('VE', 'Venezuela')] }),
    city: field.code('City', { choices: cityIn }),
  };
  const row = { id: 'M-1', country: code('ES', 'Spain'), city: null };
  const { store, server } = await editMeter({ fields, row });
  // Fetched beside Spain, and therefore out of date once the country changes below.
  await store.updateAvailableValues('city');
  store.setPropertyValue('country', 'Venezuela');
  store.setPropertyValue('city', city);
  await store.writeRecord();

  const [write] = server.requests('PUT record');
  expect(write?.body).toMatchObject({ properties: [{ value: { code: 'VE' } }, { value: { code: saved } }] });
});

test.each(['picked', 'typed'])(
  'a value that is %s before the side effects come goes with what they set',
  async (way) => {
    const codeOf = (value: unknown) => (value as { code: string }).code;
    const fields = {
      plant: field.code('Plant', {
        choices: [code('A', 'Harbour'), code('B', 'Valley')],
        sideEffects: ({ plant }) => ({ unit: code(`${codeOf(plant)}1`, 'Unit 1') }),
      }),
      unit: field.code('Unit'),
      pump: field.code('Pump', { choices: ({ unit }) => [code(`${codeOf(unit)}-P1`, 'Pump 1')] }),
      note: field.text('Note'),
    };
    const row = { id: 'M-1', plant: code('A', 'Harbour'), unit: code('A1', 'Unit 1'), pump: null, note: null };
    const { store, server } = await editMeter({ fields, row });
    store.setPropertyValue('plant', new CodeRef('B', 'Valley'));
    const release = server.faults.hold('POST record/plant/sideEffects');
    const sideEffects = store.processSideEffects('plant', store.getProperty('plant')?.value);
    // The answer that sets the unit to B1 is still held, so the list goes by unit A1 and offers
    // "A1-P1".
    await store.updateAvailableValues('pump');
    store.setPropertyValue('pump', way === 'typed' ? 'Pump 1' : store.getAvailableValues('pump')?.[0]);
    // This ties the list to the entry just made, which then passes for known. The store has to
    // drop that list when the side effects arrive, or "A1-P1" would be saved beside unit B1.
    await store.updateAvailableValues('pump');
    release();
    await sideEffects;
    store.setPropertyValue('note', 'Leaks');
    await store.writeRecord();

    expect(row).toMatchObject({ unit: { code: 'B1' }, pump: { code: 'B1-P1' } });
  },
);

test.each(['picked', 'typed'])('a value that is %s after another part has been saved goes with that', async (way) => {
  // The choices depend on something outside the record. Comparing the record's fields would show
  // no difference, so the read itself has to mark the list as outdated, and A-1 becomes B-1.
  const other = { site: 'A' };
  const fields = { room: field.code('Room', { choices: () => [code(`${other.site}-1`, 'Cellar')] }) };
  const row = { id: 'M-1', room: null };
  const { store } = await editMeter({ fields, row });
  await store.updateAvailableValues('room');
  other.site = 'B';
  await store.readRecord();
  store.setPropertyValue('room', way === 'typed' ? 'Cellar' : store.getAvailableValues('room')?.[0]);
  await store.writeRecord();
  expect(row.room).toMatchObject({ code: 'B-1' });
});

test('a typed text is recognised although the user has gone on to another field before its values came', async () => {
  const fields = { state: field.code('State', { choices: [code('W', 'Under way')] }), note: field.text('Note') };
  const { store, server } = await editMeter({ fields, row: { id: 'M-1', state: null, note: null } });
  store.setPropertyValue('state', 'Under way');
  const release = server.faults.hold('POST record/state/availableValues');
  const asked = store.updateAvailableValues('state');
  // Lets the request go out before the note changes the record that it was asked for.
  await settle();
  store.setPropertyValue('note', 'Leaks');
  release();
  await asked;
  // The note makes the list one for an older record, but it was asked for after this text was
  // typed, so it still decides. The model's edit is checked, as the field may go on showing the
  // text.
  expect(store.dialog.buffer.propAtName('state')?.value).toMatchObject({ code: 'W' });
});

test("the dialog's own actions and choices see its edits; the form's actions do not", async () => {
  const { store, formStore, server } = await editMeter({ actions: [action('check', 'Check', refresh)] });
  // A name that the dialog does not define is skipped, without an error.
  store.setMultiplePropertyValues({ name: 'Outlet', unknown: 'ignored' });

  await store.updateAvailableValues('note');
  await store.performMenuAction({ actionId: 'check' });
  // The form's action fails, but its request has reached the server, and its body is what counts
  // below.
  await expect(formStore.performMenuAction({ actionId: 'check' })).rejects.toBeDefined();

  expect(store.getAvailableValues('note')).toEqual(['Check Outlet']);
  const [own, ofForm] = server.requests('POST actions/check');
  expect(own?.body).toMatchObject({ pendingWrites: { properties: [{ name: 'name', value: 'Outlet' }] } });
  expect(ofForm?.body).not.toHaveProperty('pendingWrites');
});
