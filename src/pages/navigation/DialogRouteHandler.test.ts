import { openDialog } from '@test/app/openDialog';
import { logIn, startApp } from '@test/app/startApp';
import { waitFor } from '@testing-library/react-native';
import { type DetailsDialogStore, onTransitionRegistry, pageController, rootStore, type UiError } from '@/core/zucore';
import { addresses } from '@/device/addresses';
import { UnopenableAddress } from '@/device/addresses/UnopenableAddress';
import { alert } from '@/device/alert';
import { files } from '@/device/files';
import { TypeNames, type DialogRedirection, type Redirection } from '@/sdk';
import { meter, meterList } from '@test/fixtures/meterDialogs';
import { letAnswersArrive } from '@test/time/letAnswersArrive';
import { action, close, form, open, rowAction } from '../../../sample-server/declare';
import { createSites, siteMap } from '../../../sample-server/tenant/planning/sites';
import { DialogRouteHandler } from './DialogRouteHandler';
import { MemoryHistory } from './MemoryHistory';
import { Navigator, type NavigationEvent } from './Navigator';
import { navigatorOfLogin } from './navigatorOfLogin';
import { pathTo } from './paths';

jest.mock('@/device/alert', () => ({ alert: { show: jest.fn() } }));
jest.mock('@/device/addresses', () => ({ addresses: { open: jest.fn() } }));
jest.mock('@/device/files', () => {
  const stored = new Map<string, string>();
  return {
    files: {
      stored,
      deleteFile: async (name: string) => void stored.delete(name),
      writeEncodedChunkToFile: async (name: string, chunk: string) =>
        void stored.set(name, (stored.get(name) ?? '') + atob(chunk)),
      async renameFile(name: string, newName: string) {
        stored.set(newName, stored.get(name)!);
        stored.delete(name);
      },
      requestOpenFile: jest.fn(async () => {}),
    },
  };
});

const { sessionStore, uiStore } = rootStore;
const { stored } = files as unknown as { stored: Map<string, string> };
let server: Awaited<ReturnType<typeof startApp>>;

beforeEach(async () => {
  jest.clearAllMocks();
  server = await startApp();
  await logIn();
});

function pageOf(dialogId?: string) {
  const navigator = new Navigator(new MemoryHistory('/Workbench/maintenance'));
  if (dialogId) navigator.push(pathTo('Dialog', 'maintenance', dialogId));
  const events: NavigationEvent[] = [];
  navigator.addNavigationListener((event) => events.push(event));
  return { navigator, events, handler: new DialogRouteHandler(navigator, dialogId) };
}

function launch(name?: string) {
  const { id, actions } = sessionStore.workbenches[0]!;
  const action = actions.find((one) => !name || one.name === name)!;
  return sessionStore.selectedWorkbenchStore.performWorkbenchAction(id, action.id);
}

const launchDialog = async () => (await launch()) as DialogRedirection;
const fromChild = (sourceDestroyed: boolean) => ({ referringObject: { dialogId: 'child', sourceDestroyed } });
const nothing = (sourceDestroyed: boolean): Redirection => ({
  type: TypeNames.NullRedirectionTypeName,
  id: '',
  ...fromChild(sourceDestroyed),
});

test.each([
  { sourceDestroyed: false, event: { type: 'EVENT_FORWARD' } },
  { sourceDestroyed: true, event: { type: 'EVENT_REPLACE', dialogId: 'page' } },
])('opens a dialog and moves to it with $event.type', async ({ sourceDestroyed, event }) => {
  const { handler, navigator, events } = pageOf('page');
  const redirection = await launchDialog();
  await handler.handleTransition({ ...redirection, ...fromChild(sourceDestroyed) });
  const { dialogId } = redirection;
  expect(events).toEqual([{ ...event, newDialogId: dialogId }]);
  expect(navigator.match.params).toMatchObject({ workbenchId: 'maintenance', dialogId });
  expect(sessionStore.getOpenDialogStore(dialogId)).toBeDefined();
});

