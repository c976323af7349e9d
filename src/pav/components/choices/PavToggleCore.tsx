/*
 * Draws a pressable labelled row and, depending on `toggleType`, a checkbox or a switch as its
 * mark. The row keeps no state: it passes `isActive` down to the mark, and a press goes to the
 * core. Once the owner changes the flag, the mark's own `AnimatedFlag` follows it after the
 * update. Checkbox and switch share one timing but have separate style functions.
 */
import { PureComponent } from 'react';
import { Animated, Pressable, View, type PressableProps } from 'react-native';
import { pavToggleCoreCore } from '../../core/logic/toggles';
import { createStyleSheet } from '../createStyleSheet';
import { AnimatedFlag } from '../base/motion';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { overridesOf, row, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { PavTextBodyOne } from '../Typography';
import { getExtraProps, getIOSElevation, showIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  isActive: boolean;
  /** The checkbox's colours for a coloured background. */
  isInverted: boolean;
  onIsActiveChange?: (isActive: boolean) => void;
  text: string;
  /** "radio" has no mark, only its label. */
  toggleType: 'checkbox' | 'radio' | 'switch';
}

/** A row with a checkbox before its label, or a switch after it. An owner's `onPress` replaces its own handling. */
export class PavToggleCore extends ResponsiveComponent<WithExtra<Props, PressableProps>> {
  static defaultProps: Declared<Props> = {
    isActive: false,
    isInverted: false,
    onIsActiveChange: undefined,
    style: undefined,
    text: '',
    toggleType: 'checkbox',
  };

  readonly core = pavToggleCoreCore;

  /**
   * `toggleType` doubles as the accessibility role, so a new type must also be a valid role name.
   * The owner's style is already part of `styles.base` through the overrides and is not added
   * again.
   */
  render() {
    const { isActive, isInverted, text, toggleType } = this.props;
    const styles = getPavToggleCoreStyles(this);
    return (
      <Pressable
        role={toggleType}
        aria-checked={isActive}
        onPress={this.handleClick}
        style={styles.base}
        {...getExtraProps(this)}
      >
        {showIf(toggleType === 'checkbox')(
          <PavToggleCoreCheckbox isActive={isActive} isInverted={isInverted} style={styles.checkbox} />,
        )}
        {showIf(text)(<PavTextBodyOne style={styles.text}>{text}</PavTextBodyOne>)}
        {showIf(toggleType === 'switch')(<PavToggleCoreSwitch isOn={isActive} style={styles.switch} />)}
      </Pressable>
    );
  }

  readonly handleClick = () => this.core.handleClick(this);
}

/**
 * Aligning to the top keeps the mark beside the first line when a long label wraps. The switch's
 * automatic left margin takes up the free width and moves it to the far end. A mark 18 high with
 * margins of 15 makes a row at least 48 high.
 */
const getPavToggleCoreStyles = ({ props }: StyleContext<Props> = {}) =>
  createStyleSheet({
    common: {
      base: { flexDirection: 'row', alignItems: 'flex-start' },
      checkbox: { marginVertical: 15, marginRight: 15 },
      text: { flexShrink: 1, marginTop: 14, marginBottom: layoutVariables.marginS },
      switch: { marginVertical: 15, marginLeft: 'auto' },
    },
    overrides: overridesOf(props),
  });

/**
 * Leaves the native driver off because these flags also drive colours. A change in the middle of a
 * run starts from the far end: switched off at 0.4, the value jumps to 1 and then runs down to 0
 * in 250 ms.
 */
const markTiming = { duration: 250, startsAtEnd: true };

interface CheckboxProps extends Styled {
  isActive: boolean;
  isInverted: boolean;
}

/**
 * Only the border colour is animated. The filled square with its tick appears and goes at once
 * with `isActive`, while the border takes the full run to change.
 */
class PavToggleCoreCheckbox extends PureComponent<CheckboxProps> {
  private readonly tint = new AnimatedFlag(this.props.isActive, markTiming);

  componentDidUpdate() {
    this.tint.follow(this.props.isActive);
  }

  render() {
    // `borderColor` is a pair of colours to blend between and not a style, so it is taken out of
    // the sheet apart from `base`.
    const { base, borderColor, check, tick } = getPavToggleCoreCheckboxStyles(this);
    return (
      <Animated.View style={[base, { borderColor: this.tint.between(borderColor.off, borderColor.on) }]}>
        {showIf(this.props.isActive)(
          <View style={check}>
            <View style={tick} />
          </View>,
        )}
      </Animated.View>
    );
  }
}

/**
 * The tick is a 12 by 6 box with only its left and bottom borders, turned by -45 degrees. The
 * moves are listed before the turn and so follow the upright axes: they take its centre from (6,
 * 3) to (8, 6) in the 16-unit space inside the border. Turning first would send them off along
 * slanted axes. Inversion changes the active colours, while the inactive border stays the theme's.
 */
function getPavToggleCoreCheckboxStyles({ props, themeName }: StyleContext<CheckboxProps> = {}) {
  const theme = themeNamed(themeName);
  const isInverted = props?.isInverted;
  return createStyleSheet({
    common: {
      base: {
        width: 18,
        height: 18,
        backgroundColor: 'transparent',
        borderWidth: 1,
        borderRadius: layoutVariables.borderRadius,
      },
      borderColor: { off: theme.borderColor, on: isInverted ? theme.colorActive : theme.checkboxActiveBorderColor },
      check: { flex: 1, backgroundColor: isInverted ? theme.colorActive : theme.checkboxCheckBackgroundColor },
      tick: {
        width: 12,
        height: 6,
        borderLeftWidth: 2,
        borderBottomWidth: 2,
        borderColor: isInverted ? theme.colorActiveInverted : theme.colorActive,
        transform: [{ translateX: 2 }, { translateY: 3 }, { rotate: '-45deg' }],
      },
    },
    overrides: overridesOf(props),
  });
}

interface SwitchProps extends Styled {
  isOn: boolean;
}

/**
 * Here one value moves the thumb and blends both colours, so they stay in step.
 */
class PavToggleCoreSwitch extends PureComponent<SwitchProps> {
  private readonly position = new AnimatedFlag(this.props.isOn, markTiming);

  componentDidUpdate() {
    this.position.follow(this.props.isOn);
  }

  render() {
    const { base, track, trackColor, thumb, thumbColor } = getPavToggleCoreSwitchStyles(this);
    // Takes an off and on pair from the sheet and makes a background that blends between them as
    // the flag runs.
    const background = ({ off, on }: typeof trackColor) => ({ backgroundColor: this.position.between(off, on) });
    const shift = { transform: [{ translateX: this.position.between(0, 18) }] };
    return (
      <View style={base}>
        <Animated.View style={[track, background(trackColor)]} />
        <Animated.View style={[thumb, background(thumbColor), shift]} />
      </View>
    );
  }
}

/**
 * The travel of 18 in `render` is the base width of 36 less the thumb's 18. The track is 12 high
 * in a base of 18, so the row's centring leaves 3 above and below it, while the thumb fills the
 * full height.
 */
function getPavToggleCoreSwitchStyles({ props, themeName }: StyleContext<SwitchProps> = {}) {
  const theme = themeNamed(themeName);
  return createStyleSheet({
    common: {
      base: { ...row, width: 36, height: 18 },
      track: { width: 36, height: 12, borderRadius: 8 },
      trackColor: { off: theme.switchTrackBackgroundColor, on: theme.switchActiveTrackBackgroundColor },
      thumb: {
        position: 'absolute',
        top: 0,
        left: 0,
        width: 18,
        height: 18,
        borderRadius: 9,
        elevation: 2,
        ...getIOSElevation(2),
      },
      thumbColor: { off: theme.switchThumbBackgroundColor, on: theme.switchActiveThumbBackgroundColor },
    },
    overrides: overridesOf(props),
  });
}
