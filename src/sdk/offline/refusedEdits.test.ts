/*
 * Plays a user who fills in forms offline and then syncs with a sample server that refuses some of
 * what arrives. A scenario builds plain row objects as the server's records, with checks that
 * throw `Refusal`, and hands them to a new `FieldUser`. The user then queues edits, syncs,
 * corrects a refused entry by its position in the queue or enters the value anew, and syncs again.
 * The expectations read the same row objects, so they show what has arrived and in which order.
 * Much of this is about an edit that closes a record: it has to wait for refused ones that could
 * no longer arrive behind it.
 */
import { goTo } from '@test/time/goTo';
import { toDateText } from '@/sdk/models/values/dateTexts';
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
  WAITS,
  WEAR,
} from '@test/offline/jobs';
import { isHeldBack, type OutboundQueue } from './queuedEdits';
import {
  action,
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
 * Shared by the helpers and tests below, and replaced whenever a scenario sets out. A test has to
 * await `takeOut`, or assign a `FieldUser` itself, before it uses this; otherwise it would work
 * with the user of the test before it.
 */
let user: FieldUser;
/**
 * The parameters are derived from `setOutWithJobs`, so the two signatures can't drift apart.
 * `void` drops the value of the assignment: callers read the shared `user`, which is set once the
 * promise has resolved.
 */
const takeOut = async (...jobs: Parameters<typeof setOutWithJobs>) => void (user = await setOutWithJobs(...jobs));
/**
 * Takes a function instead of the user itself, because `user` is still undefined when this line
 * runs and is replaced with each `takeOut`.
 */
const fillIn = fillInAs(() => user);

/**
 * Separates the fields and actions, which are needed just for setting out, from the rows, which
 * are returned for the expectations. The job that is returned is the very object given to
 * `takeOut`, so a test can read from it what the server has stored.
 */
async function takeOutJobWithParts() {
  const { fields, actions, ...made } = jobWithParts();
  await takeOut(made.job, fields, actions);
  return made;
}

// The deletion of J-1 is met at two different requests, so that the outcome doesn't depend on the
// step at which the server reports it.
test.each([
  { request: 'GET record', skip: 0 },
  { request: 'GET dialogs/*', skip: 1 },
])('a deleted job, whose $request is refused, holds up no other', async ({ request, skip }) => {
  // The rows are made within the test, so both cases start with empty notes.
  const jobs = ['J-1', 'J-2'].map((id): Row => ({ id, note: '' }));
  const fields = { note: field.textBlock('Note') };
  const editor = (row: Row) => open(details({ name: 'Job', mode: 'WRITE', fields, row, onSaved: close }));
  await takeOut(jobs, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const { id } of jobs) await fillIn('edit', { note: 'Oiled' }, id);
  user.server.faults.refuse(request, 'J-1 was deleted', { skip });
  // The run as a whole rejects although J-2 goes through. So the rejection alone tells little, and
  // the next two expectations look at both sides: the note of J-2 has arrived and left the queue,
  // while that of J-1 stays queued together with the reason.
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(jobs.map(({ note }) => note)).toEqual(['', 'Oiled']);
  expect(await user.queuedEdits()).toEqual([{ note: 'Oiled', Error: 'J-1 was deleted' }]);
});

test.each([
  { entered: [{ state: 'Begun' }, { state: 'Done' }], arrives: { state: 'Done', hours: 0 } },
  // The hours are refused before the job has begun, and may also need a correction: the user decides.
  {
    entered: [{ hours: 2 }, { state: 'Begun' }, { state: 'Done' }],
    sentFirst: 1,
    arrives: { state: 'Done', hours: 2 },
  },
  // As online, the server refuses the last.
  { entered: [{ state: 'Begun' }, { state: 'Done', hours: 3 }, { hours: 5 }], arrives: { state: 'Done', hours: 3 } },
])('edits of a job take the steps that its server asks for: $entered', async ({ entered, sentFirst, arrives }) => {
  const job = { id: 'J-1', state: 'Open', hours: 0 };
  const fields = { state: field.text('State'), hours: field.integer('Hours') };
  const steps = ['Open', 'Begun', 'Done'];
  // Index in `steps` of the state that was saved last. It moves in `onSaved`, after a save was
  // accepted, so `check` can compare what comes in with the step that the job has really reached.
  let stored = 0;
  // A job may advance by one step at a time, takes hours only once it has begun, and takes nothing
  // more once it is done. With `stored` at 0, "Done" has index 2, which is more than 0 + 1, and is
  // refused; "Begun" with 0 hours passes. With `stored` at 1, "Done" passes, also together with
  // hours.
  const check = ({ state, hours }: Row) => {
    const isTooEarly = steps.indexOf(state as string) > stored + 1 || (stored === 0 && hours !== 0);
    if (stored === 2 || isTooEarly) throw new Refusal(`The job is ${steps[stored]}`);
  };
  // Reads the state from the row and not from the values that were entered, so it relies on the
  // row having been written before it is called.
  const onSaved = () => {
    stored = steps.indexOf(job.state);
    return close();
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved }));
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  await takeOut(job, fields, actions);
  for (const values of entered) {
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    await user.save(values);
  }
  // Failures are swallowed here because the cases differ in whether a run rejects. What counts is
  // the row after two runs, not the outcome of either.
  for (let times = 0; times < 2; times++) await user.sync().catch(() => {});
  // For the entries "2 hours", "Begun" and "Done", nothing may have moved by now: the hours were
  // refused at step 0 and the others wait. Position 1 is "Begun", and saving it without new values
  // sends it ahead of the hours. Then `stored` is 1, the 2 hours pass, and "Done" follows.
  if (sentFirst) {
    expect(job).toMatchObject({ state: 'Open' });
    await user.reopen(sentFirst);
    await user.save();
    for (let times = 0; times < 2; times++) await user.sync().catch(() => {});
  }
  expect(job).toMatchObject(arrives);
});

/**
 * Comes to the job by its list and leaves the form open, so the caller saves it. In contrast to
 * `user.reopen`, this starts a new edit and doesn't name the queued entry that it is meant to
 * correct.
 */
const editJobAgain = async () => {
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
};