test('a redirection to the dialog that is shown updates it in place', async () => {
  const redirection = await launchDialog();
  const store = await sessionStore.openOrRefreshDialogStore(redirection.dialogId);
  const { dialog, childDialogStores } = store;
  childDialogStores[0]!.dialog.dialogMode = 'DESTROYED';
  childDialogStores[0]!.updateDialogObservables();
  const { handler, events } = pageOf(redirection.dialogId);
  await handler.handleTransition({ ...redirection, ...fromChild(true) });
  expect(events).toEqual([]);
  expect(store.dialog).not.toBe(dialog);
  expect(childDialogStores[0]).toMatchObject({ isDestroyed: false, isRefreshNeeded: true });
});

test.each([
  { name: 'a destroyed child', answer: nothing(true), goesBack: true },
  { name: 'a child that lives on', answer: nothing(false), goesBack: false },
  { name: '#close', answer: { dialogId: '#close' }, goesBack: true },
  { name: '#home', answer: { dialogId: '#home' }, goesBack: false },
])('$name, told twice, leaves the page: $goesBack', async ({ answer, goesBack }) => {
  const { handler, events } = pageOf('page');
  await Promise.all([handler.handleTransition(answer), handler.handleTransition(answer)]);
  expect(events).toEqual(goesBack ? [{ type: 'EVENT_BACK', dialogId: 'page' }] : []);
});

test('"#close" tells what was unsaved on the page', async () => {
  const { id } = server.addLauncher('Reading', meter({ mode: 'WRITE' }));
  await logIn();
  const answer = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', id);
  const { dialogId } = answer as DialogRedirection;
  const store = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores[0] as DetailsDialogStore;
  await store.readRecord();
  store.setPropertyValue('note', 'Leaks');
  const { handler, events } = pageOf(dialogId);
  await handler.handleTransition({ dialogId: '#close' });
  expect(events).toEqual([{ type: 'EVENT_BACK', dialogId }]);
  const told = ['Not everything was saved', expect.stringMatching(/please look[^]*Note: Leaks$/), expect.anything()];
  expect(jest.mocked(alert.show).mock.calls).toEqual([told]);
});

test('a dialog that opens after its page was left is released, not shown', async () => {
  const { handler, navigator } = pageOf('page');
  const redirection = await launchDialog();
  const transition = handler.handleTransition(redirection);
  navigator.goBack();
  await transition;
  expect(navigator.match.params.dialogId).toBeUndefined();
  await waitFor(() => expect(server.openDialogs).toEqual([]));
});

test.each([
  { meanwhile: 'Android makes the screen anew', move: () => {}, isShown: true },
  {
    meanwhile: 'the user goes on',
    move: (navigator: Navigator) => navigator.push('/ABOUT/maintenance'),
    isShown: false,
  },
])('a launch is answered after $meanwhile, and shows its dialog: $isShown', async ({ move, isShown }) => {
  const { handler, navigator } = pageOf();
  const detach = handler.attach();
  const redirection = await launchDialog();
  move(navigator);
  detach();
  await handler.handleTransition(redirection);
  expect(navigator.match.params.dialogId).toBe(isShown ? redirection.dialogId : undefined);
  await waitFor(() => expect(server.openDialogs).toHaveLength(isShown ? 1 : 0));
});

const drawing = (isOn: boolean) => uiStore.countDrawings(isOn ? 1 : -1);
const saving = (isOn: boolean) => void pageController[isOn ? 'setGloballyBusy' : 'clearGloballyBusy']('page', uiStore);
test.each([
  { what: 'a signature is being drawn', set: drawing, isEarly: true },
  { what: 'the form is being saved', set: saving, isEarly: true },
  { what: 'the form, by now, is being saved', set: saving, isEarly: false },
])('what a bell has launched comes while $what, and shows when that has ended', async ({ set, isEarly }) => {
  const { handler, navigator } = pageOf('page');
  const redirection = await launchDialog();
  if (isEarly) set(true);
  const transition = handler.handleLaunch(redirection);
  if (!isEarly) set(true);
  await letAnswersArrive();
  expect(navigator.match.params.dialogId).toBe('page');
  set(false);
  await transition;
  expect(navigator.match.params.dialogId).toBe(redirection.dialogId);
});

