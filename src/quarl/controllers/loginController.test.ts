import { constants } from '@/core/constants';
import type { RootStore } from '@/core/stores/rootStore';
import type { LoginError } from '@/core/stores/UiError';
import { serveInProcess } from '@test/serveInProcess';
import { chooseTenant, logIn, resetDevice, startStores } from '@test/storesOnDevice';
import { loginController } from './loginController';

const { APPLICATION_UI_ID, LOGIN_IN_PROGRESS } = constants.ui;
let server: ReturnType<typeof serveInProcess>;
let stores: RootStore;

const page = ({ sessionStore, uiStore } = stores) => ({
  isLoggedIn: sessionStore.isLoggedIn(),
  isBusy: uiStore.getValueForUIObject(APPLICATION_UI_ID, LOGIN_IN_PROGRESS),
  asksForNewPassword: Boolean(sessionStore.passwordExpired || sessionStore.passwordExpiryInXDays),
  errors: uiStore.getErrorsForUIObject<LoginError>(APPLICATION_UI_ID).map(({ msg }) => msg),
});
const calm = { isLoggedIn: false, isBusy: false, asksForNewPassword: false, errors: [] };

function changePassword(newPassword: string, { sessionStore, settingsStore, uiStore } = stores) {
  loginController.handleChangeCredentialTextChanges(sessionStore, 'Secret-1', 'currentPassword');
  loginController.handleChangeCredentialTextChanges(sessionStore, newPassword, 'newPassword');
  return sessionStore.passwordExpired
    ? loginController.handleChangePasswordAndCreateSessionPress(sessionStore, settingsStore, uiStore, {})
    : loginController.handleChangePasswordPress(sessionStore, uiStore);
}

beforeEach(async () => {
  server = serveInProcess();
  await resetDevice();
  stores = await startStores();
  await chooseTenant(stores, 'acme');
});
afterAll(resetDevice);

test.each([
  { refusal: {}, shown: { errors: ['No'] } },
  { refusal: { cause: 'deep' }, shown: { errors: [expect.stringContaining('correct Tenant ID')] } },
  { refusal: { code: 'CHANGE_PASSWORD' }, shown: { asksForNewPassword: true } },
  { refusal: { code: 'CHANGEPASSWORD' }, shown: { asksForNewPassword: true } },
])('a login refused with $refusal says so, and the next one starts clean', async ({ refusal, shown }) => {
  server.faults.refuse('POST sessions', 'No', refusal);
  await logIn(stores);
  expect(page()).toEqual({ ...calm, ...shown });
  expect(stores.sessionStore.credentials.get('password')).toBe('Secret-1');

  await logIn(stores, { userId: 'ann  ' });
  expect(page()).toEqual({ ...calm, isLoggedIn: true });
});

test.each([
  { userId: 'mei', state: 'has expired' },
  { userId: 'omar', state: 'expires soon' },
])('a password that $state is changed, and the new one is kept', async ({ userId }) => {
  await logIn(stores, { userId, savePassword: true });
  expect(page()).toEqual({ ...calm, asksForNewPassword: true });

  await changePassword('short');
  expect(page()).toEqual({ ...calm, asksForNewPassword: true, errors: [expect.stringContaining('8 characters')] });

  await changePassword('Another-2');
  expect(page()).toEqual({ ...calm, isLoggedIn: true });
  expect(stores.sessionStore.changeCredentials.size).toBe(0);
  expect((await startStores()).sessionStore.credentials.get('password')).toBe('Another-2');
});

test('the warning of a password that expires soon ends with its session', async () => {
  await logIn(stores, { userId: 'omar' });
  await stores.sessionStore.logout();
  expect(page()).toEqual(calm);
});

test.each([
  { tenantId: 'borealis', isValid: true, requests: 1 },
  { tenantId: 'nobody', isValid: false, requests: 1 },
  { tenantId: '  ', isValid: false, requests: 0 },
])('the tenant id "$tenantId" is valid: $isValid', async ({ tenantId, isValid, requests }) => {
  expect(await loginController.isValidTenantId(tenantId, stores.sessionStore, 'DESKTOP')).toBe(isValid);
  expect(server.requests('GET clientType/DESKTOP')).toHaveLength(requests);
});
