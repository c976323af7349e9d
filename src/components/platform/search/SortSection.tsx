/*
 * Turns presses on the rows into a new list of terms for `onSortTermsChange`. The terms belong to
 * the parent, so a row changes only when new props arrive. The one thing remembered here is which
 * menu is open.
 */
import { Fragment, useState } from 'react';
import { Text, View } from 'react-native';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SearchSortProps, SortTerm } from '@/quarl/platform/searchProps';
import type { SearchSortFormStyles } from './getSearchSortFormStyles';
import { SortControl } from './SortControl';

interface Props extends Pick<SearchSortProps, 'sortTerms' | 'sortableValues' | 'onSortTermsChange'> {
  styles: SearchSortFormStyles;
}

/** The sort terms in their order, and a last control that adds one. */
export function SortSection({ sortTerms, sortableValues, onSortTermsChange, styles }: Props) {
  const texts = serviceFactory.lang.searchSort;
  // One index for the whole section, so at most one menu is open. The adding control uses
  // `sortTerms.length`, the index after the last term.
  const [openIndex, setOpenIndex] = useState<number>();
  // The same object serves as the last control's term and as its first choice, so `onChoose` can
  // recognise it by identity and report nothing.
  const placeholder = { name: 'NOT_SELECTED', label: texts.sortNotSelected, isAscending: true };
  const unused = sortableValues.filter(({ name }) => !sortTerms.some((term) => term.name === name));

  // Without a replacement the term is dropped. At index `sortTerms.length` both slices leave the
  // list whole, so the new term is appended. With A and B, index 1 and C give A, C.
  const replace = (index: number, ...replacement: SortTerm[]) => {
    const terms = [...sortTerms.slice(0, index), ...replacement, ...sortTerms.slice(index + 1)];
    onSortTermsChange(terms.map(({ name, isAscending }) => ({ name, isAscending })));
  };
  const controlAt = (index: number) => ({
    styles,
    isOpen: index === openIndex,
    onOpenChange: (isOpen: boolean) => setOpenIndex(isOpen ? index : undefined),
    onChoose: (choice: SortTerm) => choice !== placeholder && replace(index, choice),
  });

  return (
    <View style={styles.sortContainer}>
      <Text style={styles.sortTextLabel}>{texts.sortTitle}</Text>
      {sortTerms.map((term, index) => (
        <Fragment key={index}>
          <SortControl
            {...controlAt(index)}
            term={term}
            choices={sortableValues}
            onReverse={() => replace(index, { ...term, isAscending: !term.isAscending })}
            onRemove={() => replace(index)}
          />
          <View style={styles.sortDivider} />
        </Fragment>
      ))}
      <SortControl {...controlAt(sortTerms.length)} term={placeholder} choices={[placeholder, ...unused]} />
    </View>
  );
}