// The ways of correcting are functions, because `user` doesn't exist yet when this table is built.
// `slip` is a first correction that is still too high, `cause: '?'` adds a second refusal, and
// `end` names the action that closes the job where that isn't "Edit".
test.each([
  { way: 'the entry', openAgain: () => user.reopen(0) },
  { way: '"Edit"', openAgain: editJobAgain },
  {
    way: '"Edit" once it was removed',
    // With the refused entry gone, nothing in the queue holds the hours any longer. The new edit
    // still has to arrive before the "Done" that has been waiting.
    async openAgain() {
      await user.manage('alias_RemoveEditedRecord', [0]);
      await editJobAgain();
    },
  },
  { way: '"Edit", also of a text', cause: '?', openAgain: editJobAgain },
  { way: 'the entry, also by a form of its own,', end: 'finish', openAgain: () => user.reopen(0) },
  { way: 'the entry, also by a mere question,', end: 'confirm', openAgain: () => user.reopen(0) },
  { way: 'the entry, if only at the second try', slip: 25, openAgain: () => user.reopen(0) },
  { way: 'the entry, also one that has waited for another', cause: '?', openAgain: () => user.reopen(0) },
])('a job is closed only after what the server has refused in it could be corrected by $way', async (story) => {
  const { end = 'edit', openAgain, slip, cause = 'Wear' } = story;
  const job: Row = { id: 'J-1', state: 'Open', hours: 0 };
  const fields = {
    state: field.text('State'),
    cause: field.text('Cause'),
    hours: field.integer('Hours'),
    note: field.textBlock('Note'),
  };
  // Once the job is done, the form doesn't even open. A "Done" that went ahead would therefore
  // shut out the corrected hours for good, which the final expectation would show.
  const editor = () => {
    if (job.state === 'Done') throw new Refusal('This job is finished');
    // 24 hours still pass; the slip of 25 and the 30 entered at first don't. Hours that are
    // missing become `NaN` or 0 in `Number`, neither of which is above 24, so an edit without them
    // isn't refused for that.
    const check = ({ hours, cause }: Row) => {
      if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
      if (cause === '?') throw new Refusal('This is no cause');
    };
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  };
  // Closes the job without offering a field: the state is set in `onSaved`. The queued entry thus
  // carries no "Done" that could give it away, and it has to wait nevertheless.
  const question = () => {
    const onSaved = () => ((job.state = 'Done'), close());
    return open(details({ name: 'Close', mode: 'WRITE', fields: {}, row: { id: job.id }, onSaved }));
  };
  const actions = [
    fills(rowAction('edit', 'Edit', editor)),
    fills(rowAction('finish', 'Finish', editor)),
    fills(rowAction('confirm', 'Close', question)),
  ];
  await takeOut(job, fields, actions);
  // Four entries are queued in this order: the refused hours with "Begun", a note, a cause and the
  // end. With the cause "?", the third is refusable as well, but for a reason that correcting the
  // hours doesn't settle.
  await fillIn('edit', { state: 'Begun', hours: 30 });
  await fillIn('edit', { note: 'Oiled' });
  await fillIn('edit', { cause });
  await fillIn(end, end === 'confirm' ? {} : { state: 'Done' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // 25 is above the limit like the 30 before it, so the entry is refused a second time. The end
  // has to go on waiting, and the same way of opening has to work once more.
  if (slip) {
    await openAgain();
    await user.save({ hours: slip });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
  }
  await openAgain();
  await user.save({ hours: 3 });
  // The hours are right now, yet the run still fails over the cause. Opening it again in the same
  // way must lead to a form in which the cause can be put right, before the end goes.
  if (cause === '?') {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await openAgain();
    await user.save({ cause: 'Wear' });
  }
  await user.sync();
  expect(job).toMatchObject({ state: 'Done', hours: 3, cause: 'Wear' });
});

test.each([
  { what: 'hours', entered: [{ hours: 30 }, { state: code('Begun', 'Begun') }] },
  { what: 'a state with its hours', entered: [{ state: code('Begun', 'Begun'), hours: 30 }, { cause: 'Wear' }] },
])('a job is not closed by "Edit" ahead of what was refused in it before: $what', async ({ entered }) => {
  const choices = ['Open', 'Begun', 'Done'].map((state) => code(state, state));
  // The row starts with the choice object for "Open", since this field holds codes and not plain
  // texts as in the test above. The last expectation compares the `code` within it.
  const job: Row = { id: 'J-1', state: choices[0]!, hours: 0, cause: null };
  const fields = {
    state: field.code('State', { choices }),
    hours: field.integer('Hours'),
    cause: field.text('Cause'),
  };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  await takeOut(job, fields, actions);
  for (const values of entered) await fillIn('edit', values);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The user goes on to "Done" without having corrected the 30 hours. The new entry uses the same
  // form as the refused one, but doesn't touch the hours, so it can't count as their correction
  // and has to wait.
  await fillIn('edit', { state: code('Done', 'Done') });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Still "Open" means that neither "Begun" nor "Done" has arrived, although `check` objects to
  // the hours and to no state.
  expect(job).toMatchObject({ state: { code: 'Open' } });
});

test('hours that "Edit" has corrected are not undone by a report that has waited since before', async () => {
  const job: Row = { id: 'J-1', place: '', hours: 0 };
  // Kept as a map of its own so that the form of "Report" offers the hours alone, while that of
  // "Edit" offers them beside the place. Both forms write to the same field of the same row.
  const hours = { hours: field.integer('Hours') };
  const fields = { place: field.text('Place'), ...hours };
  const check = ({ place }: Row) => {
    if (place === '?') throw new Refusal('There is no such place');
  };
  // Takes the name and fields first and returns the function that opens the form, so two actions
  // can share one row and one check.
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const actions = [
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('report', 'Report', editor('Report', hours))),
  ];
  await takeOut(job, fields, actions);
  await fillIn('edit', { place: '?' });
  await fillIn('report', { hours: 5 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // By now the queue holds a refused place and a report of 5 hours from before. "Edit" sets 7, and
  // then the place is corrected in its entry. If the waiting report were sent after the 7, the job
  // would end with 5.
  await fillIn('edit', { hours: 7 });
  await user.reopen(0);
  await user.save({ place: 'Cellar' });
  await user.sync();
  expect(job).toMatchObject({ place: 'Cellar', hours: 7 });
});

test.each([
  { what: 'before the end', state: DONE, corrected: [{ hours: 6 }, { hours: 5 }], arrives: 8 },
  // Behind that, the newer ones would be refused.
  { what: 'together with the end', state: BEGUN, corrected: [{ hours: 5, state: DONE }], arrives: 5 },
])('refused hours that are corrected in their entry $what leave $arrives in the job', async (story) => {
  const { state, corrected, arrives } = story;
  const { job, fields, actions } = jobWithParts();
  await takeOut(job, fields, actions);
  // The 7 kilometres share the entry with the 50 hours that are refused. They are expected in both
  // cases, so correcting the hours must not lose what else was saved with them.
  await fillIn('edit', { hours: 50, km: 7 });
  await fillIn('edit', { hours: 8, state });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Both corrections of the first case go into the same entry before a sync: 6, then 5. The job
  // still ends with the 8 that were entered later together with `DONE`. In the second case the
  // correction itself sets `DONE`, and its 5 hours stay.
  for (const values of corrected) {
    await user.reopen(0);
    await user.save(values);
  }
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: arrives, km: 7 });
});

test('refused hours that are corrected once their job may be closed replace no newer ones', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 50, state: BEGUN });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('addPart', { pieces: 1 });
  await fillIn('edit', { hours: 8, state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The older entry gets 5 hours and the next one in the queue is saved as it stands. The job must
  // end with 8, the hours entered later with `DONE`, and not with the 5 that were typed last but
  // belong to the earlier edit.
  await user.reopen(0);
  await user.save({ hours: 5 });
  await user.reopen(1);
  await user.save();
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 8 });
});

test('a text that is typed anew in a refused entry replaces one that was entered in the row since', async () => {
  const job: Row = { id: 'J-1', place: 'Yard' };
  // The refusal depends on this flag and not on what was entered, so it says nothing against
  // "Hall" or "Attic". Clearing the flag later lets the same entries pass.
  let isLocked = true;
  const check = () => {
    if (isLocked) throw new Refusal('Locked by Kim');
  };
  const fields = { place: field.text('Place') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const place of ['Hall', 'Attic']) await fillIn('edit', { place });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  isLocked = false;
  // The first entry held "Hall", and "Attic" was entered after it. "Roof" is typed last of the
  // three and has to win, even though it goes into the oldest entry.
  await user.reopen(0);
  await user.save({ place: 'Roof' });
  await user.sync();
  expect(job).toMatchObject({ place: 'Roof' });
});

test('hours that replace the newer ones, which a question has shown, arrive', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 5, km: 7, cause: WEAR });
  // The user is online for one edit while the first entry still waits in the queue. The server's 6
  // kilometres are thus newer than the 7 in that entry, which gives sync something to ask about.
  await user.logIn();
  await fillIn('edit', { km: 6 });
  await user.goOffline();
  await fillIn('edit', { hours: 8, state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // The entry was saved with 5 hours, but opened again it shows the 8 that were entered later.
  // Whoever types 9 here has seen the newer number, so 9 may replace it; in the test with 5 and 8
  // hours above, the newer one stays.
  expect(await user.record()).toMatchObject({ hours: 8 });
  await user.save({ hours: 9 });
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 9 });
});

test.each([
  { what: 'the line behind them', since: { place: 'Hall 3' } },
  { what: 'another line for the same field', entered: { place: 'Hall' }, since: { place: 'Hall 3' } },
  { what: 'a report', action: 'report', since: { km: 5 } },
  { what: 'a signature', action: 'sign', pictures: { signature: 'Ann' } },
  { what: 'a signature with a name', action: 'sign', since: { signedBy: 'Ann' }, pictures: { signature: 'Ann' } },
  { what: 'a report that needs them, in a job that stays open', action: 'report', since: { km: 5 }, isOpen: true },
  { what: 'what was refused with them, once "Done" has waited', entered: { km: 7 }, since: { state: DONE }, opened: 1 },
])('whoever corrects refused hours in the entry that sets "Done" does not close out $what', async (story) => {
  const { entered, action = 'edit', since = {}, pictures, opened = 0, isOpen = false } = story;
  const job: Row = { id: 'J-1', state: OPEN, hours: 0, km: 0, place: '', signedBy: '', signature: null };
  const km = { km: field.integer('Kilometres') };
  const state = field.code('State', { choices: [OPEN, DONE] });
  const fields = { state, hours: field.integer('Hours'), place: field.text('Place'), ...km };
  // The first rule looks at the state stored in the job, not at the one coming in. So the save
  // that sets `DONE` passes, and whatever comes after it is refused. With `isOpen` that rule is
  // off, and kilometres are refused as long as the job has no stored hours: the report of 5 must
  // then come after the 8 hours.
  const check = ({ hours, km }: Row) => {
    if (!isOpen && (job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
    if (isOpen && km && !job.hours) throw new Refusal('Enter the hours first');
  };
  const editor = (shown: Fields) => () =>
    open(details({ name: 'Job', mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const signed = { signedBy: field.text('Signed by'), signature: field.signature('Signature') };
  // The three actions show different parts of the same row, so an entry of "report" or "sign"
  // can't be taken for a newer version of the one from "edit". The key serves both as id and as
  // label.
  const actions = Object.entries({ edit: fields, report: km, sign: signed }).map(([id, shown]) =>
    fills(rowAction(id, id, editor(shown))),
  );
  await takeOut(job, fields, actions);
  await fillIn('edit', { ...entered, hours: 80 });
  await fillIn(action, since, 'J-1', pictures);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(opened);
  // Where the first entry is opened, the user adds `DONE` to the corrected hours. In the last case
  // he opens the second entry, which has `DONE` already: the condition is then false, and
  // spreading `false` adds nothing.
  await user.save({ hours: 8, ...(opened === 0 && { state: DONE }) });
  await user.sync();
  // What was saved beside the hours and what was entered after them must both have arrived.
  // `since` is spread after `entered`, so of two lines for the place, "Hall" and "Hall 3", the
  // later one is expected.
  expect(job).toMatchObject({ ...entered, ...since, state: DONE, hours: 8 });
  expect(textOf(job.signature)).toBe(pictures?.signature ?? null);
});

test.each([
  { action: 'edit', wrong: { km: 5000 }, right: { km: 5 } },
  { action: 'addPart', wrong: { pieces: 100 }, right: { pieces: 10 } },
])('"Done" that is set with corrected hours waits for what was refused, too: %j', async ({ action, wrong, right }) => {
  const { job, parts } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 80 });
  await fillIn(action, wrong);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Two entries are refused, and the first is corrected and made the end of the job in one save.
  // The next sync has to fail still, because `DONE` waits until the other refusal is settled too.
  await user.reopen(0);
  await user.save({ hours: 8, state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Position 0 now stands for the entry with the wrong kilometres or pieces, since `right` is
  // saved into it. The positions follow the current queue, not the order in which things were
  // first entered.
  await user.reopen(0);
  await user.save(right);
  await user.sync();
  // The number corrected last is either in the job or in the first part. Merging both rows lets
  // one expectation serve both cases; the job is spread last, so its own fields win.
  expect({ ...parts[0], ...job }).toMatchObject({ hours: 8, state: DONE, ...right });
});

test('"Done" that is set with corrected hours does not go behind a report that has begun the job anew since', async () => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0, reason: '' };
  // Both forms contain the state beside a field of their own. The check here knows no finished
  // job, so nothing would be refused in a wrong order: the final state alone tells which entry
  // went last.
  const state = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }) };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const editor = (shown: Fields) => () =>
    open(details({ name: 'Job', mode: 'WRITE', fields: { ...state, ...shown }, row: job, check, onSaved: close }));
  const edit = rowAction('edit', 'Edit', editor({ hours: field.integer('Hours') }));
  const resume = rowAction('resume', 'Go On', editor({ reason: field.text('Reason') }));
  await takeOut(job, state, [fills(edit), fills(resume)]);
  await fillIn('edit', { hours: 80 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 8, state: DONE });
  // The job is resumed after the correction has set `DONE`, although that correction sits in the
  // oldest entry. `BEGUN` was decided last, so `DONE` has to be sent before it.
  await fillIn('resume', { state: BEGUN, reason: 'Leaks again' });
  await user.sync();
  expect(job).toMatchObject({ hours: 8, state: BEGUN, reason: 'Leaks again' });
});

