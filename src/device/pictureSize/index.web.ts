/*
 * Hands the measuring straight to `Image.getSize`, "data:" addresses included.
 */
import { Image } from 'react-native';
import type { PictureSize } from './types';

export const pictureSize: PictureSize = {
  measure: (uri, onSize, onFailure) => Image.getSize(uri, onSize, onFailure),
};
