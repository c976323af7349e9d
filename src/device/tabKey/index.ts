import type { TabKey } from './types';

/** A phone does not report this key. */
export const tabKey: TabKey = {
  watch: () => () => {},
};
