import type { KeyValueStorage } from '@/device/storage/types';

let storageApi: KeyValueStorage | undefined;

/** JSON values by key. Without a backend it fails: to answer "nothing stored" would let the next save overwrite the user's data. */
export const storage = {
  async getJson<Value = unknown>(key: string): Promise<Value | null> {
    return JSON.parse((await backend().getItem(key)) ?? 'null');
  },

  async setJson(key: string, value: unknown) {
    await backend().setItem(key, JSON.stringify(value ?? null));
  },

  async getAllKeys() {
    return backend().getAllKeys();
  },
};

export function setZuStorageApi(api: KeyValueStorage) {
  storageApi = api;
}

function backend() {
  if (!storageApi) throw new Error('The storage has no backend yet');
  return storageApi;
}
