import { pause } from '@/device/basics';

const inPreparation = new Set<Promise<unknown>>();

/** A picture or a file takes a moment from being picked to being in its record. A save in that moment must wait. */
export const pickedContent = {
  prepare<Result>(work: Promise<Result>) {
    inPreparation.add(work);
    return work.finally(() => inPreparation.delete(work));
  },

  get isPending() {
    return inPreparation.size > 0;
  },

  async whenReady() {
    await Promise.allSettled(inPreparation);
    // Those who asked for the content go first.
    await pause(0);
  },
};
