import { action, computed, makeObservable, observable } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import { haveSameContent, type PropertyValue, SearchDialog } from '@/sdk';
import type * as wire from '@/sdk/wire';
import { DetailsDialogStore } from './DetailsDialogStore';
import type { DialogStore } from './DialogStore';
import type { SortValue } from './SortValue';

const { KEYWORD, SORT_ORDER, operationNameOf } = SearchDialog;

/** The search of a list. Its record holds the keyword, the sort order and a value for each searchable property. */
export class SearchDialogStore extends DetailsDialogStore<SearchDialog> {
  submitInProgress = false;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, {
      submitInProgress: observable,
      sortValues: computed({ equals: haveSameContent }),
      setSubmitInProgress: action,
    });
  }

  get sortValues(): readonly SortValue[] {
    // The dialog, which cannot be observed, holds the same terms as this property.
    void this.getProperty(SORT_ORDER);
    return this.dialog.sortTerms.map(({ name, direction }, priority) => ({
      name,
      isAscending: direction !== 'DESC',
      priority,
    }));
  }

  getSearchablePropertyNames() {
    return this.dialog.searchablePropertyNames;
  }

  getSortablePropertyNames() {
    return this.dialog.searchablePropertyNames;
  }

  getSearchValuePropertyForName(name: string) {
    return this.getProperty(name);
  }

  getSearchValuePropertyDefForName(name: string) {
    return this.dialog.propDefAtName(name);
  }

  getSearchOpPropertyForName(name: string) {
    return this.getProperty(operationNameOf(name));
  }

  getKeywordSearchValueProperty() {
    return this.getProperty(KEYWORD);
  }

  isQuickSearchAllowed() {
    return this.dialog.isQuickSearchAllowed;
  }

  getSubmitInProgress() {
    return this.submitInProgress;
  }

  setSubmitInProgress(flag: boolean) {
    this.submitInProgress = flag;
  }

  setSearchValue(name: string, value: PropertyValue) {
    // A server may leave the empty values out of the record.
    if (!this.dialog.buffer.propAtName(name) && this.dialog.propDefAtName(name))
      this.dialog.setPropertyValue(name, null);
    this.setPropertyValue(name, value);
  }

  setSearchValueOperation(name: string, operation: PropertyValue) {
    this.setSearchValue(operationNameOf(name), operation);
  }

  setKeywordSearchValue(text: string) {
    this.setSearchValue(KEYWORD, text);
  }

  setAscending(name: string, position: number) {
    this.insertSortTerm({ name, direction: 'ASC' }, position);
  }

  setDescending(name: string, position: number) {
    this.insertSortTerm({ name, direction: 'DESC' }, position);
  }

  /** The keyword goes too. */
  clearSearchValues() {
    this.changeDialog(() => this.dialog.clearSearchValues());
  }

  clearSortValues() {
    this.changeDialog(() => this.dialog.setSortTerms([]));
  }

  clearAllValues() {
    this.clearSearchValues();
    this.clearSortValues();
  }

  /** Drops what was not submitted. The record as it was read is still at hand, so the server need not be asked. */
  override async refresh() {
    this.discardEdits();
  }

  async submitSearch() {
    await this.writeRecord();
  }

  /** A submission leaves the dialog in read mode, in which it would take no further one. */
  async reopenSearch() {
    await this.openWriteMode();
  }

  private insertSortTerm(term: wire.SortTerm, position: number) {
    const terms = this.dialog.sortTerms.filter(({ name }) => name !== term.name);
    terms.splice(position, 0, term);
    this.changeDialog(() => this.dialog.setSortTerms(terms));
  }

  private changeDialog(change: () => void) {
    change();
    this.setRecord(this.dialog.buffer);
  }
}
