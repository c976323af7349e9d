/*
 * Draws an icon button whose background grows and fades in behind the icon while the owner's flag
 * is on. Colours come from the props and from `shouldBeActive`, which turns on together with
 * `isActive` but turns off only once the fade-out has ended. After an update the transition
 * follows the flag, and its arrival callback brings the state back in line with the prop. A press
 * goes to the shared core; the look changes when the owner passes a new `isActive`.
 */
import { PureComponent, type Ref } from 'react';
import { Animated, Pressable, View, type PressableProps } from 'react-native';
import { pavToggleIconButtonCore, type IconSize } from '../../core/logic/buttons';
import { PavIcon } from '../PavIcon';
import { neutralScale, primaryScale } from '../scales';
import { AnimatedFlag, easingOf, hasNativeDriver } from '../base/motion';
import { centered, fillParent, labelOfIcon, type StyleContext, type Styled } from '../base/styling';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  /** Behind the icon while the button is active. */
  backgroundColor?: string;
  className?: string;
  getRef?: Ref<View>;
  /** The icon's colour while the button is active. */
  iconFill?: string;
  iconName: string;
  isActive: boolean;
  isDisabled: boolean;
  onIsActiveChange?: (isActive: boolean) => void;
  /** Never called: a press is reported through `onIsActiveChange`. */
  onPress?: () => void;
  size?: IconSize;
  /** Any name but "light" is dark. */
  theme: string;
}

interface State {
  /** The background keeps its colour until it has faded out. */
  shouldBeActive: boolean;
}

export class PavToggleIconButton extends PureComponent<WithExtra<Props, PressableProps>, State> {
  static defaultProps: Declared<Props> = {
    backgroundColor: undefined,
    className: undefined,
    getRef: undefined,
    iconFill: undefined,
    iconName: 'star',
    isActive: false,
    isDisabled: false,
    onIsActiveChange: undefined,
    onPress: undefined,
    size: undefined,
    style: {},
    theme: 'light',
  };

  readonly core = pavToggleIconButtonCore;
  state = { shouldBeActive: this.props.isActive };

  /**
   * Starts at 0 or 1 from the first props, so mounting runs no animation. Native driving holds
   * because the value moves only opacity and scale; a colour tied to it would need the driver off.
   */
  private readonly transition = new AnimatedFlag(this.props.isActive, {
    duration: 180,
    easing: easingOf([0.4, 0, 0.2, 1]),
    useNativeDriver: hasNativeDriver,
  });

  /**
   * Runs before each render, so a fade-in has its colour from the first frame. Null leaves the
   * state alone when the flag goes off, and the background keeps something to fade.
   */
  static getDerivedStateFromProps({ isActive }: Props) {
    return isActive ? { shouldBeActive: true } : null;
  }

  componentDidUpdate() {
    this.transition.follow(this.props.isActive, this.handleArrival);
  }

  render() {
    const { getRef, iconName, isActive, isDisabled, size, style } = this.props;
    const styles = getPavToggleIconButtonStyles(this);
    // Halfway, at 0.5, the background is half opaque and drawn at scale 0.85.
    const growth = { opacity: this.transition.value, transform: [{ scale: this.transition.between(0.7, 1) }] };
    return (
      <Pressable
        ref={getRef}
        role="button"
        // A browser tells of the first, a phone of the second.
        aria-pressed={isActive}
        accessibilityState={{ selected: isActive }}
        disabled={isDisabled}
        onPress={this.handleClick}
        style={[styles.base, style]}
        {...getExtraProps(this)}
        aria-label={this.props['aria-label'] ?? labelOfIcon(iconName)}
      >
        <Animated.View style={[styles.background, growth]} />
        <View style={styles.icon}>
          <PavIcon iconName={iconName} size={size} fill={styles.iconFill} />
        </View>
      </Pressable>
    );
  }

  readonly handleClick = () => this.core.handleClick(this);

  /**
   * Reads the prop on arrival: true after a fade-in, false after a fade-out. A fade-out cut short
   * by a new activation does not get here, so the colour stays.
   */
  private readonly handleArrival = () => this.setState({ shouldBeActive: this.props.isActive });
}

function getPavToggleIconButtonStyles({ props = {}, state }: StyleContext<Props> & { state?: State } = {}) {
  const { backgroundColor, iconFill } = colorsOf(props);
  return {
    base: { ...centered, width: 40, height: 40, borderRadius: 6 },
    background: {
      width: 36,
      height: 36,
      borderRadius: 6,
      backgroundColor: state?.shouldBeActive ? backgroundColor : undefined,
    },
    icon: { ...fillParent, ...centered },
    iconFill,
  };
}

/**
 * Disabled colours win over the owner's, and an empty colour falls back like a missing one. In the
 * light theme a disabled icon takes `neutralScale[4]` when active and `neutralScale[2]` when not;
 * in the dark it takes `neutralScale[6]` either way.
 */
function colorsOf({ backgroundColor, iconFill, isActive, isDisabled, theme = 'light' }: Partial<Props>) {
  const pick = (light: string, dark: string) => (theme === 'light' ? light : dark);
  if (isDisabled)
    return {
      backgroundColor: pick(neutralScale[2], neutralScale[8]),
      iconFill: pick(neutralScale[isActive ? 4 : 2], neutralScale[6]),
    };
  return {
    backgroundColor: backgroundColor || pick(primaryScale[2], neutralScale[8]),
    iconFill: isActive ? iconFill || primaryScale[5] : pick(neutralScale[4], neutralScale[0]),
  };
}
