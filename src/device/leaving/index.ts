/*
 * Tells when the app goes to the background or becomes active, and keeps notes in the device's
 * storage. The note calls share one queue, so they take effect in the order they were made.
 */
import { AppState } from 'react-native';
import { storage } from '@/device/storage';
import type { Leaving } from './types';

let lastStep: Promise<unknown> = Promise.resolve();

/** A note that is being written when the user comes back must not outlast its removal. */
function inTurn<Result>(step: () => Promise<Result>) {
  const result = lastStep.then(step);
  // The caller still gets the failure; the queue goes on past it.
  lastStep = result.catch(() => {});
  return result;
}

export const leaving: Leaving = {
  watch(_isWorkUnsaved, leave, comeBack) {
    const subscription = AppState.addEventListener('change', (state) => {
      if (state === 'background') leave();
      else if (state === 'active') comeBack();
    });
    return () => subscription.remove();
  },
  note: (name, text) => inTurn(() => storage.setItem(name, text)),
  recall: (name) => inTurn(() => storage.getItem(name)),
  forget: (name) => inTurn(() => storage.removeItem(name)),
};
