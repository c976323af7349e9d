import { pbkdf2Sync } from 'node:crypto';
import type { Hash } from '@/device/hash/types';

/** One round, so that a login costs a test no time. The number of rounds still changes the result. */
export const hash: Hash = {
  pbkdf2: async (password, salt, rounds) => pbkdf2Sync(`${rounds} ${password}`, salt, 1, 32, 'sha256'),
};
