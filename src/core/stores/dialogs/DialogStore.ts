import { action, computed, createAtom, makeObservable, observable } from 'mobx';
import { dialogComponentFactory } from '@/core/dialogPages/dialogComponentFactory';
import { asPlainData } from '@/core/stores/asPlainData';
import type { SessionStore } from '@/core/stores/SessionStore';
import {
  type Dialog,
  DialogModeEnum,
  haveSameContent,
  type Property,
  propertyFormatter,
  QueryDialog,
  type Record as DataRecord,
  type Redirection,
  RedirectionUtil,
} from '@/sdk';
import type * as wire from '@/sdk/wire';
import type { Edit } from './Edit';
import { generatedDocuments, keepUnchangedDefinitions } from './keepUnchangedDefinitions';

/** What the server says to an action, a write or a change of mode or view. */
export type DialogAnswer = Dialog | Redirection | undefined;

export interface MenuAction {
  actionId: string;
  targets?: readonly wire.ActionTarget[] | null;
}

interface Transpiler {
  generateQuarl(dialog: Dialog): object | undefined;
}

/** One open dialog, with a store for each of its children. */
export class DialogStore<Model extends Dialog = Dialog> {
  private static transpiler?: Transpiler;

  readonly childDialogStoresMap = observable.map<string, DialogStore>({}, { deep: false });
  /** Whoever asks the factory for a store gives it its dialog before anybody else sees it. */
  dialog: Model = null!;
  isDestroyed = false;
  /** The device itself performs its actions, so none is in doubt for want of an answer. */
  readonly isOnDevice: boolean = false;
  isRefreshTriggeredByTimer = false;
  /** The server has called for a reload that has failed. */
  hasMissedReload = false;
  /** Nobody has asked for the next read. If it fails, what is there stays on the screen. */
  isKeptIfUnread = false;
  /** The editor's document, which stands in for the view's. */
  activeQuarlDocument: object | null | undefined = null;
  /** When data last arrived. Whoever draws from the SDK's models, which nobody can observe, reads it. */
  dataChange = Date.now();
  isSearchFormOpen = false;
  /**
   * The root store counts the saves, the side effects and the changes of mode or view in its tree. Each outdates a form
   * that is on its way.
   */
  takenAnswers = 0;
  /**
   * The root store counts the actions and changes of view that are under way in its tree. Each may lead the form on to
   * other records or definitions.
   */
  runningActions = 0;
  /** The root store has the answer to the latest question on "Back", if that came after the last save or action had begun. */
  isGivenUp?: Promise<boolean>;
  /** The root store's page has been left for good, though work that is under way still holds the dialog. */
  isLeft = false;
  /** Nobody can observe the view itself. */
  private readonly viewDocument = createAtom('viewDocument');
  /** Nor the dialogs' counts of their reads. The root store's stands for those of the whole tree. */
  protected readonly dueReads = createAtom('dueReads');
  /** What was entered in parts that the dialog no longer has. */
  protected readonly lostLabels: string[] = [];
  private hasUnsureLabels = false;

  constructor(
    readonly sessionStore: SessionStore,
    readonly parentDialogStore?: DialogStore,
  ) {
    makeObservable(this, {
      runningActions: observable,
      dialog: observable.ref,
      isDestroyed: observable,
      isRefreshNeeded: computed,
      isRefreshTriggeredByTimer: observable,
      activeQuarlDocument: observable.ref,
      dataChange: observable,
      isSearchFormOpen: observable,
      childDialogStores: computed({ equals: haveSameMembers }),
      editorDocuments: computed({ equals: haveSameMembers }),
      // Every new model brings a new document; one that says the same must not start the page afresh.
      quarlDocument: computed({ equals: haveSameContent }),
      setDialog: action,
      setChildDialogStore: action,
      setIsRefreshNeeded: action,
      setRefreshTriggerByTimer: action,
      setQuarlDocument: action,
      forgetStoredDocument: action,
      setDataChange: action,
      setIsSearchFormOpen: action,
      updateDialogObservables: action,
      asTransaction: action,
      clearAll: action,
    });
  }

  /** Start-up hands over what makes the documents of views that bring none. */
  static setTranspiler(transpiler: Transpiler) {
    DialogStore.transpiler = transpiler;
  }

  get childDialogStores(): DialogStore[] {
    return [...this.childDialogStoresMap.values()];
  }

  /** The page must read again. A form has no data of its own, and is stale for as long as one of its children is. */
  get isRefreshNeeded(): boolean {
    this.getRootDialogStore().dueReads.reportObserved();
    return this.dialog.isRefreshNeeded || this.childDialogStores.some((child) => child.isRefreshNeeded);
  }

  /** A save ends the whole form, but is answered to the child that was saved. */
  get hasEndedPart(): boolean {
    return this.isDestroyed || this.childDialogStores.some((child) => child.hasEndedPart);
  }

