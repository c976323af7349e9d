/*
 * Joins the kit's text field with the theme's default font and accent colour.
 */
import { TextField } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

function getThemedTextFieldStyles() {
  // The underline colour doubles as the accent: a focused field gets it for border and outline.
  const { fonts, textInputUnderlineColor: accent } = rootStore.themeStore.getSanitizedTheme();
  return { container: {}, input: { ...fonts.default }, focusedInput: { borderColor: accent, outlineColor: accent } };
}

export const ThemedTextField = themeComponent(TextField, getThemedTextFieldStyles);