test('a dialog that ends while Android makes the screen anew is released all the same', async () => {
  const navigator = navigatorOfLogin();
  const { dialogId } = await launchDialog();
  await sessionStore.openOrRefreshDialogStore(dialogId);
  navigator.push(pathTo('Dialog', 'maintenance', dialogId));
  await new DialogRouteHandler(navigator, dialogId).handleTransition(nothing(true));
  await waitFor(() => expect(server.openDialogs).toEqual([]));
  expect([...sessionStore.openDialogStoresMap.keys()]).toEqual([]);
});

test('a dialog may have the id of one that was left, and outlasts the late answer to that one', async () => {
  const navigator = navigatorOfLogin();
  const { dialogId } = await launchDialog();
  await sessionStore.openOrRefreshDialogStore(dialogId);
  navigator.push(pathTo('Dialog', 'maintenance', dialogId));
  const release = server.faults.hold('DELETE dialogs/*');
  navigator.goBack({ dialogId });
  const next = await sessionStore.openOrRefreshDialogStore(dialogId);
  navigator.push(pathTo('Dialog', 'maintenance', dialogId));
  release('beforeActing');
  await letAnswersArrive();
  expect(sessionStore.getOpenDialogStore(dialogId) === next).toBe(true);
});

test('a form that was left while it was being saved, and is open again when that ends it, is opened anew', async () => {
  const navigator = navigatorOfLogin();
  const { dialogId } = await launchDialog();
  const store = await sessionStore.openOrRefreshDialogStore(dialogId);
  const path = pathTo('Dialog', 'maintenance', dialogId);
  navigator.push(path);
  pageController.setGloballyBusy(dialogId, uiStore);
  navigator.goBack({ dialogId });
  navigator.push(path);
  store.dialog.dialogMode = 'DESTROYED';
  store.updateDialogObservables();
  pageController.clearGloballyBusy(dialogId, uiStore);
  expect(sessionStore.getOpenDialogStore(dialogId)).toBeUndefined();
});

test('a redirection that a component takes goes no further', async () => {
  const { handler, events } = pageOf('page');
  onTransitionRegistry.subscribe('component', () => null);
  await handler.handleTransition(nothing(true));
  onTransitionRegistry.unsubscribe();
  expect(events).toEqual([]);
});

test.each([
  { sourceDestroyed: false, moves: [], told: 'The dialog is locked' },
  {
    sourceDestroyed: true,
    moves: [{ type: 'EVENT_BACK', dialogId: 'page' }],
    told: expect.stringMatching(/look before you enter.*The dialog is locked/),
  },
])('a dialog that cannot be read is released, and a page that has ended ($sourceDestroyed) goes', async (row) => {
  const { handler, events } = pageOf('page');
  server.faults.refuse('GET dialogs/*', 'The dialog is locked');
  await handler.handleTransition({ ...(await launchDialog()), ...fromChild(row.sourceDestroyed) });
  expect(alert.show).toHaveBeenCalledWith('Open Failed', row.told, [{ text: 'Continue' }]);
  expect(events).toEqual(row.moves);
  await waitFor(() => expect(server.openDialogs).toEqual([]));
});

test('where a scanner leads back to the page beneath it, and the line breaks, that page reads again', async () => {
  const redirection = await launchDialog();
  const store = await sessionStore.openOrRefreshDialogStore(redirection.dialogId);
  store.setIsRefreshNeeded(false);
  server.faults.cut('GET dialogs/*');
  await pageOf('scanner').handler.handleTransition({ ...redirection, ...fromChild(true) });
  expect(store.isRefreshNeeded).toBe(true);
});

