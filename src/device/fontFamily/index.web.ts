import type { FontFamily } from './types';

export const fontFamily: FontFamily = {
  // Left to itself, a browser falls back to a serif font. "System" is what unstyled text gets.
  withFallback: (name) => `${name}, System`,
  monospace: 'monospace',
};
