import {
  type ClientResponse,
  DefaultModelUtil,
  type Dialog,
  DialogService,
  FetchClient,
  JsonClientResponse,
  ZuLocale,
} from '@/sdk';
import type * as wire from '@/sdk/wire';
import { settle } from '@test/time/settle';

export interface HeldRequest {
  dialogId: string;
  /** The method and the path below the dialog, such as "PUT record". */
  call: string;
  body: {
    properties?: wire.Property[];
    records?: wire.DataRecord[];
    pendingWrites?: wire.DataRecord;
    [name: string]: unknown;
  };
  answer(value: unknown, status?: number): void;
  /** The connection ends without an answer. */
  cut(): void;
}

/** A dialog whose server holds every request until the test answers it, so that answers can come in any order. */
export function scriptedDialog<Model extends Dialog>(json: object) {
  const held: HeldRequest[] = [];
  const hold = (method: string) => (_baseUrl: string, path: string, body?: unknown) =>
    new Promise<ClientResponse>((resolve, reject) => {
      held.push({
        dialogId: path.split('/')[5]!,
        call: `${method} ${path.split('/').slice(6).join('/')}`.trim(),
        body: JSON.parse(JSON.stringify(body ?? {})),
        answer: (value, status = 200) => resolve(new JsonClientResponse(value, status)),
        cut: () => reject(new Error('Network request failed')),
      });
    });
  const client = Object.assign(new FetchClient(), {
    getJson: hold('GET'),
    postJson: hold('POST'),
    putJson: hold('PUT'),
    deleteJson: hold('DELETE'),
  });
  const dialog = DefaultModelUtil.jsonToModel({ tenantId: 'acme', sessionId: 's1', ...json }) as Model;
  const dialogApi = new DialogService(client, 'https://server.test', 'v0', null);
  const facade = { dialogApi, session: null, locale: new ZuLocale('en') };
  dialog.initialize(facade);

  /** Asks for the dialog again, as a refresh of its page does. */
  async function openAgain() {
    const opened = await dialogApi.getDialog('acme', 's1', dialog.id);
    opened.initialize(facade);
    return opened;
  }

  /** The oldest request that the test has not seen yet. */
  async function nextRequest() {
    await settle();
    const request = held.shift();
    if (!request) throw new Error('No request was sent');
    return request;
  }

  /** Answers the one request of an operation, and gives the request and the operation's result. */
  async function answered<Result>(operation: Promise<Result>, value: unknown, status?: number) {
    const request = await nextRequest();
    request.answer(value, status);
    return { ...request, result: await operation };
  }

  return { dialog, held, nextRequest, answered, openAgain };
}
