/*
 * Tells whether a text style has all seven members of `Font`. Only presence counts, so a member
 * set to undefined passes.
 */
import type { TextStyle } from 'react-native';
import type { Font } from './buildFonts';

export const isWholeFont = (style: TextStyle): style is Font =>
  'color' in style &&
  'fontFamily' in style &&
  'fontSize' in style &&
  'fontStyle' in style &&
  'fontWeight' in style &&
  'textAlign' in style &&
  'textDecorationLine' in style;
