/*
 * Draws one entry of a menu, with an icon and a text in either order. The outer Pressable carries
 * the role, the selection, the handlers and the press feedback, while a View inside it carries the
 * container style. The feedback therefore leaves the container's own background in place.
 */
import { Pressable, View, type PressableProps, type TextStyle, type ViewStyle } from 'react-native';
import { touchTarget, type KitProps, type PressProps } from '@/components/kit/contract';
import { partId } from '@/components/kit/contract/partId';
import { describeIcon } from '@/components/kit/images/describeIcon';
import { Glyph } from '@/components/kit/images/Glyph';
import { mergeStyles } from '@/components/kit/styles/mergeStyles';
import { TextLabel } from '@/components/kit/text/TextLabel';
import { selectedIf } from '@/device/selectedIf';

/**
 * The selected styles take the place of the plain ones instead of adding to them, so an override
 * meant for both states has to be given twice.
 */
type Styles = Record<'container' | 'selectedContainer', ViewStyle> &
  Record<'icon' | 'text' | 'selectedIcon' | 'selectedText', TextStyle>;

export interface MenuItemProps extends KitProps<Styles>, PressProps, Pick<PressableProps, 'tabIndex'> {
  text?: string;
  iconName?: string;
  /** Puts the icon after the text. */
  reverse?: boolean;
  selected?: boolean;
}

export function MenuItem({
  text,
  iconName,
  reverse,
  selected,
  contextStyles,
  disabled,
  onPress,
  onLongPress,
  tabIndex,
  testID,
}: MenuItemProps) {
  const styles = mergeStyles(defaults, contextStyles);
  const glyph = iconName ? (
    <Glyph name={iconName} style={selected ? styles.selectedIcon : styles.icon} testID={partId(testID, 'icon')} />
  ) : null;
  // An entry with an icon alone takes its name from the icon. Where there is a text the label
  // stays undefined, so that the text itself is read out.
  return (
    <Pressable
      role="menuitem"
      aria-label={iconName && !text ? describeIcon(iconName) : undefined}
      {...selectedIf(selected, 'menuitem')}
      disabled={disabled}
      onPress={onPress}
      onLongPress={onLongPress}
      tabIndex={tabIndex}
      style={({ pressed }) => pressed && highlight}
      testID={partId(testID, 'touchable')}
    >
      <View style={selected ? styles.selectedContainer : styles.container} testID={partId(testID, 'container')}>
        {!reverse && glyph}
        {text ? (
          <TextLabel
            contextStyles={{ container: fillsRow, text: selected ? styles.selectedText : styles.text }}
            testID={partId(testID, 'text')}
          >
            {text}
          </TextLabel>
        ) : null}
        {reverse && glyph}
      </View>
    </Pressable>
  );
}

/**
 * A minimum instead of a fixed height keeps a short entry large enough to touch and still lets a
 * text that wraps make it taller.
 */
const row: ViewStyle = { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: touchTarget, padding: 12 };
/**
 * A mostly transparent grey shows up on light and dark backgrounds alike. On a selected entry that
 * is pressed, the two tints lie on top of each other and look stronger.
 */
const tint = 'rgba(128, 128, 128, 0.2)';
const defaults: Styles = {
  container: row,
  icon: {},
  text: { fontSize: 16 },
  selectedContainer: { ...row, backgroundColor: tint },
  selectedIcon: {},
  selectedText: { fontSize: 16, fontWeight: 'bold' },
};
/**
 * The text takes all the room that the icon leaves, which puts a reversed icon at the far end of
 * the row. Shrinking lets a long text wrap beside the icon.
 */
const fillsRow = { flexGrow: 1, flexShrink: 1 };
const highlight = { backgroundColor: tint, opacity: 0.8 };
