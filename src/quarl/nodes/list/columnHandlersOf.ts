/*
 * Builds the two callbacks that tie column headings to a list's search. One reads the filter and
 * sort state of a heading, and the other makes a new set of sort terms and submits it. Both turn
 * the column's name into a property name first, and read the terms when called, so they work on
 * the current order.
 */
import { constants } from '@/core/constants';
import { searchController } from '@/quarl/controllers/searchController';
import type { ListProps } from '@/quarl/platform/listProps';
import type { ListPage } from './ListPage';

/** What the heading of a column shows of the search, and how it changes the order. */
export function columnHandlersOf({ dialogStore: listDialogStore, uiStore, onError }: ListPage) {
  const sortValues = () => listDialogStore.searchDialogStore?.sortValues ?? [];

  const getHeaderProps: ListProps['getHeaderProps'] = (columnName) => {
    const propertyName = propertyNameOf(columnName);
    // Priorities count from 0 but headings from 1: priority 0 shows as 1, and a sort order of 0
    // means unsorted.
    const term = sortValues().find(({ name }) => name === propertyName);
    return {
      isColumnFiltered: searchController.isPropertyNameFiltered({ listDialogStore, propertyName }),
      sortDirection: term && (term.isAscending ? 'asc' : 'desc'),
      sortOrder: term ? term.priority + 1 : 0,
    };
  };

  const onSortColumn: ListProps['onSortColumn'] = (columnName, direction, keepOthers = true) => {
    const name = propertyNameOf(columnName);
    const terms = keepOthers ? sortValues() : [];
    const own = direction ? [{ name, isAscending: direction === 'asc' }] : [];
    // A column that is sorted already keeps its place. With terms a, b, c, sorting b anew leaves
    // it second, and giving no direction drops it. A new column goes last.
    const sortTerms = terms.some((term) => term.name === name)
      ? terms.flatMap((term) => (term.name === name ? own : term))
      : [...terms, ...own];
    void searchController.submitSortTerms({ listDialogStore, sortTerms, onError, uiStore });
  };

  return { getHeaderProps, onSortColumn };
}

const propertyNameOf = (columnName: string) => columnName.replace(constants.searchSort.DOT_REPLACEMENT, '.');
