/*
 * Gives a busy indicator its styles, mixing fixed layout with colours and fonts read from the
 * theme at the moment of the call.
 */
import { Dimensions } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';

export function getSdkBusyIndicatorStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Text may take 80% of the window but at most 290: a window 320 wide gives 256, one 400 wide
  // gives 290, not 320. A result kept over a rotation still holds the old width.
  const majorWidth = Math.min(0.8 * Dimensions.get('window').width, 290);
  return {
    absoluteContainer: {
      position: 'absolute',
      width: '100%',
      height: '80%',
      alignItems: 'center',
      justifyContent: 'center',
    },
    borderedContainer: {
      borderColor: 'black',
      borderWidth: 1,
      padding: 4,
      backgroundColor: theme.statusLoadingBackgroundColor,
    },
    spinnerTextContainer: { flexDirection: 'row', alignItems: 'center' },
    spinnerSize: 'large',
    spinnerColor: theme.statusLoadingIndicatorColor,
    majorText: { flexWrap: 'wrap', ...theme.fonts.loadingStatusMajor, marginLeft: 8, maxWidth: majorWidth },
    separatorContainer: { flexDirection: 'row', justifyContent: 'center' },
    separator: { height: 1, flex: 1, marginTop: 10, backgroundColor: 'grey' },
    minorText: { ...theme.fonts.loadingStatusMinor, marginTop: 8, maxWidth: majorWidth + 44 },
  } as const;
}
