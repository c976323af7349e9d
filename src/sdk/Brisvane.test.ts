/*
 * Tests the facade through a replaced global `fetch`, so that session handling, timers and the
 * service behind it run for real. Each request waits in `requests` until a test answers it by
 * hand, which lets tests choose the order and the delay of answers. Time is fake, so promise
 * chains and timers move on only when a test advances it. The facade is a singleton that lives
 * through the whole run; the hooks around each test therefore reset its server, locale and
 * session.
 */
import { signIn } from '@/device/signIn';
import { Brisvane, BrisvaneApiImpl, BrisvaneAuth, Log, LogLevel, TypeNames, ZuLocale } from '.';

// The device language is what the locale tests below expect whenever the tenant names no language.
jest.mock('@/device/deviceInfo', () => ({ deviceInfo: { preferredLanguages: () => ['fr-CA'] } }));

const TENANT = 'https://example.com/v0/tenants/t/';
const NO_SESSION = { code: 'NO_SESSION', message: 'Gone' };
/**
 * Returns whether a session is still kept at the moment of the call, so a test can read that from
 * the recorded results.
 */
const onExpiration = jest.fn(() => Brisvane.isLoggedIn);

/** The requests that are under way, each answered by hand. */
let requests: { line: string; body: unknown; answer(status: number, value: unknown): void }[];

/**
 * Advancing by zero runs what is due and lets pending promise callbacks finish.
 */
const settle = () => jest.advanceTimersByTimeAsync(0);
const waiting = () => requests.map(({ line }) => line);
const sessionOf = (id: string, members = {}) => ({ type: TypeNames.SessionTypeName, id, tenantId: 't', ...members });

/**
 * Answers the oldest waiting request with this line and returns the body that was sent. It settles
 * before, so that the request has gone out, and after, so that the facade has handled the answer.
 */
async function answer(line: string, status: number, value: unknown = {}) {
  await settle();
  expect(waiting()).toContain(line);
  const [request] = requests.splice(waiting().indexOf(line), 1);
  request?.answer(status, value);
  await settle();
  return request?.body;
}

/**
 * Uses `processLogin`, which doesn't end a kept session first. A second call thus replaces the
 * session without a DELETE that would need an answer.
 */
async function logIn(id: string, members = {}) {
  const login = Brisvane.processLogin('t', 'MOBILE', 'ann', 'pw');
  await answer('POST sessions', 200, sessionOf(id, members));
  await login;
}

beforeEach(() => {
  jest.useFakeTimers();
  requests = [];
  const fetch = (url: string, { method, body }: { method: string; body?: string }) =>
    new Promise((resolve) =>
      requests.push({
        line: `${method} ${url.replace(TENANT, '')}`,
        body: body && JSON.parse(body),
        answer: (status, value) => resolve({ status, text: async () => JSON.stringify(value) }),
      }),
    );
  Object.assign(globalThis, { fetch });
  Brisvane.initDialogApi('https://example.com/');
  Brisvane.onSessionExpiration = onExpiration.mockClear();
  // Null drops both a locale that was set and one worked out from a tenant.
  Brisvane.locale = null;
});

afterEach(async () => {
  const logout = Brisvane.logout();
  // The DELETE goes out only after some promise steps, so it has to be in `requests` before the
  // loop answers everything.
  await settle();
  for (const request of requests) request.answer(200, {});
  await logout;
  jest.useRealTimers();
});

test('there is one facade', () => {
  expect(() => new BrisvaneApiImpl('https://example.com', 'v0')).toThrow('Singleton instance already created');
  expect(BrisvaneApiImpl.singleton).toBe(Brisvane);
});

test.each([
  { login: () => Brisvane.login('t', 'MOBILE', 'ann', 'pw'), fields: { userId: 'ann', password: 'pw' } },
  {
    login: () => Brisvane.changePasswordAndLogin('t', 'MOBILE', 'ann', 'pw', 'new'),
    fields: { userId: 'ann', password: 'pw', changePasswordFields: { newPassword: 'new' } },
  },
  {
    // Nulls survive the JSON body while undefined fields vanish, which is why the first case lists
    // two fields and this one five.
    login: () => Brisvane.loginWithToken('t', 'MOBILE', 'token', 'key'),
    fields: { userId: null, password: null, changePasswordFields: null, permissionToken: 'token', proofKey: 'key' },
  },
])('a login sends $fields', async ({ login, fields }) => {
  // Months count from zero, so 4 is May. The offset depends on the machine's time zone, hence the
  // pattern below.
  jest.setSystemTime(new Date(2024, 4, 1, 14, 3, 7));
  const pending = login();
  expect(await answer('POST sessions', 200, sessionOf('s'))).toEqual({
    ...fields,
    type: TypeNames.LoginTypeName,
    clientType: 'MOBILE',
    deviceProperties: {
      brisvaneSdkVersion: '5.6.1',
      deviceTime: expect.stringMatching(/^2024-05-01T14:03:07[+-]\d\d:\d\d$/),
      deviceTimeZone: expect.any(String),
    },
  });
  expect(await pending).toBe(Brisvane.session);
});

