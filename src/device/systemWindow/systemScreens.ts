import { observable, runInAction } from 'mobx';

/** A screen still slides away when its answer comes. */
const CLOSING_MILLIS = 600;

const open = observable.set<Promise<unknown>>([], { deep: false });

/** What an iPhone lays over the app: a picker, the share sheet, a sign-in. It refuses to open a window beneath them. */
export const systemScreens = {
  get areOpen() {
    return open.size > 0;
  },

  /** The screen is open until it answers. */
  async during<Answer>(answer: Promise<Answer>) {
    runInAction(() => open.add(answer));
    try {
      return await answer;
    } finally {
      setTimeout(() => runInAction(() => open.delete(answer)), CLOSING_MILLIS);
    }
  },

  /** A press has reached the app, so nothing lies over it, whatever has not been answered. */
  notePress: () => runInAction(() => open.clear()),
};