test('what is taken on a page that a list has opened counts as found for the record that has led to the list', async () => {
  const customer = meter({ actions: [action('take', 'Take', () => ({ ...close(), refresh: true }))] });
  const customers = meterList(1, { actions: [rowAction('show', 'Show', () => open(customer))] });
  const find = action('find', 'Find', () => open(customers));
  const { id } = server.addLauncher('Job', meter({ mode: 'WRITE', actions: [find] }));
  const launched = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', id);
  let { dialogId } = launched as DialogRedirection;
  const [job] = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores;
  for (const actionId of ['find', 'show', 'take']) {
    const [part] = sessionStore.getOpenDialogStore(dialogId)!.childDialogStores;
    const answer = (await part!.performMenuAction({ actionId, targets: ['M-0'] })) as DialogRedirection;
    await pageOf(dialogId).handler.handleTransition(answer);
    dialogId = answer.dialogId;
  }
  expect((job as DetailsDialogStore).dialog.mayHoldFound).toBe(true);
});

test.each([
  { way: 'taken by an action', steps: ['next', 'take'], isFound: true },
  { way: 'saved in a form', steps: ['next', 'save'], isFound: false },
  { way: 'taken for that form', steps: ['next', 'next', 'take'], isFound: false },
])('what is $way counts as found for the record beside the action: $isFound', async ({ steps, isFound }) => {
  const back = () => ({ ...close(), refresh: true });
  const take = action('take', 'Take', back);
  const scan = action('next', 'Scan', () => open(meter({ actions: [take] })));
  const hours = meter({ mode: 'WRITE', onSaved: back, actions: [take, scan] });
  const job = meter({ row: { id: 'J-1', note: '' }, mode: 'WRITE' });
  const actions = [action('next', 'Next', () => open(hours))];
  const { id } = server.addLauncher('Job', form({ name: 'Job', children: [job, meterList(0, { actions })] }));
  const launched = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', id);
  let { dialogId } = launched as DialogRedirection;
  const [record] = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores as [DetailsDialogStore];
  await record.readRecord();
  for (const actionId of steps) {
    const part = sessionStore.getOpenDialogStore(dialogId)!.childDialogStores.at(-1) as DetailsDialogStore;
    const answer = await (actionId === 'save' ? part.writeRecord() : part.performMenuAction({ actionId }));
    await pageOf(dialogId).handler.handleTransition(answer as DialogRedirection);
    dialogId = (answer as DialogRedirection).dialogId;
  }
  expect(record.dialog.mayHoldFound).toBe(isFound);
});

test('where the line breaks before the next step of a wizard, it can be opened again', async () => {
  jest.mocked(alert.show).mockImplementationOnce(async (_title, _text, buttons) => buttons?.[0]?.onPress?.());
  server.faults.cut('GET dialogs/*');
  const { handler, events } = pageOf('page');
  await handler.handleTransition({ ...(await launchDialog()), ...fromChild(true) });
  expect(events).toEqual([expect.objectContaining({ type: 'EVENT_REPLACE' })]);
  expect(server.openDialogs).toHaveLength(1);
});

test.each([
  { actionId: 'open', told: expect.not.stringMatching(/look before you enter/) },
  { actionId: 'copy', told: expect.stringMatching(/look before you enter/) },
])(
  'where the line breaks before the page that "$actionId" has led to, only a tap on the row is repeated',
  async (row) => {
    const { dialogId } = await launchDialog();
    const { dialog } = (await sessionStore.openOrRefreshDialogStore(dialogId)).childDialogStores[0]!;
    expect(dialog.defaultActionId).toBe('open');
    const referringObject = { dialogId: dialog.id, actionId: row.actionId, sourceDestroyed: false };
    server.faults.cut('GET dialogs/*');
    await pageOf(dialogId).handler.handleTransition({ ...(await launchDialog()), referringObject });
    expect(alert.show).toHaveBeenCalledWith('Open Failed', row.told, [{ text: 'Continue' }]);
  },
);

