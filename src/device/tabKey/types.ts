import type { RefObject } from 'react';
import type { View } from 'react-native';

export interface TabKey {
  /** The `tabIndex` of a button that follows a text field: what is typed after a Tab is meant for the next field. */
  passedBy?: -1;
  /**
   * Tells which span of an area the tab key is about to pass over, in distances from the window's top. An end that lies
   * outside the area is infinite. Gives the way to stop.
   */
  watch(area: RefObject<View | null>, onPass: (from: number, to: number) => void): () => void;
}
