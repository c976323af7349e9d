import { serviceFactory } from '@/core/services/serviceFactory';
import { whileBusy } from '@/quarl/controllers/pageController/requests/whileBusy';
import { Log, type Redirection } from '@/sdk';
import type { ActionArguments } from './ActionArguments';
import { reportActionFailure } from './reportActionFailure';

/** "#close" and "#home" ask no server: the page is given the action's id in place of a redirection. Does not wait. */
export async function fireSoftNavigation(args: ActionArguments) {
  const { actionId, onTransition, onError } = args;
  const detailText = serviceFactory.lang.loadingStatus.pleaseWaitOpening;
  whileBusy(args, { detailText }, () => onTransition({ dialogId: actionId } as Redirection))
    .catch((err: unknown) => reportActionFailure(actionId, err, onError))
    .catch(Log.error);
}
