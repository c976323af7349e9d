import { useRef } from 'react';
import {
  type ColorValue,
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  type ViewStyle,
} from 'react-native';

const RIGHT_BUTTON = 2;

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
  style?: StyleProp<ViewStyle>;
  children?: PressableProps['children'];
}

export function BaseListRow({ id, selected, disabled, onPress, onLongPress, style, children, ...colors }: Props) {
  const isHeld = useRef(false);
  const background = (selected && colors.selectedUnderlayColor) || colors.underlayColor;

  const handleLongPress = (event: GestureResponderEvent) => {
    if (disabled || isOnInput(event)) return;
    isHeld.current = true;
    onLongPress?.(id);
  };

  // A browser turns the lifted finger into a click, which would land on the menu that the long press has opened.
  const handleTouchEnd = (event: GestureResponderEvent) => {
    if (isHeld.current && event.cancelable) event.preventDefault();
  };

  // The right mouse button does what a long press does. A held finger raises the same event, after its long press.
  const onContextMenu = (event: GestureResponderEvent & { button?: number }) => {
    if (!onLongPress || disabled || isOnInput(event)) return;
    event.preventDefault();
    if (event.button === RIGHT_BUTTON) onLongPress(id);
  };

  // Not the Pressable's own `disabled`: that would tell a screen reader that the fields inside are disabled too.
  return (
    <Pressable
      role="row"
      aria-selected={selected}
      tabIndex={disabled ? -1 : 0}
      onPress={(event) => !disabled && !isOnInput(event) && onPress?.(id)}
      onLongPress={handleLongPress}
      onTouchStart={() => (isHeld.current = false)}
      onTouchEnd={handleTouchEnd}
      {...{ onContextMenu }}
      style={({ pressed }) => [
        style,
        { backgroundColor: (pressed && !disabled && colors.tapUnderlayColor) || background },
      ]}
    >
      {children}
    </Pressable>
  );
}

/** On a phone a text field or a switch keeps its touches to itself; in a browser they reach the row too. */
const isOnInput = (event?: GestureResponderEvent) => ['INPUT', 'TEXTAREA'].includes(Object(event?.target).tagName);
