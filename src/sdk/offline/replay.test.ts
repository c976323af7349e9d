/*
 * Plays whole offline sessions against the sample server and checks how "Sync" works off the
 * queue. Before each test a fresh user has two findings waiting, "Rust" with a photo and then
 * "Leak", and some tests add edits or set up a small server of their own. A test then makes a
 * request, the session, the storage or another tab misbehave, and runs "Sync" once or more. What
 * counts afterwards is what the server holds and in which order, which entries still wait and with
 * what message, and whether the user is online. A value that turns up twice or in the wrong place
 * means that a write was repeated or has overtaken another.
 */
import { Log } from '@/sdk';
import type { DataRecord } from '@/sdk/wire';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { FAILED, setOutWithFindings, WAITS } from '@test/offline/jobs';
import { settle } from '@test/time/settle';
import {
  type Action,
  action,
  close,
  details,
  field,
  fills,
  list,
  offlineLauncher,
  open,
  Refusal,
  type Row,
  rowAction,
  shows,
  stay,
  type Value,
} from '../../../sample-server/declare';

/**
 * Only the start of the message is fixed, so its further wording may change without breaking these
 * tests.
 */
const MAY_HAVE_ARRIVED = expect.stringMatching(/^This may have arrived\./);

let user: FieldUser;
/**
 * Read anew at each call, because both the data and `user` itself change in the course of a test.
 */
const findings = () => user.data.findings.map(({ text }) => text);

let booked: Value[];
/**
 * The comma notes the value first and then returns the answer that closes the form, so one call
 * can serve as the whole result of an action.
 */
const book = (what: Value) => (booked.push(what), close());

beforeEach(async () => {
  booked = [];
  user = await setOutWithFindings();
});
// Takes back the spies on the log and on the storage, also where a test fails before its mock has
// restored itself.
afterEach(() => jest.restoreAllMocks());

/**
 * Only the first of them may reach the user: the reason expected for a refused record is "Locked
 * Ask Omar. ", without the mere information.
 */
const children = [
  { message: 'Ask Omar.', messageType: 'ERROR' },
  { message: 'By the way', messageType: 'INFO' },
] as const;

// These are three steps of one write: the action that opens the form, the upload of the photo, and
// the record itself. A refusal at any of them must leave the entry whole in the queue.
test.each([
  { request: 'POST actions/addFinding', error: 'Locked' },
  { request: 'PUT record/photo', error: 'Locked' },
  { request: 'PUT record', error: 'Locked Ask Omar. ' },
])('an edit whose $request is refused stays with its reason, and the others go', async ({ request, error }) => {
  const warn = jest.spyOn(Log, 'warn');
  user.server.faults.refuse(request, 'Locked', { children: [...children] });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([findings(), await user.queuedEdits()]).toEqual([['Leak'], [{ text: 'Rust', Error: error }]]);
  expect(await user.status()).toMatchObject({ online: false });
  // There is one warning, and its text must not contain what the user has entered.
  expect(warn.mock.calls).toEqual([[expect.not.stringContaining('Rust')]]);

  // The refusal was good for one request only, so now the entry goes through. It lands behind
  // "Leak", which did not wait for it, and still has its photo.
  await user.sync();
  expect([findings(), textOf(user.data.findings[1]!.photo)]).toEqual([['Leak', 'Rust'], 'a rusty seam']);
  expect(await user.status()).toMatchObject({ online: true });
});

test.each(['Repairs', 'ReportDamage'])(
  'a write from %s that the browser has repeated counts as taken',
  async (from) => {
    if (from === 'ReportDamage') {
      await user.launch(from);
      await user.save({ text: 'Dent' });
    }
    const { fetch } = global;
    global.fetch = async (address, request) => {
      // The server has handled the first request before the second one starts, and "Sync" sees
      // only the second answer. So a server that no longer knows the form must not make the entry
      // fail, nor may it be sent once more.
      if (request?.method === 'PUT' && (address as string).endsWith('/record')) await fetch(address, request);
      return fetch(address, request);
    };
    await user.sync();
    expect([findings(), user.data.damages.length]).toEqual([['Rust', 'Leak'], from === 'Repairs' ? 0 : 1]);
  },
);

