import type { ComponentType, ReactNode } from 'react';
import type { Role, StyleProp, TextStyle, ViewProps, ViewStyle } from 'react-native';

/** Views, texts and pressables that can do little and cost little. For what is drawn by the hundred. */
export interface Plain {
  /** For our own layouts, in which nothing overlaps. */
  View: ComponentType<PlainViewProps>;
  Text: ComponentType<PlainTextProps>;
  /** A view that a document styles: it stacks, shrinks and places its children just as on a phone. */
  Box: ComponentType<PlainViewProps>;
  /** A text that a document styles, in a box if there is a style for one. */
  Label: ComponentType<PlainTextProps & { containerStyle?: StyleProp<ViewStyle>; children: string }>;
  Pressable: ComponentType<PlainPressableProps>;
  /** The only cell of a row, for screen readers. It takes no part in the layout. */
  Cell: ComponentType<{ children?: ReactNode }>;
  /** The style of a view whose children just stand one below the other, at its full width and without margins. */
  stack: ViewStyle;
}

interface PlainViewProps {
  role?: Role;
  style?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

interface PlainTextProps {
  style?: StyleProp<TextStyle>;
  numberOfLines?: number;
  children?: ReactNode;
}

/** A control inside it keeps its own touches. */
export interface PlainPressableProps extends Pick<ViewProps, 'aria-label' | 'aria-selected' | 'aria-expanded'> {
  role: 'button' | 'row';
  /** The id of what it stands for. The focus finds it by this when it is drawn anew. */
  item?: string;
  /** It takes no presses. Told that it is disabled, a screen reader would say so of the fields inside too. */
  isInert?: boolean;
  /** An iPhone's screen reader finds none of them in what is a control itself. */
  holdsFields?: boolean;
  onPress: () => void;
  /** The right mouse button does the same. */
  onLongPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** Lies over `style` while a finger is on it. */
  pressedStyle?: ViewStyle;
  /** For one that is placed absolutely. It stands apart from the style, which is to be one of a few. */
  top?: number;
  children?: ReactNode | ((state: { pressed: boolean }) => ReactNode);
}
