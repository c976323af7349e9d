/*
 * Draws an on-off switch whose thumb slides along a track. The owner holds the flag: a press
 * reports the opposite of `isOn`, and the thumb moves only when an update brings the new value.
 */
import { Component } from 'react';
import { Animated, Pressable, View, type GestureResponderEvent, type PressableProps } from 'react-native';
import { AnimatedFlag, hasNativeDriver } from '../base/motion';
import { centered, type StyleContext, type Styled } from '../base/styling';
import { themeNamed } from '../themes';
import { getExtraProps, includeIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  isDisabled: boolean;
  isOn: boolean;
  onIsOnChange?: (isOn: boolean, e: GestureResponderEvent) => void;
}

export class PavSwitch extends Component<WithExtra<Props, PressableProps>> {
  static defaultProps: Declared<Props> = { isDisabled: false, isOn: false, onIsOnChange: undefined, style: {} };

  /**
   * Drives nothing but the thumb's `translateX`, as native driving requires. The colours change at
   * once with the render and do not follow this value.
   */
  private readonly position = new AnimatedFlag(this.props.isOn, { duration: 200, useNativeDriver: hasNativeDriver });

  componentDidUpdate() {
    this.position.follow(this.props.isOn);
  }

  render() {
    const { isDisabled, isOn, style } = this.props;
    const styles = getPavSwitchStyles(this);
    return (
      <Pressable
        role="switch"
        aria-checked={isOn}
        disabled={isDisabled}
        onPress={this.handleClick}
        style={[styles.base, style]}
        {...getExtraProps(this)}
      >
        <View style={styles.track} />
        <Animated.View style={[styles.thumb, { transform: [{ translateX: this.position.between(0, 22) }] }]} />
      </Pressable>
    );
  }

  /**
   * Reads `isOn` at the time of the press, so the handler can stay the same function across
   * renders.
   */
  readonly handleClick = (e: GestureResponderEvent) => this.props.onIsOnChange?.(!this.props.isOn, e);
}

/**
 * The thumb is 18 wide and starts at the left edge of a base 40 wide, so its travel of 22 ends
 * flush with the right edge. Changing either width means changing that distance in `render`. The
 * 32-wide track is centred, with 4 free on each side. A disabled switch keeps its position but
 * shows no active colours.
 */
function getPavSwitchStyles({ props, themeName }: StyleContext<Props> = {}) {
  const theme = themeNamed(themeName);
  const ifActive = includeIf(props?.isOn && !props.isDisabled);
  return {
    base: [{ ...centered, width: 40, height: 40 }],
    track: [
      { width: 32, height: 12, borderRadius: 8, backgroundColor: theme.switchTrackBackgroundColor },
      ifActive({ backgroundColor: theme.switchActiveTrackBackgroundColor }),
    ],
    thumb: [
      { position: 'absolute', left: 0, width: 18, height: 18, borderRadius: 9 } as const,
      { backgroundColor: theme.switchThumbBackgroundColor },
      ifActive({ backgroundColor: theme.switchActiveThumbBackgroundColor }),
      includeIf(props?.isDisabled)({ backgroundColor: theme.switchDisabledThumbBackgroundColor }),
    ],
  };
}
