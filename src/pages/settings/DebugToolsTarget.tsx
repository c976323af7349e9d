import { useRef } from 'react';
import { Pressable, StyleSheet } from 'react-native';

const neededTaps = 10;
const windowMilliseconds = 20_000;

/** The hidden corner that opens the developer's settings after ten taps within 20 seconds of the first. */
export function DebugToolsTarget({ onUnlock }: { onUnlock: () => void }) {
  const taps = useRef({ count: 0, windowEnd: 0 });

  function countTap() {
    const now = Date.now();
    if (now >= taps.current.windowEnd) taps.current = { count: 0, windowEnd: now + windowMilliseconds };
    taps.current.count += 1;
    if (taps.current.count === neededTaps) onUnlock();
  }

  return (
    <Pressable
      testID="debugToolsTarget"
      accessible={false}
      tabIndex={-1}
      onPress={countTap}
      style={({ pressed }) => [styles.target, pressed && styles.pressed]}
    />
  );
}

const styles = StyleSheet.create({
  target: {
    position: 'absolute',
    right: 0,
    bottom: 0,
    width: 75,
    height: 75,
    borderRadius: 50,
    cursor: 'auto',
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
  pressed: { backgroundColor: '#d1d3d4' },
});
