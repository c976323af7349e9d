/*
 * Runs the sign-in against a simulated device: links are sent in by hand, and the tab and the
 * alert are mocks. The tests cover which link completes a sign-in, what makes it fail, and when
 * the page after a logout is opened again.
 */
import { sendIncomingLink, signIn } from '@test/device/signIn';
import { settle } from '@test/time/settle';
import { UnopenableAddress } from '@/device/addresses/UnopenableAddress';
import { alert } from '@/device/alert';
import { localizedStrings } from '@/core/lang/localizedStrings';
import { oAuthService } from './oAuthService';
import { serviceFactory } from './serviceFactory';

// Three bytes of 251 encode to `+/v7`, so the proof key shows both replaced characters. Sixteen
// bytes make five such groups and `-w`, with the padding removed.
jest.mock('@/device/random', () => ({ random: { bytes: async (count: number) => new Uint8Array(count).fill(251) } }));

/** Starts a sign-in and, once its tab is open, lets these links come in. */
const signInWith = (...links: string[]) => oAuthService.authenticate('acme', () => links.forEach(sendIncomingLink));

test('only the first link at the registered address, while a sign-in is pending, answers it', async () => {
  sendIncomingLink('zumoba://oauth?oauthToken=early');
  // The first link has the address in the middle, the second goes on after it with a dot, so
  // neither matches. The third answers: its token ends at `#`, and `%2B` becomes `+`. The fourth
  // finds the promise already resolved.
  const answer = await signInWith(
    'https://evil.example/zumoba://oauth?oauthToken=foreign',
    'zumoba://oauth.evil?oauthToken=lookalike',
    'zumoba://oauth?state=1&oauthToken=a%2Bb#end',
    'zumoba://oauth?oauthToken=second',
  );
  expect(answer).toEqual({ permissionToken: 'a+b', proofKey: '-_v7-_v7-_v7-_v7-_v7-w' });
  expect(signIn.openSignInTab.mock.lastCall?.[0]).toContain(`/tenants/acme/oauth?proofKey=${answer.proofKey}&`);
});

// The second link names the parameter but has no `=` and no value, which counts as no token.
test.each(['zumoba://oauth?error=denied', 'zumoba://oauth?oauthToken'])('%s fails the sign-in', async (link) => {
  await expect(signInWith(link)).rejects.toThrow('Failed to find token');
});

test('a tab that cannot be opened fails the sign-in', async () => {
  signIn.openSignInTab.mockRejectedValueOnce(new Error('blocked'));
  await expect(signInWith()).rejects.toThrow('blocked');
});

// The first row opens the tab, fails, asks and opens it again. For an `UnopenableAddress` a second
// try is not even offered.
test.each([
  { failure: new Error('blocked'), timesOpened: 2, shown: ['https://id.example/bye'] },
  { failure: new UnopenableAddress(), timesOpened: 1, shown: [] },
])('the page after a logout is opened $timesOpened times when the first fails with $failure', async (row) => {
  serviceFactory.setLangService(localizedStrings);
  const shown: unknown[] = [];
  jest.spyOn(alert, 'show').mockImplementation(async (_title, message, buttons) => {
    shown.push(message);
    // Presses the last button at once, in place of a user who agrees.
    buttons?.at(-1)?.onPress?.();
  });
  signIn.openTab.mockClear().mockRejectedValueOnce(row.failure);
  oAuthService.openInCustomTab('https://id.example/bye?id_token_hint=Secret-1');
  // `openInCustomTab` returns nothing to wait for, so this lets the failure, the question and the
  // second opening run through.
  await settle();
  expect(signIn.openTab).toHaveBeenCalledTimes(row.timesOpened);
  // Whoever comes next to the device sees the question, but no key.
  expect(shown).toEqual(row.shown);
});
