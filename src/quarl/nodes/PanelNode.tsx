/*
 * Finds the dialog that a panel stands for and hands its title, menus, tools and views to the
 * platform's panel. The same view id goes to the nodes inside through ViewScope, so that they work
 * on the same dialog. Menu presses and changes of view come back through two handlers, which look
 * the dialog up again and pass it to the controllers.
 */
import { isValidElement } from 'react';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { asGenericMenu, findDialogStoreWithMenu } from '@/core/uiHelper/menus';
import { pageController } from '@/quarl/controllers/pageController';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { ViewScope } from '@/quarl/engine/ViewScope';
import type { PanelAttributes, PanelProps } from '@/quarl/platform/PanelProps';
import type * as wire from '@/sdk/wire';
import { availableViewsOf } from './view/availableViewsOf';
import { menuItemsOf } from './view/formControlsOf';

/** Frames one dialog with its title, tools and menu, and makes it the view of the nodes inside. */
export class PanelNode extends EngineComponent<PanelAttributes> {
  render() {
    const { quarlStore, onTransition, onError } = this.engineContext;
    const { uiStore } = quarlStore;
    const viewId = this.resolveViewId();
    const store = quarlStore.getDialogStoreForViewId(viewId);
    // Without a store nothing is drawn, and that includes the nodes inside.
    if (!store) return null;

    const { id, view, paneTitle } = store.dialog;
    // The defaults apply to absent attributes, so a title or menu disappears when false is given.
    const { showTitle = true, showMenu = true, formViewMode } = this.props;
    const Panel = engineComponentFactory.getPlatformComponent('panel');
    return (
      <ViewScope viewId={viewId}>
        <Panel
          {...this.resolveProperties()}
          panelId={id}
          title={paneTitle}
          viewType={view.type}
          showTitle={showTitle}
          showMenu={showMenu}
          // Beside others, a form has no header for the entries of the part that it shows alone.
          menu={formViewMode === 'MULTI_VIEW' ? menuItemsOf(store) : asGenericMenu(id, view.menu?.findContextMenu())}
          applicationBarMenu={asGenericMenu(id, view.menu?.findActionBarMenu())}
          xMenu={pageController.getAvailableExtendedActions(view.type, store, uiStore)}
          availableViews={{
            ...availableViewsOf({ dialogStore: store, uiStore, onTransition, onError }),
            onOpenView: this.openView,
          }}
          isExpanded={formViewMode === 'EXPANDED_VIEW'}
          showFormTools={formViewMode === 'MULTI_VIEW' || formViewMode === 'EXPANDED_VIEW'}
          onMenuAction={this.performMenuAction}
        />
      </ViewScope>
    );
  }

  private resolveViewId() {
    const { viewId, children } = this.props;
    // Children count here when they come as an array, and its first entry only when it is an
    // element. Otherwise getViewId receives undefined.
    const first: unknown = Array.isArray(children) && children[0];
    return this.getViewId(viewId ?? (isValidElement<{ id?: string }>(first) ? first.props.id : undefined));
  }

  /** That of the dialog on show, to which the menu belongs. */
  private get page() {
    const { quarlStore, onTransition, onError } = this.engineContext;
    // Looked up at each use rather than kept from the last drawing, so a handler acts on the
    // dialog that the view id leads to now.
    const dialogStore = quarlStore.getDialogStoreForViewId(this.resolveViewId());
    return dialogStore && { dialogStore, uiStore: quarlStore.uiStore, onTransition, onError };
  }

  private performMenuAction: PanelProps['onMenuAction'] = (entry) => {
    const { page } = this;
    if (!page) return;
    // In a form, an entry can belong to a dialog within it, and its dialogId leads to that one. An
    // entry without an id, or whose owner is not found, acts on the panel's own dialog.
    const owner = entry.dialogId ? findDialogStoreWithMenu<DialogStore>(page.dialogStore, entry) : undefined;
    performMenuEntry({ ...page, dialogStore: owner ?? page.dialogStore }, entry);
  };

  private openView = (viewDescriptor: wire.ViewDescriptor) => {
    const { page } = this;
    return page && pageController.openView({ ...page, viewDescriptor });
  };
}
