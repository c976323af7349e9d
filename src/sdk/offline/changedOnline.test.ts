/*
 * Checks what "Sync" does with an offline entry when the same record has been changed elsewhere in
 * the meantime: by the user online, by a colleague, or by the server itself. Most tests fill in a
 * form offline, log in or change the server's data directly, go offline again, and then sync. A
 * conflict makes sync() reject with FAILED and leaves the entry waiting; reopening and saving it
 * is the user's consent to send the older value. What was overwritten without asking is looked up
 * in status(), under names that begin with "replaced." or "suggested.". The variable user is
 * shared and set anew for each test.
 */
import { goTo } from '@test/time/goTo';
import type { QueryDialog } from '@/sdk';
import { toDateText } from '@/sdk/models/values/dateTexts';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { leaveOutDateFormats } from '@test/offline/leaveOutDateFormats';
import {
  BEGUN,
  DONE,
  FAILED,
  fillInAs,
  OPEN,
  SEAL,
  setOutWithFindings,
  setOutWithJobs,
  VALVE,
  WEAR,
} from '@test/offline/jobs';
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
  refresh,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../../../sample-server/declare';

let user: FieldUser;
/**
 * Replaces the user that beforeEach() has set out. void turns the assignment into undefined, so
 * that nobody relies on a result.
 */
const takeOut = async (...jobs: Parameters<typeof setOutWithJobs>) => void (user = await setOutWithJobs(...jobs));
/**
 * Gets a function instead of the user, because the variable is still empty at this point and is
 * assigned anew for each test.
 */
const fillIn = fillInAs(() => user);

// Runs ahead of all tests, also of those that then put a user of their own in its place.
beforeEach(async () => {
  user = await setOutWithFindings();
});

