import { when } from 'mobx';
import { serviceFactory } from '@/core/services/serviceFactory';
import { DetailsDialogStore } from '@/core/stores/dialogs/DetailsDialogStore';
import type { DialogAnswer, DialogStore, MenuAction } from '@/core/stores/dialogs/DialogStore';
import { ListDialogStore } from '@/core/stores/dialogs/ListDialogStore';
import { pause } from '@/device/basics';
import { viewIdOf } from '@/quarl/sources/viewIdOf';
import { Brisvane, hasMembers, haveSameContent, isRefusal, messageOf, RedirectionUtil } from '@/sdk';
import { holdsNewRecord, isBeingRead, partsBeingReadAgain } from './reading';

/** The id of a part of the page, and something that it shows. Of a part that has not been read there is only the id. */
type Fact = readonly [dialogId: string, ...shown: unknown[]];

/** An action that the server has performed, or may have, while the page still looks as if nothing had happened. */
interface UnseenAction extends MenuAction {
  /** What the page showed when it left. */
  shown: readonly Fact[];
  /** The page is about to show what it has done. */
  isBeingRead?: boolean;
  /** It has led to another dialog, such as a scanner, and what was done there shows here after the way back. */
  isElsewhere?: boolean;
  /** The parts that have been read again to learn that. On a bad line the others take another try. */
  readParts: Set<DialogStore>;
}

const unseenActions = new WeakMap<DialogStore, readonly UnseenAction[]>();

/** What the form of a new record showed before the first action on that, such as a scan. */
const shownAtFirst = new WeakMap<DialogStore, readonly Fact[]>();

/** The existing records that were being edited in the step of a wizard before this one. */
const editedBefore = new WeakMap<DialogStore, readonly (string | undefined)[]>();

/** Whether actions have entered something, such as a scanned part. It is no edit, but ends with the page. */
export function holdsActionsEntries(form: DialogStore) {
  if (form.isOnDevice) return false;
  const idsBefore = editedBefore.get(form);
  // Where the line has broken before the first read, it may be the same record.
  if (idsBefore && idsBeingEdited(form).some((id) => id === undefined || idsBefore.includes(id))) return true;
  const shown = holdsNewRecord(form) && shownAtFirst.get(form);
  return holdsFound(form) || (shown ? hasChanged(form, shown) : false);
}

/** On a slow line, whoever presses again before the page shows what the first press did takes two from the stock. */
export function isOutcomeOnItsWay(store: DialogStore, action: MenuAction) {
  // With something entered since, such as the next item that was scanned, it is another one.
  if (store instanceof DetailsDialogStore && store.dialog.hasNewEntries) return false;
  // The record may show it before a slow list beside it has been read.
  const mayShow = partsBeingReadAgain(store).length === 0;
  return unseenLike(store, action).some(
    (unseen) => isRepeatedEarly(unseen, action) && !(mayShow && hasChanged(store, unseen.shown)),
  );
}

/**
 * Call it at the press. Where the read after the way back has failed, or the save in the dialog that was left is still under
 * way, the user may take the last try for lost.
 */
export function recallElsewhere(store: DialogStore) {
  const elsewhere = (unseenActions.get(store) ?? []).filter(({ isElsewhere }) => isElsewhere);
  if (isFormBeingSaved(store) || hasMissedReload(store.getRootDialogStore()))
    for (const unseen of elsewhere) unseen.isElsewhere = false;
  else forget(store, elsewhere);
}

/** One that this part has led to, and that was left meanwhile. What other pages save leaves nothing here in doubt. */
const isFormBeingSaved = (store: DialogStore) =>
  Brisvane.isSaving &&
  [...store.sessionStore.openDialogStoresMap.values()].some(
    ({ isLeft, dialog }) => isLeft && dialog.referringObject?.dialogId === store.dialog.id,
  );

/** Large photos may go on for minutes, and the user with the next line. */
const LONGEST_WAIT_FOR_SAVE_MILLIS = 10_000;

/** A part that does not show, as in another tab, is still due. */
function hasMissedReload(store: DialogStore): boolean {
  return (store.hasMissedReload && !isBeingRead(store)) || store.childDialogStores.some(hasMissedReload);
}

/**
 * Call it before an action leaves. If the last try got no answer, or could not be shown, the page is read again. Fails if
 * it shows something new: that may be what the last try has done.
 */
