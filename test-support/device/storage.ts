/*
 * Keeps values in a map in memory, shared by all importers; an absent key reads as `null`.
 */
import type { KeyValueStorage } from '@/device/storage/types';

const values = new Map<string, string>();

export const storage: KeyValueStorage = {
  getItem: async (key) => values.get(key) ?? null,
  setItem: async (key, value) => void values.set(key, value),
  removeItem: async (key) => void values.delete(key),
  getAllKeys: async () => [...values.keys()],
};
