import { Log, type QueryDialog } from '@/sdk';
import { toDateText } from '@/sdk/models/values/dateTexts';
import type { DataRecord } from '@/sdk/wire';
import { FieldUser, textOf } from '@test/offline/FieldUser';
import { settle } from '@test/time/settle';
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

const FAILED = { message: 'Synchronization has failed. Please check Offline Transactions' };
const WAITS = expect.stringContaining('waits for an earlier change') as unknown;
const MAY_HAVE_ARRIVED = expect.stringMatching(/^This may have arrived\./);
const OPEN = code('O', 'Open');
const BEGUN = code('B', 'Begun');
const DONE = code('D', 'Done');
const WEAR = code('W', 'Wear');
const SEAL = code('S', 'Seal');
const VALVE = code('V', 'Valve');

let user: FieldUser;
const findings = () => user.data.findings.map(({ text }) => text);

beforeEach(async () => {
  user = new FieldUser();
  await user.setOut('R-1');
  await user.openRepair('R-1');
  await user.addFinding('Rust', { photo: 'a rusty seam' });
  await user.addFinding('Leak');
});
afterEach(() => jest.restoreAllMocks());

const children = [
  { message: 'Ask Omar.', messageType: 'ERROR' },
  { message: 'By the way', messageType: 'INFO' },
] as const;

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
  expect(warn.mock.calls).toEqual([[expect.not.stringContaining('Rust')]]);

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

  user.server.faults.refuse('*', 'Not found', { status: 404, skip: 1, times: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect(findings()).toEqual(['Leak', 'Rust']);
});

