import { pause } from '@/device/basics';

const inPreparation = new Set<Promise<unknown>>();
const beingFetched = new Set<Promise<unknown>>();
/** How long a save waits for a phone's picker. One that has gone with the window beneath it never answers. */
const FETCHING_MILLIS = 60_000;
const LATE = 'The picture or file that you chose has not arrived yet. Try again once it shows, or to go on without it.';

/** A picture or a file takes a moment from being picked to being in its record. A save in that moment must wait. */
export const pickedContent = {
  prepare<Result>(work: Promise<Result>) {
    inPreparation.add(work);
    return work.finally(() => inPreparation.delete(work));
  },

  /** For what may still have to come from elsewhere, after its picker has closed. */
  fetch<Result>(work: Promise<Result>) {
    beingFetched.add(work);
    return work.finally(() => beingFetched.delete(work));
  },

  get isPending() {
    return inPreparation.size + beingFetched.size > 0;
  },

  /** Fails, once, when something has not come in time: to save without it must be the user's choice. */
  async whenReady() {
    if (beingFetched.size) {
      const end = await Promise.race([Promise.allSettled(beingFetched), pause(FETCHING_MILLIS)]);
      beingFetched.clear();
      // The error panel would offer the stack, as for a fault of the program.
      if (!end) throw Object.assign(new Error(LATE), { stack: undefined });
      // Those who asked for it begin to prepare it.
      await pause(0);
    }
    await Promise.allSettled(inPreparation);
    // Those who asked for the content go first.
    await pause(0);
  },
};
