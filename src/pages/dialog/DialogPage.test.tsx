import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { type ComponentType, useLayoutEffect, useState } from 'react';
import { Text } from 'react-native';
import { SignaturePad } from '@/builders/images/pages/SignaturePad';
import {
  constants,
  type DetailsDialogStore,
  dialogComponentFactory,
  type DialogPageProps,
  pageController,
  rootStore,
  uiHelper,
  workbenchController,
  SdkBusyStatus,
} from '@/core/zucore';
import { alert } from '@/device/alert';
import { pickedContent } from '@/device/pickedContent';
import { releaseLeftDialogs } from '@/pages/navigation/dialogRelease';
import { MemoryHistory } from '@/pages/navigation/MemoryHistory';
import { Navigator } from '@/pages/navigation/Navigator';
import { pathTo } from '@/pages/navigation/paths';
import { Brisvane, type DialogRedirection, storage } from '@/sdk';
import { logIn, startApp } from '@test/app/startApp';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { wireRecord } from '@test/fixtures/wireRecords';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, close, field, form, open, refresh, Refusal, type Row } from '../../../sample-server/declare';
import type { Faults } from '../../../sample-server/Faults';
import { DialogPage } from './DialogPage';

const { sessionStore, uiStore } = rootStore;
const { ACTIVE_TAB_INDEX } = constants.ui;
let server: Awaited<ReturnType<typeof startApp>>;
let dialogId: string;

beforeEach(async () => {
  jest.restoreAllMocks();
  server = await startApp();
  await launch('NextJob');
});

async function launch(id: string) {
  await logIn();
  const answer = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', id);
  dialogId = (answer as DialogRedirection).dialogId;
}

const openDialog = (...declared: Parameters<typeof server.addLauncher>) => launch(server.addLauncher(...declared).id);

const pathOf = (id: string) => pathTo(constants.routes.DIALOG, 'maintenance', id);
const showContent = (Content: ComponentType<DialogPageProps>) =>
  jest.spyOn(dialogComponentFactory, 'getDialogPageComponent').mockReturnValue(Content);

function showPage(beneath: string[] = []) {
  const navigator = new Navigator(new MemoryHistory());
  releaseLeftDialogs(navigator);
  for (const id of [...beneath, dialogId]) navigator.push(pathOf(id));
  render(<DialogPage navigator={navigator} targets={new Map()} dialogId={dialogId} />);
  return navigator;
}

test.each([
  { fault: 'the server', message: /locked/, arrange: () => server.faults.refuse('GET dialogs/*', 'It is locked') },
  {
    fault: 'the providers',
    message: /No provider/,
    arrange: () => jest.spyOn(dialogComponentFactory, 'getDialogPageComponent').mockReturnValue(null),
  },
  {
    fault: 'its header',
    message: /Objects are not valid/,
    arrange() {
      jest.spyOn(console, 'error').mockImplementation();
      const open = Brisvane.openDialogWithId.bind(Brisvane);
      const garbled = async (id: string) => Object.assign(await open(id), { description: { text: 'Job' } });
      jest.spyOn(Brisvane, 'openDialogWithId').mockImplementation(garbled);
    },
  },
])('a dialog that fails at $fault says so, and "Close" goes back', async ({ message, arrange }) => {
  arrange();
  const navigator = showPage();
  expect(await screen.findByText('Open Failed')).toBeTruthy();
  expect(screen.getByText(message)).toBeTruthy();
  await act(async () => fireEvent.press(screen.getByText('Close')));
  expect(navigator.match.params.dialogId).toBeUndefined();
});

test.each([
  { isStale: true, online: undefined, refreshes: 1 },
  { isStale: true, online: false, refreshes: 0 },
  { isStale: false, online: true, refreshes: 0 },
])('coming back to a dialog, stale $isStale, online $online', async ({ isStale, online, refreshes }) => {
  const state = { briefcase: wireRecord('1', { online }), sessionId: sessionStore.session!.id };
  await storage.setJson('ann.acme.RukDialogDelegate.delegatestate', online === undefined ? null : state);
  const store = await sessionStore.openOrRefreshDialogStore(dialogId);
  const refresh = jest.spyOn(store, 'refresh').mockResolvedValue(store);
  jest.spyOn(store.dialog, 'isRefreshNeeded', 'get').mockReturnValue(isStale);
  for (const expected of [0, refreshes]) {
    showPage();
    await screen.findByText('Replace shaft seal');
    await act(async () => {});
    expect(refresh).toHaveBeenCalledTimes(expected);
    screen.unmount();
  }
});