  get quarlDocument(): object | undefined {
    if (this.activeQuarlDocument) return this.activeQuarlDocument;
    this.viewDocument.reportObserved();
    return (this.dialog.view.quarlDocument ??= this.generateDocument());
  }

  /** What the editor has put in place of the documents of this view and of those below it. */
  get editorDocuments(): object[] {
    const below = this.childDialogStores.flatMap((child) => child.editorDocuments);
    return this.activeQuarlDocument ? [this.activeQuarlDocument, ...below] : below;
  }

  get isActionInProgress() {
    return this.getRootDialogStore().runningActions > 0;
  }

  /** The record here, or one below, is being saved. */
  get isSaveInProgress(): boolean {
    return this.childDialogStores.some((child) => child.isSaveInProgress);
  }

  get hasUnsavedChanges(): boolean {
    return false;
  }

  get edits(): Edit[] {
    return [];
  }

  get storesWithUnsavedChanges(): DialogStore[] {
    const below = this.childDialogStores.flatMap((child) => child.storesWithUnsavedChanges);
    return this.hasUnsavedChanges ? [this, ...below] : below;
  }

  /** Some of what `takeLostLabels` gives may be stored. Whoever took it for lost would enter a new record twice. */
  get isLossUnsure(): boolean {
    const isUnsureBelow = this.childDialogStores.some((child) => child.isLossUnsure);
    return this.hasUnsureLabels || this.dialog.isLossUnsure || isUnsureBelow;
  }

  /**
   * What was entered here or below, and ended unsent against the user's will, as the user calls it, with what must be
   * entered again. It is told once.
   */
  takeLostLabels(): string[] {
    const own = this.dialog.takeLostEdits().map((edit) => {
      const { name, value } = edit;
      const label = this.labelOfLost(edit);
      const definition = this.dialog.propDefAtName(name);
      const text = definition?.isPasswordType ? '' : propertyFormatter.formatForRead({ value }, definition);
      return text ? `${label} "${text}"` : label;
    });
    const below = this.childDialogStores.flatMap((child) => child.takeLostLabels());
    this.hasUnsureLabels = false;
    return [...own, ...below, ...this.lostLabels.splice(0)];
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
    if (viewId && (viewId === persistentId || viewId === id)) return this;
    for (const child of this.childDialogStores) {
      const store = child.getStoreForViewPersistentId(viewId);
      if (store) return store;
    }
    return undefined;
  }

  getQuarlDocumentName() {
    return this.dialog.view.quarlDocumentName;
  }

  /** A child keeps its store for as long as its id stays among the children. */
  setDialog(dialog: Model) {
    if (this.dialog !== dialog && this.dialog?.id === dialog.id) {
      dialog.continueFrom(this.dialog);
      keepUnchangedDefinitions(dialog, this.dialog);
    }
    this.dialog = dialog;
    // An answer may call a dialog destroyed and lead to it again.
    this.isDestroyed = dialog.isDestroyed;
    if (!dialog.children) return;
    const children = dialog.children.map((child): [string, DialogStore] => {
      const store =
        this.getChildDialogStore(child.id) ??
        dialogComponentFactory.requireDialogStoreInstance(child, this.sessionStore, this);
      store.setDialog(child);
      return [child.id, store];
    });
    const former = this.childDialogStores;
    this.childDialogStoresMap.replace(children);
    for (const store of former) {
      if (this.childDialogStores.includes(store)) continue;
      store.release();
      store.dialog.loseEdits();
      this.hasUnsureLabels ||= store.isLossUnsure;
      this.lostLabels.push(...store.takeLostLabels());
    }
  }

  setChildDialogStore(dialogId: string, store: DialogStore) {
    this.childDialogStoresMap.set(dialogId, store);
  }

  setIsRefreshNeeded(flag: boolean) {
    this.dialog.setRefreshNeeded(flag);
    this.getRootDialogStore().dueReads.reportChanged();
  }

  setAllIsRefreshNeeded(flag: boolean) {
    this.getRootDialogStore().setIsRefreshNeeded(flag);
  }

  setRefreshTriggerByTimer(flag: boolean) {
    this.isRefreshTriggeredByTimer = flag;
  }

  setQuarlDocument(document?: object | null) {
    this.activeQuarlDocument = document;
  }

  /** The server has deleted this document. If the view came with it, a generated one takes its place. */
  forgetStoredDocument(name: string) {
    const { view } = this.dialog;
    if (view.quarlDocumentName !== name) return;
    view.quarlDocument = view.quarlDocumentName = undefined;
    this.viewDocument.reportChanged();
  }

  setDataChange() {
    // Two answers in one millisecond are still two changes.
    this.dataChange = Math.max(Date.now(), this.dataChange + 1);
  }

