import { pause } from '@/device/basics';

const underWay = new Set<Promise<unknown>>();
/** A phone's picker that has gone with the window beneath it never answers, nor may a cloud that has lost its line. */
const LONGEST_WAIT_MILLIS = 60_000;
const LATE = 'The picture or file that you chose has not arrived yet. Try again once it shows, or to go on without it.';
const UNREADABLE =
  'The picture or file that you chose could not be read. Choose it again, or try again to go on without it.';

/** A picture or a file takes a moment from being picked to being in its record. A save in that moment must wait. */
export const pickedContent = {
  /** Also for what has yet to come from elsewhere, after its picker has closed. */
  prepare<Result>(work: Promise<Result>) {
    underWay.add(work);
    return work.finally(() => underWay.delete(work));
  },

  get isPending() {
    return underWay.size > 0;
  },

  /** The form in which it was chosen has gone. The next one must not wait for it. */
  forget() {
    underWay.clear();
  },

  /** Fails, once, when something has not come, or not in time: to save without it must be the user's choice. */
  whenReady: () =>
    new Promise<void>((resolve, reject) => {
      // The error panel would offer the stack, as for a fault of the program.
      const fail = (message: string) => reject(Object.assign(new Error(message), { stack: undefined }));
      const timer = setTimeout(() => {
        underWay.clear();
        fail(LATE);
      }, LONGEST_WAIT_MILLIS);
      void allReady()
        .then(resolve, () => fail(UNREADABLE))
        .finally(() => clearTimeout(timer));
    }),
};

async function allReady() {
  while (underWay.size) {
    await Promise.all(underWay);
    // Those who asked for the content go first. They may have more to prepare.
    await pause(0);
  }
}
