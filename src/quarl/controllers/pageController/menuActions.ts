import { when } from 'mobx';
import type { OnError } from '@/core/dialogPages/DialogPageProps';
import { clearSelectedRecords } from '@/core/listHelper/selection';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogStore } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import type { UiError } from '@/core/stores/UiError';
import { openLayers } from '@/device/layers/openLayers';
import { presses } from '@/device/strayPress/presses';
import { haveSameContent, messageOf, RedirectionUtil, tagOf } from '@/sdk';
import type { ActionArguments } from './arguments';
import { requireFinishedNumbers } from './editing';
import { outdateRowEdits } from './lists';
import { endWithPart, settleEdits, tellOfNewerTexts, tellOfReplacedTexts } from './lostEdits';
import { noteNewerTexts, requireOlderSaved } from './newerTexts';
import { partsBeingReadAgain } from './reading';
import { finishPicking, followAnswer, watchGivingUp, whileBusy } from './requests';
import { getSelectionMode, isLeftOver } from './selectionMode';
import { isOutcomeOnItsWay, performUntilSeen, recallElsewhere, requireSeen } from './unseenActions';

const ALWAYS_IN_TAB = ['launchDiagnosticsNSR'];
/** Opens the dialog in which the user sets the offline password. */
const SETTINGS_ACTION_ID = 'settings';

/** An action of the server. The page stays busy until it has followed the answer, so a second press opens nothing. */
export async function performMenuAction(args: ActionArguments): Promise<UiError | void> {
  const { actionId, dialogStore, selectedArray, onError } = args;
  if (!actionId) return;
  const menuAction = { actionId, targets: selectedArray ?? null };
  if (isMeantForFormerRecord(dialogStore) || isOutcomeOnItsWay(dialogStore, menuAction)) return;
  if (dialogStore instanceof ListDialogStore && selectedArray?.length) {
    if (isMeantForFormerRow(dialogStore, selectedArray)) return;
    // Once another row's own button is the latest, the mark of a record that was opened would pass for a choice.
    const isElsewhere = !haveSameContent(dialogStore.selectedIds, selectedArray);
    if (isElsewhere && isLeftOver(dialogStore) && !getSelectionMode(dialogStore, args.uiStore))
      clearSelectedRecords(args.uiStore, dialogStore);
    dialogStore.latestTargets = selectedArray;
  }
  recallElsewhere(dialogStore);
  const modifiers = ALWAYS_IN_TAB.includes(actionId) ? { ...args.modifiers, OPEN_IN_TAB: true } : args.modifiers;
  try {
    await whileBusy(args, { menu: dialogStore.dialog.findMenuAt(actionId) }, async () => {
      const isGivenUp = watchGivingUp(dialogStore);
      await finishPicking(isGivenUp);
      if (dialogStore instanceof DetailsDialogStore) {
        if (tellOfNewerTexts(dialogStore)) return;
        await dialogStore.finishEdits();
        requireFinishedNumbers(dialogStore);
        requireOlderSaved(dialogStore);
      } else {
        // The actions of a list do not carry its edits. But a row may lead the record beside it on to another one, which
        // would get what a slow request brings for this one.
        await dialogStore.getRootDialogStore().finishSideEffects();
      }
      await requireSeen(dialogStore, menuAction);
      await dialogStore.getRootDialogStore().finishSaves();
      if (await isGivenUp()) return;
      const carriesEdits = dialogStore.hasUnsavedChanges;
      const { sessionStore } = dialogStore;
      const sessionId = sessionStore.session?.id;
      outdateRowEdits(dialogStore);
      noteNewerTexts(dialogStore);
      await performUntilSeen(dialogStore, menuAction, async (answer) => {
        // A 3D model or a calendar would open what it leads to in the next session, which may have given its id to another.
        if (sessionStore.session?.id !== sessionId) return;
        if (carriesEdits || answer?.refreshNeeded) dialogStore.sessionStore.saves++;
        endWithPart(dialogStore);
        await followAnswer(answer, args, modifiers);
        // The record then shows what the action has made of the entries.
        void when(() => partsBeingReadAgain(dialogStore).length === 0).then(() => tellOfReplacedTexts(dialogStore));
      });
    }).finally(() => settleEdits(dialogStore));
  } catch (err) {
    const { lang } = serviceFactory;
    if (messageOf(err) !== lang.errors.passwordNotSetMessage || actionId === SETTINGS_ACTION_ID) {
      // A tap on a row only opens it: nobody who has gone elsewhere since needs to hear of that.
      const isFailedAction = actionId !== dialogStore.dialog.defaultActionId;
      return reportActionFailure(actionId, err, (error) => onError({ ...error, isFailedAction }));
    }
    await performMenuAction({ ...args, actionId: SETTINGS_ACTION_ID });
    return { title: lang.formatString(lang.dialog.errors.errorPerformingActionTitle, actionId), err };
  }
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
