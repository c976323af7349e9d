import { useEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import type { PullToRefreshControl } from './types';

/** Less than this is an unsteady finger that means to tap or hold. */
const SLACK = 10;
const REFRESH_DISTANCE = 80;

export const PullToRefresh: PullToRefreshControl = ({ onRefresh, style, children }) => {
  const frame = useRef<View>(null);
  const [distance, setDistance] = useState(0);
  const refresh = useRef(onRefresh);
  useEffect(() => {
    refresh.current = onRefresh;
  });

  useEffect(() => watchPulls(frame.current as unknown as HTMLElement, setDistance, () => refresh.current()), []);

  const share = Math.min(distance / REFRESH_DISTANCE, 1);
  return (
    <View ref={frame} style={[styles.frame, style]}>
      {children}
      {distance > 0 && (
        <View style={[styles.sign, { opacity: share, top: share * 50 - 30 }]}>
          <ActivityIndicator />
        </View>
      )}
    </View>
  );
};

function watchPulls(frame: HTMLElement, onPull: (distance: number) => void, onRefresh: () => void) {
  let start: Touch | undefined;
  let distance = 0;

  const reset = () => {
    start = undefined;
    distance = 0;
    onPull(0);
  };
  const begin = ({ touches }: TouchEvent) => {
    reset();
    const scroller = frame.firstElementChild;
    if (touches.length === 1 && scroller && scroller.scrollTop <= 0) start = touches[0];
  };
  const move = (event: TouchEvent) => {
    const touch = event.touches[0];
    if (!start || !touch) return;
    const down = touch.clientY - start.clientY;
    const sideways = Math.abs(touch.clientX - start.clientX);
    if (distance === 0 && Math.max(Math.abs(down), sideways) < SLACK) return;
    // Upwards is scrolling, and sideways belongs to a pager.
    if (down <= 0 || (distance === 0 && sideways >= down)) return reset();
    if (event.cancelable) event.preventDefault();
    distance = down;
    onPull(distance);
  };
  const end = () => {
    if (distance >= REFRESH_DISTANCE) onRefresh();
    reset();
  };

  const listeners = new AbortController();
  const { signal } = listeners;
  frame.addEventListener('touchstart', begin, { signal, passive: true });
  frame.addEventListener('touchmove', move, { signal, passive: false });
  frame.addEventListener('touchend', end, { signal });
  frame.addEventListener('touchcancel', reset, { signal });
  return () => listeners.abort();
}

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
