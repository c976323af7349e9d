import { rootStore, serviceFactory } from '@/core/zucore';

/** What a login tells the server about this device. With `offlineMode` the briefcase answers in its place. */
export function loginDeviceProps(offlineMode = false) {
  const { device } = serviceFactory;
  return { ...device.getDeviceProps(rootStore.uiStore, rootStore.settingsStore, device.deviceSize), offlineMode };
}