test.each([
  {},
  // He is to put that together, and then all goes.
  { own: { place: 'Hall 3 A' }, office: { place: 'Hall 3 B' }, joined: { place: 'Hall 3 A and B' } },
])('hours whose unit is corrected go ahead of a "Finish" that asks for kilometres: %j', async (story) => {
  const { own, office, joined } = story;
  const [hour, minute] = [code('h', 'Hours'), code('min', 'Minutes')];
  const job: Row = { id: 'J-1', hours: 0, unit: hour, km: 0, place: 'Hall 3' };
  const km = { km: field.integer('Kilometres') };
  const unit = field.code('Unit', { choices: [hour, minute] });
  const fields = { hours: field.integer('Hours'), unit, place: field.text('Place'), ...km };
  let isFinished = false;
  // The limit applies to hours and not to minutes: 80 with the unit `hour` is refused, 80 with
  // `minute` passes. So the entry is corrected without its number being changed. The unit is
  // compared as an object, which is why `hour` and `minute` are made once and used throughout.
  const check = ({ hours, unit }: Row) => {
    if (isFinished) throw new Refusal('This job is finished');
    if (Number(hours) > 24 && unit === hour) throw new Refusal('No day has more than 24 hours');
  };
  const editor = (shown: Fields, isEnd: boolean) => () => {
    // Saving by "Finish" closes the job by a flag outside the row, and the form itself shows the
    // kilometres alone. Nothing in that entry's values says that it is an end.
    const onSaved = () => ((isFinished = isEnd), close());
    return open(details({ name: 'Job', mode: 'WRITE', fields: shown, row: job, check, onSaved }));
  };
  const finish = rowAction('finish', 'Finish', editor(km, true));
  const actions = [fills(rowAction('edit', 'Edit', editor(fields, false))), fills(finish)];
  await takeOut(job, fields, actions);
  await fillIn('edit', { ...own, hours: 80 });
  await fillIn('finish', { km: 5 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Changes the stored row behind the user's back, as the office would. In the first case `office`
  // is undefined and `Object.assign` changes nothing; in the second the place now differs from
  // both the downloaded "Hall 3" and the user's "Hall 3 A".
  Object.assign(job, office);
  await user.reopen(0);
  await user.save({ unit: minute });
  // The corrected unit removes the refusal, but the two versions of the place remain. The run
  // fails again until the user has saved a joined text, and "Finish" keeps waiting meanwhile.
  if (joined) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save(joined);
  }
  await user.sync();
  expect(job).toMatchObject({ ...joined, hours: 80, unit: minute, km: 5 });
});

test('whoever sets "Done" with corrected hours is asked about what he has entered online since before any of it goes', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 80, km: 7 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The refused entry holds 7 kilometres; online the user now stores 9. Sending the entry later
  // would put the older number back.
  await user.logIn();
  await fillIn('edit', { km: 9 });
  await user.goOffline();
  await user.reopen(0);
  // This save would make the entry the end of the job while its kilometres are still in dispute.
  // The next run must ask first. Saved again without a change, the entry leaves the 9 in place,
  // and `DONE` arrives with the 8 hours.
  await user.save({ hours: 8, state: DONE });
  await fillIn('addPart', { pieces: 1 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(job).toMatchObject({ hours: 8, km: 9, state: DONE });
});

test('a report that the server refuses goes once, also where it gets the day on which it was filled in', async () => {
  goTo('2026-01-05T07:40');
  const day = { day: field.date('Day') };
  const job: Row = { id: 'J-1', day: '2026-01-05' };
  // A mock, so that the test can count how often the server was made to judge the report. It
  // refuses whatever comes.
  const check = jest.fn(() => {
    throw new Refusal('Too many');
  });
  const report = () => {
    const fields = { ...day, hours: field.integer('Hours') };
    // The day is worked out whenever the form is opened. Filled in on 5 January, the report has
    // the 5th; when sync opens the form on the 6th, the server suggests the 6th. This difference
    // must not lead to a second attempt at saving.
    const row = { id: job.id, day: toDateText(new Date()), hours: null };
    return open(details({ name: 'Report', mode: 'WRITE', fields, row, check, onSaved: close }));
  };
  await takeOut(job, day, [fills(rowAction('report', 'Report', report))]);
  await fillIn('report', { hours: 80 });
  goTo('2026-01-06T10:03');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Gives back the real clock before the last expectation, so that a failure there leaves no set
  // time behind for the tests that follow.
  jest.useRealTimers();
  expect(check).toHaveBeenCalledTimes(1);
});

test('a number that a report has corrected is not undone by the refused entry before it, once that may go', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30, km: 5 });
  await fillIn('report', { km: 4 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Saving the report without a change sends it although it has waited behind the refused entry.
  // The run still fails, for the 30 hours are not corrected yet.
  await user.reopen(1);
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // The first entry also holds 5 kilometres, older than the 4 of the report that has gone ahead.
  // When it is sent at last, its 3 hours must arrive while the 4 stays.
  await user.save({ hours: 3 });
  await user.sync();
  expect(job).toMatchObject({ hours: 3, km: 4 });
});

test('a number that corrects a refused entry does not go ahead of a report that would put its older one back', async () => {
  const job: Row = { id: 'J-1', hours: 0, km: 0 };
  const km = { km: field.integer('Kilometres') };
  const fields = { hours: field.integer('Hours'), ...km };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const actions = [
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('report', 'Report', editor('Report', km))),
  ];
  await takeOut(job, fields, actions);
  await fillIn('edit', { hours: 100, km: 8 });
  await fillIn('report', { km: 9 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Three numbers are under way for one field: 8 in the refused entry, 9 in the waiting report, 10
  // in this edit. Sent at once, the 10 would be overwritten by the report's 9 later. So it has to
  // stay behind until the hours are corrected.
  await fillIn('edit', { km: 10 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 10 });
  await user.sync();
  expect(job).toMatchObject({ hours: 10, km: 10 });
});

test.each([true, false])(
  'a time that "Edit" corrects goes before the "Finish" that waits (removed: %s)',
  async (isRemoved) => {
    const job: Row = { id: 'J-1', state: 'Open', end: null, note: null };
    const fields = { state: field.text('State'), end: field.time('End'), note: field.textBlock('Note') };
    // Both actions open the same form, and a stored "Done" shuts out any later save. The corrected
    // end must therefore arrive before "Finish", though it was entered after it.
    const check = ({ end }: Row) => {
      if (job.state === 'Done') throw new Refusal('This job is finished');
      if (end === '07:00:00') throw new Refusal('The end lies before the start');
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    const actions = [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('finish', 'Finish', editor))];
    await takeOut(job, fields, actions);
    await fillIn('edit', { end: '07:00:00', note: 'Oiled' });
    await fillIn('finish', { state: 'Done' });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    if (isRemoved) await user.manage('alias_RemoveEditedRecord', [0]);
    // Removing the entry discarded its note as well, so the note has to be typed again. Where the
    // entry was kept, just the time is entered, and "Oiled" must still arrive from what was saved
    // at first.
    await fillIn('edit', isRemoved ? { end: '17:00:00', note: 'Oiled' } : { end: '17:00:00' });
    await user.sync();
    expect(job).toMatchObject({ state: 'Done', end: '17:00:00', note: 'Oiled' });
  },
);

test.each([
  {
    what: 'its correction, before the refused is removed',
    refused: 'addPart',
    wrong: { pieces: 100 },
    right: undefined,
  },
  { what: 'another one, beside corrected hours', refused: 'edit', wrong: { hours: 30 }, right: { hours: 3 } },
])('a part that is entered since a refusal goes ahead of the signature that waits: $what', async (story) => {
  const { refused, wrong, right } = story;
  const { job, parts } = await takeOutJobWithParts();
  await fillIn(refused, wrong);
  await fillIn('sign', {}, 'J-1', { name: 'Ann' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Entered after the signature, but it has to be sent before it. In the first case the refused
  // 100 pieces are then removed; in the second the refused hours are corrected in their entry.
  await fillIn('addPart', { pieces: 10 });
  if (right) {
    await user.reopen(0);
    await user.save(right);
  } else await user.manage('alias_RemoveEditedRecord', [0]);
  await user.sync();
  // No step of this test enters `DONE`; the job gets it through the signature. The list of parts
  // must match in length too, so the 10 pieces are there and the 100 aren't.
  expect([job, parts]).toMatchObject([{ ...right, state: DONE }, [{ pieces: 10 }]]);
});

test('a state that is entered since a refusal goes behind what is corrected, and behind what has waited for that', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('report', { cause: WEAR });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 3 });
  // The state is entered after the correction, while the report with the cause is still waiting
  // from before it. All three belong to different entries, and `DONE` has to be the last to go.
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 3, cause: WEAR });
});

