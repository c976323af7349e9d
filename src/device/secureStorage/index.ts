/*
 * Keeps secrets in expo-secure-store. On iOS they can be read only while the device is unlocked,
 * and do not move to another.
 */
import { deleteItemAsync, getItemAsync, setItemAsync, WHEN_UNLOCKED_THIS_DEVICE_ONLY } from 'expo-secure-store';
import type { SecureStorage } from './types';

export const secureStorage: SecureStorage = {
  get: (key) => getItemAsync(key),
  set: (key, secret) => setItemAsync(key, secret, { keychainAccessible: WHEN_UNLOCKED_THIS_DEVICE_ONLY }),
  remove: (key) => deleteItemAsync(key),
};
