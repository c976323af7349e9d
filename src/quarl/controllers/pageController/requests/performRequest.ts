import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogAnswer } from '@/core/stores/dialogs/DialogStore';
import { followAnswer } from '@/quarl/controllers/pageController/actions/followAnswer';
import { whileBusy } from './whileBusy';

/** Sends a request from a page that is not busy, and follows its answer. Completes with whether both were done. */
export async function performRequest(
  page: DialogPageProps,
  request: () => Promise<DialogAnswer>,
  onFailure: (err: unknown) => void,
) {
  const loadingText = serviceFactory.lang.loadingStatus.processingRequest;
  try {
    const isDone = await whileBusy(page, { loadingText }, async () => {
      await followAnswer(await request(), page);
      return true;
    });
    return isDone ?? false;
  } catch (err) {
    onFailure(err);
    return false;
  }
}
