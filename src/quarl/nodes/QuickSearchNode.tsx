/*
 * Connects the platform's keyword field to the search dialog of a list. After mounting and after
 * each update it tries to open that dialog, and once the search store exists these attempts do
 * nothing.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import { searchController } from '@/quarl/controllers/searchController';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { Log } from '@/sdk';
import { SearchEngineComponent } from './list/SearchEngineComponent';

/**
 * Looked up at each use; the result is empty where the platform has no such field.
 */
const quickSearch = () => engineComponentFactory.getPlatformComponent('quickSearch');

/** A keyword field for a list, where the platform has one. It opens the list's search dialog by itself, without the form. */
export class QuickSearchNode extends SearchEngineComponent {
  componentDidMount() {
    super.componentDidMount();
    if (!quickSearch()) Log.warn('This platform draws no quick search');
    this.openSearch();
  }

  /**
   * The list's store may not be there at mounting, so a later drawing gets another chance.
   */
  componentDidUpdate() {
    this.openSearch();
  }

  render() {
    const QuickSearch = quickSearch();
    if (!QuickSearch || !this.listStore) return null;
    const { style, xStyle } = this.resolveProperties();
    // Until the search is open this is empty, and the field is drawn disabled.
    const search = this.searchStore;
    return (
      <QuickSearch
        style={style}
        xStyle={xStyle}
        placeholderText={serviceFactory.lang.list.quickSearchPlaceHolder}
        searchTerm={search?.getKeywordSearchValueProperty()}
        disabled={!search?.isQuickSearchAllowed()}
        searchInProgress={search?.getSubmitInProgress() ?? false}
        onSearchTermChange={this.setKeyword}
        onSubmit={this.submit}
        onClear={this.clear}
      />
    );
  }

  private openSearch() {
    const { listStore: listDialogStore, searchStore } = this;
    if (!quickSearch() || !listDialogStore || listDialogStore.isReleased || searchStore) return;
    void searchController.openQuickSearch({ listDialogStore, onError: this.engineContext.onError });
  }

  /**
   * The keyword must be emptied before submitting, or the old one would be searched again.
   */
  private readonly clear = () => {
    this.setKeyword('');
    this.submit();
  };
}
