/*
 * Derives the key with the browser's Web Crypto, which counts in bits: the 256 asked for are 32
 * bytes.
 */
import type { Hash } from './types';

export const hash: Hash = {
  async pbkdf2(password, salt, iterations) {
    const { subtle } = crypto;
    const key = await subtle.importKey('raw', new TextEncoder().encode(password), 'PBKDF2', false, ['deriveBits']);
    const method = { name: 'PBKDF2', hash: 'SHA-256', salt: new Uint8Array(salt), iterations };
    return new Uint8Array(await subtle.deriveBits(method, key, 256));
  },
};
