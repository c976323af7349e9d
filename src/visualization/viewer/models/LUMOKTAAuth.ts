import { AuthRequest, exchangeCodeAsync, fetchDiscoveryAsync } from 'expo-auth-session';
import { SignInCancelled } from '@/core/services/oAuthService';
import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';
import { signIn } from '@/device/signIn';
import { isAllowedServerUrl, messageOf } from '@/sdk';
import { withDeadline } from './withDeadline';

export interface AuthClient {
  /** The signal says that nobody waits for the token any more. */
  getAccessToken(baseUri: string, signal?: AbortSignal): Promise<{ accessToken: string } | LUMAuthError>;
}

/** What an auth client answers in place of a token. */
export class LUMAuthError extends Error {
  static readonly UNREACHABLE = 'unreachable';

  constructor(
    readonly error: string,
    readonly description: string,
  ) {
    super(description);
  }
}

/** Signs the user in at a rendering server, in a browser tab, by authorization code with PKCE. */
export class LUMOKTAAuth implements AuthClient {
  constructor(
    readonly clientId = '',
    /** Unused: only the app's registered address leads back into it. */
    readonly redirectUrl = '',
  ) {}

  async getAccessToken(baseUri: string, cancellation?: AbortSignal) {
    try {
      return await withDeadline(cancellation, (signal) => this.obtainToken(baseUri, signal));
    } catch (error) {
      if (error instanceof LUMAuthError) return error;
      // It is how `fetch` fails: in a browser by its type, on a phone by its words.
      const isUnreachable = error instanceof TypeError || messageOf(error).startsWith('fetch failed');
      return new LUMAuthError(isUnreachable ? LUMAuthError.UNREACHABLE : 'sign_in_failed', messageOf(error));
    }
  }

  private async obtainToken(baseUri: string, signal: AbortSignal) {
    requireAllowed(baseUri);
    const discovery = await fetchDiscoveryAsync(baseUri.replace(/\/$/, ''));
    requireAllowed(discovery.authorizationEndpoint);
    requireAllowed(discovery.tokenEndpoint);

    const client = { clientId: this.clientId, redirectUri: signIn.redirectAddress() };
    const request = new AuthRequest({ ...client, scopes: ['openid'] });
    const wayBack = await visit(await request.makeAuthUrlAsync(discovery), request.state, signal);
    const answer = request.parseReturnUrl(wayBack);
    const { code, error, error_description } = 'params' in answer ? answer.params : ({} as Record<string, string>);
    if (answer.type !== 'success' || !code) throw new LUMAuthError(error ?? 'access_denied', error_description ?? '');

    const extraParams = { code_verifier: request.codeVerifier ?? '' };
    const { accessToken } = await exchangeCodeAsync({ ...client, code, extraParams }, discovery);
    if (!accessToken) throw new LUMAuthError('no_token', 'The sign-in gave no token');
    return { accessToken };
  }
}

function requireAllowed(address = '') {
  if (!isAllowedServerUrl(address)) throw new LUMAuthError('insecure_address', 'A sign-in needs an https address');
}

/** A browser may block a tab that no press has asked for; the alert's button is such a press. */
async function visit(address: string, state: string, signal: AbortSignal) {
  const open = () => serviceFactory.oAuth.visitSignInPage(address, { state, signal, endsWithTab: true });
  try {
    return await open();
  } catch (error) {
    if (signal.aborted || error instanceof SignInCancelled) throw error;
    const { generic, viz } = serviceFactory.lang;
    let secondVisit: Promise<string> | undefined;
    await alert.show(viz.signInTitle, viz.signInMessage, [
      { text: generic.cancel, style: 'cancel' },
      { text: viz.signIn, onPress: () => (secondVisit = open()) },
    ]);
    if (!secondVisit) throw error;
    return secondVisit;
  }
}
