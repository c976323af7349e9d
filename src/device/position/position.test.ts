import * as service from 'expo-location';
import { PermissionsAndroid, Platform } from 'react-native';
import { position } from '.';
import { positionMessages } from './types';

jest.unmock('.');
jest.mock('expo-location');

const { getCurrentPositionAsync, getForegroundPermissionsAsync, requestForegroundPermissionsAsync } =
  jest.mocked(service);
const found = { coords: { latitude: 52.5, longitude: 13.4 }, timestamp: 1 } as service.LocationObject;
const permission = (granted: boolean) => ({ granted }) as service.LocationPermissionResponse;

test.each([
  { os: 'ios', had: true, agrees: false, isFound: true },
  { os: 'ios', had: false, agrees: true, isFound: true },
  { os: 'ios', had: false, agrees: false, isFound: false },
  { os: 'android', had: false, agrees: true, isFound: true },
  { os: 'android', had: false, agrees: false, isFound: false },
] as const)('$os, allowed before: $had, the user agrees: $agrees', async ({ os, had, agrees, isFound }) => {
  jest.replaceProperty(Platform, 'OS', os);
  getForegroundPermissionsAsync.mockResolvedValue(permission(had));
  requestForegroundPermissionsAsync.mockResolvedValue(permission(os === 'ios' && agrees));
  jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue(os === 'android' && agrees ? 'granted' : 'denied');
  getCurrentPositionAsync.mockResolvedValue(found);
  expect(await position.locate({ timeoutMillis: 1000 })).toEqual(
    isFound ? expect.objectContaining(found.coords) : 'refused',
  );
});

test.each([
  { answer: () => new Promise<never>(() => {}), message: positionMessages.timedOut },
  { answer: () => Promise.reject(new Error('Provider off')), message: positionMessages.unavailable },
])('a service that finds nothing: "$message"', async ({ answer, message }) => {
  getForegroundPermissionsAsync.mockResolvedValue(permission(true));
  getCurrentPositionAsync.mockImplementation(answer);
  await expect(position.locate({ timeoutMillis: 10 })).rejects.toThrow(message);
});
