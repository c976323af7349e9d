import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { rootStore } from '@/core/stores/rootStore';
import { alert } from '@/device/alert';
import { clipboard } from '@/device/clipboard';
import { Log } from '@/sdk';
import { linesOf, takeNewerTexts } from './newerTexts';
import { isBusy, whileBusy } from './requests';
import { unsavedTextOf } from './unsavedText';

/** Call it when an answer has been followed: what is unsaved goes on being edited, and what went nowhere is named. */
export async function settleEdits(store: DialogStore, ownMessage?: string) {
  const form = store.getRootDialogStore();
  // A field that was being typed into has gone on taking letters while the next page opened.
  endWithPart(store);
  for (const part of form.hasEndedPart ? [] : form.storesWithUnsavedChanges) {
    if (!(part instanceof DetailsDialogStore && part.isEditingCutOff)) continue;
    const loadingText = serviceFactory.lang.loadingStatus.processingRequest;
    // Whatever keeps the page busy settles them when it is over.
    await whileBusy({ dialogStore: form, uiStore: rootStore.uiStore }, { loadingText }, () =>
      part.goOnEditing().catch(Log.error),
    );
  }
  if (ownMessage) tellOfLostEdits(store, ownMessage);
  tellOfLostEdits(form);
  // A press that is under way tells itself what it has replaced.
  if (!isBusy(form, rootStore.uiStore)) tellOfNewerTexts(form);
}

/** Whether the user is told only now that what is unsaved here would replace something newer. */
export function tellOfNewerTexts(store: DialogStore) {
  const newer = takeNewerTexts(store);
  if (newer.length === 0 || isOfFormerUser(store)) return false;
  const { olderTextMsg, replacedTextTitle } = serviceFactory.lang.dialog.errors;
  // Whatever was pressed may well have been done.
  showLost(olderTextMsg, newer.join('\n'), replacedTextTitle);
  return true;
}

/** Call it when a save or an action has been taken. Waits for no answer. A logout lets go of the dialog. */
export function tellOfReplacedTexts(store: DialogStore) {
  if (!store.dialog) return;
  const tell = (replaced: readonly string[]) => {
    const { replacedTextMsg, replacedTextTitle } = serviceFactory.lang.dialog.errors;
    if (replaced.length > 0 && !isOfFormerUser(store))
      showLost(replacedTextMsg, replaced.join('\n'), replacedTextTitle);
  };
  replacedBy(store).then(tell).catch(Log.error);
}

async function replacedBy(store: DialogStore) {
  if (store instanceof ListDialogStore) return store.takeReplaced();
  if (!(store instanceof DetailsDialogStore)) return [];
  const { dialog } = store;
  return linesOf(dialog, await dialog.takeReplaced());
}

/** The form's other parts end with the one that an answer has ended. */
export function endWithPart(part: DialogStore) {
  if (part.isDestroyed) part.getRootDialogStore().dialog.loseEdits();
}

/**
 * The same after a save or "Cancel", which store nothing of what was scanned or found for the other parts. But hours that were
 * booked elsewhere are stored, with all that they have changed here: whoever took them for lost would book them twice.
 */
export function endFoundWithPart(part: DialogStore) {
  if (part.isDestroyed) {
    const form = part.getRootDialogStore();
    const { lateEditsMsg, lostFoundMsg } = serviceFactory.lang.dialog.errors;
    // What was typed here while it was being saved came from no other page.
    tellOfLostEdits(part, lateEditsMsg);
    form.dialog.loseFound(part instanceof DetailsDialogStore ? part.dialog.record : undefined);
    tellOfLostEdits(form, lostFoundMsg);
  }
  endWithPart(part);
}

/** Call it when a save has failed whose page was left meanwhile. "Back" has not asked, as it was on its way. */
export function loseLeft(form: DialogStore, isRefused: boolean) {
  form.dialog.loseEdits();
  tellOfLostEdits(form, isRefused ? serviceFactory.lang.dialog.errors.lostEditsMsg : undefined);
}

/** As the store's own, but what comes too late to be entered is named. */
export function beginChoice(store: DetailsDialogStore) {
  const enter = store.beginChoice();
  return (...entry: Parameters<typeof enter>) => {
    enter(...entry);
    tellOfLostEdits(store);
  };
}

/** Shows what the user has entered and what went nowhere, because its record or its dialog had ended. */
function tellOfLostEdits(store: DialogStore, message?: string) {
  const { isLossUnsure } = store;
  const labels = store.takeLostLabels();
  if (labels.length === 0 || isOfFormerUser(store)) return;
  const { lostEditsMsg, unsureLossMsg } = serviceFactory.lang.dialog.errors;
  showLost(message ?? (isLossUnsure ? unsureLossMsg : lostEditsMsg), labels.join(', '));
}

/** An answer may come after the logout. What the former user has entered is nothing for the next one. */
const isOfFormerUser = ({ sessionStore: { session }, dialog }: DialogStore) =>
  Boolean(session && session.id !== dialog.sessionId);

/** "Back" would have asked. No action does, so the user is told what was unsaved on the page that one has closed. */
export function tellOfClosed(form: DialogStore) {
  const text = unsavedTextOf([form]).trim();
  // An action may have stored it, or only put it into the server's draft.
  if (text) showLost(serviceFactory.lang.dialog.errors.unsureLossMsg, text);
}

export function showLost(message: string, text: string, title = serviceFactory.lang.dialog.errors.lateEditsTitle) {
  const { generic, formatString } = serviceFactory.lang;
  const copy = () => void clipboard.setText(text).catch(Log.error);
  const buttons = [{ text: generic.copy, onPress: copy }, { text: generic.ok }];
  void alert.show(title, formatString(message, text), buttons);
}

/** Call it when a list has been read. The server's refusal is still on the screen: both show in one window. */
export function tellOfDeletedRows(list: ListDialogStore, onError: OnError) {
  const labels = list.takeLostLabels();
  if (labels.length === 0) return;
  const { dialog, formatString } = serviceFactory.lang;
  const message = formatString(dialog.errors.deletedRowMsg, labels.join(', '));
  onError({ title: dialog.errors.unsureTitle, err: { message }, type: 'SOFT', isRefusedSave: true });
}
