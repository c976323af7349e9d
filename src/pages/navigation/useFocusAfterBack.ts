import { reaction } from 'mobx';
import { useEffect } from 'react';
import { focus } from '@/device/focus';
import { type NavigationEvent, Navigator } from './Navigator';

/** After "back", the focus is on the row or tile from which the user left the page. */
export function useFocusAfterBack(navigator: Navigator) {
  useEffect(() => {
    const returns = new WeakMap<object, () => void>();
    const remember = ({ type }: NavigationEvent) => {
      if (type === Navigator.EVENT_TYPE_FORWARD) returns.set(navigator.location, focus.remember());
    };
    navigator.addNavigationListener(remember);
    const stop = reaction(
      () => navigator.location,
      (location) => returns.get(location)?.(),
    );
    return () => {
      navigator.removeNavigationListener(remember);
      stop();
    };
  }, [navigator]);
}