describe('a row that the user has edited online since', () => {
  // Reads what the server holds, not what the device shows.
  const saved = () => [user.data.repairs[0]!.note, user.data.repairs[0]!.hours];

  // Leaves an edit with a note and hours waiting, then opens the same repair online. The tests
  // below go on from there, so whatever they edit before goOffline() is newer than 'Half done' and
  // 7.
  beforeEach(async () => {
    await user.edit({ note: 'Half done', hours: 7 });
    await user.restart();
    await user.logIn();
    await user.openRepair('R-1');
  });

  // Only the note was changed online, so only the note is held back: the 7 hours arrive with the
  // first "Sync". What is left of the entry is its note with the reason. The colleague's addition
  // means that the server's note equals neither the waiting value nor the one the user saved
  // online.
  test('keeps what was saved there, unless the user sends the older value all the same', async () => {
    await user.edit({ note: 'All done' });
    // A colleague adds to it.
    user.data.repairs[0]!.note = 'All done and dry';
    await user.goOffline();
    // The second finds nothing new.
    for (let tries = 0; tries < 2; tries++) await expect(user.sync()).rejects.toMatchObject(FAILED);
    const reason = expect.stringMatching(/^This has been changed online, too\./);
    // hours is missing from the waiting entry because it has been sent; only the field in conflict
    // stays.
    expect([saved(), await user.queuedEdits()]).toEqual([
      ['All done and dry', 7],
      [{ note: 'Half done', Error: reason }],
    ]);
    // Saving the reopened entry without a change is enough as consent. After that the older note
    // replaces the newer one.
    await user.reopen(0);
    await user.save();
    await user.sync();
    expect(saved()).toEqual(['Half done', 7]);
  });

  // The server's value differs from what the user typed online: 'All done' is stored as 'ALL
  // DONE', and 5.26 as 5.3. Comparing the two for equality would miss that the field was saved
  // online, and the older value would go through.
  test.each<{ values: Partial<Row>; stored: Partial<Row> }>([
    { values: { note: 'All done' }, stored: { note: 'ALL DONE', hours: 7 } },
    { values: { hours: 5.26 }, stored: { note: 'Half done', hours: 5.3 } },
  ])('keeps it also as a server has it that tidies what it stores: $stored', async ({ values, stored }) => {
    await user.edit(values);
    // Gives the field that was not edited online a value other than the waiting one, so that the
    // expectation also proves that it was sent. In the first case hours goes from 5 to 7; in the
    // second the note goes from 'Seal drips' to 'Half done'.
    Object.assign(user.data.repairs[0]!, { ...stored, ...(values.note ? { hours: 5 } : { note: 'Seal drips' }) });
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(user.data.repairs[0]).toMatchObject(stored);
  });

  // Reading the record fails, so its present note cannot be compared. The note from online has to
  // stay even so, and the hours still go.
  test.each([403, 404, 502])("keeps it also when a proxy's %i takes the place of the record", async (status) => {
    await user.edit({ note: 'All done' });
    await user.goOffline();
    user.server.faults.refuse('GET record', 'No', { status });
    // Either outcome of sync() will do here; what counts is that the server's values hold after a
    // second try, too.
    for (let tries = 0; tries < 2; tries++) await user.sync().catch(() => {});
    expect(saved()).toEqual(['All done', 7]);
  });

  // Correcting the hours to 8 must not pass for consent to the older note, which the user left
  // alone. The entry is at position 2, as others wait ahead of it before the first "Sync".
  test('keeps it also when another field of what waits is corrected', async () => {
    await user.edit({ note: 'All done' });
    await user.goOffline();
    await user.reopen(2);
    await user.save({ hours: 8 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(saved()).toEqual(['All done', 8]);
  });

  // Neither case leaves a newer value on the server: the first edit is refused as a whole, and the
  // second differs from 'Half done' by a space at its end. So the waiting entry goes without a
  // question.
  test.each([
    { change: 'that was refused', values: { note: 'All done', hours: 25 } },
    { change: 'to the same words', values: { note: 'Half done ' } },
  ])('gets all that waits after a change $change', async ({ values }) => {
    // The refusal in the first case is expected and must not end the test.
    await user.edit(values).catch(() => {});
    await user.goOffline();
    await user.sync();
    expect(saved()).toEqual(['Half done', 7]);
  });
});

// The hours were entered with the older photo but not changed online, so they go at once, and only
// the photo waits. After reopening and saving, 'before' replaces 'after'.
test('a photo that the user has taken online since stays, and what waited with the older one goes', async () => {
  await user.edit({ hours: 7 }, { photo: 'before' });
  await user.restart();
  await user.logIn();
  await user.openRepair('R-1');
  await user.edit({}, { photo: 'after' });
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const stored = () => user.data.repairs.slice(0, 1).map(({ hours, photo }) => [hours, textOf(photo)]);
  expect(stored()).toEqual([[7, 'after']]);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(stored()).toEqual([[7, 'before']]);
});

// Count and date belong together, so sending a part of the older count would pair its date with
// another number. The record may be named by the part or only by the form around it, and both must
// be recognised as A-1.
test.each([
  { told: 'its part of the form', recordId: 'A-1', isCut: false },
  { told: 'only the form', recordId: undefined, isCut: false },
  // The form that "Sync" has opened before still shows the count of then.
  { told: 'its part of the form', recordId: 'A-1', isCut: true },
  { told: 'only the form', recordId: undefined, isCut: true },
])(
  'a count taken anew online since overtakes the older one whole, where $told names the record (cut before: $isCut)',
  async ({ recordId, isCut }) => {
    user = new FieldUser();
    const item: Row = { id: 'A-1', counted: 5, on: '2026-01-02' };
    const fields = { counted: field.integer('Counted'), on: field.date('On') };
    const onSaved = (row: Row) => (Object.assign(item, row), close());
    const count = () => {
      // The form proposes today instead of the stored date, so its row differs from the item even
      // before anybody types.
      const row = { ...item, on: toDateText(new Date()) };
      const part = details({ name: 'Count', mode: 'WRITE', fields, row, onSaved, dialog: { recordId } });
      return open(form({ name: 'CountForm', dialog: { recordId: 'A-1' }, children: [part] }));
    };
    const actions = [fills(rowAction('count', 'Count', count))];
    const items = () => list({ name: 'Items', fields, offlineMode: 'IMPLICIT', rows: () => [item], actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Items', () => open(items()))];
    await user.logIn();
    await user.download();
    await user.goOffline();
    // The first round, with 7, is entered offline; it ends with a login, so the second round, with
    // 8, is saved online.
    for (const counted of [7, 8]) {
      await user.launch('Items');
      await user.perform('count', 'A-1');
      await user.save({ counted });
      // Cuts the write, but not the opening of the form, so the device has by then seen a form
      // with the count of that time. This must not count as the latest state once 8 is saved.
      if (isCut && counted === 7) {
        user.server.faults.cut('PUT record');
        await expect(user.sync()).rejects.toThrow('Network');
      }
      await user.restart();
      await user.logIn();
    }
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    const reason = expect.stringMatching(/^This has been changed online, too\. Remove it here/);
    // The 7 waits as a whole, with a reason that tells the user to remove it, and the 8 stays.
    expect([item.counted, await user.queuedEdits()]).toMatchObject([8, [{ counted: 7, Error: reason }]]);
  },
);

// A point is numbered within its sheet, so S-1 and S-2 both have a point 1. The photo saved online
// for S-2 must not be taken for a newer one of S-1. The order varies: the entry for S-1 is made
// before that, or only afterwards.
test.each([true, false])(
  'a first photo goes, though a point of that number in another sheet has got one online (waiting by then: %s)',
  async (isWaiting) => {
    const sheets: Row[] = ['S-1', 'S-2'].map((id) => ({ id, photo: null }));
    const point = (sheet: Row) => {
      const onSaved = ({ photo }: Row) => ((sheet.photo = photo!), close());
      // The same id for each sheet, on purpose: the id of the record alone cannot tell the two
      // points apart.
      const row = { id: '1', photo: sheet.photo! };
      return open(details({ name: 'Point', mode: 'WRITE', fields: { photo: field.picture('Photo') }, row, onSaved }));
    };
    await takeOut(sheets, {}, [fills(rowAction('point', 'Point', point))]);
    if (isWaiting) await fillIn('point', {}, 'S-1', { photo: 'rust' });
    await user.restart();
    await user.logIn();
    await fillIn('point', {}, 'S-2', { photo: 'paint' });
    await user.goOffline();
    if (!isWaiting) await fillIn('point', {}, 'S-1', { photo: 'rust' });
    await user.sync();
    expect(sheets.map(({ photo }) => textOf(photo))).toEqual(['rust', 'paint']);
  },
);

// The older report has 38, 70 and Light, the one saved online 39 and Full. The reopened form shows
// 39, 70 and Full: the newer values where there are any, and the pulse from the older report,
// which nobody has entered since.
test('what was saved online since shows where a part of an older report is to be put together', async () => {
  user = new FieldUser();
  const patient: Row = { id: 'P-1', temperature: null, pulse: null, diet: null };
  const diets = [code('L', 'Light'), code('F', 'Full')];
  const fields = {
    temperature: field.integer('Temperature'),
    pulse: field.integer('Pulse'),
    diet: field.code('Diet', { choices: diets }),
  };
  const dialog = { recordId: 'P-1' };
  const round = () => open(details({ name: 'Round', mode: 'WRITE', fields, row: patient, onSaved: close, dialog }));
  const actions = [fills(rowAction('round', 'Round', round))];
  const ward = () => list({ name: 'Ward', fields, offlineMode: 'IMPLICIT', rows: () => [patient], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Ward', () => open(ward()))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  // The first values are entered offline. The login at the end of the round makes the second ones
  // an online entry.
  for (const values of [
    { temperature: 38, pulse: 70, diet: diets[0]! },
    { temperature: 39, diet: diets[1]! },
  ]) {
    await user.launch('Ward');
    await user.perform('round', 'P-1');
    await user.save(values);
    await user.restart();
    await user.logIn();
  }
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  expect(await user.record()).toMatchObject({ temperature: 39, pulse: 70, diet: diets[1] });
  // Nothing is changed in the form, so what it showed is what has to be stored.
  await user.save();
  await user.sync();
  expect(patient).toMatchObject({ temperature: 39, pulse: 70, diet: diets[1] });
});

// The form proposes the current day, so opening it anew on 6 January would date the older report
// wrongly. The first report is made on the 5th and lacks its cause; the second is made on the 6th
// and gets through first. The older one arrives last and must still say the 5th.
test('a report that is asked about keeps the day on which it was filled in', async () => {
  user = new FieldUser();
  const reports: Row[] = [];
  const fields = { on: field.date('On'), hours: field.integer('Hours'), cause: field.text('Cause') };
  const onSaved = (row: Row) => {
    // Refuses the first report, which has hours only, and so keeps it waiting beyond its day.
    if (!row.cause) throw new Refusal('Cause is missing.');
    reports.push({ ...row });
    return close();
  };
  const report = () => {
    const row = { id: 'J-1', on: toDateText(new Date()), hours: null, cause: null };
    return open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved, dialog: { recordId: 'J-1' } }));
  };
  const actions = [fills(rowAction('report', 'Report', report))];
  const jobs = () => list({ name: 'Jobs', fields: {}, offlineMode: 'IMPLICIT', rows: () => [{ id: 'J-1' }], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  goTo('2026-01-05T07:40');
  await user.logIn();
  await user.download();
  await user.goOffline();
  await fillIn('report', { hours: 5 });
  goTo('2026-01-06T10:03');
  await fillIn('report', { hours: 3, cause: 'Wear' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Position 1 is the later report; the one without a cause is still ahead of it.
  await user.reopen(1);
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // Adding the cause does not settle it yet: the next "Sync" fails again, and the report goes only
  // after it has been saved once more.
  await user.save({ cause: 'Seal' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  // Comes before the expectation, so that a mismatch there does not leave the clock of this test
  // to the next one.
  jest.useRealTimers();
  expect(reports).toMatchObject([
    { on: '2026-01-06', hours: 3 },
    { on: '2026-01-05', hours: 5 },
  ]);
});

// Consent holds for what the user was asked about, not for what comes later. The waiting 7 is
// saved again after 8 was entered online, and once more after 9, and both times it is held back.
// Only when nothing new has been saved online since the question does it replace the 9.
test.each(['hours', 'photo'])(
  'whoever lets older %s go replaces nothing that he has saved online since he was asked',
  async (name) => {
    const job: Row = { id: 'J-1', hours: '1', photo: null };
    const fields = { hours: field.text('Hours'), photo: field.picture('Photo') };
    const opens = () =>
      open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
    const actions = ['edit', 'report'].map((id) => fills(rowAction(id, id, opens)));
    await takeOut(job, fields, actions);
    // A photo is handed over apart from the values, hence the two ways to fill in the same form.
    const enter = (way: string, value: string) =>
      name === 'photo' ? fillIn(way, {}, 'J-1', { photo: value }) : fillIn(way, { [name]: value });
    const stored = () => (name === 'photo' ? textOf(job.photo) : job[name]);
    const letGo = async () => {
      await user.reopen(0);
      await user.save();
    };
    await enter('report', '7');
    // In the second round the user has already been asked because of the 8. The 9 comes after
    // that, so saving the entry again must not cover it.
    for (const newer of ['8', '9']) {
      await user.logIn();
      await enter('edit', newer);
      await user.goOffline();
      await letGo();
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      expect(stored()).toBe(newer);
    }
    await letGo();
    await user.sync();
    expect(stored()).toBe('7');
  },
);

// The download is older than 'the damage', so the offline form could not show which photo it would
// replace. That calls for a question. The third photo, 'the clean pump', goes without one, because
// by then the photo it replaces has shown offline.
test('a photo that was taken online after the download is not replaced by a later one before the user is asked', async () => {
  await user.restart();
  await user.logIn();
  await user.openRepair('R-1');
  await user.edit({}, { photo: 'the damage' });
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({}, { photo: 'the repair' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(textOf(user.data.repairs[0]!.photo)).toBe('the damage');
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(textOf(user.data.repairs[0]!.photo)).toBe('the repair');
  // That one shows now.
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({}, { photo: 'the clean pump' });
  await user.sync();
  expect(textOf(user.data.repairs[0]!.photo)).toBe('the clean pump');
});

// Two photos of one job wait. If the answer to the first write is lost, the server holds 'the
// damage' from this very user, and 'the repair' may replace it without a question. If a
// colleague's photo is there instead, it stays until the user has saved the entries again.
test.each([
  { way: 'edit', isOfColleague: true },
  { way: 'report', isOfColleague: true },
  { way: 'edit', isOfColleague: false },
  { way: 'edit', isOfColleague: true, before: 'the new pump' },
  { way: 'report', isOfColleague: true, before: 'the new pump' },
  { way: 'edit', isOfColleague: false, before: 'the new pump' },
])(
  "a photo that is there by now is replaced at once only if it is the user's own: $way, $isOfColleague, $before",
  async ({ way, isOfColleague, before }) => {
    const job: Row = { id: 'J-1', photo: before ? Content.ofText(before, 'image/png') : null };
    const fields = { photo: field.picture('Photo') };
    const opens = () =>
      open(details({ name: way, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
    await takeOut(job, fields, [fills(rowAction(way, way, opens))]);
    for (const photo of ['the damage', 'the repair']) await fillIn(way, {}, 'J-1', { photo });
    if (!isOfColleague) {
      // The write arrives but its answer does not, so the app cannot know that the photo on the
      // server is its own.
      user.server.faults.lose('PUT record');
      await expect(user.sync()).rejects.toBeTruthy();
    } else {
      job.photo = Content.ofText("the colleague's", 'image/png');
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      expect(textOf(job.photo)).toBe("the colleague's");
      // The positions come from the list as it was after the failed "Sync"; saving an entry again
      // keeps it in its place, so they stay valid during the loop.
      for (const at of (await user.queuedEdits()).keys()) {
        await user.reopen(at);
        await user.save();
      }
    }
    await user.sync();
    expect(textOf(job.photo)).toBe('the repair');
  },
);

// The server stores 'small: the damage' for 'the damage', so the photo found there is never the
// one that was sent. It must still count as the user's own and give way to 'the repair'. A photo
// that a colleague puts there after that "Sync" must not.
test.each([
  { way: 'edit', before: null },
  { way: 'edit', before: 'the new pump' },
  { way: 'edit', before: null, isOfColleague: true },
  { way: 'report', before: 'the new pump', isOfColleague: true },
])(
  'after a "Sync" a photo is a colleague\'s, and not the user\'s own that the server has made smaller: %j',
  async ({ way, before, isOfColleague }) => {
    const job: Row = { id: 'J-1', photo: before && Content.ofText(before, 'image/png') };
    const onSaved = () => {
      // The new photo is already in job.photo when onSaved() runs, so this changes what has just
      // been saved.
      job.photo = Content.ofText(`small: ${textOf(job.photo)}`, 'image/png');
      return close();
    };
    const fields = { photo: field.picture('Photo') };
    const opens = () =>
      open(details({ name: way, mode: 'WRITE', fields, row: job, onSaved, dialog: { recordId: 'J-1' } }));
    await takeOut(job, fields, [fills(rowAction(way, way, opens))]);
    await fillIn(way, {}, 'J-1', { photo: 'the damage' });
    await user.sync();
    await user.goOffline();
    await fillIn(way, {}, 'J-1', { photo: 'the repair' });
    if (isOfColleague) job.photo = Content.ofText("the colleague's", 'image/png');
    // Not awaited at once, as the case decides whether it has to fail or to succeed.
    const synchronizing = user.sync();
    await (isOfColleague ? expect(synchronizing).rejects.toMatchObject(FAILED) : synchronizing);
    expect(textOf(job.photo)).toBe(isOfColleague ? "the colleague's" : 'small: the repair');
  },
);

// Both jobs lead to a list of machines with the id Pump. If it is one pump, the second list was
// loaded before 'the leak' was taken and does not show it, so 'the rust' must wait for consent
// while its hours go. If they are two pumps with the same id, each gets its own photo and nothing
// is asked.
test.each([
  { isSentBefore: false, before: null },
  { isSentBefore: false, before: 'the new pump' },
  { isSentBefore: true, before: null },
  { isSentBefore: true, before: 'the new pump' },
  { isSentBefore: false, before: null, isOther: true },
  { isSentBefore: true, before: 'the new pump', isOther: true },
])(
  "an own photo that a machine's list behind another job lacks is not replaced before the user is asked: %j",
  async ({ isSentBefore, before, isOther }) => {
    const photo = before && Content.ofText(before, 'image/png');
    const pump: Row = { id: 'Pump', hours: 0, photo };
    // Two vans may call their stocks by the number of the material.
    const second: Row = isOther ? { ...pump } : pump;
    const fields = { hours: field.integer('Hours'), photo: field.picture('Photo') };
    const listOf = (rows: Row[]) => {
      const editor = (row: Row) => open(details({ name: 'Machine', mode: 'WRITE', fields, row }));
      const actions = [fills(rowAction('edit', 'Edit', editor))];
      return open(list({ name: 'Machines', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions }));
    };
    const machines = ({ id }: Row) => listOf([id === 'J-1' ? pump : second]);
    await takeOut([{ id: 'J-1' }, { id: 'J-2' }], {}, [shows(rowAction('machines', 'Machines', machines))]);
    const fillInAt = async (jobId: string, hours: number, taken: string) => {
      await user.launch('Jobs');
      await user.perform('machines', jobId);
      await user.perform('edit', 'Pump');
      await user.save({ hours }, { photo: taken });
    };
    await fillInAt('J-1', 1, 'the leak');
    if (isSentBefore) {
      await user.sync();
      await user.goOffline();
    }
    await fillInAt('J-2', 2, 'the rust');
    if (!isOther) {
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      // The 2 hours have been sent although the photo of the same entry is held back.
      expect([textOf(pump.photo), pump.hours]).toEqual(['the leak', 2]);
      await user.reopen(0);
      await user.save();
    }
    await user.sync();
    // One shared pump ends with the later photo twice; two pumps keep 'the leak' and 'the rust'
    // apart.
    expect([pump, second].map((one) => textOf(one.photo))).toEqual([isOther ? 'the leak' : 'the rust', 'the rust']);
  },
);

// The second photo was taken while the list showed the first, so the user knew what it would
// replace. That has to be remembered with the entry, since the row is taken out of the briefcase
// before "Sync" and a later download no longer has it to compare with.
test('a photo replaces the one that its list has shown, also where the next download lacks the row', async () => {
  await user.edit({}, { photo: 'the damage' });
  await user.launch('Repairs');
  await user.perform('edit', 'R-1');
  await user.save({}, { photo: 'the repair' });
  await user.restart();
  await user.logIn();
  await user.launch('Repairs');
  await user.perform('alias_RemoveFromBriefcase', 'R-1');
  await user.goOffline();
  await user.sync();
  expect(textOf(user.data.repairs[0]!.photo)).toBe('the repair');
});

// Photo and report belong to the same job. The photo is written, then the report gets a 502, which
// leaves open whether it has arrived. The next "Sync" has to send it again, and must not be put
// off by the job having changed through its own photo.
test('a report in doubt goes again though a photo of its job has gone, where only one form of that stays open', async () => {
  const job: Row = { id: 'J-1', photo: null, hours: 0 };
  const fields = { photo: field.picture('Photo'), hours: field.integer('Hours') };
  const opens = () => {
    // Closes any open form of the job in all sessions before a new one opens, so an app that still
    // counts on an earlier form finds it gone.
    for (const session of user.server.sessions)
      for (const { id, declared } of session.dialogs.values()) if (declared.name === 'Job') session.close(id);
    const dialog = { recordId: 'J-1' };
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close, dialog }));
  };
  await takeOut(
    job,
    fields,
    ['edit', 'report'].map((name) => fills(rowAction(name, name, opens))),
  );
  await fillIn('edit', {}, 'J-1', { photo: 'the leak' });
  await fillIn('report', { hours: 5 });
  // skip lets the photo's write through and refuses the one after it, which is the report's.
  user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502, skip: 1 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect([textOf(job.photo), job.hours]).toEqual(['the leak', 5]);
});

// "Sync" gives up waiting for a slow answer, which then brings a form that nobody closes. The
// order matters: sync() has to be over before release(), or the answer would not be late.
test('after a "Sync" no form stays open that a slow line brings late', async () => {
  const job: Row = { id: 'J-1', photo: null };
  const fields = { photo: field.picture('Photo') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', {}, 'J-1', { photo: 'the leak' });
  // With advanceTimers the fake clock also runs on by itself with real time, so code that waits
  // for timers does not stall between the steps.
  jest.useFakeTimers({ advanceTimers: true });
  const release = user.server.faults.hold('POST actions/Jobs', { skip: 1 });
  const synchronizing = user.sync();
  // Waits until the request that is held back has gone out before the long wait begins.
  while (user.server.requests('POST actions/Jobs').length < 3) await jest.advanceTimersByTimeAsync(10);
  await jest.advanceTimersByTimeAsync(15_000);
  await synchronizing;
  release();
  // Leaves time for the late form to arrive and to be closed.
  await jest.advanceTimersByTimeAsync(100);
  jest.useRealTimers();
  expect(user.server.openDialogs).toEqual([]);
});

// After the lost answer the server holds the note, 2 hours and 'the wrong pump', all from this
// user. Removing the entry also removes what waited, but not the knowledge that these values are
// his own. The new entry therefore replaces them without a question, and none is told as replaced.
test.each(['edit', 'report'])(
  "what has arrived unseen is no colleague's once it is removed and entered anew: %s",
  async (way) => {
    const job: Row = { id: 'J-1', photo: null, note: 'Ate.', hours: 0 };
    const fields = { photo: field.picture('Photo'), note: field.textBlock('Note'), hours: field.integer('Hours') };
    const opens = () =>
      open(details({ name: way, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
    await takeOut(job, fields, [fills(rowAction(way, way, opens))]);
    const note = 'Ate. Drank 200 ml.';
    await fillIn(way, { note, hours: 2 }, 'J-1', { photo: 'the wrong pump' });
    user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toBeTruthy();
    await user.manage('alias_RemoveEditedRecord', [0]);
    await fillIn(way, { note, hours: 3 }, 'J-1', { photo: 'the pump' });
    await user.sync();
    expect({ ...job, photo: textOf(job.photo) }).toMatchObject({ note, hours: 3, photo: 'the pump' });
    expect(Object.keys(await user.status()).filter((name) => name.startsWith('replaced'))).toEqual([]);
  },
);

// Opening the record, its picture and its steps online changes nothing. Looking must not be
// mistaken for saving, so 'after' goes at once.
test('a photo goes also when the user has looked at the record online since', async () => {
  // Gives R-1 a photo on the server, which the download then brings, so the offline form shows the
  // one that will be replaced.
  user.data.repairs[0]!.photo = user.data.repairs[1]!.photo!;
  await user.sync();
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({}, { photo: 'after' });
  await user.restart();
  await user.logIn();
  await user.openRepair('R-1');
  await user.picture('photo');
  await user.perform('showSteps');
  await user.goOffline();
  await user.sync();
  expect(textOf(user.data.repairs[0]!.photo)).toBe('after');
});

// An online change need not come from saving a form. An action can take unsaved edits along, and
// an editable list writes its cells itself. In both cases 'All done' has to hold against the
// waiting 'Half done'.
test.each(['an action has taken along', 'a list has saved'])(
  'what %s online is newer than what waits, too',
  async (way) => {
    const job = { id: 'J-1', note: '' };
    const fields = { note: field.text('Note') };
    // edits holds what was typed but not saved, and the action stores it without any write of the
    // record.
    const finish = action('finish', 'Finish', ({ edits }) => {
      Object.assign(job, edits);
      return close();
    });
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, actions: [finish] }));
    const jobs = list({
      name: 'Jobs',
      fields,
      offlineMode: 'IMPLICIT',
      isEditable: true,
      rows: () => [job],
      actions: [fills(rowAction('edit', 'Edit', editor))],
    });
    user = new FieldUser();
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs))];
    await user.logIn();
    await user.goOffline();
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    await user.save({ note: 'Half done' });

    await user.logIn();
    await user.launch('Jobs');
    if (way === 'a list has saved') {
      // The list is inside the page that the launcher has opened, so it is the child that has to
      // be edited and written.
      const shown = user.page.children![0] as QueryDialog;
      shown.setPropertyValue('J-1', 'note', 'All done');
      await shown.write();
    } else {
      await user.perform('edit', 'J-1');
      await user.editor.read();
      user.editor.setPropertyValue('note', 'All done');
      await user.perform('finish');
    }
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job.note).toBe('All done');
  },
);

// Without a format a record does not say that a value is a date. The 9th saved online must still
// be recognised as newer than the 7th that waits.
test('a date that was put off online since stays, also where the records come without formats', async () => {
  const job: Row = { id: 'J-1', due: '2026-01-05' };
  const fields = { due: field.date('Due') };
  const actions = [
    fills(rowAction('edit', 'Edit', () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job })))),
  ];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  // Comes before the login, so that no record of this test brings a format.
  leaveOutDateFormats();
  await user.logIn();
  await user.goOffline();
  await fillIn('edit', { due: '2026-01-07' });
  await user.logIn();
  await fillIn('edit', { due: '2026-01-09' });
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job.due).toBe('2026-01-09');
});

// "Sync" breaks off after J-1, having replaced the office's 3 there. That must be told after the
// next "Sync", whether the entry for J-2 is then sent or was removed. In the last case the 2 that
// was replaced the day before was not read yet, so it is told as well.
test.each([
  { rest: 'is sent', told: { 'replaced.J-1, hours': 3, 'replaced.J-2, hours': 3 } },
  { rest: 'was removed online', isRemoved: true, told: { 'replaced.J-1, hours': 3 } },
  { rest: 'of the next day was removed', isRemoved: true, firstDay: 'read', told: { 'replaced.J-1, hours': 3 } },
  {
    rest: 'was removed, with what nobody has read',
    isRemoved: true,
    firstDay: 'unread',
    told: { 'replaced.J-1, hours': 3, 'replaced.J-2, hours': 2 },
  },
])('what was replaced before the session ended is told once the rest $rest', async ({ isRemoved, firstDay, told }) => {
  const jobs = ['J-1', 'J-2'].map((id): Row => ({ id, hours: 0 }));
  const fields = { hours: field.integer('Hours') };
  const editor = (row: Row) => open(details({ name: 'Job', mode: 'WRITE', fields, row, onSaved: close }));
  const rowOf = ({ id }: Row) => jobs.find((job) => job.id === id)!;
  await takeOut(jobs, fields, [fills(rowAction('edit', 'Edit', (row) => editor(rowOf(row))))]);
  // A day before the actual one: the entry for J-2 replaces the office's 2. Logging out counts as
  // having read this, whereas without it the news is still due.
  if (firstDay) {
    await fillIn('edit', { hours: 1 }, 'J-2');
    jobs[1]!.hours = 2;
    await user.sync();
    // Or the app was ended before.
    if (firstDay === 'read') await user.logOut();
    await user.logIn();
    await user.goOffline();
    await user.resume();
  }
  for (const { id } of jobs) await fillIn('edit', { hours: 5 }, id);
  for (const job of jobs) job.hours = 3;
  // The write for J-1 passes and the one for J-2 fails, which leaves J-2 as the only entry, at
  // position 0.
  user.server.faults.cut('PUT record', { skip: 1 });
  await expect(user.sync()).rejects.toThrow('Network');
  await user.logIn();
  if (isRemoved) await user.manage('alias_RemoveEditedRecord', [0]);
  await user.goOffline();
  await user.sync();
  const status = Object.entries(await user.status());
  expect(Object.fromEntries(status.filter(([name]) => name.startsWith('replaced.')))).toEqual(told);
});

describe('what was entered online since the download, and what an offline entry replaces', () => {
  const office = { pieces: 90, due: '2026-01-09', phone: '5550199' };
  // The date may be told in a form of its own, so any value will do here.
  const all = { 'J-1, pieces': 90, 'J-1, due': expect.anything() as unknown, 'J-1, phone': '5550199' };

  // Only a value that somebody else has entered and that the entry overwrites is news. A due date
  // that the entry does not touch is not, nor is a 98 that equals the own value, nor are own
  // values from earlier entries. Where the answer to the write is lost, the server already shows
  // 98 at the second try, and the 90 must be told all the same.
  test.each<{ entered: [way: string, values: Partial<Row>][]; change?: Partial<Row>; fault?: 'lose'; told: object }>([
    { entered: [['edit', { pieces: 98, due: '2026-01-07', phone: '5550123' }]], change: office, told: all },
    { entered: [['edit', { pieces: 98 }]], change: office, fault: 'lose', told: { 'J-1, pieces': 90 } },
    { entered: [['edit', { pieces: 98 }]], change: { due: '2026-01-09' }, told: {} },
    { entered: [['edit', { pieces: 98 }]], change: { pieces: 98 }, told: {} },
    {
      entered: [
        ['report', { pieces: 99 }],
        ['edit', { pieces: 98 }],
        ['edit', { pieces: 97 }],
      ],
      told: {},
    },
  ])('is told: $told after $entered', async ({ entered, change, fault, told }) => {
    const job: Row = { id: 'J-1', pieces: 100, due: null, phone: '5550100' };
    const fields = { pieces: field.integer('Pieces'), due: field.date('Due'), phone: field.text('Phone') };
    const opens = (name: string) => () => open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close }));
    const [edit, report] = ['edit', 'report'].map((id) => fills(rowAction(id, id, opens(id))));
    await takeOut(job, fields, [edit!, report!]);
    for (const [way, values] of entered) await fillIn(way, values);
    // Stands for the office, which changes the job after the entry was made and before "Sync".
    Object.assign(job, change);
    if (fault) {
      user.server.faults[fault]('PUT record');
      await expect(user.sync()).rejects.toBeTruthy();
    }
    await user.sync();
    // Whatever is told, the last entry wins in each case.
    expect(job).toMatchObject(entered.at(-1)![1]);
    const replaced = async () =>
      Object.fromEntries(
        Object.entries(await user.status()).flatMap(([name, value]) =>
          name.startsWith('replaced.') ? [[name.slice('replaced.'.length), value]] : [],
        ),
      );
    // Going offline again clears the news, so it shows once only.
    expect(await replaced()).toEqual(told);
    await user.goOffline();
    expect(await replaced()).toEqual({});
  });

  // Each value reads as what is stored now, then what had been entered; the dash stands for an
  // empty date.
  const next = { 'suggested.J-1, next': '-, not 2026-05-07' };
  const both = { ...next, 'suggested.J-1, price': '30, not 25' };

  // The first entry, 300 pieces, is refused, so the later one with price 25 and a date arrives
  // ahead of it. Mended to 3 pieces, the older entry then makes the server set the price to 30 and
  // empty the date. Both are told, except what the user typed with the correction, what he entered
  // again later, or what the office had already changed.
  test.each([
    { mended: { pieces: 3 }, told: both },
    { way: 'report', mended: { pieces: 3 }, told: both },
    { mended: { pieces: 3, price: 28 }, told: next },
    { mended: { pieces: 3 }, since: { price: 29, next: '2026-05-08' }, told: { 'replaced.J-1, price': 30 } },
    { mended: { pieces: 3 }, office: { price: 31, next: null }, told: {} },
  ])(
    'is also what the server works out from an older entry: %j',
    async ({ way = 'edit', mended, since, office, told }) => {
      const job: Row = { id: 'J-1', pieces: 1, price: 10, next: null };
      const fields = { pieces: field.integer('Pieces'), price: field.integer('Price'), next: field.date('Next') };
      let isOther = false;
      // Compares here because job still has the old number. In onSaved() the new one is already
      // stored: 3 pieces give a price of 30.
      const check = ({ pieces }: Row) => {
        if (Number(pieces) > 50) throw new Refusal('Only 50 of these are left');
        isOther = pieces !== job.pieces;
      };
      const onSaved = () => {
        if (isOther) Object.assign(job, { price: Number(job.pieces) * 10, next: null });
        return close();
      };
      const opens = (name: string) => () => open(details({ name, mode: 'WRITE', fields, row: job, check, onSaved }));
      const actions = ['edit', 'report'].map((id) => fills(rowAction(id, id, opens(id))));
      await takeOut(job, fields, actions);
      await fillIn(way, { pieces: 300 });
      await fillIn('edit', { price: 25, next: '2026-05-07' });
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      expect(job).toMatchObject({ price: 25, next: '2026-05-07' });
      Object.assign(job, office);
      await user.reopen(0);
      await user.save(mended);
      // This entry goes after the mended one, so its 29 replaces the 30 that the server has worked
      // out. Hence that case tells a replaced price.
      if (since) await fillIn('edit', since);
      await user.sync();
      expect(await user.queuedEdits()).toEqual([]);
      const status = Object.entries(await user.status());
      expect(Object.fromEntries(status.filter(([name]) => /^(replaced|suggested)\./.test(name)))).toEqual(told);
    },
  );

  // The date is written ahead of the state. When "Done" follows, the server finds the date
  // unchanged and puts the 31st in place of the 29th. The user has to learn of it although the
  // storage has no room left by then.
  test('is also a date that was set together with a "Done" that goes last, also from a full storage', async () => {
    const job: Row = { id: 'J-1', state: OPEN, hours: 0, end: null, place: '' };
    const state = field.code('State', { choices: [OPEN, DONE] });
    const fields = { state, hours: field.integer('Hours'), end: field.date('End'), place: field.text('Place') };
    const check = (next: Row) => {
      if (Number(next.hours) > 24) throw new Refusal('Too many hours');
      // Applies only if the write brings no new date. Had date and state come together, the 29th
      // would differ from the stored empty date and stay.
      if ((next.state as typeof DONE).code === DONE.code && next.end === job.end) next.end = '2026-01-31';
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    await fillIn('edit', { hours: 80 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save({ hours: 8, end: '2026-01-29', state: DONE });
    await fillIn('edit', { place: 'Hall 3' });
    // Capacity equals what is in use, so anything that takes more room can no longer be stored.
    user.device.capacity = user.device.size;
    await user.sync();
    expect(job).toMatchObject({ state: DONE, hours: 8, end: '2026-01-31', place: 'Hall 3' });
    expect(await user.status()).toMatchObject({ 'suggested.J-1, end': '2026-01-31, not 2026-01-29' });
  });

  // The first entry is stored as 7.46 and 'AB12' instead of 7.456 and 'ab12'. When the second
  // replaces these, they look like somebody else's values but come from the user's own entry, so
  // nothing is told.
  test('is not what the server has made of an own value', async () => {
    const job: Row = { id: 'J-1', hours: 2.1, bay: null };
    const fields = { hours: field.decimal('Hours'), bay: field.text('Bay') };
    const onSaved = ({ hours, bay }: Row) => {
      Object.assign(job, { hours: Math.round(Number(hours) * 100) / 100, bay: (bay as string).toUpperCase() });
      return close();
    };
    const edit = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', edit))]);
    await fillIn('edit', { hours: 7.456, bay: 'ab12' });
    await fillIn('edit', { hours: 8, bay: 'cd34' });
    await user.sync();
    expect(Object.keys(await user.status()).filter((name) => name.startsWith('replaced.'))).toEqual([]);
  });
});

// The form proposes what was stored last. Offline both entries show Seal; the first picks Valve
// and the second leaves the field alone. On "Sync" the second form opens with Valve, as the first
// has just set it, and Valve is stored. The user saw Seal, so he is told, unless he has picked
// Valve himself, the record cannot be read, or the field is the state of the job.
test.each([
  { name: 'kind', what: 'that it was stored with what had been entered last', told: ['Valve, not Seal (2)'] },
  { name: 'kind', what: 'the same though an answer was lost', isLost: true, told: ['Valve, not Seal (2)'] },
  { name: 'kind', what: 'the same where only the form says that it is new', id: 'B-1', told: ['Valve, not Seal (2)'] },
  {
    name: 'kind',
    what: 'the same where such entries are added to a list',
    isAdded: true,
    told: ['Valve, not Seal (2)'],
  },
  { name: 'kind', what: 'nothing once he has picked that himself after a refusal', picked: { kind: VALVE }, told: [] },
  { name: 'kind', what: 'nothing where a proxy has refused to read it', isUnread: true, told: [] },
  { name: 'state', what: 'nothing of the state of its job, which the one before has set', told: [] },
])('whoever leaves a drop-down of a new entry as it showed is told $what', async ({ name, told, ...row }) => {
  // The computed key comes last, so in the case named state it overrides OPEN and the job starts
  // with SEAL there as well.
  const job: Row = { id: 'J-1', state: OPEN, [name]: SEAL };
  const fields = { [name]: field.code('Picked', { choices: [SEAL, VALVE] }), hours: field.integer('Hours') };
  const onSaved = (saved: Row) => ((job[name] = saved[name]!), close());
  const entry = () => {
    // The form says 'null' for a new record while the part says nothing. With the id B-1 in the
    // row, the form is then the only sign that the entry is new.
    const [isNew, isUntold] = [{ recordId: 'null' }, { recordId: undefined }];
    const record = { ...job, id: row.id ?? 'null', hours: null };
    const part = details({ name: 'Entry', mode: 'WRITE', fields, row: record, onSaved, dialog: isUntold });
    return open(form({ name: 'Form', children: [part], dialog: isNew }));
  };
  const columns = row.isAdded ? fields : { state: field.code('State') };
  await takeOut(job, columns, [fills((row.isAdded ? action : rowAction)('book', 'Book', entry))]);
  for (const values of [{ [name]: VALVE, hours: 3 }, { hours: 2 }]) await fillIn('book', values);
  if (row.isUnread) user.server.faults.refuse('GET record', 'No', { status: 403 });
  if (row.isLost) {
    // Loses the answer to the second write, the one that leaves the drop-down as it showed.
    user.server.faults.lose('PUT record', { skip: 1 });
    await expect(user.sync()).rejects.toBeTruthy();
  }
  if (row.picked) {
    user.server.faults.refuse('PUT record', 'Too many', { skip: 1 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    await user.save(row.picked);
  }
  await user.sync();
  expect(job[name]).toEqual(VALVE);
  const status = Object.entries(await user.status());
  expect(status.flatMap(([one, value]) => (one === `suggested.J-1, ${name}` ? [value] : []))).toEqual(told);
});

// The form is downloaded early on the 5th, filled in at 13:50 on the 6th and sent at 15:20 on the
// 7th, when the server proposes the late shift. Day and end stay as of the 6th, but the start is
// stored as 14:00 instead of 06:00, which is told. If the day has side effects, the start may
// follow from it, so nothing is told.
test.each([
  { what: 'that a later form had another one', told: ['14:00:00, not 06:00:00 (2026-01-06, 2026-01-06T14:00:00)'] },
  { what: 'nothing where it may follow from the day', sideEffects: () => ({}), told: [] },
])('whoever leaves the times of a shift as they showed is told $what', async ({ sideEffects, told }) => {
  user = new FieldUser();
  const shifts: Row[] = [];
  const fields = {
    day: field.date('Day', { sideEffects }),
    from: field.time('From'),
    until: field.dateTime('Until'),
    back: field.dateTime('Back'),
    unseen: field.time(),
  };
  const shift = () => {
    // Of the three times in this test only 15:20 is late; 05:40 and 13:50 both give the early
    // shift.
    const isLate = new Date().getHours() >= 14;
    const day = toDateText(new Date());
    const [from, end] = isLate ? ['14:00:00', '22:00:00'] : ['06:00:00', '14:00:00'];
    const back = `${toDateText(new Date(Date.now() + 24 * 3_600_000))}T06:00:00`;
    const row: Row = { id: 'null', day, from, until: `${day}T${end}`, back, unseen: end };
    return open(details({ name: 'Shift', mode: 'WRITE', fields, row, onSaved: (saved) => void shifts.push(saved) }));
  };
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Shift', shift)];
  goTo('2026-01-05T05:40');
  await user.logIn();
  await user.goOffline();
  goTo('2026-01-06T13:50');
  await user.launch('Shift');
  await user.save();
  goTo('2026-01-07T15:20');
  await user.sync();
  jest.useRealTimers();
  expect(shifts).toMatchObject([{ day: '2026-01-06', from: '14:00:00', until: '2026-01-06T14:00:00' }]);
  const status = Object.entries(await user.status());
  expect(status.flatMap(([name, value]) => (name === 'suggested.from' ? [value] : []))).toEqual(told);
});

// The office's 7 hours are told as replaced, which shows that telling works here. The 3333 was
// replaced in the same way but must appear nowhere in the status, so the whole text of it is
// searched.
test('a password that was changed online is not told after "Sync"', async () => {
  const job: Row = { id: 'J-1', pin: '0000', hours: 0 };
  const fields = { pin: field.password('Pin'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { pin: '1111', hours: 1 });
  await user.logIn();
  await fillIn('edit', { pin: '2222' });
  await user.goOffline();
  await user.reopen(0);
  await user.save({ pin: '4444' });
  Object.assign(job, { pin: '3333', hours: 7 });
  await user.sync();
  expect(job).toMatchObject({ pin: '4444', hours: 1 });
  expect(await user.status()).toMatchObject({ 'replaced.J-1, hours': 7 });
  expect(JSON.stringify(await user.status())).not.toContain('3333');
});

// On "Sync" the state becomes BEGUN, then VALVE through the user's own report, then DONE. The
// VALVE that the last edit replaces is no entry of somebody else, so it is not news.
test('a state that a report has set between two edits of the row is not told after "Sync"', async () => {
  const job: Row = { id: 'J-1', km: 0, state: OPEN };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }) };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  const onSaved = () => ((job.state = VALVE), close());
  const report = () =>
    open(details({ name: 'Report', mode: 'WRITE', fields: { km: field.integer('Km') }, row: job, onSaved }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('report', 'Report', report))]);
  await fillIn('edit', { state: BEGUN });
  await fillIn('report', { km: 4 });
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect(job.state).toEqual(DONE);
  expect(Object.keys(await user.status()).filter((name) => name.startsWith('replaced.'))).toEqual([]);
});

// A state that changed right after the user's own action or report online is taken as his newer
// one, and the waiting BEGUN is held back. A change by the office is replaced, also if the user
// only opened the job or finished another one. So is a BEGUN where DONE waits, as it is the
// earlier state.
test.each([
  { way: 'finish' },
  { way: 'page' },
  { way: 'report', reportId: 'null' },
  { way: 'report', reportId: 'J-1' },
  { way: 'open', isByOffice: true },
  { way: 'finish', jobId: 'J-2', isByOffice: true },
  { way: 'report', reportId: 'null', waiting: DONE, set: BEGUN },
  { way: 'finish', isListed: false },
  { way: 'report', reportId: 'null', isListed: false },
  { way: 'open', isByOffice: true, isListed: false },
  { way: 'report', reportId: 'null', waiting: DONE, set: BEGUN, isListed: false },
])(
  'a state that the server has set online since is replaced untold only if it is an earlier one, or not set with an action or report of the user: %j',
  async ({ way, jobId = 'J-1', reportId = '', isByOffice = false, waiting = BEGUN, set = DONE, isListed = true }) => {
    const jobs: Row[] = ['J-1', 'J-2'].map((id) => ({ id, state: OPEN }));
    const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }) };
    const editor = (row: Row) => open(details({ name: 'Job', mode: 'WRITE', fields, row, onSaved: close }));
    const finish = (row: Row) => ((row.state = DONE), refresh());
    const page = (row: Row) => {
      const barActions = [action('finish', 'Finish', () => finish(row))];
      return open(details({ name: 'Page', fields, row, barActions }));
    };
    const report = (job: Row) => {
      const onSaved = () => ((job.state = set), close());
      const row = { id: reportId, km: null, state: set };
      const shown = { km: field.integer('Km'), ...fields };
      return open(details({ name: 'Report', mode: 'WRITE', fields: shown, row, onSaved }));
    };
    await takeOut(jobs, fields, [
      fills(rowAction('edit', 'Edit', editor)),
      shows(rowAction('open', 'Open', page)),
      rowAction('finish', 'Finish', finish),
      fills(rowAction('report', 'Report', report)),
    ]);
    await fillIn('edit', { state: waiting });
    await user.logIn();
    await user.launch('Jobs');
    // Reads the list before the change, so that the app has a state to compare with when it reads
    // the list again below.
    await user.rows();
    // Happens after the list was read, so the new state turns up together with whatever the user
    // does next.
    if (isByOffice) jobs[0]!.state = DONE;
    await user.perform(way === 'page' ? 'open' : way, jobId);
    if (way === 'page') await user.perform('finish');
    if (way === 'report') await user.save({ km: 4 });
    else if (way !== 'finish') await user.back();
    // "Sync" reaches a job also once the list no longer shows it.
    const unlisted = isListed ? [] : jobs.splice(0, 1);
    // Without the job in the list, the app cannot see there how its state has changed.
    await user.rows();
    jobs.unshift(...unlisted);
    await user.goOffline();
    const isReplaced = isByOffice || waiting === DONE;
    if (isReplaced) await user.sync();
    else await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(jobs[0]!.state).toEqual(isReplaced ? waiting : set);
  },
);

