import type { DialogProvider } from '@/core/dialogComponentFactory';
import { DialogStore } from '@/core/stores/dialogs/DialogStore';

/** Gives every dialog the store that all kinds share, and no page component. */
export const baseDialogProvider: DialogProvider = {
  provideDialogStoreInstance: (_dialog, sessionStore, parentDialogStore) =>
    new DialogStore(sessionStore, parentDialogStore),
  provideDialogPageComponent: () => null,
};