test('a begin that is added to the hours which were refused without it leaves "Done" behind it', async () => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0 };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), hours: field.integer('Hours') };
  // An open job takes nothing but an entry that begins it. The hours alone are refused, and so
  // would "Done" be, since both leave an open job without `BEGUN`.
  const check = ({ state }: Row) => {
    if (job.state === OPEN && (state as typeof OPEN).code !== BEGUN.code) throw new Refusal('Begin first');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 3 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // `BEGUN` is typed later than the `DONE` that waits behind this entry. Yet it was added because
  // the server asked for it, so it must not cancel the end: the job first begins with its 3 hours
  // and is then done.
  await user.save({ state: BEGUN });
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 3 });
});

test('a state that is set together with the corrected hours takes the place of the "Done" behind them', async () => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0 };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), hours: field.integer('Hours') };
  // Objects to the hours alone. In contrast to the test before, the server has given no reason to
  // set a state.
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('At most 24 hours');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // Here the state wasn't asked for, so choosing `BEGUN` is a decision of the user that is newer
  // than his `DONE`. It replaces that one and the job stays begun, where the same steps above end
  // with `DONE`.
  await user.save({ hours: 3, state: BEGUN });
  await user.sync();
  expect(job).toMatchObject({ state: BEGUN, hours: 3 });
});

test.each([
  { way: 'edit', values: { cause: SEAL }, isAsked: false },
  { way: 'report', values: { cause: SEAL, km: 5 }, isAsked: true },
  { way: 'edit', values: { hours: 3 }, isAsked: false },
  // This may be the end as well.
  { way: 'edit', before: { cause: WEAR }, values: { cause: SEAL }, isAsked: true },
] as const)('what was entered since the end of a job was refused is not closed out by it: %j', async (row) => {
  const { job } = await takeOutJobWithParts();
  // In this case the job already has a cause when its end is entered. A cause entered later then
  // changes a value instead of filling an empty field, and the user is asked about the order.
  if ('before' in row) {
    await fillIn('edit', row.before);
    await user.sync();
    await user.goOffline();
  }
  await fillIn('edit', { state: DONE, hours: 2 });
  // The refusal is planted in the request and doesn't come from a check of the form. The same
  // entry can thus pass in a later run without having been corrected.
  user.server.faults.refuse('PUT record', 'Enter the way first');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { km: 4 });
  await fillIn(row.way, row.values);
  // Where the order can't be told from the entries, the run fails once more, and saving the first
  // entry unchanged is the user's answer. In the other cases a single run has to be enough.
  if (row.isAsked) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save();
  }
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 2, km: 4, ...row.values }]);
});

test.each([
  { what: 'cause', way: 'report', values: { cause: SEAL }, pictures: {} },
  { what: 'signature', way: 'sign', values: {}, pictures: { name: 'Ann' } },
])('a $what that was refused is not closed out by the end of the job that is entered since', async (one) => {
  const { job } = await takeOutJobWithParts();
  // The cause is stored beforehand, so the report below replaces a cause and doesn't supply one
  // that was lacking.
  await fillIn('edit', { cause: WEAR });
  await user.sync();
  await user.goOffline();
  await fillIn(one.way, one.values, 'J-1', one.pictures);
  user.server.faults.refuse('PUT record', 'Enter the hours first');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { hours: 3 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The 3 hours have gone through, but the refused entry and `DONE` are both still queued. Had the
  // end gone along with the hours, the job would be closed while the cause or signature was
  // outstanding.
  expect([await user.queuedEdits(), job]).toMatchObject([[{}, { state: DONE }], { state: OPEN, hours: 3 }]);
});

test.each([
  { what: 'an end that the user has sent all the same', way: 'edit', values: { state: DONE }, isSentAllTheSame: true },
  { what: 'a form of its own that is filled in since', way: 'report', values: { cause: SEAL, km: 4 } },
])('what was refused for a moment goes ahead of $what', async ({ way, values, isSentAllTheSame }) => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: BEGUN, hours: 3 });
  if (isSentAllTheSame) await fillIn(way, values);
  // Strikes the entry with `BEGUN` and the hours. The reason speaks of a passing state, so that
  // entry can simply be sent again, and what was entered after it should follow.
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  if (isSentAllTheSame) {
    // Saving the waiting entry unchanged means that the user wants it sent. Even so, the one
    // before it goes first as soon as it can.
    await user.reopen(1);
    await user.save();
  } else await fillIn(way, values);
  await user.sync();
  // The list also holds the attempt that was refused. The last two requests are those of the
  // second run, and the first of them must carry two properties, with `BEGUN` as the value of the
  // first. The final state of the job alone would not prove this order.
  const [first] = user.server.requests('PUT record').slice(-2);
  expect([first?.body, job]).toMatchObject([{ properties: [{ value: BEGUN }, {}] }, { hours: 3, ...values }]);
});

test('hours that were forgotten arrive, though the refused end of the job is put right after them', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: DONE });
  user.server.faults.refuse('PUT record', 'Enter a cause');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { hours: 3 });
  // The hours are entered separately and the lacking cause is added to the refused end. Although
  // the end is the entry that was saved last, the 3 hours must be sent ahead of it.
  await user.reopen(0);
  await user.save({ cause: WEAR });
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: WEAR, hours: 3 }]);
});

test('a report keeps its number when the one before it, which was refused, has been corrected', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await user.sync();
  await user.goOffline();
  await fillIn('report', { cause: SEAL, km: 4000 });
  await fillIn('report', { cause: WEAR, km: 5 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // The first report is corrected to 4 kilometres after the second one with 5 was entered. It also
  // sets the cause to `SEAL`, while the second sets it back to `WEAR`. The job has to end with
  // both values of the second report.
  await user.save({ km: 4 });
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { cause: WEAR, km: 5 }]);
});

test('a report that has waited for a refused one does not put back the number that a later one has corrected', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await user.sync();
  await user.goOffline();
  await fillIn('report', { cause: SEAL });
  await fillIn('report', { km: 4 });
  user.server.faults.refuse('PUT record', 'Take a photo first');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Once the first report is refused, the second one waits with its 4 kilometres. This third one
  // sets 5. The refusal was for one request, so the next run sends the queue without a correction,
  // and the 4 must not arrive last.
  await fillIn('report', { km: 5 });
  await user.sync();
  expect(job).toMatchObject({ cause: SEAL, km: 5 });
});

test.each([
  { what: 'hours', wrong: { state: BEGUN, hours: 30 }, right: { hours: 3 } },
  { what: 'a cause', wrong: { state: BEGUN, hours: 3, cause: SEAL }, right: { cause: WEAR } },
  { what: 'hours behind a bad gateway', wrong: { state: BEGUN, hours: 30 }, right: { hours: 3 }, badGateways: 2 },
])('whoever corrects $what after the end of the job has not said that this goes last', async (given) => {
  const { wrong, right, badGateways = 0 } = given;
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', wrong);
  user.server.faults.refuse('PUT record', 'Too many');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The extra faults come after the refusal and have a status that speaks of trouble on the way.
  // The entry must still be known as refused by the server afterwards, so the expectations below
  // are the same with and without them.
  for (let times = 0; times < badGateways; times++) {
    user.server.faults.refuse('POST actions/edit', 'Too many', { status: 502 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
  }
  await fillIn('edit', { km: 4 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Beside the server's own words, the message has to tell the user that the order matters here.
  // The anchored pattern makes sure that the reason comes first.
  const reason = { Error: expect.stringMatching(/^Too many\. This or another change may close the record\./) };
  expect(await user.queuedEdits()).toMatchObject([reason, { state: DONE }]);
  await user.reopen(0);
  // Correcting the first entry answers what was wrong with it, but not whether the job may be
  // closed after it. The run fails again, and it takes a save of the entry with `DONE` to let both
  // go.
  await user.save(right);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, km: 4, ...right }]);
});

test.each([
  ['report', { km: 5 }],
  ['inspect', { km: 5 }],
  ['edit', { cause: SEAL }],
] as const)('a state does not overtake what was entered before it, after a refusal: %s %j', async (way, values) => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { cause: WEAR });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Removing the refused entry leaves the queue without a refusal, but the cause that waited
  // behind it is still there. The hours, one more change and `DONE` are then entered in this
  // order, and the state has to stay behind them.
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { hours: 3 });
  await fillIn(way, values);
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, ...values }]);
});

test.each([
  { lacks: 'cause', entered: [{ cause: SEAL }], isSavedAgain: false },
  { lacks: 'hours', entered: [{ hours: 3 }, { cause: SEAL }], isSavedAgain: false },
  { lacks: 'hours', entered: [{ hours: 3 }, { cause: SEAL }], isSavedAgain: true },
])(
  'a cause, picked for the first time, goes ahead of the refused end of its job, which lacked its $lacks (saved again: $isSavedAgain)',
  async (given) => {
    const job: Row = { id: 'J-1', cause: null, hours: null, remark: null };
    // A stored remark marks the job as finished, so "Complete" closes it by a text and not by a
    // state. Whatever is sent after it by "Edit" is refused.
    const check = () => {
      if (job.remark) throw new Refusal('This job is finished');
    };
    // Looks for a value that the form of the end doesn't show. It can't be supplied there, so the
    // end passes only after "Edit" has stored the cause or the hours.
    const checkEnd = (row: Row) => {
      if (!row[given.lacks]) throw new Refusal(`Enter the ${given.lacks} first`);
    };
    const fields = { cause: field.code('Cause', { choices: [WEAR, SEAL] }), hours: field.integer('Hours') };
    const end = { remark: field.text('Remark') };
    const editor = (name: string, shown: Fields, mayTake: (row: Row) => void) => () =>
      open(details({ name, mode: 'WRITE', fields: shown, row: job, check: mayTake, onSaved: close }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', editor('Job', fields, check))),
      fills(rowAction('complete', 'Complete', editor('End', end, checkEnd))),
    ]);
    await fillIn('complete', { remark: 'Tight' });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    for (const values of given.entered) await fillIn('edit', values);
    // Saving the end again without a change makes it the entry that was touched last. This must
    // not move it ahead of the cause, or the cause would meet a finished job.
    if (given.isSavedAgain) {
      await user.reopen(0);
      await user.save();
    }
    await user.sync();
    expect(job).toMatchObject({ remark: 'Tight', ...Object.assign({}, ...given.entered) });
  },
);

