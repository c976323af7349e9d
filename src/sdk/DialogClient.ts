import type { ClientEventType } from './enums';
import type { ClientResponse } from './values/ClientResponse';
import type { ZuLocale } from './values/ZuLocale';

/** What the dialog service sends its requests through. An error status is an answer; only the lack of one fails. */
export interface DialogClient {
  readonly lastActivity: Date;
  getJson(baseUrl: string, path: string, query?: QueryParams | null): Promise<ClientResponse>;
  postJson(baseUrl: string, path: string, body?: unknown, signal?: AbortSignal): Promise<ClientResponse>;
  putJson(baseUrl: string, path: string, body?: unknown): Promise<ClientResponse>;
  deleteJson(baseUrl: string, path: string): Promise<ClientResponse>;
  openStream(url: string): Promise<ClientResponse>;
  addClientListener(listener: ClientListener, locale: ZuLocale): void;
  removeClientListener(listener?: ClientListener): void;
  isAnyUserInBriefcaseMode(tenantId: string): Promise<boolean>;
  isUserInBriefcaseMode(user: UserInfo): Promise<boolean>;
  /** The user works without a network. */
  isOffline?(): boolean;
  /** The user has gone back from a dialog that is not closed, because another page still shows it. */
  notePageLeft?(dialogId: string): void;
}

export type QueryParams = Record<string, string | number | boolean>;

export interface UserInfo {
  userId: string;
  tenantId: string;
}

export interface ClientEvent {
  message: string;
  eventType: ClientEventType;
}

export type ClientListener = (event: ClientEvent) => void;
