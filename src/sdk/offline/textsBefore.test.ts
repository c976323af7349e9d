/*
 * Checks what becomes of a text that was changed on the device and on the server since the last
 * download. Most tests declare a row and the forms that write into it, take them out, fill in
 * entries offline, change the row directly as somebody else would, then sync and read the row.
 * Sentences in a text block are joined, whereas two different additions to a single line can make
 * the sync fail until the user has put them together. `user` is shared by the helpers, so it has
 * to be assigned before anything is filled in.
 */
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { DONE, FAILED, fillInAs, OPEN, setOutWithJobs } from '@test/offline/jobs';
import {
  action,
  close,
  code,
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
 * Assigned anew by each test, through `takeOut` or directly, so that no queue or server is carried
 * over from the test before.
 */
let user: FieldUser;
const takeOut = async (...jobs: Parameters<typeof setOutWithJobs>) => void (user = await setOutWithJobs(...jobs));
/**
 * Takes a function instead of the user, because `user` has no value yet when this line runs.
 */
const fillIn = fillInAs(() => user);

test.each([
  ['block', field.textBlock],
  ['line', field.text],
])(
  'a text %s that the user has extended online after the download is not lost to what he adds to it offline',
  async (_kind, text) => {
    // This object is the row on the server. The forms write into it, so the expectations on `job`
    // tell what has really arrived.
    const job = { id: 'J-1', note: 'Leaks.', hours: 1, state: 'Open' };
    const fields = { note: text('Note'), hours: field.integer('Hours'), state: field.text('State') };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    const actions = [fills(rowAction('edit', 'Edit', editor))];
    const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
    // Set up by hand rather than with `takeOut`, because here the user has to edit online between
    // the download and going offline.
    user = new FieldUser();
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
    // Works the same online and offline, so the two sides of each conflict are entered through the
    // same form.
    const edit = async (values: Record<string, string | number>) => {
      await user.launch('Jobs');
      await user.perform('edit', 'J-1');
      await user.save(values);
    };
    await user.logIn();
    await user.download();
    // Comes after the download, so the stored copy still says "Leaks." while the server has
    // "Leaks. Seal ordered.".
    await edit({ note: 'Leaks. Seal ordered.', hours: 2, state: 'Begun' });
    await user.goOffline();
    await user.resume();
    // Written on top of the older "Leaks.", so only "Painted." is new in it. The hours and the
    // state cannot be joined: 3 and "Done" simply replace 2 and "Begun".
    await edit({ note: 'Leaks. Painted.', hours: 3, state: 'Done' });
    // The form goes on showing what waits.
    await user.logIn();
    await user.download();
    await user.goOffline();
    await edit({ note: 'Leaks. Painted. Tested.' });
    await user.sync();
    // "Seal ordered." from the server comes first, and then what was added offline in both saves,
    // though a login and a download lay between these.
    expect(job).toMatchObject({ note: 'Leaks. Seal ordered. Painted. Tested.', hours: 3, state: 'Done' });

    // What the server has taken from here without an answer is no such news, nor is a text that it has emptied.
    await user.goOffline();
    await edit({ note: 'Dry.' });
    // The fault loses the answer, not the request: the row says "Dry." afterwards, while the
    // device has only seen an error and keeps the edit.
    user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toThrow('Network');
    expect(job.note).toBe('Dry.');
    // The server's "Dry." is the user's own text here. If it were taken for somebody else's, it
    // could turn up a second time beside "Dry. Clean.".
    await edit({ note: 'Dry. Clean.' });
    await user.sync();
    expect(job.note).toBe('Dry. Clean.');
    Object.assign(job, { note: null });
    await user.goOffline();
    await edit({ note: 'Done.' });
    await user.sync();
    expect(job.note).toBe('Done.');

    // He logs in without "Sync", and adds to it online while the other waits.
    await user.goOffline();
    await edit({ note: 'Done. Oiled.' });
    await user.logIn();
    // Now both texts start from "Done.": "Oiled." waits on the device and "Rusty." is on the
    // server. "Shut." is later added to the waiting one, and the server's part is expected to come
    // first.
    await edit({ note: 'Done. Rusty.' });
    await user.download();
    await user.goOffline();
    await edit({ note: 'Done. Oiled. Shut.' });
    await user.sync();
    expect(job.note).toBe('Done. Rusty. Oiled. Shut.');
  },
);

// The rows differ in whether the job is ended by a later save, by the same save or by a signature.
// In each, the note must not be locked out by the end of its own job.
test.each([
  { what: 'finished afterwards', saves: [{ note: 'Leaks, painted', hours: 3 }, { state: DONE }] },
  { what: 'finished together with it', saves: [{ note: 'Leaks, painted', hours: 3, state: DONE }] },
  { what: 'signed together with it', saves: [{ note: 'Leaks, painted', hours: 3 }], signature: 'Omar' },
])(
  'a line to which others have added something else can still be put together when the job was $what',
  async ({ saves, signature }) => {
    const job: Row = { id: 'J-1', note: 'Leaks', hours: 1, state: OPEN, signature: null };
    const fields = {
      note: field.text('Note'),
      hours: field.integer('Hours'),
      state: field.code('State', { choices: [OPEN, DONE] }),
      signature: field.signature('Signature'),
    };
    // A signature ends the job just as the state does, and `check` then refuses every further
    // save. A note that came after either of them could no longer be stored.
    const isClosed = () => job.signature !== null || (job.state as typeof DONE).code === DONE.code;
    const check = () => {
      if (isClosed()) throw new Refusal('This job is finished');
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    // The two lines differ after "Leaks", and neither addition is a sentence of its own, so they
    // are not joined without asking.
    job.note = 'Leaks, seal ordered';
    for (const values of saves) await fillIn('edit', values, 'J-1', signature ? { signature } : {});
    // A second sync must not change the outcome: the question is neither forgotten nor answered by
    // trying again.
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
    // What is saved together with the end waits with it.
    expect([job.hours, isClosed()]).toEqual([saves.length === 1 ? 1 : 3, false]);
    await user.reopen(0);
    expect(user.editor.viewMode).toBe('WRITE');
    // The form offers both versions with a slash between them, the server's first, for the user to
    // edit into one line.
    expect((await user.record()).note).toBe('Leaks, seal ordered / Leaks, painted');
    await user.save({ note: 'Leaks, seal ordered, painted' });
    await user.sync();
    expect([job.note, job.hours, isClosed(), textOf(job.signature)]).toEqual([
      'Leaks, seal ordered, painted',
      3,
      true,
      signature ?? null,
    ]);
  },
);

// In these tests the note is "Leaks." at the download unless `takeOutNote` is told otherwise, and
// the row is then changed directly, which the device learns of only when it syncs.
describe('what the office has written into a note since the download', () => {
  const before = 'Leaks.';
  const office = 'Leaks. Key at desk.';

  test.each<{ entered: [way: string, note: string][]; kind?: typeof field.text; now?: string; both: string }>([
    { entered: [['edit', 'Leaks. Painted.']], both: 'Leaks. Key at desk. Painted.' },
    { entered: [['report', 'Leaks. Painted.']], both: 'Leaks. Key at desk. Painted.' },
    {
      entered: [
        ['edit', 'Leaks. Panted.'],
        ['edit', 'Leaks. Painted.'],
      ],
      both: 'Leaks. Key at desk. Painted.',
    },
    { entered: [['edit', 'Drips.']], now: 'Leaks badly.', both: 'Leaks badly.\nDrips.' },
    { entered: [['edit', 'Painted.']], now: '', both: 'Painted.' },
    { entered: [['edit', 'Leaks. Painted.']], kind: field.text, both: 'Leaks. Key at desk. Painted.' },
    // Such a line as a reading or a state is written anew.
    { entered: [['edit', 'Dry']], kind: field.text, both: 'Dry' },
  ])('stays beside what is entered: "$both"', async ({ entered, kind = field.textBlock, now = office, both }) => {
    // The `kind` decides how the texts meet. The line "Dry" replaces the office's text altogether,
    // while the block "Drips." is set under "Leaks badly." on a line of its own, since the two
    // have nothing in common.
    const { job } = await takeOutNote(kind);
    // Entries may correct each other: after "Leaks. Panted." and "Leaks. Painted." only "Painted."
    // may follow the office's "Key at desk.".
    for (const [way, note] of entered) await fillIn(way, { note });
    job.note = now;
    await user.sync();
    expect(job.note).toBe(both);
  });

  // The server's note stays "Leaks." throughout, so whatever else turns up at the end would be the
  // user's own removed text, wrongly taken for somebody else's.
  test('is not confused with what the user has written into several entries and taken out again', async () => {
    const { job } = await takeOutNote();
    const goOn = async (position: number, note: string) => {
      await user.reopen(position);
      await user.save({ note });
    };
    await fillIn('edit', { note: 'Leaks. Panted.' });
    await fillIn('edit', { note: 'Leaks. Panted. Tested.' });
    await goOn(0, 'Leaks. Panted. Tested. Dry.');
    await fillIn('edit', { note: 'Leaks. Panted. Tested. Dry. Clean.' });
    // Replaces everything in the entry at position 1, after "Tested.", "Dry." and "Clean." have
    // passed through several entries. None of them may come back beside "Sealed.".
    await goOn(1, 'Sealed.');
    await user.sync();
    expect(job.note).toBe('Sealed.');
  });

  test('gives way to a line that is written anew in the entry that waits', async () => {
    const { job } = await takeOutNote(field.text);
    await fillIn('edit', { note: 'Leaks. Painted.' });
    await user.reopen(0);
    // Shares nothing with "Leaks. Painted." and ends without a full stop. It counts as a new value
    // of the line, so the office's addition is not put beside it.
    await user.save({ note: 'Sealed' });
    job.note = office;
    await user.sync();
    expect(job.note).toBe('Sealed');
  });

  test.each([
    { note: 'Leaks.', both: 'Leaks. Call Bob.' },
    { note: '', both: 'Call Bob.' },
  ])('stays also in a line of which the user has left only "$note"', async ({ note, both }) => {
    const { job } = await takeOutNote(field.text);
    // Brings "Key at desk." into the user's own text and syncs it, so that leaving it out
    // afterwards is a removal and not mere ignorance of it.
    await fillIn('edit', { note: office });
    await user.sync();
    await user.goOffline();
    await fillIn('edit', { note });
    // The office extends the very text from which the user has removed a part. For "Leaks." the
    // removal of "Key at desk." stands, and only "Call Bob." is added to it.
    job.note = `${office} Call Bob.`;
    await user.sync();
    expect(job.note).toBe(both);
  });

  test.each(['PUT record', 'POST actions/edit'] as const)('stays once, though %s got no answer', async (call) => {
    const { job } = await takeOutNote();
    await fillIn('edit', { note: 'Leaks. Painted.' });
    job.note = office;
    // Either the saving or the opening of the form loses its answer. In the first case the joined
    // text may already be in the row, so sending it again must not repeat a part.
    user.server.faults.lose(call);
    await expect(user.sync()).rejects.toThrow('Network');
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
    // Adds to what the form shows instead of giving a fixed text, since that may already hold the
    // office's sentence. Each sentence must still stand once in the end.
    await user.save({ note: `${(await user.record()).note as string} Tested.` });
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested.');
  });

  test.each([
    { note: 'Sealed.', both: 'Sealed. Key at desk. Call Bob.' },
    { note: 'Leaks. Painted.', both: 'Leaks. Key at desk. Call Bob. Painted.' },
    { note: '', both: 'Key at desk. Call Bob.' },
  ])('stays once when "$note" is refused at first, and more is written there', async ({ note, both }) => {
    const { job } = await takeOutNote();
    await fillIn('edit', { note });
    job.note = office;
    user.server.faults.refuse('PUT record', 'Locked');
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The refused save has left the row as it was, so the office's note grows from its own earlier
    // text. "Sealed." replaces only "Leaks.", and "Key at desk. Call Bob." follows it without
    // doubling the part that was met in the first sync.
    job.note = `${office} Call Bob.`;
    await user.sync();
    expect(job.note).toBe(both);
  });

  test.each(['refuse', 'lose'] as const)('leaves a note that was there first after a fault: %s', async (fault) => {
    const { job } = await takeOutNote(field.textBlock, false, '');
    await fillIn('edit', { note: 'The pump leaks.' });
    if (fault === 'refuse') user.server.faults.refuse('PUT record', 'Locked');
    else user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toBeDefined();
    // After "lose" the row held "The pump leaks." already, and after "refuse" it never did. In
    // both cases the office's text now stands there alone, so the user's sentence has to be set
    // under it once more.
    job.note = 'The key is at the desk.';
    await user.sync();
    expect(job.note).toBe('The key is at the desk.\nThe pump leaks.');
  });

  test('does not take the place of what the user has written anew in a second entry, and then added to in the first', async () => {
    const { job } = await takeOutNote(field.textBlock, false, 'The seal is changed. The pump is checked.');
    await fillIn('edit', { note: 'The seal is changed. The pump was checked.' });
    await fillIn('edit', { note: 'The belt is new.' });
    await user.reopen(0);
    // The first entry now goes on with the sentence that was written in the second. The office has
    // meanwhile dropped the sentence about the pump, so all three texts differ.
    await user.save({ note: 'The belt is new. It is dry.' });
    job.note = 'The seal is changed.';
    await user.sync();
    // Asks only that the new sentence survives and leaves the rest of the joined text open.
    expect(job.note).toEqual(expect.stringContaining('The belt is new.'));
  });

  test('stays apart from a sentence that the user corrects in a second entry', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Panted.', 'Leaks. Painted.']) await fillIn('edit', { note });
    // Without a full stop the office's text is no finished sentence, so "Painted." goes on a line
    // of its own and does not run into it. The corrected "Panted." is gone.
    job.note = 'Leaks. Key at desk';
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk\nPainted.');
  });

  test('stays once when the first of two entries was gone on with, and is refused at first', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Painted.', 'Leaks. Painted. Tasted.']) await fillIn('edit', { note });
    await user.reopen(0);
    // Corrects "Tasted." of the second entry from within the first one. The refusal that follows
    // makes the device join the texts twice, which may not double anything or bring "Tasted."
    // back.
    await user.save({ note: 'Leaks. Painted. Tested.' });
    job.note = office;
    user.server.faults.refuse('PUT record', 'Locked');
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested.');
  });

  test.each([
    ['edit', 'report', 'edit'],
    ['report', 'edit', 'report'],
  ])('stays also if the user has written it himself: by "%s", "%s" and "%s"', async (...ways) => {
    const { job } = await takeOutNote();
    // Nobody else writes here. Each round syncs and goes offline without a new download, so the
    // device has to know its own sentences when the next form opens, whichever of the two forms
    // has sent them.
    for (const way of ways) {
      await user.launch('Jobs');
      // The report is taken from the job's page here, so that page has to be opened first.
      if (way === 'report') await user.perform('open', 'J-1');
      await user.perform(way, 'J-1');
      await user.save({ note: `${(await user.record()).note as string} By ${way}.` });
      await user.sync();
      await user.goOffline();
    }
    expect(job.note).toBe(['Leaks.', ...ways.map((way) => `By ${way}.`)].join(' '));
  });

  test.each([
    { ways: ['edit', 'edit'] },
    { ways: ['edit', 'report'] },
    { ways: ['report', 'report'] },
    { ways: ['report', 'reopen'], isLost: true },
    { ways: ['edit', 'reopen'], isLost: true },
    { ways: ['edit', 'edit'], isInCapitals: true },
    { ways: ['edit'], isLost: true, isInCapitals: true },
  ])('does not bring back what the user has corrected: %j', async ({ ways, isLost, isInCapitals }) => {
    const { job } = await takeOutNote(field.textBlock, isInCapitals);
    // A single way gets only "Leaks. Painted.", and two ways get the misspelt note and then the
    // corrected one.
    const notes = ['Leaks. Panted.', 'Leaks. Painted.'].slice(-ways.length);
    for (const [index, way] of ways.entries()) {
      if (way === 'reopen') {
        await user.reopen(0);
        // Corrects whatever the form shows, because after a sync without an answer this may
        // contain more than the user's own text.
        await user.save({ note: ((await user.record()).note as string).replace('Panted', 'Painted') });
      } else await fillIn(way, { note: notes[index]! });
      // The office's change and the fault fall between the first entry and the second, so
      // "Panted." may already be on the server when it is corrected.
      if (index > 0) continue;
      job.note = office;
      if (isLost) {
        user.server.faults.lose('PUT record');
        await expect(user.sync()).rejects.toThrow('Network');
      }
    }
    await user.sync();
    // In some rows the server stores the note in capitals, so what comes back never equals what
    // was sent. Comparing in lower case leaves only the sentences and their number to be checked.
    expect((job.note as string).toLowerCase()).toBe('leaks. key at desk. painted.');
  });

  test('stays beside an entry that was sent when the app ended, and is there once', async () => {
    const { job } = await takeOutNote();
    await fillIn('edit', { note: 'Leaks.\nPainted.' });
    // The app ends once the request has gone out. The entry is still in the queue when the app
    // resumes, though its text is in the row.
    user.device.suffer('killed afterwards', /^PUT .*record$/);
    await expect(user.sync()).rejects.toThrow();
    await user.resume();
    // Adds to the row as the server has it by now. Were the waiting entry joined as something new,
    // "Painted." would stand there twice.
    job.note = `${job.note as string}\nKey at desk.`;
    await user.sync();
    expect(job.note).toBe('Leaks.\nPainted.\nKey at desk.');
  });

  test.each(['edit', 'report'])('stays beside an "%s" that goes from a full storage', async (way) => {
    const { job } = await takeOutNote();
    await fillIn(way, { note: 'Leaks. Painted.' });
    job.note = office;
    // Leaves no room beyond what is stored already, so the sync has to manage without writing
    // anything larger.
    user.device.capacity = user.device.size;
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted.');
  });

  test('stays beside all that the user has put together with it, and added to since', async () => {
    const { job } = await takeOutNote(field.text);
    await fillIn('edit', { note: 'Leaks, painted' });
    job.note = 'Leaks, key at desk';
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(await user.queuedEdits()).toMatchObject([{ Error: expect.stringContaining('put that part together') }]);
    // The first text answers the question and the second goes on from that answer. Both contain
    // the office's part, which must be neither asked about nor added again.
    for (const note of ['Leaks, key at desk, painted', 'Leaks, key at desk, painted, tested']) {
      await user.reopen(0);
      await user.save({ note });
    }
    await user.sync();
    expect(job.note).toBe('Leaks, key at desk, painted, tested');
  });

  // The line is asked about and the text block beside it is not. The office then changes both
  // while the question is still open.
  test.each(['edit', 'report'])('stays in what was not asked about, or came after the question: "%s"', async (way) => {
    const job: Row = { id: 'J-1', note: before, remedy: 'None.' };
    const fields = { note: field.text('Note'), remedy: field.textBlock('Remedy') };
    // Both forms name the same record in their dialogs, so an edit and a report are known to
    // concern one job.
    const opens = (name: string) => () =>
      open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: job.id } }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', opens('edit'))),
      fills(rowAction('report', 'Report', opens('report'))),
    ]);
    await fillIn(way, { note: 'Leaks, painted.', remedy: 'None. Seal.' });
    job.note = 'Leaks, key at desk.';
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The remedy grows from what the row holds at this moment. This shows whether the user's
    // "Seal." has arrived before the question was answered.
    Object.assign(job, { note: 'Leaks, key at desk. Call Bob.', remedy: `${job.remedy as string} Ordered.` });
    await user.reopen(0);
    await user.save({ note: 'Leaks, key at desk. Painted.' });
    await user.sync();
    // The user's answer knew nothing of "Call Bob.", so that is kept, and "Painted." from the
    // answer follows it.
    expect(job.note).toBe('Leaks, key at desk. Call Bob. Painted.');
    // With "edit", "Seal." had arrived before the office wrote "Ordered."; with "report" it
    // arrived afterwards. Only the order differs, and nothing is lost.
    expect(job.remedy).toMatch(way === 'edit' ? 'None. Seal. Ordered.' : 'None. Ordered. Seal.');
  });

  test.each(['edit', 'report'])('stays once, though an "%s" is corrected when a report waits on it', async (way) => {
    const { job } = await takeOutNote();
    await fillIn(way, { note: 'Leaks. Panted.' });
    await fillIn('report', { note: 'Leaks. Panted. Tested.' });
    await user.reopen(0);
    // The report was built upon the misspelt word. The correction has to reach it, or "Panted."
    // would return with "Tested.".
    await user.save({ note: 'Leaks. Painted.' });
    job.note = office;
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested.');
  });

  test('stays beside all that a later entry has corrected and added, when the first is gone on with', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Panted.', 'Leaks. Painted. Tested.']) await fillIn('edit', { note });
    await user.reopen(0);
    // The expected result shows that the first entry, opened again, offers the text of the later
    // one: "Dry." comes behind "Painted. Tested.", and "Panted." is gone.
    await user.save({ note: `${(await user.record()).note as string} Dry.` });
    job.note = office;
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested. Dry.');
  });

  // Takes out one job whose edit form and report form write into the same row, and returns that
  // row so that a test can change it as the office would. The report can be reached from the list
  // and from the job's page. `kind` chooses between a block and a line, and `note` is the text at
  // the download.
  async function takeOutNote(kind = field.textBlock, isInCapitals = false, note = before) {
    const job: Row = { id: 'J-1', note };
    const fields = { note: kind('Note') };
    const onSaved = () => {
      // Imitates a server that alters what it is given, so that the stored text cannot be
      // recognised by comparing it letter by letter.
      if (isInCapitals) job.note = (job.note as string).toUpperCase();
      return close();
    };
    const opens = (name: string) => () => open(details({ name, mode: 'WRITE', fields, row: job, onSaved }));
    const barActions = [fills(action('report', 'Report', opens('report')))];
    const page = () => open(details({ name: 'Job', fields, row: job, barActions }));
    const actions = [fills(rowAction('edit', 'Edit', opens('edit'))), shows(rowAction('open', 'Open', page))];
    await takeOut(job, fields, [...actions, fills(rowAction('report', 'Report', opens('report')))]);
    return { job };
  }
});

