import type { ReactNode } from 'react';
import type { PlatformProps, Style } from './PlatformProps';

export interface TableProps extends PlatformProps {
  layout?: { column?: { wrap?: boolean }[] };
  /** The same list while the user types; a new one has the columns measured again. */
  rows?: ReactNode[][];
  rowStyle?: Style;
  cellStyle?: Style;
}