// One array serves all tests here, because the list keeps reading from it; jobs are taken out and
// put back in place.
describe('a job that has left its list', () => {
  const jobs: Row[] = [];
  const materials = Array.from({ length: 100 }, (_, index) => code(`M-${index}`, `Material ${index}`));
  const fields = {
    state: field.code('State', { choices: [OPEN, BEGUN, DONE] }),
    cause: field.code('Cause', { choices: [WEAR, SEAL, VALVE] }),
    place: field.text('Place'),
    material: field.code('Material', { choices: materials }),
  };
  // Reads the list once while J-1 is missing. The result puts J-1 back in front; as long as nobody
  // calls it, the job stays away.
  const rowsWithout = async () => {
    const unlisted = jobs.splice(0, 1);
    await user.rows();
    return () => jobs.unshift(...unlisted);
  };

  beforeEach(async () => {
    // Replaces up to two jobs, which also works where the test before has left J-2 alone in the
    // array.
    jobs.splice(0, 2, { id: 'J-1', state: OPEN, cause: SEAL, place: 'Hall 3' }, { id: 'J-2', state: OPEN });
    const editor = (row: Row) => {
      // Refuses to go from OPEN straight to DONE, so two waiting states must be sent in their
      // order.
      const check = ({ state }: Row) => {
        if (row.state === OPEN && (state as typeof DONE).code === DONE.code) throw new Refusal('Begin it first');
      };
      return open(details({ name: 'Job', mode: 'WRITE', fields, row, check, onSaved: close }));
    };
    const report = () => {
      const row = { id: 'null', km: null };
      return open(details({ name: 'Report', mode: 'WRITE', fields: { km: field.integer('Km') }, row, onSaved: close }));
    };
    const confirm = (job: Row) => {
      const onSaved = (row: Row) => (Object.assign(job, row), close());
      // A row of its own that proposes DONE, whatever the state of the job is; only onSaved()
      // carries the choice over to the job.
      const row = { id: job.id, state: DONE };
      return open(details({ name: 'Confirm', mode: 'WRITE', fields: { state: fields.state }, row, onSaved }));
    };
    await takeOut(jobs, fields, [
      fills(rowAction('edit', 'Edit', editor)),
      fills(rowAction('confirm', 'Confirm', confirm)),
      fills(rowAction('report', 'Report', report)),
      rowAction('close', 'Close', (row) => ((row.state = VALVE), refresh())),
    ]);
  });

  // The report online leaves the job as it was, and the job is merely absent when the list is read
  // next. That absence is no sign of a newer state, so the waiting entries go without a question.
  test.each([
    { entries: [{ cause: WEAR }] },
    { entries: [{ cause: VALVE }, { cause: WEAR }] },
    { entries: [{ state: BEGUN }, { state: DONE }] },
    { way: 'confirm', entries: [{ state: BEGUN }] },
  ])('is not asked about if an own report has changed nothing: %j', async ({ way = 'edit', entries }) => {
    for (const entry of entries) await fillIn(way, entry);
    await user.logIn();
    await user.launch('Jobs');
    await user.rows();
    await user.perform('report', 'J-1');
    await user.save({ km: 4 });
    const showAgain = await rowsWithout();
    showAgain();
    await user.goOffline();
    await user.sync();
    expect(jobs[0]).toMatchObject(entries.at(-1)!);
  });

  // The action has set VALVE, but the job is gone from the list when the app looks again. Showing
  // up later must not make that state pass for an old one that BEGUN and DONE may replace.
  test('keeps its newer state also if it shows there again, as after a search', async () => {
    await fillIn('edit', { state: BEGUN });
    await fillIn('edit', { state: DONE });
    await user.logIn();
    await user.launch('Jobs');
    await user.rows();
    await user.perform('close', 'J-1');
    const showAgain = await rowsWithout();
    showAgain();
    await user.rows();
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(jobs[0]!.state).toEqual(VALVE);
  });

  // The material has 100 choices. Remembering the job that has left must not take all of them
  // along, so the storage may grow by less than 1000.
  test('fills the storage with no long drop-down', async () => {
    await fillIn('edit', { material: materials[1]! });
    await user.logIn();
    await user.launch('Jobs');
    await user.rows();
    await user.perform('close', 'J-1');
    const { size } = user.device;
    await rowsWithout();
    expect(user.device.size - size).toBeLessThan(1000);
  });

  // The cause was saved online and stays VALVE, while BEGUN still goes. The download happened
  // without the job, so the remaining entry has to be handled without an offline form for it.
  test('gets the rest of an entry that a new download can no longer open', async () => {
    await fillIn('edit', { state: BEGUN, cause: WEAR });
    await user.logIn();
    await fillIn('edit', { cause: VALVE });
    const showAgain = await rowsWithout();
    await user.download();
    showAgain();
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(jobs[0]).toMatchObject({ state: BEGUN, cause: VALVE });
  });

  // Both sides have changed the free text, 'Hall 3 A' here and 'Hall 3 B' in the office, so
  // somebody has to put it together. Until then the state must not run ahead of it: the job stays
  // OPEN although nobody else has touched the state.
  test('gets no state ahead of a text that the user can put together only after the next download', async () => {
    await fillIn('edit', { state: BEGUN, place: 'Hall 3 A' });
    await user.logIn();
    await user.launch('Jobs');
    const showAgain = await rowsWithout();
    await user.download();
    showAgain();
    jobs[0]!.place = 'Hall 3 B';
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(jobs[0]).toMatchObject({ state: OPEN, place: 'Hall 3 B' });
  });
});

