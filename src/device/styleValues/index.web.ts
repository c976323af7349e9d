/*
 * Hands everything back as it came, the same object included, unchecked.
 */
import type { StyleValues } from './types';

export const styleValues: StyleValues = {
  adapt: (style) => style,
  adaptCorners: (style) => style,
  adaptNumber: (value) => value,
  adaptTextSize: (value) => value,
};
