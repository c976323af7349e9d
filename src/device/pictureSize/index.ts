import { ImageManipulator } from 'expo-image-manipulator';
import { Image, Platform } from 'react-native';
import type { PictureSize } from './types';

export const pictureSize: PictureSize = {
  measure(uri, onSize, onFailure) {
    // Android's `getSize` asks for the encoded picture, which its loader gives only of files and web addresses.
    if (Platform.OS !== 'android' || !uri.startsWith('data:')) return Image.getSize(uri, onSize, onFailure);
    decode(uri).then(({ width, height }) => onSize(width, height), onFailure);
  },
};

const decode = async (uri: string) => ImageManipulator.manipulate(uri).renderAsync();