test('a login that is answered with a redirection leaves the user logged out', async () => {
  const login = Brisvane.login('t', 'MOBILE', 'ann', 'pw');
  await answer('POST sessions', 303, { type: TypeNames.WebRedirectionTypeName, id: 'r' });
  expect(await login).toMatchObject({ id: 'r' });
  // Fails before any request is sent, as the empty list after it shows.
  await expect(Brisvane.performWorkbenchActionForId('w', 'a')).rejects.toThrow('User is not logged in');
  expect(waiting()).toEqual([]);
});

test('a login ends the kept session first, and goes on when the server has already dropped it', async () => {
  await logIn('old');
  const login = Brisvane.login('t', 'MOBILE', 'ann', 'pw');
  await settle();
  expect(waiting()).toEqual(['DELETE sessions/old']);
  // The refusal becomes a plain value in `deleteSession`, so the login carries on.
  await answer('DELETE sessions/old', 400, NO_SESSION);
  await answer('POST sessions', 200, sessionOf('new'));
  expect(await login).toMatchObject({ id: 'new' });
  expect(onExpiration).not.toHaveBeenCalled();
});

test('a login waits only for a while for the answer to the logout before it', async () => {
  await logIn('old');
  const login = Brisvane.login('t', 'MOBILE', 'ann', 'pw');
  // Reaches `LONGEST_LOGOUT_MILLIS`, after which the login is sent although the DELETE still
  // waits.
  await jest.advanceTimersByTimeAsync(5000);
  await answer('POST sessions', 200, sessionOf('new'));
  await answer('DELETE sessions/old', 200);
  expect([await login, Brisvane.session]).toMatchObject([{ id: 'new' }, { id: 'new' }]);
});

test('an offline login does not wait for the answer to a logout, which leaves it alone', async () => {
  await logIn('s');
  Brisvane.addStaticDeviceProp('offlineMode', true);
  const login = Brisvane.login('t', 'MOBILE', 'ann', 'pw');
  // The server gives the same id again. The late DELETE answer must still spare this session,
  // which works because `logout` compares objects, not ids.
  await answer('POST sessions', 200, sessionOf('s'));
  // Device properties stay on the singleton, so this must be undone for the tests that follow.
  Brisvane.addStaticDeviceProp('offlineMode', false);
  await answer('DELETE sessions/s', 200);
  expect(await login).toBe(Brisvane.session);
});

test('no server gets the password or the session of a login that began at another', async () => {
  const login = async () => Brisvane.login('t', 'MOBILE', 'ann', 'pw').catch(String);
  const late = login();
  await settle();
  // Changes the server while the POST is under way; the session that comes back belongs to the
  // former one.
  Brisvane.initDialogApi('https://other.example');
  await answer('POST sessions', 200, sessionOf('late'));
  expect([await late, Brisvane.session]).toEqual([expect.stringContaining('log in again'), null]);
  // Only addresses of the first server are shortened, so this line also proves that the DELETE
  // went there.
  await answer('DELETE sessions/late', 200);

  Brisvane.initDialogApi('https://example.com');
  await logIn('old');
  const next = login();
  await settle();
  // Now the change comes during the logout, before the password has been sent, so no POST may
  // follow.
  Brisvane.initDialogApi('https://other.example');
  await answer('DELETE sessions/old', 200);
  expect([await next, waiting()]).toEqual([expect.stringContaining('log in again'), []]);
});

test('several NO_SESSION answers force one logout and one notice, which waits for no further answer', async () => {
  await logIn('s');
  const failures = ['a', 'b'].map((id) => Brisvane.getRedirection(id).catch((failure) => failure));
  await answer('GET sessions/s/redirections/a', 400, NO_SESSION);
  await answer('GET sessions/s/redirections/b', 400, NO_SESSION);
  expect(await Promise.all(failures)).toEqual([NO_SESSION, NO_SESSION]);
  // One entry means one notice for two failures. False means that the session was already
  // forgotten, although the DELETE is still unanswered.
  expect(onExpiration.mock.results).toEqual([{ type: 'return', value: false }]);
  await answer('DELETE sessions/s', 400, NO_SESSION);
  expect(waiting()).toEqual([]);
});

test('late answers of an old session leave the newer one alone', async () => {
  await logIn('old');
  const late = Brisvane.getRedirection('r').catch(() => null);
  // Both calls share one DELETE, so a single answer completes them.
  const logouts = [Brisvane.logout(), Brisvane.logout()];
  await logIn('new');
  // Even a 500 completes the logout with the id of the session.
  await answer('DELETE sessions/old', 500);
  await answer('GET sessions/old/redirections/r', 400, NO_SESSION);
  await late;
  expect(await Promise.all(logouts)).toEqual([{ sessionId: 'old' }, { sessionId: 'old' }]);
  expect([Brisvane.session?.id, waiting(), onExpiration.mock.calls]).toEqual(['new', [], []]);
});

