import { action, computed, makeObservable, observable } from 'mobx';
import type { SessionStore } from '@/core/stores/SessionStore';
import { DialogStore, type MenuAction } from './DialogStore';
import { ListDialogStore } from './ListDialogStore';

/** A grid of a maintainable form, with the others that scroll along with it. */
export interface AlignedGrid {
  alignedGrids: AlignedGrid[];
}

/** A dialog that holds others: side by side, in tabs, or one of them alone. */
export class FormDialogStore extends DialogStore {
  expandedDialogId: string | null = null;
  tabSingleDialogId: string | null = null;
  /** By the id of the child dialog. */
  alignedGrids: Record<string, AlignedGrid> | null = null;

  constructor(sessionStore: SessionStore, parentDialogStore?: DialogStore) {
    super(sessionStore, parentDialogStore);
    makeObservable(this, {
      expandedDialogId: observable,
      tabSingleDialogId: observable,
      isCurrentSingleView: computed,
      setExpandedDialogId: action,
      setTabSingleDialogId: action,
    });
  }

  get firstChildStore() {
    return this.childDialogStores.at(0);
  }

  get lastChildStore() {
    return this.childDialogStores.at(-1);
  }

  get expandedChildStore() {
    return this.childStoreOf(this.expandedDialogId);
  }

  get tabSingleDialogStore() {
    return this.childStoreOf(this.tabSingleDialogId);
  }

  get expandedOrSingleChildStore() {
    return this.expandedChildStore ?? (this.isSingleChildStore ? this.firstChildStore : undefined) ?? null;
  }

  get currentSingleViewChildStore() {
    return this.expandedOrSingleChildStore ?? this.tabSingleDialogStore;
  }

  get isSingleChildStore() {
    return this.childDialogStores.length === 1;
  }

  /** A child that no longer exists counts as none, here and for the tab. */
  get isExpandedState() {
    return this.expandedChildStore !== null;
  }

  get isSinglePanelTab() {
    return this.tabSingleDialogStore !== null;
  }

  get isExpandedOrSinglePanelView() {
    return this.isSingleChildStore || this.isExpandedState;
  }

  get isCurrentSingleView() {
    return this.isExpandedOrSinglePanelView || this.isSinglePanelTab;
  }

  get isMaintainableQueryInProgress() {
    return this.childDialogStores.some(
      (child) =>
        child instanceof ListDialogStore &&
        (child.queryInProgress || child.refreshInProgress) &&
        !child.isRefreshTriggeredByTimer,
    );
  }

  getAlignedGrids() {
    return this.alignedGrids;
  }

  setAlignedGrids(grids: Record<string, AlignedGrid> | null) {
    this.alignedGrids = grids;
  }

  setExpandedDialogId(dialogId: string | null) {
    this.expandedDialogId = dialogId;
  }

  setTabSingleDialogId(dialogId: string | null) {
    this.tabSingleDialogId = dialogId;
  }

  /** Records are selected in the children, so the form's own actions have no targets: they are about what shows there. */
  override async performMenuAction({ actionId }: MenuAction) {
    await this.finishReload();
    return super.performMenuAction({ actionId });
  }

  private childStoreOf(dialogId: string | null) {
    return (dialogId ? this.getChildDialogStore(dialogId) : undefined) ?? null;
  }
}
