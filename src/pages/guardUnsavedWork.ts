import { reaction, when } from 'mobx';
import { defaultPromiseHandler, rootStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { leaving } from '@/device/leaving';
import { unsavedTextOf } from '@/quarl/controllers/pageController/unsavedText';
import { Brisvane } from '@/sdk';
import { isOpenWorkUnsaved, isWorkUnsaved } from './dialog/unsavedEntries';
import { loggedInUser } from './loggedInUser';

/** What has ended with the app in the background, or with its session, comes back as text when its user has logged in again. */
export function guardUnsavedWork() {
  // A save may still be on its way when its user has logged out.
  let user = '';
  const stopTelling = reaction(
    loggedInUser,
    (loggedIn) => {
      if (loggedIn === undefined) return;
      user = loggedIn;
      void defaultPromiseHandler(tellOfLoss(loggedIn));
    },
    { fireImmediately: true },
  );
  let noted: { user: string; leaver?: string } | undefined;
  const forgetNote = () => {
    // The end of a session takes along what was unsaved: that note stays.
    if (noted && noted.leaver === loggedInUser()) void defaultPromiseHandler(leaving.forget(noted.user));
    noted = undefined;
  };
  const noteUnsaved = async () => {
    if (!isWorkUnsaved()) return;
    // Nobody, if a save has outlasted its session.
    const leaver = loggedInUser();
    noted = { user, leaver };
    const text = unsavedTextOf(rootStore.sessionStore.openDialogStoresMap.values());
    void defaultPromiseHandler(leaving.note(user, text));
    while (loggedInUser() === leaver && isWorkUnsaved()) {
      await Brisvane.finishSaves();
      // An action takes entries along, too, and a save may first wait for what follows from them.
      await when(() => loggedInUser() !== leaver || !isOpenWorkUnsaved());
    }
    forgetNote();
  };
  const stopWatching = leaving.watch(isWorkUnsaved, () => void noteUnsaved(), forgetNote);
  return () => {
    stopTelling();
    stopWatching();
  };
}

async function tellOfLoss(user: string) {
  const text = await leaving.recall(user);
  if (text === null) return;
  const forget = () => void defaultPromiseHandler(leaving.forget(user));
  // Where only the screen has ended, the work is still there. A save may have outlasted its session.
  if (isOpenWorkUnsaved()) return forget();
  const { dialog, generic } = serviceFactory.lang;
  const copy = { text: generic.copy, onPress: () => void defaultPromiseHandler(clipboard.setText(text).then(forget)) };
  // A tap beside the alert, or "Back", closes it unread: then it comes again after the next login.
  const buttons = [...(text ? [copy] : []), { text: generic.ok, onPress: forget }];
  await alert.show(dialog.errors.unsureTitle, dialog.errors.endedAppMsg + text, buttons);
}
