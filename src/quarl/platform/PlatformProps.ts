import type { ReactNode } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';

/** One record, with references and expressions resolved. It comes from a document: expect any value in it. */
export type Style = TextStyle & ViewStyle;

/** Named sub-styles and settings that each component reads for itself. */
export type ExtendedStyle = Record<string, unknown>;

/** What every platform component gets from its node, beside the node's other attributes as written. */
export interface PlatformProps {
  style?: Style;
  xStyle?: ExtendedStyle;
  children?: ReactNode;
}
