import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { EngineComponent } from '@/quarl/engine/EngineComponent';

/** The base of the nodes that work on a list. */
export abstract class ListEngineComponent<Attributes = object> extends EngineComponent<Attributes> {
  /** None when the node's view is no list. */
  get listStore() {
    const store = this.dialogStore;
    return store instanceof ListDialogStore ? store : undefined;
  }
}
