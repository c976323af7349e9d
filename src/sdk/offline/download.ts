import { Log } from '@/sdk/logging/Log';
import { clockIn, toDateTimeText } from '@/sdk/models/values/dateTexts';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { commonFetchClient } from '@/sdk/proxy/proxyTools';
import { redirect, refuse, sessionOf } from './answers';
import { atOnce } from './atOnce';
import type { Briefcase } from './Briefcase';
import { constructExitOfflineModeNullRedirection } from './builders';
import { Crawl, STAGING_NAME } from './Crawl';
import { valueOf } from './ServerSession';
import { captureOfflineSession, readWorkbenches } from './sessions';
import { readOfflineSession, writeOfflineSession } from './stateStorage';
import { type Owner, stagingUserOf } from './store/Area';
import { intializeGoOfflineProcess } from './store/captures';
import { clearAllStorageAt, clearAllStoragekeys, retrieveFilteredKeys, updateAllFilteredKeys } from './store/upkeep';
import { emptyRecordSet } from './visitors/GenericDialogDelegateStateVisitor';

/** The page controller knows this text, and opens the form for the password. */
export const NO_PASSWORD = 'Please create an offline password in settings to be able to switch to offline mode.';

const oneDownloadAtATime = atOnce(1);

export async function performDownloadSelectedItemsRequest(briefcase: Briefcase, request: DialogRequest) {
  if (!briefcase.state.loginHash) return refuse(NO_PASSWORD);
  await download(briefcase, request);
  return redirect(constructExitOfflineModeNullRedirection(...sessionOf(request)));
}

/**
 * Replaces the user's store when all has been captured. A cancelled one fails with a redirection at once, though its
 * last requests may hang on a dead line: the next begins when they have ended.
 */
export const download = (briefcase: Briefcase, request: DialogRequest) =>
  new Promise<void>((complete, fail) => {
    oneDownloadAtATime(() => replaceDownloads(briefcase, request, fail)).then(complete, fail);
  });

async function replaceDownloads(briefcase: Briefcase, request: DialogRequest, release: (outcome: unknown) => void) {
  const remote = briefcase.remoteOf(request);
  await captureOfflineSession(briefcase, request);
  valueOf(await intializeGoOfflineProcess(...remote, 'goOffline'));
  // A download that was killed has left its entries.
  await clearStaging(briefcase);
  const workbenches = await readWorkbenches(briefcase);
  const crawl = new Crawl(briefcase, remote, release);
  briefcase.savedSinceCrawl.clear();
  try {
    briefcase.crawl = crawl;
    await crawl.run(workbenches).finally(() => (briefcase.crawl = undefined));
    await promote(briefcase, crawl);
  } finally {
    await intializeGoOfflineProcess(...remote, 'goOnline');
    await clearStaging(briefcase).catch(Log.warn);
  }
}

/** Once the crawl has ended a cancel changes nothing: it would empty the store that is being replaced. */
export async function cancelOfflineCrawlingProcess(briefcase: Briefcase | undefined, request: DialogRequest) {
  const outcome = constructExitOfflineModeNullRedirection(...sessionOf(request));
  const crawl = briefcase?.crawl;
  if (crawl) {
    crawl.cancel(outcome);
    briefcase.tell('Cancelling the Offline Crawling');
    await clearStaging(briefcase);
    briefcase.tell('Completed Cancelling the Offline Crawling');
    crawl.release(outcome);
  }
  return redirect(outcome);
}

/** With the selection and the queued edits. Keeps the password and the mode: whoever is offline can still log in. */
export function clearDownloads(briefcase: Briefcase) {
  const { userId, tenantId } = briefcase;
  return oneDownloadAtATime(async () => {
    await clearStaging(briefcase);
    await forgetDownloads(briefcase).catch(async () => {
      // A full storage takes nothing until there is room, not even the word that the download has gone.
      await removeDownloaded(userId, tenantId);
      await forgetDownloads(briefcase);
    });
    const session = briefcase.isOnline ? undefined : await readOfflineSession(tenantId, userId);
    await clearAllStorageAt(userId, tenantId);
    if (session) await writeOfflineSession(tenantId, userId, session);
  });
}

/** The queue is stored together with the state. */
function forgetDownloads(briefcase: Briefcase) {
  const { state, status } = briefcase;
  state.mobileComments = emptyRecordSet();
  state.selectedItemIds = [];
  state.selectedItems = emptyRecordSet();
  state.hasOfflineCache = false;
  state.selectedItemsDownloadStatus = {};
  status.visitAndSetDownloadDate(null);
  status.visitAndSetDownloads(false);
  return briefcase.changeQueue(() => []);
}

/** Until the last entry has moved the state says that nothing is downloaded, so half a store is never taken along. */
async function promote(briefcase: Briefcase, { begunAt, itemIds, foundItemIds, recordsWithOfflineInfo }: Crawl) {
  const { state, status, owner } = briefcase;
  state.hasOfflineCache = false;
  status.visitAndSetDownloads(false);
  state.selectedItemsDownloadStatus = {};
  await briefcase.saveState();

  await removeDownloaded(...owner);
  await updateAllFilteredKeys(...owner, STAGING_NAME);

  // The user may have picked more in the meantime.
  state.hasOfflineCache = state.selectedItemIds.every((id) => itemIds.includes(id));
  const { clockAhead = 0 } = commonFetchClient();
  const times = [begunAt, new Date()];
  const timesOfServer = times.map((time) => clockIn(state.timeZone, new Date(Number(time) + clockAhead)));
  state.downloadTimes = [...times, ...timesOfServer].map(toDateTimeText);
  status.visitAndSetDownloadDate(new Date());
  status.visitAndSetDownloads(true);
  // The user may have gone on working while it was under way.
  state.savedSinceDownload = [...briefcase.savedSinceCrawl];
  state.sentSinceDownload = [];
  state.selectedItemsDownloadStatus = Object.fromEntries(Array.from(foundItemIds, (id) => [id, true]));
  state.selectedRecordsWithOfflineInfo = recordsWithOfflineInfo;
  await briefcase.saveState();
}

const clearStaging = ({ userId, tenantId }: Briefcase) =>
  removeDownloaded(stagingUserOf(STAGING_NAME, userId), tenantId);

/** Touches no edit. */
async function removeDownloaded(...owner: Owner) {
  await clearAllStoragekeys(await retrieveFilteredKeys(...owner));
}
