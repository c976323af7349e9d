import { serviceFactory } from '@/core/services/serviceFactory';
import { rootStore } from '@/core/stores/rootStore';
import { alert } from '@/device/alert';

export async function logout() {
  const answer = await rootStore.sessionStore.logout();
  if (answer?.postLogoutURL) serviceFactory.oAuth.openInCustomTab(answer.postLogoutURL);
}

/** The server has ended the session, and all its dialogs with it: the covered ones too. */
export function leaveExpiredSession() {
  const openStores = [...rootStore.sessionStore.openDialogStoresMap.values()];
  const isEdited = openStores.some((store) => store.storesWithUnsavedChanges.length > 0);
  if (isEdited || rootStore.uiStore.openDrawings > 0) void tellOfExpiredEdits();
  return logout();
}

let isShown = false;

/** Says that the session's end has taken the user's work with it. The refused save and the logout may both ask for that. */
export async function tellOfExpiredEdits() {
  if (isShown) return;
  const { dialog, generic } = serviceFactory.lang;
  isShown = true;
  try {
    await alert.show(dialog.errors.notSavedTitle, dialog.errors.sessionExpiredMsg, [{ text: generic.continue }]);
  } finally {
    isShown = false;
  }
}
