/*
 * Runs the page controller against a sample server whose dialogs the tests declare themselves, and
 * checks what was requested, what the server then holds, what the store shows and what the user is
 * told. A test opens its dialogs with openDialog or showMeter and acts through perform, while
 * server.faults loses, cuts, holds or refuses chosen requests. The declared rows are the server's
 * live data: a test writes to them to play a colleague and reads them to see what was stored.
 * settle() lets pending work go on, so the order of hold, press, settle and release decides what
 * overtakes what.
 */
import { autorun, when } from 'mobx';
import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';
import { DetailsDialogStore, type ListDialogStore, rootStore, serviceFactory } from '@/core/zucore';
import { userKeyOf } from '@/core/stores/session/userKeyOf';
import { alert } from '@/device/alert';
import { pickedContent } from '@/device/pickedContent';
import { presses } from '@/device/strayPress/presses';
import { hasUnsavedEntries } from '@/pages/dialog/unsavedEntries';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { searchController } from '@/quarl/controllers/searchController';
import type { MenuAction } from '@/core/stores/dialogs/DialogStore';
import { keepQueried } from '@/quarl/nodes/list/queries';
import { requestHandlersOf } from '@/quarl/nodes/list/requestHandlersOf';
import { whenStale } from '@/quarl/nodes/view/whenStale';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import {
  Brisvane,
  CodeRef,
  type DialogRedirection,
  isRefusal,
  Log,
  messageOf,
  type PropertyValue,
  RecordSet,
  TimeValue,
} from '@/sdk';
import { openDialog } from '@test/app/openDialog';
import { resetDevice } from '@test/app/storesOnDevice';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { tag, wireRecord } from '@test/fixtures/wireRecords';
import { settle } from '@test/time/settle';
import { stopClock } from '@test/time/stopClock';
import { lostWork } from './lostWork';
import { unsavedTextOf } from './unsavedText';
import { pageController } from '.';
import { holdsActionsEntries } from './unseenActions';
import {
  type Action,
  action,
  close,
  Content,
  type Details,
  details,
  field,
  form,
  list,
  open,
  Refusal,
  refresh,
  reopen,
  replaceWith,
  type Row,
  rowAction,
  rowsAction,
  stay,
} from '../../../../sample-server/declare';
import { OpenDetails } from '../../../../sample-server/dialogs/OpenDetails';
import type { SampleServer } from '../../../../sample-server/SampleServer';

const { ui } = constants;

// A clock left frozen by a Date.now spy, or a replaced OpenDetails.prototype.changeMode, would
// otherwise carry over into the next test.
afterEach(() => jest.restoreAllMocks());
afterAll(resetDevice);

/**
 * What is in more is spread last and so wins over the page; it carries selectedArray, actionParams
 * or modifiers. To press in another part of a form, callers exchange the store in the page itself,
 * as in { ...page, dialogStore }.
 */
const perform = (page: DialogPageProps, actionId: string, more = {}) =>
  pageController.performAction({ ...page, actionId, ...more });

/**
 * Looks under the id of the root dialog, so it finds the same value whichever part of a form the
 * page stands for.
 */
const rootValue = <Value>({ dialogStore, uiStore }: DialogPageProps, key: string) =>
  uiStore.getValueForUIObject<Value>(dialogStore.getRootDialogId(), key);

/**
 * Joins both texts of the busy status, as in "Performing: History / Please wait". It gives
 * undefined when the root dialog has no status, which is how the tests recognise a page that is
 * free again.
 */
function busyText(page: DialogPageProps) {
  const status = rootValue<{ status: SdkBusyStatus } | null>(page, ui.GLOBAL_SDK_BUSY)?.status;
  return status && `${status.loadingText} / ${status.detailText}`;
}

/**
 * Opens a meter and reads its record before the test goes on. What is in more replaces the default
 * "history" action rather than adding to it, since it is spread after the actions. The row handed
 * back is the object that the server serves, so assigning to it changes the stored record without
 * the store hearing of it.
 */
async function showMeter(more?: Partial<Details>) {
  const declared = meter({ actions: [action('history', 'History', () => open(meterList(1)))], ...more });
  const opened = await openDialog<DetailsDialogStore>(declared);
  await opened.store.readRecord();
  return { ...opened, row: declared.row };
}

describe('menu actions', () => {
  describe('an action that ends the editing, tried again after a try without an answer', () => {
    // The action sets each open dialog of each session to READ on the server and answers with a
    // mere refresh, so the page learns of the new mode only by reading. Its callback uses opened
    // before that is assigned in the text, which works because it runs at a press and not before.
    // The count of tries includes requests that were cut.
    async function showFinish() {
      const finish = action('finish', 'Finish', () => {
        for (const { dialogs } of opened.server.sessions) for (const dialog of dialogs.values()) dialog.mode = 'READ';
        return refresh();
      });
      const opened = await showMeter({ mode: 'WRITE', actions: [finish] });
      return { ...opened, tries: () => opened.server.requests('POST actions/finish').length };
    }

    // The first press does its work on the server, but the answer is lost. The second one sends
    // nothing and only brings the store to read mode, so the count stays 1. With that the doubt is
    // settled, and the third press counts as a new one and is sent, which makes 2.
    test('is not performed twice', async () => {
      const { page, server, store, tries } = await showFinish();
      server.faults.lose('POST actions/finish');
      await perform(page, 'finish');
      await perform(page, 'finish');
      expect([tries(), store.dialog.isReadMode]).toEqual([1, true]);
      await perform(page, 'finish');
      expect(tries()).toBe(2);
    });

    // Here "Finish" is cut and has done nothing; it is the save without an answer that ends the
    // editing on the server. Read mode alone is therefore no proof that "Finish" went through. The
    // next press is held back so that the user can look, and the one after it is sent: 2 requests,
    // the one that was cut included.
    test('is performed once the user has looked, if it was a save in between that has ended the editing', async () => {
      const { page, server, store, tries } = await showFinish();
      store.setPropertyValue('name', 'Outlet');
      server.faults.cut('POST actions/finish');
      await perform(page, 'finish');
      server.faults.lose('PUT record');
      await pageController.performWrite(page);
      await perform(page, 'finish');
      await perform(page, 'finish');
      expect(tries()).toBe(2);
    });
  });

  // The second press is made from within onTransition, when the answer has come but the page is
  // still following it. Returning its promise keeps the transition open until that press has been
  // dealt with. The busy status must last this long, or "history" would be requested twice, and it
  // must be gone once the first press has ended.
  test('the page is busy until it has followed the answer, so a second press opens nothing', async () => {
    const { page, server, onTransition } = await showMeter();
    const texts: unknown[] = [];
    onTransition.mockImplementation(() => {
      texts.push(busyText(page));
      return settle().then(() => perform(page, 'history'));
    });

    const performed = perform(page, 'history');
    // Read in the same turn as the press, without an await between them: the status has to be set
    // before performAction first waits for anything.
    texts.push(busyText(page));
    await performed;

    expect(texts).toEqual(['Performing: History / Please wait', 'Performing: History / Please wait, opening']);
    expect(server.requests('POST actions/history')).toHaveLength(1);
    expect(busyText(page)).toBeUndefined();
  });

  // The value of later is the time on the clock from the arrival of the next job to the press, and
  // a negative one means that the finger went down first. After a change by the timer, a press 100
  // before or 0 after it is not sent, while one 250 after it is. After a change that the user
  // asked for, the press is sent in both orders.
  test.each([
    { what: 'the timer has brought the next job', byTimer: true, later: 0, times: 0 },
    { what: 'the timer has brought the next job, and a look at it,', byTimer: true, later: 250, times: 1 },
    { what: 'the user has asked for the next job', byTimer: false, later: 0, times: 1 },
    { what: 'the timer has brought the next job beneath the finger,', byTimer: true, later: -100, times: 0 },
    { what: 'the user has asked for the next job, and already pressed,', byTimer: false, later: -100, times: 1 },
  ])('right after $what a first press on "Finish" is sent $times times', async ({ byTimer, later, times }) => {
    const { page, store, server, row } = await showMeter({ actions: [action('finish', 'Finish', stay)] });
    // Another id on the served row is all it takes for the next read to bring another record.
    row.id = 'M-2';
    store.setRefreshTriggerByTimer(byTimer);
    const wait = stopClock();
    const press = () => presses.begin(10, 10, 'finger');
    presses.interrupt();
    if (later < 0) press();
    // One of the two waits is 0 in each case. With later at -100 the press comes first, the clock
    // moves by 100 and the record arrives beneath the finger; with 250 the record arrives, the
    // clock moves and the press follows.
    wait(Math.max(-later, 0));
    await store.readRecord();
    wait(Math.max(later, 0));
    if (later >= 0) press();
    await perform(page, 'finish');
    expect(server.requests('POST actions/finish')).toHaveLength(times);
  });

  // The first "Finish" makes M-2 the current job. The read that would show it is started but not
  // awaited, so the second press still comes from somebody who has seen M-1 only. It must end in
  // the message about another record, whether the action belongs to the form or to its part, and
  // the server must have got one request.
  test.each(['part', 'form'])(
    'a second "Finish" of the %s does not reach the next job, which nobody has seen',
    async (owner) => {
      const row = { id: 'M-1' };
      // Object.assign returns the row, which is truthy, so the expression as a whole gives the
      // answer of refresh().
      const next = () => Object.assign(row, { id: 'M-2' }) && refresh();
      const actions = [action('finish', 'Finish', next)];
      const { page, store, formStore, server, onError } = await openDialog<DetailsDialogStore>(
        form({ name: 'Round', children: [meter({ row, actions })], actions }),
      );
      await store.readRecord();
      const dialogStore = owner === 'form' ? formStore : store;
      await perform({ ...page, dialogStore }, 'finish');
      void store.readRecord();
      await perform({ ...page, dialogStore }, 'finish');
      expect(server.requests('POST actions/finish')).toHaveLength(1);
      expect(onError.mock.calls).toMatchObject([[{ err: { message: expect.stringContaining('another record') } }]]);
    },
  );

  test('the diagnostics always open in a tab', async () => {
    const { page, onTransition } = await showMeter({ actions: [action('launchDiagnosticsNSR', 'Diagnose', stay)] });
    // The modifiers are frozen, so writing OPEN_IN_TAB into them would throw. The controller has
    // to hand on a copy, in which the caller's OPEN_IN_MODAL stays beside the new entry.
    await perform(page, 'launchDiagnosticsNSR', { modifiers: Object.freeze({ OPEN_IN_MODAL: true }) });
    expect(onTransition.mock.calls[0]?.[1]).toEqual({ OPEN_IN_MODAL: true, OPEN_IN_TAB: true });
  });

  // The spy calls through except for the refusals queued on it. With one refusal "goOffline" fails
  // and "settings" follows without a report. With two, "settings" fails as well and is reported,
  // but does not lead to the settings once more: the calls are the same two either way, which
  // rules out a circle.
  test.each([
    { refusals: 1, reported: [] },
    { refusals: 2, reported: ['Error performing action: settings'] },
  ])('a missing offline password leads to the settings, once ($refusals refusals)', async ({ refusals, reported }) => {
    const { page, onError } = await showMeter();
    const performMenuAction = jest.spyOn(page.dialogStore, 'performMenuAction');
    for (let count = 0; count < refusals; count++)
      performMenuAction.mockRejectedValueOnce({ message: serviceFactory.lang.errors.passwordNotSetMessage });
    await perform(page, 'goOffline');
    expect(performMenuAction.mock.calls.map(([{ actionId }]) => actionId)).toEqual(['goOffline', 'settings']);
    expect(onError.mock.calls.map(([{ title }]) => title)).toEqual(reported);
  });

  // The action request is held so that the cancel event comes while the download is still under
  // way. Only then is the request released. The promise has to resolve to undefined instead of
  // rejecting, and nothing may be reported.
  test('a download that the user cancels is no failure', async () => {
    const { page, server, onError } = await showMeter();
    const release = server.faults.hold('POST actions/*');
    const download = perform(page, 'downloadSelectedItems');
    await settle();
    await Brisvane.triggerLoaderEvent('acme', 'ann', 'cancelOfflineCrawling');
    release();
    expect(await download).toBeUndefined();
    expect([onError.mock.calls, server.requests('POST actions/*').length]).toEqual([[], 2]);
  });

  // An invalid session makes performAction reject instead of calling onError, so whoever awaits it
  // has to expect that. The busy status must be cleared on this way out, too, or the page would
  // stay blocked.
  test.each([
    ['history', 'POST actions/*'],
    ['#refresh', 'GET record'],
  ])('an invalid session fails %s and is not reported', async (actionId, request) => {
    const { page, server, onError } = await showMeter();
    server.faults.refuse(request, 'Ended', { type: 'InvalidSession' as never });
    await expect(perform(page, actionId)).rejects.toMatchObject({ type: 'InvalidSession' });
    expect(onError).not.toHaveBeenCalled();
    expect(busyText(page)).toBeUndefined();
  });
});

// What remains of a row after actionId and mode are taken out is the error expected of onError.
// Matching the whole list of calls also proves that there was exactly one report. Nothing is
// unsaved in these cases, and still only the changes of mode are "HARD". "#expr" fails for a
// reason of its own, as no client action has that name.
test.each([
  { actionId: 'history', title: 'Error performing action: history', type: 'SOFT' },
  { actionId: '#refresh', title: 'Error performing action: #refresh', type: 'SOFT' },
  { actionId: '#copyToClipboard', title: 'Error performing action: #copyToClipboard', type: 'SOFT' },
  { actionId: '#search', title: 'Error performing action: #search', type: 'SOFT' },
  { actionId: '#expr', title: 'Client action not found: #expr', type: 'SOFT' },
  { actionId: '#edit', title: 'Error changing to write mode', type: 'HARD' },
  { actionId: '#cancel', mode: 'WRITE', title: 'Error changing to read mode', type: 'HARD' },
  { actionId: '#save', mode: 'WRITE', title: 'Error', type: 'SOFT', isRefusedSave: true },
] as const)('a failure of $actionId is reported and frees the page', async ({ actionId, mode, ...error }) => {
  const { page, server, onError, onTransition } = await showMeter({ mode });
  server.faults.isOffline = true;
  await perform(page, actionId);
  expect(onError.mock.calls).toMatchObject([[error]]);
  expect(onTransition).not.toHaveBeenCalled();
  expect(busyText(page)).toBeUndefined();
  server.faults.clear();
});

// Only part 0 holds an unsaved note. Its own "Cancel" is the one failure expected to be "HARD", as
// that was to give up the note anyway. The other operations are "SOFT" although most of them
// concern parts without edits, so the edits of the whole page have to be looked at and not just
// those of the part that failed.
test.each([
  { name: '"Edit"', part: 1, operation: 'openWriteMode', type: 'SOFT' },
  { name: '"Cancel" beside them', part: 2, operation: 'openReadMode', type: 'SOFT' },
  { name: '"Cancel" of them', part: 0, operation: 'openReadMode', type: 'HARD' },
  { name: 'another view', part: 0, operation: 'openView', type: 'SOFT' },
  { name: 'the statistics', part: 3, operation: 'performCalculateStatistics', type: 'SOFT' },
  { name: 'a refresh', part: 1, operation: 'refreshDialog', type: 'SOFT' },
] as const)('with unsaved edits on the page, the failure of $name is $type', async ({ part, operation, type }) => {
  const children = [
    meter({ mode: 'WRITE' }),
    meter({ name: 'Read' }),
    meter({ name: 'Open', mode: 'WRITE' }),
    meterList(1),
  ];
  const { store, formStore, page, server, onError } = await openDialog<DetailsDialogStore>(
    form({ name: 'Station', children }),
  );
  await store.readRecord();
  store.setPropertyValue('note', 'Leaks');
  // One object serves all the operations: viewDescriptor is there for openView, and the cast lets
  // stores of details and of lists take the same place.
  const args = { ...page, dialogStore: formStore.childDialogStores[part] as never, viewDescriptor: { id: 'Wide' } };

  server.faults.isOffline = true;
  await pageController[operation](args);
  server.faults.clear();

  expect(onError.mock.calls).toMatchObject([[{ type }]]);
  expect(busyText(page)).toBeUndefined();
});

// Two steps could drop the entry: the change of view and the refresh after it. The store must
// still show "Leaks" after both, with "Wide" as the selected view.
test('another view of a dialog keeps its unsaved edits', async () => {
  const viewDescriptor = { id: 'Wide', name: 'Wide' };
  const { page, store } = await showMeter({ mode: 'WRITE', otherViews: [viewDescriptor] });
  store.setPropertyValue('note', 'Leaks');
  await pageController.openView({ ...page, viewDescriptor });
  await pageController.refreshDialog(page);
  expect([store.dialog.selectedViewId, store.getProperty('note')?.value]).toEqual(['Wide', 'Leaks']);
});

// Each row tells how far the user's work had got when the session ended. The title defaults to
// "were not saved"; "may not have been saved" is expected where a write has left without an
// answer, or where a value was found in another dialog. Pressing "#save" without edits still gives
// one alert, whereas "history" without edits gives none.
test.each([
  { actionId: '#save', isEdited: true, alerts: 1 },
  { actionId: '#save', isEdited: false, alerts: 1 },
  { actionId: 'history', isEdited: true, alerts: 1 },
  { actionId: 'history', isEdited: false, alerts: 0 },
  { actionId: '#refresh', isEdited: false, isTakingPhoto: true, alerts: 1 },
  { actionId: '#save', isEdited: true, hasReturned: true, alerts: 1 },
  { actionId: '#save', isEdited: true, isAnswerLost: true, alerts: 1, title: 'Your changes may not have been saved' },
  {
    actionId: '#save',
    isEdited: true,
    isAnswerLate: true,
    isCut: true,
    alerts: 1,
    title: 'Your changes may not have been saved',
  },
  // The read beside a save may hear of it first.
  { actionId: '#save', isEdited: true, isReadFirst: true, alerts: 1 },
  {
    actionId: '#save',
    isEdited: true,
    isReadFirst: true,
    isCut: true,
    alerts: 1,
    title: 'Your changes may not have been saved',
  },
  // Hours that were booked in another dialog are stored, and would be booked twice. A value that was found there is not.
  { actionId: '#refresh', isEdited: false, isElsewhere: true, alerts: 0 },
  {
    actionId: '#refresh',
    isEdited: false,
    isElsewhere: true,
    found: 'Leaks',
    alerts: 1,
    title: 'Your changes may not have been saved',
  },
])('a session that has expired at $actionId (edited: $isEdited) gives $alerts alerts', async (row) => {
  const { title = 'Your changes were not saved' } = row;
  const meterRow: Row = { id: 'M-1', note: '' };
  const { page, store, server } = await showMeter({ mode: 'WRITE', row: meterRow });
  // The alert stays open for a while instead of closing at once, so a second one raised in the
  // meantime would be counted, too.
  const show = jest.spyOn(alert, 'show').mockImplementation(async () => {
    await settle();
  });
  if (row.isEdited) store.setPropertyValue('note', 'Leaks');
  // A promise that never resolves plays a photo that is still being taken. It has to count as work
  // that would be lost although the store has no edit.
  if (row.isTakingPhoto) void pickedContent.prepare(new Promise(() => {}));
  if (row.hasReturned) store.getRootDialogStore().dialog.noteReturn();
  // Plays a visit to another dialog: "history" is performed, the served note changes, the return
  // is noted for this dialog and the record is read again. With found set to "Leaks" the page
  // shows a value that nobody has saved here, so the session's end is worth an alert. Without it
  // the note is still empty, and there is nothing to warn of.
  if (row.isElsewhere) {
    await perform(page, 'history');
    meterRow.note = row.found ?? '';
    store.getRootDialogStore().dialog.noteReturn(store.dialog.id);
    await store.readRecord();
  }
  if (row.isAnswerLost) server.faults.lose('PUT record');
  if (row.isAnswerLost) await perform(page, '#save');
  // Holding the write lets the session expire while the save is under way. With isAnswerLate the
  // save is pressed here, before the sessions end; with isReadFirst it is pressed only afterwards,
  // and the hold keeps its write from being the first to learn of the end.
  const release = row.isAnswerLate || row.isReadFirst ? server.faults.hold('PUT record') : undefined;
  const late = row.isAnswerLate && perform(page, '#save');
  await settle();
  const user = userKeyOf(rootStore.sessionStore.session!);
  server.expireSessions();
  const clock = jest.spyOn(Date, 'now');
  // Moves the clock on by two minutes, so that the record on the page is old enough for the save
  // to be accompanied by a read. That read is not held and meets the expired session first.
  if (row.isReadFirst) clock.mockReturnValue(Date.now() + 120_000);
  // Another request learns it first, such as that of the session's timer.
  if (late) await Brisvane.refreshSession(store.dialog.tenantId, store.dialog.sessionId).catch(() => {});
  const acting = late || perform(page, row.actionId);
  // The held write may go on only when the session has left the store. Released earlier, it could
  // itself bring the news, and the order under test would be lost.
  await when(() => !rootStore.sessionStore.session);
  clock.mockRestore();
  release?.(row.isCut ? 'afterActing' : undefined);
  await acting;
  await settle();
  expect(show.mock.calls.map(([shown]) => shown)).toEqual(Array(row.alerts).fill(title));
  // To be entered again, or copied.
  if (row.isEdited) expect(await lostWork.recall(user)).toMatch(/\nNote: Leaks$/);
  // What was recalled is kept under the user's key and not in a mock, so restoring the mocks does
  // not remove it.
  await lostWork.forget(user);
});