test("neither a gateway's failure nor a hotspot's 404 says what became of a write", async () => {
  user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([{ text: 'Rust', Error: MAY_HAVE_ARRIVED }]);

  // The first request passes and the next two get a 404. That is enough to make this "Sync" fail,
  // but the entry must neither be dropped as done nor be made twice: the next run brings "Rust" in
  // once.
  user.server.faults.refuse('*', 'Not found', { status: 404, skip: 1, times: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect(findings()).toEqual(['Leak', 'Rust']);
});

test("a proxy's single 404 does not pass for the end of a form whose write got no answer", async () => {
  user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // With just one 404, unlike two in a row, the same "Sync" finds its way and ends well.
  user.server.faults.refuse('*', 'Not found', { status: 404, skip: 1 });
  await user.sync();
  expect(findings()).toEqual(['Leak', 'Rust']);
});

test("a broken proxy's empty answer does not pass for a saved record", async () => {
  const { fetch } = global;
  let isBroken = true;
  global.fetch = async (address, request) => {
    const isAnswered = isBroken && request?.method === 'PUT' && (address as string).endsWith('/record');
    // Switches the fault off after one answer. That request is never passed on, so the server has
    // no "Rust" until it is sent again.
    isBroken &&= !isAnswered;
    return isAnswered ? ({ status: 200, text: async () => '' } as Response) : fetch(address, request);
  };
  // It is left open whether the first run recovers by itself or fails and needs a second one. That
  // the fault did occur is checked through `isBroken`.
  await user.sync().catch(() => user.sync());
  expect([isBroken, findings()]).toEqual([false, ['Leak', 'Rust']]);
});

test('a write whose answer was lost with its session waits for the user, who can send it again', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'Closed' });
  // A cut request never gets to the server, whereas a lost one does and only its answer is
  // missing. The user's device cannot tell the two apart, which is why "Rust" is later said to
  // have possibly arrived.
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  user.server.expireSessions();
  await expect(user.sync()).rejects.toEqual({ type: 'InvalidSession', message: 'Invalid session' });
  expect(await user.status()).toMatchObject({ online: false, isSessionExpired: true });

  await user.logIn();
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Trying again must not wear the doubt down: after two runs "Rust" still waits, and the note
  // that might close its repair waits behind it.
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const waiting = [
    { text: 'Rust', Error: MAY_HAVE_ARRIVED },
    { note: 'Closed', Error: WAITS },
  ];
  expect([findings(), await user.queuedEdits()]).toEqual([['Leak'], waiting]);
  // Saving the entry again is how the user decides that it is to be sent. He changes nothing, and
  // the photo must still be there.
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect([findings(), textOf(user.data.findings[1]!.photo)]).toEqual([['Leak', 'Rust'], 'a rusty seam']);
});

test('whoever would remove an edit of a row whose answer was lost reads first that it may have arrived', async () => {
  // Clears the two findings away first, so that the lost answer hits the edit of the row.
  await user.sync();
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({ hours: 7 });
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  expect([user.data.repairs[0]!.hours, await user.queuedEdits()]).toEqual([7, [{ hours: 7, Error: MAY_HAVE_ARRIVED }]]);
  await user.reopen(0);
  await user.save({ hours: 2 });
  // The server has the seven hours all the same.
  expect(await user.queuedEdits()).toEqual([{ hours: 2, Error: MAY_HAVE_ARRIVED }]);
  await user.sync();
  expect(user.data.repairs[0]!.hours).toBe(2);
});

