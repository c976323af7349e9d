/*
 * Passes a font's name through unchanged and names the platform's monospaced font.
 */
import { Platform } from 'react-native';
import type { FontFamily } from './types';

export const fontFamily: FontFamily = {
  withFallback: (name) => name,
  monospace: Platform.OS === 'ios' ? 'Menlo' : 'monospace',
};
