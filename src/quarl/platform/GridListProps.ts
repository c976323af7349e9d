/*
 * Adds to the column list's props what a grid shows around its rows: column widths, filter marks,
 * sort values and row styling.
 */
import type { SortValue } from '@/core/stores/dialogs/SortValue';
import type { ColumnListProps } from './ColumnListProps';

export interface GridListProps extends ColumnListProps {
  /** Empty on platforms whose grid measures its own cells. */
  columnWidths: readonly { columnName: string; width: number; wordWrapEnabled: boolean }[];
  isColumnFiltered: (propertyName: string) => boolean;
  isSearchFormOpen: boolean;
  sortValues: readonly SortValue[];
  doubleClickForDefaultAction: boolean;
  isListInitialized: boolean;
  /**
   * `verticalAlign` accepts nothing but "top", and either colour may be missing.
   */
  rowStyle: { verticalAlign: 'top'; alternatingBackgroundColors?: string; selectionBackgroundColor?: string };
}
