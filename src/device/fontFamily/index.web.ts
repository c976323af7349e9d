import type { FontFamily } from './types';

export const fontFamily: FontFamily = {
  // Left to itself, a browser falls back to a serif font.
  withFallback: (name) => `${name}, system-ui, sans-serif`,
};