test.each([
  { entry: 'a new entry', position: 0 },
  { entry: 'an edit of a row, the last that waits', position: 2 },
])('$entry that the end of the session has turned away is sent after the next login', async ({ position }) => {
  await user.edit({ note: 'Tight' });
  // Holds one write back until the session has ended, after as many others as `position` says have
  // gone. With three entries waiting, position 0 leaves all three and position 2 only the last.
  const release = user.server.faults.hold('PUT record', { skip: position });
  const sync = user.sync();
  await settle();
  user.server.expireSessions();
  release();
  await expect(sync).rejects.toEqual({ type: 'InvalidSession', message: 'Invalid session' });
  // The end of a session is no refusal, so the entries stay without a reason and need no decision
  // by the user.
  expect((await user.queuedEdits()).map(({ Error }) => Error)).toEqual(Array(3 - position).fill(''));

  await user.logIn();
  await user.goOffline();
  await user.sync();
  expect([findings(), user.data.repairs[0]!.note]).toEqual([['Rust', 'Leak'], 'Tight']);
});

test('what was entered beside a slip goes in the same "Sync" as the edit that corrects it', async () => {
  await user.edit({ hours: 30, note: 'Tight' });
  // This one holds the hours only, so the note can come from nowhere but the edit with the slip.
  // One "Sync" has to bring both.
  await user.edit({ hours: 3 });
  await user.sync();
  expect(user.data.repairs[0]).toMatchObject({ hours: 3, note: 'Tight' });
});

test('a full storage has room for all that "Sync" has to note', async () => {
  await user.edit({ note: 'Tight' });
  // Not a byte is free from here on, yet "Sync" must still note its messages, the second of which
  // is longer than the first.
  user.device.capacity = user.device.size;
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toMatchObject([{ Error: MAY_HAVE_ARRIVED }, { Error: WAITS }]);
  await user.sync();
  expect([findings(), textOf(user.data.findings[1]!.photo)]).toEqual([['Leak', 'Rust'], 'a rusty seam']);
});

test('the forms that "Sync" has opened are closed, but not the way to a write that got no answer', async () => {
  const before = user.server.openDialogs;
  user.server.faults.refuse('PUT record', 'Locked');
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  await settle();
  // The refused write leaves no form open. These two lead to the one without an answer, and the
  // next "Sync" needs them to find out what became of it.
  expect(user.server.openDialogs).toEqual([...before, 'RepairsForm', 'RepairForm']);
  await user.sync();
  await settle();
  expect(user.server.openDialogs).toEqual(before);
  // The id of a form that a save has ended may be that of the next one.
  expect(user.server.requests('DELETE dialogs/*').filter(({ dialog }) => !dialog)).toEqual([]);
});

test('a write that got no answer is not taken for done once another user of the device has synchronized', async () => {
  // The write never reached the server. Were the missing form taken as proof that it had been
  // saved, "Rust" would be lost without a word.
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  await user.logIn({ userId: 'lucas' });
  await user.goOffline();
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' });
  await user.sync();
  await settle();
  await user.logIn({ offlineMode: true });
  await user.sync();
  expect([user.data.damages.length, findings()]).toEqual([1, ['Rust', 'Leak']]);
});

test.each(['goOffline', 'sync'] as const)('%s whose last write fails leaves the mode as it was', async (change) => {
  await user.sync();
  // "Sync" needs an offline user to have a mode to change. The queue is already empty, so the
  // write of the state is what fails.
  if (change === 'sync') await user.goOffline();
  const { online } = await user.status();
  user.device.suffer('fails', /delegatestate$/);
  await expect(user[change]()).rejects.toThrow('fails');
  expect(await user.status()).toMatchObject({ online });
  await user[change]();
  expect(await user.status()).toMatchObject({ online: !online });
});

test('a write that arrives late, between the chunks of the next "Sync", is not made again', async () => {
  const { fetch } = global;
  let arrive: (() => Promise<unknown>) | undefined;
  global.fetch = (address, request) => {
    // Only the first write of a record is caught. Once `arrive` is set, everything passes,
    // including the late request itself.
    if (arrive || request?.method !== 'PUT' || !(address as string).endsWith('/record')) return fetch(address, request);
    arrive = () => fetch(address, request);
    return Promise.reject(new Error('Timed out'));
  };
  await expect(user.sync()).rejects.toThrow('Network');
  const release = user.server.faults.hold('PUT record/photo');
  const sync = user.sync();
  await settle();
  // The old write gets in while the new run is already busy with the photo. A check made before
  // the upload would have come too early, so "Rust" would stand there twice.
  await arrive!();
  release();
  await sync;
  expect(findings()).toEqual(['Rust', 'Leak']);
});

