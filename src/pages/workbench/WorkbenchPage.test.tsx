/*
 * Drives the whole home page through taps and typed text, with the stores and the controller at
 * work and the SDK's launch call replaced by a spy. By default that call is rejected, so a launch
 * ends in the error panel, and the recorded arguments tell which launchers ran and in what order.
 * The root store is shared by all tests, so each one starts from cleared UI state, no selected
 * workbench and a new session. Fake timers stand still until settle moves them, which lets a test
 * act while a launch is still under way.
 */
import '@test/app/strings';
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { SdkBusyIndicator } from '@/components/platform/busy/SdkBusyIndicator';
import { constants, FollowUpState, rootStore, workbenchController } from '@/core/zucore';
import { MemoryHistory } from '@/pages/navigation/MemoryHistory';
import { Navigator } from '@/pages/navigation/Navigator';
import { Brisvane, ClientEventType, type Session } from '@/sdk';
import { WorkbenchPage } from './WorkbenchPage';

const { sessionStore, uiStore } = rootStore;
const { APPLICATION_UI_ID, NOTIFICATION_ACTION } = constants.ui;
const perform = jest.spyOn(Brisvane, 'performWorkbenchActionForId');

const launcher = (workbenchId: string, name: string, more = {}) => ({
  id: name,
  actionId: name,
  workbenchId,
  name,
  ...more,
});
const notificationsAction = launcher('sales', 'Inbox');
/**
 * Has no workbench id, so taking it as the start-up action must find one. Its action id also
 * occurs among the launchers of "plant", which is why the launch is expected under that id.
 */
const initialAction = launcher('', 'Pump 2');

/**
 * Sales has two launchers and Plant eleven, one on each side of the limit above which the search
 * is shown. The argument is merged into the app window, which is how a test adds start-up actions.
 */
function logIn(appWindow = {}) {
  const workbenches = [
    {
      id: 'sales',
      name: 'Sales',
      actions: [launcher('sales', 'Orders'), launcher('sales', 'Notes', { offlineMode: 'true' })],
    },
    {
      id: 'plant',
      name: 'Plant',
      actions: Array.from({ length: 11 }, (_, index) => launcher('plant', `Pump ${index}`)),
    },
  ];
  sessionStore.setSession(
    { id: 'S1', userId: 'ann', appWindow: { workbenches, ...appWindow } } as unknown as Session,
    false,
  );
}

/**
 * One second is more than the drawer's slide of 200 ms. The async form also lets promises settle
 * between timers, so a rejected launch has reached the error panel afterwards.
 */
const settle = () => act(() => jest.advanceTimersByTimeAsync(1000));
const tap = (text: string) => fireEvent.press(screen.getByText(text));

async function showPage() {
  const route = constants.routes.WORKBENCH;
  const titles = { sales: 'Sales', plant: 'Plant', BriefcaseManager: 'Briefcase' };
  const targets = new Map(Object.entries(titles).map(([id, title]) => [id, { route, title }]));
  render(<WorkbenchPage navigator={new Navigator(new MemoryHistory(`/${route}/sales`))} targets={targets} />);
  await settle();
}

async function choose(entry: string) {
  fireEvent.press(screen.getByLabelText('Menu'));
  await settle();
  tap(entry);
  await settle();
}

// Start-up marks live in the UI store, so without clearing it an action taken in one test would
// count as done in the next. The spy is reset before it gets its rejection, because a reset
// removes the implementation too.
beforeEach(() => {
  jest.useFakeTimers();
  uiStore.clearAll();
  sessionStore.setSelectedWorkbench(null, false);
  perform.mockReset().mockRejectedValue(new Error('No connection'));
  logIn();
});

test('another workbench brings its title, its launchers and, with many of them, a search', async () => {
  await showPage();
  expect(screen.queryByLabelText('Search')).toBeNull();
  await choose('Plant');
  expect(screen.getByRole('heading')).toHaveTextContent('Plant');
  fireEvent.changeText(screen.getByLabelText('Search'), 'PUMP 1');
  // Matches "Pump 1" and "Pump 10", which also shows that case doesn't matter.
  expect(screen.getAllByText(/^Pump/)).toHaveLength(2);
  fireEvent.changeText(screen.getByLabelText('Search'), 'Valve');
  expect(screen.getByText('Nothing was found.')).toBeOnTheScreen();
  tap('Cancel');
  expect(screen.getAllByText(/^Pump/)).toHaveLength(11);
  expect(screen.queryByText('Nothing was found.')).toBeNull();
});

