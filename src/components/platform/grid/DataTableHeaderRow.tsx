/*
 * Draws the heading row of the table: the locked columns first, held together by LockedCells, then
 * the scrolling ones. Widths and order come from the ColumnLayout, and the handles and menu
 * entries write back to it, so a change made here reaches the body through that shared object.
 */
import { observer } from 'mobx-react-lite';
import { View } from 'react-native';
import { plain } from '@/device/plain';
import type { ColumnLayout, SizedColumn } from './ColumnLayout';
import { LockedCells } from './LockedCells';
import { ResizeHandle } from './ResizeHandle';
import { tableLooks } from './tableLooks';
import type { TableRenderers } from './tableRenderers';

interface Props extends Pick<TableRenderers, 'renderTableHeader'> {
  layout: ColumnLayout;
  multiSelectMode?: boolean;
}

export const DataTableHeaderRow = observer(function DataTableHeaderRow(props: Props) {
  const { layout, multiSelectMode, renderTableHeader } = props;
  const { styles } = tableLooks.get();
  // With one column the entry list is empty, so a sole column cannot be locked from its heading.
  const canLock = layout.displayOrder.length > 1;
  const hasLocked = layout.lockedColumns.length > 0;

  // The width is taken from the same SizedColumn that the body's cells use, which keeps headings
  // and cells aligned.
  const headingsOf = (columns: SizedColumn[], entry: { text: string; icon: string }) =>
    columns.map(({ column, width }) => (
      <plain.Box key={column.propertyName} role="columnheader" style={{ width }}>
        {renderTableHeader(column, canLock ? [{ ...entry, callback: (name) => layout.toggleLock(name) }] : [])}
        <ResizeHandle layout={layout} name={column.propertyName} />
      </plain.Box>
    ));

  return (
    <View role="row" style={styles.row}>
      {(hasLocked || multiSelectMode) && (
        <LockedCells isPinned={layout.isPinned} hasSeparator={hasLocked}>
          {multiSelectMode && <View style={[styles.multiSelectBox, { backgroundColor: '#888' }]} />}
          {headingsOf(layout.lockedColumns, { text: 'unlock', icon: 'lock-open' })}
        </LockedCells>
      )}
      {headingsOf(layout.scrollingColumns, { text: 'lock', icon: 'lock' })}
    </View>
  );
});
