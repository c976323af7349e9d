/*
 * Saves the record of a list or details dialog once picked content has arrived and the numbers are
 * complete. These steps run inside the request, so a failure in one of them is reported like a
 * refused save. After a successful save, a details store with unsaved changes returns to write
 * mode or, if destroyed, has the affected fields named in an alert.
 */
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { alert } from '@/device/alert';
import { pickedContent } from '@/device/pickedContent';
import { performRequest } from '@/quarl/controllers/pageController/requests/performRequest';
import { requireStore } from '@/quarl/controllers/pageController/requireStore';
import { tellOfExpiredEdits } from '@/quarl/controllers/pageController/session/tellOfExpiredEdits';
import { DialogMessageCode, hasMembers } from '@/sdk';
import { openWriteMode } from './openWriteMode';
import { requireFinishedNumbers } from './requireFinishedNumbers';

export async function performWrite(page: DialogPageProps) {
  const { dialogStore: store } = page;
  const write = async () => {
    // Comes before the check and the write, as the record must not leave without content still on
    // its way; a rejection here means that nothing is written.
    if (pickedContent.isPending) await pickedContent.whenReady();
    // Throws for an unfinished number, which keeps writeRecord from being called.
    requireFinishedNumbers(store);
    return (store instanceof ListDialogStore ? store : requireStore(store, DetailsDialogStore)).writeRecord();
  };
  const isSaved = await performRequest(page, write, (err) => reportRefusal(err, page));
  // When the save failed, the dialog is left as it is, with the edits still in it.
  if (!isSaved || !(store instanceof DetailsDialogStore) || !store.hasUnsavedChanges) return;
  // The overlay stops taps, not the keyboard: these edits came while the write was under way.
  if (store.isDestroyed) tellOfLostEdits(store);
  else await openWriteMode(page);
}

/**
 * A lost session gets a message of its own in place of the page's error; any other failure is
 * soft, so the form stays.
 */
function reportRefusal(err: unknown, { onError }: DialogPageProps) {
  // The page is about to give way to the login page, and its errors with it.
  if (hasMembers(err) && err.code === DialogMessageCode.NO_SESSION) void tellOfExpiredEdits();
  else onError({ title: serviceFactory.lang.generic.error, err, type: 'SOFT', isRefusedSave: true });
}

function tellOfLostEdits({ edits }: DetailsDialogStore) {
  const { lang } = serviceFactory;
  const { lateEditsTitle, lateEditsMsg } = lang.dialog.errors;
  const labels = edits.map(({ label }) => label);
  void alert.show(lateEditsTitle, lang.formatString(lateEditsMsg, labels.join(', ')), [{ text: lang.generic.ok }]);
}
