import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { constants, dialogComponentFactory, rootStore } from '@/core/zucore';
import { MemoryHistory } from '@/pages/navigation/MemoryHistory';
import { Navigator } from '@/pages/navigation/Navigator';
import { pathTo } from '@/pages/navigation/paths';
import { type DialogRedirection, storage } from '@/sdk';
import { logIn, startApp } from '@test/app/startApp';
import { DialogPage } from './DialogPage';

const { sessionStore } = rootStore;
let server: Awaited<ReturnType<typeof startApp>>;
let dialogId: string;

beforeEach(async () => {
  jest.restoreAllMocks();
  server = await startApp();
  await logIn();
  const answer = await sessionStore.selectedWorkbenchStore.performWorkbenchAction('maintenance', 'NextJob');
  dialogId = (answer as DialogRedirection).dialogId;
});

function showPage() {
  const navigator = new Navigator(new MemoryHistory());
  navigator.push(pathTo(constants.routes.DIALOG, 'maintenance', dialogId));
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
  const properties = online === undefined ? [] : [{ name: 'online', value: online }];
  await storage.setJson('ann.acme.RukDialogDelegate.delegatestate', { briefcase: { properties } });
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

test('a dialog that is left without a connection is forgotten all the same', async () => {
  showPage();
  await screen.findByText('Replace shaft seal');
  server.faults.isOffline = true;
  fireEvent.press(screen.getByLabelText('Back'));
  await waitFor(() => expect(sessionStore.getOpenDialogStore(dialogId)).toBeUndefined());
});
