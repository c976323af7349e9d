import { constants } from '@/core/constants';
import { oAuthService } from '@/core/services/oAuthService';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { RootStore } from '@/core/stores/rootStore';
import type { LoginError } from '@/core/stores/UiError';
import { chooseTenant, submitLogin } from '@test/app/loginSteps';
import { resetDevice, startStores } from '@test/app/storesOnDevice';
import { sendIncomingLink, signIn } from '@test/device/signIn';
import { serveInProcess } from '@test/server/serveInProcess';
import { settle } from '@test/time/settle';
import { loginController } from './loginController';

jest.mock('@/device/random', () => ({ random: { bytes: async (count: number) => new Uint8Array(count) } }));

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

/** What the identity provider does once Ann has signed in: it gives the address that leads back to the app. */
async function signInAsAnn(address: string) {
  const answer = await server.answer({ method: 'GET', url: address.replace('/oauth?', '/oauth/ann?') });
  return answer!.headers.Location!;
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
  await submitLogin(stores);
  expect(page()).toEqual({ ...calm, ...shown });
  expect(stores.sessionStore.credentials.get('password')).toBe('Secret-1');

  await submitLogin(stores, { userId: 'ann  ' });
  expect(page()).toEqual({ ...calm, isLoggedIn: true });
});

test.each([
  { userId: 'mei ', state: 'has expired' },
  { userId: 'omar', state: 'expires soon' },
])('a password that $state is changed, and the new one is kept', async ({ userId }) => {
  await submitLogin(stores, { userId, savePassword: true });
  expect(page()).toEqual({ ...calm, asksForNewPassword: true });

  await changePassword('short');
  expect(page()).toEqual({ ...calm, asksForNewPassword: true, errors: [expect.stringContaining('8 characters')] });

  server.faults.cut('* *');
  await changePassword('Another-2');
  expect(page()).toEqual({ ...calm, asksForNewPassword: true, errors: [expect.stringContaining('try the new one')] });

  await changePassword('Another-2');
  expect(page()).toEqual({ ...calm, isLoggedIn: true });
  expect(stores.sessionStore.changeCredentials.size).toBe(0);
  expect((await startStores()).sessionStore.credentials.get('password')).toBe('Another-2');
});

test('the warning of a password that expires soon ends with its session', async () => {
  await submitLogin(stores, { userId: 'omar' });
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

test.each([
  { outcome: 'a token', wayBack: signInAsAnn, shown: { isLoggedIn: true } },
  {
    outcome: 'a forged token',
    wayBack: async () => 'zumoba://oauth?oauthToken=forged',
    shown: { errors: [expect.any(String)] },
  },
  { outcome: 'no token', wayBack: async () => 'zumoba://oauth?error=denied', shown: { errors: [expect.any(String)] } },
])('a sign-in leaves the form free while its tab is open, and comes back with $outcome', async ({ wayBack, shown }) => {
  serviceFactory.setOAuthService(oAuthService);
  const login = loginController.handleOAuthPress(stores.sessionStore, stores.settingsStore, stores.uiStore, {});
  expect(page()).toEqual({ ...calm, isBusy: true });
  await settle();
  expect(page()).toEqual(calm);

  sendIncomingLink(await wayBack(signIn.openSignInTab.mock.lastCall![0]));
  await login;
  expect(page()).toEqual({ ...calm, ...shown });
});

const pressSignIn = () =>
  loginController.handleOAuthPress(stores.sessionStore, stores.settingsStore, stores.uiStore, {});

test.each([
  { next: 'another login', begin: () => submitLogin(stores, { userId: 'lucas' }), userId: 'lucas' },
  { next: 'a new attempt', begin: () => void pressSignIn(), userId: 'ann' },
])('$next ends the wait for a sign-in that is open in its tab', async ({ begin, userId }) => {
  serviceFactory.setOAuthService(oAuthService);
  const late = pressSignIn();
  await settle();
  await begin();
  await settle();
  sendIncomingLink(await signInAsAnn(signIn.openSignInTab.mock.lastCall![0]));
  await late;
  await settle();
  expect(stores.sessionStore.session?.userId).toBe(userId);
  expect(server.requests('POST sessions')).toHaveLength(1);
  expect(page()).toEqual({ ...calm, isLoggedIn: true });
});

test.each([
  { proofKey: 'key', userId: 'ann', shown: { isLoggedIn: true } },
  { proofKey: 'other', userId: undefined, shown: { errors: [expect.any(String)] } },
])('a token with the proof key "$proofKey" gives the session of $userId', async ({ proofKey, userId, shown }) => {
  const { sessionStore, settingsStore, uiStore } = stores;
  const link = await signInAsAnn('/v0/tenants/acme/oauth?proofKey=key&redirectUri=app%3A%2F%2Foauth');
  const token = oAuthService.extractPermissionToken(link);
  const session = await loginController.handleLoginWithSessionToken(
    sessionStore,
    settingsStore,
    uiStore,
    {},
    token,
    proofKey,
  );
  expect(session?.userId).toBe(userId);
  expect(page()).toEqual({ ...calm, ...shown });
});
