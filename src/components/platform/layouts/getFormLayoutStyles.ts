/*
 * Builds the style objects for cells, dividers and tabs anew on each call, with text and highlight
 * colours from the current theme and lines in a fixed grey.
 */
import { rootStore } from '@/core/stores/rootStore';

/** Faint on any background that a tenant chooses. */
const LINE_COLOR = 'rgba(128, 128, 128, 0.35)';

export function getFormLayoutStyles() {
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  // `as const` keeps values such as 'hidden' and 'absolute' as literal types; React Native's style
  // types would not accept a plain string there.
  return {
    cell: { flex: 1, overflow: 'hidden' },
    divider: { flexBasis: 1, backgroundColor: LINE_COLOR },
    tabBar: { flexGrow: 0, flexShrink: 0, borderBottomWidth: 1, borderColor: LINE_COLOR },
    tabs: { flexGrow: 1 },
    tab: { flexGrow: 1, minHeight: 48, justifyContent: 'center', paddingHorizontal: 12 },
    pressedTab: { backgroundColor: colors.alternate3 },
    label: { ...fonts.default, fontWeight: '600', textAlign: 'center', color: colors.alternate1 },
    chosenLabel: { color: colors.controls },
    underline: { position: 'absolute', left: 0, right: 0, bottom: 0, height: 3, backgroundColor: colors.controls },
  } as const;
}