test.each(['lose', 'cut'] as const)(
  'what the office has written stays when the first of two entries is corrected after a "%s"',
  async (trouble) => {
    const job: Row = { id: 'J-1', note: '' };
    const fields = { note: field.textBlock('Note') };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    // The second entry repeats the misspelt word of the first. One correction in the first entry
    // therefore has to replace "Leeks." in both.
    for (const note of ['Leeks.', 'Leeks. Painted.']) await fillIn('edit', { note });
    job.note = 'Seal ordered.';
    // The trouble is also the name of the method that causes it: "lose" drops the answer after the
    // save, and both make the sync fail.
    user.server.faults[trouble]('PUT record');
    await expect(user.sync()).rejects.toBeTruthy();
    await user.reopen(0);
    await user.save({ note: 'Leaks. Painted.' });
    await user.sync();
    // Nothing in the office's text matches the user's, so it stays above on a line of its own, and
    // no "Leeks." is left from the attempt that failed.
    expect(job.note).toBe('Seal ordered.\nLeaks. Painted.');
  },
);

test('a note that grows in two entries arrives whole, though another text was saved online since the download', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks.', remark: null, hours: null };
  const fields = { note: field.textBlock('Note'), remark: field.textBlock('Remark'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await user.logIn();
  // Changes the server's record since the download, but not its note. The waiting notes must not
  // be taken for conflicts merely because the record is newer.
  await fillIn('edit', { remark: 'Call first.' });
  await user.goOffline();
  await fillIn('edit', { note: 'Leaks. Painted.', hours: 5 });
  // The second entry contains the first. The note has to arrive as the longest text, with
  // "Painted." once and the 5 hours from the entry before.
  await fillIn('edit', { note: 'Leaks. Painted. Tested.' });
  await user.sync();
  expect(job).toMatchObject({ note: 'Leaks. Painted. Tested.', hours: 5 });
});

test('hours that the server takes only with their kind wait with it until the user has put their note together', async () => {
  const [repair, travel] = [code('R', 'Repair'), code('T', 'Travel')];
  const job: Row = { id: 'J-1', note: 'Leaks', hours: null, kind: null };
  const fields = {
    note: field.text('Note'),
    hours: field.integer('Hours'),
    kind: field.code('Kind', { choices: [repair, travel] }),
  };
  // Makes hours without a kind invalid. If the device sent the 3 hours alone while it holds back
  // the note, the server would refuse them with a message that has nothing to do with the
  // question.
  const check = ({ hours, kind }: Row) => {
    if (hours && !kind) throw new Refusal('Choose the kind of work');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  job.note = 'Leaks, seal ordered';
  await fillIn('edit', { note: 'Leaks, painted', hours: 3, kind: repair });
  for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
  // Compares the whole entry: hours and kind are still in it, beside both versions of the note, so
  // nothing was sent in parts.
  expect(await user.queuedEdits()).toEqual([
    {
      note: 'Leaks, seal ordered / Leaks, painted',
      hours: 3,
      kind: repair,
      Error: expect.stringContaining('changed online'),
    },
  ]);
  await user.reopen(0);
  // Only the note is entered again. Hours and kind go along from the waiting entry, as the row
  // shows afterwards.
  await user.save({ note: 'Leaks, seal ordered, painted' });
  await user.sync();
  expect(job).toMatchObject({ note: 'Leaks, seal ordered, painted', hours: 3, kind: repair });
});

test('an entry that the user lets go first closes no job either while he has yet to put its note together', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks', hours: 1, state: OPEN };
  const fields = {
    note: field.text('Note'),
    hours: field.integer('Hours'),
    state: field.code('State', { choices: [OPEN, DONE] }),
  };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  job.note = 'Leaks, seal ordered';
  // Refused by `check`, since 30 is more than 24. So the entry with the note has a refused one
  // before it in the queue.
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { note: 'Leaks, painted', state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  // Saves without any change, so the user lets the entry go but has not put the note together. The
  // job must stay open, or he could no longer do so.
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ note: 'Leaks, seal ordered', state: OPEN });
});

