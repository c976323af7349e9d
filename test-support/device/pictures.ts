/*
 * Plays the photo library and the camera, and builds the pictures that a test lets them return.
 */
import type { Picture, Pictures } from '@/device/pictures/types';

/** The user cancels, unless a test says `mockResolvedValueOnce(pictureOf(…))` or `mockRejectedValueOnce(…)`. */
export const pictures = {
  pickFromLibrary: jest.fn<ReturnType<Pictures['pickFromLibrary']>, Parameters<Pictures['pickFromLibrary']>>(
    async () => undefined,
  ),
  takePhoto: jest.fn<ReturnType<Pictures['takePhoto']>, Parameters<Pictures['takePhoto']>>(async () => undefined),
} satisfies Pictures;

/**
 * `data` must be Base64 already: `pictureOf('AAAA')` gets the address
 * `data:image/jpeg;base64,AAAA`.
 */
export const pictureOf = (data: string, type = 'image/jpeg'): Picture => ({
  uri: `data:${type};base64,${data}`,
  data,
  type,
});
