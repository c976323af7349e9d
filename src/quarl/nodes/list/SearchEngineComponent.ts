/*
 * Gives nodes access to the search store of their list. Setting a keyword changes only that store,
 * and submitting is a separate call that hands over the list's store. Without a list both do
 * nothing.
 */
import { searchController } from '@/quarl/controllers/searchController';
import { ListEngineComponent } from './ListEngineComponent';

/** The base of the nodes that work on a list's search dialog. */
export abstract class SearchEngineComponent extends ListEngineComponent {
  get searchStore() {
    return this.listStore?.searchDialogStore;
  }

  protected readonly setKeyword = (text: string) => this.searchStore?.setKeywordSearchValue(text);

  protected readonly submit = () => {
    const { listStore: listDialogStore } = this;
    const { quarlStore, onError } = this.engineContext;
    if (listDialogStore) void searchController.submitChanges({ listDialogStore, onError, uiStore: quarlStore.uiStore });
  };
}
