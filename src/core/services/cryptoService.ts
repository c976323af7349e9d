/*
 * Passes each request for `count` random bytes to the device module.
 */
import { random } from '@/device/random';

export const cryptoService = {
  getSecureRandom: (count: number) => random.bytes(count),
};
