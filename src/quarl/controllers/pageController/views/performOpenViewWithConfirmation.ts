/*
 * Opens a view at once, or puts up a prompt instead when the platform's policy asks for it and a
 * sibling dialog under the same root is in write mode.
 */
import { serviceFactory } from '@/core/services/serviceFactory';
import type { ViewArguments } from '@/quarl/controllers/pageController/actions/ActionArguments';
import { askUser } from '@/quarl/controllers/pageController/askUser';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import { openView } from './openView';

/** On a platform that wants it, refuses while a part of the page is being edited. */
export function performOpenViewWithConfirmation(args: ViewArguments) {
  const isEditing = args.dialogStore.getRootDialogStore().childDialogStores.some(({ dialog }) => dialog.isWriteMode);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !isEditing) return void openView(args);
  const { unsavedPrompt, ok } = serviceFactory.lang.generic;
  // Confirming merely dismisses the prompt: `openView` is not called on this path, so the edits
  // stay as they are.
  askUser(args, (dismiss) => ({ title: unsavedPrompt, yesText: ok, onConfirm: dismiss }));
}
