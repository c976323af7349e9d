import { serviceFactory } from '@/core/services/serviceFactory';
import type { DialogAnswer } from '@/core/stores/dialogs/DialogStore';
import { setGloballyBusy } from '@/quarl/controllers/pageController/requests/setGloballyBusy';
import type { Redirection } from '@/sdk';
import type { ActionArguments } from './ActionArguments';

/** Hands the server's answer to the busy page, which passes over whatever is no redirection. */
export async function followAnswer(
  answer: DialogAnswer,
  { dialogStore, uiStore, onTransition }: ActionArguments,
  modifiers?: ActionArguments['modifiers'],
) {
  const detailText = serviceFactory.lang.loadingStatus.pleaseWaitOpening;
  setGloballyBusy(dialogStore.getRootDialogId(), uiStore, { detailText });
  await onTransition(answer as Redirection, modifiers);
}
