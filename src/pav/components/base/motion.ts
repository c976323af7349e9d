import { Animated, Easing, Platform } from 'react-native';
import { PANEL_DURATION } from '../../core/animation';

/** Phones can move opacity and transforms away from the app's thread; a browser cannot. */
export const hasNativeDriver = Platform.OS !== 'web';

export const easingOf = (points: readonly [number, number, number, number]) => Easing.bezier(...points);

interface Options extends Pick<Animated.TimingAnimationConfig, 'easing'> {
  duration: number;
  /** Only for a value that moves nothing but opacity and transforms. */
  useNativeDriver?: boolean;
  /** A change during a run jumps to the far end first. Otherwise it turns round where it is. */
  startsAtEnd?: boolean;
}

/** An animated value that follows a flag, between 0 for off and 1 for on. A run ends with the last view that shows it. */
export class AnimatedFlag {
  readonly value: Animated.Value;

  constructor(
    private isOn: boolean,
    private readonly options: Options,
  ) {
    this.value = new Animated.Value(Number(isOn));
  }

  /** Starts nothing while the flag is what it was. `onArrival` is not called for a run that is cut short. */
  follow(isOn: boolean, onArrival?: () => void) {
    if (isOn === this.isOn) return;
    this.isOn = isOn;
    const { startsAtEnd, useNativeDriver = false, ...timing } = this.options;
    if (startsAtEnd) this.value.setValue(Number(!isOn));
    Animated.timing(this.value, { ...timing, useNativeDriver, toValue: Number(isOn) }).start(({ finished }) => {
      if (finished) onArrival?.();
    });
  }

  between<Value extends number | string>(off: Value, on: Value) {
    return this.value.interpolate<Value>({ inputRange: [0, 1], outputRange: [off, on] as number[] | string[] });
  }
}

export const panelTiming: Options = { duration: PANEL_DURATION, startsAtEnd: true };