test("a proxy's single 404 does not pass for the end of a form whose write got no answer", async () => {
  user.server.faults.refuse('PUT record', 'Bad gateway', { status: 502 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  user.server.faults.refuse('*', 'Not found', { status: 404, skip: 1 });
  await user.sync();
  expect(findings()).toEqual(['Leak', 'Rust']);
});

test("a broken proxy's empty answer does not pass for a saved record", async () => {
  const { fetch } = global;
  let isBroken = true;
  global.fetch = async (address, request) => {
    const isAnswered = isBroken && request?.method === 'PUT' && (address as string).endsWith('/record');
    isBroken &&= !isAnswered;
    return isAnswered ? ({ status: 200, text: async () => '' } as Response) : fetch(address, request);
  };
  await user.sync().catch(() => user.sync());
  expect([isBroken, findings()]).toEqual([false, ['Leak', 'Rust']]);
});

test('a write whose answer was lost with its session waits for the user, who can send it again', async () => {
  await user.openRepair('R-1');
  await user.edit({ note: 'Closed' });
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  user.server.expireSessions();
  await expect(user.sync()).rejects.toEqual({ type: 'InvalidSession', message: 'Invalid session' });
  expect(await user.status()).toMatchObject({ online: false, isSessionExpired: true });

  await user.logIn();
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const waiting = [
    { text: 'Rust', Error: MAY_HAVE_ARRIVED },
    { note: 'Closed', Error: WAITS },
  ];
  expect([findings(), await user.queuedEdits()]).toEqual([['Leak'], waiting]);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect([findings(), textOf(user.data.findings[1]!.photo)]).toEqual([['Leak', 'Rust'], 'a rusty seam']);
});

test('whoever would remove an edit of a row whose answer was lost reads first that it may have arrived', async () => {
  await user.sync();
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({ hours: 7 });
  user.server.faults.lose('PUT record');
  await expect(user.sync()).rejects.toThrow('Network');
  expect([user.data.repairs[0]!.hours, await user.queuedEdits()]).toEqual([7, [{ hours: 7, Error: MAY_HAVE_ARRIVED }]]);
  await user.reopen(0);
  await user.save({ hours: 2 });
  await user.sync();
  expect(user.data.repairs[0]!.hours).toBe(2);
});

test.each([
  { entry: 'a new entry', position: 0 },
  { entry: 'an edit of a row, the last that waits', position: 2 },
])('$entry that the end of the session has turned away is sent after the next login', async ({ position }) => {
  await user.edit({ note: 'Tight' });
  const release = user.server.faults.hold('PUT record', { skip: position });
  const sync = user.sync();
  await settle();
  user.server.expireSessions();
  release();
  await expect(sync).rejects.toEqual({ type: 'InvalidSession', message: 'Invalid session' });
  expect((await user.queuedEdits()).map(({ Error }) => Error)).toEqual(Array(3 - position).fill(''));

  await user.logIn();
  await user.goOffline();
  await user.sync();
  expect([findings(), user.data.repairs[0]!.note]).toEqual([['Rust', 'Leak'], 'Tight']);
});

describe('a row that the user has edited online since', () => {
  const saved = () => [user.data.repairs[0]!.note, user.data.repairs[0]!.hours];

  beforeEach(async () => {
    await user.edit({ note: 'Half done', hours: 7 });
    await user.restart();
    await user.logIn();
    await user.openRepair('R-1');
  });

  test('keeps what was saved there, unless the user sends the older value all the same', async () => {
    await user.edit({ note: 'All done' });
    // A colleague adds to it.
    user.data.repairs[0]!.note = 'All done and dry';
    await user.goOffline();
    // The second finds nothing new.
    for (let tries = 0; tries < 2; tries++) await expect(user.sync()).rejects.toMatchObject(FAILED);
    const reason = expect.stringMatching(/^This has been changed online, too\./);
    expect([saved(), await user.queuedEdits()]).toEqual([
      ['All done and dry', 7],
      [{ note: 'Half done', Error: reason }],
    ]);
    await user.reopen(0);
    await user.save();
    await user.sync();
    expect(saved()).toEqual(['Half done', 7]);
  });

  test.each<{ values: Partial<Row>; stored: Partial<Row> }>([
    { values: { note: 'All done' }, stored: { note: 'ALL DONE', hours: 7 } },
    { values: { hours: 5.26 }, stored: { note: 'Half done', hours: 5.3 } },
  ])('keeps it also as a server has it that tidies what it stores: $stored', async ({ values, stored }) => {
    await user.edit(values);
    Object.assign(user.data.repairs[0]!, { ...stored, ...(values.note ? { hours: 5 } : { note: 'Seal drips' }) });
    await user.goOffline();
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(user.data.repairs[0]).toMatchObject(stored);
  });

  test.each([403, 404, 502])("keeps it also when a proxy's %i takes the place of the record", async (status) => {
    await user.edit({ note: 'All done' });
    await user.goOffline();
    user.server.faults.refuse('GET record', 'No', { status });
    for (let tries = 0; tries < 2; tries++) await user.sync().catch(() => {});
    expect(saved()).toEqual(['All done', 7]);
  });

  test('keeps it also when another field of what waits is corrected', async () => {
    await user.edit({ note: 'All done' });
    await user.goOffline();
    await user.reopen(2);
    await user.save({ hours: 8 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(saved()).toEqual(['All done', 8]);
  });

  test.each([
    { change: 'that was refused', values: { note: 'All done', hours: 25 } },
    { change: 'to the same words', values: { note: 'Half done ' } },
  ])('gets all that waits after a change $change', async ({ values }) => {
    await user.edit(values).catch(() => {});
    await user.goOffline();
    await user.sync();
    expect(saved()).toEqual(['Half done', 7]);
  });
});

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

test.each([
  { way: 'edit', isOfColleague: true },
  { way: 'report', isOfColleague: true },
  { way: 'edit', isOfColleague: false },
])(
  "a photo that is there by now is replaced at once only if it is the user's own: $way, $isOfColleague",
  async ({ way, isOfColleague }) => {
    const job: Row = { id: 'J-1', photo: null };
    const fields = { photo: field.picture('Photo') };
    const opens = () =>
      open(details({ name: way, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: 'J-1' } }));
    await takeOut(job, fields, [fills(rowAction(way, way, opens))]);
    for (const photo of ['the damage', 'the repair']) await fillIn(way, {}, 'J-1', { photo });
    if (!isOfColleague) {
      user.server.faults.lose('PUT record');
      await expect(user.sync()).rejects.toBeTruthy();
    } else {
      job.photo = Content.ofText("the colleague's", 'image/png');
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      expect(textOf(job.photo)).toBe("the colleague's");
      for (const at of (await user.queuedEdits()).keys()) {
        await user.reopen(at);
        await user.save();
      }
    }
    await user.sync();
    expect(textOf(job.photo)).toBe('the repair');
  },
);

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

test('a photo goes also when the user has looked at the record online since', async () => {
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

test.each(['an action has taken along', 'a list has saved'])(
  'what %s online is newer than what waits, too',
  async (way) => {
    const job = { id: 'J-1', note: '' };
    const fields = { note: field.text('Note') };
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

test.each([
  ['block', field.textBlock],
  ['line', field.text],
])(
  'a text %s that the user has extended online after the download is not lost to what he adds to it offline',
  async (_kind, text) => {
    const job = { id: 'J-1', note: 'Leaks.', hours: 1, state: 'Open' };
    const fields = { note: text('Note'), hours: field.integer('Hours'), state: field.text('State') };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
    const actions = [fills(rowAction('edit', 'Edit', editor))];
    const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
    user = new FieldUser();
    user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
    const edit = async (values: Record<string, string | number>) => {
      await user.launch('Jobs');
      await user.perform('edit', 'J-1');
      await user.save(values);
    };
    await user.logIn();
    await user.download();
    await edit({ note: 'Leaks. Seal ordered.', hours: 2, state: 'Begun' });
    await user.goOffline();
    await user.resume();
    await edit({ note: 'Leaks. Painted.', hours: 3, state: 'Done' });
    // The form goes on showing what waits.
    await user.logIn();
    await user.download();
    await user.goOffline();
    await edit({ note: 'Leaks. Painted. Tested.' });
    await user.sync();
    expect(job).toMatchObject({ note: 'Leaks. Seal ordered. Painted. Tested.', hours: 3, state: 'Done' });

    // What the server has taken from here without an answer is no such news, nor is a text that it has emptied.
    await user.goOffline();
    await edit({ note: 'Dry.' });
    user.server.faults.lose('PUT record');
    await expect(user.sync()).rejects.toThrow('Network');
    expect(job.note).toBe('Dry.');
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
    await edit({ note: 'Done. Rusty.' });
    await user.download();
    await user.goOffline();
    await edit({ note: 'Done. Oiled. Shut.' });
    await user.sync();
    expect(job.note).toBe('Done. Rusty. Oiled. Shut.');
  },
);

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
    const isClosed = () => job.signature !== null || (job.state as typeof DONE).code === DONE.code;
    const check = () => {
      if (isClosed()) throw new Refusal('This job is finished');
    };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
    job.note = 'Leaks, seal ordered';
    for (const values of saves) await fillIn('edit', values, 'J-1', signature ? { signature } : {});
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
    // What is saved together with the end waits with it.
    expect([job.hours, isClosed()]).toEqual([saves.length === 1 ? 1 : 3, false]);
    await user.reopen(0);
    expect(user.editor.viewMode).toBe('WRITE');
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
    const { job } = await takeOutNote(kind);
    for (const [way, note] of entered) await fillIn(way, { note });
    job.note = now;
    await user.sync();
    expect(job.note).toBe(both);
  });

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
    await goOn(1, 'Sealed.');
    await user.sync();
    expect(job.note).toBe('Sealed.');
  });

  test('gives way to a line that is written anew in the entry that waits', async () => {
    const { job } = await takeOutNote(field.text);
    await fillIn('edit', { note: 'Leaks. Painted.' });
    await user.reopen(0);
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
    await fillIn('edit', { note: office });
    await user.sync();
    await user.goOffline();
    await fillIn('edit', { note });
    job.note = `${office} Call Bob.`;
    await user.sync();
    expect(job.note).toBe(both);
  });

  test.each(['PUT record', 'POST actions/edit'] as const)('stays once, though %s got no answer', async (call) => {
    const { job } = await takeOutNote();
    await fillIn('edit', { note: 'Leaks. Painted.' });
    job.note = office;
    user.server.faults.lose(call);
    await expect(user.sync()).rejects.toThrow('Network');
    await user.launch('Jobs');
    await user.perform('edit', 'J-1');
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
    job.note = 'The key is at the desk.';
    await user.sync();
    expect(job.note).toBe('The key is at the desk.\nThe pump leaks.');
  });

  test('does not take the place of what the user has written anew in a second entry, and then added to in the first', async () => {
    const { job } = await takeOutNote(field.textBlock, false, 'The seal is changed. The pump is checked.');
    await fillIn('edit', { note: 'The seal is changed. The pump was checked.' });
    await fillIn('edit', { note: 'The belt is new.' });
    await user.reopen(0);
    await user.save({ note: 'The belt is new. It is dry.' });
    job.note = 'The seal is changed.';
    await user.sync();
    expect(job.note).toEqual(expect.stringContaining('The belt is new.'));
  });

  test('stays apart from a sentence that the user corrects in a second entry', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Panted.', 'Leaks. Painted.']) await fillIn('edit', { note });
    job.note = 'Leaks. Key at desk';
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk\nPainted.');
  });

  test('stays once when the first of two entries was gone on with, and is refused at first', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Painted.', 'Leaks. Painted. Tasted.']) await fillIn('edit', { note });
    await user.reopen(0);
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
    for (const way of ways) {
      await user.launch('Jobs');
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
    const notes = ['Leaks. Panted.', 'Leaks. Painted.'].slice(-ways.length);
    for (const [index, way] of ways.entries()) {
      if (way === 'reopen') {
        await user.reopen(0);
        await user.save({ note: ((await user.record()).note as string).replace('Panted', 'Painted') });
      } else await fillIn(way, { note: notes[index]! });
      if (index > 0) continue;
      job.note = office;
      if (isLost) {
        user.server.faults.lose('PUT record');
        await expect(user.sync()).rejects.toThrow('Network');
      }
    }
    await user.sync();
    expect((job.note as string).toLowerCase()).toBe('leaks. key at desk. painted.');
  });

  test('stays beside an entry that was sent when the app ended, and is there once', async () => {
    const { job } = await takeOutNote();
    await fillIn('edit', { note: 'Leaks.\nPainted.' });
    user.device.suffer('killed afterwards', /^PUT .*record$/);
    await expect(user.sync()).rejects.toThrow();
    await user.resume();
    job.note = `${job.note as string}\nKey at desk.`;
    await user.sync();
    expect(job.note).toBe('Leaks.\nPainted.\nKey at desk.');
  });

  test.each(['edit', 'report'])('stays beside an "%s" that goes from a full storage', async (way) => {
    const { job } = await takeOutNote();
    await fillIn(way, { note: 'Leaks. Painted.' });
    job.note = office;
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
    for (const note of ['Leaks, key at desk, painted', 'Leaks, key at desk, painted, tested']) {
      await user.reopen(0);
      await user.save({ note });
    }
    await user.sync();
    expect(job.note).toBe('Leaks, key at desk, painted, tested');
  });

  test.each(['edit', 'report'])('stays in what was not asked about, or came after the question: "%s"', async (way) => {
    const job: Row = { id: 'J-1', note: before, remedy: 'None.' };
    const fields = { note: field.text('Note'), remedy: field.textBlock('Remedy') };
    const opens = (name: string) => () =>
      open(details({ name, mode: 'WRITE', fields, row: job, onSaved: close, dialog: { recordId: job.id } }));
    await takeOut(job, fields, [
      fills(rowAction('edit', 'Edit', opens('edit'))),
      fills(rowAction('report', 'Report', opens('report'))),
    ]);
    await fillIn(way, { note: 'Leaks, painted.', remedy: 'None. Seal.' });
    job.note = 'Leaks, key at desk.';
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    Object.assign(job, { note: 'Leaks, key at desk. Call Bob.', remedy: `${job.remedy as string} Ordered.` });
    await user.reopen(0);
    await user.save({ note: 'Leaks, key at desk. Painted.' });
    await user.sync();
    expect(job.note).toBe('Leaks, key at desk. Call Bob. Painted.');
    expect(job.remedy).toMatch(way === 'edit' ? 'None. Seal. Ordered.' : 'None. Ordered. Seal.');
  });

  test.each(['edit', 'report'])('stays once, though an "%s" is corrected when a report waits on it', async (way) => {
    const { job } = await takeOutNote();
    await fillIn(way, { note: 'Leaks. Panted.' });
    await fillIn('report', { note: 'Leaks. Panted. Tested.' });
    await user.reopen(0);
    await user.save({ note: 'Leaks. Painted.' });
    job.note = office;
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested.');
  });

  test('stays beside all that a later entry has corrected and added, when the first is gone on with', async () => {
    const { job } = await takeOutNote();
    for (const note of ['Leaks. Panted.', 'Leaks. Painted. Tested.']) await fillIn('edit', { note });
    await user.reopen(0);
    await user.save({ note: `${(await user.record()).note as string} Dry.` });
    job.note = office;
    await user.sync();
    expect(job.note).toBe('Leaks. Key at desk. Painted. Tested. Dry.');
  });

  async function takeOutNote(kind = field.textBlock, isInCapitals = false, note = before) {
    const job: Row = { id: 'J-1', note };
    const fields = { note: kind('Note') };
    const onSaved = () => {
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
    for (const note of ['Leeks.', 'Leeks. Painted.']) await fillIn('edit', { note });
    job.note = 'Seal ordered.';
    user.server.faults[trouble]('PUT record');
    await expect(user.sync()).rejects.toBeTruthy();
    await user.reopen(0);
    await user.save({ note: 'Leaks. Painted.' });
    await user.sync();
    expect(job.note).toBe('Seal ordered.\nLeaks. Painted.');
  },
);

test('a note that grows in two entries arrives whole, though another text was saved online since the download', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks.', remark: null, hours: null };
  const fields = { note: field.textBlock('Note'), remark: field.textBlock('Remark'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await user.logIn();
  await fillIn('edit', { remark: 'Call first.' });
  await user.goOffline();
  await fillIn('edit', { note: 'Leaks. Painted.', hours: 5 });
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
  const check = ({ hours, kind }: Row) => {
    if (hours && !kind) throw new Refusal('Choose the kind of work');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  job.note = 'Leaks, seal ordered';
  await fillIn('edit', { note: 'Leaks, painted', hours: 3, kind: repair });
  for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([
    {
      note: 'Leaks, seal ordered / Leaks, painted',
      hours: 3,
      kind: repair,
      Error: expect.stringContaining('changed online'),
    },
  ]);
  await user.reopen(0);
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
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { note: 'Leaks, painted', state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ note: 'Leaks, seal ordered', state: OPEN });
});

test('a line that was saved before "Done" arrives, though what was added to it after that is refused', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks', state: OPEN };
  const fields = { note: field.text('Note'), state: field.code('State', { choices: [OPEN, DONE] }) };
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const values of [{ note: 'Leaks, painted' }, { state: DONE }, { note: 'Leaks, painted, dry' }])
    await fillIn('edit', values);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ note: 'Leaks, painted', state: DONE });
});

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
  const check = () => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', first);
  await fillIn('edit', since);
  await user.reopen(0);
  await user.save(next);
  await user.sync();
  expect(job).toMatchObject({ ...first, ...since, ...next });
});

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
  const ofPoints = () => points.map((point) => part(point.id, kind, point, { persistentId: 'Point' }));
  const sheet = () =>
    open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: [...ofPoints(), part('End', state, job)] }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('sheet', 'Sheet', sheet))]);
  const enter = async (actionId: string, part: number, values: Parameters<FieldUser['save']>[0]) => {
    await user.launch('Jobs');
    await user.perform(actionId, 'J-1');
    user.part = part;
    await user.save(values);
  };
  await enter(story.begunIn, story.at, { state: BEGUN });
  await enter(story.since, 0, story.since === 'edit' ? { hours: 6 } : { kind: SEAL });
  await user.reopen(0);
  user.part = story.at;
  await user.save({ state: DONE });
  await user.sync();
  expect([job.state, story.since === 'edit' ? job.hours : points[0]!.kind]).toEqual([
    DONE,
    story.since === 'edit' ? 6 : SEAL,
  ]);
});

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
    expect(taken).toEqual([name === 'edit' ? OPEN : BEGUN, BEGUN]);
    expect(job).toMatchObject({ hours: 2, state: BEGUN });
  },
);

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
    const onSaved = () => ((job.isClosed = name === 'Finish'), close());
    const report = () => open(details({ name, mode: 'WRITE', fields: note, row: job, check, onSaved, dialog }));
    await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('report', name, report))]);
    await fillIn('edit', { hours: 2, note: 'Drank 200 ml.', cause: WEAR });
    await fillIn('report', { note: 'Drank 200 ml. Slept.' });
    await user.reopen(0);
    await user.save({ cause: SEAL });
    await user.sync().catch(() => undefined);
    expect(job).toMatchObject({ hours: 2, note: 'Drank 200 ml. Slept.', cause: SEAL });
  },
);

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
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toBeTruthy();
    expect(job).toMatchObject({ note: 'Hall 3, gate B', hours: 6 });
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
  await user.logIn();
  await user.openRepair('R-1');
  await user.edit({ note: 'Part ordered' });
  await user.goOffline();
  await user.openRepair('R-1');
  await user.edit({ note: 'Leaks', hours: 4 });
  await user.edit({ note: 'Leaks badly' });
  await user.reopen(0);
  await user.save({ hours: 5 });
  for (const position of [1, 0]) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.manage('alias_RemoveEditedRecord', [position]);
  }
  expect(repair).toMatchObject({ note: 'Part ordered', hours: 5 });
});

