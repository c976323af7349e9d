/*
 * Tests in which order edits made offline reach the server after some of them were corrected,
 * removed or entered anew. A test builds plain rows that play the server's data, and usually forms
 * that refuse a save coming at the wrong time. The user takes the rows offline, fills in forms so
 * that entries wait in a queue, changes that queue by place, and syncs. The rows then show the
 * order, as a wrong one leaves a refused entry or an outdated value. The tests share `user`, which
 * has to be assigned before a form is filled in.
 */
import { toDateText, toDateTimeText } from '@/sdk/models/values/dateTexts';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import {
  BEGUN,
  DONE,
  FAILED,
  fillInAs,
  jobWithParts,
  OPEN,
  SEAL,
  setOutWithJobs,
  VALVE,
  WEAR,
} from '@test/offline/jobs';
import {
  close,
  code,
  Content,
  details,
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

/**
 * Put into the row directly while the user's own photo waits in the queue, so that the two photos
 * conflict.
 */
const THEIRS = Content.ofText("the colleague's", 'image/png');

/**
 * Shared by the tests and by `fillIn`. It is unassigned until `takeOut` or a test sets it, and it
 * would still be the user of the test before if a test forgot to do so.
 */
let user: FieldUser;
/**
 * Takes the same arguments as `setOutWithJobs` and keeps the user that this returns in the shared
 * variable. The `void` makes the promise resolve to nothing, so tests go on through `user` and not
 * through a result.
 */
const takeOut = async (...jobs: Parameters<typeof setOutWithJobs>) => void (user = await setOutWithJobs(...jobs));
/**
 * Gets a function instead of the user, because `user` has no value yet when this line runs and is
 * replaced from test to test. Calls go by action id and values, then optionally the record's id
 * and texts for pictures or signatures.
 */
const fillIn = fillInAs(() => user);

/**
 * Splits off the fields and actions, which are needed just for setting out, and returns the rest,
 * such as the `job` and `parts` rows. Tests compare these after the sync, so they have to be the
 * very objects that the forms write to.
 */
async function takeOutJobWithParts() {
  const { fields, actions, ...made } = jobWithParts();
  await takeOut(made.job, fields, actions);
  return made;
}

// In the first two cases DONE is put into entry 0 while entry 1 still waits with hours 6. Sent in
// the place of entry 0, DONE would make the check refuse those hours. In the third case DONE waits
// in entry 1, and the cause corrected in entry 0 has to arrive ahead of it.
test.each([
  { first: { state: BEGUN }, since: { hours: 6 }, next: { state: DONE } },
  { first: { state: BEGUN, hours: 3 }, since: { hours: 6, note: 'Dry' }, next: { state: DONE } },
  // What may be the end itself stays behind the cause.
  { first: { cause: SEAL }, since: { state: DONE }, next: { cause: VALVE } },
])('what is set anew in an entry that waits closes no job before its time: %j', async ({ first, since, next }) => {
  const job: Row = { id: 'J-1', note: 'Leaks', hours: null, state: OPEN, cause: WEAR };
  const fields = {
    note: field.text('Note'),
    hours: field.integer('Hours'),
    state: field.code('State', { choices: [OPEN, BEGUN, DONE] }),
    cause: field.code('Cause', { choices: [WEAR, SEAL, VALVE] }),
  };
  // Looks at the state that the row has already, not at the one being saved. The save that brings
  // DONE therefore passes, while a save after it is refused, which is how a wrong order shows up.
  // Many tests below rely on the same check.
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', first);
  await fillIn('edit', since);
  // Places in the queue count from 0, so this opens the older of the two entries again. The newer
  // one keeps waiting, and that is what makes the place of the new value matter.
  await user.reopen(0);
  await user.save(next);
  await user.sync();
  // Later spreads win over earlier ones, as the later entry should. In the second case hours go
  // from 3 to 6 and the state from BEGUN to DONE, so the row has to end with 6, 'Dry' and DONE.
  expect(job).toMatchObject({ ...first, ...since, ...next });
});

// `reportedIn` is the state that the report must find when it is saved. With BEGUN in the first
// entry and DONE set there later, the report has to find BEGUN: the beginning stays ahead of it
// and the end goes behind it. In the last case the state is merely moved on to BEGUN, which does
// not end the job, so it stays ahead.
test.each([
  { first: { hours: 2 }, next: { state: DONE }, reportedIn: OPEN },
  { first: { hours: 2, state: BEGUN }, next: { state: DONE, hours: 3 }, reportedIn: BEGUN },
  { first: { hours: 2 }, next: { state: DONE, note: 'Valve 3' }, corrected: { note: 'Valve 4' }, reportedIn: OPEN },
  { stored: BEGUN, first: { hours: 2, state: BEGUN }, next: { state: DONE }, reportedIn: BEGUN },
  // The report has kilometres, too.
  { first: { hours: 2 }, next: { state: DONE, km: 9 }, reportedIn: OPEN },
  // The report may need this.
  { first: { hours: 2 }, next: { state: BEGUN }, reportedIn: BEGUN },
])('a report stands behind an entry in which the state is set then: %j', async (one) => {
  const { stored = OPEN, first, next, corrected, reportedIn } = one;
  const job: Row = { id: 'J-1', note: null, hours: 0, km: 0, cause: null, state: stored };
  const report = { km: field.integer('Kilometres'), cause: field.code('Cause', { choices: [WEAR, SEAL] }) };
  const state = field.code('State', { choices: [OPEN, BEGUN, DONE, code('C', 'Cancelled')] });
  const fields = { ...report, note: field.text('Note'), hours: field.integer('Hours'), state };
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const states: unknown[] = [];
  const fillsIn = (name: string, shown: Fields, onSaved = close) =>
    fills(rowAction(name, name, () => open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved }))));
  // Notes the job's state at the moment the report has been saved, then closes the form like the
  // default handler. The final row could not tell whether DONE came before or after the report,
  // but this list can.
  const noteState = () => (states.push(job.state), close());
  await takeOut(job, fields, [fillsIn('edit', fields), fillsIn('report', report, noteState)]);
  await fillIn('edit', first);
  await fillIn('report', { km: 7, cause: SEAL });
  await user.reopen(0);
  await user.save(next);
  if (corrected) {
    // Two entries were made, at 0 and 1. There is a place 2 because setting DONE in entry 0 has
    // put the end into an entry of its own behind the report, and it is there that the note is
    // corrected from 'Valve 3' to 'Valve 4'.
    await user.reopen(2);
    await user.save(corrected);
  }
  await user.sync();
  // The report's 7 kilometres come before `next` in the spread, so the case that enters km 9 along
  // with DONE expects 9. The list must hold exactly one state, which also proves that the report
  // was saved once.
  expect([job, states]).toMatchObject([{ ...first, km: 7, cause: SEAL, ...next, ...corrected }, [reportedIn]]);
});

// The entry that ends the job also holds a place and a photo, and something changes online before
// it is sent. The part that conflicts must not slip through with the newly made cause. It has to
// stay in the queue with an error that contains `reason`.
test.each([
  { what: 'a place that others have changed, too,', online: { place: 'Hall 3 A' }, reason: 'changed online, too' },
  { what: "a photo where a colleague's is by now", online: { photo: THEIRS }, reason: 'changed online, too' },
  {
    what: 'a place closed with the job',
    online: { cause: VALVE, state: DONE },
    isClosed: true,
    reason: 'has been closed since',
  },
])('$what stays in the entry that ends its job, though the cause before that was made anew', async (one) => {
  const { online, isClosed = false, reason } = one;
  const job: Row = { id: 'J-1', place: 'Hall 3', cause: WEAR, state: OPEN, photo: null };
  const fields: Fields = {
    photo: field.picture('Photo'),
    place: field.text('Place'),
    cause: field.code('Cause', { choices: [WEAR, SEAL, VALVE] }),
    state: field.code('State', { choices: [OPEN, DONE] }),
  };
  // The server ignores the value of a closed field.
  const onSaved = () => (isClosed && Object.assign(job, { place: 'Hall 3' }), close());
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { cause: SEAL });
  // The fourth argument fills picture fields by name. Entry 1 now holds the state, the place and
  // the photo together, while the cause waits alone in entry 0.
  await fillIn('edit', { state: DONE, place: 'Hall 3 B' }, 'J-1', { photo: 'a dry floor' });
  // Takes out entry 0 with its cause SEAL, so that the entry with the end is the only one left
  // when the online change happens.
  await user.manage('alias_RemoveEditedRecord', [0]);
  // Writes to the server's row behind the user's back. His entry was made when the place was 'Hall
  // 3' and there was no photo, so what he entered now meets values he has not seen.
  Object.assign(job, online);
  // Replaces the field in the object that `editor` reads on each opening, so later openings show
  // the place as read-only in the third case. In the other two it stays open for writing.
  fields.place = { ...fields.place!, isReadOnly: isClosed };
  // Once he is asked about the rest, another cause does not take that along either.
  for (const cause of [VALVE, SEAL]) {
    await fillIn('edit', { cause });
    // The sync as a whole fails because the entry with the end is still refused. The new cause
    // must have gone through all the same, which the next check on the row proves.
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // `cause` stands last because the third case sets a cause online, too, and the one just
    // entered has to win over it. `online` in turn overrides the place and the state, such as
    // 'Hall 3 A' or DONE.
    expect(job).toMatchObject({ place: 'Hall 3', state: OPEN, ...online, cause });
  }
  const [left] = await user.queuedEdits();
  expect(left).toMatchObject({
    place: expect.stringContaining('Hall 3 B') as unknown,
    Error: expect.stringContaining(reason) as unknown,
  });
});

// The second case enters no state at all, just a signature, and still expects DONE: signing ends
// this job as well. So the corrected cause has to get ahead of an entry that does not show by a
// state value that it closes something.
test.each([
  { end: 'finish', entered: { state: DONE } },
  { end: 'sign', entered: {}, pictures: { name: 'Omar' } },
])(
  'a cause that is corrected in an entry that waits goes ahead of the end: $end',
  async ({ end, entered, pictures }) => {
    const { job, fields, actions } = jobWithParts();
    // Set before the job is taken offline, so the device knows WEAR as the value so far. Entry 0
    // then holds just the hours, and the later correction adds a cause that was not part of it.
    job.cause = WEAR;
    await takeOut(job, fields, actions);
    await fillIn('edit', { hours: 2 });
    await fillIn(end, entered, 'J-1', pictures);
    await user.reopen(0);
    await user.save({ cause: SEAL });
    await user.sync();
    expect(job).toMatchObject({ state: DONE, hours: 2, cause: SEAL });
  },
);

