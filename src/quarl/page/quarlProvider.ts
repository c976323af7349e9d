/*
 * Supplies the store and the page component for a dialog: the store's class depends on the dialog,
 * the page is the same for every one.
 */
import type { DialogProvider } from '@/core/dialogPages/dialogComponentFactory';
import { SearchDialogStore } from '@/core/stores/dialogs/SearchDialogStore';
import { Dialog } from '@/sdk';
import { QuarlDialogPage } from './QuarlDialogPage';
import { storeMap } from './storeMap';

/** Takes every dialog that no product page has claimed. */
export const quarlProvider = {
  provideDialogStoreInstance(dialog, sessionStore, parentDialogStore) {
    const { type } = dialog.view;
    // The search check comes first, because a search dialog's view type may also be in the map and
    // would pick another class.
    const Store = Dialog.isSearchDialog(dialog) ? SearchDialogStore : storeMap.get(type);
    if (!Store) throw new Error(`defaultProvider::provideDialogStore No type found for view ${type} in storeMap`);
    return new Store(sessionStore, parentDialogStore);
  },

  provideDialogPageComponent: (_dialog) => QuarlDialogPage,
} satisfies DialogProvider;