test('what a save has not brought is no success where a dialog above the form has ended its editing', async () => {
  const row: Row = { id: 'M-1', note: '' };
  await openDialog('Reading', meter({ mode: 'WRITE', row }));
  showPage();
  await screen.findByLabelText('Note');
  screen.unmount();
  for (const dialog of server.sessions.flatMap(({ dialogs }) => [...dialogs.values()]))
    for (const part of dialog.tree) part.mode = 'READ';
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks');
  server.faults.cut('PUT record');
  fireEvent.press(screen.getByText('Save'));
  await waitFor(() => expect(uiStore.getErrorsForUIObject(dialogId)).toHaveLength(1));
  act(() => uiStore.clearErrorsForUIObject(dialogId));
  fireEvent.press(screen.getByText('Save'));
  expect(await screen.findByText('Edit')).toBeTruthy();
  expect(row.note).toBe('Leaks');
});

test('a dialog that is left without a connection is forgotten all the same', async () => {
  showPage();
  await screen.findByText('Replace shaft seal');
  server.faults.isOffline = true;
  fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(sessionStore.getOpenDialogStore(dialogId)).toBeUndefined());
});

test('a save frees the page also where its timer reads more often than a bad line answers', async () => {
  const view = { refreshTimerInMillis: 100 };
  const timed = form({ name: 'Timed', children: [meter({ mode: 'WRITE', onSaved: refresh })], view });
  await openDialog('Reading', timed);
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks');
  server.faults.delay('GET record', 250, { times: 99 });
  fireEvent.press(screen.getByText('Save'));
  expect(await screen.findByText('Edit', {}, { timeout: 2000 })).toBeTruthy();
});

const setBusy = (isBusy: boolean) =>
  act(() =>
    uiStore.setValueForUIObject(
      dialogId,
      constants.ui.GLOBAL_SDK_BUSY,
      isBusy ? { status: new SdkBusyStatus() } : null,
    ),
  );

test.each([
  { story: 'is left', isReleased: true },
  { story: 'also stands further down', isBeneath: true, isReleased: false },
  { story: 'is left while busy', isBusy: true, isReleased: true },
  { story: 'is left while busy and opened again', isBusy: true, isReopened: true, isReleased: false },
])('a dialog that $story is released: $isReleased', async ({ isBeneath, isBusy, isReopened, isReleased }) => {
  const navigator = showPage(isBeneath ? [dialogId, 'other'] : []);
  await screen.findByText('Replace shaft seal');
  const destroy = jest.spyOn(sessionStore, 'destroyDialogStore').mockResolvedValue();
  const notePageLeft = jest.spyOn(Brisvane.dialogApi, 'notePageLeft');
  if (isBusy) setBusy(true);
  fireEvent.press(screen.getByLabelText('Back'));
  if (isBusy) expect(destroy).not.toHaveBeenCalled();
  if (isReopened) navigator.push(pathOf(dialogId));
  setBusy(false);
  expect(destroy.mock.calls).toEqual(isReleased ? [[dialogId, true]] : []);
  expect(notePageLeft.mock.calls).toEqual(isBeneath ? [[dialogId]] : []);
});

test('a page whose store has gone opens its dialog again, and says so when that has ended', async () => {
  showPage();
  await screen.findByText('Replace shaft seal');
  act(() => sessionStore.removeOpenDialogStore(dialogId));
  await screen.findByText('Replace shaft seal');
  await act(() => sessionStore.destroyDialogStore(dialogId));
  expect(await screen.findByText('Open Failed')).toBeTruthy();
});

test('a form that its child has ended at another place in the history is not offered again', async () => {
  await openDialog('Reading', meter({ mode: 'WRITE', onSaved: close }));
  const child = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores[0] as DetailsDialogStore;
  await child.readRecord();
  await child.writeRecord();
  showPage();
  expect(await screen.findByText('Open Failed')).toBeTruthy();
});

test('a title that the content sets stands', async () => {
  showContent(function Titled() {
    useLayoutEffect(() => uiHelper.setShortTitle(uiStore, dialogId, 'Documents: all'), []);
    return null;
  });
  showPage();
  expect(await screen.findByRole('heading', { name: 'Documents' })).toBeTruthy();
});

