import { when } from 'mobx';
import type { DialogPageProps, OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { isNumberBegun } from '@/core/utilities/isNumberBegun';
import { Brisvane, DialogMessageCode, hasMembers, isRefusal, messageOf, TypeNames } from '@/sdk';
import { requireStore } from './arguments';
import { outdateRowEdits } from './lists';
import { endFoundWithPart, loseLeft, settleEdits, tellOfNewerTexts, tellOfReplacedTexts } from './lostEdits';
import { noteNewerTexts, requireOlderSaved } from './newerTexts';
import { hardUnlessEdited, partsBeingReadAgain } from './reading';
import { finishPicking, performRequest, watchGivingUp } from './requests';
import { tellOfExpiredEdits } from './session';

export async function performWrite(page: DialogPageProps) {
  const { dialogStore: store } = page;
  const write = async () => {
    if (tellOfNewerTexts(store)) return undefined;
    const isGivenUp = watchGivingUp(store);
    await finishPicking(isGivenUp);
    const wasEditing = store.dialog.isWriteMode;
    // The user may type on meanwhile.
    if (store instanceof DetailsDialogStore) {
      store.dialog.requireMode();
      await store.finishEdits();
    } else await store.getRootDialogStore().finishSaves();
    if (await isGivenUp()) return undefined;
    // The last save or action turns out to have stored everything, and to have ended the editing.
    if (wasEditing && store.dialog.isReadMode) return undefined;
    requireFinishedNumbers(store);
    if (store instanceof DetailsDialogStore) requireOlderSaved(store);
    const endOlderEdits = outdateRowEdits(store);
    const callForReads = noteNewerTexts(store);
    const edited = store instanceof ListDialogStore ? store : requireStore(store, DetailsDialogStore);
    const answer = await Brisvane.trackSave(edited.writeRecord());
    endOlderEdits();
    callForReads();
    endFoundWithPart(store);
    // The answer to the question which part was tapped changes nothing.
    if (store.dialog.view.type !== TypeNames.VizGraphicIdTypeName) store.sessionStore.saves++;
    return answer;
  };
  const follow: DialogPageProps['onTransition'] = async (...answer) => {
    await page.onTransition(...answer);
    // Until the record has been read, the form would still invite to sign it, and then take the signature away.
    const reading = when(() => partsBeingReadAgain(store).length === 0);
    if (store instanceof DetailsDialogStore) await reading;
    void reading.then(() => tellOfReplacedTexts(store));
  };
  const isSaved = await performRequest({ ...page, onTransition: follow }, write, (err) => reportRefusal(err, page));
  // The field that was being typed into goes on taking letters: some edits may have come while the write was under way.
  await settleEdits(store, isSaved ? serviceFactory.lang.dialog.errors.lateEditsMsg : undefined);
}

function reportRefusal(err: unknown, { dialogStore, onError }: DialogPageProps) {
  // The page is about to give way to the login page, and its errors with it.
  if (hasMembers(err) && err.code === DialogMessageCode.NO_SESSION) void tellOfExpiredEdits([dialogStore]);
  else {
    onError({ title: serviceFactory.lang.generic.error, err, type: 'SOFT', isRefusedSave: true });
    const form = dialogStore.getRootDialogStore();
    if (form.isLeft) loseLeft(form, isRefusal(err));
  }
}

/** The server takes no text for a number, and a lone sign as empty: it would wipe a stored one that nobody gave up. */
export function requireFinishedNumbers({ dialog, edits }: DialogStore) {
  for (const { name, value, storedValue, label } of edits) {
    const definition = dialog.propDefAtName(name);
    if (!definition || !isNumberBegun(value, definition)) continue;
    const isLoneSign = typeof value === 'string' && !/\d/.test(value);
    if (isLoneSign && (storedValue ?? '') === '') continue;
    const { lang } = serviceFactory;
    // As the server refuses: nothing has been sent.
    throw { message: lang.formatString(lang.dialog.errors.unfinishedNumberMsg, label) };
  }
}

export function toggleViewMode(page: DialogPageProps) {
  return page.dialogStore.dialog.isWriteMode ? openReadMode(page) : openWriteMode(page);
}

export async function openReadMode(page: DialogPageProps) {
  const { dialogStore, onError } = page;
  // An editable list has no read mode to go back to.
  if (dialogStore instanceof ListDialogStore) return giveUpRows(dialogStore, onError);
  if (!dialogStore.dialog.isWriteMode) return;
  const { dialog, formatString } = serviceFactory.lang;
  const { errorChangingToReadTitle: title, openFateMsg } = dialog.errors;
  await performRequest(
    page,
    async () => {
      const answer = await requireStore(dialogStore, DetailsDialogStore).openReadMode();
      endFoundWithPart(dialogStore);
      return answer;
    },
    (failure) => {
      // Whoever took the last save for given up would enter a new record twice.
      const mayBeStored = dialogStore instanceof DetailsDialogStore && dialogStore.dialog.mayBeStored;
      const err = mayBeStored ? { message: formatString(openFateMsg, messageOf(failure)) } : failure;
      onError({ title, err, type: hardUnlessEdited(dialogStore, dialogStore), isFailedCancel: true });
    },
  );
  await settleEdits(dialogStore);
}

/** A save without an answer may have stored what is given up. Its rows must not go on showing what was there before. */
async function giveUpRows(list: ListDialogStore, onError: OnError) {
  list.clearErrorRecords();
  if (!list.isSaveInDoubt) return;
  try {
    await list.refreshList();
    list.isSaveInDoubt = false;
  } catch (err) {
    onError({ title: serviceFactory.lang.dialog.errors.errorRefreshingQueryTitle, err, type: 'SOFT' });
  }
}

/** The fields open at once. Without any, the next blank of whoever goes on with the keyboard would press "Back". */
export async function openWriteMode(page: DialogPageProps) {
  const { dialogStore, onError } = page;
  if (!dialogStore.dialog.isReadMode) return;
  const title = serviceFactory.lang.dialog.errors.errorChangingToWriteTitle;
  await performRequest(
    page,
    () => {
      const store = requireStore(dialogStore, DetailsDialogStore);
      // On a line that breaks just then the page would be gone.
      store.isKeptIfUnread = true;
      return store.openWriteMode();
    },
    (err) => onError({ title, err, type: hardUnlessEdited(dialogStore) }),
  );
  await settleEdits(dialogStore);
  await when(() => partsBeingReadAgain(dialogStore).length === 0);
  await settleEdits(dialogStore);
}