test('no second launcher starts while one runs, and its failure takes the page until it is closed', async () => {
  await showPage();
  tap('Orders');
  // Comes before settle, so the launch of Orders is still running and this tap must be dropped.
  tap('Notes');
  await settle();
  expect(perform.mock.calls).toEqual([['sales', 'Orders']]);
  expect(screen.getByText('Error launching: Orders')).toBeOnTheScreen();
  tap('Close');
  expect(screen.getByRole('button', { name: 'Orders' })).toBeEnabled();
});

test('the briefcase entry performs its action', async () => {
  await showPage();
  await choose('Briefcase');
  expect(perform.mock.calls).toEqual([['BriefcaseManager', 'Briefcase']]);
  expect(screen.getByText('Error launching: Briefcase')).toBeOnTheScreen();
});

test('after a login an opened notification comes first, then the initial action, each of them once', async () => {
  logIn({ notificationsAction, initialAction });
  uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, FollowUpState.PENDING);
  // Mounting launches Inbox, whose failure replaces the page. The first Close mounts the launchers
  // again, which takes the initial action; after the second Close nothing is left, so the list of
  // calls ends at two.
  await showPage();
  tap('Close');
  await settle();
  tap('Close');
  await settle();
  expect(perform.mock.calls).toEqual([
    ['sales', 'Inbox'],
    ['plant', 'Pump 2'],
  ]);
});

test('a notification waits until the errors are closed', async () => {
  logIn({ notificationsAction });
  // The error is in the store before the page is first drawn, so the launcher panel isn't mounted
  // and can't take the action until Close.
  uiStore.addErrorForUIObject(constants.ui.WORKBENCH_UI_OBJECT_ID, { title: 'Earlier' });
  uiStore.setNotificationReceived(true);
  await showPage();
  expect(perform).not.toHaveBeenCalled();
  tap('Close');
  await settle();
  expect(perform.mock.calls).toEqual([['sales', 'Inbox']]);
});

test.each([
  { what: 'received', receive: () => uiStore.setNotificationReceived(true) },
  {
    what: 'opened before the login',
    receive: () => uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, FollowUpState.PENDING),
  },
])('a notification $what waits for the launcher that runs, and the page stays', async ({ receive }) => {
  logIn({ notificationsAction });
  // Busy before the mounting, so the panel's first effect passes the action by. Clearing it
  // further down changes the busy state, and that alone must start the action.
  workbenchController.setGloballyBusy(constants.ui.WORKBENCH_UI_OBJECT_ID, uiStore);
  act(receive);
  await showPage();
  // Both facts are compared at once: nothing was launched, and the Orders button is still there
  // instead of a loading page.
  expect([perform.mock.calls, screen.queryAllByRole('button', { name: 'Orders' }).length]).toEqual([[], 1]);
  act(() => workbenchController.clearGloballyBusy(constants.ui.WORKBENCH_UI_OBJECT_ID, uiStore));
  await settle();
  expect(perform.mock.calls).toEqual([['sales', 'Inbox']]);
});

test('going offline tells its progress, and leaves only the launchers that need no server', async () => {
  const listen = jest.spyOn(Brisvane, 'addClientListener');
  // Calls the listener that was registered last, in the way the SDK would report an event.
  const report = (eventType: ClientEventType, message = '') =>
    act(() => listen.mock.lastCall?.[0]({ eventType, message }));
  sessionStore.setSelectedWorkbenchById('sales');
  workbenchController.setGloballyBusy('D1', uiStore, { loadingText: 'Packing' });
  render(<SdkBusyIndicator dialogId="D1" uiStore={uiStore} />);
  report(ClientEventType.MESSAGEWITHCANCELOPTION, '3 of 9');
  expect(screen.root).toHaveTextContent('Packing3 of 9Cancel');
  report(ClientEventType.OFFLINE);
  expect(screen.queryByText('Cancel')).toBeNull();
  // Removes the indicator before the page is rendered, so that the later queries see the page
  // alone.
  screen.unmount();

  await showPage();
  // Orders has no offlineMode, while Notes has it set to "true".
  expect(screen.getByRole('button', { name: 'Orders' })).toBeDisabled();
  expect(screen.getByRole('button', { name: 'Notes' })).toBeEnabled();
});
