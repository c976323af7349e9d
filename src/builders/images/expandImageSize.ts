import type { ImageStyle } from 'react-native';
import type { SizedImageStyle } from './PropertyImageProps';

/** The style with its `imageSize` as a width and a height. A part that is no number is left out. */
export function expandImageSize({ imageSize, ...style }: SizedImageStyle = {}): ImageStyle {
  if (!imageSize) return style;
  const [width, height = width] = String(imageSize)
    .split(',')
    .map((part) => parseInt(part, 10));
  return { ...style, ...(Number.isFinite(width) && { width }), ...(Number.isFinite(height) && { height }) };
}
