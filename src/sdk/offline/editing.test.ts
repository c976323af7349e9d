/*
 * Lets a simulated user fill in forms offline and checks both ends of an entry: what lists,
 * records and pictures show on the device while it waits, and what the sample server holds once it
 * was sent. Many tests declare lists and forms over plain rows into which `onSaved` writes, so the
 * outcome can be read straight from these objects. The usual order is login, download, going
 * offline, launch, action, save and sync, with another `goOffline` where the kept download is
 * examined. Tests about dates move the clock between these steps, since a form has one date at the
 * download, another when it is filled in and a third when it is sent.
 */
import { goTo } from '@test/time/goTo';
import { type EditorDialog, TypeNames } from '@/sdk';
import { toDateText, toDateTimeText, toTimeText } from '@/sdk/models/values/dateTexts';
import type { DataRecord, Property } from '@/sdk/wire';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { leaveOutDateFormats } from '@test/offline/leaveOutDateFormats';
import { BEGUN, DONE, FAILED, fillInAs, OPEN, setOutWithJobs } from '@test/offline/jobs';
import { LookAlikes } from '@test/offline/lookAlikes';
import { settle } from '@test/time/settle';
import { travelTo } from '@test/time/travelTo';
import {
  action,
  close,
  code,
  details,
  type Details,
  field,
  type Fields,
  fills,
  form,
  list,
  type List,
  offlineLauncher,
  open,
  Refusal,
  type Row,
  rowAction,
  shows,
} from '../../../sample-server/declare';
import { captureDialog } from '../../../sample-server/tenant/captureDialog';

/**
 * Some tests put another user here, for instance the one that `setOutWithJobs` gives. Helpers such
 * as `fillInAs` therefore take a function that reads the variable when it is needed, and not the
 * user of the moment.
 */
let user: FieldUser;

// Gives each test a device of its own on which R-1 and R-2 are at hand. A test that declares other
// launchers has to log in and download again, as what was stored here does not know them.
beforeEach(async () => {
  user = new FieldUser();
  await user.setOut('R-1', 'R-2');
});

test('an edit shows in its row and its record, in no other, and is gone when it is discarded', async () => {
  await user.openRepair('R-2');
  const oldPhoto = await user.picture('photo');
  // An empty text and a zero are entries like others. Code that asks whether a value is truthy
  // would take them for untouched and go on showing the old note and hours.
  expect(await user.edit({ note: '', hours: 0 }, { photo: 'a new wheel' })).toMatchObject({ refreshNeeded: true });
  expect([await user.record(), await user.picture('photo')]).toMatchObject([{ note: '', hours: 0 }, 'a new wheel']);
  await user.edit({}, { photo: '' });
  expect([await user.record(), await user.picture('photo')]).toMatchObject([{ hours: 0, photo: null }, '']);
  await user.back();
  expect(await user.rows()).toMatchObject([{ note: 'Seal drips' }, { note: '' }]);

  // Discarding must bring back the downloaded values and the downloaded photo, which the entries
  // had covered but not replaced. That no PUT was logged shows that the changes were dropped and
  // not sent.
  await user.manage('alias_ExitOfflineModeAndDiscardChanges');
  await user.goOffline();
  await user.openRepair('R-2');
  expect([await user.record(), await user.picture('photo')]).toMatchObject([{ note: 'Yearly' }, oldPhoto]);
  expect(user.server.requests('PUT')).toEqual([]);
});

test('an entry shows also where the server has left out the empty value that was there', async () => {
  Object.assign(user.data.repairs[0]!, { note: null, hours: null });
  const { fetch } = global;
  // Looks at the start of the JSON text, so it relies on `type` being the first key of a property.
  // In return it can be asked about whatever an array holds, also texts and numbers.
  const isEmpty = (one: unknown) =>
    JSON.stringify(one).startsWith('{"type":"mokt.api.dialog.Property"') && (one as Property).value === null;
  const withoutEmpty = (_name: string, value: unknown) =>
    Array.isArray(value) ? value.filter((one) => !isEmpty(one)) : value;
  // Lets the answers pass through a reviver that drops properties without a value from their
  // arrays. The record of R-1 then has no `note`, `hours` or photo at all, and an entry must add
  // the property instead of filling in one that is there. It is installed before the login so that
  // the whole download comes in this shape.
  global.fetch = async (...request) => {
    const { status, text } = await fetch(...request);
    return { status, text: async () => JSON.stringify(JSON.parse(await text(), withoutEmpty)) } as Response;
  };
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({ note: 'Leaks', hours: 2 }, { photo: 'a leak' });
  const shown = async () => [await user.record(), await user.picture('photo')];
  expect(await shown()).toMatchObject([{ note: 'Leaks', hours: 2 }, 'a leak']);
  await user.back();
  expect(await user.rows()).toMatchObject([{ note: 'Leaks' }, {}]);
  await user.sync();
  await user.goOffline();
  await user.openRepair('R-1');
  expect(await shown()).toMatchObject([{ note: 'Leaks', hours: 2 }, 'a leak']);
});

test('what follows from an entry is not asked for offline, and the entry stays', async () => {
  await user.openRepair('R-1');
  await user.pressEdit();
  const editor = user.page.children![0] as EditorDialog;
  await editor.read();
  editor.setPropertyValue('hours', 9);
  // The server would work out what follows from the 9. Offline nobody can, so the call must end
  // without an error and leave the 9 in the buffer.
  await editor.processSideEffects('hours', 9);
  expect(editor.buffer.propAtName('hours')?.value).toBe(9);
});

test('an edit that the server has taken stays in the download', async () => {
  await user.openRepair('R-2');
  await user.edit({ note: 'Greased' }, { photo: 'a new wheel' });
  await user.sync();
  // Cuts the network after the edit was sent. What shows from here on can come from the device
  // alone, so the greased wheel and its photo must have been written into the download, for the
  // row as well as for both of its forms.
  user.server.faults.isOffline = true;
  await user.goOffline();
  await user.launch('Repairs');
  expect(await user.rows()).toMatchObject([{ note: 'Seal drips' }, { note: 'Greased' }]);
  for (const actionId of ['open', 'edit']) {
    await user.perform(actionId, 'R-2');
    expect([await user.record(), await user.picture('photo')]).toMatchObject([{ note: 'Greased' }, 'a new wheel']);
    await user.back();
  }
});

test('a launch that is answered only once the user has gone offline leads no entry astray', async () => {
  await user.setOut('R-1');
  await user.sync();
  await user.logIn();
  // Holds back the answer to a launch of the online session, so that it arrives when the offline
  // session has taken over and a form is open. It must be refused: as a page of its own it would
  // slip between the open form and the entry that is about to be saved.
  const release = user.server.faults.hold('POST actions/ReportDamage');
  const late = user.dialogApi.performWorkbenchAction('acme', user.session!.id, 'field', 'ReportDamage');
  await user.goOffline();
  await user.openRepair('R-1');
  await user.pressEdit();
  // The expectation is attached before the answer is released. A promise that is rejected while
  // nobody listens would count as an unhandled error.
  const refusal = expect(late).rejects.toMatchObject({ message: expect.stringContaining('offline') });
  release();
  await refusal;
  await user.save({ note: 'Tight' });
  await user.sync();
  expect(user.data.repairs[0]!.note).toBe('Tight');
});

test('an entry whose page is left while its photo is being stored goes to its own record', async () => {
  await user.openRepair('R-1');
  await user.perform('addFinding');
  // Keeps hold of this form, because `user.editor` means another one as soon as the user has moved
  // on. The write further down goes through the old form while that of R-2 is open, and the
  // finding must still belong to R-1.
  const { editor } = user;
  await editor.read();
  editor.setPropertyValue('text', 'Crack');
  // The form is not closed before it has been saved, unlike the page beneath.
  user.leaveUnclosed();
  await user.back();
  await user.perform('open', 'R-2');
  await user.perform('addFinding');
  await editor.write();
  await user.sync();
  expect(user.data.findings).toMatchObject([{ repair: 'R-1', text: 'Crack' }]);
});

test('a photo that is still being stored stays whole while the next form is saved with its own', async () => {
  await user.openRepair('R-1');
  await user.perform('addFinding');
  const { editor } = user;
  await editor.read();
  editor.setPropertyValue('text', 'Crack');
  await user.upload('photo', 'crack');
  user.leaveUnclosed();
  await user.back();
  await user.perform('open', 'R-2');
  await user.addFinding('Rust', { closeUp: 'rust' });
  await editor.write();
  await user.sync();
  // The two forms fill different picture fields, so a mix-up would show as a photo in the wrong
  // column. Rust comes first because its save was finished before the older form was written.
  const photos = user.data.findings.map(({ text, photo, closeUp }) => [text, textOf(photo), textOf(closeUp)]);
  expect(photos).toEqual([
    ['Rust', null, 'rust'],
    ['Crack', 'crack', null],
  ]);
});

test('a form for something new opens empty, and a photo that was given up goes with no later entry', async () => {
  await user.openRepair('R-1');
  await user.addFinding('Rust', { photo: 'rust' });
  // Leaving the page and cancelling it are two ways to give a form up, and the uploaded thumb must
  // be gone after both. Each round then saves a Leak, which gives the two entries without a photo
  // in the final list.
  for (const giveUp of [() => user.back(), () => user.cancel()]) {
    await user.perform('addFinding');
    expect(await user.record()).toMatchObject({ text: '', photo: null });
    await user.upload('photo', 'a thumb');
    await giveUp();
    await user.addFinding('Leak');
  }
  await user.perform('addFinding');
  // A longer picture is replaced by a shorter one in the same form. If anything of the longer one
  // were left behind, the server would receive more than `sharp`.
  await user.upload('photo', 'a long and blurred one');
  await user.save({ text: 'Dent' }, { photo: 'sharp' });

  await user.sync();
  expect(user.data.findings.map(({ photo }) => textOf(photo))).toEqual(['rust', null, null, 'sharp']);
});

test('a report that is opened again shows the note that was written there, before and after it was sent', async () => {
  const job: Row = { id: 'J-1', remark: null };
  const fields = { remark: field.textBlock('Remark') };
  const report = () => open(details({ name: 'Report', mode: 'WRITE', fields, row: job, onSaved: close }));
  const edit = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  const actions = [fills(rowAction('report', 'Report', report)), fills(rowAction('edit', 'Edit', edit))];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  const addTo = async (action: string, text: string) => {
    await user.launch('Jobs');
    await user.perform(action, 'J-1');
    // Appends to what the form shows and not to a text known to the test. The remark grows from
    // `Seal ` to `Seal changed. `, then by `Test ` and `run ok. `, and would lose its beginning as
    // soon as one form failed to show what was entered before it, be it waiting or sent.
    await user.save({ remark: `${((await user.record()).remark as string | null) ?? ''}${text} ` });
  };
  await user.logIn();
  await user.download();
  await user.goOffline();
  await addTo('report', 'Seal');
  await addTo('report', 'changed.');
  await user.sync();
  await user.goOffline();
  await addTo('edit', 'Test');
  await addTo('report', 'run ok.');
  await user.sync();
  expect(job.remark).toBe('Seal changed. Test run ok. ');
});

test('a sheet that is opened again shows what was entered in its points, before and after it was sent', async () => {
  const job: Row = { id: 'J-1', what: 'Pump' };
  const result = field.code('Result', { choices: [code('G', 'Good'), code('P', 'Poor')] });
  const fields = { reading: field.decimal('Reading'), result, photo: field.picture('Photo') };
  const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, reading: null, result: null, photo: null }));
  // Both parts have the same `persistentId`, as a form may show one view several times.
  // `nameApart` tells them apart as `Point#1/2` and `Point#2/2`, and an entry has to be found by
  // its point and not by the view.
  const children = () =>
    points.map((row) => details({ name: row.id, view: { persistentId: 'Point' }, mode: 'WRITE', fields, row }));
  const sheet = fills(rowAction('sheet', 'Sheet', () => open(form({ name: 'Sheet', children: children() }))));
  const jobs = () =>
    list({
      name: 'Jobs',
      fields: { what: field.text() },
      offlineMode: 'IMPLICIT',
      rows: () => [job],
      actions: [sheet],
    });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  const openPoint = async (part: number) => {
    await user.launch('Jobs');
    await user.perform('sheet', 'J-1');
    user.part = part;
    return user.record();
  };
  await user.logIn();
  await user.download();
  await user.goOffline();
  await openPoint(1);
  await user.save({ reading: 7.5, result: code('P', 'Poor') }, { photo: 'a leak' });
  const entered = { reading: 7.5, result: { code: 'P' } };
  await user.reopen(0);
  // The entry was made in the second part, so opening it again must lead to that part. The first
  // one would show empty fields of the same names.
  expect(user.page.openedChildId).toBe(user.page.children![1]!.id);
  expect([await openPoint(0), await openPoint(1)]).toMatchObject([{ reading: null, result: null }, entered]);
  expect(await user.picture('photo')).toBe('a leak');
  await user.save({ reading: 8 });
  expect(await user.record()).toMatchObject({ ...entered, reading: 8 });
  expect(await user.picture('photo')).toBe('a leak');
  await user.sync();
  await user.goOffline();
  expect(await openPoint(1)).toMatchObject({ ...entered, reading: 8 });
  expect(await user.picture('photo')).toBe('a leak');
  expect(points).toMatchObject([{ reading: null }, { reading: 8, result: { code: 'P' } }]);

  // A new download has one more, while this waits.
  await user.save({ reading: 9 });
  // Puts a new point in front while the reading 9 of P-2 waits. P-2 moves from index 1 to 2 and
  // its name from `Point#2/2` to `Point#3/3`, so neither the place nor the old name leads to it.
  // The entry must follow the id of the record, and the point that now stands at index 1 must stay
  // empty.
  points.unshift({ id: 'P-0', reading: null, result: null });
  await user.logIn();
  await user.download();
  await user.goOffline();
  expect([await openPoint(1), await openPoint(2)]).toMatchObject([{ reading: null }, { ...entered, reading: 9 }]);
});

test('a part that is saved in a form opened again still shows the note that was written there before', async () => {
  const job: Row = { id: 'J-1', remark: null, place: null, hours: 0 };
  const part = (name: string, fields: Fields) => details({ name, mode: 'WRITE', fields, row: job });
  const hours = { hours: field.integer('Hours') };
  const work = { remark: field.textBlock('Remark'), place: field.text('Place') };
  const report = () => open(form({ name: 'Report', children: [part('Work', work), part('Hours', hours)] }));
  user = await setOutWithJobs(job, hours, [fills(rowAction('report', 'Report', report))]);
  const fillIn = fillInAs(() => user);
  await fillIn('report', { remark: 'Seal changed' });
  await fillIn('report', { place: 'Hall 3' });
  // The second save held nothing but the place. The part that stays open must show it together
  // with the remark that waits from the first one, although the two are separate entries in the
  // queue.
  expect(await user.record()).toMatchObject({ remark: 'Seal changed', place: 'Hall 3' });
});

