import { useEffect } from 'react';
import { presses } from './presses';
import type { StrayPressGuardComponent } from './types';

/** Taking the responder would not do here: a browser's buttons act on the click that follows. */
export const StrayPressGuard: StrayPressGuardComponent = ({ children }) => {
  useEffect(swallowStrayPresses, []);
  return children;
};

function swallowStrayPresses() {
  const listeners = new AbortController();
  const options = { capture: true, signal: listeners.signal };
  let isStray = false;
  let isMouse = false;
  const begin = ({ clientX, clientY, pointerType }: PointerEvent) => {
    isMouse = pointerType === 'mouse';
    isStray = presses.begin(clientX, clientY, isMouse ? 'mouse' : 'finger');
  };
  const count = ({ detail }: MouseEvent) => void (presses.isSingleClick = isMouse && detail === 1);
  const swallow = (event: Event) => {
    if (!isStray) return;
    event.stopImmediatePropagation();
    if (event instanceof MouseEvent) event.preventDefault();
    if (event.type === 'click') isStray = false;
  };
  addEventListener('pointerdown', begin, options);
  addEventListener('mousedown', count, options);
  addEventListener('click', presses.noteClick, options);
  const takeKey = (event: KeyboardEvent) => {
    isStray = false;
    presses.interrupt();
    // A browser clicks a button again and again for as long as the key is held, also one that has just come.
    if (event.repeat && event.key === 'Enter' && event.target instanceof HTMLButtonElement) event.preventDefault();
  };
  addEventListener('keydown', takeKey, options);
  for (const type of ['pointerdown', 'touchstart', 'mousedown', 'click']) addEventListener(type, swallow, options);
  return () => listeners.abort();
}