test('a date that was put off online since stays, also where the records come without formats', async () => {
  const job: Row = { id: 'J-1', due: '2026-01-05' };
  const fields = { due: field.date('Due') };
  const actions = [
    fills(rowAction('edit', 'Edit', () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job })))),
  ];
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job], actions });
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  const { fetch } = global;
  global.fetch = async (...request) => {
    const { status, text } = await fetch(...request);
    const answer = (await text()).replaceAll('"format":"date","annotations"', '"annotations"');
    return { status, text: async () => answer } as Response;
  };
  await user.logIn();
  await user.goOffline();
  await fillIn('edit', { due: '2026-01-07' });
  await user.logIn();
  await fillIn('edit', { due: '2026-01-09' });
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job.due).toBe('2026-01-09');
});

test('what was replaced before the session ended is told after the next "Sync"', async () => {
  const jobs = ['J-1', 'J-2'].map((id): Row => ({ id, hours: 0 }));
  const fields = { hours: field.integer('Hours') };
  const editor = (row: Row) => open(details({ name: 'Job', mode: 'WRITE', fields, row, onSaved: close }));
  const rowOf = ({ id }: Row) => jobs.find((job) => job.id === id)!;
  await takeOut(jobs, fields, [fills(rowAction('edit', 'Edit', (row) => editor(rowOf(row))))]);
  for (const { id } of jobs) await fillIn('edit', { hours: 5 }, id);
  for (const job of jobs) job.hours = 3;
  user.server.faults.cut('PUT record', { skip: 1 });
  await expect(user.sync()).rejects.toThrow('Network');
  await user.logIn();
  await user.goOffline();
  await user.sync();
  expect(await user.status()).toMatchObject({ 'replaced.J-1, hours': 3, 'replaced.J-2, hours': 3 });
});

describe('what was entered online since the download, and what an offline entry replaces', () => {
  const office = { pieces: 90, due: '2026-01-09', phone: '5550199' };
  const all = { 'J-1, pieces': 90, 'J-1, due': expect.anything() as unknown, 'J-1, phone': '5550199' };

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
    Object.assign(job, change);
    if (fault) {
      user.server.faults[fault]('PUT record');
      await expect(user.sync()).rejects.toBeTruthy();
    }
    await user.sync();
    expect(job).toMatchObject(entered.at(-1)![1]);
    const replaced = async () =>
      Object.fromEntries(
        Object.entries(await user.status()).flatMap(([name, value]) =>
          name.startsWith('replaced.') ? [[name.slice('replaced.'.length), value]] : [],
        ),
      );
    expect(await replaced()).toEqual(told);
    await user.goOffline();
    expect(await replaced()).toEqual({});
  });
});

test('a sentence that the user has also entered online, because it had not gone yet, stands there once', async () => {
  const job: Row = { id: 'J-1', note: 'Ate.' };
  const fields = { note: field.textBlock('Note') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { note: 'Ate. Drank 200 ml.' });
  await user.logIn();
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
    for (const [actionId, entered] of row.entries) await fillIn(actionId, entered);
    await user.reopen(0);
    const { note } = await user.record();
    await user.save({ note: `${note as string} Painted.` });
    await user.sync();
    expect(job.note).toBe(row.note);
  },
);

