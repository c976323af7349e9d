import { serviceFactory } from '@/core/services/serviceFactory';
import { alert } from '@/device/alert';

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