test('the "Download Manager" has no bell, and acts on an opened notification all the same', async () => {
  const launcher = { id: 'Inbox', workbenchId: 'maintenance' };
  jest.spyOn(sessionStore, 'notificationsAction', 'get').mockReturnValue(launcher as never);
  const launch = jest.spyOn(workbenchController, 'performWorkbenchAction').mockResolvedValue();
  sessionStore.addOpenDialogStore('briefcase', await sessionStore.openOrRefreshDialogStore(dialogId));
  dialogId = 'briefcase';
  showContent(() => null);
  showPage();
  expect(screen.getAllByRole('button')).toEqual([screen.getByLabelText('Back')]);
  act(() => uiStore.setNotificationReceived(true));
  expect(launch.mock.calls.map((call) => call[4])).toEqual([launcher]);
});

test('a read that fails beside a signature pad is soft, and is told when the pad has closed', async () => {
  const Signing = jest.fn(function Signing(_page: DialogPageProps) {
    const [isOpen, setIsOpen] = useState(true);
    return isOpen ? <SignaturePad onCancel={() => setIsOpen(false)} /> : <Text>Form</Text>;
  });
  showContent(Signing);
  showPage();
  await screen.findByText('Cancel');
  server.faults.refuse('GET dialogs/*', 'It is locked');
  await act(() => pageController.refreshDialog(Signing.mock.lastCall![0]));
  expect(screen.queryByText('It is locked')).toBeNull();
  fireEvent.press(screen.getByText('Cancel'));
  expect(screen.getByText('It is locked')).toBeTruthy();
  expect(screen.getByText('Form', { includeHiddenElements: true })).toBeTruthy();
});

test('a notification that is opened beside a signature pad waits until that has closed', async () => {
  jest.spyOn(sessionStore, 'notificationsAction', 'get').mockReturnValue({ id: 'Inbox' } as never);
  const launch = jest.spyOn(workbenchController, 'performWorkbenchAction').mockResolvedValue();
  showContent(function Signing() {
    const [isOpen, setIsOpen] = useState(true);
    return isOpen && <SignaturePad onCancel={() => setIsOpen(false)} />;
  });
  showPage();
  const cancel = await screen.findByText('Cancel');
  act(() => uiStore.setNotificationReceived(true));
  expect(launch.mock.calls.length).toBe(0);
  fireEvent.press(cancel);
  expect(launch).toHaveBeenCalledTimes(1);
});

test('while a page is busy, its content can be neither pressed nor read out', async () => {
  const press = jest.fn();
  showContent(() => <Text onPress={press}>Delete</Text>);
  showPage();
  const entry = await screen.findByText('Delete');
  for (const isBusy of [true, false]) {
    act(() => void pageController[isBusy ? 'setGloballyBusy' : 'clearGloballyBusy'](dialogId, uiStore));
    expect(screen.queryByText('Delete')).toBe(isBusy ? null : entry);
    await userEvent.press(entry);
    expect(press).toHaveBeenCalledTimes(isBusy ? 0 : 1);
  }
});

test.each([
  { story: 'an entry', entered: 'name', isAsked: true },
  { story: 'nothing', isAsked: false },
  { story: 'a bar code that was refused', entered: 'BARCODESCAN_PROP', isAsked: false },
  { story: 'an entry in a dialog that also stands further down', entered: 'name', isBeneath: true, isAsked: false },
])('"Back" from $story asks first: $isAsked', async ({ entered, isBeneath, isAsked }) => {
  let close = () => {};
  const show = jest.spyOn(alert, 'show').mockImplementation(() => new Promise((closed) => (close = closed)));
  const fields = { name: field.text('Name'), BARCODESCAN_PROP: field.text('Code') };
  await openDialog('Reading', meter({ mode: 'WRITE', fields }));
  const child = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores[0] as DetailsDialogStore;
  await child.readRecord();
  if (entered) child.setPropertyValue(entered, 'Outlet');
  const navigator = showPage(isBeneath ? [dialogId, 'other'] : []);
  await screen.findByLabelText('Name');

  const { location } = navigator;
  const goBack = () => act(async () => fireEvent.press(screen.getByLabelText('Back')));
  await goBack();
  if (isAsked) {
    await goBack();
    expect(show).toHaveBeenCalledTimes(1);
    expect(navigator.location).toBe(location);
    const [keepEditing, goOn] = show.mock.lastCall![2]!;
    keepEditing!.onPress?.();
    await act(async () => close());
    expect(child.getProperty('name')?.value).toBe('Outlet');
    await goBack();
    act(() => goOn!.onPress?.());
    close();
  }
  expect(show).toHaveBeenCalledTimes(isAsked ? 2 : 0);
  expect(navigator.location).not.toBe(location);
});