test.each([
  { sourceDestroyed: true, type: 'EVENT_BACK' },
  { sourceDestroyed: false, type: 'EVENT_FORWARD' },
])('a dialog that leads to the one beneath it (ended: $sourceDestroyed) moves by $type', async (row) => {
  const redirection = await launchDialog();
  const { navigator, events } = pageOf(redirection.dialogId);
  navigator.push(pathTo('Dialog', 'maintenance', 'page'));
  const handler = new DialogRouteHandler(navigator, 'page');
  await handler.handleTransition({ ...redirection, ...fromChild(row.sourceDestroyed) });
  expect([events.at(-1)?.type, navigator.match.params.dialogId]).toEqual([row.type, redirection.dialogId]);
});

type Move = (navigator: Navigator) => unknown;
const moves = {
  stays: () => {},
  'goes on': (navigator) => navigator.push(pathTo('Dialog', 'maintenance', 'next')),
  'goes back': (navigator) => navigator.goBack(),
  'goes back, and in again': (navigator) => {
    navigator.goBack();
    navigator.push(pathTo('Dialog', 'maintenance', 'page'));
  },
  'logs out': () => sessionStore.logout(),
  async 'gives way to the next one'() {
    await sessionStore.logout();
    await logIn();
  },
} satisfies Record<string, Move>;

test.each<{ user: keyof typeof moves; read: string; action: string; save: string }>([
  { user: 'stays', read: 'page', action: 'page', save: 'page' },
  { user: 'goes on', read: 'page', action: 'alert', save: 'alert' },
  { user: 'goes back', read: '', action: 'alert', save: 'alert' },
  { user: 'goes back, and in again', read: '', action: 'alert', save: 'alert' },
  { user: 'logs out', read: '', action: 'alert', save: 'alert' },
  { user: 'gives way to the next one', read: '', action: '', save: 'alert' },
])('the user $user: errors of a read, an action and a save go to "$read", "$action", "$save"', async (row) => {
  const { handler, navigator } = pageOf('page');
  const detach = handler.attach();
  await moves[row.user](navigator);
  if (row.user !== 'stays') detach();
  const placeOf = (error: UiError) => {
    jest.mocked(alert.show).mockClear();
    uiStore.clearErrorsForUIObject('page');
    handler.handleError({ title: 'Error', err: new Error('Locked'), ...error });
    if (uiStore.getErrorsForUIObject('page').length > 0) return 'page';
    return jest.mocked(alert.show).mock.calls.length > 0 ? 'alert' : '';
  };
  const [read, action, save] = [{}, { isFailedAction: true }, { isRefusedSave: true }].map(placeOf);
  expect({ user: row.user, read, action, save }).toEqual(row);
});

test.each([
  { what: 'was refused', err: { message: 'Locked' }, title: 'Your changes were not saved' },
  { what: 'got no answer', err: new Error('Locked'), title: 'Your changes may not have been saved' },
])('whoever went back during a save that $what reads "$title"', ({ err, title }) => {
  const { handler, navigator } = pageOf('page');
  navigator.goBack();
  handler.handleError({ title: 'Error', err, isRefusedSave: true });
  expect(alert.show).toHaveBeenCalledWith(title, 'Locked', expect.anything());
});

test('whoever goes back before the server asks for the place that was picked on a map reads that it was not saved', async () => {
  const { formStore, store } = await openDialog(siteMap(createSites()));
  const question = (await store.performMenuAction({ actionId: 'addSite' })) as DialogRedirection;
  const { handler, navigator } = pageOf(formStore.dialog.id);
  navigator.goBack();
  await handler.handleTransition(question);
  const message = expect.stringContaining('Add a site here') as string;
  expect(alert.show).toHaveBeenCalledWith('Not everything was saved', message, expect.anything());
});