// The readings are the counter after each of three presses, and it starts at 10. With "lose" the
// first press counts to 11 unanswered, the second is held back and shows the outcome (11), and the
// third is a new one (12). With "cut" the first never arrives (10), so the second counts to 11 and
// the third to 12. The places differ in where the action leaves its trace and in what else happens
// between the presses.
test.each([
  { place: 'row', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'row with live values', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'row that it copies', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'row that was ticked among others', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'row', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'row that a timer reads', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'page', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'page that a timer reads', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'page', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'page that is being edited', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'page that is being edited', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'page that is edited further in between', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'page that is edited further in between', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'page whose other tab is opened before the next', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'page that the user opens for editing', fault: 'cut' as const, readings: [10, 11, 12] },
  { place: 'page that is the step of a wizard', fault: 'lose' as const, readings: [11, 11, 12] },
  { place: 'form that is the step of a wizard', fault: 'lose' as const, readings: [11, 11, 12] },
])('tries at an action on a $place, the first of them $fault, lead to $readings', async (tries) => {
  const row: Row = { id: 'M-1', reading: 10, age: 0 };
  const fields = { reading: field.integer('Reading'), age: field.integer('Age') };
  const copies = [row, { id: 'M-2', reading: 0 }];
  // In the case with live values the age grows at each read, without any action. Such a change
  // must not be taken for a trace of the action, and must not hide one either.
  const rows = () => {
    if (tries.place.endsWith('live values')) row.age = Number(row.age) + 1;
    return copies;
  };
  let count = 10;
  const actions = [
    action('count', 'Count', () => {
      // The counter lives outside the row, so it tells how often the action really ran even where
      // the row keeps its reading. What the page can notice depends on the place: a copied row
      // with a new id, a step with other fields, or a new reading.
      count++;
      if (tries.place.endsWith('copies')) copies.push({ ...row, id: `M-${count}` });
      else if (tries.place.endsWith('wizard')) steps.fields = { reading: field.integer(`Reading ${count}`) };
      else row.reading = count;
      return refresh();
    }),
  ];
  // Matches "being edited" and "edited further", but not "opens for editing". That last page
  // therefore starts in read mode, and openWriteMode is called on it after a press, which must not
  // be mistaken for a result of the action.
  const isEdited = tries.place.includes('edited');
  const steps = meter({ row, actions, mode: isEdited ? 'WRITE' : 'READ' });
  const declared = /^page|^form/.test(tries.place)
    ? form({ name: 'Job', actions, children: [steps, meterList(1)] })
    : meterList(0, { fields, rows, actions });
  const opened = await openDialog<DetailsDialogStore | ListDialogStore>(declared);
  const { store, formStore, server, onError } = opened;
  const page = tries.place.startsWith('form') ? { ...opened.page, dialogStore: formStore } : opened.page;
  const read = () => ('readRecord' in store ? store.readRecord() : store.refreshList());
  await read();
  if (isEdited) (store as DetailsDialogStore).setPropertyValue('note', 'Leaks');
  server.faults[tries.fault]('POST actions/*');
  const seen = [];
  for (const _each of tries.readings) {
    // Only the first press goes to both rows; the later ones go to M-1 alone. The doubt about the
    // first has to hold for each of its rows and not just for the same selection.
    const isAmongOthers = tries.place.endsWith('others') && seen.length === 0;
    await perform(page, 'count', { selectedArray: isAmongOthers ? ['M-2', 'M-1'] : ['M-1'] });
    seen.push(count);
    if (tries.place.endsWith('in between')) (store as DetailsDialogStore).setPropertyValue('note', `Leaks ${count}`);
    if (tries.place.endsWith('timer reads')) await read();
    if (tries.place.endsWith('for editing')) await (store as DetailsDialogStore).openWriteMode();
    if (tries.place.includes('tab')) await (formStore.lastChildStore as ListDialogStore).refreshList();
  }
  expect(seen).toEqual(tries.readings);
  // With "lose" two presses are reported: the one without an answer and the one that was held back
  // because of it. With "cut" it is only the first, since the second is sent and answered.
  expect(onError).toHaveBeenCalledTimes(tries.fault === 'lose' ? 2 : 1);
});

// The photo travels ahead of the action in a request of its own, and that is the one that is cut.
// The action has never left, so the message may simply ask for another try, without the warning
// that it may have been done.
test('an action that never left, as its photo did not arrive, is in no doubt', async () => {
  const fields = { photo: field.picture('Photo') };
  const { page, store, server, onError } = await showMeter({
    mode: 'WRITE',
    fields,
    actions: [action('take', 'Take')],
  });
  store.setLargePropertyWithEncodedData('photo', 'AAAA');
  server.faults.cut('PUT record/*');
  await perform(page, 'take');
  expect(messageOf(onError.mock.lastCall![0].err)).toMatch(/^Network request failed.*try again\.$/);
});

test('"#close" hands its id to the page once, however often it is pressed', async () => {
  const { page, onTransition } = await showMeter();
  // Both presses begin before either has ended. One of them has to give way, so that the page gets
  // one transition, and the busy status must be gone after both.
  await Promise.all([perform(page, '#close'), perform(page, '#close')]);
  await settle();
  expect(onTransition.mock.calls).toEqual([[{ dialogId: '#close' }]]);
  expect(busyText(page)).toBeUndefined();
});

