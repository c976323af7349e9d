import type { ReactNode } from 'react';
import type { Record as DataRecord } from '@/sdk';
import type { RecordListProps } from './ListProps';

/** A list whose rows the document describes. */
export interface DefaultListProps extends RecordListProps {
  refreshInProgress: boolean;
  queryInProgress: boolean;
  doubleClickForDefaultAction: boolean;
  /** The row's nodes, keyed by the record's id. */
  onRenderItem: (row: { item?: DataRecord }) => ReactNode;
}
