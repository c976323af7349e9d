import { fromByteArray } from 'base64-js';
import { rootStore } from '@/core/stores/rootStore';
import { UnopenableAddress } from '@/device/addresses/UnopenableAddress';
import { signIn } from '@/device/signIn';
import { BrisvaneAuth, Log } from '@/sdk';
import { askToOpen } from './askToOpen';
import { cryptoService } from './cryptoService';
import { linkingService } from './linkingService';

/** A tab closes when it has sent its link, too. So long may that link take. */
const LINK_MILLIS = 1000;

export class SignInCancelled extends Error {}

interface Visit {
  /** Only the link that carries it counts, so the visit can wait beside others. */
  state?: string;
  /** Ends the waiting. */
  signal?: AbortSignal;
  /** Fails with `SignInCancelled` when the user comes back from the tab without a link. */
  endsWithTab?: boolean;
}

export interface OAuthService {
  CREATE_SESSION_TOKEN_PARAM_NAME: string;
  /** Stays pending while the user is at the identity provider, and if that tab is closed until `signal` ends it. */
  authenticate(
    tenantId: string,
    onStarted?: () => void,
    signal?: AbortSignal,
  ): Promise<{ permissionToken: string; proofKey: string }>;
  /** Completes with the first link that comes in at the registered address; any other link is no answer. */
  visitSignInPage(url: string, visit?: Visit): Promise<string>;
  openInCustomTab(url: string): void;
  extractPermissionToken(url: string): string;
}

export const oAuthService: OAuthService = {
  CREATE_SESSION_TOKEN_PARAM_NAME: 'oauthToken',

  async authenticate(tenantId, onStarted, signal) {
    const proofKey = base64Url(await cryptoService.getSecureRandom(16));
    const url = await BrisvaneAuth.getOAuthUrl(tenantId, proofKey);
    const wayBack = oAuthService.visitSignInPage(url, { signal });
    onStarted?.();
    return { permissionToken: oAuthService.extractPermissionToken(await wayBack), proofKey };
  },

  visitSignInPage(url, { state = '', signal, endsWithTab } = {}) {
    const subscriberId = `authenticate_id${state}`;
    const withState = state && `(?=.*[?&#]state=${escaped(state)}([&#]|$))`;
    const wayBack = new RegExp(`^${withState}${escaped(signIn.redirectAddress())}/?([?#]|$)`);
    const watching = new AbortController();
    let timer: ReturnType<typeof setTimeout> | undefined;
    return new Promise<string>((resolve, reject) => {
      const giveUp = () => reject(new Error('Nobody waits for the sign-in any more'));
      if (signal?.aborted) return giveUp();
      signal?.addEventListener('abort', giveUp);
      linkingService.subscribe(subscriberId, wayBack, resolve);
      const onLeft = () =>
        (timer ??= setTimeout(() => reject(new SignInCancelled('The sign-in was cancelled')), LINK_MILLIS));
      signIn
        .openSignInTab(url, tabOptions(), endsWithTab ? { onLeft, signal: watching.signal } : undefined)
        .catch(reject);
    }).finally(() => {
      linkingService.unsubscribe(subscriberId);
      watching.abort();
      clearTimeout(timer);
    });
  },

  openInCustomTab(url) {
    const open = () => signIn.openTab(url, tabOptions());
    open().then(
      () => Log.debug('Launched custom tabs: ', 'opened'),
      (error) => {
        Log.error(error);
        // Left closed, the page after a logout would leave the next user signed in as this one.
        if (!(error instanceof UnopenableAddress)) askToOpen(url, () => void open().catch(Log.error));
      },
    );
  },

  extractPermissionToken(url) {
    const name = oAuthService.CREATE_SESSION_TOKEN_PARAM_NAME;
    const token = new RegExp(`[?&#]${name}=([^&#=]+)`).exec(url)?.[1];
    if (!token) throw new Error('oAuth::extractPermissionToken: Failed to find token in callback URL');
    return decodeURIComponent(token);
  },
};

const escaped = (text: string) => text.replace(/\W/g, '\\$&');

function tabOptions() {
  const color = rootStore.themeStore.getSanitizedTheme().navigationBarBackgroundColor;
  return { toolbarColor: color && color.length >= '#rrggbb'.length ? color : '#555555' };
}

const base64Url = (bytes: Uint8Array) =>
  fromByteArray(bytes).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
