/*
 * Pins down, against a scripted server, which of a user's unsaved edits an editor dialog keeps,
 * sends, gives up or names as lost. A typical test reads a record, enters values, sends them by a
 * save, an action or side effects, and then reads again; that last read tells what became of the
 * edits. The outcome shows in the buffer, in its list of edits and in what takeLostEdits hands
 * over. Most tests use answered, which answers the request of one call; nextRequest leaves a
 * request open, so that a test can answer it late, out of order or cut it off. A model that is
 * opened later takes over the edits through continueFrom, which has to come before the read that
 * judges them.
 */
import { DefaultModelUtil, Dialog, DialogProxyTools, type EditorDialog, LargeProperty, type SearchDialog } from '@/sdk';
import { tag, valuesOf, wireRecord, wireRecordDef } from '@test/fixtures/wireRecords';
import { scriptedDialog } from '@test/server/scriptedDialog';
import { settle } from '@test/time/settle';

/**
 * The base form that the tests spread and vary. The mix of properties matters: total cannot be
 * written, so it may be shown but must stay out of what is sent, while weight, due and photo each
 * need a conversion between what is entered and what goes over the wire.
 */
const details = {
  type: tag('EditorDialog'),
  id: 'd1',
  viewMode: 'WRITE',
  view: { type: tag('Details'), id: 'v1' },
  recordDef: wireRecordDef({
    name: {},
    city: {},
    total: { format: 'decimal', writeAllowed: false },
    weight: { format: 'decimal' },
    due: { format: 'date' },
    photo: { format: 'byte' },
  }),
};
/**
 * Stands for a photo whose content exists on the server but has not been loaded: the value is
 * null, and hasMore says that there is something to fetch. A property without a photo is plain
 * null instead, and several tests depend on that difference.
 */
const unreadPhoto = { type: tag('LargeProperty'), value: null, hasMore: true };
/**
 * The state of record 7 before anyone touches it. Expectations lean on these values throughout:
 * city "Oslo" in a later read means that the server still has its old value, and name "Pump" that
 * no edit of the name has arrived.
 */
const stored = { name: 'Pump', city: 'Oslo', total: 1, weight: 2, due: '2024-04-03', photo: unreadPhoto };
/**
 * The answer that ends the editing: the same dialog comes back in READ mode. An answer that leaves
 * the dialog in WRITE mode, such as a redirection, does not prove that the edits are stored for
 * good.
 */
const savedAnswer = { ...details, viewMode: 'READ', refreshNeeded: true };
const nullRedirection = { type: tag('NullRedirection'), id: 'r1' };
/**
 * Builds the answer to side effects for record 7. It holds just the given values, so a property
 * that is left out is one about which the server says nothing.
 */
const effects = (values: Record<string, unknown>) => ({
  type: tag('SideEffectsResponse'),
  record: wireRecord('7', values),
});
/**
 * Reads the buffer, that is the server's values with the edits laid over them, and not the record
 * as last read. A check of this alone can't tell an edit from an equal server value, which is why
 * many tests look at buffer.edits as well.
 */
const shown = (dialog: EditorDialog) => valuesOf(dialog.buffer.toJSON());

/**
 * Opens a dialog that has already been read once, so the buffer starts from the stored values.
 * Tests about new records, other definitions or a first read call scriptedDialog themselves.
 */
async function openEditor() {
  const scripted = scriptedDialog<EditorDialog>(details);
  await scripted.answered(scripted.dialog.read(), wireRecord('7', stored));
  return scripted;
}

test('a save sends only the edits, each in the type of its property', async () => {
  const { dialog, answered } = await openEditor();
  // The decimal comma is on purpose: the text "1,5" has to go out as the number 1.5.
  dialog.setPropertyValue('weight', '1,5');
  // Month 11 is December, and the time is local. The day has to be taken from the local calendar:
  // at 23:30 a conversion to UTC would give 1 January 2025 in a zone west of Greenwich.
  dialog.setPropertyValue('due', new Date(2024, 11, 31, 23, 30));
  const { call, body, result } = await answered(dialog.write(), savedAnswer);

  expect([call, body.id]).toEqual(['PUT record', '7']);
  expect(body.properties?.map(({ value }) => value)).toEqual([1.5, '2024-12-31']);
  // The model that the save returns has no edits left, yet shows the saved weight of 1.5 before
  // any further read, although the answer asks for a refresh.
  expect(result).toMatchObject({ isReadMode: true, isRefreshNeeded: true, buffer: { edits: [] } });
  expect(shown(result as EditorDialog)).toMatchObject({ name: 'Pump', weight: 1.5 });
});

test('a value that the server offers has the type of its property', async () => {
  // This definition names the type by propertyType and has no format, so the conversion must work
  // from either. The text "1.500" becomes 1.5, and the number 2 passes unchanged.
  const recordDef = wireRecordDef({ weight: { propertyType: 'decimal' } });
  const { dialog, answered } = scriptedDialog<EditorDialog>({ ...details, recordDef });
  const { result } = await answered(dialog.getAvailableValues('weight'), { arrayResult: ['1.500', 2] });
  expect(result).toEqual([1.5, 2]);
});

test('edits outlast a read, a refused save, a failed cancel and a new model, and end with a cancel', async () => {
  const { dialog, answered } = await openEditor();
  dialog.setPropertyValue('name', 'Valve');
  // The city was not edited, so the newer value of the server comes through, while the edited name
  // stays on top of it.
  await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen' }));
  await expect(answered(dialog.write(), { message: 'No' }, 400)).rejects.toEqual({ message: 'No' });
  await expect(answered(dialog.changeViewMode('READ'), { message: 'No' }, 500)).rejects.toBeDefined();
  // The new model is never read itself. It shows "Bergen" because continueFrom ties it to the
  // state of the former one, and that tie lasts: the cancel further down goes through the old
  // dialog, and the new model loses the edit as well.
  const reopened = DefaultModelUtil.jsonToModel(details) as EditorDialog;
  reopened.continueFrom(dialog);
  expect(shown(reopened)).toMatchObject({ name: 'Valve', city: 'Bergen' });

  await answered(dialog.changeViewMode('READ'), { ...details, viewMode: 'READ' });
  expect(shown(reopened)).toMatchObject({ name: 'Pump', city: 'Bergen' });
});

test.each(['percent', 'decimal', undefined])(
  'a share that is sent as a text (format %s) is no typed one',
  async (format) => {
    const recordDef = wireRecordDef({ wear: { propertyType: 'decimal', semanticType: 'PERCENT' } });
    const { dialog, answered } = scriptedDialog<EditorDialog>({ ...details, recordDef });
    await answered(dialog.read(), { id: '7', properties: [{ name: 'wear', format, value: '0.33333333333333333333' }] });
    // The share arrives as a fraction and must stay one. Treated like a percentage that a user
    // types, it would be divided by 100 and give about 0.0033, far outside the tolerance of 0.005
    // that toBeCloseTo has by default.
    expect(dialog.record.propAtName('wear')?.value).toBeCloseTo(1 / 3);
  },
);

test.each(['byte', undefined])('a record and its picture (format %s) need no type tags', async (format) => {
  const { dialog, answered } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), { id: '7', properties: [{ name: 'photo', format, value: { hasMore: true } }] });
  // The strict comparison also checks the class, so a plain object with the same fields would
  // fail. Where the property brings no format, the one in the record definition has to tell that
  // this is a large property.
  expect(dialog.record.propAtName('photo')?.value).toStrictEqual(new LargeProperty(null, undefined, true));
});

test.each(['a save', 'an action'])(
  '%s whose photo a read of the next record overtakes keeps its own id',
  async (kind) => {
    const { dialog, answered, nextRequest } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    dialog.setPropertyValue('photo', new LargeProperty('AAAA', 'image/png'));
    const sending = kind === 'a save' ? dialog.write() : dialog.performMenuActionWithId('start');
    // The photo goes up in a request of its own before the record or the action is sent. That
    // leaves a gap in which a read can put record 8 into the dialog, so the id has to be fixed
    // when the sending starts and not when the second request is built.
    const upload = await nextRequest();
    await answered(dialog.read(), wireRecord('8', stored));
    upload.answer({});
    const { body } = await answered(sending, nullRedirection, 303);
    // An action wraps the edits in pendingWrites, whereas a save sends the record as the body
    // itself.
    expect((body.pendingWrites ?? body).id).toBe('7');
  },
);

test('a read that a save has overtaken is made again', async () => {
  const { dialog, nextRequest, answered } = await openEditor();
  const reading = dialog.read();
  const slowRead = await nextRequest();
  dialog.setPropertyValue('name', 'Valve');
  await answered(dialog.write(), nullRedirection, 303);
  // This answer was asked for before the save and still says "Pump". It is dropped, and the same
  // read call sends a second request, which the next line answers. The capitals in "VALVE" prove
  // that the second answer is the one shown.
  slowRead.answer(wireRecord('7', stored));
  await answered(reading, wireRecord('7', { ...stored, name: 'VALVE' }));
  expect(shown(dialog).name).toBe('VALVE');
});