test('"Back" names the parts of the form that hold unsaved entries, as they may stand in another tab', async () => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue(undefined);
  const points = ['Seal', 'Motor', 'Valve'].map((title) => meter({ name: title, title, mode: 'WRITE' }));
  await openDialog('Sheet', form({ name: 'Sheet', layout: 'TABS', children: points }));
  const { childDialogStores } = await sessionStore.openOrRefreshDialogStore(dialogId);
  for (const child of childDialogStores.slice(1) as DetailsDialogStore[]) {
    await child.readRecord();
    child.setPropertyValue('note', 'Leaks');
  }
  showPage();
  fireEvent.press(await screen.findByLabelText('Back'));
  expect(show.mock.lastCall![1]).toMatch(/unsaved changes.*\nMotor, Valve$/);
});

test.each([
  { dialogMode: 'CREATE', way: 'Back', isElsewhere: false, isAsked: true },
  { dialogMode: 'CREATE', way: 'Close', isElsewhere: false, isAsked: true },
  // What was found in another dialog is in the server's draft, too, but what an action does here is stored.
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: true, found: { note: 'Leaks' }, isAsked: true },
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: true, found: { customer: 'Brown' }, isAsked: true },
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: true, isOfForm: true, found: { note: 'Leaks' }, isAsked: true },
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: true, found: { hours: 2 }, isAsked: false },
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: false, isAsked: false },
  // Before "Edit" there is no draft: hours that were booked there are stored.
  { dialogMode: 'UPDATE', way: 'Back', isElsewhere: true, isEditedLater: true, isAsked: false },
] as const)('"$way" asks first after a scan in the mode $dialogMode: $isAsked', async (row) => {
  const { dialogMode, way, isElsewhere, isAsked } = row;
  const isEditedLater = 'isEditedLater' in row;
  const reading: Row = { id: 'M-1', note: '', customer: '', hours: 1 };
  const fields = {
    name: field.text('Name'),
    note: field.text('Note'),
    // Only another dialog changes these.
    customer: field.text('Customer', { isReadOnly: true }),
    hours: field.decimal('Hours', { isReadOnly: true }),
  };
  const show = jest.spyOn(alert, 'show').mockResolvedValue(undefined);
  const parts: Row[] = [];
  const scan = action('scan', 'Scan a part', () => {
    parts.push({ id: 'M-1', reading: 1 });
    return refresh();
  });
  const record = meter({
    row: reading,
    fields,
    mode: isEditedLater ? 'READ' : 'WRITE',
    actions: [scan],
    dialog: { dialogMode },
  });
  const children = [record, meterList(0, { rows: () => parts }), meterList(1)];
  await openDialog('Reading', form({ name: 'Withdrawal', layout: 'TABS', children }));
  const navigator = showPage();
  const openTab = (index: number) => act(async () => uiStore.setValueForUIObject(dialogId, ACTIVE_TAB_INDEX, index));
  await screen.findByText('Name');
  await openTab(1);
  await letAnswersArrive();
  const [dialogStore] = sessionStore.getOpenDialogStore(dialogId)!.childDialogStores;
  const page = { dialogStore: dialogStore!, uiStore, onTransition: jest.fn(), onError: jest.fn() };
  await act(() => pageController.performAction({ ...page, actionId: 'scan' }));
  if (isElsewhere) {
    Object.assign(reading, 'found' in row && row.found);
    const openerId = 'isOfForm' in row ? dialogId : dialogStore!.dialog.id;
    sessionStore.getOpenDialogStore(dialogId)!.dialog.noteReturn(openerId);
    await act(() => (dialogStore as DetailsDialogStore).readRecord());
  }
  if (isEditedLater) await act(() => pageController.performAction({ ...page, actionId: '#edit' }));
  await letAnswersArrive();
  if (way === 'Close') server.faults.cut('POST records');
  if (way === 'Close') await openTab(2);
  fireEvent.press(way === 'Close' ? await screen.findByText(way) : screen.getByLabelText(way));
  await letAnswersArrive();
  expect([show.mock.calls.length, navigator.holdsDialog(dialogId)]).toEqual(isAsked ? [1, true] : [0, false]);
});