// The first password arrives and the second is cut off, so the replaced 3333 is noted in a later
// "Sync" than the first one. It must not show in the status on that way, either.
test('a password is not told either after a "Sync" that has sent only the first of two', async () => {
  const job: Row = { id: 'J-1', pin: '0000' };
  const editor = () =>
    open(details({ name: 'Job', mode: 'WRITE', fields: { pin: field.password('Pin') }, row: job, onSaved: close }));
  await takeOut(job, {}, [fills(rowAction('edit', 'Edit', editor))]);
  for (const pin of ['1111', '2222']) await fillIn('edit', { pin });
  user.server.faults.cut('PUT record', { skip: 1 });
  await expect(user.sync()).rejects.toThrow('Network');
  job.pin = '3333';
  await user.sync();
  expect(job.pin).toBe('2222');
  expect(JSON.stringify(await user.status())).not.toContain('3333');
});

// 'Done' was entered offline after 'Begun' had been saved online, so it is the newer one.
// Correcting the hours must not turn it into an older value that calls for a question.
test('a state that was written anew is not asked about because another field of its entry was corrected', async () => {
  const job = { id: 'J-1', hours: 0, state: 'Open' };
  const fields = { hours: field.integer('Hours'), state: field.text('State') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job }));
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.download();
  await fillIn('edit', { state: 'Begun' });
  await user.goOffline();
  await fillIn('edit', { state: 'Done', hours: 4 });
  await user.reopen(0);
  await user.save({ hours: 5 });
  await user.sync();
  expect(job).toMatchObject({ hours: 5, state: 'Done' });
});

