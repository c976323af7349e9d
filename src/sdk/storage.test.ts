import { settle } from '@test/time/settle';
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

test('changes of one key land in their order, also after one that was slow and failed', async () => {
  const texts = new Map<string, string>();
  setZuStorageApi({
    getItem: async (key) => texts.get(key) ?? null,
    async setItem(key, text) {
      if (text !== '3') await settle();
      if (text === '1') throw new Error('Full');
      texts.set(key, text);
    },
    removeItem: async (key) => void texts.delete(key),
    getAllKeys: async () => [...texts.keys()],
  });
  const changes = Promise.allSettled([1, 2, 3].map((value) => storage.setJson('a', value)));
  expect(await storage.getJson('a')).toBe(3);
  expect((await changes).map(({ status }) => status)).toEqual(['rejected', 'fulfilled', 'fulfilled']);
  await Promise.all([storage.setJson('a', 4), storage.removeItem('a')]);
  expect(await storage.getAllKeys()).toEqual([]);
});
