/*
 * Encrypts each secret with AES-GCM and keeps it in IndexedDB, in the same store as the one key
 * they share. Reading and saving both get that key from `cipherKey`, which stores one on first
 * use.
 */
import { createStore, del, get, set, update } from 'idb-keyval';
import type { SecureStorage } from './types';

interface Sealed {
  iv: Uint8Array<ArrayBuffer>;
  data: ArrayBuffer;
}

const store = createStore('zumoba-secrets', 'values');

/** Secrets are encrypted with a key that the browser uses for us and never hands out. */
export const secureStorage: SecureStorage = {
  async get(key) {
    const sealed = await get<Sealed>(placeOf(key), store);
    if (!sealed) return null;
    const bytes = await crypto.subtle.decrypt({ name: 'AES-GCM', iv: sealed.iv }, await cipherKey(), sealed.data);
    return new TextDecoder().decode(bytes);
  },

  async set(key, secret) {
    const cipher = await cipherKey();
    // AES-GCM must not meet the same iv twice under one key, so each save draws a new one and
    // stores it for `get`.
    const iv = crypto.getRandomValues(new Uint8Array(12));
    const data = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, cipher, new TextEncoder().encode(secret));
    await set(placeOf(key), { iv, data } satisfies Sealed, store);
  },

  remove: async (key) => del(placeOf(key), store),
};

/**
 * The prefix keeps a secret named "key" from overwriting the cipher key, which lies under that
 * name.
 */
const placeOf = (key: string) => `secret:${key}`;

async function cipherKey() {
  if (!isSecureContext) throw new Error('Passwords can only be saved on a site that is served over https');
  // Made before the transaction, whose callback cannot wait, and dropped if a key is already
  // stored. The `false` forbids exporting it.
  let key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, ['encrypt', 'decrypt']);
  // One transaction, so that two tabs agree on the key.
  await update<CryptoKey>('key', (stored) => (key = stored ?? key), store);
  return key;
}
