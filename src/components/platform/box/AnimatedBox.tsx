import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, type ViewProps } from 'react-native';
import { type Steps, stepsOf } from '@/device/styleValues/stepsOf';
import type { BoxProps } from '@/quarl/platform/elementProps';
import { type Effect, effects } from './effects';

/** Plays a named effect. With a name that is not known the box just stands there. */
export function AnimatedBox({ animate, style, ...props }: ViewProps & Required<Pick<BoxProps, 'animate'>>) {
  const { effect, easing = 'ease' } = animate;
  const duration = numberOf(animate.duration, 1000);
  const iterations = animate.iterations === 'infinite' ? -1 : numberOf(animate.iterations, 1);
  const delay = numberOf(animate.delay, 0);
  // What the native driver has once played ends the app when it is played without it.
  const [values] = useState(() => ({ native: new Animated.Value(0), plain: new Animated.Value(0) }));
  const ownSteps = stepsOf(StyleSheet.flatten(style)?.transform);
  const useNativeDriver = ownSteps.every(isForNativeDriver);
  const progress = useNativeDriver ? values.native : values.plain;

  useEffect(() => {
    progress.setValue(0);
    const once = Animated.timing(progress, {
      toValue: 1,
      duration,
      easing: easings.get(easing),
      useNativeDriver,
    });
    const whole = Animated.loop(once, { iterations });
    const timer = setTimeout(() => whole.start(), delay);
    return () => {
      clearTimeout(timer);
      whole.stop();
    };
  }, [progress, effect, duration, easing, iterations, delay, useNativeDriver]);

  return <Animated.View {...props} style={[style, styleOf(effects.get(effect) ?? {}, progress, ownSteps)]} />;
}

/** A document may write a number as a text. */
function numberOf(written: unknown, otherwise: number) {
  const number = parseFloat(String(written));
  return Number.isNaN(number) ? otherwise : number;
}

const easings = new Map([
  ['linear', Easing.linear],
  ['ease', Easing.bezier(0.25, 0.1, 0.25, 1)],
  ['ease-in', Easing.bezier(0.42, 0, 1, 1)],
  ['ease-out', Easing.bezier(0, 0, 0.58, 1)],
  ['ease-in-out', Easing.bezier(0.42, 0, 0.58, 1)],
]);

function styleOf(
  { opacity, scale, translateX, translateY, rotate }: Effect,
  progress: Animated.Value,
  ownSteps: Steps,
) {
  const through = (outputRange: number[] | string[]) =>
    progress.interpolate({ inputRange: outputRange.map((_, step) => step / (outputRange.length - 1)), outputRange });
  return {
    ...(opacity && { opacity: through(opacity) }),
    transform: [
      ...(scale ? [{ scale: through(scale) }] : []),
      ...(translateX ? [{ translateX: through(translateX) }] : []),
      ...(translateY ? [{ translateY: through(translateY) }] : []),
      ...(rotate ? [{ rotate: through(rotate.map((degrees) => `${degrees}deg`)) }] : []),
      ...ownSteps,
    ],
  };
}

/** The native driver ends the app at a percentage, and at whatever else is neither a number nor an angle. */
const isForNativeDriver = (step: object) =>
  Object.values(step).every((value) => typeof value === 'number' || /^-?[\d.]+(deg|rad)$/.test(value));