// `at` is the part of the form in which the state is entered. In the sheet that is 2, behind the
// points P-1 and P-2 at 0 and 1, and in the plain form it is 0. Both forms can write the job's
// state, so an end set in one must look at what waits in the other.
test.each([
  { begunIn: 'edit', at: 0, since: 'sheet' },
  { begunIn: 'sheet', at: 2, since: 'edit' },
])('"Done" set anew in an entry of the $begunIn goes behind what was entered in the $since', async (story) => {
  const job: Row = { id: 'J-1', hours: null, state: OPEN };
  const points = ['P-1', 'P-2'].map((id): Row => ({ id, kind: WEAR }));
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const state = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }) };
  const fields = { hours: field.integer('Hours'), ...state };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  const part = (name: string, shown: Fields, row: Row, view?: { persistentId: string }) =>
    details({ name, mode: 'WRITE', fields: shown, row, check, view, dialog: { recordId: row.id } });
  const kind = { kind: field.code('Kind', { choices: [WEAR, SEAL] }) };
  // The points share the persistent id 'Point' and differ by name and record id. A point therefore
  // has to be recognised by its record and not by the kind of form alone.
  const ofPoints = () => points.map((point) => part(point.id, kind, point, { persistentId: 'Point' }));
  const sheet = () =>
    open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: [...ofPoints(), part('End', state, job)] }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('sheet', 'Sheet', sheet))]);
  // Does what `fillIn` does but chooses a part of the form between opening and saving. The
  // parameter `part` hides the function of the same name in here.
  const enter = async (actionId: string, part: number, values: Parameters<FieldUser['save']>[0]) => {
    await user.launch('Jobs');
    await user.perform(actionId, 'J-1');
    user.part = part;
    await user.save(values);
  };
  await enter(story.begunIn, story.at, { state: BEGUN });
  await enter(story.since, 0, story.since === 'edit' ? { hours: 6 } : { kind: SEAL });
  await user.reopen(0);
  // Chosen again after reopening, because the entry made in between has set the part to 0. Without
  // this, the state would be entered into the first point instead of the sheet's last part.
  user.part = story.at;
  await user.save({ state: DONE });
  await user.sync();
  // Compares the value that was entered in the other form: hours 6 in the plain form, or SEAL for
  // the first point. If DONE had been sent in the old place, the check would have refused that
  // value.
  expect([job.state, story.since === 'edit' ? job.hours : points[0]!.kind]).toEqual([
    DONE,
    story.since === 'edit' ? 6 : SEAL,
  ]);
});

// DONE was entered by mistake and is corrected to BEGUN before anything is sent, so the server
// must not see DONE even for a moment. The final row alone would not reveal that, hence the list
// of states noted at each save.
test.each(['edit', 'visit'])(
  'a state that is corrected in an entry that waits has never been another: %s',
  async (name) => {
    const job: Row = { id: 'J-1', hours: 0, state: OPEN };
    const fields = { hours: field.integer('Hours'), state: field.code('State', { choices: [OPEN, BEGUN, DONE] }) };
    const taken: unknown[] = [];
    const onSaved = () => (taken.push(job.state), close());
    const fillsIn = (id: string, shown: Fields) => {
      const dialog = { recordId: 'J-1' };
      return fills(
        rowAction(id, id, () => open(details({ name: id, mode: 'WRITE', fields: shown, row: job, onSaved, dialog }))),
      );
    };
    await takeOut(job, fields, [fillsIn('edit', fields), fillsIn('visit', fields)]);
    await fillIn(name, { hours: 1, state: DONE });
    await fillIn('edit', { hours: 2 });
    await user.reopen(0);
    await user.save({ state: BEGUN });
    await user.sync();
    // The list has two items, one for each form that was saved. If both entries come from 'edit',
    // the first is saved while the job is still OPEN, so the state travels with the later one. If
    // the first comes from 'visit', BEGUN goes along with it. DONE appears in neither list.
    expect(taken).toEqual([name === 'edit' ? OPEN : BEGUN, BEGUN]);
    expect(job).toMatchObject({ hours: 2, state: BEGUN });
  },
);

// Entry 0 holds hours, a note and a cause, and the next form lengthens the note. If correcting the
// cause moved the whole entry behind that form, the short note 'Drank 200 ml.' would replace the
// longer one. With 'Finish' the moved entry would be refused altogether.
test.each(['Report', 'Finish'])(
  'a cause that is corrected in an entry that waits takes nothing else of it behind the next form: %s',
  async (name) => {
    const job: Row = { id: 'J-1', hours: 0, note: '', cause: OPEN, isClosed: false };
    const note = { note: field.textBlock('Note') };
    const fields = { ...note, hours: field.integer('Hours'), cause: field.code('Cause', { choices: [WEAR, SEAL] }) };
    const check = () => {
      if (job.isClosed) throw new Refusal('This job is finished');
    };
    const dialog = { recordId: 'J-1' };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    // Saving the second form closes the job just in the 'Finish' case. The 'Report' case has the
    // same fields but leaves the job open, so the two differ in nothing the form shows except its
    // name.
    const onSaved = () => ((job.isClosed = name === 'Finish'), close());
    const report = () => open(details({ name, mode: 'WRITE', fields: note, row: job, check, onSaved, dialog }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('report', name, report))]);
    await fillIn('edit', { hours: 2, note: 'Drank 200 ml.', cause: WEAR });
    await fillIn('report', { note: 'Drank 200 ml. Slept.' });
    await user.reopen(0);
    await user.save({ cause: SEAL });
    // Whether the sync itself reports a failure is left open here. What counts is the row: hours
    // 2, the longer note and the corrected cause must all have arrived.
    await user.sync().catch(() => undefined);
    expect(job).toMatchObject({ hours: 2, note: 'Drank 200 ml. Slept.', cause: SEAL });
  },
);

// The job ends by a result instead of a state, entered in three ways. The third also enters hours
// 4 on the page, yet the later correction of entry 0 to 5 has to win, so the row must end with 5
// and 'Sound'.
test.each([
  { way: 'a form of its own', finish: () => fillIn('finish', { result: 'Sound' }) },
  { way: '"Edit"', finish: () => fillIn('edit', { result: 'Sound' }) },
  {
    way: '"Edit" on its page',
    // Uses the page that `open` shows, and edits the record in place there. It reaches the same
    // fields as the 'Edit' form without calling that row action.
    async finish() {
      await user.launch('Jobs');
      await user.perform('open', 'J-1');
      await user.edit({ hours: 4, result: 'Sound' });
    },
  },
])('what is corrected in a job still goes ahead of its end by $way', async ({ finish }) => {
  const jobs: Row[] = ['J-1', 'J-2'].map((id) => ({ id, hours: 0, result: '' }));
  // Refuses when the form is opened, not in a check on saving. A correction that arrives after the
  // result therefore fails before its values are even looked at.
  const editor = (name: string, fields: Fields) => (row: Row) => {
    if (row.result) throw new Refusal('This job is finished');
    return open(details({ name, mode: 'WRITE', fields, row, onSaved: close }));
  };
  const result = { result: field.text('Result') };
  const fields = { hours: field.integer('Hours'), ...result };
  const actions = [
    fills(rowAction('edit', 'Edit', editor('Edit', fields))),
    fills(rowAction('finish', 'Finish', editor('Finish', result))),
    shows(rowAction('open', 'Open', (row) => open(details({ name: 'Job', fields, row })))),
  ];
  const jobList = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => jobs, actions });
  // This test assigns the shared user itself instead of calling `takeOut`, and gives it the
  // launcher before it logs in and goes offline. `fillIn` picks up the new user through its
  // function.
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobList()))];
  await user.logIn();
  await user.goOffline();
  await fillIn('edit', { hours: 3 });
  await finish();
  // An entry for another job lies behind the end of J-1. The correction of J-1 has to find its own
  // job's end and must leave the 4 hours of J-2 alone.
  await fillIn('edit', { hours: 4 }, 'J-2');
  await user.reopen(0);
  await user.save({ hours: 5 });
  await user.sync();
  expect(jobs).toMatchObject([{ hours: 5, result: 'Sound' }, { hours: 4 }]);
});

// Both entries write kilometres: 4 in the report, then 8 in the later edit. Correcting the report
// to 5 must not count as the newest word on the number, so the row ends with 8.
test('a number that is corrected in a report takes nothing out of the entry behind it', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('report', { km: 4 });
  await fillIn('edit', { km: 8 });
  await user.reopen(0);
  await user.save({ km: 5 });
  await user.sync();
  expect(job).toMatchObject({ km: 8 });
});

