/*
 * Draws the platform's search form from the list's search store and turns each callback of that
 * form into a change of the store. Nothing is drawn unless the form is open and its data has been
 * read. Changes go into the store at once; submitting and cancelling decide what becomes of them.
 * Choosing a value may also fetch the operations of that property, which is why the value is
 * written first and looked at again after the wait.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import { rememberLast } from '@/core/utilities/rememberLast';
import { reportSearchFailure } from '@/quarl/controllers/reportSearchFailure';
import { searchController } from '@/quarl/controllers/searchController';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { SearchSortProps } from '@/quarl/platform/searchProps';
import type { DialogView, PropertyValue } from '@/sdk';
import { SearchEngineComponent } from './list/SearchEngineComponent';

/** The search form of a list, while it is open: filter values, keyword and sort order. */
export class SearchSortNode extends SearchEngineComponent {
  /**
   * The wrapper is made with the node and not in `render`, so what it holds lasts from one drawing
   * to the next.
   */
  private readonly choicesOf = rememberLast(choicesOf);

  render() {
    const { listStore: listDialogStore, searchStore: search } = this;
    if (!listDialogStore || !search?.isSearchFormOpen || search.readInProgress) return null;
    const { style, xStyle } = this.resolveProperties();
    const SearchSort = engineComponentFactory.getPlatformComponent('searchSort');
    return (
      <SearchSort
        {...this.choicesOf(search, listDialogStore.dialog.view)}
        style={style}
        xStyle={xStyle}
        title={listDialogStore.searchDialogFormStore?.dialog.description || serviceFactory.lang.searchSort.title}
        showSearch
        searchDialogStore={search}
        searchTerm={search.getKeywordSearchValueProperty()}
        sortTerms={searchController.getSortTerms({ listDialogStore })}
        onSearchTermChange={this.setKeyword}
        onSortTermsChange={this.setSortTerms}
        onSetFilterOperation={this.setFilterOperation}
        onSetFilterValue={this.setFilterValue}
        onClear={this.clearSearch}
        onSortClear={this.clearSort}
        onSubmit={this.submit}
        onCancel={this.cancel}
      />
    );
  }

  private readonly clearSearch = () => this.searchStore?.clearSearchValues();

  private readonly clearSort = () => this.searchStore?.clearSortValues();

  /**
   * Closes the form before refreshing the search store, and does not wait for the refresh, which
   * brings back the state without the unsubmitted terms.
   */
  private readonly cancel = () => {
    this.listStore?.setSearchFormOpen(false);
    void this.searchStore?.refresh();
  };

  private readonly setSortTerms: SearchSortProps['onSortTermsChange'] = (sortTerms) => {
    if (this.listStore) searchController.setSortTerms({ listDialogStore: this.listStore, sortTerms });
  };

  private readonly setFilterOperation = (name: string, operation: PropertyValue) => {
    const search = this.searchStore;
    if (!search) return;
    search.setSearchValueOperation(name, operation);
    // A switch that nobody has touched shows "no", so that is what is searched for.
    const isSwitch = search.getSearchValuePropertyDefForName(name)?.propertyType === 'boolean';
    // A value of false that is already there is falsy too, and is merely written again.
    if (isSwitch && !search.getSearchValuePropertyForName(name)?.value) search.setSearchValue(name, false);
  };

  private readonly setFilterValue = (name: string, value: PropertyValue) => {
    const { listStore: listDialogStore, searchStore: search } = this;
    if (!listDialogStore || !search) return;
    // Null, undefined and 0 clear the filter, while an empty text and false stay as values to
    // search for. So 4 is stored as 4, but 0 is stored as null and takes the operation with it.
    const isCleared = !value && value !== '' && value !== false;
    search.setSearchValue(name, isCleared ? null : value);
    if (isCleared) return search.setSearchValueOperation(name, null);
    const { onError } = this.engineContext;
    // Not awaited, so the value shows while the operations are still on their way. A failed fetch
    // is reported as a soft error and leaves the value in place.
    chooseFirstOperation(search, name).catch((err: unknown) =>
      reportSearchFailure({ listDialogStore, onError }, err, 'SOFT'),
    );
  };
}

/**
 * Filters follow the order of the columns. A searchable property without a column has index -1 and
 * so comes first: with columns A, B and searchable names B, X, A the result is X, A, B. The names
 * are copied because `sort` works in place. A sortable property without a column is left out
 * altogether.
 */
function choicesOf(search: SearchDialogStore, view: DialogView) {
  const labelOf = (name: string) => view.getColumnAt(name)?.heading || name;
  const columnNames = view.columns.map(({ propertyName }) => propertyName);
  const sortableNames = search.getSortablePropertyNames();
  return {
    filterTerms: [...search.getSearchablePropertyNames()]
      .sort((one, other) => columnNames.indexOf(one) - columnNames.indexOf(other))
      .map((name, index) => ({
        key: `${name}_${index}`,
        propertyName: name,
        propertyLabel: { heading: labelOf(name) },
      })),
    sortableValues: columnNames
      .filter((name) => sortableNames.includes(name))
      .map((name) => ({ name, label: labelOf(name), isAscending: true })),
  };
}

/** Leaves alone what the user has chosen or cleared while the operations were being fetched. */
async function chooseFirstOperation(search: SearchDialogStore, name: string) {
  const operation = search.getSearchOpPropertyForName(name);
  if (!operation || operation.value) return;
  // Fetches only when the values are not there yet, so a second filter value for the same property
  // need not wait.
  if (!search.getAvailableValues(operation.name)) await search.updateAvailableValues(operation.name);
  // Both checks come after the wait, since the user may have acted meanwhile. Only null or
  // undefined counts as cleared here, so false and an empty text still get an operation.
  const isCleared = (search.getSearchValuePropertyForName(name)?.value ?? null) === null;
  if (isCleared || search.getSearchOpPropertyForName(name)?.value) return;
  search.setSearchValueOperation(name, search.getAvailableValues(operation.name)?.[0] ?? null);
}
