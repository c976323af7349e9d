import type { ReactNode } from 'react';
import { Pressable, type PressableProps } from 'react-native';
import type { Styled } from './styling';

export interface HighlightProps extends Omit<PressableProps, 'style' | 'children'>, Styled {
  children?: ReactNode;
  underlayColor?: string;
}

/** A button that shows a colour while it is pressed. On phones `TouchableHighlight` drops `role` and the `aria-` states. */
export function Highlight({ underlayColor = 'black', style, ...props }: HighlightProps) {
  return (
    <Pressable
      role="button"
      {...props}
      style={({ pressed }) => [style, pressed && { backgroundColor: underlayColor }]}
    />
  );
}