test('a record without its empty values has every property of the definition, and each can be filled in', async () => {
  const { dialog, answered } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), wireRecord('7', { name: 'Pump', city: 'Oslo' }));
  // The second read leaves out the city that the first one had. A left-out property means an empty
  // one, so "Oslo" must not linger from the earlier read; the definition supplies the names, and
  // each absent value becomes null.
  await answered(dialog.read(), wireRecord('7', { name: 'Pump' }));
  expect(shown(dialog)).toEqual({ name: 'Pump', city: null, total: null, weight: null, due: null, photo: null });
  dialog.setPropertyValue('city', 'Bergen');
  expect(valuesOf((await answered(dialog.write(), savedAnswer)).body as never)).toEqual({ city: 'Bergen' });
});

describe('an action that has carried an edit and calls for a reload', () => {
  // Three answers to an action, which differ in where they lead: reload stays and asks for a
  // refresh, wayBack names this very dialog, and wayOn opens another one, from which the user
  // returns later.
  const reload = { ...nullRedirection, refreshNeeded: true };
  const wayBack = { type: tag('DialogRedirection'), id: 'r1', dialogId: details.id };
  const wayOn = { ...wayBack, dialogId: 'd2' };

  // In each row the server held "Oslo" and the action carried "Bergen"; now is what the next read
  // brings. A third value or null means that the action has replaced the edit, so the edit goes.
  // "Oslo" means that it was not taken, so "Bergen" stays. "Bergen" itself may be no more than a
  // draft, so it still counts as unsaved. A value typed after the action, since, wins over
  // whatever the read says.
  test.each([
    { story: 'has replaced it', now: 'Approved', shows: 'Approved', isUnsaved: false },
    { story: 'has replaced it and leads back', answer: wayBack, now: 'Approved', shows: 'Approved', isUnsaved: false },
    { story: 'leads to where it is replaced', answer: wayOn, now: 'Approved', shows: 'Approved', isUnsaved: false },
    { story: 'leads to where it is left', answer: wayOn, now: 'Oslo', shows: 'Bergen', isUnsaved: true },
    { story: 'has emptied it', now: null, shows: null, isUnsaved: false },
    { story: 'has not taken it', now: 'Oslo', shows: 'Bergen', isUnsaved: true },
    { story: 'has taken it as it was', now: 'Bergen', shows: 'Bergen', isUnsaved: true },
    { story: 'meets a newer one', now: 'Approved', since: 'Bodø', shows: 'Bodø', isUnsaved: true },
  ])('$story: "$shows" is shown', async ({ answer = reload, now, since, shows, isUnsaved }) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    await answered(dialog.performMenuActionWithId('approve'), answer, 303);
    if (since) dialog.setPropertyValue('city', since);
    // The comparison is by identity, which works because the rows hold the same wayOn object. The
    // dialog has to be told that the user is back before the read, as the replacing may have
    // happened in the other dialog.
    if (answer === wayOn) dialog.noteReturn(details.id);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: now }));
    expect([shown(dialog).city, dialog.buffer.edits.length > 0]).toEqual([shows, isUnsaved]);
  });

  // The server already knew "Bergen" from the side effects when the action carried "Bodø". A read
  // with "Bergen" is therefore ambiguous, and the name decides: still "Pump" means that the action
  // took nothing, so "Bodø" stays. "Valve" means that it did take the edits, so "Bergen" is its
  // own later choice and replaces "Bodø".
  test.each([
    { story: 'has brought back what was sent earlier', name: 'Pump', shows: 'Bodø' },
    { story: 'has done so and taken another edit', name: 'Valve', shows: 'Bergen' },
  ])('$story: "$shows" is shown', async ({ name, shows }) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    await answered(dialog.processSideEffects('city', 'Bergen'), effects({ city: 'Bergen' }));
    dialog.setPropertyValue('city', 'Bodø');
    dialog.setPropertyValue('name', 'Valve');
    await answered(dialog.performMenuActionWithId('approve'), reload, 303);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen', name }));
    expect(shown(dialog)).toMatchObject({ city: shows, name: 'Valve' });
  });

  // The name is the witness here: it still reads "Pump", so the action took no edits, and "Tromsø"
  // must come from somebody else. The edit then stays on top. The second row checks that side
  // effects that were sent before don't pass for an action that has taken something.
  test.each([{ isTold: false }, { isTold: true }])(
    'has taken none, as another one shows: what a colleague has entered replaces nothing (%j)',
    async ({ isTold }) => {
      const { dialog, answered } = await openEditor();
      dialog.setPropertyValue('city', 'Bergen');
      dialog.setPropertyValue('name', 'Valve');
      if (isTold) await answered(dialog.processSideEffects('name', 'Valve'), effects({ total: 2 }));
      await answered(dialog.performMenuActionWithId('orderPart'), reload, 303);
      await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Tromsø' }));
      expect(shown(dialog)).toMatchObject({ name: 'Valve', city: 'Bergen' });
    },
  );

  // Here before is what the extra read ahead of the action brings. With "Tromsø" already there,
  // the action did not put it there, and the edit stays. With "Oslo" there, the action did, and
  // the edit gives way silently. Without that answer, or if the reload comes late as well, the
  // edit gives way but is named as possibly lost.
  test.each([
    { before: 'Tromsø', shows: 'Bergen', lost: [] },
    { before: 'Oslo', shows: 'Tromsø', lost: [] },
    // Nobody can tell, so the user is told.
    { before: undefined, shows: 'Tromsø', lost: ['city'] },
    { before: 'Oslo', isReloadLate: true, shows: 'Tromsø', lost: ['city'] },
  ])('does not pass for a colleague who had been there before it, minutes after the last read: %j', async (row) => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    // Once the last read is 90 seconds old, an action first reads the record again, to know what
    // stood there just before it. That makes two requests: the read, then the action.
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 90_000);
    const acting = dialog.performMenuActionWithId('orderPart');
    const reading = await nextRequest();
    if (row.before) reading.answer(wireRecord('7', { ...stored, city: row.before }));
    else reading.cut();
    (await nextRequest()).answer(reload, 303);
    await acting;
    // The clock is mocked already, so this adds another 90 seconds to the shifted time: the reload
    // comes that long after the read that went before the action.
    if (row.isReloadLate) now.mockReturnValue(Date.now() + 90_000);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Tromsø' }));
    now.mockRestore();
    expect([reading.call, shown(dialog).city]).toEqual(['GET record', row.shows]);
    // The flag is looked at first, since taking the lost edits hands them over and empties the
    // list.
    expect([dialog.isLossUnsure, dialog.takeLostEdits().map(({ name }) => name)]).toEqual([
      row.lost.length > 0,
      row.lost,
    ]);
  });

  test('has taken none, minutes after the last read: what a colleague had entered alike before it tells nothing', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('name', 'Valve');
    dialog.setPropertyValue('city', 'Bergen');
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 90_000);
    const acting = dialog.performMenuActionWithId('history');
    // The name reads "Valve" before the action as well as after it, because somebody else had
    // entered the same. An equal value counts as a sign that the edits were taken only if it was
    // not there before. Counted wrongly, it would make "Oslo" look like the action's reply to
    // "Bergen", and that edit would be gone.
    const changed = wireRecord('7', { ...stored, name: 'Valve' });
    (await nextRequest()).answer(changed);
    await answered(acting, reload, 303);
    now.mockRestore();
    await answered(dialog.read(), changed);
    expect(shown(dialog)).toMatchObject({ name: 'Valve', city: 'Bergen' });
  });

  test('leaves what is entered next, such as another item, also minutes after the last read', async () => {
    const { dialog, nextRequest } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    const now = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 90_000);
    const acting = dialog.performMenuActionWithId('orderPart');
    const reading = await nextRequest();
    // Typed after the action was started but before its request goes out, as the preceding read is
    // still open. The action must carry what stood there when it was started, "Bergen", and must
    // not judge or remove the newer "Tromsø".
    dialog.setPropertyValue('city', 'Tromsø');
    reading.answer(wireRecord('7', stored));
    const action = await nextRequest();
    action.answer(reload, 303);
    await acting;
    now.mockRestore();
    expect(valuesOf(action.body.pendingWrites)).toEqual({ city: 'Bergen' });
    expect(shown(dialog).city).toBe('Tromsø');
  });

  // After the action the server holds "Bergen", and then a colleague changes it to "Tromsø". If
  // the edit were still sent, the next save would overwrite the colleague's value unseen. The rows
  // differ in how the dialog learns of the change: from a plain read, or from the read that
  // precedes a request once the last one is minutes old. In each case only the name may go out.
  test.each([
    'a read',
    'a read, also if side effects have brought it into a draft before',
    'the next save, minutes later',
    'the next save, minutes later and with an answer after nine seconds',
    'the next action, minutes later',
    'the next side effects, minutes later',
  ])('has taken it as it was: what a colleague enters there later stays with %s', async (way) => {
    const { dialog, nextRequest, answered } = await openEditor();
    const isRead = way.startsWith('a read');
    dialog.setPropertyValue('city', 'Bergen');
    if (way.includes('draft')) {
      await answered(dialog.processSideEffects('city', 'Bergen'), { record: wireRecord('7', {}) });
      await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen' }));
    }
    dialog.setPropertyValue('name', 'Valve');
    await answered(dialog.performMenuActionWithId('approve'), reload, 303);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen', name: 'Valve' }));
    const changed = wireRecord('7', { ...stored, city: 'Tromsø', name: 'Valve' });
    if (isRead) await answered(dialog.read(), changed);
    else jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 90_000);
    // The real timer has to be kept before the spy is set, or the mock would call itself. In the
    // row with the nine seconds, each timer below 9000 ms fires at once, as if that time had
    // passed. A wait for the read that gave up sooner would then send the edit before the
    // colleague's value is known.
    const { setTimeout: start } = globalThis;
    const isOver = (millis = 0) => way.includes('nine seconds') && millis < 9000;
    jest.spyOn(globalThis, 'setTimeout').mockImplementation((work, millis) => start(work, isOver(millis) ? 0 : millis));
    const send = () => (way.includes('action') ? dialog.performMenuActionWithId('approve') : dialog.write());
    const sending = way.includes('effects') ? dialog.processSideEffects('name', 'Valve') : send();
    // After a plain read the record is fresh, so the next request is the save itself and there is
    // no read to answer.
    const reading = isRead ? undefined : await nextRequest();
    await settle();
    reading?.answer(changed);
    // Restores the clock and the timers together, before the request under test is awaited.
    jest.restoreAllMocks();
    const { body, answer } = await nextRequest();
    answer(reload, 303);
    await sending;
    expect(valuesOf((body.pendingWrites ?? body) as never)).toEqual({ name: 'Valve' });
  });

  // The action had put "Bergen" into a draft, as the read after it shows. The save of the other
  // part then ends that draft, so the server may fall back to its stored values. What the part
  // reads next, "Tromsø", is therefore no successor of "Bergen", and the edit must come back on
  // top. The rows cover both signs of it: a form that comes back in READ mode, and a mere call for
  // a reload.
  test.each([
    { viewMode: 'READ', saved: { ...savedAnswer, id: 'd2' } },
    { viewMode: 'WRITE', saved: reload },
  ])(
    "has put it into a draft, which another part's save has ended ($viewMode): a colleague's value replaces nothing",
    async ({ viewMode, saved }) => {
      const parts = [details, { ...details, id: 'd2' }];
      const form = { type: tag('EditorDialog'), id: 'f', view: { type: tag('Form') }, children: parts };
      const { dialog, answered, openAgain } = scriptedDialog<EditorDialog>(form);
      const [part, other] = dialog.children as [EditorDialog, EditorDialog];
      await answered(part.read(), wireRecord('7', stored));
      part.setPropertyValue('city', 'Bergen');
      await answered(part.performMenuActionWithId('check'), reload, 303);
      await answered(part.read(), wireRecord('7', { ...stored, city: 'Bergen' }));
      await answered(other.write(), saved);
      const { result: reopened } = await answered(openAgain(), { ...form, children: [{ ...details, viewMode }] });
      // The form as a whole is continued, and the check then goes through the former part, whose
      // edits have to know that the draft is gone.
      reopened.continueFrom(dialog);
      await answered(part.read(), wireRecord('7', { ...stored, city: 'Tromsø' }));
      expect(shown(part).city).toBe('Bergen');
    },
  );

  const parts = [details, { ...details, id: 'd2' }];
  const asksAction = (other: EditorDialog) => other.performMenuActionWithId('order');
  const asksSave = (other: EditorDialog) => other.write();
  const asksCancel = (other: EditorDialog) => other.changeViewMode('READ');
  const readAnswer = { ...savedAnswer, id: 'd2' };

  // The name is not edited here; the action has set it to "started", and so it shows whether the
  // draft lives on. If it still reads "started", or has moved on to "approved", the draft was kept
  // and "Tromsø" is newer than "Bergen". If it is back at "Pump", the draft was thrown away
  // together with the edit, so "Bergen" is unsaved again and is shown.
  test.each([
    { story: 'an action', ask: asksAction, answer: reload, state: 'started', shows: 'Tromsø' },
    { story: 'a save', ask: asksSave, answer: reload, state: 'started', shows: 'Tromsø' },
    { story: 'a save that has moved it on', ask: asksSave, answer: reload, state: 'approved', shows: 'Tromsø' },
    { story: 'a save that has ended the draft', ask: asksSave, answer: readAnswer, state: 'Pump', shows: 'Bergen' },
    { story: '"Cancel" that has ended the draft', ask: asksCancel, answer: readAnswer, state: 'Pump', shows: 'Bergen' },
  ])(
    "has entered a state, too: after $story in another part, that tells if a colleague's value is newer",
    async ({ ask, answer, state, shows }) => {
      const form = { type: tag('EditorDialog'), id: 'f', view: { type: tag('Form') }, children: parts };
      const { dialog, answered } = scriptedDialog<EditorDialog>(form);
      const [part, other] = dialog.children as [EditorDialog, EditorDialog];
      await answered(part.read(), wireRecord('7', stored));
      part.setPropertyValue('city', 'Bergen');
      await answered(part.performMenuActionWithId('start'), reload, 303);
      await answered(part.read(), wireRecord('7', { ...stored, name: 'started', city: 'Bergen' }));
      await answered(ask(other), answer, answer === reload ? 303 : 200);
      await answered(part.read(), wireRecord('7', { ...stored, name: state, city: 'Tromsø' }));
      expect(shown(part).city).toBe(shows);
    },
  );

  // Both rows end with "Oslo" on the server after the edit "Bergen" had once been taken. In the
  // first the server held "Bergen" right before the second action, so "Oslo" is that action's
  // doing. In the second the side effects had already put "Oslo" there, so finding it again means
  // that "Bergen" was not taken.
  test.each([
    { story: 'has put back what had stood there before an earlier one took the edit', shows: 'Oslo', edits: [] },
    {
      story: 'has not taken what the user has put back there, after side effects of another value',
      since: 'Oslo',
      shows: 'Bergen',
      edits: ['city'],
    },
  ])('$story: "$shows" is shown', async ({ since, shows, edits }) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    await answered(dialog.performMenuActionWithId('check'), reload, 303);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen' }));
    if (since) {
      dialog.setPropertyValue('city', since);
      await answered(dialog.processSideEffects('city', since), effects({ city: since }));
      dialog.setPropertyValue('city', 'Bergen');
    }
    await answered(dialog.performMenuActionWithId('check'), reload, 303);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Oslo' }));
    expect([shown(dialog).city, dialog.buffer.edits.map(({ name }) => name)]).toEqual([shows, edits]);
  });

  // The typed "Berg" gives way in both rows, as the server now holds something else. "Bergen"
  // begins with what was typed and so completes it, which is no loss. "Tromsø" has nothing in
  // common with it, so the user is told.
  test.each([
    { now: 'Tromsø', named: ['city'] },
    { now: 'Bergen', named: [] },
  ])('leads elsewhere, and no read came in between: of what gives way to "$now", $named is named', async (row) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Berg');
    await answered(dialog.performMenuActionWithId('find'), wayOn, 303);
    dialog.noteReturn(details.id);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: row.now }));
    expect(dialog.takeLostEdits().map(({ name }) => name)).toEqual(row.named);
  });

  // Each edit is judged by itself where an action leads to another dialog: the city was completed
  // from "Ber" to "Bergen", while the name still reads "Pump" on the server and so remains an
  // edit.
  test('leads to where a customer is found: it replaces the letters typed for it, also where no read came in between', async () => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('name', 'Valve');
    dialog.setPropertyValue('city', 'Ber');
    await answered(dialog.performMenuActionWithId('find'), wayOn, 303);
    dialog.noteReturn(details.id);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Bergen' }));
    expect(shown(dialog)).toMatchObject({ name: 'Valve', city: 'Bergen' });
  });

  test('has replaced it, as a refresh on a timer has read before the answer came', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    const approving = dialog.performMenuActionWithId('approve');
    const request = await nextRequest();
    // This read comes while the action is still under way and already shows the result. If the
    // reload were compared with this read, nothing would seem to have changed and "Bergen" would
    // stay as an edit. The comparison has to go back to what stood there before the action was
    // sent.
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Approved' }));
    request.answer(reload, 303);
    await approving;
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Approved' }));
    expect([shown(dialog).city, dialog.buffer.edits]).toEqual(['Approved', []]);
  });

  // A photo that replaces another can't be recognised in a read, as both look like unread content,
  // so the city has to speak for it: "Bergen" or a text found in the log means that both were
  // stored, "Oslo" that neither was. Where there was no photo before, its mere presence is proof
  // enough.
  test.each([
    { story: 'has stored the edits', city: 'Bergen', now: 'Bergen', edits: [] },
    { story: 'has stored none', city: 'Bergen', now: 'Oslo', edits: ['city', 'photo'] },
    { story: 'has moved the comment to a log', city: 'Leaks a bit', now: null, log: 'Leaks a bit', edits: [] },
    { story: 'has stored the first photo, the only edit,', photo: null, now: 'Oslo', edits: [] },
    { story: 'has done so at the second try', photo: null, isRepeated: true, now: 'Oslo', edits: [] },
  ])('$story and has ended the editing: $edits are unsaved', async (row) => {
    // The default applies to undefined but not to null, so a row with a null photo really starts
    // without one.
    const { city, photo = unreadPhoto, isRepeated, now, edits } = row;
    const { dialog, nextRequest, answered } = await openEditor();
    await answered(dialog.read(), wireRecord('7', { ...stored, photo }));
    if (city) {
      dialog.setPropertyValue('city', city);
      await answered(dialog.processSideEffects('city', city), effects({ city }));
    }
    dialog.setPropertyValue('photo', new LargeProperty('AAAA', 'image/png'));
    if (isRepeated) {
      const failing = dialog.performMenuActionWithId('submit');
      // The first try uploads the photo and then loses the connection during the action itself.
      // The read after it finds a photo on the server, so at the second try its presence is no
      // longer news, and the dialog has to remember that there was none before the first.
      (await nextRequest()).answer({});
      (await nextRequest()).cut();
      await expect(failing).rejects.toBeDefined();
      await answered(dialog.read(), wireRecord('7', stored));
    }
    const submitting = dialog.performMenuActionWithId('submit');
    (await nextRequest()).answer({});
    await answered(submitting, wayBack, 303);
    const ended = DefaultModelUtil.jsonToModel({ ...details, viewMode: 'READ' }) as EditorDialog;
    ended.continueFrom(dialog);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: now, log: row.log }));
    expect(ended.buffer.edits.map(({ name }) => name)).toEqual(edits);
  });

  // The picked time has 345 milliseconds, and the server keeps whole seconds or just the day. That
  // must still count as the same value. It is the proof that the action took the edits, so that
  // "Bodø", which the server knew from the side effects before, is the action's choice and
  // replaces "Bergen". Judged as different, the date would leave "Bergen" standing.
  test.each([
    { format: 'date-time', kept: '2024-04-03T10:30:12' },
    { format: 'date', kept: '2024-04-03' },
  ])('has taken what was picked for a $format, of which the server keeps $kept', async ({ format, kept }) => {
    const recordDef = wireRecordDef({ city: {}, seen: { format } });
    const { dialog, answered } = scriptedDialog<EditorDialog>({ ...details, recordDef });
    await answered(dialog.read(), wireRecord('7', { city: 'Oslo', seen: null }));
    dialog.setPropertyValue('city', 'Bodø');
    await answered(dialog.processSideEffects('city', 'Bodø'), effects({ city: 'Bodø' }));
    dialog.setPropertyValue('city', 'Bergen');
    dialog.setPropertyValue('seen', new Date(2024, 3, 3, 10, 30, 12, 345));
    await answered(dialog.performMenuActionWithId('approve'), reload, 303);
    await answered(dialog.read(), wireRecord('7', { city: 'Bodø', seen: kept }));
    expect(shown(dialog).city).toBe('Bodø');
  });

  // The action sets the name to "Done" by itself, so finding "Done" does not prove that it took
  // the edits; the other value has to tell. A text that is nowhere in the record stays an edit, or
  // is named if the field can no longer be edited. A text found in the log has been taken, and a
  // number that reads as before gives way. A new record has no earlier state to compare with, so
  // its text is neither kept nor named.
  test.each([
    { story: 'lacks the text', edits: ['name', 'city'] },
    { story: 'lacks the text, and is no longer edited', viewMode: 'READ', edits: [], unsure: ['city'] },
    { story: 'lacks the text, whose field has closed', isShut: true, edits: ['name'], lost: ['city'] },
    { story: 'has the text in capitals, as before', was: 'LEAKS A BIT', viewMode: 'READ', edits: [] },
    { story: 'has the text in its log', moved: { log: 'Built in 2019. Leaks a bit.' }, edits: ['name'] },
    { story: 'has its former number again', entered: { weight: 3 }, edits: ['name'] },
    { story: 'lacks a text that an earlier action had taken', taken: 'Leaks a bit', entered: {}, edits: ['name'] },
    { story: 'is new, and whose text may be in a list', id: 'null', edits: ['name'] },
  ])('has entered the same state as the user in a record that $story: $edits are unsaved', async (row) => {
    const { was = null, taken, entered = { city: 'Leaks a bit' }, viewMode = 'WRITE', id = '7', unsure = [] } = row;
    const before = { ...stored, city: was };
    const { dialog, answered } = await openEditor();
    await answered(dialog.read(), wireRecord(id, before));
    if (taken) {
      dialog.setPropertyValue('city', taken);
      await answered(dialog.performMenuActionWithId('check'), reload, 303);
      await answered(dialog.read(), wireRecord(id, { ...before, city: taken }));
    }
    // Without values of its own a row adds the comment to the name; the row with an empty object
    // sends the name alone, as its comment was taken by the earlier action.
    for (const [name, value] of Object.entries({ name: 'Done', ...entered })) dialog.setPropertyValue(name, value);
    await answered(dialog.performMenuActionWithId('finish'), reload, 303);
    const recordDef = wireRecordDef({ name: {}, city: { writeEnabled: !row.isShut }, weight: { format: 'decimal' } });
    const reopened = DefaultModelUtil.jsonToModel({ ...details, viewMode, recordDef }) as EditorDialog;
    reopened.continueFrom(dialog);
    await answered(dialog.read(), wireRecord(id, { ...before, name: 'Done', ...row.moved }));
    // As after a refusal.
    reopened.loseShut();
    expect(reopened.buffer.edits.map(({ name }) => name)).toEqual(row.edits);
    // Separates the two kinds of loss: the closed field is a certain one and leaves the flag
    // unset, whereas the text in a form that is no longer edited may have been stored somewhere,
    // so the flag is set.
    expect(reopened.isLossUnsure).toBe(unsure.length > 0);
    expect(reopened.takeLostEdits().map(({ name }) => name)).toEqual(row.lost ?? unsure);
  });

  // After the action the comment field is empty, and the question is whether the text went to the
  // log. It has to be there once more than before: "Built in 2019" found twice counts, found once
  // does not, as it stood there already. Shared words, a time such as 12:30 for the text "12", or
  // "3 of 4" for the number 3 prove nothing. Keeping a comment that was moved would add it to the
  // log again with the next action.
  test.each([
    { entered: { city: 'Leaks a bit' } },
    { entered: { city: 'Leaks a bit', weight: 3 }, isTold: true },
    { entered: { city: 'Built in 2019' }, log: 'Built in 2019. Built in 2019' },
    { entered: { city: 'Built in 2019' }, log: 'Built in 2019. Leaks', edits: ['city'] },
    { entered: { city: 'Leaks a bit' }, log: 'A bit of oil', edits: ['city'] },
    // It shows the last one only.
    { entered: { city: 'Leaks a bit' }, log: 'Ann: Leaks a bit' },
    { entered: { city: 'Leaks' }, log: 'Ann: Leaks' },
    { entered: { city: 'Leaks a bit' }, isCut: true },
    // The action has moved the state on, too.
    { entered: { city: 'Leaks a bit', name: 'Done' }, set: { name: 'Checked' } },
    // It has taken nothing else.
    { entered: { city: 'Leaks a bit', weight: 3 }, edits: ['weight'] },
    // It has taken nothing, and set a state or a time that has the same word or number.
    { entered: { city: 'Done', weight: 3 }, log: 'Built in 2019.', set: { name: 'Done' }, edits: ['city', 'weight'] },
    { entered: { city: 'Ann Lee' }, log: 'Built in 2019.', set: { name: 'Ann Lee' }, edits: ['city'] },
    { entered: { city: '12', weight: 3 }, log: 'Built in 2019. 12:30 Begun', edits: ['city', 'weight'] },
    // A number that shows elsewhere tells nothing.
    { entered: { weight: 3 }, log: '3 of 4', edits: ['weight'] },
  ])('has moved a comment to a log, which the next press would add again: %j', async (row) => {
    const { entered, isTold, log = 'Built in 2019. Leaks a bit.', edits = isTold ? ['weight'] : [] } = row;
    const propertyDefs = [...details.recordDef.propertyDefs, { propertyName: 'log', format: 'text-block' }];
    const { dialog, answered, nextRequest } = scriptedDialog<EditorDialog>({ ...details, recordDef: { propertyDefs } });
    const before = { ...stored, city: null, log: 'Built in 2019.' };
    await answered(dialog.read(), wireRecord('7', before));
    for (const [name, value] of Object.entries(entered)) dialog.setPropertyValue(name, value);
    if (isTold) await answered(dialog.processSideEffects('weight', 3), effects({ total: 2 }));
    // The row whose request is cut makes this call fail; the rejection is swallowed, because the
    // read afterwards is what counts.
    const adding = dialog.performMenuActionWithId('addComment').catch(() => {});
    const request = await nextRequest();
    if (row.isCut) request.cut();
    else request.answer(reload, 303);
    await adding;
    // The order of the spreads matters: a draft known from side effects brings in the entered
    // values, the city is then emptied over them, and what the action itself has set comes last.
    await answered(dialog.read(), wireRecord('7', { ...before, ...(isTold && entered), city: null, log, ...row.set }));
    expect([dialog.buffer.edits.map(({ name }) => name), dialog.takeLostEdits()]).toEqual([edits, []]);
  });

  test('leads to where a part is found whose name has the words of a title that it has not taken', async () => {
    const { dialog, answered } = await openEditor();
    const before = { ...stored, city: null, part: null };
    await answered(dialog.read(), wireRecord('7', before));
    dialog.setPropertyValue('city', 'Gate valve');
    await answered(dialog.performMenuActionWithId('find'), wayOn, 303);
    dialog.noteReturn(details.id);
    // The title "Gate valve" also stands at the start of the part's name, but in another property
    // and as something picked in the other dialog. That is not the title having been moved, so it
    // stays an edit.
    await answered(dialog.read(), wireRecord('7', { ...before, part: 'Gate valve DN50' }));
    expect(dialog.buffer.edits.map(({ name }) => name)).toEqual(['city']);
  });

  test('has moved a comment to a log, stored the date beside it and ended the editing: nothing is unsaved', async () => {
    const { dialog, answered } = await openEditor();
    await answered(dialog.read(), wireRecord('7', { ...stored, city: null }));
    dialog.setPropertyValue('city', 'Leaks a bit');
    // The city gives no hint, as its field is empty before and after and no log comes with the
    // read. The date does: 10:30 on 4 April was entered, "2024-04-04" comes back, and compared by
    // day that is the entered value. So the action took the edits, and the text with them.
    dialog.setPropertyValue('due', new Date(2024, 3, 4, 10, 30));
    await answered(dialog.performMenuActionWithId('finish'), reload, 303);
    const reopened = DefaultModelUtil.jsonToModel({ ...details, viewMode: 'READ' }) as EditorDialog;
    reopened.continueFrom(dialog);
    await answered(dialog.read(), wireRecord('7', { ...stored, city: null, due: '2024-04-04' }));
    expect(reopened.buffer.edits).toEqual([]);
  });

  test('leaves it to a read that was asked for afterwards', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    const reading = dialog.read();
    const slowRead = await nextRequest();
    await answered(dialog.performMenuActionWithId('approve'), reload, 303);
    // Asked for before the action, so its "Oslo" says nothing about what the action did. Taken as
    // the verdict, it would mark "Bergen" as not taken. Unlike a read that a save overtakes, this
    // one ends with its single answer and is not sent again.
    slowRead.answer(wireRecord('7', stored));
    await reading;
    await answered(dialog.read(), wireRecord('7', { ...stored, city: 'Approved' }));
    expect(shown(dialog).city).toBe('Approved');
  });
});

