/*
 * Draws one list row as a pressable that hands its own `id` to the tap and long press handlers,
 * and picks its background from the selected and normal colours.
 */
import type { ColorValue } from 'react-native';
import { plain } from '@/device/plain';
import type { PlainPressableProps } from '@/device/plain/types';

export interface RowColors {
  underlayColor?: ColorValue;
  selectedUnderlayColor?: ColorValue;
  /** Shown while the finger is on the row. */
  tapUnderlayColor?: ColorValue;
}

interface Props extends RowColors, Pick<PlainPressableProps, 'style' | 'top' | 'children' | 'holdsFields'> {
  id: string;
  selected?: boolean;
  disabled?: boolean;
  onPress?: (id: string) => void;
  onLongPress?: (id: string) => void;
}

export function BaseListRow(props: Props) {
  const { id, selected, disabled, onPress, onLongPress, tapUnderlayColor } = props;
  // A selected row without a `selectedUnderlayColor` keeps the normal colour.
  const backgroundColor = (selected && props.selectedUnderlayColor) || props.underlayColor;
  // An empty id, which `BaseList` passes when it has no `keyExtractor`, becomes no `item` at all.
  // The long press stays undefined unless a handler is given.
  return (
    <plain.Pressable
      role="row"
      item={id || undefined}
      aria-selected={selected}
      isInert={disabled}
      holdsFields={props.holdsFields}
      onPress={() => onPress?.(id)}
      onLongPress={onLongPress && (() => onLongPress(id))}
      style={[props.style, { backgroundColor }]}
      pressedStyle={tapUnderlayColor ? { backgroundColor: tapUnderlayColor } : undefined}
      top={props.top}
    >
      {props.children}
    </plain.Pressable>
  );
}