// In the default run the wrong entry is refused by a sync together with the end behind it, then
// removed and replaced. For example hours 30 and DONE both stay in the queue, 30 is removed, and 3
// has to be sent before DONE. The cases vary the form, what ends the job, and when the removal
// happens, since the new entry is recognised differently if it lacks or changes a value.
test.each([
  { what: 'hours with a coded value', wrong: { hours: 30, cause: WEAR }, right: { hours: 3, cause: WEAR } },
  { what: 'hours with a coded value that is new', wrong: { hours: 30 }, right: { hours: 3, cause: WEAR } },
  { what: 'hours before any "Sync"', isSynced: false, wrong: { hours: 30 }, right: { hours: 3 } },
  {
    what: 'hours that lacked their kilometres',
    isSynced: false,
    wrong: { hours: 3 },
    right: { hours: 3, km: 30 },
  },
  {
    what: 'hours that lacked their kilometres, ahead of a state',
    isSynced: false,
    end: 'edit',
    wrong: { hours: 3 },
    right: { hours: 3, km: 30 },
  },
  { what: 'a part', action: 'addPart', wrong: { pieces: 100 }, right: { pieces: 10 } },
  { what: 'a report', action: 'report', wrong: { km: 3000 }, right: { km: 30 } },
  {
    what: 'hours, with the end saved again in between',
    isEndSavedAgain: true,
    wrong: { hours: 30 },
    right: { hours: 3 },
  },
  {
    what: 'a coded value ahead of a state',
    end: 'edit',
    wrong: { hours: 30, cause: WEAR },
    right: { hours: 3, cause: WEAR },
  },
  { what: 'hours, removed last', isSynced: false, isRemovedLast: true, wrong: { hours: 30 }, right: { hours: 3 } },
  {
    what: 'hours with a coded value, removed last',
    isRemovedLast: true,
    wrong: { hours: 30, cause: WEAR },
    right: { hours: 3, cause: WEAR },
  },
  {
    what: 'a report that lacked its kilometres',
    isSynced: false,
    action: 'report',
    wrong: { cause: WEAR },
    right: { cause: WEAR, km: 30 },
  },
  {
    what: 'an inspection that lacked its kilometres, ahead of a state',
    isSynced: false,
    action: 'inspect',
    end: 'edit',
    wrong: { cause: WEAR },
    right: { cause: WEAR, km: 30 },
  },
  {
    what: 'an inspection with another result',
    isSynced: false,
    action: 'inspect',
    wrong: { cause: WEAR },
    right: { cause: SEAL },
  },
  {
    what: 'an inspection with another result, ahead of a state, removed last',
    isSynced: false,
    isRemovedLast: true,
    action: 'inspect',
    end: 'edit',
    wrong: { cause: WEAR },
    right: { cause: SEAL },
  },
  {
    what: 'an inspection that lacked its result',
    isSynced: false,
    action: 'inspect',
    wrong: { km: 30 },
    right: { km: 30, cause: WEAR },
  },
  { what: 'another cause', isSynced: false, wrong: { cause: WEAR }, right: { cause: SEAL } },
  {
    what: 'another cause beside a state',
    isSynced: false,
    end: 'edit',
    wrong: { cause: WEAR },
    right: { cause: SEAL },
  },
  {
    what: 'another cause, after a comment on the finished job',
    isSynced: false,
    isCommented: true,
    wrong: { cause: WEAR },
    right: { cause: SEAL },
  },
  {
    what: 'another cause, after a comment on the job whose state was set',
    isSynced: false,
    isCommented: true,
    end: 'edit',
    wrong: { cause: WEAR },
    right: { cause: SEAL },
  },
  { what: 'the same cause', isSynced: false, wrong: { cause: WEAR }, right: { cause: WEAR } },
  {
    what: 'a part that lacked its kind',
    isSynced: false,
    action: 'addPart',
    wrong: { pieces: 2 },
    right: { pieces: 2, kind: SEAL },
  },
  { what: 'a report, removed last', isRemovedLast: true, action: 'report', wrong: { km: 3000 }, right: { km: 30 } },
  {
    what: 'a report, removed only after one more "Sync"',
    isRemovedLast: true,
    isSyncedAgain: true,
    action: 'report',
    wrong: { km: 3000 },
    right: { km: 30 },
  },
  {
    what: 'a part, removed last',
    isSynced: false,
    isRemovedLast: true,
    action: 'addPart',
    wrong: { pieces: 100 },
    right: { pieces: 10 },
  },
  {
    what: 'a part of another kind',
    isSynced: false,
    action: 'addPart',
    wrong: { pieces: 2, kind: SEAL },
    right: { pieces: 2, kind: VALVE },
  },
  {
    what: 'a part of another kind, ahead of a state',
    isSynced: false,
    action: 'addPart',
    end: 'edit',
    wrong: { pieces: 2, kind: SEAL },
    right: { pieces: 2, kind: VALVE },
  },
  {
    what: 'a part, made anew on the page of the job',
    isSynced: false,
    isOnPage: true,
    action: 'addPart',
    wrong: { pieces: 100 },
    right: { pieces: 10 },
  },
])('what is removed and entered anew still goes ahead of the end of its job: $what', async (story) => {
  // A case that names no action uses 'edit', one without an end uses 'finish', and one that does
  // not say otherwise syncs before the removal. The last is why cases whose wrong value is merely
  // unwanted, such as cause WEAR instead of SEAL, have to set `isSynced` to false: their sync need
  // not fail.
  const { action = 'edit', end = 'finish', isSynced = true, isEndSavedAgain, isRemovedLast, isOnPage } = story;
  const { wrong, right, isSyncedAgain, isCommented } = story;
  const { job, parts } = await takeOutJobWithParts();
  await fillIn(action, wrong);
  await fillIn(end, { state: DONE });
  // Puts an entry behind the end that is allowed on a finished job. It must not be mistaken for
  // the end, nor keep the new entry from getting ahead of the end.
  if (isCommented) await fillIn('comment', { text: 'The key is under the mat' });
  if (isSynced) await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Here the right entry is made while the wrong one still waits, so at the moment of the removal
  // it already lies behind the end and has to be brought forward.
  if (isRemovedLast) await fillIn(action, right);
  if (isSyncedAgain) await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Place 0 is the wrong entry, as it was made first and neither sync has taken it from the queue.
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (isEndSavedAgain) {
    // After the removal the end has moved up to place 0. Saving it again makes it newer than
    // before, but must not lose the knowledge that something was taken out ahead of it.
    await user.reopen(0);
    await user.save({ state: DONE });
  }
  // Enters the right values by the action on the job's own page instead of the one in the list.
  // The same form is then opened from a different place, and still has to count as the
  // replacement.
  if (isOnPage) {
    await user.launch('Jobs');
    await user.perform('open', 'J-1');
    await user.perform(action);
    await user.save(right);
  } else if (!isRemovedLast) await fillIn(action, right);
  await user.sync();
  // A part is a record of its own, so for 'addPart' the values are looked up in `parts`. The job
  // must be DONE in both situations, which shows that the end was sent and not just held back.
  expect([job.state, action === 'addPart' ? parts[0] : job]).toMatchObject([DONE, right]);
});

// Parts for J-1 and J-2 are both new records, and the one for J-2 lies between the end of J-1 and
// its replacement. The 10 pieces have to take the place of the removed 100, ahead of the end of
// J-1, and not the place of the 2 pieces for J-2.
test('a part that is removed and made anew goes ahead of the end of its job also after one for another job', async () => {
  const jobs: Row[] = [{ id: 'J-1' }, { id: 'J-2' }];
  // Holds the job rows themselves, because this job has no field that would show its end. The
  // check of a part can therefore only ask whether its job is in here.
  const finished = new Set<Row>();
  const booked: unknown[] = [];
  const part = (job: Row) => {
    // Notes a part after the refusal above has been passed, so `booked` holds what the server
    // accepted and in which order. The 100 pieces must not turn up in it.
    const check = ({ pieces }: Row) => {
      if (finished.has(job)) throw new Refusal('This job is finished');
      booked.push([job.id, pieces]);
    };
    const fields = { pieces: field.integer('Pieces') };
    // New parts of both jobs start with the same id, the text 'null'. What tells them apart is the
    // job from which the form was opened.
    const row = { id: 'null', pieces: null };
    return open(details({ name: 'Part', mode: 'WRITE', fields, row, check, onSaved: close }));
  };
  const finish = (job: Row) => {
    const onSaved = () => (finished.add(job), close());
    return open(details({ name: 'Finish', mode: 'WRITE', fields: {}, row: { id: job.id }, onSaved }));
  };
  const actions = [fills(rowAction('addPart', 'Add Part', part)), fills(rowAction('finish', 'Finish', finish))];
  await takeOut(jobs, {}, actions);
  await fillIn('addPart', { pieces: 100 });
  await fillIn('finish', {});
  await fillIn('addPart', { pieces: 2 }, 'J-2');
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('addPart', { pieces: 10 });
  await user.sync();
  expect(booked).toEqual([
    ['J-1', 10],
    ['J-2', 2],
  ]);
});

// Entry 1 has hours 5 and entry 2 has hours 12. Once the first cause is removed and entered again,
// it may move forward, but it must not pull hours 5 from entry 1 along to a place behind the 12.
test('what is made anew takes no older value of its neighbour past the newer one', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await fillIn('edit', { state: OPEN, hours: 5 });
  await fillIn('edit', { cause: SEAL, hours: 12 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { cause: SEAL });
  await user.sync();
  expect(job).toMatchObject({ cause: SEAL, hours: 12 });
});

// This time the end itself is removed and made anew. Unlike a replaced cause, it must not go back
// to its old place 0, because what was entered since would then meet a finished job.
test.each([
  { what: '"Finish"', end: 'finish', since: { cause: WEAR } },
  { what: 'state', end: 'edit', since: { hours: 3 } },
  { what: 'state', end: 'edit', since: { cause: WEAR } },
  { what: 'state', end: 'edit', since: { cause: WEAR }, action: 'report' },
  { what: 'signature', end: 'sign', since: { hours: 3 } },
])('a $what that is removed and made anew goes behind what was entered since: $since', async (story) => {
  const { end, since, action = 'edit' } = story;
  const { job } = await takeOutJobWithParts();
  // A signature is passed as a picture text and without a state, whereas the other two ends are
  // entered as DONE. The result is the same for the job, whose state is expected to be DONE in the
  // last case, too.
  const finish = () => (end === 'sign' ? fillIn(end, {}, 'J-1', { name: 'Ann' }) : fillIn(end, { state: DONE }));
  await finish();
  await fillIn(action, since);
  await user.manage('alias_RemoveEditedRecord', [0]);
  await finish();
  await user.sync();
  expect(job).toMatchObject({ state: DONE, ...since });
});

// The rule is reversed: hours need the state first. The replacement for the removed note brings
// hours 3 along, goes ahead of the state and is refused. Saving the state again lets it go first,
// and after one more failed sync the next one leaves DONE, 'Oiled' and 3 in the row.
test('hours that come with a corrected note, and need the begin of their job, are sent once the user lets that go first', async () => {
  const job: Row = { id: 'J-1', state: OPEN, note: '', hours: 0 };
  const fields = {
    state: field.code('State', { choices: [OPEN, DONE] }),
    note: field.textBlock('Note'),
    hours: field.integer('Hours'),
  };
  // Judges the values being saved. Hours above 0 are refused as long as the state beside them is
  // OPEN, while a note without hours passes in either state.
  const check = ({ state, hours }: Row) => {
    if (Number(hours) > 0 && (state as typeof OPEN).code === OPEN.code) throw new Refusal('Begin first');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { note: 'Locked' });
  await fillIn('edit', { state: DONE });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { note: 'Oiled', hours: 3 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save({ state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect(job).toMatchObject({ state: DONE, note: 'Oiled', hours: 3 });
});

// The new cause goes together with the state that waits behind the removed one. Since that entry
// also has 30 hours, the refusal hits both, and both must show the reason so that the user can
// tell why his cause is still waiting.
test('a cause that is entered anew beside a state goes with it, and both tell why they were refused', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await fillIn('edit', { state: DONE, hours: 30 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { cause: SEAL });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Compares the texts exactly, including the space at the end. The length matters as well: there
  // must be two entries, neither merged with the other nor dropped.
  expect((await user.queuedEdits()).map((edit) => edit.Error)).toEqual(['Too many ', 'Too many ']);
  // The cause is at place 0 and the state with the hours at place 1. Lowering the hours from 30 to
  // 3 there is enough to send both.
  await user.reopen(1);
  await user.save({ hours: 3 });
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: SEAL, hours: 3 }]);
});

// Entered in the order DONE, cause, part, the state would have blocked the other two. After it is
// removed and entered again it must stay last, so the cause and the 10 pieces arrive while the job
// is still open.
test('a state that was entered too early, and goes to the end, leaves what was entered since before it', async () => {
  const { job, parts } = await takeOutJobWithParts();
  await fillIn('edit', { state: DONE });
  await fillIn('edit', { cause: WEAR });
  await fillIn('addPart', { pieces: 10 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect([job, parts]).toMatchObject([{ state: DONE, cause: WEAR }, [{ pieces: 10 }]]);
});

// The state returns with hours 3, which the first attempt did not have, so the two entries are not
// equal. It still has to be taken for the end and go behind the report or the signature that was
// made in between.
test.each([
  { what: 'a report', since: { km: 30 }, signed: undefined },
  { what: 'the signature', since: {}, signed: { sign: 'Ann' } },
])('a state that was entered too early, and comes again with hours, leaves $what before it', async (story) => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0, km: 0, sign: null };
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const fields = { state: field.code('State', { choices: [OPEN, DONE] }), hours: field.integer('Hours') };
  const report = { km: field.integer('Kilometres'), sign: field.signature('Signature') };
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('report', 'Report', editor('Report', report))),
  ]);
  await fillIn('edit', { state: DONE });
  await fillIn('report', story.since, 'J-1', story.signed);
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: DONE, hours: 3 });
  await user.sync();
  // The signature is compared by its text. Where none was given, `?? undefined` turns a null into
  // undefined, so that it equals the missing `signed` of the first case.
  expect([job, textOf(job.sign) ?? undefined]).toMatchObject([
    { state: DONE, hours: 3, ...story.since },
    story.signed?.sign,
  ]);
});

