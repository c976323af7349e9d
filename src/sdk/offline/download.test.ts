/*
 * Lets a simulated user pick records, download them and go offline, and compares what can then be
 * opened on the device with what the sample server held. A test first shapes the server, by its
 * rows, its launchers or a fault that refuses requests or holds them back; then it downloads, and
 * at last it reads lists, forms and stored entries as the user would. A download holds what the
 * launchers open at that time, so a test puts its own in place before it logs in and goes offline.
 * The group on a second download starts from a finished first one and checks what becomes of that.
 */
import { ClientEventType, type ContentRedirection, Dialog, type EditorDialog, type QueryDialog } from '@/sdk';
import { FieldUser } from '@test/offline/FieldUser';
import { settle } from '@test/time/settle';
import {
  action,
  details,
  field,
  form,
  list,
  offlineLauncher,
  open,
  type Row,
  rowAction,
  shows,
} from '../../../sample-server/declare';
import { photos } from '../../../sample-server/pictures';
import { visitCalendar } from '../../../sample-server/tenant/planning/visits';
import { repairManual } from '../../../sample-server/tenant/repairs';

/** Names the path, but not the session, whose id is a key. */
const REFUSED = {
  message: expect.stringMatching(
    /^This is not possible offline\.\n.*\/sessions\/\*\*\*\/.* is not valid during offline mode$/,
  ),
};
/**
 * Takes keys that begin with `ann.acme.`, with or without `copy.` before it, save those that go on
 * with one of the three words. So `ann.acme.RukDialogDelegate.delegatestate` is left out: session,
 * state and queue may change while the downloaded data stays the same. Keys under `copy.` count,
 * so remains of a download that broke off make a comparison fail.
 */
const DOWNLOADED = /^(copy\.)?ann\.acme\.(?!offlinesession|RukDialog|outboundqueue)/;

let user: FieldUser;
/**
 * Gives a new map each time, so one that was taken before a download can be compared with the
 * storage after it.
 */
const downloaded = () => new Map([...user.device.stored].filter(([key]) => DOWNLOADED.test(key)));

// Runs after a failed test, too, so that the fake clock of the calendar test does not reach the
// next one.
afterEach(() => jest.useRealTimers());
beforeEach(async () => {
  user = new FieldUser();
  await user.logIn();
});

test('the picked records can be read without a network, with their values, pictures and files', async () => {
  await user.pick('R-1', 'R-2', 'R-3');
  await user.perform('alias_RemoveFromBriefcase', 'R-3');
  expect((await user.rows()).map(({ briefcase }) => briefcase)).toEqual([true, true, false]);
  await user.goHome();
  await user.goOffline();
  await settle();
  // The dialogs that were opened for the download must have been closed on the server again. The
  // check comes before the network goes, as nothing could be closed after that.
  expect(user.server.openDialogs).toEqual([]);
  user.server.faults.isOffline = true;
  await user.resume();

  await user.launch('Repairs');
  expect(await user.rows()).toMatchObject([
    { id: 'R-1', briefcase: true },
    { id: 'R-2', briefcase: true },
  ]);
  // R-3 was picked and given back before the download, so the device has no page for it, though it
  // was once in the selection.
  await expect(user.perform('open', 'R-3')).rejects.toMatchObject(REFUSED);
  await expect(user.perform('open', 'R-1', 'R-2')).rejects.toMatchObject({
    message: expect.stringMatching(/one row at a time/) as unknown,
  });
  await expect(user.perform('alias_AddToBriefcase', 'R-3')).rejects.toMatchObject({
    message: 'Cannot add a Work Package to the briefcase while offline',
  });
  await user.perform('open', 'R-2');
  expect(await user.picture('photo')).toBe(photos.valve.bytes.toString('latin1'));
  expect(await user.choices('status')).toHaveLength(3);
  const { id } = (await user.perform('manual')) as ContentRedirection;
  const file = await Dialog.loadLargeProperty((chunk) => user.dialogApi.getContent('acme', 'any', id, chunk));
  expect(file.value).toBe(repairManual.bytes.toString('base64'));
});

// Repairs and their steps refer to each other, so the way through `showSteps` and `showRepair` is
// a circle. It is walked twice, first without a selected row and then with the last one, and must
// end at the page with the same id both times rather than at that of another repair.
test.each(['R-1', 'R-2', 'R-3'])('the steps of %s lead back to its own form', async (id) => {
  await user.pick('R-1', 'R-2', 'R-3');
  await user.goOffline();
  await user.openRepair(id);
  const repair = user.page;
  for (const select of [false, true]) {
    await user.perform('showSteps');
    const rowIds = (await user.rows()).map((row) => row.id as string);
    await user.perform('showRepair', ...(select ? rowIds.slice(-1) : []));
    expect(user.page.id).toBe(repair.id);
  }
});

