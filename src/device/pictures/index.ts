import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerOptions,
  type ImagePickerResult,
} from 'expo-image-picker';
import { cameraMessages } from '../cameraMessages';
import { defaultQuality, type PictureLimits, type Pictures } from './types';

export const pictures: Pictures = {
  pickFromLibrary: async (limits) => toPicture(await launchImageLibraryAsync(optionsFor(limits))),
  async takePhoto(limits) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new Error(cameraMessages.refused);
    return toPicture(await launchCameraAsync(optionsFor(limits)));
  },
};

// The system's picker takes no largest size: on phones a picture keeps its own.
const optionsFor = ({ quality = defaultQuality }: PictureLimits): ImagePickerOptions => ({ quality, base64: true });

function toPicture({ assets }: ImagePickerResult) {
  const asset = assets?.[0];
  if (!asset) return undefined;
  if (!asset.base64) throw new Error('The picture could not be read.');
  // The picker's Base64 is a JPEG, whatever the file was.
  return { uri: asset.uri, data: asset.base64, type: 'image/jpeg' };
}
