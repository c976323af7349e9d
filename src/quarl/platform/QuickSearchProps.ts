/*
 * Describes a search field whose text is held outside it: typing is reported through a callback,
 * and the keyword comes back as a property.
 */
import type { Property } from '@/sdk';
import type { PlatformProps } from './PlatformProps';

export interface QuickSearchProps extends Omit<PlatformProps, 'children'> {
  /** The keyword is this property's value. */
  searchTerm?: Property;
  placeholderText: string;
  disabled: boolean;
  searchInProgress: boolean;
  /**
   * Takes the bare text, not the property that `searchTerm` carries.
   */
  onSearchTermChange: (text: string) => void;
  onSubmit: () => void;
  onClear: () => void;
}
