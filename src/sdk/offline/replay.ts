import { Log } from '@/sdk/logging/Log';
import { DialogProxyTools } from '@/sdk/proxy/DialogProxyTools';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import type { QueuedEditRecord } from '@/sdk/proxy/OfflineStore';
import { type ClientResponse, messageOf } from '@/sdk/values';
import type * as wire from '@/sdk/wire';
import type { Briefcase } from './Briefcase';
import {
  editsOfSameRow,
  indexOf,
  isEditOfRow,
  recordToSend,
  replace,
  storedEditorOf,
  withError,
  withoutValues,
} from './queuedEdits';
import { invalidSession, isSessionOver, ServerSession } from './ServerSession';
import { captureOfflineSession } from './sessions';

const MAY_HAVE_ARRIVED =
  'This may have arrived. Synchronize again; if this message stays, remove it, or open and save it to send it again.';
const NOT_WRITABLE = 'The server no longer opens this form for writing.';

type Target = NonNullable<QueuedEditRecord['sentTo']>;

/**
 * Sends the waiting edits in order. Each that the server takes leaves the stored queue before the next begins; the
 * others stay, with their reasons. It fails, and sends no more, when an answer does not come or the storage fails.
 */
export async function processOutboundQueue(briefcase: Briefcase, request: DialogRequest) {
  const waiting = await briefcase.readQueue();
  if (waiting.length > 0) await captureOfflineSession(briefcase, request);
  for (const next of waiting) {
    const edits = await briefcase.readQueue();
    const edit = edits[indexOf(edits, next)];
    if (edit && !briefcase.isRetired) await new Delivery(briefcase, request, edit).run();
  }
}

/** The way of one edit to the server. */
class Delivery {
  constructor(
    private readonly briefcase: Briefcase,
    private readonly request: DialogRequest,
    private readonly edit: QueuedEditRecord,
  ) {}

  async run() {
    const { sentTo } = this.edit;
    this.briefcase.tell(`Synchronizing perform action(s) on ${recordToSend(this.edit).id}.`);
    if (!sentTo) return this.sendToNewForm();
    const fate = await this.fateOfWriteTo(sentTo);
    if (fate === 'taken') await this.finish();
    else if (fate === 'not taken') await this.sendTo(sentTo);
  }

  private async sendToNewForm() {
    const { breadCrumb, persistentId } = this.edit;
    const sessionId = this.request.sessionId();
    const formId = await DialogProxyTools.replayContext(...this.briefcase.remoteOf(this.request), breadCrumb, '');
    if (typeof formId !== 'string') return this.keep(formId?.message ?? '');
    const answer = await this.serverOf(sessionId).getDialog(formId);
    if (isSessionOver(answer)) throw invalidSession();
    if (answer.statusCode !== 200)
      throw new Error(`Unexpected result when getting dialog ${formId}: ${answer.statusCode}`);
    const form = answer.value as wire.Dialog;
    const target = form.children?.filter((child) => child.persistentId === persistentId).at(-1) ?? form;
    // A dialog in read mode would afterwards pass for one that has taken the edit.
    return target.viewMode === 'READ' ? this.keep(NOT_WRITABLE) : this.sendTo({ sessionId, dialogId: target.id });
  }

  private async sendTo(target: Target) {
    const refusedChunk = await this.sendChunks(target);
    if (refusedChunk) {
      // The earlier write may have reached the server only now.
      const fate = this.edit.sentTo ? await this.fateOfWriteTo(target) : 'not taken';
      if (fate === 'taken') await this.finish();
      else if (fate === 'not taken') await this.keep(messageOf(refusedChunk.value));
      return;
    }

    const createsSomething = !isEditOfRow(this.edit);
    if (createsSomething) await this.keep(MAY_HAVE_ARRIVED, target);
    const server = this.serverOf(target.sessionId);
    const answer = await server.put(`dialogs/${target.dialogId}/record`, recordToSend(this.edit));
    const { statusCode } = answer;
    if (statusCode === 200 || statusCode === 303) return this.finish();

    // A browser repeats a request whose connection broke, and the server refuses the second if it took the first.
    const fate = statusCode >= 400 && statusCode < 500 ? await this.fateOfWriteTo(target) : 'unknown';
    if (fate === 'taken') await this.finish();
    else if (fate === 'not taken' || !createsSomething) await this.keep(reasonOf(answer));
  }

