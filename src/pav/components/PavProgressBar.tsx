/*
 * Draws a bar that is either filled to a given percentage or swept endlessly by an animation. One
 * animated value running from 0 to 1 drives both the left edge and the width of the sweep. It is
 * started on mounting and stopped on unmounting, so a later change of isIndeterminate doesn't
 * start it.
 */
import { PureComponent } from 'react';
import { Animated, View, type ViewProps, type ViewStyle } from 'react-native';
import { lightThemeVariables } from './themes';
import { getExtraProps, type Declared, type WithExtra } from './utilities';

interface Props {
  /** An endless sweep in place of a value. It starts only when the bar is mounted. */
  isIndeterminate: boolean;
  styles: { root: ViewStyle; fill: ViewStyle };
  /** The filled part, in percent. */
  value?: number;
}

export class PavProgressBar extends PureComponent<WithExtra<Props, ViewProps>> {
  static defaultProps: Declared<Props> = {
    isIndeterminate: false,
    styles: {
      root: { height: 5, overflow: 'hidden', width: '100%' },
      fill: { backgroundColor: lightThemeVariables.colorPrimary, height: '100%', width: '100%' },
    },
    value: undefined,
  };

  private readonly sweep = new Animated.Value(0);

  componentDidMount() {
    if (!this.props.isIndeterminate) return;
    // The native driver is off because it can't animate layout properties such as left and width.
    Animated.loop(Animated.timing(this.sweep, { toValue: 1, duration: 1000, useNativeDriver: false })).start();
  }

  componentWillUnmount() {
    // Stopping the value also ends the loop, which would otherwise go on after the bar is gone.
    this.sweep.stopAnimation();
  }

  render() {
    const { isIndeterminate, styles, value } = this.props;
    return (
      <View
        accessible
        role="progressbar"
        aria-valuenow={isIndeterminate ? undefined : value}
        style={styles.root}
        {...getExtraProps(this)}
      >
        <Animated.View style={this.getFillStyle()} />
      </View>
    );
  }

  getFillStyle() {
    const { isIndeterminate, styles, value = 0 } = this.props;
    // A value of 40 gives a width of "40%", and a missing one "0%". The value isn't clamped here.
    if (!isIndeterminate) return { ...styles.fill, width: `${value}%` as const };
    // In the first half the fill grows from the left edge, in the second it shrinks towards the
    // right. At 0.25 it starts at 0% and is 50% wide; at 0.75 it starts at 50% and is again 50%
    // wide.
    const through = (...outputRange: string[]) => this.sweep.interpolate({ inputRange: [0, 0.5, 1], outputRange });
    return { ...styles.fill, left: through('0%', '0%', '100%'), width: through('0%', '100%', '0%') };
  }
}