test('a long list comes whole, with ids of any script, and six requests at a time', async () => {
  for (let index = 0; index < 210; index++) user.data.steps.push({ id: `шаг.${index}`, repair: 'R-3', task: 'Turn' });
  const { fetch } = global;
  let [running, most] = [0, 0];
  global.fetch = (...request) => {
    // Counts a request before it is sent and takes it off when it has ended, also when it fails.
    // The test expects exactly 6 as the highest count: a lower one would mean that requests wait
    // without need, a higher one that the limit does not hold.
    most = Math.max(most, ++running);
    return fetch(...request).finally(() => running--);
  };
  await user.pick('R-3');
  await user.goOffline();
  await user.openRepair('R-3');
  await user.perform('showSteps');
  expect([(await user.rows()).length, most]).toEqual([210, 6]);
  await user.perform('open', 'шаг.209');
  expect(user.page.recordId).toBe('шаг.209');
});

test('the rows of a list that have no id, such as totals, come along, too, and are acted on by nobody', async () => {
  const names = Array.from({ length: 450 }, (_, index) => `Row ${index}`);
  // Of 450 rows those with an index divisible by 3 have an id, which makes 150, and 300 have an
  // empty one. All 450 names must show offline, while `open` is requested 150 times, once for each
  // row that can be named.
  const rows = names.map((name, index): Row => ({ id: index % 3 > 0 ? '' : `${index}`, name }));
  const fields = { name: field.text('Name') };
  const actions = [shows(rowAction('open', 'Open', (row) => open(details({ name: 'Sum', fields, row }))))];
  const sums = list({ name: 'Sums', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Sums', () => open(sums))];
  await user.logIn();
  await user.goOffline();
  await user.launch('Sums');
  expect((await user.rows()).map(({ name }) => name)).toEqual(names);
  expect(user.server.requests('POST actions/open')).toHaveLength(150);
});

test('a form within a form comes along with all that it holds, beside a report that has no data', async () => {
  const note = { text: field.text('Note') };
  const measured = details({ name: 'Measured', fields: note, row: { id: 'M-1', text: 'dry' } });
  const result = details({
    name: 'Result',
    fields: note,
    row: { id: 'M-1', text: 'all sound' },
    barActions: [shows(action('measured', 'Measured', () => open(measured)))],
  });
  const tools = list({
    name: 'Tools',
    fields: note,
    offlineMode: 'EXPLICIT',
    rows: () => [{ id: 'T-1', text: 'Crane' }],
  });
  const report = form({ name: 'Downtime', view: { type: 'mokt.api.dialog.PowerBI' }, children: [] });
  const inner = form({ name: 'Inner', children: [result, tools] });
  const launch = () => open(form({ name: 'Outer', children: [report, inner] }));
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Inspection', launch));
  await user.logIn();
  await user.goOffline();

  await user.launch('Inspection');
  // The first child of the outer form is the report, the second the inner form with the editor and
  // the list. The report has no data to fetch and must not keep the download from reaching its
  // neighbour.
  const [editor, query] = user.page.children![1]!.children! as [EditorDialog, QueryDialog];
  await editor.read();
  expect(editor.record?.propAtName('text')?.value).toBe('all sound');
  expect(query.view.columns.map(({ heading }) => heading)).toEqual(['Note', 'Briefcase']);
  await user.follow(await editor.performMenuActionWithId('measured', []));
  expect(await user.record()).toEqual({ text: 'dry' });
});

test('of a calendar four months come along, however full, and another says that it does not', async () => {
  // Months count from zero, so this is 17 December 2026. The clock is fake but goes on with real
  // time; otherwise whatever waits for a timer would hang.
  jest.useFakeTimers({ now: new Date(2026, 11, 17), advanceTimers: true });
  const days = ['2026-10-15', '2026-11-01', '2027-02-28', '2027-04-01'];
  const visits = [...days, ...Array<string>(700).fill('2026-12-03')].map((from, id): Row => ({ id: `V-${id}`, from }));
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Visits', () => open(visitCalendar(visits))));
  await user.logIn();
  await user.goOffline();
  await user.launch('Visits');
  const { scroller } = user.page.children![0] as QueryDialog;
  for (const range of ['2026-10-24:2026-12-07', '2027-01-24:2027-03-07'])
    await scroller.refresh(500, `CALENDAR:${range}`);
  // The 700 visits of 3 December, that of 1 November and that of 28 February make 702. Those of 15
  // October and 1 April lie outside the four months from November to February. The two ranges that
  // follow are the views of October and March, which must say that they are missing instead of
  // looking like empty months.
  expect([scroller.buffer.length, scroller.hasMoreForward]).toEqual([702, false]);
  expect(scroller.notice).toBeUndefined();
  for (const range of ['2026-09-23:2026-11-07', '2027-02-21:2027-04-07']) {
    await scroller.refresh(500, `CALENDAR:${range}`);
    expect([scroller.buffer, scroller.notice]).toEqual([[], 'This month was not downloaded.']);
  }
});

test('a record is picked and given back whatever signs its id has', async () => {
  // The first two differ only in how the `@` is written. If an id were encoded or decoded once too
  // often on its way, they would become one record.
  const ids = ['ann@pumps', 'ann%40pumps', 'omar@pumps'];
  for (const id of ids) user.data.repairs.push({ id });
  await user.pick(...ids);
  await user.perform('alias_RemoveFromBriefcase', 'omar@pumps');
  await user.goOffline();
  expect(await user.items()).toMatchObject(ids.slice(0, 2).map((Id) => ({ Id, Downloaded: true })));
  await user.launch('Repairs');
  expect((await user.rows()).map(({ id }) => id)).toEqual(ids.slice(0, 2));
});

test('of the rows that a user has seen, the device keeps only the picked ones until the next login', async () => {
  await user.pick('R-1');
  await user.logIn();
  expect(await user.items()).toMatchObject([{ Name: 'Pump overhaul' }]);
  expect(user.device.stored.get('ann.acme.RukDialogDelegate.delegatestate')).not.toContain('Valve check');
});

test('an action that is refused is passed over, and an item that has gone does not count as downloaded', async () => {
  await user.pick('R-1', 'R-2');
  // Removes R-2 on the server after it was picked, so the selection names a record that the list
  // no longer has.
  user.data.repairs.splice(1, 1);
  user.server.faults.refuse('POST actions/showSteps', 'No steps today');
  await user.goOffline();
  expect(await user.items()).toMatchObject([
    { Id: 'R-1', Downloaded: true },
    { Id: 'R-2', Downloaded: false },
  ]);
  await user.openRepair('R-1');
  await expect(user.perform('showSteps')).rejects.toMatchObject(REFUSED);
});

test.each([
  { request: 'POST actions/Repairs', pages: ['R-1', 'R-2'] },
  { request: 'POST actions/open', pages: ['R-1', 'R-2'] },
  { request: 'GET dialogs/*', pages: ['R-1', 'R-2'] },
  { request: '*', timing: { skip: 2, times: 2 }, pages: 'Forbidden' },
])("a proxy's 403 to $request leaves out no page unsaid", async ({ request, timing, pages }) => {
  await user.pick('R-1', 'R-2');
  await user.goHome();
  user.server.faults.refuse(request, 'Forbidden', { status: 403, ...timing });
  const openAll = async () => {
    const opened: unknown[] = [];
    for (const id of ['R-1', 'R-2']) await user.openRepair(id).then(() => opened.push(user.page.recordId));
    return opened;
  };
  // The second callback handles a failed download alone. If the download succeeds but a page is
  // missing, `openAll` rejects and the test fails, so the two permitted outcomes are all pages or
  // a download that says why it failed.
  expect(await user.goOffline().then(openAll, ({ message }) => message)).toEqual(pages);
});

test("a proxy's own page in place of an action's answer leaves out no page", async () => {
  await user.pick('R-1', 'R-2');
  await user.goHome();
  const { fetch } = global;
  global.fetch = async (address, options) => {
    if (!(address as string).endsWith('actions/open')) return fetch(address, options);
    // Puts the real `fetch` back before the answer is given, so that one request alone meets the
    // strange page and a repeated one reaches the server. The last expectation compares
    // `global.fetch` to prove that the fault did occur.
    global.fetch = fetch;
    return { status: 400, text: async () => '<html>Bad Request</html>' } as Response;
  };
  await user.goOffline();
  for (const id of ['R-1', 'R-2']) await user.openRepair(id);
  expect([global.fetch, user.page.recordId]).toEqual([fetch, 'R-2']);
});

describe('a second download', () => {
  let before: Map<string, string>;

  beforeEach(async () => {
    await user.pick('R-1');
    await user.download();
    // Taken before R-2 is picked. A second download that fails must leave exactly these entries,
    // neither fewer nor any of its own.
    before = downloaded();
    await user.pick('R-2');
    await user.goHome();
  });

  test.each([
    { request: 'POST actions/open', details: { status: 500 }, failure: { message: 'No' } },
    { request: 'GET record', details: {}, failure: { message: 'No' } },
    { request: 'POST actions/open', details: { code: 'NO_SESSION' }, failure: { type: 'InvalidSession' } },
    { request: 'GET sessions/*', details: { code: 'NO_SESSION' }, failure: { type: 'InvalidSession' } },
  ])('that is refused $request with $details leaves the first', async ({ request, details, failure }) => {
    user.server.faults.refuse(request, 'No', details);
    await expect(user.goOffline()).rejects.toMatchObject(failure);
    expect(downloaded()).toEqual(before);
    expect(await user.status()).toMatchObject({ online: true, hasDownloadedData: true });
  });

  test('that is cancelled leaves the first, also when an answer comes late', async () => {
    const release = user.server.faults.hold('GET record');
    const goOffline = user.goOffline();
    await settle();
    expect(user.events.at(-1)?.eventType).toBe(ClientEventType.MESSAGEWITHCANCELOPTION);
    await user.dialogApi.getMode('acme', 'ann', 'cancelOfflineCrawling');
    // The promise is rejected while the answer to `GET record` is still held back. Only then is it
    // released, to show that a late answer stores nothing and leaves no dialog open.
    await expect(goOffline).rejects.toMatchObject({ type: 'mokt.api.dialog.NullRedirection' });
    release();
    await settle();
    expect(user.events.at(-1)?.message).toBe('Completed Cancelling the Offline Crawling');
    expect([downloaded(), user.server.openDialogs]).toEqual([before, []]);
  });

  test('during which more is picked does not pass for complete', async () => {
    const release = user.server.faults.hold('POST actions/showSteps');
    const download = user.download();
    await settle();
    await user.pick('R-3');
    release();
    await download;
    // `promote` compares the ids that were crawled with the selection of that moment. R-3 came
    // later, so the store does not count as complete, and going offline has to fetch it.
    await user.goOffline();
    expect((await user.items()).map(({ Downloaded }) => Downloaded)).toEqual([true, true, true]);
  });

  test('during which the user writes a note online has a later one ask before it replaces that', async () => {
    const release = user.server.faults.hold('POST actions/showSteps');
    const download = user.download();
    await settle();
    await user.openRepair('R-1');
    await user.edit({ note: 'Seal drips, call Ann first' });
    release();
    await download;
    // The copy of R-1 may be older than the note that was written online meanwhile. The later
    // offline edit is therefore refused at first with a question, and the server keeps the note
    // about Ann.
    await user.goOffline();
    await user.openRepair('R-1');
    await user.edit({ note: 'Seal drips, ordered' });
    await expect(user.sync()).rejects.toMatchObject({ messageType: 'ERROR' });
    expect(user.data.repairs[0]!.note).toBe('Seal drips, call Ann first');
  });

  test('that is killed while it replaces the first counts as none, and its remains go with the next', async () => {
    await user.download();
    const { size } = downloaded();
    // Stops the app at the write of a `.records` entry, when the old data is partly replaced.
    // After the restart nobody may count as offline, and the next download must end with as many
    // entries as before, which shows that no remains are left.
    user.device.suffer('killed', /^ann\.acme\..*\.records$/);
    await expect(user.download()).rejects.toThrow();
    await user.restart();
    expect(await user.dialogApi.isAnyUserInBriefcaseMode('acme')).toBe(false);
    await user.logIn();
    await user.goOffline();
    expect(downloaded().size).toBe(size);
  });
});

test('a list is shown although the storage is full, and only one to pick from writes at all', async () => {
  await user.launch('Repairs');
  user.device.suffer('fails', /delegatestate$/);
  expect(await user.rows()).toHaveLength(3);
  await user.perform('open', 'R-1');
  await user.perform('showSteps');
  user.device.suffer('fails', /delegatestate$/);
  await user.rows();
  // The failure that was prepared for the state is still ahead, so showing the steps has not tried
  // to write it. The list of repairs above did try, and showed its rows in spite of the failure.
  expect(user.device.hasMishapAhead).toBe(true);
});
