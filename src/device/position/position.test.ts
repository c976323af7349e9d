/*
 * Tests `position.locate` with the location service mocked. The first table follows the way
 * through earlier permission, rationale and request to a position or a refusal; the second has
 * permission granted and lets the service itself fail.
 */
import * as service from 'expo-location';
import { Alert } from 'react-native';
import { position } from '.';
import { positionMessages } from './types';

jest.unmock('.');
jest.mock('expo-location');

const { getCurrentPositionAsync, getForegroundPermissionsAsync, requestForegroundPermissionsAsync } =
  jest.mocked(service);
/**
 * The fraction of a millisecond must be gone from the answer, which is expected to end in 901.
 */
const found = { coords: { latitude: 52.5, longitude: 13.4 }, timestamp: 1712345678901.4 } as service.LocationObject;
beforeEach(() => jest.clearAllMocks());

const rationale = {
  title: 'Your position',
  message: 'It goes into the record',
  buttonPositive: 'Ok',
  buttonNegative: 'Cancel',
};

// `reads` is the button pressed in the rationale; without it, no alert may appear. In the last row
// the system would have agreed, so 'refused' shows that Cancel alone settles the matter.
test.each([
  { before: { granted: true }, outcome: 'found' },
  { before: { status: 'undetermined', canAskAgain: true }, agrees: true, outcome: 'found' },
  { before: { status: 'undetermined', canAskAgain: true }, agrees: false, outcome: 'refused' },
  { before: { status: 'denied', canAskAgain: false }, agrees: false, outcome: 'refused' },
  { before: { status: 'denied', canAskAgain: true }, reads: 'Ok', agrees: true, outcome: 'found' },
  { before: { status: 'denied', canAskAgain: true }, reads: 'Cancel', agrees: true, outcome: 'refused' },
])('allowed before: $before; the position is $outcome', async ({ before, reads, agrees, outcome }) => {
  // Presses the named button as soon as the alert is shown. Without a name none is found, and
  // nothing is pressed.
  const show = jest.spyOn(Alert, 'alert').mockImplementation((_title, _message, buttons) => {
    buttons?.find(({ text }) => text === reads)?.onPress?.();
  });
  // `before` is spread last, so that its `granted: true` outweighs the default.
  getForegroundPermissionsAsync.mockResolvedValue({ granted: false, ...before } as never);
  requestForegroundPermissionsAsync.mockResolvedValue({ granted: agrees } as never);
  getCurrentPositionAsync.mockResolvedValue(found);
  const answer = await position.locate({ timeoutMillis: 1000, rationale });
  expect(answer).toEqual(
    outcome === 'found' ? expect.objectContaining({ ...found.coords, timestamp: 1712345678901 }) : 'refused',
  );
  expect(show).toHaveBeenCalledTimes(reads ? 1 : 0);
});

// The first service never answers, so the limit of 10 ms ends the wait. The second fails by
// itself, and its 'Provider off' must give way to the message for the user.
test.each([
  { answer: () => new Promise<never>(() => {}), message: positionMessages.timedOut },
  { answer: () => Promise.reject(new Error('Provider off')), message: positionMessages.unavailable },
])('a service that finds nothing: "$message"', async ({ answer, message }) => {
  getForegroundPermissionsAsync.mockResolvedValue({ granted: true } as never);
  getCurrentPositionAsync.mockImplementation(answer);
  await expect(position.locate({ timeoutMillis: 10 })).rejects.toThrow(message);
});
