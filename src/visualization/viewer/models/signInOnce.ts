import { type AuthClient, LUMAuthError } from './LUMOKTAAuth';
import type { AccessTokens } from './RenderingServers';

interface SignIn {
  answer: ReturnType<AuthClient['getAccessToken']>;
  waiting: number;
  nobodyWaits: AbortController;
}

/** By the address of their server, for those who share their tokens. */
const underWay = new WeakMap<AccessTokens, Map<string, SignIn>>();

/** Has the user sign in once for all who ask meanwhile. It goes on for as long as one of them waits. */
export async function signInOnce(tokens: AccessTokens, base: string, client: AuthClient, signal: AbortSignal) {
  const signIns = underWay.get(tokens) ?? new Map<string, SignIn>();
  underWay.set(tokens, signIns);
  const signIn = signIns.get(base) ?? begin(base, client);
  const end = () => signIns.get(base) === signIn && signIns.delete(base);
  signIns.set(base, signIn);
  signIn.waiting += 1;

  const left = new Promise<LUMAuthError>((leave) =>
    signal.addEventListener('abort', () => {
      signIn.waiting -= 1;
      if (signIn.waiting === 0) {
        end();
        signIn.nobodyWaits.abort();
      }
      leave(new LUMAuthError('cancelled', 'Nobody waits for the sign-in any more'));
    }),
  );
  return Promise.race([signIn.answer.finally(end), left]);
}

function begin(base: string, client: AuthClient): SignIn {
  const nobodyWaits = new AbortController();
  return { answer: client.getAccessToken(base, nobodyWaits.signal), waiting: 0, nobodyWaits };
}
