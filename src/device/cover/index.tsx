import { type GestureResponderEvent, View } from 'react-native';
import { openLayers } from '@/device/layers/openLayers';
import type { CoverableComponent } from './types';

/** Always a native view of its own: if it came and went, the field inside would lose the focus, and the keyboard go. */
export const Coverable: CoverableComponent = ({ isCovered, children }) => (
  <View collapsable={false} {...(isCovered && outOfReach)} style={{ flex: 1 }}>
    {children}
  </View>
);

const outOfReach = {
  // With "none", iOS would keep the keyboard out too.
  pointerEvents: 'box-only',
  'aria-hidden': true,
  /** What Android makes of a key. A window that the content has opened lies on top itself. */
  onClickCapture: (event: GestureResponderEvent) => openLayers.top || event.stopPropagation(),
} as const;
