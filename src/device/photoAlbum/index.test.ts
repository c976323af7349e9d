/*
 * Checks when a picture is added to the album, and what the user is asked first. Each row sets a
 * system, its version and the user's answer. The mocked file keeps the written bytes under its
 * address, so the test can look up what `Asset.create` was given.
 */
import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { PermissionsAndroid, Platform } from 'react-native';
import type { PhotoAlbum } from './types';

/**
 * Jest lets a hoisted mock factory use an outer variable only if its name begins with "mock".
 */
const mockWritten = new Map<string, number[]>();
jest.mock('expo-media-library', () => ({ Asset: { create: jest.fn() }, requestPermissionsAsync: jest.fn() }));
jest.mock('expo-file-system', () => ({
  Paths: { cache: 'caches' },
  File: jest.fn((folder: string, name: string) => ({
    uri: `${folder}/${name}`,
    create() {},
    write: (bytes: Uint8Array) => mockWritten.set(`${folder}/${name}`, [...bytes]),
  })),
}));
const { photoAlbum } = jest.requireActual<{ photoAlbum: PhotoAlbum }>('./index');

afterEach(() => jest.clearAllMocks());

// On Android 30 the picture is added even though `allows` is false, because no question is asked.
test.each([
  { os: 'android', version: 29, allows: true, asked: ['storage'], isAdded: true },
  { os: 'android', version: 29, allows: false, asked: ['storage'], isAdded: false },
  { os: 'android', version: 30, allows: false, asked: [], isAdded: true },
  { os: 'ios', version: 18, allows: true, asked: ['adding'], isAdded: true },
  { os: 'ios', version: 18, allows: false, asked: ['adding'], isAdded: false },
] as const)('$os $version, the user allows it: $allows', async ({ os, version, allows, asked, isAdded }) => {
  const questions: string[] = [];
  mockWritten.clear();
  jest.replaceProperty(Platform, 'OS', os);
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  jest.spyOn(PermissionsAndroid, 'request').mockImplementation(async () => {
    questions.push('storage');
    return allows ? 'granted' : 'denied';
  });
  (requestPermissionsAsync as jest.Mock).mockImplementation(async (isWriteOnly) => {
    // Tells a request for adding alone from one for the whole library.
    questions.push(isWriteOnly ? 'adding' : 'everything');
    return { granted: allows };
  });

  expect(await photoAlbum.add('a.png', 'AQID')).toBe(isAdded);
  expect(questions).toEqual(asked);
  // "AQID" is Base64 for the bytes 1, 2, 3. An address that was never written would give undefined
  // here.
  const added = jest.mocked(Asset.create).mock.calls.map(([uri]) => mockWritten.get(uri));
  expect(added).toEqual(isAdded ? [[1, 2, 3]] : []);
});
