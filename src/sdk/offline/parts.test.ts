/*
 * Checks what becomes of entries made offline in forms once they are sent: whether the parts of a
 * new record end up in one record, whether an entry finds its part again after the server's form
 * has changed, and whether it waits with a reason where it cannot. A test declares forms over
 * plain rows, hands them to the sample server, lets the user launch, save and sync, and then
 * compares those rows and the queue that is left. The parts share user and reports, and user.part
 * picks the part that the next calls work on.
 */
import { goTo } from '@test/time/goTo';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { inspectionLauncher } from '@test/offline/inspection';
import { LookAlikes } from '@test/offline/lookAlikes';
import { settle } from '@test/time/settle';
import { toDateTimeText } from '@/sdk/models/values/dateTexts';
import {
  action,
  close,
  code,
  Content,
  details,
  type Details,
  field,
  type Fields,
  fills,
  form,
  list,
  offlineLauncher,
  open,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../../../sample-server/declare';

let user: FieldUser;
/**
 * Launchers push into the very array they are given, so it has to be replaced before a test hands
 * it to one. A launcher made earlier would fill a list that arrived() no longer reads.
 */
let reports: Row[];

/**
 * Listed in the order of the parts, so that an index here is the one that user.part takes. The
 * page has to have children.
 */
const modes = () => user.page.children!.map(({ viewMode }) => viewMode);
const arrived = () => reports.map(({ place, result }) => [place, result]);

/**
 * The launchers have to be on the server before user.setOut() runs, since the tests go on to
 * launch them offline. They are added to the first workbench beside those it has; the tests with
 * look-alikes replace that list instead and do not come through here.
 */
async function setOut(...launchers: ReturnType<typeof offlineLauncher>[]) {
  user.server.acme.workbenches[0]!.launchers.push(...launchers);
  await user.setOut();
}

/**
 * Leaves two entries in the queue, the place first and the result with its photo second, and
 * user.part at 1. The place needs no user.part = 0 before it, as a launch starts at the first part
 * again; that is why this can be called twice in a row.
 */
async function fillIn() {
  await user.launch('Inspect');
  await user.save({ place: 'Hall 3' });
  user.part = 1;
  await user.save({ result: 'Sound' }, { photo: 'a dry floor' });
}

beforeEach(() => {
  user = new FieldUser();
  reports = [];
});

test('a saved part is in read mode, the other keeps its entries, and the last to be saved closes the form', async () => {
  await setOut(inspectionLauncher(reports));
  await user.launch('Inspect');
  const form = user.page;
  user.part = 1;
  await user.editor.read();
  // Set in the editor but not saved yet. The entry has to outlive the save of the other part and
  // the return of that part to write mode, until user.save() without values sends it on below.
  user.editor.setPropertyValue('result', 'Sound');
  user.part = 0;
  await user.save({ place: 'Hall 2' });
  expect([modes(), await user.record()]).toEqual([['READ', 'WRITE'], { place: 'Hall 2' }]);
  // The dialog is read anew by its id, to show that the modes are kept where dialogs are answered
  // from and not just in the page that the user holds.
  expect((await user.dialogApi.getDialog('acme', 'any', form.id)).children!.map(({ viewMode }) => viewMode)).toEqual(
    modes(),
  );

  await user.pressEdit();
  expect([user.page, modes()]).toEqual([form, ['WRITE', 'WRITE']]);
  await user.save({ place: 'Hall 3' });
  user.part = 1;
  // With this the last part leaves write mode, so the answer says that the form is gone. The save
  // of the place above did not do so, because the result was still open.
  expect(await user.save()).toMatchObject({ refreshNeeded: true, referringObject: { sourceDestroyed: true } });
  // The place was saved twice, as Hall 2 and as Hall 3, yet there is one entry for it: a
  // correction in the same form replaces the value that waits.
  expect(await user.queuedEdits()).toMatchObject([{ place: 'Hall 3' }, { result: 'Sound' }]);
  // A new launch begins a new report, so nothing of the two waiting entries may show in it.
  await user.launch('Inspect');
  expect([modes(), await user.record()]).toEqual([['WRITE', 'WRITE'], { place: '' }]);
  await user.sync();
  expect(arrived()).toEqual([['Hall 3', 'Sound']]);
});

test('a new record that may have arrived is not made twice by correcting it before the next "Sync"', async () => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  // The write reaches the server and its answer does not come back, so the device cannot know
  // whether there is a report by now. Compare faults.cut() further down, after which nothing has
  // arrived.
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  const asksToSync = { message: expect.stringContaining('Synchronize again first') };
  await expect(user.reopen(0)).rejects.toMatchObject(asksToSync);
  // The result can be opened, since it is the place that may have arrived. Going from there to the
  // place with "Edit" has to be turned down just as reopening it directly, or the same correction
  // would be possible by a detour.
  await user.reopen(1);
  user.part = 0;
  await expect(user.pressEdit()).rejects.toMatchObject(asksToSync);
  await user.sync();
  expect(arrived()).toEqual([['Hall 3', 'Sound']]);
});

test('saving one part of a new record leaves the time that another shows', async () => {
  // One row stands behind both parts and outlives the openings of the form, so that the test can
  // see what the last write has left in it.
  const saved: Row = { id: 'null' };
  // Each part that is built stamps the current time on the shared row, as a server does that
  // suggests the present as a default. Opening the form again for the sync therefore changes the
  // time behind the user's back.
  const part = (name: string, fields: Fields) =>
    details({ name, mode: 'WRITE', fields, row: Object.assign(saved, { begun: toDateTimeText(new Date()) }) });
  const children = () => [
    part('Place', { place: field.text('Place') }),
    part('Work', { begun: field.dateTime('Begun') }),
  ];
  goTo('2026-01-05T07:10:20');
  await setOut(offlineLauncher('Work', () => open(form({ name: 'Work', children: children() }))));
  goTo('2026-01-05T08:02:10');
  await user.launch('Work');
  user.part = 1;
  // Reading the record shows the user 08:02. The form that the sync opens suggests 08:40, and the
  // save of the other part at that time must not bring this one up to date.
  await user.record();
  goTo('2026-01-05T08:40:10');
  user.part = 0;
  await user.save({ place: 'Hall 3' });
  user.part = 1;
  await user.save();
  await user.sync();
  // Put back ahead of the assertion, so that a failure of it does not leave the clock of the test
  // standing for those that follow.
  jest.useRealTimers();
  // The time is 08:02:00 for a launch at 08:02:10, since the text of a time leaves out the
  // seconds.
  expect(saved.begun).toBe('2026-01-05T08:02:00');
});

test.each([
  [1, 404],
  [2, 404],
  [1, 403],
])("%s times a proxy's %s makes no second record of a form's other part", async (times, status) => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  // Four requests pass before the refusals begin, so they hit a sync that is under way, whatever
  // request comes next. The sync may survive this by itself or fail once; either way there must be
  // one report in the end.
  user.server.faults.refuse('*', 'Not found', { status, skip: 4, times });
  await user.sync().catch(() => user.sync());
  expect(arrived()).toEqual([['Hall 3', 'Sound']]);
});

test('a form also closes with the last "Cancel", and the pages beneath show what was saved', async () => {
  await setOut(inspectionLauncher(reports));
  await user.launch('Inspect');
  await user.save({ place: 'Hall 3' });
  user.part = 1;
  // Going back to read mode without saving is what "Cancel" does. The place is in read mode
  // already, so no part is left open, and the answer has to be the same as after a last save.
  const answer = await user.editor.changeViewMode('READ');
  expect(answer).toMatchObject({ refreshNeeded: true, referringObject: { sourceDestroyed: true } });
});

test('of a form that is opened again, the entry that was tapped can be changed, and the other is there', async () => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  await fillIn();
  // The queue holds place, result, place, result, so position 1 is the result of the first report.
  // The form opens with that part in write mode and the place of the same report beside it in read
  // mode.
  await user.reopen(1);
  expect([modes(), await user.record()]).toEqual([['READ', 'WRITE'], { place: 'Hall 3' }]);
  user.part = 1;
  await user.save({ result: 'Loose bolt' });
  await user.sync();
  // The correction goes into the first report. The second one was filled in with the same values
  // and must keep its own result.
  expect(arrived()).toEqual([
    ['Hall 3', 'Loose bolt'],
    ['Hall 3', 'Sound'],
  ]);
});

