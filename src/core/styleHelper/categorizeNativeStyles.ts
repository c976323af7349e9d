import type { TextStyle, ViewStyle } from 'react-native';
import { splitStyle } from './splitStyle';

/** Splits a style into what belongs on a text and what belongs on the view around it. */
export const categorizeNativeStyles = (style?: object | null): { text: TextStyle; container: ViewStyle } =>
  splitStyle(style, textNames);

const textNames = new Set<keyof TextStyle>([
  'color',
  'fontFamily',
  'fontSize',
  'fontStyle',
  'fontVariant',
  'fontWeight',
  'includeFontPadding',
  'letterSpacing',
  'lineHeight',
  'textAlign',
  'textAlignVertical',
  'textDecorationColor',
  'textDecorationLine',
  'textDecorationStyle',
  'textShadowColor',
  'textShadowOffset',
  'textShadowRadius',
  'textTransform',
  'writingDirection',
]);