export async function requireSeen(store: DialogStore, action: MenuAction) {
  const unseen = unseenLike(store, action).filter((each) => !isRepeatedEarly(each, action));
  if (unseen.length === 0) return;
  const form = store.getRootDialogStore();
  if (isFormBeingSaved(store)) {
    await Promise.race([Brisvane.finishSaves(), pause(LONGEST_WAIT_FOR_SAVE_MILLIS)]);
    if (isFormBeingSaved(store)) {
      forget(store, unseen);
      throw withoutStack(serviceFactory.lang.dialog.errors.stillSavingMsg);
    }
    form.setIsRefreshNeeded(true);
    await when(() => partsBeingReadAgain(form).length === 0);
  }
  await readAgain(form, unseen.at(-1)!.readParts);
  // Asked to look once: of live values, no two reads are alike.
  forget(store, unseen);
  // Whoever has left the page meanwhile may have done the same on a new one.
  if (store.getRootDialogStore().isLeft || unseen.some((each) => hasChanged(store, each.shown)))
    throw withoutStack(serviceFactory.lang.dialog.errors.unseenOutcomeMsg);
}

/** Performs the action and follows its answer. It is remembered until the page shows what it has done. */
export async function performUntilSeen(
  store: DialogStore,
  action: MenuAction,
  follow: (answer: DialogAnswer) => Promise<void>,
) {
  const form = store.getRootDialogStore();
  const shown = shownBy(form);
  // What is done to another record beside the new one is stored.
  const isOnNew = store instanceof DetailsDialogStore ? holdsNewRecord(store) : !holdsOtherRecord(form);
  const isStepFilled = form.storesWithUnsavedChanges.length > 0 || holdsActionsEntries(form);
  const editedIds = idsBeingEdited(form);
  if (isOnNew && !shownAtFirst.has(form)) shownAtFirst.set(form, shown);
  // What a tap on a row does opens it, and may be done twice.
  const mayBeRepeated = form.isOnDevice || action.actionId === store.dialog.defaultActionId;
  const answer = await store.performMenuAction(action).catch((error: unknown) => {
    // A record's action leaves after its photos, and may have failed at one of them.
    const hasLeft = !(store instanceof DetailsDialogStore && !store.dialog.isFateOpen);
    if (isRefusal(error) || !hasLeft || mayBeRepeated) throw error;
    note(store, { ...action, shown, readParts: new Set() });
    throw withDoubt(error);
  });
  // It may have entered something that does not show, as in another tab.
  if (isOnNew && answer?.refreshNeeded) shownAtFirst.set(form, []);
  const { dialog } = form;
  const viewId = viewIdOf(store.dialog);
  await follow(answer);
  const isRedirected = RedirectionUtil.isDialogRedirection(answer);
  if (isRedirected && answer.dialogId !== dialog.id) {
    const next = answer.referringObject?.sourceDestroyed && form.sessionStore.getOpenDialogStore(answer.dialogId);
    // In the next step of a wizard, "Back" would end the draft with what was entered in this one. After "Save and new" the
    // same view comes again.
    if (isStepFilled && next && viewIdOf(next.dialog) !== viewIdOf(dialog)) {
      if (isOnNew) shownAtFirst.set(next, []);
      else noteStep(next, editedIds);
    }
    if (!mayBeRepeated) note(store, { ...action, shown, isElsewhere: true, readParts: new Set() });
    // What the record holds now tells, after the way back, what was found there. That is read again in any case.
    if (store instanceof DetailsDialogStore && store.hasUnsavedChanges) store.dialog.compare().catch(() => {});
    return;
  }
  const isFormOld = isRedirected && form.dialog === dialog;
  // A wizard may as well change the parts of one form.
  if (isStepFilled && !isOnNew && !form.getStoreForViewPersistentId(viewId)) noteStep(form, editedIds);
  const reads = partsBeingReadAgain(form).map((part) => ({ part, before: part.dataChange }));
  if (!isFormOld && reads.length === 0) return;
  const unseen = { ...action, shown, isBeingRead: true, readParts: new Set<DialogStore>() };
  note(store, unseen);
  when(
    // A list reads on for its ticked rows when it is no longer due. Either may still have an older read running.
    () =>
      !reads.some(
        ({ part, before }) =>
          isBeingRead(part) &&
          (part.isRefreshNeeded || (part instanceof ListDialogStore && part.dataChange === before)),
      ),
    () => {
      unseen.isBeingRead = false;
      // After a read that has failed, the page still looks as before.
      if (!isFormOld && reads.every(({ part, before }) => part.dataChange !== before)) forget(store, [unseen]);
    },
  );
}

/** For a failure that is no refusal: what was asked for may have been done all the same. */
export function withDoubt(error: unknown, doubt = serviceFactory.lang.dialog.errors.unsureActionMsg) {
  const message = serviceFactory.lang.formatString(doubt, messageOf(error));
  // It is still no refusal: whoever has opened this form must read again. The server's message may hold its reasons.
  return hasMembers(error) && !(error instanceof Error) ? Object.assign(error, { message }) : withoutStack(message);
}