test('a line that was saved before "Done" arrives, though what was added to it after that is refused', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks', state: OPEN };
  const fields = { note: field.text('Note'), state: field.code('State', { choices: [OPEN, DONE] }) };
  // Looks at the state in the row, not at what is being saved. The save that sets "Done" still
  // passes, and the next one is refused.
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  // Three entries in order: a line, the end of the job, and an addition after it. The first must
  // go before the end and not be merged with the third, or it would be refused together with it.
  for (const values of [{ note: 'Leaks, painted' }, { state: DONE }, { note: 'Leaks, painted, dry' }])
    await fillIn('edit', values);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ note: 'Leaks, painted', state: DONE });
});

test.each(['refused', 'cut'])(
  'a line is asked about also when what was saved with it is %s at first',
  async (trouble) => {
    const job: Row = { id: 'J-1', note: 'Hall 3', hours: null };
    const fields = { note: field.text('Note'), hours: field.integer('Hours') };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    await fillIn('edit', { note: 'Hall 3, key at desk', hours: 6 });
    job.note = 'Hall 3, gate B';
    if (trouble === 'cut') user.server.faults.cut('PUT record');
    else user.server.faults.refuse('PUT record', 'Locked');
    // The first attempt meets the fault, and the second gets through to the real difference in the
    // note. The fault must not make the device forget that the line was changed online.
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toBeTruthy();
    expect(job).toMatchObject({ note: 'Hall 3, gate B', hours: 6 });
    // The 6 hours have arrived and are no longer in the entry. What still waits is only the line,
    // in both versions.
    expect(await user.queuedEdits()).toEqual([
      { note: 'Hall 3, gate B / Hall 3, key at desk', Error: expect.stringContaining('changed online, too') },
    ]);
  },
);

