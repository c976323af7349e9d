/*
 * Turns a window size into the record that describes this device: orientation, size class,
 * platform and client version. Nothing is kept between calls, so a turned or resized window needs
 * a new call.
 */
import { devices } from '@/core/constants';
import { clientVersion } from '@/core/manifest/clientVersion';
import { deviceInfo } from '@/device/deviceInfo';
import type { WindowSize } from '@/device/deviceInfo/types';

export interface DeviceSize {
  screenWidth: number;
  screenHeight: number;
  orientation: 'LANDSCAPE' | 'PORTRAIT';
  type: 'small' | 'medium' | 'large';
  platform: 'ios-react' | 'android-react';
  model?: 'ipad';
  clientVersion: string;
}

export function buildDeviceSize({ width, height }: WindowSize): DeviceSize {
  const isLandscape = width > height;
  // Only the height decides the size class, with limits per orientation: 800 x 1280 is portrait
  // and gives `TABLET_MEDIUM`, as 1024 <= 1280 < 1366. A square window counts as portrait.
  const [medium, large] = isLandscape ? [560, 720] : [1024, 1366];
  const type = height < medium ? devices.PHONE : height < large ? devices.TABLET_MEDIUM : devices.TABLET_LARGE;
  const isIos = deviceInfo.os === 'ios';
  return {
    screenWidth: width,
    screenHeight: height,
    orientation: isLandscape ? devices.ORIENTATION_LANDSCAPE : devices.ORIENTATION_PORTRAIT,
    type,
    platform: isIos ? devices.PLATFORM_IOS_REACT : devices.PLATFORM_ANDROID_REACT,
    ...(isIos && type !== devices.PHONE && { model: 'ipad' }),
    clientVersion: clientVersion.get(),
  };
}