// The mode of the reopened form decides, not the values alone. READ means that the save has
// arrived and ended the editing, even if the server has changed or emptied the fields since. In
// WRITE mode a single equal value may come from somebody else, so both edits stay until there is
// better proof.
test.each([
  { story: 'has taken the edits', viewMode: 'READ', now: { name: 'Valve', city: 'Tromsø' }, edits: [] },
  { story: 'has booked them and emptied the fields', viewMode: 'READ', now: { name: '', city: '' }, edits: [] },
  { story: 'has not arrived', now: { name: 'Pump', city: 'Tromsø' }, edits: ['name', 'city'] },
  { story: 'has not arrived, as a colleague has entered one value,', now: { name: 'Valve' }, edits: ['name', 'city'] },
])('after a save without an answer, which $story, $edits are unsaved', async ({ viewMode = 'WRITE', now, edits }) => {
  const { dialog, nextRequest, answered } = await openEditor();
  dialog.setPropertyValue('name', 'Valve');
  dialog.setPropertyValue('city', 'Bergen');
  const saving = dialog.write();
  (await nextRequest()).cut();
  await expect(saving).rejects.toBeDefined();
  const reopened = DefaultModelUtil.jsonToModel({ ...details, viewMode }) as EditorDialog;
  reopened.continueFrom(dialog);
  await answered(dialog.read(), wireRecord('7', { ...stored, ...now }));
  expect(reopened.buffer.edits.map(({ name }) => name)).toEqual(edits);
  expect(reopened.takeLostEdits()).toEqual([]);
});

