import type { ClientListener, DialogClient, QueryParams, UserInfo } from '@/sdk/DialogClient';
import { ClientResponse } from '@/sdk/values/ClientResponse';
import type { ZuLocale } from '@/sdk/values/ZuLocale';
import { buildAddress } from './buildAddress';
import { readJsonAnswer } from './readJsonAnswer';

/** Long enough for a slow report, yet a dead connection does not keep a page busy for ever. */
const TIMEOUT_MILLIS = 3 * 60 * 1000;
const JSON_TYPE = 'application/json';
/** Clocks of a few minutes' difference count as equal. */
const CLOCK_MARGIN = 2 * 60 * 1000;

/** The plain HTTP client. It knows no briefcase and has no events to report. */
export class FetchClient implements DialogClient {
  lastActivity = new Date();
  /** How far the server's clock is ahead of a wrong one of the device, by the last answer. */
  clockAhead?: number;

  async getJson(baseUrl: string, path: string, query?: QueryParams | null) {
    return this.sendJson('GET', buildAddress(baseUrl, path, query));
  }

  async postJson(baseUrl: string, path: string, body?: unknown, signal?: AbortSignal) {
    return this.sendJson('POST', buildAddress(baseUrl, path), body, signal);
  }

  async putJson(baseUrl: string, path: string, body?: unknown) {
    return this.sendJson('PUT', buildAddress(baseUrl, path), body);
  }

  async deleteJson(baseUrl: string, path: string) {
    return this.sendJson('DELETE', buildAddress(baseUrl, path));
  }

  getBlob(baseUrl: string, path?: string) {
    return this.download(baseUrl, path, (response) => response.blob());
  }

  getText(baseUrl: string, path?: string) {
    return this.download(baseUrl, path, (response) => response.text());
  }

  openStream(baseUrl: string, path?: string) {
    return this.download(baseUrl, path, async (response) => response.body);
  }

  async postMultipart(baseUrl: string, path: string, formData: FormData) {
    return this.send(buildAddress(baseUrl, path), { method: 'POST', body: formData }, readJsonAnswer);
  }

  addClientListener(_listener: ClientListener, _locale: ZuLocale) {}

  removeClientListener(_listener?: ClientListener) {}

  async isAnyUserInBriefcaseMode(_tenantId: string) {
    return false;
  }

  async isUserInBriefcaseMode(_user: UserInfo) {
    return false;
  }

  private sendJson(method: string, address: string, body?: unknown, signal?: AbortSignal) {
    const request: RequestInit =
      body == null
        ? { method, headers: { Accept: JSON_TYPE } }
        : { method, headers: { Accept: JSON_TYPE, 'Content-Type': JSON_TYPE }, body: JSON.stringify(body) };
    const sentAt = Date.now();
    const read = (response: Response) => {
      this.clockAhead = clockAheadIn(response, sentAt);
      return readJsonAnswer(response);
    };
    return this.send(address, request, read, signal);
  }

  private async download<Value>(
    baseUrl: string,
    path: string | undefined,
    readBody: (response: Response) => Promise<Value>,
  ) {
    const address = path ? buildAddress(baseUrl, path) : baseUrl;
    return this.send(
      address,
      { method: 'GET' },
      async (response) => new ClientResponse(await readBody(response), response.status),
    );
  }

  private async send<Answer>(
    address: string,
    request: RequestInit,
    read: (response: Response) => Promise<Answer>,
    signal?: AbortSignal,
  ) {
    this.lastActivity = new Date();
    // A newer request may have taken its place before it could leave.
    if (signal?.aborted) failPlainly();
    const timeout = new AbortController();
    signal?.addEventListener('abort', () => timeout.abort());
    const timer = setTimeout(() => timeout.abort(), TIMEOUT_MILLIS);
    try {
      // A browser would keep the records that it has read, also after the logout.
      const answer = await fetch(address, { ...request, cache: 'no-store', signal: timeout.signal })
        .then(read)
        .catch(failPlainly);
      this.lastActivity = new Date();
      return answer;
    } catch (error) {
      throw timeout.signal.aborted ? new Error('Network request timed out') : error;
    } finally {
      clearTimeout(timer);
    }
  }
}

/** The server has dated its answer while the client waited for that, which may be long. Not every browser tells that date. */
function clockAheadIn(response: Response, sentAt: number) {
  try {
    const date = Date.parse(response.headers.get('Date') ?? '');
    const ahead = date - Math.min(Math.max(date, sentAt), Date.now());
    return Math.abs(ahead) > CLOCK_MARGIN ? ahead : 0;
  } catch {
    // A phone can read no header where the name of one is misspelt. The answer may be that of a save, and counts.
    return 0;
  }
}

/** Users read this, and each platform has its own obscure words for it. With a `cause` the login would blame the tenant id. */
function failPlainly(): never {
  throw new Error('Network request failed. Check your connection and try again.');
}
