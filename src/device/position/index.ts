import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { PermissionsAndroid, Platform } from 'react-native';
import { toLocation } from './toLocation';
import { positionMessages, type LocateOptions, type Location, type Position } from './types';

export const position: Position = {
  locate: async (options) => ((await isAllowed(options)) ? findInTime(options) : 'refused'),
};

async function isAllowed({ rationale }: LocateOptions) {
  if ((await getForegroundPermissionsAsync()).granted) return true;
  if (Platform.OS !== 'android') return (await requestForegroundPermissionsAsync()).granted;
  const answer = await PermissionsAndroid.request('android.permission.ACCESS_COARSE_LOCATION', rationale);
  return answer === 'granted';
}

/** The location service has no time-out of its own. */
const findInTime = ({ timeoutMillis, distanceFilter }: LocateOptions) =>
  new Promise<Location>((found, fail) => {
    const timer = setTimeout(() => fail(new Error(positionMessages.timedOut)), timeoutMillis);
    getCurrentPositionAsync({ accuracy: Accuracy.High, distanceInterval: distanceFilter })
      .finally(() => clearTimeout(timer))
      .then(
        (answer) => found(toLocation(answer)),
        (cause: unknown) => fail(new Error(positionMessages.unavailable, { cause })),
      );
  });
