import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { userKeyOf } from '@/core/stores/session/userKeyOf';
import { defaultPromiseHandler } from '@/core/utilities/defaultPromiseHandler';
import { alert } from '@/device/alert';
import { pause } from '@/device/basics';
import { pickedContent } from '@/device/pickedContent';
import { Brisvane } from '@/sdk';
import { lostWork } from './lostWork';
import { unsavedTextOf } from './unsavedText';
import { holdsActionsEntries } from './unseenActions';

export async function logout() {
  const answer = await rootStore.sessionStore.logout();
  // The next user may be at work by then, and has signed in there.
  if (answer?.postLogoutURL && !rootStore.sessionStore.session)
    serviceFactory.oAuth.openInCustomTab(answer.postLogoutURL);
}

/** The server has ended the session, and all its dialogs with it: the covered ones too. */
export function leaveExpiredSession() {
  const openStores = [...rootStore.sessionStore.openDialogStoresMap.values()];
  const edited = openStores.flatMap((store) => store.storesWithUnsavedChanges);
  const isBegun = rootStore.uiStore.openDrawings > 0 || pickedContent.isPending;
  // What an action has entered may be stored, such as hours that were booked in another dialog: nobody must do that twice.
  const isUnsure = openStores.some(holdsActionsEntries);
  const text = unsavedTextOf(openStores);
  const { session } = rootStore.sessionStore;
  // It comes back after the next login, when it can be entered again.
  if (text && session) void defaultPromiseHandler(lostWork.add(userKeyOf(session), text));
  if (edited.length > 0 || isBegun || isUnsure) {
    const mayBeSaved = isUnsure || Brisvane.isSaving;
    // A save that is refused for it, too, tells so itself. Any other may have been taken before the session ended.
    const tell = () => setTimeout(() => void tellOfExpiredEdits(edited, mayBeSaved));
    void Promise.race([Brisvane.finishSaves(), pause(1000)]).then(tell);
  }
  return logout();
}

let isShown = false;

/** Says that the session's end has taken the user's work with it. The refused save and the logout may both ask for that. */
export async function tellOfExpiredEdits(edited: readonly DialogStore[], isSaving = false) {
  if (isShown) return;
  const { dialog, generic } = serviceFactory.lang;
  const { notSavedTitle, sessionExpiredMsg, unsureTitle, unsureExpiredMsg } = dialog.errors;
  // Whoever took the last save for lost would enter a new record twice.
  const isUnsure = isSaving || edited.some((store) => store instanceof DetailsDialogStore && store.dialog.isFateOpen);
  const [title, message] = isUnsure ? [unsureTitle, unsureExpiredMsg] : [notSavedTitle, sessionExpiredMsg];
  isShown = true;
  try {
    await alert.show(title, message, [{ text: generic.continue }]);
  } finally {
    isShown = false;
  }
}
