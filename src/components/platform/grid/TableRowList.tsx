import { observer } from 'mobx-react-lite';
import { useEffect } from 'react';
import { useLatestCallback } from '@/components/kit/useLatestCallback';
import type { Record } from '@/sdk';
import { DataTableRow, type SharedRowProps } from './DataTableRow';
import type { TableViewport } from './TableViewport';

/** Long enough for the rows in sight to reach the screen first. */
const SPARE_ROWS_DELAY = 50;

export interface TableRowListProps extends SharedRowProps {
  rows: readonly Record[];
  viewport: TableViewport;
  hasMoreRecords?: boolean;
  onRequestMore?: () => void;
}

/** The rows near the viewport. Each belongs to its record, so a finger that is on it stays with that record. */
export const TableRowList = observer(function TableRowList(props: TableRowListProps) {
  const { rows, viewport, hasMoreRecords, onRequestMore, ...shared } = props;
  const { start, end } = viewport.rowsToDraw(rows.length);

  const lacksSpareRows = viewport.height > 0 && !viewport.hasSpareRows;
  useEffect(() => {
    if (!lacksSpareRows) return;
    const timer = setTimeout(() => viewport.addSpareRows(), SPARE_ROWS_DELAY);
    return () => clearTimeout(timer);
  }, [lacksSpareRows, viewport]);

  const needsMore = hasMoreRecords && viewport.isNearEnd(rows.length);
  const requestMore = useLatestCallback(() => onRequestMore?.());
  useEffect(() => {
    if (needsMore) requestMore();
  }, [needsMore, rows.length, requestMore]);

  return rows
    .slice(start, end)
    .map((record, position) => (
      <DataTableRow
        key={record.id}
        {...shared}
        record={record}
        rowIndex={start + position}
        showLoadingPlaceholder={Boolean(hasMoreRecords) && start + position === rows.length - 1}
      />
    ));
});
