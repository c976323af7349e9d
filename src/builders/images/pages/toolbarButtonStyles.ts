/*
 * Works out the looks of a square toolbar button from the current theme, with another fill and a
 * thicker border once it is selected. The theme is read on each call, so a caller has to call
 * again after the theme or the selection changes.
 */
import { touchTarget } from '@/components/kit/contract';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import { rootStore } from '@/core/stores/rootStore';

export function toolbarButtonStyles({ isSelected = false } = {}): ThemedButtonStyles {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    button: {
      borderColor: theme.annotationPageButtonBorderColor,
      backgroundColor: isSelected
        ? theme.annotationPageButtonSelectedBackgroundColor
        : theme.annotationPageButtonBackgroundColor,
      // The theme's background alone is too faint to tell the chosen tool by in daylight.
      borderWidth: isSelected ? 3 : 1,
      width: touchTarget,
      height: touchTarget,
      padding: 0,
      marginVertical: 5,
      marginRight: 10,
    },
    buttonText: { fontWeight: 'normal' },
    icon: { color: theme.annotationPageButtonIconColor, fontSize: 20 },
  };
}