test('a report arrives with the end of its job, which was saved in the same form, also after earlier edits', async () => {
  const job = { id: 'J-1', state: 'Open', hours: 0 };
  const fields = { state: field.text('State'), hours: field.integer('Hours') };
  const report = {
    fields: { result: field.text('Result') },
    row: { id: 'null' },
    onSaved: (row: Row) => void reports.push(row),
  };
  const editor = () => {
    // Once the job is done its form cannot be opened any more. The report can thus arrive only
    // through the form that was opened for the end of the job, before that is written.
    if (job.state === 'Done') throw new Refusal('This job is finished');
    const children = [
      details({ name: 'Job', mode: 'WRITE', fields, row: job }),
      details({ name: 'Report', mode: 'WRITE', ...report }),
    ];
    return open(form({ name: 'EditJob', children }));
  };
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  await setOut(offlineLauncher('Jobs', () => open(jobs())));
  // The hours are saved in one opening of the form and the state in the next. That second form
  // stays open after the loop, and the report is saved in it as its other part.
  for (const values of [{ hours: 3 }, { state: 'Done' }]) {
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    await user.save(values);
  }
  user.part = 1;
  await user.save({ result: 'Sound' });
  await user.sync();
  expect([job, reports]).toMatchObject([{ state: 'Done', hours: 3 }, [{ result: 'Sound' }]]);
});

test('beside a refused part, one that has arrived is there to read, and a further one goes into the same form', async () => {
  await setOut(inspectionLauncher(reports, undefined, { remark: field.text('Remark') }));
  await fillIn();
  // The place passes, the result is refused, and one more write is refused after that. The first
  // sync uses up one refusal and the second sync the other, so the third goes through.
  user.server.faults.refuse('PUT record', 'Locked', { skip: 1, times: 2 });
  await expect(user.sync()).rejects.toBeDefined();
  await user.resume();
  // The place has left the queue, so position 0 is the refused result now. The place still shows
  // its value, though the queue no longer has an entry for it.
  await user.reopen(0);
  expect([modes(), await user.record()]).toEqual([['READ', 'WRITE', 'WRITE'], { place: 'Hall 3' }]);
  // A correction of the place could not travel with its own entry any more, so it is turned down
  // with a reason instead of being taken as a second write.
  await expect(user.pressEdit()).rejects.toMatchObject({ message: expect.stringContaining('sent already') });
  user.part = 1;
  await user.save({ result: 'Loose bolt' });
  user.part = 2;
  await user.save({ remark: 'Urgent' });
  await expect(user.sync()).rejects.toBeDefined();
  await user.sync();
  // The remark was entered after the place had arrived and after a refusal, and still belongs to
  // the same report: one row has all three values.
  expect(reports).toMatchObject([{ place: 'Hall 3', result: 'Loose bolt', remark: 'Urgent' }]);
});

test.each([
  { story: 'the first is refused', strike: () => user.server.faults.refuse('PUT record', 'Locked') },
  { story: 'the second is refused', strike: () => user.server.faults.refuse('PUT record', 'Locked', { skip: 1 }) },
  { story: 'the answer to the first is lost', strike: () => user.server.faults.lose('PUT record') },
  { story: 'the answer to the second is lost', strike: () => user.server.faults.lose('PUT record', { skip: 1 }) },
  {
    story: 'a gateway has an answer of its own to the first',
    // A status of 502 comes from something between device and server, so it does not tell whether
    // the write was done, unlike a refusal by the server itself.
    strike: () => user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 }),
  },
  {
    story: 'the first is refused, and what became of its next try is not told',
    failures: 2,
    // Both are set up at once and are used up in turn: the first sync meets the refusal, the
    // second one the bad gateway. This is why the sync has to fail twice here.
    strike() {
      user.server.faults.refuse('PUT record', 'Locked');
      user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 });
    },
  },
  {
    story: 'the form of the first cannot be read for the second',
    // The first reading of a dialog passes and the second is refused, so the write of the first
    // part is not what fails but the way to the second one.
    strike: () => user.server.faults.refuse('GET dialogs/*', 'Too many requests', { status: 429, skip: 1 }),
  },
  {
    story: 'the server refuses for a moment to show the form of the first',
    // Two refusals in a row, so that one immediate repetition of the reading is not enough to get
    // past them.
    strike: () => user.server.faults.refuse('GET dialogs/*', 'Locked', { skip: 1, times: 2 }),
  },
])('both parts arrive as one report although $story', async ({ strike, failures = 1 }) => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  // Set up after the entries were made, so that the counts in skip and times start with the
  // requests of the sync.
  strike();
  for (let tries = 0; tries < failures; tries++) await expect(user.sync()).rejects.toBeDefined();
  // Between the failure and the next try the app is taken up again from what it has stored. What
  // is known about the half-sent report has to be in that store and not just in memory.
  await user.resume();
  await user.sync();
  // Closing forms on the server may still be going on when sync() has returned, and the check for
  // open dialogs below would then come too early.
  await settle();
  // The photo is compared as well, since it belongs to the second part and could get lost on a
  // repetition while the text arrives.
  expect([arrived(), textOf(reports[0]!.photo)]).toEqual([[['Hall 3', 'Sound']], 'a dry floor']);
  expect(user.server.openDialogs).not.toContain('Inspection');
});

test.each([0, 2])('no part silently becomes a report once its session has ended (%i refusals)', async (times) => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  // The place is written and the result refused, which leaves a result whose report exists on the
  // server in a session that is about to end.
  user.server.faults.refuse('PUT record', 'Locked', { skip: 1 });
  await expect(user.sync()).rejects.toBeDefined();
  user.server.expireSessions();
  await user.logIn();
  await user.goOffline();
  await user.launch('Inspect');
  await user.save({ place: 'Hall 4' });
  // The line breaks before the user can be told that the part waits.
  user.server.faults.cut('POST Inspect');
  // With 0 this refuses nothing and the cut line is the one obstacle; with 2 the form cannot be
  // read either. The outcome has to be the same.
  user.server.faults.refuse('GET dialogs/*', 'Locked', { times });
  await expect(user.sync()).rejects.toBeDefined();
  await expect(user.sync()).rejects.toBeDefined();
  // The place of the new report has gone through, while the result was held back from both: it
  // belongs to the report of Hall 3, whose form went with the session, and not to that of Hall 4.
  expect(arrived()).toEqual([
    ['Hall 3', ''],
    ['Hall 4', ''],
  ]);
  expect(await user.queuedEdits()).toEqual([{ result: 'Sound', Error: expect.stringContaining('on its own') }]);
  // The reason has been shown by now, so another sync counts as consent, and the result becomes a
  // report without a place.
  await user.sync();
  expect(arrived().at(-1)).toEqual(['', 'Sound']);
});

test('a part waits for one that may have arrived before its session ended, and goes with it', async () => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  // The write is cut off on its way, so nothing has arrived, as the check below shows. The device
  // cannot tell this from a lost answer and has to treat the place as one that may be there.
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toBeDefined();
  user.server.expireSessions();
  await user.logIn();
  await user.goOffline();
  await expect(user.sync()).rejects.toBeDefined();
  expect(arrived()).toEqual([]);
  // The empty object matches whatever the first entry holds; what counts is that it is still there
  // and that the result tells why it waits.
  expect(await user.queuedEdits()).toMatchObject([{}, { Error: expect.stringContaining('on its own') }]);
  // Saving the place again without a change settles the doubt about it. It is sent as a new entry,
  // and the result follows it into the same form.
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(arrived()).toEqual([['Hall 3', 'Sound']]);
});

test('a part goes with one that has arrived without an answer, and whose entry the user has removed at once', async () => {
  await setOut(inspectionLauncher(reports));
  await fillIn();
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toBeDefined();
  // This removes the place from the queue although it has arrived, so the queue alone no longer
  // says that the result has a report to go to. Without that knowledge a second report would be
  // made of it.
  await user.manage('alias_RemoveEditedRecord', [0]);
  await user.sync();
  expect(arrived()).toEqual([['Hall 3', 'Sound']]);
});

test('a value that was corrected in the sheet opened again does not give way to the one that waited meanwhile', async () => {
  const points = ['P-1', 'P-2'].map((id): Row => ({ id, reading: null }));
  const fields = { reading: field.integer('Reading') };
  // The record id tells the two points apart, as their name and view are the same. The rows
  // outlive the openings, so both openings of the sheet write to the same points.
  const pointOf = (row: Row) => details({ name: 'Point', mode: 'WRITE', dialog: { recordId: row.id }, fields, row });
  await setOut(offlineLauncher('Sheet', () => open(form({ name: 'Sheet', children: points.map(pointOf) }))));
  await user.launch('Sheet');
  await user.save({ reading: 10 });
  user.part = 1;
  await user.save({ reading: 200 });
  // A second opening of the same sheet, so 20 is an entry for P-2 beside the 200 that already
  // waits in the first opening, and not a correction made in the same form.
  await user.launch('Sheet');
  user.part = 1;
  await user.save({ reading: 20 });

  // A gateway answers the first write, so the sync stops with its outcome unknown. On the next try
  // the older 200 must not be written after the 20, which would leave 200 in the row.
  user.server.faults.refuse('PUT record', 'Gateway timeout', { status: 504 });
  await expect(user.sync()).rejects.toMatchObject({ message: expect.stringContaining('has failed') });
  await user.sync();
  expect(points.map(({ reading }) => reading)).toEqual([10, 20]);
});

