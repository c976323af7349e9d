import { constants, type DialogStore, rootStore, serviceFactory } from '@/core/zucore';
import { alert } from '@/device/alert';

/** A tab is first read when it comes into view, so its hard error may end a page that is full of edits. */
export function confirmLossOfEdits(store: DialogStore | undefined, onLeave: () => void, onStay: () => void) {
  if (!store?.storesWithUnsavedChanges.length) return onLeave();
  const { generic, dialog } = serviceFactory.lang;
  const stay = () => {
    // The tab that has failed would only fail again.
    rootStore.uiStore.removeValueForUIObject(store.dialog.id, constants.ui.ACTIVE_TAB_INDEX);
    onStay();
  };
  void alert.show(generic.close, generic.saveConfirmation, [
    { text: dialog.keepEditing, style: 'cancel', onPress: stay },
    { text: generic.continue, style: 'destructive', onPress: onLeave },
  ]);
}