test('a date that was typed in a point shows there until it is sent, and can be taken back', async () => {
  const fields = { reading: field.integer('Reading'), until: field.date('Until'), checked: field.date('Checked') };
  const points = ['P-1', 'P-2'].map((id): Row => ({ id, reading: null, until: '2026-02-01', checked: null }));
  const point = (row: Row) => {
    // `checked` comes with the day on which the form is opened, while `until` comes with what is
    // stored. The two date fields thus behave differently when the form is opened on another day.
    const came = { ...row, checked: toDateText(new Date()) };
    const onSaved = () => void Object.assign(row, came);
    return details({ name: row.id, view: { persistentId: 'Point' }, mode: 'WRITE', fields, row: came, onSaved });
  };
  const edit = (row: Row) => open(details({ name: 'Edit', mode: 'WRITE', fields, row, onSaved: close }));
  const sheet = () => open(form({ name: 'Sheet', children: points.map(point) }));
  goTo('2026-03-02T07:10');
  user = await setOutWithJobs(points, fields, [
    fills(rowAction('sheet', 'Sheet', sheet)),
    fills(rowAction('edit', 'Edit', edit)),
  ]);
  const fillIn = fillInAs(() => user);
  // Months count from zero: this is 1 June, and `checked` below is 1 March, a day before the one
  // on which it is typed.
  const until = new Date(2026, 5, 1);
  await fillIn('sheet', { reading: 7, until, checked: new Date(2026, 2, 1) }, 'P-1');
  goTo('2026-03-03T07:10');
  await fillIn('edit', { reading: 8 }, 'P-1');
  await user.launch('Jobs');
  await user.perform('sheet', 'P-1');
  // The sheet is opened again on 3 March. `until` shows the 1 June that was typed, while `checked`
  // shows the 3 March with which a form of that day comes, and not the 1 March of the day before.
  expect(await user.record()).toMatchObject({ reading: 8, until, checked: new Date(2026, 2, 3) });
  // 1 February is what the server had from the beginning. It must be sent nevertheless, since the
  // earlier entry with 1 June is on its way, too; leaving it out as unchanged would let June win.
  await user.save({ until: new Date(2026, 1, 1) });
  await user.sync();
  jest.useRealTimers();
  expect(points[0]).toMatchObject({ reading: 8, until: '2026-02-01', checked: '2026-03-03' });
});

test.each(['list', 'list with forms of the vehicle', 'sheet'])(
  'the first check of the van and that of the trailer show their own notes from a %s',
  async (kind) => {
    const fields = { note: field.textBlock('Note') };
    const vehicles = ['Van', 'Trailer'].map((id) => ({ id, checks: ['1', '2'].map((id): Row => ({ id, note: '' })) }));
    const editor = (name: string, row: Row) => details({ name, mode: 'WRITE', fields, row, onSaved: close });
    const launchers = vehicles.map(({ id, checks }) => {
      // Van and trailer both have a check with the id 1. With plain lists the forms name no
      // record, so the launcher is what tells them apart; in the second kind the form names its
      // vehicle; in the third there is no list, and the points lie in the form of the vehicle.
      const dialog = kind === 'list' ? {} : { recordId: id };
      const formOf = (name: string, row: Row) => form({ name, dialog, children: [editor(name, row)] });
      const opens = (name: string) => fills(rowAction(name, name, (row) => open(formOf(name, row))));
      const actions = ['edit', 'report'].map(opens);
      const rows = list({ name: 'Checks', fields, offlineMode: 'IMPLICIT', rows: () => checks, actions });
      const points = checks.map((row) => ({ ...editor(`Point${row.id}`, row), view: { persistentId: 'Point' } }));
      const sheet = form({ name: 'Sheet', dialog: { recordId: id }, children: points });
      return offlineLauncher(id, () => open(kind === 'sheet' ? sheet : rows));
    });
    user.server.acme.workbenches[0]!.launchers = launchers;
    const openCheck = async (vehicle: string, actionId = 'report') => {
      await user.launch(vehicle);
      // A sheet shows its points at once, so there is no row to act on and `actionId` has no
      // effect. For the two lists the form of check 1 is opened through `edit` or `report`.
      if (kind !== 'sheet') await user.perform(actionId, '1');
      return (await user.record()).note;
    };
    await user.logIn();
    await user.download();
    await user.goOffline();
    await openCheck('Van');
    await user.save({ note: 'Leaks' });
    expect(await openCheck('Trailer')).toBe('');
    await openCheck('Trailer', 'edit');
    await user.save({ note: 'Tight' });
    expect([await openCheck('Van'), await openCheck('Trailer')]).toEqual(['Leaks', 'Tight']);
    await user.sync();
    await user.goOffline();
    // Reads both forms of both vehicles after the notes were sent. One was entered through
    // `report` and the other through `edit`, so each must also have reached the form in which it
    // was not written.
    for (const actionId of ['report', 'edit'])
      expect([await openCheck('Van', actionId), await openCheck('Trailer', actionId)]).toEqual(['Leaks', 'Tight']);
    expect(vehicles.map(({ checks }) => checks[0]!.note)).toEqual(['Leaks', 'Tight']);
  },
);

test('the note on the only check of a van does not show in the job of that number', async () => {
  const fields = { note: field.textBlock('Note') };
  const opens = (name: string, recordId: string, row: Row) => {
    const editor = details({ name, mode: 'WRITE', fields, row, onSaved: close });
    return fills(rowAction(name, name, () => open(form({ name, dialog: { recordId }, children: [editor] }))));
  };
  // Two separate records with the same id. The check is opened from the row of the job and has a
  // row with its id, but the form around it names the van. That is the sign by which the note must
  // be kept from the job.
  const [job, check]: [Row, Row] = [
    { id: '1', note: '' },
    { id: '1', note: '' },
  ];
  user = await setOutWithJobs(job, fields, [opens('edit', '1', job), opens('check', 'Van', check)]);
  await fillInAs(() => user)('check', { note: 'Leaks' }, '1');
  await user.sync();
  await user.goOffline();
  await user.launch('Jobs');
  await user.perform('edit', '1');
  expect([check.note, (await user.record()).note]).toEqual(['Leaks', '']);
});

test('a note on a step shows in its report from the page of its job, too, and not at the step of another part', async () => {
  const fields = { note: field.textBlock('Note') };
  const parts = ['Pump', 'Motor'].map(() => [{ id: '1', note: '' }]);
  const report = (row: Row) => open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved: close }));
  const actions = [fills(rowAction('report', 'Report', report))];
  const steps = () =>
    parts.map((rows) => list({ name: 'Steps', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions }));
  // Leads to the same two lists by three actions. `steps` and `page` name the job as the record of
  // their form, `unnamed` names none. A note that was entered by the first way has to show by the
  // other two as well, for they start from the same row of the job.
  const opens = (name: string) =>
    shows(
      rowAction(name, name, ({ id }) =>
        open(form({ name, dialog: name === 'unnamed' ? {} : { recordId: id }, children: steps() })),
      ),
    );
  user = await setOutWithJobs({ id: 'J-1', note: '' }, fields, ['steps', 'page', 'unnamed'].map(opens));
  const openReport = async (way: string, part: number) => {
    await user.launch('Jobs');
    await user.perform(way, 'J-1');
    user.part = part;
    await user.perform('report', '1');
    return (await user.record()).note;
  };
  await openReport('steps', 0);
  await user.save({ note: 'Leaks' });
  // Both lists are called Steps and hold a row with the id 1. The place in the form is what
  // remains to tell the pump from the motor, so the second part must stay empty by each way.
  for (const way of ['page', 'unnamed'])
    expect([await openReport(way, 0), await openReport(way, 1)]).toEqual(['Leaks', '']);
});

test('a note on a step shows from each launcher that leads to its job, and not at that of another one', async () => {
  const fields = { note: field.textBlock('Note') };
  const rows = [{ id: '1', note: '' }];
  const report = (row: Row) => open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved: close }));
  const actions = [fills(rowAction('report', 'Report', report))];
  const steps = () => list({ name: 'Steps', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions });
  // The three launchers show the very same rows. What differs is the record that their forms name:
  // J-1 for Now and Checks, J-2 for Next. Since nothing is sent here, the note can come from the
  // waiting entry alone, and it has to follow the job and not the launcher.
  const opens = (name: string, recordId: string) =>
    offlineLauncher(name, () => open(form({ name, dialog: { recordId }, children: [steps()] })));
  const launchers = [opens('Now', 'J-1'), opens('Checks', 'J-1'), opens('Next', 'J-2')];
  user.server.acme.workbenches[0]!.launchers = launchers;
  const openReport = async (launcherId: string) => {
    await user.launch(launcherId);
    await user.perform('report', '1');
    return (await user.record()).note;
  };
  await user.logIn();
  await user.download();
  await user.goOffline();
  await openReport('Now');
  await user.save({ note: 'Leaks' });
  expect([await openReport('Checks'), await openReport('Next')]).toEqual(['Leaks', '']);
});

test('a note on the first step of the van shows not at that of the trailer, whose steps open from the same job', async () => {
  const fields = { note: field.textBlock('Note') };
  const report = (row: Row) => open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved: close }));
  const actions = [fills(rowAction('report', 'Report', report))];
  const vehicles = ['van', 'trailer'].map((id) => {
    const rows = [{ id: '1', note: '' }];
    const steps = () => list({ name: 'Steps', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions });
    // Job, list name, form name and step id are the same for both vehicles. The record of the
    // form, `van` or `trailer`, is the one thing in which the two ways differ besides the action,
    // so the entry has to remember it.
    return shows(rowAction(id, id, () => open(form({ name: 'Check', dialog: { recordId: id }, children: [steps()] }))));
  });
  user = await setOutWithJobs({ id: 'J-1' }, {}, vehicles);
  const openReport = async (vehicle: string) => {
    await user.launch('Jobs');
    await user.perform(vehicle, 'J-1');
    await user.perform('report', '1');
    return (await user.record()).note;
  };
  await openReport('van');
  await user.save({ note: 'Leaks' });
  expect([await openReport('van'), await openReport('trailer')]).toEqual(['Leaks', '']);
});

test.each([
  ['the sheet of its vehicle', { recordId: 'V-1', name: 'Check' }],
  ['the readings that it counts from 1, too', { recordId: 'J-1', name: 'Reading' }],
])('a result that was sent for a job shows not in %s', async (_place, other) => {
  const fields = { result: field.code('Result', { choices: [OPEN, DONE] }) };
  // The first sheet is the one that is filled in, the second the one that must stay untouched. One
  // case keeps the name of the parts and changes the record of the form, the other keeps the
  // record and changes the name. Both have points 1 and 2, so neither the id nor one of these two
  // signs is enough by itself.
  const sheets = [{ recordId: 'J-1', name: 'Check' }, other].map(({ recordId, name }, index) => {
    const point = (row: Row) => details({ name, mode: 'WRITE', fields, row, dialog: { recordId: row.id } });
    const points = ['1', '2'].map((id): Row => ({ id, result: OPEN }));
    const sheet = () => open(form({ name: 'Sheet', dialog: { recordId }, children: points.map(point) }));
    return fills(rowAction(`sheet${index}`, 'Sheet', sheet));
  });
  user = await setOutWithJobs({ id: 'J-1' }, {}, sheets);
  const openSheet = async (actionId: string) => {
    await user.launch('Jobs');
    await user.perform(actionId, 'J-1');
    return (await user.record()).result;
  };
  await openSheet('sheet0');
  await user.save({ result: DONE });
  await user.sync();
  await user.goOffline();
  // Sheet 1 must still show the open state after the result was sent. At that point the entry has
  // been merged into the download, so this checks the merge and not the display of a waiting
  // entry.
  expect([await openSheet('sheet0'), await openSheet('sheet1')]).toMatchObject([
    { code: DONE.code },
    { code: OPEN.code },
  ]);
});

test("a result that waits for the van of one job shows not in the next job's check of that van", async () => {
  const fields = { result: field.code('Result', { choices: [OPEN, DONE] }) };
  // Builds a new row whenever the form is opened, and it comes with the open state. A finished
  // state in the form can therefore only stem from the entry that waits.
  const point = (id: string) =>
    details({ name: 'Point', mode: 'WRITE', fields, row: { id, result: OPEN }, dialog: { recordId: id } });
  const check = () => open(form({ name: 'Check', dialog: { recordId: 'V-1' }, children: ['1', '2'].map(point) }));
  user = await setOutWithJobs([{ id: 'J-1' }, { id: 'J-2' }], {}, [fills(rowAction('check', 'Check', check))]);
  const shown: unknown[] = [];
  await fillInAs(() => user)('check', { result: DONE });
  // Form, parts and ids are equal for both jobs, as they check the same van. The row from which
  // the form was opened is the sole difference: the result was entered from J-1 and must not turn
  // up from J-2.
  for (const jobId of ['J-1', 'J-2']) {
    await user.launch('Jobs');
    await user.perform('check', jobId);
    shown.push((await user.record()).result);
  }
  expect(shown).toMatchObject([{ code: DONE.code }, { code: OPEN.code }]);
});

test.each(['row', 'page'])(
  "a remark on a point of a job shows in what the job's %s opens about that point only",
  async (way) => {
    const fields = { remark: field.text('Remark') };
    const points = () => ['1', '2'].map((id): Row => ({ id, remark: 'none' }));
    const ofJob = points();
    const part = (row: Row, recordId = row.id) =>
      details({ name: 'Point', mode: 'WRITE', fields, row, dialog: { recordId } });
    // Without `partId` the argument is undefined, and the default of `part` puts in the id of the
    // row. With `null` the parts say that they create something, as in `newSheet`.
    const sheet = (recordId: string, rows: Row[], partId?: string) =>
      form({ name: 'Sheet', dialog: { recordId }, children: rows.map((row) => part(row, partId)) });
    // Five forms with a part of the same name. `sheet`, `next` and `report` show the points of the
    // job itself, the last in a form for something new. `vehicle` has points of its own with the
    // same ids, and `newSheet` creates its points. A remark has to be shared by the first three
    // and to stay out of the other two.
    const forms = {
      sheet: () => sheet('J-1', ofJob),
      next: () => part(ofJob[0]!),
      report: () => sheet('null', ofJob),
      vehicle: () => sheet('V-1', points()),
      newSheet: () => sheet('null', points(), 'null'),
    };
    const opens = Object.entries(forms).map(([name, opened]) => ({ name, perform: () => open(opened()) }));
    const barActions = opens.map(({ name, perform }) => fills(action(name, name, perform)));
    const page = (row: Row) => open(details({ name: 'Job', fields, row, barActions }));
    const ofRow = opens.map(({ name, perform }) => fills(rowAction(name, name, perform)));
    user = await setOutWithJobs({ id: 'J-1', remark: 'Yearly' }, fields, [
      shows(rowAction('page', 'Page', page)),
      ...ofRow,
    ]);
    const remarks = async () => {
      const shown: Record<string, unknown> = {};
      for (const { name } of opens) {
        await user.launch('Jobs');
        if (way === 'page') await user.perform('page', 'J-1');
        await user.perform(name, ...(way === 'page' ? [] : ['J-1']));
        shown[name] = (await user.record()).remark;
      }
      return shown;
    };
    const ofPoint = (remark: string) => ({
      sheet: remark,
      next: remark,
      report: remark,
      vehicle: 'none',
      newSheet: 'none',
    });
    for (const [name, remark] of [
      ['sheet', 'Leaks'],
      ['report', 'Tight'],
      ['next', 'Dry'],
    ] as const) {
      await fillInAs(() => user)(name, { remark });
      // Read before the sync, and once more after it. The same answer is expected both times: a
      // waiting entry is laid over the download when it is shown, a sent one has been written into
      // it, and the two must reach the same forms.
      const waiting = await remarks();
      await user.sync();
      await user.goOffline();
      expect({ waiting, sent: await remarks() }).toEqual({ waiting: ofPoint(remark), sent: ofPoint(remark) });
    }
  },
);

