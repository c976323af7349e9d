/*
 * Drives a `SampleServer` through `answer`, without a socket. A fresh server before each test
 * keeps data, faults and log apart. Most tests log in as ann, open a dialog by a launcher's
 * action, and then send short lines such as `PUT record`, which `openDialog` completes with the
 * ids of session and dialog. Many look at the declared rows as well as at the answers, since a
 * save changes those rows in place.
 */
import { Buffer } from 'node:buffer';
import type * as wire from '../src/sdk/wire';
import { Content, type Details, details, field, list, type List, type Row } from './declare';
import { SampleServer } from './SampleServer';

let server: SampleServer;
beforeEach(() => void (server = new SampleServer()));

/**
 * `line` is a method and a path below the acme tenant, such as `POST sessions`. A cut connection
 * shows as an undefined status and a null body.
 */
async function ask<Body>(line: string, body?: object) {
  const [method = '', path] = line.split(' ');
  const answer = await server.answer({ method, url: `/v0/tenants/acme/${path}`, body: JSON.stringify(body) });
  return { status: answer?.status, body: JSON.parse(String(answer?.body ?? null)) as Body };
}

const logIn = (fields: Partial<wire.Login> = {}) =>
  ask<wire.Session>('POST sessions', { userId: 'ann', password: 'Secret-1', ...fields });

/** Gives a way to ask the form's first child. */
async function openDialog(declared?: Details | List) {
  // A declared dialog gets a launcher of its own; otherwise the tenant's `WorkOrders` is opened.
  const { id } = declared ? server.addLauncher('Test', declared) : { id: 'WorkOrders' };
  const session = `sessions/${(await logIn()).body.id}`;
  // A redirection names the form, but records and actions are asked of its first child, so the
  // form is fetched to learn the child's id. The text is put in at the line's first space: `GET
  // record` becomes `GET sessions/…/dialogs/…/record`.
  const follow = async ({ dialogId }: wire.DialogRedirection) => {
    const form = await ask<wire.Dialog>(`GET ${session}/dialogs/${dialogId}`);
    return <Body>(line: string, body?: object) =>
      ask<Body>(line.replace(' ', ` ${session}/dialogs/${form.body.children![0]!.id}/`), body);
  };
  const { body } = await ask<wire.DialogRedirection>(`POST ${session}/workbenches/maintenance/actions/${id}`);
  return { askDialog: await follow(body), follow };
}

/**
 * Puts plain values into the form of the wire: `{ stock: 3 }` becomes one property with the name
 * `stock` and the value 3.
 */
const record = (id: string, values: object) => ({
  id,
  properties: Object.entries(values).map(([name, value]) => ({ name, value })),
});
const idsOf = ({ body }: { body: wire.RecordSet }) => body.records.map(({ id }) => id);

test('a sign-in token counts once, and only with its proof key', async () => {
  // The token comes back within the address that the answer redirects to.
  const signIn = async () => {
    const url = '/v0/tenants/acme/oauth/ann?proofKey=key&redirectUri=app%3A%2F%2Foauth';
    const answer = await server.answer({ method: 'GET', url });
    return new URL(answer!.headers.Location!).searchParams.get('oauthToken');
  };
  expect((await logIn({ permissionToken: await signIn(), proofKey: 'other' })).status).toBe(400);
  // Needs a new token, since the refused login above has used up the first.
  const login = { permissionToken: await signIn(), proofKey: 'key' };
  expect((await logIn(login)).status).toBe(200);
  expect((await logIn(login)).status).toBe(400);
});

test('a page begins with the record that it was asked from, and the last one says so', async () => {
  const { askDialog } = await openDialog();
  // Exactly three records are left from WO-1118 on, so the page is full and must still say that
  // nothing follows.
  const page = await askDialog<wire.RecordSet>('POST records', { fromRecordId: 'WO-1118', fetchMaxRecords: 3 });
  expect(idsOf(page)).toEqual(['WO-1118', 'WO-1119', 'WO-1120']);
  expect(page.body.hasMore).toBe(false);
});

