/*
 * Translates a record list's props into those of the base list, and sets the context menu before
 * it and the selection tray after it. The `children` function draws the list itself from the
 * shared props, so lists with different row content can use the same frame. A long press passes
 * through here: it reports the record as selected and then opens the menu through a ref.
 */
import { type ReactNode, useRef } from 'react';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import type { RecordListProps } from '@/quarl/platform/listProps';
import type { Record as DataRecord } from '@/sdk';
import type { BaseListProps } from './BaseList';
import { SelectionStatusTray } from './SelectionStatusTray';

interface Props {
  list: RecordListProps;
  /** Draws the base list, given what is the same for every list of records. */
  children: (shared: BaseListProps<DataRecord>) => ReactNode;
}

/** What stands around a dialog's records: the menu that a long press opens, and the selection tray. */
export function RecordListFrame({ list, children }: Props) {
  const contextMenu = useRef<PopupContextMenuHandle>(null);

  const handleLongPress = ({ objectId }: { objectId: string }) => {
    // Checked here as well as in the list's own `disabled`, so a disabled list neither selects nor
    // opens the menu, whatever `children` draws.
    if (list.xStyle?.disableItemTaps === true) return;
    list.onSelectItem(objectId);
    contextMenu.current?.show();
  };

  return (
    <>
      <PopupContextMenu ref={contextMenu}>
        {list.availableMenuItems?.map((entry) => ContextMenuItem.asMenuItem(entry, list.onMenuAction))}
      </PopupContextMenu>
      {children({
        listData: list.records,
        keyExtractor: list.keyExtractor,
        hasMore: list.hasMoreRecords,
        place: list.place,
        selected: list.selectedRecords,
        isRefreshing: list.isRefreshing,
        isRefreshTriggeredByTimer: list.isRefreshTriggeredByTimer,
        style: list.style,
        onRefresh: list.onRefresh,
        onRequestMore: list.onRequestMore,
        // Row touches report an object, while the list's handler takes the bare id.
        onPress: ({ objectId }) => list.onChooseItem(objectId),
        onLongPress: handleLongPress,
      })}
      <SelectionStatusTray recordsSelectionState={list.recordsSelectionState} onClearSelections={list.onChooseNone} />
    </>
  );
}
