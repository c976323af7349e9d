import { StyleSheet, type StyleProp, type TextStyle, type ViewStyle } from 'react-native';
import { neutralScale } from '@/pav/components/scales';
import { darkThemeVariables } from '@/pav/components/themes';

export type Style = StyleProp<ViewStyle>;
export type Styles = Record<string, Style | StyleProp<TextStyle>>;

export const white = neutralScale[0];
export const darkSurface = neutralScale[7];

/** For list rows on a dark surface. */
export const darkRowTheme = { ...darkThemeVariables, listItemIconFill: white };

/** A browser knows these values only in a registered sheet, so they must not be merged into other styles. */
export const touchStyles = StyleSheet.create({
  childrenOnly: { pointerEvents: 'box-none' },
  none: { pointerEvents: 'none' },
});
