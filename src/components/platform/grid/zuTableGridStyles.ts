/*
 * Builds the grid's colours, fonts, borders and paddings from the current theme, under keys that
 * the layout shares. Some values, such as the greys of the ghost column and of a selected row, are
 * fixed and do not follow the theme. Each call returns new objects, so a caller that compares
 * styles by identity has to keep the result.
 */
import { rootStore } from '@/core/stores/rootStore';

/** The grid's looks in the current theme. */
export function zuTableGridStyles() {
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Spread into the cells and the multi-select box alike, so that their lines match along a row.
  const lines = { borderRightWidth: 1, borderBottomWidth: 1 };
  // Shared by the cells and the selection tray: a change here moves the content of both.
  const padding = { paddingHorizontal: 13, paddingVertical: 6 };
  return {
    zuDataTableCell: { ...lines, ...padding, borderColor: theme.dataTableGridBorderColor, alignItems: 'center' },
    zuTableGridMultiSelectContainer: { ...lines, borderColor: '#000' },
    zuTableGridStickySeparator: { width: 1, backgroundColor: theme.dataTableFrozenColumnSeparatorBackgroundColor },
    zuTableHeaderContentContainer: { alignItems: 'center', backgroundColor: theme.dataTableHeadingBackgroundColor },
    zuDataTableHeaderText: { ...theme.fonts.dataTableHeading, paddingLeft: 13 },
    zuDataTableHeaderMenu: { color: theme.dataTableHeadingIconColor, textAlign: 'center', fontSize: 10 },
    zuDataTableGhostColumn: { backgroundColor: '#999', opacity: 0.5 },
    zuDataTablePreloader: {
      justifyContent: 'center',
      zIndex: 1000,
      backgroundColor: theme.dataTablePreLoadBackgroundColor,
    },
    zuSelectionStatusTray: {
      container: {
        ...padding,
        borderTopWidth: 1,
        borderColor: '#dfdfdf',
        backgroundColor: '#555',
        alignItems: 'center',
        flexWrap: 'wrap',
      },
      icon: { name: 'close', size: 25, color: '#ffffff' },
    },
    zuSelectionStatusText: { fontSize: 18, color: '#fff' },
    /** No style: the colours that the rows choose from. */
    zuDataTableRow: {
      defaultColor: theme.colors.panel,
      dataTableListAlternatingColors: theme.dataTableListAlternatingColors,
      pressedColor: theme.listTapUnderlayColor,
      selectedColor: '#ccc',
    },
    zuDataTableRowText: theme.fonts.dataTableRow,
  } as const;
}