test.each([
  { request: 'POST actions/edit', status: 502, entered: [{ hours: 3 }, { state: BEGUN }] },
  { request: 'PUT record', status: 502, entered: [{ hours: 3 }, { state: BEGUN }] },
  { request: 'POST actions/edit', status: 502, entered: [{ hours: 3, state: BEGUN }, { state: OPEN }] },
  { request: 'PUT record', status: 429, entered: [{ hours: 3, state: BEGUN }, { state: OPEN }] },
] as const)(
  'nobody is asked what closes the job because the server was in trouble: %j',
  async ({ request, status, entered }) => {
    const { job } = await takeOutJobWithParts();
    for (const values of entered) await fillIn('edit', values);
    user.server.faults.refuse(request, 'Try later', { status });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The first entry is matched without regard to its message; the second must be marked as
    // waiting. A status such as 502 or 429 says nothing about the values, so both can be sent
    // again as they are.
    expect(await user.queuedEdits()).toMatchObject([entered[0], { ...entered[1], Error: WAITS }]);
    await fillIn('report', { cause: WEAR });
    await fillIn('addPart', { pieces: 1 });
    // A single run has to take the two old entries and the two new ones, without a question about
    // which of them closes the job. Where the states are `BEGUN` and then `OPEN`, the job ends
    // with `OPEN`, as entered.
    await user.sync();
    expect([await user.queuedEdits(), job]).toMatchObject([[], { hours: 3, ...entered[1], cause: WEAR }]);
  },
);

test('what waits for a refused one is known as such also in the words of an earlier version', async () => {
  await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { state: DONE });
  user.server.faults.refuse('PUT record', 'Too many hours');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Reads the queue from the device's storage, where it lies as JSON text, because the wording of
  // a message is what has to be changed here.
  const [key] = user.device.keys(/outboundqueue$/);
  // Puts the older wording in place of the current one. With a plain string as pattern, `replace`
  // changes the first occurrence, which is enough, as one entry is waiting.
  const older = user.device.stored.get(key!)!.replace('Correct that one', 'Correct or remove that one');
  const { records } = JSON.parse(older) as OutboundQueue;
  // The refused entry itself isn't held back; the one behind it is, also in the older words.
  // Queues that were stored with them are thus still understood.
  expect(records.map(isHeldBack)).toEqual([false, true]);
});

test.each([{ isGood: true }, { result: DONE }])(
  'a forgotten point goes ahead of the refused end: %j',
  async (entered) => {
    const head: Row = { id: 'J-1', state: OPEN };
    const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, isGood: null, result: OPEN }));
    const isDone = () => (head.state as typeof DONE).code === DONE.code;
    // A point counts as filled in when it is marked good or has a result other than `OPEN`. The
    // two cases of this test use one of these each, so neither may be overlooked.
    const checkHead = () => {
      if (points.some(({ isGood, result }) => !isGood && result === OPEN)) throw new Refusal('A point is missing');
    };
    const checkPoint = () => {
      if (isDone()) throw new Refusal('This job is finished');
    };
    const choices = [OPEN, DONE];
    const ofPoint = { isGood: field.boolean('Good'), result: field.code('Result', { choices }) };
    const part = (name: string, fields: Fields, row: Row, check: () => void) =>
      details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
    // The head is part 0 of the sheet and the points are parts 1 and 2. `fillInPart` relies on
    // these positions.
    const children = [
      part('Head', { state: field.code('State', { choices }) }, head, checkHead),
      ...points.map((point) => part('Point', ofPoint, point, checkPoint)),
    ];
    const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: 'J-1' } }));
    await takeOut({ id: 'J-1' }, {}, [fills(rowAction('edit', 'Edit', editor))]);
    // Opens the sheet anew for each part, so every part makes an edit of its own. The part is
    // chosen after the form is open and before it is saved.
    const fillInPart = async (position: number, values: Parameters<FieldUser['save']>[0]) => {
      await user.launch('Jobs');
      await user.perform('edit', 'J-1');
      user.part = position;
      await user.save(values);
    };
    await fillInPart(1, entered);
    await fillInPart(0, { state: DONE });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The head was refused because P-2 was empty. Now P-2 has to be sent before the head: the head
    // would be refused again without it, and P-2 would be refused once the head is done.
    await fillInPart(2, entered);
    await user.sync();
    expect([head, ...points]).toMatchObject([{ state: DONE }, entered, entered]);
  },
);

test.each([
  { result: DONE, pictures: {} },
  { result: OPEN, pictures: { photo: 'the seal' } },
])(
  'a refused end and the point that it lacks do not wait for each other after a 503: %j',
  async ({ result, pictures }) => {
    const job: Row = { id: 'J-1', state: OPEN };
    const points = ['P-1', 'P-2'].map((id): Row => ({ id, result: OPEN, photo: null }));
    // One point with a result or a photo is enough to let the job be closed. The second case
    // enters nothing but a photo, which has to count as well.
    const check = () => {
      if (points.every((point) => point.result === OPEN && !point.photo)) throw new Refusal('A point is missing');
    };
    const state = field.code('State', { choices: [OPEN, DONE] });
    const editor = () =>
      open(details({ name: 'Job', mode: 'WRITE', fields: { state }, row: job, check, onSaved: close }));
    const fields = { result: state, photo: field.picture('Photo') };
    const pointOf = (row: Row) => details({ name: 'Point', mode: 'WRITE', fields, row, dialog: { recordId: row.id } });
    const sheet = () => open(form({ name: 'Sheet', children: points.map(pointOf), dialog: { recordId: 'J-1' } }));
    await takeOut(job, { state }, [
      fills(rowAction('edit', 'Edit', editor)),
      fills(rowAction('check', 'Check', sheet)),
    ]);
    await fillIn('edit', { state: DONE });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await fillIn('check', result === OPEN ? {} : { result }, 'J-1', pictures);
    // Now the end is refused for want of a point, and the point itself is stopped by a busy
    // server. If either waited for the other, neither would ever go. The two further runs may fail
    // or not; the job has to be done after them.
    user.server.faults.refuse('POST actions/check', 'Busy', { status: 503, times: 2 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.sync().catch(() => {});
    await user.sync().catch(() => {});
    expect(job.state).toEqual(DONE);
  },
);

test.each([
  { actionId: 'edit', isAnew: false },
  { actionId: 'addPart', isAnew: false },
  { actionId: 'edit', isAnew: true },
  { actionId: 'addPart', isAnew: true },
])(
  'a refused end, once it may go, does not close out what was refused since, nor what replaces that: %o',
  async ({ actionId, isAnew }) => {
    const job: Row = { id: 'J-1', state: OPEN, note: null, amount: null };
    const parts: Row[] = [];
    // Serves for the stored job as well as for an incoming row. The latter may have no state, as
    // that of a part, hence the optional access.
    const isDone = ({ state }: Row) => (state as typeof DONE | undefined)?.code === DONE.code;
    // The stored state is tested first, so a finished job refuses even good values. An amount
    // above 24 is refused next, and an end without a note last. The queue below meets the second
    // and third rule, and would meet the first if the end went too early.
    const check = (row: Row) => {
      if (isDone(job)) throw new Refusal('This job is finished');
      if (Number(row.amount) > 24) throw new Refusal('Too much');
      if (isDone(row) && !row.note) throw new Refusal('Add a note first');
    };
    const amount = field.integer('Amount');
    const fields = { state: field.code('State', { choices: [OPEN, DONE] }), note: field.textBlock('Note'), amount };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    // Makes a new record: the row has no real id, and saving adds it to `parts` instead of
    // changing the job. It shares the check, so a finished job takes no further parts either.
    const part = () => {
      const onSaved = (one: Row) => (parts.push(one), close());
      const row = { id: 'null', amount: null };
      return open(details({ name: 'Part', mode: 'WRITE', fields: { amount }, row, check, onSaved }));
    };
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('addPart', 'Add', part))]);
    await fillIn('edit', { state: DONE });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await fillIn('edit', { note: 'Tight' });
    await fillIn(actionId, { amount: 30 });
    // Many press "Sync" once more before they read why it has failed.
    for (let times = 0; times < 2; times++) await expect(user.sync()).rejects.toMatchObject(FAILED);
    // Anew, the entry at position 1 is removed and a good amount is entered in its place, after
    // which one run is enough. Corrected in place, the amount needs one more failing run, and the
    // user has to confirm the end by saving it.
    if (isAnew) {
      await user.manage('alias_RemoveEditedRecord', [1]);
      await fillIn(actionId, { amount: 3 });
    } else {
      await user.reopen(1);
      await user.save({ amount: 3 });
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      await user.reopen(0);
      await user.save();
    }
    await user.sync();
    expect(job).toMatchObject({ state: DONE, note: 'Tight' });
    // The last element is the part if one was added, otherwise the job. So the same line finds the
    // amount for both actions.
    expect([job, ...parts].at(-1)).toMatchObject({ amount: 3 });
  },
);

