/*
 * Draws a labelled text field with an optional small icon button after the text. The text itself
 * is not kept here: it arrives as an undeclared `value` and edits leave through `onValueChange`,
 * while the state holds only whether the field has the focus. Focus and blur events pass through
 * the core, whose answer becomes the new state. Owners holding a ref can drive the native field
 * with `focus`, `blur` and `clear`.
 */
import { createRef, PureComponent } from 'react';
import { Text, TextInput, View, type TextInputProps } from 'react-native';
import { deviceInfo } from '@/device/deviceInfo';
import { pavInputCore } from '../../core/logic/input';
import { PavIconButton, type PavIconButtonProps } from '../actions/PavIconButton';
import { createStyleSheet } from '../createStyleSheet';
import { centered, overridesOf, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { roboto } from '../Typography';
import { getExtraProps, showIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  /** With an `iconName`, a small icon button follows the text. */
  iconProps: Partial<PavIconButtonProps>;
  label?: string;
  onValueChange?: (text: string) => void;
  placeholder?: string;
}

/** An owner may give these two, but they change nothing. */
type FieldProps = TextInputProps & { isDisabled?: boolean; isInvalid?: boolean };

/** A text field of one line. Undeclared props, `value` among them, go to the field itself. */
export class PavInput extends PureComponent<WithExtra<Props, FieldProps>, { isFocused: boolean }> {
  /**
   * An omitted `iconProps` becomes an empty record, so that `render` and the style function can
   * read `iconName` from it. A null is not replaced by a default.
   */
  static defaultProps: Declared<Props> = {
    iconProps: {},
    label: undefined,
    onValueChange: undefined,
    placeholder: undefined,
    style: {},
  };

  readonly core = pavInputCore;
  state = { isFocused: false };

  private readonly field = createRef<TextInput>();

  render() {
    const { iconProps, label, onValueChange, placeholder } = this.props;
    // On Android the text colour gets two more hex digits for its opacity, so "#112233" marks text
    // with "#11223340", about a quarter opaque. That needs the theme's `color` to be in six-digit
    // hex form.
    const styles = getPavInputStyles(this);
    return (
      <View style={styles.base}>
        {showIf(label)(<Text style={styles.label}>{label}</Text>)}
        <View style={styles.wrapper}>
          <TextInput
            ref={this.field}
            aria-label={label}
            autoCorrect={false}
            onBlur={this.handleInputBlur}
            onChangeText={onValueChange}
            onFocus={this.handleInputFocus}
            placeholder={placeholder}
            placeholderTextColor={styles.label.color}
            {...selectionColors(styles.input.color)}
            style={styles.input}
            underlineColorAndroid="transparent"
            {...getExtraProps(this)}
          />
          {showIf(iconProps.iconName)(
            <View style={styles.icon}>
              <PavIconButton {...iconProps} size="small" />
            </View>,
          )}
        </View>
      </View>
    );
  }

  /**
   * The ref is null before mounting and after unmounting, and these three calls then do nothing.
   */
  readonly focus = () => this.field.current?.focus();
  readonly blur = () => this.field.current?.blur();
  readonly clear = () => this.field.current?.clear();

  readonly handleInputBlur = () => this.setState(this.core.handleInputBlur());
  readonly handleInputFocus = () => this.setState(this.core.handleInputFocus());
}

/** iOS makes the mark see-through itself. On Android it would cover the text that it marks. */
const selectionColors = (color: string) =>
  deviceInfo.os === 'android'
    ? { selectionColor: `${color}40`, selectionHandleColor: color, cursorColor: color }
    : { selectionColor: color };

/**
 * A component passed as the context brings no theme name, so `themeNamed` gets undefined. With an
 * icon the input drops its right padding, because the button takes up that side; without one it
 * keeps `marginS` on both sides.
 */
function getPavInputStyles({ props, themeName }: StyleContext<Props> = {}) {
  const { borderColor, color, colorSubtle } = themeNamed(themeName);
  const { borderRadius, borderWidth, heightInput, marginS, marginXS } = layoutVariables;
  return createStyleSheet({
    common: {
      label: { color: colorSubtle, fontFamily: roboto, marginBottom: marginXS },
      wrapper: { flexDirection: 'row', backgroundColor: 'white', borderColor, borderRadius, borderWidth },
      input: {
        flex: 1,
        height: heightInput,
        minWidth: 180,
        paddingLeft: marginS,
        paddingRight: props?.iconProps?.iconName ? 0 : marginS,
        color,
        textDecorationLine: 'none',
      },
      icon: centered,
    },
    overrides: overridesOf(props),
  });
}
