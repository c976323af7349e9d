import { reaction, when } from 'mobx';
import { defaultPromiseHandler, type DialogStore, rootStore, serviceFactory, uiHelper } from '@/core/zucore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { leaving } from '@/device/leaving';
import { Brisvane, type Record } from '@/sdk';
import { isOpenWorkUnsaved, isWorkUnsaved, ownEditsOf } from './dialog/unsavedEntries';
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
  const stopWatching = leaving.watch(
    () => (isWorkUnsaved() ? { user, text: unsavedText() } : undefined),
    async () => {
      // Nobody, if a save has outlasted its session.
      const leaver = loggedInUser();
      while (loggedInUser() === leaver && isWorkUnsaved()) {
        await Brisvane.finishSaves();
        // An action takes entries along, too, and a save may first wait for what follows from them.
        await when(() => loggedInUser() !== leaver || !isOpenWorkUnsaved());
      }
      // The end of a session takes along what was unsaved.
      return loggedInUser() === leaver;
    },
  );
  return () => {
    stopTelling();
    stopWatching();
  };
}

async function tellOfLoss(user: string) {
  const text = await leaving.recall(user);
  if (text === null) return;
  const forget = () => void defaultPromiseHandler(leaving.forget(user));
  // Where only the screen has ended, the work is still there.
  if (isWorkUnsaved()) return forget();
  const { dialog, generic, formatString } = serviceFactory.lang;
  const copy = { text: generic.copy, onPress: () => void defaultPromiseHandler(clipboard.setText(text).then(forget)) };
  const message = formatString(dialog.errors.endedAppMsg, text).trim();
  // A tap beside the alert, or "Back", closes it unread: then it comes again after the next login.
  const buttons = [...(text ? [copy] : []), { text: generic.ok, onPress: forget }];
  await alert.show(dialog.errors.unsureTitle, message, buttons);
}

/** Page by page. Of pictures, files and passwords there is only the name. */
const unsavedText = () =>
  [...rootStore.sessionStore.openDialogStoresMap.values()]
    .map((form) => {
      const parts = form.storesWithUnsavedChanges.map(textsOf).filter((texts) => texts.length > 0);
      return parts.length > 0 ? `\n\n${[form.dialog.description, ...parts.flat()].join('\n')}` : '';
    })
    .join('');

/** Many parts, and all rows, may have the same fields. */
function textsOf(part: DialogStore) {
  const { dialog, parentDialogStore } = part;
  const entries = ownEditsOf(part).map(({ name, label, value, row }) => {
    const definition = dialog.propDefAtName(name);
    const shown = definition?.isPasswordType ? '' : uiHelper.formatPropertyForRead({ value }, definition);
    return [row && nameOf(row, dialog), label, shown].filter(Boolean).join(': ');
  });
  const hasNeighbours = parentDialogStore && parentDialogStore.childDialogStores.length > 1;
  const title = hasNeighbours ? dialog.view.findTitle() || dialog.view.name : '';
  return title && entries.length > 0 ? [title, ...entries] : entries;
}

/** Its first texts, by which the user finds it in the list. */
const nameOf = (row: Record, { view, recordDef }: DialogStore['dialog']) =>
  view.columns
    .map(({ propertyName }) => uiHelper.formatForRead(row, recordDef, propertyName))
    .filter(Boolean)
    .slice(0, 3)
    .join(', ');
