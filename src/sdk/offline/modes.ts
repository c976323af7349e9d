/*
 * Moves a briefcase between online and offline mode, and serves the list of queued edits from
 * which the user can remove single ones. Going offline needs a login hash and a finished download
 * or kept session before the mode changes. Going online happens in one place, reached either with
 * a queue that replay has emptied or with one that was discarded. The handlers share the
 * briefcase's state, status and queue, and they answer with a refusal, a record set or a
 * redirection.
 */
import { ClientEventType } from '@/sdk/enums';
import { Log } from '@/sdk/logging/Log';
import type { DialogRequest } from '@/sdk/proxy/DialogRequest';
import { storage } from '@/sdk/storage';
import { ok, redirect, refuse, sessionOf, targetsOf } from './answers';
import { atOnce } from './atOnce';
import type { Briefcase } from './Briefcase';
import { constructExitOfflineModeNullRedirection, constructGenericListActionNullRedirection } from './builders';
import { clearDownloads, download, NO_PASSWORD } from './download';
import { errorOf, isOfSameForm, recordToSend, withError } from './queuedEdits';
import { withoutEdit } from './removedEdits';
import { noteUnshown } from './changedOnline';
import { processOutboundQueue } from './replay';
import { isInvalidSession } from './ServerSession';
import { keepSession } from './sessions';
import { emptyRecordSet } from './visitors/GenericDialogDelegateStateVisitor';

const ALREADY_ONLINE = 'Already online';
const MAY_STAY =
  'This may have arrived. Synchronize again. If it is wrong, open and correct it: removing it here would not take it back.';
const IN_ANOTHER_TAB = 'Another tab of this browser is synchronizing. Wait until it is done, or close it.';

/** Two at once would both send the same edit. */
const oneSyncAtATime = atOnce(1);

export async function genericPerformEnterOfflineModeContinueRequest(briefcase: Briefcase, request: DialogRequest) {
  const { state } = briefcase;
  if (!briefcase.isOnline) return refuse('Already offline');
  if (!state.loginHash) return refuse(NO_PASSWORD);
  // Not awaited: if the browser declines, that is only logged and the user still gets offline.
  storage.persist().catch(Log.warn);
  // Must finish before the mode is switched: if it throws, the briefcase is still online and the
  // user can try again.
  if (state.hasOfflineCache) await keepSession(briefcase, request);
  else await download(briefcase, request);
  briefcase.forgetWhatIsTold();
  await switchMode(briefcase, false);
  briefcase.tell('Enter offline mode completed', ClientEventType.OFFLINE);
  return refreshManager(request);
}

/** "Sync": goes online when no edit is left. */
export function genericPerformExitOfflineModeMenuActionRequest(briefcase: Briefcase, request: DialogRequest) {
  return oneSyncAtATime(async () => {
    // The owner is part of the name, so tabs of the same owner exclude each other while different
    // owners can synchronize side by side.
    const name = `sync.${briefcase.owner.join('.')}`;
    return (await storage.alone(name, () => synchronize(briefcase, request))) ?? refuse(IN_ANOTHER_TAB);
  });
}

async function synchronize(briefcase: Briefcase, request: DialogRequest) {
  // Tested inside the lock, so that it sees the mode that an earlier synchronization has left
  // behind.
  if (briefcase.isOnline) return refuse(ALREADY_ONLINE);
  try {
    await processOutboundQueue(briefcase, request);
  } catch (failure) {
    if (isInvalidSession(failure)) {
      // Saved before the failure goes on to the caller, so that the expiry is still known after a
      // restart.
      briefcase.status.visitAndSetSessionExpiry(true);
      await briefcase.saveState();
    }
    throw failure;
  }
  // Success is judged by what is left in the queue. An edit without an error counts as well: two
  // left, one with the message '', give two failures, and the user stays offline.
  const failures = (await briefcase.readQueue()).map((edit, index) => ({ index, message: errorOf(edit) }));
  if (failures.length === 0) return goOnline(briefcase, request);
  Log.warn(`Outbound queue processing failed with error: ${JSON.stringify(failures)}`);
  return refuse('Synchronization has failed. Please check Offline Transactions');
}

