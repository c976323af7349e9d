/*
 * Tests picking and photographing through `pictures` with the picker library mocked, so that each
 * test decides how and when a launch is answered. They cover the resulting format, a save that
 * waits for a slow picture, a refused camera, and a photo that arrives only as a pending result.
 * The tests that depend on waiting use fake timers and return to real ones at their end.
 */
import * as picker from 'expo-image-picker';
import { AppState } from 'react-native';
import { pickedContent } from '@/device/pickedContent';
import { pictures } from '.';
import { cameraMessages } from './cameraMessages';

// Asks for the real module even where a mock is registered for it.
jest.unmock('.');
jest.mock('expo-image-picker');

const { getPendingResultAsync, launchCameraAsync, launchImageLibraryAsync, requestCameraPermissionsAsync } =
  jest.mocked(picker);
const limits = { maxWidth: 1000, maxHeight: 1000 };

// HEIC becomes JPEG, as does whatever is not PNG. The row without a type answers with `assets:
// null`, as a cancelled picker does.
test.each([
  { mimeType: 'image/png', expected: ['image/png', 'png of 1000 by 750'] },
  { mimeType: 'image/heic', expected: ['image/jpeg', 'jpeg of 1000 by 750'] },
  { mimeType: undefined, expected: undefined },
])('picking $mimeType gives $expected', async ({ mimeType, expected }) => {
  launchImageLibraryAsync.mockResolvedValue({ assets: mimeType ? [{ uri: 'file:///a', mimeType }] : null } as never);
  const picture = await pictures.pickFromLibrary(limits);
  expect(picture && [picture.type, atob(picture.data)]).toEqual(expected);
});

// The save starts at 1 s, and the checks come at 16 s and 76 s. A picture that takes 20 s is read
// before the save goes on. At 70 s the save has already been rejected, yet the picture is still
// read. Without a time the launch is never answered.
test.each([
  { millis: 20_000, outcome: ['read', 'saved'] },
  { millis: 70_000, outcome: ['told', 'read'] },
  { millis: undefined, outcome: ['told'] },
])('a picture that is fetched for $millis ms after its picker has closed ends as $outcome', async (row) => {
  jest.useFakeTimers();
  const picked = { assets: [{ uri: 'file:///a' }] } as never;
  const launch = new Promise<never>((answer) => row.millis && setTimeout(answer, row.millis, picked));
  launchImageLibraryAsync.mockReturnValue(launch);
  const events: string[] = [];
  void pictures.pickFromLibrary(limits).then(() => events.push('read'));
  // Any pause before the launch is over by now, so the picture is being prepared and the save has
  // something to wait for.
  await jest.advanceTimersByTimeAsync(1000);
  const save = () =>
    pickedContent.whenReady().then(
      () => events.push('saved'),
      () => events.push('told'),
    );
  void save();
  await jest.advanceTimersByTimeAsync(15_000);
  expect(events).toEqual([]);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(events).toEqual(row.outcome);
  // A picture that never came may hold up one save, but not the next, which must succeed without
  // any time passing.
  void save();
  await jest.advanceTimersByTimeAsync(0);
  expect(events.at(-1)).toBe('saved');
  jest.useRealTimers();
});

test('a camera that the user has refused stays shut, and says why', async () => {
  requestCameraPermissionsAsync.mockResolvedValue({ granted: false } as never);
  await expect(pictures.takePhoto(limits)).rejects.toThrow(cameraMessages.refused);
  expect(launchCameraAsync).not.toHaveBeenCalled();
});

test('a photo whose answer went astray with the screen is fetched when the user is back', async () => {
  jest.useFakeTimers();
  const remove = jest.fn();
  // Keeps the listener within reach, so that `becomes` can play the changes of the app's state.
  const listen = jest.spyOn(AppState, 'addEventListener').mockReturnValue({ remove });
  const becomes = (state: 'background' | 'active') => listen.mock.lastCall![1](state);
  requestCameraPermissionsAsync.mockResolvedValue({ granted: true } as never);
  launchCameraAsync.mockReturnValue(new Promise(() => {}));
  // The first return is one from the lock screen, to the camera that is still open.
  getPendingResultAsync.mockResolvedValueOnce(null).mockResolvedValue({ assets: [{ uri: 'file:///a' }] } as never);
  const photo = pictures.takePhoto(limits);
  await jest.advanceTimersByTimeAsync(1000);
  // Each 'active' leads to a question for the pending result after 1000 ms. The first answer is
  // null and leaves the photo open; the second settles it.
  for (const state of ['background', 'active', 'background', 'active'] as const) {
    becomes(state);
    await jest.advanceTimersByTimeAsync(1000);
  }
  expect(await photo).toMatchObject({ type: 'image/jpeg' });
  // The launch itself never settles, so this shows that the pending result alone is enough to end
  // the listening.
  expect(remove).toHaveBeenCalledTimes(1);
  jest.useRealTimers();
});
