/*
 * Builds the styles of the error views from the current theme. They are computed on each call and
 * not once on loading, so a view that is drawn after a change of theme gets the new colors.
 * Entries with an `icon` inside are meant for a component's contextStyles, the flat ones for a
 * View or a Text.
 */
import { rootStore } from '@/core/zucore';

export function getErrorStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Without `as const` at the end, 'row' would widen to string, which the style types refuse.
  return {
    header: { container: { paddingVertical: 8 }, icon: { color: theme.errorTitleIconColor } },
    titleRule: { height: 1, backgroundColor: theme.errorTitleContentSeparatorColor },
    list: { flex: 1, gap: 8, margin: 5, padding: 5, backgroundColor: theme.errorContainerBackgroundColor },
    entry: { paddingVertical: 10 },
    entryRule: { height: 2, backgroundColor: theme.errorMessageSeparatorColor },
    title: { ...theme.fonts.error, marginBottom: 10 },
    message: {
      flexShrink: 1,
      // Otherwise a long word in a browser takes the ends of all lines out of sight.
      minWidth: 0,
      color: theme.errorMessageColor,
      fontFamily: theme.fonts.fontFamily,
      fontSize: theme.fonts.fontSizeMedium,
    },
    stackToggle: { icon: { color: theme.errorStacktraceColor } },
    stack: { marginLeft: 8, marginTop: 10, color: theme.errorStacktraceColor },
    child: { flexDirection: 'row', alignItems: 'center', gap: 8, marginLeft: 25, marginTop: 10, width: '90%' },
  } as const;
}