test('a sentence that is added with the last state of a sheet stands there once', async () => {
  const job: Row = { id: 'J-1', note: '', state: OPEN };
  const fields = { note: field.textBlock('Note'), state: field.code('State', { choices: [OPEN, DONE] }) };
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
  await user.pressEdit();
  await user.save({ note: 'Oiled. Painted.', state: DONE });
  await user.sync();
  expect(job).toMatchObject({ note: 'Oiled. Painted.', state: DONE });
});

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

test('of two entries that are asked about, the second shows the note that was put together in the first', async () => {
  const job: Row = { id: 'J-1', note: '', part: '' };
  const fields = { note: field.textBlock('Note'), part: field.text('Part') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job }));
  const actions = [fills(rowAction('edit', 'Edit', editor))];
  await takeOut(job, fields, actions);
  await fillIn('edit', { note: 'Leaks. Dirty.', part: 'Seal' });
  await fillIn('edit', { note: 'Leaks. Dirty. Painted.' });
  await user.logIn();
  await fillIn('edit', { note: 'Rusty.', part: 'Ring' });
  await user.goOffline();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save({ note: 'Leaks. Rusty. Dirty. Painted.' });
  await user.reopen(0);
  expect(await user.record()).toMatchObject({ note: 'Leaks. Rusty. Dirty. Painted.' });
});

test('what was entered beside a slip goes in the same "Sync" as the edit that corrects it', async () => {
  await user.edit({ hours: 30, note: 'Tight' });
  await user.edit({ hours: 3 });
  await user.sync();
  expect(user.data.repairs[0]).toMatchObject({ hours: 3, note: 'Tight' });
});

test('a full storage has room for all that "Sync" has to note', async () => {
  await user.edit({ note: 'Tight' });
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
  expect(user.server.openDialogs).toEqual([...before, 'RepairsForm', 'RepairForm']);
  await user.sync();
  await settle();
  expect(user.server.openDialogs).toEqual(before);
  // The id of a form that a save has ended may be that of the next one.
  expect(user.server.requests('DELETE dialogs/*').filter(({ dialog }) => !dialog)).toEqual([]);
});

test('a write that got no answer is not taken for done once another user of the device has synchronized', async () => {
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
    if (arrive || request?.method !== 'PUT' || !(address as string).endsWith('/record')) return fetch(address, request);
    arrive = () => fetch(address, request);
    return Promise.reject(new Error('Timed out'));
  };
  await expect(user.sync()).rejects.toThrow('Network');
  const release = user.server.faults.hold('PUT record/photo');
  const sync = user.sync();
  await settle();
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
  user.server.faults.refuse('POST actions/edit', 'Try later', { status: 503, times: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([
    { note: 'Old', hours: 1, Error: 'Try later' },
    { remark: 'Drained', Error: 'Try later' },
    { note: 'New', Error: WAITS },
  ]);

  await user.sync();
  const { note, hours, photo } = user.data.repairs[0]!;
  expect([note, hours, textOf(photo)]).toEqual(['New', 1, 'new']);
});

test.each([
  { way: 'a form of its own', finish: () => fillIn('finish', { result: 'Sound' }) },
  { way: '"Edit"', finish: () => fillIn('edit', { result: 'Sound' }) },
  {
    way: '"Edit" on its page',
    async finish() {
      await user.launch('Jobs');
      await user.perform('open', 'J-1');
      await user.edit({ hours: 4, result: 'Sound' });
    },
  },
])('what is corrected in a job still goes ahead of its end by $way', async ({ finish }) => {
  const jobs: Row[] = ['J-1', 'J-2'].map((id) => ({ id, hours: 0, result: '' }));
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
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobList()))];
  await user.logIn();
  await user.goOffline();
  await fillIn('edit', { hours: 3 });
  await finish();
  await fillIn('edit', { hours: 4 }, 'J-2');
  await user.reopen(0);
  await user.save({ hours: 5 });
  await user.sync();
  expect(jobs).toMatchObject([{ hours: 5, result: 'Sound' }, { hours: 4 }]);
});

/** Somebody sets out with a list of one job. */
async function takeOut(job: Row | Row[], fields: Fields, actions: Parameters<typeof list>[0]['actions']) {
  const jobs = () => list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => [job].flat(), actions });
  user = new FieldUser();
  user.server.acme.workbenches[0]!.launchers = [offlineLauncher('Jobs', () => open(jobs()))];
  await user.logIn();
  await user.goOffline();
}

async function fillIn(actionId: string, entered: Parameters<FieldUser['save']>[0], jobId = 'J-1', pictures = {}) {
  await user.launch('Jobs');
  await user.perform(actionId, jobId);
  await user.save(entered, pictures);
}

test.each([
  { request: 'GET record', skip: 0 },
  { request: 'GET dialogs/*', skip: 1 },
])('a deleted job, whose $request is refused, holds up no other', async ({ request, skip }) => {
  const jobs = ['J-1', 'J-2'].map((id): Row => ({ id, note: '' }));
  const fields = { note: field.textBlock('Note') };
  const editor = (row: Row) => open(details({ name: 'Job', mode: 'WRITE', fields, row, onSaved: close }));
  await takeOut(jobs, fields, [fills(rowAction('edit', 'Edit', editor))]);
  for (const { id } of jobs) await fillIn('edit', { note: 'Oiled' }, id);
  user.server.faults.refuse(request, 'J-1 was deleted', { skip });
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
  let stored = 0;
  const check = ({ state, hours }: Row) => {
    const isTooEarly = steps.indexOf(state as string) > stored + 1 || (stored === 0 && hours !== 0);
    if (stored === 2 || isTooEarly) throw new Refusal(`The job is ${steps[stored]}`);
  };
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
  for (let times = 0; times < 2; times++) await user.sync().catch(() => {});
  if (sentFirst) {
    expect(job).toMatchObject({ state: 'Open' });
    await user.reopen(sentFirst);
    await user.save();
    for (let times = 0; times < 2; times++) await user.sync().catch(() => {});
  }
  expect(job).toMatchObject(arrives);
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
  expect(sent.slice(2)).toEqual(['Begun', 'Dent', 'Done']);
});

const editJobAgain = async () => {
  await user.launch('Jobs');
  await user.perform('edit', 'J-1');
};

test.each([
  { way: 'the entry', openAgain: () => user.reopen(0) },
  { way: '"Edit"', openAgain: editJobAgain },
  {
    way: '"Edit" once it was removed',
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
  const editor = () => {
    if (job.state === 'Done') throw new Refusal('This job is finished');
    const check = ({ hours, cause }: Row) => {
      if (Number(hours) > 24) throw new Refusal('No day has more than 24 hours');
      if (cause === '?') throw new Refusal('This is no cause');
    };
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  };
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
  await fillIn('edit', { state: 'Begun', hours: 30 });
  await fillIn('edit', { note: 'Oiled' });
  await fillIn('edit', { cause });
  await fillIn(end, end === 'confirm' ? {} : { state: 'Done' });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  if (slip) {
    await openAgain();
    await user.save({ hours: slip });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
  }
  await openAgain();
  await user.save({ hours: 3 });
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
  await fillIn('edit', { state: code('Done', 'Done') });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(job).toMatchObject({ state: { code: 'Open' } });
});

test('hours that "Edit" has corrected are not undone by a report that has waited since before', async () => {
  const job: Row = { id: 'J-1', place: '', hours: 0 };
  const hours = { hours: field.integer('Hours') };
  const fields = { place: field.text('Place'), ...hours };
  const check = ({ place }: Row) => {
    if (place === '?') throw new Refusal('There is no such place');
  };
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
  await fillIn('edit', { hours: 7 });
  await user.reopen(0);
  await user.save({ place: 'Cellar' });
  await user.sync();
  expect(job).toMatchObject({ place: 'Cellar', hours: 7 });
});

test('a number that a report has corrected is not undone by the refused entry before it, once that may go', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30, km: 5 });
  await fillIn('report', { km: 4 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 3 });
  await user.sync();
  expect(job).toMatchObject({ hours: 3, km: 4 });
});

