import * as picker from 'expo-image-picker';
import { pictures } from '.';
import { cameraMessages } from './cameraMessages';

jest.unmock('.');
jest.mock('expo-image-picker');

const { launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } = jest.mocked(picker);
const limits = { maxWidth: 1000, maxHeight: 1000 };

test.each([
  { mimeType: 'image/png', expected: ['image/png', 'png of 1000 by 750'] },
  { mimeType: 'image/heic', expected: ['image/jpeg', 'jpeg of 1000 by 750'] },
  { mimeType: undefined, expected: undefined },
])('picking $mimeType gives $expected', async ({ mimeType, expected }) => {
  launchImageLibraryAsync.mockResolvedValue({ assets: mimeType ? [{ uri: 'file:///a', mimeType }] : null } as never);
  const picture = await pictures.pickFromLibrary(limits);
  expect(picture && [picture.type, atob(picture.data)]).toEqual(expected);
});

test('a camera that the user has refused stays shut, and says why', async () => {
  requestCameraPermissionsAsync.mockResolvedValue({ granted: false } as never);
  await expect(pictures.takePhoto(limits)).rejects.toThrow(cameraMessages.refused);
  expect(launchCameraAsync).not.toHaveBeenCalled();
});
