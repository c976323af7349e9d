/*
 * Draws one row of a popup menu, or a separator, from a menu entry. `asMenuItem` decides which of
 * the two an entry becomes and hands the entry to the row as its `value`. A press goes through
 * `handlePress`, which reaches the surrounding menu by `OpenMenuContext`. Colours, sizes and fonts
 * come from the theme store, with the caller's `contextStyles` laid over them.
 */
import { Observer } from 'mobx-react-lite';
import { use } from 'react';
import { Pressable, Text, type TextStyle, type ViewStyle } from 'react-native';
import { Icon } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { MenuSpec } from '@/core/uiHelper/MenuSpec';
import { ContextMenuSeparator } from './ContextMenuSeparator';
import { OpenMenuContext } from './OpenMenuContext';

interface ContextMenuItemProps<Value = unknown> {
  contextStyles?: { container?: ViewStyle; icon?: TextStyle; text?: TextStyle };
  id?: string | null;
  value: Value;
  text?: string | null;
  iconName?: string;
  /**
   * Has no effect on a row without `iconName`.
   */
  iconOnRight?: boolean;
  isDisabled?: boolean;
  isSelected?: boolean;
  onPress?: (item: ContextMenuItemProps<Value>) => void;
}

/** What a row needs of a menu entry; a `MenuSpec` has it. */
export interface MenuEntry {
  id?: string | null;
  key?: string;
  menuText?: string | null;
  containsLineSeparator?: boolean;
}

export function ContextMenuItem<Value = undefined>(
  props: Omit<ContextMenuItemProps<Value>, 'value'> & { value?: Value },
) {
  const { text, iconName, isDisabled, onPress } = props;
  const menu = use(OpenMenuContext);

  // The menu closes first, so its owner hears that it is hidden before the row's handler runs and
  // perhaps opens something else. The menu's own listener comes last. Outside an open menu the
  // context is undefined, and just the row's handler is called.
  const handlePress = () => {
    menu?.close();
    onPress?.(props as ContextMenuItemProps<Value>);
    menu?.onMenuItemPress?.(props);
  };

  // The theme is read inside this function, so `Observer` tracks it and redraws the row when it
  // changes.
  return (
    <Observer>
      {() => {
        const styles = getStyles(props);
        return (
          <Pressable
            role="menuitem"
            disabled={isDisabled}
            onPress={handlePress}
            style={({ pressed }) => [styles.container, pressed && styles.pressed]}
          >
            {iconName ? (
              <Icon name={iconName} size={styles.icon.fontSize} contextStyles={{ icon: styles.icon }} />
            ) : null}
            {text ? <Text style={styles.text}>{text}</Text> : null}
          </Pressable>
        );
      }}
    </Observer>
  );
}

/** The row, or the separator, for a menu entry. The row reports the entry as its `value`. */
ContextMenuItem.asMenuItem = <Entry extends MenuEntry>(
  entry: Entry,
  onPress?: (item: ContextMenuItemProps<Entry>) => void,
) => {
  const { id, key, menuText, containsLineSeparator } = entry;
  // Separators must be sorted out first, because a row would make even a heading pressable.
  if (MenuSpec.isSeparator(entry)) {
    return (
      <ContextMenuSeparator
        key={key ?? 'separator'}
        menuText={menuText}
        containsLineSeparator={containsLineSeparator}
      />
    );
  }
  return <ContextMenuItem key={key ?? id} id={id} value={entry} text={menuText} onPress={onPress} />;
};

/**
 * Caller's styles are spread last and win over the theme. The pressed background is the exception:
 * the row lays it over the finished container style.
 */
function getStyles({
  contextStyles,
  iconOnRight,
  iconName,
  isSelected,
}: Omit<ContextMenuItemProps, 'value' | 'onPress'>) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    container: {
      flexDirection: iconOnRight && iconName ? 'row-reverse' : 'row',
      alignItems: 'center',
      gap: 12,
      minHeight: 48,
      minWidth: 200,
      paddingHorizontal: 16,
      paddingVertical: 8,
      backgroundColor: isSelected ? theme.menuActiveItemBackgroundColor : theme.menuBackgroundColor,
      ...contextStyles?.container,
    },
    pressed: { backgroundColor: theme.menuActiveItemBackgroundColor },
    icon: { fontSize: theme.menuIconSize, color: theme.menuIconColor, ...contextStyles?.icon },
    text: { ...theme.fonts.menu, flexGrow: 1, flexShrink: 1, ...contextStyles?.text },
  } as const;
}
