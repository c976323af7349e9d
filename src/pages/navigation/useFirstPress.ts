import { useLayoutEffect } from 'react';
import { presses } from '@/device/strayPress/presses';
import type { Navigator } from './Navigator';

/**
 * The second half of a double press must not reach the page that the first half has led to: "Done" on a record's page may
 * lie over the button that approves another one in the list beneath. For use inside an observer.
 */
export function useFirstPress({ location }: Navigator) {
  useLayoutEffect(() => presses.noteWindowChange(), [location]);
}
