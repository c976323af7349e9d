/*
 * Gives action icons the colour and size of the theme's default font.
 */
import { rootStore } from '@/core/stores/rootStore';

export function getActionIconStyles() {
  const { color, fontSize } = rootStore.themeStore.getSanitizedTheme().fonts.default;
  return { container: {}, icon: { color, fontSize } };
}
