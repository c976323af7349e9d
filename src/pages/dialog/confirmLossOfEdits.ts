import { DetailsDialogStore, type DialogStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { pickedContent } from '@/device/pickedContent';
import { hasUnsavedEntries, partsWithUnsavedEdits } from './unsavedEntries';

let isAsked = false;

/** Asks before the user leaves a dialog with unsaved entries. Where nothing would be lost, `onLeave` follows at once. */
export function confirmLossOfEdits(store: DialogStore | undefined, onLeave: () => void, onStay?: () => void) {
  if (!store || !hasUnsavedEntries(store)) return onLeave();
  // A phone takes the second half of a double press before it shows the question.
  if (isAsked) return;
  isAsked = true;
  const { generic, dialog } = serviceFactory.lang;
  let isGivenUp = false;
  const giveUp = () => {
    isGivenUp = true;
    // It may be on its way to a form beneath, whose save must go on waiting for it.
    if (!isOtherEdited(store)) pickedContent.forget();
    onLeave();
  };
  const message = mayBeStored(store) ? dialog.errors.unsureConfirmation : generic.saveConfirmation;
  const places = placesOfEdits(store);
  const question = alert.show(generic.close, places ? `${message}\n${places}` : message, [
    { text: dialog.keepEditing, style: 'cancel', onPress: onStay },
    { text: generic.continue, style: 'destructive', onPress: giveUp },
  ]);
  store.isGivenUp = question.then(() => isGivenUp);
  void question.finally(() => (isAsked = false));
}

/** The entries may stand in another tab than the one that the user has just saved. */
function placesOfEdits(store: DialogStore) {
  if (store.childDialogStores.length < 2) return '';
  const titles = partsWithUnsavedEdits(store).map(({ dialog }) => dialog.view.findTitle());
  return titles.filter(Boolean).join(', ');
}

/**
 * Whoever took the last save for lost, or an action on the record that is still under way, would enter a new one twice. An
 * action of a list beside it takes nothing of what was entered: whoever relied on that would lose it.
 */
const mayBeStored = (store: DialogStore): boolean =>
  (store instanceof DetailsDialogStore &&
    (store.dialog.isActedOn || (store.hasUnsavedChanges && store.dialog.mayBeStored))) ||
  store.childDialogStores.some(mayBeStored);

const isOtherEdited = (store: DialogStore) =>
  [...store.sessionStore.openDialogStoresMap.values()].some(
    (form) =>
      form !== store && form.childDialogStores.some(({ dialog }) => dialog.isWriteMode && !dialog.isSearchDialog),
  );
