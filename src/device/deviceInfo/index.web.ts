import Constants from 'expo-constants';
import { display } from './display';
import type { DeviceInfo } from './types';

/** Monday is 1, Sunday 7. */
type WeekInfo = { firstDay: number };

export const deviceInfo: DeviceInfo = {
  os: 'web',
  // A site is not installed, so it goes by the identifier of the apps that are built with it.
  applicationId: Constants.expoConfig?.android?.package ?? '',
  preferredLanguages: () => [...navigator.languages],
  firstWeekday() {
    const locale = new Intl.Locale(navigator.language) as { getWeekInfo?(): WeekInfo; weekInfo?: WeekInfo };
    const week = locale.getWeekInfo?.() ?? locale.weekInfo;
    return week && week.firstDay % 7;
  },
  ...display,
};
