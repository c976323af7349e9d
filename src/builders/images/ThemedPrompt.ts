/*
 * Gives the kit's Prompt the fonts and colours of the theme, which are read when the style
 * function runs and not when the module loads.
 */
import { Prompt } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

function themedPromptStyles() {
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  return {
    modal: {},
    title: { ...fonts.detailsLabel, fontWeight: 'bold' as const },
    message: fonts.detailsLabel,
    buttons: { container: { backgroundColor: colors.buttons }, text: fonts.detailsLabel },
  };
}

export const ThemedPrompt = themeComponent(Prompt, themedPromptStyles);
