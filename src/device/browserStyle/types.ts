import type { CSSProperties } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';

/** A style that only a browser has a use for, and that React Native's types may not know. On a phone it is empty. */
export type BrowserStyle = (css: CSSProperties) => ViewStyle & TextStyle;
