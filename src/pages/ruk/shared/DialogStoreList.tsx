/*
 * Connects a list dialog's store to BaseList: records, place, paging and refresh state come from
 * the dialog store, the selection from the UI store. Two layout effects tie the store to the list
 * for as long as both stay the same. RukList is a narrower form that switches selection off and
 * draws each row with one component. A row gets the record definition of the store beside its
 * record, since formatting a property needs both.
 */
import { observer } from 'mobx-react-lite';
import { type ComponentType, type ReactNode, useCallback, useLayoutEffect, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { BaseList } from '@/components/platform/lists/BaseList';
import type { RowReports } from '@/components/platform/lists/useRowTouches';
import { listHelper, type SelectionMode } from '@/core/listHelper';
import { type ListDialogStore, type OnError, rootStore, type UiError, uiHelper, type UiStore } from '@/core/zucore';
import { useLatestCallback } from '@/device/hooks/useLatestCallback';
import { keepQueried, queryHandlersOf } from '@/quarl/nodes/list/queries';
import { rememberPlace } from '@/quarl/nodes/list/rememberPlace';
import type { Record as DataRecord, RecordDef } from '@/sdk';
import { PageText } from '@/pages/ruk/shared/PageText';

/**
 * The toggle is left out because the component makes its own from the two stores and
 * selectionType.
 */
export interface DialogStoreListProps extends Omit<RowReports, 'onSelectionToggle'> {
  style?: StyleProp<ViewStyle>;
  xStyle?: {
    /**
     * A colour given here wins over the theme's. An empty string counts as not given, because the
     * fallback is chosen with ||.
     */
    listUnderlayColor?: string;
    listSelectedUnderlayColor?: string;
    listTapUnderlayColor?: string;
    /** Separated by commas. */
    listAlternatingColors?: string;
    /**
     * Disables the list's rows and also withholds the long press handler.
     */
    disableItemTaps?: boolean;
  };
  dialogStore: ListDialogStore;
  uiStore: UiStore;
  /** A new value draws the visible rows again. */
  extraData?: unknown;
  /** Keep it the same function, and only the rows whose records have changed are drawn again. */
  onRenderItem?: (row: { item: DataRecord; index: number; dialogStore: ListDialogStore }) => ReactNode;
  /** In place of the records, when there are none. */
  listEmptyComponent?: ComponentType;
  onError?: OnError;
  selectionType?: SelectionMode;
}

/** The records of a list dialog. It reads them when it is first shown, page by page, and again whenever they are stale. */
export const DialogStoreList = observer(function DialogStoreList(props: DialogStoreListProps) {
  const { dialogStore, uiStore, xStyle = {}, selectionType = 'ignore', onRenderItem, onDoublePress = ignore } = props;
  // Looks up props.onError only when an error arrives, so a page without a handler is simply
  // skipped. It is a dependency of the query effect below, which would stop and start again with
  // each new identity.
  const onError = useLatestCallback((error: UiError) => props.onError?.(error));
  // Fetched once for each mounted list; later renders take their fallback colours from this same
  // object.
  const [theme] = useState(() => rootStore.themeStore.getSanitizedTheme());

  // What rememberPlace returns goes to React as the cleanup, so it is run before another store
  // takes over and when the list goes away.
  useLayoutEffect(() => rememberPlace({ dialogStore, uiStore }), [dialogStore, uiStore]);
  useLayoutEffect(() => keepQueried({ dialogStore, onError }), [dialogStore, onError]);

  // Gets a new identity only with another store or another onRenderItem. A caller that passes an
  // inline function therefore changes it on each of its renders.
  const renderItem = useCallback(
    ({ item, index }: { item: DataRecord; index: number }) =>
      onRenderItem ? (
        onRenderItem({ item, index, dialogStore })
      ) : (
        <ZuBaseListItem record={item} recordDef={dialogStore.dialog.recordDef} />
      ),
    [dialogStore, onRenderItem],
  );

  return (
    <BaseList
      {...queryHandlersOf({ dialogStore, onError })}
      style={props.style}
      listData={dialogStore.records}
      keyExtractor={listHelper.getKeyExtractor}
      extraData={props.extraData}
      place={dialogStore.place}
      hasMore={dialogStore.hasMoreRecords()}
      isRefreshing={dialogStore.refreshInProgress}
      selected={listHelper.getSelectedRecords(uiStore, dialogStore)}
      onSelectionToggle={(id) => listHelper.toggleSelectedRecord(uiStore, dialogStore, id, selectionType)}
      onPress={props.onPress}
      onDoublePress={onDoublePress}
      onLongPress={xStyle.disableItemTaps ? undefined : props.onLongPress}
      disabled={xStyle.disableItemTaps}
      underlayColor={xStyle.listUnderlayColor || theme.listUnderlayColor}
      selectedUnderlayColor={xStyle.listSelectedUnderlayColor || theme.listSelectedUnderlayColor}
      tapUnderlayColor={xStyle.listTapUnderlayColor || theme.listTapUnderlayColor}
      alternatingColors={xStyle.listAlternatingColors || theme.compactListAlternatingColors}
      onRenderItem={renderItem}
      listEmptyComponent={props.listEmptyComponent}
    />
  );
});

/**
 * Made once outside the component, so that the default for onDoublePress is the same function on
 * every render.
 */
const ignore = () => {};

/** The row of a list that brings none of its own: every property, each a quarter of the width. */
export function ZuBaseListItem({ record, recordDef }: { record: DataRecord; recordDef: RecordDef }) {
  return (
    <View style={styles.row}>
      {record.properties.map(({ name }) => (
        <PageText key={name} style={styles.cell}>
          {uiHelper.formatForRead(record, recordDef, name)}
        </PageText>
      ))}
    </View>
  );
}

export interface RowProps {
  record: DataRecord;
  recordDef: RecordDef;
  index: number;
}

/**
 * Selection and row rendering are not among these, because RukList sets both itself.
 */
export type RukListProps = Pick<
  DialogStoreListProps,
  'style' | 'xStyle' | 'dialogStore' | 'uiStore' | 'listEmptyComponent' | 'onPress' | 'onError'
>;

/** A list without selection whose rows are all of one kind. */
export function RukList<Own extends object>({
  Row,
  rowProps,
  ...list
}: RukListProps & { Row: ComponentType<RowProps & NoInfer<Own>>; rowProps: Own }) {
  // The row's own props are spread first, so the record, its definition and the index win if
  // rowProps holds the same names. Own is inferred from rowProps alone, and Row is then checked
  // against it.
  const renderRow: DialogStoreListProps['onRenderItem'] = ({ item, index, dialogStore }) => (
    <Row {...rowProps} record={item} recordDef={dialogStore.dialog.recordDef} index={index} />
  );
  return <DialogStoreList {...list} selectionType="none" onRenderItem={renderRow} />;
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginHorizontal: 5, marginBottom: 5 },
  cell: { width: '25%' },
});
