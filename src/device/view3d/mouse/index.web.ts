import { elementOf } from '@/device/browser/elementOf';
import type { FollowMouse } from './types';

const RIGHT_BUTTON = 2;
/** Points for each unit of a wheel that counts in pixels, lines or pages. */
const wheelUnits = [1, 30, 300];

export const followMouse: FollowMouse = (surface, gestures) => {
  const element = elementOf(surface);
  const listeners = new AbortController();
  const listen = <Type extends keyof HTMLElementEventMap>(
    type: Type,
    listener: (event: HTMLElementEventMap[Type]) => void,
  ) => element.addEventListener(type, listener, { signal: listeners.signal, passive: false });
  let last: PointerEvent | undefined;

  listen('wheel', (event) => {
    event.preventDefault();
    const { left, top } = element.getBoundingClientRect();
    // A pinch on a touch pad comes as small turns with the control key.
    const distance = event.deltaY * (wheelUnits[event.deltaMode] ?? 1) * (event.ctrlKey ? 4 : 1);
    gestures.wheel(distance, { x: event.clientX - left, y: event.clientY - top });
  });
  listen('pointerdown', (event) => {
    if (event.button !== RIGHT_BUTTON) return;
    gestures.end();
    element.setPointerCapture(event.pointerId);
    last = event;
  });
  listen('pointermove', (event) => {
    if (!last) return;
    gestures.slide(event.clientX - last.clientX, event.clientY - last.clientY);
    last = event;
  });
  listen('lostpointercapture', () => {
    if (last) gestures.end();
    last = undefined;
  });
  listen('contextmenu', (event) => event.preventDefault());
  // Chrome takes a quick drag for a fling, and would spend the next tap to stop it.
  listen('touchmove', (event) => event.preventDefault());
  return () => listeners.abort();
};
