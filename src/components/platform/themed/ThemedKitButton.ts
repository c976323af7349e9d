/*
 * Joins the kit's button with the theme's values for its primary and secondary variants.
 */
import { Button } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

/**
 * What does not depend on the variant stands in the unprefixed entries: the icon's size is set
 * once in `icon`, while its colour comes from `primaryIcon` or `secondaryIcon`. A new themed value
 * belongs in both variants if they are to differ.
 */
function getThemedKitButtonStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    container: {},
    disabledContainer: {},
    icon: { fontSize: theme.buttonIconSize },
    indicator: { color: theme.statusLoadingIndicatorColor },
    text: { ...theme.fonts.default },
    primaryContainer: {
      backgroundColor: theme.buttonPrimaryBackgroundColor,
      borderColor: theme.buttonPrimaryBorderColor,
    },
    primaryIcon: { color: theme.buttonIconPrimaryColor },
    primaryText: { ...theme.fonts.buttonPrimary },
    secondaryContainer: {
      backgroundColor: theme.buttonSecondaryBackgroundColor,
      borderColor: theme.buttonSecondaryBorderColor,
    },
    secondaryIcon: { color: theme.buttonIconSecondaryColor },
    secondaryText: { ...theme.fonts.buttonSecondary },
  };
}

export const ThemedKitButton = themeComponent(Button, getThemedKitButtonStyles);