test.each([
  { what: 'of the round', isOwnRecord: false },
  { what: 'that is a record of its own', isOwnRecord: true },
  { what: 'that is a record of its own, and is made in the list of the points', isOwnRecord: true, place: 1 },
])(
  'a round is signed only after what was refused in it could be corrected, by a signature $what',
  async ({ isOwnRecord, place = 0 }) => {
    const round: Row = { id: 'R-1', state: 'Open' };
    const point: Row = { id: 'P-1', reading: 0 };
    const check = ({ reading }: Row) => {
      if (round.state === 'Signed') throw new Refusal('This round is signed');
      if (Number(reading) > 100) throw new Refusal('The scale ends at 100');
    };
    const state = { state: field.text('State') };
    const reading = { reading: field.integer('Reading') };
    // Signing closes the round in `onSaved`, whether the signature belongs to the round or becomes
    // a record of its own. This form has no check, so the server would take the signature at any
    // time; the order kept by the queue is what saves the reading.
    const signature = () => {
      const row = isOwnRecord ? { id: 'null', name: null } : round;
      const fields = { name: field.signature('Name') };
      const onSaved = () => ((round.state = 'Signed'), close());
      return open(details({ name: 'Signature', mode: 'WRITE', fields, row, onSaved }));
    };
    const editor = () =>
      open(details({ name: 'Point', mode: 'WRITE', fields: reading, row: point, check, onSaved: close }));
    const sign = fills(action('sign', 'Sign', signature));
    // The same action stands in the bar of the round, part 0, and in the list of points, part 1.
    // `place` picks the one that is used, and in both places the signature has to wait for the
    // point.
    const children = [
      details({ name: 'Round', fields: state, row: round, barActions: [sign] }),
      list({
        name: 'Points',
        fields: reading,
        offlineMode: 'IMPLICIT',
        rows: () => [point],
        actions: [fills(rowAction('edit', 'Edit', editor)), sign],
      }),
    ];
    const page = () => open(form({ name: 'Page', children, dialog: { recordId: 'R-1' } }));
    // Set up by hand and not by `takeOut`, because the scenario needs a page with a round and its
    // points. The launcher has to be in place before the user logs in and goes offline.
    user = new FieldUser();
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Round', page)];
    await user.logIn();
    await user.goOffline();
    await user.launch('Round');
    user.part = 1;
    await user.perform('edit', 'P-1');
    await user.save({ reading: 850 });
    user.part = place;
    await user.perform('sign');
    await user.save({}, { name: 'Ann' });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save({ reading: 85 });
    await user.sync();
    expect([round.state, point.reading]).toEqual(['Signed', 85]);
  },
);

test('a report is signed by "Edit" only after the hours that were refused in it could be corrected', async () => {
  const report: Row = { id: 'J-1', hours: 0, signature: null };
  const fields = { hours: field.integer('Hours'), signature: field.signature('Signature') };
  // The report is closed by its signature, which is a field of the same form as the hours. An
  // entry with nothing but a picture is thus an end as well.
  const check = ({ hours }: Row) => {
    if (report.signature) throw new Refusal('This report is signed');
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const editor = () => open(details({ name: 'Report', mode: 'WRITE', fields, row: report, check, onSaved: close }));
  await takeOut(report, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 30 });
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
  await user.save({}, { signature: 'Omar' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Of the two entries, the first holds 30 hours and the second the signature. The 3 hours must be
  // stored first, since a signed report refuses them.
  await user.reopen(0);
  await user.save({ hours: 3 });
  await user.sync();
  expect([report.hours, textOf(report.signature)]).toEqual([3, 'Omar']);
});

test.each([
  { what: 'signed', pictures: { name: 'Ann' } },
  { what: 'signed in the form of the job', formRecordId: 'J-1', pictures: { name: 'Ann' } },
  { what: 'ticked off', values: { ready: true } },
  { what: 'ticked off beside a text', values: { ready: true, text: 'Runs again' } },
])(
  'a report with an id of its own is $what only after the hours that were refused in its job could be corrected',
  async ({ formRecordId, values, pictures }) => {
    const job: Row = { id: 'J-1', hours: 0 };
    const report: Row = { id: 'S-1', name: null, ready: false, text: null };
    // Either a name or the tick closes the report. The text doesn't, so the last case shows that a
    // text beside the tick doesn't hide the end.
    const isClosed = () => report.name !== null || report.ready === true;
    const hours = { hours: field.integer('Hours') };
    const end = { name: field.signature('Name'), ready: field.boolean('Ready'), text: field.text('Text') };
    // Serves the job and the report alike, which have different ids. For the report, `row.hours`
    // is missing, `Number` makes it `NaN`, and the comparison is false. Closing the report also
    // closes the job for hours.
    const check = (row: Row) => {
      if (isClosed()) throw new Refusal('This job is closed');
      if (Number(row.hours) > 24) throw new Refusal('No day has more than 24 hours');
    };
    const editor = (name: string, fields: Fields, row: Row) =>
      details({ name, mode: 'WRITE', fields, row, check, onSaved: close, dialog: { recordId: row.id } });
    // The form names the job in one of the cases and no record in the others, while the part
    // within it names the report. The link between the two must be found either way.
    const reportForm = () =>
      form({ name: 'ReportForm', dialog: { recordId: formRecordId }, children: [editor('Report', end, report)] });
    await takeOut(job, hours, [
      fills(rowAction('edit', 'Edit', () => open(editor('Job', hours, job)))),
      fills(rowAction('report', 'Report', () => open(reportForm()))),
    ]);
    await fillIn('edit', { hours: 30 });
    await fillIn('report', values ?? {}, 'J-1', pictures);
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The refused hours are removed and typed anew, so their new entry is younger than the report.
    // It still has to be sent before it.
    await user.manage('alias_RemoveEditedRecord', [0]);
    await fillIn('edit', { hours: 3 });
    await user.sync();
    expect([job.hours, isClosed()]).toEqual([3, true]);
  },
);

test.each([
  { what: 'could be corrected' },
  { what: 'could be corrected, also by whoever opens it again for that', again: 'Sheet' },
  { what: 'could be corrected, also by whoever comes to it on another way then', again: 'Due', recordId: 'S-1' },
  { what: 'could be corrected, also by an action of the sheet', recordId: 'S-1', action: 'sign' },
  {
    what: 'could be corrected, also by whoever opens it again for a signature of its own',
    again: 'Sheet',
    recordId: 'S-1',
    isOwnRecord: true,
  },
])(
  'a sheet is signed only after all that the server has refused in its other parts $what',
  async ({ again, recordId, action: actionId, isOwnRecord }) => {
    const sheet: Row = { id: 'S-1', state: 'Open' };
    const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, reading: 0 }));
    const check = ({ reading }: Row) => {
      if (sheet.state === 'Signed') throw new Refusal('This sheet is signed');
      if (Number(reading) > 100) throw new Refusal('The scale ends at 100');
    };
    const part = (name: string, fields: Fields, row: Row) =>
      details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
    // The parts are built afresh whenever the form is opened, so they show the current readings of
    // the two points.
    const pointParts = () => points.map((point) => part('Point', { reading: field.integer('Reading') }, point));
    // The sheet is signed either by a field for its state or by a record of its own that sets the
    // state when it is saved. In the second way the entry doesn't name the sheet's state at all.
    const signature = () =>
      isOwnRecord
        ? {
            ...part('Signature', { name: field.signature('Name') }, { id: 'null', name: null }),
            onSaved: () => void (sheet.state = 'Signed'),
          }
        : part('Signature', { state: field.text('State') }, sheet);
    const sign = fills(action('sign', 'Sign', () => open({ ...signature(), onSaved: close })));
    // The points come first, so the signature is part 2, which the test relies on when it signs.
    const children = () => [...pointParts(), { ...signature(), barActions: [sign] }];
    const opened = () => open(form({ name: 'Sheet', dialog: { recordId }, children: children() }));
    const enter = (place: number, values: Record<string, string | number>) => {
      user.part = place;
      return user.save(values);
    };
    user = new FieldUser();
    user.server.acme.workbenches[0]!.launchers = ['Sheet', 'Due'].map((name) => offlineLauncher(name, opened));
    await user.logIn();
    await user.goOffline();
    await user.launch('Sheet');
    await enter(0, { reading: 850 });
    await enter(1, { reading: 700 });
    // Opens the form a second time, by the same launcher or by the other one. The signature then
    // comes from another opening than the readings, and has to wait for them all the same.
    if (again) await user.launch(again);
    user.part = 2;
    if (actionId) await user.perform(actionId);
    await (isOwnRecord ? user.save({}, { name: 'Ann' }) : user.save({ state: 'Signed' }));
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // Both points are reported with their own reason, so one refusal doesn't hide the other. The
    // signature has no refusal of its own and is marked as waiting.
    expect(await user.queuedEdits()).toMatchObject([
      { Error: 'The scale ends at 100 ' },
      { Error: 'The scale ends at 100 ' },
      { Error: WAITS },
    ]);
    // Each correction opens its own entry and chooses the part again. The signature may go after
    // both; with one reading still open it would close the sheet for the other.
    await user.reopen(0);
    await enter(0, { reading: 85 });
    await user.reopen(1);
    await enter(1, { reading: 70 });
    await user.sync();
    expect([sheet.state, ...points.map(({ reading }) => reading)]).toEqual(['Signed', 85, 70]);
  },
);

/** A job whose sheet nobody can change once it is ready. */
async function takeOutSheet() {
  // The job, the tank and the end of the sheet are three records with different ids. What ties
  // them together is the form, which is opened for J-1. The tank and the end are returned because
  // the tests look at these two rows.
  const job: Row = { id: 'J-1', hours: 0 };
  const tank: Row = { id: 'P-1', level: 0 };
  const end: Row = { id: 'S-1', ready: false };
  // Applies to the tank and to the end. The latter has no level, which `Number` turns into `NaN`,
  // so it passes as long as the sheet isn't closed.
  const check = ({ level }: Row) => {
    if (end.ready) throw new Refusal('This sheet is closed');
    if (Number(level) > 100) throw new Refusal('The scale ends at 100');
  };
  const level = { level: field.integer('Level') };
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
  // In the sheet the tank is part 0 and the end part 1.
  const children = () => [part('Tank', level, tank), part('End', { ready: field.boolean('Ready') }, end)];
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: children() }));
  const fields = { hours: field.integer('Hours') };
  const barActions = [fills(action('sheet', 'Sheet', sheet))];
  const head = () => details({ name: 'Job', fields, row: job, barActions });
  const edit = fills(rowAction('edit', 'Edit', () => open(part('TankEditor', level, tank))));
  const tanks = () =>
    list({ name: 'Tanks', fields: level, offlineMode: 'IMPLICIT', rows: () => [tank], actions: [edit] });
  // A second way to the same records: on this page, part 1 is the list in which the tank can be
  // edited by a form of its own, and the bar of part 0 opens the sheet.
  const page = () => open(form({ name: 'JobPage', dialog: { recordId: 'J-1' }, children: [head(), tanks()] }));
  await takeOut(job, fields, [shows(rowAction('open', 'Open', page)), fills(rowAction('sheet', 'Sheet', sheet))]);
  return { tank, end };
}