test('a part whose form the write of the other has ended goes into a form of its own', async () => {
  // With close as the second argument, the server ends the form as soon as the first part is
  // saved. The result then finds no form to join.
  await setOut(inspectionLauncher(reports, close));
  await fillIn();
  await user.sync();
  // Two reports are right here, in contrast to the other tests: the result is not lost and not
  // held back, but goes into a newly opened form without the place.
  expect(arrived()).toEqual([
    ['Hall 3', ''],
    ['', 'Sound'],
  ]);
});

test.each(['at once', 'with the correction'])(
  'a part that ends its form waits for one that was refused, and both arrive as one report: entered %s',
  async (time) => {
    const inspection = () => {
      // Made anew with each opening, so parts end up in one report only if they are written
      // through the same opened form. A part sent through another opening would show as a second
      // row in reports.
      const report: Row = { id: 'null', place: '', cause: '', result: '' };
      const note = () => {
        // Each part calls this on its save, so the row must be added once and afterwards just be
        // changed in place.
        if (!reports.includes(report)) reports.push(report);
      };
      const part = (name: string, fields: Fields, onSaved: () => ReturnType<typeof close> | void) =>
        details({ name, mode: 'WRITE', fields, row: report, onSaved });
      const general = part('General', { place: field.text('Place') }, note);
      const work = part('Work', { cause: field.text('Cause') }, note);
      // Saving the end also closes the form, and nothing can be written through it afterwards. It
      // therefore has to go last, and not before a refused part has been corrected.
      const end = part('End', { result: field.text('Result') }, () => (note(), close()));
      return open(form({ name: 'Inspection', children: [general, work, end] }));
    };
    const enter = async (part: number, values: Parameters<FieldUser['save']>[0]) => {
      user.part = part;
      await user.save(values);
    };
    await setOut(offlineLauncher('Inspect', inspection));
    await user.launch('Inspect');
    await enter(0, { place: 'Hal 3' });
    await enter(1, { cause: 'Wear' });
    // With "at once" the end waits in the queue while the place is refused, and the sync must hold
    // it back. Otherwise it is entered after the correction, in the form that was reopened.
    if (time === 'at once') await enter(2, { result: 'Sound' });
    user.server.faults.refuse('PUT record', 'No such hall');
    await expect(user.sync()).rejects.toBeDefined();
    await user.reopen(0);
    await enter(0, { place: 'Hall 3' });
    if (time !== 'at once') await enter(2, { result: 'Sound' });
    await user.sync();
    expect(reports).toMatchObject([{ place: 'Hall 3', cause: 'Wear', result: 'Sound' }]);
  },
);

test('a report goes ahead of the refused end of its job that needs it, though both were saved in one form', async () => {
  const job: Row = { id: 'J-1', state: 'Open' };
  const fields = { state: field.text('State') };
  const check = () => {
    // The end of the job is accepted only when a report exists, though the user has saved the end
    // first. Sending in the order of the queue alone would be refused forever.
    if (reports.length === 0) throw new Refusal('The report is missing');
  };
  const editor = () => {
    const onSaved = (row: Row) => void reports.push(row);
    const report = { fields: { result: field.text('Result') }, row: { id: 'null' }, onSaved };
    const end = details({ name: 'Job', mode: 'WRITE', fields, row: job, check });
    return open(form({ name: 'EditJob', children: [end, details({ name: 'Report', mode: 'WRITE', ...report })] }));
  };
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  await setOut(offlineLauncher('Jobs', () => open(jobs())));
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
  await user.save({ state: 'Done' });
  user.part = 1;
  await user.save({ result: 'Sound' });
  // The first sync may fail over the refused end and still bring the report across. The second one
  // then finds the report in place, and the end is accepted.
  await user.sync().catch(() => user.sync());
  expect([job.state, reports]).toMatchObject(['Done', [{ result: 'Sound' }]]);
});

test('what is entered in a form within a form shows there, arrives there, and stays in the download', async () => {
  const row: Row = { id: 'V-1', note: 'Drips' };
  const fields = { note: field.text('Note') };
  // Two forms around one part, with names of their own for the valve that is shown and the one
  // that is changed. The entry must be found at the inner level and not just among the children of
  // the page.
  const within = (child: Details) =>
    open(form({ name: `Outer${child.name}`, children: [form({ name: `Inner${child.name}`, children: [child] })] }));
  const valve = details({ name: 'Valve', fields, row });
  const change = details({ name: 'ChangeValve', fields, row, mode: 'WRITE', onSaved: close });
  const valves = list({
    name: 'Valves',
    fields,
    offlineMode: 'IMPLICIT',
    rows: () => [row],
    actions: [
      shows(rowAction('open', 'Open', () => within(valve))),
      fills(rowAction('edit', 'Change', () => within(change))),
    ],
  });
  await setOut(offlineLauncher('Valves', () => open(valves)));
  // Gives the note as the list has it and as the nested form has it, since both are separate
  // copies in the download and could come to differ.
  const shown = async () => {
    await user.launch('Valves');
    const [shownRow] = await user.rows();
    await user.perform('open', 'V-1');
    return [shownRow?.note, (await user.record()).note];
  };
  await shown();
  await user.edit({ note: 'Tight' });
  expect(await shown()).toEqual(['Tight', 'Tight']);
  await user.sync();
  expect(row.note).toBe('Tight');
  // With the server out of reach, what shows now comes from the download. The sync has emptied the
  // queue, so the value can no longer be laid over it from there and must have been put into the
  // download itself.
  user.server.faults.isOffline = true;
  await user.goOffline();
  expect(await shown()).toEqual(['Tight', 'Tight']);
});

test('what an earlier version has stored finds its way, and leads each further entry to its own part', async () => {
  const site = new LookAlikes();
  user.server.acme.workbenches[0]!.launchers = site.launchers(false);
  await user.logIn();
  await user.goOffline();
  const addNote = async (text: string) => {
    await user.launch('Unit');
    user.part = 1;
    await user.perform('addNote');
    await user.save({ text });
  };
  await addNote('Runs hot');
  await user.launch('Move');
  user.part = 1;
  // Saved in the first opening of the form and without a value in the other part. It has to stay a
  // move of its own, with To alone.
  await user.save({ city: 'Rome' });
  // A step named the form around a part, and two dialogs of one view shared its name.
  for (const [key, text] of user.device.stored) {
    const older = text.replaceAll(
      '"actionId":"addNote","persistentId":"Motor"',
      '"actionId":"addNote","persistentId":"Unit"',
    );
    // Names such as "Place#1/2" become "Place", so both parts have the same name in the store, and
    // the list of passwords is taken out where it is empty.
    user.device.stored.set(key, older.replace(/"Place#\d\/2"/g, '"Place"').replaceAll('"passwords":[],', ''));
  }
  // Reads the changed store. Without it, the app would go on with what it has in memory, and the
  // older form of the data would not be tried.
  await user.resume();
  await addNote('Still hot');
  await user.launch('Move');
  await user.save({ city: 'Hamburg' });
  user.part = 1;
  await user.save({ city: 'Oslo' });
  await user.sync();
  // Both notes were added at part 1, one before the store was changed and one after. They have to
  // reach Motor alike, although the first one names the form around the part.
  expect(site.notes).toEqual(['Runs hot', 'Still hot'].map((text) => ({ machine: 'Motor', text })));
  // The entries made after the change go to their own parts: Hamburg to From, Oslo to To. With two
  // parts of one name, the later one could have overwritten the earlier.
  expect(site.moves).toEqual([{ To: 'Rome' }, { From: 'Hamburg', To: 'Oslo' }]);
});

