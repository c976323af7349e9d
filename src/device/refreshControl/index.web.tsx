/*
 * Wraps the scroll view in a frame on which `watchPulls` follows the finger or mouse. The distance
 * it reports becomes state that moves and fades in a spinner, and letting go far enough calls
 * `onRefresh`.
 */
import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { elementOf } from '@/device/browser/elementOf';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import type { PullToRefreshControl } from './types';
import { REFRESH_DISTANCE, watchPulls } from './watchPulls';

/** The scroll view hands its own style over as well. Taking it would make the frame a second scroller. */
export const PullToRefresh: PullToRefreshControl = ({ onRefresh, children }) => {
  const frame = useRef<View>(null);
  const [distance, setDistance] = useState(0);
  const refresh = useLatestCallback(onRefresh);

  useEffect(() => watchPulls(elementOf(frame.current), setDistance, refresh), [refresh]);

  // Pulled 40 of the 80 pixels, the share is 0.5: the sign is half opaque with its top at -5. From
  // 80 on it rests at 20.
  const share = Math.min(distance / REFRESH_DISTANCE, 1);
  return (
    <View ref={frame} style={styles.frame}>
      {children}
      {distance > 0 && (
        <View style={[styles.sign, { opacity: share, top: share * 50 - 30 }]}>
          <ActivityIndicator />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  frame: { flex: 1, overflow: 'hidden' },
  sign: {
    position: 'absolute',
    alignSelf: 'center',
    padding: 8,
    borderRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0 1px 4px rgba(0,0,0,0.3)',
    pointerEvents: 'none',
  },
});
