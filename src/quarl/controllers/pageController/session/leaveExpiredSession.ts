import { rootStore } from '@/core/stores/rootStore';
import { logout } from './logout';
import { tellOfExpiredEdits } from './tellOfExpiredEdits';

/** The server has ended the session, and all its dialogs with it: the covered ones too. */
export function leaveExpiredSession() {
  const openStores = [...rootStore.sessionStore.openDialogStoresMap.values()];
  if (openStores.some((store) => store.storesWithUnsavedChanges.length > 0)) void tellOfExpiredEdits();
  return logout();
}
