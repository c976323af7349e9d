import { forEachAtOnce } from '@/sdk/offline/atOnce';
import { storage } from '@/sdk/storage';
import type * as wire from '@/sdk/wire';
import { Area, COMMITS, DOWNLOADED, type Owner, QUEUE_AND_SESSION, stagingUserOf } from './Area';

/** An entry may be half a megabyte, so not all are in memory at once. */
const ENTRIES_AT_ONCE = 8;

/** The keys of what was downloaded: none of an edit, the state or the offline session. */
export const retrieveFilteredKeys = (...owner: Owner) => new Area(...owner).keys(DOWNLOADED);

export const clearAllStoragekeys = (keys: readonly string[]) =>
  forEachAtOnce(ENTRIES_AT_ONCE, keys, (key) => storage.removeItem(key));

/** Moves what is staged under that name into the user's store. */
export async function updateAllFilteredKeys(userId: string, tenantId: string, stagingName: string) {
  const live = new Area(userId, tenantId);
  const staging = new Area(stagingUserOf(stagingName, userId), tenantId);
  await forEachAtOnce(ENTRIES_AT_ONCE, await staging.keys(DOWNLOADED), async (key) => {
    await storage.setJson(live.prefix + key.slice(staging.prefix.length), await storage.getJson(key));
    await storage.removeItem(key);
  });
}

/** Spares only the state. */
export async function clearAllStorageAt(...owner: Owner) {
  await clearAllStoragekeys(await new Area(...owner).keys(DOWNLOADED, COMMITS, QUEUE_AND_SESSION));
}

/** Removes the chunks that no queued edit names, of all time stamps or of those alone. */
export async function clearUnusedCommits(owner: Owner, timestamps?: readonly string[]) {
  const area = new Area(...owner);
  const queue = await area.read('outboundqueue', []);
  const used = new Set(queue?.records.map(({ propertyTimestamp }) => propertyTimestamp));
  const timestampOf = (key: string) => key.slice(area.prefix.length, key.indexOf('.', area.prefix.length));
  const isUnused = (timestamp: string) => !used.has(timestamp) && timestamps?.includes(timestamp) !== false;
  await clearAllStoragekeys((await area.keys(COMMITS)).filter((key) => isUnused(timestampOf(key))));
}

export const readAndUpdateExistingDialogRedirection = (
  userPart: string,
  tenantId: string,
  dialogId: string,
  actionKey: string,
  redirection: wire.DialogRedirection,
) => new Area(userPart, tenantId).write('redirection', [dialogId, actionKey], redirection);