test('an edit that had to wait does not undo a later one of its row', async () => {
  await user.edit({ note: 'Old', hours: 1 }, { photo: 'old' });
  await user.perform('showSteps');
  await user.perform('edit', 'ST-1');
  await user.save({ remark: 'Drained' });
  await user.perform('edit', 'ST-2');
  await user.save({ remark: 'Fitted' });
  await user.perform('showRepair');
  await user.edit({ note: 'New' }, { photo: 'new' });
  // The two refusals hit the first edit of the repair and that of ST-1. ST-2 goes through, while
  // the newer edit of the repair must wait, or the older one would later overwrite its note and
  // photo.
  user.server.faults.refuse('POST actions/edit', 'Try later', { status: 503, times: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([
    { note: 'Old', hours: 1, Error: 'Try later' },
    { remark: 'Drained', Error: 'Try later' },
    { note: 'New', Error: WAITS },
  ]);

  await user.sync();
  // The hours come from the older edit, note and photo from the newer one, so both were sent, and
  // in their order.
  const { note, hours, photo } = user.data.repairs[0]!;
  expect([note, hours, textOf(photo)]).toEqual(['New', 1, 'new']);
});

test('what was entered elsewhere between two edits of a repair goes between them: the second may close it', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'Begun' });
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' });
  await user.openRepair('R-1');
  await user.edit({ note: 'Done' });
  await user.sync();
  const sent = user.server.requests('PUT record').map(({ body }) => (body as DataRecord).properties[0]?.value);
  // The first two writes are the findings from the setup.
  expect(sent.slice(2)).toEqual(['Begun', 'Dent', 'Done']);
});

test.each([
  { story: 'has arrived unanswered', fail: () => user.server.faults.lose('PUT record') },
  {
    story: 'leads on to a form, so that only a read could tell whether it has arrived,',
    // Here the write itself is answered, but a read of a form that follows it fails, so its
    // outcome stays just as unknown.
    fail: () => user.server.faults.refuse('GET dialogs/*', 'Bad gateway', { status: 502, skip: 2 }),
  },
])('a job whose end $story and which is refused since is told as one that may be there', async ({ fail }) => {
  const job: Row = { id: 'J-1', state: 'Open' };
  const fields = { state: field.text('State') };
  const editor = () => {
    // Once the end has arrived, the job can no longer be opened, so the next try is refused
    // because the former one succeeded.
    if (job.state === 'Done') throw new Refusal('This job is finished.');
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: () => open(jobs()) }));
  };
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  // The return type has to be written out: the list holds the action, whose editor opens the list
  // again, and TypeScript cannot infer a type from itself.
  const jobs = (): ReturnType<typeof list> =>
    list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.goOffline();
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
  await user.save({ state: 'Done' });
  fail();
  await expect(user.sync()).rejects.toBeDefined();
  // The second round shows that the hint is neither lost nor replaced by the bare refusal when the
  // entry is tried once more.
  for (const _ of ['once', 'twice']) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(await user.queuedEdits()).toMatchObject([
      { Error: expect.stringMatching(/^This job is finished\. An earlier try may have arrived/) },
    ]);
  }
});

test('a "Sync" that the next login overtakes ends with the edit under way, and leaves that login alone', async () => {
  const release = user.server.faults.hold('PUT record');
  const sync = user.sync();
  await settle();
  await user.logIn();
  await user.pick('R-2');
  // From here on, any event would come from the old "Sync", which must not disturb the new login.
  user.events.length = 0;
  release();
  await expect(sync).rejects.toMatchObject(FAILED);
  // After a restart the check covers what was stored, not only what was in memory: "Rust" is gone
  // from the queue, "Leak" waits without an error.
  await user.restart();
  await user.logIn();
  expect([findings(), await user.queuedEdits(), user.events]).toEqual([['Rust'], [{ text: 'Leak', Error: '' }], []]);
  expect(await user.items()).toMatchObject([{ Id: 'R-1' }, { Id: 'R-2' }]);
});