describe('saving', () => {
  // Each row types something over a stored reading. A lone "-" or "," over 10 is held back as a
  // number that is only begun, but a "-" over an empty reading holds nothing back. "12,34,5" is
  // held back even over an empty one, while "1,234.5" passes as a number with a separator, and an
  // empty text passes as clearing the field.
  test.each([
    { actionId: '#save', typed: '-', reading: 10, isSent: false },
    { actionId: 'history', typed: ',', reading: 10, isSent: false },
    { actionId: '#save', typed: '', reading: 10, isSent: true },
    { actionId: '#save', typed: '-', reading: null, isSent: true },
    { actionId: '#save', typed: '12,34,5', reading: null, isSent: false },
    { actionId: '#save', typed: '1,234.5', reading: null, isSent: true },
  ])('$actionId with "$typed" in place of $reading is sent: $isSent', async ({ actionId, typed, reading, isSent }) => {
    const { page, store, server, onError } = await showMeter({ mode: 'WRITE', row: { id: 'M-1', reading } });
    store.setPropertyValue('reading', typed);
    await perform(page, actionId);
    // "#save" shows up as a write of the record and "history" as a request of its own. Adding up
    // both lists covers either action with one expected count.
    expect([...server.requests('PUT record'), ...server.requests('POST actions/history')]).toHaveLength(isSent ? 1 : 0);
    const told = { err: { message: expect.stringContaining('Reading holds no number') as string }, type: 'SOFT' };
    expect(onError.mock.calls).toMatchObject(isSent ? [] : [[told]]);
  });

  // The press first waits for the side effects of "12", which are held. The "-" is typed during
  // that wait, so a check made only at the press would have found a sound number and let it go.
  // The check has to be made after the wait: the row keeps its 10, "history" is not sent, and
  // there is one report, a refusal.
  test.each(['#save', 'history'])('%s is held back by a number that is begun while it waits', async (actionId) => {
    const { page, store, server, row, onError } = await showMeter({ mode: 'WRITE' });
    const release = server.faults.hold('POST sideEffects');
    store.setPropertyValue('reading', '12');
    store.sideEffects.schedule('reading', onError);
    const performed = perform(page, actionId);
    await settle();
    store.setPropertyValue('reading', '-');
    release();
    await performed;
    expect([row.reading, server.requests('POST actions/history').length]).toEqual([10, 0]);
    // What may have reached the server would be told otherwise.
    expect(onError.mock.calls.map(([{ err }]) => isRefusal(err))).toEqual([true]);
  });

  // Side effects that were cut once are asked for again on the way to the action, and nobody is
  // told. Cut a second time, they are reported once. In both cases the action itself is still
  // sent, so such a failure does not block it.
  test.each([
    { cuts: 1, told: 0 },
    { cuts: 2, told: 1 },
  ])('an action after $cuts cuts of what goes before it tells of $told failures', async ({ cuts, told }) => {
    const { page, store, server, onError } = await showMeter({ mode: 'WRITE' });
    for (let cut = 0; cut < cuts; cut++) server.faults.cut('POST sideEffects');
    store.setPropertyValue('reading', '12');
    store.sideEffects.schedule('reading', onError);
    await perform(page, 'history');
    expect([server.requests('POST actions/history').length, onError.mock.calls.length]).toEqual([1, told]);
  });

  // The faults are used up in the order in which they are queued: the request for "12" is cut, its
  // repetition is held, and a later one is cut again. "13" is typed during the hold, so its side
  // effects fail once as well and have to be repeated before the save leaves. The cost of 26,
  // twice 13, proves that they had arrived by then.
  test('what is typed while a save repeats what has failed is asked for twice, too, before it leaves', async () => {
    const { page, store, server, row, onError } = await showMeter({ mode: 'WRITE' });
    const type = (reading: string) => {
      store.setPropertyValue('reading', reading);
      store.sideEffects.schedule('reading', onError);
    };
    type('12');
    server.faults.cut('POST sideEffects');
    const release = server.faults.hold('POST sideEffects');
    server.faults.cut('POST sideEffects');
    const saving = perform(page, '#save');
    await settle();
    type('13');
    release();
    await saving;
    expect([row.reading, row.cost, onError.mock.calls]).toEqual([13, 26, []]);
  });

  // Side effects of the first part are held while something is pressed in the part beside it,
  // which may lead the whole form on to another record. Whether it is a row's action, a part's
  // action or a save, there must be 0 requests during the hold and 1 after it.
  test.each([
    {
      what: 'a row',
      beside: meterList(1, { actions: [rowAction('pick', 'Pick', refresh)] }),
      call: 'POST actions/pick',
    },
    { what: 'an action', beside: meter({ actions: [action('pick', 'Pick', refresh)] }), call: 'POST actions/pick' },
    { what: 'a save', beside: meter({ mode: 'WRITE' }), actionId: '#save', call: 'PUT record' },
  ])('$what waits for what is being worked out for the record beside it, which it may lead on', async (row) => {
    const { page, store, formStore, server, onError } = await openDialog<DetailsDialogStore>(
      form({ name: 'Meters', children: [meter({ mode: 'WRITE' }), row.beside] }),
    );
    await store.readRecord();
    const release = server.faults.hold('POST sideEffects');
    store.setPropertyValue('reading', '12');
    store.sideEffects.schedule('reading', onError);
    const selectedArray = row.what === 'a row' ? ['M-0'] : undefined;
    const beside = { ...page, dialogStore: formStore.lastChildStore! };
    const performed = perform(beside, row.actionId ?? 'pick', { selectedArray });
    await settle();
    expect(server.requests(row.call)).toHaveLength(0);
    release();
    await performed;
    expect(server.requests(row.call)).toHaveLength(1);
  });

  // With close as the answer to a save, the lost write has been stored and has ended the dialog on
  // the server. "Cancel" can therefore no longer undo it. The user has to hear this both when the
  // server can be reached again and when it cannot, so a failed request must not hide the message.
  test.each([
    { line: 'has come back', isOffline: false },
    { line: 'is still dead', isOffline: true },
  ])('"Cancel" after a save without an answer tells that it may have been stored: the line $line', async (row) => {
    const { page, store, server, onError } = await showMeter({ mode: 'WRITE', onSaved: close });
    store.setPropertyValue('note', 'Leaks');
    server.faults.lose('PUT record');
    await perform(page, '#save');
    server.faults.isOffline = row.isOffline;
    await perform(page, '#cancel');
    server.faults.clear();
    const message: unknown = expect.stringContaining('may have been stored');
    expect(onError.mock.calls).toMatchObject([[{ isRefusedSave: true }], [{ isFailedCancel: true, err: { message } }]]);
  });

  // The answers stay and refresh do not tell the page which mode the server is in now. The store
  // must therefore be flagged for a read, and that read has to bring read mode. The test's name
  // shows the index of the case, as functions have no readable text.
  test.each([stay, refresh])(
    'after a "Cancel" that is answered with a redirection, no field takes entries that a save could lose (%#)',
    async (onCancelled) => {
      const { page, store } = await showMeter({ mode: 'WRITE', onCancelled });
      await perform(page, '#cancel');
      expect(store.isRefreshNeeded).toBe(true);
      await store.readRecord();
      expect(store.dialog.isReadMode).toBe(true);
    },
  );

  // While "start" is held, the user types a note and a cost; the action then makes the note
  // read-only. The check refuses a record whose closed note is filled, so the next press fails
  // with "Note is closed". The press after it must go without the note and store the cost of 25,
  // and an alert names the text that was left out. Without that step a field nobody can edit would
  // block each further save.
  test.each(['#save', 'start'])(
    'what was typed while an action closed its field keeps %s back only once',
    async (next) => {
      const fields = { note: field.text('Note'), cost: field.decimal('Cost') };
      const row: Row = { id: 'M-1', note: '', cost: 20 };
      const check = ({ note }: Row) => {
        if (fields.note.isReadOnly && note) throw new Refusal('Note is closed');
      };
      const start = action('start', 'Start', ({ edits }) => {
        check({ ...row, ...edits });
        Object.assign(row, edits);
        fields.note = field.text('Note', { isReadOnly: true });
        return reopen();
      });
      const opened = await showMeter({ mode: 'WRITE', row, fields, check, actions: [start] });
      const { page, store, formStore, server, onTransition, onError } = opened;
      // Plays the page that follows the answer: it loads the form again, and only then does the
      // store learn that the note has become read-only.
      onTransition.mockImplementation(async (answer) => {
        if (answer) await rootStore.sessionStore.openOrRefreshDialogStore(formStore.dialog.id);
      });
      const show = jest.spyOn(alert, 'show').mockResolvedValue(undefined as never);
      const release = server.faults.hold('POST actions/start');
      const starting = perform(page, 'start');
      await settle();
      store.setPropertyValue('note', 'Leaks');
      store.setPropertyValue('cost', '25');
      release();
      await starting;
      await store.readRecord();
      await perform(page, next);
      await perform(page, next);
      expect(row).toMatchObject({ note: '', cost: 25 });
      expect(onError.mock.calls).toMatchObject([[{ err: { message: 'Note is closed' } }]]);
      expect(show.mock.calls.map(([, text]) => text)).toEqual([expect.stringMatching(/not saved: Note "Leaks"$/)]);
    },
  );

  test('a save waits for what has been picked and is still being read', async () => {
    const { page, store, row } = await showMeter({ mode: 'WRITE' });
    // The third argument of setTimeout is passed on to done, so the promise resolves to "plan.dwg"
    // after 30 ms. That is later than the press on "#save", which has to wait for it.
    const read = new Promise<string>((done) => setTimeout(done, 30, 'plan.dwg'));
    void pickedContent.prepare(read).then((name) => store.setPropertyValue('note', name));
    await perform(page, '#save');
    expect(row).toMatchObject({ note: 'plan.dwg' });
  });

  // A choice is begun before the save, but its value arrives only afterwards. The save did not
  // contain it, so it must not look like stored data: the field goes on showing the stored note,
  // and the alert names the field whose value came too late.
  test('what arrives after a save that went without it does not pass for stored, and is named', async () => {
    const { page, store, row } = await showMeter({ mode: 'WRITE' });
    const show = jest.spyOn(alert, 'show').mockResolvedValue();
    const enter = pageController.beginChoice(store);
    store.setPropertyValue('reading', 12);
    await perform(page, '#save');
    enter('note', () => store.setPropertyValue('note', 'plan.dwg'));
    expect([row.reading, store.getProperty('note')?.value]).toEqual([12, row.note]);
    expect(show.mock.lastCall?.[1]).toMatch(/not saved: Note/);
  });

  // A record is edited on two pages, one above the other: older is typed below, newer is saved
  // above, and names lists what the alert must contain. Depending on the case the newer text is
  // named as stored, "SEALED ", or as typed, "Sealed". Nothing is named where the older text
  // contains it, as "Leaks, so sealed" does. Numbers are not compared that way: 138 contains the
  // digits 38, and yet 38 is named.
  test.each([
    { names: ['Note: SEALED '] },
    // As by whoever opens the record once more while its save is under way.
    { isEnteredMeanwhile: true, names: ['Note: SEALED '] },
    { staysOpen: true, names: ['Note: SEALED '] },
    { field: 'reading', older: '138', newer: '38', names: ['Reading: 38'] },
    { keepsDraft: true, names: ['Note: Sealed'] },
    { keepsDraft: true, older: 'Leaks, so sealed', names: [] },
    // Right after the way back, before the page has been read.
    { press: '#save', names: ['Note: Sealed'] },
    { press: 'report', names: ['Note: Sealed'] },
    { older: 'Leaks, so sealed', names: [] },
    { isTaken: true, names: [] },
    { isRow: true, names: ['Note: Sealed'] },
    // Its text was there before.
    { isOther: true, stored: 'Sealed', names: [] },
    { isOther: true, names: [] },
    { isOther: true, keepsDraft: true, names: [] },
    // A comment on it, say.
    { isOther: true, title: 'Inlet', dialog: { recordId: 'null' }, names: [] },
    { isOther: true, title: 'Inlet', dialog: { dialogMode: 'CREATE' as const }, names: [] },
    { isOther: true, title: 'Inlet', around: { recordId: 'null' }, names: [] },
  ])('names the text of another page that an older one here would replace: %j', async (story) => {
    const { field: name = 'note', older = 'Leaks', newer = 'Sealed', stored = '' } = story;
    const {
      isTaken,
      isOther,
      title = '',
      dialog,
      around,
      isRow,
      staysOpen,
      keepsDraft,
      isEnteredMeanwhile,
      press,
      names,
    } = story;
    const row: Row = { id: 'M-1', name: 'Inlet', note: stored };
    const rows = meterList(0, { fields: { note: field.text('Note') }, rows: () => [row], isEditable: true });
    // The server stores "Sealed" as "SEALED ", so case and a space at the end must not make it
    // look like somebody else's text. Returning undefined leaves the upper dialog open; otherwise
    // it closes and calls for a refresh of the page below.
    const onSaved = (saved: Row) => {
      saved.note = `${(saved.note as string).toUpperCase()} `;
      return staysOpen ? undefined : { ...close(), refresh: true };
    };
    // Opens the second page on the very same row, unless isOther is set: then it is a separate row
    // that shares the id M-1 and must not be mistaken for it. With isTaken the action stores the
    // edits first, so nothing is left unsaved below, and no newer text can be replaced.
    const report = action('report', 'Report', ({ edits }) => {
      if (isTaken) Object.assign(row, edits);
      const other: Row = { id: 'M-1', name: title, note: '' };
      const sheet = meter({ row: isOther ? other : row, mode: 'WRITE', onSaved, dialog });
      return open(form({ name: 'Report', children: [isRow ? rows : sheet], dialog: around }));
    });
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const { page, store, formStore, server, onTransition } = await showMeter({ row, mode: 'WRITE', actions: [report] });
    if (!isEnteredMeanwhile) store.setPropertyValue(name, older);
    if (keepsDraft) await store.processSideEffects('name', 'Inlet');
    await perform(page, 'report');
    const { dialogId } = onTransition.mock.lastCall![0] as DialogRedirection;
    const above = await rootStore.sessionStore.openOrRefreshDialogStore(dialogId);
    const dialogStore = above.childDialogStores[0] as DetailsDialogStore | ListDialogStore;
    await (dialogStore instanceof DetailsDialogStore ? dialogStore.readRecord() : dialogStore.resetList());
    dialogStore.setPropertyValue(name, newer, store.dialog.record);
    const release = server.faults.hold('PUT record');
    const saving = perform({ ...page, dialogStore }, '#save');
    await settle();
    // Here the older text is typed only while the newer save is held. The comparison must
    // therefore work for entries made after that save had left.
    if (isEnteredMeanwhile) store.setPropertyValue(name, older);
    release();
    await saving;
    if (!staysOpen) formStore.dialog.noteReturn(store.dialog.id, true);
    if (!staysOpen) formStore.setIsRefreshNeeded(true);
    if (press) await perform(page, press);
    // A read may leave the store flagged for another one, so a second read is allowed. The bound
    // of 2 keeps a store that goes on flagging itself from turning this into an endless loop.
    for (let read = 0; read < 2 && store.isRefreshNeeded; read++)
      await pageController.performReadRecord({ ...page, title: '' });
    expect(told.mock.calls.map(([, text]) => text)).toEqual(names.map((name) => expect.stringContaining(`: ${name}`)));
    expect(store.hasUnsavedChanges).toBe(!isTaken);
    // Whoever has read it may go on.
    if (press) await perform(page, '#save');
    if (press) expect(row.note).toBe(older);
  });

  // Somebody else makes "Key at 4. Code 4711." of "Key at 4." while the user types "Key at 4.
  // Sealed.". The press stores the user's text, and the alert must then name the other one, which
  // would be gone unnoticed. Nothing is named when his own text contains it already, or when only
  // another field was changed. The clock moves by 120,000 before the press, or by 20,000 in the
  // case within a minute.
  test.each([
    { press: '#save', names: ['Key at 4. Code 4711.'] },
    { press: 'finish', names: ['Key at 4. Code 4711.'] },
    // Also within a minute.
    { press: '#save', after: 20_000, names: ['Key at 4. Code 4711.'] },
    { press: '#save', before: 'begin', names: ['Key at 4. Code 4711.'] },
    // One that calls for no reload has changed nothing.
    { press: '#save', before: 'begin', hasTaken: true, names: ['Key at 4. Code 4711.'] },
    // After any other the record may show what that has made of the entries, until it has been read.
    { press: '#save', before: 'accept', hasTaken: true, names: [] },
    { press: '#save', before: 'accept', hasTaken: true, isReadSince: true, names: ['Key at 4. Code 4711.'] },
    { press: 'finish', before: 'accept', hasTaken: true, isReadSince: true, names: ['Key at 4. Code 4711.'] },
    // What was refused has made nothing of them.
    { press: '#save', before: 'begin', hasTaken: true, isNotTaken: true, names: ['Key at 4. Code 4711.'] },
    // Whoever opens a drop-down has his entries sent.
    { press: '#save', isPicking: true, names: ['Key at 4. Code 4711.'] },
    { press: '#save', isRefused: true, names: ['Key at 4. Code 4711.'] },
    { press: 'finish', isRefused: true, names: ['Key at 4. Code 4711.'] },
    { press: '#save', isCut: true, names: ['Key at 4. Code 4711.'] },
    { press: '#save', older: 'Key at 4. Code 4711. Sealed.', names: [] },
    { press: '#save', change: { name: 'Outlet' }, names: [] },
  ])('names what others have written while somebody was editing, once it is replaced: %j', async (story) => {
    const { press, before, hasTaken, isNotTaken, isReadSince, isPicking, isRefused, isCut, names } = story;
    const { older = 'Key at 4. Sealed.', change = { note: 'Key at 4. Code 4711.' }, after = 120_000 } = story;
    const row: Row = { id: 'M-1', name: 'Inlet', note: 'Key at 4.' };
    const finish = action('finish', 'Finish', ({ edits }) => {
      Object.assign(row, edits);
      return refresh();
    });
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const actions = [finish, action('begin', 'Begin', stay), action('accept', 'Accept', refresh)];
    const { page, store, server } = await showMeter({ row, mode: 'WRITE', actions });
    if (hasTaken) store.setPropertyValue('name', 'Outlet');
    if (isNotTaken) server.faults.refuse('POST actions/begin', 'No cause');
    if (before) await perform(page, before);
    if (isReadSince) await store.readRecord();
    // The other person's change comes after the action and the read that a case may ask for, so
    // the store has not seen it when the user begins to type.
    Object.assign(row, change);
    store.setPropertyValue('note', older);
    if (isPicking) await store.dialog.getAvailableValues('name');
    const later = Date.now() + after;
    jest.spyOn(Date, 'now').mockReturnValue(later);
    if (isRefused) {
      // Both requests get a refusal because the same loop serves both presses; just the one that
      // is pressed uses it up. The next press is the one that replaces the text.
      for (const request of ['PUT record', 'POST actions/finish'] as const) server.faults.refuse(request, 'No cause');
      await perform(page, press);
    }
    if (isCut) server.faults.cut('PUT record');
    if (isCut) await perform(page, press);
    await perform(page, press);
    await settle();
    expect(told.mock.calls.map(([, text]) => text)).toEqual(names.map((name) => expect.stringContaining(name)));
    expect(row.note).toBe(older);
  });

  // One field of each kind is changed by the user and by somebody else, and the alert has to list
  // the other's values as a user reads them. Unless a case says otherwise, all eight are expected.
  // With isOvertaken nobody else has changed anything: what the read brings was made by the save
  // itself, so nothing may be listed.
  test.each([
    { press: '#save' },
    { press: '#save', end: close },
    { press: 'finish' },
    // What the server has worked out is on the screen.
    { press: '#save', before: 'side effects' },
    // It may have set any of the others itself, until the record has been read.
    { press: '#save', before: 'print', names: ['Bay: A12', 'Room: A1'] },
    // A look at the record before "Print" left has shown them to nobody.
    { press: '#save', before: 'print', isChangedBefore: true, names: ['Bay: A12', 'Room: A1'] },
    // What that has set shows before the others enter theirs. The form is only opened again for the save.
    { press: '#save', before: 'accept' },
    // What was refused has set nothing.
    { press: '#save', before: '#save' },
    // These are what the server has made of the entries.
    { press: '#save', isOvertaken: true, names: [] },
    { press: '#save', isOvertaken: true, end: close, names: [] },
    { press: 'finish', isOvertaken: true, names: [] },
  ])('names values of all kinds that were replaced: %j', async (story) => {
    const { press, end = refresh, before, isChangedBefore, isOvertaken } = story;
    const code = (name: string) => ({ type: tag('CodeRef'), code: name[0]!, description: name });
    // Months count from 0, so this is 7 March 2026, 9:30:20 local time. The stored values end in
    // 09:30:00: the 20 seconds are lost on the way, and that difference must not be taken for
    // another person's entry.
    const day = new Date(2026, 2, 7, 9, 30, 20);
    /** Before, as entered, by somebody else, as stored, and how the third one reads. */
    const kinds = {
      hours: [field.decimal('Hours'), 1.5, '2.345', 2.25, 2.35, 'Hours: 2.25'],
      due: [field.date('Due'), '2026-03-01', day, '2026-03-05', '2026-03-09', 'Due: 3/5/2026'],
      at: [field.time('At'), '08:00:00', new TimeValue(9, 30, 20), '10:15:00', '09:30:00', 'At: 10:15 AM'],
      begun: [
        field.dateTime('Begun'),
        null,
        day,
        '2026-03-05T10:15:00',
        '2026-03-07T09:30:00',
        'Begun: 3/5/2026, 10:15 AM',
      ],
      state: [
        field.code('State'),
        code('Open'),
        new CodeRef('D', 'Done'),
        code('Halted'),
        code('Closed'),
        'State: Halted',
      ],
      bay: [field.text('Bay'), 'B', 'A1', 'A12', 'Bay A1', 'Bay: A12'],
      room: [field.text('Room'), 'B', 'A12', 'A1', 'Room A12', 'Room: A1'],
      urgent: [field.boolean('Urgent'), false, false, true, false, 'Urgent'],
    } as const;
    // Picks one column for all fields: 0 gives the declarations, 1 the values before, 2 those
    // entered, 3 those of somebody else, 4 those stored and 5 the texts expected. Bay and room
    // show why texts are not compared by mere containment: "A1" begins "A12", but replacing either
    // by the other is still a loss that has to be named.
    const at = (place: number) => Object.fromEntries(Object.entries(kinds).map(([name, kind]) => [name, kind[place]]));
    const { names = Object.values(at(5)) } = story;
    const row = { id: 'M-1', name: 'Inlet', ...at(1) } as Row;
    const fields = { name: field.text('Name', { sideEffects: () => ({}) }), ...at(0) } as Details['fields'];
    // Lets the server turn the entries into what it stores, for instance 2.345 into 2.35 and "A1"
    // into "Bay A1". The read beside the save is held meanwhile, so it brings these values and has
    // to be recognised as coming after the save.
    const onSaved = () => {
      if (isOvertaken) Object.assign(row, at(4));
      return end();
    };
    const finish = action('finish', 'Finish', ({ edits }) => Object.assign(row, edits) && onSaved());
    const actions = [finish, action('print', 'Print', stay), action('accept', 'Accept', refresh)];
    const { page, store, server } = await showMeter({ row, fields, mode: 'WRITE', onSaved, actions });
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const stop = whenStale(store, () => void pageController.performReadRecord({ ...page, title: '' }));
    // Adds to the time that Date.now gives at the moment, which may be mocked already. Two calls
    // with 90,000 and 20,000 therefore put the clock 110,000 ahead.
    const later = (time: number) => jest.spyOn(Date, 'now').mockReturnValue(Date.now() + time);
    if (isChangedBefore) Object.assign(row, at(3));
    if (before) store.setPropertyValue('name', 'Outlet');
    if (isChangedBefore) later(90_000);
    if (before === 'side effects') await store.processSideEffects('name', 'Outlet');
    else if (before) {
      if (before === '#save') server.faults.refuse('PUT record', 'No cause');
      await perform(page, before);
    }
    for (const [name, value] of Object.entries(at(2))) store.setPropertyValue(name, value as PropertyValue);
    if (!isOvertaken) Object.assign(row, at(3));
    later(20_000);
    const release = isOvertaken ? server.faults.hold('GET record') : undefined;
    const saving = perform(page, press);
    await settle();
    release?.();
    await saving;
    await settle();
    stop();
    // Cuts off the introduction up to the first colon and splits the rest at its line breaks, so
    // that each value is compared by itself and in order.
    const texts = told.mock.calls.flatMap(([, text]) => text!.replace(/^[^:]*: /, '').split('\n'));
    expect(texts).toEqual(names);
  });

  // The record changes beneath the user's entries, but through nobody else: by the passing of
  // time, by his own action, by his own save of a line, or by hours he has booked in another
  // dialog. The clock moves the times by two minutes and the hours from 1.50 to 1.53. None of it
  // may be reported as an entry of others, and his 8 hours must be stored.
  test.each([
    { by: 'the clock' },
    { by: 'the clock', isRefreshed: true },
    { by: 'print' },
    { by: 'the save of a line beside it', isRefreshed: true },
    { by: 'hours booked elsewhere', isRefreshed: true },
  ])("what changes by itself or by the user's own doing is not called an entry of others: %j", async (story) => {
    const { by, isRefreshed } = story;
    const row = { id: 'M-1', at: '08:00:00', begun: '2026-03-05T08:00:00', hours: 1.5, due: '2026-03-05' } as Row;
    const changed =
      by === 'the clock'
        ? { at: '08:02:00', begun: '2026-03-05T08:02:00', hours: 1.53 }
        : { at: '09:00:00', begun: '2026-03-06T09:00:00', hours: 3.5, due: '2026-03-06' };
    const change = () => void Object.assign(row, changed);
    const fields = {
      at: field.time('At'),
      begun: field.dateTime('Begun'),
      hours: field.decimal('Hours'),
      due: field.date('Due'),
    };
    const print = action('print', 'Print', () => {
      change();
      return stay();
    });
    // The list uses change as its check, so saving a line alters the record beside it as a server
    // with linked data would.
    const lines = meterList(1, { isEditable: true, check: change });
    const order = form({ name: 'Order', children: [meter({ row, fields, mode: 'WRITE', actions: [print] }), lines] });
    const { page, store, formStore } = await openDialog<DetailsDialogStore>(order);
    const list = formStore.childDialogStores[1] as ListDialogStore;
    await store.readRecord();
    await list.resetList();
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const day = new Date(2026, 2, 7, 9, 30);
    for (const [name, value] of Object.entries({ at: new TimeValue(9, 30), begun: day, hours: '8', due: day }))
      store.setPropertyValue(name, value);
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
    if (by === 'print') await perform(page, 'print');
    if (by === 'the clock') change();
    if (by === 'the save of a line beside it') {
      list.setPropertyValue('reading', '8', list.records[0]);
      await perform({ ...page, dialogStore: list }, '#save');
    }
    if (by === 'hours booked elsewhere') {
      change();
      formStore.dialog.noteReturn(store.dialog.id, true);
      formStore.setIsRefreshNeeded(true);
    }
    const read = () => pageController.performReadRecord({ ...page, title: '' });
    if (isRefreshed) await read();
    const stop = whenStale(store, () => void read());
    await perform(page, '#save');
    await settle();
    stop();
    expect(told).not.toHaveBeenCalled();
    expect(row.hours).toBe(8);
  });

  // Two harmless differences in one run. The server fills in a beginning of 10:15 after "Edit",
  // while the user enters 9:30; and it stores 2.345 as 2.35, which the page first sees when he has
  // already typed 3 over it. Neither value was entered by another person, so no alert may appear.
  test('neither what "Edit" suggests nor what a save has made of an entry is called a newer one', async () => {
    const row = { id: 'M-1', name: 'Inlet', begun: null, reading: 1 } as Row;
    const fields = { begun: field.dateTime('Begun'), reading: field.decimal('Reading') };
    const onSaved = () => Object.assign(row, { reading: 2.35 }) && refresh();
    const { page, store } = await showMeter({ row, fields, onSaved });
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const read = () => pageController.performReadRecord({ ...page, title: '' });
    await perform(page, '#edit');
    row.begun = '2026-03-07T10:15:00';
    store.setPropertyValue('begun', new Date(2026, 2, 7, 9, 30));
    store.setPropertyValue('reading', '2.345');
    await read();
    await perform(page, '#save');
    // The line has broken before the record was read again.
    await perform(page, '#edit');
    store.setPropertyValue('reading', '3');
    await read();
    expect(told).not.toHaveBeenCalled();
  });

  // A colleague's photo, "the seal", is stored after the user has taken his own, "the leak". The
  // first press must stop with "would replace" and leave the seal; only the second one replaces
  // it. Where the user has left the page or logged out, his photo is stored at once and the alert
  // says "has replaced". A verb of undefined stands for no message at all.
  test.each([
    { press: '#save' },
    { press: 'finish' },
    // As a refresh on a timer does, beneath the user's own.
    { press: '#save', isRefreshed: true },
    // What follows from it has been asked for.
    { press: '#save', isAhead: true },
    { press: '#save', isCut: true },
    // He removes his own, so that the other one stays.
    { press: '#save', isRemoved: true },
    { press: 'finish', isRemoved: true },
    // Nobody can press once more.
    { press: '#save', isLeft: true, verb: 'has replaced' },
    { press: '#save', isLoggedOut: true, verb: 'has replaced' },
    // He has not seen the one before either.
    { press: '#save', before: 'the old pump', verb: undefined },
    // He has seen that one.
    { press: '#save', before: 'the old pump', isSeen: true },
    { press: 'finish', before: 'the old pump', isSeen: true, isRefreshed: true },
    { press: '#save', before: 'the old pump', isSeen: true, isRemoved: true },
    { press: '#save', before: 'the old pump', isSeen: true, isAhead: true },
    { press: '#save', before: 'the old pump', isSeen: true, isTried: true, verb: undefined },
    // Those are his own.
    { press: '#save', isTried: true, verb: undefined },
    { press: 'finish', isTried: true, verb: undefined },
  ])("a user is told of a colleague's first photo before his own replaces it: %j", async (story) => {
    const { press, before, isSeen, isRefreshed, isAhead, isCut, isRemoved, isLeft, isLoggedOut, isTried } = story;
    // Asking with "in" tells a verb that is given as undefined from one that is not given. The
    // first means that no message is expected, the second takes the default; destructuring with a
    // default would treat both alike.
    const verb = 'verb' in story ? story.verb : 'would replace';
    const photoOf = (text: string) => Content.ofText(text, 'image/png');
    const row: Row = { id: 'M-1', photo: before ? photoOf(before) : null };
    const finish = action('finish', 'Finish', ({ edits }) => {
      Object.assign(row, edits);
      return refresh();
    });
    const fields = { photo: field.picture('Photo', isAhead ? { sideEffects: () => ({}) } : {}) };
    const opened = await showMeter({ row, mode: 'WRITE', fields, actions: [finish] });
    const { page, store, formStore, server, onError } = opened;
    const show = jest.spyOn(alert, 'show').mockResolvedValue();
    if (isSeen) await store.dialog.readLargeProperty('photo');
    store.setLargePropertyWithEncodedData('photo', btoa('the leak'), 'image/png');
    // The else belongs to the condition and not to the loop. With isTried the colleague enters
    // nothing: the first try is cut, and the photo on the server is the one that was there before,
    // so the user's next try needs no question.
    if (isTried) for (const request of ['PUT record', 'POST actions/finish'] as const) server.faults.cut(request);
    else row.photo = photoOf('the seal');
    if (isAhead) await store.processSideEffects('photo', store.getProperty('photo')!.value);
    if (isRefreshed) await store.readRecord();
    if (isCut) server.faults.cut('GET record');
    if (isCut || isTried) await perform(page, press);
    // Forgets what the press that was cut has reported, so that only messages of the press under
    // test are compared below.
    onError.mockClear();
    // Holds the look at the record that goes before the photo. This opens a gap after the press in
    // which the user can leave the page or log out.
    const release = server.faults.hold('GET record');
    const pressing = perform(page, press);
    await settle();
    if (isLeft) formStore.isLeft = true;
    const logout = isLoggedOut && pageController.logout();
    await settle();
    release();
    await Promise.all([pressing, logout]);
    const failures = onError.mock.calls.map(([{ err }]) => messageOf(err));
    const told = [...show.mock.calls.map(([, text]) => text), ...failures];
    expect(told).toEqual(verb ? [expect.stringMatching(`${verb} what was entered elsewhere: Photo$`)] : []);
    const stored = () => (row.photo as Content).bytes.toString();
    if (verb === 'would replace') expect(stored()).toBe('the seal');
    // The user removes his own photo after the warning. The next press then has nothing to put in
    // place of the colleague's, and the seal must still be there at the end.
    if (isRemoved) store.setLargePropertyWithEncodedData('photo', null, 'image/jpeg');
    if (verb === 'would replace') await perform(page, press);
    expect(stored()).toBe(isRemoved ? 'the seal' : 'the leak');
  });

  // The user takes "blurred" first and "sharp" after it. What "sharp" replaces is his own photo,
  // so it must go without a message. It is taken either while the first save is held, or after
  // that save while reads of the record are cut, so that the page has not seen its own photo come
  // back.
  test.each([
    { when: 'while the first one is on its way', isSent: false },
    { when: 'before the record has been read again', isSent: true },
  ])("a photo that is taken again replaces the user's own without a question: $when", async ({ isSent }) => {
    const row: Row = { id: 'M-1', photo: Content.ofText('the old pump', 'image/png') };
    const { page, store, server, onError } = await showMeter({
      row,
      mode: 'WRITE',
      fields: { photo: field.picture('Photo') },
    });
    await store.dialog.readLargeProperty('photo');
    store.setLargePropertyWithEncodedData('photo', btoa('blurred'), 'image/png');
    const release = server.faults.hold('PUT record');
    const saving = perform(page, '#save');
    await settle();
    if (isSent) server.faults.cut('GET record', { times: 9 });
    else store.setLargePropertyWithEncodedData('photo', btoa('sharp'), 'image/png');
    release();
    await saving;
    if (isSent) store.setLargePropertyWithEncodedData('photo', btoa('sharp'), 'image/png');
    server.faults.clear();
    onError.mockClear();
    await perform(page, '#edit');
    await perform(page, '#save');
    expect([onError.mock.calls, (row.photo as Content).bytes.toString()]).toEqual([[], 'sharp']);
  });

  // Before a photo replaces another, the stored one is looked at. That look is held here, or
  // refused with status 500, or answered by an empty 204 response. None of these may keep the new
  // photo back: it has to be in the row already before the held request is released.
  test.each([
    'has not come yet',
    'was removed since, which the server takes for a failure',
    'was removed since, to which the server says nothing',
  ])('a photo goes at once where the one before it %s', async (what) => {
    const row: Row = { id: 'M-1', photo: Content.ofText('the old pump', 'image/png') };
    const fields = { photo: field.picture('Photo') };
    const { page, store, server } = await showMeter({ row, mode: 'WRITE', fields });
    const release = what === 'has not come yet' ? server.faults.hold('POST record/photo') : undefined;
    const reading = store.dialog.readLargeProperty('photo');
    // In the two cases of a removed photo the old one is read first and taken away afterwards, so
    // the page still believes that there is one to look at.
    if (!release) {
      await reading;
      row.photo = null;
    }
    store.setLargePropertyWithEncodedData('photo', btoa('the leak'), 'image/png');
    if (what.endsWith('nothing'))
      jest.spyOn(global, 'fetch').mockResolvedValueOnce(new Response(null, { status: 204 }));
    else server.faults.refuse('POST record/photo', 'Null', { status: 500 });
    const saving = perform(page, '#save');
    await settle();
    expect((row.photo as Content).bytes.toString()).toBe('the leak');
    release?.();
    await Promise.all([reading, saving]);
  });

  // Side effects or "Finish" wait for a look at record M-1 when M-2 takes its place. Once that
  // look is answered, neither the photo nor the action may leave, since both were meant for the
  // record before.
  test.each(['side effects', 'finish'])('neither a photo nor "Finish" reaches the next record: %s', async (cause) => {
    const row: Row = { id: 'M-1', photo: null };
    const fields = { photo: field.picture('Photo', { sideEffects: () => ({}) }) };
    const actions = [action('finish', 'Finish', refresh)];
    const { page, store, server } = await showMeter({ row, mode: 'WRITE', fields, actions });
    store.setLargePropertyWithEncodedData('photo', btoa('the leak'), 'image/png');
    // The hold catches a single request, the look that the pending work has asked for. The later
    // readRecord passes it and brings M-2 first.
    const release = server.faults.hold('GET record');
    const { value } = store.getProperty('photo')!;
    const pending = cause === 'finish' ? perform(page, cause) : store.processSideEffects('photo', value);
    await settle();
    row.id = 'M-2';
    await store.readRecord();
    release();
    await pending;
    expect([...server.requests('PUT record/photo'), ...server.requests('POST actions/finish')]).toEqual([]);
  });

  // Side effects and a read have taken place beneath the entry of 12, which "Cancel" then gives
  // up. When 13 is typed, the next read brings stored values that the store had not shown because
  // of the first entry. They are older than that entry and not a colleague's.
  test('what an entry that was given up had hidden is not called a newer one', async () => {
    const { page, store } = await showMeter({ mode: 'WRITE' });
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    store.setPropertyValue('reading', '12');
    await store.processSideEffects('reading', '12');
    await store.readRecord();
    for (const actionId of ['#cancel', '#edit']) await perform(page, actionId);
    // A slow line has not brought the record before that.
    store.setPropertyValue('reading', '13');
    await pageController.performReadRecord({ ...page, title: '' });
    expect(told).not.toHaveBeenCalled();
  });

  // The save or action is answered before the read that goes beside it. What that late read brings
  // is the result of the press itself: the next record, M-2, or "V34" turned into "Valve, 3/4
  // inch". Compared with the values before the press it looks like a foreign change, and it must
  // not be reported as one. Two reads are held and released one after the other.
  test.each([
    { what: 'the next record', made: { id: 'M-2', name: 'Outlet', note: 'Rusty' } },
    { what: 'what it has made of an entry', made: { id: 'M-1', name: 'Outlet', note: 'Valve, 3/4 inch' } },
    { what: 'what an action has made of it', made: { note: 'Valve, 3/4 inch' }, press: 'finish' },
  ])('a save that was quicker than the read beside it has replaced nothing of others: $what', async (story) => {
    const { made, press = '#save' } = story;
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const row: Row = { id: 'M-1', name: 'Inlet', note: 'Clean' };
    const onSaved = () => {
      Object.assign(row, made);
      return refresh();
    };
    const actions = [action('finish', 'Finish', onSaved)];
    const { page, store, server } = await showMeter({ row, mode: 'WRITE', onSaved, actions });
    store.setPropertyValue('note', 'V34');
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 20_000);
    const stop = whenStale(store, () => void pageController.performReadRecord({ ...page, title: '' }));
    // That one, and the next.
    const releases = [server.faults.hold('GET record'), server.faults.hold('GET record')];
    const saving = perform(page, press);
    await settle();
    for (const release of releases) {
      release();
      await settle();
    }
    await saving;
    stop();
    expect(told).not.toHaveBeenCalled();
  });

  // The user fills four cells of row 2, and somebody else changes one of them, or with place 1 a
  // cell of another row. Saving must name just the values that were really replaced. The remaining
  // cases cover a refresh beneath the entry, a refused first save, a save that overtakes its read,
  // and rows filled by the user's own action.
  test.each([
    { what: 'a text', change: { note: 'Code 4711' }, names: ['Note: Code 4711'] },
    { what: 'a number', change: { reading: 77 }, names: ['Reading: 77'] },
    { what: 'a day', change: { due: '2026-03-05' }, names: ['Due: 3/5/2026'] },
    {
      what: 'a text that has come with a refresh, beneath the entry,',
      isRefreshed: true,
      change: { note: 'Code 4711' },
      names: ['Note: Code 4711'],
    },
    { what: 'a text after a refused save', isRefused: true, change: { note: 'Code 4711' }, names: ['Note: Code 4711'] },
    { what: 'nothing', change: {}, names: [] },
    { what: 'another row', place: 1, change: { note: 'Code 4711' }, names: [] },
    { what: 'nothing, and the save is quicker than the read beside it', isSaveFirst: true, change: {}, names: [] },
    { what: 'nothing, but an action of his own has filled the rows', isFilled: true, change: {}, names: [] },
  ])('names what others have entered in a cell of a list, once it is replaced: $what', async (story) => {
    const { place = 2, isRefreshed, isRefused, isSaveFirst, isFilled, change, names } = story;
    // The server makes something else of what is entered there.
    let posted = 0;
    const rows: Row[] = [0, 1, 2].map((index) => ({ id: `M-${index}`, note: `Key ${index}`, reading: index }));
    // Ignores what is entered: the 5 typed into this cell comes back as 1. The difference is the
    // server's doing and must not be named as another person's entry.
    const post = () => {
      posted = 1;
    };
    Object.defineProperty(rows[2], 'posted', { enumerable: true, get: () => posted, set: post });
    const fields = {
      note: field.text('Note'),
      reading: field.integer('Reading'),
      posted: field.integer('Posted'),
      due: field.date('Due'),
    };
    // Sets each reading to 50 beneath the user's unsaved 8. His save then replaces the 50, but it
    // was his own action that had put it there, so no alert may follow.
    const fill = action('fill', 'Take over', () => {
      for (const row of rows) row.reading = 50;
      return refresh();
    });
    const declared = meterList(0, { fields, rows: () => rows, isEditable: true, actions: [fill] });
    const { page, store, server } = await openDialog<ListDialogStore>(declared);
    await store.resetList();
    const told = jest.spyOn(alert, 'show').mockResolvedValue();
    const stop = whenStale(store, () => void store.refreshList());
    for (const [name, value] of Object.entries({ note: 'Sealed', reading: '8', posted: '5', due: '2026-03-07' }))
      store.setPropertyValue(name, value, store.records[2]);
    Object.assign(rows[place]!, change);
    if (isRefreshed) await store.refreshList();
    if (isFilled) await perform(page, 'fill');
    await settle();
    jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 120_000);
    if (isRefused) server.faults.refuse('PUT records', 'No cause');
    if (isRefused) await perform(page, '#save');
    const release = isSaveFirst ? server.faults.hold('POST records') : undefined;
    const saving = perform(page, '#save');
    await settle();
    release?.();
    await saving;
    await settle();
    stop();
    expect(told.mock.calls.map(([, text]) => text)).toEqual(names.map((name) => expect.stringContaining(name)));
    expect(rows[2]).toMatchObject({ note: 'Sealed', reading: 8 });
  });

  // The older page's save of "Leaks" is still held when the newer page sends "Sealed". If the
  // newer one were let through, the older write would arrive last and replace it. It is therefore
  // refused with a request to try again, and the later presses store "Sealed". With isOther the
  // rows are separate records with equal ids and texts under different orders, so both saves go
  // through and nothing is reported.
  test.each([
    { isOther: false, way: ['line'] },
    { isOther: false, way: ['line'], press: 'finish' },
    // Each order may number its lines anew, with the same texts.
    { isOther: true, way: ['order', 'line'] },
  ])(
    'no save or action overtakes an older save of the same record, which would replace what it brings: %j',
    async ({ isOther, way, press = '#save' }) => {
      const row: Row = { id: 'M-1', name: 'Inlet', note: '' };
      const newer: Row = isOther ? { ...row } : row;
      const finish = action('finish', 'Finish', ({ edits }) => {
        Object.assign(newer, edits);
        return refresh();
      });
      const line = action('line', 'Line', () => open(meter({ row: newer, mode: 'WRITE', actions: [finish] })));
      const order = action('order', 'Next order', () => open(meter({ row: { id: 'O-2' }, actions: [line] })));
      const opened = await showMeter({ row, mode: 'WRITE', actions: [line, order] });
      const { page, store, server, onError, onTransition } = opened;
      let dialogStore = store;
      // Each step is pressed on the store that the step before has opened. For the other order
      // this goes from the meter to order O-2 and from there to its line, which is the only thing
      // that tells the two lines apart.
      for (const actionId of way) {
        await perform({ ...page, dialogStore }, actionId);
        const { dialogId } = onTransition.mock.lastCall![0] as DialogRedirection;
        const form = await rootStore.sessionStore.openOrRefreshDialogStore(dialogId);
        dialogStore = form.childDialogStores[0] as DetailsDialogStore;
        await dialogStore.readRecord();
      }
      store.setPropertyValue('note', 'Leaks');
      const release = server.faults.hold('PUT record');
      const saving = perform(page, '#save');
      await settle();
      dialogStore.setPropertyValue('note', 'Sealed');
      const later = perform({ ...page, dialogStore }, press);
      await settle();
      release();
      await Promise.all([saving, later]);
      const message: unknown = expect.stringMatching(/not saved yet, so please try again/);
      expect(onError.mock.calls).toMatchObject(isOther ? [] : [[{ err: { message } }]]);
      // What it replaces is told first.
      for (let time = 0; time < 2 && !isOther; time++) await perform({ ...page, dialogStore }, press);
      expect([row.note, newer.note]).toEqual([isOther ? 'Leaks' : 'Sealed', 'Sealed']);
    },
  );

  // The lost save has stored the name and ended the editing, which the page learns only from the
  // read. The choice of a photo was begun before that read and ends after it, so the store has to
  // be in write mode to take it. The name is no longer among the edits, but the reading is. With
  // an empty id the save also gives the record its id, and M-1 must then pass for the same record.
  test.each(['M-1', ''])(
    'a photo outlasts the news that the last save has ended the editing of record "%s"',
    async (id) => {
      const row = { id, name: 'Inlet', note: '' };
      const { page, store, server } = await showMeter({ mode: 'WRITE', row, onSaved: () => void (row.id = 'M-1') });
      store.setPropertyValue('name', 'Outlet');
      server.faults.lose('PUT record');
      await perform(page, '#save');
      store.setPropertyValue('reading', 12);
      const enter = store.beginChoice();
      await pageController.performReadRecord({ ...page, title: '' });
      enter('note', () => store.setPropertyValue('note', 'plan.dwg'));
      expect([store.dialog.isWriteMode, store.edits.map(({ name }) => name)]).toEqual([true, ['reading', 'note']]);
    },
  );

  // The first save is stored unanswered and has ended the editing, so the note typed later needs
  // write mode to be opened anew. That request is the one that fails. The note must stay in the
  // field, with two failures reported so far, and the third press stores it.
  test.each(['cut', 'lose'] as const)(
    'what is entered after a save without an answer outlasts a line that breaks (%s) before it can be saved',
    async (fault) => {
      const { page, store, server, row, onError } = await showMeter({ mode: 'WRITE' });
      store.setPropertyValue('name', 'Outlet');
      server.faults.lose('PUT record');
      await perform(page, '#save');
      store.setPropertyValue('note', 'Leaks');
      server.faults[fault]('PUT viewMode/*');
      await perform(page, '#save');
      expect([store.dialog.isWriteMode, store.getProperty('note')?.value]).toEqual([true, 'Leaks']);
      expect([row.note, onError.mock.calls.length]).toEqual(['', 2]);
      await perform(page, '#save');
      expect([row.note, store.dialog.isReadMode]).toEqual(['Leaks', true]);
    },
  );

  // The save is sent while an older read is held, and both are answered afterwards. The save has
  // ended the editing, so the note typed next cannot go with it. The single change of view mode
  // shows that the second save opens a new editing, once.
  test('what is entered after a save that was answered during a read is saved in an editing of its own', async () => {
    const { page, store, server, row } = await showMeter({ mode: 'WRITE', onSaved: refresh });
    const release = server.faults.hold('GET record');
    const read = pageController.performReadRecord({ ...page, title: '' });
    store.setPropertyValue('name', 'Outlet');
    const saved = perform(page, '#save');
    await settle();
    release();
    await Promise.all([read, saved]);
    store.setPropertyValue('note', 'Leaks');
    await perform(page, '#save');
    expect([row.note, server.requests('PUT viewMode/*').length]).toEqual(['Leaks', 1]);
  });

  test('two quick presses send one write', async () => {
    const { page, store, server, row } = await showMeter();
    await perform(page, '#edit');
    store.setPropertyValue('note', 'Leaks');
    // Both presses begin in the same turn, before either could see an answer, so the second has to
    // recognise the first by the store's own state.
    await Promise.all([perform(page, '#save'), perform(page, '#save')]);
    expect(server.requests('PUT record')).toHaveLength(1);
    expect(row.note).toBe('Leaks');
    expect(store.dialog.isReadMode).toBe(true);
  });

  // An answer that opens another form does not tell whether the save was accepted, so the stored
  // values have to. "LEAKS" counts as "Leaks" and leaves nothing unsaved. An empty note, together
  // with a dialog still in write mode, means that the server has only asked a question: the note
  // stays an edit and the field goes on showing it.
  test.each([
    { story: 'has stored everything', stored: 'Leaks', unsaved: [] },
    { story: 'has stored it in capital letters', stored: 'LEAKS', unsaved: [] },
    { story: 'asks first, as "Save anyway?" does,', stored: '', viewMode: 'WRITE' as const, unsaved: ['note'] },
  ])('a save that leads on to another form and $story leaves $unsaved unsaved', async (row) => {
    const onSaved = (meterRow: Row) => {
      meterRow.note = row.stored;
      return open(meterList(1));
    };
    const dialog = row.viewMode && { viewMode: row.viewMode };
    const { page, store } = await showMeter({ mode: 'WRITE', dialog, onSaved });
    store.setPropertyValue('note', 'Leaks');
    await perform(page, '#save');
    expect(store.edits.map(({ name }) => name)).toEqual(row.unsaved);
    expect([store.dialog.isWriteMode, store.getProperty('note')?.value]).toEqual([
      row.unsaved.length > 0,
      row.stored || 'Leaks',
    ]);
  });

  // The stored name equals the user's entry, but it could have come from a colleague, while the
  // note is still empty. One value that matches must not make the whole save pass for done, or
  // "Leaks" would be dropped.
  test('a save that asks "Save anyway?", as a colleague has entered one of the values, leaves the others unsaved', async () => {
    const onSaved = (row: Row) => {
      Object.assign(row, { name: 'Outlet', note: '' });
      return open(meterList(1));
    };
    const { page, store } = await showMeter({ mode: 'WRITE', dialog: { viewMode: 'WRITE' }, onSaved });
    store.setPropertyValue('name', 'Outlet');
    store.setPropertyValue('note', 'Leaks');
    await perform(page, '#save');
    expect(store.getProperty('note')?.value).toBe('Leaks');
  });

  // Saves "Leaks" and types "Leaks badly" while that write is held, so the longer text has missed
  // it. With isLocked the server refuses the change of mode that is needed to go on editing after
  // the save.
  async function typeWhileSaving(more?: Partial<Details>, isLocked = false) {
    const opened = await showMeter({ mode: 'WRITE', ...more });
    if (isLocked) opened.server.faults.refuse('PUT viewMode/*', 'Locked');
    opened.store.setPropertyValue('note', 'Leaks');
    const release = opened.server.faults.hold('PUT record');
    const saved = perform(opened.page, '#save');
    await settle();
    opened.store.setPropertyValue('note', 'Leaks badly');
    release();
    await saved;
    return opened;
  }

  // The save ends the editing although a later text is in the field. The page has to get back into
  // write mode by itself, with "Leaks" stored and "Leaks badly" still to be saved. This must work
  // whether the server answers the change of mode with the dialog or with a redirection to its
  // form.
  test.each(['the dialog', 'a way back to its form'])(
    'what is typed during the write stays in its field, for the next save (answer to "Edit": %s)',
    async (answer) => {
      if (answer !== 'the dialog')
        jest.spyOn(OpenDetails.prototype, 'changeMode').mockImplementation(function (this: OpenDetails, mode) {
          // The mode is set on the dialog that was called, which is why the replacement is a plain
          // function: an arrow function would not receive that instance as this.
          this.mode = mode;
          return reopen();
        });
      const { page, store, row } = await typeWhileSaving();
      await store.readRecord();
      expect([row.note, store.getProperty('note')?.value]).toEqual(['Leaks', 'Leaks badly']);
      expect(store.dialog.isWriteMode).toBe(true);
      await perform(page, '#save');
      expect(row.note).toBe('Leaks badly');
    },
  );

  // In both cases the later text can no longer be saved. It must be named in the alert, and the
  // field must fall back to the stored "Leaks", so that nobody takes the longer text for saved.
  // There is no call of onError beside it.
  test.each([
    { story: 'the save has ended the dialog', more: { onSaved: close } },
    { story: 'write mode does not come back', isLocked: true },
  ])('when $story, the user is told what came too late, and sees what is stored', async ({ more, isLocked }) => {
    const show = jest.spyOn(alert, 'show').mockResolvedValue(undefined as never);
    jest.spyOn(Log, 'error').mockImplementation();
    const { store, onError } = await typeWhileSaving(more, isLocked);
    const late = expect.stringMatching(/while it was being saved: Note "Leaks badly"$/);
    expect(show.mock.calls).toEqual([['Not everything was saved', late, expect.anything()]]);
    expect([store.getProperty('note')?.value, onError.mock.calls]).toEqual(['Leaks', []]);
  });

  // The user logs out while the upload of his photo is held, and the UI store is emptied. The save
  // must still finish with both note and photo, even if another user has logged in by then. At the
  // end the server knows 0 sessions or the new user's one, so the old session has been closed
  // after the work and not left open.
  test.each([
    { next: 'has still to come', sessions: 0 },
    { next: 'logs in meanwhile', sessions: 1 },
  ])('at a logout, what is under way arrives with its photo, also if the next user $next', async ({ sessions }) => {
    const fields = { note: field.text('Note'), photo: field.picture('Photo') };
    const { page, server, store, row, uiStore } = await showMeter({
      mode: 'WRITE',
      fields,
      row: { id: 'M-1', note: '' },
    });
    store.setPropertyValue('note', 'Leaks');
    store.setLargePropertyWithEncodedData('photo', 'QUJD', 'image/png');
    const release = server.faults.hold('PUT record/photo');
    const saving = perform(page, '#save');
    await settle();
    const logout = pageController.logout();
    uiStore.clearAll();
    await settle();
    rootStore.sessionStore.setUserCredentials({ userId: 'lucas', password: 'Secret-1' });
    // Without a next user this is simply 0, which Promise.all below accepts as a value that is
    // already there.
    const login = sessions && rootStore.sessionStore.login('acme', {});
    await settle();
    release();
    await Promise.all([saving, logout, login]);
    expect(row).toMatchObject({ note: 'Leaks', photo: { contentType: 'image/png' } });
    expect([busyText(page), server.sessions.length]).toEqual([undefined, sessions]);
  });
});

