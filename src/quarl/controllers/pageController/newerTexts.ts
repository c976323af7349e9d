import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { Property } from '@/sdk';

/** By unsaved entry, the text that its user has sent from another page since. That may be about another record. */
const sentSince = new WeakMap<Property, string>();

/**
 * Call it when a save or an action leaves, and the result when a save has succeeded: whoever goes back from a page that has
 * stayed open would find no read due.
 */
export function noteNewerTexts(store: DialogStore) {
  const page = store.getRootDialogStore();
  const others = [...store.sessionStore.openDialogStoresMap.values()].filter((form) => form !== page);
  const outdated = new Set<DetailsDialogStore>();
  for (const part of others.flatMap(editedRecordsOf))
    for (const older of part.dialog.buffer.edits) {
      const sent = textOf(sentFor(part.dialog.record.id, older.name, store));
      // Only what the record does not hold yet can show, once it does, that both pages are about the same one.
      if (!sent || sent === textOf(part.dialog.record.propAtName(older.name))) continue;
      sentSince.set(older, sent);
      outdated.add(part);
    }
  return () => outdated.forEach((part) => part.setIsRefreshNeeded(true));
}

/** Those of the texts that the form's records hold by now, and which an older one there would replace. They are told once. */
export function takeNewerTexts(form: DialogStore) {
  return editedRecordsOf(form).flatMap(({ dialog, edits }) =>
    edits
      .filter(({ name }) => {
        const older = dialog.buffer.editAtName(name)!;
        const sent = sentSince.get(older);
        if (!sent || sent !== textOf(dialog.record.propAtName(name))) return false;
        sentSince.delete(older);
        // A text may go on in the older one. The number 38 is not in 138.
        return typeof older.value === 'number' ? textOf(older) !== sent : !textOf(older).includes(sent);
      })
      .map(({ label, storedValue }) => `${label}: ${storedValue as string | number}`),
  );
}

function sentFor(recordId: string, name: string, store: DialogStore) {
  if (store instanceof DetailsDialogStore) return store.dialog.buffer.editAtName(name);
  const edits = store instanceof ListDialogStore ? store.dialog.editsOf(recordId) : [];
  return edits.find((edit) => edit.name === name);
}

const editedRecordsOf = (form: DialogStore) =>
  form.storesWithUnsavedChanges.filter((part) => part instanceof DetailsDialogStore);

/** Of texts and numbers. Servers may change capitals and blanks. */
const textOf = ({ value, format }: Partial<Property> = {}) =>
  (typeof value === 'string' && format !== 'password') || typeof value === 'number'
    ? String(value).replace(/\s/g, '').toUpperCase()
    : '';
