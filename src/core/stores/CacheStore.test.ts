/*
 * Checks what becomes of the cache document when reads are slow or fail, its content is damaged, a
 * write fails or the tenant changes. Several tests put a document into the device's storage, start
 * the stores, and compare both what these hold and what is stored afterwards. The device is reset
 * before each test and the spies are restored after it, so a simulated failure does not reach the
 * next one.
 */
import { constants } from '@/core/constants';
import { storage } from '@/device/storage';
import { resetDevice, startStores, storedText } from '@test/app/storesOnDevice';
import { settle } from '@test/time/settle';
import { CacheData } from './cache/CacheData';
import { RootStore } from './rootStore';

const { CACHE, USER_CREDS } = constants.storage;
const earlierRun = { settings: { tenantId: 'acme', [USER_CREDS]: { userId: 'ann' } }, keyValuePairs: { old: 1 } };

beforeEach(resetDevice);
afterEach(() => jest.restoreAllMocks());

test('values set during the first read are kept, and nothing is written before it ends', async () => {
  let answer = (_text: string) => {};
  // Only the first read hangs until `answer` is called; later ones reach the device's storage.
  jest.spyOn(storage, 'getItem').mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
  const stores = new RootStore();
  stores.settingsStore.setValue('badgeCount', 4);
  stores.uiStore.setValueForUIObject('page', 'title', 'Early');
  stores.cacheStore.setValueForCacheType('other', 'early', 2);
  // Three changes are waiting by now. Writing them would destroy the earlier document, which has
  // not been merged yet.
  expect(await storedText()).toBe('');

  answer(JSON.stringify(earlierRun));
  await stores.appRestoredPromise;

  // The checks run twice: on the stores that merged the late answer, and on new ones that start
  // from what was written.
  for (const { settingsStore, sessionStore, uiStore, cacheStore } of [stores, await startStores()]) {
    expect(settingsStore.getSanitizedSettings()).toMatchObject({ tenantId: 'acme', badgeCount: 4 });
    expect(sessionStore.credentials.get('userId')).toBe('ann');
    expect(uiStore.getValueForUIObject('page', 'title')).toBe('Early');
    expect(cacheStore.cacheData.keyValuePairs).toEqual({ old: 1, early: 2 });
  }
});

const ann = { [USER_CREDS]: { userId: 'ann' } };

// Most rows damage one part, and only that part may be lost: with `tenantId: {}` the tenant is
// empty, but the user `ann` stays. The text that breaks off cannot be parsed, so nothing comes
// back from it. A row without `userId` expects no user.
test.each([
  { stored: { settings: { tenantId: 'acme' } }, tenantId: 'acme' },
  { stored: { settings: { tenantId: 'acme' }, keyValuePairs: null }, tenantId: 'acme' },
  { stored: '{"settings":{"ten', tenantId: '' },
  { stored: { settings: { tenantId: 'acme', ...ann }, settingsHistory: [null] }, tenantId: 'acme', userId: 'ann' },
  { stored: { settings: { tenantId: {}, ...ann } }, tenantId: '', userId: 'ann' },
  {
    stored: { settings: { tenantId: 'acme', ...ann, useDevelopmentServer: true, serverURL: {} } },
    tenantId: 'acme',
    userId: 'ann',
  },
  { stored: { settings: { tenantId: 'acme', [USER_CREDS]: { userId: 7 } } }, tenantId: 'acme' },
  { stored: { settings: ann, ui: { 'page\ntitle': '{' } }, tenantId: '', userId: 'ann' },
  { stored: { session: { appWindow: { workbenches: [null] } } }, tenantId: '' },
])('the document $stored restores what it can and is written again', async ({ stored, tenantId, userId }) => {
  await storage.setItem(CACHE, typeof stored === 'string' ? stored : JSON.stringify(stored));
  const { settingsStore, sessionStore, cacheStore } = await startStores();
  // Starting alone need not write anything. This change forces a write, and the check below shows
  // that valid JSON has replaced the damaged document.
  cacheStore.setValueForCacheType('other', 'key', 1);
  expect(settingsStore.tenantId).toBe(tenantId);
  expect(sessionStore.credentials.get('userId')).toBe(userId);
  expect(sessionStore.workbenches).toEqual([]);
  expect(JSON.parse(await storedText()).keyValuePairs).toEqual({ key: 1 });
});

