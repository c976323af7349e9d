import type { RefObject } from 'react';
import type { View } from 'react-native';

export interface TabKey {
  /**
   * Tells which span of an area the tab key is about to pass over, in distances from the window's top. An end that lies
   * outside the area is infinite. Gives the way to stop.
   */
  watch(area: RefObject<View | null>, onPass: (from: number, to: number) => void): () => void;
}
