/*
 * Gives the styles of a page's header: defaults from the theme, merged with what the caller
 * passes. The merge goes into the nested objects, so a caller can change a single property of a
 * box and keep the rest.
 */
import type { ViewStyle } from 'react-native';
import type { ThemedButtonStyles } from '@/components/platform/buttons/getThemedButtonStyles';
import { objectHelpers, rootStore } from '@/core/zucore';

export interface HeaderContextStyles {
  appBarButtons?: ThemedButtonStyles;
  appBarBackground?: { headerStyle?: ViewStyle };
  layout?: Partial<Record<'leftBox' | 'centerBox' | 'rightBox' | 'boxContainer', ViewStyle>>;
}

export function getHeaderStyles(contextStyles?: HeaderContextStyles) {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // `Required` makes the compiler ask for all three groups, but not for each box, as `layout` is
  // itself Partial.
  const defaults: Required<HeaderContextStyles> = {
    appBarButtons: {
      buttonType: 'secondary',
      button: { borderWidth: 0 },
      icon: { color: theme.navigationBarTintColor, fontSize: theme.drawerExpandIconFontSize },
    },
    appBarBackground: {
      headerStyle: { backgroundColor: theme.navigationBarBackgroundColor, borderBottomWidth: 0, elevation: 0 },
    },
    layout: {
      leftBox: { flexShrink: 1 },
      centerBox: { flex: 1, paddingHorizontal: 5 },
      rightBox: { flexShrink: 0 },
      boxContainer: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 10, minHeight: 52 },
    },
  };
  const { appBarButtons, appBarBackground, layout } = objectHelpers.deepMerge(defaults, contextStyles);
  // The boxes end up on the same level as `drawerButton` and `appHeader`, so a box of either name
  // would replace that entry.
  return { drawerButton: appBarButtons, appHeader: appBarBackground, ...layout };
}
