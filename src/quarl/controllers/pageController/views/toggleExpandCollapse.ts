import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { FormDialogStore } from '@/core/stores/dialogs/FormDialogStore';

/** Shows the dialog alone in its form, or all of the form again. */
export function toggleExpandCollapse(dialogStore: DialogStore) {
  const form = dialogStore.getRootDialogStore();
  if (form instanceof FormDialogStore) form.setExpandedDialogId(form.isExpandedState ? null : dialogStore.dialog.id);
}