test('hours that were reported for the one operation of a job are empty in the next report, waiting and sent', async () => {
  const report = () => {
    // The operation has an id of its own, which is neither that of the job nor `null`, so nothing
    // in the form says that each report is a new one. A row is built for each opening and has no
    // hours; the 8 of the last report must not fill it in, or they would be booked twice.
    const row = { id: '0010', hours: null };
    return open(
      details({ name: 'Report', mode: 'WRITE', fields: { hours: field.integer('Hours') }, row, onSaved: close }),
    );
  };
  user = await setOutWithJobs({ id: 'J-1' }, {}, [fills(rowAction('report', 'Report', report))]);
  await fillInAs(() => user)('report', { hours: 8 });
  const shown: unknown[] = [];
  for (const isSent of [false, true]) {
    if (isSent) await user.sync();
    if (isSent) await user.goOffline();
    await user.launch('Jobs');
    await user.perform('report', 'J-1');
    shown.push((await user.record()).hours);
  }
  expect(shown).toEqual([null, null]);
});

test('a sent note shows in a report with a record of its own, and takes the place of no log', async () => {
  const job: Row = { id: 'J-1', log: 'Yearly. ' };
  const ofReport: Row = { id: 'R-1', log: null };
  const fields = { log: field.textBlock('Log') };
  const opens = (name: string, row: Row, onSaved: Details['onSaved'] = close) =>
    fills(rowAction(name, name, () => open(details({ name, mode: 'WRITE', fields, row, onSaved }))));
  const actions = [
    opens('edit', job),
    opens('report', ofReport),
    opens('add', { id: 'J-1', log: null }, ({ log }) => {
      job.log = `${job.log as string}${log as string}`;
      return close();
    }),
  ];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  for (const action of ['report', 'add']) {
    await user.launch('Jobs');
    await user.perform(action, 'J-1');
    await user.save({ log: 'Seal changed. ' });
  }
  await user.sync();
  await user.goOffline();
  const shown: unknown[] = [];
  for (const action of ['report', 'edit']) {
    await user.launch('Jobs');
    await user.perform(action, 'J-1');
    shown.push((await user.record()).log);
  }
  // The report shows what was written there. The job shows its downloaded `Yearly. `, although the
  // server has the longer text by now: taking the sent addition for the whole log would have
  // hidden the older part.
  expect(shown).toEqual(['Seal changed. ', 'Yearly. ']);
});

test('what is filled in keeps the date of today with which its form came, whenever it is sent', async () => {
  const today = toDateText(new Date());
  // One object for the suggestions of all four forms, copied whenever a form is opened. Changing
  // it later thus changes what the server suggests at the time of sending. `until` is a date other
  // than today, and `unseen` has no label.
  const came = { day: today, due: today, unseen: today, until: '2026-01-31', hours: null };
  const dates = { day: field.date('Day'), due: field.date('Due'), unseen: field.date(), until: field.date('Until') };
  const fields = { ...dates, hours: field.integer('Hours') };
  const saved: Record<string, Row> = {};
  const fillIn = (name: string, id: string) => {
    const onSaved = (row: Row) => void (saved[name] = row);
    const editor = () => details({ name, mode: 'WRITE', fields, row: { id, ...came }, onSaved });
    return fills(rowAction(name, name, () => open(editor())));
  };
  const actions = [fillIn('add', 'null'), fillIn('clear', 'null'), fillIn('finish', 'J-1'), fillIn('edit', 'J-1')];
  // The list tells when the job is due, and that it is due today. From this the device can learn
  // that `due` in a form of J-1 was there before, whereas `day` is found nowhere else.
  const rows = () => [{ id: 'J-1', due: came.due }];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows, actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  for (const { id } of actions) {
    await user.launch('Jobs');
    await user.perform(id, 'J-1');
    await user.save(id === 'clear' ? { hours: 8, day: null } : { hours: 8 });
  }

  const changed = '2099-01-01';
  Object.assign(came, { day: changed, due: changed, unseen: changed, until: '2099-01-31' });
  goTo(`${changed}T09:10`);
  await user.sync();
  jest.useRealTimers();
  // What a form holds if nothing but the hours is sent, so the expected rows name just the dates
  // that had to travel along. `add` keeps both dates that showed, `clear` sends the emptied day as
  // empty, `finish` keeps the day but leaves the due date to the server, and `edit` sends no date.
  const later = { ...came, hours: 8 };
  expect(saved).toEqual({
    add: { ...later, id: 'null', day: today, due: today },
    clear: { ...later, id: 'null', day: null, due: today },
    // The job was due then before.
    finish: { ...later, id: 'J-1', day: today },
    // Here it may be a colleague's.
    edit: { ...later, id: 'J-1' },
  });
});

test('the next report has its own day, also where the records come without formats', async () => {
  const job: Row = { id: 'J-1', tested: '2026-01-01', hours: 0 };
  const fields = { tested: field.date('Tested'), hours: field.integer('Hours') };
  const onSaved = (row: Row) => (Object.assign(job, row), close());
  const report = () => {
    // The form comes with today, whatever day the job has. Without formats the device cannot read
    // from the record itself that `tested` is a date, and has to get by with what else it knows.
    const row = { ...job, tested: toDateText(new Date()) };
    return open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved }));
  };
  const actions = [fills(rowAction('report', 'Report', report))];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  leaveOutDateFormats();
  goTo('2026-03-02T07:10');
  await user.logIn();
  await user.download();
  await user.goOffline();
  const tested: unknown[] = [];
  for (const day of [3, 6]) {
    goTo(`2026-03-0${day}T10:10`);
    await user.launch('Jobs');
    await user.perform('report', 'J-1');
    await user.save({ hours: day });
    goTo(`2026-03-0${day + 1}T10:10`);
    await user.sync();
    tested.push(job.tested);
    await user.goOffline();
  }
  jest.useRealTimers();
  // The reports were filled in on 3 and 6 March and sent on the days after. 4 or 7 March would
  // mean that the day of sending was taken, and 3 March twice that the second report was opened
  // with the date of the first.
  expect(tested).toEqual(['2026-03-03', '2026-03-06']);
});

test('what is filled in days after the download has the date and time of then, and keeps a date that stood there before', async () => {
  // The default is half a minute before eight. Times that come with the form are thus distinct
  // from the round ones such as `08:00:00`, which are plans and must not move with the clock.
  const goToDay = (day: string, time = '07:59:30') => goTo(`${day}T${time}`);
  const saved: Row[] = [];
  const days = { 'done-on': field.date('Done on'), due: field.date('Due'), tested: field.date('Tested') };
  const columns = { ...days, checked: field.time('Checked') };
  const times = { at: field.time('At'), noted: field.dateTime('Noted'), next: field.dateTime('Next') };
  // Spread over each row that the server suggests, after the row's own values, so a change here
  // reaches the forms that are opened later. The visit is planned for 7 January, the very day on
  // which the forms will be filled in; this must not make it look like the date of today.
  const plan: Partial<Row> = { visit: '2026-01-07' };
  const fields = {
    ...columns,
    ...times,
    begun: field.date('Begun'),
    closed: field.date('Closed'),
    shift: field.time('Shift'),
    visit: field.date('Visit'),
  };
  const job = { id: 'J-1', 'done-on': null, due: '2026-01-05', tested: null, checked: '16:00:00' };
  const fillIn = (name: string, id: string, row: Row) => {
    // Works out the suggestions when the form is requested: once at the download, around eight on
    // the 5th, and again at the sync, after 16:00 on the 9th. `done-on`, `at`, `noted` and
    // `checked` follow the clock, `shift` changes at 14:00, and `next` has the day of today but a
    // fixed hour.
    const came = () => {
      const now = new Date();
      const [at, noted] = [toTimeText(now), toDateTimeText(now)];
      const closed = name === 'finish' ? toDateText(now) : null;
      const shift = now.getHours() < 14 ? '08:00:00' : '16:00:00';
      return {
        ...row,
        ...plan,
        id,
        at,
        noted,
        left: noted,
        checked: at,
        closed,
        shift,
        next: `${toDateText(now)}T18:00:00`,
        'done-on': toDateText(now),
      };
    };
    const onSaved = (row: Row) => void saved.push(row);
    const ofForm = name === 'edit' ? fields : { ...fields, left: field.dateTime('Left') };
    const editor = () => details({ name, mode: 'WRITE', fields: ofForm, row: came(), onSaved });
    return fills(rowAction(name, name, () => open(editor())));
  };
  const begunJob = { ...job, begun: '2026-01-05' };
  const actions = [
    fillIn('edit', 'J-1', begunJob),
    fillIn('add', 'null', job),
    fillIn('finish', 'J-1', begunJob),
    // Its dates are yet to be entered, which says nothing of the job's own.
    fillIn('postpone', 'J-1', { ...begunJob, due: null, begun: null }),
  ];
  const jobs = () => list({ name: 'Jobs', fields: columns, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  travelTo('Europe/Berlin');
  goToDay('2026-01-05');
  await user.logIn();
  await user.download();
  await user.goOffline();
  // The user travels west after the download. The clock of the device then differs from that by
  // which the forms were made, and dates without a time must not slip to the day before.
  travelTo('Atlantic/Azores');
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
  const dayOfDownload = new Date(2026, 0, 5);
  await user.save({ tested: dayOfDownload });
  goToDay('2026-01-07', '14:30');
  for (const [id, tested] of [
    ['add', null],
    ['finish', dayOfDownload],
  ] as const) {
    await user.launch('Jobs');
    await user.perform(id, 'J-1');
    // The job itself has the other.
    const next = new Date(2026, 0, id === 'add' ? 7 : 5, 18);
    // `done-on` follows to 7 January, but `due` stays at the 5th, the day of the download, because
    // the list shows the same date for the job. For `finish` the day that was entered before shows
    // in `tested`; a new record has none.
    expect(await user.record()).toMatchObject({ 'done-on': new Date(2026, 0, 7), due: dayOfDownload, tested, next });
    await user.save();
  }
  // A colleague has put it off.
  Object.assign(plan, { visit: '2026-01-20', due: '2026-01-20' });
  await user.launch('Jobs');
  await user.perform('add', 'J-1');
  // The form is read on the 7th and written on the 8th. The date that counts is the one the user
  // has seen in it, which is why the last row is expected with the 7th.
  await user.editor.read();
  goToDay('2026-01-08');
  await user.editor.write();
  goToDay('2026-01-09', '16:10');
  await user.sync();
  jest.useRealTimers();
  // The sync comes at 16:10, when the server suggests the shift of 16:00 and a visit and due date
  // of the 20th. The new record keeps the `08:00:00` and the due date that its form showed. For
  // the existing job the dates of the colleague stay, and just the moments of filling in are sent.
  expect(saved).toMatchObject([
    { tested: '2026-01-05' },
    {
      'done-on': '2026-01-07',
      due: '2026-01-05',
      shift: '08:00:00',
      at: '14:30:00',
      noted: '2026-01-07T14:30:00',
      next: '2026-01-07T18:00:00',
    },
    // The list has no column for the day on which it was closed, and nothing else shows when they left.
    {
      'done-on': '2026-01-07',
      closed: '2026-01-07',
      left: '2026-01-07T14:30:00',
      checked: '14:30:00',
      due: '2026-01-20',
      begun: '2026-01-05',
      visit: '2026-01-20',
    },
    // It was left open overnight.
    { 'done-on': '2026-01-07', due: '2026-01-05' },
  ]);
});

test.each(['Europe/Helsinki', 'Europe/Stockholm'])(
  'readings of a round have the day and time at which they were taken, also when "Sync" comes from %s',
  async (zone) => {
    const fields = {
      reading: field.integer('Reading'),
      day: field.date('Day'),
      at: field.time('At'),
      due: field.date('Due'),
      planned: field.dateTime('Planned'),
    };
    const planned = '2026-01-05T14:00:00';
    // The first meter is due on the day of the download, so its date looks like one of today. The
    // second is due on the 9th, which tells that `due` is a plan in forms of this kind.
    const meters: Row[] = ['2026-01-05', '2026-01-09'].map((due, id) => ({
      id: `M-${id}`,
      reading: null,
      due,
      planned,
    }));
    // The zone in which the device is at the moment. `meter` leaves it to reckon as the server
    // does and has to return to it, or the rest of the test would run in the wrong one.
    let here = 'Europe/Helsinki';
    const meter = (row: Row) => {
      // The session stays in the time zone in which it has begun.
      travelTo('Europe/Helsinki');
      const came = { ...row, day: toDateText(new Date()), at: `${toTimeText(new Date()).slice(0, 5)}:00` };
      travelTo(here);
      const onSaved = (one: Row) => void Object.assign(row, one);
      return details({ name: row.id, view: { persistentId: 'Meter' }, mode: 'WRITE', fields, row: came, onSaved });
    };
    const round = () => open(form({ name: 'Round', children: meters.map(meter) }));
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Round', round)];
    travelTo(here);
    goTo('2026-01-05T07:40:20');
    await user.logIn();
    await user.download();
    await user.goOffline();
    travelTo((here = zone));
    goTo('2026-01-06T10:03');
    await user.launch('Round');
    // The reading takes place at 10:03 on the next day. `at` follows the clock of the device, also
    // in Stockholm, where the server's suggestion would be an hour ahead. `due` and `planned` stay
    // on the 5th.
    expect(await user.record()).toMatchObject({
      at: expect.objectContaining({ hours: 10, minutes: 3 }),
      due: new Date(2026, 0, 5),
      planned: new Date(2026, 0, 5, 14),
    });
    for (const part of [0, 1]) {
      user.part = part;
      await user.save({ reading: 7 });
    }
    // The office moves both plans before the sync. As neither was changed in the form, neither may
    // be sent: the expected rows have the new plans beside the day and time of the reading.
    for (const row of meters) Object.assign(row, { due: '2026-01-08', planned: '2026-01-08T09:00:00' });
    goTo('2026-01-07T17:05');
    await user.sync();
    jest.useRealTimers();
    const read = { reading: 7, day: '2026-01-06', at: '10:03:00', due: '2026-01-08', planned: '2026-01-08T09:00:00' };
    expect(meters).toMatchObject([read, read]);
  },
);

test.each([
  { login: 'Europe/Helsinki', zone: 'Pacific/Auckland', downloadedIn: 'Pacific/Auckland' },
  { login: 'Pacific/Auckland', zone: 'Europe/Helsinki', downloadedIn: 'Europe/Helsinki' },
  // Between the download and "Sync" the clocks go forward there, and not yet here.
  { login: 'America/New_York', zone: 'Europe/Stockholm', downloadedIn: 'America/New_York' },
  // No engine takes this name, which one gives where it knows none.
  { login: 'Etc/Unknown', zone: 'Etc/Unknown', downloadedIn: 'Etc/Unknown' },
])(
  'a check has the day and time at which it was done, though the server goes by the time zone of the login: %j',
  async ({ login, zone, downloadedIn }) => {
    const fields = { day: field.date('Day'), at: field.time('At'), value: field.integer('Value') };
    const saved: Row[] = [];
    let here = login;
    const check = (id: string) => {
      // The server reckons day and time in the zone of the login. The device goes there for the
      // length of the reckoning and back to `here`, where the user is.
      travelTo(login);
      const row = { id, day: toDateText(new Date()), at: toTimeText(new Date()), value: null };
      travelTo(here);
      return details({ name: `Check ${id}`, mode: 'WRITE', fields, row, onSaved: (one) => void saved.push(one) });
    };
    const checks = () => open(form({ name: 'Checks', children: ['null', 'M-1'].map(check) }));
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Check', checks)];
    travelTo(here);
    goTo('2026-03-05T07:40:20');
    await user.logIn();
    travelTo((here = downloadedIn));
    await user.download();
    await user.goOffline();
    travelTo((here = zone));
    // Sets 10:03 by the clock of the place where the user is. With Auckland and a login in
    // Helsinki it is still 23:03 on 8 March for the server, so both the day and the hour would
    // come out wrong if the suggestion were taken as it is. The 9th and 10:03 are expected in all
    // four cases.
    goTo('2026-03-09T10:03');
    await user.launch('Check');
    for (const part of [0, 1]) {
      user.part = part;
      await user.save({ value: 7 });
    }
    goTo('2026-03-11T17:05');
    await user.sync();
    jest.useRealTimers();
    const then = { day: '2026-03-09', at: '10:03:00', value: 7 };
    expect(saved).toMatchObject([then, then]);
  },
);

test.each([
  ['2026-01-05', '2026-01-06'],
  ['2026-01-05', null],
  ['2026-01-07', '2026-01-05'],
  ['2026-01-07', '2026-01-02'],
])(
  'hours are booked on the day that showed, though their job of that day is moved (sent on %s, job on %s)',
  async (sentOn, movedTo) => {
    const fields = { day: field.date('Day'), hours: field.integer('Hours') };
    const job: Row = { id: 'J-1', day: '2026-01-05', hours: null };
    const saved: Row[] = [];
    const edit = () => details({ name: 'Job', mode: 'WRITE', fields, row: job });
    const book = () => {
      // Copies the job when the form is requested. Once the edit of the job has arrived, a form
      // that is opened for sending suggests the moved day, and the booking would land there unless
      // its own day were sent.
      const row = { ...job, id: 'null' };
      return details({ name: 'Booking', mode: 'WRITE', fields, row, onSaved: (row) => void saved.push(row) });
    };
    const actions = [
      fills(rowAction('edit', 'Edit', () => open(edit()))),
      fills(rowAction('book', 'Book hours', () => open(book()))),
    ];
    const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
    goTo('2026-01-05T07:40');
    await user.logIn();
    await user.download();
    await user.goOffline();
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    // An empty `movedTo` is passed on as null and clears the day. With `T00:00` the date is read
    // as local midnight; the bare date would be read as midnight in UTC, which is the day before
    // in some zones.
    await user.save({ day: movedTo && new Date(`${movedTo}T00:00`) });
    await user.launch('Jobs');
    await user.perform('book', 'J-1');
    // The edit waits in the queue, yet the booking shows the 5th, the day with which it was
    // downloaded. What the user sees here is what has to be booked, even if the 5th is no longer
    // the day of the job.
    expect(await user.record()).toMatchObject({ day: new Date(2026, 0, 5) });
    await user.save({ hours: 6 });
    goTo(`${sentOn}T17:00`);
    await user.sync();
    jest.useRealTimers();
    expect([job, saved]).toMatchObject([{ day: movedTo }, [{ day: '2026-01-05', hours: 6 }]]);
  },
);

test.each(['2026-01-04', null])(
  'a form of the page of a job leaves its date as an edit has sent it since the download (%s)',
  async (correctedTo) => {
    goTo('2026-01-05T07:40');
    const fields = { begun: field.date('Begun'), note: field.text('Note') };
    const job: Row = { id: 'J-1', begun: '2026-01-05', note: null };
    // The editor takes the job's own row, so its `begun` is a stored date and no suggestion. It
    // equals the day of the download, and the clock stands still at this day, so the date alone
    // cannot tell the two apart.
    const editor = (name: string) => () => open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close }));
    const finish = fills(action('finish', 'Finish', editor('Finish')));
    const actions = [
      fills(rowAction('edit', 'Edit', editor('Job'))),
      shows(rowAction('open', 'Open', () => open(details({ name: 'Page', fields, row: job, barActions: [finish] })))),
    ];
    const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
    await user.logIn();
    await user.download();
    await user.goOffline();
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    await user.save({ begun: correctedTo && new Date(`${correctedTo}T00:00`) });
    await user.sync();
    await user.logIn();
    await user.goOffline();
    await user.launch('Jobs');
    await user.perform('open', 'J-1');
    await user.perform('finish');
    await user.save({ note: 'Sound' });
    await user.sync();
    jest.useRealTimers();
    // The note must arrive without the date. If the form had sent the 5th along with it, the
    // correction that the server took before would be undone, and so would the cleared date in the
    // second case.
    expect(job).toMatchObject({ begun: correctedTo, note: 'Sound' });
  },
);

