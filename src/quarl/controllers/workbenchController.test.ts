/*
 * Launches workbench actions against an in-process server and checks what the page is told through
 * `uiStore`: the active launcher, the busy text and the mark for the initial action. A launch
 * sends a request and hands its answer to `onTransition`, and the page stays busy until that
 * transition has ended. The stores are shared by the tests, so each begins with a reset device,
 * cleared UI values and a new login.
 */
import { when } from 'mobx';
import { constants } from '@/core/constants';
import { FollowUp } from '@/core/stores/FollowUp';
import { rootStore } from '@/core/stores/rootStore';
import type { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';
import { messageOf } from '@/sdk';
import { chooseTenant, submitLogin } from '@test/app/loginSteps';
import { resetDevice } from '@test/app/storesOnDevice';
import { serveInProcess } from '@test/server/serveInProcess';
import { settle } from '@test/time/settle';
import { pageController } from './pageController';
import { ACTIVE_LAUNCHER_ID, workbenchController } from './workbenchController';

const { GLOBAL_SDK_BUSY, WORKBENCH_UI_OBJECT_ID, WORKBENCH_PAGE_INITIAL_ACTION_TAKEN } = constants.ui;
const { sessionStore, uiStore } = rootStore;
/**
 * Taken once for the whole run, so the tests count on this store staying the same object across
 * logouts and logins.
 */
const workbenchStore = sessionStore.selectedWorkbenchStore;
const onTransition = jest.fn();
const onError = jest.fn();
let server: ReturnType<typeof serveInProcess>;

const valueOf = <Value>(key: string) => uiStore.getValueForUIObject<Value>(WORKBENCH_UI_OBJECT_ID, key);
/**
 * Values that are not set come out as `undefined`, which `toEqual` ignores. An expectation that
 * leaves out `busy` therefore demands that no busy status is left.
 */
const page = () => ({
  active: valueOf(ACTIVE_LAUNCHER_ID),
  busy: valueOf<{ status: SdkBusyStatus }>(GLOBAL_SDK_BUSY)?.status.loadingText,
  initialAction: valueOf(WORKBENCH_PAGE_INITIAL_ACTION_TAKEN),
});
const launcher = () => sessionStore.workbenches[0]!.actions[0]!;
const launch = () =>
  workbenchController.performWorkbenchAction(
    uiStore,
    workbenchStore,
    onTransition,
    onError,
    launcher(),
    FollowUp.INITIAL_ACTION,
  );

// The order matters: the server must stand before the login, and a workbench can be selected only
// after the login has brought the workbenches.
beforeEach(async () => {
  server = serveInProcess();
  await resetDevice();
  onTransition.mockReset();
  onError.mockReset();
  uiStore.clearAll();
  await chooseTenant(rootStore, 'acme');
  await submitLogin(rootStore);
  sessionStore.setSelectedWorkbenchById('maintenance');
});
afterAll(resetDevice);

test('a launcher that was searched for is active until its transition ends, which also ends the search', async () => {
  const { id, name } = launcher();
  let arrive = () => {};
  // The promise stays open until `arrive` is called, which lets the test look at the page in the
  // middle of a transition.
  onTransition.mockReturnValue(new Promise<void>((resolve) => (arrive = resolve)));
  // Dropping the first letter and changing the case shows that the filter finds a part within the
  // name, whatever its case.
  workbenchStore.setFilter(name.slice(1).toUpperCase());
  expect(workbenchStore.filteredActions).toContain(launcher());
  expect(workbenchStore.filteredActions.length).toBeLessThan(workbenchStore.actions.length);

  await launch();
  expect(page()).toEqual({ active: id, busy: `Performing: ${name}` });

  arrive();
  await settle();
  expect(page()).toEqual({ active: null, initialAction: 2 });
  expect(workbenchStore.filterBy).toBe('');
});

test.each([
  { failing: 'request', arrange: () => server.faults.refuse('POST actions/*', 'No') },
  { failing: 'transition', arrange: () => onTransition.mockRejectedValue(new Error('No')) },
])('a failing $failing is reported and frees the page', async ({ arrange }) => {
  arrange();
  await launch();
  // A launch completes without waiting for its transition, so a rejected one is reported a little
  // later.
  await settle();
  expect(page()).toEqual({ active: null, initialAction: 2 });
  expect(onError.mock.calls).toMatchObject([
    [{ title: `Error launching: ${launcher().name}`, err: { message: 'No' } }],
  ]);
});

test.each([
  { offlineMode: '', message: /^Network request failed.* it may be booked all the same/ },
  { offlineMode: 'RETRIEVE', message: /try again\.$/ },
])('a launch without an answer is in doubt, unless it only opens something: %j', async ({ offlineMode, message }) => {
  server.faults.lose('POST actions/*');
  const { id, workbenchId } = launcher();
  const pressed = { id, workbenchId, offlineMode };
  await workbenchController.performWorkbenchAction(uiStore, workbenchStore, onTransition, onError, pressed);
  expect(messageOf(onError.mock.lastCall![0].err)).toMatch(message);
});

test('a second press launches nothing, and leaves the first one as it is', async () => {
  const answer = server.faults.hold('POST actions/*');
  const [first, other] = sessionStore.workbenches[0]!.actions;
  const launched = launch();
  // Presses a different launcher while the first still waits for its answer. The active id and
  // busy text must remain those of the first, and just one transition follows.
  await workbenchController.performWorkbenchAction(uiStore, workbenchStore, onTransition, onError, other!);
  expect(page()).toMatchObject({ active: first!.id, busy: `Performing: ${first!.name}` });
  answer();
  await launched;
  await settle();
  expect(onTransition).toHaveBeenCalledTimes(1);
  expect(page().active).toBeNull();
});

test('a launcher of an ended session leaves no trace in the next one', async () => {
  const release = server.faults.hold('POST actions/*');
  const launched = launch();
  await pageController.logout();
  // Cleared before the answer is let go, so whatever stands in the page's values at the end was
  // written by the late launch. The empty object expected below means none of the three is set.
  uiStore.clearAll();
  await submitLogin(rootStore);
  release();
  await launched;

  expect(onError).not.toHaveBeenCalled();
  expect(page()).toEqual({});
  expect(sessionStore.isLoggedIn()).toBe(true);
});

test('a session that the server has ended logs the user out', async () => {
  server.expireSessions();
  await launch();
  // The logout may still be going on when the launch completes, so the test waits for the session
  // to disappear, for 1000 ms at the longest.
  await when(() => !sessionStore.session, { timeout: 1000 });
  expect(workbenchStore.workbench).toBeUndefined();
});