// In the first case the end is a signature in the same form as the cause, in the second a state
// that comes with a photo. An entry with a picture must therefore be recognised as an end, and the
// new cause sent ahead of it.
test.each([
  { what: 'a signature in the same form', entered: {}, pictures: { sign: 'Ann' } },
  { what: 'a state with a photo', entered: { state: DONE }, pictures: { photo: 'Sealed' } },
])('a cause that is removed and made anew goes ahead of $what', async ({ entered, pictures }) => {
  const job: Row = { id: 'J-1', state: OPEN, cause: null, sign: null, photo: null };
  const check = () => {
    if (job.sign || (job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const fields = {
    state: field.code('State', { choices: [OPEN, DONE] }),
    cause: field.code('Cause', { choices: [WEAR, SEAL] }),
    sign: field.signature('Signature'),
    photo: field.picture('Photo'),
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { cause: WEAR });
  await fillIn('edit', entered, 'J-1', pictures);
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { cause: SEAL });
  await user.sync();
  expect(job).toMatchObject({ cause: SEAL, ...entered });
});

// A tick says less about being an end than a state does. Set again as it was, it goes behind the
// report without a question. With hours beside it, or with a signature in between, the sync first
// fails and the user has to say what goes last.
test.each([
  { what: 'unchanged', anew: { done: true }, since: { km: 30 } },
  // The report may close the job just as well, and so may a signature.
  { what: 'with hours, once the user has said so,', anew: { done: true, hours: 3 }, since: { km: 30 }, isAsked: true },
  {
    what: 'unchanged, once the user has said so,',
    anew: { done: true },
    since: {},
    signed: { sign: 'Ann' },
    isAsked: true,
  },
])('a tick that was set too early, and is set anew $what, leaves what was entered since before it', async (story) => {
  const { anew, since, signed, isAsked } = story;
  const job: Row = { id: 'J-1', done: false, hours: 0, km: 0, sign: null };
  const check = () => {
    if (job.done) throw new Refusal('This job is finished');
  };
  const fields = { done: field.boolean('Done'), hours: field.integer('Hours') };
  const report = { km: field.integer('Kilometres'), sign: field.signature('Signature') };
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('report', 'Report', editor('Report', report))),
  ]);
  await fillIn('edit', { done: true });
  await fillIn('report', since, 'J-1', signed);
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', anew);
  // After the removal the report is at place 0 and the new tick at place 1. Saving the tick again
  // without a change is the answer that it goes last, and the next sync then has to pass.
  if (isAsked) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(1);
    await user.save();
  }
  await user.sync();
  expect([job, textOf(job.sign) ?? undefined]).toMatchObject([{ ...anew, ...since }, signed?.sign]);
});

// Both ways lead to a state DONE and a report next to each other, either of which might be what
// closes the job. In the second way the refused part is corrected first, from 100 to 10 pieces, so
// the question does not depend on a removal.
test.each([
  {
    what: 'a report that was removed and entered as before',
    async start() {
      await fillIn('report', { cause: WEAR });
      await fillIn('edit', { state: DONE });
      await user.manage('alias_RemoveEditedRecord', [0]);
    },
  },
  {
    what: 'a report that was entered after a refusal',
    async start() {
      await fillIn('addPart', { pieces: 100 });
      await fillIn('edit', { state: DONE });
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      await user.reopen(0);
      await user.save({ pieces: 10 });
    },
  },
])('where either may close the job, the user says what goes last: $what', async ({ start }) => {
  const { job } = await takeOutJobWithParts();
  await start();
  await fillIn('report', { cause: WEAR });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Matches just the beginning of the message, as more text may follow. It is expected on both
  // entries, because the user may answer at either of them.
  const asked = { Error: expect.stringMatching(/^This or another change may close the record\./) };
  // Comparing arrays this way also compares their length. In the second case the corrected part
  // must thus have left the queue already, while the two doubtful entries remain.
  expect(await user.queuedEdits()).toMatchObject([asked, asked]);
  await user.reopen(0);
  await user.save();
  // Whoever still read it there would open the other one, too, and so send that last.
  expect(await user.queuedEdits()).toMatchObject([{ Error: '' }, { Error: '' }]);
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: WEAR }]);
});

// The entry with DONE also holds km 4, and the report after it says 5. When the user lets the end
// go last, it would bring the 4 along and overwrite the 5. The row has to keep 5, although the end
// is sent after it.
test('an end of the job that is to go last puts back no number that a report has corrected since', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { state: DONE, km: 4 });
  await fillIn('report', { km: 5 });
  // This first sync fails on the 30 hours, not on the order. They are lowered to 3 next, and the
  // new report with a cause then raises the question of what goes last.
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 3 });
  await fillIn('report', { cause: WEAR });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, km: 5, cause: WEAR }]);
});

// The report comes with an end time that its form has filled in. If the form fills in the current
// time merely because the job has no end yet, the 11:40 that the user entered earlier has to win.
// If it puts in the current time on each opening, the user has seen it there, and the reported
// time stands.
test.each([
  { fate: 'is refused at first', comesWithNow: 'where there is none' },
  { fate: 'is to go last', comesWithNow: 'where there is none' },
  // The user has seen the newer one there.
  { fate: 'is refused at first', comesWithNow: 'always' },
])(
  'an entered end of a job gives way only to one that a later report has shown: $fate, $comesWithNow',
  async ({ fate, comesWithNow }) => {
    const job: Row = { id: 'J-1', state: OPEN, hours: null, km: null, end: null };
    // A second job that has an end already. Its report opens with that time in the cases where the
    // form fills in an end only if there is none, so the two behaviours can be told apart.
    const other = { ...job, id: 'J-2', end: '2025-12-01T09:13:00' };
    const isAlways = comesWithNow === 'always';
    let reported: unknown;
    const end = new Date(2026, 0, 5, 11, 40);
    const fields = {
      state: field.code('State', { choices: [OPEN, DONE] }),
      hours: field.integer('Hours'),
      end: field.dateTime('End'),
    };
    const check = ({ hours }: Row) => {
      if (Number(hours) > 24) throw new Refusal('Too many');
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    const report = (of = job) => {
      // Built anew on each opening, so the end in it is a suggestion and not yet stored. The job's
      // own end is used if there is one, unless the case is 'always', and otherwise the current
      // time.
      const row: Row = { id: of.id!, km: of.km!, end: (!isAlways && of.end) || toDateTimeText(new Date()) };
      const shown = { km: field.integer('Kilometres'), end: fields.end };
      // The draft reaches the job when the report is saved. `reported` keeps the end of the latest
      // report, as the current time cannot be known beforehand for the comparison.
      const onSaved = () => (Object.assign(job, row), (reported = row.end), close());
      return open(details({ name: 'Report', mode: 'WRITE', fields: shown, row, onSaved }));
    };
    await takeOut([job, other], fields, [
      fills(rowAction('edit', 'Edit', editor)),
      fills(rowAction('report', 'Report', report)),
    ]);
    const isLast = fate === 'is to go last';
    // If the end is to go last, hours 30 wait alone and DONE follows with the end time in a second
    // entry. Otherwise the end time shares the entry with the 30 hours and is held back by their
    // refusal.
    await fillIn('edit', isLast ? { hours: 30 } : { hours: 30, end });
    if (isLast) await fillIn('edit', { state: DONE, end });
    await fillIn('report', { km: 4 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The entry to save again differs: in the first story it is the report at place 1, saved
    // without a change, in the other the hours at place 0, lowered from 30 to 3.
    await user.reopen(isLast ? 0 : 1);
    await user.save(isLast ? { hours: 3 } : {});
    if (isLast) await fillIn('report', { km: 5 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save(isLast ? {} : { hours: 3 });
    await user.sync();
    // Local date parts 2026, month index 0, day 5 and 11:40 give this text, as months count from 0
    // in the constructor. It is what the user typed, in contrast to `reported`.
    const kept = isAlways ? reported : '2026-01-05T11:40:00';
    expect([await user.queuedEdits(), job]).toMatchObject([[], { hours: 3, end: kept }]);
  },
);

// The old end has cause WEAR, and the beginning entered after it has SEAL. Sent last as the user
// says, the end must bring DONE but not put WEAR back, so the row is to end with DONE, 3 hours and
// SEAL.
test('whoever enters the begin of a job anew, and then says that its end goes last, ends it with the corrected cause', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: BEGUN, hours: 2 });
  await fillIn('report', { km: 5 });
  await fillIn('edit', { state: DONE, cause: WEAR });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: BEGUN, hours: 3, cause: SEAL });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const edits = await user.queuedEdits();
  // Looks for the end by its state, since the order of the entries is not taken for granted here.
  // The state is an object, so it is compared by its JSON text and not by identity.
  await user.reopen(edits.findIndex(({ state }) => JSON.stringify(state) === JSON.stringify(DONE)));
  await user.save();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, cause: SEAL }]);
});

// After the removal the queue has the state, a comment and the new signature. The state and the
// signature may both close the job and have to carry the question, while the comment between them
// is left without it.
test('all that may close the job say so, also where the line breaks between them', async () => {
  await takeOutJobWithParts();
  await fillIn('sign', {}, 'J-1', { name: 'An' });
  await fillIn('edit', { state: DONE });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('comment', { text: 'Call first' });
  await fillIn('sign', {}, 'J-1', { name: 'Ann' });
  // Cuts the line during a request for a record. The sync then fails for that reason and not with
  // the usual refusal, so the next line accepts any cause. The questions must be in the queue even
  // so.
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toBeDefined();
  const asked = { Error: expect.stringMatching(/^This or another change may close the record\./) };
  expect(await user.queuedEdits()).toMatchObject([asked, { text: 'Call first' }, asked]);
});

// The removed tick was on 'Paid' and the new one is on 'Tested', so one is no plain replacement
// for the other. As 'Finish' holds a text and no state, nothing proves what comes first, and the
// user has to be asked instead of the tick being refused.
test.each([{ isRemovedLast: false }, { isRemovedLast: true }])(
  'a tick in place of a wrong one is not sent behind a "Finish" with a text unasked: %j',
  async ({ isRemovedLast }) => {
    const job: Row = { id: 'J-1', isPaid: false, isTested: false, summary: null };
    const check = () => {
      // A summary closes the job here. If the 'Finish' were sent first, the check would refuse the
      // tick, so the final row with both values proves that the tick came earlier.
      if (job.summary) throw new Refusal('This job is finished');
    };
    const fields = { isPaid: field.boolean('Paid'), isTested: field.boolean('Tested') };
    const editor = (name: string, shown: Fields) => () =>
      open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', editor('Job', fields))),
      fills(rowAction('finish', 'Finish', editor('Finish', { summary: field.text('Summary') }))),
    ]);
    await fillIn('edit', { isPaid: true });
    await fillIn('finish', { summary: 'Runs again' });
    if (isRemovedLast) await fillIn('edit', { isTested: true });
    await user.manage('alias_RemoveEditedRecord', [0]);
    if (!isRemovedLast) await fillIn('edit', { isTested: true });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save();
    await user.sync();
    // The removed tick must leave no trace, which is why 'Paid' has to be false although it was
    // entered first.
    expect(job).toMatchObject({ isPaid: false, isTested: true, summary: 'Runs again' });
  },
);

