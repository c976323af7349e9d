import { openLayers } from '@/device/layers/openLayers';

let handlers: { handle: () => boolean }[] = [];

export const backHandlers = {
  listen(this: void, handle: () => boolean) {
    const handler = { handle };
    handlers = [handler, ...handlers];
    return () => {
      handlers = handlers.filter((other) => other !== handler);
    };
  },

  /** A page that appears beneath an open layer gets no press before it. */
  press(this: void) {
    return openLayers.closeTop() || handlers.some(({ handle }) => handle());
  },
};
