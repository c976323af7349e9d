import type { IconFont } from './types';

/** The font is installed with the app. */
export const iconFont: IconFont = {
  load: async () => {},
};