// Tells when the entries of one form count as carried on by the form that replaces it. They do if
// another form follows for the same record M-1, also before that has been read. They do not if
// nothing was entered, if the form "Meter" follows, or if the next one shows another record, M-2.
test.each([
  { next: 'Cause', isFilled: true, isHeld: true },
  { next: 'Cause', isFilled: false, isHeld: false },
  // After "Save and new" it is stored.
  { next: 'Meter', isFilled: true, isHeld: false },
  { next: 'Cause', isFilled: true, isHeld: true, dialogMode: 'UPDATE' as const },
  { next: 'Cause', isFilled: false, isHeld: false, dialogMode: 'UPDATE' as const },
  { next: 'Cause', isFilled: true, isHeld: true, dialogMode: 'UPDATE' as const, isUnread: true },
  // After "Next order" it is stored, too.
  { next: 'Cause', isFilled: true, isHeld: false, dialogMode: 'UPDATE' as const, id: 'M-2' },
])('the form "$next" holds what was entered in the one before (filled: $isFilled): $isHeld', async (row) => {
  const { sessionStore } = rootStore;
  const { dialogMode = 'CREATE', id = 'M-1' } = row;
  const step = { mode: 'WRITE', dialog: { dialogMode } } as const;
  const goOn = action('next', 'Next', () => replaceWith(meter({ ...step, name: row.next, row: { id, note: '' } })));
  const { page, store, onTransition } = await showMeter({ ...step, actions: [goOn] });
  if (row.isFilled) store.setPropertyValue('note', 'Leaks');
  onTransition.mockImplementation((answer) =>
    sessionStore.openOrRefreshDialogStore((answer as DialogRedirection).dialogId),
  );
  await perform(page, 'next');
  // A map keeps the order of insertion, so its last store is that of the form opened by the
  // action.
  const [form] = [...sessionStore.openDialogStoresMap.values()].slice(-1);
  if (!row.isUnread) await (form!.childDialogStores[0] as DetailsDialogStore).readRecord();
  expect(holdsActionsEntries(form!)).toBe(row.isHeld);
});

