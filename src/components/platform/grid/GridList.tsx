/*
 * Joins a list dialog's records and actions to the table, and decides whether the table or a
 * placeholder is drawn. A tap goes straight to the dialog's choice; a long press selects the
 * record and then opens the popup menu through a ref. The menu sits outside the choice between
 * table and placeholder, so it stays mounted when one replaces the other.
 */
import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { View } from 'react-native';
import { ContextMenuItem } from '@/components/platform/popups/ContextMenuItem';
import { PopupContextMenu, type PopupContextMenuHandle } from '@/components/platform/popups/PopupContextMenu';
import type { GridListProps } from '@/quarl/platform/listProps';
import { DataTable } from './DataTable';
import { DataTableNoData } from './DataTableNoData';
import { DataTablePreloader } from './DataTablePreloader';
import { findWidestRecords } from './findWidestRecords';
import { useGridRenderers } from './useGridRenderers';
import { zuTableGridStructure } from './tableLooks';

/** The records of a list dialog as a table: a tap chooses one, a long press selects it and offers the list's menu. */
export const GridList = observer(function GridList(props: GridListProps) {
  const { columns, records, recordDef, hasMoreRecords, dialogStore } = props;
  const contextMenu = useRef<PopupContextMenuHandle>(null);
  const renderers = useGridRenderers(props);
  // A refresh started by the timer does not count, so it brings up neither the preloader nor the
  // table's loading sign.
  const isRefreshing = dialogStore.refreshInProgress && !dialogStore.isRefreshTriggeredByTimer;
  const Placeholder = isRefreshing ? DataTablePreloader : DataTableNoData;

  // The record is selected before the menu shows, since the menu's actions carry no record id from
  // here.
  const selectAndOfferMenu = (recordId: string) => {
    props.onSelectItem(recordId);
    contextMenu.current?.show();
  };

  // The key joins names and headings, as in "name:Name,qty:Amount", so a column that is added,
  // moved or renamed mounts a new table and drops the old one's state. No records but more to come
  // still mounts the table, which can then ask for them.
  return (
    <View style={zuTableGridStructure().zuTableGrid}>
      <PopupContextMenu ref={contextMenu}>
        {props.availableMenuItems?.map((entry) => ContextMenuItem.asMenuItem(entry, props.onMenuAction))}
      </PopupContextMenu>
      {columns.length > 0 && (records.length > 0 || hasMoreRecords) ? (
        <DataTable
          key={columns.map(({ propertyName, heading }) => `${propertyName}:${heading}`).join()}
          {...renderers}
          data={{ columns, rows: records }}
          place={props.place}
          hasLabel={false}
          onDataForMeasure={({ propertyName }) => findWidestRecords(records, propertyName, recordDef)}
          recordsSelectionState={props.recordsSelectionState}
          hasMoreRecords={hasMoreRecords}
          isRefreshing={isRefreshing}
          onRequestMore={props.onRequestMore}
          onRefresh={props.onRefresh}
          onClearSelections={props.onChooseNone}
          onPress={props.onChooseItem}
          onLongPress={selectAndOfferMenu}
        />
      ) : (
        <Placeholder />
      )}
    </View>
  );
});
