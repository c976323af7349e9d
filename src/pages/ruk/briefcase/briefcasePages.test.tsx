/*
 * Mounts the briefcase page against a sample server and plays the user: it presses buttons by
 * their labels, answers the questions these raise, then looks at the screen, the session and the
 * stored queue of unsent entries. Before a test the app is started, a user logged in and the
 * manager opened; tests that change the launchers or the user do the last two steps again.
 * Questions never reach a real dialog, as the spy on `alert.show` records them and a test calls
 * the handler of the button it chooses. Errors and page changes end in two shared mocks, so
 * nothing navigates by itself.
 */
import { act, fireEvent, render, screen, waitFor, within } from '@testing-library/react-native';
import {
  constants,
  type DetailsDialogStore,
  dialogComponentFactory,
  pageController,
  rootStore,
  workbenchController,
} from '@/core/zucore';
import { alert } from '@/device/alert';
import { storage } from '@/device/storage';
import type { DialogRedirection } from '@/sdk';
import type { QueuedEditRecord } from '@/sdk/offline/queuedEdits';
import { readOutBoundQueue, updateOutBoundQueue } from '@/sdk/offline/store/edits';
import { logIn, startApp } from '@test/app/startApp';
import { after } from '@test/drawing/after';
import { meter } from '@test/fixtures/meterDialogs';
import { wireRecord } from '@test/fixtures/wireRecords';
import { press } from '@test/drawing/press';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import type { BriefcaseFormStore } from './briefcaseStores';
import {
  code,
  field,
  fills,
  list,
  offlineLauncher,
  open,
  type Row,
  rowAction,
} from '../../../../sample-server/declare';
import { createVisits, visitCalendar } from '../../../../sample-server/tenant/planning/visits';

const { sessionStore, uiStore } = rootStore;
const [onTransition, onError] = [jest.fn(), jest.fn()];
let server: Awaited<ReturnType<typeof startApp>>;
let shownAlerts: jest.SpiedFunction<typeof alert.show>;

/**
 * Takes the redirection that an action has answered, opens or refreshes the store of its dialog
 * and renders the page component belonging to it. It does not unmount what was rendered before, so
 * a test that changes pages calls `screen.unmount()` first, and `screen` then stands for the new
 * page.
 */
async function show(redirection: unknown) {
  const dialogStore = await sessionStore.openOrRefreshDialogStore((redirection as DialogRedirection).dialogId);
  const Page = dialogComponentFactory.getDialogPageComponent(dialogStore.dialog)!;
  render(<Page {...{ dialogStore, uiStore, onTransition, onError }} />);
  await letAnswersArrive();
}

const openManager = async () =>
  show(
    await sessionStore.selectedWorkbenchStore.performWorkbenchAction(constants.routes.BRIEFCASE_MANAGER, 'Briefcase'),
  );
const pressIcon = (name: string) => after(() => fireEvent.press(screen.getByLabelText(name)));
/**
 * Answers the latest question only, by the exact text of its button. It throws if there has been
 * no question, or if the button is absent or has no handler, as "Cancel" has none. The handlers of
 * `ask` start their work without returning its promise, so what follows from an answer has to be
 * waited for.
 */
const answer = (text: string) => after(shownAlerts.mock.lastCall![2]!.find((button) => button.text === text)!.onPress!);

beforeEach(async () => {
  onTransition.mockClear();
  onError.mockClear();
  // `spyOn` hands back a spy that is already in place, so the calls of the test before are
  // cleared. The resolved promise makes an alert count as closed at once; otherwise
  // `tellOfReplaced`, which awaits it, would hold up the logout.
  shownAlerts = jest.spyOn(alert, 'show').mockClear().mockResolvedValue();
  server = await startApp();
  await logIn();
  await openManager();
});

test.each(['Go Offline', 'Download All'])('"%s" in a session that has ended asks for a new login', async (button) => {
  server.expireSessions();
  await pressIcon(button);
  await answer(button);
  await waitFor(() => expect(shownAlerts.mock.lastCall![0]).toBe('Session Expired'));
  // An ended session is rejected with `InvalidSession` and goes to the `catch` in `ask`, which
  // raises the new question. The other failures of an action are reported through `onError`
  // instead, so a call here would mean that the user is told twice.
  expect(onError).not.toHaveBeenCalled();
  await answer('Continue');
  await waitFor(() => expect(sessionStore.session).toBeFalsy());
});