// Unlike a free text, a picked value cannot be put together from two versions. North therefore
// goes without a question although South has been stored in between.
test('a text that is picked from a list goes as it is, though the office has picked another one since', async () => {
  const job: Row = { id: 'J-1', crew: '' };
  const fields: Fields = {
    crew: { ...field.text('Crew', { choices: ['North', 'South'] }), cell: { entryMethod: 'DROP_DOWN' } },
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { crew: 'North' });
  job.crew = 'South';
  await user.sync();
  expect(job.crew).toBe('North');
});

// The first "Sync" stores 1 km and the photo of Monday, which the data on the device does not show
// yet. The next entry finds values on the server that it does not know, but they are the user's
// own: they are replaced without a question and are not told.
test.each(['report', 'edit'])(
  'what the last "Sync" has sent of a report, and the download lacks, is nobody else\'s for the next %s',
  async (way) => {
    const job: Row = { id: 'J-1', km: 0, photo: null };
    const fields = { km: field.integer('Kilometres'), photo: field.picture('Photo') };
    const fillsIn = (name: string) => {
      const editor = () =>
        details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } });
      return fills(rowAction(name, name, () => open(editor())));
    };
    await takeOut(job, fields, [fillsIn('edit'), fillsIn('report')]);
    await fillIn('report', { km: 1 }, 'J-1', { photo: 'on Monday' });
    await user.sync();
    await user.resume();
    await user.logIn();
    await user.goOffline();
    await fillIn(way, { km: 2 }, 'J-1', { photo: 'on Tuesday' });
    await user.sync();
    expect([job.km, textOf(job.photo)]).toEqual([2, 'on Tuesday']);
    expect(Object.keys(await user.status()).filter((name) => name.startsWith('replaced.'))).toEqual([]);
  },
);

// 'blurred' has arrived although the app got no answer. The entry still waits, and its new photo
// must not take the blurred one for somebody else's.
test('a photo that is taken anew, because its write got no answer, replaces the first one', async () => {
  const job: Row = { id: 'J-1', photo: null };
  const fields = { photo: field.picture('Photo') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', {}, 'J-1', { photo: 'blurred' });
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toBeTruthy();
  await user.reopen(0);
  await user.save({}, { photo: 'sharp' });
  await user.sync();
  expect(textOf(job.photo)).toBe('sharp');
});
