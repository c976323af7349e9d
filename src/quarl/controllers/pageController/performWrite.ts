/*
 * Saves the record of a list or details dialog, then deals with what was typed meanwhile. The
 * result of performRequest decides whether to go on: after a save, a details store that has
 * unsaved changes goes back to write mode or, if destroyed, has the affected fields named in an
 * alert.
 */
import type { DialogPageProps } from '@/core/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { alert } from '@/device/alert';
import { openWriteMode } from './openWriteMode';
import { performRequest } from './performRequest';
import { requireStore } from './requireStore';

export async function performWrite(page: DialogPageProps) {
  const { dialogStore: store } = page;
  const write = () =>
    (store instanceof ListDialogStore ? store : requireStore(store, DetailsDialogStore)).writeRecord();
  const isSaved = await performRequest(page, write, {
    title: serviceFactory.lang.generic.error,
    type: 'SOFT',
    isRefusedSave: true,
  });
  // After a failed save the edits are still the user's to send again, and a list store has no mode
  // to reopen here.
  if (!isSaved || !(store instanceof DetailsDialogStore) || !store.hasUnsavedChanges) return;
  // The overlay stops taps, not the keyboard: these edits came while the write was under way.
  if (store.isDestroyed) tellOfLostEdits(store);
  else await openWriteMode(page);
}

function tellOfLostEdits({ propBuffer, dialog }: DetailsDialogStore) {
  const { lang } = serviceFactory;
  const { lateEditsTitle, lateEditsMsg } = lang.dialog.errors;
  // A property whose label is absent or empty is listed by its name.
  const labels = [...propBuffer.keys()].map((name) => dialog.view.getLabelForProperty(name)?.value || name);
  void alert.show(lateEditsTitle, lang.formatString(lateEditsMsg, labels.join(', ')), [{ text: lang.generic.ok }]);
}
