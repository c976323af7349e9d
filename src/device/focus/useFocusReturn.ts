import { useLayoutEffect, useRef } from 'react';
import { focus } from '.';

/** For what takes away the control that has opened it. Gives the way back to that, for those who go on with the page. */
export function useFocusReturn(isOpen: boolean) {
  const returnFocus = useRef<() => void>(undefined);
  useLayoutEffect(() => {
    if (isOpen) returnFocus.current = focus.remember();
  }, [isOpen]);
  return () => returnFocus.current?.();
}
