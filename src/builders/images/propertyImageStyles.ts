/*
 * Styles for a small picture, worked out per call so that the indicator's colour follows the
 * current theme.
 */
import { rootStore } from '@/core/stores/rootStore';

export const propertyImageStyles = () => ({
  container: {},
  loadingIndicator: {
    color: rootStore.themeStore.getSanitizedTheme().statusLoadingIndicatorColor,
    size: 'large' as const,
  },
  image: { width: 25, height: 25 },
});
