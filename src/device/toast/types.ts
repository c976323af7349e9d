import type { ComponentType } from 'react';

export interface ToastOptions {
  duration: 'short' | 'long';
  position: 'top' | 'center' | 'bottom';
}

export interface Toast {
  show(text: string, options: ToastOptions): void;
  /** Draws the toasts. It stands last in the root component and in each window. */
  Host: ComponentType;
}

export const toastMillis = { short: 2000, long: 3500 };

/** Clear of the buttons at the foot of a page. */
export const toastBottomOffset = 80;
