import { DialogMessageCode } from '@/sdk/enums';
import { hasData } from '@/sdk/models/dialogs/hasData';
import { tagOf } from '@/sdk/models/tagOf';
import { commonFetchClient } from '@/sdk/proxy/proxyTools';
import { TypeNames } from '@/sdk/TypeNames';
import { type ClientResponse, hasMembers, messageOf } from '@/sdk/values';
import { isTrouble } from '@/sdk/values/ClientResponse';
import type * as wire from '@/sdk/wire';
import { dialogsWithin, isDoubleOf, isOfOther, nameApart } from './dialogsWithin';
import { isRootDialog } from './predicates';

export const MAX_REQUESTS_AT_ONCE = 6;

/** A session on the server, reached past the delegates. A request fails only when no answer comes. */
export class ServerSession {
  constructor(
    readonly baseUrl: string,
    readonly tenantId: string,
    readonly id: string,
  ) {}

  /** Without a path, the session itself. */
  get(path?: string) {
    return commonFetchClient().getJson(...this.addressOf(path));
  }

  post(path: string, body: unknown) {
    return commonFetchClient().postJson(...this.addressOf(path), body);
  }

  put(path: string, body: unknown) {
    return commonFetchClient().putJson(...this.addressOf(path), body);
  }

  /**
   * Of dialogs that show one view, or did so when those names were given, it also reads whose records they show. The same
   * of all where the form was about the record of that id, and is about another one now.
   */
  async getDialog(dialogId: string, names: readonly string[] = [], formRecordId?: string) {
    const answer = await this.get(`dialogs/${dialogId}`);
    if (!isRootDialog(answer.value)) return answer;
    const doubles = nameApart(answer.value);
    const dialogs = dialogsWithin(answer.value);
    // New records may have other ids each time.
    if (answer.value.recordId === 'null' && dialogs.some(({ viewMode }) => viewMode === 'WRITE')) return answer;
    const left = dialogs.filter((dialog) => names.some((name) => isDoubleOf(dialog, name)));
    const moved = isOfOther(answer.value, formRecordId) ? dialogs : [];
    for (const dialog of [...doubles, ...left, ...moved]) {
      if (dialog.recordId || dialog.type !== TypeNames.EditorDialogTypeName || !hasData(dialog.view)) continue;
      const record = await this.get(`dialogs/${dialog.id}/record`);
      if (isTrouble(record)) return record;
      dialog.recordId = (record.value as Partial<wire.DataRecord> | null)?.id;
    }
    return answer;
  }

  closeDialog(dialogId: string) {
    return commonFetchClient().deleteJson(...this.addressOf(`dialogs/${dialogId}`));
  }

  performLauncher(workbenchId: string, launcherId: string) {
    return this.post(`workbenches/${workbenchId}/actions/${launcherId}`, {});
  }

  performAction(dialogId: string, actionId: string, targets: string[]) {
    const parameters: wire.ActionParameters = { targets, type: TypeNames.ActionParametersTypeName };
    return this.post(`dialogs/${dialogId}/actions/${encodeURIComponent(actionId)}`, parameters);
  }

  private addressOf(path?: string) {
    const session = `tenants/${this.tenantId}/sessions/${this.id}`;
    return [this.baseUrl, path ? `${session}/${path}` : session] as const;
  }
}

/** An answer with an error status, as a failure. */
export class Refusal extends Error {
  constructor(readonly response: ClientResponse) {
    super(messageOf(response.value));
  }
}

/** The value of an answer. Fails with a `Refusal`, or with `invalidSession()` when the session has ended. */
export function valueOf<Value>(response: ClientResponse) {
  if (response.statusCode < 400) return response.value as Value;
  throw isSessionOver(response) ? invalidSession() : new Refusal(response);
}

export const isSessionOver = ({ value }: ClientResponse) =>
  hasMembers(value) && value.code === DialogMessageCode.NO_SESSION;

export const invalidSession = () => ({ type: 'InvalidSession', message: 'Invalid session' });

export const isInvalidSession = (failure: unknown) => tagOf(failure) === 'InvalidSession';
