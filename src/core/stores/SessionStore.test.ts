import { autorun } from 'mobx';
import { constants } from '@/core/constants';
import { dialogComponentFactory } from '@/core/dialogPages/dialogComponentFactory';
import { Brisvane, type DialogRedirection, Session } from '@/sdk';
import { chooseTenant, submitLogin } from '@test/app/loginSteps';
import { resetDevice, startStores, storedText } from '@test/app/storesOnDevice';
import { serveInProcess } from '@test/server/serveInProcess';
import { settle } from '@test/time/settle';
import { DialogStore } from './dialogs/DialogStore';
import type { RootStore } from './rootStore';
import type { SessionStore } from './SessionStore';

let server: ReturnType<typeof serveInProcess>;
let stores: RootStore;
let sessionStore: SessionStore;

async function openFirstLauncher() {
  sessionStore.setSelectedWorkbenchById('maintenance');
  const { workbenchId, id } = sessionStore.selectedWorkbenchStore.actions[0]!;
  const answer = await sessionStore.selectedWorkbenchStore.performWorkbenchAction(workbenchId, id);
  return sessionStore.getOrOpenDialogStore((answer as DialogRedirection).dialogId);
}

beforeEach(async () => {
  server = serveInProcess();
  await resetDevice();
  dialogComponentFactory.setProviderList([
    { provideDialogStoreInstance: () => false, provideDialogPageComponent: () => null },
    {
      provideDialogStoreInstance: (_, ...owners) => new DialogStore(...owners),
      provideDialogPageComponent: () => null,
    },
  ]);
  stores = await startStores();
  sessionStore = stores.sessionStore;
  await chooseTenant(stores, 'acme');
});
afterEach(() => jest.restoreAllMocks());
afterAll(resetDevice);

test.each([
  { empty: ['plants'], shown: ['maintenance', 'drills'] },
  { empty: ['maintenance', 'plants', 'drills'], shown: ['maintenance', 'plants', 'drills'] },
])('with no launchers on $empty the workbenches are $shown', async ({ empty, shown }) => {
  server.acme.workbenches = server.acme.workbenches.filter(({ id }) =>
    ['maintenance', 'plants', 'drills'].includes(id),
  );
  for (const workbench of server.acme.workbenches) if (empty.includes(workbench.id)) workbench.launchers = [];
  await submitLogin(stores);
  expect(sessionStore.workbenches.map(({ id }) => id)).toEqual(shown);
});

test.each([
  { answer: { type: 'mokt.api.dialog.DialogMessage', message: 'Closed for today' }, message: 'Closed for today' },
  { answer: { type: 'mokt.api.dialog.NullRedirection' }, message: 'correct Tenant ID' },
])('a login answered with $answer.type fails', async ({ answer, message }) => {
  jest.spyOn(global, 'fetch').mockResolvedValueOnce(new Response(JSON.stringify(answer)));
  await expect(sessionStore.login('acme', {})).rejects.toMatchObject({ message: expect.stringContaining(message) });
  expect(sessionStore.session).toBeNull();
});

test('branding that cannot be read stops neither the settings nor the login', async () => {
  Object.assign(server.borealis.capabilities, { defaultBrandingLoginJSON: '{' });
  Object.assign(server.acme.capabilities, { defaultBrandingLoginJSON: '{}' });
  Object.assign(server.acme.properties, { brandingLauncherJSON: '{' });
  await chooseTenant(stores, 'borealis');
  expect(stores.settingsStore.getValue('tenantCapabilities')?.savePasswordAllowed).toBe(false);
  await chooseTenant(stores, 'acme');
  await submitLogin(stores);
  expect(sessionStore.isLoggedIn()).toBe(true);
  expect(stores.settingsStore.getValue('noSaveRequiredActions')).toEqual([]);
});