test('a number that is corrected in a report takes nothing out of the entry behind it', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('report', { km: 4 });
  await fillIn('edit', { km: 8 });
  await user.reopen(0);
  await user.save({ km: 5 });
  await user.sync();
  expect(job).toMatchObject({ km: 8 });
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
    await fillIn('edit', isRemoved ? { end: '17:00:00', note: 'Oiled' } : { end: '17:00:00' });
    await user.sync();
    expect(job).toMatchObject({ state: 'Done', end: '17:00:00', note: 'Oiled' });
  },
);

/** A job that nobody can change once it is closed, by "Edit" or by a form of its own. */
async function takeOutJobWithParts() {
  const job: Row = { id: 'J-1', state: OPEN, cause: null, hours: 0, km: 0 };
  const parts: Row[] = [];
  const check = ({ hours, pieces, km }: Row) => {
    if ((job.state as typeof DONE).code === DONE.code) throw new Refusal('This job is finished');
    if (Number(hours) > 24 || Number(pieces) > 99 || Number(km) > 999) throw new Refusal('Too many');
  };
  const state = { state: field.code('State', { choices: [OPEN, DONE] }) };
  const cause = field.code('Cause', { choices: [WEAR, SEAL] });
  const fields = { ...state, cause, hours: field.integer('Hours'), km: field.integer('Kilometres') };
  const editor = (name: string, shown: Fields) => () =>
    open(details({ name, mode: 'WRITE', fields: shown, row: job, check, onSaved: close }));
  const part = () => {
    const shown = { pieces: field.integer('Pieces'), kind: field.code('Kind', { choices: [SEAL, VALVE] }) };
    const row = { id: 'null', pieces: null, kind: null };
    return open(
      details({ name: 'Part', mode: 'WRITE', fields: shown, row, check, onSaved: (one) => void parts.push(one) }),
    );
  };
  const signature = () => {
    const name = { name: field.signature('Name') };
    const onSaved = () => ((job.state = DONE), close());
    return open(details({ name: 'Signature', mode: 'WRITE', fields: name, row: { id: 'null', name: null }, onSaved }));
  };
  const comment = () => {
    const row = { id: 'null', text: null };
    return open(details({ name: 'Comment', mode: 'WRITE', fields: { text: field.text('Text') }, row, onSaved: close }));
  };
  const inspection = () => {
    const row = { id: 'I-1', cause: null, km: null };
    const onSaved = (one: Row) => (Object.assign(job, one, { id: job.id }), close());
    const shown = { cause, km: field.integer('Kilometres') };
    return open(details({ name: 'Inspection', mode: 'WRITE', fields: shown, row, check, onSaved }));
  };
  const page = () => {
    const barActions = [fills(action('addPart', 'Add Part', part))];
    return open(details({ name: 'JobPage', fields, row: job, barActions }));
  };
  await takeOut(job, fields, [
    shows(rowAction('open', 'Open', page)),
    fills(rowAction('edit', 'Edit', editor('Job', fields))),
    fills(rowAction('finish', 'Finish', editor('Finish', state))),
    fills(rowAction('report', 'Report', editor('Report', { cause, km: field.integer('Kilometres') }))),
    fills(rowAction('inspect', 'Inspect', inspection)),
    fills(rowAction('addPart', 'Add Part', part)),
    fills(rowAction('comment', 'Comment', comment)),
    fills(rowAction('sign', 'Sign', signature)),
  ]);
  return { job, parts };
}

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
  const { action = 'edit', end = 'finish', isSynced = true, isEndSavedAgain, isRemovedLast, isOnPage } = story;
  const { wrong, right, isSyncedAgain, isCommented } = story;
  const { job, parts } = await takeOutJobWithParts();
  await fillIn(action, wrong);
  await fillIn(end, { state: DONE });
  if (isCommented) await fillIn('comment', { text: 'The key is under the mat' });
  if (isSynced) await expect(user.sync()).rejects.toMatchObject(FAILED);
  if (isRemovedLast) await fillIn(action, right);
  if (isSyncedAgain) await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (isEndSavedAgain) {
    await user.reopen(0);
    await user.save({ state: DONE });
  }
  if (isOnPage) {
    await user.launch('Jobs');
    await user.perform('open', 'J-1');
    await user.perform(action);
    await user.save(right);
  } else if (!isRemovedLast) await fillIn(action, right);
  await user.sync();
  expect([job.state, action === 'addPart' ? parts[0] : job]).toMatchObject([DONE, right]);
});

test('a part that is removed and made anew goes ahead of the end of its job also after one for another job', async () => {
  const jobs: Row[] = [{ id: 'J-1' }, { id: 'J-2' }];
  const finished = new Set<Row>();
  const booked: unknown[] = [];
  const part = (job: Row) => {
    const check = ({ pieces }: Row) => {
      if (finished.has(job)) throw new Refusal('This job is finished');
      booked.push([job.id, pieces]);
    };
    const fields = { pieces: field.integer('Pieces') };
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

test.each([
  { what: '"Finish"', end: 'finish', since: { cause: WEAR } },
  { what: 'state', end: 'edit', since: { hours: 3 } },
  { what: 'state', end: 'edit', since: { cause: WEAR } },
  { what: 'state', end: 'edit', since: { cause: WEAR }, action: 'report' },
  { what: 'signature', end: 'sign', since: { hours: 3 } },
])('a $what that is removed and made anew goes behind what was entered since: $since', async (story) => {
  const { end, since, action = 'edit' } = story;
  const { job } = await takeOutJobWithParts();
  const finish = () => (end === 'sign' ? fillIn(end, {}, 'J-1', { name: 'Ann' }) : fillIn(end, { state: DONE }));
  await finish();
  await fillIn(action, since);
  await user.manage('alias_RemoveEditedRecord', [0]);
  await finish();
  await user.sync();
  expect(job).toMatchObject({ state: DONE, ...since });
});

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
  await fillIn('addPart', { pieces: 10 });
  if (right) {
    await user.reopen(0);
    await user.save(right);
  } else await user.manage('alias_RemoveEditedRecord', [0]);
  await user.sync();
  expect([job, parts]).toMatchObject([{ ...right, state: DONE }, [{ pieces: 10 }]]);
});

test('a state that is entered since a refusal goes behind what is corrected, and behind what has waited for that', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { hours: 30 });
  await fillIn('report', { cause: WEAR });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 3 });
  await fillIn('edit', { state: DONE });
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 3, cause: WEAR });
});

test('hours that come with a corrected note, and need the begin of their job, are sent once the user lets that go first', async () => {
  const job: Row = { id: 'J-1', state: OPEN, note: '', hours: 0 };
  const fields = {
    state: field.code('State', { choices: [OPEN, DONE] }),
    note: field.textBlock('Note'),
    hours: field.integer('Hours'),
  };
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

test('a begin that is added to the hours which were refused without it leaves "Done" behind it', async () => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0 };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), hours: field.integer('Hours') };
  const check = ({ state }: Row) => {
    if (job.state === OPEN && (state as typeof OPEN).code !== BEGUN.code) throw new Refusal('Begin first');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 3 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ state: BEGUN });
  await user.sync();
  expect(job).toMatchObject({ state: DONE, hours: 3 });
});

test('a state that is set together with the corrected hours takes the place of the "Done" behind them', async () => {
  const job: Row = { id: 'J-1', state: OPEN, hours: 0 };
  const fields = { state: field.code('State', { choices: [OPEN, BEGUN, DONE] }), hours: field.integer('Hours') };
  const check = ({ hours }: Row) => {
    if (Number(hours) > 24) throw new Refusal('At most 24 hours');
  };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { hours: 30 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 3, state: BEGUN });
  await user.sync();
  expect(job).toMatchObject({ state: BEGUN, hours: 3 });
});

