/*
 * Draws a push button with an optional small icon and an upper-case label in one of three
 * appearances. The props go through one style function for the static look, while elevation,
 * opacity and icon colour come from small methods that the render calls. An overlay laid over the
 * content shows the pressed state and also dims a disabled contained button.
 */
import { Component, type ReactNode } from 'react';
import { Pressable, View, type GestureResponderEvent, type PressableProps } from 'react-native';
import { PavIcon } from '../PavIcon';
import { centered, fillParent, labelOfIcon, type StyleContext, type Styled } from '../base/styling';
import { layoutVariables, themeNamed } from '../themes';
import { PavTextBodyTwo } from '../Typography';
import { getExtraProps, getIOSElevation, includeIf, showIf, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  appearance: 'contained' | 'outlined' | 'text';
  /** Not shown. */
  children?: ReactNode;
  iconName?: string;
  isDisabled: boolean;
  /** Colours the label of the appearance "text". */
  isPrimary: boolean;
  onPress?: (e: GestureResponderEvent) => void;
  text?: string;
}

export class PavButton extends Component<WithExtra<Props, PressableProps>> {
  static defaultProps: Declared<Props> = {
    appearance: 'outlined',
    children: undefined,
    iconName: undefined,
    isDisabled: false,
    isPrimary: false,
    onPress: undefined,
    style: undefined,
    text: undefined,
  };

  render() {
    const { iconName, isDisabled, onPress, style, text } = this.props;
    // The component itself serves as the style context. It has props but no themeName, so the
    // theme is the one that themeNamed gives for undefined.
    const styles = getPavButtonStyles(this);
    // The icon's label is used when there is no text, as a screen reader would otherwise have
    // nothing to read. Extra props are spread last and so replace the ones set before them. The
    // overlay ignores touches, or it would take them from the button beneath.
    return (
      <Pressable
        role="button"
        aria-label={iconName && !text ? labelOfIcon(iconName) : undefined}
        disabled={isDisabled}
        onPress={onPress}
        style={[styles.base, { elevation: this.getElevation(), opacity: this.getOpacity() }, style]}
        {...getExtraProps(this)}
      >
        {({ pressed }) => (
          <>
            {showIf(iconName)(<PavIcon size="small" iconName={iconName} fill={this.getIconFill()} />)}
            <PavTextBodyTwo style={styles.text}>{this.getText()}</PavTextBodyTwo>
            <View pointerEvents="none" style={[styles.overlay, pressed && { backgroundColor: 'rgba(0,0,0,.1)' }]} />
          </>
        )}
      </Pressable>
    );
  }

  getElevation() {
    // The same 4 that the style function passes to getIOSElevation, so both shadows should be
    // changed together.
    return this.props.appearance === 'contained' ? 4 : 0;
  }

  getOpacity() {
    // A disabled contained button stays opaque, because its overlay already covers it with
    // half-transparent white; fading it as well would dim it twice.
    return this.props.isDisabled && this.props.appearance !== 'contained' ? 0.5 : 1;
  }

  getIconFill() {
    // White to stand out on the primary colour that fills a contained button, dark on the other
    // two.
    return this.props.appearance === 'contained' ? 'white' : 'rgba(0,0,0,.78)';
  }

  getText() {
    // A missing text becomes an empty string, so the label element is still drawn.
    return this.props.text?.toUpperCase() ?? '';
  }
}

const { borderRadius, marginM } = layoutVariables;

function getPavButtonStyles({ props = {}, themeName }: StyleContext<Props> = {}) {
  const { appearance = 'outlined', iconName, isDisabled, isPrimary } = props;
  const { borderColor, colorPrimary } = themeNamed(themeName);
  const isContained = appearance === 'contained';
  // Each part is a list in which later entries win. With an icon, the label's minimum width of 64
  // drops to 0 and its left padding goes, so the text sits close to the icon. The primary colour
  // reaches the label in the appearance "text" alone, as a contained one is already white.
  return {
    base: [
      { ...centered, flexDirection: 'row', borderRadius, height: 36, maxHeight: 36 } as const,
      includeIf(appearance === 'outlined')({ borderColor, borderStyle: 'solid', borderWidth: 1 }),
      includeIf(isContained)({ backgroundColor: colorPrimary, ...getIOSElevation(4) }),
    ],
    overlay: [
      { ...fillParent, borderRadius },
      includeIf(isContained && isDisabled)({ backgroundColor: 'white', opacity: 0.5 }),
    ],
    text: [
      { letterSpacing: 0.55, lineHeight: 36, minWidth: 64, paddingHorizontal: marginM, textAlign: 'center' } as const,
      includeIf(isContained)({ color: 'white' }),
      includeIf(iconName)({ paddingLeft: 0, minWidth: 0 }),
      includeIf(isPrimary && appearance === 'text')({ color: colorPrimary }),
    ],
  };
}
