import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';
import { engineComponentFactory } from '@/quarl/engine/engineComponentFactory';
import type { ViewArguments } from './arguments';
import { settleEdits } from './lostEdits';
import { hardUnlessEdited } from './reading';
import { askUser, performRequest } from './requests';

/** On a platform that wants it, refuses while a part of the page is being edited. */
export function performOpenViewWithConfirmation(args: ViewArguments) {
  const isEditing = args.dialogStore.getRootDialogStore().childDialogStores.some(({ dialog }) => dialog.isWriteMode);
  if (!engineComponentFactory.getPlatformSaveConfirmationPolicy() || !isEditing) return void openView(args);
  const { unsavedPrompt, ok } = serviceFactory.lang.generic;
  askUser(args, (dismiss) => ({ title: unsavedPrompt, yesText: ok, onConfirm: dismiss }));
}

export async function openView({ viewDescriptor, ...page }: ViewArguments) {
  if (!viewDescriptor) return;
  const { dialogStore, onError } = page;
  const title = serviceFactory.lang.dialog.errors.errorChangingViewTitle;
  await performRequest(
    page,
    () => dialogStore.openView(viewDescriptor),
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore) }),
  );
  await settleEdits(dialogStore);
}

/** Shows the dialog alone in the form that holds it, or all of that form again. */
export function toggleExpandCollapse({ dialog, parentDialogStore: form }: DialogStore) {
  if (form instanceof FormDialogStore) form.setExpandedDialogId(form.isExpandedState ? null : dialog.id);
}
