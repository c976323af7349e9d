import { useEffect, useLayoutEffect, useRef } from 'react';
import { presses } from '@/device/strayPress/presses';
import { type NavigationEvent, Navigator } from './Navigator';

/**
 * The dialog that follows another one in its place often has the same buttons. The second half of a double press on
 * "Save" must not save a record that the user has not seen yet. For use inside an observer.
 */
export function useFirstPress(navigator: Navigator) {
  const { location } = navigator;
  const isSuccessor = useRef(false);
  useEffect(() => {
    const note = ({ type }: NavigationEvent) => void (isSuccessor.current = type === Navigator.EVENT_TYPE_REPLACE);
    navigator.addNavigationListener(note);
    return () => navigator.removeNavigationListener(note);
  }, [navigator]);
  useLayoutEffect(() => {
    if (isSuccessor.current) presses.noteWindowChange();
  }, [location]);
}
