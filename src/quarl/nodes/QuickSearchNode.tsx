import { serviceFactory } from '@/core/services/serviceFactory';
import { searchController } from '@/quarl/controllers/searchController';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { SearchEngineComponent } from './list/SearchEngineComponent';

/** A keyword field for a list. It opens the list's search dialog by itself, without the form. */
export class QuickSearchNode extends SearchEngineComponent {
  componentDidMount() {
    super.componentDidMount();
    this.openSearch();
  }

  componentDidUpdate() {
    this.openSearch();
  }

  render() {
    if (!this.listStore || !this.determineVisibility()) return null;
    const QuickSearch = engineComponentFactory.requirePlatformComponent('quickSearch');
    const { style, xStyle } = this.resolveProperties();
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
    if (!listDialogStore || listDialogStore.isReleased || searchStore) return;
    void searchController.openQuickSearch({ listDialogStore, onError: this.engineContext.onError });
  }

  private readonly clear = () => {
    this.setKeyword('');
    this.submit();
  };
}