// The modes are those of the two models opened one after the other, and the first one settles the
// matter. WRITE right after the cut save means that it has not arrived, so a later READ is the
// work of another part. READ first means that it did arrive, and opening the form again does not
// bring the edit back. The read brings "Oslo" in both rows and can't decide.
test.each([
  { story: 'has not arrived, though another part then ends the editing,', modes: ['WRITE', 'READ'], edits: ['city'] },
  { story: 'has ended the editing, which was opened again unread,', modes: ['READ', 'WRITE'], edits: [] },
])('after a save without an answer, which $story $edits are unsaved', async ({ modes, edits }) => {
  const { dialog, nextRequest, answered } = await openEditor();
  dialog.setPropertyValue('city', 'Bergen');
  const saving = dialog.write();
  (await nextRequest()).cut();
  await expect(saving).rejects.toBeDefined();
  const [reopened, last] = modes.map(
    (viewMode) => DefaultModelUtil.jsonToModel({ ...details, viewMode }) as EditorDialog,
  );
  // Each model is continued from the one before it; skipping the first would hide the mode that
  // tells the outcome.
  reopened!.continueFrom(dialog);
  last!.continueFrom(reopened!);
  await answered(dialog.read(), wireRecord('7', stored));
  expect(last!.buffer.edits.map(({ name }) => name)).toEqual(edits);
});

