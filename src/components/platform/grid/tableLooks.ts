/*
 * Merges the grid's layout with the colours and fonts of the current theme into one ready set of
 * styles. The computed value spreads the themed part over the structure, so a property that both
 * set takes the themed value. MobX keeps the result while an observer reads it, and builds a new
 * object when an observable read on the way changes. Outside a reaction each `get()` computes it
 * anew, and then nothing may rely on its identity.
 */
import { computed } from 'mobx';
import type { TextStyle, ViewStyle } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';
import { MULTI_SELECT_WIDTH, ROW_HEIGHT } from './gridSizes';

/**
 * Derived from the computed value itself, so a style added below is at once known to whoever
 * receives the looks.
 */
export type TableLooks = ReturnType<typeof tableLooks.get>;

/**
 * Takes the free room of a cell and shrinks when there is too little. It is spread last in
 * `cellText`, so no font setting of the theme can undo it.
 */
const fill = { flexGrow: 1, flexShrink: 1 };

/** Both style sheets laid over each other, once for each theme and not for each of hundreds of cells. */
export const tableLooks = computed(() => {
  // This function and the next may be defined further down, because the callback first runs on a
  // `get()`, when the whole module has been evaluated.
  const structure = zuTableGridStructure();
  const themed = zuTableGridStyles();
  // These four are colours to choose from and no style, which is why `row` below is taken from the
  // structure alone.
  const { defaultColor, dataTableListAlternatingColors, pressedColor, selectedColor } = themed.zuDataTableRow;
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
  // A list such as 'white, #eee' becomes ['white', '#eee']. It is split at each comma, so a colour
  // in it must contain none. Without a list, or with an empty one, `rowColors` holds just the
  // default colour and so still has an entry.
  return {
    rowColors: dataTableListAlternatingColors
      ? dataTableListAlternatingColors.split(',').map((color) => color.trim())
      : [defaultColor],
    pressedColor,
    selectedColor,
    cellFont: themed.zuDataTableRowText,
    styles: {
      row: structure.zuDataTableRow,
      cell: { ...structure.zuDataTableCell, ...themed.zuDataTableCell },
      cellText: { ...fonts.default, ...themed.zuDataTableRowText, ...fill },
      // The row takes the touches, not a link or a picture in one of its cells.
      cellControl: {
        flexDirection: 'row',
        ...fill,
        alignSelf: 'stretch',
        alignItems: 'center',
        overflow: 'hidden',
        pointerEvents: 'none',
      },
      atEnd: { justifyContent: 'flex-end', textAlign: 'right' },
      separator: { ...structure.zuTableGridStickySeparator, ...themed.zuTableGridStickySeparator },
      multiSelectBox: { ...structure.zuTableGridMultiSelectContainer, ...themed.zuTableGridMultiSelectContainer },
      heading: { ...structure.zuTableHeaderContentContainer, ...themed.zuTableHeaderContentContainer },
      headingText: { ...structure.zuDataTableHeaderText, ...themed.zuDataTableHeaderText },
      headingMenu: structure.zuDataTableHeaderMenu,
      headingMenuSign: themed.zuDataTableHeaderMenu,
      ghost: { ...structure.zuDataTableGhostColumn, ...themed.zuDataTableGhostColumn },
      cover: { ...structure.zuDataTablePreloader, ...themed.zuDataTablePreloader },
      // The grey of a selected row alone is hard to tell from that of every second row.
      selectionMark: { position: 'absolute', top: 0, bottom: 0, left: 0, width: 5, backgroundColor: colors.controls },
    } satisfies Record<string, ViewStyle | TextStyle>,
  };
});

/** The grid's layout. The same key of `zuTableGridStyles` is laid over it. */
export const zuTableGridStructure = () =>
  ({
    zuTableGrid: { flex: 1 },
    zuTableGridLabel: { flexDirection: 'row' },
    zuTableGridLabelText: { flex: 1 },
    zuTableGridStickySeparator: { position: 'absolute', top: 0, bottom: 0, left: '100%' },
    zuDataTableRow: { flexDirection: 'row', height: ROW_HEIGHT },
    zuDataTableCell: { flexDirection: 'row', height: ROW_HEIGHT },
    zuTableHeaderContentContainer: { flexDirection: 'row', height: ROW_HEIGHT, overflow: 'hidden' },
    zuDataTableHeaderText: { flexGrow: 1, flexShrink: 1 },
    zuDataTableHeaderMenu: { minWidth: 44, minHeight: 44, justifyContent: 'center' },
    zuTableGridMultiSelectContainer: { width: MULTI_SELECT_WIDTH, alignItems: 'center', justifyContent: 'center' },
    zuDataTableGhostColumn: { position: 'absolute', top: 0, bottom: 0, zIndex: 100_000_000, pointerEvents: 'none' },
    zuDataTablePreloader: { position: 'absolute', top: 0, right: 0, bottom: 0, left: 0 },
    zuSelectionStatusTray: { container: { flexDirection: 'row' }, icon: { alignContent: 'flex-end' } },
    zuSelectionStatusText: { flex: 1 },
  }) as const;

/** The grid's looks in the current theme. */
export function zuTableGridStyles() {
  // When `tableLooks` calls this function, the read counts as its own: MobX also tracks what is
  // read in functions that a computed calls.
  const theme = rootStore.themeStore.getSanitizedTheme();
  // Right and bottom only, so that neighbouring cells show one line between them and not two.
  const lines = { borderRightWidth: 1, borderBottomWidth: 1 };
  // Of a cell's 50 points of height, 50 - 2 * 6 - 1 = 37 are left for the content, the last 1
  // being the border. The 13 returns as `paddingLeft` of the heading text, so headings and cells
  // begin at the same distance from the column's edge; change both together.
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
