import type { ComponentType, ReactNode } from 'react';
import type { Role, StyleProp, TextStyle, ViewStyle } from 'react-native';

/** A view and a text that only show something: no touches or measures. For what is drawn by the hundred. */
export interface Plain {
  View: ComponentType<{ role?: Role; style?: StyleProp<ViewStyle>; children?: ReactNode }>;
  Text: ComponentType<{ style?: StyleProp<TextStyle>; numberOfLines?: number; children?: ReactNode }>;
  /** The style of a view whose children just stand one below the other, at its full width and without margins. */
  stack: ViewStyle;
  /** The style of one that a document styles: it stacks, shrinks and places its children just as on a phone. */
  layer: ViewStyle & TextStyle;
  /** The style of a view whose content never reaches beyond it. */
  sealed: ViewStyle;
}
