import { openWindow } from '@/device/addresses/openWindow';
import { isWebAddress, refusal } from '@/device/addresses/schemeOf';
import type { SignIn } from './types';

const returnPath = '/oauth';
/** Only pages of our own origin can speak on it. */
const channelName = 'incoming-links';

export const signIn: SignIn = {
  isReturnPage: location.pathname === returnPath,
  redirectAddress: () => location.origin + returnPath,
  openSignInTab: (address) => signIn.openTab(address),

  async openTab(address) {
    if (!isWebAddress(address)) throw refusal();
    openWindow(address);
  },

  onIncomingLink(listener) {
    const channel = new BroadcastChannel(channelName);
    channel.onmessage = ({ data }) => listener(String(data));
    return () => channel.close();
  },
};

if (signIn.isReturnPage) {
  new BroadcastChannel(channelName).postMessage(location.href);
  history.replaceState(null, '', returnPath);
  window.close();
}
