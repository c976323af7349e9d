import type { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import type { Property, PropertyValue } from '@/sdk';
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
