import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerResult,
} from 'expo-image-picker';
import { cameraMessages } from './cameraMessages';
import { fitWithin } from './fitWithin';
import { defaultQuality, type PictureLimits, type Pictures } from './types';

export const pictures: Pictures = {
  pickFromLibrary: async (limits) => scale(await launchImageLibraryAsync(), limits),
  async takePhoto(limits) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new Error(cameraMessages.refused);
    return scale(await launchCameraAsync(), limits);
  },
};

async function scale({ assets }: ImagePickerResult, limits: PictureLimits) {
  const asset = assets?.[0];
  if (!asset) return undefined;
  const original = await ImageManipulator.manipulate(asset.uri).renderAsync();
  const scaled = await ImageManipulator.manipulate(original).resize(fitWithin(original, limits)).renderAsync();
  const format = asset.mimeType === 'image/png' ? SaveFormat.PNG : SaveFormat.JPEG;
  const { uri, base64 } = await scaled.saveAsync({ format, base64: true, compress: limits.quality ?? defaultQuality });
  if (!base64) throw new Error('The picture could not be read.');
  return { uri, data: base64, type: `image/${format}` };
}
