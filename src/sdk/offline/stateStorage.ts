import { storage } from '@/sdk/storage';
import { SessionVisitor } from '@/sdk/visitors';
import type * as wire from '@/sdk/wire';
import { Download_Manager_Details_RECORD } from './canned';
import {
  type DialogDelegateState,
  emptyRecordSet,
  GenericDialogDelegateStateVisitor,
} from './visitors/GenericDialogDelegateStateVisitor';

export const DIALOG_DELEGATE_STATE_KEY_SUFFIX = 'RukDialogDelegate.delegatestate';
export const DIALOG_DELEGATE_STATE_KEY = '${userId}.${tenantId}.' + DIALOG_DELEGATE_STATE_KEY_SUFFIX;
export const OFFLINE_SESSION_KEY = '${userId}.${tenantId}.offlinesession';
export const LOGIN_ANSWER_KEY = '${tenantId}.${userId}.sessions';
/** True once the user has agreed to log in again because the server's session had ended. One for all users. */
export const RELOGIN_USER_AFFIRMATION_KEY = 'ReloginUserAffirmation';

export function createStorageKey(tenantId: string, userId: string, template: string) {
  return template.replace(/\$\{(tenantId|userId)\}/g, (_, name) => (name === 'userId' ? userId : tenantId));
}

export async function readDialogDelegateStateKeys(tenantId: string) {
  const ending = createStorageKey(tenantId, '', DIALOG_DELEGATE_STATE_KEY);
  return (await storage.getAllKeys()).filter((key) => key.endsWith(ending));
}

/** For a user who has never logged in, a briefcase that is online and empty. */
export async function readState(tenantId: string, userId: string) {
  const key = createStorageKey(tenantId, userId, DIALOG_DELEGATE_STATE_KEY);
  return emptyState(await storage.getJson<DialogDelegateState>(key));
}

/** Of a briefcase that is online and empty, but for what is `stored`. */
export const emptyState = (stored?: DialogDelegateState | null): DialogDelegateState => ({
  briefcase: Download_Manager_Details_RECORD.copyOfResponse(),
  selectedItemIds: [],
  editedRecords: { ...emptyRecordSet(), records: [] },
  offlineContentProperties: [],
  userId: null,
  selectedItems: emptyRecordSet(),
  mobileComments: emptyRecordSet(),
  ...stored,
});

export function writeState(tenantId: string, state: DialogDelegateState) {
  return storage.setJson(createStorageKey(tenantId, state.userId ?? '', DIALOG_DELEGATE_STATE_KEY), state);
}

/** Fails when there is none. */
export async function readOfflineSession(tenantId: string, userId: string) {
  return new SessionVisitor(
    await storage.getJson<wire.Session>(createStorageKey(tenantId, userId, OFFLINE_SESSION_KEY)),
  );
}

export function writeOfflineSession(tenantId: string, userId: string, session: SessionVisitor) {
  return storage.setJson(createStorageKey(tenantId, userId, OFFLINE_SESSION_KEY), session.enclosedJsonObject());
}

// For documents, products and those outside this folder.

export async function readDialogDelegateStateVisitor(tenantId: string, userId: string) {
  return new GenericDialogDelegateStateVisitor(await readState(tenantId, userId));
}

export const writeDialogDelegateState = (tenantId: string, state: GenericDialogDelegateStateVisitor) =>
  writeState(tenantId, state.enclosedJsonObject());
