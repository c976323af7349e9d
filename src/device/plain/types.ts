import type { ComponentType, ReactNode } from 'react';
import type { StyleProp, TextStyle, ViewStyle } from 'react-native';

/** A view and a text that only show something: no touches, roles or measures. For what a list repeats in every row. */
export interface Plain {
  View: ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;
  Text: ComponentType<{ style?: StyleProp<TextStyle>; numberOfLines?: number; children?: ReactNode }>;
  /** The style of a view whose children just stand one below the other, at its full width and without margins. */
  stack: ViewStyle;
  /** The style of a view whose content never reaches beyond it. */
  sealed: ViewStyle;
}