  setIsSearchFormOpen(flag: boolean) {
    this.isSearchFormOpen = flag;
  }

  updateDialogObservables() {
    this.isDestroyed = this.dialog.dialogMode === DialogModeEnum.DESTROYED;
    this.getRootDialogStore().dueReads.reportChanged();
  }

  /** Observers see all the changes of `change` at once. */
  asTransaction<Result>(change: () => Result) {
    return change();
  }

  clearAll() {
    this.dialog = null!;
    this.childDialogStoresMap.clear();
  }

  refresh(): Promise<unknown> | void {
    return this.sessionStore.openOrRefreshDialogStore(this.dialog.id);
  }

  async performMenuAction({ actionId, targets }: MenuAction): Promise<DialogAnswer> {
    return this.asRunningAction(async () => {
      const isGivenUp = async () => this.getRootDialogStore().isGivenUp;
      const answer = await this.dialog.performMenuActionWithId(actionId, targets, isGivenUp);
      this.updateDialogObservables();
      return answer;
    });
  }

  async openView(viewDescriptor?: wire.ViewDescriptor | null): Promise<DialogAnswer> {
    if (!viewDescriptor) throw new Error('No view to open');
    // Their late answer would bring the definitions of the former view back.
    await this.finishSideEffects();
    return this.asRunningAction(async () => this.takeAnswer(await this.dialog.openView(viewDescriptor)));
  }

  /** Of this dialog and of those below it. */
  async finishSideEffects() {
    await Promise.all(this.childDialogStores.map((child) => child.finishSideEffects()));
  }

  /**
   * What the last save or action has led to is on the screen, here and below. Fails if that is another record. A part that
   * does not show, as in another tab, is not being read.
   */
  async finishReload() {
    await Promise.all(this.childDialogStores.map((child) => child.finishReload()));
  }

  /** The id that a save may have given to a new record is known, also to the other parts that show it. */
  async finishNaming() {
    await Promise.all(this.childDialogStores.map((child) => child.finishNaming()));
  }

  /**
   * It is known what the saves here and below have done. Another request may end the editing, too, or lead on to another
   * record, whose id would pass for that of a new one.
   */
  async finishSaves() {
    await Promise.all(this.childDialogStores.map((child) => child.finishSaves()));
  }

  async destroy(isGoingBack = false) {
    this.release();
    await this.dialog.destroy(isGoingBack);
    this.updateDialogObservables();
  }

  /** What stands unsaved in lists for the same field of this record is older, and ends once the list shows this entry. */
  protected outdateInLists(record: DataRecord, entry: Property) {
    for (const form of this.sessionStore.openDialogStoresMap.values())
      for (const { dialog } of form.storesWithUnsavedChanges)
        if (dialog instanceof QueryDialog && dialog !== (this.dialog as Dialog))
          dialog.endEditsOnceStored(record, [entry]);
  }

  /** What the user knows a property by. */
  protected labelOf(name: string) {
    return name;
  }

  protected labelOfLost({ name }: Property) {
    return this.labelOf(name);
  }

  /** Lets go of what the store has opened beside its dialog, which the server does not close along with it. */
  protected release() {
    for (const child of this.childDialogStores) child.release();
  }

  private async asRunningAction<Result>(work: () => Promise<Result>) {
    const form = this.getRootDialogStore();
    this.asTransaction(() => form.runningActions++);
    try {
      return await work();
    } finally {
      this.asTransaction(() => form.runningActions--);
    }
  }

  private generateDocument() {
    const document = DialogStore.transpiler?.generateQuarl(this.dialog);
    if (document) generatedDocuments.add(document);
    return document;
  }

  /** An answer that is no redirection is this dialog's next model. */
  protected takeAnswer(answer: DialogAnswer) {
    this.getRootDialogStore().takenAnswers++;
    this.asTransaction(() => {
      if (answer && !RedirectionUtil.isRedirection(answer)) this.setDialog(answer as Model);
      this.updateDialogObservables();
    });
    return answer;
  }

  /** A call for a reload that comes during a read finds `isRefreshNeeded` up already, and wakes nobody. */
  protected async readUntilFresh(read: () => Promise<void>) {
    do await read();
    while (this.dialog.isRefreshNeeded && !this.dialog.isDestroyed);
  }

  // For documents and products that build on this; nothing here calls these.

  getSanitizedDialog() {
    return asPlainData(this.dialog);
  }

  getRefreshTriggeredByTimer() {
    return this.isRefreshTriggeredByTimer;
  }

  getIsSearchFormOpen() {
    return this.isSearchFormOpen;
  }

  hasNotificationsAction() {
    return Boolean(this.sessionStore.notificationsAction);
  }
}

const haveSameMembers = (one: object[], other: object[]) =>
  one.length === other.length && one.every((member, index) => member === other[index]);
