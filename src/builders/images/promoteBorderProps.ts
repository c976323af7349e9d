import type { DimensionValue, ImageStyle, ViewStyle } from 'react-native';

/** A rounded border goes to a wrapper of the picture's size, which cuts the picture's corners off. */
export function promoteBorderProps(style: ImageStyle): { image: ImageStyle; wrapper?: ViewStyle } {
  const { borderWidth, borderColor, borderRadius, width, height, ...rest } = style;
  if (!borderWidth || !borderRadius) return { image: style };
  const inside = (length?: DimensionValue) =>
    typeof length === 'number' ? length - 2 * borderWidth : length && '100%';
  return {
    image: { ...rest, width: inside(width), height: inside(height) },
    wrapper: { borderWidth, borderColor, borderRadius, width, height, overflow: 'hidden' },
  };
}