const holdsFound = (store: DialogStore): boolean =>
  (store instanceof DetailsDialogStore && store.dialog.holdsFound) || store.childDialogStores.some(holdsFound);

const idsBeingEdited = (store: DialogStore): (string | undefined)[] => [
  ...(store instanceof DetailsDialogStore && store.dialog.isWriteMode ? [store.record?.id] : []),
  ...store.childDialogStores.flatMap(idsBeingEdited),
];

/** What shows in read mode is no further step: the action has stored the record, and "Edit" begins anew. */
function noteStep(next: DialogStore, idsBefore: readonly (string | undefined)[]) {
  if (idsBeingEdited(next).length === 0) return;
  editedBefore.set(next, idsBefore);
  // So it does after a save or "Cancel".
  when(
    () => idsBeingEdited(next).length === 0,
    () => editedBefore.delete(next),
  );
}

const holdsOtherRecord = (store: DialogStore): boolean =>
  (store instanceof DetailsDialogStore && !holdsNewRecord(store)) || store.childDialogStores.some(holdsOtherRecord);

/** Three rows may be ticked for the first try, and only one of them for the next. */
function unseenLike(store: DialogStore, { actionId, targets }: MenuAction) {
  const isAbout = (unseen: UnseenAction) =>
    !(targets?.length && unseen.targets?.length) ||
    targets.some((target) => unseen.targets?.some((other) => haveSameContent(target, other)));
  return (unseenActions.get(store) ?? []).filter((unseen) => unseen.actionId === actionId && isAbout(unseen));
}

/** The rows of the first press stay ticked. With others beside them, the next one is no second press. */
const isRepeatedEarly = ({ isBeingRead, targets: former }: UnseenAction, { targets }: MenuAction) =>
  isBeingRead &&
  !(former?.length && targets?.some((target) => !former.some((other) => haveSameContent(target, other))));

function note(store: DialogStore, unseen: UnseenAction) {
  unseenActions.set(store, [...(unseenActions.get(store) ?? []), unseen]);
}

function forget(store: DialogStore, seen: readonly UnseenAction[]) {
  unseenActions.set(store, unseenActions.get(store)?.filter((unseen) => !seen.includes(unseen)) ?? []);
}

/** What the user has entered is no news, nor is "Edit", nor a tab that was first opened since. */
function hasChanged(store: DialogStore, shown: readonly Fact[]) {
  const known = new Set(shown.map((fact) => JSON.stringify(fact)));
  const isKnown = (fact: Fact) => known.has(JSON.stringify(fact)) || known.has(JSON.stringify([fact[0]]));
  return !shownBy(store.getRootDialogStore(), false).every(isKnown);
}

/** What an action does may show in another part of the form, such as a list beside the record. */
function shownBy(store: DialogStore, withEntries = true): Fact[] {
  const below = store.childDialogStores.flatMap((child) => shownBy(child, withEntries));
  const { id } = store.dialog;
  if (store instanceof ListDialogStore) return [store.isListInitialized ? [id, store.records] : [id], ...below];
  if (!(store instanceof DetailsDialogStore)) return below;
  if (!store.record) return [[id], ...below];
  const { isReadMode, buffer } = (store as DetailsDialogStore).dialog;
  // A server may keep the unsaved edits, and then gives them with the record.
  const shown = buffer.properties.filter(({ name }) => withEntries || !buffer.editAtName(name));
  const values = shown.map(({ name, value }): Fact => [id, name, value ?? '']);
  // The next step of a wizard may show the same record in another view.
  const view: Fact = [id, store.quarlDocument];
  return [view, ...(isReadMode ? [[id, 'READ'] as const] : []), ...values, ...below];
}

async function readAgain(store: DialogStore, readParts: Set<DialogStore>): Promise<void> {
  const read = readParts.has(store) ? undefined : readPart(store).then(() => readParts.add(store));
  await Promise.all([read, ...store.childDialogStores.map((child) => readAgain(child, readParts))]);
}

async function readPart(store: DialogStore) {
  try {
    // A record knows whether it has been read since.
    const isDue = store.hasMissedReload || (store instanceof DetailsDialogStore && store.dialog.isReloadAwaited);
    if (store instanceof DetailsDialogStore && store.record && isDue) await store.readRecord();
    // A refresh that is under way is older than the last try, and may hang for minutes on a bad line.
    if (store instanceof ListDialogStore && store.isListInitialized)
      await store.resetList(null, store.overrideInitialPageSize || store.rowsToReload);
  } catch (error) {
    // A part that the server refuses to read would keep the action back for ever.
    if (!isRefusal(error)) throw error;
  }
}

/** The error panel would offer the stack, as for a fault of the program. */
const withoutStack = (message: string) => Object.assign(new Error(message), { stack: undefined });