test('two lists of one view keep their edits apart, also those in a download and a queue of an earlier version', async () => {
  const site = new LookAlikes();
  user.server.acme.workbenches[0]!.launchers = site.launchers(false);
  await user.logIn();
  await user.goOffline();
  const change = async (rowId: string, remark: string) => {
    await user.launch('AllSteps');
    // Picks the second list, that of Motor. The rows have the same ids in both lists, so a mix-up
    // would show in the rows of Pump.
    user.part = 1;
    await user.perform('edit', rowId);
    await user.save({ remark });
  };
  await change('1', 'Fitted');
  for (const [key, text] of user.device.stored)
    user.device.stored.set(key, text.replace(/"Steps#\d\/2"/g, '"Steps"').replaceAll('"passwords":[],', ''));
  await user.resume();
  // This edit is made on top of the older data, so the queue now holds one edit stored under the
  // plain name and one made since. The list has to show both at once.
  await change('2', 'Drained');
  await user.launch('AllSteps');
  user.part = 1;
  expect(await user.rows()).toMatchObject([{ remark: 'Fitted' }, { remark: 'Drained' }]);
  await user.sync();
  // Compared with Pump as well, which must be untouched. An edit that took the first list of the
  // view would change a row there.
  expect(site.steps).toMatchObject({
    Pump: [{ remark: 'New' }, { remark: 'New' }],
    Motor: [{ remark: 'Fitted' }, { remark: 'Drained' }],
  });
});

test('an entry waits with its reason once the server has added another part of the same view', async () => {
  const notes: Row[] = [];
  let machines = ['Pump', 'Motor'];
  const fields = { text: field.text('Text') };
  const note = (machine: string) => {
    const row: Row = { id: 'null', machine, text: '' };
    return details({ name: 'Note', mode: 'WRITE', fields, row, onSaved: () => void notes.push(row) });
  };
  const part = (machine: string) => {
    const barActions = [fills(action('addNote', 'Add note', () => open(note(machine))))];
    // The machines have the same view and the same record id, so neither of them tells which one a
    // note belongs to.
    return details({ name: machine, view: { persistentId: 'Machine' }, fields, row: { id: 'M' }, barActions });
  };
  const formOf = (name: string, child: typeof part) => open(form({ name, children: machines.map(child) }));
  await setOut(
    offlineLauncher('Machines', () => formOf('Machines', part)),
    offlineLauncher('Notes', () => formOf('Notes', note)),
  );
  await user.launch('Machines');
  await user.perform('addNote');
  await user.save({ text: 'Drips' });
  await user.launch('Notes');
  await user.save({ text: 'Runs hot' });
  // Fan comes first, so Pump moves from place 0 to place 1. Going by the place would give Fan the
  // note on Pump.
  machines = ['Fan', ...machines];
  await expect(user.sync()).rejects.toBeDefined();
  // The reasons differ because the ways do: the first note was begun by an action in a part of the
  // form, the second was entered directly in a part of the form that the launcher opens.
  expect([notes, await user.queuedEdits()]).toEqual([
    [],
    [
      { text: 'Drips', Error: expect.stringContaining('has changed a form') },
      { text: 'Runs hot', Error: expect.stringContaining('no longer opens this form') },
    ],
  ]);
});

test.each([
  { change: 'one is added', before: ['S-1', 'S-2'], now: ['S-0', 'S-1', 'S-2'] },
  { change: 'another is downloaded, too', before: ['S-1', 'S-2'], now: ['S-0', 'S-1', 'S-2'], isDownloaded: true },
  { change: 'one is left and downloaded, too', before: ['S-1', 'S-2'], now: ['S-2'], isDownloaded: true },
  { change: 'one is replaced, which moves the other', before: ['S-1', 'S-2'], now: ['S-2', 'S-3'] },
  { change: 'one is left', before: ['S-1', 'S-2'], now: ['S-2'], isTold: true },
  { change: 'one is left, and nothing is told', before: ['S-1', 'S-2'], now: ['S-2'] },
  { change: 'one joins the only one', before: ['S-2'], now: ['S-1', 'S-2'] },
  { change: 'the only one is replaced', before: ['S-1'], now: ['S-2'], isTold: true },
  { change: 'the only one gives way to a new one', before: ['S-1'], now: ['null'], isTold: true },
])('of the stops that a form shows in one view each, $change: entries find theirs, or wait', async (row) => {
  // The rows for all cases, of which a form shows those whose id is in ids. Their three texts are
  // empty, so a text in the wrong row or in none can be seen.
  const stops = ['S-0', 'S-1', 'S-2', 'S-3', 'null'].map((id): Row => ({ id, note: '', done: '', seen: '' }));
  let ids = row.before;
  const [note, done, seen] = [{ note: field.text('Note') }, { done: field.text('Done') }, { seen: field.text('Seen') }];
  // Unless the case says isTold, the part gives no record id and only its record does. This
  // decides whether a form can be matched before the records of its parts are read.
  const part = (name: string, stop: Row, rest: Partial<Details>) =>
    details({
      name,
      view: { persistentId: name },
      fields: note,
      row: stop,
      dialog: row.isTold ? {} : { recordId: undefined },
      ...rest,
    });
  const formOf = (name: string, restOf: (stop: Row) => Partial<Details>) => {
    // The order is that of stops and not of ids, so for S-2 and S-3 the first one moves from place
    // 1 to place 0.
    const shown = stops.filter(({ id }) => ids.includes(id));
    return open(form({ name, children: shown.map((stop) => part(`${name}Stop`, stop, restOf(stop))) }));
  };
  // The action belongs to one stop and leads to a form with a single part. The entry there depends
  // on finding the stop in the form beneath.
  const finish = (stop: Row) =>
    fills(action('finish', 'Finish', () => open(part('Finish', stop, { fields: done, mode: 'WRITE' }))));
  const edit = fills(rowAction('edit', 'Change', () => formOf('Change', () => ({ mode: 'WRITE' }))));
  const tours = list({
    name: 'Tours',
    fields: note,
    offlineMode: 'IMPLICIT',
    rows: () => [{ id: 'T' }],
    actions: [edit],
  });
  await setOut(
    offlineLauncher('Tour', () => formOf('Tour', (stop) => ({ barActions: [finish(stop)] }))),
    offlineLauncher('Tours', () => open(tours)),
    offlineLauncher('Visits', () => formOf('Visits', () => ({ mode: 'WRITE', fields: seen }))),
  );
  // Three entries are made for each stop, by an action in a part, by a row of a list and directly
  // from a launcher. The value is the id of the stop itself, so a value in a wrong row gives
  // itself away.
  for (const [index, id] of ids.entries()) {
    await user.launch('Tour');
    user.part = index;
    await user.perform('finish');
    await user.save({ done: id });
    await user.launch('Tours');
    await user.perform('edit', 'T');
    user.part = index;
    await user.save({ note: id });
    await user.launch('Visits');
    user.part = index;
    await user.save({ seen: id });
  }
  ids = row.now;
  if (row.isDownloaded) {
    await user.logIn();
    await user.download();
    await user.goOffline();
    for (const [position, name] of ['done', 'note', 'seen'].entries()) {
      // Positions 0 to 2 are the entries for S-1 and 3 to 5 those for S-2, in the order done,
      // note, seen.
      await user.reopen(3 + position);
      // The form of done has one part and needs no choice. In the others S-2 is looked up where it
      // stands now: at 2 among S-0, S-1 and S-2, but at 0 when it is the only one left.
      if (name !== 'done') user.part = ids.indexOf('S-2');
      expect(await user.record()).toEqual({ [name]: 'S-2' });
    }
  }
  // Some cases leave entries waiting and so reject, others do not. The rows and the length of the
  // queue tell them apart below.
  await user.sync().catch(() => {});
  const kept = row.before.filter((id) => row.now.includes(id));
  expect(stops).toEqual(
    stops.map(({ id }) =>
      kept.includes(id) ? { id, note: id, done: id, seen: id } : { id, note: '', done: '', seen: '' },
    ),
  );
  // Each stop that is gone leaves its three entries. With S-1 and S-2 before and S-2 and S-3 now,
  // S-2 is kept, and 3 * (2 - 1) = 3 entries wait; where one was merely added, it is 0.
  expect(await user.queuedEdits()).toHaveLength(3 * (row.before.length - kept.length));
});

test('a refused reading can be corrected once a new download has the points of its sheet in another order', async () => {
  const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, reading: null }));
  const fields = { reading: field.integer('Reading') };
  const check = ({ reading }: Row) => {
    // Lets 7 pass and refuses 100, so P-1 is done after the first sync and the entry for P-2 is
    // the one left.
    if (Number(reading) > 99) throw new Refusal('Too many');
  };
  const point = (row: Row) =>
    details({ name: row.id, view: { persistentId: 'Point' }, mode: 'WRITE', fields, row, check });
  await setOut(offlineLauncher('Sheet', () => open(form({ name: 'Sheet', children: points.map(point) }))));
  await user.launch('Sheet');
  for (const [part, reading] of [7, 100].entries()) {
    user.part = part;
    await user.save({ reading });
  }
  await expect(user.sync()).rejects.toBeDefined();
  // Turns the list around in place, and the launcher builds the form from this list when it is
  // opened. The new download therefore has P-2 at the first place, while the entry was made at the
  // second.
  points.reverse();
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.reopen(0);
  // The refused 100 must stand in P-2 at its new place, in write mode, with P-1 in read mode
  // beside it. Left at its old place, it would be a correction for P-1.
  expect([modes(), await user.record()]).toEqual([['WRITE', 'READ'], { reading: 100 }]);
  await user.save({ reading: 10 });
  await user.sync();
  expect(points).toMatchObject([
    { id: 'P-2', reading: 10 },
    { id: 'P-1', reading: 7 },
  ]);
});

