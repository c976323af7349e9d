/*
 * Draws the rows that the viewport's window picks out of the list, and asks for more records when
 * the window comes near the end. RowViews gives the drawn rows their keys, and the viewport and
 * other shared props go on to each DataTableRow.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useState } from 'react';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { RowViews } from '@/components/platform/lists/RowViews';
import type { Record } from '@/sdk';
import { DataTableRow, type SharedRowProps } from './DataTableRow';

export interface TableRowListProps extends SharedRowProps {
  rows: readonly Record[];
  hasMoreRecords?: boolean;
  onRequestMore?: () => void;
}

/** The rows near the viewport. A finger that is on one stays with its record when the list changes. */
export const TableRowList = observer(function TableRowList(props: TableRowListProps) {
  const { rows, hasMoreRecords, onRequestMore, ...shared } = props;
  const { viewport } = shared;
  const { first, end, isRushing } = viewport.rows.rowsOf(rows.length);

  // Before the first size is known the height is 0, and nothing is asked for yet.
  const needsMore = hasMoreRecords && viewport.height > 0 && viewport.rows.isNearEnd;
  const lastId = rows.at(-1)?.id;
  const requestMore = useLatestCallback(() => onRequestMore?.());
  // Runs again only when a dependency changes, so it asks once and then waits. New rows change the
  // length or the last id, and if the end is still near it asks again.
  useEffect(() => {
    if (needsMore) requestMore();
  }, [needsMore, rows.length, lastId, requestMore]);

  // Kept across renders, because the keys depend on which views were drawn before.
  const [rowViews] = useState(() => new RowViews());
  // Positions below count from first: with first at 40, position 3 is row 43.
  const drawn = rows.slice(first, end);
  const ids = drawn.map(({ id }) => id);

  return rowViews
    .viewsOf(ids, rows, isRushing)
    .map(({ key, position }) => (
      <DataTableRow
        key={key}
        {...shared}
        record={drawn[position]!}
        rowIndex={first + position}
        showLoadingPlaceholder={Boolean(hasMoreRecords) && first + position === rows.length - 1}
      />
    ));
});
