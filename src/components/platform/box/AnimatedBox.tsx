import { useEffect, useState } from 'react';
import { Animated, Easing, type ViewProps } from 'react-native';
import type { BoxProps } from '@/quarl/platform/elementProps';
import { type Effect, effects } from './effects';

/** Plays a named effect. With a name that is not known the box just stands there. */
export function AnimatedBox({ animate, style, ...props }: ViewProps & Required<Pick<BoxProps, 'animate'>>) {
  const { effect, duration = 1000, easing = 'ease', iterations = 1, delay = 0 } = animate;
  const [progress] = useState(() => new Animated.Value(0));

  useEffect(() => {
    progress.setValue(0);
    const once = Animated.timing(progress, {
      toValue: 1,
      duration,
      easing: easings.get(easing),
      useNativeDriver: true,
    });
    const whole = Animated.loop(once, { iterations: iterations === 'infinite' ? -1 : iterations });
    const timer = setTimeout(() => whole.start(), delay);
    return () => {
      clearTimeout(timer);
      whole.stop();
    };
  }, [progress, effect, duration, easing, iterations, delay]);

  return <Animated.View {...props} style={[style, styleOf(effects.get(effect) ?? {}, progress)]} />;
}

const easings = new Map([
  ['linear', Easing.linear],
  ['ease', Easing.bezier(0.25, 0.1, 0.25, 1)],
  ['ease-in', Easing.bezier(0.42, 0, 1, 1)],
  ['ease-out', Easing.bezier(0, 0, 0.58, 1)],
  ['ease-in-out', Easing.bezier(0.42, 0, 0.58, 1)],
]);

function styleOf({ opacity, scale, translateX, translateY, rotate }: Effect, progress: Animated.Value) {
  const through = (outputRange: number[] | string[]) =>
    progress.interpolate({ inputRange: outputRange.map((_, step) => step / (outputRange.length - 1)), outputRange });
  return {
    ...(opacity && { opacity: through(opacity) }),
    transform: [
      ...(scale ? [{ scale: through(scale) }] : []),
      ...(translateX ? [{ translateX: through(translateX) }] : []),
      ...(translateY ? [{ translateY: through(translateY) }] : []),
      ...(rotate ? [{ rotate: through(rotate.map((degrees) => `${degrees}deg`)) }] : []),
    ],
  };
}
