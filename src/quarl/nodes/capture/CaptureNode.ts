import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import type { PropertyValue } from '@/sdk';

/** A node that takes one value from the device and saves it at once. The server's answer moves the user on. */
export abstract class CaptureNode extends EngineComponent {
  /** Completes with whether the server has taken the value. One that it refuses stays an edit. */
  protected async capture(propertyName: string, value: PropertyValue) {
    const { dialogStore } = this;
    if (!(dialogStore instanceof DetailsDialogStore)) return false;
    const { quarlStore, onTransition, onError } = this.engineContext;
    dialogStore.setPropertyValue(propertyName, value);
    await pageController.performWrite({ dialogStore, uiStore: quarlStore.uiStore, onTransition, onError });
    return !dialogStore.edits.some(({ name }) => name === propertyName);
  }
}
