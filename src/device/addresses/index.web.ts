import { openWindow } from './openWindow';
import { isWebAddress, refusal, schemeOf } from './schemeOf';
import type { Addresses } from './types';

export const addresses: Addresses = {
  async open(address) {
    if (isWebAddress(address)) openWindow(address);
    // A window of their own would stay behind, empty.
    else if (isHandedOn(address)) handOn(address);
    else throw refusal();
  },
};

/** A page cannot ask what is installed. These are the schemes that every browser hands on to another program. */
const isHandedOn = (address: string) => ['mailto', 'tel', 'sms'].includes(schemeOf(address) ?? '');

/** The page stays, but the browser asks it as if it were left. */
function handOn(address: string) {
  const keepFromPage = (event: Event) => event.stopImmediatePropagation();
  addEventListener('beforeunload', keepFromPage, { capture: true });
  location.href = address;
  removeEventListener('beforeunload', keepFromPage, { capture: true });
}