test('a download that fails says so, and leaves the user online', async () => {
  server.faults.refuse('POST records', 'The archive is down', { status: 500 });
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(onError).toHaveBeenCalled());
  // Leaves time for a second report, since the next check compares the whole list of calls:
  // exactly one, with one argument. Its title is built by `failureOf` from the text of the button,
  // here "Go Offline".
  await letAnswersArrive();
  const err = { message: 'The archive is down' };
  expect(onError.mock.calls).toMatchObject([[{ title: 'Error performing action: Go Offline', type: 'SOFT', err }]]);
  expect(screen.getByLabelText('Go Offline')).toBeTruthy();
  expect(screen.queryByText(/^Downloaded :/)).toBeNull();
});

test('offline, a calendar says of which months nothing was downloaded', async () => {
  const visits = offlineLauncher('Visits', () => open(visitCalendar(createVisits())));
  // The launcher is set after `beforeEach` has already logged in and opened the page, so both are
  // done once more before the download.
  server.acme.workbenches.find(({ id }) => id === 'field')!.launchers = [visits];
  screen.unmount();
  await logIn();
  await openManager();
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  screen.unmount();
  await show(await sessionStore.selectedWorkbenchStore.performWorkbenchAction('field', 'Visits'));
  // Three presses of "Next" lead one, two and three months ahead. The first two months were
  // downloaded and show no notice, the third shows it exactly once.
  for (const isMissing of [false, false, true]) {
    await pressIcon('Next');
    await letAnswersArrive();
    expect(screen.queryAllByText('This month was not downloaded.')).toHaveLength(isMissing ? 1 : 0);
  }
  expect(onError).not.toHaveBeenCalled();
});

test.each([24, 5, 0.5])(
  'whoever goes offline with a download of %d hours ago is told, and can download first',
  async (hours) => {
    // Only the clock is meant to jump. Waiting for answers and for the screen needs these
    // functions to go on as usual, while the faked `Date` stands still between two calls of
    // `sleep`.
    const doNotFake = ['nextTick', 'queueMicrotask', 'setImmediate', 'setTimeout', 'clearTimeout'] as const;
    // `Date.now()` is read before the clock is set again, so the jumps add up: with 24 hours the
    // three calls lead 24, 48 and 72 hours ahead. Even the smallest jump, 0.5 * 3,600,000 =
    // 1,800,000 ms, is beyond the 300,000 ms after which `promptGoOffline` calls a download old.
    const sleep = () => jest.useFakeTimers({ now: Date.now() + hours * 3_600_000, doNotFake: [...doNotFake] });
    // The first round downloads by the button made for it. In the second round that download has
    // aged, so the question of "Go Offline" itself offers "Download All". After either download
    // its age is zero on the halted clock, and the question is the plain one again.
    for (const button of ['Download All', 'Go Offline']) {
      sleep();
      await pressIcon(button);
      await answer('Download All');
      await screen.findByText(new RegExp(`^Downloaded : ${new Date().toDateString()}`));
      await pressIcon('Go Offline');
      expect(shownAlerts.mock.lastCall![1]).toBe('Are you sure you would like to go offline?');
    }
    sleep();
    await pressIcon('Go Offline');
    // After the third jump the message goes on with the date of the download, in the form "Tue Mar
    // 03". The question stays unanswered, so the user remains online.
    expect(shownAlerts.mock.lastCall![1]).toMatch(/offline\? You will see everything as it was on \w{3} \w{3} \d\d/);
    jest.useRealTimers();
  },
);

test('what waits to be sent is listed by what was entered', async () => {
  await press('Offline Transactions');
  expect(screen.getByText('Nothing waits to be sent.')).toBeOnTheScreen();
  screen.unmount();

  // The id "null" marks a new entry, "R-1" a change to an existing record. That decides between
  // "New entry" and "Id: R-1", and between "photo added" and "photo changed" for the same
  // `largeProperties`. An hour count of 0 must be listed like any other value, a property named in
  // `passwords` appears as "****", and an empty `Error` adds no text.
  const entries = [
    wireRecord('null', { text: 'Crack', Error: '' }),
    wireRecord('R-1', { hours: 0, code: 'open', Error: 'Too few' }),
  ];
  const records = entries.map((record, index) => ({
    id: `${index}`,
    record: { _enclosedJsonObject: record },
    largeProperties: ['photo'],
    passwords: ['code'],
  }));
  await updateOutBoundQueue('ann', 'acme', () => ({ records: records as QueuedEditRecord[] }));
  await openManager();
  await press('Offline Transactions');
  const [, ...texts] = within(screen.getByLabelText('Offline Transactions')).getAllByText(/./);
  expect(texts.map(({ props }) => props.children as string).join(' ')).toBe(
    'New entry text Crack photo added Id: R-1 hours 0 code **** photo changed Too few',
  );
});