test('what is entered for a new record arrives beside existing ones of its view, also if it has a new id each time', async () => {
  const stops: Row[] = ['S-1', 'S-2'].map((id) => ({ id, note: '' }));
  let lastId = 0;
  // The id of the dialog and that of the row can differ: for the added stop the dialog says 'null'
  // while the row has a number that was made up for this opening.
  const part = (row: Row, recordId = row.id) =>
    details({
      name: `Stop-${row.id}`,
      mode: 'WRITE',
      view: { persistentId: 'Stop' },
      dialog: { recordId },
      fields: { note: field.text('Note') },
      row,
      onSaved() {
        // Existing stops are changed in place; a row that is not among them is new and is
        // collected, so that the test can tell whether the note has made a record or changed one.
        if (!stops.includes(row)) reports.push(row);
      },
    });
  const day = () => {
    // The number grows with each opening. The id seen when the note was entered does not come back
    // in the sync, so the new stop has to be recognized without it.
    const added = part({ id: `new-${++lastId}`, note: '' }, 'null');
    return open(form({ name: 'Day', children: [...stops.map((stop) => part(stop)), added] }));
  };
  await setOut(offlineLauncher('Day', day));
  // The form is launched for each note, and the index serves as the part: 0 and 1 are the existing
  // stops, 2 is the added one.
  for (const [index, note] of ['first', 'second', 'added'].entries()) {
    await user.launch('Day');
    user.part = index;
    await user.save({ note });
  }
  await user.sync();
  expect([...stops, ...reports].map(({ note }) => note)).toEqual(['first', 'second', 'added']);
});

test.each([
  { told: 'the form and the record have it', dialog: { recordId: undefined, dialogMode: 'CREATE' as const } },
  { told: 'only the form has it', id: 'null', dialog: { recordId: undefined } },
  { told: 'only the form has it, beside a new record', id: 'null' },
  { told: 'so has the page beneath', id: 'null', isOnPage: true },
])('a new record arrives though each form gives it another id: $told', async ({ id, dialog, isOnPage }) => {
  let lastId = 0;
  const fields = { text: field.text('Text') };
  const madeUp = (child: Details) =>
    open(form({ name: 'Any', dialog: { recordId: `new-${++lastId}` }, children: [child] }));
  const report = () => {
    // Takes the number that the form is about to get: while lastId is 0, the row is new-1, and
    // madeUp() then raises lastId to 1 and names the form new-1, too. Where the case gives 'null',
    // only the form has a made-up id.
    const row: Row = { id: id ?? `new-${lastId + 1}`, text: '' };
    return madeUp(
      details({ name: 'Report', mode: 'WRITE', dialog, fields, row, onSaved: () => void reports.push(row) }),
    );
  };
  const barActions = [fills(action('add', 'Add', report))];
  const page = () =>
    madeUp(
      details({ name: 'Page', dialog: { recordId: undefined }, fields, row: { id: `new-${lastId + 1}` }, barActions }),
    );
  // With isOnPage the form is opened by an action on a page that also has a made-up id, so neither
  // the page nor the form can be recognized by its id in the sync.
  await setOut(offlineLauncher('Report', isOnPage ? page : report));
  await user.launch('Report');
  if (isOnPage) await user.perform('add');
  await user.save({ text: 'Leaks' });
  await user.sync();
  expect(reports).toMatchObject([{ text: 'Leaks' }]);
});

test('the reports on a job arrive though the form of each has the next number', async () => {
  const job: Row = { id: 'J-1', text: '' };
  const fields = { text: field.text('Text') };
  const report = () => {
    const row: Row = { id: 'null', text: '' };
    const onSaved = () => void reports.push(row);
    const dialog = { recordId: undefined };
    const child = details({ name: 'Report', mode: 'WRITE', dialog, fields, row, onSaved });
    const head = details({ name: 'Job', dialog, fields, row: job });
    // The number follows the reports that have arrived. Both entries are made while there are
    // none, in new-0; in the sync the form is new-0 for the first and new-1 for the second.
    return open(form({ name: 'Reports', dialog: { recordId: `new-${reports.length}` }, children: [head, child] }));
  };
  const actions = [fills(rowAction('report', 'Report', report))];
  const rows = () => [job];
  await setOut(
    offlineLauncher('Jobs', () => open(list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows, actions }))),
  );
  for (const text of ['Leaks', 'Tight']) {
    await user.launch('Jobs');
    await user.perform('report', 'J-1');
    user.part = 1;
    await user.save({ text });
  }
  await user.sync();
  expect(reports).toMatchObject([{ text: 'Leaks' }, { text: 'Tight' }]);
});

test.each([
  { formId: 'null', pointIds: ['P-1', 'P-2'] },
  { formId: 'J-1', pointIds: ['null', 'null'] },
])('the points of a new sheet ($formId) arrive in one, which gets ids with the first', async ({ formId, pointIds }) => {
  const sheet = () => {
    const points: Row[] = ['Rope', 'Brake'].map((what) => ({ id: 'null', what, result: '' }));
    const dialog = { recordId: formId };
    const onSaved = () => {
      // The first save adds both points and hands out the ids; the second finds its point there
      // already and must not add the sheet again.
      if (reports.includes(points[0]!)) return;
      reports.push(...points);
      // The ids change between the two writes, in the form and, in the first case, in its points.
      // The second result was entered under the old ones and still has to reach Brake.
      dialog.recordId = 'S-1';
      for (const [index, id] of pointIds.entries()) points[index]!.id = id;
    };
    const fields = { result: field.text('Result') };
    const children = points.map((row) => details({ name: 'Point', mode: 'WRITE', fields, row, onSaved }));
    return open(form({ name: 'Sheet', dialog, children }));
  };
  await setOut(offlineLauncher('Sheet', sheet));
  await user.launch('Sheet');
  await user.save({ result: 'Worn' });
  user.part = 1;
  await user.save({ result: 'Sound' });
  await user.sync();
  expect(reports.map(({ what, result }) => [what, result])).toEqual([
    ['Rope', 'Worn'],
    ['Brake', 'Sound'],
  ]);
});

test.each([{ ids: ['J-1'] }, { ids: ['S-1'] }, { ids: ['J-1', 'M-1'] }])(
  'a report comes to its job though saving $ids leads its form on to the next',
  async ({ ids }) => {
    const fields = { text: field.text('Text') };
    const job = () => {
      const dialog = { recordId: 'J-1' };
      const part = (name: string, row: Row, onSaved: () => void) =>
        details({ name, mode: 'WRITE', fields, row: { ...row, text: '' }, onSaved });
      // Saving an existing part moves the open form on to J-2. This is what makes it matter
      // whether the report is written through this opening or through another one.
      const existing = ids.map((id) => part(id, { id }, () => void (dialog.recordId = 'J-2')));
      // Notes which job the form is about at the moment of saving and not at its opening. A report
      // sent after the others through the same form would be noted for J-2.
      const report = part('Report', { id: 'null' }, () => void reports.push({ id: dialog.recordId }));
      return open(form({ name: 'Job', dialog, children: [...existing, report] }));
    };
    const actions = [fills(rowAction('edit', 'Edit', job))];
    const rows = () => [{ id: 'J-1', text: '' }];
    await setOut(
      offlineLauncher('Jobs', () => open(list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows, actions }))),
    );
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    // The loop counts with user.part itself and leaves it at ids.length, which is the place of the
    // report. For J-1 and M-1 it saves parts 0 and 1 and ends at 2.
    for (user.part = 0; user.part < ids.length; user.part++) await user.save({ text: 'Done' });
    await user.save({ text: 'Leaks' });
    await user.sync();
    expect(reports).toEqual([{ id: 'J-1' }]);
  },
);