test('the session is checked every five minutes, through failures, until the logout', async () => {
  await logIn('s', { tenantProperties: { clientTimeoutMinutes: '2' } });
  // One millisecond past the two minutes of the tenant leaves -1 and counts as expired.
  await jest.advanceTimersByTimeAsync(120_001);
  expect(Brisvane.sessionHasExpired).toBe(true);
  // 120,001 and 179,999 add up to 300,000, the moment of the first check.
  await jest.advanceTimersByTimeAsync(179_999);
  await answer('GET sessions/s/sessionCount', 500);
  // The failed answer counted as activity too, so the full two minutes are back.
  expect(Brisvane.remainingSessionTime).toBe(120_000);
  await jest.advanceTimersByTimeAsync(300_000);
  await answer('GET sessions/s/sessionCount', 400, NO_SESSION);
  await answer('DELETE sessions/s', 200);
  // No timer may be left once the forced logout has stopped the checks.
  expect(jest.getTimerCount()).toBe(0);
});

test.each([
  ['{"language":"DE","country":"AT"}', 'de-at'],
  ['{"country":"AT"}', 'fr-ca'],
  [undefined, 'fr-ca'],
  ['not JSON', 'en'],
])(
  'the tenant locale %s gives %s, also after a read on the login page or another login',
  async (browserLocale, text) => {
    // This read, before the login, must not be remembered.
    expect(Brisvane.locale.langCountryString).toBe('fr-ca');
    await logIn('other', { tenantProperties: { browserLocale: '{"language":"da"}' } });
    // This one is remembered, and the next login has to clear it.
    expect(Brisvane.locale.langCountryString).toBe('da');
    await logIn('s', { tenantProperties: { browserLocale } });
    expect(Brisvane.locale.langCountryString).toBe(text);
  },
);

test('a locale that was set before the login outlasts it', async () => {
  Brisvane.locale = new ZuLocale('de');
  await logIn('s', { tenantProperties: { browserLocale: '{"language":"da"}' } });
  expect(Brisvane.locale.langCountryString).toBe('de');
});

test.each([
  ['1.3.447', [true, false]],
  [undefined, [false, false]],
])('the feature sets of server version %s', async (serverVersion, available) => {
  await logIn('s', { serverVersion });
  expect([Brisvane.isFeatureSetAvailable('View_Support'), Brisvane.isFeatureSetAvailable('Unified_Search')]).toEqual(
    available,
  );
});

test('a dialog redirection opens its dialog, which must be a form', async () => {
  await logIn('s');
  const open = () =>
    Brisvane.toDialogOrRedirection(Promise.resolve({ type: TypeNames.DialogRedirectionTypeName, dialogId: 'd' }));
  const dialogOf = (type: string) => ({ type: TypeNames.EditorDialogTypeName, id: 'd', view: { type } });
  const outcomes = Promise.allSettled([open(), open()]);
  await answer('GET sessions/s/dialogs/d', 200, dialogOf(TypeNames.FormTypeName));
  // Both requests have the same line; the oldest is answered first, so the list goes to the second
  // call.
  await answer('GET sessions/s/dialogs/d', 200, dialogOf(TypeNames.ListTypeName));
  expect(await outcomes).toMatchObject([
    { value: { id: 'd' } },
    { reason: { message: `Unexpected top-level dialog view type: ${TypeNames.ListTypeName}` } },
  ]);
});

test('refused tenant capabilities complete with the failure', async () => {
  const capabilities = Brisvane.retrieveTenantCapabilities('t', 'MOBILE');
  await answer('GET clientType/MOBILE', 404, { message: 'Unknown' });
  expect(await capabilities).toEqual({ message: 'Unknown' });
});

test('the sign-in address carries the key and the way back', async () => {
  jest.spyOn(signIn, 'redirectAddress').mockReturnValue('app://in?x=1');
  // The way back is escaped, so that its own `?` and `=` don't mix with the outer query.
  expect(await BrisvaneAuth.getOAuthUrl('t', 'a-b_c')).toBe(
    `${TENANT}oauth?proofKey=a-b_c&redirectUri=app%3A%2F%2Fin%3Fx%3D1`,
  );
});

test('the debug wrapper logs a call without the password that it sends', async () => {
  const output = jest.spyOn(Log, 'output').mockImplementation();
  Log.logLevel(LogLevel.DEBUG);
  Brisvane.initDebugDialogApi();
  const login = Brisvane.login('t', 'MOBILE', 'ann', 's3cret');
  // The request itself must carry the real password; only the log leaves it out.
  expect(await answer('POST sessions', 200, sessionOf('s'))).toMatchObject({ password: 's3cret' });
  await login;
  // Proves that the call was logged at all; otherwise the next check would pass on empty output.
  expect(JSON.stringify(output.mock.calls)).toMatch(/DialogAPI>.*createSession.*ann/);
  expect(JSON.stringify(output.mock.calls)).not.toContain('s3cret');
  output.mockRestore();
});
