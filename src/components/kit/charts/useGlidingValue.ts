import { useEffect, useState } from 'react';
import { Animated, Easing } from 'react-native';

/** Follows the target: with `animation` it glides there, at first from `start`; without, it jumps. */
export function useGlidingValue(target: number, start: number, animation: boolean) {
  const [value] = useState(() => new Animated.Value(animation ? start : target));
  useEffect(() => {
    if (!animation) return value.setValue(target);
    const glide = Animated.timing(value, {
      toValue: target,
      duration: 500,
      easing: Easing.out(Easing.cubic),
      useNativeDriver: false,
    });
    glide.start();
    return () => glide.stop();
  }, [value, target, animation]);
  return value;
}