test('a part that was refused and corrected joins its new record, whose id each form makes up', async () => {
  let lastId = 0;
  const report = () => {
    // Kept for this one opening, so two saves have the same id only if they went through the same
    // form. Opening the form anew for the corrected part would give it another one.
    const recordId = `new-${++lastId}`;
    const part = (name: string) => {
      const check = ({ text }: Row) => {
        if (text === '?') throw new Refusal('Say it for sure');
      };
      const onSaved = ({ text }: Row) => void reports.push({ id: recordId, text: text! });
      const fields = { text: field.text('Text') };
      return details({ name, mode: 'WRITE', fields, row: { id: 'null', text: '' }, check, onSaved });
    };
    return open(form({ name: 'Report', dialog: { recordId }, children: [part('Place'), part('Result')] }));
  };
  await setOut(offlineLauncher('Report', report));
  await user.launch('Report');
  await user.save({ text: 'Hall 3' });
  user.part = 1;
  await user.save({ text: '?' });
  await expect(user.sync()).rejects.toBeDefined();
  // Position 0 is the refused part, as the place has arrived. It stands second in the form, hence
  // user.part = 1 after this.
  await user.reopen(0);
  user.part = 1;
  await user.save({ text: 'Sound' });
  await user.sync();
  // Taken from the first report, since the number depends on how often the form was opened on the
  // way. What counts is that both have the same one.
  const { id } = reports[0]!;
  expect(reports).toEqual([
    { id, text: 'Hall 3' },
    { id, text: 'Sound' },
  ]);
});

test.each([
  { before: 'J-1', now: 'J-2', reason: 'shows another record', told: 'in each part' },
  { before: 'J-1', now: 'J-2', reason: 'shows another record', told: 'only by the form', recordId: undefined },
  { before: 'J-1', now: 'J-2', reason: 'shows another record', told: 'around a new report', recordId: 'null' },
  { before: 'null', now: 'J-1', reason: 'no longer opens this form', told: 'in each part' },
])('an entry for $before, in a form that a launcher opens, waits while that shows $now $told', async (row) => {
  const { before, now, reason } = row;
  const jobs: Row[] = [before, now].map((id) => ({ id, note: '' }));
  let current = jobs[0]!;
  const job = () => {
    // Holds on to the job of this opening, so a save goes to the job that the form has shown, even
    // if current has changed since.
    const shown = current;
    // Looks for the key and not for its value: without it the part keeps the id of its row, while
    // a recordId of undefined takes the id away from the part and leaves it to the form.
    const part = 'recordId' in row ? { recordId: row.recordId } : {};
    return details({
      name: 'Job',
      mode: 'WRITE',
      fields: { note: field.text('Note') },
      row: row.recordId ? { id: 'null', note: '' } : shown,
      dialog: part,
      onSaved: ({ note }) => void Object.assign(shown, { note }),
    });
  };
  await setOut(
    offlineLauncher('MyJob', () =>
      open(form({ name: 'MyJob', dialog: { viewMode: 'WRITE', recordId: current.id }, children: [job()] })),
    ),
  );
  await user.launch('MyJob');
  await user.save({ note: 'Done' });
  // From here on the launcher opens the form for the other job. Sending the entry there would put
  // the note on the wrong record.
  current = jobs[1]!;
  await expect(user.sync()).rejects.toBeDefined();
  expect(await user.queuedEdits()).toEqual([{ note: 'Done', Error: expect.stringContaining(reason) }]);
  await user.logIn();
  await user.download();
  await user.goOffline();
  // The new download shows the other job as well, so there is no form in which the entry could be
  // corrected, and it must not be shown in that of the other job.
  await expect(user.reopen(0)).rejects.toMatchObject({ message: expect.stringContaining('has changed a form') });
  // Once the form is about the first job again, the entry goes without having been touched. It was
  // kept as it was and not given up.
  current = jobs[0]!;
  await user.sync();
  expect(jobs.map(({ note }) => note)).toEqual(['Done', '']);
});

test.each([
  { other: 'a new one', id: 'null' },
  { other: 'another one, which its form alone tells,', id: 'D-2', dialog: { recordId: undefined } },
  { other: 'another one, which the form around its list tells,', id: 'D-2', isList: true },
])('a note on a record waits while $other stands in its place', async ({ id, dialog, isList }) => {
  const fields = { text: field.text('Text') };
  let day = 'D-1';
  const note = () => {
    const row: Row = { id: 'null', text: '' };
    // The day is read when the note is saved, so the report tells which record the page was about
    // in the sync and not which one the user saw.
    return open(
      details({ name: 'Note', mode: 'WRITE', fields, row, onSaved: () => void reports.push({ ...row, day }) }),
    );
  };
  const barActions = [fills(action('addNote', 'Add note', note))];
  // A list has no row of its own that could name the day, so in this case the form around it is
  // the one place that does.
  const page = () =>
    isList
      ? list({ name: 'Notes', fields, offlineMode: 'IMPLICIT', rows: () => [], barActions })
      : details({ name: 'Day', fields, row: { id: day }, dialog, barActions });
  await setOut(
    offlineLauncher('Today', () => open(form({ name: 'Today', dialog: { recordId: day }, children: [page()] }))),
  );
  await user.launch('Today');
  await user.perform('addNote');
  await user.save({ text: 'Rain' });
  // The launcher still opens a form of the same name and view, and just the id tells that it is
  // about something else. The note has to wait, as it was made on D-1.
  day = id;
  await expect(user.sync()).rejects.toBeDefined();
  day = 'D-1';
  await user.sync();
  expect(reports.map((report) => [report.day, report.text])).toEqual([['D-1', 'Rain']]);
});

test('an entry for a machine goes to it also from a form that is about another day by then', async () => {
  const machine: Row = { id: 'M-1', note: '' };
  let recordId = 'D-1';
  const part = () =>
    details({
      name: 'Machine',
      mode: 'WRITE',
      fields: { note: field.text('Note') },
      row: machine,
      dialog: { recordId: undefined },
    });
  await setOut(offlineLauncher('Today', () => open(form({ name: 'Today', dialog: { recordId }, children: [part()] }))));
  await user.launch('Today');
  await user.save({ note: 'Runs hot' });
  // The form is about another day now. The part still shows the same machine, so there is no
  // reason to let the entry wait.
  recordId = 'D-2';
  await user.sync();
  expect(machine.note).toBe('Runs hot');
});

test.each([
  { name: 'phone', told: 'only by the form', mode: 'WRITE' as const, dialog: { recordId: undefined } },
  { name: 'note', told: 'beside it', mode: 'READ' as const },
  { name: 'note', told: 'only by the form', mode: 'READ' as const, dialog: { recordId: undefined } },
  { name: 'note', told: 'by another open part', mode: 'WRITE' as const },
])("the $name of an order's customer waits while the order has another one, as told $told", async (row) => {
  const { name, mode, dialog } = row;
  const customers: Row[] = ['C-1', 'C-2'].map((id) => ({ id, phone: '', note: '' }));
  let customer = customers[0]!;
  const fields = { phone: field.text('Phone'), note: field.text('Note') };
  const editor = () => {
    const shown = customer;
    // A note is entered in a new call, which has no customer of its own; the customer shows only
    // in the part beside it or in the form. A phone number is entered in the part of the customer
    // itself.
    const isNew = name === 'note';
    const part = details({ name: 'Customer', fields, row: shown, mode, dialog });
    // Writes the note to the customer of this opening. A call sent while the order has C-2 would
    // therefore end up with C-2.
    const onSaved = ({ note }: Row) => void Object.assign(shown, { note });
    const call = details({ name: 'Call', mode: 'WRITE', fields, row: { id: 'null', note: '' }, onSaved });
    return open(form({ name: 'Form', dialog: { recordId: shown.id }, children: isNew ? [call, part] : [part] }));
  };
  const actions = [fills(rowAction('customer', 'Customer', editor))];
  const rows = () => [{ id: 'O-1' }];
  await setOut(
    offlineLauncher('Orders', () => open(list({ name: 'Orders', fields, offlineMode: 'IMPLICIT', rows, actions }))),
  );
  await user.launch('Orders');
  await user.perform('customer', 'O-1');
  await user.save({ [name]: 'Ring 110' });
  // The order and its row stay the same, so the way to the form still works. It is the customer at
  // its end that has changed.
  customer = customers[1]!;
  await expect(user.sync()).rejects.toBeDefined();
  customer = customers[0]!;
  await user.sync();
  expect(customers.map((one) => one[name])).toEqual(['Ring 110', '']);
});