test('a line that was filled in online is asked about also when another field of an older entry was corrected', async () => {
  user = new FieldUser();
  const repair = user.data.repairs[0]!;
  repair.note = '';
  await user.setOut('R-1');
  await user.sync();
  // Fills in the empty note online, while the stored copy goes on showing an empty one. What is
  // entered offline next therefore starts from an older value.
  await user.logIn();
  await user.openRepair('R-1');
  await user.edit({ note: 'Part ordered' });
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({ note: 'Leaks', hours: 4 });
  await user.edit({ note: 'Leaks badly' });
  await user.reopen(0);
  // Corrects only the hours. The question about the note belongs to the same entry and must
  // outlive this save.
  await user.save({ hours: 5 });
  // Goes from the back to the front, because removing position 0 first would move the other entry
  // to its place. Each removal follows a sync that still asks.
  for (const position of [1, 0]) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.manage('alias_RemoveEditedRecord', [position]);
  }
  // The removed entries leave the online note alone, while the corrected 5 hours had arrived on
  // their own.
  expect(repair).toMatchObject({ note: 'Part ordered', hours: 5 });
});

test('a sentence that the user has also entered online, because it had not gone yet, stands there once', async () => {
  const job: Row = { id: 'J-1', note: 'Ate.' };
  const fields = { note: field.textBlock('Note') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { note: 'Ate. Drank 200 ml.' });
  await user.logIn();
  // The user enters the same sentence online, and the earlier entry still waits. The server's new
  // part equals the waiting one and comes from the same user, so nothing is left to add.
  await fillIn('edit', { note: 'Ate. Drank 200 ml.' });
  await user.goOffline();
  await user.sync();
  expect(job.note).toBe('Ate. Drank 200 ml.');
});