test('what was entered again online can be removed there, before the next "Sync" sends it, too', async () => {
  const records = ['Crack', 'Leak'].map((text, index) => {
    const record = wireRecord('null', { text, Error: 'Enter it again online, and remove it here.' });
    const enclosed = { _enclosedJsonObject: { ...record, queuedAt: index + 1 } };
    // Only the first entry has a photo; spreading `false` adds nothing to the second.
    return { id: `${index}`, record: enclosed, breadCrumb: [], ...(index === 0 && { largeProperties: ['photo'] }) };
  });
  await updateOutBoundQueue('ann', 'acme', () => ({ records: records as unknown as QueuedEditRecord[] }));
  await press('Offline Transactions');
  const questions: string[] = [];
  // The order matters: the entry asked about last is the first one, and `answer('Delete')` below
  // replies to that question. The question about index 1 stays without an answer, so its entry is
  // still in the queue at the end.
  for (const index of [1, 0]) {
    await after(() => fireEvent.press(screen.getAllByLabelText('Delete')[index]!));
    questions.push(shownAlerts.mock.lastCall![1]!);
  }
  expect(questions.map((text) => text.includes('photos'))).toEqual([false, true]);
  await answer('Delete');
  await waitFor(() => expect(screen.queryByText('Crack')).toBeNull());
  expect((await readOutBoundQueue('ann', 'acme'))?.records.map(({ id }) => id)).toEqual(['1']);
  expect(screen.getByLabelText('Go Offline')).toBeOnTheScreen();
});

test('who deletes one part of a new report is told that the others stay', async () => {
  // Three cases by `formKey`: two new entries of one form, a new entry alone in its form, and two
  // changes to the existing record "R-1" in one form. Only the first pair makes up a new report
  // whose parts belong together.
  const entries = [
    { text: 'Crack', formKey: 1 },
    { text: 'Photo', formKey: 1 },
    { text: 'Leak', formKey: 2 },
    { text: 'Hours', formKey: 3, recordId: 'R-1' },
    { text: 'Oil', formKey: 3, recordId: 'R-1' },
  ];
  const records = entries.map(({ text, formKey, recordId = 'null' }, index) => {
    const record = { _enclosedJsonObject: { ...wireRecord(recordId, { text, Error: '' }), queuedAt: index + 1 } };
    return { id: text, record, recordId, formKey, breadCrumb: [] };
  });
  await updateOutBoundQueue('ann', 'acme', () => ({ records: records as unknown as QueuedEditRecord[] }));
  await press('Offline Transactions');
  const isToldOfOthers = async (index: number) => {
    await after(() => fireEvent.press(screen.getAllByLabelText('Delete')[index]!));
    return shownAlerts.mock.lastCall![1]!.includes('The rest of this form stays');
  };
  const told: boolean[] = [];
  // Asked one after the other, because `isToldOfOthers` reads the latest question. Going backwards
  // gives false for "Oil", "Hours" and "Leak", then true for "Photo" and "Crack". The last
  // question concerns "Crack", which is then deleted, and "Photo", now at index 0 and alone in its
  // form, no longer brings the notice.
  for (const index of [4, 3, 2, 1, 0]) told.push(await isToldOfOthers(index));
  expect(told).toEqual([false, false, false, true, true]);
  await answer('Delete');
  await waitFor(() => expect(screen.queryByText('Crack')).toBeNull());
  expect(await isToldOfOthers(0)).toBe(false);
});

// Spaces alone count as blank, but spaces are not trimmed before comparing: "Tunnel " and "Tunnel"
// differ, while "Tunnel " typed twice is accepted.
test.each([
  { first: '', second: 'a', complaints: ['Password may not be blank', 'Password must be the same'] },
  { first: '  ', second: '  ', complaints: ['Password may not be blank'] },
  { first: 'Tunnel ', second: 'Tunnel', complaints: ['Password must be the same'] },
  { first: 'Tunnel ', second: 'Tunnel ', complaints: [] },
])('the offline password "$first", then "$second"', async ({ first, second, complaints }) => {
  await pressIcon('Settings');
  screen.unmount();
  await show(onTransition.mock.lastCall![0]);
  const { dialogId } = onTransition.mock.lastCall![0] as DialogRedirection;
  expect(uiStore.getValueForUIObject(dialogId, constants.ui.DIALOG_PAGE_TITLE)).toBe('Offline Password');
  // Opening the settings has already called the mock. Without this the count at the end would
  // include that call and not just the one of "Save".
  onTransition.mockClear();
  await after(() => fireEvent.changeText(screen.getByLabelText('Offline Password'), first));
  await after(() => fireEvent.changeText(screen.getByLabelText('Re-type Offline Password'), second));
  expect(screen.queryAllByRole('alert').map(({ props }) => props.children)).toEqual(complaints);
  await press('Save');
  await waitFor(() => expect(onTransition).toHaveBeenCalledTimes(complaints.length > 0 ? 0 : 1));
});

