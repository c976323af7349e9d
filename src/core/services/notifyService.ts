/*
 * Shows texts as toasts; the entries differ only in duration and position.
 */
import { toast } from '@/device/toast';
import type { ToastOptions } from '@/device/toast/types';

/**
 * Takes duration and position first and returns the function that takes the text, so
 * `shown('long', 'top')` is a finished method that needs no `this`.
 */
const shown = (duration: ToastOptions['duration'], position: ToastOptions['position']) => (text: string) =>
  toast.show(text, { duration, position });

export const notifyService = {
  showError: shown('long', 'bottom'),

  // For documents and products that build on this; nothing here calls these.
  showAlert: shown('long', 'top'),
  showMessage: shown('long', 'bottom'),
  showHint: shown('short', 'center'),
  toastShortBottom: shown('short', 'bottom'),
  toastLongBottom: shown('long', 'bottom'),
  toastShortCenter: shown('short', 'center'),
  toastLongCenter: shown('long', 'center'),
  toastShortTop: shown('short', 'top'),
  toastLongTop: shown('long', 'top'),
};