// A form in READ mode normally proves that the cut save has arrived. An action that asks for a
// refresh could have ended the editing just as well, so the proof is gone and the edit stays. An
// action without a refresh leaves it intact, and the empty city then counts as booked.
test.each([
  { story: 'only opens a page', refreshNeeded: false, edits: [] },
  { story: 'may itself have ended the editing', refreshNeeded: true, edits: ['city'] },
])(
  'after a save without an answer that has emptied the fields, and an action of the form that $story, $edits are unsaved',
  async ({ refreshNeeded, edits }) => {
    const form = { ...details, id: 'f1', view: { type: tag('Form'), id: 'v2' }, children: [details] };
    const { dialog, nextRequest, answered } = scriptedDialog(form);
    const part = dialog.children![0] as EditorDialog;
    await answered(part.read(), wireRecord('7', stored));
    part.setPropertyValue('city', 'Bergen');
    const saving = part.write();
    (await nextRequest()).cut();
    await expect(saving).rejects.toBeDefined();
    await answered(dialog.performMenuActionWithId('print'), { ...nullRedirection, refreshNeeded }, 303);
    const reopened = DefaultModelUtil.jsonToModel({ ...details, viewMode: 'READ' }) as EditorDialog;
    reopened.continueFrom(part);
    await answered(part.read(), wireRecord('7', { ...stored, city: '' }));
    expect(reopened.buffer.edits.map(({ name }) => name)).toEqual(edits);
  },
);

test.each([
  { hasDraftEnded: false, sent: { name: 'Valve' } },
  { hasDraftEnded: true, sent: { name: 'Valve', city: 'Bergen' } },
])(
  'what an action has taken is left out of saves while its field is closed (draft ended: $hasDraftEnded)',
  async ({ hasDraftEnded, sent }) => {
    const { dialog, answered, openAgain } = await openEditor();
    // Opens the form again with the city writable or not, hands the edits on, and only then reads,
    // so that the read is judged against the edits of the former model.
    const reopen = async (former: EditorDialog, city: string, writeEnabled: boolean) => {
      const recordDef = wireRecordDef({ name: {}, city: { writeEnabled } });
      const reopened = (await answered(openAgain(), { ...details, recordDef })).result as EditorDialog;
      reopened.continueFrom(former);
      await answered(reopened.read(), wireRecord('7', { ...stored, city }));
      return reopened;
    };
    dialog.setPropertyValue('city', 'Bergen');
    const wayBack = { type: tag('DialogRedirection'), id: 'r1', dialogId: details.id };
    await answered(dialog.performMenuActionWithId('start'), wayBack, 303);
    // The action has taken "Bergen", and the field is closed now. The edit must be kept in mind
    // but left out of the save.
    let reopened = await reopen(dialog, 'Bergen', false);
    if (hasDraftEnded) {
      // As after the save of another part.
      reopened.awaitReload(true);
      reopened = await reopen(reopened, 'Oslo', true);
    }
    // After the draft has ended, the server is back at "Oslo" and the field is open, so the city
    // has to be sent again. Had the edit been dropped while its field was closed, it could not
    // come back here.
    reopened.setPropertyValue('name', 'Valve');
    expect(valuesOf((await answered(reopened.write(), savedAnswer)).body as never)).toEqual(sent);
  },
);

