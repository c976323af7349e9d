/*
 * Builds the looks of the transition form from the current theme. Names that begin with
 * goingOffline and goingOnline come in pairs, because the form puts them together from the
 * direction and a common ending. A new entry of this kind therefore needs its twin. The image
 * names are names of glyphs, and the font size of an image style also serves as the glyph's size.
 */
import { rootStore } from '@/core/zucore';

export function transitionProgressFormStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Shared by both directions, whose containers differ in the background alone.
  const form = { flex: 1, padding: 16, gap: 12 };
  // `as const` also keeps 'timing' a literal, which Bar needs to pick the function from Animated.
  return {
    goingOfflineFormContainer: { ...form, backgroundColor: theme.transitionToOfflineBackgroundColor },
    goingOnlineFormContainer: { ...form, backgroundColor: theme.transitionToOnlineBackgroundColor },
    imageContainer: {
      flex: 1,
      flexDirection: 'row',
      justifyContent: 'center',
      alignItems: 'center',
      overflow: 'hidden',
    },
    goingOfflineImageName: 'cloud-off-outline',
    goingOnlineImageName: 'cloud-check',
    goingOfflineImageStyle: { fontSize: 100, color: theme.goingOfflineImageColor },
    goingOnlineImageStyle: { fontSize: 100, color: theme.goingOnlineImageColor },
    upperTextContainer: { alignItems: 'center' },
    upperText: { ...theme.fonts.default, fontWeight: 'bold', textAlign: 'center' },
    progressContainer: { flexDirection: 'row', justifyContent: 'center' },
    progressBar: {
      color: theme.onlineOfflineProgressColor,
      unfilledColor: theme.onlineOfflineProgressUnfilledColor,
      borderWidth: 1,
      animationType: 'timing',
    },
    progressCircle: { size: 80, thickness: 6, color: theme.onlineOfflineProgressColor },
    buttonContainer: { alignItems: 'center' },
    lowerTextContainer: { alignItems: 'center' },
    lowerText: { ...theme.fonts.meta, textAlign: 'center' },
  } as const;
}
