import type { Leaving } from './types';

/** A phone ends an app without asking it. */
export const leaving: Leaving = { askFirst: () => () => {} };