// The form stays open here and only its first part is exchanged, so the old entries have to be
// remembered by the form and not by the part's store. No alert may call them lost, as the next
// step still holds them. Once that step has been saved they are settled, and a new editing must
// begin without unsaved entries.
test.each([
  { next: 'Cause', isFilled: true, isHeld: true },
  { next: 'Cause', isFilled: false, isHeld: false },
  // After "Next order" it is stored.
  { next: 'Cause', isFilled: true, isHeld: false, id: 'M-2' },
])('where a wizard changes the parts of one form, its next step holds what was entered before: %j', async (row) => {
  const { sessionStore } = rootStore;
  const step = { mode: 'WRITE', dialog: { dialogMode: 'UPDATE' } } as const;
  const goOn = action('next', 'Next', () => {
    const [session] = opened.server.sessions;
    const served = session!.dialogs.get(opened.formStore.dialog.id)!;
    const next = meter({ ...step, name: row.next, row: { id: row.id ?? 'M-1', note: '' } });
    // Puts a newly opened dialog into the place of the first part on the server, with the form as
    // its parent. The id of the form stays the same, so the page opens it again instead of
    // following to another one.
    served.children.splice(0, 1, session!.open(next, undefined, served.id));
    return reopen();
  });
  const opened = await showMeter({ ...step, actions: [goOn] });
  const { page, store, formStore, onTransition } = opened;
  const told = jest.spyOn(alert, 'show').mockResolvedValue(undefined as never);
  if (row.isFilled) store.setPropertyValue('note', 'Leaks');
  onTransition.mockImplementation(() => sessionStore.openOrRefreshDialogStore(formStore.dialog.id));
  await perform(page, 'next');
  expect(told).not.toHaveBeenCalled();
  const dialogStore = formStore.childDialogStores[0] as DetailsDialogStore;
  await dialogStore.readRecord();
  expect(hasUnsavedEntries(formStore)).toBe(row.isHeld);
  await perform({ ...page, dialogStore }, '#save');
  await pageController.openWriteMode({ ...page, dialogStore });
  expect([dialogStore.dialog.isWriteMode, hasUnsavedEntries(formStore)]).toEqual([true, false]);
});

// The server closes the old part while the page still watches its store and is told to refresh.
// Reading a closed dialog would fail, so the watcher must not report the old part as gone once the
// form shows "Cause" in its place.
test('a part that the next step of a wizard has replaced is not missed when it is read again', async () => {
  const goOn = action('next', 'Next', () => {
    const session = server.sessions[0]!;
    const served = session.dialogs.get(formStore.dialog.id)!;
    session.close(served.children[0]!.id);
    served.children.splice(0, 1, session.open(meter({ mode: 'WRITE', name: 'Cause' }), undefined, served.id));
    return { ...reopen(), refresh: true };
  });
  const { server, page, store, formStore, onTransition, onError } = await showMeter({ mode: 'WRITE', actions: [goOn] });
  const read = () => void pageController.performReadRecord({ ...page, dialogStore: store, title: '' });
  const stop = whenStale(store, read);
  onTransition.mockImplementation(() => rootStore.sessionStore.openOrRefreshDialogStore(formStore.dialog.id));
  await perform(page, 'next');
  stop();
  await settle();
  expect([formStore.firstChildStore!.dialog.dialogName, onError.mock.calls]).toEqual(['Cause', []]);
});

// The action stores the note and lets the same part come back in read mode with another
// declaration over the same row. "Leaks" is stored by then, so opening write mode must not bring
// it back as an unsaved entry.
test('after an action that has stored the record and shows it in its view for reading, "Edit" begins without entries', async () => {
  const { sessionStore } = rootStore;
  const row: Row = { id: 'M-1', note: '' };
  const pause = action('pause', 'Pause', ({ edits }) => {
    Object.assign(row, edits);
    const [served] = opened.server.sessions[0]!.dialogs.get(opened.formStore.dialog.id)!.children;
    Object.assign(served!, { mode: 'READ', declared: meter({ name: 'Shown', row }) });
    return reopen();
  });
  const opened = await showMeter({ mode: 'WRITE', row, actions: [pause] });
  const { page, store, formStore, onTransition } = opened;
  onTransition.mockImplementation(() => sessionStore.openOrRefreshDialogStore(formStore.dialog.id));
  store.setPropertyValue('note', 'Leaks');
  await perform(page, 'pause');
  await store.readRecord();
  await pageController.openWriteMode(page);
  expect([store.dialog.isWriteMode, hasUnsavedEntries(formStore)]).toEqual([true, false]);
});

