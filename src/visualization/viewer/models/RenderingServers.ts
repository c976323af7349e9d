import { pause } from '@/device/basics';
import { isAllowedServerUrl } from '@/sdk';
import { LUM_ENUM } from '@/visualization/viewer/LUM_ENUM';
import type { LUMModelObject } from './LUMModelObject';
import { LUMAuthError } from './LUMOKTAAuth';
import { signInOnce } from './signInOnce';
import { withDeadline } from './withDeadline';

const { Network, WEBAPI_MODEL_TYPE } = LUM_ENUM;
const POLL_MILLIS = 500;
const NO_ANSWER = -1;
/** The rendering server wants these brackets as they are, not escaped. */
const DISPLAY_PATH = 'pivo(Aspect=0,Device=0)/';

/** By the address of their server. */
export type AccessTokens = Map<string, { accessToken: string }>;

/** What one viewer says to the servers that prepare web models. */
export class RenderingServers {
  /** The last request came back without an answer. */
  isUnreachable = false;

  constructor(private readonly accessTokenMap: AccessTokens = new Map()) {}

  get tokens() {
    return [...this.accessTokenMap.values()].map(({ accessToken }) => accessToken);
  }

  /** Signs in, has a workspace prepared, and writes token and address into the model. False when that is refused. */
  async setUp(model: LUMModelObject, signal: AbortSignal) {
    const { webAPIModelType, kltBaseUri, kltResourceUri, authClient } = model;
    this.isUnreachable = false;
    const isWorkspace = webAPIModelType === WEBAPI_MODEL_TYPE.WORKSPACE;
    if (!isWorkspace && webAPIModelType !== WEBAPI_MODEL_TYPE.FILE) return true;
    if (!kltBaseUri || !kltResourceUri) return false;
    if (!authClient) return true;

    const base = normalizeUri(kltBaseUri);
    if (!mayReceiveToken(base)) return false;
    const token = this.accessTokenMap.get(base) ?? (await signInOnce(this.accessTokenMap, base, authClient, signal));
    if (token instanceof LUMAuthError) {
      this.isUnreachable = token.error === LUMAuthError.UNREACHABLE;
      return false;
    }
    this.accessTokenMap.set(base, token);
    model.authorizationToken = token.accessToken;

    const url = base + normalizeUri(kltResourceUri) + (isWorkspace ? DISPLAY_PATH : '');
    if (isWorkspace && !(await this.prepare(url, model, signal))) return false;
    model.url = url;
    return true;
  }

  /** Asks again for as long as the server says "wait". Gives nothing when the tree does not become ready. */
  validateModelTree({ url, authorizationToken }: LUMModelObject, cancellation: AbortSignal) {
    return withDeadline(cancellation, async (signal) => {
      while (!signal.aborted) {
        // After a prepared address this makes two slashes, as the server expects.
        const { status, tree } = await this.fetchModelTreeStatus(`${url}/Tree`, authorizationToken, signal);
        if (status !== Network.HTTP_WAIT) return status === Network.HTTP_OK ? { tree } : undefined;
        await pause(POLL_MILLIS);
      }
      return undefined;
    }).catch(() => undefined);
  }

  /** The server has refused the token that the model was opened with. */
  hasRefused({ authClient, authorizationToken }: LUMModelObject) {
    return Boolean(authClient && authorizationToken) && !this.tokens.includes(authorizationToken);
  }

  /** The next opening or refresh signs in again. */
  forgetToken(token: string) {
    for (const [base, { accessToken }] of this.accessTokenMap)
      if (accessToken === token) this.accessTokenMap.delete(base);
  }

  private async prepare(url: string, model: LUMModelObject, cancellation: AbortSignal) {
    const body = JSON.stringify({
      BaseUri: model.qovBaseUri ?? undefined,
      ResourceUri: model.qovResourceUri ?? undefined,
    });
    const { status } = await withDeadline(cancellation, (signal) =>
      this.send(`${url}Com.Dunm.KLT.V1.PrepareForDisplay`, model.authorizationToken, { method: 'POST', body, signal }),
    );
    return status === Network.HTTP_OK;
  }

  private async fetchModelTreeStatus(url: string, token: string, signal: AbortSignal) {
    try {
      const response = await this.send(url, token, { method: 'GET', signal });
      const { status } = response;
      return { status, tree: status === Network.HTTP_OK ? parseOrNothing(await response.text()) : undefined };
    } catch {
      return { status: NO_ANSWER };
    }
  }

  private async send(url: string, token: string, request: RequestInit) {
    const headers = { Authorization: `Bearer ${token}`, 'Content-Type': 'application/json' };
    this.isUnreachable = true;
    const response = await fetch(url, { ...request, headers, cache: 'no-store' });
    this.isUnreachable = false;
    if (response.status === Network.HTTP_UNAUTHORIZED) this.forgetToken(token);
    return response;
  }
}

/** Scheme and host decide; a query does not. */
export const mayReceiveToken = (url: string) => isAllowedServerUrl(url.replace(/[?#].*/, ''));

const normalizeUri = (uri: string) => (uri.endsWith('/') ? uri : `${uri}/`);

function parseOrNothing(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
