import { type ReactNode, useRef } from 'react';
import { type ColorValue, type GestureResponderEvent, Pressable } from 'react-native';

export interface RowColors {
  underlayColor?: ColorValue;
  selectedUnderlayColor?: ColorValue;
  /** Shown while the finger is on the row. */
  tapUnderlayColor?: ColorValue;
}

interface Props extends RowColors {
  id: string;
  selected?: boolean;
  disabled?: boolean;
  onPress?: (id: string) => void;
  onLongPress?: (id: string) => void;
  children?: ReactNode;
}

export function BaseListRow({ id, selected, disabled, onPress, onLongPress, children, ...colors }: Props) {
  const isHeld = useRef(false);
  const background = (selected && colors.selectedUnderlayColor) || colors.underlayColor;

  const handleLongPress = () => {
    isHeld.current = true;
    onLongPress?.(id);
  };

  // A browser turns the lifted finger into a click, which would land on the menu that the long press has opened.
  const handleTouchEnd = (event: GestureResponderEvent) => {
    if (isHeld.current && event.cancelable) event.preventDefault();
  };

  return (
    <Pressable
      role="row"
      aria-selected={selected}
      disabled={disabled}
      onPress={() => onPress?.(id)}
      onLongPress={handleLongPress}
      onTouchStart={() => (isHeld.current = false)}
      onTouchEnd={handleTouchEnd}
      style={({ pressed }) => ({ backgroundColor: (pressed && colors.tapUnderlayColor) || background })}
    >
      {children}
    </Pressable>
  );
}
