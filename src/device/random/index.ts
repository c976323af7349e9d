/*
 * Fills a new array of `count` bytes through expo-crypto.
 */
import { getRandomValues } from 'expo-crypto';
import type { Random } from './types';

export const random: Random = {
  bytes: async (count) => getRandomValues(new Uint8Array(count)),
};