test('an answer that finds the page busy neither logs out nor lets the user leave', async () => {
  // With an empty queue "Discard" asks no second question, so the one answer at the end is enough
  // to log out.
  await updateOutBoundQueue('ann', 'acme', () => ({ records: [] }));
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  await pressIcon('Go Online');
  await after(() => {
    pageController.setGloballyBusy('briefcase', uiStore);
    // Set by hand as a trace: `enterOrExitOffline` removes this value when it ends. If it is still
    // there after both answers, neither has started the operation. The handlers look at the busy
    // state when pressed, not when the question is shown, so the same question works again once
    // that state is cleared.
    uiStore.setValueForUIObject('briefcase', constants.ui.DIALOG_PAGE_HELD, true);
  });
  expect(shownAlerts.mock.lastCall![2]).toContainEqual(
    expect.objectContaining({ text: 'Discard', style: 'destructive' }),
  );
  for (const text of ['Sync', 'Discard']) await answer(text);
  await letAnswersArrive();
  expect(sessionStore.session).toBeTruthy();
  expect(uiStore.getValueForUIObject('briefcase', constants.ui.DIALOG_PAGE_HELD)).toBe(true);
  await after(() => pageController.clearGloballyBusy('briefcase', uiStore));
  await answer('Discard');
  await waitFor(() => expect(sessionStore.session).toBeFalsy());
});

test('"Discard", which stands beside "Sync", deletes no entries before the user has read how many', async () => {
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  const records = [{ id: '0', record: { _enclosedJsonObject: wireRecord('null', { text: 'Crack' }) } }];
  // Written straight to the store behind the page. "Discard" reads the list anew before it counts,
  // so this entry is found although the page has not shown it.
  await updateOutBoundQueue('ann', 'acme', () => ({ records: records as QueuedEditRecord[] }));
  const waiting = async () => (await readOutBoundQueue('ann', 'acme'))?.records.length;
  await pressIcon('Go Online');
  await answer('Discard');
  await waitFor(() => expect(shownAlerts.mock.lastCall![1]).toMatch(/only on this device: 1\./));
  // Where "Sync" was: whoever has missed it presses there again.
  await after(() => shownAlerts.mock.lastCall![2]!.at(-1)!.onPress?.());
  // The last button is the one that keeps the entries, because `ask` reverses the order when it
  // gets a `keep` text. It has no handler, so the press changes nothing: one entry still waits and
  // the session goes on. The "Discard" that follows answers the same second question, and only
  // then is the queue emptied.
  await letAnswersArrive();
  expect([await waiting(), Boolean(sessionStore.session)]).toEqual([1, true]);
  await answer('Discard');
  await waitFor(() => expect(sessionStore.session).toBeFalsy());
  expect(await waiting()).toBe(0);
});