test.each([
  { id: 'P-1' },
  { id: 'null' },
  { id: 'P-1', isFromPage: true },
  { id: 'P-1', correctedTo: '2026-01-03' },
  { id: 'P-2', correctedTo: '2026-01-03' },
  { id: 'P-2', correctedTo: '2026-01-03', isSent: true },
])(
  'a pump is checked on the day that shows, whatever day its record has: %j',
  async ({ id, correctedTo, isSent, isFromPage }) => {
    const fields = { checked: field.date('Checked'), value: field.integer('Value') };
    // P-1 has been checked on the very day of the download, P-2 earlier. For P-1 the day in the
    // form equals that of its record, which must not lead to the conclusion that the form shows a
    // stored date.
    const pumps: Row[] = [
      { id: 'P-1', checked: '2026-01-05', value: 3 },
      { id: 'P-2', checked: '2026-01-02', value: 2 },
    ];
    const saved: Row[] = [];
    const check = () => {
      const row = { id, checked: toDateText(new Date()), value: null };
      return details({ name: 'Check', mode: 'WRITE', fields, row, onSaved: () => void saved.push(row) });
    };
    const editor = (row: Row) => open(details({ name: 'Pump', mode: 'WRITE', fields, row, onSaved: close }));
    const actions = [fills(rowAction('check', 'Check', () => open(check())))];
    // The page offers just the first action, the check. The others are pushed to the array further
    // down, so the slice keeps them off the page.
    const page = (row: Row) => open(details({ name: 'Page', fields, row, barActions: actions.slice(0, 1) }));
    if (correctedTo) actions.push(fills(rowAction('edit', 'Edit', editor)));
    if (isFromPage) actions.push(shows(rowAction('open', 'Open', page)));
    const pumpList = () => list({ name: 'Pumps', fields, offlineMode: 'IMPLICIT', rows: () => pumps, actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Pumps', () => open(pumpList()))];
    goTo('2026-01-05T09:10');
    await user.logIn();
    await user.download();
    await user.goOffline();
    // A check with the id `null` is a new record and stands in no list, so it is opened from the
    // row of P-1.
    const rowId = id === 'null' ? 'P-1' : id;
    if (correctedTo) {
      await user.launch('Pumps');
      await user.perform('edit', rowId);
      await user.save({ checked: new Date(`${correctedTo}T00:00`) });
    }
    if (isSent) {
      await user.sync();
      await user.goOffline();
    }
    // Two checks of the same pump, one on the day of the download and one on the day after. Both
    // wait until the 8th, and each must keep its own day: the first one may neither pass its date
    // to the second nor take that of the sync.
    for (const day of ['2026-01-05', '2026-01-06']) {
      goTo(`${day}T15:10`);
      await user.launch('Pumps');
      if (isFromPage) await user.perform('open', rowId);
      await user.perform('check', rowId);
      await user.save({ value: 7 });
    }
    goTo('2026-01-08T08:00');
    await user.sync();
    jest.useRealTimers();
    expect(saved).toMatchObject([{ checked: '2026-01-05' }, { checked: '2026-01-06' }]);
  },
);

test.each([
  { columns: ['checked', 'due'], sentOn: '2026-01-08' },
  { columns: ['checked', 'due'], sentOn: '2026-01-08', isFromPage: true },
  { columns: ['checked', 'due'], sentOn: '2026-01-08', isCalendar: true },
  { columns: [], sentOn: '2026-01-08' },
  { columns: [], sentOn: '2026-01-07' },
])(
  'the only car is checked on the day of the check, and due when the office says, though it was both on that of the download: %j',
  async ({ columns, sentOn, isFromPage, isCalendar }) => {
    const fields = { checked: field.date('Checked'), due: field.date('Due'), value: field.integer('Value') };
    const car: Row = { id: 'C-1', checked: '2026-01-05', due: '2026-01-05', value: 3 };
    const check = () => {
      // The due date is copied from the car, the day of the check is made anew. At the download
      // both are 5 January, so nothing within the form tells which of them has to follow the
      // clock.
      const row = { ...car, checked: toDateText(new Date()), value: null };
      return open(details({ name: 'Check', mode: 'WRITE', fields, row, onSaved: () => void Object.assign(car, row) }));
    };
    const page = () =>
      open(details({ name: 'Page', fields, row: car, barActions: [fills(action('check', 'Check', check))] }));
    const actions = [fills(rowAction('check', 'Check', check))];
    if (!isCalendar) actions.push(shows(rowAction('open', 'Open', page)));
    // With an empty `columns` the list shows no dates, so it cannot help to tell the due date from
    // the suggestion. With a calendar there is no page to ask either, but its view names `due` as
    // the start of an entry.
    const shown = Object.fromEntries(Object.entries(fields).filter(([name]) => columns.includes(name)));
    const view = isCalendar ? { type: TypeNames.CalendarTypeName, startDatePropertyName: 'due' } : {};
    const cars = () => list({ name: 'Cars', view, fields: shown, offlineMode: 'IMPLICIT', rows: () => [car], actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Cars', () => open(cars()))];
    goTo('2026-01-05T09:10');
    await user.logIn();
    await user.download();
    await user.goOffline();
    goTo('2026-01-06T15:10');
    await user.launch('Cars');
    await user.perform(isFromPage ? 'open' : 'check', 'C-1');
    if (isFromPage) await user.perform('check');
    expect(await user.record()).toMatchObject({ due: new Date(2026, 0, 5) });
    await user.save({ value: 7 });
    // The office moves the date before the sync. If that comes on the 8th, a form of that day has
    // the 8th in both fields, and they look alike a second time; on the 7th they differ. In both
    // cases the check must be of the 6th and the due date must be left alone.
    car.due = '2026-01-08';
    goTo(`${sentOn}T08:00`);
    await user.sync();
    jest.useRealTimers();
    expect(car).toEqual({ id: 'C-1', checked: '2026-01-06', due: '2026-01-08', value: 7 });
  },
);

test('the day of a check stays as it was when that of another car is corrected', async () => {
  const fields = { checked: field.date('Checked'), value: field.integer('Value') };
  const cars: Row[] = ['C-1', 'C-2'].map((id) => ({ id, checked: '2026-01-05', value: 3 }));
  const check = (car?: Row) => {
    const row = { ...car!, checked: toDateText(new Date()), value: null };
    // Refuses the 700 that is entered for C-1, so this entry stays in the queue while that of C-2
    // is tried after it.
    const refuse = ({ value }: Row) => {
      if (Number(value) > 99) throw new Refusal('Too much');
    };
    const onSaved = () => void Object.assign(car!, row);
    return open(details({ name: 'Check', mode: 'WRITE', fields, row, check: refuse, onSaved }));
  };
  const actions = [fills(rowAction('check', 'Check', check))];
  const carList = () => list({ name: 'Cars', fields, offlineMode: 'IMPLICIT', rows: () => cars, actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Cars', () => open(carList()))];
  goTo('2026-01-05T09:10');
  await user.logIn();
  await user.download();
  await user.goOffline();
  for (const { id } of cars) {
    await user.launch('Cars');
    await user.perform('check', id!);
    await user.save({ value: id === 'C-1' ? 700 : 7 });
  }
  goTo('2026-01-06T08:00');
  // The first PUT passes and is refused for its value, the second is cut off. Both entries are
  // then left, and the sync has already looked at forms of 6 January. Correcting the one must not
  // make the other take the day of the new attempt.
  user.server.faults.cut('PUT record', { skip: 1 });
  await expect(user.sync()).rejects.toBeDefined();
  await user.reopen(0);
  await user.save({ value: 70, checked: new Date('2026-01-04T00:00') });
  await user.sync();
  jest.useRealTimers();
  expect(cars).toMatchObject([{ checked: '2026-01-04' }, { checked: '2026-01-05' }]);
});

test.each([
  // The field may be closed once the job has begun.
  { sentOn: '2026-01-05' },
  { sentOn: '2026-01-06', way: 'page' },
  // By then the list no longer tells.
  { sentOn: '2026-01-06', way: 'list' },
])('a report does not write the day for which its job is planned: %j', async ({ sentOn, way }) => {
  const fields = { due: field.date('Due'), hours: field.integer('Hours') };
  const { hours } = fields;
  const row: Row = { id: 'J-1', due: '2026-01-05', hours: null };
  const report = () => open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved: close }));
  const barActions = [fills(action('report', 'Report', report))];
  const parts = [
    details({ name: 'Head', fields: { hours }, row, barActions }),
    details({ name: 'Dates', fields, row }),
  ];
  const toPage = shows(rowAction('open', 'Open', () => open(form({ name: 'Page', children: parts }))));
  // Not marked for offline, so it may lock the record.
  const editor = rowAction('edit', 'Edit', report);
  const actions = [editor, way === 'page' ? toPage : fills(rowAction('report', 'Report', report))];
  // For `list` the column goes as soon as the job is due on the day of sending. It is there at the
  // download, when the job is due on the 5th, and missing at the sync on the 6th, so the device
  // has to remember what the list has shown.
  const columns = () => (way === 'list' && row.due === sentOn ? { hours } : fields);
  const jobs = () => list({ name: 'Jobs', fields: columns(), offlineMode: 'IMPLICIT', rows: () => [row], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  goTo('2026-01-05T07:10');
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Jobs');
  await user.perform(way === 'page' ? 'open' : 'report', 'J-1');
  if (way === 'page') await user.perform('report');
  await user.save({ hours: 3 });
  row.due = sentOn;
  goTo(`${sentOn}T17:00`);
  // Drops what the login and the download have requested, so that the two checks below count the
  // sync alone.
  user.server.log.length = 0;
  await user.sync();
  jest.useRealTimers();
  const sent = user.server.requests('PUT record').map(({ body }) => (body as DataRecord).properties);
  // The one property that is sent is `hours`. The due date came along unchanged and equals the day
  // of the download or of the sync, yet it is no date of the report; a field that is closed once
  // the job has begun would make the server refuse the whole entry.
  expect(sent).toMatchObject([[{ name: 'hours' }]]);
  expect(user.server.requests('POST actions/edit')).toEqual([]);
});

test.each([{ isSent: false }, { isSent: true }])(
  'a report leaves the dates of a job that the user has put off and begun, though it came with today for both: %j',
  async ({ isSent }) => {
    const fields = { due: field.date('Due'), begun: field.date('Begun'), hours: field.integer('Hours') };
    const job = { id: 'J-1', due: '2026-01-02', begun: null as string | null, hours: null };
    const edit = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    const report = () => {
      const today = toDateText(new Date());
      // Dates of this form sort as texts in the order of time, so the comparison picks the later
      // of due date and today. At the download the job of 2 January comes with the 5th for both
      // fields, though neither date is stored so.
      const row = { ...job, due: job.due < today ? today : job.due, begun: job.begun ?? today };
      const onSaved = () => void Object.assign(job, row);
      return open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved }));
    };
    const actions = [fills(rowAction('edit', 'Edit', edit)), fills(rowAction('report', 'Report', report))];
    const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
    goTo('2026-01-05T07:40');
    await user.logIn();
    await user.download();
    await user.goOffline();
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    // The user sets both dates in the job itself. The report that is opened the next day has been
    // downloaded with other ones, and must not send a today of its own over the 20th and the 3rd.
    await user.save({ due: new Date('2026-01-20T00:00'), begun: new Date('2026-01-03T00:00') });
    if (isSent) {
      await user.sync();
      await user.goOffline();
    }
    goTo('2026-01-06T15:10');
    await user.launch('Jobs');
    await user.perform('report', 'J-1');
    await user.save({ hours: 3 });
    await user.sync();
    jest.useRealTimers();
    expect(job).toMatchObject({ due: '2026-01-20', begun: '2026-01-03', hours: 3 });
  },
);

test.each([{ isSent: false }, { isSent: true }, { isSent: false, isFromPage: true }])(
  'a job was begun on the day of its first report, and each report is of its own day: %j',
  async ({ isSent, isFromPage }) => {
    const fields = {
      begun: field.date('Begun'),
      arrived: field.time('Arrived'),
      reported: field.date('Last report'),
      hours: field.integer('Hours'),
    };
    const jobs: Row[] = [
      { id: 'J-1', begun: null, arrived: null, reported: null, hours: null },
      { id: 'J-2', begun: '2026-01-02', arrived: '08:10:00', reported: '2026-01-03', hours: 9 },
    ];
    const report = ({ id }: Row) => {
      const job = jobs.find((one) => one.id === id)!;
      const now = new Date();
      // The first two fields keep what the job has and take the moment just where it has nothing,
      // the third is of today in any case. J-1 starts empty, so in its form the three look alike;
      // J-2 has older values and shows the difference between them.
      const row = {
        ...job,
        begun: job.begun ?? toDateText(now),
        arrived: job.arrived ?? toTimeText(now),
        reported: toDateText(now),
      };
      return open(details({ name: 'Report', mode: 'WRITE', fields, row, onSaved: () => void Object.assign(job, row) }));
    };
    const reports = (row: Row) => fills(action('report', 'Report', () => report(row)));
    const page = (row: Row) => open(details({ name: 'Page', fields, row, barActions: [reports(row)] }));
    const actions = [
      isFromPage ? shows(rowAction('open', 'Open', page)) : fills(rowAction('report', 'Report', report)),
    ];
    // The list shows the hours alone, so whether the job has begun can be learned from the forms
    // or from what was entered, not from a row.
    const shown = { hours: fields.hours };
    const jobList = () => list({ name: 'Jobs', fields: shown, offlineMode: 'IMPLICIT', rows: () => jobs, actions });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobList()))];
    goTo('2026-01-05T07:40:20');
    await user.logIn();
    await user.download();
    await user.goOffline();
    for (const time of ['2026-01-05T09:20', '2026-01-07T15:10']) {
      goTo(time);
      await user.launch('Jobs');
      if (isFromPage) await user.perform('open', 'J-1');
      await user.perform('report', ...(isFromPage ? [] : ['J-1']));
      await user.save({ hours: 3 });
      if (isSent) {
        await user.sync();
        await user.goOffline();
      }
    }
    goTo('2026-01-08T08:00');
    await user.sync();
    jest.useRealTimers();
    // The first report on the 5th at 9:20 sets begin and arrival, the second on the 7th moves just
    // the last report. Where nothing is sent in between, the server would still suggest a begin
    // for the second, so the device has to know that the first has given one.
    expect(jobs[0]).toMatchObject({ begun: '2026-01-05', arrived: '09:20:00', reported: '2026-01-07', hours: 3 });
  },
);

