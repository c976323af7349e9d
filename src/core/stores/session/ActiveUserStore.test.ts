/*
 * Checks how long a saved password lives and who gets to see it, by running the app's stores
 * against device storage and a server in the same process. Each call of startStores plays a new
 * run of the app: whatever the next run knows must have come from the device. Most tests therefore
 * log in once, start again, change one thing, and then look both at the stores at hand and at
 * those of a further start. The device and the server are renewed before each test, so nothing
 * saved or requested carries over.
 */
import { constants } from '@/core/constants';
import type { RootStore } from '@/core/stores/rootStore';
import type { SessionStore } from '@/core/stores/SessionStore';
import { secureStorage } from '@/device/secureStorage';
import { storage } from '@/device/storage';
import { loginController } from '@/quarl/controllers/loginController';
import { Brisvane, Session, TypeNames } from '@/sdk';
import { chooseTenant, pressLogin, submitLogin } from '@test/app/loginSteps';
import { resetDevice, startStores, storedText } from '@test/app/storesOnDevice';
import { serveInProcess } from '@test/server/serveInProcess';

/**
 * USER_CREDS names two places: the entry within the settings, and the one in secure storage that
 * holds the password.
 */
const { CACHE, USER_CREDS } = constants.storage;
const DAY = 24 * 60 * 60 * 1000;
const passwordOf = ({ sessionStore }: RootStore) => sessionStore.credentials.get('password');
let server: ReturnType<typeof serveInProcess>;

/**
 * The first stores are dropped without a logout, so the returned ones know the login only from the
 * device. They are not logged in themselves.
 */
async function restartAfterLogin(savePassword = true) {
  const stores = await startStores();
  await chooseTenant(stores, 'acme');
  await submitLogin(stores, { savePassword });
  return startStores();
}

beforeEach(async () => {
  server = serveInProcess();
  await resetDevice();
});
// The default server address belongs to the SDK, not to the stores, so new stores alone would not
// undo a test that changed it.
afterEach(() => {
  jest.restoreAllMocks();
  Brisvane.setDefaultServerUrl(null);
});
afterAll(resetDevice);

test.each([
  { savePassword: true, password: 'Secret-1' },
  { savePassword: false, password: '' },
])('with savePassword $savePassword a restart knows the password "$password"', async ({ savePassword, password }) => {
  const stores = await restartAfterLogin(savePassword);
  expect(stores.sessionStore.getSanitizedCredentials()).toMatchObject({ userId: 'ann', password });
  expect(stores.sessionStore.isLoggedIn()).toBe(false);
  expect(await storedText()).not.toContain('Secret-1');
});

test('a password found in the plain document moves to secure storage', async () => {
  const settings = { tenantId: 'acme', [USER_CREDS]: { password: 'Secret-1', savePassword: true } };
  await storage.setItem(CACHE, JSON.stringify({ settings }));
  // The start reads the password and the save rewrites the document. The second start below proves
  // that the password was moved and not just deleted.
  (await startStores()).cacheStore.save();
  expect(await storedText()).not.toContain('Secret-1');
  expect(passwordOf(await startStores())).toBe('Secret-1');
});

test('secure storage that cannot be read costs the password for one run only', async () => {
  await restartAfterLogin();
  jest.spyOn(secureStorage, 'get').mockRejectedValueOnce(new Error('locked'));
  const locked = await startStores();
  // Changing a setting while the password is unknown must not replace the stored one with an empty
  // one.
  locked.settingsStore.setValue('badgeCount', 1);
  expect(passwordOf(locked)).toBe('');
  expect(passwordOf(await startStores())).toBe('Secret-1');
});

// A server address counts only together with useDevelopmentServer: alone it keeps the password,
// with the switch on it drops it, as another tenant does.
test.each([
  { change: { useOAuth: true }, password: 'Secret-1' },
  { change: { serverURL: 'https://unused.example' }, password: 'Secret-1' },
  { change: { tenantId: 'mistyped' }, password: '' },
  { change: { serverURL: 'https://other.example', useDevelopmentServer: true }, password: '' },
])('settings with $change leave the password "$password"', async ({ change, password }) => {
  const stores = await restartAfterLogin();
  stores.settingsStore.fromSanitizedSettings({ ...stores.settingsStore.getSanitizedSettings(), ...change });
  expect(passwordOf(stores)).toBe(password);
  expect(passwordOf(await startStores()) ?? '').toBe(password);
  // A dropped password must be gone from secure storage too, not merely left out of the stores.
  expect(Boolean(await secureStorage.get(USER_CREDS))).toBe(Boolean(password));
});

test('a build with another default server is not handed the password', async () => {
  await restartAfterLogin();
  Brisvane.setDefaultServerUrl('https://other.example');
  expect(passwordOf(await startStores())).toBe('');
});

