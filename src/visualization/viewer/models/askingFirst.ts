import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { serverHostOf } from '@/sdk';
import { type AuthClient, LUMAuthError } from './LUMOKTAAuth';

/** What the user has said to a sign-in at a server, by its host. */
export type Consents = Map<string, Promise<boolean>>;

/** Signs of other scripts can look like those of a server that the user knows. A browser writes such a host as "xn--…". */
const PLAIN_HOST = /^([\w.-]+|\[[\da-f:.]+\])$/i;

/** For a server that a record names: whoever may change the record would be sent the user's token. */
export const askingFirst = (client: AuthClient, consents: Consents): AuthClient => ({
  async getAccessToken(baseUri, signal) {
    const host = serverHostOf(baseUri) ?? '';
    if (!PLAIN_HOST.test(host)) return new LUMAuthError('insecure_address', 'Nobody could tell which server this is');
    const consent = consents.get(host) ?? ask(host);
    consents.set(host, consent);
    if (await consent) return client.getAccessToken(baseUri, signal);
    consents.delete(host);
    return new LUMAuthError('access_denied', 'The user does not want to sign in there');
  },
});

async function ask(host: string) {
  const { formatString, generic, viz } = serviceFactory.lang;
  let hasAgreed = false;
  await alert.show(viz.signInTitle, formatString(viz.signInQuestion, host), [
    { text: generic.cancel, style: 'cancel' },
    { text: viz.signIn, onPress: () => (hasAgreed = true) },
  ]);
  return hasAgreed;
}
