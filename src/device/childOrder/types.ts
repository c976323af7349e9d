import type { View } from 'react-native';

export interface ChildOrder {
  /**
   * Shows the children of a column by their places, the lowest first, without moving them. Absent where they can only
   * be shown in the order in which they stand. The tab key and screen readers still follow that order.
   */
  show?: (column: View, places: readonly number[]) => void;
}