test('back at an earlier tenant, its user id returns without the password', async () => {
  const stores = await restartAfterLogin();
  await chooseTenant(stores, 'borealis');
  expect(stores.sessionStore.credentials.get('userId')).toBeUndefined();
  await submitLogin(stores, { userId: 'bo', password: 'Secret-2' });
  await stores.sessionStore.logout();
  await chooseTenant(stores, 'acme');
  expect(stores.sessionStore.getSanitizedCredentials()).toMatchObject({ userId: 'ann', password: '' });
});

// Where no password was saved, the user id of the offline login does replace ann, but neither its
// password nor its wish to save one is kept.
test.each([
  { savePassword: true, saved: { userId: 'ann', password: 'Secret-1', savePassword: true } },
  { savePassword: false, saved: { userId: 'lucas', password: '', savePassword: false } },
])('an offline login leaves what is saved alone: $saved', async ({ savePassword, saved }) => {
  const stores = await restartAfterLogin(savePassword);
  jest.spyOn(Brisvane, 'login').mockResolvedValueOnce(Session.fromJSON({ type: TypeNames.SessionTypeName } as never));
  stores.sessionStore.setUserCredentials({ userId: 'lucas', password: 'Tunnel-42', savePassword: true });
  await stores.sessionStore.login('acme', { offlineMode: true });
  expect(stores.sessionStore.getSanitizedCredentials()).toMatchObject(saved);
  expect((await startStores()).sessionStore.getSanitizedCredentials()).toMatchObject(saved);
});

test('a saved password ends 14 days after it was first saved, however often it was used', async () => {
  const stores = await restartAfterLogin();
  const start = Date.now();
  // The clock is set to day 13 but keeps running, so that timers awaited during the login still
  // fire.
  jest.useFakeTimers({ now: start + 13 * DAY, advanceTimers: true });
  try {
    await pressLogin(stores);
    await stores.sessionStore.logout();
    jest.setSystemTime(start + 15 * DAY);
    await expect(stores.sessionStore.login('acme', {})).rejects.toThrow('Password has expired');
    // The two are the first login and the one on day 13. The attempt on day 15 was refused before
    // it reached the server, although the password had been used two days earlier.
    expect(server.requests('POST sessions')).toHaveLength(2);
    expect(stores.settingsStore.getValue(USER_CREDS)).toMatchObject({ password: '', savePassword: '' });

    await submitLogin(stores, { savePassword: true });
    expect(stores.sessionStore.isLoggedIn()).toBe(true);
  } finally {
    jest.useRealTimers();
  }
});

test('an empty password has not expired: the server is asked', async () => {
  const { sessionStore } = await restartAfterLogin(false);
  await expect(sessionStore.login('acme', {})).rejects.toMatchObject({ message: expect.stringContaining('correct') });
});

/**
 * The text is the whole content of the field after the edit, not the letters added.
 */
const type = (text: string) => (store: SessionStore) => loginController.handlePasswordTextChange(store, text);
const toggleSave = (store: SessionStore) => loginController.handleSavePasswordToggle(store, true);

// A saved password stays hidden through every edit that grows out of it, even down to its first
// letter. Only emptying the field makes what follows the user's own text, which may be shown even
// if it is the same word.
test.each([
  { after: 'nothing', steps: [], shown: '' },
  { after: 'the other switch', steps: [toggleSave], shown: '' },
  { after: 'one more letter', steps: [type('Secret-1x')], shown: '' },
  { after: 'one letter less', steps: [type('Secret-')], shown: '' },
  { after: 'cutting most of it out', steps: [type('Sec')], shown: '' },
  { after: 'typing over its end', steps: [type('Secx')], shown: '' },
  { after: 'typing over it', steps: [type('S'), type('Su')], shown: '' },
  {
    after: 'pasting over letters behind it',
    steps: [type(`Secret-1${'x'.repeat(20)}`), type('Secret-1yy')],
    shown: '',
  },
  { after: 'emptying and typing', steps: [type(''), type('Secret-1')], shown: 'Secret-1' },
])('"Show password" on a saved one after $after shows "$shown"', async ({ steps, shown }) => {
  const stores = await restartAfterLogin();
  for (const step of steps) step(stores.sessionStore);
  loginController.handleShowPasswordToggle(stores.sessionStore, true);
  expect(stores.sessionStore.getSanitizedCredentials()).toMatchObject({ password: shown, showPassword: true });
  // Asking to show a hidden password gives it up for good: the next start does not bring it back.
  expect(passwordOf(await startStores())).toBe(shown ? 'Secret-1' : '');
});

// Starts with nothing saved, so the password is one typed in this very run. The logout ends the
// right to see it.
test('a password that was typed and saved cannot be shown after the logout', async () => {
  const stores = await restartAfterLogin(false);
  await submitLogin(stores, { savePassword: true });
  await stores.sessionStore.logout();
  loginController.handleShowPasswordToggle(stores.sessionStore, true);
  expect(passwordOf(stores)).toBe('');
});
