import type { ReactElement } from 'react';

/** Pages side by side, one in view, between which the user swipes. */
export interface PagerProps {
  index: number;
  /** A swipe has come to rest on this page. */
  onIndex: (index: number) => void;
  /** A swipe has begun to uncover this page. */
  onApproach: (index: number) => void;
  children: ReactElement[];
}
