import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface TableScrollerProps {
  /** Of the header and the body alike. */
  width: number;
  bodyHeight: number;
  /** Stays at the top, and moves sideways with the body. */
  header: ReactNode;
  children?: ReactNode;
  /** How far down it starts. */
  initialY: number;
  scrollEnabled: boolean;
  onScroll: (offset: { x: number; y: number }) => void;
  /** The room that the scroller has, without its scroll bars. */
  onViewport: (size: { width: number; height: number }) => void;
  /** A phone's scroll view may take a downward drag before any view around it is asked. Then it reports the pull. */
  onPulled: () => void;
}

/** Scrolls in both directions. */
export type TableScrollerComponent = ComponentType<TableScrollerProps>;

/**
 * The start of a row in a scroller, which stays at the left edge while the rest passes under it. The system holds it in
 * place, not our code, so it cannot lag behind however busy the app is.
 */
export type PinnedComponent = ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;
