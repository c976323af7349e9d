import { forEachAtOnce } from '@/sdk/offline/atOnce';
import type { OfflineUpkeep } from '@/sdk/proxy/OfflineStore';
import { storage } from '@/sdk/storage';
import { Area, COMMITS, DOWNLOADED, QUEUE_AND_SESSION, stagingUserOf } from './Area';

/** An entry may be half a megabyte, so not all are in memory at once. */
const ENTRIES_AT_ONCE = 8;

export const upkeep: OfflineUpkeep = {
  retrieveFilteredKeys: (...owner) => new Area(...owner).keys(DOWNLOADED),

  clearAllStoragekeys: removeAll,

  async updateAllFilteredKeys(userId, tenantId, stagingName) {
    const live = new Area(userId, tenantId);
    const staging = new Area(stagingUserOf(stagingName, userId), tenantId);
    await forEachAtOnce(ENTRIES_AT_ONCE, await staging.keys(DOWNLOADED), async (key) => {
      await storage.setJson(live.prefix + key.slice(staging.prefix.length), await storage.getJson(key));
      await storage.removeItem(key);
    });
  },

  async clearAllStorageAt(...owner) {
    await removeAll(await new Area(...owner).keys(DOWNLOADED, COMMITS, QUEUE_AND_SESSION));
  },

  async clearUnusedCommits(...owner) {
    const area = new Area(...owner);
    const queue = await area.read('outboundqueue', []);
    const used = new Set(queue?.records.map(({ propertyTimestamp }) => propertyTimestamp));
    const timestampOf = (key: string) => key.slice(area.prefix.length, key.indexOf('.', area.prefix.length));
    await removeAll((await area.keys(COMMITS)).filter((key) => !used.has(timestampOf(key))));
  },

  readAndUpdateExistingDialogRedirection: (userPart, tenantId, dialogId, actionKey, redirection) =>
    new Area(userPart, tenantId).write('redirection', [dialogId, actionKey], redirection),
};

function removeAll(keys: readonly string[]) {
  return forEachAtOnce(ENTRIES_AT_ONCE, keys, (key) => storage.removeItem(key));
}
