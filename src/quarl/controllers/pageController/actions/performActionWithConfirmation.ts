import { serviceFactory } from '@/core/services/serviceFactory';
import { askUser } from '@/quarl/controllers/pageController/askUser';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { Log } from '@/sdk';
import type { ActionArguments } from './ActionArguments';
import { performAction } from './performAction';

/** On a platform that wants it, asks first if the action would leave unsaved edits behind. */
export function performActionWithConfirmation(args: ActionArguments) {
  const perform = () => void performAction(args).catch(Log.error);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !leavesEditsBehind(args)) return perform();
  askUser(args, (dismiss) => ({
    title: serviceFactory.lang.generic.saveConfirmation,
    onConfirm() {
      dismiss();
      perform();
    },
    onCancel: dismiss,
  }));
}

function leavesEditsBehind({ actionId = '', dialogStore }: ActionArguments) {
  const { noSaveRequiredActions } = dialogStore.sessionStore.rootStore.settingsStore.getSanitizedSettings();
  if (noSaveRequiredActions?.includes(actionId)) return false;
  const unsaved = dialogStore.getRootDialogStore().storesWithUnsavedChanges;
  if (unsaved.length !== 1 || unsaved[0] !== dialogStore) return unsaved.length > 0;
  const entry = dialogStore.dialog.findMenuAt(actionId);
  return entry !== undefined && !entry.isPresaveDirective;
}
