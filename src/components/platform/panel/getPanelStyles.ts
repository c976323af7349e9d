import { rootStore } from '@/core/stores/rootStore';

export function getPanelStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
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
      titleText: { ...theme.fonts.panelTitle, flexShrink: 1, paddingVertical: 6 },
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
            button: { borderWidth: 0, padding: 0 },
            icon: { color: theme.navigationBarMenuIconColor, fontSize: 25 },
          },
        },
      },
    },
  } as const;
}
