import { fromByteArray } from 'base64-js';
import { rootStore } from '@/core/stores/rootStore';
import { signIn } from '@/device/signIn';
import { BrisvaneAuth, Log } from '@/sdk';
import { cryptoService } from './cryptoService';
import { linkingService } from './linkingService';

export interface OAuthService {
  CREATE_SESSION_TOKEN_PARAM_NAME: string;
  /** Stays pending while the user is at the identity provider, and for good if that tab is closed. */
  authenticate(tenantId: string, onStarted?: () => void): Promise<{ permissionToken: string; proofKey: string }>;
  openInCustomTab(url: string): void;
  extractPermissionToken(url: string): string;
}

const subscriberId = 'authenticate_id';

export const oAuthService: OAuthService = {
  CREATE_SESSION_TOKEN_PARAM_NAME: 'oauthToken',

  async authenticate(tenantId, onStarted) {
    const proofKey = base64Url(await cryptoService.getSecureRandom(16));
    const url = await BrisvaneAuth.getOAuthUrl(tenantId, proofKey, signIn.redirectAddress());
    const wayBack = visitSignInPage(url);
    onStarted?.();
    return { permissionToken: oAuthService.extractPermissionToken(await wayBack), proofKey };
  },

  openInCustomTab(url) {
    signIn.openTab(url, tabOptions()).then(
      () => Log.debug('Launched custom tabs: ', 'opened'),
      (error) => Log.error(error),
    );
  },

  extractPermissionToken(url) {
    const name = oAuthService.CREATE_SESSION_TOKEN_PARAM_NAME;
    const token = new RegExp(`[?&#]${name}=([^&#=]+)`).exec(url)?.[1];
    if (!token) throw new Error('oAuth::extractPermissionToken: Failed to find token in callback URL');
    return decodeURIComponent(token);
  },
};

/** Completes with the first link that comes in at the registered address. Any other link is no answer. */
function visitSignInPage(url: string) {
  const registered = new RegExp(`^${signIn.redirectAddress().replace(/\W/g, '\\$&')}/?([?#]|$)`);
  return new Promise<string>((resolve, reject) => {
    linkingService.subscribe(subscriberId, registered, resolve);
    signIn.openSignInTab(url, tabOptions()).catch(reject);
  }).finally(() => linkingService.unsubscribe(subscriberId));
}

function tabOptions() {
  const color = rootStore.themeStore.getSanitizedTheme().navigationBarBackgroundColor;
  return { toolbarColor: color && color.length >= '#rrggbb'.length ? color : '#555555' };
}

const base64Url = (bytes: Uint8Array) =>
  fromByteArray(bytes).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