test.each(['in its sheet, opened again', 'in the list of its job'])(
  'a point that was refused for the moment does not undo what was entered for it since %s',
  async (place) => {
    const { tank } = await takeOutSheet();
    await fillIn('sheet', { level: 20 });
    // The newer level of 25 is entered either in the list on the job's page, by another form, or
    // in the sheet as before. The fault then strikes the older 20. After the second run the tank
    // must have 25, so the 20 may not be sent last.
    if (place === 'in the list of its job') {
      await user.launch('Jobs');
      await user.perform('open', 'J-1');
      user.part = 1;
      await user.perform('edit', 'P-1');
      await user.save({ level: 25 });
    } else await fillIn('sheet', { level: 25 });
    user.server.faults.refuse('PUT record', 'A colleague has opened this sheet');
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.sync();
    expect(tank.level).toBe(25);
  },
);

test.each(['refuse', 'cut'] as const)(
  'a reading that is corrected in its sheet, opened again, stays after another point has met the fault "%s"',
  async (fault) => {
    const points = ['P-1', 'P-2'].map((id): Row => ({ id, result: OPEN, level: 0 }));
    const fields = { result: field.code('Result', { choices: [OPEN, DONE] }), level: field.integer('Level') };
    // Both points share one view but are different records. What was entered for P-2 must not be
    // mixed up with the entry of P-1 that the fault has struck.
    const view = { persistentId: 'Point' };
    const children = () => points.map((row) => details({ name: row.id, view, mode: 'WRITE', fields, row }));
    const sheet = () => open(form({ name: 'Sheet', children: children() }));
    await takeOut({ id: 'J-1' }, {}, [fills(rowAction('sheet', 'Sheet', sheet))]);
    const enter = async (part: number, entered: Partial<Row>) => {
      await user.launch('Jobs');
      await user.perform('sheet', 'J-1');
      user.part = part;
      await user.save(entered as Parameters<FieldUser['save']>[0]);
    };
    await enter(0, { result: DONE });
    if (fault === 'cut') user.server.faults.cut('PUT record');
    else user.server.faults.refuse('PUT record', 'A colleague has opened this sheet');
    // The two faults may reject with different errors, so any rejection will do here.
    await expect(user.sync()).rejects.toBeDefined();
    // P-2 is entered twice after the fault: 44, then 4. The correction keeps the result and
    // changes the level, and 44 must not come back when P-1 is sent again.
    await enter(1, { result: DONE, level: 44 });
    await enter(1, { level: 4 });
    await user.sync();
    expect(points).toMatchObject([{ result: DONE }, { result: DONE, level: 4 }]);
  },
);

test('a point of a sheet that the user has filled in online since keeps that value, unless he sends the older one', async () => {
  const { tank } = await takeOutSheet();
  await fillIn('sheet', { level: 20 });
  await user.logIn();
  await fillIn('sheet', { level: 25 });
  await user.goOffline();
  // The queue still holds 20 from before, while the user has stored 25 online. Sync doesn't
  // overwrite the newer level but fails and asks. Saving the entry unchanged is the answer that
  // the 20 is wanted, and it is then sent.
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(tank.level).toBe(25);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(tank.level).toBe(20);
});

test('a sheet that is opened once in a list and once on a page is closed only after what was refused in it', async () => {
  const { tank, end } = await takeOutSheet();
  await fillIn('sheet', { level: 850 });
  // The first time the sheet was opened from the list of jobs, now it is opened from the bar of
  // the job's page. The way there differs, but the end has to be recognised as belonging to the
  // level of 850 that is refused.
  await user.launch('Jobs');
  await user.perform('open', 'J-1');
  await user.perform('sheet');
  user.part = 1;
  await user.save({ ready: true });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ level: 85 });
  await user.sync();
  expect([tank.level, end.ready]).toEqual([85, true]);
});

test('a sheet is closed only after the user has decided on a point that may have arrived', async () => {
  const { tank, end } = await takeOutSheet();
  await fillIn('sheet', { level: 20 });
  await user.launch('Jobs');
  await user.perform('sheet', 'J-1');
  user.part = 1;
  await user.save({ ready: true });
  // The connection breaks at the save, so the user can't tell whether the 20 has been stored.
  // Until he has decided on that, the end must wait, as a closed sheet would refuse the level if
  // it had to be sent again.
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toThrow();
  user.server.expireSessions();
  await user.logIn();
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect([tank.level, end.ready]).toEqual([20, true]);
});

test('what was refused for the moment, or has waited for that, does not undo what was entered later in another form of the job', async () => {
  const job: Row = { id: 'J-1', state: 'Open', hours: 0 };
  const fields = { state: field.text('State'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  const actions = [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('finish', 'Finish', editor))];
  await takeOut(job, fields, actions);
  await fillIn('edit', { state: 'Begun' });
  await fillIn('finish', { state: 'Done', hours: 5 });
  // The queue now holds "Begun", then "Done" with 5 hours from another form, then 6 hours. The
  // fault stops the first, and the others wait. Sent again in another order, the job could end
  // with "Begun" or with 5 hours; no check would object.
  await fillIn('edit', { hours: 6 });
  user.server.faults.refuse('PUT record', 'A colleague has opened this job');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect(job).toMatchObject({ state: 'Done', hours: 6 });
});

test('a refused signature of one job holds back no other', async () => {
  const jobs: Row[] = ['J-1', 'J-2'].map((id) => ({ id, state: 'Open' }));
  const fields = { state: field.text('State') };
  const signature = (job: Row) => {
    // Both signatures are new records with the same placeholder for an id. They can't be told
    // apart by it, only by the job for which they were opened, so the refusal for J-1 must not be
    // applied to J-2.
    const row = { id: 'null', name: null };
    const check = () => {
      if (job.id === 'J-1') throw new Refusal('Hours are missing');
    };
    const onSaved = () => ((job.state = 'Signed'), close());
    return open(
      details({ name: 'Signature', mode: 'WRITE', fields: { name: field.signature('Name') }, row, check, onSaved }),
    );
  };
  await takeOut(jobs, fields, [fills(rowAction('sign', 'Sign', signature))]);
  for (const { id } of jobs) await fillIn('sign', {}, id, { name: 'Ann' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([await user.queuedEdits(), jobs[1]]).toMatchObject([[{ Error: 'Hours are missing ' }], { state: 'Signed' }]);
});

test('a refused signature is not closed out by a "Finish" that has no entries below the data of the job', async () => {
  const job: Row = { id: 'J-1', hours: null, isFinished: false };
  const hours = { hours: field.integer('Hours') };
  const check = () => {
    if (job.isFinished) throw new Refusal('This job is finished');
    if (job.hours === null) throw new Refusal('Hours are missing');
  };
  // `more` is spread last, so it can add a check or replace the default `onSaved`, as the form of
  // "Finish" does.
  const part = (name: string, fields: Fields, row: Row, more = {}) =>
    details({ name, mode: 'WRITE', fields, row, onSaved: close, ...more });
  const data = details({ name: 'Job', fields: { id: field.text('Job', { isReadOnly: true }) }, row: job });
  // Has no fields and therefore queues no values. The part above it shows the id of the job and is
  // read-only, so the end must be recognised from an entry that is empty.
  const end = part('Finish', {}, job, { onSaved: () => ((job.isFinished = true), close()) });
  const signature = part('Signature', { name: field.signature('Name') }, { id: 'null', name: null }, { check });
  await takeOut(job, hours, [
    fills(rowAction('edit', 'Edit', () => open(part('Hours', hours, job)))),
    fills(rowAction('sign', 'Sign', () => open(signature))),
    fills(rowAction('finish', 'Finish', () => open(form({ name: 'End', children: [data, end] })))),
  ]);
  await fillIn('sign', {}, 'J-1', { name: 'Ann' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { hours: 3 });
  await user.launch('Jobs');
  await user.perform('finish', 'J-1');
  // Part 0 shows the data of the job; the end that is to be saved is part 1.
  user.part = 1;
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The hours have arrived, but the signature and the end are both still queued. The end has no
  // check, so nothing but the queue keeps it from closing the job ahead of the signature.
  expect([await user.queuedEdits(), job]).toMatchObject([[{}, {}], { hours: 3, isFinished: false }]);
});

test('a job is not closed with hours of its own while the hours booked on it are refused', async () => {
  const job: Row = { id: 'J-1', state: 'Open', hours: 0 };
  const bookings: Row[] = [];
  const fields = { state: field.text('State'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  // Guards the bookings, not the job. The 80 hours are refused, and a "Done" that went ahead would
  // make the server refuse the corrected booking too.
  const check = ({ hours }: Row) => {
    if (job.state === 'Done') throw new Refusal('This job is finished');
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const onSaved = (row: Row) => void bookings.push(row);
  const booking = () => {
    const row = { id: 'null', hours: null };
    return open(details({ name: 'Booking', mode: 'WRITE', fields: { hours: fields.hours }, row, check, onSaved }));
  };
  const actions = [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('book', 'Book', booking))];
  await takeOut(job, fields, actions);
  // String keys keep the order in which they are written, so the booking is queued before the end.
  // The end also has a field named `hours`, with a good value, but that belongs to the job and
  // doesn't correct the booking.
  for (const [action, values] of Object.entries({ book: { hours: 80 }, edit: { state: 'Done', hours: 8 } })) {
    await user.launch('Jobs');
    await user.perform(action, 'J-1');
    await user.save(values);
  }
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 8 });
  await user.sync();
  expect([job, bookings]).toMatchObject([{ state: 'Done' }, [{ hours: 8 }]]);
});

test('a booking arrives whole, though the one before it was refused and corrected since', async () => {
  const bookings: Row[] = [];
  const fields = { kind: field.code('Kind', { choices: [SEAL, VALVE] }), hours: field.integer('Hours') };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const booking = () => {
    // The next number is given at once, so only the form tells that this is a new record.
    const row = { id: `B-${bookings.length + 1}`, kind: SEAL, hours: null };
    const onSaved = (one: Row) => (bookings.push(one), close());
    // The part names no record, while the form around it has the id "null". As the row already
    // carries a number, such as B-1 while nothing is booked, that number must not be taken for an
    // existing record.
    const dialog = { recordId: undefined };
    const child = details({ name: 'Booking', mode: 'WRITE', fields, row, check, onSaved, dialog });
    return open(form({ name: 'Bookings', dialog: { recordId: 'null' }, children: [child] }));
  };
  await takeOut({ id: 'J-1', hours: 0 }, { hours: fields.hours }, [fills(rowAction('book', 'Book', booking))]);
  await fillIn('book', { hours: 80 });
  // While the first booking is unsent, this one is offered the same number, B-1. It must not count
  // as a correction of the 80 hours: two bookings are expected, the second with both its kind and
  // its 2 hours.
  await fillIn('book', { kind: VALVE, hours: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 8 });
  await user.sync();
  expect(bookings).toMatchObject([{ hours: 8 }, { kind: VALVE, hours: 2 }]);
});

test('a report that was refused asks before it puts its older number over that of the next one', async () => {
  const { job } = await takeOutJobWithParts();
  for (const km of [10, 20]) await fillIn('report', { km });
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The user sends the report of 20 kilometres although the one before it is refused. The second
  // fault then strikes again, so the older report is left over while the newer number is stored.
  await user.reopen(1);
  await user.save();
  user.server.faults.refuse('PUT record', 'Locked');
  for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The job has 20, and the report of 10 stays in the queue with a message that the value was
  // changed online. It isn't sent silently after the 20, which would put the older number back.
  expect([await user.queuedEdits(), job]).toMatchObject([
    [{ km: 10, Error: expect.stringContaining('changed online') }],
    { km: 20 },
  ]);
});

/** A job with a sheet of two points. */
async function takeOutJobWithSheet() {
  // The two points are alike but for their ids, so an entry has to be matched to its own point.
  // The rows are returned for the expectations.
  const fields = { reading: field.integer('Reading'), result: field.text('Result'), photo: field.picture('Photo') };
  const points = ['1', '2'].map((id): Row => ({ id, reading: null, result: null, photo: null }));
  // A reading of 99 still passes and 700 doesn't. A photo without a result is refused as well, so
  // the photo and the result have to arrive in one save.
  const check = ({ reading, result, photo }: Row) => {
    if (Number(reading) > 99) throw new Refusal('Too high');
    if (photo && !result) throw new Refusal('What does it show?');
  };
  const point = (row: Row) => details({ name: 'Point', mode: 'WRITE', fields, row, check });
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: points.map(point) }));
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction('sheet', 'Sheet', sheet))]);
  return points;
}