test.each([
  { fault: 'cut', stock: 10 },
  { fault: 'lose', stock: 3 },
] as const)('a write gets no answer after $fault, and leaves a stock of $stock', async ({ fault, stock }) => {
  // The test keeps the very object that the server writes to, so its stock tells whether the save
  // was carried out.
  const row = parts()[0]!;
  const { askDialog } = await openDialog(details({ name: 'Part', fields, row, mode: 'WRITE' }));
  // The skip lets the first read pass. The fault then strikes the save and is used up, so the last
  // read is answered again.
  server.faults[fault]('*', { skip: 1 });
  expect((await askDialog('GET record')).status).toBe(200);
  expect((await askDialog('PUT record', record('a', { stock: 3 }))).status).toBeUndefined();
  expect(row.stock).toBe(stock);
  expect((await askDialog('GET record')).status).toBe(200);
});

/**
 * A function, so that each call gives new rows and no test sees another's changes. Two rows share
 * the stock of 10, so a sort by stock needs its second key to put Belt before Seal.
 */
const parts = (): Row[] => [
  { id: 'a', name: 'Seal', stock: 10 },
  { id: 'b', name: 'Bearing', stock: 9 },
  { id: 'c', name: 'Belt', stock: 10 },
];
const fields = {
  name: field.text('Name', { isRequired: true }),
  stock: field.integer('Stock'),
  photo: field.picture(),
};

// A keyword is found anywhere and in any case: `EA` is in Seal and Bearing. Conditions on several
// fields must all hold: `be` begins Bearing and Belt, and a stock of 10 leaves Belt.
test.each([
  { search: { keyword: 'EA' }, ids: ['a', 'b'] },
  { search: { stock: 9, stock_operation: 'Greater Than' }, ids: ['a', 'c'] },
  { search: { name: 'be', name_operation: 'Starts With', stock: 10 }, ids: ['c'] },
  {
    search: {
      sortOrder: [
        { name: 'stock', direction: 'DESC' },
        { name: 'name', direction: 'ASC' },
      ],
    },
    ids: ['c', 'a', 'b'],
  },
])('the search $search finds $ids', async ({ search, ids }) => {
  const { askDialog, follow } = await openDialog(list({ name: 'Parts', fields, rows: parts }));
  // `%23` stands for `#`, which would otherwise begin the URL's fragment and be lost from the
  // path.
  const askSearch = await follow((await askDialog<wire.DialogRedirection>('POST actions/%23search')).body);
  // Saving the record of the search form sets the search of the list behind it, so the records are
  // then asked from the list.
  await askSearch('PUT record', record('search', search));
  expect(idsOf(await askDialog('POST records'))).toEqual(ids);
});

test('a list saves the rows that it can, and names the others', async () => {
  const rows = parts();
  const { askDialog } = await openDialog(list({ name: 'Parts', fields, rows: () => rows, isEditable: true }));
  // Row a lacks its required name, so its stock of 1 is not stored either; row b is saved all the
  // same.
  const records = [record('a', { name: '', stock: 1 }), record('b', { stock: 2 })];
  expect(await askDialog('PUT records', { records })).toMatchObject({
    status: 400,
    body: { children: [{ objectId: 'a' }] },
  });
  expect(rows.map(({ stock }) => stock)).toEqual([10, 2, 10]);
});

test('in a list, content ends with the refusal of its row, and comes with no later save', async () => {
  const row: Row = { id: 'a', name: 'Seal' };
  const { askDialog } = await openDialog(list({ name: 'Parts', fields, rows: () => [row], isEditable: true }));
  await askDialog('PUT record/photo', { recordId: 'a', value: btoa('given up'), append: false });
  expect(await askDialog('PUT records', { records: [record('a', { name: '' })] })).toMatchObject({ status: 400 });
  await askDialog('PUT records', { records: [record('a', { stock: 2 })] });
  // A photo kept from the refused save would show up here as one more property.
  expect(row).toEqual({ id: 'a', name: 'Seal', stock: 2 });
});

test.each([
  { end: 'PUT record', kept: 'one two' },
  { end: 'PUT viewMode/READ', kept: 'old' },
])('after chunks and $end the content is "$kept"', async ({ end, kept }) => {
  const row = { id: 'a', name: 'Seal', photo: Content.ofText('old') };
  const { askDialog } = await openDialog(details({ name: 'Part', fields, row, mode: 'WRITE' }));
  await askDialog('PUT record/photo', { value: btoa('one '), append: false });
  await askDialog('PUT record/photo', { value: btoa('two'), append: true });
  // The record has no properties, so a change of the photo can come from the chunks alone.
  await askDialog(end, record('a', {}));
  expect(row.photo.bytes.toString()).toBe(kept);
});