test('whoever discards what was refused reads what the rest has replaced, and with what a new entry was stored', async () => {
  const rows = ['A', 'B'].map((id): Row => ({ id, hours: 1 }));
  const fields = { hours: field.integer('Hours') };
  const editor = ({ id }: Row) => open(meter({ mode: 'WRITE', row: rows.find((row) => row.id === id)!, fields }));
  // `entry` reads this variable anew whenever the form is opened. The form downloaded for offline
  // use therefore shows "Pump", while the server suggests "Motor" after the change below.
  let machine = code('1', 'Pump');
  const part = { machine: field.code('Machine'), hours: field.integer('Hours') };
  const entry = () => open(meter({ mode: 'WRITE', row: { id: 'null', machine, hours: null }, fields: part }));
  const actions = [fills(rowAction('edit', 'Edit', editor)), fills(rowAction('add', 'Add', entry))];
  const jobs = list({ name: 'Jobs', fields, offlineMode: 'IMPLICIT', rows: () => rows, actions });
  server.acme.workbenches.find(({ id }) => id === 'field')!.launchers = [offlineLauncher('Jobs', () => open(jobs))];
  screen.unmount();
  server.acme.users.push({ id: 'ida', password: 'Secret-1' });
  await logIn('ida');
  await openManager();
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  const formOf = (redirection: unknown) =>
    sessionStore.openOrRefreshDialogStore((redirection as DialogRedirection).dialogId);
  // The order decides which write the server refuses later: `skip: 2` lets the new entry and the
  // edit of A through, and the edit of B meets "Locked". All three enter 5 hours.
  for (const [actionId, id] of [
    ['add', 'A'],
    ['edit', 'A'],
    ['edit', 'B'],
  ] as const) {
    const page = await formOf(await sessionStore.selectedWorkbenchStore.performWorkbenchAction('field', 'Jobs'));
    const form = await formOf(await page.childDialogStores[0]!.performMenuAction({ actionId, targets: [id] }));
    const dialogStore = form.childDialogStores[0] as DetailsDialogStore;
    await dialogStore.readRecord();
    dialogStore.setPropertyValue('hours', 5);
    await pageController.performWrite({ dialogStore, uiStore, onTransition, onError });
  }
  // Stands for work that others have done online meanwhile. The edit of A then replaces 3 by 5,
  // which the user has to be told, while B keeps its 3, so the rows end as 5 and 3.
  for (const row of rows) row.hours = 3;
  machine = code('2', 'Motor');
  server.faults.refuse('PUT record', 'Locked', { skip: 2 });
  await pressIcon('Go Online');
  await answer('Sync');
  await waitFor(() => expect(onError).toHaveBeenCalled());
  await letAnswersArrive();
  await pressIcon('Go Online');
  await answer('Discard');
  await waitFor(() => expect(shownAlerts.mock.lastCall![0]).toBe('Discard'));
  let close = () => {};
  // Keeps the next alert open until `close` is called. It has to be set after the "Discard"
  // question has appeared and before it is answered, so that the promise goes to the alert listing
  // the replaced values and not to the question.
  shownAlerts.mockReturnValueOnce(new Promise((closed) => (close = closed)));
  await answer('Discard');
  const told = /these newer values:\nA, hours: 3\n\n.*their forms showed.*:\nA, machine: Motor, not Pump \(5\)$/;
  await waitFor(() => expect(shownAlerts.mock.lastCall![1]).toMatch(told));
  expect(rows.map(({ hours }) => hours)).toEqual([5, 3]);
  // If the app ends before he has read that, the logout has not noted it as told.
  await letAnswersArrive();
  expect(sessionStore.session).toBeTruthy();
  await act(async () => close());
  await waitFor(() => expect(sessionStore.session).toBeFalsy());
});

test('"Go Offline" lets a save arrive first, whose photo is still on its way', async () => {
  const row: Row = { id: 'M-1', note: '' };
  const fields = { note: field.text('Note'), photo: field.picture('Photo') };
  const { workbenchId, id } = server.addLauncher('Reading', meter({ mode: 'WRITE', row, fields }));
  const answered = await sessionStore.selectedWorkbenchStore.performWorkbenchAction(workbenchId, id);
  const form = await sessionStore.openOrRefreshDialogStore((answered as DialogRedirection).dialogId);
  const dialogStore = form.childDialogStores[0] as DetailsDialogStore;
  await dialogStore.readRecord();
  dialogStore.setPropertyValue('note', 'Leaks');
  dialogStore.setLargePropertyWithEncodedData('photo', 'QUJD', 'image/png');
  const release = server.faults.hold('PUT record/photo');
  // Not awaited, as the save cannot end while the server holds the photo. The test goes on once
  // that request has arrived, so the save is surely halfway when "Go Offline" is pressed.
  // `finishSaves` waits for it, but for 20 seconds at most.
  void pageController.performWrite({ dialogStore, uiStore, onTransition, onError });
  await waitFor(() => expect(server.requests('PUT record/photo')).toHaveLength(1));
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await letAnswersArrive();
  release();
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  expect([row.note, onError.mock.calls]).toEqual(['Leaks', []]);
});

