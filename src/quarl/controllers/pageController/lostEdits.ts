import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { alert } from '@/device/alert';

/** Names what the user has entered and what went nowhere, because its record or its dialog had ended. */
export function tellOfLostEdits(store: DialogStore, message = serviceFactory.lang.dialog.errors.lostEditsMsg) {
  const labels = store.takeLostLabels();
  if (labels.length === 0) return;
  const { dialog, generic, formatString } = serviceFactory.lang;
  void alert.show(dialog.errors.lateEditsTitle, formatString(message, labels.join(', ')), [{ text: generic.ok }]);
}
