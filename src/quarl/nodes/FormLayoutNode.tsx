/*
 * Draws the children of a form, leaving their arrangement to FormLayout, which calls back for each
 * child with the mode it is to be shown in. Each child gets a dialog scope of its own, then a
 * panel unless the document asks for none, and inside it the content. A document can replace the
 * form's list of children, and can also replace the page of a single child with nodes of its own.
 */
import { constants } from '@/core/constants';
import { dialogComponentFactory } from '@/core/dialogPages/dialogComponentFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { DialogScope } from '@/quarl/engine/DialogScope';
import { engine } from '@/quarl/engine/engine';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { FormViewMode } from '@/quarl/platform/PanelProps';
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import { TypeNames } from '@/sdk';
import { FormLayout } from './form/FormLayout';

const { DIALOG_WIDTH, DIALOG_HEIGHT } = constants.ui;

interface Attributes {
  /** Leaves the children without a frame. */
  noPanel?: boolean;
  /** The name of a layout, in place of the form's own. */
  type?: string;
  /** Which children show, in which order. One with children of its own is drawn in place of its dialog's page. */
  quarlChildren?: { view?: { id?: string; children?: unknown[] } }[];
}

/** The child views of a form, each in its panel. */
export class FormLayoutNode extends EngineComponent<Attributes> {
  render() {
    const form = this.dialogStore;
    if (!(form instanceof FormDialogStore)) return null;
    return (
      <FormLayout
        formDialogStore={form}
        childDialogStores={this.namedChildStores() ?? form.childDialogStores}
        elementCallback={(child, mode) => (
          <DialogScope key={child.dialog.id} dialogStore={child}>
            {this.getPanelElement(child, mode)}
          </DialogScope>
        )}
        type={this.props.type}
      />
    );
  }

  /**
   * Undefined means that the document names no children, and render then falls back to the form's
   * own. A list in which nothing is found gives an empty array instead, which does not fall back.
   * Entries without a view id or without a store vanish, so 'Gone', {} and 'SampleDetails' can
   * yield a single store.
   */
  private namedChildStores() {
    const { quarlChildren } = this.props;
    if (!quarlChildren?.length) return undefined;
    const { quarlStore } = this.engineContext;
    return quarlChildren.flatMap(({ view }) => (view?.id && quarlStore.getDialogStoreForViewId(view.id)) || []);
  }

  private getPanelElement(child: DialogStore, mode: FormViewMode) {
    const viewId = viewIdOf(child.dialog);
    const content = this.getContent(child, viewId);
    if (this.props.noPanel) return content;

    const { uiStore } = this.engineContext.quarlStore;
    const Panel = engineComponentFactory.requireAbstractComponent('panel');
    // The title appears beside other panels and when expanded, but the menu only beside others.
    // The tools stay in each mode, as they hold the way back from an expanded view.
    return (
      <Panel
        viewId={viewId}
        formViewMode={mode}
        dimensions={{
          width: uiStore.getValueForUIObject(viewId, DIALOG_WIDTH),
          height: uiStore.getValueForUIObject(viewId, DIALOG_HEIGHT),
        }}
        isDetailsView={child.dialog.view.type === TypeNames.DetailsTypeName}
        showTitle={mode === 'MULTI_VIEW' || mode === 'EXPANDED_VIEW'}
        showMenu={mode === 'MULTI_VIEW'}
        showTools
      >
        {content}
      </Panel>
    );
  }

  private getContent(child: DialogStore, viewId: string) {
    const node = this.props.quarlChildren?.find(({ view }) => view?.id === viewId);
    // A node without children of its own only selects and orders its view; the content is still
    // the dialog's usual page.
    if (node?.view?.children?.length) return engine.render(node);

    const { quarlStore, onTransition, onError } = this.engineContext;
    const Page = dialogComponentFactory.getDialogPageComponent(child.dialog);
    const page = { dialogStore: child, uiStore: quarlStore.uiStore, onTransition, onError };
    // A dialog for which the factory has no page component leaves its panel empty.
    return Page && <Page {...page} />;
  }
}
