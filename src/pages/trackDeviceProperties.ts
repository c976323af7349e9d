import { constants, rootStore, serviceFactory } from '@/core/zucore';

type DeviceSize = typeof serviceFactory.device.deviceSize;

const { APPLICATION_UI_ID, DEVICE_PROPERTIES } = constants.ui;

/** Keeps the device's description in the UI store, anew after each rotation. Gives the way to stop. */
export function trackDeviceProperties() {
  const { device } = serviceFactory;
  device.addDeviceListener(storeIfRotated);
  rootStore.uiStore.setValueForUIObject(APPLICATION_UI_ID, DEVICE_PROPERTIES, { ...device.deviceSize }, false);
  return () => device.removeDeviceListener(storeIfRotated);
}

function storeIfRotated(size: DeviceSize) {
  const { uiStore } = rootStore;
  const stored = uiStore.getValueForUIObject(APPLICATION_UI_ID, DEVICE_PROPERTIES);
  // A window that only gets lower, as beside a second app or above a keyboard, has not turned.
  const hasTurned = size.screenWidth !== stored?.screenWidth && size.orientation !== stored?.orientation;
  if (hasTurned) uiStore.setValueForUIObject(APPLICATION_UI_ID, DEVICE_PROPERTIES, size);
}
