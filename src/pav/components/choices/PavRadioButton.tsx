/*
 * Draws a radio button as a ring with a growing dot, followed by its text. The owner, often a
 * `PavRadioGroup`, decides `isActive`; a press only reports the value, and the dot moves after the
 * next update brings a changed flag. The base class redraws it when the window's size changes.
 */
import { Animated, Pressable, View, type PressableProps } from 'react-native';
import { AnimatedFlag, hasNativeDriver } from '../base/motion';
import { ResponsiveComponent } from '../base/ResponsiveComponent';
import { centered, row, type StyleContext, type Styled } from '../base/styling';
import { themeNamed } from '../themes';
import { PavTextSubheader } from '../Typography';
import { getExtraProps, includeIf, type Declared, type WithExtra } from '../utilities';

export interface PavRadioButtonProps extends Styled {
  isActive: boolean;
  isDisabled: boolean;
  /** Called at every press, also on the active button. A missing value is reported as false. */
  onSelectChange?(value: unknown): void;
  text: string;
  value?: unknown;
}

/**
 * The base class adds and removes its screen listener in `componentDidMount` and
 * `componentWillUnmount`. An override of either must call `super`, or the listener is not added or
 * is left behind.
 */
export class PavRadioButton extends ResponsiveComponent<WithExtra<PavRadioButtonProps, PressableProps>> {
  static defaultProps: Declared<PavRadioButtonProps> = {
    isActive: false,
    isDisabled: false,
    onSelectChange: undefined,
    style: {},
    text: '',
    value: undefined,
  };

  /**
   * Scales the dot between 0.01 and 1, that is from 0.1 to 10 units across.
   */
  private readonly dot = new AnimatedFlag(this.props.isActive, { duration: 250, useNativeDriver: hasNativeDriver });

  componentDidUpdate() {
    this.dot.follow(this.props.isActive);
  }

  render() {
    const { isActive, isDisabled, style, text } = this.props;
    const styles = getPavRadioButtonStyles(this);
    return (
      <Pressable
        role="radio"
        aria-checked={isActive}
        disabled={isDisabled}
        onPress={this.handleClick}
        style={[styles.base, style]}
        {...getExtraProps(this)}
      >
        <View style={styles.circle}>
          <Animated.View style={[styles.dot, { transform: [{ scale: this.dot.between(0.01, 1) }] }]} />
        </View>
        <PavTextSubheader style={styles.text}>{text}</PavTextSubheader>
      </Pressable>
    );
  }

  /**
   * Only null and undefined turn into false; 0 and an empty string are reported as they are.
   */
  readonly handleClick = () => this.props.onSelectChange?.(this.props.value ?? false);
}

/**
 * Later entries in a list win, so the active colour covers the plain one. A disabled button keeps
 * its dot but not the active colour, and is drawn half opaque. The ring's 2-unit border leaves 16
 * inside, so the 10-unit dot has 3 on each side.
 */
function getPavRadioButtonStyles({ props, themeName }: StyleContext<PavRadioButtonProps> = {}) {
  const { backgroundColor, borderColor, checkboxActiveBorderColor: activeColor } = themeNamed(themeName);
  const ifActive = includeIf(props?.isActive && !props.isDisabled);
  return {
    base: [row, includeIf(props?.isDisabled)({ opacity: 0.5 })],
    circle: [
      { ...centered, width: 20, height: 20, marginVertical: 15, marginRight: 15 },
      { borderColor, borderRadius: 10, borderWidth: 2 },
      ifActive({ borderColor: activeColor }),
    ],
    dot: [{ width: 10, height: 10, borderRadius: 5, backgroundColor }, ifActive({ backgroundColor: activeColor })],
    text: [{ flexShrink: 1 }],
  };
}
