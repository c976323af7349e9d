import { action, computed, makeObservable, observable } from 'mobx';
import { dialogComponentFactory } from '@/core/dialogComponentFactory';
import { type Dialog, DialogModeEnum } from '@/sdk';
import type { SessionStore } from '../SessionStore';

/** One open dialog, with a store for each of its children. */
export class DialogStore {
  readonly childDialogStoresMap = observable.map<string, DialogStore>({}, { deep: false });
  /** Whoever asks the factory for a store gives it its dialog before anybody else sees it. */
  dialog: Dialog = null!;
  isDestroyed = false;
  isRefreshNeeded = false;
  /** Renewed by every completed read, query or write. Whoever draws from the SDK's models reads it. */
  dataChange = Date.now();

  constructor(
    readonly sessionStore: SessionStore,
    readonly parentDialogStore?: DialogStore,
  ) {
    makeObservable(this, {
      dialog: observable.ref,
      isDestroyed: observable,
      isRefreshNeeded: observable,
      dataChange: observable,
      childDialogStores: computed,
      setDataChange: action,
      setDialog: action,
      setIsRefreshNeeded: action,
      updateDialogObservables: action,
    });
  }

  get childDialogStores(): DialogStore[] {
    return [...this.childDialogStoresMap.values()];
  }

  getChildDialogStore(dialogId: string) {
    return this.childDialogStoresMap.get(dialogId);
  }

  getRootDialogStore(): DialogStore {
    return this.parentDialogStore?.getRootDialogStore() ?? this;
  }

  getRootDialogId() {
    return this.getRootDialogStore().dialog.id;
  }

  getStoreForViewPersistentId(viewId: string): DialogStore | undefined {
    const { persistentId, id } = this.dialog.view;
    if (viewId === persistentId || viewId === id) return this;
    return this.childDialogStores.map((child) => child.getStoreForViewPersistentId(viewId)).find(Boolean);
  }

  hasNotificationsAction() {
    return Boolean(this.sessionStore.notificationsAction);
  }

  /** A child keeps its store for as long as its id stays among the children. */
  setDialog(dialog: Dialog) {
    this.dialog = dialog;
    this.isRefreshNeeded = dialog.isRefreshNeeded;
    if (!dialog.children) return;
    const children = dialog.children.map((child): [string, DialogStore] => {
      const store =
        this.getChildDialogStore(child.id) ??
        dialogComponentFactory.requireDialogStoreInstance(child, this.sessionStore, this);
      store.setDialog(child);
      return [child.id, store];
    });
    this.childDialogStoresMap.replace(children);
  }

  /** Two changes within one millisecond are still two. */
  setDataChange() {
    this.dataChange = Math.max(Date.now(), this.dataChange + 1);
  }

  setIsRefreshNeeded(flag: boolean) {
    this.isRefreshNeeded = flag;
    for (const child of this.childDialogStores) child.setIsRefreshNeeded(flag);
  }

  setAllIsRefreshNeeded(flag: boolean) {
    this.getRootDialogStore().setIsRefreshNeeded(flag);
  }

  updateDialogObservables() {
    this.isDestroyed = this.dialog.dialogMode === DialogModeEnum.DESTROYED;
    if (this.isDestroyed) return;
    // Only the server's word makes the whole tree stale; a read that is still due concerns this dialog alone.
    if (this.dialog.refreshNeeded) this.setAllIsRefreshNeeded(true);
    else this.isRefreshNeeded = this.dialog.isRefreshNeeded;
  }

  refresh(): Promise<unknown> {
    return this.sessionStore.openOrRefreshDialogStore(this.dialog.id);
  }

  async destroy(isGoingBack = false) {
    await this.dialog.destroy(isGoingBack);
    this.updateDialogObservables();
  }
}