test.each([
  { what: 'the device is a day late', device: -24 },
  { what: 'the device is a month early', device: 30 * 24 },
  { what: 'the device is set right before "Sync"', device: 24, atSync: 0 },
  { what: 'the device is wrong only at "Sync"', device: 0, atSync: -24 },
  { what: 'something before the server dates the answers wrongly', device: 0, answers: 24 },
])('what is filled in has the day and time of then, though $what', async ({ device, atSync = device, answers = 0 }) => {
  const later = (time: Date, hours: number) => new Date(Number(time) + hours * 3_600_000);
  // The hours by which the device is ahead of the true time, negative where it is late. It changes
  // before the sync in two of the cases, as when somebody sets the clock.
  let early = device;
  const serve = global.fetch;
  global.fetch = async (...request) => {
    // Subtracts the error of the device, so the header tells the true time, and adds `answers` for
    // the case in which something between the two dates the answers wrongly. The forms do not
    // depend on the header: `came` reckons with `early` alone and is right even then.
    const headers = new Headers({ Date: later(new Date(), answers - early).toUTCString() });
    return Object.assign(await serve(...request), { headers });
  };
  const saved: Row[] = [];
  const fields = { day: field.date('Day'), noted: field.dateTime('Noted'), hours: field.integer('Hours') };
  const fillIn = (name: string, id: string) => {
    const came = () => {
      const now = later(new Date(), -early);
      return { id, day: toDateText(now), noted: toDateTimeText(now), hours: null };
    };
    const onSaved = (row: Row) => void saved.push(row);
    return fills(rowAction(name, name, () => open(details({ name, mode: 'WRITE', fields, row: came(), onSaved }))));
  };
  const actions = [fillIn('add', 'null'), fillIn('finish', 'J-1')];
  const columns = { hours: fields.hours };
  const jobs = () =>
    list({ name: 'Jobs', fields: columns, offlineMode: 'IMPLICIT', rows: () => [{ id: 'J-1' }], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  // Takes a true time and sets the clock of the device to what it would show then. With a device
  // that is 24 hours late, 6 January 10:03 becomes 5 January 10:03.
  const goToTrue = (time: string) => goTo(toDateTimeText(later(new Date(time), early)));
  goToTrue('2026-01-05T07:40:20');
  await user.logIn();
  await user.download();
  await user.goOffline();
  goToTrue('2026-01-06T10:03');
  for (const id of ['add', 'finish']) {
    await user.launch('Jobs');
    await user.perform(id, 'J-1');
    // The form must show the true day although the device has another one. The user reads this
    // date before saving, so a wrong one would be noticed here and not at the office.
    expect(await user.record()).toMatchObject({ day: new Date(2026, 0, 6) });
    await user.save({ hours: 8 });
  }
  early = atSync;
  goToTrue('2026-01-08T17:00');
  await user.sync();
  jest.useRealTimers();
  const then = { day: '2026-01-06', noted: '2026-01-06T10:03:00', hours: 8 };
  expect(saved).toMatchObject([then, then]);
});

test('a new entry of a time sheet is of today, also when the entry of the day of the download is still marked', async () => {
  const times: Row[] = [{ id: 'T-1', day: '2026-01-05', hours: 2 }];
  const fields = { day: field.date('Day'), hours: field.integer('Hours') };
  const came = () => ({ id: 'null', day: toDateText(new Date()), hours: null });
  const onSaved = (row: Row) => void times.push(row);
  const actions = [
    fills(action('add', 'Add', () => open(details({ name: 'Time', mode: 'WRITE', fields, row: came(), onSaved })))),
  ];
  const sheet = () => list({ name: 'Times', fields, offlineMode: 'IMPLICIT', rows: () => times, actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Times', () => open(sheet()))];
  goTo('2026-01-05T10:40');
  await user.logIn();
  await user.download();
  await user.goOffline();
  goTo('2026-01-07T16:10');
  await user.launch('Times');
  // The button is pressed while the row T-1 is marked. That entry has the day of the download, as
  // has the downloaded form; from this it might be concluded that the form shows the date of T-1.
  // It creates an entry of its own, which has to be of 7 January.
  await user.perform('add', 'T-1');
  await user.save({ hours: 8 });
  await user.sync();
  jest.useRealTimers();
  expect(times[1]).toMatchObject({ day: '2026-01-07', hours: 8 });
});

test('a form of a download that went on past midnight has the day and time at which it is filled in', async () => {
  const saved: Row[] = [];
  // Some servers name a new record at once. Only its form says then that it is new.
  const came = () => ({ id: 'R-9', day: toDateText(new Date()), time: toTimeText(new Date()), value: null });
  const fields = { day: field.date('Day'), time: field.time('Time'), value: field.integer('Value') };
  const part = () =>
    details({
      name: 'Reading',
      mode: 'WRITE',
      fields,
      row: came(),
      dialog: { recordId: undefined },
      onSaved: (row) => void saved.push(row),
    });
  const reading = () => form({ name: 'Readings', children: [part()], dialog: { recordId: 'null' } });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Read', () => open(reading()))];
  goTo('2026-01-05T23:58:20');
  await user.logIn();
  // Holds the records back so that the download begins at 23:58 on the 5th and ends at 00:02 on
  // the 6th. The date in the form may then be that of the day before the end, and must be known as
  // the day of today all the same.
  const release = user.server.faults.hold('GET record');
  const downloaded = user.download();
  await settle();
  goTo('2026-01-06T00:02:20');
  release();
  await downloaded;
  await user.goOffline();
  goTo('2026-01-06T03:10:00');
  await user.launch('Read');
  await user.save({ value: 7 });
  goTo('2026-01-07T08:00:00');
  await user.sync();
  jest.useRealTimers();
  // The reading was taken at 3:10 on the 6th and sent on the 7th. A form that was not recognised
  // as filled with the current time would bring 23:58 or 00:02 instead.
  expect(saved).toMatchObject([{ day: '2026-01-06', time: '03:10:00', value: 7 }]);
});

test('a form that came at a full quarter has the time at which it is filled in where it had so before, and else a begin', async () => {
  const saved: Row[] = [];
  let planned = '';
  const came = () => {
    // The server's clock is a little slow.
    const arrived = `${toTimeText(new Date(Date.now() - 3000)).slice(0, 5)}:00`;
    return { id: 'null', arrived, shift: '07:45:00', planned, hours: null };
  };
  const times = { arrived: field.time('Arrived'), shift: field.time('Shift'), planned: field.time('Planned') };
  const fields = { ...times, hours: field.integer('Hours') };
  const onSaved = (row: Row) => void saved.push(row);
  const visit = () => open(details({ name: 'Visit', mode: 'WRITE', fields, row: came(), onSaved }));
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Visit', visit)];
  // In the third round arrival, shift and plan are all 07:45, so that form alone tells nothing.
  // The rounds before show the difference: `arrived` has followed the clock, `shift` has stood
  // still, and `planned` matched the clock in the first round but was 10:40 in the second. The
  // later sync is at a time when the shift has another value than the clock.
  for (const [downloadedAt, plannedFor, sentAt] of [
    ['2026-01-05T07:43:20', '07:43:00', '2026-01-05T16:00'],
    ['2026-01-06T07:52:02', '10:40:00', '2026-01-06T16:00'],
    ['2026-01-07T07:45:20', '07:45:00', '2026-01-08T07:46:30'],
  ] as const) {
    goTo(downloadedAt);
    planned = plannedFor;
    await user.restart();
    await user.logIn();
    await user.download();
    await user.goOffline();
    goTo(`${downloadedAt.slice(0, 10)}T14:30:40`);
    await user.launch('Visit');
    await user.save({ hours: 2 });
    goTo(sentAt);
    await user.sync();
  }
  jest.useRealTimers();
  // Leaves out the first round, in which nothing was known from before. In the other two the
  // arrival is that of filling in, 14:30, and the two plans remain.
  expect(saved.slice(1)).toMatchObject([
    { arrived: '14:30:00', shift: '07:45:00', planned: '10:40:00' },
    { arrived: '14:30:00', shift: '07:45:00', planned: '07:45:00' },
  ]);
});

test('the entry is removed that the page shows there, also when another tab has sent what stood before it', async () => {
  for (const text of ['Rust', 'Leak', 'Dent']) {
    await user.openRepair('R-1');
    await user.addFinding(text);
  }
  const query = { type: TypeNames.QueryParametersTypeName, fetchDirection: 'FORWARD', fetchMaxRecords: 50 } as const;
  // Reads the list once and keeps its ids, as a page does that is not refreshed while something
  // else changes the queue.
  const shown = await user.dialogApi.getRecords('acme', user.session!.id, 'briefcase_comments', query);
  await user.manage('alias_RemoveEditedRecord', [0]);
  // Rust is already gone when its id comes up, and this must do nothing. If the id were taken as a
  // position, the entry that has moved up would be removed, and Dent would not be the one that is
  // left.
  for (const { id } of shown.records.slice(0, 2)) await user.manage('alias_RemoveEditedRecord', [id]);
  expect(await user.queuedEdits()).toMatchObject([{ text: 'Dent' }]);
});

test('two equal entries of one millisecond are opened, changed and removed one by one', async () => {
  // Stops the clock, so the entries have the same text and the same time. Their photos are what
  // tells them apart, and they show at the end which of them was opened, changed and removed.
  const clock = jest.spyOn(Date, 'now').mockReturnValue(1_700_000_000_000);
  await user.openRepair('R-1');
  for (const photo of ['first', 'second', 'third']) await user.addFinding('Rust', { photo });
  await user.resume();
  await user.reopen(1);
  expect(await user.picture('photo')).toBe('second');
  await user.save({ text: 'More rust' }, { closeUp: 'close' });
  await user.manage('alias_RemoveEditedRecord', [0]);
  // There is no entry at this position, so the call must leave the queue as it is. The two
  // expected findings are those that were second and third at first.
  await user.manage('alias_RemoveEditedRecord', [7]);
  clock.mockRestore();

  await user.sync();
  expect(user.data.findings.map(({ text, photo, closeUp }) => [text, textOf(photo), textOf(closeUp)])).toEqual([
    ['More rust', 'second', 'close'],
    ['Rust', 'third', null],
  ]);
  // The time of queueing and the reason of a refusal belong to the queue on the device. They must
  // not travel in the record to the server.
  expect(JSON.stringify(user.server.requests('PUT record'))).not.toMatch(/queuedAt|Error/);
});

test('whoever corrects an earlier entry of a note keeps what a later one has added', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'Seal drpis', hours: 4 });
  // The later note begins with the text of the earlier one and goes on. Both the first entry,
  // which has the short text, and the last, which has none, must therefore show the long one;
  // otherwise correcting the spelling would drop the warning.
  const note = 'Seal drpis. Do not start!';
  await user.edit({ note });
  await user.edit({ hours: 5 });
  for (const position of [2, 0]) {
    await user.reopen(position);
    expect((await user.record()).note).toBe(note);
  }
  await user.save({ note: note.replace('drpis', 'drips') });
  await user.sync();
  expect(user.data.repairs[0]).toMatchObject({ note: 'Seal drips. Do not start!', hours: 5 });
});

test('an entry that is opened again shows what was entered there, not what replaced it later', async () => {
  await user.openRepair('R-1');
  for (const note of ['First look', 'Second look']) await user.edit({ note });
  await user.reopen(0);
  // Unlike in the test above, the second note does not contain the first but stands in its place.
  // The entry then shows its own words, since nothing was added to them.
  expect((await user.record()).note).toBe('First look');
});

test('a date that follows from another field of a new record is left to the server', async () => {
  // The server derives the due date: 6 January for something urgent, else the 19th. The downloaded
  // form shows the 19th, and offline nobody works out the other.
  const sideEffects = ({ isUrgent }: Partial<Row>) => ({ due: isUrgent ? '2026-01-06' : '2026-01-19' });
  const fields = { isUrgent: field.boolean('Urgent', { sideEffects }), due: field.date('Due') };
  const row = { id: 'null', isUrgent: false, due: '2026-01-19' };
  const report = () => open(details({ name: 'Damage', mode: 'WRITE', fields, row }));
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Damage', report)];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Damage');
  await user.save({ isUrgent: true });
  // Just the answer of the user is in the queue. If the 19th were sent because it had shown in the
  // form, it would override the 6th that follows from the urgency.
  expect(await user.queuedEdits()).toEqual([{ isUrgent: true, Error: '' }]);
});

