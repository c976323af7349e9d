/*
 * Holds a row's locked cells, pinned or in place, and ends them with a separator if asked. Both
 * the heading row and the record rows use it.
 */
import type { ReactNode } from 'react';
import { type ColorValue, View } from 'react-native';
import { Pinned } from '@/device/tableScroller';
import { tableLooks } from './tableLooks';

interface Props {
  isPinned: boolean;
  hasSeparator: boolean;
  /** Hides the cells that pass under these. */
  color?: ColorValue;
  children: ReactNode;
}

export function LockedCells({ isPinned, hasSeparator, color, children }: Props) {
  const { styles } = tableLooks.get();
  // Pinned and View are different components, so a change of isPinned mounts the children anew.
  const Holder = isPinned ? Pinned : View;
  return (
    <Holder style={[styles.row, { backgroundColor: color }]}>
      {children}
      {hasSeparator && <View style={styles.separator} />}
    </Holder>
  );
}