test('a logout drops everything in one step, and survives a lost connection', async () => {
  const branding = { defaultBrandingLoginJSON: JSON.stringify({ backgroundColor: '#d7efe3' }) };
  Object.assign(server.acme.capabilities, branding);
  await chooseTenant(stores, 'acme');
  const colours = stores.themeStore.getSanitizedTheme();
  await submitLogin(stores);
  await openFirstLauncher();
  const seen: unknown[] = [];
  const { selectedWorkbenchStore, openDialogStoresMap } = sessionStore;
  const stop = autorun(() =>
    seen.push([sessionStore.isLoggedIn(), selectedWorkbenchStore.workbench?.id, openDialogStoresMap.size]),
  );
  server.faults.isOffline = true;

  const logout = sessionStore.logout();
  stop();
  await logout;

  expect(seen).toEqual([
    [true, 'maintenance', 1],
    [false, undefined, 0],
  ]);
  expect(Brisvane.isLoggedIn).toBe(false);
  expect(stores.settingsStore.getValue('tenantCapabilities')?.savePasswordAllowed).toBe(true);
  expect(stores.themeStore.getSanitizedTheme()).toEqual(colours);
  expect(JSON.parse(await storedText())).not.toHaveProperty('session');
});

test('a slow logout leaves a newer session and its colours alone', async () => {
  const user = { userId: 'bo', password: 'Secret-2' };
  await chooseTenant(stores, 'borealis');
  await submitLogin(stores, user);
  const release = server.faults.hold('GET clientType/*');
  const logout = sessionStore.logout();
  await submitLogin(stores, user);
  release();
  await logout;

  expect(sessionStore.isLoggedIn()).toBe(true);
  expect(server.sessions.map(({ id }) => id)).toEqual([sessionStore.session?.id]);
  expect(stores.themeStore.getSanitizedTheme().workbenchLauncherBackgroundColor).toBe('#eaf6ef');
});

test('a slow logout leaves a new login alone that has brought the same session again', async () => {
  await submitLogin(stores);
  const sameAgain = Session.fromJSON(JSON.parse(JSON.stringify(Brisvane.session)));
  const release = server.faults.hold('GET clientType/*');
  const logout = sessionStore.logout();
  jest.spyOn(Brisvane.dialogApi, 'createSession').mockResolvedValue(sameAgain);
  await submitLogin(stores);
  release();
  await logout;
  expect(sessionStore.isLoggedIn()).toBe(true);
});

test.each([
  { tenantId: 'borealis' },
  { tenantId: 'acme', useDevelopmentServer: true, serverURL: 'https://other.example' },
])('a slow logout leaves the rules of %j alone, chosen meanwhile', async ({ tenantId, ...address }) => {
  await submitLogin(stores);
  const release = server.faults.hold('GET acme/clientType/*');
  const logout = sessionStore.logout();
  await settle();
  server.acme.capabilities = { savePasswordAllowed: false };
  await chooseTenant(stores, tenantId, address);
  server.acme.capabilities = { savePasswordAllowed: true };
  release();
  await logout;
  expect(stores.settingsStore.getValue('tenantCapabilities')).toMatchObject({ tenantId, savePasswordAllowed: false });
});

test('a dialog keeps its stores through a refresh, and is released once', async () => {
  await submitLogin(stores);
  const store = await openFirstLauncher();
  const [child] = store.childDialogStores;
  const { id } = store.dialog;
  const firstModel = child!.dialog;

  expect(await store.refresh()).toBe(store);
  expect(store.childDialogStores[0]).toBe(child);
  expect(child!.dialog).not.toBe(firstModel);
  expect(child!.getRootDialogId()).toBe(id);

  const controls = [child!.dialog.id, constants.ui.FORM_CONTROLS_PROPS] as const;
  stores.uiStore.setValueForUIObject(...controls, {}, false);
  await sessionStore.destroyDialogStore(id, true);
  const requests = server.log.length;
  await sessionStore.destroyDialogStore(id);
  sessionStore.removeOpenDialogStore(id);
  expect(sessionStore.getOpenDialogStore(id)).toBeUndefined();
  expect(server.openDialogs).toEqual([]);
  expect(server.log).toHaveLength(requests);
  expect(stores.uiStore.getValueForUIObject(...controls)).toBeUndefined();
});

test('clearing the cache leaves nothing of the user on the device', async () => {
  await submitLogin(stores, { savePassword: true });
  sessionStore.clearAll();
  const restarted = await startStores();
  expect(restarted.sessionStore.getSanitizedCredentials()).toEqual({});
  expect(await storedText()).not.toMatch(/"ann"|acme/);
});
