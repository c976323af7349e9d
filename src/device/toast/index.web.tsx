/*
 * Shows one toast at a time as an element in the page's body. `show` removes the one before, and a
 * toast goes when it is clicked or its time is up, so `Host` draws nothing.
 */
import { element } from '@/device/browser/element';
import { type Toast, toastBottomOffset, toastMillis } from './types';

let shown: HTMLElement | undefined;

/** Toasts stand outside the app's own tree, so that they also show over a modal. */
export const toast: Toast = {
  show(text, { duration, position }) {
    const next = element('div', `${style};${places[position]}`, text);
    next.role = 'status';
    next.onclick = () => next.remove();
    shown?.remove();
    shown = document.body.appendChild(next);
    // The timer holds its own element, so an earlier toast's timer cannot remove a later toast.
    // Removing one that is already gone does nothing.
    setTimeout(() => next.remove(), toastMillis[duration]);
  },
  Host: () => null,
};

const places = { top: 'top:64px', center: 'top:50%', bottom: `bottom:${toastBottomOffset}px` };

const style =
  'position:fixed;z-index:10000;left:50%;translate:-50%;box-sizing:border-box;width:max-content;max-width:min(86vw,520px);' +
  'padding:12px 18px;border-radius:10px;background:#26303a;color:white;font:15px/1.4 system-ui,sans-serif;' +
  'white-space:pre-wrap;overflow-wrap:anywhere;max-height:40vh;overflow:auto';
