import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import {
  getPendingResultAsync,
  launchCameraAsync,
  launchImageLibraryAsync,
  requestCameraPermissionsAsync,
  type ImagePickerResult,
} from 'expo-image-picker';
import { AppState, Platform } from 'react-native';
import { pause } from '@/device/basics';
import { pickedContent } from '@/device/pickedContent';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import { cameraMessages } from './cameraMessages';
import { fitWithin } from './fitWithin';
import { defaultQuality, type PictureLimits, type Pictures } from './types';

export const pictures: Pictures = {
  async pickFromLibrary(limits) {
    await letMenuClose();
    return take(launchImageLibraryAsync(), limits);
  },
  async takePhoto(limits) {
    const { granted } = await requestCameraPermissionsAsync();
    if (!granted) throw new Error(cameraMessages.refused);
    await letMenuClose();
    return take(launchCameraAsync(), limits);
  },
};

/** An iPhone's picker closes before the picture has been fetched, perhaps from a cloud. */
const take = (launch: Promise<ImagePickerResult>, limits: PictureLimits) =>
  pickedContent.prepare(answerTo(launch).then((answer) => scale(answer, limits)));

const CLOSING_MILLIS = 200;

/** iOS puts a picker on the topmost window. If that is the menu it was chosen in, the picker goes with the menu. */
async function letMenuClose() {
  if (Platform.OS === 'ios') await pause(CLOSING_MILLIS);
}

const RETURN_MILLIS = 1000;

/**
 * Android may end the app's screen while the camera lies over it. The launch is then never answered; the picture waits
 * apart, from a moment after the user is back.
 */
function answerTo(launch: Promise<ImagePickerResult>) {
  let stopListening = () => {};
  const pending = new Promise<ImagePickerResult>((resolve, reject) => {
    const take = async () => {
      await pause(RETURN_MILLIS);
      const result = await getPendingResultAsync();
      if (result && 'code' in result) reject(new Error(result.message));
      else if (result) resolve(result);
    };
    const returns = AppState.addEventListener('change', (state) => {
      if (state === 'active') take().catch(reject);
    });
    stopListening = () => returns.remove();
  });
  return systemScreens.during(Promise.race([launch, pending]).finally(stopListening));
}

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
