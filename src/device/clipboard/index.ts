import { setStringAsync } from 'expo-clipboard';
import type { Clipboard } from './types';

/** The package serves the browser too. */
export const clipboard: Clipboard = {
  async setText(text) {
    await setStringAsync(text);
  },
};
