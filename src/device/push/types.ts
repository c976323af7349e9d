export interface PushMessage {
  messageId?: string;
  data: Partial<Record<string, string>>;
  /** Only of a notification message, which the system shows by itself while the app is not in front. */
  notification?: { title?: string; body?: string };
}

export interface LocalNotification {
  id?: string;
  title?: string;
  body?: string;
  data: PushMessage['data'];
  channelId: string;
}

/** Android sorts an app's notifications into these. All of ours have the highest importance. */
export interface Channel {
  id: string;
  name: string;
  description?: string;
}

type Unsubscribe = () => void;

/** Where nothing can be pushed, nothing is allowed, asked or shown. */
export interface Push {
  hasPermission(): Promise<boolean>;
  requestPermission(): Promise<boolean>;
  getToken(): Promise<string | undefined>;
  createChannel(channel: Channel): Promise<void>;
  /** With the default sound. */
  show(notification: LocalNotification): Promise<void>;
  /** Takes all away that the system still lists, whoever has shown it. */
  dismissAll(): Promise<void>;
  /** The messages that come while the app is in front. */
  onMessage(listener: (message: PushMessage) => void): Unsubscribe;
  /** For all others. The system may start the app's code for it without any screen, and end it with the task. */
  setBackgroundTask(task: (message: PushMessage) => Promise<void>): void;
  /** The id of the notification whose tap started the app. `onOpened` may report the same tap. */
  getLaunchingId(): string | undefined;
  onOpened(listener: (notificationId: string) => void): Unsubscribe;
}