test('a waiting entry takes nothing of another one whose photo is still being stored in the same form', async () => {
  const fields = { note: field.text('Note'), photo: field.picture('Photo') };
  const notes = offlineLauncher('Notes', () => open(meter({ mode: 'WRITE', row: { id: 'null' }, fields })));
  server.acme.workbenches.find(({ id }) => id === 'field')!.launchers = [notes];
  screen.unmount();
  await logIn('lucas');
  await openManager();
  await pressIcon('Go Offline');
  await answer('Go Offline');
  await waitFor(() => expect(screen.getByLabelText('Go Online')).toBeOnTheScreen());
  const enter = async (note: string, photo?: string) => {
    const opened = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('field', 'Notes');
    const form = await sessionStore.openOrRefreshDialogStore((opened as DialogRedirection).dialogId);
    const dialogStore = form.childDialogStores[0] as DetailsDialogStore;
    await dialogStore.readRecord();
    dialogStore.setPropertyValue('note', note);
    if (photo) dialogStore.setLargePropertyWithEncodedData('photo', photo, 'image/png');
    await pageController.performWrite({ dialogStore, uiStore, onTransition, onError });
    sessionStore.removeOpenDialogStore(form.dialog.id);
  };
  await enter('first');
  let release = () => {};
  // Taken before the spy is set. Inside the mock `storage.setItem` would be the mock itself and
  // call itself without end.
  const { setItem } = storage;
  const held = new Promise<void>((resolve) => (release = resolve));
  const slow = jest.spyOn(storage, 'setItem').mockImplementation(async (key, text) => {
    // Only keys with this ending wait, so the second entry is partly written when the list is
    // opened and the first entry is pressed.
    if (key.endsWith('commit')) await held;
    return setItem(key, text);
  });
  const saving = enter('second', 'QUJD');
  await letAnswersArrive();
  await press('Offline Transactions');
  const { mobileCommentsListStore: queue } = sessionStore.getOpenDialogStore('briefcase') as BriefcaseFormStore;
  const page = { dialogStore: queue!, uiStore, onTransition, onError };
  const opening = pageController.performDefaultAction({ ...page, objectId: queue!.records[0]!.id });
  await letAnswersArrive();
  release();
  // Both may depend on the held write, so they are awaited only after `release()`. Each entry must
  // then still have its own note, in the order of entering.
  await Promise.all([saving, opening]);
  slow.mockRestore();
  const { records = [] } = (await readOutBoundQueue('lucas', 'acme')) ?? {};
  const stored = records.map(({ record }) => record._enclosedJsonObject.properties.find(({ name }) => name === 'note'));
  expect(stored.map((note) => note?.value)).toEqual(['first', 'second']);
});

test('a launch that hangs on a dead line holds up no other one offline', async () => {
  const release = server.faults.hold('POST actions/ReportDamage');
  const damage = { id: 'ReportDamage', workbenchId: 'field' };
  const launch = workbenchController.performWorkbenchAction(uiStore, null, onTransition, onError, damage);
  await pressIcon('Go Offline');
  expect(workbenchController.isBusy(uiStore)).toBe(true);
  await answer('Go Offline');
  // Going offline succeeded, so `promptGoOffline` has cleared the busy state of the workbench,
  // although the launch itself has not yet been answered.
  await waitFor(() => expect(workbenchController.isBusy(uiStore)).toBe(false));

  // Nor does it end what the user fills in by now, if its session had expired.
  server.expireSessions();
  release();
  await launch;
  expect(sessionStore.isLoggedIn()).toBe(true);
});

test('a download that outlasts its session asks nobody else to log in again', async () => {
  const release = server.faults.hold('POST actions/*');
  await pressIcon('Download All');
  await answer('Download All');
  await sessionStore.logout();
  await logIn('lucas');
  // The held download now fails in a session that is over. `ask` compares the session it was
  // called in with the present one and merely logs the error, so the first question remains the
  // only alert and the second user sees none.
  release();
  await letAnswersArrive();
  expect(shownAlerts.mock.calls.map(([title]) => title)).toEqual(['Download All?']);
});

test('a question that outlasts its session deletes no entries, whoever answers it', async () => {
  const records = [{ id: '0', record: { _enclosedJsonObject: wireRecord('null', { text: 'Crack' }) } }];
  await updateOutBoundQueue('ann', 'acme', () => ({ records: records as QueuedEditRecord[] }));
  await pressIcon('Clear Downloads');
  screen.unmount();
  await sessionStore.logout();
  // The question was raised before the logout and can still be pressed. Its handler finds another
  // session than the one it began with and does nothing, so the entry stays in the queue of its
  // user.
  await answer('Delete All');
  await letAnswersArrive();
  expect((await readOutBoundQueue('ann', 'acme'))?.records).toHaveLength(1);
});
