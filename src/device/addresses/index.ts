import { Linking } from 'react-native';
import { onceInFront } from '@/device/onceInFront';
import { isSafeAddress, refusal } from './schemeOf';
import type { Addresses } from './types';

export const addresses: Addresses = {
  async open(address) {
    if (!isSafeAddress(address)) throw refusal();
    await new Promise<void>(onceInFront);
    // Asked beforehand, a phone denies the schemes that the app's manifest does not list. Only trying tells.
    await Linking.openURL(address).catch(() => Promise.reject(refusal()));
  },
};
