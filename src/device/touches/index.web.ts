import { elementOf } from '@/device/browser/elementOf';
import type { Touches } from './types';

/** A browser tells only the element that a finger came down on; once that has left the page, nobody else hears. */
export const touches: Touches = {
  follow({ currentTarget, nativeEvent }) {
    const responder = elementOf(currentTarget);
    const listeners = new AbortController();
    const passOn = (event: Event) => {
      if (!(event.target as Element).isConnected)
        responder.dispatchEvent(new TouchEvent(event.type, event as TouchEventInit));
    };
    for (const { target } of nativeEvent.touches) {
      for (const type of ['touchmove', 'touchend', 'touchcancel'])
        elementOf(target).addEventListener(type, passOn, { signal: listeners.signal, passive: true });
    }
    return () => listeners.abort();
  },
};
