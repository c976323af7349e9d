import { reaction, when } from 'mobx';
import { defaultPromiseHandler, rootStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { leaving } from '@/device/leaving';
import { lostWork } from '@/quarl/controllers/pageController/lostWork';
import { unsavedTextOf } from '@/quarl/controllers/pageController/unsavedText';
import { Brisvane } from '@/sdk';
import { isOpenWorkUnsaved, isWorkUnsaved } from './dialog/unsavedEntries';
import { loggedInUser } from './loggedInUser';

/** What has ended with the app in the background, or with its session, comes back as text when its user has logged in again. */
export function guardUnsavedWork() {
  // A save may still be on its way when its user has logged out.
  let user = '';
  const forgetLeft = (leaver: string) => void defaultPromiseHandler(lostWork.forgetLeft(leaver));
  const stopTelling = reaction(
    loggedInUser,
    (loggedIn) => {
      if (loggedIn === undefined) return;
      user = loggedIn;
      // Where only the screen has ended, the work is still there.
      if (isOpenWorkUnsaved()) forgetLeft(user);
      void defaultPromiseHandler(tellOfLoss(user));
    },
    { fireImmediately: true },
  );
  const noteLeft = async () => {
    if (!isWorkUnsaved()) return;
    const leaver = user;
    const loggedIn = loggedInUser();
    const text = unsavedTextOf(rootStore.sessionStore.openDialogStoresMap.values());
    void defaultPromiseHandler(lostWork.noteLeft(leaver, text));
    // The end of the session adds it to what is lost.
    const isOver = when(() => loggedInUser() !== loggedIn);
    while (loggedInUser() === loggedIn && isWorkUnsaved()) {
      await Promise.race([isOver, Brisvane.finishSaves()]);
      // An action takes entries along, too, and a save may first wait for what follows from them.
      await Promise.race([isOver, when(() => !isOpenWorkUnsaved())]);
    }
    forgetLeft(leaver);
  };
  const stopWatching = leaving.watch(
    isWorkUnsaved,
    () => void noteLeft(),
    () => forgetLeft(user),
  );
  return () => {
    stopTelling();
    stopWatching();
  };
}

async function tellOfLoss(user: string) {
  const text = await lostWork.recall(user);
  if (text === null) return;
  const forget = () => void defaultPromiseHandler(lostWork.forget(user));
  const { dialog, generic } = serviceFactory.lang;
  const copy = { text: generic.copy, onPress: () => void defaultPromiseHandler(clipboard.setText(text).then(forget)) };
  // A tap beside the alert, or "Back", closes it unread: then it comes again after the next login.
  const buttons = [...(text ? [copy] : []), { text: generic.ok, onPress: forget }];
  await alert.show(dialog.errors.unsureTitle, dialog.errors.endedAppMsg + text, buttons);
}
