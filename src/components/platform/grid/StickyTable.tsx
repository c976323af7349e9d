/*
 * Puts the measured table together: heading row and row list in one scroller, wrapped by the pull
 * to refresh and the pinch. The scroller reports offset and size, which go to the TableViewport
 * and the layout; rows and headings read those and redraw. The list's place gives the starting row
 * and is told of each scroll. Pull, scroll and resize share the same touches, so each is switched
 * off where it would disturb another.
 */
import { observer } from 'mobx-react-lite';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { SelectionStatusTray } from '@/components/platform/lists/SelectionStatusTray';
import type { PinchState } from '@/components/platform/zoom/Pinch';
import { PinchZoomView } from '@/components/platform/zoom/PinchZoomView';
import type { ListPlace } from '@/core/stores/dialogs/ListPlace';
import { TableScroller } from '@/device/tableScroller';
import { DataTableHeaderRow } from './DataTableHeaderRow';
import { GhostColumn } from './GhostColumn';
import { MULTI_SELECT_WIDTH, ROW_HEIGHT } from './gridSizes';
import { PullToRefreshView } from './PullToRefreshView';
import type { TableRenderers } from './tableRenderers';
import { TableRowList, type TableRowListProps } from './TableRowList';
import { TableViewport } from './TableViewport';

export interface StickyTableProps extends TableRenderers, Omit<TableRowListProps, 'viewport'> {
  /** Where the table starts; it keeps it up to date. */
  place?: ListPlace;
  isRefreshing?: boolean;
  onRefresh?: () => void;
  onClearSelections?: () => void;
}

/**
 * The measured table. A row holds its locked and its scrolling cells together, in one scroller that pins the locked ones,
 * so the two can never show different records. A pinch resizes the column under the first finger.
 */
export const StickyTable = observer(function StickyTable(props: StickyTableProps) {
  // What stays in list is passed on to TableRowList as it is, except for the two press handlers.
  const { renderTableHeader, place, isRefreshing, onRefresh, onClearSelections, ...list } = props;
  const { layout, multiSelectMode } = list;
  // Kept from the first render, as it is only a start: a place at row 12 begins at 12 times
  // ROW_HEIGHT, and later scrolling must not change it.
  const [startY] = useState((place?.row ?? 0) * ROW_HEIGHT);
  // One viewport serves as long as the table is mounted, since the rows and the effects below hold
  // on to it.
  const [viewport] = useState(() => new TableViewport(layout, startY));
  // The function that show returns is the effect's cleanup: it clears the timer and stops the row
  // window.
  useEffect(() => viewport.show(), [viewport]);
  useEffect(() => place?.showIn(viewport.rows), [place, viewport]);
  // While a pull is under way the scroller is off, or the same drag would move the content twice.
  const [isPulling, setIsPulling] = useState(false);
  const frame = useRef<View>(null);
  // The select boxes take this width left of the first column, so it is added to the content's
  // width and taken off wherever columns are measured or found.
  const inset = multiSelectMode ? MULTI_SELECT_WIDTH : 0;

  // These replace the handlers in list, so a row gets a function even when the owner gave none.
  const onPress = useLatestCallback((recordId: string) => list.onPress?.(recordId));
  const onLongPress = useLatestCallback((recordId: string) => list.onLongPress?.(recordId));

  // The old state must be read before scrollTo changes it. More records are asked for only on
  // arriving at the end, not on every scroll event while there. The place is told in rows, so an
  // offset of one and a half row heights becomes 1.5.
  const followScroll = (offset: { x: number; y: number }) => {
    const wasAtEnd = viewport.rows.isAtEnd;
    viewport.scrollTo(offset);
    if (list.hasMoreRecords && viewport.rows.isAtEnd && !wasAtEnd) list.onRequestMore?.();
    place?.moveTo(offset.y / ROW_HEIGHT);
  };

  const takeSize = ({ width, height }: { width: number; height: number }) => {
    // A hidden page has no size, and is to come back as it was.
    if (width === 0) return;
    // The columns get the width without the select boxes, and the rows get the height without the
    // heading row, which is as tall as a row and never goes below 0 here.
    layout.fitInto(Math.ceil(width) - inset);
    viewport.setHeight(Math.max(0, height - ROW_HEIGHT));
  };

  // Turns the first finger's position into one inside the columns: with the finger at 300, the
  // table at 20 and an inset of 40, it looks up the column at 240. Where the frame has no
  // getBoundingClientRect, the table's left counts as 0.
  const startPinch = ({ startDistance }: PinchState) => {
    const tableLeft = frame.current?.getBoundingClientRect?.().x ?? 0;
    layout.startResizing(layout.columnAt(startDistance.touch1.x - tableLeft - inset, viewport.x));
  };

  // A row count of -1 tells assistive technology that the total is unknown; otherwise the heading
  // counts too, so 20 records give 21. Pulling works only at the top and never during a resize,
  // which keeps a pinch from turning into a refresh.
  return (
    <>
      <View
        ref={frame}
        role="grid"
        aria-rowcount={list.hasMoreRecords ? -1 : list.rows.length + 1}
        style={styles.frame}
      >
        <PinchZoomView
          contextStyles={{ container: styles.frame }}
          stepDistance={2}
          onPinchZoomStart={startPinch}
          onPinchZoom={({ distance, lastDistance }) => layout.resizeBy(distance.delta - lastDistance.delta)}
          onPinchZoomEnd={() => layout.endResizing()}
        >
          <PullToRefreshView
            styles={styles.frame}
            enabled={viewport.isAtTop && !layout.isResizing}
            isLoading={isRefreshing}
            onRefresh={onRefresh}
            onPullingDown={() => setIsPulling(true)}
            onRelease={() => setIsPulling(false)}
          >
            <TableScroller
              width={inset + layout.width}
              bodyHeight={list.rows.length * ROW_HEIGHT}
              header={<DataTableHeaderRow {...{ layout, multiSelectMode, renderTableHeader }} />}
              initialY={startY}
              scrollEnabled={!isPulling}
              onScroll={followScroll}
              onViewport={takeSize}
              onPulled={() => !isRefreshing && onRefresh?.()}
            >
              <TableRowList {...list} viewport={viewport} onPress={onPress} onLongPress={onLongPress} />
            </TableScroller>
          </PullToRefreshView>
        </PinchZoomView>
        <GhostColumn layout={layout} viewport={viewport} inset={inset} />
      </View>
      <SelectionStatusTray
        recordsSelectionState={list.recordsSelectionState}
        onClearSelections={() => onClearSelections?.()}
      />
    </>
  );
});

const styles = StyleSheet.create({ frame: { flex: 1, overflow: 'hidden' } });
