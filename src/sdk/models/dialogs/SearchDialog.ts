import type { PropertyValue } from '@/sdk/models/values/PropertyValue';
import type * as wire from '@/sdk/wire';
import { EditorDialog } from './EditorDialog';

const KEYWORD = 'keyword';
const SORT_ORDER = 'sortOrder';

/** The editor of a list's search values, keyword and sort order; `write` submits them. */
export class SearchDialog extends EditorDialog {
  static readonly KEYWORD = KEYWORD;
  static readonly SORT_ORDER = SORT_ORDER;

  /** The search value of a list's property has the property's own name; this is the name of its operation. */
  static operationNameOf(this: void, propertyName: string) {
    return `${propertyName}_operation`;
  }

  /** The list can be sorted by each of them too. */
  get searchablePropertyNames() {
    return this.recordDef.propNames.filter((name) => this.propDefAtName(SearchDialog.operationNameOf(name)));
  }

  get isQuickSearchAllowed() {
    return this.propDefAtName(KEYWORD) !== undefined;
  }

  /** The list may lack rows for this search, as it was submitted or will be. Until it has been read, nobody knows. */
  get mayHideRows() {
    const { properties } = this.record;
    const names = [KEYWORD, ...this.searchablePropertyNames];
    const values = [this.record, this.buffer].flatMap((record) => names.map((name) => record.propAtName(name)?.value));
    return properties.length === 0 || values.some((value) => (value ?? '') !== '');
  }

  get sortTerms(): wire.SortTerm[] {
    const terms = this.buffer.propAtName(SORT_ORDER)?.value;
    return Array.isArray(terms) ? terms : [];
  }

  setSortTerms(terms: readonly wire.SortTerm[]) {
    this.setPropertyValue(
      SORT_ORDER,
      terms.map(({ name, direction }) => ({ name, direction })),
    );
  }

  setSearchValueOperation(propertyName: string, operation: PropertyValue) {
    this.setPropertyValue(SearchDialog.operationNameOf(propertyName), operation);
  }

  setKeyword(keyword: string) {
    this.setPropertyValue(KEYWORD, keyword);
  }

  /** Empties the values, their operations and the keyword; the sort order stays. */
  clearSearchValues() {
    for (const name of this.searchablePropertyNames) {
      this.setPropertyValue(name, null);
      this.setSearchValueOperation(name, null);
    }
    if (this.isQuickSearchAllowed) this.setKeyword('');
  }

  /** A search is the whole record: what it leaves out would not be searched for. */
  protected override propertiesToWrite() {
    return this.buffer.properties;
  }
}
