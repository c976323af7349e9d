/*
 * Gives both fields the same starting look, to which each adds its own sub-styles in its
 * `defaults`.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { looks } from '@/components/kit/styles/looks';

/** The sub-styles that `DropDown` and `AutoComplete` share. */
export type ChoiceStyles = Record<'container' | 'disabledContainer' | 'selectedMenuItem', ViewStyle> &
  Record<'icon' | 'text' | 'menuIcon' | 'menuText' | 'selectedMenuItemText', TextStyle> & {
    /**
     * Holds a text colour that a view cannot use; `ChoiceRow` moves it to the row's text.
     */
    menuItem: ViewStyle & Pick<TextStyle, 'color'>;
  };

export const choiceStyles: ChoiceStyles = {
  container: looks.field,
  disabledContainer: looks.disabledField,
  icon: { fontSize: 12 },
  text: looks.fieldText,
  menuItem: { minWidth: 200, paddingHorizontal: 16 },
  menuIcon: {},
  menuText: {},
  selectedMenuItem: {},
  selectedMenuItemText: {},
};