test('a count that the user lets go first is not undone by the one before it, though only the form names the record', async () => {
  const job: Row = { id: 'J-1', count: 0, place: '' };
  let isOpen = false;
  const report = () => {
    const fields = { count: field.integer('Count'), place: field.text('Place') };
    const check = ({ place }: Row) => {
      // Refuses a record with a place while the job is closed, so the entry with the place stays
      // behind at first.
      if (place && !isOpen) throw new Refusal('Closed');
    };
    const dialog = { recordId: undefined };
    const child = details({ name: 'Job', mode: 'WRITE', fields, row: job, dialog, check });
    return open(form({ name: 'MyJob', dialog: { recordId: job.id }, children: [child] }));
  };
  await setOut(offlineLauncher('MyJob', report));
  for (const values of [{ place: 'Hall 3' }, { count: 1 }, { count: 2 }]) {
    await user.launch('MyJob');
    await user.save(values);
  }
  await expect(user.sync()).rejects.toBeDefined();
  // Position 2 is the entry with count 2. It becomes 3, while count 1 still waits ahead of it.
  await user.reopen(2);
  await user.save({ count: 3 });
  await expect(user.sync()).rejects.toBeDefined();
  isOpen = true;
  await user.sync().catch(() => {});
  expect(job).toMatchObject({ place: 'Hall 3', count: 3 });
  // The 3 has arrived, and the older 1 would undo it if it were sent after that. It stays in the
  // queue and tells of a conflict, which is also why the sync above may reject.
  expect(await user.queuedEdits()).toEqual([{ count: 1, Error: expect.stringContaining('changed online, too') }]);
});

test.each([
  { line: 'whose number another order has, too,', id: '0010', isMoved: false, counts: [5, 1] },
  { line: 'that was moved to another order', id: 'L-7', isMoved: true, counts: [5, 5] },
])('an entry for a line $line finds it', async ({ id, isMoved, counts }) => {
  const line: Row = { id, count: 1 };
  const orders = [
    { id: 'O-1', line },
    { id: 'O-2', line: isMoved ? line : { ...line } },
  ];
  let current = orders[0]!;
  const fields = { count: field.integer('Count') };
  const editor = (row: Row) => open(details({ name: 'Line', mode: 'WRITE', fields, row, onSaved: close }));
  const lines = () => {
    const actions = [fills(rowAction('edit', 'Edit', editor))];
    return list({ name: 'Lines', fields, offlineMode: 'IMPLICIT', rows: () => [current.line], actions });
  };
  const order = () => open(form({ name: 'Order', dialog: { recordId: current.id }, children: [lines()] }));
  await setOut(offlineLauncher('MyOrder', order));
  await user.launch('MyOrder');
  await user.perform('edit', id);
  await user.save({ count: 5 });
  // The launcher shows the second order now, with a line of the same id in either case. Only the
  // moved line may be written through it.
  current = orders[1]!;
  await user.sync().catch(() => {});
  // The moved line has arrived already. The other entry waits, and goes once the first order shows
  // again.
  expect((await user.queuedEdits()).length).toBe(isMoved ? 0 : 1);
  current = orders[0]!;
  await user.sync().catch(() => {});
  expect(orders.map(({ line }) => line.count)).toEqual(counts);
});

test.each([
  { next: 'a further form', mode: undefined, sent: ['Dent'], waiting: [] },
  {
    next: 'the question whether to save at all',
    mode: 'WRITE' as const,
    sent: [],
    waiting: [{ text: 'Dent', Error: expect.stringContaining('asks something') }],
  },
])('an entry whose write leads to $next has arrived if that has ended its form', async ({ mode, sent, waiting }) => {
  const next = () => open(details({ name: 'Next', fields: {}, row: { id: 'null' }, mode: 'WRITE' }));
  const report = () => {
    const row: Row = { id: 'null', text: '' };
    const onSaved = () => {
      // With a mode of WRITE the server has saved nothing and first asks a question, so there must
      // be no report. In the other case the record is saved and a further form merely follows.
      if (!mode) reports.push(row);
      return next();
    };
    const dialog = mode && { viewMode: mode };
    return open(details({ name: 'Report', mode: 'WRITE', fields: { text: field.text('Text') }, row, dialog, onSaved }));
  };
  await setOut(offlineLauncher('Report', report));
  await user.launch('Report');
  await user.save({ text: 'Dent' });
  // The second reading of a dialog is refused, so the device cannot see what the write has led to
  // and has to mark the entry as one that may have arrived.
  user.server.faults.refuse('GET dialogs/*', 'Too many requests', { status: 429, skip: 1 });
  await expect(user.sync()).rejects.toBeDefined();
  expect(await user.queuedEdits()).toEqual([{ text: 'Dent', Error: expect.stringContaining('may have arrived') }]);
  await user.sync().catch(() => {});
  await settle();
  // The next sync clears this up. A further form means that the entry is done and leaves the
  // queue; the question keeps it there with another reason.
  expect([reports.map(({ text }) => text), await user.queuedEdits()]).toEqual([sent, waiting]);
  // The form that the server has opened as an answer is of no use to a sync and has to be closed
  // again.
  expect(user.server.openDialogs).not.toContain('NextForm');
});

test.each([
  { way: 'offline', isOnline: false },
  { way: 'online', isOnline: true },
])('a picture taken $way since stays when the part refused with an older one is corrected', async ({ isOnline }) => {
  const machine: Row = { id: 'M-1', note: '', pressure: 10, photo: null };
  const parts = () => [
    details({ name: 'Notes', mode: 'WRITE', fields: { note: field.text('Note') }, row: machine }),
    details({
      name: 'Readings',
      mode: 'WRITE',
      fields: { pressure: field.integer('Pressure'), photo: field.picture('Photo') },
      row: machine,
      check({ pressure }) {
        // Refuses the write of the readings as a whole, so the old picture stays on the device
        // with the pressure of 990.
        if (Number(pressure) > 900) throw new Refusal('The pressure cannot be above 900');
      },
    }),
  ];
  const machines = list({
    name: 'Machines',
    offlineMode: 'IMPLICIT',
    fields: { note: field.text('Note') },
    rows: () => [machine],
    actions: [fills(rowAction('edit', 'Change', () => open(form({ name: 'EditMachine', children: parts() }))))],
  });
  await setOut(offlineLauncher('Machines', () => open(machines)));
  await user.launch('Machines');
  await user.perform('edit', 'M-1');
  await user.save({ note: 'Runs hot' });
  user.part = 1;
  await user.save({ pressure: 990 }, { photo: 'the old gauge' });
  const takeNewPhoto = async () => {
    await user.launch('Machines');
    await user.perform('edit', 'M-1');
    user.part = 1;
    await user.save({}, { photo: 'the new gauge' });
  };
  if (!isOnline) await takeNewPhoto();
  await user.sync().catch(() => {});
  // One entry is left in both cases, since the length of the array counts here, too. Taken
  // offline, the newer picture no longer waits in an entry of its own at this point.
  expect(await user.queuedEdits()).toMatchObject([{ pressure: 990 }]);

  await user.reopen(0);
  user.part = 1;
  // Corrects the pressure alone. The entry still has the old picture, which must not replace the
  // newer one when it is sent.
  await user.save({ pressure: 90 });
  if (isOnline) {
    await user.restart();
    await user.logIn();
    await takeNewPhoto();
    await user.goOffline();
  }
  // The photo that was saved online is told as newer.
  await user.sync().catch(() => {});
  expect({ ...machine, photo: textOf(machine.photo) }).toMatchObject({ pressure: 90, photo: 'the new gauge' });
});