test('a refused reading that is corrected in its sheet goes with the photo and result that were saved with it', async () => {
  const points = await takeOutJobWithSheet();
  await fillIn('sheet', { reading: 700, result: 'Worn' }, 'J-1', { photo: 'a seal' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('sheet', { reading: 70 });
  // One entry is left: the new reading has replaced the 700, and the result that was saved with it
  // is kept. The photo isn't repeated by the user either and must still arrive with it.
  expect(await user.queuedEdits()).toMatchObject([{ reading: 70, result: 'Worn' }]);
  await user.sync();
  expect(points).toMatchObject([{ reading: 70, result: 'Worn' }, { reading: null }]);
  expect(textOf(points[0]!.photo)).toBe('a seal');
});

test.each([
  { at: 'a wrong reading', first: { reading: 700, result: 'Worn' }, next: { reading: 70 } },
  { at: 'a missing result', first: { reading: 70 }, next: { result: 'Worn' } },
])('$at that the user notices in the sheet before "Sync" holds up nothing', async ({ first, next }) => {
  const points = await takeOutJobWithSheet();
  await fillIn('sheet', first, 'J-1', { photo: 'a seal' });
  await fillIn('sheet', next);
  // This run may not fail. Sent one after the other, the first entry would be refused, for 700 or
  // for a photo without a result, so the two have to be joined before they are sent.
  await user.sync();
  expect(points[0]).toMatchObject({ reading: 70, result: 'Worn' });
  expect(textOf(points[0]!.photo)).toBe('a seal');
});

test('a refused reading does not give way to that of the next day', async () => {
  await takeOutJobWithSheet();
  await fillIn('sheet', { reading: 700 });
  // Moves `Date.now` ahead by a day for one entry; the argument is worked out while the spy still
  // passes on the real time. The clock is restored before the sync.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000);
  await fillIn('sheet', { reading: 71 });
  clock.mockRestore();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Both readings are kept, since the one of the next day is a measurement of its own and no
  // correction of the 700.
  expect(await user.queuedEdits()).toMatchObject([{ reading: 700 }, { reading: 71 }]);
});

test.each([
  { correctedOn: '2026-01-05', queued: [{ reading: 71 }] },
  { correctedOn: '2026-01-06', queued: [{ reading: 700 }, { reading: 71 }] },
])('a refused reading of 2026-01-05 is kept beside that of the next day: $correctedOn', async (story) => {
  const points = ['1', '2'].map((id): Row => ({ id, reading: null }));
  const fields = { reading: field.integer('Reading'), day: field.date('Day') };
  const check = ({ reading }: Row) => {
    if (Number(reading) > 99) throw new Refusal('Too high');
  };
  const point = (row: Row) =>
    details({ name: 'Point', mode: 'WRITE', fields, row: { ...row, day: toDateText(new Date()) }, check });
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: points.map(point) }));
  goTo('2026-01-05T07:10');
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction('sheet', 'Sheet', sheet))]);
  await fillIn('sheet', { reading: 700 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  goTo(`${story.correctedOn}T18:10`);
  await fillIn('sheet', { reading: 71 });
  jest.useRealTimers();
  expect(await user.queuedEdits()).toMatchObject(story.queued);
});

test.each([
  { since: 'another reading was entered in the list', isReadAnew: true, reading: 700 },
  { since: 'the office has taken a photo', isReadAnew: false, reading: 7 },
])('a reading that is corrected in its sheet replaces nothing untold where $since', async ({ isReadAnew, reading }) => {
  const fields = { reading: field.integer('Reading'), photo: field.picture('Photo') };
  const machines = ['M-1', 'M-2'].map((id): Row => ({ id, reading: null, photo: null }));
  const check = (row: Row) => {
    if (Number(row.reading) > 99) throw new Refusal('Too high');
  };
  const editor = (row: Row) => details({ name: 'Machine', mode: 'WRITE', fields, row, check });
  const round = () => open(form({ name: 'Round', children: machines.map(editor) }));
  const edit = rowAction('edit', 'Edit', (row) => open(editor(row)));
  await takeOut(machines, fields, [fills(rowAction('round', 'Round', round)), fills(edit)]);
  await fillIn('round', { reading }, 'M-1', { photo: 'mine' });
  // Stands for the office, which stores a photo after the user has downloaded the machine without
  // one. In this case the reading of 7 is within the limit, so the run fails over the two photos
  // and not over a refusal.
  if (!isReadAnew) machines[0]!.photo = Content.ofText('theirs', 'image/png');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Sets 40 in a form other than that of the round. The 50 below would thus replace not just the
  // refused 700 but also a reading entered in between.
  if (isReadAnew) await fillIn('edit', { reading: 40 }, 'M-1');
  await fillIn('round', { reading: 50 }, 'M-1');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The run above has failed again and nothing was stored: the reading is still empty, and the
  // office's photo, where there is one, hasn't been replaced.
  expect([machines[0]!.reading, textOf(machines[0]!.photo)]).toEqual([null, isReadAnew ? null : 'theirs']);
});

test('a refused time shows in its entry, also where a later one has the same minutes', async () => {
  const job: Row = { id: 'J-1', begin: null };
  const fields = { begin: field.time('Begin') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const begin of ['01:00:00', '07:00:00']) await fillIn('edit', { begin });
  await user.reopen(0);
  // The entry has to show its own time and not the later 07:00. Comparing the text demands that
  // the record holds this one value and nothing else, which `toMatchObject` would let pass.
  expect(JSON.stringify(await user.record())).toBe('{"begin":"01:00:00"}');
});

test('a reading that is corrected in the sheet of its job gives way to no older one of its round', async () => {
  const fields = { reading: field.integer('Reading') };
  const points = ['1', '2'].map((id): Row => ({ id, reading: null }));
  const check = ({ reading }: Row) => {
    if (Number(reading) > 99) throw new Refusal('Too high');
  };
  const point = (row: Row) => details({ name: 'Point', mode: 'WRITE', fields, row, check });
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: points.map(point) }));
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction('sheet', 'Sheet', sheet))]);
  // The same sheet gets a second launcher after the user has set out, so he has to log in and
  // download again before he can open it offline.
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Round', sheet));
  await user.logIn();
  await user.download();
  await user.goOffline();
  await fillIn('sheet', { reading: 700 });
  await user.launch('Round');
  await user.save({ reading: 40 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // The queue holds the refused 700 from the job and a 40 entered later in the round. If the 50
  // simply took the place of the 700, the older 40 would be sent after it and win. So the run
  // fails again, and no reading is stored.
  await fillIn('sheet', { reading: 50 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(points).toMatchObject([{ reading: null }, { reading: null }]);
});
