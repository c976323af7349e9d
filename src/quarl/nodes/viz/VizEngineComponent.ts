/*
 * Gathers the props for a viewer component and files what the viewer reports back as UI values
 * under the dialog's id. `sharedProps` reads those values and hands out the callbacks; the
 * callbacks store through `setUiValue`, so the next reading of `sharedProps` carries the reported
 * state. Reading needs a dialog store, while writing does nothing without one.
 */
import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import type { UiValue } from '@/core/stores/UiValueTypes';
import { asGenericMenu } from '@/core/uiHelper/menus';
import { pageController } from '@/quarl/controllers/pageController';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import type { VizProps } from '@/quarl/platform/VizProps';

const { GraphicPropertyObject, IsLibraryLoaded, IsViewerLoaded, ViewSizeHW } = constants.viz.uiStorage;

type ViewerKey = (typeof constants.viz.uiStorage)[keyof typeof constants.viz.uiStorage];

/** What the two nodes of a 3D model share. They keep what they know of the viewer as UI values of their dialog. */
export abstract class VizEngineComponent extends EngineComponent {
  /** Only for a node whose view the page has. */
  protected get contextParams(): DialogPageProps {
    const { quarlStore, onTransition, onError } = this.engineContext;
    // The `!` checks nothing at run time, so a caller has to make sure of the store first, as
    // `setUiValue` does.
    return { dialogStore: this.dialogStore!, uiStore: quarlStore.uiStore, onTransition, onError };
  }

  protected get sharedProps() {
    const { dialogStore, uiStore } = this.contextParams;
    const { id, view } = dialogStore.dialog;
    // The stored size is one object, and its spread gives `height` and `width` as separate props.
    // Should the value be undefined, the spread adds neither.
    return {
      dialogStore,
      isLibraryLoaded: this.getUiValue(IsLibraryLoaded),
      isViewerLoaded: this.getUiValue(IsViewerLoaded),
      ...this.getUiValue(ViewSizeHW),
      graphicProperties: this.getUiValue(GraphicPropertyObject),
      availableMenuItems: view.menu ? asGenericMenu(id, view.menu.findContextMenu()) : null,
      xMenu: pageController.getAvailableExtendedActions(view.type, dialogStore, uiStore),
      onWebLUMLibLoaded: this.onWebLUMLibLoaded,
      onViewerLoaded: this.onViewerLoaded,
      onWindowResize: this.onWindowResize,
      onMenuAction: this.onMenuAction,
    } satisfies VizProps;
  }

  protected getUiValue<Key extends ViewerKey>(key: Key) {
    const { dialogStore, uiStore } = this.contextParams;
    return uiStore.getValueForUIObject(dialogStore.dialog.id, key);
  }

  /** No value removes the key. A viewer that is going clears its selection, and its view may have gone before it. */
  protected setUiValue<Key extends ViewerKey>(key: Key, value?: UiValue<Key>) {
    // Has to come before `contextParams` is used: without a store, reading `dialogStore.dialog`
    // below would throw.
    if (!this.dialogStore) return;
    const { dialogStore, uiStore } = this.contextParams;
    // Only undefined removes the key. `onViewerLoaded(false)` stores false, which is a value like
    // any other.
    if (value === undefined) uiStore.removeValueForUIObject(dialogStore.dialog.id, key);
    else uiStore.setValueForUIObject(dialogStore.dialog.id, key, value, false);
  }

  /**
   * The callbacks are arrow fields, so they keep `this` when the viewer calls them detached and
   * stay the same functions for the life of the node.
   */
  private readonly onViewerLoaded = (isLoaded = true) => this.setUiValue(IsViewerLoaded, isLoaded);

  private readonly onWindowResize = (height: number, width: number) => this.setUiValue(ViewSizeHW, { height, width });

  /**
   * Height comes before width: a call with (400, 600) stores true for the library and then {
   * height: 400, width: 600 }. The size is stored even when `isLoaded` is false.
   */
  private readonly onWebLUMLibLoaded = (height: number, width: number, isLoaded = true) => {
    this.setUiValue(IsLibraryLoaded, isLoaded);
    this.onWindowResize(height, width);
  };

  private readonly onMenuAction: VizProps['onMenuAction'] = (entry) => performMenuEntry(this.contextParams, entry);
}
