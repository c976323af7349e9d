/*
 * Gives real random bytes from Node as a plain `Uint8Array`.
 */
import { randomBytes } from 'node:crypto';
import type { Random } from '@/device/random/types';

export const random: Random = {
  bytes: async (count) => new Uint8Array(randomBytes(count)),
};
