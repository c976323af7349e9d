/*
 * Keeps secrets in a map in memory; a key without one reads as `null`.
 */
import type { SecureStorage } from '@/device/secureStorage/types';

const secrets = new Map<string, string>();

export const secureStorage: SecureStorage = {
  get: async (key) => secrets.get(key) ?? null,
  set: async (key, secret) => void secrets.set(key, secret),
  remove: async (key) => void secrets.delete(key),
};