test.each([
  { actionId: '#save', answer: 1, sent: 0 },
  { actionId: 'history', answer: 1, sent: 0 },
  { actionId: 'history', answer: 1, sent: 0, awaited: 'PUT record/photo' },
  { actionId: '#save', answer: 1, sent: 0, isPhotoCutOff: true },
  { actionId: '#save', answer: 0, sent: 1 },
])('$actionId that waits when "Back" asks is sent $sent times after answer $answer', async (row) => {
  let close = () => {};
  const show = jest.spyOn(alert, 'show').mockImplementation(() => new Promise((closed) => (close = closed)));
  const fields = { reading: field.decimal('Reading', { sideEffects: () => ({}) }), photo: field.picture('Photo') };
  await openDialog('Reading', meter({ mode: 'WRITE', fields }));
  const child = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores[0] as DetailsDialogStore;
  await child.readRecord();
  showPage();
  await screen.findByLabelText('Back');

  const [onError, release] = [jest.fn(), server.faults.hold(row.awaited ?? 'POST sideEffects')];
  const page = { dialogStore: child, uiStore, onTransition: jest.fn(), onError };
  let cutOff = (_reason: Error) => {};
  if (row.isPhotoCutOff) pickedContent.prepare(new Promise((_done, fail) => (cutOff = fail))).catch(() => undefined);
  await act(async () => {
    child.setPropertyValue('reading', '12');
    child.setLargePropertyWithEncodedData('photo', 'AAAA', 'image/png');
    child.sideEffects.schedule('reading', onError);
    void pageController.performAction({ ...page, actionId: row.actionId });
  });
  const sent = () => [...server.requests('PUT record'), ...server.requests('POST actions/history')];
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  release();
  await letAnswersArrive();
  expect(sent()).toEqual([]);
  await act(async () => {
    close();
    show.mock.lastCall![2]![row.answer]!.onPress?.();
  });
  expect(pickedContent.isPending).toBe(false);
  cutOff(new Error('Gone'));
  await letAnswersArrive();
  expect(sent()).toHaveLength(row.sent);
  expect(sessionStore.getOpenDialogStore(dialogId) === undefined).toBe(row.sent === 0);
  expect([onError.mock.calls.length, show.mock.calls.length]).toEqual([0, 1]);
});

test('an action that is repeated is not sent any more when the user has left while the page was read for it', async () => {
  const take = action('take', 'Take', refresh);
  await openDialog('Stock', form({ name: 'Stock', children: [meter({ actions: [take] }), meterList(1)] }));
  showPage();
  await screen.findByLabelText('Back');
  await letAnswersArrive();
  const [child] = sessionStore.getOpenDialogStore(dialogId)!.childDialogStores;
  const page = { dialogStore: child!, uiStore, onTransition: jest.fn(), onError: jest.fn() };
  const press = () => act(async () => void pageController.performAction({ ...page, actionId: 'take' }));
  server.faults.cut('POST actions/take');
  await press();
  await letAnswersArrive();
  const release = server.faults.hold('POST records', { times: 2 });
  await press();
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  release();
  await waitFor(() => expect(sessionStore.getOpenDialogStore(dialogId)).toBeUndefined());
  expect(server.requests('POST actions/take')).toMatchObject([{ status: 'cut' }]);
  expect(page.onError).toHaveBeenCalledTimes(2);
});

test('after a save nothing can be signed before the record has been read, which would close the pad', async () => {
  const fields = { name: field.text('Name'), signature: field.signature('Signature') };
  await openDialog('Reading', meter({ mode: 'WRITE', fields, onSaved: refresh }));
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Name'), 'Outlet');
  const release = server.faults.hold('GET dialogs/*');
  fireEvent.press(screen.getByText('Save'));
  await letAnswersArrive();
  expect(server.requests('PUT record')).toMatchObject([{ status: 303 }]);
  expect(screen.queryByLabelText('Signature')).toBeNull();
  release();
  expect(await screen.findByText('Outlet')).toBeTruthy();
});

