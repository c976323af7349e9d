import { openWindow } from './openWindow';
import { isWebAddress, refusal, schemeOf } from './schemeOf';
import type { Addresses } from './types';

export const addresses: Addresses = {
  async open(address) {
    if (isWebAddress(address) || mayBeWebmail(address)) openWindow(address);
    // A window of their own would stay behind, empty.
    else if (isHandedOn(address)) handOn(address);
    else throw refusal();
  },
};

/**
 * The user's mail program may be a web page, which would take the app's place, and all entries with it. Browsers that
 * offer this close the window again when it is another program.
 */
const mayBeWebmail = (address: string) => schemeOf(address) === 'mailto' && 'registerProtocolHandler' in navigator;

/** A page cannot ask what is installed. These are the schemes that every browser hands on to another program. */
const isHandedOn = (address: string) => ['mailto', 'tel', 'sms'].includes(schemeOf(address) ?? '');

/** The page stays, but the browser asks it as if it were left. */
function handOn(address: string) {
  const keepFromPage = (event: Event) => event.stopImmediatePropagation();
  addEventListener('beforeunload', keepFromPage, { capture: true });
  location.href = address;
  removeEventListener('beforeunload', keepFromPage, { capture: true });
}
