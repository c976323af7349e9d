import type { ClientListener, DialogClient, QueryParams, UserInfo } from '@/sdk/DialogClient';
import type { ClientResponse } from '@/sdk/values/ClientResponse';
import type { ZuLocale } from '@/sdk/values/ZuLocale';
import type { DialogDelegate, RequestMethodName, ResponseHandlerName } from './DialogDelegate';
import { DialogRequest } from './DialogRequest';
import { commonFetchClient } from './proxyTools';
import { ValueIterator } from './ValueIterator';

let createDefaultChain = (): DialogDelegate[] => [];

/** The dialog client that lets a chain of delegates answer a request before the network, and see every answer. */
export class DialogProxy implements DialogClient {
  /** Holds also for proxies that exist already, as long as they have not needed their chain. */
  static setDefaultChainFactory(factory: () => DialogDelegate[]) {
    createDefaultChain = factory;
  }

  static async delegateRequest(
    previous: Promise<unknown>,
    delegates: ValueIterator<DialogDelegate>,
    method: RequestMethodName,
    [request]: [DialogRequest],
  ): Promise<ClientResponse> {
    // This wait lets every response handler start before any request method.
    await previous;
    while (!delegates.done()) {
      const answer = await delegates.next()?.[method]?.(request);
      if (answer) return answer;
    }
    const client = commonFetchClient();
    return Reflect.apply(client[method], client, request.fetchClientParams());
  }

  locale?: ZuLocale;
  private listener: ClientListener | null = null;
  private lastRequestStart = new Date();
  private initialization?: Promise<unknown>;

  constructor(private chain?: DialogDelegate[]) {}

  get lastActivity() {
    const { lastActivity } = commonFetchClient();
    return lastActivity > this.lastRequestStart ? lastActivity : this.lastRequestStart;
  }

  clientListener() {
    return this.listener;
  }

  /** There is one listener: a second replaces the first. */
  addClientListener(listener: ClientListener, locale: ZuLocale) {
    this.listener = listener;
    this.locale = locale;
  }

  removeClientListener(_listener?: ClientListener) {
    this.listener = null;
  }

  async isAnyUserInBriefcaseMode(tenantId: string) {
    return this.delegates()[0]?.isAnyUserInBriefcaseMode(tenantId) ?? false;
  }

  async isUserInBriefcaseMode(user: UserInfo) {
    return this.delegates()[0]?.isUserInBriefcaseMode(user) ?? false;
  }

  isOffline() {
    return this.delegates().some((delegate) => delegate.delegateOnline?.() === false);
  }

  notePageLeft(dialogId: string) {
    for (const delegate of this.delegates()) delegate.handlePageLeft?.(dialogId);
  }

  getBlob(baseUrl: string, path?: string) {
    const request = DialogRequest.createFromGetRequest(baseUrl, path, null);
    return this.processRequestAndResponse('getBlob', 'handleGetBlobResponse', [request]);
  }

  getText(baseUrl: string, path?: string) {
    const request = DialogRequest.createFromGetRequest(baseUrl, path, null);
    return this.processRequestAndResponse('getText', 'handleGetTextResponse', [request]);
  }

  openStream(baseUrl: string, path?: string) {
    const request = DialogRequest.createFromGetRequest(baseUrl, path, null);
    return this.processRequestAndResponse('openStream', 'handleOpenStreamResponse', [request]);
  }

  postMultipart(baseUrl: string, path: string, formData: FormData) {
    const request = DialogRequest.createFromPostMultipartRequest(baseUrl, path, formData);
    return this.processRequestAndResponse('postMultipart', 'handlePostMultipartResponse', [request]);
  }

  getJson(baseUrl: string, path: string, query?: QueryParams | null) {
    const request = DialogRequest.createFromGetRequest(baseUrl, path, query);
    return this.processRequestAndResponse('getJson', 'handleGetJsonResponse', [request]);
  }

  postJson(baseUrl: string, path: string, body?: unknown, signal?: AbortSignal) {
    const request = DialogRequest.createFromPostRequest(baseUrl, path, body, signal);
    return this.processRequestAndResponse('postJson', 'handlePostJsonResponse', [request]);
  }

  putJson(baseUrl: string, path: string, body?: unknown) {
    const request = DialogRequest.createFromPutRequest(baseUrl, path, body);
    return this.processRequestAndResponse('putJson', 'handlePutJsonResponse', [request]);
  }

  deleteJson(baseUrl: string, path: string) {
    const request = DialogRequest.createFromDeleteRequest(baseUrl, path);
    return this.processRequestAndResponse('deleteJson', 'handleDeleteJsonResponse', [request]);
  }

  async prepareForActivity() {
    this.initialization ??= Promise.all(this.delegates().map((delegate) => delegate.initialize(this))).catch(
      (error) => {
        this.initialization = undefined;
        throw error;
      },
    );
    await this.initialization;
    this.lastRequestStart = new Date();
    return true;
  }

  async processRequestAndResponse(method: RequestMethodName, handler: ResponseHandlerName, [request]: [DialogRequest]) {
    await this.prepareForActivity();
    const delegates = this.delegates();
    let pending = DialogProxy.delegateRequest(Promise.resolve(), new ValueIterator(delegates), method, [request]);
    for (const delegate of delegates) pending = delegate[handler]?.(request, pending) ?? pending;
    return pending;
  }

  private delegates() {
    return (this.chain ??= createDefaultChain());
  }
}
