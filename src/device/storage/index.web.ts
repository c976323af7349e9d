import { createStore, del, get, keys, set, update } from 'idb-keyval';
import type { KeyValueStorage } from './types';

const store = createStore('zumoba-storage', 'values');
/** Whoever clears the browser's data to make room loses what waits to be sent. */
const NO_ROOM =
  "The browser has no room left. Delete photos or files from this device, and try again. Do not clear the browser's data: it holds your unsent entries.";

export const storage: KeyValueStorage = {
  getItem: async (key) => (await get<string>(key, store)) ?? null,
  setItem: async (key, value) => set(key, value, store).catch(explain),
  removeItem: async (key) => del(key, store),
  getAllKeys: async () => keys<string>(store),
  updateItem: async (key, change) => update<string>(key, (value) => change(value ?? null), store).catch(explain),
  // A tab that waits could do so for ever, because a device may put the other one to sleep.
  alone: (name, work) =>
    navigator.locks?.request(`zumoba-${name}`, { ifAvailable: true }, async (lock) => (lock ? work() : undefined)) ??
    work(),
  persist: async () => navigator.storage?.persist(),
};

/** A browser may give this failure no text. Until there is room not even a "Sync" can begin. */
function explain(failure: unknown): never {
  if (failure instanceof DOMException && failure.name === 'QuotaExceededError')
    throw new Error(NO_ROOM, { cause: failure });
  throw failure;
}