test('an edit that is saved during "Sync" stays and keeps the briefcase offline; a second "Sync" waits its turn', async () => {
  let release = user.server.faults.hold('PUT record');
  const sync = user.sync();
  await settle();
  await user.addFinding('Dent');
  release();
  // It fails although both findings have arrived, since going online would leave the new entry
  // behind.
  await expect(sync).rejects.toMatchObject(FAILED);
  expect([findings(), await user.queuedEdits()]).toEqual([['Rust', 'Leak'], [{ text: 'Dent', Error: '' }]]);

  release = user.server.faults.hold('GET sessions/*');
  // Both start before the first can finish. The second gets its turn only when the first has gone
  // online, and so finds nothing to do; "Dent" is sent once.
  const both = Promise.allSettled([user.sync(), user.sync()]);
  release();
  expect(await both).toMatchObject([{ status: 'fulfilled' }, { reason: { message: 'Already online' } }]);
  expect(findings()).toEqual(['Rust', 'Leak', 'Dent']);
});

test.each([
  {
    change: 'saved anew',
    makeChange: async () => {
      await user.reopen(0);
      await user.save({ text: 'More rust' });
    },
    arrived: ['Leak', 'More rust'],
  },
  { change: 'removed', makeChange: () => user.manage('alias_RemoveEditedRecord', [0]), arrived: ['Leak'] },
])('an edit that is $change while its photo is being sent is not sent as it was', async ({ makeChange, arrived }) => {
  const release = user.server.faults.hold('PUT record/photo');
  // The first run may end with the changed entry still waiting, and the second then sends it in
  // its new form.
  const sync = user.sync().catch(() => user.sync());
  await settle();
  await makeChange();
  release();
  await sync;
  expect(findings()).toEqual(arrived);
});

test('nothing is sent while another tab of the browser synchronizes: its late write would undo a later one', async () => {
  user.device.isBusyElsewhere = true;
  const message = expect.stringMatching(/^Another tab/) as unknown;
  await expect(user.sync()).rejects.toMatchObject({ message });
  expect([findings(), (await user.queuedEdits()).length]).toEqual([[], 2]);
  user.device.isBusyElsewhere = false;
  await user.sync();
  expect(findings()).toEqual(['Rust', 'Leak']);
});

test('an entry that another tab of the browser has begun to send is not sent twice', async () => {
  const release = user.server.faults.hold('PUT record/photo');
  const sync = user.sync();
  await settle();
  const [key = ''] = user.device.keys(/outboundqueue$/);
  const queue = JSON.parse(user.device.stored.get(key)!);
  // The mark goes straight into the storage, as another tab would write it, while this "Sync" has
  // already begun with the entry. It has to look at the stored queue again before it writes the
  // record.
  queue.records[0].sentTo = { sessionId: 'S', dialogId: 'D' };
  user.device.stored.set(key, JSON.stringify(queue));
  release();
  await expect(sync).rejects.toMatchObject(FAILED);
  expect(findings()).toEqual(['Leak']);
});

test('an entry that another tab of the browser saves while "Sync" changes the queue goes on waiting', async () => {
  const { stored } = user.device;
  const [key = ''] = user.device.keys(/outboundqueue$/);
  const set = jest.spyOn(stored, 'set').mockImplementation((name, text) => {
    // Other keys go to the real method of the map directly, because `stored.set` would lead back
    // into this mock.
    if (!name.endsWith('delegatestate')) return Map.prototype.set.call(stored, name, text);
    // Must come before the writes below, or the last of them would enter the mock again without
    // end.
    set.mockRestore();
    const queue = JSON.parse(stored.get(key)!);
    const other = structuredClone(queue.records[1]);
    // Equal in content but entered at another time, it is an entry of its own. It must survive
    // when the "Leak" that was sent leaves the queue.
    other.record._enclosedJsonObject.queuedAt++;
    stored.set(key, JSON.stringify({ ...queue, records: [...queue.records, other] }));
    return stored.set(name, text);
  });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([findings(), await user.queuedEdits()]).toEqual([['Rust', 'Leak'], [{ text: 'Leak', Error: '' }]]);
});

