/*
 * Finds the device's position once, after making sure that the user allows it. `isAllowed` comes
 * first and may show the caller's rationale; only then does `findInTime` ask the service, racing
 * it against a timer. A refusal is an ordinary answer, 'refused', while a time-out or a failing
 * service rejects with a message.
 */
import {
  Accuracy,
  getCurrentPositionAsync,
  getForegroundPermissionsAsync,
  requestForegroundPermissionsAsync,
} from 'expo-location';
import { alert } from '@/device/alert';
import { toLocation } from './toLocation';
import { positionMessages, type LocateOptions, type Location, type Position, type Rationale } from './types';

export const position: Position = {
  locate: async (options) => ((await isAllowed(options)) ? findInTime(options) : 'refused'),
};

/** On Android this asks for the exact position, without which a record may be a kilometre off. The user decides which. */
async function isAllowed({ rationale }: LocateOptions) {
  const { granted, status, canAskAgain } = await getForegroundPermissionsAsync();
  if (granted) return true;
  // Only a denial that can still be reversed brings up the rationale. With the status
  // 'undetermined' the request follows at once.
  const wasRefusedOnce = status === 'denied' && canAskAgain;
  if (wasRefusedOnce && rationale && !(await isConvinced(rationale))) return false;
  return (await requestForegroundPermissionsAsync()).granted;
}

async function isConvinced({ title, message, buttonPositive, buttonNegative }: Rationale) {
  let isYes = false;
  await alert.show(title, message, [
    { text: buttonNegative, style: 'cancel' },
    { text: buttonPositive, onPress: () => (isYes = true) },
  ]);
  // Stays false unless the positive button was pressed, and is read only after the alert has
  // ended.
  return isYes;
}

/** The location service has no time-out of its own. */
const findInTime = ({ timeoutMillis, distanceFilter }: LocateOptions) =>
  new Promise<Location>((found, fail) => {
    // The time starts after the questions about permission, so reading them uses none of it. An
    // answer that comes after the time-out changes nothing, as the promise is already settled.
    const timer = setTimeout(() => fail(new Error(positionMessages.timedOut)), timeoutMillis);
    getCurrentPositionAsync({ accuracy: Accuracy.High, distanceInterval: distanceFilter })
      .finally(() => clearTimeout(timer))
      .then(
        (answer) => found(toLocation(answer)),
        (cause: unknown) => fail(new Error(positionMessages.unavailable, { cause })),
      );
  });
