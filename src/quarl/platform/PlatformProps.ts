import { createContext, type ReactNode } from 'react';
import type { TextStyle, ViewStyle } from 'react-native';
import { isObject } from '@/core/objectHelpers';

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

/** The named member of an extended style, if it is a style. */
export function subStyle(xStyle: ExtendedStyle | undefined, name: string): Style | undefined {
  const member = xStyle?.[name];
  return isObject(member) ? member : undefined;
}

/** The property that takes the focus in the enclosing view, while that is being edited. */
export const FocusPropertyName = createContext<string | undefined>(undefined);