test('a sentence that a colleague has written, too, stands there twice, also behind an own report', async () => {
  const job: Row = { id: 'J-1', note: '' };
  const fields = { note: field.textBlock('Note') };
  const opens = (name: string) => () =>
    open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', opens('Job'))),
    fills(rowAction('report', 'Report', opens('Report'))),
  ]);
  await fillIn('report', { note: 'Turned.' });
  await fillIn('edit', { note: 'Drank 200 ml.' });
  // The same words as in the user's entry, but written into the row by somebody else. They count
  // as a second statement, and so the expected note contains them twice, with the user's own
  // report between them.
  job.note = 'Drank 200 ml.';
  await user.sync();
  expect(job.note).toBe('Drank 200 ml.\nTurned.\nDrank 200 ml.');
});

test.each([
  {
    entries: [
      ['report', { km: 4 }],
      ['edit', { note: 'Dry.' }],
    ],
    note: 'Dry. Painted.',
  },
  {
    entries: [
      ['edit', { note: 'Ok.' }],
      ['edit', { note: 'Ok. Dry.' }],
      ['report', { note: 'Ok. Dry. Key.' }],
    ],
    note: 'Ok. Dry. Painted. Key.',
  },
  {
    entries: [
      ['report', { km: 4 }],
      ['edit', { note: 'Dry.' }],
      ['edit', { note: 'Dry. Key.' }],
    ],
    note: 'Dry. Key. Painted.',
  },
] as const)(
  'a later note that shows in an entry opened again, and is gone on with there, becomes "$note"',
  async (row) => {
    const job: Row = { id: 'J-1', note: '', km: 0 };
    const fields = { note: field.textBlock('Note'), km: field.integer('Km') };
    const opens = (name: string) => () =>
      open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', opens('Job'))),
      fills(rowAction('report', 'Report', opens('Report'))),
    ]);
    // Some rows begin with an entry that holds only kilometres, so the note that shows in it later
    // comes from another entry.
    for (const [actionId, entered] of row.entries) await fillIn(actionId, entered);
    await user.reopen(0);
    // In the first row the reopened report has no note of its own, yet "Dry." has to show in it:
    // the save then gives "Dry. Painted.". In the second row "Painted." lands behind the sentences
    // of the edits and before "Key.", which came with the report.
    const { note } = await user.record();
    await user.save({ note: `${note as string} Painted.` });
    await user.sync();
    expect(job.note).toBe(row.note);
  },
);

// Each text reads as the way and, after a colon, the note. In the first row, emptying the reopened
// edit takes away "Dry." and also "Ok.", while "Key." from the report stays.
test.each([
  { entries: ['edit: Dry.', 'report: Key. Dry.', 'edit: Ok. Dry.'], reopened: 0, text: '', note: 'Key.' },
  { entries: ['edit: Dry.', 'report', 'edit: '], reopened: 1, text: 'Key.', note: 'Key.' },
  { entries: ['edit: Dry.', 'edit: ', 'edit: Ok.'], reopened: 1, text: 'Ok. Key.', note: 'Ok. Key.' },
  { entries: ['report: Ok.', 'edit: Dry.', 'report: '], reopened: 0, text: 'Ok. Key.', note: 'Ok. Key.' },
])('a sentence that was removed from $entries stays away', async ({ entries, reopened, text, note }) => {
  const job: Row = { id: 'J-1', note: '', km: 0 };
  const fields = { note: field.textBlock('Note'), km: field.integer('Km') };
  const opens = (name: string) => () =>
    open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
  await takeOut(job, fields, [
    fills(rowAction('edit', 'Edit', opens('Job'))),
    fills(rowAction('report', 'Report', opens('Report'))),
  ]);
  for (const entry of entries) {
    // "report" has no colon and leaves `written` undefined, which stands for an entry without a
    // note. "edit: " gives an empty string, which removes the note on purpose.
    const [actionId = '', written] = entry.split(': ');
    await fillIn(actionId, written === undefined ? { km: 4 } : { note: written });
  }
  await user.reopen(reopened);
  await user.save({ note: text });
  await user.sync();
  expect(job.note).toBe(note);
});

test('a note on a check stays out of the reading of the same number in its sheet', async () => {
  // Both parts have the row id "1" and a field of the same name, so neither is enough to tell them
  // apart. If they were confused, "Leaks." and "42 bar." would be joined in one of them.
  const points = ['Check', 'Reading'].map((name) => {
    const row: Row = { id: '1', note: '' };
    return details({ name, mode: 'WRITE', fields: { note: field.textBlock('Note') }, row });
  });
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: points }));
  await takeOut({ id: 'J-1' }, {}, [fills(rowAction('sheet', 'Sheet', sheet))]);
  await fillIn('sheet', { note: 'Leaks.' });
  // Chooses the part of the open form into which the next save goes.
  user.part = 1;
  await user.save({ note: '42 bar.' });
  await user.sync();
  expect(points.map(({ row }) => row.note)).toEqual(['Leaks.', '42 bar.']);
});

test.each(['Oiled. Painted.', 'Oiled.', 'Dry.'])(
  'a note that ends as "%s" with the last state of a sheet stays so',
  async (note) => {
    const job: Row = { id: 'J-1', note: '', state: OPEN };
    const fields = { note: field.textBlock('Note'), state: field.code('State', { choices: [OPEN, DONE] }) };
    // Gives each part the record of its own row, so that the job's note and the levels of the
    // points are different records in one sheet.
    const part = (shown: Fields, row: Row) =>
      details({ name: row.id, mode: 'WRITE', fields: shown, row, dialog: { recordId: row.id } });
    const points = ['P-1', 'P-2'].map((id) => part({ level: field.integer('Level') }, { id, level: 0 }));
    const sheet = () =>
      open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: [part(fields, job), ...points] }));
    await takeOut(job, fields, [fills(rowAction('sheet', 'Sheet', sheet))]);
    await fillIn('sheet', { note: 'Oiled.' });
    user.part = 1;
    await user.save({ level: 4 });
    user.part = 0;
    // The set drops a repeated text. For "Oiled. Painted." there is one save, and for "Oiled."
    // there are two, the second of which takes "Painted." back while the state is already "Done".
    for (const text of new Set(['Oiled. Painted.', note])) {
      await user.pressEdit();
      await user.save({ note: text, state: DONE });
    }
    await user.sync();
    // The text that was saved last must arrive together with the state, and no sentence from the
    // save before may follow it.
    expect(job).toMatchObject({ note, state: DONE });
  },
);

