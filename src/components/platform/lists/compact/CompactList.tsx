import { action, computed, observable } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo, useState } from 'react';
import type { PinchState } from '@/components/platform/zoom/Pinch';
import { PinchZoomView } from '@/components/platform/zoom/PinchZoomView';
import { rootStore } from '@/core/stores/rootStore';
import { plain } from '@/device/plain';
import type { ColumnListProps } from '@/quarl/platform/listProps';
import type { Record as DataRecord } from '@/sdk';
import { BaseList } from '@/components/platform/lists/BaseList';
import { RecordListFrame } from '@/components/platform/lists/RecordListFrame';
import { textIn } from '@/components/platform/lists/textIn';
import { CompactListRow, type CompactRowSource } from './CompactListRow';
import { compactLooks } from './compactLooks';

/** Records as rows of a few columns, one below the other. A row unfolds to all of them; a pinch changes how many show. */
export const CompactList = observer(function CompactList(list: ColumnListProps) {
  const { xStyle, columns } = list;
  const theme = rootStore.themeStore.getSanitizedTheme();
  const looks = useMemo(() => computed(() => compactLooks(xStyle)), [xStyle]).get();
  const { columnCount, pinchProps } = usePinchedColumns(list.fixedColumnCount, columns.length);
  const renderItem = useRowRenderer(list, looks, columnCount ?? 1);

  return (
    <RecordListFrame list={list}>
      {(shared) => (
        <PinchZoomView {...pinchProps}>
          <BaseList
            {...shared}
            onRenderItem={renderItem}
            rowStyle={plain.stack}
            extraData={columnCount}
            guessedRowHeight={looks.guessRowHeight(Math.min(columnCount ?? 1, columns.length))}
            underlayColor={textIn(xStyle, 'listUnderlayColor') || theme.listUnderlayColor}
            selectedUnderlayColor={looks.selectedColor}
            tapUnderlayColor={textIn(xStyle, 'listTapUnderlayColor') || theme.listTapUnderlayColor}
            alternatingColors={textIn(xStyle, 'listAlternatingColors') || theme.compactListAlternatingColors}
            onDoublePress={shared.onPress}
          />
        </PinchZoomView>
      )}
    </RecordListFrame>
  );
});

/** How many columns show. Each step of a pinch on a `PinchZoomView` with `pinchProps` adds one or takes one away. */
export function usePinchedColumns(firstCount: number | undefined, allCount: number) {
  const [columnCount, setColumnCount] = useState(firstCount);
  const onPinchZoom = ({ distance, lastDistance }: PinchState) =>
    setColumnCount((count) => {
      if (typeof count !== 'number') return count;
      const shown = Math.min(count, allCount);
      return lastDistance.delta > distance.delta ? Math.max(shown - 1, 1) : Math.min(shown + 1, allCount);
    });
  return { columnCount, pinchProps: { stepDistance: 30, onPinchZoom, contextStyles: filling } };
}

/** The function stays the same while the rows look the same, so a new page or one changed record draws no other row. */
function useRowRenderer(list: ColumnListProps, looks: CompactRowSource['looks'], noOfColumnsToDisplay: number) {
  const {
    columns,
    recordDef,
    viewType,
    asyncDataCallback,
    selectedRecords,
    dialogStore,
    uiStore,
    onTransition,
    onError,
  } = list;
  // A map, because MobX observes a set only as a whole.
  const [expanded] = useState(() => observable.map<string, true>());
  const page = useMemo(
    () => ({ dialogStore, uiStore, onTransition, onError }),
    [dialogStore, uiStore, onTransition, onError],
  );

  return useMemo(() => {
    const onToggleExpand = action((id: string) => expanded.delete(id) || expanded.set(id, true));
    const source = {
      columns,
      recordDef,
      viewType,
      asyncDataCallback,
      page,
      looks,
      noOfColumnsToDisplay,
      onToggleExpand,
    };
    return ({ item }: { item: DataRecord }) => (
      <CompactListRow
        record={item}
        isExpanded={expanded.has(item.id)}
        isSelected={Boolean(selectedRecords[item.id])}
        source={source}
      />
    );
  }, [columns, recordDef, viewType, asyncDataCallback, page, looks, noOfColumnsToDisplay, expanded, selectedRecords]);
}

const filling = { container: { flex: 1 } };
