/*
 * Wraps an icon in a round, pressable area of 40 by 40. The theme name picks the colour shown
 * under the finger and, in the dark theme, the icon's colour. A fill given by the caller comes
 * before either, and the icon draws itself in whatever colour it is handed.
 */
import { Component } from 'react';
import type { GestureResponderEvent } from 'react-native';
import type { IconSize } from '../../core/logic/buttons';
import { createStyleSheet } from '../createStyleSheet';
import { PavIcon } from '../PavIcon';
import { Highlight, type HighlightProps } from '../base/Highlight';
import { labelOfIcon, overridesOf, type StyleContext, type Styled } from '../base/styling';
import { darkThemeVariables, lightThemeVariables } from '../themes';
import { getExtraProps, type Declared, type WithExtra } from '../utilities';

interface Props extends Styled {
  fill: string;
  /** Shows behind the icon while it is pressed. */
  highlightColor?: string;
  iconName?: string;
  onPress?: (e: GestureResponderEvent) => void;
  size: IconSize;
  /** Any name but "light" is dark. */
  theme: string;
}

export type PavIconButtonProps = WithExtra<Props, HighlightProps>;

export class PavIconButton extends Component<PavIconButtonProps> {
  static defaultProps: Declared<Props> = {
    fill: '',
    highlightColor: undefined,
    iconName: undefined,
    onPress: undefined,
    size: 'regular',
    style: {},
    theme: 'light',
  };

  render() {
    // These props are applied after the extra ones are spread, so the press handler and the style
    // can't be replaced through them. The label is looked up among the props by hand for the same
    // reason, and falls back to one derived from the icon's name.
    const { fill, iconName, onPress, size, theme } = this.props;
    const styles = getPavIconButtonStyles({ props: this.props, themeName: theme });
    return (
      <Highlight
        {...getExtraProps(this)}
        aria-label={this.props['aria-label'] ?? labelOfIcon(iconName)}
        onPress={onPress}
        style={styles.base}
        underlayColor={styles.underlayColor}
      >
        <PavIcon fill={fill || styles.fill} iconName={iconName} size={size} />
      </Highlight>
    );
  }
}

/**
 * In the light theme the fill is left undefined. PavIcon then uses its default, an empty string,
 * and takes the colour from its own theme.
 */
function getPavIconButtonStyles({ props, themeName = 'light' }: StyleContext<Props> = {}) {
  const isLight = themeName === 'light';
  const theme = isLight ? lightThemeVariables : darkThemeVariables;
  // A radius of 20 is half the side, which makes the area a circle. An empty highlightColor counts
  // as none and gives way to the theme's colour.
  return createStyleSheet({
    common: {
      base: { borderRadius: 20, width: 40, height: 40 },
      underlayColor: props?.highlightColor || theme.iconButtonActiveBackgroundColor,
      fill: isLight ? undefined : theme.iconFill,
    },
    overrides: overridesOf(props),
  });
}
