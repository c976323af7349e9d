import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { uiHelper } from '@/core/uiHelper';
import { type EditorDialog, LargeProperty, type Property } from '@/sdk';

interface Newer {
  sent: Property;
  /** It is known to be in the same record, though a server that keeps a draft of the page still shows the older entry there. */
  isStored?: boolean;
}

/** By unsaved entry, what has been sent from another page since. That may be about another record. */
const sentSince = new WeakMap<Property, Newer>();

/**
 * Call it when a save or an action leaves, and the result when a save has succeeded: whoever goes back from a page that has
 * stayed open would find no read due. Until then the same record may have been opened anew, as it was before.
 */
export function noteNewerTexts(store: DialogStore) {
  const page = store.getRootDialogStore();
  const ownEdits = store instanceof DetailsDialogStore ? [...store.dialog.buffer.edits] : undefined;
  const isSameRecord = store instanceof DetailsDialogStore ? sameRecordAs(store) : () => false;
  const note = () => {
    const noted: { part: DetailsDialogStore; newer: Newer; isSame: boolean }[] = [];
    const others = [...store.sessionStore.openDialogStoresMap.values()].filter((form) => form !== page);
    for (const part of others.flatMap(editedRecordsOf)) {
      const { record, buffer } = part.dialog;
      const isSame = isSameRecord(part);
      const edits: readonly Property[] =
        ownEdits ?? (store instanceof ListDialogStore ? store.dialog.editsOf(record.id) : []);
      for (const older of buffer.edits) {
        const sent = edits.find(({ name }) => name === older.name);
        if (!sent) continue;
        sentSince.delete(older);
        // Only what the record does not hold yet can show, once it does, that both pages are about the same one.
        if (!textOf(sent) || isAlike(sent, record.propAtName(older.name))) continue;
        const newer = { sent };
        sentSince.set(older, newer);
        noted.push({ part, newer, isSame });
      }
    }
    return noted;
  };
  const notedBefore = note();
  return () => {
    for (const { part, newer, isSame } of [...notedBefore, ...note()]) {
      // It may have led to a question, and stored nothing so far.
      newer.isStored = isSame && store instanceof DetailsDialogStore && !store.dialog.buffer.edits.includes(newer.sent);
      part.setIsRefreshNeeded(true);
    }
  };
}

/** Those of the texts that are stored by now, and which an older one here would replace. They are told once. */
export function takeNewerTexts(form: DialogStore) {
  return editedRecordsOf(form).flatMap((part: DetailsDialogStore) => {
    const { dialog } = part;
    const known = dialog.buffer.edits.flatMap((older) => {
      const { sent, isStored } = sentSince.get(older) ?? {};
      const shown = dialog.record.propAtName(older.name);
      const isShown = isAlike(sent, shown);
      if (!sent || !(isStored || isShown)) return [];
      sentSince.delete(older);
      // A text may go on in the older one. The number 38 is not in 138.
      const isKept = typeof older.value === 'number' ? isAlike(older, sent) : textOf(older).includes(textOf(sent));
      return isKept ? [] : [isShown ? shown! : sent];
    });
    return linesOf(dialog, dialog.takeNewer(known));
  });
}

export const linesOf = (dialog: EditorDialog, values: readonly Property[]) =>
  values.map((one) => {
    const label = dialog.view.getLabelForProperty(one.name)?.value || one.name;
    // Also of a tick the name says it all.
    if (one.value instanceof LargeProperty || one.value === true) return label;
    return `${label}: ${uiHelper.formatPropertyForRead(one, dialog.propDefAtName(one.name))}`;
  });

/**
 * An older save of the same record may be under way for minutes, as with a photo. Arriving behind this one, it would replace
 * what is newer.
 */
export function requireOlderSaved(store: DetailsDialogStore) {
  const isSameRecord = sameRecordAs(store);
  const isOlder = (part: DetailsDialogStore) =>
    part.isSaveInProgress && isSameRecord(part) && part.edits.some(({ name }) => store.dialog.buffer.editAtName(name));
  // As the server refuses: nothing has been sent.
  if ([...store.sessionStore.openDialogStoresMap.values()].flatMap(editedRecordsOf).some(isOlder))
    throw { message: serviceFactory.lang.dialog.errors.olderSaveMsg };
}

const editedRecordsOf = (form: DialogStore) =>
  form.storesWithUnsavedChanges.filter((part) => part instanceof DetailsDialogStore);

/**
 * Orders may number their lines anew, with the same texts: one page must have led to the other, or one list to both. Even
 * then a customer may have the id of his order, but not all its texts, too. A lone digit says nothing.
 */
function sameRecordAs(store: DetailsDialogStore) {
  const { record, edits } = store.dialog.buffer;
  const page = store.getRootDialogStore().dialog;
  const source = page.referringObject?.dialogId;
  const isForNew = [page, store.dialog].some((each) => each.recordId === 'null' || each.dialogMode === 'CREATE');
  return (part: DetailsDialogStore) => {
    const { dialog } = part;
    const otherPage = part.getRootDialogStore().dialog;
    if (record.isNew || isForNew || record.id !== dialog.record.id) return false;
    if (!source || !(otherPage.holds(source) || otherPage.referringObject?.dialogId === source)) return false;
    const entered = new Set([...edits, ...dialog.buffer.edits].map(({ name }) => name));
    const texts = record.properties.filter(
      ({ name, value }) => typeof value === 'string' && !entered.has(name) && dialog.record.propAtName(name),
    );
    return (
      texts.some((text) => textOf(text).length > 1) &&
      texts.every((text) => isAlike(text, dialog.record.propAtName(text.name)))
    );
  };
}

const isAlike = (one?: Property, other?: Property) => textOf(one) === textOf(other);

/** Of texts and numbers. Servers may change capitals and blanks. */
const textOf = ({ value, format }: Partial<Property> = {}) =>
  (typeof value === 'string' && format !== 'password') || typeof value === 'number'
    ? String(value).replace(/\s/g, '').toUpperCase()
    : '';