test('an edit is not written to a form that the server now opens read-only', async () => {
  await user.launch('ReportDamage');
  await user.save({ text: 'Dent' });
  const launcher = user.server.acme.workbenches[0]!.launchers[1]!;
  // Gives this launcher all that the first one has except its id, so the entry still finds its
  // launcher but arrives at another form.
  Object.assign(launcher, { ...user.server.acme.workbenches[0]!.launchers[0], id: launcher.id });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([
    { text: 'Dent', Error: 'The server no longer opens this form for writing.' },
  ]);
});

test.each<{ update: string; fate: 'wait' | 'go'; report?: Action; isTapUnmarked?: boolean; view?: object }>([
  { update: 'acts at once, unmarked', fate: 'wait', report: action('report', 'Report', () => book('nothing')) },
  { update: 'opens no form', fate: 'wait', report: fills(action('report', 'Report', stay)) },
  { update: 'stands in no menu', fate: 'go', view: { menu: undefined } },
  { update: 'comes after a tap without a mark', fate: 'go', isTapUnmarked: true },
])('entries whose action $update since the download $fate', async ({ fate, report, isTapUnmarked, view }) => {
  const fields = { text: field.text('Text') };
  const opensReport = () => {
    const onSaved = ({ text = null }: Row) => book(text);
    return open(details({ name: 'Report', mode: 'WRITE', fields, row: { id: 'null', text: null }, onSaved }));
  };
  const barActions = [fills(action('report', 'Report', opensReport))];
  const page = { name: 'Job', fields, row: { id: 'J-1', text: null }, barActions };
  const tap = rowAction('open', 'Open', () => open(details(page)));
  const jobs = { name: 'Jobs', fields, defaultActionId: tap.id, rows: () => [page.row], actions: [shows(tap)] };
  user = new FieldUser();
  // The list is put together each time it is opened, so later changes to `jobs` and `page` act
  // like an update of the server, while the user still has what he downloaded.
  user.server.acme.workbenches[0]!.launchers = [
    offlineLauncher('Jobs', () => open(list({ ...jobs, offlineMode: 'IMPLICIT' }))),
  ];
  await user.logIn();
  await user.goOffline();
  for (const text of ['Rust', 'Leak']) {
    await user.launch('Jobs');
    await user.perform('open', 'J-1');
    await user.perform('report');
    await user.save({ text });
  }
  Object.assign(page, { view, barActions: report ? [report] : barActions });
  if (isTapUnmarked) jobs.actions = [tap];
  // Two tries, since an entry that waits must not slip through or vanish at the second, and one
  // that goes must not be booked twice.
  for (let tries = 0; tries < 2; tries++) await user.sync().catch(() => {});
  const Error = expect.stringContaining('has changed a form');
  const waiting = ['Rust', 'Leak'].map((text) => ({ text, Error }));
  expect([booked, await user.queuedEdits()]).toEqual(fate === 'wait' ? [[], waiting] : [['Rust', 'Leak'], []]);
});

test.each(['has room', 'is full'])(
  '"Clear Downloads" leaves only the offline login, where the storage %s',
  async (room) => {
    user.device.stored.set('copy.ann.acme.of-a-killed-download.record', '{}');
    // With the storage filled to twice its capacity, the clearing cannot count on room for writing
    // anything before it has deleted something.
    if (room === 'is full') user.device.capacity = user.device.size / 2;
    await user.resume();
    await user.manage('clearOfflineCache');
    await user.resume();
    expect([await user.queuedEdits(), await user.items()]).toEqual([[], []]);
    expect(await user.status()).toMatchObject({ online: false, hasDownloadedData: false, downloadDate: null });
    expect(user.device.keys(/ann\.acme/).sort()).toEqual([
      'ann.acme.RukDialogDelegate.delegatestate',
      'ann.acme.offlinesession',
    ]);

    // With nothing left to send, going online must work even without a network.
    user.server.faults.isOffline = true;
    await user.sync();
    expect(await user.status()).toMatchObject({ online: true });
  },
);
