/*
 * Turns the shared choice styles into the sub-styles of a `MenuItem` and hands selection,
 * disabling, press and tab index through unchanged.
 */
import { MenuItem, type MenuItemProps } from '@/components/kit/buttons/MenuItem';
import type { Choice } from './Choice';
import type { ChoiceStyles } from './choiceStyles';

interface Props extends Pick<MenuItemProps, 'selected' | 'disabled' | 'onPress' | 'tabIndex'> {
  item: Choice;
  styles: ChoiceStyles;
}

export function ChoiceRow({ item, styles, ...menuItemProps }: Props) {
  // A theme names the text's colour beside the row's background, where a view has no use for it.
  const { color, ...container } = styles.menuItem;
  // A selected row keeps the plain row's shape but not its background, which would otherwise show
  // wherever `selectedMenuItem` names none.
  const { backgroundColor: _background, ...shape } = container;
  // The row's `color` wins over one in `menuText`; without it, the spread adds nothing.
  const text = { ...styles.menuText, ...(color && { color }) };
  return (
    <MenuItem
      {...menuItemProps}
      text={item.text}
      iconName={item.icon ?? undefined}
      contextStyles={{
        container,
        icon: styles.menuIcon,
        text,
        selectedContainer: { ...shape, ...styles.selectedMenuItem },
        selectedIcon: { ...styles.menuIcon, ...styles.selectedMenuItemText },
        selectedText: { ...text, ...styles.selectedMenuItemText },
      }}
    />
  );
}
