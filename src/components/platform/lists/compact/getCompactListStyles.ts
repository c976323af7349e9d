/*
 * Picks the text styles of a compact list from the theme's fonts; the separator takes only the
 * value font's colour.
 */
import { rootStore } from '@/core/stores/rootStore';

export function getCompactListStyles() {
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  return {
    col0Value: fonts.compactListCol0,
    colNValue: fonts.compactListColN,
    colNHeading: fonts.compactListColNLabel,
    colNSeparator: { color: fonts.compactListColN.color },
    colNSeparatorContent: ': ',
  };
}
