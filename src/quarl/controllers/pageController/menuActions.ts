import { when } from 'mobx';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore, MenuAction } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { requireSeen } from '@/core/stores/dialogs/requireSeen';
import type { UiError } from '@/core/stores/UiError';
import { openLayers } from '@/device/layers/openLayers';
import { presses } from '@/device/strayPress/presses';
import { haveSameContent, isRefusal, messageOf, RedirectionUtil, tagOf } from '@/sdk';
import type { ActionArguments } from './arguments';
import { requireFinishedNumbers } from './editing';
import { endWithPart, settleEdits } from './lostEdits';
import { isBeingReadAgain } from './reading';
import { finishPicking, followAnswer, watchGivingUp, whileBusy } from './requests';

const ALWAYS_IN_TAB = ['launchDiagnosticsNSR'];
/** Opens the dialog in which the user sets the offline password. */
const SETTINGS_ACTION_ID = 'settings';

/** An action of the server. The page stays busy until it has followed the answer, so a second press opens nothing. */
export async function performMenuAction(args: ActionArguments): Promise<UiError | void> {
  const { actionId, dialogStore, selectedArray, onError } = args;
  if (!actionId) return;
  const menuAction = { actionId, targets: selectedArray ?? null };
  if (isMeantForFormerRecord(dialogStore) || isOutcomeUnseen(dialogStore, menuAction)) return;
  if (dialogStore instanceof ListDialogStore && selectedArray?.length) {
    if (isMeantForFormerRow(dialogStore, selectedArray)) return;
    dialogStore.latestTargets = selectedArray;
  }
  const modifiers = ALWAYS_IN_TAB.includes(actionId) ? { ...args.modifiers, OPEN_IN_TAB: true } : args.modifiers;
  try {
    await whileBusy(args, { menu: dialogStore.dialog.findMenuAt(actionId) }, async () => {
      const isGivenUp = watchGivingUp(dialogStore);
      await finishPicking(isGivenUp);
      // The actions of a list do not carry its edits.
      if (dialogStore instanceof DetailsDialogStore) {
        const wasEditing = dialogStore.dialog.isWriteMode;
        const seen = dialogStore.unansweredActionId === actionId && shownBy(dialogStore);
        await dialogStore.finishEdits();
        // The last try turns out to have been performed, and to have ended the editing.
        if (seen && wasEditing && dialogStore.dialog.isReadMode) return;
        if (seen && !dialogStore.dialog.hasNewEntries) {
          dialogStore.unansweredActionId = undefined;
          requireSeen(seen, shownBy(dialogStore));
        }
        requireFinishedNumbers(dialogStore);
      }
      // The action may lead on to another record, whose id would pass for that of the new one.
      await dialogStore.getRootDialogStore().finishNaming();
      if (await isGivenUp()) return;
      const carriesEdits = dialogStore.hasUnsavedChanges;
      const answer = await dialogStore.performMenuAction(menuAction);
      if (carriesEdits || answer?.refreshNeeded) dialogStore.sessionStore.saves++;
      endWithPart(dialogStore);
      await followAnswer(answer, args, modifiers);
      const leadsOn = RedirectionUtil.isDialogRedirection(answer) && answer.dialogId !== dialogStore.getRootDialogId();
      if (!leadsOn) noteUnseen(dialogStore, menuAction);
    }).finally(() => settleEdits(dialogStore));
  } catch (err) {
    const { lang } = serviceFactory;
    if (messageOf(err) !== lang.errors.passwordNotSetMessage || actionId === SETTINGS_ACTION_ID) {
      const report: OnError = (error) =>
        onError({ ...error, err: withWarning(err, dialogStore), isFailedAction: true });
      return reportActionFailure(actionId, err, report);
    }
    await performMenuAction({ ...args, actionId: SETTINGS_ACTION_ID });
    return { title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, actionId), err };
  }
}

/** A server may keep the unsaved edits, and then gives them with the record. */
const shownBy = ({ dialog }: DetailsDialogStore) =>
  dialog.buffer.properties.map(({ name, value }) => JSON.stringify([name, value ?? ''])).sort();

/** Before an action of a list or of a record is repeated, the client looks itself. Of a whole form only the user can tell. */
function withWarning(err: unknown, store: DialogStore) {
  if (isRefusal(err) || store instanceof DetailsDialogStore || store instanceof ListDialogStore) return err;
  const { dialog, formatString } = serviceFactory.lang;
  // It is still no refusal: whoever has opened this form must read again.
  return Object.assign(new Error(formatString(dialog.errors.unsureActionMsg, messageOf(err))), { stack: undefined });
}

/** On a slow line a page still looks as if nothing had happened, and whoever presses again takes two from the stock. */
function noteUnseen(store: DialogStore, action: MenuAction) {
  if (!isBeingReadAgain(store)) return;
  store.unseenActions.push(action);
  when(
    () => !isBeingReadAgain(store),
    () => {
      store.unseenActions.splice(0);
      // The read has failed, and the page still looks so.
      if (store instanceof DetailsDialogStore && store.dialog.isReloadAwaited)
        store.unansweredActionId = action.actionId;
    },
  );
}

/** With something entered since, such as the next item that was scanned, it is another one. */
function isOutcomeUnseen(store: DialogStore, action: MenuAction) {
  const isRepeated = store.unseenActions.some((unseen) => haveSameContent(unseen, action));
  return isRepeated && !(store instanceof DetailsDialogStore && store.dialog.hasNewEntries);
}

/**
 * An entry is meant for the record that was there when its menu opened, also an entry of the form around it. The menu is
 * still open while it acts.
 */
function isMeantForFormerRecord(store: DialogStore): boolean {
  if (!(store instanceof DetailsDialogStore)) return store.childDialogStores.some(isMeantForFormerRecord);
  const { replaced } = store;
  const { topWindow } = openLayers;
  return (topWindow !== undefined && topWindow === replaced.beneath) || presses.isMeantForFormer(replaced.at, true);
}

/** A press on "Approve" was not meant for the row that has just moved up. A second one on "Move up" was. */
export function isMeantForFormerRow(list: ListDialogStore, targets: NonNullable<ActionArguments['selectedArray']>) {
  const { moved, latestTargets } = list;
  if (haveSameContent(targets, latestTargets) || !targets.some((id) => moved.ids.has(id))) return false;
  // The page's own menu is about the selected rows, wherever they stand.
  const isOnRow = !haveSameContent(targets, list.selectedIds);
  return presses.isMeantForFormer(moved.at, isOnRow, true);
}

/** A session that has ended is no failure of the action: the user is on the way to the login page. */
export function reportActionFailure(actionId: string | undefined, err: unknown, onError: OnError) {
  if (tagOf(err) === 'InvalidSession') throw err;
  // This is how a download ends that the user has cancelled.
  if (RedirectionUtil.isRedirection(err)) return undefined;
  const { lang } = serviceFactory;
  const failure = { title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, actionId), err };
  onError({ ...failure, type: 'SOFT' });
  return failure;
}

/** Hands the selected records to the dialog that asked the user to find some. */
export function performSelect(args: ActionArguments) {
  return performMenuAction({ ...args, actionId: 'getFindSelection' });
}
