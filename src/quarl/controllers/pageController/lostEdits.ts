import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { alert } from '@/device/alert';

/** Names what the user has entered and what went nowhere, because its record or its dialog had ended. */
export function tellOfLostEdits(store: DialogStore, message?: string) {
  const labels = store.takeLostLabels();
  if (labels.length === 0) return;
  const { dialog, generic, formatString } = serviceFactory.lang;
  const { lateEditsTitle, lostEditsMsg } = dialog.errors;
  void alert.show(lateEditsTitle, formatString(message ?? lostEditsMsg, labels.join(', ')), [{ text: generic.ok }]);
}

/** Call it when a list has been read. The server's refusal is still on the screen: both show in one window. */
export function tellOfDeletedRows(list: ListDialogStore, onError: OnError) {
  const labels = list.takeLostLabels();
  if (labels.length === 0) return;
  const { dialog, formatString } = serviceFactory.lang;
  const message = formatString(dialog.errors.deletedRowMsg, labels.join(', '));
  onError({ title: dialog.errors.lateEditsTitle, err: { message }, type: 'SOFT', isRefusedSave: true });
}
