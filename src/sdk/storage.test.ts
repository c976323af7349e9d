import { setZuStorageApi, storage } from './storage';

test('fails until it has a backend, then keeps values as JSON', async () => {
  await expect(storage.getJson('a')).rejects.toThrow('no backend');

  const texts = new Map<string, string>();
  setZuStorageApi({
    getItem: async (key) => texts.get(key) ?? null,
    setItem: async (key, text) => void texts.set(key, text),
    removeItem: async (key) => void texts.delete(key),
    getAllKeys: async () => [...texts.keys()],
  });
  await storage.setJson('a', { count: 0 });
  expect([await storage.getJson('a'), await storage.getJson('b')]).toEqual([{ count: 0 }, null]);
});
