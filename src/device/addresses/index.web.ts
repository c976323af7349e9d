import { openWindow } from './openWindow';
import { isWebAddress, refusal, schemeOf } from './schemeOf';
import type { Addresses } from './types';

export const addresses: Addresses = {
  async open(address) {
    if (isWebAddress(address)) openWindow(address);
    // A window of their own would stay behind, empty.
    else if (isHandedOn(address)) location.href = address;
    else throw refusal();
  },
};

/** A page cannot ask what is installed. These are the schemes that every browser hands on to another program. */
const isHandedOn = (address: string) => ['mailto', 'tel', 'sms'].includes(schemeOf(address) ?? '');