test.each(['Leaks. Painted.', 'Leaks badly.', 'Dry.', ''])(
  'a remark that becomes "%s" when its sheet is filled in anew stays so, though the older one is to go last',
  async (remark) => {
    const job: Row = { id: 'J-1', km: 0 };
    const point: Row = { id: 'P-1', remark: '' };
    // Refuses the 999 kilometres of the first sheet, but not the 99 of the second, so the older
    // sheet is held back while a newer one waits.
    const check = ({ km }: Row) => {
      if (Number(km) > 900) throw new Refusal('Too many');
    };
    const part = (name: string, fields: Fields, of: Row) =>
      details({ name, mode: 'WRITE', fields, row: of, check, dialog: { recordId: of.id } });
    const km = { km: field.integer('Kilometres') };
    const children = () => [part('Head', km, job), part('Point', { remark: field.textBlock('Remark') }, point)];
    const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: children() }));
    await takeOut(job, km, [fills(rowAction('sheet', 'Sheet', sheet))]);
    // Each round fills in the whole sheet and then fails to sync. Two sheets end up waiting for
    // the same point, with "Leaks." in the older and the row's remark in the newer.
    for (const [distance, text] of [[999, 'Leaks.'] as const, [99, remark] as const]) {
      await fillIn('sheet', { km: distance });
      user.part = 1;
      await user.save({ remark: text });
      await expect(user.sync()).rejects.toMatchObject(FAILED);
    }
    // Drops the older of the two waiting entries. The one that is left still does not go by itself
    // and has to be opened and saved first.
    await user.manage('alias_RemoveEditedRecord', [0]);
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(0);
    user.part = 1;
    await user.save();
    await user.sync();
    // The remark must be that of the newer sheet, also where it is empty, so "Leaks." may not
    // return from the entry that was to go last.
    expect([job, point]).toMatchObject([{ km: 99 }, { remark }]);
  },
);

test('a remark that is removed in an older sheet, opened again, stays away', async () => {
  const job: Row = { id: 'J-1', km: 0 };
  const point: Row = { id: 'P-1', remark: '' };
  const km = { km: field.integer('Kilometres') };
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, dialog: { recordId: row.id } });
  const children = () => [part('Head', km, job), part('Point', { remark: field.textBlock('Remark') }, point)];
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: children() }));
  await takeOut(job, km, [fills(rowAction('sheet', 'Sheet', sheet))]);
  // Leaves two sheets waiting. The second one is still open afterwards, so the remark that follows
  // belongs to it.
  for (const distance of [1, 2]) await fillIn('sheet', { km: distance });
  user.part = 1;
  await user.save({ remark: 'Leaks.' });
  await user.reopen(0);
  user.part = 1;
  // The older sheet never had a remark of its own. Emptying the field there has to remove the one
  // that was entered in the newer sheet.
  await user.save({ remark: '' });
  await user.sync();
  expect(point).toMatchObject({ remark: '' });
});

test('of two entries that are asked about, the second shows the note that was put together in the first', async () => {
  const job: Row = { id: 'J-1', note: '', part: '' };
  const fields = { note: field.textBlock('Note'), part: field.text('Part') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job }));
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  await takeOut(job, fields, actions);
  await fillIn('edit', { note: 'Leaks. Dirty.', part: 'Seal' });
  await fillIn('edit', { note: 'Leaks. Dirty. Painted.' });
  await user.logIn();
  // Conflicts with both fields of the first entry: the note gets a different sentence, and the
  // part is "Ring" instead of "Seal". The line makes the sync fail.
  await fillIn('edit', { note: 'Rusty.', part: 'Ring' });
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  // The answer is given in the newer entry. The older one, opened next, must show this text and
  // not its own "Leaks. Dirty.", or saving it would undo the answer.
  await user.save({ note: 'Leaks. Rusty. Dirty. Painted.' });
  await user.reopen(0);
  expect(await user.record()).toMatchObject({ note: 'Leaks. Rusty. Dirty. Painted.' });
});

test('a report joins its note with what others have written, though only the form names its record', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks.' };
  const fields = { note: field.textBlock('Note') };
  // The undefined id leaves the details dialog without a record, so the device has to find out
  // from the form which job the report is about.
  const dialog = { recordId: undefined };
  const report = () => open(details({ name: 'Report', mode: 'WRITE', fields, row: job, onSaved: close, dialog }));
  await takeOut(job, fields, [fills(rowAction('report', 'Report', report))]);
  job.note = 'Leaks. Close valve 3 first!';
  await fillIn('report', { note: 'Leaks. Seal ordered.' });
  // Starts from "Leaks." again and does not contain "Seal ordered.". In a second report this is no
  // removal, so both additions follow the office's sentence in the order of entry.
  await fillIn('report', { note: 'Leaks. Painted.' });
  await user.sync();
  expect(job.note).toBe('Leaks. Close valve 3 first! Seal ordered. Painted.');
});

describe('a line of text to which the office has added', () => {
  // Part of the message with which a waiting entry asks the user to compare the two versions.
  const ASKED = expect.stringContaining('changed online') as unknown;

  test.each([
    { before: 'Pump leeks', entered: ['Pump leaks'], now: 'Pump leeks, key at desk' },
    { before: '', entered: ['Leaks', 'Valve is dry'], now: 'Key at desk' },
    { before: 'Dry. Seal', entered: ['Dry. Seal worn'], now: 'Dry. Seal ordered' },
  ])('stays until the user has put both together: "$now" and $entered', async ({ before, entered, now }) => {
    const { job } = await takeOutLine(before);
    // With two entries the second replaces the first: "Leaks" and then "Valve is dry", both over a
    // line that was empty at the download. The question has to appear all the same.
    for (const line of entered) await fillIn('edit', { line });
    job.line = now;
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job.line).toBe(now);
    // Opens the last of the entries, which is where both versions are expected to show with a
    // slash between them.
    await user.reopen(entered.length - 1);
    expect((await user.record()).line).toEqual(expect.stringContaining(' / '));
  });

  test.each(['lose', 'refuse'] as const)(
    'is asked about also when what was entered beside it has met the fault "%s"',
    async (fault) => {
      const { job } = await takeOutLine('Leaks');
      await fillIn('edit', { line: 'Leaks, painted', hours: 3 });
      job.line = 'Leaks, key at desk';
      if (fault === 'lose') user.server.faults.lose('PUT record');
      else user.server.faults.refuse('PUT record', 'Locked');
      // The first sync fails through the fault and the second through the question. After "lose"
      // the hours may have arrived already, but this must not let the line through unasked.
      for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toBeDefined();
      expect([job, await user.queuedEdits()]).toMatchObject([
        { line: 'Leaks, key at desk' },
        [{ line: 'Leaks, key at desk / Leaks, painted', Error: ASKED }],
      ]);
    },
  );

  test('can still be put together when the first of two entries was gone on with, and the second ends the job', async () => {
    const { job } = await takeOutLine('Leaks');
    await fillIn('edit', { line: 'Leaks, painted' });
    await fillIn('edit', { line: 'Leaks, painted, dry', state: DONE });
    await user.reopen(0);
    // The addition is made in the first entry, though the text it goes on with stands in the
    // second, which also ends the job. The job must stay open as long as the line is in question.
    await user.save({ line: 'Leaks, painted, dry, shut' });
    job.line = 'Leaks, key at desk';
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job.state).toBe(OPEN);
  });

  // Takes out a job with a single line, hours and a state, so that a test can put something beside
  // the line that may or may not be sent before it.
  async function takeOutLine(line: string) {
    const job: Row = { id: 'J-1', line, hours: 0, state: OPEN };
    const fields = {
      line: field.text('Line'),
      hours: field.integer('Hours'),
      state: field.code('State', { choices: [OPEN, DONE] }),
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    return { job };
  }
});

