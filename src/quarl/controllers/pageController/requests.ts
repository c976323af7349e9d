import { constants } from '@/core/constants';
import type { DialogPageProps } from '@/core/dialogPages/DialogPageProps';
import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogAnswer, DialogStore } from '@/core/stores/dialogs/DialogStore';
import type { UiStore } from '@/core/stores/UiStore';
import type { Question } from '@/core/stores/UiValueTypes';
import { SdkBusyStatus } from '@/core/utilities/SdkBusyStatus';
import { pickedContent } from '@/device/pickedContent';
import type { Redirection } from '@/sdk';
import type { ActionArguments } from './arguments';

/** Sends a request from a page that is not busy, and follows its answer. Completes with whether both were done. */
export async function performRequest(
  page: DialogPageProps,
  request: () => Promise<DialogAnswer>,
  onFailure: (err: unknown) => void,
) {
  const loadingText = serviceFactory.lang.loadingStatus.processingRequest;
  try {
    const isDone = await whileBusy(page, { loadingText }, async () => {
      await followAnswer(await request(), page);
      return true;
    });
    return isDone ?? false;
  } catch (err) {
    onFailure(err);
    return false;
  }
}

/**
 * A save or an action may wait for long before it leaves. Whoever says on "Back" that the unsaved entries may go enters them
 * again, so they must not be sent after that. Gives the function that tells, once the user has answered.
 */
export function watchGivingUp(store: DialogStore) {
  const form = store.getRootDialogStore();
  form.isGivenUp = undefined;
  return async () => form.isGivenUp;
}

/** Waits for pictures and files. One that has not come keeps a save or an action back, but for one that was given up. */
export async function finishPicking(isGivenUp: ReturnType<typeof watchGivingUp>) {
  try {
    if (pickedContent.isPending) await pickedContent.whenReady();
  } catch (error) {
    if (!(await isGivenUp())) throw error;
  }
}

type BusyPage = Pick<DialogPageProps, 'dialogStore' | 'uiStore'>;

/** Does the work under the page's busy overlay. A page that is busy already does nothing: that is the second press. */
export async function whileBusy<Result>(page: BusyPage, texts: BusyTexts, work: () => Result | Promise<Result>) {
  if (setGloballyBusy(page.dialogStore.getRootDialogId(), page.uiStore, texts)) return undefined;
  return endBusyAfter(page, work);
}

/** For work that the answer to an action has begun. The page stays busy until it is done, not just until the action is. */
export function stayBusy<Result>(page: BusyPage, texts: BusyTexts, work: () => Promise<Result>) {
  const { dialogStore, uiStore } = page;
  const rootId = dialogStore.getRootDialogId();
  uiStore.asTransaction(() => {
    clearGloballyBusy(rootId, uiStore);
    setGloballyBusy(rootId, uiStore, texts);
  });
  return endBusyAfter(page, work);
}

/** Unless other work has taken the busy state over. */
async function endBusyAfter<Result>({ dialogStore, uiStore }: BusyPage, work: () => Result | Promise<Result>) {
  const rootId = dialogStore.getRootDialogId();
  const holder = uiStore.getValueForUIObject(rootId, GLOBAL_SDK_BUSY);
  try {
    return await work();
  } finally {
    if (uiStore.getValueForUIObject(rootId, GLOBAL_SDK_BUSY) === holder) clearGloballyBusy(rootId, uiStore);
  }
}

const { GLOBAL_SDK_BUSY } = constants.ui;

export type BusyTexts = NonNullable<ConstructorParameters<typeof SdkBusyStatus>[1]>;

/** Marks a UI object as busy, or changes what its overlay says. Answers whether it was busy before. */
export function setGloballyBusy(uiObjectId: string, uiStore: UiStore, texts: BusyTexts = {}) {
  const holder = uiStore.getValueForUIObject(uiObjectId, GLOBAL_SDK_BUSY);
  const status = new SdkBusyStatus(uiObjectId, texts, holder?.status, serviceFactory.lang);
  if (!holder) uiStore.setValueForUIObject(uiObjectId, GLOBAL_SDK_BUSY, { status }, false);
  else if (status.differsFrom(holder.status)) uiStore.asTransaction(() => (holder.status = status));
  return Boolean(holder);
}

export const isBusy = (store: DialogStore, uiStore: UiStore) =>
  Boolean(uiStore.getValueForUIObject(store.getRootDialogId(), GLOBAL_SDK_BUSY));

export function clearGloballyBusy(uiObjectId: string, uiStore: UiStore) {
  uiStore.setValueForUIObject(uiObjectId, constants.ui.GLOBAL_SDK_BUSY, null, false);
}

/** Hands the server's answer to the busy page, which passes over whatever is no redirection. */
export async function followAnswer(
  answer: DialogAnswer,
  { dialogStore, uiStore, onTransition }: ActionArguments,
  modifiers?: ActionArguments['modifiers'],
) {
  const detailText = serviceFactory.lang.loadingStatus.pleaseWaitOpening;
  const rootId = dialogStore.getRootDialogId();
  // A logout has freed the page. Nothing would end what is set now, and the next session may use the id again.
  if (uiStore.getValueForUIObject(rootId, GLOBAL_SDK_BUSY)) setGloballyBusy(rootId, uiStore, { detailText });
  await onTransition(answer as Redirection, modifiers);
}

/** Puts a question before the page. `word` is given the way to take it away again. */
export function askUser({ dialogStore, uiStore }: DialogPageProps, word: (dismiss: () => void) => Question) {
  const rootId = dialogStore.getRootDialogId();
  const dismiss = () => uiStore.removeValueForUIObject(rootId, constants.ui.MODAL_OPEN_PROPS);
  uiStore.setValueForUIObject(rootId, constants.ui.MODAL_OPEN_PROPS, word(dismiss), false);
}
