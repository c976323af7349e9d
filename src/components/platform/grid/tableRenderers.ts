import type { ReactNode } from 'react';
import type { Column, Record } from '@/sdk';

export interface TableCell {
  record: Record;
  column: Column;
  /** Absent while the table is measuring. */
  width?: number;
  isRowSelected?: boolean;
  showLoadingPlaceholder?: boolean;
}

export interface HeadingMenuEntry {
  text?: string;
  icon?: string;
  callback: (columnName: string) => void;
}

/** How a table's owner draws. Another function draws the whole table again, so keep them the same. */
export interface TableRenderers {
  renderTableHeader: (column: Column, entries?: HeadingMenuEntry[]) => ReactNode;
  renderTableCell: (cell: TableCell) => ReactNode;
}
