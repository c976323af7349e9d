import { File, Paths } from 'expo-file-system';
import { Asset, requestPermissionsAsync } from 'expo-media-library';
import { PermissionsAndroid, Platform } from 'react-native';
import { decodeChunk } from '@/device/files/decodeChunk';
import type { PhotoAlbum } from './types';

const ANDROID_10 = 29;

export const photoAlbum: PhotoAlbum = {
  async add(name, data) {
    if (!(await mayAdd())) return false;
    const file = new File(Paths.cache, name);
    file.create({ overwrite: true });
    file.write(decodeChunk(data));
    await Asset.create(file.uri);
    return true;
  },
};

async function mayAdd() {
  // The package does not let iOS ask by itself: it refuses until the right to add has been requested.
  if (Platform.OS !== 'android') return (await requestPermissionsAsync(true)).granted;
  // Later versions need no permission for adding, and from 13 on they always refuse this one.
  if (Platform.Version > ANDROID_10) return true;
  const answer = await PermissionsAndroid.request('android.permission.WRITE_EXTERNAL_STORAGE', {
    title: 'Camera Roll Permission',
    message: 'We need access to your camera roll so you can save pictures to it.',
    buttonPositive: 'OK',
  });
  return answer === 'granted';
}
