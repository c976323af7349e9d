import type { FontFamily } from './types';

export const fontFamily: FontFamily = {
  withFallback: (name) => name,
};
