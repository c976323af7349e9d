/*
 * Joins the kit's auto-complete with styles from the theme. They are handed over as a function,
 * which leaves it to `themeComponent` when the theme is read.
 */
import { AutoComplete } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

/**
 * Border and menu share the theme's drop-down values, and the selected item those of the active
 * drawer item, so a change to either group shows here too.
 */
function getThemedAutoCompleteStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    container: {
      borderWidth: theme.dropDownBorderWidth,
      borderStyle: theme.dropDownBorderStyle,
      borderColor: theme.dropDownBorderColor,
      borderRadius: theme.dropDownBorderRadius,
    },
    icon: { ...theme.fonts.default },
    list: {},
    menuIcon: { ...theme.fonts.default },
    menuItem: { backgroundColor: theme.dropDownMenuBackgroundColor, color: theme.dropDownMenuTextColor },
    menuText: { ...theme.fonts.default },
    selectedMenuItem: { backgroundColor: theme.drawerMenuItemActiveBackgroundColor },
    selectedMenuItemText: { color: theme.drawerMenuItemActiveTextColor },
  };
}

export const ThemedAutoComplete = themeComponent(AutoComplete, getThemedAutoCompleteStyles);