// The new entry differs from the removed one by a second coded value or by the field itself.
// Either way it is not equal to what was taken out, so the sync must stop and ask before it sends
// 'Finish' or the new value.
test.each([
  { what: 'with one that was missing', wrong: { cause: WEAR }, right: { cause: WEAR, priority: SEAL } },
  { what: 'in another field', wrong: { cause: WEAR }, right: { priority: SEAL } },
])('a coded value that is picked anew $what is not sent behind the "Finish" unasked', async ({ wrong, right }) => {
  const job: Row = { id: 'J-1', cause: VALVE, priority: VALVE };
  // The end is kept outside the row, and the 'Finish' form has no fields. Nothing in the job's
  // data shows that it is finished, so the device cannot work out the order from values.
  let isFinished = false;
  const check = () => {
    if (isFinished) throw new Refusal('This job is finished');
  };
  const causes = { choices: [WEAR, SEAL, VALVE] };
  const fields = { cause: field.code('Cause', causes), priority: field.code('Priority', causes) };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  const onSaved = () => ((isFinished = true), close());
  const finish = () => open(details({ name: 'Finish', mode: 'WRITE', fields: {}, row: { id: 'J-1' }, onSaved }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('finish', 'Finish', finish))]);
  await fillIn('edit', wrong);
  await fillIn('finish', {});
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', right);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect([isFinished, job]).toMatchObject([true, right]);
});

/**
 * The one step that the stories below have in common. With `as const` it stays a pair of action id
 * and values; otherwise it would widen to an array that does not fit the type of a step.
 */
const TICKED = ['edit', { isTested: true }] as const;

// Here the state DONE is entered in the open, so the sync has to succeed at once. In the first
// story a wrong tick on 'Paid' is removed, 'Tested' is ticked, and DONE comes last anyway. In the
// fifth DONE is entered before the last report, and km 4 still has to go ahead of it without a
// question.
test.each([
  { steps: [['edit', { isPaid: true }], ['report', { km: 4 }], 'remove', TICKED, ['finish', { state: DONE }]] },
  { steps: [['edit', { isPaid: true }], ['report', { km: 4 }], 'remove', TICKED, ['edit', { state: DONE }]] },
  { steps: [['edit', { isPaid: true }], ['report', { km: 4 }], TICKED, 'remove', ['edit', { state: DONE }]] },
  {
    steps: [
      ['report', { isOk: true }],
      TICKED,
      ['report', { km: 4, text: 'Dry' }],
      ['edit', { state: DONE }],
      'remove',
    ],
  },
  {
    steps: [
      ['report', { km: 5 }],
      TICKED,
      ['report', { text: 'Dry' }],
      ['finish', { state: DONE }],
      'remove',
      ['report', { km: 4 }],
    ],
  },
] as { steps: (Step | 'remove')[] }[])(
  'where the end of a job is plain, nobody is asked for it: %j',
  async ({ steps }) => {
    const job: Row = { id: 'J-1', state: OPEN, isPaid: false, isTested: false, km: 0, text: null, isOk: false };
    const check = () => {
      if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    };
    const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
    const fields = { ...state, isPaid: field.boolean('Paid'), isTested: field.boolean('Tested') };
    const report = { km: field.integer('Kilometres'), text: field.text('Text'), isOk: field.boolean('Sound') };
    const editor = (name: string, shown: Fields) => () =>
      open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', editor('Job', fields))),
      fills(rowAction('report', 'Report', editor('Report', report))),
      fills(rowAction('finish', 'Finish', editor('Finish', state))),
    ]);
    // Plays the steps strictly in their order, as the point at which 'remove' comes decides what
    // lies at place 0. In the third story the tick is already waiting when the wrong entry is
    // removed.
    for (const step of steps)
      await (step === 'remove' ? user.manage('alias_RemoveEditedRecord', [0]) : fillIn(step[0], step[1]));
    await user.sync();
    // One expectation fits all five stories: 'Paid' is false since its entry is removed or was not
    // made, and km is 4 even where 5 was entered first and taken out.
    expect(job).toMatchObject({ state: DONE, isPaid: false, isTested: true, km: 4 });
  },
);

// Hours 7 are replaced by 5 after a 'Finish' with a summary. Although the cause or remark beside
// them comes back, the sync has to ask first, because the summary would make the check refuse
// them. In the last case 'Finish' writes the remark as well, and its 'Tight' has to outlive the
// older 'Leaks'.
test.each([
  { what: 'a cause that the job had before', entered: { cause: WEAR }, finish: {} },
  { what: 'another cause than before, removed last', wrong: { cause: VALVE }, entered: { cause: WEAR }, finish: {} },
  { what: 'a remark, which "Finish" asks for, too', entered: { remark: 'Leaks' }, finish: { remark: 'Tight' } },
])('hours with $what, corrected after a "Finish" with a text, are not sent behind that unasked', async (story) => {
  const { entered, finish, wrong } = story;
  const job: Row = { id: 'J-1', cause: SEAL, hours: 0, remark: null, summary: null };
  const check = () => {
    if (job.summary) throw new Refusal('This job is finished');
  };
  const remark = { remark: field.text('Remark') };
  const cause = field.code('Cause', { choices: [WEAR, SEAL, VALVE] });
  const fields = { cause, hours: field.integer('Hours'), ...remark };
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('finish', 'Finish', editor('Finish', { summary: field.text('Summary'), ...remark }))),
  ]);
  // `wrong` overrides `entered`, so the second case starts with cause VALVE and 7 hours. Its right
  // entry with WEAR and 5 hours is then made before the removal, in the others after it.
  await fillIn('edit', { ...entered, ...wrong, hours: 7 });
  await fillIn('finish', { summary: 'Runs again', ...finish });
  if (wrong) await fillIn('edit', { ...entered, hours: 5 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (!wrong) await fillIn('edit', { ...entered, hours: 5 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  // `finish` is spread last since 'Finish' goes last. For the remark that means 'Tight', while the
  // hours have to be the corrected 5 and not the removed 7.
  expect(job).toMatchObject({ ...entered, hours: 5, summary: 'Runs again', ...finish });
});

// A story removes the entry at `place`, 0 if it is not given, and may add one entry in `anew`. If
// `last` is given, the sync has to ask first, and that entry is named as the one to go last.
// Without it the sync must pass at once, as after removing either of two equal states.
test.each([
  {
    what: 'a state that was saved twice',
    steps: [
      ['edit', { state: OPEN }],
      ['edit', { state: OPEN }],
      ['sign', {}, 'Ann'],
      ['edit', { state: DONE }],
    ],
    arrives: { state: DONE },
  },
  {
    what: 'the second of two equal states',
    steps: [
      ['edit', { state: OPEN }],
      ['edit', { state: OPEN }],
      ['sign', {}, 'Ann'],
      ['edit', { state: DONE }],
    ],
    place: 1,
    arrives: { state: DONE },
  },
  {
    what: 'one of two equal reports',
    steps: [
      ['report', { km: 4 }],
      ['report', { km: 4 }],
      ['edit', { priority: SEAL }],
      ['report', { cause: SEAL }],
      ['report', { km: 6, cause: WEAR }],
    ],
    // Neither closes the job, so any answer must do.
    last: 2,
    arrives: { priority: SEAL, km: 6, cause: WEAR },
  },
  {
    what: 'a "Finish" that came too early, and was written anew',
    steps: [
      ['finish', { summary: 'Oiled' }],
      ['report', { km: 4, cause: WEAR }],
    ],
    anew: ['finish', { summary: 'Oiled and driven home' }],
    last: 1,
    arrives: { km: 4, cause: WEAR, summary: 'Oiled and driven home' },
  },
  {
    what: 'a signature that is given anew',
    steps: [
      ['sign', {}, 'An'],
      ['edit', { state: DONE }],
    ],
    anew: ['sign', {}, 'Ann'],
    last: 0,
    arrives: { state: DONE },
  },
  {
    what: 'a signature that is given anew before a "Finish" with a text',
    steps: [
      ['sign', {}, 'An'],
      ['finish', { summary: 'Oiled' }],
    ],
    anew: ['sign', {}, 'Ann'],
    last: 0,
    arrives: { summary: 'Oiled' },
  },
] as { what: string; steps: Step[]; place?: number; anew?: Step; last?: number; arrives: object }[])(
  'whoever removes $what sends nothing too late',
  async ({ steps, place = 0, anew, last, arrives }) => {
    const job: Row = { id: 'J-1', state: OPEN, priority: WEAR, km: 0, cause: VALVE, summary: null, name: null };
    // The summary and DONE both close the job, but a signature does not. A signature that is given
    // anew therefore has to arrive before either of them, or it is refused.
    const check = () => {
      if (job.summary || (job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    };
    const causes = { choices: [WEAR, SEAL, VALVE] };
    const fields = {
      state: field.code('State', { choices: [OPEN, DONE] }),
      priority: field.code('Priority', causes),
    };
    const report = { km: field.integer('Kilometres'), cause: field.code('Cause', causes) };
    const editor = (name: string, shown: Fields) => () =>
      open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', editor('Job', fields))),
      fills(rowAction('report', 'Report', editor('Report', report))),
      fills(rowAction('finish', 'Finish', editor('Finish', { summary: field.text('Summary') }))),
      fills(rowAction('sign', 'Sign', editor('Signature', { name: field.signature('Name') }))),
    ]);
    // The third item of a step is the text of a signature and is passed on as the picture for the
    // field `name`. Steps without it pass an empty object, so that nothing is signed.
    const enter = ([actionId, entered, name]: Step) => fillIn(actionId, entered, 'J-1', name ? { name } : {});
    for (const step of steps) await enter(step);
    await user.manage('alias_RemoveEditedRecord', [place]);
    if (anew) await enter(anew);
    // Compared with undefined and not tested for truth, because place 0 is a valid answer and
    // would otherwise count as no question.
    if (last !== undefined) {
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      await user.reopen(last);
      await user.save();
    }
    await user.sync();
    // Finds the text of the newest signature. `anew` is put behind the steps, so 'Ann' wins over
    // the removed 'An', and stories without a signature give undefined.
    const signed = [...steps, anew].findLast((step) => step?.[2])?.[2];
    expect([job, textOf(job.name) ?? undefined]).toMatchObject([arrives, signed]);
  },
);

/**
 * Action id, the values that are entered, and optionally the text of a signature. The casts on the
 * tables above need it so that their nested arrays are read as steps.
 */
type Step = [actionId: string, entered: Parameters<FieldUser['save']>[0], name?: string];

// The wrong hours 30 at place 1 are removed after the right entry with hours 3 and SEAL was made
// behind DONE. That entry has to move ahead of the state, while the older cause WEAR at place 0
// must neither drag the state forward nor win over SEAL.
test('an older cause does not take the state along, ahead of what is made anew before the wrong one is removed', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { state: DONE });
  await fillIn('edit', { hours: 3, cause: SEAL });
  await user.manage('alias_RemoveEditedRecord', [1]);
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 3, cause: SEAL });
});