test('a cause that is entered anew beside a state goes with it, and both tell why they were refused', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { cause: WEAR });
  await fillIn('edit', { state: DONE, hours: 30 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { cause: SEAL });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect((await user.queuedEdits()).map((edit) => edit.Error)).toEqual(['Too many ', 'Too many ']);
  await user.reopen(1);
  await user.save({ hours: 3 });
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: SEAL, hours: 3 }]);
});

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
  expect([job, textOf(job.sign) ?? undefined]).toMatchObject([
    { state: DONE, hours: 3, ...story.since },
    story.signed?.sign,
  ]);
});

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
  if (isAsked) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(1);
    await user.save();
  }
  await user.sync();
  expect([job, textOf(job.sign) ?? undefined]).toMatchObject([{ ...anew, ...since }, signed?.sign]);
});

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
  const asked = { Error: expect.stringMatching(/^This or another change may close the record\./) };
  expect(await user.queuedEdits()).toMatchObject([asked, asked]);
  await user.reopen(0);
  await user.save();
  // Whoever still read it there would open the other one, too, and so send that last.
  expect(await user.queuedEdits()).toMatchObject([{ Error: '' }, { Error: '' }]);
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, cause: WEAR }]);
});

test.each([
  { way: 'edit', values: { cause: SEAL }, isAsked: false },
  { way: 'report', values: { cause: SEAL, km: 5 }, isAsked: true },
  { way: 'edit', values: { hours: 3 }, isAsked: false },
  // This may be the end as well.
  { way: 'edit', before: { cause: WEAR }, values: { cause: SEAL }, isAsked: true },
] as const)('what was entered since the end of a job was refused is not closed out by it: %j', async (row) => {
  const { job } = await takeOutJobWithParts();
  if ('before' in row) {
    await fillIn('edit', row.before);
    await user.sync();
    await user.goOffline();
  }
  await fillIn('edit', { state: DONE, hours: 2 });
  user.server.faults.refuse('PUT record', 'Enter the way first');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { km: 4 });
  await fillIn(row.way, row.values);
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
  await fillIn('edit', { cause: WEAR });
  await user.sync();
  await user.goOffline();
  await fillIn(one.way, one.values, 'J-1', one.pictures);
  user.server.faults.refuse('PUT record', 'Enter the hours first');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { hours: 3 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([await user.queuedEdits(), job]).toMatchObject([[{}, { state: DONE }], { state: OPEN, hours: 3 }]);
});

test.each([
  { what: 'an end that the user has sent all the same', way: 'edit', values: { state: DONE }, isSentAllTheSame: true },
  { what: 'a form of its own that is filled in since', way: 'report', values: { cause: SEAL, km: 4 } },
])('what was refused for a moment goes ahead of $what', async ({ way, values, isSentAllTheSame }) => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: BEGUN, hours: 3 });
  if (isSentAllTheSame) await fillIn(way, values);
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  if (isSentAllTheSame) {
    await user.reopen(1);
    await user.save();
  } else await fillIn(way, values);
  await user.sync();
  const [first] = user.server.requests('PUT record').slice(-2);
  expect([first?.body, job]).toMatchObject([{ properties: [{ value: BEGUN }, {}] }, { hours: 3, ...values }]);
});

test('hours that were forgotten arrive, though the refused end of the job is put right after them', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: DONE });
  user.server.faults.refuse('PUT record', 'Enter a cause');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { hours: 3 });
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
  await fillIn('report', { km: 5 });
  await user.sync();
  expect(job).toMatchObject({ cause: SEAL, km: 5 });
});

test.each([
  { what: 'hours', wrong: { state: BEGUN, hours: 30 }, right: { hours: 3 } },
  { what: 'a cause', wrong: { state: BEGUN, hours: 3, cause: SEAL }, right: { cause: WEAR } },
])('whoever corrects $what after the end of the job has not said that this goes last', async ({ wrong, right }) => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', wrong);
  user.server.faults.refuse('PUT record', 'Too many');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await fillIn('edit', { km: 4 });
  await fillIn('edit', { state: DONE });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const reason = { Error: expect.stringMatching(/^Too many\. This or another change may close the record\./) };
  expect(await user.queuedEdits()).toMatchObject([reason, { state: DONE }]);
  await user.reopen(0);
  await user.save(right);
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, km: 4, ...right }]);
});

test('whoever enters the begin of a job anew, and then says that its end goes last, ends it with the corrected cause', async () => {
  const { job } = await takeOutJobWithParts();
  await fillIn('edit', { state: BEGUN, hours: 2 });
  await fillIn('report', { km: 5 });
  await fillIn('edit', { state: DONE, cause: WEAR });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('edit', { state: BEGUN, hours: 3, cause: SEAL });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  const edits = await user.queuedEdits();
  await user.reopen(edits.findIndex(({ state }) => JSON.stringify(state) === JSON.stringify(DONE)));
  await user.save();
  await user.sync();
  expect([await user.queuedEdits(), job]).toMatchObject([[], { state: DONE, hours: 3, cause: SEAL }]);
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
    const check = () => {
      if (job.remark) throw new Refusal('This job is finished');
    };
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
    if (given.isSavedAgain) {
      await user.reopen(0);
      await user.save();
    }
    await user.sync();
    expect(job).toMatchObject({ remark: 'Tight', ...Object.assign({}, ...given.entered) });
  },
);

test.each(['POST actions/edit', 'PUT record'] as const)(
  'nobody is asked what closes the job because the server was in trouble: %s',
  async (request) => {
    const { job } = await takeOutJobWithParts();
    await fillIn('edit', { hours: 3 });
    await fillIn('edit', { state: BEGUN });
    user.server.faults.refuse(request, 'Bad gateway', { status: 502 });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(await user.queuedEdits()).toMatchObject([{ hours: 3 }, { state: BEGUN, Error: WAITS }]);
    await fillIn('report', { cause: WEAR });
    await user.sync();
    expect([await user.queuedEdits(), job]).toMatchObject([[], { hours: 3, state: BEGUN, cause: WEAR }]);
  },
);

test('all that may close the job say so, also where the line breaks between them', async () => {
  await takeOutJobWithParts();
  await fillIn('sign', {}, 'J-1', { name: 'An' });
  await fillIn('edit', { state: DONE });
  await user.manage('alias_RemoveEditedRecord', [0]);
  await fillIn('comment', { text: 'Call first' });
  await fillIn('sign', {}, 'J-1', { name: 'Ann' });
  user.server.faults.cut('PUT record');
  await expect(user.sync()).rejects.toBeDefined();
  const asked = { Error: expect.stringMatching(/^This or another change may close the record\./) };
  expect(await user.queuedEdits()).toMatchObject([asked, { text: 'Call first' }, asked]);
});

test.each([{ isRemovedLast: false }, { isRemovedLast: true }])(
  'a tick in place of a wrong one is not sent behind a "Finish" with a text unasked: %j',
  async ({ isRemovedLast }) => {
    const job: Row = { id: 'J-1', isPaid: false, isTested: false, summary: null };
    const check = () => {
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
    expect(job).toMatchObject({ isPaid: false, isTested: true, summary: 'Runs again' });
  },
);

test.each([
  { what: 'with one that was missing', wrong: { cause: WEAR }, right: { cause: WEAR, priority: SEAL } },
  { what: 'in another field', wrong: { cause: WEAR }, right: { priority: SEAL } },
])('a coded value that is picked anew $what is not sent behind the "Finish" unasked', async ({ wrong, right }) => {
  const job: Row = { id: 'J-1', cause: VALVE, priority: VALVE };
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

const TICKED = ['edit', { isTested: true }] as const;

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
    for (const step of steps)
      await (step === 'remove' ? user.manage('alias_RemoveEditedRecord', [0]) : fillIn(step[0], step[1]));
    await user.sync();
    expect(job).toMatchObject({ state: DONE, isPaid: false, isTested: true, km: 4 });
  },
);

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
  await fillIn('edit', { ...entered, ...wrong, hours: 7 });
  await fillIn('finish', { summary: 'Runs again', ...finish });
  if (wrong) await fillIn('edit', { ...entered, hours: 5 });
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (!wrong) await fillIn('edit', { ...entered, hours: 5 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save();
  await user.sync();
  expect(job).toMatchObject({ ...entered, hours: 5, summary: 'Runs again', ...finish });
});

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
    const enter = ([actionId, entered, name]: Step) => fillIn(actionId, entered, 'J-1', name ? { name } : {});
    for (const step of steps) await enter(step);
    await user.manage('alias_RemoveEditedRecord', [place]);
    if (anew) await enter(anew);
    if (last !== undefined) {
      await expect(user.sync()).rejects.toMatchObject(FAILED);
      await user.reopen(last);
      await user.save();
    }
    await user.sync();
    const signed = [...steps, anew].findLast((step) => step?.[2])?.[2];
    expect([job, textOf(job.name) ?? undefined]).toMatchObject([arrives, signed]);
  },
);

