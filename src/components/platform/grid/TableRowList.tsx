import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { RowKeys } from '@/components/platform/lists/RowKeys';
import type { Record } from '@/sdk';
import { DataTableRow, type SharedRowProps } from './DataTableRow';
import type { TableViewport } from './TableViewport';

export interface TableRowListProps extends SharedRowProps {
  rows: readonly Record[];
  viewport: TableViewport;
  hasMoreRecords?: boolean;
  onRequestMore?: () => void;
}

/** The rows near the viewport. A finger that is on one stays with its record when the list changes. */
export const TableRowList = observer(function TableRowList(props: TableRowListProps) {
  const { rows, viewport, hasMoreRecords, onRequestMore, ...shared } = props;
  const { first, end } = viewport.rows.rowsOf(rows.length);

  const needsMore = hasMoreRecords && viewport.height > 0 && viewport.rows.isNearEnd;
  const lastId = rows.at(-1)?.id;
  const requestMore = useLatestCallback(() => onRequestMore?.());
  useEffect(() => {
    if (needsMore) requestMore();
  }, [needsMore, rows.length, lastId, requestMore]);

  const [rowKeys] = useState(() => new RowKeys());
  const drawn = rows.slice(first, end);
  const ids = drawn.map(({ id }) => id);
  const keys = rowKeys.keysOf(ids, rows);

  return drawn.map((record, position) => (
    <DataTableRow
      key={keys[position]}
      {...shared}
      record={record}
      rowIndex={first + position}
      showLoadingPlaceholder={Boolean(hasMoreRecords) && first + position === rows.length - 1}
    />
  ));
});
