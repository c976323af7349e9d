import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useLatestCallback } from '@/components/kit/useLatestCallback';
import type { Record } from '@/sdk';
import { DataTableRow, type SharedRowProps } from './DataTableRow';
import type { TableViewport } from './TableViewport';

export interface TableRowListProps extends SharedRowProps {
  rows: readonly Record[];
  viewport: TableViewport;
  hasMoreRecords?: boolean;
  onRequestMore?: () => void;
}

/** The rows near the viewport. Each belongs to its record, so a finger that is on it stays with that record. */
export const TableRowList = observer(function TableRowList(props: TableRowListProps) {
  const { rows, viewport, hasMoreRecords, onRequestMore, ...shared } = props;
  const { first, end } = viewport.rows.rowsOf(rows.length);

  const needsMore = hasMoreRecords && viewport.height > 0 && viewport.rows.isNearEnd;
  const lastId = rows.at(-1)?.id;
  const requestMore = useLatestCallback(() => onRequestMore?.());
  useEffect(() => {
    if (needsMore) requestMore();
  }, [needsMore, rows.length, lastId, requestMore]);

  return rows
    .slice(first, end)
    .map((record, position) => (
      <DataTableRow
        key={record.id}
        {...shared}
        record={record}
        rowIndex={first + position}
        showLoadingPlaceholder={Boolean(hasMoreRecords) && first + position === rows.length - 1}
      />
    ));
});
