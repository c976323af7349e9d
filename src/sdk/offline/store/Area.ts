import { nameApart } from '@/sdk/offline/dialogsWithin';
import type { OutboundQueue } from '@/sdk/offline/queuedEdits';
import { DIALOG_DELEGATE_STATE_KEY_SUFFIX as STATE } from '@/sdk/offline/stateStorage';
import { storage } from '@/sdk/storage';
import { Base64 } from '@/sdk/values';
import type * as wire from '@/sdk/wire';

/** Whose store is meant. The staging area of a download is the store of the user "copy." and the user's id. */
export type Owner = [userId: string, tenantId: string];

/** Whose store is meant, and the session on the server. */
export type Remote = [userId: string, baseUrl: string, tenantId: string, sessionId: string];

/** What stands before each kind in a key, and what is stored under it. */
interface Kinds {
  dialog: [names: [formId: string], value: wire.Dialog];
  record: [names: [dialogId: string], value: wire.DataRecord];
  records: [names: [dialogId: string], value: wire.RecordSet];
  redirection: [names: [dialogOrWorkbenchId: string, actionKey: string], value: wire.Redirection];
  values: [names: [dialogId: string, propertyName: string], value: unknown];
  content: [names: [...ContentName, sequence: number], value: wire.LargeProperty];
  commit: [names: [timestamp: string, propertyName: string, number: number], value: wire.WriteLargePropertyParameters];
  outboundqueue: [names: [], value: OutboundQueue];
}

export type ContentName = [dialogId: string, propertyName: string] | [contentId: string];

// Whole shapes, because the keys of the tenant "acme.test" begin like those of "acme".
export const DOWNLOADED = /^[^.]*\.(dialog|records?|[^.]*\.(redirection|values)|([^.]*\.)?\d+\.content)$/;
export const COMMITS = /^\d+\.[^.]*\.\d+\.commit$/;
export const QUEUE_AND_SESSION = /^(outboundqueue|offlinesession)$/;

/** The entries of one user of one tenant, or those of that user's running download. */
export class Area {
  readonly prefix: string;

  constructor(userPart: string, tenantId: string) {
    this.prefix = `${userPart}.${tenantId}.`;
  }

  keyOf<Kind extends keyof Kinds>(kind: Kind, names: Kinds[Kind][0]) {
    return this.prefix + [...names.map(withoutDots), kind].join('.');
  }

  read<Kind extends keyof Kinds>(kind: Kind, names: Kinds[Kind][0]) {
    return this.readKey(this.keyOf(kind, names)) as Promise<Kinds[Kind][1] | null>;
  }

  /** Earlier versions have stored some whose dialogs share a name. */
  async readForm(id: string) {
    const form = await this.read('dialog', [id]);
    if (form) nameApart(form);
    return form;
  }

  write<Kind extends keyof Kinds>(kind: Kind, names: Kinds[Kind][0], value: Kinds[Kind][1]) {
    return storage.setJson(this.keyOf(kind, names), value);
  }

  remove<Kind extends keyof Kinds>(kind: Kind, names: Kinds[Kind][0]) {
    return storage.removeItem(this.keyOf(kind, names));
  }

  /** Goes through every key of the device, so it is not for what a user waits on at each tap. */
  async keys(...shapes: RegExp[]) {
    const { prefix } = this;
    const rests = (await storage.getAllKeys()).flatMap((key) =>
      key.startsWith(prefix) ? key.slice(prefix.length) : [],
    );
    // A file of the tenant "acme.test" has the very shape of a picture of "acme". Its owner is known by a state.
    const others = rests.filter((rest) => rest.endsWith(`.${STATE}`)).map((rest) => rest.slice(0, -STATE.length));
    return rests
      .filter((rest) => shapes.some((shape) => shape.test(rest)) && !others.some((other) => rest.startsWith(other)))
      .map((rest) => prefix + rest);
  }

  /** The answers to all of a dialog's actions for one record. Goes through every key, too. */
  async answersFor(dialogId: string, recordId: string) {
    const beginning = `${this.prefix}${withoutDots(dialogId)}.`;
    const ending = `${actionKeyOf('', recordId)}.redirection`;
    const keys = (await this.keys(DOWNLOADED)).filter((key) => key.startsWith(beginning) && key.endsWith(ending));
    return Promise.all(keys.map((key) => this.readKey(key)));
  }

  protected readKey(key: string) {
    return storage.getJson(key);
  }
}

/** Reads each entry once. The ways to many queued edits begin alike. */
export class Snapshot extends Area {
  private readonly known = new Map<string, Promise<unknown>>();

  protected override readKey(key: string) {
    const entry = this.known.get(key) ?? super.readKey(key);
    this.known.set(key, entry);
    return entry;
  }
}

export const stagingUserOf = (stagingName: string, userId: string) =>
  stagingName ? `${stagingName}.${userId}` : userId;

/** Names an action's answer for one record. Without a record it names the action's first answer. */
export function actionKeyOf(actionId: string, recordId?: string) {
  if (!recordId) return actionId;
  return `${actionId}@${Base64.encodeUrlSafeString(String.fromCharCode(...new TextEncoder().encode(recordId)))}`;
}

const withoutDots = (name: string | number) => String(name).replaceAll('%', '%25').replaceAll('.', '%2E');
