/*
 * Shared styles for the test screens, and a helper that merges text styles over the theme's
 * default font, which it reads from the root store at each call.
 */
import { StyleSheet, type TextStyle } from 'react-native';
import { rootStore } from '@/core/zucore';

export const common = StyleSheet.create({
  fill: { flex: 1 },
  spread: { flex: 1, justifyContent: 'space-between' },
  title: { fontSize: 24, margin: 10 },
  label: { fontSize: 16, marginBottom: 8 },
  section: { borderWidth: 1, borderColor: '#999', padding: 10, marginHorizontal: 10, marginBottom: 20 },
});

/** The theme's default font, with both styles over it. */
export const withDefaultFont = (style?: TextStyle, override?: TextStyle) => ({
  styles: { ...rootStore.themeStore.getSanitizedTheme().fonts.default, ...style, ...override },
});
