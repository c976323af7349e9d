import { openWindow } from '@/device/addresses/openWindow';
import { isWebAddress, refusal } from '@/device/addresses/schemeOf';
import type { SignIn, TabWatch } from './types';

const returnPath = '/oauth';
/** Only pages of our own origin can speak on it. */
const channelName = 'incoming-links';
const WATCH_MILLIS = 500;

export const signIn: SignIn = {
  isReturnPage: location.pathname === returnPath,
  redirectAddress: () => location.origin + returnPath,

  async openSignInTab(address, _options, watch) {
    const tab = open(address);
    if (watch) watchTab(tab, watch);
  },

  async openTab(address) {
    open(address);
  },

  onIncomingLink(listener) {
    const channel = new BroadcastChannel(channelName);
    channel.onmessage = ({ data }) => listener(String(data));
    return () => channel.close();
  },
};

function open(address: string) {
  if (!isWebAddress(address)) throw refusal();
  return openWindow(address);
}

/** A page that shields itself from its opener counts as closed from the start, so the user must be back here too. */
function watchTab(tab: Window, { onLeft, signal }: TabWatch) {
  const timer = setInterval(() => tab.closed && document.hasFocus() && onLeft(), WATCH_MILLIS);
  signal.addEventListener('abort', () => clearInterval(timer));
}

if (signIn.isReturnPage) {
  new BroadcastChannel(channelName).postMessage(location.href);
  history.replaceState(null, '', returnPath);
  window.close();
}
