/*
 * Reorders a column through the CSS `order` of its children, which leaves the DOM as it is.
 */
import { elementOf } from '@/device/browser/elementOf';
import type { ChildOrder } from './types';

export const childOrder: ChildOrder = {
  show(column, places) {
    const { children } = elementOf(column);
    // `places[i]` belongs to the i-th child: [2, 0, 1] shows the second child first. There must
    // not be more places than children.
    places.forEach((place, position) => ((children[position] as HTMLElement).style.order = String(place)));
  },
};
