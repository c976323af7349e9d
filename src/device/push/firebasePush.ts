import {
  getAPNSToken,
  getMessaging,
  getToken,
  onMessage,
  type RemoteMessage,
  setBackgroundMessageHandler,
} from '@react-native-firebase/messaging';
import * as Notifications from 'expo-notifications';
import { Platform } from 'react-native';
import { pause } from '@/device/basics';
import type { Push, PushMessage } from './types';

Notifications.setNotificationHandler({
  async handleNotification({ request: { trigger } }) {
    // An iPhone asks about the pushed notification too, of which the app shows a copy.
    const isOwn = !(trigger && 'type' in trigger && trigger.type === 'push');
    return { shouldShowBanner: isOwn, shouldShowList: isOwn, shouldPlaySound: isOwn, shouldSetBadge: false };
  },
});

/** The server's messages need a token of Firebase's own, also on iPhones. Showing and taps are Expo's. */
export const firebasePush: Push = {
  hasPermission: async () => (await Notifications.getPermissionsAsync()).granted,
  requestPermission: async () => (await Notifications.requestPermissionsAsync()).granted,

  async getToken() {
    if (Platform.OS === 'ios') await waitForApple();
    return getToken(getMessaging());
  },

  async createChannel({ id, name, description }) {
    if (Platform.OS !== 'android') return;
    const importance = Notifications.AndroidImportance.MAX;
    await Notifications.setNotificationChannelAsync(id, { name, description, importance });
  },

  async show({ id, title, body, data, channelId }) {
    await Notifications.scheduleNotificationAsync({
      identifier: id,
      content: { title, body, data, sound: 'default' },
      trigger: Platform.OS === 'android' ? { channelId } : null,
    });
  },

  dismissAll: Notifications.dismissAllNotificationsAsync,
  onMessage: (listener) => onMessage(getMessaging(), (message) => listener(toMessage(message))),
  setBackgroundTask: (task) => setBackgroundMessageHandler(getMessaging(), (message) => task(toMessage(message))),

  getLaunchingId: () => Notifications.getLastNotificationResponse()?.notification.request.identifier,

  onOpened(listener) {
    const subscription = Notifications.addNotificationResponseReceivedListener(({ notification }) =>
      listener(notification.request.identifier),
    );
    return () => subscription.remove();
  },
};

/** Firebase refuses its token until Apple has sent one, which takes a moment after the start. Gives up after 30 seconds. */
async function waitForApple() {
  for (let tries = 0; tries < 60 && !(await getAPNSToken(getMessaging())); tries++) await pause(500);
}

function toMessage({ messageId, data = {}, notification }: RemoteMessage): PushMessage {
  const texts = Object.entries(data).filter((entry): entry is [string, string] => typeof entry[1] === 'string');
  return { messageId, data: Object.fromEntries(texts), notification };
}