type Step = [actionId: string, entered: Parameters<FieldUser['save']>[0], name?: string];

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
  const edit = (name: string, fields: Fields) =>
    fills(
      rowAction('edit', 'Edit', (row) => open(details({ name, mode: 'WRITE', fields, row, check, onSaved: close }))),
    );
  const actions = [edit('Task', cause)];
  const taskList = () => list({ name: 'Tasks', fields: cause, offlineMode: 'IMPLICIT', rows: () => tasks, actions });
  const page = () => open(form({ name: 'JobPage', dialog: { recordId: 'J-1' }, children: [taskList()] }));
  await takeOut(job, state, [edit('Job', state), shows(rowAction('open', 'Open', page))]);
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
  expect([job, ...tasks]).toMatchObject([{ state: DONE }, { cause: SEAL }, { cause: null }]);
});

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
    for (const values of [{ hours: 3 }, { state: DONE }]) await user.edit(values);
    expect(await user.record()).toMatchObject({ state: DONE, hours: 3 });
    await user.sync();
    expect([sheet, points[0]]).toMatchObject([{ state: DONE, hours: 3 }, { reading: 5 }]);
  },
);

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
  if (isLate) {
    await user.reopen(0);
    await user.save({ day: '2026-01-05' });
  }
  await user.sync();
  expect(sheet).toMatchObject({ state: DONE, day: '2026-01-05' });
});

test.each(['edit', 'inspect'])('a number corrected with the state of its sheet is not refused, by "%s"', async (id) => {
  const sheet: Row = { id: 'S-1', state: OPEN, hours: null, note: null };
  const point: Row = { id: 'P-1', reading: null };
  const fields = {
    state: field.code('State', { choices: [OPEN, DONE] }),
    hours: field.integer('Hours'),
    note: field.text('Note'),
  };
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

test('what begins a sheet stays ahead of its points when its end is saved in the same part, in a form of its own', async () => {
  const sheet: Row = { id: 'S-1', state: OPEN, hours: null };
  const point: Row = { id: 'P-1', reading: null };
  const check = ({ hours, reading }: Row) => {
    if (Number(hours) > 24) throw new Refusal('Too many');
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
  expect([sheet, point]).toMatchObject([{ state: BEGUN }, { reading: 5 }]);
  await user.reopen(0);
  expect(user.editor.viewMode).toBe('WRITE');
  await user.save({ hours: 3 });
  await user.sync();
  expect(sheet).toMatchObject({ state: DONE, hours: 3 });
});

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
    children.splice(headAt, 0, head);
    const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: formRecordId } }));
    await takeOut(job, {}, [fills(rowAction(actionId, 'Open', editor))]);
    await user.launch('Jobs');
    await user.perform(actionId, job.id);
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
    expect([sheet, ...points]).toMatchObject([
      { ...first, ...last },
      { ...ofPoint, ...late },
      ...others.map(() => ofPoint),
    ]);
  },
);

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
  await (isOpenedAgain ? fillIn(action, end) : user.edit(end));
  await user.manage('alias_RemoveEditedRecord', [0]);
  if (isEndRemoved) await user.manage('alias_RemoveEditedRecord', [1]);
  if (anew) await fillIn(action, anew);
  if (isAsked) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await user.reopen(1);
    await user.save();
  }
  await user.sync();
  expect([head, point]).toMatchObject([{ hours: null, ...anew, ...end }, { result: DONE }]);
});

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

test.each([{ isGood: true }, { result: DONE }])(
  'a forgotten point goes ahead of the refused end: %j',
  async (entered) => {
    const head: Row = { id: 'J-1', state: OPEN };
    const points: Row[] = ['P-1', 'P-2'].map((id) => ({ id, isGood: null, result: OPEN }));
    const isDone = () => (head.state as typeof DONE).code === DONE.code;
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
    const children = [
      part('Head', { state: field.code('State', { choices }) }, head, checkHead),
      ...points.map((point) => part('Point', ofPoint, point, checkPoint)),
    ];
    const editor = () => open(form({ name: 'Sheet', children, dialog: { recordId: 'J-1' } }));
    await takeOut({ id: 'J-1' }, {}, [fills(rowAction('edit', 'Edit', editor))]);
    const fillInPart = async (position: number, values: Parameters<FieldUser['save']>[0]) => {
      await user.launch('Jobs');
      await user.perform('edit', 'J-1');
      user.part = position;
      await user.save(values);
    };
    await fillInPart(1, entered);
    await fillInPart(0, { state: DONE });
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    await fillInPart(2, entered);
    await user.sync();
    expect([head, ...points]).toMatchObject([{ state: DONE }, entered, entered]);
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
    const isDone = ({ state }: Row) => (state as typeof DONE | undefined)?.code === DONE.code;
    const check = (row: Row) => {
      if (isDone(job)) throw new Refusal('This job is finished');
      if (Number(row.amount) > 24) throw new Refusal('Too much');
      if (isDone(row) && !row.note) throw new Refusal('Add a note first');
    };
    const amount = field.integer('Amount');
    const fields = { state: field.code('State', { choices: [OPEN, DONE] }), note: field.textBlock('Note'), amount };
    const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, check, onSaved: close }));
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
    expect([job, ...parts].at(-1)).toMatchObject({ amount: 3 });
  },
);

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
    const signature = () => {
      const row = isOwnRecord ? { id: 'null', name: null } : round;
      const fields = { name: field.signature('Name') };
      const onSaved = () => ((round.state = 'Signed'), close());
      return open(details({ name: 'Signature', mode: 'WRITE', fields, row, onSaved }));
    };
    const editor = () =>
      open(details({ name: 'Point', mode: 'WRITE', fields: reading, row: point, check, onSaved: close }));
    const sign = fills(action('sign', 'Sign', signature));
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
    const isClosed = () => report.name !== null || report.ready === true;
    const hours = { hours: field.integer('Hours') };
    const end = { name: field.signature('Name'), ready: field.boolean('Ready'), text: field.text('Text') };
    const check = (row: Row) => {
      if (isClosed()) throw new Refusal('This job is closed');
      if (Number(row.hours) > 24) throw new Refusal('No day has more than 24 hours');
    };
    const editor = (name: string, fields: Fields, row: Row) =>
      details({ name, mode: 'WRITE', fields, row, check, onSaved: close, dialog: { recordId: row.id } });
    const reportForm = () =>
      form({ name: 'ReportForm', dialog: { recordId: formRecordId }, children: [editor('Report', end, report)] });
    await takeOut(job, hours, [
      fills(rowAction('edit', 'Edit', () => open(editor('Job', hours, job)))),
      fills(rowAction('report', 'Report', () => open(reportForm()))),
    ]);
    await fillIn('edit', { hours: 30 });
    await fillIn('report', values ?? {}, 'J-1', pictures);
    await expect(user.sync()).rejects.toMatchObject(FAILED);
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
    const pointParts = () => points.map((point) => part('Point', { reading: field.integer('Reading') }, point));
    const signature = () =>
      isOwnRecord
        ? {
            ...part('Signature', { name: field.signature('Name') }, { id: 'null', name: null }),
            onSaved: () => void (sheet.state = 'Signed'),
          }
        : part('Signature', { state: field.text('State') }, sheet);
    const sign = fills(action('sign', 'Sign', () => open({ ...signature(), onSaved: close })));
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
    if (again) await user.launch(again);
    user.part = 2;
    if (actionId) await user.perform(actionId);
    await (isOwnRecord ? user.save({}, { name: 'Ann' }) : user.save({ state: 'Signed' }));
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(await user.queuedEdits()).toMatchObject([
      { Error: 'The scale ends at 100 ' },
      { Error: 'The scale ends at 100 ' },
      { Error: WAITS },
    ]);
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
  const job: Row = { id: 'J-1', hours: 0 };
  const tank: Row = { id: 'P-1', level: 0 };
  const end: Row = { id: 'S-1', ready: false };
  const check = ({ level }: Row) => {
    if (end.ready) throw new Refusal('This sheet is closed');
    if (Number(level) > 100) throw new Refusal('The scale ends at 100');
  };
  const level = { level: field.integer('Level') };
  const part = (name: string, fields: Fields, row: Row) =>
    details({ name, mode: 'WRITE', fields, row, check, dialog: { recordId: row.id } });
  const children = () => [part('Tank', level, tank), part('End', { ready: field.boolean('Ready') }, end)];
  const sheet = () => open(form({ name: 'Sheet', dialog: { recordId: 'J-1' }, children: children() }));
  const fields = { hours: field.integer('Hours') };
  const barActions = [fills(action('sheet', 'Sheet', sheet))];
  const head = () => details({ name: 'Job', fields, row: job, barActions });
  const edit = fills(rowAction('edit', 'Edit', () => open(part('TankEditor', level, tank))));
  const tanks = () =>
    list({ name: 'Tanks', fields: level, offlineMode: 'IMPLICIT', rows: () => [tank], actions: [edit] });
  const page = () => open(form({ name: 'JobPage', dialog: { recordId: 'J-1' }, children: [head(), tanks()] }));
  await takeOut(job, fields, [shows(rowAction('open', 'Open', page)), fills(rowAction('sheet', 'Sheet', sheet))]);
  return { tank, end };
}

