import { Linking } from 'react-native';
import { isSafeAddress, refusal } from './schemeOf';
import type { Addresses } from './types';

export const addresses: Addresses = {
  canOpen: async (address) => isSafeAddress(address) && Linking.canOpenURL(address),
  async open(address) {
    if (!isSafeAddress(address)) throw refusal();
    await Linking.openURL(address);
  },
};
