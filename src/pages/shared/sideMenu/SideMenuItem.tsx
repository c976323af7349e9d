/*
 * Draws one entry of the side menu as a row to press. It keeps no state: the selection comes in
 * with the entry, and a press hands the entry back to the caller. The background is the active one
 * while the entry is selected or held down, whereas the text's color follows the selection alone.
 */
import { observer } from 'mobx-react-lite';
import { Pressable, Text } from 'react-native';
import { rootStore } from '@/core/zucore';

export interface SideMenuEntry {
  id: string;
  label: string;
  /**
   * Also told to screen readers, through aria-current.
   */
  isSelected?: boolean;
}

interface Props extends SideMenuEntry {
  onPress: (entry: SideMenuEntry) => void;
}

/**
 * `entry` gathers all props but `onPress`. It is a new object on each drawing, so callers should
 * compare entries by `id` and not by identity.
 */
export const SideMenuItem = observer(function SideMenuItem({ onPress, ...entry }: Props) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return (
    <Pressable
      role="button"
      aria-current={entry.isSelected ? 'page' : undefined}
      onPress={() => onPress(entry)}
      style={({ pressed }) => ({
        justifyContent: 'center',
        minHeight: 48,
        padding: theme.drawerMenuItemPadding,
        paddingLeft: 10,
        paddingRight: 50,
        backgroundColor:
          entry.isSelected || pressed ? theme.drawerMenuItemActiveBackgroundColor : theme.drawerMenuItemBackgroundColor,
      })}
    >
      <Text
        style={{
          color: entry.isSelected ? theme.drawerMenuItemActiveTextColor : theme.drawerMenuItemTextColor,
          fontFamily: theme.drawerMenuItemFontFamily,
          fontSize: theme.drawerMenuItemTextSize,
          fontWeight: theme.drawerMenuItemFontWeight,
          borderColor: theme.drawerMenuItemBorderColor,
          borderWidth: theme.drawerMenuBorderWidth,
        }}
      >
        {entry.label}
      </Text>
    </Pressable>
  );
});