const [open, shut] = [{}, { writeEnabled: false }];
// Here forms lists the definitions with which the dialog is opened again in turn, first the one it
// starts with, and effects one that arrives with side effects. An edit is lost only where its
// field alone has closed in a reopened form of the same view, while the server holds something
// else. If the name closes too, if the view differs, or if the server already has "Bergen", the
// edit stays.
test.each([
  { what: 'has closed', forms: [{ city: shut }], lost: ['city'] },
  { what: 'was closed and is open again', forms: [{ city: shut }, { city: open }], lost: [] },
  { what: 'was closed by what follows from the others', effects: { city: shut }, forms: [], lost: [] },
  { what: 'was opened by what follows from the others', first: { city: shut }, forms: [{ city: shut }], lost: [] },
  { what: 'has closed with all the others', forms: [{ city: shut, name: shut }], lost: [] },
  { what: 'has closed over what the server holds', forms: [{ city: shut }], held: 'Bergen', lost: [] },
  { what: 'can only be read in this view', forms: [{ city: shut }], view: 'v2', lost: [] },
])('after a refusal, what was entered in a field that $what is lost: $lost', async (row) => {
  // The effects of the row are renamed so that they don't hide the helper of that name, which
  // follow needs.
  const { first = {}, effects: changed = {}, forms, held = 'Oslo', view = 'v1', lost } = row;
  const defining = (fields: object) => ({ recordDef: wireRecordDef({ name: {}, city: {}, ...fields }) });
  const scripted = scriptedDialog<EditorDialog>({ ...details, ...defining(first) });
  const { answered, openAgain } = scripted;
  let { dialog } = scripted;
  await answered(dialog.read(), wireRecord('7', { name: 'Pump', city: 'Oslo' }));
  dialog.setPropertyValue('name', 'Valve');
  const follow = async (fields: object) =>
    answered(dialog.processSideEffects('name', 'Valve'), { ...effects({ name: 'Valve' }), ...defining(fields) });
  // The city starts closed here, so side effects must open it before it can be filled in. That is
  // how it differs from a field that was open when the form came.
  if (row.first) await follow({});
  dialog.setPropertyValue('city', 'Bergen');
  if (row.effects) await follow(changed);
  for (const fields of forms) {
    const form = { ...details, view: { ...details.view, id: view }, ...defining(fields) };
    const reopened = (await answered(openAgain(), form)).result as EditorDialog;
    reopened.continueFrom(dialog);
    await answered(reopened.read(), wireRecord('7', { name: 'Pump', city: held }));
    dialog = reopened;
  }
  // Nothing is given up while the form is merely opened again; the closed fields are sorted out at
  // this call, after the last model has been read.
  dialog.loseShut();
  expect(dialog.takeLostEdits().map(({ name }) => name)).toEqual(lost);
  expect(dialog.buffer.edits.map(({ name }) => name)).toEqual(lost.length > 0 ? ['name'] : ['name', 'city']);
});

test('edits end with their record, and only what had gone nowhere is lost', async () => {
  const { dialog, answered } = await openEditor();
  dialog.setPropertyValue('city', 'Bergen');
  await answered(dialog.performMenuActionWithId('next'), { ...nullRedirection, refreshNeeded: true }, 303);
  dialog.setPropertyValue('name', 'Valve');
  // A different id ends the edits. The city had gone along with the action and is not called lost,
  // even though the read shows "Oslo"; the name was entered afterwards and was never sent.
  await answered(dialog.read(), wireRecord('8', { ...stored, name: 'Hose' }));
  expect(shown(dialog)).toMatchObject({ name: 'Hose', city: 'Oslo' });
  expect([dialog.takeLostEdits().map(({ name }) => name), dialog.takeLostEdits()]).toEqual([['name'], []]);
});

// The edit is named in each row, as the dialog has moved on to record 8 without a sign that it was
// stored. The flag adds whether that is certain: if the server never saw the value, it is; if side
// effects or a save that only asked a question carried it, an action may have stored it.
test.each([{ toldBy: 'nothing' }, { toldBy: 'side effects' }, { toldBy: 'a save that asks first' }])(
  'what ends with its record may be stored by an action beside it if the server was told of it by $toldBy',
  async ({ toldBy }) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    if (toldBy === 'side effects') await answered(dialog.processSideEffects('city', 'Bergen'), effects({}));
    const question = { type: tag('DialogRedirection'), id: 'r1', dialogId: 'd2' };
    if (toldBy === 'a save that asks first') await answered(dialog.write(), question, 303);
    await answered(dialog.read(), wireRecord('8', stored));
    expect([dialog.isLossUnsure, dialog.takeLostEdits().length]).toEqual([toldBy !== 'nothing', 1]);
  },
);

test.each([{ by: 'a save' }, { by: 'an action' }])(
  'nothing is called lost that $by has taken along, where the "Yes" to its question leads to the next record',
  async ({ by }) => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('city', 'Bergen');
    const question = { type: tag('DialogRedirection'), id: 'r1', dialogId: 'd2' };
    await answered(by === 'a save' ? dialog.write() : dialog.performMenuActionWithId('book'), question, 303);
    // Noting the return makes the difference: the user has answered the question in the other
    // dialog, and the next record is the result of it. The city went along with the request, so it
    // is not reported.
    dialog.noteReturn(dialog.id);
    await answered(dialog.read(), wireRecord('8', stored));
    expect(dialog.takeLostEdits()).toEqual([]);
  },
);

test.each([
  { story: 'a customer was found for it', leadsOn: true },
  { story: 'an action has called for a reload', leadsOn: false },
])('what ends before it was read again is named, where $story', async ({ leadsOn }) => {
  const { dialog, answered } = await openEditor();
  dialog.setPropertyValue('city', 'Bergen');
  const answer = leadsOn ? { type: tag('DialogRedirection'), id: 'r1', dialogId: 'd2' } : nullRedirection;
  await answered(dialog.performMenuActionWithId('find'), { ...answer, refreshNeeded: !leadsOn }, 303);
  if (leadsOn) dialog.noteReturn(dialog.id);
  // Ends the edits with no read in between, so nobody knows whether the action has stored the
  // city. It is named, and the flag marks the loss as unsure.
  dialog.loseEdits();
  expect([dialog.isLossUnsure, dialog.takeLostEdits().length]).toEqual([true, 1]);
});

// A new record has the text "null" as its id, so the change to "9" alone doesn't tell whether it
// is the same record. If the city is empty there, the later edit still fits and stays. With "Oslo"
// filled in it may be another record, so the city is dropped and named; the name is not, as it was
// sent and reads "Valve".
test.each([
  { story: 'stays', filledIn: {}, outcome: [[], 'Bergen'] },
  { story: 'may be another, and alone is called lost', filledIn: { city: 'Oslo' }, outcome: [['city'], undefined] },
])('what is entered after an action has stored a new record, which then has an id, $story', async (row) => {
  const { filledIn, outcome } = row;
  const { dialog, answered } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), wireRecord('null', { name: null, city: null }));
  dialog.setPropertyValue('name', 'Valve');
  await answered(
    dialog.performMenuActionWithId('addPart'),
    { type: tag('DialogRedirection'), id: 'r1', dialogId: 'd2' },
    303,
  );
  dialog.setPropertyValue('city', 'Bergen');
  await answered(dialog.read(), wireRecord('9', { name: 'Valve', ...filledIn }));
  expect([dialog.takeLostEdits().map(({ name }) => name), dialog.buffer.editAtName('city')?.value]).toEqual(outcome);
});

// The first action stores the name and the weight, then one more value is entered, and the second
// action does not take it. In the read that value is absent, or the name still reads "Valve"
// instead of the corrected "Pump". The weight comes back as 1.23 for 1.234; that is rounding and
// must not be named as a loss.
test.each([
  { what: 'a text', name: 'city', value: 'Bergen' },
  { what: 'a text with side effects', name: 'city', value: 'Bergen', hasEffects: true },
  { what: 'a photo', name: 'photo', value: new LargeProperty('AAAA', 'image/png') },
  { what: 'a correction', name: 'name', value: 'Pump' },
])(
  '$what that is entered after an action has stored a new record is named, and nothing else, if the next action takes none',
  async ({ name, value, hasEffects }) => {
    const { dialog, answered, nextRequest } = scriptedDialog<EditorDialog>(details);
    await answered(dialog.read(), wireRecord('null', { name: null, city: null }));
    dialog.setPropertyValue('name', 'Valve');
    dialog.setPropertyValue('weight', 1.234);
    const partForm = { type: tag('DialogRedirection'), id: 'r1', dialogId: 'd2' };
    await answered(dialog.performMenuActionWithId('addPart'), partForm, 303);
    dialog.setPropertyValue(name, value);
    if (hasEffects) await answered(dialog.processSideEffects(name, value), effects({}));
    const ordered = dialog.performMenuActionWithId('order');
    // Where a photo was entered, its upload is the first request and has to be answered before the
    // action is sent.
    if (name === 'photo') (await nextRequest()).answer({});
    await answered(ordered, { ...nullRedirection, refreshNeeded: true }, 303);
    await answered(dialog.read(), wireRecord('9', { name: 'Valve', weight: 1.23, city: null }));
    expect(dialog.takeLostEdits().map((lost) => lost.name)).toEqual([name]);
  },
);

