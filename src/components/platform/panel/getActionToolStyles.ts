/*
 * Builds the styles of the tools, the overflow menu's button and the bar between groups from the
 * current theme. The theme is read on each call, so callers have to ask while rendering: a result
 * kept in a module constant would hold on to old colours.
 */
import { touchTarget } from '@/components/kit/contract';
import { rootStore } from '@/core/stores/rootStore';

export function getActionToolStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // `iconStyle.height` is also the size of a glyph, and `iconLabelSeparator` is a plain number
  // that `ActionTool` uses as a gap. `as const` keeps words such as 'row' from widening to string,
  // which the style types would refuse.
  return {
    actionTool: {
      actionButton: { marginRight: 8 },
      actionButtonContainer: {
        flexDirection: 'row',
        alignItems: 'center',
        justifyContent: 'center',
        minWidth: touchTarget,
        minHeight: touchTarget,
        padding: 8,
        marginVertical: 4,
        backgroundColor: theme.actionButtonBackgroundColor,
      },
      highlightedActionButtonContainer: { borderRadius: 3, backgroundColor: '#ccc' },
      iconStyle: { width: 20, height: 20 },
      labelStyle: theme.fonts.actionButtonLabel,
      iconLabelSeparator: 8,
    },
    actionMenu: {
      btnProps: {
        iconCls: 'dots-vertical',
        contextStyles: {
          buttonType: 'secondary',
          // Reaches into the room around it, so that a panel's bar is no higher for it.
          button: {
            borderWidth: 0,
            paddingTop: 5,
            paddingBottom: 5,
            minWidth: touchTarget,
            minHeight: touchTarget,
            marginVertical: -6,
            marginLeft: -8,
          },
          icon: { color: theme.actionIconColor, fontSize: theme.actionIconSize },
        },
      },
    },
    actionSeparator: { width: 2, height: 30, marginRight: 8, backgroundColor: theme.actionSeparatorColor },
  } as const;
}
