import { listHelper } from '@/core/listHelper';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pageController } from '@/quarl/controllers/pageController';
import { performMenuEntry } from '@/quarl/controllers/performMenuEntry';
import { EngineComponent } from '@/quarl/engine/EngineComponent';

/** A node that draws all records of its dialog in one picture, and lets the user act on them. */
export abstract class RecordsNode<Store extends ListDialogStore> extends EngineComponent {
  /** `render` makes sure of the store's class. */
  protected get page() {
    const { quarlStore, onTransition, onError } = this.engineContext;
    return { dialogStore: this.dialogStore as Store, uiStore: quarlStore.uiStore, onTransition, onError };
  }

  componentWillUnmount() {
    super.componentWillUnmount();
    this.endSelection();
  }

  /** What was selected is marked in the picture alone. The page's menu must not reach what nobody sees any longer. */
  protected endSelection() {
    if (this.dialogStore instanceof ListDialogStore) this.dialogStore.deselectAllRecord();
  }

  protected selectAlone(recordId: string) {
    const { uiStore, dialogStore } = this.page;
    uiStore.asTransaction(() => listHelper.selectRecord(uiStore, dialogStore, recordId, listHelper.single));
  }

  protected performDefaultAction(recordId: string) {
    const { page } = this;
    const actionId = page.dialogStore.dialog.view.defaultActionId;
    pageController.performActionWithConfirmation({ ...page, actionId, selectedArray: [recordId] });
  }

  protected performMenuAction = ({ id }: { id?: string | null }) => performMenuEntry(this.page, { id });
}
