/*
 * Takes `LUMOKTAAuth` through whole sign-ins with a simulated server, browser tab and clock.
 * `begin` starts a sign-in and leaves it waiting; the test then sends a link back, closes the tab,
 * aborts or lets time pass, and awaits the answer. Failures are expected as a resolved
 * `LUMAuthError`, not as a rejection. The helpers read the latest call that opened a tab, so the
 * calls are cleared before each test.
 */
import { createHash } from 'node:crypto';
import { oAuthService } from '@/core/services/oAuthService';
import { serviceFactory } from '@/core/services/serviceFactory';
import { localizedStrings } from '@/core/lang/localizedStrings';
import { alert } from '@/device/alert';
import { sendIncomingLink, signIn } from '@test/device/signIn';
import { controlClock } from '@test/time/controlClock';
import { LUMAuthError, LUMOKTAAuth } from './LUMOKTAAuth';

jest.mock('expo-crypto', () => {
  // Required inside the factory because Jest moves `jest.mock` above the imports, where an
  // imported `crypto` could not be used yet.
  const crypto = require('node:crypto');
  return {
    CryptoDigestAlgorithm: {},
    CryptoEncoding: {},
    getRandomValues: (bytes: Uint8Array) => crypto.randomFillSync(bytes),
    // Hashes for real, so that the simulated server can check the verifier. It gives plain base64
    // whatever is asked for, while `begin` compares in the url-safe form.
    digestStringAsync: async (_: unknown, text: string) => crypto.createHash('sha256').update(text).digest('base64'),
  };
});

const passTime = controlClock();
// `LUMOKTAAuth` reaches the sign-in page and its texts through this factory, so both services must
// be set before a test runs.
serviceFactory.setOAuthService(oAuthService);
serviceFactory.setLangService(localizedStrings);
beforeEach(() => jest.clearAllMocks());

const askedFor = () => new URL(signIn.openSignInTab.mock.lastCall![0]).searchParams;
/**
 * Repeats the state of the address that was opened, which makes the link an answer to this very
 * sign-in.
 */
const comeBack = (query: string) => sendIncomingLink(`zumoba://oauth?state=${askedFor().get('state')}&${query}`);
const leaveTab = () => signIn.openSignInTab.mock.lastCall![2]!.onLeft();

/** Begins a sign-in at a server that gives a token for the code "good" with the right verifier. */
async function begin({ base = 'https://render.test/', endpoints = {}, signal = new AbortController().signal } = {}) {
  const addresses: string[] = [];
  global.fetch = async (url, { body } = {}) => {
    addresses.push(url as string);
    const discovery = { authorization_endpoint: 'https://id.test/in', token_endpoint: 'https://id.test/token' };
    // A request without a body is the one for discovery; the exchange of the code posts a form.
    if (!body) return Response.json({ ...discovery, ...endpoints });
    const form = new URLSearchParams(body as string);
    // Works out the challenge from the verifier as a PKCE server does, so a verifier that does not
    // belong to the opened address gets no token.
    const challenge = createHash('sha256').update(form.get('code_verifier')!).digest('base64url');
    const isGood = form.get('code') === 'good' && challenge === askedFor().get('code_challenge');
    return Response.json(isGood ? { access_token: 'T1' } : { error: 'invalid_grant' });
  };
  // The second argument is a redirect address that must have no effect; the first test expects the
  // app's own.
  const answer = new LUMOKTAAuth('viewer', 'https://elsewhere.test').getAccessToken(base, signal);
  await passTime(0);
  // The promise is wrapped in an object, since an async function that returned it directly would
  // wait for the sign-in to end.
  return { answer, addresses };
}

test("the code that comes back with the sign-in's own state is exchanged for the token", async () => {
  const { answer, addresses } = await begin();
  expect(Object.fromEntries(askedFor())).toMatchObject({
    client_id: 'viewer',
    scope: 'openid',
    redirect_uri: 'zumoba://oauth',
  });
  // Its state is not the one that was sent, so the sign-in must go on waiting.
  sendIncomingLink('zumoba://oauth?code=forged&state=other');
  // The tab may have closed before its link is here.
  leaveTab();
  // A link that comes 200 ms after the tab was left still counts; in the table below, 2,000 ms
  // without one end the sign-in.
  await passTime(200);
  comeBack('code=good');
  expect(await answer).toEqual({ accessToken: 'T1' });
  // The slash at the end of the base address is dropped, so the discovery address has no double
  // slash.
  expect(addresses).toEqual(['https://render.test/.well-known/openid-configuration', 'https://id.test/token']);
});

test.each([
  ['the user refuses', async () => comeBack('error=access_denied')],
  ['the code is refused', async () => comeBack('code=bad')],
  ['the user closes the tab', () => (leaveTab(), passTime(2000))],
  ['ten minutes pass', () => passTime(600_000)],
])('the sign-in fails when %s', async (_, happen) => {
  const { answer } = await begin();
  await happen();
  expect(await answer).toBeInstanceOf(LUMAuthError);
});

// The first failure is recognised by its type. The second is a plain `Error`, so only its opening
// words, "fetch failed", tell it apart from other failures.
test.each([
  { platform: 'a browser', failure: new TypeError('Failed to fetch') },
  { platform: 'a phone', failure: new Error('fetch failed: The Internet connection appears to be offline.') },
])('$platform without a connection cannot reach the server', async ({ failure }) => {
  global.fetch = () => Promise.reject(failure);
  const answer = await new LUMOKTAAuth('viewer').getAccessToken('https://render.test/');
  expect(answer).toMatchObject({ error: LUMAuthError.UNREACHABLE });
});

test('a sign-in for which nobody waits any more fetches no token', async () => {
  const opening = new AbortController();
  const { answer, addresses } = await begin({ signal: opening.signal });
  // The abort comes while the tab is open and before the code, so even a good code must not be
  // exchanged.
  opening.abort();
  comeBack('code=good');
  await passTime(0);
  expect(await answer).toBeInstanceOf(LUMAuthError);
  // The one request is discovery.
  expect(addresses).toHaveLength(1);
});

// The rows fail at the base address, the sign-in page and the token address in turn. In the last
// one, the part before the @ is user information and not the host.
test.each([
  { base: 'ftp://render.test/' },
  { endpoints: { authorization_endpoint: 'javascript:alert(1)' } },
  { endpoints: { token_endpoint: 'https://id.test@evil.test/token' } },
])('no tab opens for %j', async (server) => {
  const { answer } = await begin(server);
  expect(await answer).toMatchObject({ error: 'insecure_address' });
  // All three addresses are checked before the tab opens, even the token address, which is needed
  // only afterwards.
  expect(signIn.openSignInTab).not.toHaveBeenCalled();
});

test.each([
  ['Sign In', { accessToken: 'T1' }],
  ['Cancel', expect.any(LUMAuthError)],
])('the tab is blocked, and the user presses %s', async (choice, expected) => {
  // Only the first attempt is blocked, so a press on Sign In can open the tab.
  signIn.openSignInTab.mockRejectedValueOnce(new Error('blocked'));
  // Plays the user by pressing the button with the given text. Cancel has no `onPress`, so no
  // second visit starts and the first error becomes the answer.
  jest
    .spyOn(alert, 'show')
    .mockImplementation(async (_title, _message, buttons) => buttons?.find(({ text }) => text === choice)?.onPress?.());
  const { answer } = await begin();
  comeBack('code=good');
  expect(await answer).toEqual(expected);
});
