import { addEventListener, createURL } from 'expo-linking';
import { openAuthSessionAsync, openBrowserAsync } from 'expo-web-browser';
import { AppState, Platform } from 'react-native';
import { isWebAddress, refusal } from '@/device/addresses/schemeOf';
import { systemScreens } from '@/device/systemWindow/systemScreens';
import type { SignIn, TabOptions, TabWatch } from './types';

const listeners = new Set<(address: string) => void>();
const look = { enableBarCollapsing: true, showTitle: true, enableDefaultShareMenuItem: false };

export const signIn: SignIn = {
  isReturnPage: false,
  redirectAddress: () => createURL('oauth'),

  async openSignInTab(address, options, watch) {
    const wayBack = await open(address, options);
    if (wayBack) for (const listener of listeners) listener(wayBack);
    else if (watch && !watch.signal.aborted) watchTab(watch);
  },

  async openTab(address, options) {
    await open(address, options);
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

/**
 * On iOS only a sign-in session has the identity provider's cookies, which the logout page needs to end them. It is
 * also the one that gets the way back, which elsewhere reaches the app as a link.
 */
async function open(address: string, options?: TabOptions) {
  if (!isWebAddress(address)) throw refusal();
  const result =
    Platform.OS === 'ios'
      ? await systemScreens.during(openAuthSessionAsync(address, signIn.redirectAddress(), options))
      : await openBrowserAsync(address, { ...look, ...options });
  return result.type === 'success' ? result.url : undefined;
}

/** An iOS session answers when it has ended. Android answers at once, and then tells only that the app is in front again. */
function watchTab({ onLeft, signal }: TabWatch) {
  if (Platform.OS === 'ios') return onLeft();
  const subscription = AppState.addEventListener('change', (state) => state === 'active' && onLeft());
  signal.addEventListener('abort', () => subscription.remove());
}
