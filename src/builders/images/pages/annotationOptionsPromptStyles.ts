/*
 * Builds the looks of the options form from the fonts of the current theme and some fixed colours.
 */
import type { TextStyle, ViewStyle } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

export function annotationOptionsPromptStyles() {
  const { fonts } = rootStore.themeStore.getSanitizedTheme();
  // `linePreview` is as high as the heaviest line, 12, so that the form does not shift when
  // another thickness is chosen.
  return {
    panelTitle: { ...fonts.panelTitle, color: fonts.default.color, padding: 10 },
    titleHeader: { backgroundColor: '#006e96', paddingVertical: 5, paddingHorizontal: 10 },
    titleHeaderText: { ...fonts.default, color: 'white', fontWeight: 'bold' },
    choice: { margin: 10, gap: 10 },
    swatch: { width: 25, height: 25, borderWidth: 1, borderColor: 'grey' },
    linePreview: { height: 12, justifyContent: 'center' },
  } satisfies Record<string, ViewStyle | TextStyle>;
}
