import type { KeyValueStorage } from '@/device/storage/types';

let storageApi: KeyValueStorage | undefined;
/** For each key that is being changed, the end of the change that was started last. These never fail. */
const changes = new Map<string, Promise<unknown>>();

/**
 * JSON values by key. Changes of one key land in the order in which they were started, and a read sees them all.
 * Without a backend it fails: to answer "nothing stored" would let the next save overwrite the user's data.
 */
export const storage = {
  async getJson<Value = unknown>(key: string): Promise<Value | null> {
    if (changes.has(key)) await changes.get(key);
    return JSON.parse((await backend().getItem(key)) ?? 'null');
  },

  async setJson(key: string, value: unknown) {
    const text = JSON.stringify(value ?? null);
    await inTurn(key, () => backend().setItem(key, text));
  },

  /** No other change of the key gets in between, also none from another tab of the browser. */
  async updateJson<Value>(key: string, change: (value: Value | null) => Value) {
    const update = (text: string | null) => JSON.stringify(change(JSON.parse(text ?? 'null')));
    await inTurn(key, async () => {
      const api = backend();
      if (api.updateItem) await api.updateItem(key, update);
      else await api.setItem(key, update(await api.getItem(key)));
    });
  },

  async removeItem(key: string) {
    await inTurn(key, () => backend().removeItem(key));
  },

  async getAllKeys() {
    return backend().getAllKeys();
  },

  /** Does what no two tabs of a browser may do at once. Gives nothing when another one is doing it. */
  async alone<Result>(name: string, work: () => Promise<Result>) {
    const api = backend();
    return api.alone ? api.alone(name, work) : work();
  },

  /** Asks the device to keep what is stored, also when space runs short. */
  async persist() {
    await backend().persist?.();
  },
};

export function setZuStorageApi(api: KeyValueStorage) {
  storageApi = api;
  changes.clear();
}

function backend() {
  if (!storageApi) throw new Error('The storage has no backend yet');
  return storageApi;
}

function inTurn(key: string, change: () => Promise<void>) {
  const result = changes.get(key)?.then(change) ?? change();
  const forget = () => changes.get(key) === end && changes.delete(key);
  const end: Promise<unknown> = result.then(forget, forget);
  changes.set(key, end);
  return result;
}
