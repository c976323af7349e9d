import '@test/app/strings';
import { constants } from '@/core/constants';
import { RootStore } from '@/core/stores/rootStore';
import { secureStorage } from '@/device/secureStorage';
import { storage } from '@/device/storage';
import { Brisvane, setZuStorageApi } from '@/sdk';
import { settle } from '@test/time/settle';

const { CACHE, USER_CREDS } = constants.storage;

/** A device on which the app has never run. Call it before each test, and after the last to end its session. */
export async function resetDevice() {
  await Brisvane.logout();
  await settle();
  setZuStorageApi(storage);
  await Promise.all([storage.removeItem(CACHE), secureStorage.remove(USER_CREDS)]);
}

/** The stores of one run of the app, restored from what the runs before it left on the device. */
export async function startStores() {
  await Brisvane.logout();
  await settle();
  const stores = new RootStore();
  await stores.appRestoredPromise;
  return stores;
}

export async function storedText() {
  await settle();
  return (await storage.getItem(CACHE)) ?? '';
}
