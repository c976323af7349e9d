import Constants from 'expo-constants';
import { display } from './display';
import type { DeviceInfo } from './types';

export const deviceInfo: DeviceInfo = {
  os: 'web',
  // A site is not installed, so it goes by the identifier of the apps that are built with it.
  applicationId: Constants.expoConfig?.android?.package ?? '',
  preferredLanguages: () => [...navigator.languages],
  ...display,
};