describe('a form in parts', () => {
  // Opens a form with two parts in write mode, reads both and types "Leaks" into the second one
  // only. The actions go to the first part and to the form, so a test can press in either while
  // the entry lies elsewhere. Settings for the first part come in more, those for the second in
  // other. The alert is replaced last, so told holds nothing from the opening.
  async function editParts(actions: Action[], more?: Partial<Details>, other?: Partial<Details>) {
    const [gauge, valve] = [
      meter({ mode: 'WRITE', actions, ...more }),
      meter({ name: 'Valve', mode: 'WRITE', ...other }),
    ];
    const opened = await openDialog<DetailsDialogStore>(form({ name: 'Station', children: [gauge, valve], actions }));
    const edited = opened.formStore.lastChildStore as DetailsDialogStore;
    await Promise.all([opened.store.readRecord(), edited.readRecord()]);
    edited.setPropertyValue('note', 'Leaks');
    return { ...opened, edited, gauge, valve, told: jest.spyOn(alert, 'show').mockResolvedValue(undefined as never) };
  }
  // The call expected of alert.show when the note of the second part is lost: the heading, a text
  // that ends with the note, and some third argument.
  const unsaved = [['Not everything was saved', expect.stringMatching(/: Note "Leaks"$/), expect.anything()]];

  // Saving or cancelling the first part closes the form around both. "Cracked" was stored or given
  // up on purpose and is not named; "Leaks" in the second part was neither, so it must be.
  test.each(['#save', '#cancel'])('names what was entered in its other parts when %s ends it', async (actionId) => {
    const { page, store, told } = await editParts([], { onSaved: close, onCancelled: close });
    store.setPropertyValue('note', 'Cracked');
    await perform(page, actionId);
    expect(told.mock.calls.map(([, text]) => text)).toEqual([
      'The record or field is no longer open. This was not saved: Note "Leaks"',
    ]);
  });

  // The second part's note was stored by its own action "submit" before the first part closes the
  // form or removes that part from it. Since the page cannot be sure of that, the alert may say
  // that the note may not have been saved, but not that it is lost.
  test.each([{ isGone: false }, { isGone: true }])(
    'calls nothing lost that an action has stored before another part ends its editing: %j',
    async ({ isGone }) => {
      const submit = action('submit', 'Submit', ({ rows, edits }) => {
        Object.assign(rows[0]!, edits);
        return refresh();
      });
      const finish = action('finish', 'Finish', () => {
        // Takes the second part out of the form on the server and yields it. If there is none left
        // to take, the answer is stay() instead of another reopening.
        const [served] = opened.server.sessions[0]!.dialogs.get(opened.formStore.dialog.id)!.children.splice(1);
        return served ? reopen() : stay();
      });
      const opened = await editParts([finish], { onSaved: close }, { actions: [submit] });
      const { page, edited, formStore, onTransition, told } = opened;
      await perform({ ...page, dialogStore: edited }, 'submit');
      await edited.readRecord();
      onTransition.mockImplementation(() => rootStore.sessionStore.openOrRefreshDialogStore(formStore.dialog.id));
      await perform(page, isGone ? 'finish' : '#save');
      expect(told.mock.calls.map(([, text]) => text)).toEqual([expect.stringMatching(/may not .*: Note "Leaks"$/)]);
    },
  );

  // A scan has changed the second part's record while the user was in another dialog, and nothing
  // tells whether the values found there are stored. If the form ends now, the note and the
  // customer are named as in doubt, but not the read-only date and entry. Where both parts show
  // one record, the part that was pressed had the same values, and nothing is named.
  test.each([
    { actionId: '#save' },
    { actionId: '#cancel' },
    { actionId: '#save', isOfForm: true },
    { actionId: '#save', isOfForm: true, isOneRecord: true },
  ])(
    'names what was scanned into another record as in doubt when a part ends their form: %j',
    async ({ actionId, isOfForm, isOneRecord }) => {
      const scan = action('scan', 'Scan the note', () =>
        open(details({ name: 'Scan', row: { id: 'new' }, fields: {} })),
      );
      const ending = { onSaved: close, onCancelled: close };
      const fields = {
        note: field.text('Note'),
        lastVisit: field.date('Last visit', { isReadOnly: true }),
        lastEntry: field.text('Last entry', { isReadOnly: true }),
        customer: field.text('Customer', { isReadOnly: true }),
      };
      const other = { fields, actions: [scan] };
      const { page, store, edited, formStore, gauge, valve, told } = await editParts([], { fields, ...ending }, other);
      // Drops the "Leaks" that editParts has typed, so that the alert can only be about what the
      // scan has found.
      edited.discardEdits();
      await perform({ ...page, dialogStore: edited }, 'scan');
      // The day and the entry are those of hours which were booked there, and so stored.
      const customer = { type: 'mokt.api.dialog.ObjectRef', objectId: 'C-1', description: 'Brown' } as never;
      const found = { note: 'Leaks', lastVisit: '2026-11-24', lastEntry: '2 hours', customer };
      for (const { row } of isOneRecord ? [gauge, valve] : [valve]) Object.assign(row, found);
      // The return is noted either for the whole form or for the one part, and the outcome has to
      // be the same.
      formStore.dialog.noteReturn(isOfForm ? formStore.dialog.id : edited.dialog.id);
      formStore.setIsRefreshNeeded(true);
      await Promise.all([store.readRecord(), edited.readRecord()]);
      await perform(page, actionId);
      const inDoubt = [
        expect.stringMatching(/may not have been saved, so please look: Note "Leaks", Customer "Brown"$/),
      ];
      expect(told.mock.calls.map(([, text]) => text)).toEqual(isOneRecord ? [] : inDoubt);
    },
  );

  // A lost answer and a refusal with status 500 both leave open whether the action was carried
  // out. The error must therefore carry the warning and must not count as a refusal, which would
  // mean that nothing has happened. The reasons that came with the 500 have to be kept beside the
  // new message.
  test.each([
    { source: 'form', fail: ({ faults }: SampleServer) => faults.lose('POST actions/*') },
    { source: 'part', fail: ({ faults }: SampleServer) => faults.lose('POST actions/*') },
    {
      source: 'part',
      fail: ({ faults }: SampleServer) =>
        faults.refuse('POST actions/*', 'Not taken.', { status: 500, children: [{ message: 'No stock' }] }),
      reasons: [{ message: 'No stock' }],
    },
  ])(
    'warns whoever would repeat an action of a $source that got no sound answer',
    async ({ source, fail, reasons }) => {
      const { page, formStore, server, onError } = await editParts([action('take', 'Take', refresh)]);
      fail(server);
      await perform({ ...page, dialogStore: source === 'form' ? formStore : page.dialogStore }, 'take');
      const { err } = onError.mock.lastCall![0];
      expect([messageOf(err), isRefusal(err)]).toEqual([
        expect.stringMatching(/may have been done all the same/),
        false,
      ]);
      expect((err as { children?: unknown }).children).toEqual(reasons);
    },
  );

  // Each count is the number of "scan" requests after one more press, the first press being number
  // 1. If the page could be read after the scan, the next presses are sent at once: 2, 3. If the
  // record or the list could not be read, the next press only shows what has been done (1), and
  // the one after it is sent (2).
  test.each([
    { source: 'part', fault: undefined, counts: [2, 3] },
    { source: 'part', fault: 'GET record', counts: [1, 2] },
    { source: 'form', fault: 'GET record', counts: [1, 2] },
    { source: 'part', fault: 'POST records', counts: [1, 2] },
  ] as const)(
    'what was done in a dialog that an action of a $source has opened is done again once the page has shown it (cut: $fault)',
    async ({ source, fault, counts }) => {
      const rows: Row[] = [{ id: 'M-1', reading: 10 }];
      const scan = action('scan', 'Scan a part', () => open(details({ name: 'Scan', row: { id: 'new' }, fields: {} })));
      const actions = [scan];
      const job = meter({ row: rows[0]!, mode: 'WRITE', actions });
      const parts = meterList(0, { rows: () => rows });
      const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(
        form({ name: 'Job', children: [job, parts], actions }),
      );
      const list = formStore.lastChildStore as ListDialogStore;
      const dialogStore = source === 'form' ? formStore : store;
      // One of the two reads may be cut on purpose; allSettled waits for both and does not fail
      // the test for it.
      const read = () => Promise.allSettled([store.readRecord(), list.refreshList()]);
      await read();
      store.setPropertyValue('note', 'Leaks');
      await perform({ ...page, dialogStore }, 'scan');
      // Where the list is the part that cannot be read, the record is left unchanged. The new row
      // M-2 is then the only trace of the scan, and it lies in the part that the page has not
      // seen.
      if (fault !== 'POST records') rows[0]!.reading = 11;
      rows.push({ id: 'M-2', reading: 1 });
      formStore.dialog.noteReturn(dialogStore.dialog.id);
      formStore.setIsRefreshNeeded(true);
      if (fault) server.faults.cut(fault);
      await read();
      for (const count of counts) {
        await perform({ ...page, dialogStore }, 'scan');
        expect(server.requests('POST actions/scan')).toHaveLength(count);
      }
    },
  );

  // Decides between the text typed before a scan and the one found after it. If the action has
  // taken the edits, the record is right, even when it says "Old" again. If not, "New" stays, as
  // the scan may have concerned something else. A find that completes what was typed, "Bro" to
  // "Brown", or that fills a cleared field, is shown all the same.
  test.each([
    { isTaken: true, shows: 'Old' },
    // The scan may have been about something else.
    { isTaken: false, shows: 'New' },
    { isTaken: false, typed: 'Bro', found: 'Brown', shows: 'Brown' },
    { isTaken: false, typed: '', found: 'Brown', shows: 'Brown' },
  ])('over "$typed" a scan of "$found" shows "$shows" (edits taken: $isTaken)', async (story) => {
    const { isTaken, typed = 'New', found = 'Old', shows } = story;
    const row: Row = { id: 'M-1', note: 'Old' };
    const scan = action('scan', 'Scan the note', ({ edits }) => {
      if (isTaken) Object.assign(row, edits);
      return open(details({ name: 'Scan', row: { id: 'new' }, fields: {} }));
    });
    const { page, store, formStore } = await openDialog<DetailsDialogStore>(
      meter({ row, mode: 'WRITE', actions: [scan] }),
    );
    await store.readRecord();
    store.setPropertyValue('note', typed);
    await perform(page, 'scan');
    await settle();
    row.note = found;
    formStore.dialog.noteReturn(store.dialog.id);
    formStore.setIsRefreshNeeded(true);
    await store.readRecord();
    expect(store.getProperty('note')?.value).toBe(shows);
  });

  // The action has stored "ab-12" as "AB-12" and opens a dialog, so its answer says nothing about
  // the edits. On the way back the difference in case must not leave the note unsaved. In the
  // first case the id changes from "null" to "M-1" as well, and that must not look like another
  // record.
  test.each(['null', 'M-1'])(
    'an action that stores record %s in capitals and opens a dialog has saved it',
    async (id) => {
      const row: Row = { id, note: '' };
      const book = action('book', 'Book hours', ({ edits }) => {
        Object.assign(row, { id: 'M-1', note: (edits.note as string).toUpperCase() });
        return open(details({ name: 'Hours', row: { id: 'new' }, fields: {} }));
      });
      const told = jest.spyOn(alert, 'show').mockResolvedValue(undefined);
      const { page, store, formStore } = await openDialog<DetailsDialogStore>(
        meter({ row, mode: 'WRITE', actions: [book] }),
      );
      await store.readRecord();
      store.setPropertyValue('note', 'ab-12');
      await perform(page, 'book');
      await settle();
      formStore.dialog.noteReturn(store.dialog.id);
      formStore.setIsRefreshNeeded(true);
      await perform(page, '#refresh');
      expect([store.getProperty('note')?.value, store.hasUnsavedChanges, told.mock.calls]).toEqual([
        'AB-12',
        false,
        [],
      ]);
    },
  );

  // The same storing in capitals, but with the answer lost. The save that follows has to find out
  // by reading that the entry is stored already. Writing "ab-12" again would undo the capitals,
  // and an alert would speak of a loss that did not happen.
  test.each(['null', 'M-1'])(
    'an action without an answer that has stored record %s in capitals has saved it',
    async (id) => {
      const row: Row = { id, note: '' };
      const start = action('start', 'Start', ({ edits }) => {
        Object.assign(row, { id: 'M-1', note: (edits.note as string).toUpperCase() });
        return refresh();
      });
      const told = jest.spyOn(alert, 'show').mockResolvedValue(undefined);
      const { page, store, server } = await openDialog<DetailsDialogStore>(
        meter({ row, mode: 'WRITE', actions: [start] }),
      );
      await store.readRecord();
      store.setPropertyValue('note', 'ab-12');
      server.faults.lose('POST actions/start');
      await perform(page, 'start');
      await perform(page, '#save');
      expect([row.note, told.mock.calls]).toEqual(['AB-12', []]);
    },
  );

  // "history" ignores the edits, so they are still unsaved when the user comes back, and the
  // refresh then brings a colleague's change to the same field or to another one. His "Leaks" and
  // his reading must stay in their fields. In the first case the reading of 10 equals the stored
  // one, so only the note is a real change.
  test.each([
    { reading: 10, colleague: { note: 'Call first' } },
    { reading: 12, colleague: { note: 'Call first' } },
    { reading: 12, colleague: { reading: 11 } },
  ])(
    'what a colleague has entered replaces no edit on the way back from a dialog, which has taken none: %j',
    async ({ reading, colleague }) => {
      const row: Row = { id: 'M-1', note: '', reading: 10 };
      const history = action('history', 'History', () => open(details({ name: 'Past', row: { id: 'P' }, fields: {} })));
      const { page, store, formStore } = await openDialog<DetailsDialogStore>(
        meter({ row, mode: 'WRITE', actions: [history] }),
      );
      await store.readRecord();
      store.setPropertyValue('note', 'Leaks');
      store.setPropertyValue('reading', reading);
      Object.assign(row, colleague);
      await perform(page, 'history');
      await settle();
      formStore.dialog.noteReturn(store.dialog.id);
      formStore.setIsRefreshNeeded(true);
      await perform(page, '#refresh');
      expect([store.getProperty('note')?.value, store.getProperty('reading')?.value]).toEqual(['Leaks', reading]);
    },
  );

  // The booking moves the job to "In work" while the user has entered "Waiting" on the page below.
  // If the action had taken his edits first, the newer state has replaced them and is shown. If it
  // had not, his entry is still unsaved and must stay in the field.
  test.each([
    { isTaken: false, shows: 'Waiting' },
    { isTaken: true, shows: 'In work' },
  ])(
    'where hours were booked, the state of the job is $shows if the action has taken the edits: $isTaken',
    async (row) => {
      // Ties a number to the text, so that both fields are entered and changed together. "Waiting"
      // and "In work" both have 7 characters, so it is the text that tells these two states apart.
      const state = (name: string) => ({ state: name, reading: name.length });
      const job: Row = { id: 'M-1', ...state('Assigned') };
      const book = action('book', 'Book', ({ edits }) => {
        if (row.isTaken) Object.assign(job, edits);
        return open(details({ name: 'Hours', row: { id: 'new' }, fields: {} }));
      });
      const fields = { state: field.text('State'), reading: field.integer('Reading') };
      const { page, store, formStore } = await openDialog<DetailsDialogStore>(
        meter({ row: job, mode: 'WRITE', fields, actions: [book] }),
      );
      await store.readRecord();
      for (const [name, value] of Object.entries(state('Waiting'))) store.setPropertyValue(name, value);
      await perform(page, 'book');
      await settle();
      Object.assign(job, state('In work'));
      formStore.dialog.noteReturn(store.dialog.id, true);
      formStore.setIsRefreshNeeded(true);
      await perform(page, '#refresh');
      expect(['state', 'reading'].map((name) => store.getProperty(name)?.value)).toEqual(
        Object.values(state(row.shows)),
      );
    },
  );

  // In the first case the user enters false and the action sets the same field to true, which must
  // be shown. In the second the reading of 30 had led to a cost through side effects, and the
  // action sets the cost to 50. That derived cost gives way, while the reading, which the action
  // has stored from the edits, stays at 30.
  test.each([
    { entered: { isOpen: false }, byAction: { isOpen: true }, shows: [10, 20, true] },
    { entered: { reading: 30 }, byAction: { cost: 50 }, shows: [30, 50, null] },
  ])(
    'what an action has entered before it opened a dialog replaces an older edit, or what followed from one: $byAction',
    async ({ entered, byAction, shows }) => {
      const start = action('start', 'Start', ({ edits }) => {
        for (const { dialogs } of server.sessions)
          for (const dialog of dialogs.values()) if (dialog instanceof OpenDetails) dialog.changeMode('WRITE');
        // The action's own values are assigned after the edits, so they win where both name the
        // same field.
        Object.assign(declared.row, edits, byAction);
        return open(details({ name: 'Way', row: { id: 'new' }, fields: {} }));
      });
      const { fields } = meter();
      const declared = meter({ mode: 'WRITE', fields: { ...fields, isOpen: field.boolean('Open') }, actions: [start] });
      const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(declared);
      await store.readRecord();
      for (const [name, value] of Object.entries(entered)) {
        store.setPropertyValue(name, value);
        await store.processSideEffects(name, value);
      }
      await perform(page, 'start');
      await settle();
      formStore.dialog.noteReturn(store.dialog.id);
      formStore.setIsRefreshNeeded(true);
      await perform(page, '#refresh');
      expect(['reading', 'cost', 'isOpen'].map((name) => store.getProperty(name)?.value)).toEqual(shows);
    },
  );

  // The older read began before the scan and is answered after it, while the read that should have
  // shown the outcome was cut. What the older one brings proves nothing about the scan, so the
  // next press must first look again. It is not sent, and the count stays 1.
  test('a read that was under way before the scan does not stand for the failed one after it', async () => {
    const row: Row = { id: 'M-1', reading: 10 };
    const scan = action('scan', 'Scan a part', () => open(details({ name: 'Scan', row: { id: 'new' }, fields: {} })));
    const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(
      form({ name: 'Job', children: [meter({ row, mode: 'WRITE' })], actions: [scan] }),
    );
    await store.readRecord();
    const release = server.faults.hold('GET record');
    const older = store.readRecord();
    await perform({ ...page, dialogStore: formStore }, 'scan');
    formStore.setIsRefreshNeeded(true);
    server.faults.cut('GET record');
    await expect(store.readRecord()).rejects.toThrow();
    release();
    await older;
    row.reading = 11;
    await perform({ ...page, dialogStore: formStore }, 'scan');
    expect(server.requests('POST actions/scan')).toHaveLength(1);
  });

  // The list beside the record has failed at its very first read and shows nothing that a scan
  // could have made outdated. Waiting for it would block the action for good. The record can be
  // read after each scan, and that has to be enough for both to be sent.
  test('a part that could never be read keeps no later scan back', async () => {
    const row: Row = { id: 'M-1', reading: 10 };
    const scan = action('scan', 'Scan a part', () => open(details({ name: 'Scan', row: { id: 'new' }, fields: {} })));
    const job = form({ name: 'Job', children: [meter({ row, mode: 'WRITE' }), meterList(1)], actions: [scan] });
    const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(job);
    await store.readRecord();
    server.faults.cut('POST records');
    await expect((formStore.lastChildStore as ListDialogStore).resetList()).rejects.toThrow();
    for (const reading of [11, 12]) {
      await perform({ ...page, dialogStore: formStore }, 'scan');
      row.reading = reading;
      formStore.setIsRefreshNeeded(true);
      await store.readRecord();
    }
    expect(server.requests('POST actions/scan')).toHaveLength(2);
  });

  // The read after the scan fails whether or not a reload was called for, so the flag alone cannot
  // tell that the list is outdated. The next press has to read it first, which brings the second
  // row, and must not send another scan.
  test.each([true, false])(
    'where a list could not be read after a scan, the next one first shows what that has done (reload called for: %s)',
    async (isCalledFor) => {
      const rows: Row[] = [{ id: 'M-1', reading: 10 }];
      const scan = action('scan', 'Scan a part', () => open(details({ name: 'Scan', row: { id: 'new' }, fields: {} })));
      const { page, server, store } = await openDialog<ListDialogStore>(
        meterList(0, { rows: () => rows, actions: [scan] }),
      );
      await store.resetList();
      await perform(page, 'scan');
      rows.push({ id: 'M-2', reading: 11 });
      store.setIsRefreshNeeded(isCalledFor);
      server.faults.cut('POST records');
      // As whenever a page is shown again.
      await expect(store.resetList()).rejects.toThrow();
      await perform(page, 'scan');
      expect(store.records).toHaveLength(2);
      expect(server.requests('POST actions/scan')).toHaveLength(1);
    },
  );

  // The first press gets no answer. At the second the list cannot be read, but the record can; at
  // the third it is the other way round. Taken together, both parts have been read since the doubt
  // arose, so the third press is sent. Asking for one try in which all reads succeed would keep
  // the user waiting longer than needed.
  test('an action that got no answer is repeated when each part has been read again, be it at different tries', async () => {
    const actions = [action('take', 'Take', refresh)];
    const station = form({ name: 'Station', children: [meter({ actions }), meterList(1)] });
    const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(station);
    await Promise.all([store.readRecord(), (formStore.lastChildStore as ListDialogStore).resetList()]);
    server.faults.lose('POST actions/take');
    await perform(page, 'take');
    server.faults.cut('POST records');
    await perform(page, 'take');
    server.faults.cut('GET record');
    await perform(page, 'take');
    expect(server.requests('POST actions/take')).toHaveLength(2);
  });

  // A refresh of the list is already held when the action gets no answer. Before the repetition
  // the list is read anew, and this newer read ends the older refresh as well, so that the action
  // is sent while the old request is still held. If the newer reads are cut, the older refresh
  // fails with them and the action stays at 1 request.
  test.each([
    { isReadable: true, sent: 2 },
    // The older refresh has then failed, too, and is told.
    { isReadable: false, sent: 1 },
  ])(
    'an action that got no answer waits for no older refresh of a list, which ends with the newer (readable: $isReadable)',
    async ({ isReadable, sent }) => {
      const actions = [action('take', 'Take', refresh)];
      const station = form({ name: 'Station', children: [meter({ actions }), meterList(1)] });
      const { page, server, store, formStore } = await openDialog<DetailsDialogStore>(station);
      const list = formStore.lastChildStore as ListDialogStore;
      await Promise.all([store.readRecord(), list.resetList()]);
      const release = server.faults.hold('POST records');
      const isRead = list.refreshList().then(
        () => true,
        () => false,
      );
      server.faults.cut('POST actions/take');
      await perform(page, 'take');
      if (!isReadable) server.faults.cut('POST records', { times: 2 });
      const repeating = perform(page, 'take');
      await settle();
      expect(server.requests('POST actions/take')).toHaveLength(sent);
      expect(await isRead).toBe(isReadable);
      await repeating;
      release();
    },
  );

  // The answer closes the whole form, and with it the part that holds "Leaks". The entry has to be
  // named whether the action belongs to the form or to the other part, which has no edits itself.
  test.each(['form', 'part'])('names what was entered in its parts when an action of a %s ends it', async (source) => {
    const { page, formStore, told } = await editParts([action('finish', 'Finish', close)]);
    await perform({ ...page, dialogStore: source === 'form' ? formStore : page.dialogStore }, 'finish');
    expect(told.mock.calls).toEqual(unsaved);
  });

  // The action puts record M-2 into the second part, where "Leaks" was typed for the one before.
  // The save after it must not write the note into M-2; the alert names it instead. With the
  // answer lost, nothing tells the page that the record has changed, so it has to find out before
  // it saves.
  test.each([
    { source: 'form', isAnswered: true },
    { source: 'form', isAnswered: false },
    { source: 'part', isAnswered: true },
  ])('saves nothing into the record that an action of a $source leads on to (answered: $isAnswered)', async (row) => {
    const next = { id: 'M-2', note: '' };
    const goOn = () => {
      editing.valve.row = next;
      return refresh();
    };
    const editing = await editParts([action('next', 'Next', goOn)]);
    const { page, formStore, edited, server, told } = editing;
    if (!row.isAnswered) server.faults.lose('POST actions/*');

    await perform({ ...page, dialogStore: row.source === 'form' ? formStore : page.dialogStore }, 'next');
    await perform({ ...page, dialogStore: edited }, '#save');

    expect(next.note).toBe('');
    expect(edited.record?.id).toBe('M-2');
    expect(told.mock.calls).toEqual(unsaved);
  });

  // The save was cut, but the page cannot know that it was not stored. A stored one might have
  // changed the list beside it, so giving up the edits has to flag the list for another read.
  test('has its lists read again when a save that got no answer, and may be stored, is given up', async () => {
    const children = [meter({ mode: 'WRITE' }), meterList(1)];
    const { store, page, formStore, server } = await openDialog<DetailsDialogStore>(
      form({ name: 'Station', children }),
    );
    const list = formStore.lastChildStore as ListDialogStore;
    await Promise.all([store.readRecord(), list.refreshList()]);
    store.setPropertyValue('name', 'Outlet');
    server.faults.cut('PUT record');
    await perform(page, '#save');
    await perform(page, '#cancel');
    expect(list.isRefreshNeeded).toBe(true);
  });

  // The save of "Outlet" is cut, and the editing ends through something else, before or after it.
  // Finding the record in read mode could suggest that the save had been stored and had ended the
  // editing. The name must stay unsaved in both orders, or it would be lost without a word.
  test.each([
    { actionId: 'finish', order: 'ends' },
    { actionId: 'finish', order: 'has ended' },
    { actionId: '#save', order: 'ends' },
    { actionId: '#save', order: 'has ended' },
  ])('keeps what a save has not brought when $actionId elsewhere $order the editing', async ({ actionId, order }) => {
    const endEditing = () => {
      for (const { dialogs } of opened.server.sessions) for (const dialog of dialogs.values()) dialog.mode = 'READ';
      return refresh();
    };
    const lines = meterList(1, { isEditable: true, actions: [action('finish', 'Finish', endEditing)] });
    const children = [meter({ mode: 'WRITE' }), lines];
    const opened = await openDialog<DetailsDialogStore>(form({ name: 'Station', children }));
    const { store, page, formStore, server } = opened;
    const list = formStore.lastChildStore as ListDialogStore;
    await Promise.all([store.readRecord(), list.refreshList()]);
    const actElsewhere = async () => {
      if (actionId === '#save') list.setPropertyValue('reading', '7', list.records[0]);
      await perform({ ...page, dialogStore: list }, actionId);
      // Saving the list does not end the editing by itself, so this is done here for "#save";
      // after "finish" it changes nothing more.
      endEditing();
    };
    if (order === 'has ended') await actElsewhere();
    store.setPropertyValue('name', 'Outlet');
    server.faults.cut('PUT record');
    await perform(page, '#save');
    if (order === 'ends') await actElsewhere();
    await store.readRecord();
    expect(store.hasUnsavedChanges).toBe(true);
  });

  // The server empties the note once it has booked it, so the row never shows "Leaks", and
  // comparing values would suggest that the save had failed. The action beside it has the page
  // read again, which must not destroy what is known about the save. Only one write may contain
  // the text.
  test.each(['before', 'after'])(
    'books nothing twice when a save was taken, but not answered, and an action %s it had the page read again',
    async (order) => {
      const onSaved = (row: Row) => void (row.note = '');
      const lines = meterList(1, { actions: [action('count', 'Count', refresh)] });
      const children = [meter({ mode: 'WRITE', onSaved }), lines];
      const { store, page, formStore, server } = await openDialog<DetailsDialogStore>(
        form({ name: 'Station', children }),
      );
      const count = () => perform({ ...page, dialogStore: formStore.lastChildStore! }, 'count');
      await store.readRecord();
      if (order === 'before') await count();
      store.setPropertyValue('note', 'Leaks');
      server.faults.lose('PUT record');
      await perform(page, '#save');
      if (order === 'after') await count();
      await perform(page, '#save');
      const booked = server.requests('PUT record').filter(({ body }) => JSON.stringify(body).includes('Leaks'));
      expect(booked).toHaveLength(1);
    },
  );

  // The unanswered save has been booked, and then another part is saved or cancelled before the
  // user tries again. For "#save" that part is a further dialog, opened from the row on the same
  // declaration; for "#cancel" it is the part in the same form. Either may end an editing, yet the
  // read must still show that the first save was taken.
  test.each(['#save', '#cancel'])(
    'books nothing twice when a save was taken, but not answered, and %s elsewhere came before the next try',
    async (actionId) => {
      const onSaved = (row: Row) => void (row.note = '');
      const other = meter({ mode: 'WRITE' });
      const lines = meterList(1, { actions: [rowAction('open', 'Open', () => open(other))] });
      const children = [meter({ mode: 'WRITE', onSaved }), other, lines];
      const { store, page, formStore, server } = await openDialog<DetailsDialogStore>(
        form({ name: 'Station', children }),
      );
      let part = formStore.childDialogStores[1] as DetailsDialogStore;
      await Promise.all([store.readRecord(), part.readRecord()]);
      store.setPropertyValue('note', 'Leaks');
      server.faults.lose('PUT record');
      await perform(page, '#save');
      if (actionId === '#save') {
        const answer = await formStore.lastChildStore!.performMenuAction({ actionId: 'open', targets: ['M-0'] });
        const another = await store.sessionStore.openOrRefreshDialogStore((answer as { dialogId: string }).dialogId);
        part = another.childDialogStores[0] as DetailsDialogStore;
        await part.readRecord();
        part.setPropertyValue('name', 'Outlet');
      }
      await perform({ ...page, dialogStore: part }, actionId);
      await store.readRecord();
      expect(store.hasUnsavedChanges).toBe(false);
    },
  );

  // Both parts show the same row, whose id is still empty. The name is typed into the first part
  // and the note, by editParts, into the second. Saving the first gives the record its id, and
  // saveOther then saves what is left in the second.
  async function editNew(onSaved?: Details['onSaved'], actions: Action[] = []) {
    const row: Row = { id: '', name: '', note: '' };
    const editing = await editParts(actions, { row, onSaved }, { row });
    editing.store.setPropertyValue('name', 'Outlet');
    return { ...editing, row, saveOther: () => perform({ ...editing.page, dialogStore: editing.edited }, '#save') };
  }

  // The first part's save gives the new record the id M-7, and the server reports this in five
  // different ways, the last being no answer at all. The second part has to recognise M-7 as its
  // own record and save the note into it without an alert. The name is compared regardless of
  // case, since one of the outcomes stores it in capitals.
  test.each<{ save: string; outcome?: Details['onSaved']; isLost?: boolean }>([
    { save: 'ends its editing' },
    { save: 'calls for a reload', outcome: refresh },
    { save: 'is stored in capital letters', outcome: (saved) => void (saved.name = 'OUTLET') },
    { save: 'leads on', outcome: () => open(meterList(1)) },
    { save: 'gets no answer', isLost: true },
  ])('keeps what was entered for a new record when the save of another part $save', async ({ outcome, isLost }) => {
    const onSaved = (saved: Row) => {
      saved.id = 'M-7';
      return outcome?.(saved);
    };
    const { page, edited, row, server, told, saveOther } = await editNew(onSaved);
    if (isLost) server.faults.lose('PUT record');
    await perform(page, '#save');
    await edited.readRecord();
    await saveOther();
    expect([row, told.mock.calls]).toEqual([
      { id: 'M-7', name: expect.stringMatching(/outlet/i) as unknown, note: 'Leaks' },
      [],
    ]);
  });

  // Either part may be the first to read the record with its new id. Its origin must be known to
  // both, and the first read must not use up that knowledge.
  test.each(['first', 'last'])(
    'keeps what was entered for a new record when an action of another part has stored it, and that is read %s',
    async (order) => {
      const send = action('send', 'Send', ({ rows: [sent], edits }) => {
        Object.assign(sent!, edits, { id: 'M-7' });
        return refresh();
      });
      const { page, store, edited, row, saveOther } = await editNew(undefined, [send]);
      await perform(page, 'send');
      for (const part of order === 'first' ? [store, edited] : [edited, store]) await part.readRecord();
      await saveOther();
      expect(row).toMatchObject({ id: 'M-7', name: 'Outlet', note: 'Leaks' });
    },
  );

  // The action finds a stored record that has the name "Outlet" as well, so it resembles the new
  // one that the user was about to save. It is a different record all the same: its note must stay
  // "Fine", and the user is told once about the entry that was dropped.
  test('takes no entry along to the stored record that an action of another part has found', async () => {
    const theirs: Row = { id: 'M-8', name: 'Outlet', note: 'Fine' };
    const find = action('find', 'Find', () => {
      editing.gauge.row = editing.valve.row = theirs;
      return refresh();
    });
    const editing = await editNew(undefined, [find]);
    // Leaves only the name in the first part. Everything this part shows of the found record now
    // agrees with the entry, which is the hardest case to tell from a save.
    editing.gauge.fields = { name: editing.gauge.fields.name! };
    await perform(editing.page, 'find');
    await editing.store.readRecord();
    await editing.edited.readRecord();
    await editing.saveOther();
    expect([theirs.note, editing.told.mock.calls.length]).toEqual(['Fine', 1]);
  });

  // Two new records, both without an id, are saved one after the other: the order, shown by the
  // first and the third part, and the customer. Each takes the name of its part as its id, once.
  // The remark must follow the order to the id "Order" and not the customer, though that was saved
  // last.
  test('keeps what was entered for a new record when another new one beside it is saved, too', async () => {
    const order: Row = { id: '', note: '' };
    const part = (name: string, row: Row) =>
      meter({ name, row, mode: 'WRITE', onSaved: (saved) => void (saved.id ||= name) });
    const children = [part('Order', order), part('Customer', { id: '', note: '' }), part('Remark', order)];
    const { page, formStore } = await openDialog(form({ name: 'Station', children }));
    const [first, second, remark] = formStore.childDialogStores as DetailsDialogStore[];
    await Promise.all([first!, second!, remark!].map((store) => store.readRecord()));
    remark!.setPropertyValue('note', 'Leaks');
    for (const dialogStore of [first!, second!]) await perform({ ...page, dialogStore }, '#save');
    await remark!.readRecord();
    await perform({ ...page, dialogStore: remark! }, '#save');
    expect(order).toEqual(expect.objectContaining({ id: 'Order', note: 'Leaks' }));
  });

  // The new record gets its id without being saved itself: by the check that runs when a line of
  // the list is saved, or while another dialog lies above the form. In both cases M-7 must be
  // accepted as the record for which the note was entered.
  test.each(['the save of a list beside it', 'a dialog above the form'])(
    'keeps what was entered for a new record when %s has given that its id',
    async (cause) => {
      const row: Row = { id: '', note: '' };
      const lines = meterList(1, { isEditable: true, check: () => void (row.id = 'M-7') });
      const children = [meter({ mode: 'WRITE', row }), lines];
      const { page, store, formStore } = await openDialog<DetailsDialogStore>(form({ name: 'Station', children }));
      const list = formStore.lastChildStore as ListDialogStore;
      await Promise.all([store.readRecord(), list.refreshList()]);
      store.setPropertyValue('note', 'Leaks');
      if (cause === 'a dialog above the form') {
        row.id = 'M-7';
        formStore.dialog.noteReturn();
      } else {
        list.setPropertyValue('reading', '7', list.records[0]);
        await perform({ ...page, dialogStore: list }, '#save');
      }
      await perform(page, '#save');
      expect(row).toMatchObject({ id: 'M-7', note: 'Leaks' });
    },
  );

  // The server has already moved on to M-2, but the answer that says so is still on its way when a
  // read shows the new record. Without that answer it could look as if the new record had merely
  // got its id. The store must show M-2 with no edits, so that "Leaks" is not saved there.
  test.each(['next', '#save'])(
    'takes no entry along to the next record when a refresh shows that before %s elsewhere has been answered',
    async (actionId) => {
      const declared = meter({ mode: 'WRITE', row: { id: '', note: '' } });
      const leadOn = () => {
        declared.row = { id: 'M-2', note: '' };
        return refresh();
      };
      const other = meter({ mode: 'WRITE', onSaved: leadOn, actions: [action('next', 'Next', leadOn)] });
      const { page, store, formStore } = await openDialog<DetailsDialogStore>(
        form({ name: 'Station', children: [declared, other] }),
      );
      const otherStore = formStore.lastChildStore as DetailsDialogStore;
      await Promise.all([store.readRecord(), otherStore.readRecord()]);
      store.setPropertyValue('note', 'Leaks');
      // Keeps the real fetch, because global.fetch is the spy from here on. The mock sends one
      // request at once and holds back only its response, so the server has acted before the page
      // hears of it.
      const { fetch } = global;
      let answer = () => {};
      jest.spyOn(global, 'fetch').mockImplementationOnce(async (...request) => {
        const answered = await fetch(...request);
        await new Promise<void>((done) => (answer = done));
        return answered;
      });
      const acting = perform({ ...page, dialogStore: otherStore }, actionId);
      await settle();
      const reading = store.readRecord();
      await settle();
      answer();
      await Promise.all([acting, reading]);
      expect([store.record?.id, store.edits]).toEqual(['M-2', []]);
    },
  );

  // After its first save the record may no longer be read by this user. The list still belongs to
  // the same form, and a press there must not fail because of the record beside it: the reading
  // has to be saved and no edit may remain.
  test('saves the rows beside a new record that nobody may read any more once it is saved', async () => {
    const children = [
      meter({ mode: 'WRITE', row: { id: '', note: '' }, onSaved: (row) => void (row.id = 'M-7') }),
      meterList(1, { isEditable: true }),
    ];
    const { page, store, formStore, server } = await openDialog<DetailsDialogStore>(
      form({ name: 'Station', children }),
    );
    const list = formStore.lastChildStore as ListDialogStore;
    await Promise.all([store.readRecord(), list.refreshList()]);
    store.setPropertyValue('note', 'Leaks');
    server.faults.refuse('GET record', 'You may not see this', { times: 9 });
    await perform(page, '#save');
    list.setPropertyValue('reading', '7', list.records[0]);
    await perform({ ...page, dialogStore: list }, '#save');
    expect(list.hasUnsavedChanges).toBe(false);
  });

  // The name goes with the unanswered save, the reading is typed before an action of the form, and
  // the cost after it. All three have to reach the same record although its new id, M-7, first
  // became known in between.
  test('keeps what is typed after the save of a new record that got no answer, before an action and after it', async () => {
    const onSaved = (saved: Row) => void (saved.id = 'M-7');
    const { page, formStore, store, row, server } = await editNew(onSaved, [action('print', 'Print', stay)]);
    server.faults.lose('PUT record');
    await perform(page, '#save');
    store.setPropertyValue('reading', 12);
    await perform({ ...page, dialogStore: formStore }, 'print');
    store.setPropertyValue('cost', 24);
    await perform(page, '#save');
    expect(row).toMatchObject({ id: 'M-7', name: 'Outlet', reading: 12, cost: 24 });
  });

  // The stored record of somebody else bears the name that was typed, "Outlet". The first part's
  // save leads the second one there, or an action leads both there after a save that was cut.
  // However alike the two records look, none of the entries may be saved into it, and the user has
  // to be told.
  test.each([
    { cause: 'the save of another part', isNext: false },
    { cause: 'an action after a save without an answer', isNext: true },
  ])('saves nothing that was entered for a new record into the one to which $cause has led', async ({ isNext }) => {
    const theirs: Row = { id: 'M-8', name: 'Outlet', note: 'Fine' };
    const goOn = () => {
      editing.gauge.row = editing.valve.row = theirs;
      return refresh();
    };
    const onSaved = (saved: Row) => {
      saved.id = 'M-7';
      editing.valve.row = theirs;
    };
    const editing = await editNew(onSaved, [action('next', 'Next', goOn)]);
    const { page, formStore, edited, server, saveOther } = editing;
    if (isNext) server.faults.cut('PUT record');
    await perform(page, '#save');
    if (isNext) await perform({ ...page, dialogStore: formStore }, 'next');
    await edited.readRecord();
    await perform(page, '#save');
    await saveOther();
    expect(theirs).toEqual({ id: 'M-8', name: 'Outlet', note: 'Fine' });
    expect(editing.told).toHaveBeenCalled();
  });
});

