/*
 * Answers each call of `Push` without effect: permission is false, the token undefined, and
 * unsubscribing does nothing.
 */
import type { Push } from './types';

export const noPush: Push = {
  hasPermission: async () => false,
  requestPermission: async () => false,
  getToken: async () => undefined,
  createChannel: async () => {},
  show: async () => {},
  dismissAll: async () => {},
  onMessage: () => () => {},
  setBackgroundTask() {},
  getLaunchingId: () => undefined,
  onOpened: () => () => {},
};