// The inner arrays are the arguments of a row, so steps is [] in the first run and ['10'] in the
// second. With none an order leads straight to its lines, otherwise by way of step 10.
describe.each([[[]], [['10']]])('lines that are numbered anew in each order, or in its steps %j', (steps: string[]) => {
  const [WEAR, SEAL] = [code('W', 'Wear'), code('S', 'Seal')];
  let lines: Record<string, Row>;

  const enter = async (order: string, actionId: string, ...entries: Parameters<FieldUser['save']>) => {
    await user.launch('Orders');
    // Walks down the lists by the same action: for order A this is A alone, or A and then 10. The
    // line itself has the id 1 behind both orders.
    for (const id of [order, ...steps]) await user.perform('lines', id);
    await user.perform(actionId, '1');
    // Read before saving, so the caller learns what the form has shown at its opening, such as a
    // note that belongs to another line.
    const shown = await user.record();
    await user.save(...entries);
    return shown;
  };

  beforeEach(async () => {
    // Both lines have the id 1, so just the way through the orders tells them apart. The rows are
    // keyed by order for the checks.
    lines = Object.fromEntries(
      ['A', 'B'].map((id) => [id, { id: '1', cause: null, isDone: false, count: 0, note: '', photo: null }]),
    );
    const fields = {
      cause: field.code('Cause', { choices: [WEAR, SEAL] }),
      isDone: field.boolean('Done'),
      count: field.integer('Count'),
      note: field.textBlock('Note'),
      photo: field.picture('Photo'),
    };
    const fillsIn = (id: string) =>
      fills(rowAction(id, id, (row) => open(details({ name: id, mode: 'WRITE', fields, row, onSaved: close }))));
    const actions = [fillsIn('edit'), fillsIn('report')];
    const linesOf = ({ id }: Row) =>
      open(list({ name: 'Lines', fields, offlineMode: 'IMPLICIT', rows: () => [lines[id]!], actions }));
    const listOf = (name: string, ids: string[], opened: typeof linesOf) =>
      list({
        name,
        fields: { name: field.text('Name') },
        offlineMode: 'IMPLICIT',
        rows: () => ids.map((id) => ({ id, name: id })),
        actions: [shows(rowAction('lines', 'Lines', opened))],
      });
    // The order is kept in the closure, because the row that was tapped in this list is a step,
    // and its id 10 is the same in both orders.
    const stepsOf = (order: Row) => open(listOf('Steps', steps, () => linesOf(order)));
    const orders = listOf('Orders', Object.keys(lines), steps.length > 0 ? stepsOf : linesOf);
    await setOut(offlineLauncher('Orders', () => open(orders)));
    await user.download();
  });

  test('keep their own values when one is removed and entered anew', async () => {
    await enter('A', 'edit', { cause: WEAR });
    await enter('B', 'edit', { isDone: true, count: 7 });
    // Removes the entry for A, which was made first. The entry for B on a line of the same number
    // has to stay, and the new one for A must take nothing over from it.
    await user.manage('alias_RemoveEditedRecord', [0]);
    await enter('A', 'edit', { cause: SEAL });
    await user.sync();
    expect(lines).toMatchObject({
      A: { cause: SEAL, isDone: false, count: 0 },
      B: { cause: null, isDone: true, count: 7 },
    });
  });

  test('keep their places when one is removed and entered anew', async () => {
    await enter('A', 'report', { cause: WEAR });
    await enter('A', 'edit', { isDone: true });
    await enter('B', 'edit', { isDone: true });
    await enter('B', 'report', { cause: WEAR });
    await user.manage('alias_RemoveEditedRecord', [0]);
    await enter('A', 'report', { cause: SEAL });
    // The entry made anew stands first again, where the removed one was, and not at the end behind
    // those for B, the last of which was made by the same action.
    expect(await user.queuedEdits()).toMatchObject([
      { cause: SEAL },
      { isDone: true },
      { isDone: true },
      { cause: WEAR },
    ]);
  });

  test('show no notes of each other', async () => {
    await enter('B', 'report', { note: 'Leaks.' });
    // The note for B waits in the queue for a line with the same number. The form of A must open
    // without it.
    expect(await enter('A', 'report', { note: 'Dry.' })).toMatchObject({ note: '' });
    await user.sync();
    expect(lines).toMatchObject({ A: { note: 'Dry.' }, B: { note: 'Leaks.' } });
  });

  test.each([
    ['waits', async () => {}],
    ['was sent', () => user.sync().then(user.goOffline)],
  ])("lend each other no photo that a colleague's would pass for, while one %s", async (_fate, goOn) => {
    await enter('B', 'edit', {}, { photo: 'B' });
    await goOn();
    await enter('A', 'edit', {}, { photo: 'A' });
    // Changes the picture of A on the server after the user has taken one offline. The picture for
    // B is the user's own, and it must not serve as an explanation for the change in A.
    lines.A!.photo = Content.ofText("the colleague's", 'image/png');
    await expect(user.sync()).rejects.toBeTruthy();
    // The sync rejects over A, and the colleague's picture stays there. B has its own in both
    // cases, whether it was sent before or in this sync.
    expect(Object.values(lines).map(({ photo }) => textOf(photo))).toEqual(["the colleague's", 'B']);
  });

  test('wait for nothing that was refused in another one', async () => {
    await enter('A', 'edit', { cause: WEAR, isDone: true });
    for (const actionId of ['edit', 'report'])
      await enter('B', actionId, { cause: SEAL, isDone: actionId === 'report' });
    // Hits the first write, which is that for A. Both entries for B have to go ahead although
    // their line has the same number and the same fields.
    user.server.faults.refuse('PUT record', 'Locked');
    await expect(user.sync()).rejects.toBeTruthy();
    expect(lines).toMatchObject({ A: { cause: null }, B: { cause: SEAL, isDone: true } });
  });

  test('take nothing out of the queue that was entered in another one', async () => {
    await enter('A', 'edit', { count: 5 });
    await enter('B', 'report', { count: 3 });
    for (const times of [2, 1]) {
      // In the first round both entries are refused, in the second just one is. Between them the
      // entry for B is saved again as it is, which must not count as a correction of the one for
      // A.
      user.server.faults.refuse('PUT record', 'Locked', { times });
      await expect(user.sync()).rejects.toBeTruthy();
      if (times === 1) continue;
      await user.reopen(1);
      await user.save();
    }
    await user.sync();
    expect(lines).toMatchObject({ A: { count: 5 }, B: { count: 3 } });
  });
});

test.each([
  ['a machine', 'M-1'],
  ['a machine with a number', '4710'],
  ['the meter of a machine', '1', '517'],
])('%s shows behind each job what was entered behind another, and takes a photo, too', async (_what, id, ...way) => {
  // The counterpart to the lines above: one row stands behind both jobs, so what was entered
  // behind one has to show behind the other.
  const machine: Row = { id, remark: '', photo: null };
  const fields = { remark: field.textBlock('Remark'), photo: field.picture('Photo') };
  const report = () => open(details({ name: 'Machine', mode: 'WRITE', fields, row: machine, onSaved: close }));
  const listOf = (name: string, ids: string[], opened?: typeof report) =>
    list({
      name,
      fields: { name: field.text('Name') },
      offlineMode: 'IMPLICIT',
      rows: () => ids.map((one) => ({ id: one, name: one })),
      actions: [opened ? shows(rowAction('open', 'Open', opened)) : fills(rowAction('report', 'Report', report))],
    });
  const machines = way.length > 0 ? () => open(listOf('Machines', way)) : undefined;
  await setOut(offlineLauncher('Jobs', () => open(listOf('Jobs', ['J-1', 'J-2'], machines))));
  for (const [job, added] of Object.entries({ 'J-1': 'Leaks.', 'J-2': ' Rusty.' })) {
    await user.launch('Jobs');
    if (machines) await user.perform('open', job);
    // With a meter, the job was opened just before and the row to tap is 517. Otherwise the action
    // belongs to the row of the job itself.
    await user.perform('report', way[0] ?? job);
    const { remark } = await user.record();
    // Adds to whatever the form shows. The second form has to show "Leaks." from the queue, or the
    // write from there would leave " Rusty." alone.
    await user.save({ remark: `${remark as string}${added}` }, { photo: job });
  }
  await user.sync();
  expect([machine.remark, textOf(machine.photo)]).toEqual(['Leaks. Rusty.', 'J-2']);
});

test('what was refused in a step that a launcher opens goes before the end of that step in its order', async () => {
  const [BEGUN, DONE] = [code('B', 'Begun'), code('D', 'Done')];
  const [step, line]: Row[] = [
    { id: '0010', state: BEGUN },
    { id: '1', count: 0 },
  ];
  const listOf = (name: string, row: Row, fields: Fields, opened?: ReturnType<typeof list>) =>
    list({
      name,
      fields,
      offlineMode: 'IMPLICIT',
      rows: () => [row],
      actions: [
        opened
          ? shows(rowAction('open', 'Open', () => open(opened)))
          : fills(rowAction('edit', 'Edit', () => open(details({ name, mode: 'WRITE', fields, row, onSaved: close })))),
      ],
    });
  // The list names the step it belongs to. On the way from this launcher nothing else does, since
  // neither an order nor a list of steps is passed.
  const lines = { ...listOf('Lines', line!, { count: field.integer('Count') }), recordId: '0010' };
  const steps = listOf('Steps', step!, { state: field.code('State', { choices: [BEGUN, DONE] }) });
  await setOut(
    offlineLauncher('MyStep', () => open(lines)),
    offlineLauncher('Orders', () => open(listOf('Orders', { id: 'A' }, {}, steps))),
  );
  await user.launch('MyStep');
  await user.perform('edit', '1');
  await user.save({ count: 5 });
  await user.launch('Orders');
  await user.perform('open', 'A');
  await user.perform('edit', '0010');
  await user.save({ state: DONE });
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toBeDefined();
  // The first write, that of the count, was refused. The end of the step is on another way through
  // the launchers, but has to wait as well, or the line would come after its step was done.
  expect([line!.count, step!.state]).toEqual([0, BEGUN]);
  await user.sync();
  expect([line!.count, step!.state]).toEqual([5, DONE]);
});
