import type { Touches } from './types';

/** A phone reports to the responder, whatever becomes of the views inside it. */
export const touches: Touches = { follow: () => () => {} };
