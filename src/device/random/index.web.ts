/*
 * The browser's own generator fills the array; more than 65,536 bytes are refused.
 */
import type { Random } from './types';

export const random: Random = {
  bytes: async (count) => crypto.getRandomValues(new Uint8Array(count)),
};
