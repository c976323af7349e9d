import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { withDoubt } from '@/quarl/controllers/pageController/unseenActions';
import { EngineComponent } from '@/quarl/engine/EngineComponent';
import { isRefusal, type PropertyValue } from '@/sdk';

/** A node that takes one value from the device and saves it at once. The server's answer moves the user on. */
export abstract class CaptureNode extends EngineComponent {
  /** Completes with whether the server has taken the value. One that it refuses stays an edit. */
  protected async capture(propertyName: string, value: PropertyValue) {
    const { dialogStore } = this;
    if (!(dialogStore instanceof DetailsDialogStore)) return false;
    const { quarlStore, onTransition, onError } = this.engineContext;
    // Whoever scans the same code again may book it twice.
    const report: OnError = (error) => onError(isRefusal(error.err) ? error : { ...error, err: withDoubt(error.err) });
    dialogStore.setPropertyValue(propertyName, value);
    await pageController.performWrite({
      dialogStore,
      uiStore: quarlStore.uiStore,
      onTransition,
      onError: report,
    });
    return !dialogStore.edits.some(({ name }) => name === propertyName);
  }
}
