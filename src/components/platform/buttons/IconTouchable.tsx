/*
 * Draws a glyph inside a pressable and extends the touch area beyond what is drawn when the icon
 * is small. One box sizes the glyph and decides that extension, and without a label of its own the
 * button is named after its icon.
 */
import { type GestureResponderEvent, Pressable, type TextStyle, type ViewStyle } from 'react-native';
import { touchTarget } from '@/components/kit/contract';
import { describeIcon } from '@/components/kit/images/describeIcon';
import { Glyph } from '@/components/kit/images/Glyph';

interface Props {
  name: string;
  width?: number;
  height?: number;
  /** Its font size is the icon's size; the rest is for the container and the icon alike. */
  style?: TextStyle & ViewStyle;
  contextStyles?: { container?: ViewStyle; icon?: TextStyle };
  'aria-label'?: string;
  onPress?: (event: GestureResponderEvent) => void;
  onLongPress?: (event: GestureResponderEvent) => void;
}

/** A bare icon that takes touches. */
export function IconTouchable({ name, width = 25, height = 25, style = {}, contextStyles, ...props }: Props) {
  const { fontSize: size, ...shared } = style;
  // A font size wins over both measures: fontSize 30 with width 40 gives 30 by 30. The hit slop is
  // half of what the height lacks to touchTarget, and 0 for a box that is taller.
  const box = { width: size ?? width, height: size ?? height };
  return (
    <Pressable
      role="button"
      aria-label={props['aria-label'] ?? describeIcon(name)}
      hitSlop={Math.max(0, (touchTarget - box.height) / 2)}
      style={[shared, contextStyles?.container]}
      onPress={props.onPress}
      onLongPress={props.onLongPress}
    >
      <Glyph name={name} size={box.height} style={[box, shared, contextStyles?.icon]} />
    </Pressable>
  );
}