test('a report shows the line that the last one has entered in its record, and asks nothing about it', async () => {
  const job: Row = { id: 'J-1', line: '' };
  const fields = { line: field.text('Line') };
  const report = () =>
    open(details({ name: 'Report', mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: job.id } }));
  await takeOut(job, fields, [fills(rowAction('report', 'Report', report))]);
  for (const word of ['Leaks', 'painted', 'dry']) {
    await user.launch('Jobs');
    await user.perform('report', 'J-1');
    const shown = (await user.record()).line as string;
    // Builds upon what the form shows. If the report did not show the last line, "painted" would
    // be saved alone, and the end would lack "Leaks".
    await user.save({ line: shown && word !== 'Leaks' ? `${shown}, ${word}` : word });
    // The second word stays in the queue, so the third report has to show a line that only the
    // device knows. The first one is synced, and the second report has to show it without a new
    // download.
    if (word !== 'painted') await user.sync();
    if (word === 'Leaks') await user.goOffline();
  }
  expect(job.line).toBe('Leaks, painted, dry');
});

test.each<{
  by: string;
  id?: string;
  note: string;
  cut?: Parameters<FieldUser['server']['faults']['cut']>;
  isFinished?: boolean;
  kept: string;
}>([
  // The other parts of a form do not show what waits in one of them.
  { by: 'another part of it', note: 'Oiled. Painted.', kept: 'Oiled. Leaks. Painted.' },
  {
    by: 'another part of a job with a short number',
    id: '101',
    note: 'Oiled. Painted.',
    kept: 'Oiled. Leaks. Painted.',
  },
  { by: 'another entry', note: 'Oiled. Leaks. Painted.', kept: 'Oiled. Key at desk. Leaks. Painted.' },
  // The line breaks before the note goes, or with it.
  { by: 'the office', note: 'Oiled. Painted.', cut: ['GET record'], kept: 'Oiled. Key at desk. Leaks. Painted.' },
  {
    by: 'somebody else',
    note: 'Oiled. Painted.',
    cut: ['PUT record', { skip: 1 }],
    kept: 'Oiled. Key at desk. Leaks. Painted.',
  },
  {
    by: 'others, where only one form of it stays open,',
    note: 'Oiled. Painted.',
    cut: ['PUT record', { skip: 1 }],
    kept: 'Oiled. Key at desk. Leaks. Painted.',
  },
  // By then the server opens no other form.
  {
    by: 'another part of a finished job',
    note: 'Oiled. Painted.',
    cut: ['GET record', { skip: 1 }],
    isFinished: true,
    kept: 'Oiled. Leaks. Painted.',
  },
])('a note keeps what $by has stored since its form was opened', async ({ by, note, kept, ...row }) => {
  const { id = 'J-1', cut, isFinished } = row;
  const job: Row = { id, note: 'Oiled.', km: 0 };
  const fields = { note: field.textBlock('Note'), km: field.integer('Km') };
  const check = ({ km }: Row) => {
    if (Number(km) > 900) throw new Refusal('Too many');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  const noteIn = (name: string) => {
    // The server keeps a draft from the moment when the form was opened.
    const draft: Row = { ...job };
    // Writes the whole draft back, as it was when the form was opened, with the saved note. Two
    // drafts of "Oiled." saved one after the other as "Oiled. Leaks." and "Oiled. Painted." would
    // leave only the second, unless the device takes the newer note into account.
    const onSaved = () => void (job.note = draft.note ?? null);
    const shown = { note: fields.note };
    return details({ name, mode: 'WRITE', fields: shown, row: draft, dialog: { recordId: id }, onSaved });
  };
  const visit = () => {
    // A new record, whose id is the text "null". It makes the form one that creates something,
    // with two older notes beside it.
    const row: Row = { id: 'null', km: null };
    const made = details({
      name: 'Visit',
      mode: 'WRITE',
      fields: { km: fields.km },
      row,
      dialog: { recordId: 'null' },
    });
    const children = [made, noteIn('Before'), noteIn('After')];
    // Only for the row in which a single form stays open: opening a new form ends the ones before,
    // so the device cannot hold an old and a fresh one at the same time.
    for (const session of by.includes('only one form') ? user.server.sessions : [])
      for (const opened of session.dialogs.values()) if (opened.declared.name === 'Form') session.close(opened.id);
    return open(form({ name: 'Form', dialog: { recordId: id }, children }));
  };
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('visit', 'Visit', visit))]);
  const isHeldUp = by === 'another entry';
  // The 999 kilometres are refused, so this entry with its "Leaks." still waits when the visit is
  // filled in.
  if (isHeldUp) await fillIn('edit', { note: 'Oiled. Leaks.', km: 999 });
  await fillIn('visit', { km: 7 }, id);
  user.part = 1;
  if (!isHeldUp) await user.save({ note: 'Oiled. Leaks.' });
  user.part = 2;
  await user.save({ note });
  if (isHeldUp) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    // The office writes while the first entry is held up. Lowering the distance to 99 then lets it
    // go, and "Key at desk." has to come through both saves.
    job.note = 'Oiled. Key at desk.';
    await user.reopen(0);
    await user.save({ km: 99 });
  }
  if (cut) {
    user.server.faults.cut(...cut);
    await expect(user.sync()).rejects.toThrow('Network');
    // For the finished job no new form can be opened, so the device has to work with what it has.
    // In the other rows the office's text is put in place of the row's note before the second
    // sync.
    if (isFinished) user.server.faults.refuse('POST actions/visit', 'This job is finished');
    else job.note = 'Oiled. Key at desk.';
  }
  await user.sync();
  expect(job.note).toBe(kept);
});

test('what others have added to a note is there once after the server has refused it at first', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks. Dry.' };
  const fields = { note: field.textBlock('Note') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { note: 'Oiled. Leaks. Dry.' });
  // The office has replaced "Dry." with "Wet." and added a sentence, while the user has put
  // "Oiled." in front. The refusal keeps the user's text from arriving, but the device has met the
  // office's version by then.
  job.note = 'Leaks. Wet. Key at desk.';
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  // Already contains the office's sentences and changes one of the user's own. It has to be stored
  // exactly so: joining it once more could double "Key at desk." or bring back "Leaks.".
  await user.save({ note: 'Oiled. Leaks badly. Wet. Key at desk.' });
  await user.sync();
  expect(job.note).toBe('Oiled. Leaks badly. Wet. Key at desk.');
});

test('an entry that is opened again shows the line that was corrected and gone on with later', async () => {
  const job: Row = { id: 'J-1', line: '' };
  const fields = { line: field.text('Line') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const line of ['Pump leeks', 'Pump leaks, seal ordered']) await fillIn('edit', { line });
  await user.reopen(0);
  // The later line has corrected "leeks" and gone on from there, so the older entry shows the
  // later text and not the one with which it was saved.
  expect((await user.record()).line).toBe('Pump leaks, seal ordered');
});

test('a text that is added to a new record, opened again, goes into no other one', async () => {
  const comments: unknown[] = [];
  const comment = () => {
    // Each opening makes a new row, but with the same id "null". The id therefore cannot tell
    // whether two waiting entries mean the same record.
    const row = { id: 'null', text: '', place: '' };
    const fields = { text: field.textBlock('Text'), place: field.text('Place') };
    // Collects what arrives in the order of arrival, since there is no single row that could be
    // read at the end.
    const onSaved = ({ text }: Row) => (void comments.push(text), close());
    return open(details({ name: 'Comment', mode: 'WRITE', fields, row, onSaved }));
  };
  const jobs = ['J-1', 'J-2'].map((id) => ({ id, name: id }));
  await takeOut(jobs, { name: field.text('Name') }, [fills(rowAction('comment', 'Comment', comment))]);
  await fillIn('comment', { place: 'Hall 3' });
  await fillIn('comment', { text: 'Key at the gate.' }, 'J-2');
  // Typed into the wrong field, and removed there.
  await fillIn('comment', { text: '', place: 'Hall 4' }, 'J-2');
  await user.reopen(0);
  await user.save({ text: 'Belt worn.' });
  await user.sync();
  // "Belt worn." belongs to the first comment only. The comment that was left empty has to arrive
  // empty and must not take over a text from another one.
  expect(comments).toEqual(['Belt worn.', 'Key at the gate.', '']);
});

