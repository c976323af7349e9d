/*
 * Keeps the current device size and tells listeners when the window changes. A resize replaces the
 * shared `deviceSize` at once but calls the listeners through `layoutHold`, so the getter can be
 * ahead of what they have heard.
 */
import { ui } from '@/core/constants';
import type { SettingsStore } from '@/core/stores/SettingsStore';
import type { UiStore } from '@/core/stores/UiStore';
import { deviceInfo } from '@/device/deviceInfo';
import { layoutHold } from '@/device/modalWindow/layoutHold';
import { buildDeviceSize, type DeviceSize } from './buildDeviceSize';

type DeviceListener = (size: DeviceSize) => void;

export interface DeviceService {
  readonly deviceSize: DeviceSize;
  buildDeviceSize: typeof buildDeviceSize;
  addDeviceListener(listener: DeviceListener): void;
  removeDeviceListener(listener: DeviceListener): void;
  /** What the login tells the server about this device. `size` counts only until the UI store holds one. */
  getDeviceProps(uiStore: UiStore, settingsStore: SettingsStore, size: DeviceSize): Record<string, string | number>;
}

/**
 * As a set, it calls a listener that was added twice only once, and one removal is enough.
 */
const listeners = new Set<DeviceListener>();
let deviceSize = buildDeviceSize(deviceInfo.windowSize());

deviceInfo.onWindowResize((window) => {
  deviceSize = buildDeviceSize(window);
  // `tellListeners` reads `deviceSize` when it runs, so a delayed call hands out the newest size,
  // not the one that caused it.
  layoutHold.whenFree(tellListeners);
});

function tellListeners() {
  for (const listener of listeners) listener(deviceSize);
}

export const deviceService: DeviceService = {
  get deviceSize() {
    return deviceSize;
  },
  buildDeviceSize,
  addDeviceListener: (listener) => void listeners.add(listener),
  removeDeviceListener: (listener) => void listeners.delete(listener),

  getDeviceProps(uiStore, { FCMToken }, size) {
    const stored = uiStore.getValueForUIObject(ui.APPLICATION_UI_ID, ui.DEVICE_PROPERTIES);
    // `stored` was read before this write, so the first call still answers from `size`. The store
    // gets a copy and does not share the caller's object.
    if (!stored) uiStore.setValueForUIObject(ui.APPLICATION_UI_ID, ui.DEVICE_PROPERTIES, { ...size }, false);
    const { type, screenHeight, screenWidth, platform, clientVersion, model } = stored ?? size;
    // Without a model or an `FCMToken`, the keys `DeviceModel` and `DeviceID` are left out, not
    // sent empty.
    return {
      FormFactor: type,
      DisplayHeight: screenHeight,
      DisplayWidth: screenWidth,
      platform,
      ClientVersion: clientVersion,
      ...(model && { DeviceModel: model }),
      GPSSupported: 'true',
      ...(FCMToken && { DeviceID: FCMToken }),
    };
  },
};
