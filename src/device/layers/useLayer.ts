import { type RefObject, useLayoutEffect, useMemo } from 'react';
import type { View } from 'react-native';
import { focus } from '@/device/focus';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { openLayers, type OpenLayer } from './openLayers';

interface Options extends Pick<OpenLayer, 'stack' | 'isWithinPage'> {
  area: RefObject<View | null>;
  isOpen: boolean;
  onClose?: () => void;
}

/**
 * The rule for all that lies on top. "Back" and Escape do what the topmost layer's own close button does, and never
 * reach what it covers; nor do the Tab key, a screen reader and the second half of a double press. The focus moves in,
 * stays in, and returns to where it came from. Tells, inside an observer, whether a layer of the same stack is covered.
 */
export function useLayer({ area, stack, isWithinPage, isOpen, onClose }: Options) {
  const close = useLatestCallback(() => onClose?.());
  // Taken while drawing, for the effects of a window run after those of a window inside it.
  const place = useMemo(() => (isOpen ? openLayers.nextPlace() : 0), [isOpen]);
  useLayoutEffect(() => {
    if (!place) return undefined;
    const remove = openLayers.add({ place, stack, isWithinPage, close, area });
    const returnFocus = focus.moveInto(area.current);
    return () => {
      remove();
      returnFocus();
    };
  }, [place, stack, isWithinPage, close, area]);
  const top = openLayers.topIn(stack);
  return top !== undefined && top.place > place;
}