// The task is a record of its own inside the job's page, but its check depends on the job's state.
// In the second and third case the wrong entry belongs to T-2 and the right one to T-1, so the
// replacement is for another record and still has to go ahead of DONE.
test.each([
  { what: 'where the wrong one is removed last', wrong: ['T-1', WEAR], right: ['T-1', SEAL] },
  { what: 'where it was meant for another task', isRemovedFirst: true, wrong: ['T-2', SEAL], right: ['T-1', SEAL] },
  { what: 'where the wrong task is cleared last', wrong: ['T-2', SEAL], right: ['T-1', SEAL] },
] as const)('a cause in a task goes ahead of the state of its job, also $what', async (story) => {
  const { isRemovedFirst, wrong, right } = story;
  const job: Row = { id: 'J-1', state: OPEN };
  const tasks: Row[] = ['T-1', 'T-2'].map((id) => ({ id, cause: null }));
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
  const cause = { cause: field.code('Cause', { choices: [WEAR, SEAL] }) };
  // Makes an action with the same id for both lists, one for the job and one for its tasks. Both
  // forms share the check, so a task can no longer be saved once the job is DONE.
  const edit = (name: string, fields: Fields) =>
    fills(
      rowAction('edit', 'Edit', (row) => open(details({ name, mode: 'WRITE', fields, row, check, onSaved: close }))),
    );
  const actions = [edit('Task', cause)];
  const taskList = () => list({ name: 'Tasks', fields: cause, offlineMode: 'IMPLICIT', rows: () => tasks, actions });
  // The page carries the id of the job. The tasks inside have ids of their own, so this is what
  // links an entry for T-1 to the end of J-1.
  const page = () => open(form({ name: 'JobPage', dialog: { recordId: 'J-1' }, children: [taskList()] }));
  await takeOut(job, state, [edit('Job', state), shows(rowAction('open', 'Open', page))]);
  // Goes through the job's page, since the task's action is in the list shown there. The same
  // action id called on the list of jobs would open the job's own form.
  const fillInTask = async ([id, value]: readonly [string, typeof SEAL]) => {
    await user.launch('Jobs');
    await user.perform('open', 'J-1');
    await user.perform('edit', id);
    await user.save({ cause: value });
  };
  await fillInTask(wrong);
  await fillIn('edit', { state: DONE });
  if (!isRemovedFirst) await fillInTask(right);
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (isRemovedFirst) await fillInTask(right);
  await user.sync();
  // T-2 has to be empty in the end, also where its cause was entered first: the removal must have
  // taken it out of the queue before anything was sent.
  expect([job, ...tasks]).toMatchObject([{ state: DONE }, { cause: SEAL }, { cause: null }]);
});

// BEGUN is removed and DONE is entered instead. In the old place ahead of the cause, DONE would
// make the check refuse both the cause and the photo, so it has to stay behind them.
test('a state that takes the place of a removed one leaves what was entered with a photo before it', async () => {
  const job: Row = { id: 'J-1', state: OPEN, cause: null, photo: null };
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const fields = {
    state: field.code('State', { choices: [OPEN, BEGUN, DONE] }),
    cause: field.code('Cause', { choices: [WEAR] }),
    photo: field.picture('Photo'),
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { state: BEGUN });
  await fillIn('edit', { cause: WEAR }, 'J-1', { photo: 'Seal' });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect([job, textOf(job.photo)]).toMatchObject([{ state: DONE, cause: WEAR }, 'Seal']);
});

// The first sync loses its request, so the user cannot tell what arrived. The second one has to
// finish the job without another answer or correction, and in an order in which cause WEAR and
// DONE with 4 hours are both stored.
test('a state and what was entered since still go together after their request was lost', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: DONE, hours: 3 });
  await fillIn('edit', { cause: WEAR });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: DONE, hours: 4 });
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toBeDefined();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: WEAR, hours: 4 }]);
});

// The head of the sheet is filled in first, a point second, and the head is edited again
// afterwards. DONE therefore belongs to the part with the oldest entry, but sent at that place it
// would close the sheet before the reading 5 has arrived.
test.each(['edit', 'inspect'])(
  'the state of a sheet that is set last goes behind its points, though its part was saved before them, by "%s"',
  async (actionId) => {
    const sheet: Row = { id: 'S-1', state: OPEN, hours: null };
    const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, reading: null }));
    const check = () => {
      if ((sheet.state as typeof DONE).code === DONE.code) throw new Refusal('This sheet is closed');
    };
    const fields = { state: field.code('State', { choices: [OPEN, DONE] }), hours: field.integer('Hours') };
    const part = (name: string, shown: Fields, row: Row) =>
      details({ name, mode: 'WRITE', fields: shown, row, check, dialog: { recordId: row.id } });
    const ofPoints = () => points.map((row) => part('Point', { reading: field.integer('Reading') }, row));
    const editor = () => open(form({ name: 'Sheet', children: [part('Head', fields, sheet), ...ofPoints()] }));
    await takeOut(sheet, fields, [fills(rowAction(actionId, 'Open', editor))]);
    await fillIn(actionId, { hours: 2 }, 'S-1');
    user.part = 1;
    await user.save({ reading: 5 });
    user.part = 0;
    // The head was saved before, so it is now edited instead of saved for the first time. Two
    // edits in a row check that the hours 3 and the later DONE do not push each other out.
    for (const values of [{ hours: 3 }, { state: DONE }]) await user.edit(values);
    // Offline the user must see his latest values at once, before anything is sent and however the
    // entries are arranged in the queue.
    expect(await user.record()).toMatchObject({ state: DONE, hours: 3 });
    await user.sync();
    expect([sheet, points[0]]).toMatchObject([{ state: DONE, hours: 3 }, { reading: 5 }]);
  },
);

// Setting DONE must not bring an outdated day with it. The day is 5 January in all three cases,
// but in the last it is entered as the 4th and corrected in the queue after DONE was set. The form
// itself suggests today, which must not reach the sheet either.
test.each([
  { correction: 'in the form', isAlwaysOfNow: false },
  { correction: 'in the form', isAlwaysOfNow: true },
  { correction: 'in the queue', isAlwaysOfNow: false },
])('the state of a sheet that is set last leaves the day that was corrected $correction', async (way) => {
  const sheet: Row = { id: 'S-1', state: OPEN, day: null };
  const point: Row = { id: 'P-1', reading: null };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), day: field.date('Day') };
  const part = (name: string, shown: Fields, row: Row, onSaved?: () => void) =>
    details({ name, mode: 'WRITE', fields: shown, row, onSaved, dialog: { recordId: row.id } });
  const head = () => {
    const today = toDateText(new Date());
    // A draft that is made on each opening. Its day is today if the case says so or if the sheet
    // has none, and otherwise the stored day. The sheet receives the draft when the head is saved,
    // so a suggestion left in it would be stored, too.
    const draft = { ...sheet, day: way.isAlwaysOfNow ? today : (sheet.day ?? today) };
    return part('Head', fields, draft, () => void Object.assign(sheet, draft));
  };
  const rest = part('Rest', { note: field.text('Note') }, { id: 'N-1', note: null });
  const ofPoint = part('Point', { reading: field.integer('Reading') }, point);
  const editor = () => open(form({ name: 'Sheet', children: [head(), ofPoint, rest] }));
  await takeOut(sheet, fields, [fills(rowAction('inspect', 'Inspect', editor))]);
  const isLate = way.correction === 'in the queue';
  await fillIn('inspect', { state: BEGUN, day: isLate ? '2026-01-04' : '2026-01-05' }, 'S-1');
  user.part = 1;
  await user.save({ reading: 5 });
  user.part = 0;
  await user.edit({ state: DONE });
  // At this point DONE is already waiting with the day as it was. The correction at place 0 has to
  // reach the sheet without being undone by the entry with the state.
  if (isLate) {
    await user.reopen(0);
    await user.save({ day: '2026-01-05' });
  }
  await user.sync();
  expect(sheet).toMatchObject({ state: DONE, day: '2026-01-05' });
});

// The hours 80 would be refused, and the user corrects them to 8 in the same edit that sets DONE.
// Since the sync has to pass at once, the 80 must not be sent at all, while the note 'Loud' from
// the first entry has to arrive.
test.each(['edit', 'inspect'])('a number corrected with the state of its sheet is not refused, by "%s"', async (id) => {
  const sheet: Row = { id: 'S-1', state: OPEN, hours: null, note: null };
  const point: Row = { id: 'P-1', reading: null };
  const fields = {
    state: field.code('State', { choices: [OPEN, DONE] }),
    hours: field.integer('Hours'),
    note: field.text('Note'),
  };
  // Judges the hours in the form being saved. Parts without such a field give NaN, which is not
  // greater than 24, so they pass.
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('A day has 24 hours');
  };
  const part = (name: string, shown: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields: shown, row, check, dialog: { recordId: row.id } });
  const head = () => part('Head', fields, sheet);
  const rest = part('Rest', { text: field.text('Text') }, { id: 'N-1', text: null });
  const ofPoint = part('Point', { reading: field.integer('Reading') }, point);
  const editor = () => open(form({ name: 'Sheet', children: [head(), ofPoint, rest] }));
  await takeOut(sheet, fields, [fills(rowAction(id, 'Inspect', editor))]);
  await fillIn(id, { hours: 80, note: 'Loud' }, 'S-1');
  user.part = 1;
  await user.save({ reading: 5 });
  user.part = 0;
  await user.edit({ hours: 8, state: DONE });
  await user.sync();
  expect(sheet).toMatchObject({ state: DONE, hours: 8, note: 'Loud' });
});

// Diagnosis and end are two parts of one form that write to the same job. The cause is corrected
// from WEAR to SEAL after the end was saved, so SEAL has to replace the value in the older entry
// instead of following DONE, where it would be refused.
test.each(['edit', 'inspect'])(
  'a cause that is corrected later keeps its place ahead of the end of its record, by "%s"',
  async (actionId) => {
    const job: Row = { id: 'J-1', state: OPEN, cause: null, hours: null };
    const check = () => {
      if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    };
    const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
    const diagnosis = { cause: field.code('Cause', { choices: [WEAR, SEAL] }), hours: field.integer('Hours') };
    const part = (name: string, fields: Fields) => details({ name, mode: 'WRITE', fields, row: job, check });
    const end = part('End', { ...state, report: field.text('Report') });
    const rest = part('Rest', { note: field.text('Note') });
    const editor = () => open(form({ name: 'Job', children: [part('Diagnosis', diagnosis), end, rest] }));
    await takeOut(job, { ...state, ...diagnosis }, [fills(rowAction(actionId, 'Open', editor))]);
    await fillIn(actionId, { cause: WEAR, hours: 2 });
    user.part = 1;
    await user.save({ state: DONE, report: 'Tight' });
    user.part = 0;
    await user.edit({ cause: SEAL });
    await user.sync();
    expect(job).toMatchObject({ state: DONE, cause: SEAL, hours: 2 });
  },
);