/** Somebody else has changed the note since. */
async function showOutdatedReading(note: string) {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  const reading = meter({ row: { id: 'M-1', name: 'Inlet', note: 'Leaks' } });
  await openDialog('Reading', reading);
  showPage();
  await screen.findByText('Leaks');
  reading.row.note = note;
  return { show, reading };
}

test.each([
  { note: 'Leaks. Valve ordered.', told: [expect.stringMatching(/entered elsewhere: Note: Leaks. Valve ordered./)] },
  { note: 'Leaks', told: [] },
])('whoever types after "Edit" before the record has been read hears of what it then holds: %j', async (row) => {
  const { show } = await showOutdatedReading(row.note);
  const release = server.faults.hold('GET record');
  fireEvent.press(screen.getByText('Edit'));
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks at the seal');
  release();
  await letAnswersArrive();
  expect(show.mock.calls.map(([, message]) => message)).toEqual(row.told);
  expect(screen.getByLabelText('Note')).toHaveProp('value', 'Leaks at the seal');
});

test.each([
  {
    note: 'Valve ordered',
    told: [expect.stringMatching(/has replaced what was entered elsewhere: Note: Valve ordered$/)],
  },
  { note: 'Leaks', told: [] },
])('whoever saves before the answer to the read after "Edit" hears what that has replaced: %j', async (row) => {
  const { show, reading } = await showOutdatedReading(row.note);
  const serve = server.answer.bind(server);
  let release = () => {};
  const released = new Promise<void>((resolve) => (release = resolve));
  jest.spyOn(server, 'answer').mockImplementation(async (request) => {
    const answered = await serve(request);
    if (request.method === 'GET' && request.url.endsWith('/record')) await released;
    return answered;
  });
  fireEvent.press(screen.getByText('Edit'));
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Sealed');
  await letAnswersArrive();
  fireEvent.press(screen.getByText('Save'));
  await letAnswersArrive();
  expect(reading.row.note).toBe('Sealed');
  release();
  await letAnswersArrive();
  expect(show.mock.calls.map(([, message]) => message)).toEqual(row.told);
});

test('where the line breaks after "Edit", the page stays, and can be filled in', async () => {
  await openDialog('Reading', meter());
  showPage();
  await screen.findByText('Inlet');
  server.faults.cut('GET record');
  fireEvent.press(screen.getByText('Edit'));
  expect(await screen.findByText('Error reading record')).toBeTruthy();
  fireEvent.changeText(screen.getByLabelText('Note'), 'Leaks');
  expect(screen.getByLabelText('Note')).toHaveProp('value', 'Leaks');
});

test.each([
  { what: 'has stored everything', note: 'Leaks', told: [] },
  { what: 'has stored everything while a photo is taken elsewhere', note: 'Leaks', isPhotoDue: true, told: [] },
  {
    what: 'asks "Save anyway?"',
    note: '',
    dialog: { viewMode: 'WRITE' as const },
    told: [expect.stringMatching(/not saved: Note: Leaks$/)],
  },
  {
    what: 'asks "Save anyway?", after having gone on editing at a first "Back"',
    note: '',
    dialog: { viewMode: 'WRITE' as const },
    isAsked: true,
    told: [expect.stringMatching(/unsaved changes/), expect.stringMatching(/not saved: Note: Leaks$/)],
  },
  {
    what: 'has stored everything, which a dead line hides',
    note: 'Leaks',
    isCut: true,
    told: [expect.stringMatching(/may not have been saved.*: Note: Leaks$/)],
  },
])('whoever goes back during a save that leads on to another form, and $what, is told $told', async (row) => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  const onSaved = (saved: Row) => {
    saved.note = row.note;
    return open(meter());
  };
  await openDialog('Reading', meter({ mode: 'WRITE', dialog: row.dialog, onSaved }));
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks');
  const release = server.faults.hold('PUT record');
  fireEvent.press(screen.getByText('Save'));
  await letAnswersArrive();
  if (row.isAsked) {
    void pickedContent.prepare(new Promise(() => {}));
    await act(async () => fireEvent.press(screen.getByLabelText('Back')));
    pickedContent.forget();
  }
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  if (row.isCut) server.faults.cut('*', { times: 9 });
  if (row.isPhotoDue) void pickedContent.prepare(new Promise(() => {}));
  release();
  await waitFor(() => expect(sessionStore.getOpenDialogStore(dialogId)).toBeUndefined());
  pickedContent.forget();
  expect(show.mock.calls.map(([, message]) => message)).toEqual(row.told);
});