  /** Gives the answer to a chunk that was refused. */
  private async sendChunks({ sessionId, dialogId }: Target) {
    const { largeProperties = [], propertyTimestamp } = this.edit;
    for (const name of largeProperties) {
      const chunks = await DialogProxyTools.readPropertyCommit(
        ...this.briefcase.owner,
        dialogId,
        name,
        propertyTimestamp,
      );
      this.briefcase.tell('Writing image for document comment');
      for (const chunk of chunks ?? []) {
        const answer = await this.serverOf(sessionId).put(`dialogs/${dialogId}/record/${name}`, chunk);
        const { statusCode, value } = answer;
        if (statusCode < 400) continue;
        Log.error(`Unexpected result when committing a large property: ${statusCode} ${JSON.stringify(value)}`);
        return answer;
      }
    }
    return undefined;
  }

  /** A form that was saved has ended or is in read mode. Any other stays in write mode as long as its session lasts. */
  private async fateOfWriteTo({ sessionId, dialogId }: Target): Promise<'taken' | 'not taken' | 'unknown'> {
    const server = this.serverOf(sessionId);
    const { statusCode, value } = await server.getDialog(dialogId);
    // A hotspot or a proxy answers 404 as well, to everything.
    if (statusCode === 404) return DialogProxyTools.isSessionModel((await server.get()).value) ? 'taken' : 'unknown';
    const dialog = statusCode === 200 ? (value as Partial<wire.Dialog> | null) : null;
    if (dialog?.viewMode === 'READ' || dialog?.dialogMode === 'DESTROYED') return 'taken';
    return dialog?.viewMode === 'WRITE' ? 'not taken' : 'unknown';
  }

  private async finish() {
    try {
      if (isEditOfRow(this.edit)) await this.writeIntoDownload();
    } catch (error) {
      // The server has the edit and the download lacks it, so going offline must download again.
      Log.warn(error);
      this.briefcase.state.visitAndSetOfflineCacheStatus(false);
    }
    const { briefcase, edit } = this;
    // Sent after this one, the earlier edits of its row that still wait would undo it.
    const waiting = await briefcase.readQueue();
    const overtaken = await editsOfSameRow(
      briefcase.owner,
      edit,
      waiting.slice(0, Math.max(indexOf(waiting, edit), 0)),
    );
    const names = [...recordToSend(edit).properties.map(({ name }) => name), ...(edit.largeProperties ?? [])];
    await briefcase.changeQueue((edits) => {
      for (const earlier of overtaken) replace(edits, earlier, withoutValues(earlier, names));
      replace(edits, edit);
    });
  }

  private async writeIntoDownload() {
    const { owner } = this.briefcase;
    const editor = await storedEditorOf(owner, this.edit);
    if (!editor) return;
    const entered = await DialogProxyTools.readEnteredRecord(...owner, this.edit);
    await DialogProxyTools.writeRecordEdit(...owner, editor.id, entered);
  }

  private keep(message: string, sentTo?: Target) {
    const kept = { ...withError(this.edit, message), sentTo };
    return this.briefcase.changeQueue((edits) => replace(edits, this.edit, kept));
  }

  private serverOf(sessionId: string) {
    return new ServerSession(this.request.baseUrl(), this.request.tenantId(), sessionId);
  }
}

function reasonOf({ statusCode, value }: ClientResponse) {
  const refusal = value as Partial<wire.DialogMessage> | null;
  if (statusCode >= 500 || refusal?.messageType !== 'ERROR') return '';
  const errors = refusal.children?.filter(({ messageType }) => messageType === 'ERROR') ?? [];
  return [refusal, ...errors].map((error) => `${messageOf(error)} `).join('');
}
