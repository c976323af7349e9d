/*
 * Works out icon and animation of the button that opens a compact row, from the caller's own
 * values or else the theme's.
 */
import { rootStore } from '@/core/stores/rootStore';
import { textIn } from '@/components/platform/lists/textIn';

export type DisclosureButtonStyles = ReturnType<typeof getCompactListDisclosureButtonStyles>;

/** An empty value of the caller's leaves the theme's. */
export function getCompactListDisclosureButtonStyles(own: Record<string, unknown> = {}) {
  // Sizes and durations may come as texts: '24' becomes 24. Missing, unreadable and 0 all yield
  // the theme's number, so 0 cannot switch the animation off.
  const theme = rootStore.themeStore.getSanitizedTheme();
  return {
    iconName: textIn(own, 'iconName') || theme.compactListDiscloseImage,
    iconColor: textIn(own, 'iconColor') || theme.compactListDiscloseIconColor,
    iconSize: Number(own.iconSize) || theme.compactListDiscloseIconSize,
    animationDuration: Number(own.animationDuration) || theme.compactListDiscloseAnimationDuration,
  };
}