describe('reading', () => {
  // A failed query is "HARD" where the page has nothing to lose, and also where the list has never
  // been read, even with edits beside it. It is "SOFT" when the list was read before and there are
  // unsaved edits, a new record or something found in another dialog, or when it was the timer
  // that asked.
  test.each([
    { wasRead: true, isEdited: true, type: 'SOFT' },
    { wasRead: true, isEdited: false, type: 'HARD' },
    { wasRead: false, isEdited: true, type: 'HARD' },
    { wasRead: true, isEdited: false, byTimer: true, type: 'SOFT' },
    // What was scanned for a new record would end with the page.
    { wasRead: true, isEdited: false, isNew: true, type: 'SOFT' },
    // So would what was found for another one.
    { wasRead: true, isEdited: false, hasFound: true, type: 'SOFT' },
  ])('a failed query is $type (read before: $wasRead, edits: $isEdited, timer: $byTimer, new: $isNew)', async (row) => {
    const actions = [action('find', 'Find', stay)];
    const record = meter({ mode: 'WRITE', dialog: { dialogMode: row.isNew ? 'CREATE' : 'UPDATE' }, actions });
    const station = form({ name: 'Station', children: [record, meterList(1)] });
    const { store, formStore, server, onError } = await openDialog<DetailsDialogStore>(station);
    const args = { dialogStore: formStore.lastChildStore as ListDialogStore, title: 'No list', onError };
    await store.readRecord();
    if (row.wasRead) await pageController.performResetList(args);
    if (row.isEdited) store.setPropertyValue('note', 'Leaks');
    if (row.hasFound) await store.performMenuAction({ actionId: 'find' });
    if (row.hasFound) formStore.dialog.noteReturn(store.dialog.id);

    server.faults.cut('POST records');
    args.dialogStore.setRefreshTriggerByTimer(Boolean(row.byTimer));
    await pageController.performRefreshList(args);

    expect(onError.mock.calls).toMatchObject([[{ title: 'No list', type: row.type }]]);
  });

  // The autorun reads whenever the flag is set, as a page does. If a failed read set the flag
  // again, the autorun would start the next one at once and go on without end. If the flag stayed
  // set, the second turn would change nothing and start no read. The statuses show the opening
  // read, the one that was cut and a single one after it.
  test('a page that reads whenever it is flagged does so again after a soft failure, and never in circles', async () => {
    const { store, server, onError } = await showMeter({ mode: 'WRITE' });
    store.setPropertyValue('note', 'Leaks');
    const stop = autorun(() => {
      if (store.isRefreshNeeded) void pageController.performReadRecord({ dialogStore: store, title: '', onError });
    });
    server.faults.cut('GET record');
    for (let turn = 0; turn < 2; turn++) {
      store.setAllIsRefreshNeeded(true);
      await settle();
      await settle();
    }
    stop();
    expect(onError.mock.calls).toMatchObject([[{ type: 'SOFT' }]]);
    expect(server.requests('GET record').map(({ status }) => status)).toEqual([200, 'cut', 200]);
  });

  // The first request comes from resetList, and the second brings the rest of the 60. Of two calls
  // made at once one sends nothing, nor does the call after the end, so the total stays at 2.
  test('more records are asked for once at a time, and not beyond the end', async () => {
    const { store, page, server } = await openDialog<ListDialogStore>(meterList(60));
    const more = () => pageController.performMoreRecords({ ...page, title: '' });
    await store.resetList();
    await Promise.all([more(), more()]);
    await more();
    expect(store.records).toHaveLength(60);
    expect(server.requests('POST records')).toHaveLength(2);
  });
});