test('side effects see an upload, and what they work out is stored by the save alone', async () => {
  const row: Row = { id: 'a', name: 'Seal' };
  const photo = field.picture('Photo', { sideEffects: (values) => ({ stock: values.photo ? 1 : 0 }) });
  const { askDialog } = await openDialog(details({ name: 'Part', fields: { ...fields, photo }, row }));
  await askDialog('PUT record/photo', { value: btoa('new'), append: false });
  const { body } = await askDialog<wire.SideEffectsResponse>('POST record/photo/sideEffects', { propertyValue: null });
  expect(body.record.properties).toContainEqual(expect.objectContaining({ name: 'stock', value: 1 }));
  // The answer already counts the upload as a photo and reports a stock of 1, while the row itself
  // waits for the save.
  expect(row.stock).toBeUndefined();
  await askDialog('PUT record', record('a', {}));
  expect(row.stock).toBe(1);
});

test('a view shows the document that was stored last', async () => {
  const { askDialog } = await openDialog();
  const change = async (method: string, operation: string, documentName: string) => {
    const path = `sessions/${server.sessions[0]!.id}/documents/WorkOrders/${operation}`;
    await ask(`${method} ${path}`, { documentName, quarlDocument: { label: `${operation} ${documentName}` } });
    return (await askDialog<wire.View>('GET view')).body.quarlDocument;
  };
  await change('POST', 'createQuarl', 'one');
  expect(await change('POST', 'createQuarl', 'two')).toEqual({ label: 'createQuarl two' });
  // The update moves `one` behind `two`, so it is shown; once it is deleted, `two` stands last
  // again.
  expect(await change('PUT', 'updateQuarl', 'one')).toEqual({ label: 'updateQuarl one' });
  expect(await change('POST', 'deleteQuarl', 'one')).toEqual({ label: 'createQuarl two' });
  expect(await change('POST', 'deleteQuarl', 'two')).toBeUndefined();
});

test('each chunk of a content can be decoded by itself', () => {
  // Eight bytes in chunks of four make two. Base64 packs three bytes at a time, so each chunk has
  // to be encoded separately to decode to exactly its four.
  const content = new Content(Buffer.from('abcdefgh'), 'text/plain', 4);
  const chunks = [0, 1].map((sequence) => content.chunk(sequence));
  expect(chunks.map(({ value, hasMore }) => [atob(value!), hasMore])).toEqual([
    ['abcd', true],
    ['efgh', false],
  ]);
});

test('an action that ends its dialog says so, and no other server sees its change', async () => {
  const { askDialog, follow } = await openDialog();
  const opened = await askDialog<wire.DialogRedirection>('POST actions/open', { targets: ['WO-1001'] });
  const askOrder = await follow(opened.body);
  expect(server.openDialogs).toEqual(['WorkOrdersForm', 'WorkOrderForm']);
  expect(await askOrder('POST actions/delete')).toMatchObject({
    status: 303,
    body: { referringObject: { sourceDestroyed: true } },
  });
  expect(server.openDialogs).toEqual(['WorkOrdersForm']);
  // Both servers are read after the deletion: this one now begins with WO-1002, a new one still
  // with WO-1001.
  expect([server, new SampleServer()].map(({ acme }) => acme.data.workOrders[0]?.id)).toEqual(['WO-1002', 'WO-1001']);
});

test('faults strike in turn, and only the requests that they name', async () => {
  server.faults.cut('POST sessions');
  server.faults.refuse('POST sessions', 'Busy', { status: 503, times: 2 });
  await ask('GET clientType/MOBILE');
  // The first login meets the cut, the next two the refusal, and the fourth finds both used up.
  // The GET fits neither filter and uses up nothing.
  for (let attempt = 0; attempt < 4; attempt++) await logIn();
  expect(server.log.map(({ status }) => status)).toEqual([200, 'cut', 503, 503, 200]);
});
