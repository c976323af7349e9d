/*
 * Stands between the user and an action or a change of view, and puts a modal before the page
 * where unsaved work is at stake. Both ways in go straight on unless the platform's confirmation
 * policy is set and their own check objects. The modal is kept in the UI store under the root
 * dialog's id, so showing and dismissing must use the same key.
 */
import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { Log } from '@/sdk';
import { engineComponentFactory } from '../../engine/engineComponentFactory';
import type { ActionArguments, ViewArguments } from './ActionArguments';
import { openView } from './openView';
import { performAction } from './performAction';

const { MODAL_OPEN_PROPS } = constants.ui;

/** On a platform that wants it, asks first if the action would leave unsaved edits behind. */
export function performActionWithConfirmation(args: ActionArguments) {
  // Nobody awaits the action, so a rejection is logged here.
  const perform = () => void performAction(args).catch(Log.error);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !leavesEditsBehind(args)) return perform();
  ask(args, {
    title: serviceFactory.lang.generic.saveConfirmation,
    onConfirm() {
      dismiss(args);
      perform();
    },
    onCancel: () => dismiss(args),
  });
}

/** On a platform that wants it, refuses while a part of the page is being edited. */
export function performOpenViewWithConfirmation(args: ViewArguments) {
  const isEditing = args.dialogStore.getRootDialogStore().childDialogStores.some(({ dialog }) => dialog.isWriteMode);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !isEditing) return void openView(args);
  const { unsavedPrompt, ok } = serviceFactory.lang.generic;
  // Confirming just closes the message: the view does not open, and the user has to ask for it
  // again.
  ask(args, { title: unsavedPrompt, yesText: ok, onConfirm: () => dismiss(args) });
}

function leavesEditsBehind({ actionId = '', dialogStore }: ActionArguments) {
  const { noSaveRequiredActions } = dialogStore.sessionStore.rootStore.settingsStore.getSanitizedSettings();
  if (noSaveRequiredActions?.includes(actionId)) return false;
  const unsaved = dialogStore.getRootDialogStore().storesWithUnsavedChanges;
  // Edits of another store, or of more than one, would be left behind. If this dialog alone has
  // some, the menu entry decides: a presave directive gives false, as does an id that the menu
  // lacks.
  if (unsaved.length !== 1 || unsaved[0] !== dialogStore) return unsaved.length > 0;
  const entry = dialogStore.dialog.findMenuAt(actionId);
  return entry !== undefined && !entry.isPresaveDirective;
}

function ask({ dialogStore, uiStore }: DialogPageProps, request: object) {
  uiStore.setValueForUIObject(dialogStore.getRootDialogId(), MODAL_OPEN_PROPS, request, false);
}

function dismiss({ dialogStore, uiStore }: DialogPageProps) {
  uiStore.removeValueForUIObject(dialogStore.getRootDialogId(), MODAL_OPEN_PROPS);
}
