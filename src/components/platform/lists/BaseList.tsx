import { FlashList } from '@shopify/flash-list';
import { observer } from 'mobx-react-lite';
import type { ComponentType, ReactNode } from 'react';
import { type NativeScrollEvent, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PageLoading } from '@/components/platform/PageLoading';
import { PullToRefresh } from '@/device/refreshControl';
import { BaseListRow, type RowColors } from './BaseListRow';
import { ListEmpty } from './ListEmpty';
import { ListLoading } from './ListLoading';
import { ListSeparator } from './ListSeparator';
import { type RowReports, useRowTouches } from './useRowTouches';

export interface BaseListProps<Item> extends RowReports, RowColors {
  listData?: readonly Item[] | null;
  /** The id that a touch on the item's row reports. */
  keyExtractor?: (item: Item) => string;
  /** Keep it the same function, and only rows whose item or observed values changed are drawn again. */
  onRenderItem?: (row: { item: Item; index: number }) => ReactNode;
  /** A new value draws the visible rows again. */
  extraData?: unknown;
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
  whileScrolling?: (event: NativeScrollEvent) => void;
  startScrolling?: (event: NativeScrollEvent) => void;
  endScrolling?: (event: NativeScrollEvent) => void;
  disabled?: boolean;
  showVerticalScrollBar?: boolean;
  showHorizontalScrollBar?: boolean;
}

/**
 * Draws the rows near the window, and reuses them while scrolling: content that keeps state of its own needs its
 * item's id as a key. The list needs a parent with a height.
 */
export const BaseList = observer(function BaseList<Item extends object>(props: BaseListProps<Item>) {
  const {
    listData,
    hasMore,
    isRefreshing,
    onRefresh,
    separatorComponent = ListSeparator,
    listEmptyComponent: Empty = ListEmpty,
    listLoadingComponent: Loading = ListLoading,
  } = props;
  const touches = useRowTouches(props);

  if (!listData?.length && hasMore) return <PageLoading />;

  const loadingIndex = listData && hasMore && !isRefreshing ? listData.length - 1 : -1;
  const backgrounds = props.alternatingColors
    ? props.alternatingColors.split(',').map((color) => color.trim())
    : [props.underlayColor];

  const renderItem = ({ item, index }: { item: Item; index: number }) =>
    Loading && index === loadingIndex ? (
      <Loading />
    ) : (
      <ItemRow
        {...touches}
        id={props.keyExtractor?.(item) ?? ''}
        item={item}
        index={index}
        onRenderItem={props.onRenderItem}
        extraData={props.extraData}
        selected={props.selected}
        disabled={props.disabled}
        underlayColor={backgrounds[index % backgrounds.length]}
        selectedUnderlayColor={props.selectedUnderlayColor}
        tapUnderlayColor={props.tapUnderlayColor}
      />
    );

  return (
    <View style={[styles.frame, props.style]}>
      <FlashList
        data={listData ?? NO_ITEMS}
        renderItem={renderItem}
        keyExtractor={keyOfPosition}
        maintainVisibleContentPosition={KEEP_OFFSET}
        style={props.listStyles}
        ItemSeparatorComponent={separatorComponent}
        ListEmptyComponent={Empty && <Empty />}
        ListHeaderComponent={isRefreshing && !props.isRefreshTriggeredByTimer ? <ListLoading /> : null}
        onEndReached={() => props.onRequestMore?.()}
        onEndReachedThreshold={2}
        refreshControl={onRefresh && <PullToRefresh onRefresh={() => onRefresh()} />}
        onScroll={({ nativeEvent }) => props.whileScrolling?.(nativeEvent)}
        onScrollBeginDrag={({ nativeEvent }) => props.startScrolling?.(nativeEvent)}
        onScrollEndDrag={({ nativeEvent }) => props.endScrolling?.(nativeEvent)}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={props.showVerticalScrollBar ?? true}
        showsHorizontalScrollIndicator={props.showHorizontalScrollBar ?? true}
      />
    </View>
  );
});

type ItemRowProps<Item> = Pick<BaseListProps<Item>, 'onRenderItem' | 'extraData' | 'selected' | 'disabled'> &
  RowColors &
  ReturnType<typeof useRowTouches> & { id: string; item: Item; index: number };

/** The row's one observer: it reads its own selection and content, so that a change draws this row alone. */
const ItemRow = observer(function ItemRow<Item extends object>({
  item,
  index,
  onRenderItem,
  selected,
  ...row
}: ItemRowProps<Item>) {
  return (
    <BaseListRow {...row} selected={'id' in item && Boolean(selected?.[String(item.id)])}>
      {onRenderItem?.({ item, index })}
    </BaseListRow>
  );
});

const NO_ITEMS: never[] = [];
const KEEP_OFFSET = { disabled: true };
const keyOfPosition = (_: unknown, index: number) => `key${index}`;

const styles = StyleSheet.create({ frame: { flex: 1 } });