describe('after a failed read', () => {
  // Starts while every read fails, then makes a change. Saving it tries another read first, which
  // fails too, so the change stays in memory. `settle` lets that attempt end before reading works
  // again.
  async function startUnreadable() {
    await storage.setItem(CACHE, JSON.stringify(earlierRun));
    const read = jest.spyOn(storage, 'getItem').mockRejectedValue(new Error('locked'));
    const stores = await startStores();
    stores.settingsStore.setValue('badgeCount', 4);
    await settle();
    read.mockRestore();
    return stores;
  }

  test('the document is not written over, and comes back once it can be read', async () => {
    const { settingsStore, cacheStore } = await startUnreadable();
    // The badge count is set in memory but missing here, which shows that nothing was written.
    expect(JSON.parse(await storedText())).toEqual(earlierRun);

    // This change sets off a new read, and that read succeeds. The stored document is merged with
    // the badge count held back so far and with this value.
    cacheStore.setValueForCacheType('other', 'late', 2);
    expect(JSON.parse(await storedText())).toMatchObject({
      settings: { ...earlierRun.settings, badgeCount: 4 },
      keyValuePairs: { old: 1, late: 2 },
    });
    expect(settingsStore.tenantId).toBe('acme');
  });

  test('a tenant named meanwhile stays, and the earlier one is remembered', async () => {
    const { settingsStore } = await startUnreadable();
    settingsStore.fromSanitizedSettings({ tenantId: 'borealis' });
    // The tenant named last stays the current one. The stored one goes into the history ahead of
    // it, credentials included, so a return to it remains possible.
    expect(JSON.parse(await storedText())).toMatchObject({
      settings: { tenantId: 'borealis' },
      settingsHistory: [earlierRun.settings, { tenantId: 'borealis' }],
    });
  });
});

test('a failed write does not stop later ones, and a burst of changes ends with the last', async () => {
  const { cacheStore } = await startStores();
  // Writes left from the start must end first, or one of them could take the rejection meant for
  // the burst.
  await settle();
  const write = jest.spyOn(storage, 'setItem').mockRejectedValueOnce(new Error('full'));
  for (let count = 1; count <= 50; count++) cacheStore.setValueForCacheType('other', 'count', count);
  expect(JSON.parse(await storedText()).keyValuePairs).toEqual({ count: 50 });
  // Fifty changes cost two writes: the one that fails, and one that carries the final count.
  expect(write).toHaveBeenCalledTimes(2);
});

test('a value for the session section is skipped while there is no session', async () => {
  const { cacheStore } = await startStores();
  // There is no section to add to, and a single value must not bring a session into being.
  cacheStore.setValueForCacheType('session', 'key', 1);
  expect(cacheStore.getCacheType('session')).toBeNull();
});

// 2,592,000,000 ms are 30 days. One millisecond less still brings the user back; the full span
// does not.
test.each([
  { age: 2_592_000_000 - 1, userId: 'ann' },
  { age: 2_592_000_000, userId: undefined },
])('a tenant last used $age ms ago comes back with the user $userId', ({ age, userId }) => {
  jest.useFakeTimers();
  const document = new CacheData();
  document.setSettings({ tenantId: 'a', [USER_CREDS]: { userId: 'ann', password: 'secret', savePassword: true } });
  // Changing to `b` moves `a` into the history. The later return gives only the tenant's name, so
  // the user can come from nowhere else.
  document.setSettings({ ...document.settings, tenantId: 'b' });
  // This moves the faked clock as well as the timers, so the age passes without waiting.
  jest.advanceTimersByTime(age);
  document.setSettings({ tenantId: 'a' });
  jest.useRealTimers();

  expect(document.settings[USER_CREDS]?.userId).toBe(userId);
  // Looks through the whole document, history included: the password must not be in it, even with
  // `savePassword` set.
  expect(JSON.stringify(document)).not.toContain('secret');
});
