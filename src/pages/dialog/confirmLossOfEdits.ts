import { type DialogStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';
import { hasUnsavedEntries } from './unsavedEntries';

/** Asks before the user leaves a dialog with unsaved entries. Where nothing would be lost, `onLeave` follows at once. */
export function confirmLossOfEdits(store: DialogStore | undefined, onLeave: () => void, onStay?: () => void) {
  if (!store || !hasUnsavedEntries(store)) return onLeave();
  const { generic, dialog } = serviceFactory.lang;
  void alert.show(generic.close, generic.saveConfirmation, [
    { text: dialog.keepEditing, style: 'cancel', onPress: onStay },
    { text: generic.continue, style: 'destructive', onPress: onLeave },
  ]);
}