// None of these values comes back as it was entered: the photo as unread content, the number
// rounded, the password as null. A strict comparison would name each of them as lost, although the
// action has stored the record.
test.each([
  { what: 'a photo', name: 'photo', format: 'byte', value: new LargeProperty('AAAA', 'image/png'), now: unreadPhoto },
  { what: 'a number that it has rounded', name: 'weight', format: 'decimal', value: 1.234, now: 1.23 },
  { what: 'a password', name: 'pin', format: 'password', value: '4711', now: null },
])(
  'an action that stores a new record, and moves its state on, has stored $what, too',
  async ({ name, format, value, now }) => {
    const recordDef = wireRecordDef({ [name]: { format }, city: {} });
    const { dialog, answered, nextRequest } = scriptedDialog<EditorDialog>({ ...details, recordDef });
    await answered(dialog.read(), wireRecord('null', { [name]: null, city: 'new' }));
    dialog.setPropertyValue(name, value);
    const sent = dialog.performMenuActionWithId('send');
    if (name === 'photo') (await nextRequest()).answer({});
    await answered(sent, { ...nullRedirection, refreshNeeded: true }, 303);
    await answered(dialog.read(), wireRecord('9', { [name]: now, city: 'sent' }));
    expect(dialog.takeLostEdits()).toEqual([]);
  },
);

test('an action that has stored a new record with its photo and the PIN beside it has left out neither', async () => {
  const recordDef = wireRecordDef({ photo: { format: 'byte' }, pin: { format: 'password' }, city: {} });
  const { dialog, answered, nextRequest } = scriptedDialog<EditorDialog>({ ...details, recordDef });
  await answered(dialog.read(), wireRecord('null', { city: 'new' }));
  dialog.setPropertyValue('photo', new LargeProperty('AAAA', 'image/png'));
  dialog.setPropertyValue('pin', '4711');
  const sent = dialog.performMenuActionWithId('send');
  (await nextRequest()).answer({});
  await answered(sent, { ...nullRedirection, refreshNeeded: true }, 303);
  // The read has no PIN in it at all. Its absence must not be taken as a sign that the action left
  // it out, and the photo beside it is there.
  await answered(dialog.read(), wireRecord('9', { photo: unreadPhoto, city: 'sent' }));
  expect(dialog.takeLostEdits()).toEqual([]);
});

test('what is entered while a new record is being saved outlasts a read that is quicker than the answer', async () => {
  const { dialog, answered, nextRequest } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), wireRecord('null', {}));
  dialog.setPropertyValue('name', 'Valve');
  const saving = dialog.write();
  const save = await nextRequest();
  dialog.setPropertyValue('city', 'Bergen');
  // The read is given the save that is under way. Its first answer comes before that of the save
  // and already has the id "9", so it could be mistaken for another record and end the edits. Once
  // the save is answered, the read is sent again, and that second answer counts.
  const reading = dialog.read(() => saving);
  (await nextRequest()).answer(wireRecord('9', { name: 'Valve', weight: 3 }));
  save.answer(savedAnswer);
  await saving;
  await answered(reading, wireRecord('9', { name: 'Valve', weight: 3 }));
  expect([shown(dialog).city, dialog.takeLostEdits()]).toEqual(['Bergen', []]);
});

test('what is entered anew after an action has stored a new record stays unsaved where the server gives its draft', async () => {
  const { dialog, answered } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), wireRecord('null', { name: null, city: null }));
  dialog.setPropertyValue('name', 'Valve');
  await answered(dialog.performMenuActionWithId('print'), { ...nullRedirection, refreshNeeded: true }, 303);
  dialog.setPropertyValue('name', 'Pump');
  const draft = wireRecord('9', { name: 'Pump', city: null });
  // The server repeats "Pump" in its draft, and so does the read. An equal value here means only
  // that the draft knows it: the action had stored "Valve", so the correction still has to be
  // saved.
  await answered(dialog.processSideEffects('name', 'Pump'), { record: draft });
  await answered(dialog.read(), draft);
  expect(dialog.buffer.editAtName('name')?.value).toBe('Pump');
});

test("what only the server's draft holds stays unsaved when an action beside it has stored the new record", async () => {
  const children = [details, { ...details, id: 'd2' }];
  const form = { type: tag('EditorDialog'), id: 'f', view: { type: tag('Form') }, children };
  const { dialog, answered } = scriptedDialog<EditorDialog>(form);
  const [part, other] = dialog.children as [EditorDialog, EditorDialog];
  for (const each of [part, other]) await answered(each.read(), wireRecord('null', { name: 'Pump' }));
  for (const [name, value] of Object.entries({ city: 'Bergen', name: 'Valve' })) other.setPropertyValue(name, value);
  await answered(part.performMenuActionWithId('reserve'), { ...nullRedirection, refreshNeeded: true }, 303);
  // The read has the city of the edit but the former name. "Bergen" is in the draft only, since
  // this part has not been saved, so it stays an edit. "Valve" is nowhere in the stored record, so
  // it is named as lost.
  await answered(other.read(), wireRecord('7', { name: 'Pump', city: 'Bergen', weight: 5 }));
  expect(other.buffer.edits).toMatchObject([{ name: 'city', value: 'Bergen' }]);
  expect(other.takeLostEdits()).toMatchObject([{ name: 'name', value: 'Valve' }]);
});

test('a new record stays the same one when its save has given it an id', async () => {
  const { dialog, nextRequest, answered } = scriptedDialog<EditorDialog>(details);
  await answered(dialog.read(), wireRecord('null', stored));
  const saving = dialog.write();
  const save = await nextRequest();
  // Entered between the save and its answer, so the save can't have carried it. The edit has to
  // pass to the model that the save returns and outlive the change of the id from "null" to "9".
  dialog.setPropertyValue('name', 'Valve');
  save.answer(savedAnswer);
  const saved = (await saving) as EditorDialog;
  await answered(saved.read(), wireRecord('9', stored));
  expect([saved.record.id, shown(saved).name, saved.takeLostEdits()]).toEqual(['9', 'Valve', []]);
});

