import { addEventListener, createURL } from 'expo-linking';
import { openAuthSessionAsync, openBrowserAsync } from 'expo-web-browser';
import { Platform } from 'react-native';
import { isWebAddress, refusal } from '@/device/addresses/schemeOf';
import type { SignIn } from './types';

const listeners = new Set<(address: string) => void>();
const look = { enableBarCollapsing: true, showTitle: true, enableDefaultShareMenuItem: false };

export const signIn: SignIn = {
  isReturnPage: false,
  redirectAddress: () => createURL('oauth'),

  async openSignInTab(address, options) {
    if (Platform.OS !== 'ios') return signIn.openTab(address, options);
    if (!isWebAddress(address)) throw refusal();
    // iOS gives the way back to the session that asked, not to the app as a link.
    const result = await openAuthSessionAsync(address, signIn.redirectAddress(), options);
    if (result.type === 'success') for (const listener of listeners) listener(result.url);
  },

  async openTab(address, options) {
    if (!isWebAddress(address)) throw refusal();
    await openBrowserAsync(address, { ...look, ...options });
  },

  onIncomingLink(listener) {
    const subscription = addEventListener('url', ({ url }) => listener(url));
    listeners.add(listener);
    return () => {
      subscription.remove();
      listeners.delete(listener);
    };
  },
};