test('a comment that comes with the state and date of its job sets neither back', async () => {
  const [untouched, begun] = [code('OPEN', 'Open'), code('BEGUN', 'Begun')];
  const job = { id: 'J-1', state: untouched, due: '2026-01-05' };
  const fields = { state: field.code('State', { choices: [untouched, begun] }), due: field.date('Due') };
  // Writes state and date of the form back to the job, whatever they are. A comment that sends
  // them as downloaded would thus undo the work of a colleague.
  const onSaved = ({ state, due }: Row) => void Object.assign(job, { state, due });
  const row = () => ({ ...job, id: 'null', text: '' });
  const comment = () =>
    open(details({ name: 'Comment', mode: 'WRITE', fields: { text: field.text(), ...fields }, row: row(), onSaved }));
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Comment', comment)];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Comment');
  await user.save({ text: 'No seal' });
  // A colleague has gone on with it.
  Object.assign(job, { state: begun, due: '2026-01-19' });
  await user.sync();
  expect(job).toMatchObject({ state: { code: 'BEGUN' }, due: '2026-01-19' });
});

test.each([{ isSent: false }, { isSent: true }])(
  'a second comment leaves the state of the job that the first has set, though its form shows the older: %j',
  async ({ isSent }) => {
    const [begun, done] = [code('BEGUN', 'Begun'), code('DONE', 'Done')];
    const job: Row = { id: 'J-1', state: begun };
    const fields = { state: field.code('State', { choices: [begun, done] }), text: field.text('Text') };
    const onSaved = ({ state }: Row) => {
      job.state = state!;
      return close();
    };
    // The row is made from the job of the moment. The form on the device still has the begun state
    // of the download, while the one that is opened for sending has what the job has by then.
    const row = () => ({ ...job, id: 'null', text: '' });
    const comment = () => open(details({ name: 'Comment', mode: 'WRITE', fields, row: row(), onSaved }));
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Comment', comment)];
    await user.logIn();
    await user.download();
    await user.goOffline();
    await user.launch('Comment');
    await user.save({ state: done, text: 'Seal replaced' });
    if (isSent) await user.sync();
    if (isSent) await user.goOffline();
    await user.launch('Comment');
    await user.save({ text: 'Old seal is in the van' });
    await user.sync();
    // The second comment must send its text and no state. The begun state that its form shows is
    // older than the done one of the first comment, which may wait in the queue or be with the
    // server already.
    expect(job.state).toEqual(done);
  },
);

test('an edit that was opened again and left has no part in the next entry', async () => {
  await user.openRepair('R-1');
  await user.addFinding('Rust');
  await user.reopen(0);
  expect(await user.record()).toMatchObject({ text: 'Rust' });
  // Leaves the opened entry without saving it. If the device still took this entry for the one in
  // hand, the Leak would replace the Rust in the queue instead of being added.
  await user.openRepair('R-1');
  await user.perform('addFinding');
  expect(await user.record()).toMatchObject({ text: '' });
  await user.save({ text: 'Leak' });
  expect(await user.queuedEdits()).toMatchObject([{ text: 'Rust' }, { text: 'Leak' }]);
});

test('a form that leads to one of its kind for another record shares neither its data nor its queued edit', async () => {
  const gauge = (number: number): Details => {
    // Each gauge is made when the button is pressed, so the endless chain is built just as far as
    // somebody follows it.
    const actions = [fills(action('next', 'Next', () => open(gauge(number + 1))))];
    const row = { id: `G-${number}`, reading: `${number} bar` };
    const fields = { reading: field.text('Reading') };
    return details({ name: 'Gauge', mode: 'WRITE', fields, row, actions, barActions: actions });
  };
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Gauges', () => open(gauge(1))));
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Gauges');
  await user.save({ reading: 'Low' });
  await user.reopen(0);
  await user.perform('next');
  expect(await user.record()).toEqual({ reading: '2 bar' });
  await user.save({ reading: 'High' });
  await user.save({ reading: 'Very low' });
  // From the opened entry of the first gauge the way leads to the second and, once that is saved,
  // back. The last save must therefore change the entry at position 0 and the one before it must
  // be added as new. Equal views make it tempting to mix the two.
  expect(await user.queuedEdits()).toMatchObject([{ reading: 'Very low' }, { reading: 'High' }]);
});

test('after a new download a queued edit still shows, and can be corrected', async () => {
  await user.openRepair('R-1');
  // Goes through the steps and back to the repair, so the edit is made on a page at the end of a
  // detour. The new download must find a way to this record again.
  await user.perform('showSteps');
  await user.perform('showRepair');
  await user.edit({ hours: 30 });
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.openRepair('R-1');
  expect(await user.record()).toMatchObject({ hours: 30 });
  await user.reopen(0);
  await user.save({ hours: 0 });
  // Takes the repair off the server before a third download. The edit then has no page on the
  // device and cannot be opened, but it must stay in the queue, since the record is back before
  // the sync.
  const [done] = user.data.repairs.splice(0, 1);
  await user.logIn();
  await user.download();
  await user.goOffline();
  await expect(user.reopen(0)).rejects.toMatchObject({ message: expect.stringContaining('has no page') });
  user.data.repairs.push(done!);
  await user.sync();
  expect(done).toMatchObject({ hours: 0 });
});

// The way starts at the item in the briefcase and crosses the same views several times, with
// `back` in between. Each entry has to keep the way on which it was made: a form is found again on
// the server by going there, and the wrong row on the way would lead to another repair or step.
test('every edit on a way through a circle and back arrives at its own record', async () => {
  await user.openItem('R-2');
  await user.perform('open', 'R-2');
  await user.perform('showSteps');
  await user.perform('showRepair');
  await user.addFinding('In the circle');
  await user.back();
  await user.perform('open', 'ST-3');
  await user.edit({ remark: 'Stiff' });
  await user.back();
  await user.back();
  await user.edit({ note: 'Greased' });
  await user.back();
  expect(await user.rows()).toHaveLength(2);
  await user.perform('edit', 'R-1');
  await user.save({ note: 'Tight' });

  await user.sync();
  expect(user.data).toMatchObject({
    findings: [{ repair: 'R-2', text: 'In the circle' }],
    steps: [{ remark: null }, { remark: null }, { remark: 'Stiff' }],
    repairs: [{ note: 'Tight' }, { note: 'Greased' }, { note: 'Needs a permit' }],
  });
});

test('an entry is not sent round a circle that the user has walked back', async () => {
  await user.openRepair('R-1');
  for (const actionId of ['showSteps', 'showRepair', 'showSteps']) await user.perform(actionId);
  for (let page = 0; page < 3; page++) await user.back();
  await user.addFinding('Rust');
  // Counted after the finding was added, so the requests of the download are in it. The sync must
  // add none, for the user was back on the first page when the finding was entered and the circle
  // is no part of its way.
  const detours = user.server.requests('POST actions/showSteps').length;
  await user.sync();
  expect(user.server.requests('POST actions/showSteps')).toHaveLength(detours);
  expect(user.data.findings).toMatchObject([{ repair: 'R-1', text: 'Rust' }]);
});

test('a list in a circle shows its picked rows on each round, and on the way back', async () => {
  const fields = { Name: field.text('Name') };
  const pumps = () =>
    list({
      name: 'Pumps',
      offlineMode: 'EXPLICIT',
      fields,
      rows: () => [{ id: 'P-1' }, { id: 'P-2' }],
      actions: [shows(action('showSite', 'Site', () => open(site())))],
    });
  const site = (): Details => {
    const actions = [shows(action('showPumps', 'Pumps', () => open(pumps())))];
    return details({ name: 'Site', fields, row: { id: 'S-1' }, actions, barActions: actions });
  };
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Site', () => open(site())));
  await user.logIn();
  await user.launch('Site');
  await user.perform('showPumps');
  // The list can be picked from, and just P-2 is chosen. Offline it is reached again and again
  // through the site, and each time P-1 has to be missing, as it is on the first visit.
  await user.pickRows('P-2');
  await user.goOffline();

  await user.launch('Site');
  for (const actionId of ['showPumps', 'showSite']) await user.perform(actionId);
  await user.back();
  expect(await user.rows()).toMatchObject([{ id: 'P-2' }]);
  for (const actionId of ['showSite', 'showPumps']) await user.perform(actionId);
  expect(await user.rows()).toMatchObject([{ id: 'P-2' }]);
});

test('what is changed in an edit that was opened again outranks the later edits of its row', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'First', hours: 1 });
  await user.edit({ note: 'Second', hours: 2 }, { photo: 'second' });
  await user.openRepair('R-2');
  await user.edit({ note: 'Other' });
  await user.reopen(0);
  // Changes the older entry after the newer one. Note and photo of this change count as the
  // latest, but its hours were not touched, so the 2 of the second edit stay in force over the 1
  // that this entry still has.
  await user.save({ note: 'Last' }, { photo: 'last' });
  await user.openRepair('R-1');
  expect([await user.record(), await user.picture('photo')]).toMatchObject([{ note: 'Last', hours: 2 }, 'last']);

  await user.sync();
  expect(user.data.repairs.slice(0, 2)).toMatchObject([{ note: 'Last', hours: 2 }, { note: 'Other' }]);
  expect(textOf(user.data.repairs[0]!.photo)).toBe('last');
});

test('a value that another edit overrides counts again without that one, and goes ahead of it', async () => {
  await user.openRepair('R-1');
  for (const note of ['a', 'b']) await user.edit({ note });
  await user.reopen(0);
  await user.save({ note: 'c' });
  // The first entry had been changed to `c` and so covered the `b` of the second. Without it `b`
  // must show again, which it can if the covered value has stayed in its own entry.
  await user.manage('alias_RemoveEditedRecord', [0]);
  await user.openRepair('R-1');
  expect((await user.record()).note).toBe('b');
  await user.edit({ note: 'd', hours: 1 });
  user.server.faults.refuse('PUT record', 'Locked', { times: 2 });
  await expect(user.sync()).rejects.toBeDefined();
  expect(await user.queuedEdits()).toMatchObject([
    { note: 'b', Error: 'Locked ' },
    { note: 'd', Error: 'Locked ' },
  ]);

  await user.sync();
  expect([await user.queuedEdits(), user.data.repairs[0]]).toMatchObject([[], { note: 'd', hours: 1 }]);
  const sent = user.server.requests('PUT record').map(({ body }) => (body as DataRecord).properties);
  // The first value of each request, over both attempts. `b` goes before `d` each time, the
  // refused attempt included; if they were sent the other way round, the older `b` would be left
  // on the server.
  expect(sent.map((properties) => properties[0]?.value)).toEqual(['b', 'd', 'b', 'd']);
});

test('a value that was corrected later goes first where the server takes the others only with it', async () => {
  const order: Row = { id: 'O-1', state: 'open', reason: '' };
  const fields = { state: field.text('State'), reason: field.text('Reason') };
  // State and reason are accepted only together: neither a rejected order without a reason nor a
  // reason for an open one passes.
  const check = ({ state, reason }: Row) => {
    if ((state === 'rejected') !== Boolean(reason)) throw new Refusal('Only a rejected order has a reason');
  };
  const editor = () => details({ name: 'Order', mode: 'WRITE', fields, row: order, check, onSaved: close });
  const edit = fills(rowAction('edit', 'Change', () => open(editor())));
  const orders = () => list({ name: 'Orders', fields, offlineMode: 'IMPLICIT', rows: () => [order], actions: [edit] });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Orders', () => open(orders()))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  // The second entry replaces the reason of the first. If the first left out its outdated reason
  // it would be refused, and so would the second without the state. The two edits can arrive if
  // the first goes with a reason, too.
  for (const values of [{ state: 'rejected', reason: 'Rust' }, { reason: 'Deep rust' }]) {
    await user.launch('Orders');
    await user.perform('edit', 'O-1');
    await user.save(values);
  }
  await user.sync();
  expect(order).toEqual({ id: 'O-1', state: 'rejected', reason: 'Deep rust' });
});

describe('a record that stands in two lists', () => {
  let site: LookAlikes;

  beforeEach(async () => {
    site = new LookAlikes();
    user.server.acme.workbenches[0]!.launchers = site.launchers(false);
    await user.logIn();
    await user.download();
    await user.goOffline();
  });

  // Row 1 is the same record in both lists. An entry is made through the form of the list that is
  // named here.
  async function change(list: string, values: Record<string, string>) {
    await user.launch(list);
    await user.perform('edit', '1');
    await user.save(values);
  }

  test('waits for an earlier edit from the other list that was refused, and takes no older value back', async () => {
    // `constructor` is a name that each plain object inherits. A lookup that does not ask for own
    // properties would find a value there even where nothing was entered.
    await change('MyTasks', { note: 'a', hours: '1', constructor: 'Ann' });
    await change('AllTasks', { note: 'b', hours: '2', constructor: 'Omar' });
    await user.reopen(0);
    // The hours of the older entry become the latest ones, while its note is still older than that
    // of the other. So neither entry may be sent as a whole after the other without setting
    // something back, and the one has to wait when the other is refused.
    await user.save({ hours: '3' });
    user.server.faults.refuse('PUT record', 'Locked');
    await expect(user.sync()).rejects.toBeDefined();
    expect(await user.queuedEdits()).toMatchObject([
      { Error: expect.stringContaining('waits for an earlier change') },
      { Error: 'Locked ' },
    ]);
    await user.sync();
    expect(site.tasks[0]).toEqual({ id: '1', note: 'b', hours: '3', constructor: 'Omar' });
  });

  test('keeps the value of one list when a later one from the other is refused and removed', async () => {
    await change('MyTasks', { note: 'a' });
    await change('AllTasks', { note: 'b' });
    await change('MyTasks', { note: 'c' });
    user.server.faults.refuse('PUT record', 'Locked', { skip: 2 });
    await expect(user.sync()).rejects.toBeDefined();
    expect(await user.queuedEdits()).toEqual([{ note: 'c', Error: 'Locked ' }]);
    // The first two have arrived by then, and the third one alone was refused. Removing it must
    // leave the `b` that was sent from the other list, and the last sync may not bring back the
    // `a`.
    await user.manage('alias_RemoveEditedRecord', [0]);
    await user.sync();
    expect(site.tasks[0]!.note).toBe('b');
  });

  test('is soon refused, however often it was changed in turn from both', async () => {
    // Makes 24 entries that take turns between the lists, so each could wait for the one before
    // it. The test ends in time if the number of attempts does not multiply with that chain.
    for (let time = 0; time < 12; time++)
      for (const listName of ['MyTasks', 'AllTasks'] as const) await change(listName, { note: `${listName} ${time}` });
    user.server.faults.refuse('PUT record', 'Locked', { times: 99 });
    await expect(user.sync()).rejects.toBeDefined();
  });

  test('keeps it also when an older entry was opened again for the refused value', async () => {
    await change('MyTasks', { note: 'a' });
    await change('MyTasks', { hours: '1' });
    await change('AllTasks', { note: 'b' });
    await user.reopen(1);
    // The entry that held the hours gets a note as well, and this note is the latest of all. When
    // it is refused and removed, `b` must count, not the `a` from its own list.
    await user.save({ note: 'c' });
    user.server.faults.refuse('PUT record', 'Locked', { skip: 2, times: 2 });
    await expect(user.sync()).rejects.toBeDefined();
    await user.manage('alias_RemoveEditedRecord', [0]);
    await user.sync();
    expect(site.tasks[0]!.note).toBe('b');
  });
});

