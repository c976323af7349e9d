/*
 * Listens for Tab across the whole document and works out the vertical span between the element
 * with the focus and the tab stop before or after it in the area. `watch` hands that span to
 * `onPass` before the focus moves, and gives the function that removes the listener.
 */
import { tabStopsIn } from '@/device/browser/tabStops';
import type { TabKey } from './types';

export const tabKey: TabKey = {
  passedBy: -1,
  watch(area, onPass) {
    const onKeyDown = ({ key, shiftKey, target }: KeyboardEvent) => {
      if (key !== 'Tab' || !(area.current instanceof Element) || !(target instanceof Element)) return;
      const stops = tabStopsIn(area.current);
      const before = stops.filter((stop) => comesBefore(stop, target)).at(-1);
      const after = stops.find((stop) => comesBefore(target, stop));
      // From above the area a forward Tab gives the span from -Infinity to the first stop; from
      // below, Shift+Tab gives the last stop to Infinity.
      const outside = comesBefore(target, area.current) ? -Infinity : Infinity;
      const here = area.current.contains(target) ? topOf(target) : outside;
      if (shiftKey) onPass(before ? topOf(before) : -Infinity, here);
      else onPass(here, after ? topOf(after) : Infinity);
    };
    // Text fields stop the event on its way up.
    document.addEventListener('keydown', onKeyDown, true);
    return () => document.removeEventListener('keydown', onKeyDown, true);
  },
};

const comesBefore = (one: Element, other: Element) =>
  Boolean(one.compareDocumentPosition(other) & Node.DOCUMENT_POSITION_FOLLOWING);

const topOf = (element: Element) => element.getBoundingClientRect().top;
