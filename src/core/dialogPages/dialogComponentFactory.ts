import type { ComponentType } from 'react';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { SessionStore } from '@/core/stores/SessionStore';
import type { Dialog } from '@/sdk';
import type { DialogPageProps } from './DialogPageProps';

type Answer<Value> = Value | null | undefined | false;
type StoreQuestion = [dialog: Dialog, sessionStore: SessionStore, parentDialogStore?: DialogStore];

/** Answers with nothing for the dialogs that it leaves to the providers after it. */
export interface DialogProvider {
  provideDialogStoreInstance(...question: StoreQuestion): Answer<DialogStore>;
  provideDialogPageComponent(dialog: Dialog): Answer<ComponentType<DialogPageProps>>;
}

/** Finds the store and the page for a dialog: the first provider that answers decides. */
class DialogComponentFactory {
  providers: DialogProvider[] | undefined;

  setProviderList(providers: DialogProvider[]) {
    this.providers = providers;
  }

  getDialogStoreInstance(...question: StoreQuestion) {
    return this.firstAnswer((provider) => provider.provideDialogStoreInstance(...question));
  }

  /** For callers that cannot go on without a store. */
  requireDialogStoreInstance(...question: StoreQuestion) {
    const store = this.getDialogStoreInstance(...question);
    if (!store) throw new Error(`No provider has a store for dialog ${question[0].id}`);
    return store;
  }

  getDialogPageComponent(dialog: Dialog) {
    return this.firstAnswer((provider) => provider.provideDialogPageComponent(dialog));
  }

  private firstAnswer<Value>(ask: (provider: DialogProvider) => Answer<Value>) {
    for (const provider of this.requireProviders()) {
      const answer = ask(provider);
      if (answer) return answer;
    }
    return null;
  }

  private requireProviders() {
    if (!this.providers) throw new Error('No provider list set for component factory');
    return this.providers;
  }

  // For documents and products that build on this; nothing here calls it.
  addProvider(provider: DialogProvider) {
    this.requireProviders().push(provider);
  }
}

export const dialogComponentFactory = new DialogComponentFactory();
