/*
 * Joins the list's props with the state of its store, which wins over equal names. An observer
 * that calls this while rendering follows the store's observable values.
 */
import { getKeyExtractor } from '@/core/listHelper';
import type { RecordListProps } from '@/quarl/platform/listProps';
import type { VariantProps } from './ListPage';

export function recordPropsOf({ page: { dialogStore }, list }: VariantProps): RecordListProps {
  // A refresh that the timer started does not count as isRefreshing.
  const { records, place, refreshInProgress, isRefreshTriggeredByTimer, selectedRecords } = dialogStore;
  return {
    ...list,
    records,
    place,
    keyExtractor: getKeyExtractor,
    hasMoreRecords: dialogStore.hasMoreRecords(),
    isRefreshing: refreshInProgress && !isRefreshTriggeredByTimer,
    isRefreshTriggeredByTimer,
    selectedRecords,
  };
}
