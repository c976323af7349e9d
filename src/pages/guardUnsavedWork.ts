import { reaction } from 'mobx';
import { defaultPromiseHandler, rootStore, serviceFactory, uiHelper } from '@/core/zucore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { leaving } from '@/device/leaving';
import { isWorkUnsaved, ownEditsOf } from './dialog/unsavedEntries';
import { loggedInUser } from './loggedInUser';

/** What the device ends with the app in the background comes back, as text, when its user has logged in again. */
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
  const stopWatching = leaving.watch(() => (isWorkUnsaved() ? { user, text: unsavedText() } : undefined));
  return () => {
    stopTelling();
    stopWatching();
  };
}

async function tellOfLoss(user: string) {
  const text = await leaving.recall(user);
  // Where only the screen has ended, the work is still there.
  if (text !== null && !isWorkUnsaved()) {
    const { dialog, generic, formatString } = serviceFactory.lang;
    const copy = { text: generic.copy, onPress: () => void clipboard.setText(text) };
    const message = formatString(dialog.errors.endedAppMsg, text).trim();
    await alert.show(dialog.errors.unsureTitle, message, [...(text ? [copy] : []), { text: generic.ok }]);
  }
  await leaving.forget(user);
}

/** Page by page. Of pictures, files and passwords there is only the name. */
const unsavedText = () =>
  [...rootStore.sessionStore.openDialogStoresMap.values()]
    .map((form) => {
      const entries = form.storesWithUnsavedChanges.flatMap((part) =>
        ownEditsOf(part).map(({ name, label, value }) => {
          const definition = part.dialog.propDefAtName(name);
          const shown = definition?.isPasswordType ? '' : uiHelper.formatPropertyForRead({ value }, definition);
          return shown ? `${label}: ${shown}` : label;
        }),
      );
      return entries.length > 0 ? `\n\n${[form.dialog.description, ...entries].join('\n')}` : '';
    })
    .join('');