// The head holds both the beginning, which the points need, and the end with 30 hours, which is
// refused. They must not be merged: BEGUN has to go first, then the reading 5, and the end has to
// stay behind with its refusal.
test('what begins a sheet stays ahead of its points when its end is saved in the same part, in a form of its own', async () => {
  const sheet: Row = { id: 'S-1', state: OPEN, hours: null };
  const point: Row = { id: 'P-1', reading: null };
  const check = ({ hours, reading }: Row) => {
    if (Number(hours) > 24) throw new Refusal('Too many');
    // A reading is accepted just while the sheet is BEGUN, so it fails when sent too early as well
    // as too late. Parts without a reading skip this rule, which lets the head itself pass.
    if (reading && (sheet.state as typeof BEGUN).code !== BEGUN.code) throw new Refusal('Not begun');
  };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), hours: field.integer('Hours') };
  const part = (name: string, shown: Fields, row: Row) => details({ name, mode: 'WRITE', fields: shown, row, check });
  const rest = part('Rest', { note: field.text('Note') }, { id: 'N-1', note: null });
  const ofPoint = part('Point', { reading: field.integer('Reading') }, point);
  const editor = () => open(form({ name: 'Sheet', children: [part('Head', fields, sheet), ofPoint, rest] }));
  await takeOut(sheet, fields, [fills(rowAction('inspect', 'Inspect', editor))]);
  await fillIn('inspect', { state: BEGUN }, 'S-1');
  user.part = 1;
  await user.save({ reading: 5 });
  user.part = 0;
  await user.edit({ state: DONE, hours: 30 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // After the failed sync the row proves the split: the beginning and the reading are stored,
  // while DONE and the 30 hours are not.
  expect([sheet, point]).toMatchObject([{ state: BEGUN }, { reading: 5 }]);
  await user.reopen(0);
  // The entry that was refused has to open for writing, as the user is to lower its hours from 30
  // to 3 there.
  expect(user.editor.viewMode).toBe('WRITE');
  await user.save({ hours: 3 });
  await user.sync();
  expect(sheet).toMatchObject({ state: DONE, hours: 3 });
});

// `saves` holds what is entered in the head before and after the points, and `ofPoint` what goes
// into each point. `late` corrects the first point after the end was set. The last case shows the
// opposite of an end: DONE is taken back to OPEN before the sync, and the points have to pass as
// if it had not been set.
test.each([
  {
    what: 'an end that is set last goes behind the results of the points',
    actionId: 'edit',
    saves: [{ state: BEGUN }, { state: DONE }],
    ofPoint: { result: DONE },
  },
  {
    what: 'an end that is set last goes behind the results of sections that have names of their own',
    actionId: 'edit',
    saves: [{ state: BEGUN }, { state: DONE }],
    ofPoint: { result: DONE },
    names: ['Pump', 'Motor'],
  },
  {
    what: 'the result of a section that is corrected after the end stays ahead of that',
    actionId: 'edit',
    saves: [{ state: BEGUN }, { state: DONE }],
    ofPoint: { result: DONE },
    names: ['Pump', 'Motor'],
    late: { result: BEGUN },
    formRecordId: 'S-1',
  },
  {
    what: 'the result of a point that is corrected after an end with hours stays ahead of that',
    actionId: 'inspect',
    saves: [{ state: BEGUN }, { state: DONE, hours: 2 }],
    ofPoint: { result: DONE },
    late: { result: BEGUN },
    formRecordId: 'S-1',
  },
  {
    what: 'so does that of a section in a form of the job',
    actionId: 'inspect',
    saves: [{ state: BEGUN }, { state: DONE, hours: 2 }],
    ofPoint: { result: DONE },
    names: ['Pump', 'Motor'],
    late: { result: BEGUN },
  },
  {
    what: 'so does that of a section above the head, which began the sheet',
    actionId: 'edit',
    saves: [{ state: BEGUN }, { state: DONE }],
    ofPoint: { result: DONE },
    names: ['Pump', 'Motor'],
    late: { result: BEGUN },
    headAt: 2,
  },
  {
    what: 'a cause that is corrected leaves the beginning ahead of the points',
    actionId: 'inspect',
    saves: [{ state: BEGUN }, { cause: SEAL }],
    ofPoint: { reading: 5 },
  },
  {
    what: 'an end that was set too early and is taken back is not sent',
    actionId: 'edit',
    saves: [{ state: DONE }, { state: OPEN }],
    ofPoint: { reading: 5 },
  },
])(
  'in a sheet with a record of its own, $what',
  async ({ actionId, saves: [first, last], ofPoint, late, ...sheetOf }) => {
    const { names = ['Point', 'Point'], formRecordId = 'J-1', headAt = 0 } = sheetOf;
    const job: Row = { id: 'J-1' };
    const sheet: Row = { id: 'S-1', state: OPEN, cause: WEAR, hours: null };
    const points = names.map((_, index): Row => ({ id: `P-${index}`, reading: null, result: OPEN }));
    // Points are refused once the sheet is DONE. If the head was begun first, they are refused as
    // long as the sheet is still OPEN, too. This fixes the order from both sides: beginning,
    // points, end.
    const checkPoint = () => {
      const { code: state } = sheet.state as typeof OPEN;
      if (state === DONE.code || (first!.state === BEGUN && state === OPEN.code)) throw new Refusal('Not under way');
    };
    const part = (name: string, fields: Fields, row: Row, check?: () => void) =>
      details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
    const state = field.code('State', { choices: [OPEN, BEGUN, DONE] });
    const cause = field.code('Cause', { choices: [WEAR, SEAL] });
    const head = part('Head', { state, cause, hours: field.integer('Hours') }, sheet);
    const shown = { reading: field.integer('Reading'), result: field.code('Result', { choices: [OPEN, BEGUN, DONE] }) };
    const rest = part('Rest', { note: field.text('Note') }, { id: 'N-1', note: null });
    const children = [...points.map((point, index) => part(names[index]!, shown, point, checkPoint)), rest];
    // Puts the head among the other parts. At 0 it comes before the points, at 2 between the two
    // points and the rest, where its place in the form no longer matches the order in which it is
    // filled in.
    children.splice(headAt, 0, head);
    const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: formRecordId } }));
    await takeOut(job, {}, [fills(rowAction(actionId, 'Open', editor))]);
    await user.launch('Jobs');
    await user.perform(actionId, job.id);
    // Parts are addressed by their position. With the head at 0 the points start at 1, and with
    // the head at 2 they start at 0.
    const firstPoint = headAt === 0 ? 1 : 0;
    user.part = headAt;
    await user.save(first!);
    for (const index of points.keys()) {
      user.part = firstPoint + index;
      await user.save(ofPoint);
    }
    user.part = headAt;
    await user.edit(last);
    user.part = firstPoint;
    if (late) await user.edit(late);
    await user.sync();
    const [, ...others] = points;
    // The correction in `late` was made to the first point alone, so the others must still have
    // what was entered at first. For the head, the second save wins over the first where both set
    // the state.
    expect([sheet, ...points]).toMatchObject([
      { ...first, ...last },
      { ...ofPoint, ...late },
      ...others.map(() => ofPoint),
    ]);
  },
);

// The end is a tick or a state, and the head has the job's id or one of its own. Hours go in
// first, then a result and a signature, and the end last in the same part as the hours. It must
// not be sent along with them, or the check would refuse the other two.
test.each([
  { what: 'a tick', headId: 'J-1', end: { isFinished: true } },
  { what: 'a tick in a record of its own', headId: 'S-1', end: { isFinished: true } },
  { what: 'a state below the data of the job', headId: 'S-1', end: { state: DONE }, hasJobData: true },
])('what ends a sheet with $what goes behind a result and a signature', async ({ headId, end, hasJobData }) => {
  const head: Row = { id: headId, hours: null, state: OPEN, isFinished: false };
  const check = () => {
    if (head.isFinished || (head.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: hasJobData ? row.id : undefined } });
  const state = field.code('State', { choices: [OPEN, DONE] });
  const ofEnd: Fields = 'state' in end ? { state } : { isFinished: field.boolean('Finished') };
  const point: Row = { id: 'P-1', result: OPEN };
  const signed: Row = { id: 'N-1', signature: null };
  const children = [
    part('Head', { hours: field.integer('Hours'), ...ofEnd }, head),
    part('Pump', { result: field.code('Result', { choices: [OPEN, DONE] }) }, point),
    part('Signature', { signature: field.signature('Signature') }, signed),
    part('Rest', { note: field.text('Note') }, { id: 'R-1', note: null }),
  ];
  const site = { site: field.text('Site', { isReadOnly: true }) };
  // Adds a read-only part that shows the job itself. The form then contains the job's record as
  // well as the head's, and the end still has to be found in the head.
  if (hasJobData)
    children.push(details({ name: 'Job', fields: site, row: { id: 'J-1' }, dialog: { recordId: 'J-1' } }));
  const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: 'J-1' } }));
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 2 });
  user.part = 1;
  await user.save({ result: DONE });
  user.part = 2;
  await user.save({}, { signature: 'Omar' });
  user.part = 0;
  await user.edit(end);
  await user.sync();
  expect([head, point, textOf(signed.signature)]).toMatchObject([{ hours: 2, ...end }, { result: DONE }, 'Omar']);
});

