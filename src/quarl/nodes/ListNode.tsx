/*
 * Draws a list in a chosen variant, with a quick search, sorting and column statistics around it
 * where they apply. The engine's context and the list store become a `page`, from which the
 * handlers for selection, requests and columns are made; `listPropsOf` joins them with the
 * attributes and menus for the variant. What goes to the variant keeps its identity as long as its
 * content is the same, so that a drawing of this node need not draw the rows. After mounting and
 * after each update, `followStore` ties the node to the store it now shows.
 */
import type { OnError, OnTransition } from '@/core/dialogPages/DialogPageProps';
import { BuildGlobals } from '@/core/manifest/BuildGlobals';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import { asGenericMenu } from '@/core/uiHelper/menus';
import { rememberLast } from '@/core/utilities/rememberLast';
import { pageController } from '@/quarl/controllers/pageController';
import { engineConstants } from '@/quarl/engine/engineConstants';
import { isSameContent } from '@/quarl/expressions/isSameContent';
import type { ListAttributes, ListProps } from '@/quarl/platform/listProps';
import type { Menu } from '@/sdk';
import { columnHandlersOf } from './list/columnHandlersOf';
import { ColumnStatisticsView } from './list/ColumnStatisticsView';
import { ListEngineComponent } from './list/ListEngineComponent';
import type { ListPage } from './list/ListPage';
import { rememberPlace } from './list/rememberPlace';
import { requestHandlersOf } from './list/requestHandlersOf';
import { selectionHandlersOf } from './list/selectionHandlersOf';
import { variantOf } from './list/variantOf';
import { QuickSearchNode } from './QuickSearchNode';
import { SearchSortNode } from './SearchSortNode';

/** The records of a list, in the variant that fits the orientation. The variant observes the records; this node does not. */
export class ListNode extends ListEngineComponent<ListAttributes> {
  static displayName = engineConstants.component.name.list;

  /**
   * The store being followed and the function that ends this. The two are set and cleared
   * together.
   */
  private shown?: { store: ListDialogStore; leave: () => void };
  /**
   * The values handed out last, kept for comparison because resolving the properties can give new
   * objects with the same content.
   */
  private looks?: Pick<ListProps, 'style' | 'xStyle' | 'xMenu'>;
  /**
   * Takes the four parts as separate arguments so that they can be compared one by one. The page
   * in turn is what `handlersOf` compares, so a new page object also means new handlers.
   */
  private readonly pageOf = rememberLast(
    (dialogStore: ListDialogStore, uiStore: UiStore, onTransition: OnTransition, onError: OnError): ListPage => ({
      dialogStore,
      uiStore,
      onTransition,
      onError,
    }),
  );
  private readonly handlersOf = rememberLast((page: ListPage) => ({
    ...selectionHandlersOf(page),
    ...requestHandlersOf(page),
    ...columnHandlersOf(page),
  }));
  private readonly menuItemsOf = rememberLast((dialogId: string, menu?: Menu) =>
    menu ? asGenericMenu(dialogId, menu.findContextMenu()) : null,
  );

  componentDidMount() {
    super.componentDidMount();
    this.followStore();
  }

  /**
   * The same node can be given another store without being mounted again.
   */
  componentDidUpdate() {
    this.followStore();
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.shown?.leave();
    // Without this, a later `followStore` would take the store for one that is still followed.
    this.shown = undefined;
  }

  render() {
    const { page } = this;
    if (!page) return null;
    const { dialog, isMaintainableQuery } = page.dialogStore;
    const { viewId, noSearchSort } = this.props;
    // There may be no variant for this platform; the parts around the list are drawn all the same.
    const Variant = variantOf(this.props, this.engineContext.quarlStore.globals, isMaintainableQuery);
    const hasQuickSearch = BuildGlobals.isPUM() && !dialog.view.yarrowMarkup && !isMaintainableQuery;
    return (
      <>
        {hasQuickSearch && <QuickSearchNode viewId={viewId} />}
        {Variant && <Variant page={page} list={this.listPropsOf(page)} />}
        {!noSearchSort && <SearchSortNode viewId={viewId} />}
        <ColumnStatisticsView viewId={viewId} />
      </>
    );
  }

  private get page() {
    const { listStore } = this;
    const { quarlStore, onTransition, onError } = this.engineContext;
    return listStore && this.pageOf(listStore, quarlStore.uiStore, onTransition, onError);
  }

  private listPropsOf(page: ListPage): ListProps {
    const { dialogStore, uiStore } = page;
    const { id, view } = dialogStore.dialog;
    const { style, xStyle, ...attributes } = this.resolveProperties();
    const looks = { style, xStyle, xMenu: pageController.getAvailableExtendedActions(view.type, dialogStore, uiStore) };
    // Keeps the earlier object when the content is equal, so that `style`, `xStyle` and `xMenu` do
    // not look changed to the variant.
    this.looks = this.looks && isSameContent(looks, this.looks) ? this.looks : looks;
    // The order matters: an attribute with the same name as a handler or as one of the values
    // below is overridden.
    return {
      ...attributes,
      ...this.looks,
      ...this.handlersOf(page),
      orientation: this.engineContext.quarlStore.globals.device.orientation,
      availableMenuItems: this.menuItemsOf(id, view.menu),
      enableMultiSelect: dialogStore.hasMultiSelectActions(),
      recordsSelectionState: dialogStore.recordsSelectionState,
    };
  }

  /** Runs before the page body's first query, which needs the page size. */
  private followStore() {
    const { page } = this;
    // Also returns when there is neither a page nor a followed store. As a result the page size is
    // set once per store, and later changes to the attribute alone have no effect.
    if (page?.dialogStore === this.shown?.store) return;
    // The old store is left before the new one is followed. If the page is gone, this still runs
    // and `shown` becomes undefined.
    this.shown?.leave();
    this.shown = page && { store: page.dialogStore, leave: rememberPlace(page) };
    // The attribute may be a text, so "20" becomes 20. If it is absent or empty, the store keeps
    // its own page size.
    if (this.props.initPageSize) page?.dialogStore.setPageSize(Number(this.props.initPageSize));
  }
}
