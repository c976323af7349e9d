import type { UserInfo } from '@/sdk/DialogClient';
import type { ClientResponse } from '@/sdk/values/ClientResponse';
import type { DialogProxy } from './DialogProxy';
import type { DialogRequest } from './DialogRequest';

/** A link of the proxy's chain. It may leave out the request methods and handlers that it has no use for. */
export interface DialogDelegate
  extends Partial<Record<RequestMethodName, RequestMethod>>, Partial<Record<ResponseHandlerName, ResponseHandler>> {
  initialize(proxy: DialogProxy): Promise<unknown>;
  isAnyUserInBriefcaseMode(tenantId: string): Promise<boolean>;
  isUserInBriefcaseMode(user: UserInfo): Promise<boolean>;
  delegateOnline?(): boolean;
  handlePageLeft?(dialogId: string): void;
}

export type RequestMethodName =
  | 'getBlob'
  | 'getText'
  | 'openStream'
  | 'postMultipart'
  | 'getJson'
  | 'postJson'
  | 'putJson'
  | 'deleteJson';

export type ResponseHandlerName = `handle${Capitalize<RequestMethodName>}Response`;

/** No answer, at once or later, passes the request on. */
type RequestMethod = (request: DialogRequest) => Promise<ClientResponse | null | undefined | false> | null | undefined;

type ResponseHandler = (request: DialogRequest, pending: Promise<ClientResponse>) => Promise<ClientResponse>;
