import { action, makeObservable, observable } from 'mobx';
import { Brisvane, TypeNames } from '@/sdk';
import type * as wire from '@/sdk/wire';
import type { DialogStore } from './dialogs/DialogStore';

type Request = Omit<wire.QuarlParameters, 'type'>;

/** The editor of the documents that the server keeps for one view. */
export class QuarlEditorStore {
  editorError: string | null | undefined = null;
  quarlDocumentNames: readonly wire.QuarlDocumentName[] = [];
  readonly tenantId: string;
  readonly sessionId: string;
  readonly viewPersistentId: string;
  /** Until the user or a load sets them, text and name follow the dialog store. */
  private _activeDocumentString: string | null | undefined = undefined;
  private _activeDocumentName: string | null | undefined = undefined;

  constructor(readonly dialogStore: DialogStore) {
    const { session } = dialogStore.sessionStore;
    this.tenantId = session?.tenantId ?? '';
    this.sessionId = session?.id ?? '';
    this.viewPersistentId = dialogStore.dialog.view.persistentId ?? '';
    makeObservable<this, '_activeDocumentString' | '_activeDocumentName'>(this, {
      editorError: observable,
      quarlDocumentNames: observable.ref,
      _activeDocumentString: observable,
      _activeDocumentName: observable,
      setQuarlDocumentNames: action,
      setActiveDocumentName: action,
      setActiveDocumentString: action,
      setEditorError: action,
      clearEditorError: action,
      resetStore: action,
      asTransaction: action,
    });
  }

  get activeDocumentString() {
    return this._activeDocumentString ?? asText(this.dialogStore.quarlDocument);
  }

  get activeDocumentName() {
    return this._activeDocumentName ?? this.dialogStore.getQuarlDocumentName();
  }

  setQuarlDocumentNames(names: readonly wire.QuarlDocumentName[]) {
    this.quarlDocumentNames = names;
  }

  setActiveDocumentName(name: string | null | undefined) {
    this.clearEditorError();
    this._activeDocumentName = name;
  }

  setActiveDocumentString(text: string | null | undefined) {
    this.clearEditorError();
    this._activeDocumentString = text;
  }

  setEditorError(message: string) {
    this.editorError = message;
  }

  clearEditorError() {
    this.editorError = undefined;
  }

  resetStore() {
    this.setActiveDocumentName(undefined);
    this.setActiveDocumentString(undefined);
  }

  asTransaction<Result>(change: () => Result) {
    return change();
  }

  refreshStore() {
    return this.getQuarlDocumentNames();
  }

  async saveOrUpdateDocument(quarlDocument: wire.Json, documentName: string) {
    const stored = await this.getQuarlDocumentNames();
    this.clearEditorError();
    const request = { documentName, quarlDocument, discriminators: {} };
    return stored.some(({ name }) => name === documentName) ? this.updateQuarl(request) : this.storeQuarl(request);
  }

  async loadQuarlDocument(documentName: string) {
    const document = await this.getQuarl({ documentName });
    this.asTransaction(() => {
      this.setActiveDocumentName(documentName);
      this.setActiveDocumentString(asText(document));
    });
    return document;
  }

  deleteDocument(documentName: string) {
    this.clearEditorError();
    return this.deleteQuarl({ documentName });
  }

  async getQuarlDocumentNames() {
    const names = itemsOf(await Brisvane.dialogApi.getQuarlDocumentNames(...this.addressed({})));
    this.setQuarlDocumentNames(names);
    return names;
  }

  storeQuarl(request: Request) {
    return Brisvane.dialogApi.createQuarl(...this.addressed(request));
  }

  getQuarl(request: Request) {
    return Brisvane.dialogApi.getQuarl(...this.addressed(request));
  }

  updateQuarl(request: Request) {
    return Brisvane.dialogApi.updateQuarl(...this.addressed(request));
  }

  deleteQuarl(request: Request) {
    return Brisvane.dialogApi.deleteQuarl(...this.addressed(request));
  }

  private addressed(request: Request) {
    return [this.tenantId, this.sessionId, this.viewPersistentId, tagged(request)] as const;
  }

  // For documents and products that build on this; nothing here calls it.
  async getQuarlImageNames() {
    return itemsOf(await Brisvane.dialogApi.getQuarlImageNames(this.tenantId, this.sessionId, tagged({})));
  }
}

const tagged = (request: Request): wire.QuarlParameters => ({ ...request, type: TypeNames.QuarlParameters });

const itemsOf = <Item>(answer: wire.ArrayResult<Item> | null) => answer?.arrayResult ?? answer?.items ?? [];

const asText = (document: unknown) => JSON.stringify(document, null, 2) ?? '';