// The functions are called within the test, so they act on the user of that test and can use
// `openEditor`, which is declared further down. In each case the second note goes to the same
// customer by another form.
test.each([
  { place: 'another part of the form', turnThere: async () => void (user.part = 1) },
  { place: 'a list with a form of its own', turnThere: () => openEditor('All') },
  { place: 'the form of another order of that customer', turnThere: () => openEditor('Mine', '2') },
])('a value from $place is not undone by an earlier one that was refused at first', async ({ turnThere }) => {
  const customer: Row = { id: 'C', note: 'New' };
  const orders: Row[] = [{ id: '1' }, { id: '2' }];
  const fields = { note: field.text('Note') };
  const listOf = (name: string) => {
    const part = (title: string) => details({ name: `${title}${name}`, mode: 'WRITE', fields, row: customer });
    const editor = () => form({ name: `Change${name}`, children: [part('General'), part('Closing')] });
    const edit = fills(rowAction('edit', 'Change', () => open(editor())));
    return list({ name, fields, offlineMode: 'IMPLICIT', rows: () => orders, actions: [edit] });
  };
  const launchers = ['Mine', 'All'].map((name) => offlineLauncher(name, () => open(listOf(name))));
  user.server.acme.workbenches[0]!.launchers = launchers;
  await user.logIn();
  await user.download();
  await user.goOffline();
  await openEditor('Mine');
  await user.save({ note: 'Opened' });
  await turnThere();
  await user.save({ note: 'Closed' });
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toBeDefined();
  await user.sync();
  // The first note was refused and is sent in the second sync, though the later one may have been
  // taken already. It must not overwrite that: the record decides what belongs together, not the
  // form or the list.
  expect(customer.note).toBe('Closed');
});

test("an edit on a record's page acts on the list that led there, though the page shows one of the same view", async () => {
  const rows: Row[] = ['1', '1.1', '1.1.1'].map((id) => ({ id, note: '' }));
  const fields = { note: field.text('Note') };
  // Each level has a list with one row, 1, 1.1 and 1.1.1, and the form of that row holds the list
  // of the next. Views have the same names on all levels. The chain ends at an empty list, whose
  // rows nobody can open.
  const tasks = (depth: number): List => {
    const task = (row: Row) =>
      form({ name: 'Task', children: [details({ name: 'Facts', fields, row }), tasks(depth + 1)] });
    const show = shows(rowAction('open', 'Open', (row) => open(task(row))));
    const edit = fills(
      rowAction('edit', 'Change', (row) => open(details({ name: 'Change', mode: 'WRITE', fields, row }))),
    );
    return list({
      name: 'Tasks',
      fields,
      offlineMode: 'IMPLICIT',
      rows: () => rows.slice(depth, depth + 1),
      actions: [show, edit],
    });
  };
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Tasks', () => open(tasks(0)))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Tasks');
  for (const { id } of rows.slice(0, 2)) {
    await user.perform('open', id);
    await user.edit({ note: `Note on ${id}` });
    expect(await user.record()).toEqual({ note: `Note on ${id}` });
    // Turns to the inner list before the next round, so that the next row is opened from there and
    // not from the list of the level above.
    user.part = 1;
  }
  await user.reopen(0);
  await user.save({ note: 'Done' });
  await user.sync();
  // The third row stays empty. It is shown on the page from which the second was edited, in a list
  // of the same view, and is the one that would be hit if the edit went to the list on the page.
  expect(rows.map(({ note }) => note)).toEqual(['Done', 'Note on 1.1', '']);
});

test.each([{ id: 'null' }, { id: 'new' }])(
  "what is entered in a part of a row's form that creates something arrives each time (id $id)",
  async ({ id }) => {
    const comments: unknown[] = [];
    const row: Row = { id: '1', note: '' };
    const fields = { note: field.text('Note') };
    const editor = () => {
      const comment: Row = { id, note: '' };
      const onSaved = () => void comments.push(comment.note);
      // The first part belongs to the row, the second creates a comment. Its dialog has `null` as
      // its record in both cases, while the id in the record may be any name that the server gives
      // to what is new.
      return [
        details({ name: 'Facts', mode: 'WRITE', fields, row }),
        details({ name: 'Comment', mode: 'WRITE', fields, row: comment, dialog: { recordId: 'null' }, onSaved }),
      ];
    };
    const edit = fills(rowAction('edit', 'Change', () => open(form({ name: 'Change', children: editor() }))));
    const tasks = list({ name: 'Tasks', fields, offlineMode: 'IMPLICIT', rows: () => [row], actions: [edit] });
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Tasks', () => open(tasks))];
    await user.logIn();
    await user.download();
    await user.goOffline();
    for (const note of ['First', 'Second']) {
      await openEditor('Tasks');
      user.part = 1;
      await user.save({ note });
    }
    // The first sync breaks off on a PUT. After the second one each comment must be there once:
    // two equal looking entries are not one, and an entry is not sent twice to be sure. The note
    // of the row must stay empty.
    user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toThrow('Network');
    await user.sync();
    expect([comments, row.note]).toEqual([['First', 'Second'], '']);
  },
);

test("what is entered about an order's customer, in the order's own form, shows with the customer alone", async () => {
  const fields = { name: field.text('Name'), photo: field.picture('Photo') };
  const [order, other]: Row[] = [
    { id: '1', name: 'Crane', photo: null },
    { id: '2', name: 'Hoist', photo: null },
  ];
  // A customer may have the id of another order.
  const customer: Row = { id: '2', name: 'Ann', photo: null };
  const page = (name: string, mode: 'READ' | 'WRITE') => {
    const part = (row: Row) => details({ name: `${name}${row.id}`, mode, fields, row });
    // Only the page of the first order has a second part for its customer. The other one shows
    // just itself, and has the id of that customer.
    return (row: Row) => open(form({ name, children: [part(row), ...(row === order ? [part(customer)] : [])] }));
  };
  const actions = [
    shows(rowAction('open', 'Open', page('Show', 'READ'))),
    fills(rowAction('edit', 'Change', page('Change', 'WRITE'))),
  ];
  const orders = list({ name: 'Orders', fields, offlineMode: 'IMPLICIT', rows: () => [order!, other!], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Orders', () => open(orders))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await openEditor('Orders');
  user.part = 1;
  await user.save({ name: 'Omar' }, { photo: 'Omar' });
  for (const isSent of [false, true]) {
    if (isSent) await user.sync();
    if (isSent) await user.goOffline();
    await user.launch('Orders');
    // The new name belongs to the customer. It must not appear in the row from which the form was
    // opened, nor in that of order 2, which shares the id; the page of order 1 shows it in its
    // second part alone.
    expect(await user.rows()).toMatchObject([{ name: 'Crane', photo: null }, { name: 'Hoist' }]);
    await user.perform('open', '2');
    expect(await user.record()).toMatchObject({ name: 'Hoist' });
    await user.back();
    await user.perform('open', '1');
    expect(await user.record()).toMatchObject({ name: 'Crane' });
    user.part = 1;
    expect([(await user.record()).name, await user.picture('photo')]).toEqual(['Omar', 'Omar']);
  }
});

test("what is edited of another order, on an order's page, shows there at once", async () => {
  const fields = { name: field.text('Name') };
  const rows: Row[] = ['Crane', 'Hoist'].map((name, index) => ({ id: `${index}`, name }));
  const part = (row: Row) => details({ name: `Order${row.id}`, fields, row });
  const actions = [
    shows(rowAction('open', 'Open', () => open(form({ name: 'Orders', children: rows.map(part) })))),
    fills(rowAction('edit', 'Change', (row) => open(details({ name: 'Change', mode: 'WRITE', fields, row })))),
  ];
  const orders = list({ name: 'Orders', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Orders', () => open(orders))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Orders');
  await user.perform('open', '0');
  // The page was opened from order 0, but the edit starts from the part of order 1. The change has
  // to be shown in this part although the row that led to the page is another.
  user.part = 1;
  await user.edit({ name: 'Lift' });
  const shown = [];
  for (user.part = 0; user.part < 2; user.part++) shown.push((await user.record()).name);
  expect(shown).toEqual(['Crane', 'Lift']);
});

/**
 * Leaves the form open, so that a test can turn to a part of it before it saves.
 */
async function openEditor(list: string, rowId = '1') {
  await user.launch(list);
  await user.perform('edit', rowId);
}

test('an edit of which only a part is sent needs no more room than before', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'a' }, { photo: 'the seal' });
  await user.edit({ note: 'b' });
  // Leaves not a single character to spare. The outdated note `a` drops out when the first edit is
  // sent and its photo remains; if the rest were stored as an addition before the old entry goes,
  // the write would fail.
  user.device.capacity = user.device.size;
  await user.sync();
  expect([user.data.repairs[0]!.note, textOf(user.data.repairs[0]!.photo)]).toEqual(['b', 'the seal']);
});

test('a photo that did not fit, or was removed, takes no room from the next one', async () => {
  const add = async (text: string) => {
    await user.openRepair('R-1');
    await user.addFinding(text, { photo: 'a long crack'.repeat(99) });
  };
  await add('Wrong pump');
  user.device.capacity = user.device.size + 10_000;
  await expect(add('Crack')).rejects.toThrow('The storage is full');
  await user.cancel();
  await user.manage('alias_RemoveEditedRecord', [0]);
  // The same photo as in the attempt that did not fit, with the same capacity. It can be stored
  // now because the failed attempt was cancelled and the entry with the earlier photo removed, and
  // both must have given their room back.
  await add('Crack');
  expect(await user.queuedEdits()).toMatchObject([{ text: 'Crack' }]);
});

test('a form\'s own field "Error" is kept apart from the reason of a refusal', async () => {
  const row = { id: 'G-1', Error: '' };
  const gauge = () => details({ name: 'Gauge', mode: 'WRITE', fields: { Error: field.text('Error') }, row });
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Gauge', () => open(gauge())));
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Gauge');
  await user.save({ Error: '2 %' });
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toBeDefined();
  // The list of waiting entries has a column of this name for the reason, and it shows the reason
  // here. What was typed must be kept beside it, as the server receives `2 %` afterwards.
  expect(await user.queuedEdits()).toEqual([{ Error: 'Locked ' }]);
  await user.sync();
  expect(row.Error).toBe('2 %');
});

test.each([/delegatestate$/, /outboundqueue$/, /\.1\.commit$/])(
  'a "Save" fails when %s cannot be written, queues nothing, and can be repeated',
  async (key) => {
    await user.launch('ReportDamage');
    const save = () => user.save({ text: 'Dent' }, { photo: 'a deep dent' });
    // Makes a write fail for one of three kinds of keys: the state, the queue and a part of the
    // picture. They are written at different moments of a save, so wherever it breaks off, the
    // queue must be empty and no half of the entry may count.
    user.device.suffer('fails', key);
    await expect(save()).rejects.toThrow('fails');
    expect(await user.queuedEdits()).toEqual([]);
    await save();
    await user.sync();
    expect(user.data.damages.map(({ text, photo }) => [text, textOf(photo)])).toEqual([['Dent', 'a deep dent']]);
  },
);

test('a password that waits to be sent is known as one', async () => {
  const row = { id: 'null', place: '', code: '' };
  // The format of the field says `text`, so that it has to be known by the other sign that
  // `isPassword` looks at, its semantic type. In the list of entries it is masked, while the
  // server must get what was typed.
  const fields = { place: field.text('Place'), code: field.password('Code', { definition: { format: 'text' } }) };
  const safe = () => details({ name: 'Safe', fields, row, mode: 'WRITE' });
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Safe', () => open(safe())));
  await user.setOut();
  await user.download();
  await user.launch('Safe');
  await user.save({ place: 'Hall 3', code: 'open sesame' });
  expect(await user.queuedEdits()).toEqual([{ place: 'Hall 3', code: '***', Error: '' }]);
  await user.sync();
  expect(row.code).toBe('open sesame');
});

async function savePassword(way: string, definition?: NonNullable<Parameters<typeof field.password>[1]>['definition']) {
  const row = { id: 'D-1', place: '', code: '' };
  const fields = { place: field.text('Place'), code: field.password('Code', { definition }) };
  const actions = [fills(rowAction(way, way, () => open(details({ name: 'Door', fields, row, mode: 'WRITE' }))))];
  // The list declares the code as plain text. Just the form knows that it is a password, so a row
  // that takes over what was entered has to heed the form.
  const columns = { place: field.text('Place'), code: field.text('Code') };
  const doors = () => list({ name: 'Doors', fields: columns, offlineMode: 'IMPLICIT', rows: () => [row], actions });
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Doors', () => open(doors()))];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Doors');
  await user.perform(way, 'D-1');
  await user.save({ place: 'Hall 3', code: 'open sesame' });
  return row;
}

test('a password leaves the device with its edit, and shows in no list until then', async () => {
  const row = await savePassword('edit');
  expect(await user.rows()).toMatchObject([{ place: 'Hall 3', code: '' }]);
  await user.sync();
  expect(row.code).toBe('open sesame');
  // The place is the counterpart: it was sent in the same edit and is still on the device, which
  // shows that the entry was merged into the download. The password must be missing from all that
  // is stored.
  expect(user.device.contents).toContain('Hall 3');
  expect(user.device.contents).not.toContain('open sesame');
});

test('a password that was entered in a report does not show when that is opened again', async () => {
  await savePassword('report', { format: null });
  await user.launch('Doors');
  await user.perform('report', 'D-1');
  expect(await user.record()).toEqual({ place: 'Hall 3', code: '' });
});

test('a page that only tells something is left without an edit, and has none to offer', async () => {
  const notice = details({ name: 'Notice', fields: {}, row: { id: 'null' }, mode: 'WRITE' });
  // Declared with `shows` and not with `fills`, which marks what is opened as something to look
  // at. Saving it closes the page and queues nothing, whereas the question without fields further
  // down is queued, because it was declared with `fills`.
  const barActions = [shows(action('showPhoto', 'Photo', () => open(notice)))];
  const site = details({ name: 'Site', fields: {}, row: { id: 'S' }, barActions });
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Site', () => open(site)));
  await user.setOut();
  await user.download();
  await user.launch('Site');
  await user.perform('showPhoto');
  await expect(user.pressEdit()).rejects.toMatchObject({ message: expect.stringContaining('offline mode') });
  expect(await user.save()).toMatchObject({ referringObject: { sourceDestroyed: true } });
  expect(await user.queuedEdits()).toEqual([]);
});

test.each([
  { kind: 'GpsReading', value: { GEOFIX_PROP: '48.1, 11.5' } },
  { kind: 'BarcodeScan', value: { BARCODESCAN_PROP: '4006381333931' } },
  { kind: 'NFCScan', value: { NFCSCAN_PROP: 'tag-7' } },
] as const)('what a $kind has taken is not taken anew where somebody looks at it', async ({ kind, value }) => {
  const capture = () => open(captureDialog(kind, 'Check In', close));
  user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('CheckIn', capture));
  await user.setOut();
  await user.download();
  await user.launch('CheckIn');
  await user.save(value);
  // A reading that was taken stands for its moment. Opening it again would start another capture,
  // so the entry can be sent or removed but is refused for changing.
  await expect(user.reopen(0)).rejects.toMatchObject({ message: expect.stringContaining('cannot be changed') });
});

test('a scan has the time at which it was taken, where its form comes with now', async () => {
  const taken: unknown[] = [];
  const onSaved = ({ NFCSCAN_PROP, at }: Row) => (taken.push([NFCSCAN_PROP, at]), close());
  const capture = () => {
    const { fields, row, ...scan } = captureDialog('NFCScan', 'Gate', close);
    // The time comes with the form, made at the download at 20:07:11. The scans happen two and
    // three hours later and the sync on the next morning, so a wrong source for the time shows at
    // once. That both read the same tag must not make them one entry.
    const suggested = { ...row, id: 'null', at: toDateTimeText(new Date()) };
    return open({ ...scan, fields: { ...fields, at: field.dateTime('At') }, row: suggested, onSaved });
  };
  goTo('2026-03-02T20:07:11');
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Gate', capture)];
  await user.logIn();
  await user.goOffline();
  for (const time of ['2026-03-02T22:03:00', '2026-03-02T23:04:00']) {
    goTo(time);
    await user.launch('Gate');
    await user.save({ NFCSCAN_PROP: 'tag-7' });
  }
  goTo('2026-03-03T06:31:00');
  await user.sync();
  jest.useRealTimers();
  expect(taken).toEqual([
    ['tag-7', '2026-03-02T22:03:00'],
    ['tag-7', '2026-03-02T23:04:00'],
  ]);
});

