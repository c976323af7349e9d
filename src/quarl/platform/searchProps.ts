import type { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import type { Column, Property, PropertyValue } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export interface SortTerm {
  name: string;
  label: string;
  isAscending: boolean;
  priority?: number;
}

/** The open search form. Each callback but `onSubmit` and `onCancel` takes effect at once, and only on the device. */
export interface SearchSortProps extends Omit<PlatformProps, 'children'> {
  title: string;
  showSearch: boolean;
  searchDialogStore: SearchDialogStore;
  /** The keyword is this property's value. */
  searchTerm?: Property;
  filterTerms: readonly { key: string; propertyName: string; propertyLabel: { heading: string } }[];
  sortableValues: readonly SortTerm[];
  sortTerms: readonly SortTerm[];
  onSearchTermChange: (text: string) => void;
  onSortTermsChange: (terms: readonly Pick<SortTerm, 'name' | 'isAscending'>[]) => void;
  onSetFilterOperation: (propertyName: string, operation: PropertyValue) => void;
  onSetFilterValue: (propertyName: string, value: PropertyValue) => void;
  /** Empties the keyword and the filters; the sort terms stay. */
  onClear: () => void;
  onSortClear: () => void;
  onSubmit: () => void;
  onCancel: () => void;
}

export interface QuickSearchProps extends Omit<PlatformProps, 'children'> {
  /** The keyword is this property's value. */
  searchTerm?: Property;
  placeholderText: string;
  disabled: boolean;
  searchInProgress: boolean;
  onSearchTermChange: (text: string) => void;
  onSubmit: () => void;
  onClear: () => void;
}

export interface StatisticsProps extends PlatformProps {
  title: string;
  columns: readonly Column[];
  /** One for each statistic, with a text for each column. */
  rows: readonly { id: string; record: readonly string[] }[];
  onCancel: () => void;
}