test.each(['in its sheet, opened again', 'in the list of its job'])(
  'a point that was refused for the moment does not undo what was entered for it since %s',
  async (place) => {
    const { tank } = await takeOutSheet();
    await fillIn('sheet', { level: 20 });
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
    await expect(user.sync()).rejects.toBeDefined();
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
  await fillIn('edit', { hours: 6 });
  user.server.faults.refuse('PUT record', 'A colleague has opened this job');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.sync();
  expect(job).toMatchObject({ state: 'Done', hours: 6 });
});

test.each([
  { story: 'has arrived unanswered', fail: () => user.server.faults.lose('PUT record') },
  {
    story: 'leads on to a form, so that only a read could tell whether it has arrived,',
    fail: () => user.server.faults.refuse('GET dialogs/*', 'Bad gateway', { status: 502, skip: 2 }),
  },
])('a job whose end $story and which is refused since is told as one that may be there', async ({ fail }) => {
  const job: Row = { id: 'J-1', state: 'Open' };
  const fields = { state: field.text('State') };
  const editor = () => {
    if (job.state === 'Done') throw new Refusal('This job is finished.');
    return open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: () => open(jobs()) }));
  };
  const actions = [fills(rowAction('edit', 'Edit', editor))];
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
  for (const _ of ['once', 'twice']) {
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(await user.queuedEdits()).toMatchObject([
      { Error: expect.stringMatching(/^This job is finished\. An earlier try may have arrived/) },
    ]);
  }
});

test('a refused signature of one job holds back no other', async () => {
  const jobs: Row[] = ['J-1', 'J-2'].map((id) => ({ id, state: 'Open' }));
  const fields = { state: field.text('State') };
  const signature = (job: Row) => {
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
  const part = (name: string, fields: Fields, row: Row, more = {}) =>
    details({ name, mode: 'WRITE', fields, row, onSaved: close, ...more });
  const data = details({ name: 'Job', fields: { id: field.text('Job', { isReadOnly: true }) }, row: job });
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
  user.part = 1;
  await user.save();
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([await user.queuedEdits(), job]).toMatchObject([[{}, {}], { hours: 3, isFinished: false }]);
});

test('a job is not closed with hours of its own while the hours booked on it are refused', async () => {
  const job: Row = { id: 'J-1', state: 'Open', hours: 0 };
  const bookings: Row[] = [];
  const fields = { state: field.text('State'), hours: field.integer('Hours') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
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
    const dialog = { recordId: undefined };
    const child = details({ name: 'Booking', mode: 'WRITE', fields, row, check, onSaved, dialog });
    return open(form({ name: 'Bookings', dialog: { recordId: 'null' }, children: [child] }));
  };
  await takeOut({ id: 'J-1', hours: 0 }, { hours: fields.hours }, [fills(rowAction('book', 'Book', booking))]);
  await fillIn('book', { hours: 80 });
  await fillIn('book', { kind: VALVE, hours: 2 });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
  await user.save({ hours: 8 });
  await user.sync();
  expect(bookings).toMatchObject([{ hours: 8 }, { kind: VALVE, hours: 2 }]);
});

test('a "Sync" that the next login overtakes ends with the edit under way, and leaves that login alone', async () => {
  const release = user.server.faults.hold('PUT record');
  const sync = user.sync();
  await settle();
  await user.logIn();
  await user.pick('R-2');
  user.events.length = 0;
  release();
  await expect(sync).rejects.toMatchObject(FAILED);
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
  await expect(sync).rejects.toMatchObject(FAILED);
  expect([findings(), await user.queuedEdits()]).toEqual([['Rust', 'Leak'], [{ text: 'Dent', Error: '' }]]);

  release = user.server.faults.hold('GET sessions/*');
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
    if (!name.endsWith('delegatestate')) return Map.prototype.set.call(stored, name, text);
    set.mockRestore();
    const queue = JSON.parse(stored.get(key)!);
    const other = structuredClone(queue.records[1]);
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
  Object.assign(launcher, { ...user.server.acme.workbenches[0]!.launchers[0], id: launcher.id });
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect(await user.queuedEdits()).toEqual([
    { text: 'Dent', Error: 'The server no longer opens this form for writing.' },
  ]);
});

test.each(['has room', 'is full'])(
  '"Clear Downloads" leaves only the offline login, where the storage %s',
  async (room) => {
    user.device.stored.set('copy.ann.acme.of-a-killed-download.record', '{}');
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

    user.server.faults.isOffline = true;
    await user.sync();
    expect(await user.status()).toMatchObject({ online: true });
  },
);

test('a report that was refused asks before it puts its older number over that of the next one', async () => {
  const { job } = await takeOutJobWithParts();
  for (const km of [10, 20]) await fillIn('report', { km });
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(1);
  await user.save();
  user.server.faults.refuse('PUT record', 'Locked');
  for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
  expect([await user.queuedEdits(), job]).toMatchObject([
    [{ km: 10, Error: expect.stringContaining('changed online') }],
    { km: 20 },
  ]);
});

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

describe('a line of text to which the office has added', () => {
  const ASKED = expect.stringContaining('changed online') as unknown;

  test.each([
    { before: 'Pump leeks', entered: ['Pump leaks'], now: 'Pump leeks, key at desk' },
    { before: '', entered: ['Leaks', 'Valve is dry'], now: 'Key at desk' },
    { before: 'Dry. Seal', entered: ['Dry. Seal worn'], now: 'Dry. Seal ordered' },
  ])('stays until the user has put both together: "$now" and $entered', async ({ before, entered, now }) => {
    const { job } = await takeOutLine(before);
    for (const line of entered) await fillIn('edit', { line });
    job.line = now;
    for (const _ of ['once', 'twice']) await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job.line).toBe(now);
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
    await user.save({ line: 'Leaks, painted, dry, shut' });
    job.line = 'Leaks, key at desk';
    await expect(user.sync()).rejects.toMatchObject(FAILED);
    expect(job.state).toBe(OPEN);
  });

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
    await user.save({ line: shown && word !== 'Leaks' ? `${shown}, ${word}` : word });
    if (word !== 'painted') await user.sync();
    if (word === 'Leaks') await user.goOffline();
  }
  expect(job.line).toBe('Leaks, painted, dry');
});

test('what others have added to a note is there once after the server has refused it at first', async () => {
  const job: Row = { id: 'J-1', note: 'Leaks. Dry.' };
  const fields = { note: field.textBlock('Note') };
  const editor = () => open(details({ name: 'Job', mode: 'WRITE', fields, row: job, onSaved: close }));
  await takeOut(job, fields, [fills(rowAction('edit', 'Edit', editor))]);
  await fillIn('edit', { note: 'Oiled. Leaks. Dry.' });
  job.note = 'Leaks. Wet. Key at desk.';
  user.server.faults.refuse('PUT record', 'Locked');
  await expect(user.sync()).rejects.toMatchObject(FAILED);
  await user.reopen(0);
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
  expect((await user.record()).line).toBe('Pump leaks, seal ordered');
});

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