describe('lists', () => {
  const append = (rows: Row[]) => rows.push({ id: 'M-2' });
  const swap = (rows: Row[]) => rows.reverse();
  const actions = [rowAction('open', 'Open', stay), rowsAction('getFindSelection', 'Take', stay)];
  // Opens the list without reading it; tests that need records in the store call resetList
  // themselves.
  const showList = () => openDialog<ListDialogStore>(meterList(3, { actions, defaultActionId: 'open' }));

  // The default action gets the pressed record as objectId and sends it as its target. "#select"
  // has no request of that name: it performs the list's getFindSelection action with the ids from
  // selectedArray.
  test('the default action and "#select" name their records', async () => {
    const { page, server } = await showList();
    await pageController.performDefaultAction({ ...page, objectId: 'M-1' });
    await perform(page, '#select', { selectedArray: ['M-0', 'M-2'] });
    expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['M-1'] } }]);
    expect(server.requests('POST actions/getFindSelection')).toMatchObject([{ body: { targets: ['M-0', 'M-2'] } }]);
  });

  // Choosing "#select" keeps the select mode and the one ticked record, while another action
  // leaves that mode and clears the selection. "open" is the list's own default, so choosing it
  // leaves no override behind, which shows as null.
  test.each([
    { defaultActionId: '#select', override: '#select', isSelectMode: true, selected: 1 },
    { defaultActionId: 'print', override: 'print', isSelectMode: false, selected: 0 },
    { defaultActionId: 'open', override: null, isSelectMode: false, selected: 0 },
  ])('choosing $defaultActionId for taps while selecting', async ({ defaultActionId, ...expected }) => {
    const { page, store, uiStore } = await showList();
    await perform(page, '#toggleSelectMode');
    store.setRecordSelectionState('M-1', true);
    await perform(page, '#changeDefaultAction', { actionParams: { defaultActionId } });
    expect({
      override: uiStore.getValueForUIObject(store.dialog.id, ui.LIST_OVERRIDE_DEFAULT_ACTION_ID),
      isSelectMode: pageController.getAvailableExtendedActions(store.dialog.view.type, store, uiStore)[2]?.isSelectMode,
      selected: store.selectedRecordCount,
    }).toEqual(expected);
  });

  // A record that was opened is still marked as selected afterwards, but nobody has chosen it for
  // a selection of several. It must be dropped when select mode begins, also if a button in
  // another row was pressed since. If M-0 was opened and M-1 selected later, M-1 is a real choice
  // and stays.
  test.each([
    { what: 'a record that was opened', opened: ['M-1'], chosen: [] },
    { what: 'a record that was opened before the button of another row', opened: ['M-1'], latest: 'M-2', chosen: [] },
    { what: 'one that is selected since', opened: ['M-0'], chosen: ['M-1'] },
  ])('the selection of several begins with $chosen after $what', async ({ opened, latest, chosen }) => {
    const { page, store } = await showList();
    await store.resetList();
    await perform(page, 'open', { selectedArray: opened });
    store.setRecordSelectionState('M-1', true);
    if (latest) await perform(page, 'open', { selectedArray: [latest] });
    await perform(page, '#toggleSelectMode');
    expect(store.selectedIds).toEqual(chosen);
  });

  // The read of the new view is started and not awaited, so select mode begins while the records
  // are being replaced. M-1, selected only through having been opened, must not come back when the
  // read is done.
  test('the selection of several begins without a record that was opened, also while another view is being read', async () => {
    const viewDescriptor = { id: 'Wide', name: 'Wide' };
    const { page, store } = await openDialog<ListDialogStore>(meterList(3, { actions, otherViews: [viewDescriptor] }));
    await store.resetList();
    await perform(page, 'open', { selectedArray: ['M-1'] });
    store.setRecordSelectionState('M-1', true);
    await pageController.openView({ ...page, viewDescriptor });
    const read = store.resetList();
    await perform(page, '#toggleSelectMode');
    await read;
    expect(store.selectedIds).toEqual([]);
  });

  // M-1 is selected because it was opened. The page's menu may act on it only while its row, index
  // 1, can be seen; otherwise nothing is sent, as the user could not tell which record is meant.
  // Select mode must begin empty in each of the cases.
  test.each([
    { what: 'a record that was opened', isSeen: true, targets: [['M-1']] },
    { what: 'a record that was opened', isSeen: false, targets: [] },
    { what: 'one that was opened before the button of another row', latest: 'M-2', isSeen: false, targets: [] },
  ])("the page's menu is about $what only while it is in sight: $isSeen", async ({ latest, isSeen, targets }) => {
    const { page, store, server } = await showList();
    await store.resetList();
    store.setRecordSelectionState('M-1', true);
    await perform(page, 'open', { selectedArray: ['M-1'] });
    if (latest) await perform(page, 'open', { selectedArray: [latest] });
    // Empties the request log, so that the "open" requests from the preparation are not counted
    // with the one from the menu.
    server.log.length = 0;
    store.place.showIn({ isInSight: (index) => index === 1 && isSeen });
    performMenuEntry(page, { id: 'open' });
    await settle();
    expect(server.requests('POST actions/open').map(({ body }) => (body as { targets: unknown }).targets)).toEqual(
      targets,
    );
    await perform(page, '#toggleSelectMode');
    expect(store.selectedIds).toEqual([]);
  });

  // The list's next read is held, so it does not show yet that M-0 and M-1 were received. Another
  // press on these rows, or on one of them, is not sent, since it would add 5 again. M-2 was not
  // touched and goes through. A mix of both is refused with a message and is sent when pressed
  // again, after the list has been read.
  test.each([
    { next: ['M-0', 'M-1'], told: 0, sent: [['M-0', 'M-1']] },
    { next: ['M-1'], told: 0, sent: [['M-0', 'M-1']] },
    { next: ['M-2'], told: 0, sent: [['M-0', 'M-1'], ['M-2']] },
    { next: ['M-0', 'M-1', 'M-2'], told: 1, sent: [['M-0', 'M-1']] },
  ])('after an action on two rows that the list does not show yet, one on $next is told $told times', async (row) => {
    const receive = rowsAction('receive', 'Receive', (rows) => {
      for (const each of rows) each.reading = Number(each.reading) + 5;
      return refresh();
    });
    const { page, store, server, onError } = await openDialog<ListDialogStore>(meterList(3, { actions: [receive] }));
    const stop = keepQueried(page);
    await settle();
    const release = server.faults.hold('POST records');
    await perform(page, 'receive', { selectedArray: ['M-0', 'M-1'] });
    await perform(page, 'receive', { selectedArray: row.next });
    release();
    await settle();
    const sent = () => server.requests('POST actions/receive').map(({ body }) => (body as MenuAction).targets);
    expect([onError.mock.calls.length, sent()]).toEqual([row.told, row.sent]);
    if (row.told) await perform(page, 'receive', { selectedArray: row.next });
    expect(sent()).toEqual(row.told ? [...row.sent, row.next] : row.sent);
    expect(store.records).toHaveLength(3);
    stop();
  });

  // Each row of the list holds an unsaved 7; then 9 is entered for M-0 on its own page, and the
  // list is saved last. [9, 7] means that the older 7 has given way to the newer entry, [7, 7]
  // that it has stayed. It may give way only if the 9 was really stored, and stored for this very
  // record.
  test.each([
    { what: 'an action has stored', actionId: 'book', kept: [9, 7] },
    {
      what: 'an action has stored in another state than the list shows',
      actionId: 'book',
      state: 'begun',
      kept: [9, 7],
    },
    { what: 'an action has dropped: there it stays', actionId: 'book', kept: [7, 7] },
    { what: 'an action has dropped, as the row had it: there it stays', actionId: 'book', entered: '0', kept: [7, 7] },
    { what: 'was saved without an answer', actionId: '#save', isLost: true, kept: [9, 7] },
    { what: 'was saved after a scan had led there', actionId: '#save', isScanned: true, kept: [9, 7] },
    { what: 'was saved with what followed', actionId: '#save', isScanned: true, used: 9, kept: [9, 7] },
    { what: 'is the machine "M-0": there it stays', actionId: '#save', isScanned: true, hasTag: false, kept: [7, 7] },
  ])('what is in a row gives way to what was entered on its own page and $what', async (row) => {
    const { actionId, entered = '9', isLost, isScanned, hasTag = true, used = 0, state = 'open', kept } = row;
    const { fields, ...others } = meterList(2, { isEditable: true });
    const reading = field.integer('Reading', { sideEffects: () => ({ used }) });
    const isReadOnly = true;
    const texts = { tag: field.text('Tag', { isReadOnly }), state: field.text('State', { isReadOnly }) };
    const shown = { reading, used: field.integer('Used', { isReadOnly }), ...texts };
    const declared = { ...others, fields: { ...fields, ...shown } };
    for (const each of declared.rows()) Object.assign(each, { used: 0, tag: `PI-${each.id}`, state: 'open' });
    const book = (row: Row) =>
      action('book', 'Book', ({ edits }) => {
        // The edits are stored just in the cases that expect 9. The answer is the same in both, so
        // the page cannot tell from it whether the entry was dropped.
        if (kept[0] === 9) Object.assign(row, edits);
        return { ...close(), refresh: true };
      });
    const pageOf = (row: Row) =>
      details({ name: 'Meter', fields: declared.fields, row, mode: 'WRITE', actions: [book(row)] });
    const openRow = rowAction('open', 'Open', (row) => open(pageOf(row)));
    // The machine has the id M-0, too, but no tag and no state. A shared id alone must not make
    // the list's entry give way.
    const machine = details({ name: 'Machine', fields, row: { id: 'M-0', reading: 0 }, mode: 'WRITE' });
    const found = action('found', 'Found', () => replaceWith(hasTag ? pageOf(declared.rows()[0]!) : machine));
    const scan = action('scan', 'Scan', () =>
      open(details({ name: 'Scan', fields: {}, row: { id: 'new' }, actions: [found] })),
    );
    const { page, store, server, onTransition } = await openDialog<ListDialogStore>({
      ...declared,
      actions: [openRow, scan],
    });
    await store.resetList();
    for (const record of store.records) store.setPropertyValue('reading', '7', record);
    const follow = async () => {
      const { dialogId } = onTransition.mock.lastCall![0] as DialogRedirection;
      const form = await rootStore.sessionStore.openOrRefreshDialogStore(dialogId);
      return { ...page, dialogStore: form.childDialogStores[0] as DetailsDialogStore };
    };
    declared.rows()[0]!.state = state;
    await perform(page, isScanned ? 'scan' : 'open', { selectedArray: ['M-0'] });
    if (isScanned) await perform(await follow(), 'found');
    const ownPage = await follow();
    await ownPage.dialogStore.readRecord();
    ownPage.dialogStore.setPropertyValue('reading', entered);
    ownPage.dialogStore.sideEffects.schedule('reading', page.onError);
    if (isLost) server.faults.lose('PUT record');
    await perform(ownPage, actionId);
    await store.refreshList();
    await perform(page, '#save');
    expect(declared.rows().map(({ reading }) => reading)).toEqual(kept);
  });

  // Both lists number their rows 0 and 1. If they serve the same rows, the 9 saved later wins over
  // the 7 typed earlier in the older list, and row 1 keeps its 7. With isOther the tags "Inlet 0"
  // and "Outlet 0" tell the records apart, so the 7 stays.
  test.each([
    { where: 'in a list above it', stored: [9, 7] },
    { where: 'in a list beside it', stored: [9, 7] },
    { where: 'beside it', stored: [9, 7] },
    // Such as the parts and the hours of an order, both numbered from 1.
    { where: 'in a list beside it, but of another record with its number', isOther: true, stored: [7, 7] },
  ])('what is in a row gives way to what was saved since for the same record $where', async (story) => {
    const { where, isOther, stored } = story;
    const fields = { tag: field.text('Tag', { isReadOnly: true }), reading: field.integer('Reading') };
    const rowsOf = (tag: string) => [0, 1].map((id): Row => ({ id: `${id}`, tag: `${tag} ${id}`, reading: id }));
    const rows = rowsOf('Inlet');
    const newerRows = isOther ? rowsOf('Outlet') : rows;
    const newer =
      where === 'beside it'
        ? meter({ fields, row: rows[0], mode: 'WRITE' })
        : list({ name: 'Others', fields, rows: () => newerRows, isEditable: true });
    const actions = [action('more', 'More', () => open(newer))];
    const older = list({ name: 'Meters', fields, rows: () => rows, isEditable: true, actions });
    const isAbove = where === 'in a list above it';
    const children = isAbove ? [older] : [older, newer];
    const { page, formStore, onTransition } = await openDialog(form({ name: 'Meters', children }));
    const store = formStore.firstChildStore as ListDialogStore;
    await store.resetList();
    for (const record of store.records) store.setPropertyValue('reading', '7', record);
    if (isAbove) await perform(page, 'more');
    const above = isAbove && (onTransition.mock.lastCall![0] as DialogRedirection);
    const shown = above ? await rootStore.sessionStore.openOrRefreshDialogStore(above.dialogId) : formStore;
    const dialogStore = shown.childDialogStores.at(-1) as ListDialogStore | DetailsDialogStore;
    await (dialogStore instanceof DetailsDialogStore ? dialogStore.readRecord() : dialogStore.resetList());
    const record = dialogStore instanceof DetailsDialogStore ? undefined : dialogStore.records[0];
    dialogStore.setPropertyValue('reading', '9', record);
    await perform({ ...page, dialogStore }, '#save');
    // As an action of the older list may do for all its rows.
    if (isOther) rows[0]!.reading = 9;
    await store.refreshList();
    await perform(page, '#save');
    expect(rows.map(({ reading }) => reading)).toEqual(stored);
  });

  // The search leaves only "Outlet" in the list, while the unsaved 7 belongs to "Inlet". The text
  // has to name the right row even though its record is no longer among those in the store.
  test('what is unsaved is noted with the name of its row, also once a search has hidden that', async () => {
    const fields = { tag: field.text('Tag', { isReadOnly: true }), reading: field.integer('Reading') };
    const rows = ['Inlet', 'Outlet'].map((tag): Row => ({ id: tag, tag, reading: null }));
    const { page, store, formStore } = await openDialog<ListDialogStore>(
      meterList(0, { fields, rows: () => rows, isEditable: true }),
    );
    await store.resetList();
    store.setPropertyValue('reading', '7', store.records[0]);
    await perform(page, '#search');
    store.searchDialogStore!.setKeywordSearchValue('Outlet');
    await searchController.submitChanges({ listDialogStore: store, onError: page.onError });
    await when(() => store.records.length === 1);
    expect(unsavedTextOf([formStore])).toMatch(/\nInlet: Reading: 7$/);
  });

  // No row counts as being in sight here, which would keep the page's own menu from acting. The
  // menu of a row was opened on that row, so it needs no such check and must send M-1.
  test("a row's own menu is about it, wherever the list believes to stand", async () => {
    const { page, store, server } = await showList();
    await store.resetList();
    store.setRecordSelectionState('M-1', true);
    store.place.showIn({ isInSight: () => false });
    requestHandlersOf(page).onMenuAction({ id: 'open' });
    await settle();
    expect(server.requests('POST actions/open')).toMatchObject([{ body: { targets: ['M-1'] } }]);
  });

  // The fault cuts one request only. The failed try must not leave the store believing that the
  // form is open or still being opened, or the second press would do nothing.
  test('a search that failed to open can be opened at the next press', async () => {
    const { page, store, server, onError } = await showList();
    server.faults.cut('POST actions/*');
    await perform(page, '#search');
    await perform(page, '#search');
    const title = `Failed to open search dialog for query dialog: ${store.dialog.id}`;
    expect(onError.mock.calls).toMatchObject([[{ title, type: 'SOFT' }]]);
    expect(store.searchDialogStore?.isSearchFormOpen).toBe(true);
  });

  // Both presses fall on the same spot of the screen, with a refresh between them. With one row
  // less, M-1 stands where M-0 was, and the second press is not sent, as it was probably meant for
  // the row before. It is sent if the same row is under the finger, also when that row has moved
  // up there.
  test.each([
    { change: 'no row', happen: () => {}, pressed: ['M-0', 'M-1'], opened: ['M-0', 'M-1'] },
    { change: 'one more row below', happen: append, pressed: ['M-0', 'M-1'], opened: ['M-0', 'M-1'] },
    { change: 'one row less', happen: (rows: Row[]) => rows.shift(), pressed: ['M-0', 'M-1'], opened: ['M-0'] },
    { change: 'the same row higher up', happen: swap, pressed: ['M-1', 'M-1'], opened: ['M-1', 'M-1'] },
  ])('with a refresh between that brings $change, presses on $pressed in one place open $opened', async (row) => {
    const declared = meterList(2, { actions });
    const { page, store, server } = await openDialog<ListDialogStore>(declared);
    await store.resetList();
    presses.interrupt();
    const [first, second] = row.pressed;
    presses.begin(10, 10, 'finger');
    await perform(page, 'open', { selectedArray: [first] });
    await settle();
    row.happen(declared.rows());
    await store.refreshList();
    presses.begin(10, 10, 'finger');
    await perform(page, 'open', { selectedArray: [second] });
    const opened = server.requests('POST actions/open').map(({ body }) => body);
    expect(opened).toMatchObject(row.opened.map((id) => ({ targets: [id] })));
  });

  // The refresh swaps M-0 and M-1. A press on M-1 right after it may have been meant for the row
  // that stood there before, so it is not sent; after a wait of 250 it is. M-2 has kept its place
  // and is opened at once, and so is a selected M-1, whose menu does not depend on the place of
  // the row.
  test.each([
    { what: '"Open" in the row that has come there', later: 0, opened: [] },
    { what: 'the same after a look at it', later: 250, opened: ['M-1'] },
    { what: '"Open" in a row that has stayed', row: 'M-2', later: 0, opened: ['M-2'] },
    { what: '"Open" in the menu for the selected row', isSelected: true, later: 0, opened: ['M-1'] },
  ])(
    'right after a refresh has moved rows, $what opens $opened',
    async ({ row = 'M-1', isSelected = false, later, opened }) => {
      const declared = meterList(3, { actions });
      const { page, store, server } = await openDialog<ListDialogStore>(declared);
      await store.resetList();
      store.setRecordSelectionState(row, isSelected);
      // Changes the first two rows round within the server's own array. The slice is a copy, so
      // reversing it does not disturb the array while splice writes it back.
      declared.rows().splice(0, 2, ...declared.rows().slice(0, 2).reverse());
      const wait = stopClock();
      await store.refreshList();
      wait(later);
      presses.interrupt();
      presses.begin(10, 10, 'finger');
      await perform(page, 'open', { selectedArray: [row] });
      expect(server.requests('POST actions/open').map(({ body }) => body)).toMatchObject(
        opened.map((id) => ({ targets: [id] })),
      );
    },
  );

  // The "-" stands in row M-1. Opening M-0 does not depend on it and is sent, but saving the list
  // is refused. "Cancel" drops the entry, so the field shows the stored 1 again and the second
  // save has nothing to write: no request for the records leaves at all.
  test('a half-typed number in a row holds back only "Save", and "Cancel" drops it', async () => {
    const { page, store, server, onError } = await openDialog<ListDialogStore>(
      meterList(2, { actions, isEditable: true }),
    );
    await store.resetList();
    store.setPropertyValue('reading', '-', store.records[1]);
    await perform(page, 'open', { selectedArray: ['M-0'] });
    await perform(page, '#save');
    await perform(page, '#cancel');
    await perform(page, '#save');
    expect([server.requests('POST actions/open').length, server.requests('PUT records').length]).toEqual([1, 0]);
    expect(onError.mock.calls).toMatchObject([[{ isRefusedSave: true }]]);
    expect(store.getProperty({ id: 'M-1' }, 'reading')?.value).toBe(1);
  });

  // The first row, for which a photo was entered, has been removed on the server. The first save
  // is refused and holds back the other row as well. After a refresh the second one stores the 7
  // and leaves only the photo unsaved, which is reported again. One entry without a row must not
  // block the rest for ever.
  test('a photo for a row that has left a long list keeps the other rows back only once', async () => {
    const fields = { reading: field.integer('Reading'), photo: field.picture('Photo') };
    const declared = meterList(70, { fields, isEditable: true });
    const { page, store, onError } = await openDialog<ListDialogStore>(declared);
    await store.resetList();
    store.setLargePropertyWithEncodedData('photo', 'AAAA', 'image/png', store.records[0]);
    store.setPropertyValue('reading', '7', store.records[1]);
    declared.rows().shift();
    await perform(page, '#save');
    await store.refreshList();
    await perform(page, '#save');
    expect([declared.rows()[0]!.reading, store.edits.map(({ name }) => name)]).toEqual([7, ['photo']]);
    expect(onError.mock.calls).toMatchObject([[{ isRefusedSave: true }], [{ isRefusedSave: true }]]);
  });

  // The save has stored 7, but its answer was lost, and one read of the list is cut. The first
  // "Cancel" cannot find out and shows the old 0, with a soft failure. The second one reads the
  // list and shows the 7, so "Cancel" must not settle for the old values for good.
  test('"Cancel" after a save without an answer shows what that has stored', async () => {
    const { page, store, server, onError } = await openDialog<ListDialogStore>(
      meterList(1, { actions, isEditable: true }),
    );
    await store.resetList();
    store.setPropertyValue('reading', '7', store.records[0]);
    server.faults.lose('PUT records');
    server.faults.cut('POST records');
    await perform(page, '#save');
    const shown = [];
    for (let count = 0; count < 2; count++) {
      await perform(page, '#cancel');
      shown.push(store.getProperty({ id: 'M-0' }, 'reading')?.value);
    }
    expect(shown).toEqual([0, 7]);
    expect(onError.mock.calls).toMatchObject([[{ isRefusedSave: true }], [{ type: 'SOFT' }]]);
  });

  // The stored value decides what the row's own page shows: the row itself if it equals the
  // reading in the list, or else a copy that shares only the id. With 5 it is a copy, so its 9
  // goes elsewhere and the 7 in the list stays. An 8 typed into the list while the page is being
  // saved is the latest entry and wins over the 9.
  test.each([
    { what: 'the same record', stored: 0, kept: [9, 7] },
    { what: 'the same record, unless it is entered during the save', stored: 0, meanwhile: '8', kept: [8, 7] },
    { what: 'the same record, whose empty value the list leaves out', stored: null, kept: [9, 7] },
    { what: 'another record with the same id: there it stays', stored: 5, kept: [7, 7] },
  ])('what is in a row gives way to what is saved on the page of $what', async ({ stored, meanwhile, kept }) => {
    const declared = meterList(2, { isEditable: true });
    const { fields } = declared;
    const openRow = rowAction('open', 'Open', (row) => {
      const shown = stored === row.reading ? row : { ...row, reading: stored };
      return open(details({ name: 'Meter', fields, row: shown, mode: 'WRITE' }));
    });
    const { page, store, server, onTransition } = await openDialog<ListDialogStore>({
      ...declared,
      actions: [openRow],
    });
    // The first answer holds records with nothing but their ids, as if the server left out empty
    // values. A reading that is absent in the list and null on the page must count as equal.
    if (stored === null) {
      const records = declared.rows().map(({ id }) => wireRecord(id) as never);
      jest.spyOn(Brisvane.dialogApi, 'getRecords').mockResolvedValueOnce(RecordSet.fromJSON({ records }));
      declared.rows()[0]!.reading = null;
    }
    await store.resetList();
    for (const record of store.records) store.setPropertyValue('reading', '7', record);
    await perform(page, 'open', { selectedArray: ['M-0'] });
    const { dialogId } = onTransition.mock.lastCall![0] as DialogRedirection;
    const form = await rootStore.sessionStore.openOrRefreshDialogStore(dialogId);
    const ownPage = { ...page, dialogStore: form.childDialogStores[0] as DetailsDialogStore };
    await ownPage.dialogStore.readRecord();
    ownPage.dialogStore.setPropertyValue('reading', '9');
    const release = server.faults.hold('PUT record');
    const saving = perform(ownPage, '#save');
    // Waits until the write is really under way, so that the 8 is typed during the save. Typed
    // before it, it would be older than the 9 and would have to give way.
    await when(() => ownPage.dialogStore.writeInProgress);
    if (meanwhile) store.setPropertyValue('reading', meanwhile, store.records[0]);
    release();
    await saving;
    await perform(page, '#save');
    expect(declared.rows().map(({ reading }) => reading)).toEqual(kept);
  });

  test('the statistics arrive in the store', async () => {
    const { page, store } = await showList();
    await perform(page, '#calculateStatistics');
    expect(store.calculateStatisticsFormStore?.records[0]?.propAtName('reading')?.value).toBe(3);
  });
});

// Compares the editor's store by identity and not by content: a new store with equal properties
// would have lost the text that was being written.
test('the editor comes back with its text', async () => {
  const { page, store, uiStore } = await showMeter();
  const editor = () =>
    uiStore.getValueForUIObject<{ quarlEditorStore: object }>(store.dialog.id, ui.QUARL_EDITOR_PROPS);
  await perform(page, '#editQuarl');
  const first = editor()!.quarlEditorStore;
  await perform(page, '#editQuarl');
  expect(editor()!.quarlEditorStore).toBe(first);
  expect(rootValue(page, ui.QUARL_EDITOR_VISIBLE_DIALOG_ID)).toBe(store.dialog.id);
});

// The user is asked first only if the platform's policy calls for it and the action is neither a
// presave directive nor listed in noSaveRequiredActions. Where he is asked, there is no request
// before he confirms; otherwise it has left already.
test.each([
  { policy: false, asks: false },
  { policy: true, asks: true },
  { policy: true, isPresaveDirective: true, asks: false },
  { policy: true, exempt: ['print'], asks: false },
])('an action over unsaved edits: %j', async ({ policy, isPresaveDirective = false, exempt = [], asks }) => {
  const { page, store, server } = await showMeter({
    actions: [action('print', 'Print', stay, { isPresaveDirective })],
  });
  jest.spyOn(engineComponentFactory, 'getPlatformSaveConfirmationPolicy').mockReturnValue(policy);
  rootStore.settingsStore.setValue('noSaveRequiredActions', exempt);
  store.setPropertyValue('note', 'Leaks');

  pageController.performActionWithConfirmation({ ...page, actionId: 'print' });
  await settle();
  expect(server.requests('POST actions/print')).toHaveLength(asks ? 0 : 1);

  // Without a question there are no properties, and the optional call does nothing, so the count
  // stays at the 1 sent before. With one, confirming sends the action, and the properties must be
  // gone afterwards so that the question closes.
  rootValue<{ onConfirm(): void }>(page, ui.MODAL_OPEN_PROPS)?.onConfirm();
  await settle();
  expect(server.requests('POST actions/print')).toHaveLength(1);
  expect(rootValue(page, ui.MODAL_OPEN_PROPS)).toBeUndefined();
});