test.each([
  { what: 'that a report has gone on with stands there once', note: 'Leaks. Painted. Dry.' },
  { what: 'that was removed in a report stays away', note: 'Leaks. Dry.' },
])('a sentence $what, though the entry before it has waited, and goes last', async ({ note }) => {
  const job: Row = { id: 'J-1', note: 'Leaks.', hours: 0 };
  const fields = { note: field.text('Note'), hours: field.integer('Hours') };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('Too many');
  };
  const opens = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(
    job,
    fields,
    ['edit', 'report'].map((id) => fills(rowAction(id, id, opens))),
  );
  // Refused because 30 is more than 24, so it holds the first place in the queue while the two
  // entries with notes are behind it.
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { note: 'Leaks. Painted.' });
  await fillIn('report', { note });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  // He has read that it waits, and lets it go all the same.
  await user.reopen(2);
  // An unchanged save lets the report go ahead of the first entry. The sync still fails because of
  // the 30 hours, yet the note has to arrive.
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ note, hours: 0 });
  await user.reopen(0);
  // The oldest entry now goes last, with 3 hours. The sentences of the later entries are on the
  // server already, so it may neither repeat "Painted." nor bring it back where the report has
  // removed it.
  await user.save({ hours: 3 });
  await user.sync();
  expect(job).toMatchObject({ note, hours: 3 });
});

test.each([undefined, 'J-1'])(
  'a corrected note stays so in the report on it, whose dialog names %s',
  async (recordId) => {
    const job: Row = { id: 'J-1', note: '' };
    const fields = { note: field.textBlock('Note') };
    // Lets the dialog of the report name the job or leave it out, while the edit form always names
    // J-1. The correction has to find the report in both cases.
    const formOf = (name: string, dialog: { recordId?: string }) => () =>
      open(details({ name, mode: 'WRITE', fields, row: job, dialog, onSaved: close }));
    const actions = [
      fills(rowAction('edit', 'Edit', formOf('Edit', { recordId: 'J-1' }))),
      fills(rowAction('report', 'Report', formOf('Report', { recordId }))),
    ];
    await takeOut([job], fields, actions);
    await fillIn('edit', { note: 'Pump leeks.' });
    await fillIn('report', { note: 'Pump leeks. Seal ordered.' });
    await user.reopen(0);
    // Changes only the misspelt word in the first entry. The report carries the old wording as
    // well as "Seal ordered.", and the end must have the corrected sentence with the addition
    // behind it.
    await user.save({ note: 'Pump leaks.' });
    await user.sync();
    expect(job.note).toBe('Pump leaks. Seal ordered.');
  },
);

test.each([
  { what: 'is joined and told all the same', theirs: 'Leaks. Key at desk.', note: 'Leaks. Key at desk. Oiled. Dry.' },
  {
    what: 'is joined where nothing stood',
    before: null,
    theirs: 'Key at desk.',
    note: 'Key at desk.\nLeaks. Oiled. Dry.',
  },
  { what: 'stands once after a lost answer', isLost: true, note: 'Leaks. Oiled. Dry.' },
  { what: 'stays beside a report', first: 'report', last: 'Leaks. Dry.', note: 'Leaks. Oiled. Dry.' },
  {
    what: 'stays beside another report, which did not show it',
    first: 'report',
    next: 'report',
    last: 'Leaks. Dry.',
    note: 'Leaks. Oiled. Dry.',
  },
  {
    what: 'stays beside what was entered in another list, which this one did not show',
    isInOther: true,
    last: 'Leaks. Dry.',
    note: 'Leaks. Oiled. Dry.',
  },
  {
    what: 'is joined after another download',
    isDownloadedAnew: true,
    theirs: 'Leaks. Key at desk.',
    note: 'Leaks. Key at desk. Oiled. Dry.',
  },
  {
    what: 'is joined with what it has noted itself',
    isRefused: true,
    theirs: 'Leaks. Key at desk.',
    note: 'Leaks. Key at desk. Oiled. Dry.',
  },
])('what waits from an earlier version, which noted no older values, $what', async ({ note, theirs, ...row }) => {
  // A row without `before` starts with "Leaks.", and only an explicit null gives a job that has no
  // note at all.
  const job: Row = { id: 'J-1', note: row.before === null ? null : 'Leaks.', hours: 1 };
  const fields = { note: field.textBlock('Note'), hours: field.integer('Hours') };
  const opens = (name: string) => () => open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close }));
  const actions = ['edit', 'report'].map((id) => fills(rowAction(id, id, opens(id))));
  // A second list with the same job and the same actions. Something entered there need not show in
  // the first list, so a later text without "Oiled." is no removal.
  const others = () => open(list({ name: 'Others', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions }));
  await takeOut(job, fields, [...actions, shows(rowAction('others', 'Others', others))]);
  if (row.isInOther) {
    await user.launch('Jobs');
    for (const id of ['others', 'edit']) await user.perform(id, 'J-1');
    await user.save({ note: 'Leaks. Oiled.' });
  } else await fillIn(row.first ?? 'edit', { note: 'Leaks. Oiled.' });
  await fillIn(row.next ?? 'edit', { note: row.last ?? 'Leaks. Oiled. Dry.', hours: 3 });
  if (row.isDownloadedAnew) {
    await user.logIn();
    await user.download();
    await user.goOffline();
  }
  // The hours change to 2 together with the note, so the same sync has to join a text and replace
  // a number.
  if (theirs) Object.assign(job, { note: theirs, hours: 2 });
  if (row.isLost) {
    user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toThrow('Network');
  }
  if (row.isRefused) {
    // Fails before the queue is rewritten, so the device has had the chance to note the server's
    // values in the entries.
    user.server.faults.refuse('PUT record', 'Locked', { times: 2 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
  }
  const [key] = user.device.keys(/outboundqueue$/);
  const { records } = JSON.parse(user.device.stored.get(key!)!) as { records: object[] };
  // After a refusal only `valuesBefore` is taken away, and the rest of what the device has noted
  // stays. In the other rows the entries lose all of these fields.
  const missing = row.isRefused
    ? { valuesBefore: undefined }
    : { textsBefore: undefined, valuesBefore: undefined, foundNames: undefined, recordId: undefined };
  // A field that is undefined is left out by `JSON.stringify`, so the stored entries really lack
  // these names, as if they had never been written.
  user.device.stored.set(key!, JSON.stringify({ records: records.map((edit) => ({ ...edit, ...missing })) }));
  await user.resume();
  await user.sync();
  expect(job).toMatchObject({ note, hours: 3 });
  // Where others had changed the hours to 2, the status has to name that replaced number, since 3
  // has taken its place. Without a change of theirs, `theirs && 2` is undefined and nothing may be
  // reported.
  expect((await user.status())['replaced.J-1, hours']).toBe(row.next ? undefined : theirs && 2);
});