test.each<{ user: keyof typeof moves; arrives: boolean }>([
  { user: 'goes on', arrives: true },
  { user: 'goes back', arrives: true },
  { user: 'logs out', arrives: false },
])('the user $user: a file and an address arrive: $arrives, and close no other page', async ({ user, arrives }) => {
  const { handler, navigator, events } = pageOf('page');
  const answers = [await launch('Safety Rules'), await launch('Supplier Portal')];
  stored.clear();
  // The file is on its way already.
  const release = server.faults.hold('POST content/*');
  const transitions = [handler.handleTransition(answers[0])];
  await moves[user](navigator);
  release();
  const { length } = events;
  transitions.push(
    ...answers.map((answer) => handler.handleTransition({ ...answer, ...fromChild(true) } as Redirection)),
  );
  await Promise.all(transitions);
  expect([...stored.keys()]).toEqual(arrives ? ['safety-rules.txt'] : []);
  expect(files.requestOpenFile).toHaveBeenCalledTimes(arrives ? 2 : 0);
  expect(addresses.open).toHaveBeenCalledTimes(arrives ? 1 : 0);
  expect(events).toHaveLength(length);
  expect(alert.show).not.toHaveBeenCalled();
});

test('content is stored and handed over, and a failure to open it is shown', async () => {
  jest.mocked(files.requestOpenFile).mockRejectedValueOnce(undefined);
  await pageOf().handler.handleTransition(await launch('Safety Rules'));
  expect(stored.get('safety-rules.txt')).toMatch(/^Safety rules[^]*alone\.\n$/);
  expect(files.requestOpenFile).toHaveBeenCalledWith('safety-rules.txt', 'text/plain');
  await waitFor(() => expect(alert.show).toHaveBeenCalledWith('Open Failed', 'unknown', expect.anything()));
});

test('a file that is fetched twice at the same time arrives whole, and one that breaks off leaves nothing', async () => {
  const fetchFile = async () => pageOf().handler.handleTransition(await launch('Safety Rules'));
  await fetchFile();
  const whole = stored.get('safety-rules.txt');
  await Promise.all([fetchFile(), fetchFile()]);
  expect([...stored]).toEqual([['safety-rules.txt', whole]]);
  server.faults.cut('POST content/*', { skip: 1 });
  await fetchFile();
  expect([...stored]).toEqual([['safety-rules.txt', whole]]);
});

test('an address that nothing opens is a soft error of the page', async () => {
  jest.mocked(addresses.open).mockRejectedValue(new UnopenableAddress());
  await pageOf('page').handler.handleTransition(await launch('Supplier Portal'));
  const err = new Error('No program is installed to open url: https://example.com/suppliers');
  await waitFor(() =>
    expect(uiStore.getErrorsForUIObject('page')).toEqual([{ title: 'Open Failed', err, type: 'SOFT' }]),
  );
});

test.each([
  { meanwhile: 'nothing happens', move: async () => {}, timesOpened: 2 },
  { meanwhile: 'the session ends', move: () => sessionStore.logout(), timesOpened: 1 },
])('an address that the browser opens only for a press: $meanwhile before it comes', async ({ move, timesOpened }) => {
  jest.mocked(addresses.open).mockReset().mockRejectedValueOnce(new Error('blocked')).mockResolvedValue();
  await pageOf().handler.handleTransition(await launch('Supplier Portal'));
  await waitFor(() => expect(alert.show).toHaveBeenCalledTimes(1));
  const [, address, buttons] = jest.mocked(alert.show).mock.lastCall!;
  await move();
  buttons?.find(({ text }) => text === 'Continue')?.onPress?.();
  expect(jest.mocked(addresses.open).mock.calls).toEqual(Array(timesOpened).fill([address]));
});

