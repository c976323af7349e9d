/*
 * Wraps Pressable as a button with one container style for use and another for the disabled state.
 * Handlers, accessibility props and children go through to Pressable.
 */
import type { ReactNode } from 'react';
import { Pressable, type AccessibilityProps, type PressableProps, type ViewStyle } from 'react-native';
import type { KitProps, PressProps } from '@/components/kit/contract';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';

interface Styles {
  container: ViewStyle;
  disabledContainer: ViewStyle;
}

export interface ButtonBaseProps
  extends KitProps<Styles>, PressProps, AccessibilityProps, Pick<PressableProps, 'tabIndex'> {
  children?: ReactNode;
}

/** A touchable area that dims while it is pressed. */
export function ButtonBase({ contextStyles, disabled, ...pressableProps }: ButtonBaseProps) {
  const styles = mergeStyles(defaults, contextStyles);
  // Props spread after role can replace it, while disabled and style are set last and cannot be
  // overridden.
  return (
    <Pressable
      role="button"
      {...pressableProps}
      disabled={disabled}
      style={({ pressed }) => [disabled ? styles.disabledContainer : styles.container, pressed && pressedStyle]}
    />
  );
}

const row: ViewStyle = { flexDirection: 'row', alignItems: 'center', justifyContent: 'center' };
/**
 * The disabled style takes the place of the container style instead of adding to it, so it repeats
 * the row. A caller that changes the container's look has to change both.
 */
const defaults: Styles = { container: row, disabledContainer: { ...row, opacity: 0.5 } };
const pressedStyle = { opacity: 0.6 };
