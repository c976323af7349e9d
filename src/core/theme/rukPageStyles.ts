import { rootStore } from '@/core/stores/rootStore';

/** Gives the footer of a product page the colour of the navigation bar. */
export function rukPageStyles() {
  const { navigationBarBackgroundColor } = rootStore.themeStore.getSanitizedTheme();
  return { panelContainer: { panelHeaderStyle: { backgroundColor: navigationBarBackgroundColor } } };
}
