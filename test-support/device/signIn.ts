/*
 * Plays the browser side of a sign-in. Opening a tab only records the call, and the test itself
 * sends the link that comes back to the registered listeners.
 */
import type { SignIn, TabOptions, TabWatch } from '@/device/signIn/types';

const listeners = new Set<(address: string) => void>();

export const signIn = {
  isReturnPage: false,
  redirectAddress: () => 'zumoba://oauth',
  openSignInTab: jest.fn(async (_address: string, _options?: TabOptions, _watch?: TabWatch) => {}),
  openTab: jest.fn(async (_address: string) => {}),
  onIncomingLink(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
} satisfies SignIn;

export const sendIncomingLink = (address: string) => listeners.forEach((listener) => listener(address));
