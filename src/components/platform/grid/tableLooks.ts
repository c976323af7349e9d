import { computed } from 'mobx';
import type { TextStyle, ViewStyle } from 'react-native';
import { rootStore } from '@/core/stores/rootStore';
import { zuTableGridStructure } from './zuTableGridStructure';
import { zuTableGridStyles } from './zuTableGridStyles';

export type TableLooks = ReturnType<typeof tableLooks.get>;

const fill = { flexGrow: 1, flexShrink: 1 };

/** Both style sheets laid over each other, once for each theme and not for each of hundreds of cells. */
export const tableLooks = computed(() => {
  const structure = zuTableGridStructure();
  const themed = zuTableGridStyles();
  const { defaultColor, dataTableListAlternatingColors, pressedColor, selectedColor } = themed.zuDataTableRow;
  const { colors, fonts } = rootStore.themeStore.getSanitizedTheme();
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