test.each(['cut', 'lose'] as const)(
  'a scan is sent again on demand once nobody can tell what became of it (%s)',
  async (fault) => {
    const taken: unknown[] = [];
    const onCaptured = (value: unknown) => {
      taken.push(value);
      return close();
    };
    const capture = () => open(captureDialog('BarcodeScan', 'Scan', onCaptured));
    user.server.acme.workbenches[0]!.launchers.push(offlineLauncher('Scan', capture));
    await user.setOut();
    await user.download();
    await user.launch('Scan');
    await user.save({ BARCODESCAN_PROP: '4006381333931' });
    user.server.faults[fault]('PUT record');
    await expect(user.sync()).rejects.toThrow('Network');
    // Ends the sessions on the server as well, so the form in which the scan was sent cannot be
    // asked any more. With `lose` it can, but the server is busy at the first try.
    if (fault === 'cut') user.server.expireSessions();
    await user.logIn();
    await user.goOffline();
    // For a moment nobody answers for the earlier session.
    if (fault === 'lose') {
      user.server.faults.refuse('GET dialogs/*', 'Busy', { status: 503 });
      await expect(user.sync()).rejects.toMatchObject({ message: expect.stringContaining('has failed') });
    }
    await expect(user.reopen(0)).rejects.toMatchObject({ message: expect.stringContaining('cannot be changed') });
    if (fault === 'cut') {
      // The first attempt after that reports that the outcome is unknown instead of sending again
      // by itself. The user then learns that the next sync sends the scan again, and decides by
      // pressing it.
      await expect(user.sync()).rejects.toMatchObject({ message: expect.stringContaining('has failed') });
      await expect(user.reopen(0)).rejects.toMatchObject({ message: expect.stringContaining('sends this again') });
    }
    await user.sync();
    // The code has arrived once in both cases. An empty list would mean that the scan was given up
    // too early, a second entry that it was repeated although the server had it.
    expect(taken).toEqual(['4006381333931']);
  },
);

test('a question without fields, which is asked before something is done, waits to be sent when it is confirmed', async () => {
  const orders: Row[] = ['1', '2', '3'].map((id) => ({ id, state: 'open' }));
  const fields = { state: field.text('State') };
  const confirm = (order: Row) => {
    const onSaved = () => void (order.state = 'closed');
    return open(details({ name: 'Close', fields: {}, row: { id: order.id }, mode: 'WRITE', onSaved }));
  };
  const closeOrder = (id: string) => fills(rowAction(id, 'Close', confirm));
  const show = shows(
    rowAction('open', 'Open', (row) =>
      open(details({ name: 'Order', fields, row, barActions: [closeOrder('finish')] })),
    ),
  );
  // There are three ways to the question: from a row, from the page of an order, and from a
  // launcher of its own. The last has neither row nor page behind it. As there is nothing to fill
  // in, the entry consists of the confirmation, and it must be queued by each of the three.
  const actions = [show, closeOrder('close')];
  const all = list({ name: 'Orders', fields, offlineMode: 'IMPLICIT', rows: () => orders, actions });
  user.server.acme.workbenches[0]!.launchers = [
    offlineLauncher('Orders', () => open(all)),
    offlineLauncher('CloseLast', () => confirm(orders[2]!)),
  ];
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.launch('Orders');
  await user.perform('close', '1');
  await user.save();
  await user.perform('open', '2');
  await user.perform('finish');
  await user.save();
  await user.launch('CloseLast');
  await user.save();
  await user.sync();
  expect(orders.map(({ state }) => state)).toEqual(['closed', 'closed', 'closed']);
});

/**
 * After this the form of the entry comes from the new download, with the fields as they are on the
 * server now. The entry itself is the old one from the queue.
 */
async function reopenOnNewDownload(position = 0) {
  await user.logIn();
  await user.download();
  await user.goOffline();
  await user.reopen(position);
}

test.each<{ what: string; change: Partial<Fields> }>([
  { what: 'has gone', change: { site: undefined } },
  { what: 'was closed', change: { site: field.text('Site', { isReadOnly: true }) } },
  { what: 'takes no picture any more', change: { sketch: field.picture('Sketch', { isReadOnly: true }) } },
])('what was refused for a field that $what is sent without it, once it was saved on a new download', async (now) => {
  const fields: Fields = {
    text: field.text('Text'),
    site: field.text('Site'),
    // A document fills it in.
    place: field.text('Place', { isReadOnly: true }),
    sketch: field.picture('Sketch'),
    photo: field.picture('Photo'),
  };
  const reports: Row[] = [];
  // Refuses a row that has a value in one of the changed fields. An empty one passes, so the entry
  // goes through once its value was left out.
  const check = (row: Row) => {
    const isRefused = (name: string) => row[name] && name in now.change;
    if (Object.keys(row).some(isRefused)) throw new Refusal('This field is closed');
  };
  const report = () => {
    const row: Row = { id: 'null', text: null, site: null, place: null, sketch: null, photo: null };
    const onSaved = () => (reports.push(row), close());
    return open(details({ name: 'Report', mode: 'WRITE', fields, row, check, onSaved }));
  };
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Report', report)];
  await user.logIn();
  await user.goOffline();
  await user.launch('Report');
  await user.save({ text: 'Leak', site: 'Hall 3', place: 'B 7' }, { photo: 'a crack', sketch: 'a plan' });
  // Changes the declared fields after the entry was made. The form on the device was downloaded
  // before and still offers them; the one that is opened at the sync does not.
  for (const [name, changed] of Object.entries(now.change)) {
    if (changed) fields[name] = changed;
    else delete fields[name];
  }
  await expect(user.sync()).rejects.toBeDefined();

  await reopenOnNewDownload();
  await user.save();
  await user.sync();
  // Text and photo arrive without the closed field. The place is read-only from the beginning and
  // filled in by a document, so being read-only is no reason to drop it: what matters is that a
  // field was open at the first download and is not any more.
  expect(reports.map(({ text, place, photo }) => [text, place, textOf(photo)])).toEqual([['Leak', 'B 7', 'a crack']]);
});

test.each([
  {
    story: 'waits, and all else arrives',
    entered: [{ note: 'Tight', bar: 7 }, { state: DONE }],
    waiting: [{ bar: 7 }],
  },
  { story: 'waits with the rest of a form', way: 'report', entered: [{ note: 'Tight', bar: 7 }] },
  { story: 'goes with the state that opens it', entered: [{ state: BEGUN, bar: 7 }], waiting: [] },
  {
    story: 'waits where the state beside it was stored before',
    entered: [{ state: DONE, bar: 7 }],
    online: { state: DONE },
    waiting: [{ bar: 7 }],
  },
  { story: 'goes where a document has found it closed', entered: [{ place: 'B 7' }], waiting: [] },
  {
    story: 'waits with the reason of a server that refuses it',
    entered: [{ note: 'Tight', bar: 7 }],
    reason: 'Booked',
  },
])('a value for a field that was closed since the download $story', async (row) => {
  // Unless a case says otherwise, all that was entered waits. `online` is what the job has got on
  // the server before the sync, and `reason` makes the server refuse the value instead of ignoring
  // it.
  const { entered, waiting = entered, way = 'edit', reason, online } = row;
  const before: Row = { id: 'J-1', note: '', bar: 1, place: '', state: OPEN };
  const job = { ...before };
  const fields: Fields = {
    note: field.text('Note'),
    bar: field.integer('Pressure'),
    place: field.text('Place', { isReadOnly: true }),
    state: field.code('State', { choices: [OPEN, BEGUN, DONE] }),
  };
  // The pressure can be entered while the job has begun, even after the change below. The state
  // that is sent with it therefore decides whether the value is taken.
  const isClosed = () => fields.bar!.isReadOnly && (job.state as typeof OPEN).code !== BEGUN.code;
  const editor = () => {
    const check = ({ bar }: Row) => {
      if (reason && isClosed() && bar !== before.bar) throw new Refusal(reason);
    };
    // Others ignore it.
    const onSaved = () => (isClosed() && Object.assign(job, { bar: before.bar }), close());
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved }));
  };
  user = await setOutWithJobs(job, fields, [fills(rowAction(way, 'Change', editor))]);
  for (const values of entered) {
    await user.launch('Jobs');
    await user.perform(way, 'J-1');
    await user.save(values);
  }
  fields.bar = { ...fields.bar!, isReadOnly: true };
  Object.assign(job, online);
  await user.sync().catch(() => {});
  const left = waiting.flatMap(Object.keys);
  // Works out from the table what the job should have. In the first case `bar` waits, so note and
  // state arrive and the pressure keeps its 1; in the third nothing waits, and the 7 arrives with
  // the begun state.
  const arrived = Object.entries(Object.assign({}, ...entered)).filter(([name]) => !left.includes(name));
  expect(job).toEqual({ ...before, ...Object.fromEntries(arrived) });
  const Error = expect.stringContaining(reason ?? 'has been closed since');
  expect(await user.queuedEdits()).toEqual(waiting.map((values) => ({ ...values, Error })));
});

test('whoever has read that a field was closed can write its value into the note, and send that', async () => {
  const job: Row = { id: 'J-1', note: '', bar: 1 };
  const fields: Fields = { note: field.text('Note'), bar: field.integer('Pressure') };
  const report = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  user = await setOutWithJobs(job, fields, [fills(rowAction('report', 'Report', report))]);
  await user.launch('Jobs');
  await user.perform('report', 'J-1');
  await user.save({ note: 'Tight', bar: 7 });
  fields.bar = { ...fields.bar!, isReadOnly: true };
  await expect(user.sync()).rejects.toBeDefined();
  await reopenOnNewDownload();
  // The form of the new download still shows what was entered for the pressure in the reason and
  // the entry, but has that field closed. Saving the longer note must settle the entry: the 7 is
  // in the text, and the pressure stays 1.
  await user.save({ note: 'Tight at 7 bar' });
  await user.sync();
  expect(job).toEqual({ id: 'J-1', note: 'Tight at 7 bar', bar: 1 });
});

test('whoever reads that a field was closed, and is asked what goes last, sends the rest by saving it once', async () => {
  const job: Row = { id: 'J-1', note: '', hours: 0, bar: 1, state: OPEN };
  const fields: Fields = {
    note: field.text('Note'),
    hours: field.integer('Hours'),
    bar: field.integer('Pressure'),
    state: field.code('State', { choices: [OPEN, BEGUN, DONE] }),
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  const actions = ['edit', 'report'].map((id) => fills(rowAction(id, id, editor)));
  user = await setOutWithJobs(job, fields, actions);
  const fillIn = fillInAs(() => user);
  await fillIn('report', { hours: 3, bar: 7 });
  fields.bar = { ...fields.bar!, isReadOnly: true };
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { note: 'Tight' });
  await fillIn('edit', { state: BEGUN });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // One reason has to say two things: that a field was closed, and that the later edits raise the
  // question of what is sent last. If one hid the other, the user would save the entry once for
  // each and need another sync in between.
  const reason = expect.stringMatching(/^A field of this has been closed since.* sent last\.$/);
  expect((await user.queuedEdits())[0]).toEqual({ hours: 3, bar: 7, Error: reason });
  await reopenOnNewDownload();
  await user.save();
  await user.sync();
  // One save answers both. Hours, note and state are on the server, and the pressure is left at 1,
  // as the form of the new download did not let it through.
  expect(job).toMatchObject({ note: 'Tight', hours: 3, bar: 1, state: { code: 'B' } });
});

// Three causes keep the entry from being sent at the first sync: an earlier one of the record is
// refused for its 30 hours, a note that was written online asks for an answer, or the server is
// busy. The closed field is therefore not yet known when the entry is opened on the new download.
test.each(['a refused one', 'an answer', 'the server'])(
  'whoever opens and saves what has waited for %s still reads after "Sync" that a field was closed',
  async (cause) => {
    const job: Row = { id: 'J-1', note: 'Open', hours: 0, bar: 1 };
    const fields: Fields = { note: field.text('Note'), hours: field.integer('Hours'), bar: field.integer('Pressure') };
    const check = ({ hours }: Row) => {
      if (Number(hours) > 24) throw new Refusal('Too many');
    };
    // What is entered in a closed field is ignored.
    const onSaved = () => (fields.bar!.isReadOnly && Object.assign(job, { bar: 1 }), close());
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved }));
    user = await setOutWithJobs(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    const fillIn = fillInAs(() => user);
    if (cause === 'a refused one') await fillIn('edit', { hours: 30 });
    await fillIn('edit', { note: 'Tight', bar: 7 });
    if (cause === 'an answer') {
      await user.logIn();
      await fillIn('edit', { note: 'Loose' });
      await user.goOffline();
    }
    if (cause === 'the server') user.server.faults.refuse('POST actions/edit', 'Busy', { status: 503 });
    fields.bar = { ...fields.bar!, isReadOnly: true };
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The entry in question is the last one. In the first case the refused one with the 30 hours
    // stands before it, in the others it is alone.
    await reopenOnNewDownload((await user.queuedEdits()).length - 1);
    await user.save();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job).toMatchObject({ note: 'Tight', bar: 1 });
    // Saving without a change must not pass for consent to drop the pressure, since nobody has
    // been told about it. The note arrives, and the 7 stays in the queue with its reason.
    expect((await user.queuedEdits()).at(-1)).toEqual({ bar: 7, Error: expect.stringContaining('closed since') });
  },
);

test('"Sync" does not come to a halt over a record that was saved many times', async () => {
  const costOf = async (count: number) => {
    await user.openRepair('R-1');
    for (let index = 0; index < count; index++) await user.edit({ note: `Note ${index}` });
    const before = user.device.readCount;
    await user.sync();
    await user.goOffline();
    return user.device.readCount - before;
  };
  const few = await costOf(8);
  // Twice as many edits may cost up to five times the reads. Work that grows with the square of
  // their number makes about four times and passes, work that grows with the cube makes eight and
  // fails.
  expect(await costOf(16)).toBeLessThan(5 * few);
});

test('reading and saving cost the same in a large download, and state and queue hold no picture', async () => {
  const costOfAnEdit = async () => {
    const { device } = user;
    await user.goHome();
    // Lets what is still under way come to an end, so that its reads and writes are not counted
    // with the edit.
    await settle();
    const before = device.readCount + device.steps.length;
    await user.openRepair('R-1');
    await user.edit({ hours: 1 }, { photo: 'PICTUR' });
    await user.record();
    return device.readCount + device.steps.length - before;
  };
  const small = await costOfAnEdit();
  // Six bytes are two whole groups of base64, so the encoded text has no padding and can be
  // searched for as it is. Just one stored entry may hold it, the part of the photo; in the state
  // or the queue it would be written again with each change of those.
  const holders = [...user.device.stored].filter(([, text]) => text.includes(btoa('PICTUR')));
  expect(holders.map(([key]) => key)).toEqual([expect.stringMatching(/^ann\.acme\.\d+\.photo\.0\.commit$/)]);

  user = new FieldUser();
  for (let index = 0; index < 50; index++) user.data.steps.push({ id: `X${index}`, repair: 'R-1', task: 'Turn' });
  await user.setOut('R-1', 'R-2', 'R-3');
  // The second download has another repair and 50 more steps, but the count must be exactly the
  // same. Reading through the whole store, or writing it anew for one edit, would raise it.
  expect(await costOfAnEdit()).toBe(small);
});
