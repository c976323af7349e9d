/*
 * Turns the dialog of a list store into a pinchable list of compact rows, with a tray for the
 * selected records beside it. The dialog's view supplies the columns, the pinch decides how many
 * of them count, and both go with the looks into one source object that the rows of a render
 * share. Which row is expanded is the parent's state: it comes in as an id and is changed through
 * a callback. The selection is read from the ui store through the list helper.
 */
import { computed } from 'mobx';
import { observer } from 'mobx-react-lite';
import { useMemo } from 'react';
import { usePinchedColumns } from '@/components/platform/lists/compact/CompactList';
import { CompactListRow, type CompactRowSource } from '@/components/platform/lists/compact/CompactListRow';
import { compactLooks } from '@/components/platform/lists/compact/compactLooks';
import { SelectionStatusTray } from '@/components/platform/lists/SelectionStatusTray';
import { PinchZoomView } from '@/components/platform/zoom/PinchZoomView';
import { listHelper } from '@/core/listHelper';
import type { PageCallbacks } from '@/core/zucore';
import { DialogStoreList, type DialogStoreListProps } from '@/pages/ruk/shared/DialogStoreList';
import type { ExtendedStyle } from '@/quarl/platform/PlatformProps';

type OnRow = (recordId: string) => void;

interface Props
  extends Pick<DialogStoreListProps, 'style' | 'xStyle' | 'dialogStore' | 'uiStore' | 'selectionType'>, PageCallbacks {
  /** The groups `compactList`, `row` and `disclosureButton`. */
  contextStyles?: ExtendedStyle;
  /** The id of the row that shows all its columns. */
  expanded?: string;
  /**
   * Required, because no expanded state is kept here: the parent has to answer with a new
   * `expanded`.
   */
  onToggleExpand: OnRow;
  onPress?: OnRow;
  onDoublePress?: OnRow;
  onLongPress?: OnRow;
}

/** The records of a list dialog as compact rows. A pinch changes how many columns show. */
export default observer(function DialogStoreCompactList(props: Props) {
  // What remains in `list` is passed on to the list below. The press handlers are still in it, but
  // those set after the spread replace them, since the callers of this component expect a bare id.
  const { contextStyles, expanded, onToggleExpand, onTransition, ...list } = props;
  const { dialogStore, uiStore, onError } = list;
  const { dialog } = dialogStore;
  const { columns, fixedColumnCount } = dialog.view;
  const { columnCount = 1, pinchProps } = usePinchedColumns(fixedColumnCount, columns.length);
  // The looks come from a computed value that is made again only for other `contextStyles`.
  // Reading it inside the observer makes the list render again when an observable that the looks
  // depend on changes.
  const source: CompactRowSource = {
    columns,
    recordDef: dialog.recordDef,
    viewType: dialog.view.type,
    asyncDataCallback: (name, recordId) => dialog.readLargeProperty(name, recordId),
    page: { dialogStore, uiStore, onTransition, onError },
    looks: useMemo(() => computed(() => compactLooks(contextStyles)), [contextStyles]).get(),
    noOfColumnsToDisplay: columnCount,
    onToggleExpand,
  };

  return (
    <>
      <PinchZoomView {...pinchProps}>
        <DialogStoreList
          {...list}
          extraData={columnCount}
          onPress={({ objectId }) => props.onPress?.(objectId)}
          onDoublePress={({ objectId }) => props.onDoublePress?.(objectId)}
          onLongPress={({ objectId }) => props.onLongPress?.(objectId)}
          onRenderItem={({ item }) => (
            <CompactListRow
              record={item}
              isExpanded={item.id === expanded}
              isSelected={listHelper.isSelected(uiStore, dialogStore, item.id)}
              source={source}
            />
          )}
        />
      </PinchZoomView>
      <SelectionStatusTray
        recordsSelectionState={listHelper.getSelectedRecords(uiStore, dialogStore)}
        onClearSelections={() => listHelper.clearSelectedRecords(uiStore, dialogStore)}
      />
    </>
  );
});
