import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { alert } from '@/device/alert';

/** Call it when a list has been read. */
export const tellOfDeletedRows = (list: ListDialogStore) =>
  tellOfLostEdits(list, serviceFactory.lang.dialog.errors.deletedRowMsg);

/** Names what the user has entered and what went nowhere, because its record or its dialog had ended. */
export function tellOfLostEdits(store: DialogStore, message?: string) {
  const labels = store.takeLostLabels();
  if (labels.length === 0) return;
  const { dialog, generic, formatString } = serviceFactory.lang;
  const { lateEditsTitle, lostEditsMsg } = dialog.errors;
  void alert.show(lateEditsTitle, formatString(message ?? lostEditsMsg, labels.join(', ')), [{ text: generic.ok }]);
}