test.each([{ fate: 'is refused' }, { fate: 'gets no answer', cut: 'beforeActing' as const }])(
  'what was entered is named where its save $fate after "Back"',
  async ({ cut }) => {
    const show = jest.spyOn(alert, 'show').mockResolvedValue();
    const check = () => {
      throw new Refusal('The cause is missing');
    };
    await openDialog('Report', meter({ mode: 'WRITE', check }));
    showPage();
    fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks at the inlet');
    const release = server.faults.hold('PUT record');
    fireEvent.press(screen.getByText('Save'));
    await letAnswersArrive();
    await act(async () => fireEvent.press(screen.getByLabelText('Back')));
    expect(show).not.toHaveBeenCalled();
    release(cut);
    await letAnswersArrive();
    expect(show.mock.calls.map(([, message]) => message)).toContainEqual(expect.stringMatching(/Leaks at the inlet/));
  },
);

test.each([
  { fate: 'gets no answer', befall: (faults: Faults) => faults.lose('PUT record'), asked: /may have been stored/ },
  { fate: 'is refused', befall: (faults: Faults) => faults.refuse('PUT record', 'No'), asked: /have unsaved changes/ },
])('"Back" after a save that $fate asks $asked', async ({ befall, asked }) => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  await openDialog('Reading', meter({ mode: 'WRITE', onSaved: close }));
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Leaks');
  befall(server.faults);
  fireEvent.press(screen.getByText('Save'));
  fireEvent.press(await screen.findByText('Close'));
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  expect(show.mock.lastCall![1]).toMatch(asked);
});

test.each([
  { entries: 'with the entries', asked: /may have been stored/ },
  { entries: 'that takes no entries along', isBeside: true, asked: /have unsaved changes/ },
])('"Back" while an action is under way $entries asks $asked', async ({ isBeside, asked }) => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  const send = [action('send', 'Send', close)];
  const children = [meter({ mode: 'WRITE', actions: send }), meterList(1, { actions: send })];
  await openDialog('Hours', form({ name: 'Hours', children }));
  showPage();
  fireEvent.changeText(await screen.findByLabelText('Note'), 'Two hours');
  const dialogStore = sessionStore.getOpenDialogStore(dialogId)!.childDialogStores[isBeside ? 1 : 0]!;
  const page = { dialogStore, uiStore, onTransition: jest.fn(), onError: jest.fn() };
  const release = server.faults.hold('POST actions/send');
  const sending = pageController.performAction({ ...page, actionId: 'send' });
  await waitFor(() => expect(server.requests('POST actions/send')).toHaveLength(1));
  await act(async () => fireEvent.press(screen.getByLabelText('Back')));
  expect(show.mock.lastCall![1]).toMatch(asked);
  release();
  await act(() => sending);
});

test.each([
  { beneath: 'a form', isSearchDialog: false, isPending: true },
  { beneath: 'the search of a list', isSearchDialog: true, isPending: false },
])('"Back" from above $beneath: a photo that is on its way is awaited: $isPending', async (row) => {
  const show = jest.spyOn(alert, 'show').mockResolvedValue();
  const dialog = { isSearchDialog: row.isSearchDialog };
  const launchers = [{ dialog }, {}].map((more, index) =>
    server.addLauncher(`Form ${index}`, meter({ mode: 'WRITE', ...more })),
  );
  await logIn();
  const opened = [];
  for (const { id } of launchers) {
    const answer = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', id);
    ({ dialogId } = answer as DialogRedirection);
    await sessionStore.openOrRefreshDialogStore(dialogId);
    opened.push(dialogId);
  }
  let arrive = () => {};
  void pickedContent.prepare(new Promise<void>((resolve) => (arrive = resolve)));
  showPage(opened.slice(0, 1));
  await act(async () => fireEvent.press(await screen.findByLabelText('Back')));
  await act(async () => show.mock.lastCall![2]![1]!.onPress?.());
  expect(pickedContent.isPending).toBe(row.isPending);
  arrive();
});
