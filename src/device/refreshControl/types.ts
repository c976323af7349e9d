import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface PullToRefreshProps {
  onRefresh: () => void;
  /** Given by the scroll view, which draws itself inside its refresh control. */
  children?: ReactNode;
  style?: StyleProp<ViewStyle>;
}

/** A scroll view's `refreshControl`. It reports the pull; showing the progress is left to its owner. */
export type PullToRefreshControl = ComponentType<PullToRefreshProps>;
