/*
 * Joins the kit's text label with the theme's default font, through a style function that the
 * label with an image also builds on.
 */
import { TextLabel } from '@/components/kit';
import { rootStore } from '@/core/stores/rootStore';
import { themeComponent } from '@/core/theme/themeComponent';

export const getThemedTextLabelStyles = () => ({
  container: {},
  text: { ...rootStore.themeStore.getSanitizedTheme().fonts.default },
});

export const ThemedTextLabel = themeComponent(TextLabel, getThemedTextLabelStyles);
