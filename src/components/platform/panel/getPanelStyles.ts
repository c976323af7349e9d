/*
 * Builds the styles of a panel's header and of the menu button among form controls, from the theme
 * as it is at the time of the call. `PanelHeader` merges them with its caller's styles.
 */
import { touchTarget } from '@/components/kit/contract';
import { rootStore } from '@/core/stores/rootStore';

/**
 * Serves both as the icon's size and in the button's margin, which takes back what the touch
 * target adds: with a target of 45, a margin of -10 on each side leaves the button 25 of room.
 */
const menuIconSize = 25;

export function getPanelStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // `PanelHeader` calculates with `paddingLeft`, `gap` and the icon's `fontSize`, so these have to
  // stay numbers. `narrowTitleText` is laid over `titleText` and replaces just size and weight.
  return {
    panelHeader: {
      container: {
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'flex-end',
        flexWrap: 'wrap',
        backgroundColor: theme.panelBackgroundColor,
      },
      iconAndTitleContainer: {
        flexDirection: 'row',
        alignItems: 'center',
        flexGrow: 1,
        flexShrink: 1,
        gap: 8,
        paddingLeft: 12,
      },
      icon: { color: theme.panelIconColor, fontSize: 45 },
      iconTextContainer: {},
      titleText: { ...theme.fonts.panelTitle, flexShrink: 1, minWidth: 0, paddingVertical: 6 },
      narrowTitleText: { fontSize: theme.fonts.fontSizeMedium, fontWeight: 'bold' },
      tools: {
        flexDirection: 'row',
        alignItems: 'center',
        flexShrink: 1,
        flexWrap: 'wrap',
        justifyContent: 'flex-end',
      },
    },
    formControls: {
      actionMenu: {
        btnProps: {
          iconCls: 'menu',
          contextStyles: {
            buttonType: 'secondary',
            // A finger may miss the icon by as much as the bar has room for.
            button: {
              borderWidth: 0,
              padding: 0,
              minWidth: touchTarget,
              minHeight: touchTarget,
              margin: (menuIconSize - touchTarget) / 2,
            },
            icon: { color: theme.navigationBarMenuIconColor, fontSize: menuIconSize },
          },
        },
      },
    },
  } as const;
}