export async function genericPerformExitOfflineModeAndDiscardChangesMenuActionRequest(
  briefcase: Briefcase,
  request: DialogRequest,
) {
  // Nothing is sent here. The queue goes first because goOnline does not look at it.
  await briefcase.changeQueue(() => []);
  return goOnline(briefcase, request);
}

/** The list of the queued edits. Whoever removes one whose write got no answer may believe that nobody has it. */
export async function performOfflineBriefcaseCommentsRequest(briefcase: Briefcase) {
  // The hint is only in this answer, not in the stored queue, and an edit with an error of its own
  // keeps that one.
  const records = (await briefcase.readQueue()).map((edit) =>
    edit.mayBeThere && errorOf(edit) === '' ? withError(edit, MAY_STAY) : edit,
  );
  return ok({ ...emptyRecordSet(), records });
}

export async function genericPerformRemoveEditedItemMenuActionRequest(briefcase: Briefcase, request: DialogRequest) {
  // Without a target this is -1, which as an index finds no edit, so the queue stays as it is.
  const target = targetsOf(request)?.[0] ?? -1;
  await briefcase.changeQueue((edits) => {
    // Another tab may have sent what stood before it, so the page names it by its id.
    const removed = edits.find(({ id }) => id === target) ?? edits[Number(target)];
    if (!removed) return [...edits];
    // It may have arrived.
    if (removed.mayBeThere || removed.sentTo) noteUnshown(briefcase, removed);
    const left = withoutEdit(edits, removed);
    const { sessionId, formId, openedAt } = removed.sentTo ?? {};
    if (!sessionId || !formId) return left;
    // What else was saved in its form goes there, too, or says first that it cannot.
    const { persistentId } = removed;
    const taken = { persistentId, entered: recordToSend(removed) };
    // Appends to the parts taken earlier: when two sent edits of one form are removed in turn, a
    // third one of that form carries both.
    return left.map((other) =>
      isOfSameForm(other, removed)
        ? { ...other, openForm: { sessionId, formId, openedAt }, takenParts: [...(other.takenParts ?? []), taken] }
        : other,
    );
  });
  briefcase.tell('Item Deleted');
  return refreshList(request);
}

export async function performClearOfflineCacheRequest(briefcase: Briefcase, request: DialogRequest) {
  briefcase.tell('Clearing Offline Cache');
  await clearDownloads(briefcase);
  return refreshList(request);
}

async function goOnline(briefcase: Briefcase, request: DialogRequest) {
  // Emptied ahead of the switch, because the state is saved in there.
  briefcase.state.mobileComments = emptyRecordSet();
  await switchMode(briefcase, true);
  // The logout stores it, once the user has read that. The app may be ended before.
  briefcase.state.isReplacedTold = true;
  briefcase.tell('Exit offline mode completed', ClientEventType.ONLINE);
  return refreshManager(request);
}

/** When the mode cannot be stored, it stays as it was, and the user can try again. */
async function switchMode(briefcase: Briefcase, isOnline: boolean) {
  const { status } = briefcase;
  status.visitAndSetOnline(isOnline);
  try {
    await briefcase.saveState();
  } catch (error) {
    // Puts back the flag in memory. The rethrow then keeps the callers from announcing a change
    // that was not stored.
    status.visitAndSetOnline(!isOnline);
    throw error;
  }
}

const refreshManager = (request: DialogRequest) =>
  redirect(constructExitOfflineModeNullRedirection(...sessionOf(request)));

function refreshList(request: DialogRequest) {
  const { dialogId, actionId } = request.deconstructPostMenuActionPath();
  return redirect(constructGenericListActionNullRedirection(...sessionOf(request), dialogId, actionId, true));
}