describe('side effects', () => {
  test('are shown, saved where writable, and lose against what was typed since', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('name', 'Va');
    const processing = dialog.processSideEffects('name', 'Va');
    const request = await nextRequest();
    dialog.setPropertyValue('name', 'Valve');
    // The name was typed on since the request, so "VA" loses against "Valve". The city was not
    // typed by the user, so "Bergen" is taken over and goes out with the next action. The total is
    // shown as 9 but left out, as it can't be written.
    request.answer(effects({ ...stored, name: 'VA', city: 'Bergen', total: 9 }));
    await processing;

    expect(request.body.propertyValue).toBe('Va');
    expect(shown(dialog)).toMatchObject({ name: 'Valve', city: 'Bergen', total: 9 });
    const action = await answered(dialog.performMenuActionWithId('check'), nullRedirection, 303);
    expect(valuesOf(action.body.pendingWrites)).toEqual({ name: 'Valve', city: 'Bergen' });
  });

  // The order of typing decides. The weight was entered after the name, so the effects of the name
  // may not replace it, and 1 is ignored. Then the name is entered once more, which makes it the
  // later one, and now the 3 comes through.
  test('replace nothing that was typed after the edit that they follow from, even if it was sent along', async () => {
    const { dialog, answered } = await openEditor();
    dialog.setPropertyValue('name', 'Valve');
    dialog.setPropertyValue('weight', 2);
    await answered(dialog.processSideEffects('name', 'Valve'), effects({ name: 'VALVE', weight: 1 }));
    expect(shown(dialog)).toMatchObject({ name: 'VALVE', weight: 2 });
    dialog.setPropertyValue('name', 'Hose');
    await answered(dialog.processSideEffects('name', 'Hose'), effects({ name: 'HOSE', weight: 3 }));
    expect(shown(dialog)).toMatchObject({ name: 'HOSE', weight: 3 });
  });

  test('that only repeat a text leave the value for which it turned out to stand', async () => {
    const { dialog, nextRequest } = await openEditor();
    dialog.setPropertyValue('name', 'Valve');
    dialog.setPropertyValue('weight', 2);
    const processing = dialog.processSideEffects('weight', 2);
    const request = await nextRequest();
    // While the request is open, the entered text turns out to stand for "V-1". The answer brings
    // back the text itself, which is an echo and no new value, so it must not undo that.
    dialog.readEditAs('name', 'V-1');
    request.answer(effects({ name: 'Valve', weight: 2 }));
    await processing;
    expect(shown(dialog).name).toBe('V-1');
  });

  test('of an older request do not replace those of a newer one', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    const older = dialog.processSideEffects('weight', 3);
    const slow = await nextRequest();
    await answered(dialog.processSideEffects('weight', 4), effects({ total: 40 }));
    // Requests can be answered out of order. The answer for weight 3 comes after the one for
    // weight 4 and is dropped, or the total would belong to a weight that was entered earlier.
    slow.answer(effects({ total: 30 }));
    await older;
    expect(shown(dialog).total).toBe(40);
  });

  test('outlast a slow read that began before them, and no later one', async () => {
    const { dialog, nextRequest, answered } = await openEditor();
    const reading = dialog.read();
    const slow = await nextRequest();
    await answered(dialog.processSideEffects('weight', 4), effects({ total: 40 }));
    // The read began before the side effects, so its total is older than theirs and 40 stays,
    // while its new city is still taken over. A read that begins afterwards is newer and puts the
    // total back to 1.
    slow.answer(wireRecord('7', { ...stored, city: 'Bergen' }));
    await reading;
    expect(shown(dialog)).toMatchObject({ total: 40, city: 'Bergen' });
    await answered(dialog.read(), wireRecord('7', stored));
    expect(shown(dialog).total).toBe(1);
  });

  // An empty answer with status 204 changes nothing. The other one has neither type tags nor an id
  // or a format, and the text "9" still has to become a number by means of the definition.
  test.each([
    { answer: null, status: 204, total: 1 },
    { answer: { record: { properties: [{ name: 'total', value: '9' }] } }, status: 200, total: 9 },
  ])('may be answered with $answer', async ({ answer, status, total }) => {
    const { dialog, answered } = await openEditor();
    await answered(dialog.processSideEffects('weight', 4), answer, status);
    expect(shown(dialog).total).toBe(total);
  });

  test('may bring a new property along, which can be filled in', async () => {
    const { dialog, answered } = await openEditor();
    const recordDef = { type: tag('RecordDef'), ...wireRecordDef({ weight: { format: 'decimal' }, reason: {} }) };
    await answered(dialog.processSideEffects('weight', 4), { ...effects({ weight: 4 }), recordDef });
    expect(shown(dialog)).toHaveProperty('reason', null);
  });

  // The property came with the side effects, and the read after the action does not contain it.
  // The weight still reads 2 on the server, so the action took nothing, and both entries have to
  // stay.
  test.each([{ reason: null }, { reason: 'Wear' }])(
    'may bring one with $reason, and what is entered there outlives an action that takes no edits',
    async ({ reason }) => {
      const { dialog, answered } = await openEditor();
      const recordDef = { type: tag('RecordDef'), ...wireRecordDef({ weight: { format: 'decimal' }, reason: {} }) };
      dialog.setPropertyValue('weight', 4);
      await answered(dialog.processSideEffects('weight', 4), { ...effects({ weight: 4, reason }), recordDef });
      dialog.setPropertyValue('reason', 'Leaks');
      await answered(dialog.performMenuActionWithId('print'), { ...nullRedirection, refreshNeeded: true }, 303);
      await answered(dialog.read(), wireRecord('7', stored));
      expect(shown(dialog)).toMatchObject({ weight: 4, reason: 'Leaks' });
    },
  );

  // The status belongs to the late answer of the side effects, not to the call that ends the
  // dialog. Even a 404 must let the processing finish without an error, and a late value must not
  // reach the buffer of a dialog that is over.
  test.each([
    ['saved', (dialog: EditorDialog): Promise<unknown> => dialog.write(), 200],
    ['cancelled', (dialog: EditorDialog) => dialog.changeViewMode('READ'), 200],
    ['closed', (dialog: EditorDialog) => dialog.destroy(), 404],
  ])('change nothing once the dialog was %s', async (_, end, status) => {
    const { dialog, nextRequest, answered } = await openEditor();
    const processing = dialog.processSideEffects('name', 'Valve');
    const slow = await nextRequest();
    await answered(end(dialog), savedAnswer);
    slow.answer(effects({ city: 'Bergen' }), status);
    await processing;
    expect(shown(dialog).city).toBe('Oslo');
  });
});

describe('large properties', () => {
  // The 600,000 characters need two requests: the first replaces what is there, the second
  // appends. Removing a photo takes one request that does not append.
  test.each([
    { content: new LargeProperty('A'.repeat(600_000), 'image/png'), appends: [false, true] },
    { content: null, appends: [false] },
  ])('go first, in chunks $appends, and the record leaves them out', async ({ content, appends }) => {
    const { dialog, nextRequest, answered } = await openEditor();
    dialog.setPropertyValue('photo', content);
    const writing = dialog.write();
    const chunks = [];
    for (const append of appends) {
      const request = await nextRequest();
      expect(request).toMatchObject({ call: 'PUT record/photo', body: { append } });
      chunks.push(request.body.value);
      request.answer({});
    }
    // Join turns null into an empty text, so the row without content compares as equal. Comparing
    // to true keeps a failure from printing the whole content.
    expect(chunks.join('') === (content?.value ?? '')).toBe(true);
    // The photo is an edit, but it has gone ahead already, so the record is sent with an empty
    // list of properties.
    expect(await answered(writing, savedAnswer)).toMatchObject({ call: 'PUT record', body: { properties: [] } });
  });

  test('are read once, but again after a failure', async () => {
    const { dialog, held, answered } = await openEditor();
    await expect(answered(dialog.readLargeProperty('photo'), { message: 'No' }, 500)).rejects.toBeDefined();
    await answered(dialog.readLargeProperty('photo'), { value: 'AAAA', hasMore: false, contentType: 'image/gif' });
    // This third call is not answered by the test. It succeeds because the content is kept from
    // the second one, and the empty list of held requests shows that nothing was sent; the failed
    // first call must not have been kept.
    expect((await dialog.readLargeProperty('photo')).toUrl()).toBe('data:image/gif;base64,AAAA');
    expect(held).toEqual([]);
  });

  // Base64 works in groups of three bytes. "abc" and "def" fill theirs, so their texts could
  // simply be put together. "a" and "bc" end in padding, "YQ==" and "YmM=", which would then stand
  // in the middle, so the chunks have to be joined as bytes and encoded anew.
  test.each([[['abc', 'def', 'g']], [['a', 'bc', 'defg']]])('are joined from the chunks %j', async (pieces) => {
    const content = await Dialog.loadLargeProperty(async ({ sequence }) => ({
      value: btoa(pieces[sequence] ?? ''),
      hasMore: sequence < pieces.length - 1,
    }));
    expect(content.encodedData).toBe(btoa('abcdefg'));
  });
});

test('a details dialog needs its first read, a form does not, and only the server asks for a refresh', async () => {
  const {
    dialog: form,
    nextRequest,
    answered,
  } = scriptedDialog({ ...details, id: 'f1', view: { type: tag('Form') }, children: [details] });
  const child = form.children?.[0] as EditorDialog;
  expect([form.isRefreshNeeded, child.isRefreshNeeded]).toEqual([false, true]);

  const reading = child.read();
  const slowRead = await nextRequest();
  await answered(child.performMenuActionWithId('check'), { ...nullRedirection, refreshNeeded: true }, 303);
  // The read was sent before the action that asked for the refresh, so its answer may be out of
  // date. It fills the dialog but does not settle that request; a read that starts afterwards
  // does.
  slowRead.answer(wireRecord('7', stored));
  await reading;
  expect([form.isRefreshNeeded, child.isRefreshNeeded]).toEqual([false, true]);

  await answered(child.read(), wireRecord('7', stored));
  expect(child.isRefreshNeeded).toBe(false);
});

test('"back" leaves its mark before the dialog is deleted', async () => {
  const { dialog, nextRequest } = await openEditor();
  const destroying = dialog.destroy(true);
  const request = await nextRequest();
  // Checked while the DELETE is still unanswered: whoever looks for the mark in the meantime has
  // to find it already.
  expect(await DialogProxyTools.readBackActionPerformed('acme', 's1', 'd1')).toBe(true);
  request.answer({});
  await destroying;
  expect([request.call, dialog.dialogMode]).toEqual(['DELETE', 'DESTROYED']);
});

test('a search submits its whole record, and clearing it keeps the sort order', async () => {
  const recordDef = wireRecordDef({ city: {}, city_operation: {}, keyword: {}, sortOrder: {} });
  const { dialog, answered } = scriptedDialog<SearchDialog>({ ...details, isSearchDialog: true, recordDef });
  const sortOrder = [{ name: 'city', direction: 'DESC' }];
  await answered(dialog.read(), wireRecord('1', { city: 'Oslo', city_operation: 'Equal', keyword: 'pump', sortOrder }));
  dialog.clearSearchValues();
  const { body } = await answered(dialog.write(), nullRedirection, 303);

  expect(dialog.searchablePropertyNames).toEqual(['city']);
  // The values follow the order of the definition. The city and its operator are cleared to null,
  // the keyword to an empty text, and the sort order is left alone. All four are sent, while an
  // editor would send just its edits.
  expect(body.properties?.map(({ value }) => value)).toEqual([null, null, '', sortOrder]);
});
