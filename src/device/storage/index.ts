/*
 * Keeps the texts in the key-value store of expo-sqlite. The optional `updateItem`, `alone` and
 * `persist` are absent here, so callers must check for them.
 */
import Storage from 'expo-sqlite/kv-store';
import type { KeyValueStorage } from './types';

export const storage: KeyValueStorage = {
  getItem: (key) => Storage.getItemAsync(key),
  setItem: (key, value) => Storage.setItemAsync(key, value),
  removeItem: (key) => Storage.removeItem(key),
  getAllKeys: () => Storage.getAllKeysAsync(),
};
