/*
 * Works out a button's styles for one variant from a colour scheme, a shared frame and the
 * caller's overrides. Two merges run in sequence and the disabled container is built from their
 * result, so an override of the plain container or of the variant's container reaches the disabled
 * look as well.
 */
import type { ColorValue, TextStyle, ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';

export type ButtonVariant = 'primary' | 'secondary';

export type ButtonStyles = Record<'container' | 'disabledContainer' | `${ButtonVariant}Container`, ViewStyle> &
  Record<'icon' | 'text' | `${ButtonVariant}${'Icon' | 'Text'}`, TextStyle> & {
    indicator: ViewStyle & { color?: ColorValue };
  };

interface Options {
  variant: ButtonVariant;
  padLeftText: boolean;
  padRightText: boolean;
  padIndicator: boolean;
}

/** The later wins: the variant's own colours, the caller's plain sub-styles, the caller's sub-styles for the variant. */
export function getButtonStyles(contextStyles: Partial<ButtonStyles> = {}, options: Options) {
  const { variant, padLeftText, padRightText, padIndicator } = options;
  const { color, backgroundColor } = schemes[variant];
  const plain = mergeStyles<Pick<ButtonStyles, 'container' | 'icon' | 'text' | 'indicator'>>(
    {
      container: { ...frame, backgroundColor },
      icon: { color },
      text: {
        color,
        fontSize: 16,
        textAlign: 'center',
        marginLeft: padLeftText ? gap : 0,
        marginRight: padRightText ? gap : 0,
      },
      indicator: { color, marginLeft: padIndicator ? gap : 0 },
    },
    contextStyles,
  );
  // Merged after the plain sub-styles, so for a secondary button `secondaryContainer` beats
  // `container`, while `primaryContainer` is not read.
  const styles = mergeStyles(plain, {
    container: contextStyles[`${variant}Container`],
    icon: contextStyles[`${variant}Icon`],
    text: contextStyles[`${variant}Text`],
  });
  // The half opacity comes after the container's own and before the caller's `disabledContainer`,
  // so the latter can replace it but an opacity set on the container cannot.
  return { ...styles, disabledContainer: { ...styles.container, opacity: 0.5, ...contextStyles.disabledContainer } };
}

const gap = 8;
const accent = '#004E72';
const frame = {
  minHeight: touchTarget,
  minWidth: touchTarget,
  padding: 10,
  borderWidth: 1,
  borderRadius: 6,
  borderColor: accent,
};
const schemes = {
  primary: { color: '#ffffff', backgroundColor: accent },
  secondary: { color: accent, backgroundColor: 'transparent' },
};
