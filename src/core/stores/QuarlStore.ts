import { action, computed, type IComputedValue, makeObservable, observable } from 'mobx';
import type { DeviceSize } from '@/core/services/buildDeviceSize';
import type { Session } from '@/sdk';
import type { DialogStore } from './dialogs/DialogStore';
import type { UiStore } from './UiStore';

export interface QuarlGlobals {
  readonly device: DeviceSize;
  readonly isLandscape: boolean;
  readonly isPortrait: boolean;
  readonly isAndroid: boolean;
  readonly isIOS: boolean;
  readonly isBrowser: boolean;
  readonly session: Session | null | undefined;
}

/** The store of one rendering of a document: the nodes' way to the dialog store of their view. */
export class QuarlStore {
  readonly references = observable.map<string, unknown>({}, { deep: false });
  /** Every node asks; so the tree is searched once for each view, and a node draws again only for another store. */
  private readonly storesByViewId = new Map<string, IComputedValue<DialogStore | undefined>>();

  constructor(
    readonly dialogStore: DialogStore,
    readonly uiStore: UiStore,
    readonly globals: QuarlGlobals,
    private readonly around?: QuarlStore,
  ) {
    makeObservable(this, { setRef: action });
  }

  get sessionStore() {
    return this.dialogStore.sessionStore;
  }

  getDialogStoreForViewId(viewId?: string): DialogStore | undefined {
    if (!viewId) return this.dialogStore;
    const store =
      this.storesByViewId.get(viewId) ??
      computed(
        () => this.dialogStore.getStoreForViewPersistentId(viewId) ?? this.around?.getDialogStoreForViewId(viewId),
      );
    this.storesByViewId.set(viewId, store);
    return store.get();
  }

  /** For the part of the page that shows this dialog. A form may hold one view twice: the nearer one counts there. */
  within(dialogStore: DialogStore) {
    return new QuarlStore(dialogStore, this.uiStore, this.globals, this);
  }

  setRef(name: string, value: unknown) {
    this.references.set(name, value);
  }

  // For documents and products that build on this; nothing here calls it.
  getRef(name: string) {
    return this.references.get(name);
  }
}