// The hours or the beginning at place 0 are removed after the sheet was ended, and mostly entered
// anew. The end must neither move up into the free place nor be overtaken by the new entry in a
// way that blocks the point. Where a form of its own or a removed end leaves the order open, the
// user is asked.
test.each([
  { what: 'its beginning, which is removed', headId: 'J-1', first: { state: BEGUN, hours: 3 } },
  { what: 'hours that are removed and entered anew', headId: 'J-1', first: { hours: 30 }, anew: { hours: 3 } },
  { what: 'those in a record of its own', headId: 'S-1', first: { hours: 30 }, anew: { hours: 3 } },
  {
    what: 'its beginning, which is removed with it, once the user has said so',
    headId: 'J-1',
    first: { state: BEGUN, hours: 30 },
    anew: { state: DONE, hours: 3 },
    isEndRemoved: true,
    isAsked: true,
  },
  {
    what: 'its beginning, which is made anew in a form of its own, once the user has said so',
    action: 'inspect',
    headId: 'J-1',
    first: { state: BEGUN, hours: 30 },
    anew: { state: BEGUN, hours: 3 },
    isAsked: true,
  },
  {
    what: 'hours that are made anew in a form of its own, where it is a tick, once the user has said so',
    action: 'inspect',
    headId: 'J-1',
    first: { hours: 30 },
    anew: { hours: 3 },
    end: { isFinished: true },
    isOpenedAgain: true,
    isAsked: true,
  },
])('the end of a sheet stays behind its points and $what', async (one) => {
  const { action = 'edit', headId, first, anew, end = { state: DONE }, isOpenedAgain, isEndRemoved, isAsked } = one;
  const head: Row = { id: headId, state: OPEN, hours: null, isFinished: false };
  const point: Row = { id: 'P-1', result: OPEN };
  const check = () => {
    if (head.isFinished || (head.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const choices = [OPEN, BEGUN, DONE];
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
  const ofHead = {
    state: field.code('State', { choices }),
    isFinished: field.boolean('Finished'),
    hours: field.integer('Hours'),
  };
  const children = [
    part('Head', ofHead, head),
    part('Pump', { result: field.code('Result', { choices }) }, point),
    part('Rest', { note: field.text('Note') }, { id: 'R-1', note: null }),
  ];
  const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: 'J-1' } }));
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction(action, 'Edit', editor))]);
  await fillIn(action, first);
  user.part = 1;
  await user.save({ result: DONE });
  user.part = 0;
  // Either opens the form afresh for the end or edits the head in the form that is still open. The
  // first makes an entry that does not come from the same opening as the hours.
  await (isOpenedAgain ? fillIn(action, end) : user.edit(end));
  await user.manage('alias_RemoveEditedRecord', [0]);
  // After the first removal the point is at place 0 and the end at place 1, so this takes out the
  // end and leaves the point alone.
  if (isEndRemoved) await user.manage('alias_RemoveEditedRecord', [1]);
  if (anew) await fillIn(action, anew);
  if (isAsked) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(1);
    await user.save();
  }
  await user.sync();
  // `end` is spread last because it has to win over a beginning that was made anew: BEGUN with 3
  // hours, then DONE gives DONE with 3 hours. Where nothing is entered anew, the removed hours
  // must have left null.
  expect([head, point]).toMatchObject([{ hours: null, ...anew, ...end }, { result: DONE }]);
});

// P-1 is entered as WEAR, removed, and entered again either with the same result or with SEAL.
// Both have to go ahead of DONE, so it must not matter whether the new value equals the removed
// one.
test.each([WEAR, SEAL])(
  'a point that is removed, and entered anew, goes ahead of the end of its job: %j',
  async (result) => {
    const job: Row = { id: 'J-1', state: OPEN };
    const points = ['P-1', 'P-2'].map((id): Row => ({ id, result: VALVE }));
    const check = () => {
      if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    };
    const ofJob = { state: field.code('State', { choices: [OPEN, DONE] }) };
    const ofPoint = { result: field.code('Result', { choices: [WEAR, SEAL, VALVE] }) };
    // The points share this id and are told apart by the part's name, which is the id of the row.
    // A result for P-1 must therefore not be taken for one for P-2.
    const view = { persistentId: 'Point' };
    const part = (row: Row) => details({ name: row.id, view, mode: 'WRITE', fields: ofPoint, row, check });
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields: ofJob, row: job, check, onSaved: close }));
    const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: points.map(part) }));
    await takeOut(job, ofJob, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('sheet', 'Sheet', sheet))]);
    await fillIn('sheet', { result: WEAR });
    await fillIn('edit', { state: DONE });
    await user.manage('alias_RemoveEditedRecord', [0]);
    await fillIn('sheet', { result });
    await user.sync();
    expect([job, points[0]]).toMatchObject([{ state: DONE }, { result }]);
  },
);

// The end is a plain text, 'Done', and not a coded state. Of two equal entries with 3 hours the
// second, at place 1, is removed. The hours stay because of the first, and the end must not move
// up into the gap ahead of the safety form.
test('the end of a job stays behind a report when hours are removed that were entered twice', async () => {
  const job: Row = { id: 'J-1', status: 'Open', hours: null, isSafe: false };
  const check = () => {
    if (job.status === 'Done') throw new Refusal('This job is finished');
  };
  const fields = { status: field.text('Status'), hours: field.integer('Hours') };
  const page = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const safety = page('Safety', { isSafe: field.boolean('Safe') });
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', page('Job', fields))),
    fills(rowAction('safety', 'Safety', safety)),
  ]);
  for (const _ of ['once', 'twice']) await fillIn('edit', { hours: 3 });
  await fillIn('safety', { isSafe: true });
  await fillIn('edit', { status: 'Done' });
  await user.manage('alias_RemoveEditedRecord', [1]);
  await user.sync();
  expect(job).toMatchObject({ status: 'Done', hours: 3, isSafe: true });
});

// The state beside the corrected cause is a beginning that the part needs. If correcting the cause
// from WEAR to SEAL took BEGUN behind the part, the part would be refused with 'Begin first', so
// the state has to stay where it was.
test('a cause that is corrected in the queue leaves the state beside it ahead of what needs that', async () => {
  const job: Row = { id: 'J-1', state: OPEN, cause: null };
  const parts: Row[] = [];
  const fields = {
    state: field.code('State', { choices: [OPEN, BEGUN] }),
    cause: field.code('Cause', { choices: [WEAR, SEAL] }),
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  const part = () => {
    const check = () => {
      if ((job.state as typeof OPEN).code === OPEN.code) throw new Refusal('Begin first');
    };
    const onSaved = (one: Row) => (parts.push(one), close());
    const row = { id: 'null', pieces: null };
    return open(
      details({ name: 'Part', mode: 'WRITE', fields: { pieces: field.integer('Pieces') }, row, check, onSaved }),
    );
  };
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('addPart', 'Add', part))]);
  await fillIn('edit', { state: BEGUN, cause: WEAR });
  await fillIn('addPart', { pieces: 3 });
  await user.reopen(0);
  await user.save({ cause: SEAL });
  await user.sync();
  expect([job, parts]).toMatchObject([{ state: BEGUN, cause: SEAL }, [{ pieces: 3 }]]);
});

// End and point are parts of the same sheet, and the end is entered first by mistake. Entered
// again after the removal it equals the old one, but must not return to that place, since the
// result WEAR would then find the sheet closed.
test('the state of a sheet that was entered too early, and is made anew, goes behind its points', async () => {
  const sheet: Row = { id: 'S-1', state: OPEN };
  const point: Row = { id: 'P-1', result: null };
  const check = () => {
    if ((sheet.state as typeof DONE).code === DONE.code) throw new Refusal('This sheet is closed');
  };
  const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
  const result = { result: field.code('Result', { choices: [WEAR, SEAL] }) };
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
  const children = () => [part('Point', result, point), part('End', state, sheet)];
  const editor = () => open(form({ name: 'Sheet', dialog: { recordId: 'S-1' }, children: children() }));
  await takeOut(sheet, state, [fills(rowAction('edit', 'Edit', editor))]);
  // Opens the sheet anew for each entry and chooses the part by position: 0 is the point and 1 the
  // end. The entries thus come from separate openings and not from one form left open.
  const enter = async (place: number, values: Parameters<FieldUser['save']>[0]) => {
    await user.launch('Jobs');
    await user.perform('edit', 'S-1');
    user.part = place;
    await user.save(values);
  };
  await enter(1, { state: DONE });
  await enter(0, { result: WEAR });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await enter(1, { state: DONE });
  await user.sync();
  expect([sheet, point]).toMatchObject([{ state: DONE }, { result: WEAR }]);
});

// Hours 30 are removed ahead of a report, and DONE comes in later, alone or with hours. It may
// look like the replacement for the removed hours, above all in the third case, where it brings
// hours 3 itself. Sent in their place, it would go ahead of the report instead of behind it.
test.each([
  { what: 'a number', since: { km: 30 }, anew: [{ hours: 3 }, { state: DONE, hours: 4 }] },
  { what: 'a cause', since: { cause: WEAR }, anew: [{ hours: 3 }, { state: DONE }] },
  { what: 'a cause, in one with the hours', since: { cause: WEAR }, anew: [{ state: DONE, hours: 3 }] },
])('a state does not take the place of removed hours, ahead of a report with $what', async ({ since, anew }) => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('report', since);
  await user.manage('alias_RemoveEditedRecord', [0]);
  for (const values of anew) await fillIn('edit', values);
  await user.sync();
  expect(job).toMatchObject({ ...since, ...anew.at(-1) });
});

test('a report that was removed before an update of the app goes ahead of the signature when it is entered anew', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('report', { km: 7 });
  await fillIn('sign', {}, 'J-1', { name: 'Omar' });
  await user.manage('alias_RemoveEditedRecord', [0]);
  // Earlier versions name the form and its record only.
  for (const [key, text] of user.device.stored)
    user.device.stored.set(key, text.replace(/(\[\\"Report\\",\\"J-1\\").*?\]/g, '$1]'));
  // Comes after the texts were rewritten, so that the app goes on with the shortened data. The new
  // report has to find the removed one by form name and record alone and go ahead of the
  // signature.
  await user.resume();
  await fillIn('report', { km: 8 });
  await user.sync();
  expect(job).toMatchObject({ km: 8, state: DONE });
});

// The three kinds differ in the row behind the form: 'keeps' writes to the job itself, 'books'
// starts empty with today's day on each opening, and 'fills' also suggests 20 kilometres. When the
// sheet with 10 kilometres goes last, it must not undo the later 20 in a kept row, but as a
// booking of its own it has to bring its own 10.
test.each(['keeps', 'books', 'fills'])('a form that goes last and %s a number undoes no later one', async (kind) => {
  const job: Row = { id: 'J-1', cause: null, km: null, day: null };
  const today = toDateText(new Date());
  const fields = {
    cause: field.code('Cause', { choices: [WEAR, SEAL, VALVE] }),
    km: field.integer('Kilometres'),
    day: field.date('Day'),
  };
  const booked: Row[] = [];
  const editor = (name: string) =>
    fills(
      rowAction(name, name, () => {
        const km = kind === 'fills' ? 20 : null;
        const row = kind === 'keeps' ? job : { id: 'J-1', cause: null, km, day: today };
        // Copies the row for the list, because with 'keeps' it is the same object at each save.
        // Without the copy, earlier items would change along with later ones.
        return open(
          details({ name, mode: 'WRITE', fields, row, onSaved: (one) => (booked.push({ ...one }), close()) }),
        );
      }),
    );
  await takeOut(job, fields, ['edit', 'sheet', 'report'].map(editor));
  await fillIn('edit', { cause: VALVE });
  await fillIn('sheet', { cause: WEAR, km: 10, day: '2026-01-30' });
  if (kind === 'fills') await fillIn('report', { cause: SEAL, km: 15, day: '2026-01-31' });
  await fillIn('report', { cause: SEAL, km: 20, day: today });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { cause: SEAL });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Finds the sheet by its 10 kilometres, as its place differs: with 'fills' there is one more
  // report in the queue. Saving it again unchanged makes it the entry that goes last.
  await user.reopen((await user.queuedEdits()).findIndex(({ km }) => km === 10));
  await user.save();
  await user.sync();
  // Takes the newest booking that has kilometres, so one that has none does not count. With
  // 'keeps' that has to show 20 and today, with the other two the sheet's own 10 and 30 January.
  expect(booked.findLast(({ km }) => km)).toMatchObject(
    kind === 'keeps' ? { km: 20, day: today } : { km: 10, day: '2026-01-30' },
  );
});
