import { observer } from 'mobx-react-lite';
import type { ComponentType, Key, ReactNode } from 'react';
import { type NativeScrollEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import type { ListPlace } from '@/core/stores/dialogs/ListPlace';
import { plain } from '@/device/plain';
import { PullToRefresh } from '@/device/refreshControl';
import { BaseListRow, type RowColors } from './BaseListRow';
import { FirstRecordsLoading } from './FirstRecordsLoading';
import { ListEmpty } from './ListEmpty';
import { ListLoading } from './ListLoading';
import { ListSeparator } from './ListSeparator';
import { type RowReports, useRowTouches } from './useRowTouches';
import { VirtualList } from './VirtualList';

export interface BaseListProps<Item> extends RowReports, RowColors {
  listData?: readonly Item[] | null;
  /** The id that a touch on the item's row reports. */
  keyExtractor?: (item: Item) => string;
  /** Keep it the same function, and only rows whose item or observed values changed are drawn again. */
  onRenderItem?: (row: { item: Item; index: number }) => ReactNode;
  /** A new value draws the visible rows again. */
  extraData?: unknown;
  /** The height that most rows are likely to have. */
  guessedRowHeight?: number;
  /** By the item's own `id`. */
  selected?: Readonly<Record<string, unknown>>;
  hasMore?: boolean;
  isRefreshing?: boolean;
  isRefreshTriggeredByTimer?: boolean;
  onRequestMore?: () => void;
  onRefresh?: () => void;
  /** Row backgrounds, separated by commas. */
  alternatingColors?: string;
  separatorComponent?: ComponentType | null;
  listEmptyComponent?: ComponentType | null;
  listLoadingComponent?: ComponentType | null;
  style?: StyleProp<ViewStyle>;
  listStyles?: ViewStyle;
  place?: ListPlace;
  rowStyle?: StyleProp<ViewStyle>;
  whileScrolling?: (event: NativeScrollEvent) => void;
  startScrolling?: (event: NativeScrollEvent) => void;
  endScrolling?: (event: NativeScrollEvent) => void;
  disabled?: boolean;
  /** The rows can be edited in place. */
  holdsFields?: boolean;
  showVerticalScrollBar?: boolean;
  showHorizontalScrollBar?: boolean;
}

/**
 * Draws the rows near the window, and reuses them while scrolling: content that keeps state of its own needs its
 * item's id as a key. The list needs a height, or a parent with one.
 */
export const BaseList = observer(function BaseList<Item extends object>(props: BaseListProps<Item>) {
  const {
    hasMore,
    isRefreshing,
    onRefresh,
    separatorComponent = ListSeparator,
    listEmptyComponent: Empty = ListEmpty,
    listLoadingComponent: Loading = ListLoading,
  } = props;
  const listData = props.listData ?? [];
  const touches = useRowTouches(props);
  const { height = 'auto' } = StyleSheet.flatten(props.style) ?? {};
  const frameStyle = [height === 'auto' && styles.filling, props.style];

  if (listData.length === 0 && hasMore)
    return (
      <View style={frameStyle}>
        <FirstRecordsLoading />
      </View>
    );

  const loadingIndex = hasMore && !isRefreshing ? listData.length - 1 : -1;
  const backgrounds = props.alternatingColors
    ? props.alternatingColors.split(',').map((color) => color.trim())
    : [props.underlayColor];

  const renderRow = (item: Item, index: number, key: Key) =>
    Loading && index === loadingIndex ? (
      <View key="loading" role="row">
        <plain.Cell>
          <Loading />
        </plain.Cell>
      </View>
    ) : (
      <ItemRow
        key={key}
        {...touches}
        id={props.keyExtractor?.(item) ?? ''}
        item={item}
        index={index}
        onRenderItem={props.onRenderItem}
        extraData={props.extraData}
        selected={props.selected}
        disabled={props.disabled}
        holdsFields={props.holdsFields}
        style={props.rowStyle}
        Separator={index < listData.length - 1 ? separatorComponent : null}
        underlayColor={backgrounds[index % backgrounds.length]}
        selectedUnderlayColor={props.selectedUnderlayColor}
        tapUnderlayColor={props.tapUnderlayColor}
      />
    );

  return (
    <View style={frameStyle}>
      <VirtualList
        key={props.place?.key}
        place={props.place}
        items={listData}
        idOf={(item, index) => props.keyExtractor?.(item) ?? String(index)}
        renderRow={renderRow}
        rowShape={props.extraData}
        guessedRowHeight={props.guessedRowHeight}
        style={props.listStyles}
        onEndNear={() => props.onRequestMore?.()}
        refreshControl={onRefresh && <PullToRefresh onRefresh={() => onRefresh()} />}
        onScroll={({ nativeEvent }) => props.whileScrolling?.(nativeEvent)}
        onScrollBeginDrag={({ nativeEvent }) => props.startScrolling?.(nativeEvent)}
        onScrollEndDrag={({ nativeEvent }) => props.endScrolling?.(nativeEvent)}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={props.showVerticalScrollBar ?? true}
        showsHorizontalScrollIndicator={props.showHorizontalScrollBar ?? true}
      >
        {listData.length === 0 && Empty && <Empty />}
      </VirtualList>
      {/* Above the rows it would move them when it goes, and a tap would open the next one. */}
      {isRefreshing && !props.isRefreshTriggeredByTimer && <ListLoading />}
    </View>
  );
});

type ItemRowProps<Item> = Pick<
  BaseListProps<Item>,
  'onRenderItem' | 'extraData' | 'selected' | 'disabled' | 'holdsFields' | 'style'
> &
  RowColors &
  ReturnType<typeof useRowTouches> & { id: string; item: Item; index: number; Separator: ComponentType | null };

/** The row's one observer: it reads its own selection and content, so that a change draws this row alone. */
const ItemRow = observer(function ItemRow<Item extends object>({
  item,
  index,
  onRenderItem,
  selected,
  Separator,
  ...row
}: ItemRowProps<Item>) {
  return (
    <BaseListRow {...row} selected={'id' in item && Boolean(selected?.[String(item.id)])}>
      <plain.Cell>{onRenderItem?.({ item, index })}</plain.Cell>
      {Separator && <Separator />}
    </BaseListRow>
  );
});

const styles = StyleSheet.create({ filling: { flex: 1 } });