test.each([
  { sourceDestroyed: true, refreshNeeded: true, isStale: true },
  { sourceDestroyed: true, refreshNeeded: false, isStale: false },
  { sourceDestroyed: false, refreshNeeded: true, isStale: false },
  // A part was saved, and the form stays for the others.
  { type: TypeNames.EditorDialogTypeName, sourceDestroyed: false, refreshNeeded: true, isStale: true },
])('a covered dialog after the answer %j', async ({ sourceDestroyed, isStale, ...answer }) => {
  const covered = await sessionStore.openOrRefreshDialogStore((await launchDialog()).dialogId);
  covered.setIsRefreshNeeded(false);
  await pageOf('page').handler.handleTransition({ ...nothing(sourceDestroyed), ...answer } as Redirection);
  expect(covered.childDialogStores[0]?.isRefreshNeeded).toBe(isStale);
});

test.each([
  { what: 'A save without an answer', err: new Error('Network request failed'), isRefusedSave: true, isStale: true },
  {
    what: 'An action without an answer',
    err: new Error('Network request failed'),
    isFailedAction: true,
    isStale: true,
  },
  { what: 'A refused save', err: { message: 'Locked' }, isRefusedSave: true, isStale: false },
])('$what has the covered dialog, where the user looks next, read again: $isStale', async ({ isStale, ...error }) => {
  const covered = await sessionStore.openOrRefreshDialogStore((await launchDialog()).dialogId);
  covered.setIsRefreshNeeded(false);
  pageOf('page').handler.handleError(error);
  expect(covered.childDialogStores[0]?.isRefreshNeeded).toBe(isStale);
});

test.each([
  { typed: 'Out', isAnswered: true },
  { typed: 'Outlet', isAnswered: true },
  { typed: 'Out', isAnswered: false },
  { typed: 'Out', isAnswered: false, isLeft: true },
])(
  'what was chosen in a dialog takes the place of what was typed before the action that led there, and of nothing else: %j',
  async ({ typed, isAnswered, isLeft }) => {
    const row = { id: 'M-1', name: 'Inlet', reading: 10, note: '' };
    const find = action('find', 'Find', () => {
      row.name = 'Outlet';
      return open(meterList(1));
    });
    const { store: asking } = await openDialog<DetailsDialogStore>(meter({ mode: 'WRITE', row, actions: [find] }));
    await asking.readRecord();
    asking.setMultiplePropertyValues({ name: typed, note: 'Leaks' });
    const { dialogId } = (await asking.performMenuAction({ actionId: 'find' })) as DialogRedirection;
    await sessionStore.openOrRefreshDialogStore(dialogId);
    const { handler } = pageOf(dialogId);
    // Whoever went back meanwhile has let go of the dialog before its failure comes.
    if (isLeft) await sessionStore.destroyDialogStore(dialogId);
    if (isAnswered) await handler.handleTransition({ ...nothing(true), refreshNeeded: true });
    else handler.handleError({ err: new Error('Network request failed'), isFailedAction: true });
    expect(asking.isRefreshNeeded).toBe(true);
    await asking.readRecord();
    expect(['name', 'note'].map((name) => asking.getProperty(name)?.value)).toEqual(['Outlet', 'Leaks']);
  },
);

test('an error that repeats itself is shown once', () => {
  const { handler } = pageOf('page');
  for (const message of ['Offline', 'Offline', 'Locked'])
    handler.handleError({ title: 'Error', err: new Error(message) });
  expect(uiStore.getErrorsForUIObject('page')).toMatchObject([
    { err: { message: 'Offline' } },
    { err: { message: 'Locked' } },
  ]);
});

test('the workbench page keeps every error, but none of an earlier session', async () => {
  const { handler } = pageOf();
  const detach = handler.attach();
  handler.handleError({ id: 'other', title: 'In time' });
  await sessionStore.logout();
  detach();
  await logIn();
  handler.handleError({ title: 'Too late' });
  expect(uiStore.getErrorsForUIObject('WORKBENCH_UI_ID')).toEqual([{ title: 'In time', type: 'SOFT' }]);
});
