import { reaction } from 'mobx';
import { constants, defaultPromiseHandler, FollowUpState, rootStore } from '@/core/zucore';
import { push } from '@/device/push';
import type { PushMessage } from '@/device/push/types';
import { storage } from '@/device/storage';
import { loggedInUser } from './loggedInUser';

const { APPLICATION_UI_ID, NOTIFICATION_ACTION } = constants.ui;
const LAUNCHING_NOTIFICATION = 'zumoba.launchingNotification';
const NOTIFIED_USER = 'zumoba.notifiedUser';

const channels = {
  newinsider: { id: 'newinsider', name: 'new insider channel' },
  update: { id: 'update', name: 'Joro Updates', description: 'Joro Notiication Updates Channel' },
};

/** Sets push up for the app's screen, and gives the way to stop listening. No failure of it keeps the app from starting. */
export function startPushNotifications() {
  void defaultPromiseHandler(rootStore.appRestoredPromise.then(() => push.createChannel(channels.update)));
  // Newer Android versions ask for the permission only once there is a channel.
  void defaultPromiseHandler(push.createChannel(channels.newinsider).then(checkPermission));
  return createNotificationListeners();
}

/** Acts on a message that comes while the app is not in front. */
export async function BackgroundMessageTask(message: PushMessage) {
  // The system has shown a notification message already.
  const shown = message.notification ? undefined : defaultPromiseHandler(show(message));
  await Promise.all([shown, storeBadge(message)]);
}

async function checkPermission() {
  await ((await push.hasPermission()) ? getToken() : requestPermission());
}

async function requestPermission() {
  if (await push.requestPermission()) await getToken();
}

async function getToken() {
  const { settingsStore } = rootStore;
  if (typeof settingsStore.FCMToken !== 'string') settingsStore.setFCMToken(await push.getToken());
}

function createNotificationListeners() {
  const stops = [
    push.onMessage(receiveInFront),
    push.onOpened((id) => isNewTap(id) && open()),
    reaction(loggedInUser, (user) => void (user && defaultPromiseHandler(dismissUnlessFor(user)))),
  ];
  const launchingId = push.getLaunchingId();
  if (launchingId !== undefined && isNewTap(launchingId)) void openUnlessRepeated(launchingId);
  return () => stops.forEach((stop) => stop());
}

/** The last session may have ended by itself, and the phone still lists what came for its user. */
async function dismissUnlessFor(user: string) {
  if (user === (await storage.getItem(NOTIFIED_USER))) return;
  await push.dismissAll();
  await storage.setItem(NOTIFIED_USER, user);
}

function receiveInFront(message: PushMessage) {
  const { notification, data } = message;
  if (notification || data.title || data.text) void defaultPromiseHandler(show(message));
  void defaultPromiseHandler(storeBadge(message));
}

const show = ({ messageId, data, notification }: PushMessage) =>
  push.show({
    id: messageId,
    title: notification?.title ?? data.title,
    body: notification?.body ?? data.text,
    data,
    channelId: channels.update.id,
  });

/** Completes when the badge is in the device's storage. */
async function storeBadge({ data: { badge } }: PushMessage) {
  if (!badge) return;
  await rootStore.appRestoredPromise;
  rootStore.settingsStore.setValue('badgeCount', badge, true);
  await rootStore.cacheStore.whenSaved();
}

/** The tap that started the app can be reported twice, and again whenever the root component mounts anew. */
const openedIds = new Set<string>();

function isNewTap(notificationId: string) {
  const isNew = !openedIds.has(notificationId);
  openedIds.add(notificationId);
  return isNew;
}

/** Where Android has ended the app and the user comes back to it, it is started as it was last time: with the old tap. */
async function openUnlessRepeated(launchingId: string) {
  if (launchingId === (await defaultPromiseHandler(storage.getItem(LAUNCHING_NOTIFICATION)))) return;
  open();
  await defaultPromiseHandler(storage.setItem(LAUNCHING_NOTIFICATION, launchingId));
}

function open() {
  if (rootStore.sessionStore.isLoggedIn()) launchNotifications();
  else launchNotificationsPostLogin();
}

const launchNotifications = () => rootStore.uiStore.setNotificationReceived(true);

const launchNotificationsPostLogin = () =>
  rootStore.uiStore.setValueForUIObject(APPLICATION_UI_ID, NOTIFICATION_ACTION, FollowUpState.PENDING, false);
