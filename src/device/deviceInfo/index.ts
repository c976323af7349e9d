/*
 * Answers questions about the device from Expo's modules, with the languages and the calendar read
 * anew at each call.
 */
import { applicationId } from 'expo-application';
import { getCalendars, getLocales } from 'expo-localization';
import { Platform } from 'react-native';
import { display } from './display';
import type { DeviceInfo } from './types';

export const deviceInfo: DeviceInfo = {
  os: Platform.OS === 'ios' ? 'ios' : 'android',
  applicationId: applicationId ?? '',
  preferredLanguages: () => getLocales().map((locale) => locale.languageTag),
  firstWeekday() {
    // Counts from 1 for Sunday, while the result counts from 0: Monday comes as 2 and leaves as 1.
    // Null has to be caught first, as subtracting would make it -1.
    const fromSunday = getCalendars()[0]?.firstWeekday;
    return fromSunday ? fromSunday - 1 : undefined;
  },
  ...display,
};
