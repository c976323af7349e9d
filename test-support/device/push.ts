/*
 * Plays the push service in memory. The app's calls read and change `pushService`, while a test
 * sends messages and taps straight to the registered listeners.
 */
import type { Channel, LocalNotification, Push, PushMessage } from '@/device/push/types';

const newService = () => ({
  isAllowed: false,
  userAgrees: false,
  launchingId: undefined as string | undefined,
  channels: [] as Channel[],
  shown: [] as LocalNotification[],
});

/** The system's side: a test sets what it answers, and reads what it was given. */
export const pushService = newService();
/**
 * Writes into the same object, so imported references stay valid. Listeners remain registered.
 */
export const resetPushService = () => void Object.assign(pushService, newService());

const messageListeners = new Set<(message: PushMessage) => void>();
const tapListeners = new Set<(id: string) => void>();
export const deliverInFront = (message: PushMessage) => messageListeners.forEach((listener) => listener(message));
export const tapNotification = (id: string) => tapListeners.forEach((listener) => listener(id));

export const push: Push = {
  hasPermission: async () => pushService.isAllowed,
  // As on newer Android versions, nobody is asked before there is a channel.
  requestPermission: async () => (pushService.isAllowed = pushService.userAgrees && pushService.channels.length > 0),
  getToken: async () => 'token-of-this-phone',
  async createChannel(channel) {
    // The channel counts only a turn later, so a caller that asks for permission without awaiting
    // this gets `false`.
    await Promise.resolve();
    pushService.channels.push(channel);
  },
  show: async (notification) => void pushService.shown.push(notification),
  // Puts a new array in place, so a list that a test took earlier keeps its entries.
  dismissAll: async () => void (pushService.shown = []),
  onMessage: (listener) => listen(messageListeners, listener),
  setBackgroundTask() {},
  getLaunchingId: () => pushService.launchingId,
  onOpened: (listener) => listen(tapListeners, listener),
};

/**
 * A listener added twice is kept once, and either returned function removes it.
 */
function listen<Listener>(listeners: Set<Listener>, listener: Listener) {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}
